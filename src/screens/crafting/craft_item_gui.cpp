/*
 * Runs one recipe row of the crafting window, from drawing it to placing the order. Draw() has to
 * come after Init(): it picks the variant, gathers the cells, binds their input and then calls
 * Redraw(), which is run again whenever the amount changes. The mouse just sets flags that
 * Update() turns into a hover, while the gamepad's focus calls OnOver() and OnOut() directly; both
 * routes share current_overed, the one row that counts as pointed at. A press goes through
 * OnItemAction() to OnCraftPressed(), which settles conflicts with running work before Order()
 * starts or queues the craft.
 */
#include "screens/crafting/craft_item_gui.h"

#include "crafting/craft_component.h"
#include "crafting/craft_definition.h"
#include "data/definitions/item_definition.h"
#include "data/definitions/object_definition.h"
#include "data/inventory.h"
#include "environment/sound/sounds.h"
#include "foundation/kw_timer.h"
#include "foundation/text/kwl.h"
#include "game/main_game.h"
#include "gui/bubbles/tooltip.h"
#include "gui/button_tips.h"
#include "gui/dialog_gui.h"
#include "gui/gamepad_navigation.h"
#include "gui/gui_elements.h"
#include "gui/item_cell.h"
#include "gui/tables.h"
#include "gui/widgets.h"
#include "input/vorn_input.h"
#include "map/build_mode_logics.h"
#include "map/world_zone.h"
#include "map/world_zone_definition.h"
#include "screens/crafting/craft_gui.h"
#include "screens/crafting/craft_queue_gui.h"

using ExtentionTools::Deactivate;
using ExtentionTools::SetActive;

namespace {

// So much of a description fits into a row of the usual height.
constexpr int DESCRIPTION_HEIGHT = 20;

// "(*)" stands for the sign of the quality that counts in the zone where the player builds.
std::string DescriptionAtThisPlace(const CraftDefinition& craft) {
    std::string text = craft.GetDescription();
    // A break left at the end could add an empty line to the label, whose height RedrawHeight()
    // measures.
    if (text.ends_with('\n')) text.pop_back();
    const Shared<BuildModeLogics>& build_mode = MainGame::me->build_mode_logics;
    const Ref<WorldZone> zone = build_mode ? build_mode->cur_build_zone() : nullptr;
    // Outside build mode, or in a zone without a definition, the "(*)" stays in the text as it is.
    if (zone && zone->definition()) engine::ReplaceAll(text, "(*)", zone->definition()->quality_icon);
    return text;
}

}  // namespace

void CraftItemGUI::Init(CraftGUI& craft_gui) {
    // The same window is kept twice: here as the full CraftGUI, and below as the narrower
    // interface through which the row asks for its station, rows and button tips.
    _craft_gui = &craft_gui;
    if (!auto_scroll) auto_scroll = object().GetComponent<PanelAutoScroll>();
    craft_gui_interface = &craft_gui;
    Deactivate(selection_frame);
    object().SetActive(false);
    SetText(label_descr, {});
    for (const Ref<engine::Button>& button : AllBelow<engine::Button>(object())) {
        auto* trigger = button->object().GetComponent<engine::EventTrigger>();
        if (trigger) trigger->on_hover_over.Add({&craft_gui, &BaseGUI::SoundOnMouseOverCloseButton});
    }
}

Def<CraftDefinition> CraftItemGUI::current_craft() const {
    // An empty list gives null, so code that may run before Draw() has to test the result, as
    // is_multiquality() does.
    return _current_craft_index < std::ssize(_possible_crafts) ? _possible_crafts[_current_craft_index]
                                                               : nullptr;
}

Ref<GamepadNavigationItem> CraftItemGUI::gamepad_navigation_item() const {
    return object().GetComponent<GamepadNavigationItem>();
}

CraftInterface* CraftItemGUI::deciding_window() const {
    // A window set as custom_craft_interface goes first. Otherwise the row's own window is cast
    // across to CraftInterface; CanCraft() and Order() use the result untested, so that window
    // must implement both interfaces.
    if (_craft_gui && _craft_gui->custom_craft_interface) return _craft_gui->custom_craft_interface.get();
    return dynamic_cast<CraftInterface*>(&*craft_gui_interface);
}

Ref<WorldGameObject> CraftItemGUI::station() const { return craft_gui_interface->GetCrafteryWGO(); }

