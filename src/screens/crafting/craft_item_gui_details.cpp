/*
 * Draws and runs the detail area of a recipe row: the ingredient choice, the influencing perks and
 * buffs, the star values and the chances. The shared state is the variant index plus one chosen
 * quality id per need, kept at the same places as the needs. An arrow, a gamepad step or a picked
 * item changes that pair and then calls Redraw, so the drawing code just reads it. Gamepad focus
 * is kept apart, as the focused widget and, when that widget is an ingredient, its cell.
 */
#include <algorithm>

#include "crafting/buff_definition.h"
#include "crafting/buffs_logics.h"
#include "crafting/craft_definition.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/perk_definition.h"
#include "data/item.h"
#include "environment/sound/sounds.h"
#include "foundation/lists.h"
#include "foundation/text/kwl.h"
#include "foundation/text/local_numbers.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/bubbles/tooltip.h"
#include "gui/button_tips.h"
#include "gui/gamepad_navigation.h"
#include "gui/gui_elements.h"
#include "gui/item_cell.h"
#include "gui/widgets.h"
#include "input/game_key_tip.h"
#include "input/vorn_input.h"
#include "screens/craft_resources_select_gui.h"
#include "screens/crafting/craft_gui.h"
#include "screens/crafting/craft_item_gui.h"

using ExtentionTools::SetActive;

namespace {

constexpr float MISSING_PERK_ALPHA = 0.25f;

std::string Number(float value) { return LocalNumbers(engine::FormatNumber(value, "0.0")); }

// The sign is written by hand from the value, so the number itself goes in as an absolute value:
// -1.5 gives "-1.5" after the mark, 2 gives "+2.0", and zero has no sign.
std::string SignedStars(float value) {
    return engine::Join("(s1)", value > 0 ? "+" : value < 0 ? "-" : "", Number(std::abs(value)));
}

}  // namespace

// ---- Perks and arrows ----

void CraftItemPerkGUI::DrawPerk(const std::string& perk_id) {
    // An empty id skips the lookup and falls into the same branch as an unknown perk, which hides
    // the cell.
    const auto perk = perk_id.empty() ? nullptr : GameBalance::me()->GetData<PerkDefinition>(perk_id);
    if (!perk) return object().SetActive(false);
    const bool owned = Contains(MainGame::me->save->unlocked_perks, perk_id);
    Draw(perk->GetIcon(), owned ? 1 : MISSING_PERK_ALPHA, KwL::L(perk_id), perk->GetDescriptionIfExists());
}

void CraftItemPerkGUI::DrawBuff(const std::string& buff_id) {
    const auto buff = GameBalance::me()->GetDataOrNull<BuffDefinition>(buff_id);
    // An unknown buff is logged and the cell stays as it was, neither hidden nor redrawn.
    if (!buff) return LogError("Couldn't draw a null buff: ", buff_id);
    Draw(buff->GetIconName(), 1, buff->GetLocalizedName(), buff->GetDescriptionIfExists());
}

void CraftItemPerkGUI::Draw(const std::string& sprite, float alpha, const std::string& name,
                            const std::string& description) {
    using enum UITextStyles::TextStyle;
    // The cell may have been hidden by an earlier DrawPerk with an empty id, so it is switched on
    // again here.
    object().SetActive(true);
    SetPicture(icon, sprite);
    icon->SetAlpha(alpha);
    tooltip->SetData({Shared<BubbleWidgetTextData>::Make(name, HintTitle, engine::LabelAlignment::Left)});
    if (description.empty()) return;
    tooltip->AddData(
        Shared<BubbleWidgetTextData>::Make(description, TinyDescription, engine::LabelAlignment::Left));
}

void CraftIngredientButtonsPair::Init(bool available, Callback<int> on_ingredient_changed) {
    object().SetActive(available);
    _on_ingredient_changed = std::move(on_ingredient_changed);
    // Both arrows start usable, so a caller that wants to limit them must call SetEnabled after
    // Init, not before.
    SetEnabled(true, true);
}

void CraftIngredientButtonsPair::SetEnabled(bool previous, bool next) {
    button_previous->SetUsable(previous);
    button_next->SetUsable(next);
}

void CraftIngredientButtonsPair::Step(int step) {
    Sounds::OnGUIClick();
    // The callback comes from Init, so the pair must be initialised before an arrow can be
    // pressed.
    _on_ingredient_changed(step);
}

