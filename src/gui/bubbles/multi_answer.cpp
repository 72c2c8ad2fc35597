/*
 * Lets the player pick one of several replies. ShowAnswers drops the phrases that may not be said,
 * copies the template column and fills the copy with one option per answer; each option draws its
 * own price, need and reward and fades in. Focus is kept by the column's navigation controller,
 * and a pick goes through the option's OnChosen, which settles price and reward before it tells
 * the column. The column then reports the id to its callback and fades. The template and the
 * latest column are shared through prefab and on_screen, so Init must have run on the template
 * before ShowAnswers.
 */
#include "gui/bubbles/multi_answer.h"

#include "engine/core/per_run.h"
#include "engine/gui/pointer.h"
#include "environment/sound/sounds.h"
#include "foundation/kw_timer.h"
#include "foundation/lists.h"
#include "foundation/sprites/easy_sprites_collection.h"
#include "foundation/text/kwl.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/base_gui.h"
#include "gui/bubbles/speech_bubble.h"
#include "gui/gamepad_navigation.h"
#include "gui/label_helpers.h"
#include "gui/widget_tweens.h"
#include "gui/widgets.h"
#include "input/vorn_input.h"
#include "story/answer_data.h"
#include "world/world_game_object.h"

using engine::ButtonState;
using ExtentionTools::Deactivate;
using ExtentionTools::SetActive;

TYPE(MultiAnswerGUI, BaseBubbleGUI);
TYPE(MultiAnswerOptionGUI::Thing);
TYPE(MultiAnswerOptionGUI, engine::Component);
METHODS(MultiAnswerOptionGUI, OnChosen, OnPointed);

namespace {

// How long the back takes to widen or to shrink again when the focus comes or goes.
constexpr float FOCUS_TIME = 0.1f;

// prefab is the template that Init registers and on_screen the copy that was shown last. An older
// column that goes must not clear on_screen, which DestroyBubble checks.
engine::PerRun<Ref<MultiAnswerGUI>> prefab, on_screen;

// The black list is asked first, so a phrase on it stays out even when it is unlocked. The test
// for an empty id has to stand before front(), which is undefined on an empty string. "@x" passes
// only if the unlocked list holds "@x" with its sign; a plain "x" needs no entry there.
bool MayBeSaid(const std::string& id) {
    const GameSave& save = *MainGame::me->save;
    const auto in = [&](const std::vector<std::string>& list) { return Contains(list, id); };
    if (id.empty() || in(save.black_list_of_phrases)) return false;
    return id.front() != MultiAnswerGUI::LOCKABLE_PHRASE_FIRST_CHAR || in(save.unlocked_phrases);
}

// A price, need or reward that begins with a colon is written in words; another is taken as the
// name of a picture. An empty string is not text, so the callers test for it separately.
bool IsText(const std::string& icon) { return icon.starts_with(':'); }

// The view is a local one that moves forward character by character. ":abc" without 1 gives "abc",
// and a text shorter than the number gives an empty string.
std::string WithoutFirst(std::string_view text, int characters) {
    while (characters-- > 0 && !text.empty()) engine::NextCharacter(text);
    return std::string(text);
}

// 3 gives "3"; 1, 0 and less give nothing.
std::string CountAboveOne(int count) { return count > 1 ? std::to_string(count) : ""; }

}  // namespace

// ---- The column ----

void MultiAnswerGUI::Init() {
    prefab = this;
    answer_prefab = object().GetComponentInChildren<MultiAnswerOptionGUI>(engine::Among::All);
    Deactivate(answer_prefab);
    gamepad_controller = object().GetComponent<GamepadNavigationController>();
    BaseBubbleGUI::Init();
}

// A column that has been chosen from still counts as current until DestroyBubble clears it.
Ref<MultiAnswerGUI> MultiAnswerGUI::current() { return *on_screen; }

