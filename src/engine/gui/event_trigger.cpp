/*
 * Makes EventTrigger known as a component; its behaviour is in the header.
 */
#include "engine/gui/event_trigger.h"

namespace engine {

TYPE(EventTrigger, Component);

}  // namespace engine
