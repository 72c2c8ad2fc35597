#include "map/build_screens.h"

#include "crafting/crafts_inventory.h"
#include "crafting/object_craft_definition.h"
#include "foundation/sprites/easy_sprites_collection.h"
#include "foundation/text/kwl.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/bubbles/tooltip.h"
#include "gui/button_tips.h"
#include "gui/gamepad_navigation.h"
#include "gui/gui_elements.h"
#include "gui/universal_object_info.h"
#include "gui/universal_object_info_gui.h"
#include "gui/widget_tweens.h"
#include "gui/widgets.h"
#include "input/game_key_tip.h"
#include "input/vorn_input.h"
#include "map/build_mode_logics.h"
#include "map/world_zone.h"
#include "world/world_game_object.h"

using engine::Among;

TYPE(BuildModeGUI, BaseGUI);
TYPE(BuildItemGUI, engine::Component);
TYPE(BuildsGUI, BaseGameGUI);
TYPE(BuildToolbar, engine::Component);
TYPE(BuildSelectionGUI, BaseGUI);

namespace {

BuildModeLogics& Building() { return *MainGame::me->build_mode_logics; }

GameKeyTip BackTip() { return GameKeyTip::Back("back", true, false); }

// Fingers have buttons in place of keys; what they can do on the ground is said in words.
void TellFingers(ButtonTipsStr& line, const char* text_id) {
    line.object().GetComponent<engine::Label>()->SetText(KwL::L(text_id));
}

}  // namespace

// ---- The prompts ----

void BuildModeGUI::Open() {
    BaseGUI::Open(!is_shown());
    if (const Ref<WorldZone> zone = Building().cur_build_zone()) zone->RedrawQualities(true);
}

void BuildModeGUI::RedrawPlacing(bool can_place, bool can_be_rotated) {
    if (!object().active()) return;
    if (VornInput::touch_active()) return TellFingers(*button_tips(), "tap_to_move_building");
    std::vector<GameKeyTip> tips;
    if (!VornInput::gamepad_active()) tips = {{GameKey::LeftClick, "move_building", true, false}};
    if (can_be_rotated && VornInput::gamepad_active()) {
        tips = {{GameKey::RotateLeft, "rotate left"}, {GameKey::RotateRight, "rotate right"}};
    } else if (can_be_rotated) {
        tips.emplace_back(GameKey::RotateRight, "rotate", true, false);
    }
    if (VornInput::gamepad_active()) {
        tips.push_back(GameKeyTip::Select("place", can_place));
    } else {
        tips.emplace_back(GameKey::Interaction, "place", can_place, false);
    }
    tips.push_back(BackTip());
    button_tips()->Print(tips);
}

void BuildModeGUI::RedrawRemoving(bool waiting_for_removing, bool can_be_removed) {
    if (!object().active()) return;
    if (VornInput::touch_active()) return TellFingers(*button_tips(), "tap_to_mark_building");
    button_tips()->Print({waiting_for_removing ? GameKeyTip::Select("cancel removing")
                                               : GameKeyTip::Select("remove", can_be_removed),
                          BackTip()});
}

// ---- The list ----

void BuildItemGUI::InitPrefab() {
    tooltip = object().GetComponentInChildren<Tooltip>(Among::All);
    button = object().GetComponentInChildren<engine::Button>(Among::All);
    widget = object().GetComponentInChildren<engine::Widget>(Among::All);
    gamepad_item = object().GetComponentInChildren<GamepadNavigationItem>(Among::All);
    ExtentionTools::Deactivate(gamepad_selection);
    ExtentionTools::Deactivate(mouse_selection);
    WidgetTweenExtensions::InitEventTriggers(this, {this, &BuildItemGUI::OnOver},
                                             {this, &BuildItemGUI::OnOut},
                                             {this, &BuildItemGUI::OnItemSelect});
    object().SetActive(false);
}

void BuildItemGUI::Init(const Def<CraftDefinition>& definition, bool can_craft) {
    _craft_definition = definition;
    _can_craft = can_craft;
    InitIcon();
    tooltip->SetCraftDefinition(definition);
    button->SetUsable(can_craft);
    icon->SetColor(button->color(can_craft ? engine::ButtonState::Normal : engine::ButtonState::Disabled));
    gamepad_item->SetCallbacks({this, &BuildItemGUI::OnOver}, {this, &BuildItemGUI::OnOut},
                               {this, &BuildItemGUI::OnItemSelect});
}