void MultiAnswerGUI::ShowAnswers(const std::vector<Shared<AnswerVisualData>>& answers,
                                 const Ref<engine::SceneObject>& link, MultiAnswerResult on_chosen,
                                 bool show_to_left, Callback<> on_disappeared,
                                 const Ref<WorldGameObject>& talker) {
    // Without a template neither callback runs, unlike the case below in which no answer is left.
    if (!*prefab) return LogError("MultiAnswer.ShowAnswers error: _me is null");
    // Shared by all columns: the option's OnChosen hands it to ReceiveSmartRes, so a later call
    // replaces it for a column that is still there.
    talker_wgo = talker;
    // The press that has led here chooses nothing.
    for (const GameKey key : {GameKey::Select, GameKey::Interaction}) {
        VornInput::ClearKeyDown(key);
        VornInput::ClearKey(key);
    }

    std::vector<Shared<AnswerVisualData>> offered;
    for (const Shared<AnswerVisualData>& answer : answers) {
        if (!answer || !MayBeSaid(answer->id)) continue;
        // Written into the caller's own answer object. It has to be there before Fill, which
        // measures it, and before Show, which puts it on the labels.
        answer->translation = SpeechBubbleGUI::SpeechText(answer->id);
        LogInfo("Draw answer ", answer->id, ", ", answer->translation);
        offered.push_back(answer);
    }
    // Both callbacks run before ShowAnswers returns, the result first. No column is made and
    // on_screen stays as it was.
    if (offered.empty()) {
        LogError("No answers");
        on_chosen("error");
        return on_disappeared();
    }
    LogInfo("Showing multi-answer dialog with options count = ", offered.size());
    MultiAnswerGUI& column = CopyOf(**prefab, link);
    on_screen = &column;
    column._on_chosen = std::move(on_chosen);
    column.on_disappeared = std::move(on_disappeared);
    column.try_show_to_left = show_to_left;
    // A pointer that rests where the column appears points at nothing yet.
    engine::Pointer::Hover(nullptr);
    column.Fill(offered);
}

// Gives the options one common width, creates them from top to bottom and then places the column.
// Needs at least one answer, because the corners are taken from the first and the last option;
// ShowAnswers sees to that.
void MultiAnswerGUI::Fill(const std::vector<Shared<AnswerVisualData>>& answers) {
    int width = 0;
    for (const Shared<AnswerVisualData>& answer : answers) {
        width = std::max(
            width,
            RoundToInt(LabelSizeCalculator::Calc(*(*prefab)->answer_prefab->label, answer->translation).x));
    }
    // An odd width grows by one: 121 becomes 122, 120 stays.
    width += width % 2;
    // One detailed answer is enough to give the whole column the fixed width, even if a text was
    // measured wider: 212 becomes 150 too.
    if (std::ranges::any_of(answers, [](const auto& answer) { return answer->IsDetailed(); })) {
        width = MultiAnswerOptionGUI::DETAILED_OPTION_WIDTH;
    }
    // They come in from the bottom.
    const int last = static_cast<int>(answers.size()) - 1;
    // The lower an option, the sooner it starts. With three answers and a delay of 0.1 the bottom
    // one waits 0, the middle one 0.1 and the top one 0.2.
    for (int i = 0; i <= last; ++i) {
        _answers.Add(answer_prefab, nullptr, engine::Join("#", i, ": ", answers[i]->id))
            .Show(answers[i], i == 0, i == last, width, *this, anim_time, anim_delay * (last - i));
    }
    // The lower tails come from the bottom option and the upper ones from the top option. With a
    // single answer both pairs are its own.
    corners = {&_answers.back()->ld->object(), &_answers.back()->rd->object(),
               &_answers.front()->lu->object(), &_answers.front()->ru->object()};
    // Called on the base by name, since the override would register this copy as the template.
    BaseBubbleGUI::Init();
    object().SetActive(true);
    // Comes after the options are filled, because Show settles the size of their labels.
    _answers.LayOut();
    RecalcShifts();
    LateUpdate();
    gamepad_controller->ReinitItems(false);
    // Fires just after the top option has begun to fade in, not when it is fully there: with three
    // answers at 0.22, while that fade runs from 0.2 to 0.5.
    KwTimer::AddTimer(anim_delay * last + 0.02f, {this, &MultiAnswerGUI::OnEntered});
}

// Reached from the timer and from SkipAnimations; whichever comes second finds the flag set and
// does nothing.
void MultiAnswerGUI::OnEntered() {
    if (!std::exchange(_all_anims_finished, true) && !_chosen) FocusOnAny();
}

// A finger needs no focus, and the pointer may have given it already. What can't be said yet is passed over.
void MultiAnswerGUI::FocusOnAny() {
    if (VornInput::touch_active() || gamepad_controller->focused_item()) return;
    const std::vector<Ref<MultiAnswerOptionGUI>>& all = answers();
    // When none can be picked, the top one gets the focus all the same.
    const auto open = std::ranges::find_if(all, &MultiAnswerOptionGUI::can_be_picked);
    (open == all.end() ? all.front() : *open)->OnPointed();
}

