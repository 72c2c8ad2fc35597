/*
 * Runs a callback after a delay by giving each timer a scene object of its own. Add stores the end
 * as a moment on the chosen clock, Update compares that clock with it, and completing or stopping
 * destroys the object.
 */
#include "foundation/easy_timer.h"

#include "engine/core/time.h"
#include "engine/scene/scene.h"

TYPE(EasyTimer, engine::Component);

Ref<EasyTimer> EasyTimer::Add(double seconds, Callback<> callback, bool depends_on_scale) {
    if (callback == nullptr) {
        LogError("Trying to add timer with void delegate!");
        return nullptr;
    }
    auto& object =
        engine::SceneObject::Create(engine::Join("Easy timer ", static_cast<float>(seconds), " s."));
    auto& timer = object.AddComponent<EasyTimer>();
    timer._delegate = std::move(callback);
    timer._depends_on_scale = depends_on_scale;
    // Now() picks its clock by _depends_on_scale, so the flag has to be set before this.
    timer._end_time = timer.Now() + seconds;
    return &timer;
}

double EasyTimer::Now() const {
    return _depends_on_scale ? engine::Time::now() : engine::Time::unscaled_now();
}

void EasyTimer::Update() {
    if (Now() >= _end_time) OnComplete();
}

void EasyTimer::Stop() {
    if (!_active) return;
    _active = false;
    SetEnabled(false);
    engine::Destroy(&object());
}

void EasyTimer::OnComplete() {
    if (!_active) return;
    // Taken out before Stop(), so that a callback which stops or completes this timer finds it
    // inactive and can't run twice.
    const Callback<> callback = std::move(_delegate);
    Stop();
    callback();
}

void EasyTimer::StopAllTimers() {
    for (EasyTimer* timer : engine::Scenes::FindComponents<EasyTimer>()) timer->Stop();
}

void EasyTimer::ForceAllTimersComplete() {
    for (EasyTimer* timer : engine::Scenes::FindComponents<EasyTimer>()) timer->OnComplete();
}
