/*
 * Lists the parts of a body as cells and turns a press on one into a craft at the table. Open
 * fills _parts, which the widget draws and the insertion filter searches. Pressing a part leads
 * through a yes or no question to Extract; pressing the insert cell leads through the resource
 * picker to OnItemForInsertionPicked. Both end in StationWindows::StartAsPlayer, and the window
 * hides itself only if the craft has started.
 */
#include "screens/crafting/autopsy_gui.h"

#include <algorithm>

#include "crafting/craft_definition.h"
#include "crafting/craft_supplies.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/item_definition.h"
#include "data/inventory.h"
#include "foundation/text/kwl.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/bubbles/tooltip.h"
#include "gui/dialog_gui.h"
#include "gui/gamepad_navigation.h"
#include "gui/gui_elements.h"
#include "gui/widgets.h"
#include "screens/craft_resources_select_gui.h"
#include "screens/crafting/base_craft_gui.h"
#include "screens/inventory_widget.h"
#include "world/world_game_object.h"

namespace {

// Hover and press tell the insert cell from a part by this id alone, so no real item may carry it.
constexpr const char* INSERT_CELL = "insertion_button_pseudoitem";

// Cuts at the first colon: "heart:2" gives "heart". Without a colon, find gives npos and substr
// keeps the whole id.
std::string BaseId(const Item& item) { return item.id.substr(0, item.id.find(':')); }

bool IsPart(const Item& item) {
    return item.definition() && item.definition()->type == ItemType::BodyUniversalPart;
}

// The body, or the limb of it, in which a part of this id lies first.
Item* HolderOf(Item& body, const std::string& part_id) {
    for (const ItemPtr& item : body.inventory) {
        if (item->id == part_id) return &body;
        // The pointer is borrowed from the body, so it mustn't be used once the limb has left it.
        if (item->HasItemInInventory(part_id)) return item.get();
    }
    return nullptr;
}

}  // namespace

void AutopsyGUI::Init() {
    for (auto* slot : object().GetComponentsInChildren<BodyPartGUI>(engine::Among::All)) slot->Init();
    _inventory_widget = object().GetComponentInChildren<InventoryWidget>(engine::Among::All);
    _inventory_widget->Init();
    _inventory_widget->SetCallbacks({this, &AutopsyGUI::OnBodyItemOver}, nullptr,
                                    {this, &AutopsyGUI::OnBodyItemPress});
    BaseGUI::Init();
}

void AutopsyGUI::Open(const Ref<WorldGameObject>& craft_obj) {
    BaseGUI::Open();
    ShowTable(*this, craft_obj, *body_panel);
    _parts = Item::empty();
    _last_body_item = nullptr;
    if (_body) {
        // Pushed before the parts so that the insert cell leads the list.
        _parts->inventory.push_back(Item::Make(INSERT_CELL));
        // Two levels are listed, the entries of the body and what lies in them. A limb that
        // ListPart drops still has its contents listed.
        for (const ItemPtr& item : _body->inventory) {
            ListPart(item);
            for (const ItemPtr& inner : item->inventory) ListPart(inner);
        }
    } else {
        LogInfo("AutopsyGUI: no body in inventory, drawing empty");
        for (auto* slot : object().GetComponentsInChildren<BodyPartGUI>()) slot->object().SetActive(false);
    }
    _inventory_widget->Open(Shared<Inventory>::Make(_parts), BODY_ITEMS_GROUP);
    _inventory_widget->set_interaction_enabled(static_cast<bool>(_body));
    ExtentionTools::SetActive(no_body_label, !_body);
    SetUsable(remove_body_button, static_cast<bool>(_body));
    FocusOn(_inventory_widget->items.at(0)->gamepad_item());
}

void AutopsyGUI::ListPart(ItemPtr part) {
    if (!IsPart(*part)) return;
    // A part with no visible extraction craft is listed as unknown. Only the local pointer
    // changes, so the real item stays as it is in the body; other parts are listed as the very
    // items the body holds.
    if (!GetExtractCraftDefinition(part) && part->id != "surgeon_mistake")
        part = Item::Make("unknown_body_part");
    part->ReplaceItemIfNeeded();
    _parts->inventory.push_back(part);
}

void AutopsyGUI::Hide(bool play_hide_sound) {
    TooltipsManager::HideCurrentTooltip();
    // _parts may still be null if Hide comes before the first Open. Otherwise the list is emptied
    // and redrawn, so the cells let go of the parts.
    if (_parts) {
        _parts->inventory.clear();
        _inventory_widget->Redraw();
    }
    BaseGUI::Hide(play_hide_sound);
}

void AutopsyGUI::OnAboveWindowClosed() {
    FocusOn(_last_body_item ? _last_body_item->gamepad_item() : nullptr);
}