// Does early what the timer would do. The timer's own call then has no effect in OnEntered.
void MultiAnswerGUI::SkipAnimations() {
    if (_all_anims_finished) return;
    for (const Ref<MultiAnswerOptionGUI>& answer : _answers) answer->FinishAnimation();
    OnEntered();
}

void MultiAnswerGUI::Update() {
    // A window that lies over it has the keys.
    if (_chosen || VornInput::touch_active() || engine::Pointer::IsBlocked(object())) return;
    // The press that wakes another device only shows the focus.
    if (_all_anims_finished && !gamepad_controller->focused_item()) return FocusOnAny();
    for (const auto& [key, direction] :
         {std::pair(GameKey::Up, Direction::Up), {GameKey::Down, Direction::Down}}) {
        if (!VornInput::GetKeyDown(key)) continue;
        // Cleared before the test below, so an arrow pressed during the entrance is used up
        // without moving the focus.
        VornInput::ClearKeyDown(key);
        if (!_all_anims_finished) continue;
        gamepad_controller->Navigate(direction);
    }
    // Has to be read before ClearAllKeysDown wipes it. If Back and a select key go down together,
    // Back wins.
    const bool leaves = VornInput::GetKeyDown(GameKey::Back);
    if (!leaves && !SpeechBubbleGUI::IsSelectPressed()) return;
    VornInput::ClearAllKeysDown();
    // During the entrance a press only completes the fades; it takes another one to choose.
    if (!_all_anims_finished) return SkipAnimations();
    leaves ? TakeLeave() : gamepad_controller->SelectFocusedItem();
}

// Goes through the option's OnChosen, so leaving obeys the same conditions as a click. Without
// such an answer in the column Back does nothing.
void MultiAnswerGUI::TakeLeave() {
    const auto leave = std::ranges::find(answers(), LEAVE, &MultiAnswerOptionGUI::answer_id);
    if (leave != answers().end()) (*leave)->OnChosen();
}

void MultiAnswerGUI::OnChosen(const std::string& answer) {
    // Set before the callback runs, so a second answer is turned away even if it comes from within
    // the callback.
    if (std::exchange(_chosen, true)) return;
    LogInfo("MultiAnswer OnChosen: ", answer);
    // While it fades, clicks belong to what comes next.
    for (auto* collider : object().GetComponentsInChildren<engine::GuiCollider>())
        collider->SetEnabled(false);
    engine::Guarded(answer, [&] { CallCopy(_on_chosen, answer); });
    StartDisappear();
}

void MultiAnswerGUI::DestroyBubble() {
    // The template has to survive, since later columns are copied from it.
    if (*prefab == this) return LogError("Error: trying to destroy _me MultiAnswerGUI");
    object().SetActive(false);
    BaseBubbleGUI::DestroyBubble();
    // A newer column may have taken the place already, and then it stays.
    if (*on_screen == this) on_screen = nullptr;
}

// on_screen knows only the latest column, so the copies of the template are gone through instead.
void MultiAnswerGUI::HideAnyctive() {
    // Also one that is still fading.
    for (const auto& column : CopiesOf(*prefab)) column->DestroyBubble();
}

// ---- An answer ----

bool MultiAnswerOptionGUI::Thing::Draw(const std::string& icon_name, std::string count_text,
                                       const std::string& quality_name) const {
    // The icon decides for the rest: if it can't be set, the holder is hidden and count and
    // quality are emptied, whatever was passed for them.
    const bool shown = EasySpritesCollection::SetSpriteOrDisableGameObject(icon, icon_name);
    SetActive(holder, shown);
    count->SetText(shown ? std::move(count_text) : "");
    EasySpritesCollection::SetSpriteOrDisableGameObject(quality, shown ? quality_name : "");
    return shown;
}

// A reference into the data that Show has stored, so Show must have run and the data must still be
// held.
const std::string& MultiAnswerOptionGUI::answer_id() const { return _answer_data->id; }

bool MultiAnswerOptionGUI::can_be_picked() const { return _answer_data->can_be_picked; }

