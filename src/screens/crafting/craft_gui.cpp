/*
 * Runs the recipe window of a station in its forms for ordinary crafts, buildings, alchemy and
 * graves. The opening methods choose where recipes come from and meet in OpenFor, which may first
 * ask to cancel running work; ProceedOpen then builds rows, tabs, navigation and queue. Later
 * changes go through SwitchTab, ExpandItem and CollapseItem, which redraw, lay out and refocus in
 * that order. The key handlers depend on _gamepad_in_queue_area and _exanded_item, so both must
 * match what is on the screen.
 */
#include "screens/crafting/craft_gui.h"

#include <algorithm>
#include <map>

#include "crafting/craft_component.h"
#include "crafting/crafts_inventory.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/item_definition.h"
#include "data/definitions/object_definition.h"
#include "data/item.h"
#include "engine/animation/tween.h"
#include "environment/sound/sounds.h"
#include "foundation/lists.h"
#include "foundation/sprites/easy_sprites_collection.h"
#include "foundation/text/kwl.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/dialog_gui.h"
#include "gui/fitted_frame.h"
#include "gui/gamepad_navigation.h"
#include "gui/gui_elements.h"
#include "gui/item_cell.h"
#include "gui/universal_object_info_gui.h"
#include "gui/widgets.h"
#include "input/game_key_tip.h"
#include "screens/crafting/craft_item_gui.h"
#include "screens/crafting/craft_queue_gui.h"
#include "screens/crafting/grave_gui.h"
#include "screens/crafting/mixed_craft_gui.h"
#include "screens/tech_unlock_dialog_gui.h"
#include "world/components_manager.h"

using engine::Among;
using ExtentionTools::SetActive;

namespace {

constexpr int HEADER_HEIGHT = 50;
constexpr int HEADER_HEIGHT_WITH_TABS = 82;
constexpr float MOMENTUM = 35;
constexpr float BACKGROUND_ROW_ALPHA = 0.5f;

// The question mark sets a window's special tab apart from the tabs that recipes name; TabsOf puts
// it in front and CraftTabGUI::Draw cuts it off.
bool IsCustomTab(const std::string& tab_id) { return tab_id.starts_with('?'); }

// Recipes share a row when they make the same thing with stars, from as many things.
bool AreSimilar(const CraftDefinition& a, const CraftDefinition& b) {
    // Only the first output is compared, and a recipe without any output gets a row to itself.
    if (a.output.empty() || b.output.empty() || a.output[0]->id != b.output[0]->id) return false;
    const Def<ItemDefinition>& made = a.output[0]->definition();
    return (!made || made->quality_type == ItemDefinition::QualityType::Stars) &&
           a.needs.size() == b.needs.size() && a.IsMultiqualityOutput() == b.IsMultiqualityOutput();
}

Shared<ObjectCraftDefinition> MakeRecipe(std::string id, std::string icon) {
    const auto recipe = Shared<ObjectCraftDefinition>::Make();
    recipe->id = std::move(id);
    recipe->icon = std::move(icon);
    return recipe;
}

// Mending it and taking it away, as far as there are recipes for that.
Shared<CraftsInventory> RecipesForGravePart(const WorldGameObject& grave, const Item& part,
                                            const std::string& word) {
    const auto recipes = Shared<CraftsInventory>::Make();
    ItemPtr price;
    if (const auto fix = part.GetFixCraftAndPrice(price)) {
        const auto recipe = MakeRecipe("fix_grave_craft_" + word, "i_b_hammer");
        recipe->needs = price->inventory.entries();
        // A repair with an empty price is listed but switched off; with no needs to check it would
        // otherwise pass as free.
        recipe->enabled = !recipe->needs.empty();
        recipe->energy = fix->energy;
        recipes->additional_crafts.push_back(recipe);
    }
    if (const auto removal = GameBalance::me()->GetRemoveCraftForItem(grave.obj_id, part.id)) {
        // Keeps the id of the recipe that was found, and borrows only the name and icon of the
        // general removal.
        const auto recipe = MakeRecipe(removal->id, CraftDefinition::REMOVE_ICON);
        recipe->needs = removal->needs;
        recipe->craft_time = removal->craft_time;
        recipe->custom_name = CraftDefinition::REMOVE_ID;
        recipes->additional_crafts.push_back(recipe);
    }
    return recipes;
}

UniversalObjectInfo InfoOfGravePart(WorldGameObject& grave, const Item& part, const std::string& word) {
    UniversalObjectInfo info = grave.GetUniversalObjectInfo();
    const bool exists = part.IsNotEmpty() && part.definition();
    // For an absent part the header is put together from the word: "cross" gives the text
    // "no_grave_cross".
    info.header = KwL::L(exists ? part.id : "no_grave_" + word);
    info.descr = exists ? engine::Join("+(wr)", part.definition()->GetQualityString(&part), ", ",
                                       part.GetDurabilityHint())
                        : "";
    info.icon = exists ? part.GetIcon() : "";
    info.icon_color = "739ECCFF";
    return info;
}

}  // namespace