void BuildItemGUI::InitIcon() {
    const std::string& name = _craft_definition->icon;
    const Shared<engine::Sprite> picture = name.empty() ? nullptr : EasySpritesCollection::GetSprite(name);
    if (!picture) return;
    WidgetTweenExtensions::DrawAndResize(*icon, picture);
    gamepad_selection->UpdateAnchors();
    widget->SetSize(gamepad_selection->size());
}

void BuildItemGUI::OnOver() {
    ExtentionTools::Activate(BaseGUI::for_gamepad() ? gamepad_selection : mouse_selection);
    GUIElements::me->builds->UpdateTip(_can_craft);
}

void BuildItemGUI::OnOut() {
    ExtentionTools::Deactivate(gamepad_selection);
    ExtentionTools::Deactivate(mouse_selection);
}

void BuildItemGUI::OnItemSelect() {
    VornInput::ClearKeyDown(BaseGUI::for_gamepad() ? GameKey::Select : GameKey::LeftClick);
    Select();
}

void BuildItemGUI::Select() {
    if (Building().CanBuild(_craft_definition)) Building().CraftBuilding(_craft_definition);
}

void BuildsGUI::Init() {
    _item_prefab = object().GetComponentInChildren<BuildItemGUI>(Among::All);
    _item_prefab->InitPrefab();
    _scroll_view = object().GetComponentInChildren<engine::ScrollView>(Among::All);
    BaseGameGUI::Init();
}

void BuildsGUI::Open(const Shared<CraftsInventory>& crafts_inventory, Ref<WorldGameObject> build_desk) {
    BaseGUI::Open();
    _build_desk = build_desk;
    ExtentionTools::SetActive(object_info, static_cast<bool>(build_desk));
    if (object_info && build_desk) object_info->Draw(build_desk->GetUniversalObjectInfo());
    if (const Ref<BuildModeGUI> panel = GUIElements::me->build_mode_gui; panel && panel->is_shown())
        panel->Hide();

    _build_items.Clear();
    if (crafts_inventory) {
        for (const Def<ObjectCraftDefinition>& recipe : crafts_inventory->GetObjectCraftsList()) {
            if (!MainGame::me->save->IsCraftVisible(*recipe)) continue;
            _build_items.Add(_item_prefab).Init(recipe, Building().CanBuild(recipe));
        }
    }
    _build_items.LayOut();
    _scroll_view->ResetPosition();
    if (for_gamepad() && active()) gamepad_controller()->ReinitItems(true);
}

void BuildsGUI::OpenFromGameGUI() {
    Open(MainGame::me->save->obj_crafts, _build_desk);
    TooltipBubbleGUI::ChangeAvaibility(true);
}

void BuildsGUI::CloseFromGameGUI() {
    OnClosePressed();
    TooltipBubbleGUI::ChangeAvaibility(false);
}

void BuildsGUI::Hide(bool play_hide_sound) {
    _build_items.Clear();
    engine::Tween::StopAll(_scroll_view->object());
    _scroll_view->ResetPosition();
    BaseGameGUI::Hide(play_hide_sound);
}

void BuildsGUI::OnClosePressed() {
    Hide();
    // The page also closes for the building that was chosen on it, and that needs the zone.
    if (!Building().IsNowActive()) Building().SetCurrentBuildZone("");
}

void BuildsGUI::UpdateTip(bool can_craft) { PrintSelectTips("build", can_craft); }

void BuildsGUI::LateUpdate() {
    BaseGameGUI::LateUpdate();
    if (_scroll_view) _scroll_view->StopTweenAtEdge();
}

// ---- The bar ----

void BuildToolbar::SwitchTool(int dir) {
    const int mode = static_cast<int>(_build_mode) + dir;
    _build_mode = static_cast<BuildMode>(mode < 0 ? MAX_BUILD_MODE : mode > MAX_BUILD_MODE ? 0 : mode);
}

void BuildToolbar::AnimateAppear() { object().SetActive(true); }

void BuildToolbar::AnimateToolbarsSwap(Ref<engine::GuiRect> show, Ref<engine::GuiRect> hide) {
    const auto height = [](engine::GuiRect& bar) { return bar.bottom_anchor().absolute; };
    const auto put = [](engine::GuiRect& bar, int y) { bar.SetBottomAnchor(bar.bottom_anchor().MovedTo(y)); };
    const auto slide = [&](const Ref<engine::GuiRect>& bar, int y) {
        return engine::Tween::Value(Function<int()>(bar, height), Callback<int>(bar, put), y, 0.2f);
    };
    _seq.Stop();
    put(*show, HIDDEN_Y_POS);
    put(*hide, NORMAL_Y_POS);
    _seq = slide(hide, HIDDEN_Y_POS).Then(slide(show, NORMAL_Y_POS));
}
