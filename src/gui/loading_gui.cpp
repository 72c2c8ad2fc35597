/*
 * Fades an overlay in and out around loading and drives its progress bar. The static methods reach
 * the one overlay through me(), which finds it and sets it up on first use. Two flags hold its
 * state: _shown lasts from Show until HideImmediate, and _leaving marks the part of that after
 * Hide was called. The bar is moved by hand or, once a load is linked, by Update.
 */
#include "gui/loading_gui.h"

#include "engine/scene/scene.h"
#include "game/game_loader.h"
#include "gui/gui_elements.h"
#include "gui/localized_label.h"
#include "gui/widget_tweens.h"
#include "gui/widgets.h"
#include "screens/menus/title_screen.h"

using WidgetTweenExtensions::ChangeAlpha;

TYPE(LoadingGUI, engine::Component);

namespace {

engine::Panel& PanelOf(const LoadingGUI& overlay) {
    return *Ref<engine::Panel>(overlay.object().GetComponent<engine::Panel>());
}

}  // namespace

LoadingGUI& LoadingGUI::me() {
    // It is wanted before the other windows are looked for.
    Ref<LoadingGUI>& overlay = GUIElements::me->loading;
    if (!overlay) overlay = GUIElements::me->object().GetComponentInChildren<LoadingGUI>(engine::Among::All);
    // Called each time, since the object may be asked for before anyone has set it up.
    overlay->Init();
    return *overlay;
}

void LoadingGUI::Init() {
    // Switches the object off on the first call alone; otherwise each me() would hide an overlay
    // that is showing.
    if (!std::exchange(_inited, true)) object().SetActive(false);
}

// me() goes through GUIElements::me, so that is tested first.
bool LoadingGUI::is_shown() { return GUIElements::me && me()._shown; }

void LoadingGUI::Show(Callback<> on_anim_played) {
    LogInfo("Loading GUI: Show");
    LoadingGUI& overlay = me();
    if (overlay._shown && !overlay._leaving) return LogWarning("loading gui already shown");
    // A Show during a Hide goes on from the present alpha: at 0.4 it fades from 0.4 to 1, without
    // a jump to 0.
    const float from = overlay._shown ? PanelOf(overlay).alpha() : 0;
    // A fade-out still waiting for its timer must not start over the new fade-in.
    overlay._before_fade_out.Stop();
    overlay._leaving = false;
    overlay._shown = true;
    overlay.progress_bar_go->SetActive(false);
    if (auto* label = overlay.object().GetComponentInChildren<LocalizedLabel>(engine::Among::All))
        label->Localize();
    overlay.object().SetActive(true);
    ChangeAlpha(PanelOf(overlay), from, 1, overlay.anim_time, [on_anim_played] {
        // At the start of the program the main menu may be there already.
        if (GameLoader::camera_initialized && !me()._leaving) TitleScreen::Hide();
        on_anim_played();
    });
}

void LoadingGUI::Hide(Callback<> on_anim_played) {
    constexpr double LINGERING = 0.1;
    LogInfo("Loading GUI: Hide");
    LoadingGUI& overlay = me();
    if (!overlay._shown) return LogError("loading gui is not shown");
    // Hides first and calls back second, so the callback finds is_shown() false and can call Show
    // again.
    const auto go = [on_anim_played] {
        HideImmediate();
        on_anim_played();
    };
    // With the preloader on the screen there is no wait and no fade; the callback runs within this
    // call.
    if (Preloader::is_shown) return go();
    overlay._leaving = true;
    overlay._before_fade_out.Stop();
    overlay._before_fade_out = KwTimer::AddTimer(
        LINGERING, {&overlay, [go](LoadingGUI& self) {
                        ChangeAlpha(PanelOf(self), PanelOf(self).alpha(), 0, self.anim_time, go);
                    }});
}

void LoadingGUI::HideImmediate() {
    LoadingGUI& overlay = me();
    overlay._before_fade_out.Stop();
    overlay._shown = overlay._leaving = false;
    overlay.object().SetActive(false);
}

void LoadingGUI::ShowBlackBackground(bool vis, bool animated) {
    const Ref<engine::Panel> black = GUIElements::me->black_background;
    // On in both cases, so that a fade-out can be seen too; the callback then leaves it on or off.
    black->object().SetActive(true);
    ChangeAlpha(*black, vis ? 0 : 1, vis ? 1 : 0, animated ? me().anim_time : 0,
                [black, vis] { black->object().SetActive(vis); });
}

void LoadingGUI::ShowWithProgressBar() {
    Show();
    // Drops the load linked before, or Update would write its progress over the values set by
    // hand. The bar comes after Show, which switches it off.
    LinkAsyncProcess(nullptr);
    ShowProgressBar();
}

void LoadingGUI::ShowProgressBar() {
    me().progress_bar_go->SetActive(true);
    SetProgressBar(0);
}

void LoadingGUI::SetProgressBar(float progress) {
    LogInfo("Loading: SetProgressBar = ", progress);
    me().SetFill(progress);
}

// Adds to what the bar shows: 0.5 and 0.2 give 0.7. The sum is not limited here.
void LoadingGUI::IncreaseProgressBar(float amount) { SetProgressBar(me().progress_bar->fill() + amount); }

void LoadingGUI::LinkAsyncProcess(std::shared_ptr<const engine::SceneLoad> async) {
    me()._async = std::move(async);
}

void LoadingGUI::SetFill(float progress) {
    progress_bar->SetFill(progress);
    Preloader::SetProgressBar(progress);
}

void LoadingGUI::Update() {
    // Goes to SetFill and not to SetProgressBar, which would write to the log on each update.
    if (_async && progress_bar_go->active()) SetFill(_async->progress);
}