// ---- A tab ----

void CraftTabGUI::Draw(const std::string& id, Callback<const std::string&> on_clicked_delegate) {
    tab_id = id;
    _on_clicked_delegate = std::move(on_clicked_delegate);
    // An empty id gives the picture "tab_other", "?alch" gives "tab_custom_alch", and any other id
    // is used as it stands after "tab_".
    const std::string name = id.empty() ? "other" : IsCustomTab(id) ? "custom_" + id.substr(1) : id;
    SetPicture(spr_icon, EasySpritesCollection::GetSprite("tab_" + name, true, "tab_other"));
}

void CraftTabGUI::SetSelectedState(bool is_selected) {
    SetActive(_back_active, is_selected);
    SetActive(_back_normal, !is_selected);
}

void CraftTabGUI::OnTabClicked() { _on_clicked_delegate(tab_id); }

// ---- Opening and closing ----

void CraftGUI::Init() {
    // The row and the tab that lie in the layout are the templates from which AddRow and
    // RedrawCraftTabs make copies.
    _item_prefab = object().GetComponentInChildren<CraftItemGUI>(Among::All);
    _item_prefab->Init(*this);
    _tab_prefab = object().GetComponentInChildren<CraftTabGUI>(Among::All);
    ExtentionTools::Deactivate(_tab_prefab);
    ExtentionTools::Deactivate(tabs_go);
    if (queue) queue->Init(*this);
    BaseGUI::Init();
}

void CraftGUI::OpenCraftList(const Ref<WorldGameObject>& station) { OpenFor(station, nullptr); }

void CraftGUI::OpenAsBuild(const Ref<WorldGameObject>& build_desk, const Shared<CraftsInventory>& buildings) {
    OpenFor(build_desk, buildings);
}

void CraftGUI::OpenAsAlchemy(const Ref<WorldGameObject>& station) {
    const auto discovered = Shared<CraftsInventory>::Make();
    // IsBuildMode reads this flag; if it were true, CommonOpen would take the list of buildings
    // instead of the recipes added below.
    discovered->is_building = false;
    // CommonOpen drops recipes whose type differs from the inventory's, so this has to be the type
    // of the discovered mixtures.
    discovered->craft_type = CraftType::MixedCraft;
    for (const std::string& id : MainGame::me->save->completed_one_time_crafts) {
        const auto craft = GameBalance::me()->GetDataOrNull<CraftDefinition>(id);
        // Ids that no longer have a definition are skipped, as are mixtures that are made at
        // another kind of station.
        if (craft && Contains(craft->craft_in, station->obj_id)) discovered->AddCraft(id);
    }
    OpenFor(station, discovered, "alch");
}

void CraftGUI::OpenAsGrave(const Ref<WorldGameObject>& grave_wgo, ItemPtr grave_part,
                           ItemType grave_part_type) {
    if (grave_part_type != ItemType::GraveStone && grave_part_type != ItemType::GraveFence) {
        return LogError("Unsupported grave part type: ", grave_part_type);
    }
    // OpenFor has this check too, but without it here the info drawn below would replace the
    // header of a window that is already open.
    if (is_shown()) return;
    // The helpers take the part by reference, so a missing one is turned into the empty item.
    if (!grave_part) grave_part = Item::empty();
    const std::string word = grave_part_type == ItemType::GraveStone ? "cross" : "fence";
    OpenFor(grave_wgo, RecipesForGravePart(*grave_wgo, *grave_part, word), {}, GUIElements::me->grave);
    // Has to follow OpenFor, because CommonOpen draws the station's general info into the same
    // header.
    if (object_info) object_info->Draw(InfoOfGravePart(*grave_wgo, *grave_part, word));
}

