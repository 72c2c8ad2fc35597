#include "screens/crafting/mixed_craft_gui.h"

#include <algorithm>

#include "crafting/craft_component.h"
#include "crafting/craft_definition.h"
#include "crafting/craft_supplies.h"
#include "crafting/give_back.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/item_definition.h"
#include "data/inventory.h"
#include "game/main_game.h"
#include "gui/gamepad_navigation.h"
#include "gui/gui_elements.h"
#include "gui/item_cell.h"
#include "gui/widgets.h"
#include "screens/craft_resources_select_gui.h"
#include "screens/crafting/craft_gui.h"

namespace {

constexpr std::size_t PLACES_IN_ID = 4;

// One unit out of the player's goods; none when it is not among them. What does not stack is that very thing.
ItemPtr TakeOne(const ItemPtr& item) {
    const bool is_single = item->definition() && item->definition()->stack_count == 1;
    MultiInventory::Inventories all = MainGame::me->player->GetMultiInventory()->all();
    for (auto inventory = all.rbegin(); inventory != all.rend(); ++inventory) {
        Item& holder = *(*inventory)->data();
        if (is_single) {
            if (holder.RemoveThisItem(item)) return item;
        } else if (const auto units = CraftSupplies::TakeUnits(holder.inventory.entries(), item->id, 1);
                   !units.empty()) {
            return units[0];
        }
    }
    return nullptr;
}

// The first place at which a mixture wants what is in the cell, or -1.
int PlaceInCommon(const CraftDefinition& craft, const std::vector<std::string>& cells) {
    if (craft.craft_type != CraftType::MixedCraft || craft.needs.size() != cells.size()) return -1;
    for (int i = 0; i < std::ssize(cells); ++i) {
        if (craft.needs[i]->id == cells[i]) return i;
    }
    return -1;
}

// A wrong mixture hints at a right one that has something in common with it: it leaves the goos of the first
// two other things that go into that. "_" stands at all other places.
std::vector<std::string> DrawGoos(const std::vector<std::string>& cells) {
    std::vector<Def<CraftDefinition>> related;
    for (const Def<CraftDefinition>& craft : GameBalance::me()->craft_data) {
        if (PlaceInCommon(*craft, cells) >= 0) related.push_back(craft);
    }
    std::vector<std::string> goos;
    if (related.empty()) {
        LogWarning("Not found any proper alchemy ingridient for set {\"",
                   ExtentionTools::JoinToString(cells, "\", \""), "\"}");
    } else {
        const CraftDefinition& craft = *engine::RandomOf(related);
        LogInfo("Selected alchemy goo craft: ", craft.id);
        const int common = PlaceInCommon(craft, cells);
        for (int i = 0; i < std::ssize(cells) && goos.size() < 2; ++i) {
            if (i != common) goos.push_back(ItemDefinition::GetGooFromAlchemyIngridient(craft.needs[i]->id));
        }
        std::erase(goos, "");
    }
    goos.resize(cells.size(), "_");
    return goos;
}

}  // namespace

// ---- A preset ----

void MixedCraftPresetGUI::Init(MixedCraftGUI& mixed_craft_gui, OnItemAction on_over, OnItemAction on_out,
                               OnItemAction on_select) {
    _mixed_craft_gui = &mixed_craft_gui;
    items = AllBelow<BaseItemCellGUI>(object());
    for (const auto& cell : items) cell->SetCallbacks(on_over, on_out, on_select);
    object().SetActive(false);
}

void MixedCraftPresetGUI::Open() {
    if (std::exchange(_opened, true))
        return LogError("MixCraftGUI preset ", object().name(), " allready opened");
    object().SetActive(true);
    ClearItems();
    for (const Ref<BaseItemCellGUI>& cell : items) cell->InitInputBehaviour();
}

void MixedCraftPresetGUI::Hide() {
    if (!std::exchange(_opened, false)) return;
    ClearItems();
    object().SetActive(false);
}

void MixedCraftPresetGUI::ClearItems() {
    for (const Ref<BaseItemCellGUI>& cell : items) cell->DrawEmpty();
}