bool CraftItemGUI::is_multiquality() const {
    return current_craft() && current_craft()->IsMultiqualityOutput();
}

// Where a zombie may work, an order waits until its goods are there.
bool CraftItemGUI::orders_go_to_queue() const {
    // With another window deciding, in build mode or without a station, an order starts at once or
    // not at all. Order() and RedrawButtons() both rely on this answer and so agree on when a
    // button may show without goods.
    return _craft_gui && !_craft_gui->custom_craft_interface && !_craft_gui->IsBuildMode() && station() &&
           station()->obj_def->can_insert_zombie;
}

bool CraftItemGUI::CanCraft(std::optional<int> amount) const {
    // Without an amount the whole chosen number is meant. With goods for 2 and _amount at 5,
    // CanCraft() says no while CanCraft(1) says yes, which lets Order() begin the first piece.
    return deciding_window()->CanCraft(current_craft(), _multiquality_ids, amount.value_or(_amount), {});
}

// ---- Drawing ----

void CraftItemGUI::Draw(const Def<CraftDefinition>& craft) {
    craft_definition = craft;
    _possible_crafts = {craft};
    // The variant must be set before Redraw(), which uses current_craft() without testing it.
    UseVariant(0);
    _ingredients = AllBelow<BaseItemCellGUI>(ingredients_table->object());
    _ingredient_buttons = AllBelow<CraftIngredientButtonsPair>(object());
    _perk_icons = AllBelow<CraftItemPerkGUI>(object());
    BindInput();
    // A row drawn anew must not keep an old hover, or the next Update() would light it up with no
    // pointer there.
    _overed_item = _overed_additional = false;
    Redraw();
    SetOveredState(false);
}

void CraftItemGUI::BindInput() {
    const Callback<> on_over(this, &CraftItemGUI::OnOver), on_out(this, &CraftItemGUI::OnOut),
        on_action(this, &CraftItemGUI::OnItemAction);
    item_gui->SetCallbacks(on_over, on_out, on_action);
    // Each callback keeps its own copy of i, as it runs long after this loop has ended.
    for (int i = 0; i < std::ssize(_ingredients); ++i) {
        _ingredients[i]->SetCallbacks(
            Callback<>(this, &CraftItemGUI::OnMouseOveredAdditionalButtons),
            Callback<>(this, &CraftItemGUI::OnMouseOutedAdditionalButtons),
            Callback<>(this, [i](CraftItemGUI& self) { self.OnIngredientPressed(i); }));
    }
    for (const Ref<GamepadNavigationItem>& item : AllBelow<GamepadNavigationItem>(object())) {
        // The search also finds the row's own item. That one stays reachable and acts for the row
        // as a whole.
        if (item == gamepad_navigation_item()) {
            item->SetCallbacks(on_over, on_out, on_action);
            continue;
        }
        // Inner items start switched off, so the focus moves from row to row and not into their
        // buttons. The recipe's id groups them, which keeps the items of different recipes apart.
        item->set_active(false);
        item->sub_group = engine::NameHash(craft_definition->id);
        item->SetCallbacks({this, [item](CraftItemGUI& self) { self.OnChildElementOver(*item); }}, nullptr,
                           {this, [item](CraftItemGUI& self) { self.OnChildElementSelect(*item); }});
    }
}

void CraftItemGUI::Redraw() {
    const Def<CraftDefinition> craft = current_craft();
    // This comes before any drawing, because the counter, the needs, the name's color and the
    // spent text are all worked out from _amount.
    if (!craft->CanCraftMultiple()) _amount = 1;
    RedrawOutput();
    RedrawAmountButtons();
    RedrawTexts();

    // One entry stays for each id, so positions still match the needs: an empty id becomes
    // "nothing chosen" instead of being dropped.
    std::vector<std::optional<std::string>> chosen;
    for (const std::string& id : _multiquality_ids)
        chosen.push_back(id.empty() ? std::nullopt : std::optional(id));
    ExtentionTools::Activate(ingredients_table);
    BaseItemCellGUI::DrawIngredients(_ingredients, craft->needs, StationWindows::PlayersGoods().get(), chosen,
                                     _amount);
    ingredients_table->Reposition();

    // A recipe with qualities shows exactly one of these two parts; a plain recipe shows neither.
    SetActive(full_detailed_go, is_multiquality() && full_detailed_view);
    SetActive(multi_quality_go, is_multiquality() && !full_detailed_view);
    RedrawIngredientsButtons();
    if (is_multiquality() && full_detailed_view) RedrawDetails();
    // The height depends on which labels are visible and how tall their text is, so RedrawTexts()
    // must have run. The anchors come last, once the size is final.
    RedrawHeight();
    RedrawButtons();
    engine::GuiRect::UpdateAnchorsBelow(object());
}