void CraftGUI::OpenFor(const Ref<WorldGameObject>& station, const Shared<CraftsInventory>& source,
                       const std::string& custom_tab_id, const Ref<CraftInterface>& deciding_window) {
    if (is_shown()) return;
    crafts_inventory = source;
    custom_craft_interface = deciding_window;
    // Depends on crafts_inventory, which is why that is set first. Build mode places one building
    // at a time and has no amounts.
    has_amount_buttons = !IsBuildMode();
    in_redraw_mode = _gamepad_in_queue_area = false;
    // May still point at a row of an earlier opening, and RestoreFocusAfterDialogWindow would try
    // to focus it.
    CraftItemGUI::last_item_pressed = nullptr;
    ExtentionTools::Deactivate(mixed_craft_go);

    CraftComponent& component = station->components().craft();
    // An idle station, or one whose current craft can stand in a queue, opens at once. Otherwise
    // the running craft has to be given up first.
    if (!component.current_craft() || component.current_craft()->CanEnqueue())
        return ProceedOpen(station, custom_tab_id);
    // The answer comes later, so station and tab id are captured by value, and the station is
    // tested again before the window opens.
    NeedToCancelCraftsDialog(&component, {this, [=](CraftGUI& self) {
                                              if (station) self.ProceedOpen(station, custom_tab_id);
                                          }});
}

void CraftGUI::ProceedOpen(const Ref<WorldGameObject>& station, const std::string& custom_tab_id) {
    CraftItemGUI::current_overed = nullptr;  // may be the row of another window
    // Without an inventory the filter is CraftType::None, so only the station's recipes of that
    // type are listed.
    CommonOpen(station, crafts_inventory ? crafts_inventory->craft_type : CraftType::None);
    LogInfo("Open craft window, crafts: ", crafts.size());
    SetActive(scroll_view, true);
    for (const Def<CraftDefinition>& craft : crafts) AddRow(craft);
    // The removal row goes into the list of rows but not into crafts, so TabsOf below does not
    // count it.
    if (station->obj_def->interaction_type == ObjectDefinition::InteractionType::Builder) {
        AddRow(MakeRecipe(CraftDefinition::REMOVE_ID, CraftDefinition::REMOVE_ICON));
    }
    _tabs_ids = TabsOf(crafts, custom_tab_id);
    RedrawCraftTabs();
    LinkRows();
    // Where another window decides about the crafts, as for a grave, the queue is drawn with no
    // component.
    if (queue) queue->Draw(custom_craft_interface ? nullptr : craft_component());
    RedrawKeyHints();

    // Without tabs the scroll and the focus are set here; with tabs SwitchTab does both.
    if (_tabs_ids.empty()) {
        ResetScroll();
        return FocusOn();
    }
    const bool is_known = Contains(_tabs_ids, station->last_opened_tab);
    // A copy is passed because SwitchTab overwrites last_opened_tab while it still needs its
    // argument. A tab that is not in this list gives way to the first.
    SwitchTab(std::string(is_known ? station->last_opened_tab : _tabs_ids[0]));
}

void CraftGUI::AddRow(const Def<CraftDefinition>& craft) {
    for (const Ref<CraftItemGUI>& row : list_items) {
        // The new recipe is compared with the one the row shows, and joins the first row that
        // matches instead of getting its own.
        if (AreSimilar(*craft, *row->craft_definition)) return row->AddOneMoreCraftDefinition(craft);
    }
    CraftItemGUI& row = list_items.Add(_item_prefab);
    KwL::EnsureChildLabelsHasCorrectFont(&row.object(), false);
    row.Draw(craft);
}

