/*
 * Shows one grave with its body, stone and fence, and starts the crafts that change them. Open
 * takes the three items out of the grave, and Redraw works from these kept pointers. Pressing an
 * empty part cell leads to the resource picker and back through OnResourcePickerClosed. Pressing a
 * filled one opens the crafting window, which uses this class through CanCraft and OnCraft. Crafts
 * are started with StationWindows::StartAsPlayer, and when it refuses, the window stays open.
 */
#include "screens/crafting/grave_gui.h"

#include <algorithm>
#include <cmath>

#include "crafting/craft_component.h"
#include "crafting/object_craft_definition.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/item_definition.h"
#include "data/item.h"
#include "foundation/kw_timer.h"
#include "foundation/text/kwl.h"
#include "game/main_game.h"
#include "gui/bubbles/tooltip.h"
#include "gui/dialog_gui.h"
#include "gui/gamepad_navigation.h"
#include "gui/gui_elements.h"
#include "gui/item_cell.h"
#include "gui/widgets.h"
#include "input/game_key.h"
#include "screens/craft_resources_select_gui.h"
#include "screens/crafting/craft_gui.h"
#include "world/components_manager.h"

using ExtentionTools::SetActive;

namespace {

// The height that one red skull adds to the bar in RedrawSkulls.
constexpr int SLOT_HEIGHT = 13;

}  // namespace

void GraveGUI::Init() {
    for (const auto& button : {btn_cross_extract, btn_fence_extract, btn_body_extract, btn_grave_fix}) {
        BindButton(button);
    }
    // These four are only templates: RedrawSkulls adds copies of them.
    for (const auto& mark : {slot_grey, slot_red, skull_white, skull_red}) ExtentionTools::Deactivate(mark);
    BaseGUI::Init();
}

bool GraveGUI::is_busy() const {
    // No grave, or one that has been removed, counts as busy too, so the buttons that ask this are
    // off in those cases.
    return !_grave_wgo || _grave_wgo->is_removed() || _grave_wgo->components().craft().is_crafting();
}

void GraveGUI::Open(const Ref<WorldGameObject>& grave_wgo) {
    // This is tested before anything is stored, so a refused call leaves the grave shown before
    // untouched.
    if (grave_wgo->components().craft().is_crafting()) return;
    _grave_wgo = grave_wgo;
    BaseGUI::Open();
    _body = grave_wgo->GetBodyFromInventory();
    _cross = grave_wgo->data()->GetItemOfType(ItemType::GraveStone);
    _fence = grave_wgo->data()->GetItemOfType(ItemType::GraveFence);
    Redraw();
    // The cells exist only after Redraw has made them. The first one is the stone's.
    FocusOn(_part_cells[0]->gamepad_item());
}

void GraveGUI::Hide(bool play_hide_sound) {
    // Once more a moment later, when the craft that was chosen has begun.
    if (is_shown()) KwTimer::AddTimer(0.5, &StationWindows::RedrawInteractionHint);
    // is_shown has to be asked before this call, while the window is still up.
    BaseGUI::Hide(play_hide_sound);
}

// ---- Drawing ----

void GraveGUI::Redraw() {
    body_panel->Draw(_body);
    SetText(txt_grave, _grave_wgo->GetObjectConditionString(""));
    SetText(txt_grave_condition_v, _grave_wgo->GetObjectConditionString("\n"));
    SetText(txt_grave_total, KwL::L("grave_total_q"));
    SetText(txt_grave_total_q, engine::FormatNumber(_grave_wgo->quality(), "0"));
    SetActive(go_result_negative, _grave_wgo->quality() < 0);
    RedrawButtons();

    _part_cells.Clear();
    // The stone goes before the fence because part_cells() promises that order and Open focuses
    // the first cell. The two qualities add up to the number that RedrawSkulls draws.
    float quality = DrawPartCell(_part_cells.Add(part_cell_prefab), _cross, ItemType::GraveStone);
    quality += DrawPartCell(_part_cells.Add(part_cell_prefab), _fence, ItemType::GraveFence);
    _part_cells.LayOut();
    RedrawSkulls(quality);
}

