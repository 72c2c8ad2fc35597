#include "story/gs.h"

Ref<engine::FlowScriptController> GS::RunFlowScript(const std::string&, Callback<const std::string&>) {
    PENDING("scripts of the whole game");
    return {};
}