void CraftItemGUI::RedrawOutput() {
    const Def<CraftDefinition> craft = current_craft();
    item_gui->DrawItem(craft->GetFirstRealOutput());
    // A recipe's own icon is drawn over that of its first real output, so the order of these two
    // calls matters.
    if (!craft->icon.empty()) item_gui->DrawIcon(craft->icon, true, craft->hide_quality_icon);
    item_gui->DrawQualityIcon(is_multiquality() || (!craft->icon.empty() && craft->hide_quality_icon));
    SetText(item_gui->container().counter,
            station() ? station()->GetCraftAmountCounter(*craft, _amount) : "");
}

void CraftItemGUI::RedrawTexts() {
    const Def<CraftDefinition> craft = current_craft();
    label_name->SetText(full_detailed_view ? "" : KwL::L(craft->GetNameNonLocalized()));
    label_name->SetColor(CanCraft() ? c_normal : c_not_enough);
    // A long name breaks before the needs.
    const auto* cells = ingredients_table->object().GetComponent<engine::Grid>();
    // The cells are taken to run leftward from the table's position. With the table at 200, cells
    // 40 wide and 3 needs, they start at 80; a name beginning at -100 then gets a width of 180.
    const float needs_start = ingredients_table->object().local_position().x -
                              static_cast<float>(cells->cell_width * std::ssize(craft->needs));
    label_name->SetOverflowWidth(static_cast<int>(needs_start - label_name->object().local_position().x));
    const std::string description = DescriptionAtThisPlace(*craft);
    SetText(label_descr, description);
    SetActive(label_descr, !description.empty() && !full_detailed_view);
    if (tooltip) {
        tooltip->SetText(description);
        tooltip->available = !description.empty();
    }
    if (!txt_spend) return;
    // The lines of the tools begin with a break of their own.
    const std::string spent = craft->GetSpendTxt(station(), _amount);
    // The comparison counts as 0 or 1, so exactly one leading break is cut off, and a text without
    // one stays whole.
    txt_spend->SetText(spent.substr(spent.starts_with('\n')));
}

void CraftItemGUI::RedrawHeight() {
    if (!auto_height) return;
    int height = !is_multiquality() ? no_multi_quality_height : multi_quality_height;
    if (label_descr && label_descr->object().active_self()) {
        // Just the part above the usual height is added: a description 52 high makes the row 32
        // taller, one of 15 changes nothing.
        height += std::max(label_descr->height() - DESCRIPTION_HEIGHT, 0);
    }
    // The spent text sets a minimum and isn't added on top. With details open, both results are
    // passed over for the fixed full height.
    if (txt_spend) height = std::max(height, txt_spend->height() + 6);
    object().GetComponent<engine::Widget>()->SetHeight(full_detailed_view ? multi_quality_height_full
                                                                          : height);
}

// For fingers the arrows stand side by side, a fingertip apart, and the texts make room for them.
void CraftItemGUI::RedrawAmountButtons() {
    const bool shown = _craft_gui && _craft_gui->has_amount_buttons && current_craft()->CanCraftMultiple();
    SetActive(amount_buttons, shown);
    const bool for_fingers = shown && VornInput::touch_active();
    // The moves below are relative, so they may run just when the mode changes; repeated at each
    // redraw, they would push the parts further every time.
    if (std::exchange(_has_finger_arrows, for_fingers) == for_fingers) return;
    // Leaving touch mode applies the same offsets with the opposite sign, which brings every part
    // back to where it was.
    const float sign = for_fingers ? 1 : -1;
    const auto move = [&](engine::SceneObject& part, float x, float y) {
        part.SetLocalPosition(part.local_position() + sign * glm::vec3(x, y, 0));
    };
    constexpr float TIP = engine::Pointer::FINGERTIP, ROOM = 52;
    move(*amount_buttons->FindChild("fewer"), 9, 10);
    move(*amount_buttons->FindChild("more"), 9 + TIP, -10);
    move(label_name->object(), ROOM, 0);
    if (!label_descr) return;
    move(label_descr->object(), ROOM, 0);
    // The description loses as much width as it was shifted, so it doesn't spread into the space
    // of the needs.
    label_descr->SetWidth(label_descr->width() - static_cast<int>(sign * ROOM));
}