void MultiAnswerOptionGUI::Show(const Shared<AnswerVisualData>& answer, bool first_answer, bool last_answer,
                                int width, MultiAnswerGUI& answer_gui, float anim_time, float anim_delay) {
    _answer_data = answer;
    _answer_gui = &answer_gui;
    _button = object().GetComponentInChildren<engine::Button>(engine::Among::All);
    for (const auto& tail : {lu, ru}) SetActive(tail, first_answer);
    for (const auto& tail : {ld, rd}) SetActive(tail, last_answer);
    // Starts with everything hidden; the Draw methods turn on what this answer needs.
    for (const auto& part :
         {price.holder, reward.holder, lock_widget, lock_widget_locked, lock_widget_available,
          lock_widget_arrow, price_lock_locked, price_lock_available}) {
        Deactivate(part);
    }
    // Both labels get the same text. Which one is read is settled below: where label_2 is used,
    // ShowInTheMiddle empties label and keeps it for its size.
    for (const Ref<engine::Label>& text : {label, label_2}) {
        text->SetText(answer->translation);
        text->SetColor(answer->can_be_picked ? color_text_normal : color_disabled);
    }
    label->SetOverflow(engine::LabelOverflow::Height);
    label->SetWidth(width);
    SetActive(label_2, answer->IsDetailed() || VornInput::touch_active());
    if (answer->IsDetailed()) {
        DrawDetails();
    } else if (VornInput::touch_active()) {
        DrawForFinger(width);
    }

    // From here on the focus sets the width of the back.
    engine::GuiRect::UpdateAnchorsBelow(object());
    // The anchors are brought up to date first, so that the width read next already fits the text.
    // Once detached, the back can widen without being pulled back to the label.
    back->DetachAnchors();
    _start_size = back->width();
    _focus_delta_size = BaseGUI::for_gamepad() ? gamepad_delta_size : mouse_delta_size;
    // Kept because SetFocused overwrites the normal colour and needs this one to restore it.
    _default_color = _button->color(ButtonState::Normal);
    _button->SetColor(ButtonState::Hover, BaseGUI::for_gamepad() ? gamepad_focus_color : mouse_focus_color);
    // The alpha of this label also tells OnChosen whether the option has appeared far enough to be
    // clicked, even when its text is empty.
    WidgetTweenExtensions::ChangeAlpha(*label, 0.01f, 1, anim_time, nullptr, anim_delay);
    object().GetLink<GamepadNavigationItem>()->SetCallbacks({this, &MultiAnswerOptionGUI::OnFocused},
                                                            {this, &MultiAnswerOptionGUI::OnUnfocused},
                                                            {this, &MultiAnswerOptionGUI::OnChosen});
}

void MultiAnswerOptionGUI::DrawDetails() {
    bool has_icon = DrawPrice();
    // A price in words already fills the lock label, which a need in words would overwrite, so the
    // need is skipped then. The |= does not cut short: each Draw runs, whatever the earlier ones
    // returned.
    if (!IsText(_answer_data->icon_price)) has_icon |= DrawLock();
    has_icon |= DrawReward();
    LogInfo(label_2->text(), ", fh = ", has_icon);
    // A row with an icon is at least 28 high: a text of 16 gives 28, one of 40 stays 40. Without
    // icon or touch the text alone decides.
    ShowInTheMiddle(has_icon || VornInput::touch_active() ? DETAILED_OPTION_HEIGHT : 0);
}

void MultiAnswerOptionGUI::DrawForFinger(int width) {
    label_2->SetLeftAnchor(label_2->left_anchor().MovedTo(0));
    label_2->SetWidth(width);
    ShowInTheMiddle(DETAILED_OPTION_HEIGHT);
}

void MultiAnswerOptionGUI::ShowInTheMiddle(int least_height) {
    label->SetText({});
    // Has to come before SetHeight, or the height would follow the text that has just been
    // emptied.
    label->SetOverflow(engine::LabelOverflow::Fixed);
    label->SetHeight(std::max(label_2->height(), least_height));
}

void MultiAnswerOptionGUI::DrawCondition(const std::string& text) {
    SetActive(lock_widget, true);
    // Drops the colon and the character after it: ":xabc" shows "abc".
    lock_label->SetText(WithoutFirst(text, 2));
    lock_label->SetColor(color_text_normal);
}

