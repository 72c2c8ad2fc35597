/*
 * Draws the pieces of the tech page: what a tech unlocks, the cell of a tech, the button of a
 * branch and the line between two cells. Cells and buttons remember what they were drawn for, and
 * their handlers pass a choice on to the page through Tree(). The handlers for the pointer's
 * coming and going do nothing in gamepad mode, where the focus callbacks take over. A line is
 * first placed between its cells and then lit or put out by changing its sprites.
 */
#include "screens/tech_tree_items.h"

#include <algorithm>

#include "engine/core/time.h"
#include "engine/render/sprite.h"
#include "environment/sound/sounds.h"
#include "foundation/sprites/easy_sprites_collection.h"
#include "foundation/text/kwl.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/bubbles/tooltip.h"
#include "gui/gamepad_navigation.h"
#include "gui/gui_elements.h"
#include "gui/widgets.h"
#include "input/game_key_tip.h"
#include "screens/tech_tree_gui.h"
#include "world/world_game_object.h"

using TechState = TechDefinition::TechState;
using namespace ExtentionTools;

TYPE(TechTreeGUIUnlockItem, engine::Component);
TYPE(TechTreeGUIItem, engine::Component);
METHODS(TechTreeGUIItem, OnClickedTech, OnMouseOvered, OnMouseOuted);
TYPE(TechBranchGUIItem, engine::Component);
METHODS(TechBranchGUIItem, SelectCurrentTechBranch, OnMouseOvered);
TYPE(TechConnector, engine::Component);

namespace {

TechTreeGUI& Tree() { return *GUIElements::me->tech_tree; }

// Keeps a hover sound from covering a click, or any other sound, that began in the same frame.
void PlayUnlessOtherSound(const char* sound) {
    if (!Sounds::WasAnySoundPlayedThisFrame()) Sounds::PlaySound(sound);
}

}  // namespace

// Writes the price and answers whether the player can pay it. The answer doesn't take the state
// into account: an unavailable tech may well be affordable, so a caller has to check both.
bool DrawTechPrice(engine::Label& label, const TechDefinition& tech, engine::Color normal,
                   engine::Color not_enough, engine::Color disabled) {
    const engine::Color color = tech.GetState() == TechState::Unavailable ? disabled : normal;
    const bool enough = MainGame::me->player->IsEnough(&tech.price);
    // If the player lacks something, the text brings its own colours, part by part, and the label
    // goes back to the default colour. Otherwise the label colours the whole text.
    label.SetColor(enough ? color : engine::Color());
    label.SetText(tech.price.ToPrintableString(
        {.use_colors = !enough, .clr_normal = color, .clr_not_enough = not_enough, .skip = {}}));
    return enough;
}

// ---- What a tech unlocks ----

void TechTreeGUIUnlockItem::Draw(const TechUnlock& unlock, bool init_tooltip) {
    Draw(unlock.GetData());
    // An item without a tooltip of its own switches its collider off.
    if (auto* collider = object().GetComponent<engine::GuiCollider>()) collider->SetEnabled(init_tooltip);
    Tooltip* tooltip = object().GetComponent<Tooltip>();
    if (!tooltip || !init_tooltip) return;
    // Cleared first, since GetTooltip adds to what is there and a second Draw would show the texts
    // twice.
    tooltip->ClearData();
    unlock.GetTooltip(tooltip);
}

void TechTreeGUIUnlockItem::Draw(const TechUnlock::TechUnlockData& data) {
    spr->SetSprite(data.sprite);
    if (data.sprite) {
        // Pictures of whole stations shrink to the room that there is.
        const glm::vec2 room = spr->size();
        // FitSprite changes the size, so the room had to be measured before it.
        spr->FitSprite();
        const glm::vec2 size = spr->size();
        // The smaller ratio keeps the proportions, and the 1 stops small pictures from growing. A
        // picture of 80 x 60 in a room of 40 x 40 has ratios of 0.5 and 0.67 and becomes 40 x 30.
        spr->SetSize(size * std::min({1.0f, room.x / size.x, room.y / size.y}));
    }
    SetActive(item_quality, static_cast<bool>(data.quality_icon));
    if (item_quality && data.quality_icon) {
        SetPicture(item_quality, data.quality_icon);
    }
    if (label_name) label_name->SetText(data.name);
    // Without a label for the description there is nothing to grow with, so the background keeps
    // its height.
    if (!label_description) return;
    label_description->SetText(data.description);
    SetActive(label_description, !data.description.empty());
    // A description 30 high gives a background of 30 + 28 = 58; one of 10 would give 38 and is
    // raised to 46.
    constexpr int LEAST_HEIGHT = 46, AROUND_DESCRIPTION = 28;
    if (background)
        background->SetHeight(std::max(LEAST_HEIGHT, label_description->height() + AROUND_DESCRIPTION));
}

// ---- A tech ----

