/*
 * Shows the body on the table with the recipe "zombie_craft", and starts that recipe when the
 * button is pressed. Open picks the recipe and decides what the button and the notice show;
 * CanCraftZombie is the one test behind the button, the press and the answers to the recipe's row.
 */
#include "screens/crafting/resurrection_gui.h"

#include "crafting/craft_component.h"
#include "crafting/craft_definition.h"
#include "data/definitions/game_balance.h"
#include "data/item.h"
#include "foundation/text/kwl.h"
#include "gui/gamepad_navigation.h"
#include "gui/localized_label.h"
#include "gui/universal_object_info_gui.h"
#include "gui/widgets.h"
#include "screens/crafting/craft_item_gui.h"
#include "story/gs.h"
#include "world/components_manager.h"
#include "world/look/animator_sync.h"

using ExtentionTools::SetActive;

void ResurrectionGUI::Init() {
    craft_item->craft_gui_interface = this;
    BindButton(resurrect_btn);
    BaseGUI::Init();
}

void ResurrectionGUI::Open(const Ref<WorldGameObject>& craft_obj) {
    BaseGUI::Open();
    ShowTable(*this, craft_obj, *body_panel);
    if (auto* head = object().GetComponentInChildren<UniversalObjectInfoGUI>()) {
        UniversalObjectInfo info = craft_obj->GetUniversalObjectInfo();
        info.descr = KwL::L("zombie_crafting_table_d");
        head->Draw(info);
    }
    _craft = GameBalance::me()->GetData<CraftDefinition>("zombie_craft");
    SetActive(craft_item, static_cast<bool>(_craft));
    if (_craft) craft_item->Draw(_craft);
    SetActive(craft_item->ingredients_table, static_cast<bool>(_body));

    const bool is_unknown = _craft && _craft->IsLocked();
    // Only a locked recipe or a body below 0.9 durability replaces the button with the notice. An
    // empty table or missing ingredients leave it visible but not usable.
    const bool is_impossible = is_unknown || (_body && _body->durability() < MIN_DURABILITY);
    SetActive(resurrect_btn, !is_impossible);
    SetActive(cant_resurrect_txt, is_impossible);
    // A locked recipe is named first, even when the body is too decayed as well.
    cant_resurrect_txt->object().GetComponent<LocalizedLabel>()->SetToken(is_unknown ? "tech_is_hidden"
                                                                                     : "cant_resurrect");
    SetUsable(resurrect_btn, CanCraftZombie());
    RecalcAllAnchors();
    FocusOn(resurrect_btn->object().GetComponent<GamepadNavigationItem>());
}

bool ResurrectionGUI::CanCraftZombie() const {
    return _craft && !_craft->IsLocked() && IsOnTable(_body) && _body->durability() >= MIN_DURABILITY &&
           StationWindows::PlayerHas(_craft->needs);
}

void ResurrectionGUI::OnPressedResurrect() {
    LogInfo("Resurrect!");
    // The start is tried only after the test. If either fails, the window stays open and the
    // player keeps control.
    if (!CanCraftZombie() || !StationWindows::StartAsPlayer(_table, _craft)) return;
    if (_table) {
        GS::SetPlayerEnable(false, false, {&_table->components().craft(), &CraftComponent::is_crafting});
        _table->components().animator().SetTrigger("rise_fx");
    }
    Hide(true);
}