void CraftItemGUI::RedrawButtons() {
    // Where orders are queued, the button shows even without the goods, since the order can wait
    // for them. Recipes with qualities are ordered through their details instead.
    SetActive(btn_craft, !is_multiquality() && (orders_go_to_queue() || CanCraft()));
}

void CraftItemGUI::ChangeAmount(int step) {
    // The amount stops at 1: a step of -1 from there would give 0 and is ignored.
    if (!current_craft()->CanCraftMultiple() || _amount + step < 1) return;
    _amount += step;
    Redraw();
    OnOver();
}

// ---- The pointer and the focus ----

void CraftItemGUI::OnMouseOvered() { _overed_item = !BaseGUI::for_gamepad(); }

// Kept apart from _overed_item so that moving from the main cell to an ingredient doesn't end the
// hover: Update() needs just one of the two flags.
void CraftItemGUI::OnMouseOveredAdditionalButtons() { _overed_additional = !BaseGUI::for_gamepad(); }

void CraftItemGUI::SetOveredState(bool ovr) {
    _was_overed = ovr;
    SetMouseOveredGraphics(ovr);
}

void CraftItemGUI::SetMouseOveredGraphics(bool overed) {
    // While the details are open the frame is left as it is, whether the pointer comes or goes.
    if (!full_detailed_view) SetActive(selection_frame, overed);
}

void CraftItemGUI::Update() {
    if (BaseGUI::for_gamepad()) {
        if (current_overed == this) UpdateInnerSelection();
        return;
    }
    const bool overed = _overed_item || _overed_additional;
    // Past this line the hover has just begun or ended, so the sound plays once and not in every
    // frame.
    if (overed == _was_overed) return;
    if (overed) {
        // Open details stay open: the pointer crosses other rows on its way back from the picker.
        Sounds::OnGUIHover();
        if (current_overed && current_overed != this) current_overed->SetMouseOveredGraphics(false);
        current_overed = this;
    } else if (current_overed == this) {
        // Reached just while this row still holds the place. If the pointer went from row A to row
        // B and B was updated first, A must not wipe out B's claim.
        current_overed = nullptr;
    }
    SetOveredState(overed);
}

void CraftItemGUI::TakeOver() {
    const Ref<CraftItemGUI> expanded = _craft_gui ? _craft_gui->expanded_item() : nullptr;
    if (expanded && expanded != this) _craft_gui->CollapseItem();
    // The old row has to leave before current_overed changes, because OnOut() clears the button
    // tips just for the row that is still current.
    if (current_overed && current_overed != this) current_overed->OnOut();
    current_overed = this;
}

void CraftItemGUI::OnOver() {
    TakeOver();
    // The gamepad opens the details by Select: its focus has to be able to pass by.
    if (is_multiquality() && !full_detailed_view && !BaseGUI::for_gamepad()) OnOpenDetailsButtonPressed();
    // Switched on directly, because SetMouseOveredGraphics() would do nothing while the details
    // are open.
    ExtentionTools::Activate(selection_frame);
    RedrawButtons();
    UpdateMultiQualityHint();
    Sounds::OnGUIHover();
    const std::vector<Ref<CraftItemGUI>> rows = craft_gui_interface->GetItemsList();
    // Rows between the first and the last don't scroll from here.
    const bool at_an_end = !rows.empty() && (rows.front() == this || rows.back() == this);
    if (auto_scroll && at_an_end && BaseGUI::for_gamepad()) auto_scroll->Perform();
}

void CraftItemGUI::OnOut() {
    SetMouseOveredGraphics(false);
    Deactivate(inner_selection_frame);
    const Ref<ButtonTipsStr> tips = craft_gui_interface->GetButtonTips();
    // A late call from a row that is no longer current must not erase the tips of the new one.
    if (tips && current_overed == this) tips->Clear();
}

void CraftItemGUI::OnOpenDetailsButtonPressed() {
    if (!_craft_gui) return;
    TakeOver();
    // The same press works as a switch: an open row closes and stops here, without the scroll
    // below.
    if (full_detailed_view) return _craft_gui->CollapseItem(this);
    _craft_gui->ExpandItem(*this);
    // The scroll waits a moment, so it runs after ExpandItem() has returned.
    KwTimer::AddTimer(0.03, {auto_scroll, [](PanelAutoScroll& scroll) { scroll.Perform(); }});
}