// ---- Drawing the detail area ----

void CraftItemGUI::RedrawDetails() {
    // The variant and its quality ids must be settled before this runs, because the button, the
    // values and the hint are all worked out from them.
    SetUsable(multiquality_craft_btn, CanCraft());
    RedrawPerksAndValues();
    UpdateMultiQualityHint();
    UpdateInnerSelection();
}

void CraftItemGUI::RedrawIngredientsButtons() {
    for (int i = 0; i < std::ssize(_ingredient_buttons); ++i) {
        CraftIngredientButtonsPair& pair = *_ingredient_buttons[i];
        // They are too small for a finger, which presses the ingredient itself.
        pair.Init(full_detailed_view && IsSwitchableIngredient(i) && !VornInput::touch_active(),
                  {this, [i](CraftItemGUI& self, int step) { self.OnChangeIngredient(i, step); }});
        // Must follow Init, which makes both arrows usable. With the lowest of three qualities
        // chosen in a lone variant, only +1 has an option, so just the previous arrow works.
        pair.SetEnabled(IngredientHasOption(i, +1), IngredientHasOption(i, -1));
    }
}

// Fills the icons from the front with one shared iterator: perks, then the linked buffs that
// FindBuffByID finds, then blanks. With five icons, two perks and one such buff, the last two
// icons are hidden. Entries that find no icon left are dropped.
void CraftItemGUI::RedrawPerksAndValues() {
    const Def<CraftDefinition> craft = current_craft();
    auto icon = _perk_icons.begin();
    for (const std::string& perk : craft->GetNeededPerks()) {
        if (icon != _perk_icons.end()) (*icon++)->DrawPerk(perk);
    }
    for (const std::string& buff : craft->linked_buffs) {
        if (icon != _perk_icons.end() && BuffsLogics::FindBuffByID(buff)) (*icon++)->DrawBuff(buff);
    }
    // Has to be asked before the next loop, which moves the iterator to the end and would lose the
    // answer.
    SetActive(no_influenced_perks_txt, icon == _perk_icons.begin());
    for (; icon != _perk_icons.end(); ++icon) (*icon)->DrawPerk("");

    // Takes for granted that the craft yields a multi-quality result, so the detail area is to be
    // drawn just for such recipes.
    const MultiqualityCraftResult result = craft->GetMultiqualityResult(_multiquality_ids).value();
    SetText(value_items, "(s1)" + Number(result.value_items));
    SetText(value_perks, "(s1)" + Number(result.value_perks));
    SetText(value_items_and_perks_sum, SignedStars(result.value_items_and_perks_sum()));
    // Negated because difficulty counts against the result: a difficulty of 2 is shown as -2.0.
    SetText(value_difficulty, SignedStars(-result.value_difficulty));
    SetText(value_result, Number(result.value_result()));
    RedrawChances(result);
}

void CraftItemGUI::RedrawChances(const MultiqualityCraftResult& result) {
    const std::array<float, 3> chances = result.quality_probabilities();
    bool better_is_sure = false;
    // Runs from the best quality down, since a sure better one blanks those below it. Chances of
    // 1, 1 and 0.4 show 40% for three stars, 100% for two and nothing for one. Testing before the
    // decrement keeps the unsigned index from wrapping below zero.
    for (std::size_t i = std::min(chances.size(), quality_probabilities.size()); i-- > 0;) {
        const int percent = RoundToInt(chances[i] * 100);
        engine::Label& label = *quality_probabilities[i];
        label.SetText(better_is_sure ? "" : LocalNumbers(engine::Join(percent, '%')));
        label.SetColor(percent == 0     ? color_probability_0
                       : percent == 100 ? color_probability_100
                                        : color_probability_other);
        // Set after the label is written, so that the 100% itself is still shown. The rounded
        // percent decides: 0.996 already counts as sure.
        better_is_sure |= percent == 100;
    }
    // The average of the three chances, so 1, 1 and 0.4 fill 0.8 of the bar.
    const float fill = (chances[0] + chances[1] + chances[2]) / 3;
    if (quality_bar) quality_bar->SetFill(fill);
    if (quality_bar_edge_container) quality_bar_edge_container->SetLocalScale({fill, 0, 0});
}