void CraftGUI::RedrawGoods() {
    // For a grave the header describes the part, as drawn by OpenAsGrave, and must not be replaced
    // by the info of the whole grave.
    if (object_info && !custom_craft_interface) object_info->Draw(craftery_wgo->GetUniversalObjectInfo());
    for (const Ref<CraftItemGUI>& row : list_items) row->Redraw();
}

void CraftGUI::Redraw() {
    RedrawGoods();
    if (queue && !custom_craft_interface) queue->Draw(craft_component());
    RedrawKeyHints();
    // Last, because redrawn rows may have another height.
    LayOutRows();
}

void CraftGUI::Hide(bool play_hide_sound) {
    engine::Tween::StopAll(scroll_view->object());
    scroll_view->Stop();
    scroll_view->momentum_amount = MOMENTUM;
    // Both can point at rows, so they are let go before list_items is cleared.
    _exanded_item = CraftItemGUI::current_overed = nullptr;
    BaseGUI::Hide(play_hide_sound);
    list_items.Clear();
    // GUIElements::me is tested because Hide may run while there is no set of windows.
    const Ref<MixedCraftGUI> mixing = GUIElements::me ? GUIElements::me->mixed_craft_tabbed : nullptr;
    if (mixing && mixing->is_shown()) mixing->Hide(false);
}

bool CraftGUI::OnCraft(const Def<CraftDefinition>& craft, const ItemPtr& try_use_particular_item,
                       const MultiqualityIds& multiquality_ids, int amount, const OverrideNeeds&) {
    // The override needs are dropped on purpose of this signature's unnamed parameter: the base
    // gets an empty set and so charges the recipe's own needs.
    return BaseCraftGUI::OnCraft(craft, try_use_particular_item, multiquality_ids, amount, {});
}

void CraftGUI::NeedToCancelCraftsDialog(const Ref<CraftComponent>& craft, Callback<> on_confirmed) {
    const Callback<> give_up = [craft, on_confirmed] {
        if (!craft) return;
        // The queue is emptied before the running craft is cancelled, so that no waiting entry can
        // follow it.
        craft->craft_queue.clear();
        if (craft->is_crafting()) craft->Cancel();
        // Runs only after OK. The other button has an empty callback, so the crafts go on and the
        // window does not open.
        on_confirmed();
        RestoreFocusAfterDialogWindow();
    };
    GUIElements::me->dialog->Open("need_cancel_craft", "OK", give_up, "Cancel", [] {});
}

void CraftGUI::RestoreFocusAfterDialogWindow() {
    const Ref<CraftItemGUI>& row = CraftItemGUI::last_item_pressed;
    // A row with open details is left out, since its focus belongs to the cells inside it and not
    // to the row.
    if (row && !row->full_detailed_view) GUIElements::me->craft->FocusOn(row->gamepad_navigation_item());
}

void CraftGUI::OnAboveWindowClosed() {
    // The mouse has no focus to restore. With a gamepad the row under the focus restores its own,
    // and only without one does the window choose.
    if (!for_gamepad()) return;
    if (const Ref<CraftItemGUI> row = CraftItemGUI::current_overed) return row->OnAboveWindowClosed();
    FocusOn();
}

void CraftGUI::OnInputSourceChanged() {
    // The queue area can be entered by gamepad only, so a change of input leaves it.
    _gamepad_in_queue_area = false;
    for (const Ref<CraftItemGUI>& row : list_items) row->Redraw();
    LayOutRows();
    RedrawKeyHints();
    BaseCraftGUI::OnInputSourceChanged();
    // Open details stay open: the click that has woken the mouse is meant for the row below it.
    if (_exanded_item) FocusOnRow(*_exanded_item, true);
}

// ---- Tabs ----