void TechTreeGUIItem::Draw(const Def<TechDefinition>& tech) {
    _tech = tech;
    const TechState state = tech->GetState();
    const bool hidden = state == TechState::Hidden;
    // The same name goes into up to three labels; a missing one is passed over. A hidden tech has
    // its name blanked.
    for (const auto& label : {txt_name, txt_name_2, txt_name_3}) {
        if (label) label->SetText(hidden ? "" : KwL::L(tech->id));
    }
    SetActive(go_purchased, state == TechState::Purchased);
    SetActive(go_not_purchased, state == TechState::AvailableForPurchase);
    // Hidden and unavailable techs share the lock, and the question mark tells them apart.
    SetActive(go_locked, hidden || state == TechState::Unavailable);
    SetActive(go_question_mark, hidden);
    Deactivate(go_alpha_locked);
    Deactivate(gamepad_frame);
    Deactivate(_unlock_template);
    // What a hidden tech unlocks stays secret, in the cell and in its tooltip.
    if (!hidden) DrawUnlocks();
    DrawPrice(state);
    object().GetComponent<GamepadNavigationItem>()->SetCallbacks({this, &TechTreeGUIItem::OnGamepadOver},
                                                                 {this, &TechTreeGUIItem::OnGamepadOut},
                                                                 {this, &TechTreeGUIItem::OnClickedTech});
}

void TechTreeGUIItem::DrawUnlocks() {
    // The focus rests on the whole tech, so that tells of all of them.
    Tooltip* tooltip = BaseGUI::for_gamepad() ? object().GetComponent<Tooltip>() : nullptr;
    for (const Shared<TechUnlock>& unlock : _tech->GetVisibleUnlocksList()) {
        // Copies are added at the end of the loop, so _unlocks is still empty at the first unlock.
        // That puts separators between the entries and none before the first.
        if (tooltip && !_unlocks.empty()) tooltip->AddData(Shared<BubbleWidgetSeparatorData>::Make());
        if (tooltip) unlock->GetTooltip(tooltip);
        // With a mouse each unlock has its own tooltip; with a gamepad it is switched off in
        // favour of the one for the whole cell.
        _unlocks.Add(_unlock_template).Draw(*unlock, !BaseGUI::for_gamepad());
    }
    _unlocks.LayOut();
}

void TechTreeGUIItem::DrawPrice(TechState state) {
    const bool for_sale = state == TechState::Unavailable || state == TechState::AvailableForPurchase;
    // A purchased or hidden tech shows no price.
    SetActive(txt_cost, for_sale);
    SetActive(cost_sprite, for_sale);
    if (!for_sale) return;
    const bool enough =
        DrawTechPrice(*txt_cost, *_tech, c_price_normal, c_price_not_enough, c_price_disabled);
    // Being able to pay isn't enough for the normal picture: an unavailable tech gets the other
    // one in any case.
    if (cost_sprite)
        cost_sprite->SetSprite(enough && state != TechState::Unavailable ? cost_normal_sprite
                                                                         : cost_not_enough_sprite);
}

void TechTreeGUIItem::OnClickedTech() {
    // The right button doesn't choose a tech.
    if (!BaseGUI::IsLastClickRightButton()) Tree().OnClickTech(_tech);
}

void TechTreeGUIItem::OnMouseOvered() {
    if (BaseGUI::for_gamepad()) return;
    // An out and an over in the same frame count as the pointer staying on the cell, so the sound
    // isn't repeated.
    if (_on_out_call_frame != engine::Time::frame()) PlayUnlessOtherSound("gui_hover_light");
    Activate(gamepad_frame);
}

void TechTreeGUIItem::OnMouseOuted() {
    if (BaseGUI::for_gamepad()) return;
    Deactivate(gamepad_frame);
    _on_out_call_frame = engine::Time::frame();
}

void TechTreeGUIItem::OnGamepadOver() {
    // Set here and cleared on the branch buttons, so the controller's setting follows the kind of
    // item that has the focus.
    Tree().gamepad_controller()->restore_last_in_group = true;
    // A view that moves both ways doesn't follow the focus by itself.
    engine::ScrollView& view = *object().GetComponentInParent<engine::ScrollView>();
    // Scrolls by as much as the cell sticks out of the visible panel.
    view.MoveBy(view.panel().OffsetInto(engine::GuiRect::BoundsBelow(object(), view.object())));
    Activate(gamepad_frame);
    PlayUnlessOtherSound("gui_hover_light");
    // A purchased tech offers no action. For the others the tip is shown as usable only if the
    // save says that the tech can be bought.
    Tree().PrintSelectTips(_tech->GetState() == TechState::Purchased ? "" : "buy",
                           MainGame::me->save->CanBuyTech(_tech->id));
}

void TechTreeGUIItem::OnGamepadOut() { Deactivate(gamepad_frame); }