Def<CraftDefinition> AutopsyGUI::FindCraft(const std::string& kind, const ItemPtr& item) const {
    if (!item || item->IsEmpty() || !_table) return nullptr;
    // With kind "cut", table "table_1" and item "heart:2" the key is "cut:table_1:heart", so
    // variants after the colon share one craft. A craft that the save doesn't show counts as not
    // found.
    const auto craft = GameBalance::me()->GetDataOrNull<CraftDefinition>(
        engine::Join(kind, ':', _table->obj_id, ':', BaseId(*item)));
    return craft && MainGame::me->save->IsCraftVisible(*craft) ? craft : nullptr;
}

void AutopsyGUI::OnBodyItemOver(BaseItemCellGUI& cell) {
    _last_body_item = &cell;
    const bool inserts = cell.item_id() == INSERT_CELL;
    PrintSelectTips(inserts ? "insert" : "extract", inserts || GetExtractCraftDefinition(cell.item()));
}

void AutopsyGUI::OnBodyItemPress(BaseItemCellGUI& cell) {
    const ItemPtr part = cell.item();
    const bool inserts = cell.item_id() == INSERT_CELL;
    // The insert cell has no craft of its own, so it is let through before the lookup.
    if (IsLastClickRightButton() || (!inserts && !GetExtractCraftDefinition(part))) return;
    if (inserts) {
        LogInfo("Not done yet.");
        GUIElements::me->resource_picker->Open(MainGame::me->player, {this, &AutopsyGUI::InsertionFilter},
                                               {this, &AutopsyGUI::OnItemForInsertionPicked});
    } else {
        // What it adds to the body goes with it.
        std::string marks = part->definition()->GetItemBodyModificators();
        engine::ReplaceAll(marks, "+", "-");
        // The lambda holds its own pointer to the part, which keeps it alive until the player
        // answers.
        GUIElements::me->dialog->OpenYesNo(
            ExtentionTools::ConcatWithSeparator(KwL::L("extract_question", part->definition()->GetItemName()),
                                                marks),
            {this, [part](AutopsyGUI& self) { self.Extract(part); }});
    }
}

// ---- Taking out ----

ItemPtr AutopsyGUI::RemoveBodyPartFromBody(Item& body, const Item& item) {
    Item* holder = HolderOf(body, item.id);
    if (!holder) return nullptr;
    // Taken by id, one unit from the holder found above. The id is copied so that it stays valid
    // even if taking the unit releases the item.
    const auto units = CraftSupplies::TakeUnits(holder->inventory.entries(), std::string(item.id), 1);
    return units.empty() ? nullptr : units[0];
}

void AutopsyGUI::Extract(const ItemPtr& part) {
    // Looked up anew, since the question may have stood open for a while and the body or the part
    // may be gone.
    Item* holder = IsOnTable(_body) ? HolderOf(*_body, part->id) : nullptr;
    if (!holder) return LogError("Craft not started");
    // Kept for undoing the removal. The copied list holds pointers, so it brings back a stack that
    // was taken out whole but not a lowered count: for a stack of 3 cut to 2, the 3 has to be
    // remembered separately.
    const ItemList::Entries before = holder->inventory.entries();
    const ItemPtr stack = holder->GetLastItem(part->id);
    const int count = stack->value;
    const Def<CraftDefinition> craft = GetExtractCraftDefinition(part);
    // The argument is evaluated before the call, so the part is already out of the body when the
    // craft tries to start. If it fails, both the list and the count are put back.
    if (StationWindows::StartAsPlayer(_table, craft, RemoveBodyPartFromBody(*_body, *part)))
        return Hide(true);
    holder->inventory.entries() = before;
    stack->value = count;
}

// ---- Putting in ----

ItemFilterResult AutopsyGUI::InsertionFilter(const ItemPtr& item) const {
    // Empty cells vanish from the picker, while things that don't fit stay visible but inactive.
    if (!item || item->IsEmpty()) return ItemFilterResult::Hide;
    std::string kind = BaseId(*item);
    // A dark variant counts as the same organ: "heart_dark:2" becomes "heart", and a listed
    // "heart:1" starts with that, so the item is inactive.
    engine::ReplaceAll(kind, "_dark", "");
    const bool has_it = std::ranges::any_of(_parts->inventory,
                                            [&](const ItemPtr& part) { return part->id.starts_with(kind); });
    return IsPart(*item) && !has_it && GetInsertCraftDefinition(item) ? ItemFilterResult::Active
                                                                      : ItemFilterResult::Inactive;
}

void AutopsyGUI::OnItemForInsertionPicked(const ItemPtr& item) {
    // The picker also reports null when it closes without a choice, and may report after this
    // window has been hidden.
    if (!item || item->IsEmpty() || !is_shown()) return;
    const Def<CraftDefinition> craft = GetInsertCraftDefinition(item);
    if (!craft) return LogError("Not found insertion CraftDefinition for item \"", item->id, '"');
    // If the craft doesn't start, the window stays open for another pick.
    if (StationWindows::StartAsPlayer(_table, craft, item)) Hide(true);
}