std::vector<std::string> CraftGUI::TabsOf(const std::vector<Def<CraftDefinition>>& recipes,
                                          const std::string& custom_tab_id) {
    std::vector<std::string> tabs;
    bool has_untitled = false;
    for (const Def<CraftDefinition>& recipe : recipes) {
        has_untitled |= recipe->tab_id.empty();
        if (!recipe->tab_id.empty() && !Contains(tabs, recipe->tab_id)) tabs.push_back(recipe->tab_id);
    }
    // Recipes with tabs a, none, b and a give "", "a", "b"; with the custom tab "alch" the list is
    // "?alch", "", "a", "b". If no recipe names a tab and there is no custom one, the list stays
    // empty and no tabs are shown.
    if (has_untitled && (!tabs.empty() || !custom_tab_id.empty())) tabs.insert(tabs.begin(), "");
    if (!custom_tab_id.empty()) tabs.insert(tabs.begin(), "?" + custom_tab_id);
    return tabs;
}

void CraftGUI::RedrawCraftTabs() {
    if (!tabs_go) return;
    tabs_go->SetActive(!_tabs_ids.empty());
    header_height_widget->SetHeight(_tabs_ids.empty() ? HEADER_HEIGHT : HEADER_HEIGHT_WITH_TABS);
    _tabs.Clear();
    for (const std::string& id : _tabs_ids) _tabs.Add(_tab_prefab).Draw(id, {this, &CraftGUI::SwitchTab});
    _tabs.LayOut();
}

void CraftGUI::SwitchTab(const std::string& tab_id) {
    LogInfo("SwitchTab ", tab_id);
    if (!craftery_wgo) return LogError("Craftery wgo is null");
    // Collapsing focuses the row and lays the list out, so it is done while the row is still
    // visible.
    if (_exanded_item) CollapseItem();
    // Remembered on the station, so ProceedOpen can return to this tab the next time.
    craftery_wgo->last_opened_tab = tab_id;
    for (const Ref<CraftItemGUI>& row : list_items) SetActive(row, row->craft_definition->tab_id == tab_id);
    for (const Ref<CraftTabGUI>& tab : _tabs) tab->SetSelectedState(tab->tab_id == tab_id);
    // Windows without a custom tab leave the mixing window alone.
    if (std::ranges::any_of(_tabs_ids, IsCustomTab)) ShowMixingTab(IsCustomTab(tab_id));
    // Follows the change of visible rows, because FitFrame measures only active ones.
    ResetScroll();
    Sounds::OnGUITabClick();
    FocusOn();
}

void CraftGUI::ShowMixingTab(bool shown) {
    SetActive(scroll_view, !shown);
    if (shown) SetActive(scroll_view->vertical_bar, false);
    SetActive(mixed_craft_go, shown);
    MixedCraftGUI& mixing = *GUIElements::me->mixed_craft_tabbed;
    // Both branches ask whether the mixing window is shown, so going from one ordinary tab to
    // another neither hides it again nor redraws the rows.
    if (shown && !mixing.is_shown()) mixing.OpenAsAlchemy(craftery_wgo, craftery_wgo->obj_def->craft_preset);
    if (!shown && mixing.is_shown()) {
        mixing.Hide(false);
        // What was in its cells is back.
        for (const Ref<CraftItemGUI>& row : list_items) row->Redraw();
    }
}

bool CraftGUI::StepTab(int step) {
    const int count = static_cast<int>(_tabs_ids.size());
    // False leaves the key unused: in the queue area the tabs are out of reach, and a single tab
    // has no neighbour.
    if (_gamepad_in_queue_area || count < 2) return false;
    if (!craftery_wgo) {
        LogError("Craftery wgo is null");
        return false;
    }
    // A tab that no longer exists counts as the first.
    const auto current =
        (std::ranges::find(_tabs_ids, craftery_wgo->last_opened_tab) - _tabs_ids.begin()) % count;
    // Adding count keeps the sum from going negative. With 3 tabs, a step of -1 from the first
    // gives (0 + 3 - 1) % 3 = 2, the last.
    SwitchTab(_tabs_ids[(current + count + step) % count]);
    return true;
}

// ---- Rows ----