// ---- A branch ----

void TechBranchGUIItem::Draw(int branch_id) {
    _branch_id = branch_id;
    // The number is part of the names: branch 3 has the picture i_tbranch_3 and the text
    // tbranch_3.
    for (const auto& picture : {icon, icon_2})
        picture->SetSprite(EasySpritesCollection::GetSprite(engine::Join("i_tbranch_", branch_id)));
    txt_name->SetText(KwL::L(engine::Join("tbranch_", branch_id)));
    object().GetComponent<Tooltip>()->SetText(txt_name->text());
    object().GetComponent<GamepadNavigationItem>()->SetCallbacks(
        {this, &TechBranchGUIItem::OnGamepadOver}, nullptr,
        {this, &TechBranchGUIItem::OnGamepadSelectedTechBranch});
    Redraw();
}

// Asked of the page each time and not stored, so a button looks right only if it is redrawn after
// the page has changed its branch.
bool TechBranchGUIItem::is_selected() const { return _branch_id == Tree().current_branch(); }

void TechBranchGUIItem::Redraw() {
    // The tooltip is there just for the buttons that aren't selected.
    object().GetComponent<Tooltip>()->available = !is_selected();
    SetActive(go_selected, is_selected());
    SetActive(go_not_selected, !is_selected());
    object().GetComponent<engine::Widget>()->SetWidth(is_selected() ? width_selected : width_not_selected);
    // Has to follow the change of width, so that what is anchored to the button takes on the new
    // size.
    engine::GuiRect::UpdateAnchorsBelow(object());
}

void TechBranchGUIItem::SelectCurrentTechBranch() {
    if (BaseGUI::IsLastClickRightButton()) return;
    Tree().SelectTechBranch(_branch_id);
    // Left out if the change of branch has already made a sound in this frame.
    PlayUnlessOtherSound("gui_click");
}

void TechBranchGUIItem::OnGamepadSelectedTechBranch() {
    SelectCurrentTechBranch();
    // The button is now the selected one, so the tips are printed again without "open".
    OnGamepadOver();
}

void TechBranchGUIItem::OnGamepadOver() {
    Tree().gamepad_controller()->restore_last_in_group = false;
    Tree().PrintSelectTips(is_selected() ? "" : "open", true);
    PlayUnlessOtherSound("gui_hover");
}

void TechBranchGUIItem::OnMouseOvered() {
    if (!BaseGUI::for_gamepad()) PlayUnlessOtherSound("gui_hover");
}

// ---- A line ----

void TechConnector::Connect(const TechTreeGUIItem& tech_1, const TechTreeGUIItem& tech_2) {
    constexpr float LEVEL = 3;
    // Cells and lines are both placed under the page's content, so the place of a cell plus that
    // of its mark can be used for the line as it is. A line runs from pos2 of the first cell to
    // pos1 of the second.
    const glm::vec3 from = tech_1.object().local_position() + tech_1.pos2->local_position();
    const glm::vec3 to = tech_2.object().local_position() + tech_2.pos1->local_position();
    object().SetName(tech_1.tech()->id + " -> " + tech_2.tech()->id);
    w1->object().SetLocalPosition(from);
    w2->object().SetLocalPosition(to);
    // Exactly one of the three shapes is shown. A difference in height of 2 counts as level, 3 or
    // more goes up, and a child one row lower, at -61, goes down.
    SetActive(go_horiz, std::abs(to.y - from.y) < LEVEL);
    SetActive(go_diag_up, to.y - from.y >= LEVEL);
    SetActive(go_diag_down, from.y - to.y >= LEVEL);
    // The ends have to be in place before whatever is anchored to them is stretched.
    engine::GuiRect::UpdateAnchorsBelow(object());
}

// Lit pictures bear the name of the plain ones with "_act" added, so the state can be read from
// the sprite itself and no flag is kept.
void TechConnector::SetState(TechState state) {
    constexpr std::string_view LIT = "_act";
    constexpr int LIT_IS_HIGHER = 50;
    const bool lit = state == TechState::Purchased;
    for (engine::SpriteWidget* piece :
         object().GetComponentsInChildren<engine::SpriteWidget>(engine::Among::All)) {
        const std::string name = piece->sprite()->name;
        // Skips a piece that already looks right. Without this a second call would add the ending
        // again and shift the depth once more.
        if (name.ends_with(LIT) == lit) continue;
        // A piece named "line" turns into "line_act", and back by cutting off the last 4
        // characters.
        piece->SetSprite(EasySpritesCollection::GetSprite(lit ? engine::Join(name, LIT)
                                                              : name.substr(0, name.size() - LIT.size())));
        // Raised by 50 when lit and lowered by the same amount when put out, so the depth returns
        // to its first value.
        piece->SetDepth(piece->depth() + (lit ? LIT_IS_HIGHER : -LIT_IS_HIGHER));
    }
}
