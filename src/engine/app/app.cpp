#include "engine/app/app.h"

#include "engine/core/per_game.h"
#include "engine/core/time.h"
#include "engine/scene/scene.h"
#include "engine/scene/stage.h"

namespace engine {

App::App() {
    quitting_ = false;
    Time::Restart();
    PerGameBase::ResetAll();
}

App::~App() {
    Scenes::Clear();
    PerGameBase::ResetAll();
}

void App::Frame(float seconds) {
    Time::Advance(seconds);
    Scenes::Proceed();
    Stage::BeginFrame();
    Stage::RunStarts();

    Stage::RunEarlyUpdates();
    Stage::RunUpdates();

    Stage::RunLateUpdates();
    Stage::EndDestroyed();
    Stage::EndFrame();
}

}  // namespace engine