std::vector<ItemPtr> MixedCraftPresetGUI::GetSelectedItems() const {
    std::vector<ItemPtr> selected;
    for (const Ref<BaseItemCellGUI>& cell : items)
        selected.push_back(cell->item() ? cell->item() : Item::empty());
    return selected;
}

Ref<engine::Widget> MixedCraftPresetGUI::ui_widget() const { return object().GetComponent<engine::Widget>(); }

void MixedCraftPresetGUI::OnCloseButtonPressed() { _mixed_craft_gui->OnClosePressed(); }

// ---- Opening and closing ----

void MixedCraftGUI::Init() {
    _craft_button = object().GetComponentInChildren<GamepadSelectableButton>(engine::Among::All);
    _craft_button->SetCallbacks({this, &MixedCraftGUI::OnCraftPressed},
                                {this, &MixedCraftGUI::OnCraftButtonOver});
    for (auto* preset : object().GetComponentsInChildren<MixedCraftPresetGUI>(engine::Among::All)) {
        _presets[preset->object().name()] = preset;
        preset->Init(*this, {this, &MixedCraftGUI::OnItemOver}, nullptr,
                     {this, &MixedCraftGUI::OnItemSelect});
    }
    BaseGUI::Init();
}

void MixedCraftGUI::Open(const Ref<WorldGameObject>& station, const std::string& preset_name,
                         bool allow_empty, ItemFilter filter) {
    const auto preset = _presets.find(preset_name);
    if (preset == _presets.end()) return LogError("No MixCraftGUI preset for preset_name = ", preset_name);
    if (is_shown())
        return LogError("MixCraftGUI preset ", _current_preset->object().name(), " allready opened");
    CommonOpen(station, CraftType::MixedCraft);
    GUIElements::me->resource_picker->ClearResultDelegate();
    _current_preset = preset->second;
    _allow_empty = allow_empty;
    _filter = std::move(filter);
    _current_preset->Open();
    if (frame) frame->SetSize(_current_preset->ui_widget()->size());
    UpdateAllAnchors();
    _craft_button->SetEnabled(false);
    FocusOn();
}

void MixedCraftGUI::OpenAsAlchemy(const Ref<WorldGameObject>& station, const std::string& preset_name) {
    Open(station, preset_name, false, {this, &MixedCraftGUI::AlchemyItemPickerFilter});
}

void MixedCraftGUI::Hide(bool play_hide_sound) {
    ReturnItemsToInventory();
    _current_item_gui_n = -1;
    if (_current_preset) _current_preset->Hide();
    BaseGUI::Hide(play_hide_sound);
}

bool MixedCraftGUI::IsASubWindow() const {
    return GUIElements::me->craft && GUIElements::me->craft->is_shown();
}

void MixedCraftGUI::OnClosePressed() {
    // The crafting window takes its tab with it.
    if (IsASubWindow()) GUIElements::me->craft->OnClosePressed();
    if (is_shown()) BaseCraftGUI::OnClosePressed();
}

bool MixedCraftGUI::OnPressedPrevTab() { return IsASubWindow() && GUIElements::me->craft->PressPrevTab(); }

bool MixedCraftGUI::OnPressedNextTab() { return IsASubWindow() && GUIElements::me->craft->PressNextTab(); }

// ---- The cells ----

ItemFilterResult MixedCraftGUI::AlchemyItemPickerFilter(const ItemPtr& item) const {
    if (!item || !item->definition()) return ItemFilterResult::Hide;
    const ItemDefinition::AlchemyType type = item->definition()->alch_type;
    const bool fits =
        type == ItemDefinition::AlchemyType::Universal || static_cast<int>(type) == _current_item_gui_n + 1;
    const bool is_in =
        static_cast<bool>(Item::GetItemFromList(_current_preset->GetSelectedItems(), item->id));
    return fits && !is_in ? ItemFilterResult::Active : ItemFilterResult::Inactive;
}

void MixedCraftGUI::OnItemOver(BaseItemCellGUI& item_gui) {
    PrintSelectTips(item_gui.id_empty() ? "select" : "change");
}