// The rows of a tab form a ring for the gamepad: up from the first is the last.
void CraftGUI::LinkRows() {
    // One ring for each tab, since only the rows of one tab are visible together and focus must
    // not move to a hidden one.
    std::map<std::string, std::vector<Ref<GamepadNavigationItem>>> rings;
    for (const Ref<CraftItemGUI>& row : list_items)
        rings[row->craft_definition->tab_id].push_back(row->gamepad_navigation_item());
    for (const auto& [tab, ring] : rings) {
        for (std::size_t i = 0; i < ring.size(); ++i) {
            // With three rows, i = 2 wraps round to ring[0], which ties last and first together in
            // both directions. A single row becomes its own neighbour.
            const Ref<GamepadNavigationItem>& below = ring[(i + 1) % ring.size()];
            ring[i]->SetCustomDirectionItem(below, Direction::Down);
            below->SetCustomDirectionItem(ring[i], Direction::Up);
        }
    }
}

void CraftGUI::LayOutRows() {
    UpdateAllAnchors();
    craft_list_grid->Reposition();
}

// With room for the details of one row, so that nothing moves when they open. Below tabs the frame hangs,
// which keeps them under the pointer.
void CraftGUI::FitFrame() {
    int details = 0;
    for (const Ref<CraftItemGUI>& row : list_items) {
        // The extra height is assigned and not summed, because ExpandItem lets only one row be
        // open. A row of 40 that grows to 120 reserves 80.
        if (row->object().active() && row->craft_definition->IsMultiqualityOutput())
            details = row->multi_quality_height_full - row->multi_quality_height;
    }
    FittedFrame::Fit(object(), details, !_tabs_ids.empty());
}

void CraftGUI::ResetScroll() {
    // A scroll still in motion would carry the list away from the position set below.
    engine::Tween::StopAll(scroll_view->object());
    LayOutRows();
    FitFrame();
    scroll_view->ResetPosition();
}

void CraftGUI::ExpandItem(CraftItemGUI& row) {
    LogInfo("ExpandItem");
    // CollapseItem clears _exanded_item, so the former row has to be closed before the new one is
    // stored.
    if (_exanded_item && _exanded_item != &row) CollapseItem();
    _exanded_item = &row;
    // Set before FocusOnRow, which redraws the row by this flag.
    row.full_detailed_view = true;
    ExtentionTools::Activate(row.selection_frame);
    FocusOnRow(row, true);
}

void CraftGUI::CollapseItem(Ref<CraftItemGUI> row) {
    LogInfo("CollapseItem");
    // Called without a row, it closes the one that is open.
    if (!row) row = _exanded_item;
    if (!row) return LogError("Can't collapse item, _exanded_item is null");
    _exanded_item = nullptr;
    row->full_detailed_view = false;
    row->SetOveredState(false);
    FocusOnRow(*row, false);
}

// While the gamepad's focus is inside of a row, the others fade and can't be reached.
void CraftGUI::FocusOnRow(CraftItemGUI& row, bool inside) {
    row.SetInnerNavigation(inside);
    row.Redraw();
    LayOutRows();
    for (const Ref<CraftItemGUI>& other : list_items) {
        // The row itself is switched off too: while the focus is inside, its ingredient cells take
        // its place in the navigation.
        other->gamepad_navigation_item()->set_active(!inside);
        // With the mouse nothing fades, and leaving the row sets the alpha of every row back to 1.
        const bool fades = inside && for_gamepad() && other != &row;
        other->object().GetComponent<engine::Widget>()->SetAlpha(fades ? BACKGROUND_ROW_ALPHA : 1);
    }
    // Going inside needs a row with at least one ingredient cell, as the first of them takes the
    // focus.
    FocusOn(inside ? row.ingredients().at(0)->gamepad_item() : row.gamepad_navigation_item());
}

CraftItemGUI* CraftGUI::focused_row() const {
    const Ref<GamepadNavigationItem> item = gamepad_controller()->focused_item();
    // Climbs from the focused item to the row that contains it, so an ingredient cell also finds
    // its row. The result is null when the focus lies outside the rows.
    return item ? item->object().GetComponentInParent<CraftItemGUI>() : nullptr;
}

void CraftGUI::ShowRecipeHint(const CraftDefinition& craft) {
    GUIElements::me->tech_dialog->OpenAsItemsList(
        KwL::L("craft_recipe_hint", KwL::L(craft.GetNameNonLocalized())), craft.needs,
        [] { LogInfo("Back to craft gui"); });
}