void CraftItemGUI::UpdateMultiQualityHint() {
    const Ref<ButtonTipsStr> line = craft_gui_interface->GetButtonTips();
    if (!line || !BaseGUI::for_gamepad()) return;
    std::vector<GameKeyTip> tips;
    if (!full_detailed_view) {
        tips.push_back(is_multiquality() ? GameKeyTip::Select("expand")
                                         : GameKeyTip::Select("craft", orders_go_to_queue() || CanCraft()));
        if (amount_buttons && amount_buttons->active_self())
            tips.push_back(GameKeyTip(GameKey::Slider, "amount"));
        tips.push_back(GameKeyTip::Close());
        return line->Print(tips);
    }
    // Without a focused ingredient the search ends one past the last cell; NeedOf has no need
    // there as long as the needs don't outnumber the cells, so no Select tip is added.
    const auto ingredient = std::ranges::find(_ingredients, _current_inner_ingredient);
    // A focused widget that is not an ingredient cell is taken to be the craft button.
    if (_current_inner_selectable_item && !_current_inner_ingredient) {
        tips.push_back(GameKeyTip::Select("craft", CanCraft()));
    } else if (IsSwitchableIngredient(static_cast<int>(ingredient - _ingredients.begin()))) {
        tips.push_back(GameKeyTip::Select());
    }
    tips.push_back(GameKeyTip::Back());
    line->Print(tips);
}

// ---- Changing an ingredient ----

ItemPtr CraftItemGUI::NeedOf(int variant, int i) const {
    // Out-of-range places give none instead of failing, so callers may probe a neighbour freely:
    // from variant 0, a step of -1 asks for variant -1.
    if (variant < 0 || variant >= std::ssize(_possible_crafts)) return nullptr;
    const std::vector<ItemPtr>& needs = _possible_crafts[variant]->needs;
    return i >= 0 && i < std::ssize(needs) ? needs[i] : nullptr;
}

int CraftItemGUI::VariantFor(int i, const std::string& item_id) const {
    const auto takes_it = [&](int variant) {
        const ItemPtr need = NeedOf(variant, i);
        return need && (need->id == item_id || Contains(need->multiquality_items, item_id));
    };
    // The variant in use is tried first, so an item it already accepts doesn't switch the recipe.
    if (takes_it(_current_craft_index)) return _current_craft_index;
    for (int variant = 0; variant < std::ssize(_possible_crafts); ++variant) {
        if (takes_it(variant)) return variant;
    }
    return -1;
}

std::string CraftItemGUI::NextQuality(int i, int step) const {
    // The need is used unchecked, so the caller must know that it exists, as IngredientHasOption
    // does.
    const std::vector<std::string>& qualities = NeedOf(_current_craft_index, i)->multiquality_items;
    // With three qualities and the second chosen, +1 gives index 2, the third; one more step gives
    // 3, which is out of range and answers "".
    const auto next = std::ranges::find(qualities, _multiquality_ids.at(i)) - qualities.begin() + step;
    return next >= 0 && next < std::ssize(qualities) ? qualities[next] : std::string();
}

void CraftItemGUI::UseVariant(int index) {
    _current_craft_index = index;
    _multiquality_ids.clear();
    for (const ItemPtr& need : current_craft()->needs) {
        // Plain needs get an empty entry too, which keeps the ids at the same places as the needs.
        // Earlier choices are lost, so a wanted quality must be written after this call.
        _multiquality_ids.push_back(is_multiquality() && need->is_multiquality() ? need->multiquality_items[0]
                                                                                 : "");
    }
}

bool CraftItemGUI::IngredientHasOption(int i, int step) const {
    const ItemPtr need = NeedOf(_current_craft_index, i);
    if (!need || step == 0) return false;
    const ItemPtr other = NeedOf(_current_craft_index + step, i);
    // A neighbouring variant counts only if it differs at this very place; one that differs in
    // another ingredient is no option here.
    return !NextQuality(i, step).empty() || (other && other->id != need->id);
}

void CraftItemGUI::OnChangeIngredient(int i, int step) {
    if (!IngredientHasOption(i, step)) return;
    std::string quality = NextQuality(i, step);
    if (quality.empty()) {
        UseVariant(_current_craft_index + step);
        const std::vector<std::string>& qualities = NeedOf(_current_craft_index, i)->multiquality_items;
        // Stepping down enters the new variant at its last quality and stepping up at its first,
        // so the steps form one line. If variant 0 takes A or B and variant 1 takes C or D, +1
        // from B gives C and -1 from C gives B.
        if (!qualities.empty()) quality = step < 0 ? qualities.back() : qualities.front();
    }
    _multiquality_ids.at(i) = quality;
    Redraw();
}

