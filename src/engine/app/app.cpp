/*
 * Sets up and clears the state of one run, and fixes the order in which the engine's parts take
 * their turn in a frame. Time moves first, then scenes, resources, window events and network;
 * updates follow, then what depends on their results, and drawing comes last.
 */
#include "engine/app/app.h"

#include "engine/animation/animator.h"
#include "engine/animation/tween.h"
#include "engine/app/frame_rate.h"
#include "engine/app/window.h"
#include "engine/audio/audio.h"
#include "engine/camera/camera_rig.h"
#include "engine/core/log.h"
#include "engine/core/per_run.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/graphs/flow_instance.h"
#include "engine/gui/gui.h"
#include "engine/gui/pointer.h"
#include "engine/input/input.h"
#include "engine/net/network.h"
#include "engine/render/camera.h"
#include "engine/render/graphics.h"
#include "engine/resources/resources.h"
#include "engine/scene/scene.h"
#include "engine/scene/stage.h"

namespace engine {

namespace {

PerRun<Event<bool&>> on_closing;

}  // namespace

App::App(std::optional<std::uint64_t> seed) {
    quitting_ = false;
    if (seed) SeedRandom(*seed);
    Time::Restart(seed.has_value());
    PerRunBase::ResetAll();
}

App::~App() {
    // Scenes go first, so objects that end here still find the values of this run.
    Scenes::Clear();
    PerRunBase::ResetAll();
}

void App::Frame(float seconds) {
    Time::Advance(seconds);
    Scenes::Proceed();
    Resources::Proceed();
    Window::Poll();
    Stage::BeginFrame();
    Network::Proceed();
    Stage::RunStarts();

    Stage::RunEarlyUpdates();
    Pointer::Dispatch();
    Flows::Proceed();
    Stage::RunUpdates();
    Tween::Proceed();

    // Starts run a second time for objects that came up during the updates, ahead of animation,
    // late updates and drawing.
    Stage::RunStarts();
    Animator::UpdateAll();
    CameraRig::MoveAll();
    Stage::RunLateUpdates();
    Gui::LayOut();
    Audio::Update(Time::unscaled_delta());
    Stage::EndDestroyed();

    Camera::DrawAll();
    FrameRate::Draw();
    Window::Present();
    Stage::EndFrame();
    Input::EndFrame();
}

Event<bool&>& App::closing() { return *on_closing; }

void App::Close() {
    bool may_quit = true;
    // Listeners share this one variable by reference, so the last to write it decides; with no
    // listener it stays true and the game quits.
    closing().Fire(may_quit);
    if (may_quit) Quit();
}

bool App::SaveScreenshot(const std::string& file) {
    // What was shown last is the screen's by now.
    Camera::DrawAll();
    FrameRate::Draw();
    if (Graphics::ReadPixels().Save(file)) return true;
    LogError("can't write the screenshot ", file);
    return false;
}

}  // namespace engine
