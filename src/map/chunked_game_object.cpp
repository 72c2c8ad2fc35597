#include "map/chunked_game_object.h"

#include "engine/scene/routine.h"

engine::Routine ChunkedGameObject::WaitForLateEnable() {
    for (int frame = 0; frame < 3; ++frame) co_await engine::FrameEnd();
    LateEnable();
}