bool MultiAnswerOptionGUI::DrawPrice() {
    const AnswerVisualData& answer = *_answer_data;
    if (IsText(answer.icon_price)) {
        SetActive(lock_widget_arrow, true);
        DrawCondition(answer.icon_price);
        // Only after DrawCondition, which sets the normal colour.
        if (answer.inside_price_is_red) lock_label->SetColor(color_text_not_enough);
        return false;
    }
    SetActive(answer.can_be_picked ? lock_widget_available : lock_widget_locked, true);
    // The ready text is used only for a price marked red. Otherwise the number is written, and a
    // single piece goes without one.
    std::string count = answer.inside_price_is_red && !answer.price_txt.empty()
                            ? answer.price_txt
                            : CountAboveOne(answer.n_price);
    // Replaces even a ready text, so that an item with a price of zero stands out.
    if (!answer.icon_price.empty() && answer.n_price == 0) {
        LogError("Price n = 0 for item = ", answer.icon_price);
        count = "???";
    }
    price.count->SetColor(answer.inside_price_is_red ? inside_color_not_enough : inside_color_normal);
    return price.Draw(answer.icon_price, std::move(count), answer.icon_price_quality);
}

bool MultiAnswerOptionGUI::DrawLock() {
    const AnswerVisualData& answer = *_answer_data;
    if (IsText(answer.icon_lock)) DrawCondition(answer.icon_lock);
    if (IsText(answer.icon_lock) || answer.icon_lock.empty()) return false;
    LogInfo("lock icon = ", answer.icon_lock);
    SetActive(answer.can_be_picked ? price_lock_available : price_lock_locked, true);
    // Uses the same picture as the price, so a need with an icon replaces a price drawn before it.
    return price.Draw(answer.icon_lock, CountAboveOne(answer.n_lock), answer.icon_lock_quality);
}

bool MultiAnswerOptionGUI::DrawReward() {
    const AnswerVisualData& answer = *_answer_data;
    const bool in_words = IsText(answer.icon_reward);
    // A reward in words passes an empty icon, which hides the holder; the SetActive below has to
    // follow to show it again. With an icon, 3 gives "×3" and 1 gives no number.
    const bool has_icon = reward.Draw(in_words ? "" : answer.icon_reward,
                                      answer.n_reward == 1 ? "" : engine::Join("×", answer.n_reward),
                                      answer.icon_reward_quality);
    reward_label->SetText(in_words ? WithoutFirst(answer.icon_reward, 1) : "");
    SetActive(reward.holder, in_words || has_icon);
    // Words alone don't count as an icon, so they ask for no least height.
    return has_icon;
}

void MultiAnswerOptionGUI::FinishAnimation() { WidgetTweenExtensions::TryFinishAlphaTween(object()); }

void MultiAnswerOptionGUI::OnPointed() {
    // Set through the controller, so that pointer and keys share one focused item.
    _answer_gui->gamepad_controller->SetFocusedItem(object().GetLink<GamepadNavigationItem>());
}

void MultiAnswerOptionGUI::SetFocused(bool focused) {
    // The normal colour itself is changed, so an option focused by keys looks hovered without a
    // pointer on it.
    _button->SetColor(ButtonState::Normal, focused ? _button->color(ButtonState::Hover) : _default_color);
    // Reckoned from the width at rest and not from the present one, so quick changes of focus
    // don't add up: 150 goes to 158 and back to 150.
    WidgetTweenExtensions::ChangeSize(
        *back, {_start_size + (focused ? _focus_delta_size : 0), back->height()}, FOCUS_TIME);
    if (focused) Sounds::OnGUIHover(Sounds::ElementType::Unknown);
}

void MultiAnswerOptionGUI::OnChosen() {
    // A column that has been chosen from takes no second payment while it fades.
    const bool can_be_picked = _answer_data->can_be_picked && !_answer_gui->is_chosen();
    if (!can_be_picked || label->alpha() < 0.5f) {
        return LogInfo("Reply option can't be clicked, _can_be_picked = ", can_be_picked);
    }
    VornInput::ClearAllKeysDown();
    if (const Shared<AnswerData> deal = _answer_data->link_to_answer_data) {
        const Ref<WorldGameObject> player = MainGame::me->player;
        // Price and reward are settled before the column reports, so the callback finds the
        // player's goods already changed. An answer without a deal skips both.
        if (deal->d_price) player->RemoveSmartRes(deal->d_price.get());
        if (deal->HasAnyReward()) player->ReceiveSmartRes(deal->d_reward.get(), MultiAnswerGUI::talker_wgo);
    }
    // Handed over as a copy, because the id lives in data held by this option, and the callback
    // may take the column down.
    _answer_gui->OnChosen(std::string(answer_id()));
    Sounds::OnGUIClick();
}

void MultiAnswerOptionGUI::Update() {
    // Repeated each frame, so the tails follow the back through its changes of colour.
    for (const Ref<engine::SpriteWidget>& tail : {ld, rd, lu, ru}) tail->SetColor(back->color());
}