void GraveGUI::RedrawButtons() {
    // The stone and the fence must both be gone before the body can be taken out.
    const bool can_exhume = _body && !_cross && !_fence && !is_busy();
    SetUsable(btn_body_extract, can_exhume);
    SetUsable(btn_cross_extract, !is_busy());
    SetUsable(btn_fence_extract, !is_busy());
    // Parts are mended one by one, through their cells: the grave as a whole has no price.
    SetUsable(btn_grave_fix, false);
    if (ingredients_table) {
        for (auto* cell : ingredients_table->object().GetComponentsInChildren<BaseItemCellGUI>())
            cell->DrawEmpty();
    }
    if (!exhume_tooltip) return;
    exhume_tooltip->SetText(KwL::L("cant_exhume"));
    // The explanation appears only when there is a body that cannot be exhumed now. An empty grave
    // needs none.
    exhume_tooltip->available = _body && !can_exhume;
}

// The press callback holds its own copies of the part and its type, so a press acts on what the
// cell was drawn with. A null part is what later sends OnGravePartPressed to the picker.
float GraveGUI::DrawPartCell(BaseItemCellGUI& cell, const ItemPtr& part, ItemType type) {
    cell.InitInputBehaviour();
    cell.SetCallbacks(
        Callback<>(this, [](GraveGUI& self) { self.PrintSelectTips(); }), Callback<>(),
        Callback<>(this, [=](GraveGUI& self) { self.OnGravePartPressed(nullptr, part, type); }));
    cell.DrawItem(part, false);
    if (!part) {
        cell.DrawIcon("i_additem");
        SetText(cell.item_name, KwL::L(type == ItemType::GraveStone ? "no_grave_cross" : "no_grave_fence"));
    }
    const float quality = part ? part->GetItemQuality() : 0;
    SetText(cell.item_description, part ? engine::Join("(wr)", quality) : "");
    return quality;
}

// Both columns grow from the bottom, red first: the parts have to make up for the red skulls before they
// count.
void GraveGUI::RedrawSkulls(float parts_quality) {
    const Item::Skulls body = _body ? _body->GetBodySkulls() : Item::Skulls();
    SetActive(red_vertical_bar, body.negative > 0);
    // With 3 red skulls the bar is 3 * 13 + 7 = 46 high.
    if (red_vertical_bar) red_vertical_bar->SetHeight(body.negative * SLOT_HEIGHT + 7);
    _slots.Clear();
    for (int i = 0; i < body.positive_avaialble; ++i) _slots.Add(slot_grey);
    for (int i = 0; i < body.negative; ++i) _slots.Add(slot_red);
    _slots.LayOut();
    _skulls.Clear();
    // Counts down, so the red skulls are added last. Parts worth 5.7 give 5 skulls: with 2 red
    // ones on the body, 5, 4 and 3 are white, then 2 and 1 are red. A sum below 1 adds none.
    for (int i = engine::ToInt(std::floor(parts_quality)); i > 0; --i)
        _skulls.Add(i > body.negative ? skull_white : skull_red);
    _skulls.LayOut();
}

void GraveGUI::FillBodyDescription(const ItemPtr& body, engine::SpriteWidget& icon, engine::Label& hdr,
                                   engine::Label& descr, engine::Label* value) {
    SetPicture(&icon, body ? "i_" + body->id : "");
    descr.SetText(body ? "(" + body->GetItemConditionString() + ")" : "");
    // Without a separate label for it, the quality is appended to the name.
    hdr.SetText(KwL::L(body ? body->id : "none") +
                (body && !value ? " " + body->GetItemQualityString() : ""));
    if (body && value) value->SetText(body->GetItemQualityString());
}

// ---- Stone and fence ----

void GraveGUI::OnGravePartPressed(const Ref<engine::Button>& button, const ItemPtr& item, ItemType type) {
    LogInfo("OnGravePartPressed: ", type);
    // The part cells pass no button, so the usable test applies only to callers that have one.
    if ((button && !button->usable()) || IsLastClickRightButton()) return;
    if (is_busy()) return LogError("Cancel craft not implemented");
    // A part that is already there is handled in the crafting window. Only an empty place goes on
    // to the picker.
    if (item) return GUIElements::me->craft->OpenAsGrave(_grave_wgo, item, type);
    GUIElements::me->resource_picker->Open(
        MainGame::me->player, [type](const ItemPtr& offered) { return GravePartsFilter(offered, type); },
        {this, &GraveGUI::OnResourcePickerClosed});
}

