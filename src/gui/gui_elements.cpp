#include "gui/gui_elements.h"

#include "engine/gui/label.h"
#include "engine/gui/panel.h"
#include "engine/render/camera.h"
#include "engine/render/sprite_renderer.h"
#include "foundation/kwl.h"
#include "gui/localized_label.h"

TYPE(GUIElements, engine::Component);

Ref<GUIElements> GUIElements::me;
engine::PerGame<bool> GUIElements::gui_is_initializing;

void GUIElements::Init() { PENDING("the registry of windows"); }

void GUIElements::ReLinkElements() { PENDING("the registry of windows"); }

void GUIElements::RecalcScreenResolution(int, int) { PENDING("the registry of windows"); }

void GUIElements::UpdateGUISizeSettings() { PENDING("the registry of windows"); }

void GUIElements::UpdateLanguageChangeForAllBaseGUI() {
    if (!me) return;
    for (LocalizedLabel* label : me->object().GetComponentsInChildren<LocalizedLabel>()) label->Localize();
    KwL::EnsureChildLabelsHasCorrectFont(&me->object(), true);
}

void GUIElements::OpenCraftGUI(Ref<WorldGameObject>) { PENDING("the registry of windows"); }

void GUIElements::OpenPorterStationGUI(Ref<WorldGameObject>) { PENDING("the registry of windows"); }

void GUIElements::OpenResurrectionGUI(Ref<WorldGameObject>) { PENDING("the registry of windows"); }

void GUIElements::EnableHUD(bool) { PENDING("the registry of windows"); }

void GUIElements::ChangeHUDAlpha(bool, bool) { PENDING("the registry of windows"); }

void GUIElements::ChangeBubblesVisibility(bool) { PENDING("the registry of windows"); }

bool GUIElements::IsAnyMassiveWindowOpened() {
    PENDING("the registry of windows");
    return {};
}

void GUIElements::ShowSavingStatus(bool) { PENDING("the registry of windows"); }

void GUIElements::CloseAllInGameWindows() { PENDING("the registry of windows"); }

bool GUIElements::dont_allow_change_input_method() {
    PENDING("the registry of windows");
    return {};
}

void GUIElements::OnEnable() {
    if (!me) me = this;
    PENDING("the registry of windows");
}

void GUIElements::Update() { PENDING("the registry of windows"); }