// ---- The queue ----

void CraftGUI::RedrawQueueAreaFocus() {
    // The flag spans the steps that move the selection and has to be lowered again, so no return
    // may be put between them.
    in_redraw_mode = true;
    if (CraftQueueItemGUI::current_over) CraftQueueItemGUI::current_over->ForceRemoveSelectionFrame();
    if (for_gamepad() && is_shown_and_top()) {
        // The items are gathered anew before the selection is restored, so that it is looked for
        // among those that exist now.
        gamepad_controller()->ReinitItems(false);
        gamepad_controller()->RestoreSelection(_gamepad_in_queue_area ? QUEUE_GROUP : 0);
    }
    in_redraw_mode = false;
    RedrawKeyHints();
}

void CraftGUI::ExitFromQueueArea() {
    _gamepad_in_queue_area = false;
    RedrawQueueAreaFocus();
}

void CraftGUI::RedrawKeyHints() {
    SetText(LB, GameKeyTip::GetIcon(GameKey::PrevTab));
    SetText(RB, GameKeyTip::GetIcon(GameKey::NextTab));
    if (!queue) return;
    SetText(queue->gamepad_hint, GameKeyTip::GetIcon(GameKey::Option1));
    // This hint shows the way into the queue, so it disappears once the gamepad is there; the
    // other hint then names the way back.
    SetActive(queue->gamepad_hint, for_gamepad() && !_gamepad_in_queue_area);
    SetText(gamepad_hint_queue_big, _gamepad_in_queue_area ? GameKeyTip::Get(GameKey::Back, "Back") : "");
}

// ---- Keys ----

bool CraftGUI::OnPressedBack() {
    // One press goes back one level: out of the queue area, then out of open details, and only
    // then out of the window.
    if (_gamepad_in_queue_area) {
        ExitFromQueueArea();
    } else if (_exanded_item) {
        CollapseItem();
    } else {
        OnClosePressed();
    }
    return true;
}

bool CraftGUI::OnPressedOption1() {
    // An empty queue can't be entered, since there would be nothing in it to focus on.
    if (!queue || queue->IsEmpty() || !for_gamepad()) return false;
    _gamepad_in_queue_area = !_gamepad_in_queue_area;
    RedrawQueueAreaFocus();
    return true;
}

bool CraftGUI::OnPressedOption2() {
    if (_gamepad_in_queue_area) {
        if (CraftQueueItemGUI::current_over) CraftQueueItemGUI::current_over->OnInfinityButtonPressed();
        return true;
    }
    const CraftItemGUI* row = focused_row();
    // Recipes with several qualities get no hint from here.
    if (row && !row->current_craft()->IsMultiqualityOutput()) ShowRecipeHint(*row->current_craft());
    return false;
}

bool CraftGUI::StepAmount(int step) {
    if (_gamepad_in_queue_area) {
        const Ref<CraftQueueItemGUI> entry = CraftQueueItemGUI::current_over;
        // Only the sign of the step counts. The key is used up even with no entry under the focus,
        // so it can't change a row behind the queue.
        if (entry) step > 0 ? entry->OnIncreasePressed() : entry->OnDecreasePressed();
        return true;
    }
    CraftItemGUI* row = focused_row();
    // A row with open details, or one whose amount buttons are hidden, keeps its amount.
    if (!row || row->full_detailed_view || !row->amount_buttons || !row->amount_buttons->active_self())
        return false;
    step > 0 ? row->OnAmountPlus() : row->OnAmountMinus();
    return true;
}

bool CraftGUI::StepIngredient(int step) {
    CraftItemGUI* row = focused_row();
    return row && row->ProcessIngredientStep(step);
}

void CraftGUI::LateUpdate() {
    BaseGUI::LateUpdate();
    // Asked every frame, but the rows are redrawn and laid out only when the queue reports a
    // change.
    if (queue && queue->CatchUp()) {
        // The station has taken goods, or made some.
        RedrawGoods();
        LayOutRows();
    }
    // Comes after the layout, so that the edge is judged by the present height of the list.
    scroll_view->StopTweenAtEdge();
}