// Items without a definition are hidden, items of another type are inactive, and only the wanted
// type is active.
ItemFilterResult GraveGUI::GravePartsFilter(const ItemPtr& item, ItemType type) {
    if (!item || !item->definition()) return ItemFilterResult::Hide;
    return item->definition()->type == type ? ItemFilterResult::Active : ItemFilterResult::Inactive;
}

void GraveGUI::OnResourcePickerClosed(const ItemPtr& item) {
    // The item is null when nothing was chosen, and this window may have closed in the meantime.
    if (!item || !is_shown() || !_grave_wgo) return;
    const Def<CraftDefinition> craft = FindGravePartPutCraft(*item);
    // The window closes when the craft has started, and also when there is none for this item. It
    // stays only if the start was refused.
    if (!craft || StationWindows::StartAsPlayer(_grave_wgo, craft, item)) Hide(true);
}

// A fitting craft is based on resources, hands its needs over to the grave and has this item as
// its first need. Further needs are not compared, and the first match wins.
Def<CraftDefinition> GraveGUI::FindGravePartPutCraft(const Item& item) const {
    for (const Def<CraftDefinition>& craft : GameBalance::me()->GetCraftsForObject(_grave_wgo->obj_id)) {
        const bool puts = craft->craft_type == CraftType::ResourcesBasedCraft && craft->transfer_needs_to_wgo;
        if (puts && !craft->needs.empty() && craft->needs[0]->id == item.id) return craft;
    }
    LogError("Couldn't find a put craft for item: ", item.id);
    return nullptr;
}

bool GraveGUI::CanCraft(const Def<CraftDefinition>& craft, const MultiqualityIds&, int,
                        const OverrideNeeds&) {
    const auto building = craft.As<const ObjectCraftDefinition>();
    // A craft that is not an object craft has no enabled flag here, so only the player's goods
    // decide.
    return (!building || building->enabled) && StationWindows::PlayerHas(craft->needs);
}

bool GraveGUI::OnCraft(const Def<CraftDefinition>& craft, const ItemPtr&, const MultiqualityIds&, int,
                       const OverrideNeeds&) {
    LogInfo("Grave craft: ", craft->id, " ==> ", craft->id);
    // The row's recipe was made on the spot, and tells only the price.
    const auto real = GameBalance::me()->GetData<CraftDefinition>(craft->id);
    // The definition from the balance is what runs, but the row's needs go along with it, so that
    // the price is the one the row has shown.
    if (!StationWindows::StartAsPlayer(_grave_wgo, real, nullptr, {}, craft->needs, true)) return false;
    // The crafting window lies above this one, so it goes first.
    GUIElements::me->craft->Hide(false);
    Hide(true);
    return true;
}

// ---- Exhuming ----

Def<CraftDefinition> GraveGUI::FindBodyExhumeCraft() {
    return GameBalance::me()->GetData<CraftDefinition>("gr_exhume");
}

void GraveGUI::OnBodyExtractPressed() {
    // An unusable button ends in the same quiet return as a missing craft. RedrawButtons decides
    // whether it is usable.
    const Def<CraftDefinition> craft = btn_body_extract->usable() ? FindBodyExhumeCraft() : nullptr;
    if (!craft) return;
    // The dialog gets a copy of the first need, so the shared definition stays out of its hands.
    const ItemPtr need = craft->needs.empty() ? nullptr : ItemPtr::Make(*craft->needs[0]);
    // If the player lacks the goods, the dialog still opens and shows the need, but its OK has no
    // callback and there is no text for a second button.
    const bool allowed = StationWindows::PlayerHas(craft->needs);
    GUIElements::me->dialog->OpenDialog("exhume_confirmation", KwL::L("OK"),
                                        allowed ? Callback<>(this, &GraveGUI::Exhume) : nullptr,
                                        allowed ? KwL::L("Cancel") : "", nullptr, nullptr, GameKey::Select,
                                        GameKey::Back, allowed ? "exhume_confirmation_bot" : "", need);
}

void GraveGUI::Exhume() {
    // Goods seen when the dialog opened do not settle the matter: the window closes only if the
    // start succeeds now.
    if (StationWindows::StartAsPlayer(_grave_wgo, FindBodyExhumeCraft())) Hide(true);
}

void AdditionalGraveItemGUI::Clear() {
    Init();
    skulls_counter->SetText("-");
}