void MixedCraftGUI::OnItemSelect(BaseItemCellGUI& item_gui) {
    const std::vector<Ref<BaseItemCellGUI>>& cells = _current_preset->items;
    _current_item_gui_n = static_cast<int>(std::find(cells.begin(), cells.end(), &item_gui) - cells.begin());
    LogInfo("OnItemSelect, n = ", _current_item_gui_n);
    GUIElements::me->resource_picker->Open(MainGame::me->player, _filter,
                                           {this, &MixedCraftGUI::OnResourcePickerClosed});
}

void MixedCraftGUI::OnResourcePickerClosed(const ItemPtr& item) {
    if (_current_item_gui_n < 0) return;
    BaseItemCellGUI& cell = *_current_preset->items.at(std::exchange(_current_item_gui_n, -1));
    if (const ItemPtr unit = item && item->IsNotEmpty() ? TakeOne(item) : nullptr) {
        unit->equipped_as = EquipmentType::None;
        GiveBack::ToPlayer({cell.item()}, place());
        cell.DrawItem(unit);
    }
    _craft_button->SetEnabled(IsCraftAllowed());
    FocusOn(IsCraftAllowed() ? _craft_button->navigation_item : cell.gamepad_item());
}

WorldGameObject& MixedCraftGUI::place() const {
    return craft_component() ? *craftery_wgo : *MainGame::me->player;
}

void MixedCraftGUI::ReturnItemsToInventory() {
    if (!_current_preset || !MainGame::me->player) return;
    const std::vector<ItemPtr> held = _current_preset->GetSelectedItems();
    _current_preset->ClearItems();
    GiveBack::ToPlayer(held, place());
}

// ---- Mixing ----

std::string MixedCraftGUI::MixedId(const std::string& station_id, std::vector<std::string> parts) {
    parts.resize(std::max(parts.size(), PLACES_IN_ID));
    std::string id = "mix:" + station_id;
    for (const std::string& part : parts) id += ':' + part;
    return id;
}

std::string MixedCraftGUI::GetCraftDefinitionId(bool for_empty, bool& do_override_needs) const {
    std::vector<std::string> parts;
    for (const ItemPtr& item : _current_preset->GetSelectedItems())
        parts.push_back(item->IsEmpty() ? "" : item->id);
    if (for_empty) parts = DrawGoos(parts);
    do_override_needs = !for_empty || parts.at(0) != "_";
    return MixedId(craftery_wgo->obj_id, parts);
}

Def<CraftDefinition> MixedCraftGUI::GetCraftDefinition(bool for_empty, bool& do_override_needs) const {
    const std::string id = GetCraftDefinitionId(for_empty, do_override_needs);
    const auto found =
        std::ranges::find_if(crafts, [&](const Def<CraftDefinition>& craft) { return craft->id == id; });
    return found == crafts.end() ? nullptr : *found;
}

bool MixedCraftGUI::IsCraftAllowed() const {
    const auto empty =
        std::ranges::count_if(_current_preset->items, [](const auto& cell) { return cell->id_empty(); });
    return empty < std::ssize(_current_preset->items) && (_allow_empty || empty == 0);
}

void MixedCraftGUI::OnCraftButtonOver() { PrintSelectTips("select", IsCraftAllowed()); }

void MixedCraftGUI::OnCraftPressed() {
    const Ref<CraftComponent> station = craft_component();
    if (!station || !IsCraftAllowed()) return;
    bool cells_are_needs = false;
    Def<CraftDefinition> craft = GetCraftDefinition(false, cells_are_needs);
    if (!craft) craft = GetCraftDefinition(true, cells_are_needs);
    if (!craft) return LogError("no mixed craft definition for this situation");

    // A craft that begins closes the window, and that must find nothing to give back.
    const std::vector<ItemPtr> held = _current_preset->GetSelectedItems();
    _current_preset->ClearItems();
    if (!OnCraft(craft, nullptr, {}, 1, cells_are_needs ? OverrideNeeds(std::in_place) : std::nullopt)) {
        for (std::size_t i = 0; i < held.size(); ++i) _current_preset->items[i]->DrawItem(held[i]);
        return;
    }
    if (station && station->current_craft() == craft) station->AddUsedItems(held);
    _craft_button->SetEnabled(false);
    if (IsASubWindow()) GUIElements::me->craft->Hide(false);
}