bool CraftItemGUI::ProcessIngredientStep(int step) {
    const int i =
        static_cast<int>(std::ranges::find(_ingredients, _current_inner_ingredient) - _ingredients.begin());
    if (!full_detailed_view || !IngredientHasOption(i, step)) return false;
    OnChangeIngredient(i, step);
    return true;
}

void CraftItemGUI::OnIngredientPressed(int i) {
    if (!is_multiquality() || !full_detailed_view || BaseGUI::IsLastClickRightButton()) return;
    GUIElements::me->resource_picker->Open(
        MainGame::me->player,
        {this, [i](CraftItemGUI& self, const ItemPtr& item) { return self.IngredientFiler(i, item); }},
        {this, [i](CraftItemGUI& self, ItemPtr item) { self.OnIngredientChanged(i, item); }});
}

ItemFilterResult CraftItemGUI::IngredientFiler(int i, const ItemPtr& item) const {
    // Goods of the other variants are offered as well, since picking one switches the row to that
    // variant.
    const bool fits = item && item->IsNotEmpty() && VariantFor(i, item->id) >= 0;
    return fits ? ItemFilterResult::Active : ItemFilterResult::Inactive;
}

void CraftItemGUI::OnIngredientChanged(int i, const ItemPtr& item) {
    // Stops a null or empty item, and ensures that VariantFor below cannot answer -1.
    if (IngredientFiler(i, item) != ItemFilterResult::Active) return;
    const int variant = VariantFor(i, item->id);
    // Skipped when the variant stays, because UseVariant would reset the other ingredients'
    // qualities.
    if (variant != _current_craft_index) UseVariant(variant);
    if (NeedOf(variant, i)->is_multiquality()) _multiquality_ids.at(i) = item->id;
    Redraw();
}

// ---- The gamepad's focus within the row ----

void CraftItemGUI::SetInnerNavigation(bool active) {
    for (const Ref<BaseItemCellGUI>& cell : _ingredients) cell->gamepad_item()->set_active(active);
    if (multiquality_craft_btn)
        multiquality_craft_btn->object().GetComponent<GamepadNavigationItem>()->set_active(active);
    // The focus is forgotten in both directions, so a closed or reopened area doesn't keep an old
    // selection.
    _current_inner_selectable_item = nullptr;
    _current_inner_ingredient = nullptr;
}

void CraftItemGUI::OnChildElementOver(GamepadNavigationItem& item) {
    _current_inner_selectable_item = item.object().GetComponent<engine::Widget>();
    _current_inner_ingredient = item.object().GetComponent<BaseItemCellGUI>();
    UpdateInnerSelection();
    UpdateMultiQualityHint();
}

void CraftItemGUI::OnChildElementSelect(GamepadNavigationItem& item) {
    // Presses are ignored while the window is redrawing its rows.
    if (_craft_gui && _craft_gui->in_redraw_mode) return;
    if (auto* cell = item.object().GetComponent<BaseItemCellGUI>()) return cell->OnPressed();
    auto* button = item.object().GetComponentInChildren<engine::Button>();
    if (button && button->usable()) button->on_click.Fire(button->object());
}

void CraftItemGUI::UpdateInnerSelection() {
    if (!full_detailed_view || !inner_selection_frame) return;
    const Ref<engine::Widget>& selected = _current_inner_selectable_item;
    SetActive(inner_selection_frame, selected && current_overed == this);
    if (!selected) return;
    // The centre goes through world coordinates, as the frame and the selected widget need not
    // share a parent or an origin.
    inner_selection_frame->object().SetXY(selected->object().ToWorld({selected->box().center(), 0}));
    inner_selection_frame->SetSize(selected->size());
}

void CraftItemGUI::OnAboveWindowClosed() {
    const Ref<engine::Widget> selected = _current_inner_selectable_item;
    // Focus returns to the inner element that had it, or else to the row itself. Needs the window
    // that Init receives.
    _craft_gui->FocusOn(
        selected ? Ref<GamepadNavigationItem>(selected->object().GetComponent<GamepadNavigationItem>())
                 : gamepad_navigation_item());
}