void CraftItemGUI::OnItemAction() {
    // A right click belongs to the window and never orders, so it is sorted out before any other
    // test.
    if (BaseGUI::IsLastClickRightButton())
        return dynamic_cast<CraftInterface&>(*craft_gui_interface).OnRightClick();
    if (!_craft_gui || _craft_gui->in_redraw_mode) return;
    // A plain recipe is ordered at once. One with qualities is ordered here just by gamepad with
    // its details open; in the other cases the press opens or closes them.
    if (!is_multiquality() || (full_detailed_view && BaseGUI::for_gamepad())) return OnCraftPressed();
    // A finger has opened the details by coming down, and must not close them by that same touch.
    if (!full_detailed_view || !VornInput::touch_active()) OnOpenDetailsButtonPressed();
}

// ---- Ordering ----

void CraftItemGUI::OnCraftPressed() {
    const Ref<CraftGUI> window = _craft_gui;
    if (!window || window->in_redraw_mode || !window->is_shown()) return;
    Sounds::OnGUIClick();
    last_item_pressed = this;
    LogInfo("OnCraftPressed, custom_ui=", static_cast<bool>(window->custom_craft_interface),
            ", can_craft=", CanCraft(), ", n=", _amount,
            ", _multiquality_ids=", ExtentionTools::JoinToString(_multiquality_ids));
    // After a confirmed dialog this whole method runs again, so the goods and the queue are judged
    // as they are by then.
    if (MustCancelFirst()) {
        return CraftGUI::NeedToCancelCraftsDialog(window->craft_component(),
                                                  {this, &CraftItemGUI::OnCraftPressed});
    }
    if (!Order()) return;
    // The order itself may have closed the window, so it is asked again before redrawing.
    if (window->is_shown()) window->Redraw();
    if (BaseGUI::for_gamepad()) VornInput::ClearKeyDown(GameKey::Select);
    StationWindows::RedrawInteractionHint();
}

// A recipe that allows no queue can neither wait for another one nor be waited for.
bool CraftItemGUI::MustCancelFirst() const {
    const Ref<CraftComponent> component = _craft_gui->craft_component();
    if (!component) return false;
    // Just the front of the queue is looked at, as the next craft in line.
    const Def<CraftDefinition> waiting =
        component->IsCraftQueueEmpty() ? nullptr : component->craft_queue[0]->craft();
    // With nothing running and nothing waiting there is no conflict, even for a recipe that can't
    // be queued.
    if (!component->is_crafting() && !waiting) return false;
    const auto blocks = [](const Def<CraftDefinition>& craft) { return craft && !craft->CanEnqueue(); };
    // One such recipe on either side is enough: a queueable order still has to ask when the
    // running craft allows no queue.
    return blocks(current_craft()) || blocks(component->current_craft()) || blocks(waiting);
}

// Answers whether something has begun or was queued.
bool CraftItemGUI::Order() {
    const Def<CraftDefinition> craft = current_craft();
    if (!orders_go_to_queue()) {
        // Without a queue it is all or nothing: if the goods don't cover the full amount, nothing
        // begins.
        return CanCraft() && deciding_window()->OnCraft(craft, nullptr, _multiquality_ids, _amount, {});
    }
    const Ref<CraftComponent> component = _craft_gui->craft_component();
    if (!component) return false;
    int left = _amount;
    // At an idle station one piece starts right away and the rest waits: an amount of 3 begins 1
    // and queues 2. At a busy one, or without goods for one piece, all 3 are queued.
    if (CanCraft(1) && component->IsCraftQueueEmpty() && !component->is_crafting()) {
        if (!deciding_window()->OnCraft(craft, nullptr, _multiquality_ids, 1, {})) return false;
        --left;
    }
    // If the component is gone by now, OnCraft() has already begun a piece, so this still counts
    // as success.
    if (left == 0 || !component) return true;
    if (craft->CanEnqueue()) {
        component->EnqueueCraft(craft, _multiquality_ids, left, true);
        return true;
    }
    GUIElements::me->dialog->OpenOK("not_enough_resources", &CraftGUI::RestoreFocusAfterDialogWindow);
    // OnCraftPressed() returns early on false and skips its own clearing, so the press is used up
    // here and can't also answer the new dialog.
    VornInput::ClearKeyDown(GameKey::Select);
    return false;
}
