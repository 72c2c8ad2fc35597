#pragma once

#include <memory>

#include "engine/scene/component.h"
#include "foundation/kw_timer.h"
#include "foundation/text/engine_words.h"

namespace engine {
class SpriteWidget;
struct SceneLoad;
}  // namespace engine

// Covers the screen while the game loads, with a bar that shows how far it is. Behind it a black background
// can hide the world for longer.
class LoadingGUI : public engine::Component {
public:
    float anim_time = 0.3f;
    Ref<engine::SceneObject> progress_bar_go;
    Ref<engine::SpriteWidget> progress_bar;

    void Init();

    // From the start of its coming to the end of its going.
    static bool is_shown();
    // Both call back when the fade is over, and not at all when there is nothing to do.
    static void Show(Callback<> on_anim_played = nullptr);
    static void Hide(Callback<> on_anim_played = nullptr);
    static void HideImmediate();
    static void ShowBlackBackground(bool vis, bool animated = false);

    // The bar goes from 0 to 1.
    static void ShowWithProgressBar();
    static void ShowProgressBar();
    static void SetProgressBar(float progress);
    static void IncreaseProgressBar(float amount);
    // The bar follows this load, or none.
    static void LinkAsyncProcess(std::shared_ptr<const engine::SceneLoad> async);

    void Update() override;

private:
    static LoadingGUI& me();
    void SetFill(float progress);

    bool _inited = false;
    bool _shown = false;
    bool _leaving = false;
    KwTimer _before_fade_out;
    std::shared_ptr<const engine::SceneLoad> _async;

    FIELDS(LoadingGUI, anim_time, progress_bar_go, progress_bar)
};
