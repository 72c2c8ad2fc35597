#pragma once

#include <string>
#include <vector>

#include "engine/core/color.h"
#include "gui/bubbles/base_bubble.h"
#include "gui/template_copies.h"

class MultiAnswerOptionGUI;
class WorldGameObject;
struct AnswerVisualData;

// The column of answers beside somebody who has a choice. The first one that is chosen is paid, rewarded and
// reported; then the column fades. Where one may take one's leave, Back does.
class MultiAnswerGUI : public BaseBubbleGUI {
public:
    using MultiAnswerResult = Callback<const std::string&>;
    // Answers that begin with it have to be unlocked first.
    static constexpr char LOCKABLE_PHRASE_FIRST_CHAR = '@';
    static constexpr const char* LEAVE = "answer_leave";

    // Who asked last.
    static inline Ref<WorldGameObject> talker_wgo;

    float anim_time = 0.3f;   // of one answer fading in
    float anim_delay = 0.1f;  // until the one above it begins
    Ref<GamepadNavigationController> gamepad_controller;

    // When no answer may be shown, "error" is chosen at once.
    static void ShowAnswers(const std::vector<Shared<AnswerVisualData>>& answers,
                            const Ref<engine::SceneObject>& link, MultiAnswerResult on_chosen,
                            bool show_to_left = false, Callback<> on_disappeared = nullptr,
                            const Ref<WorldGameObject>& talker = nullptr);
    // The one on the screen, or none.
    static Ref<MultiAnswerGUI> current();
    // Takes it away without a word.
    static void HideAnyctive();

    // On the template.
    void Init() override;
    // From top to bottom.
    const std::vector<Ref<MultiAnswerOptionGUI>>& answers() const { return _answers.all(); }
    bool is_chosen() const { return _chosen; }
    void OnChosen(const std::string& answer);
    void SkipAnimations();
    void DestroyBubble() override;

    void Update() override;

private:
    void Fill(const std::vector<Shared<AnswerVisualData>>& answers);
    void OnEntered();
    void FocusOnAny();
    void TakeLeave();

    Ref<MultiAnswerOptionGUI> answer_prefab;
    MultiAnswerResult _on_chosen;
    TemplateCopies<MultiAnswerOptionGUI> _answers;
    bool _all_anims_finished = false;
    bool _chosen = false;

    FIELDS(MultiAnswerGUI, anim_time, anim_delay)
};

// One answer of the column: its text, and what it costs, needs and gives.
class MultiAnswerOptionGUI : public engine::Component {
public:
    static constexpr int DETAILED_OPTION_WIDTH = 150;
    static constexpr int DETAILED_OPTION_HEIGHT = 28;

    // A thing with its count and its quality.
    struct Thing {
        Ref<engine::SceneObject> holder;
        Ref<engine::SpriteWidget> icon;
        Ref<engine::Label> count;
        Ref<engine::SpriteWidget> quality;

        // Without an icon it is hidden, and answers false.
        bool Draw(const std::string& icon_name, std::string count_text,
                  const std::string& quality_name) const;

        FIELDS(Thing, holder, icon, count, quality)
    };

    Ref<engine::Label> label;    // beside it: a plain answer; of the others only the size
    Ref<engine::Label> label_2;  // a detailed answer, or any that waits for a finger
    Ref<engine::SpriteWidget> back;
    Ref<engine::SpriteWidget> ld, rd, lu, ru;  // the tails, of which the column shows one

    Thing price;  // or what it needs
    Ref<engine::SceneObject> price_lock_available, price_lock_locked;
    Thing reward;
    Ref<engine::Label> reward_label;  // a reward in words
    Ref<engine::SceneObject> lock_widget;
    Ref<engine::Label> lock_label;  // a price or a need in words
    Ref<engine::SceneObject> lock_widget_locked, lock_widget_available, lock_widget_arrow;

    int mouse_delta_size = 4;  // by which it widens when the pointer is on it
    int gamepad_delta_size = 8;
    engine::Color mouse_focus_color, gamepad_focus_color;
    engine::Color color_disabled;
    engine::Color color_text_normal, color_text_not_enough;
    engine::Color inside_color_normal, inside_color_not_enough;

    void Show(const Shared<AnswerVisualData>& answer, bool first_answer, bool last_answer, int width,
              MultiAnswerGUI& answer_gui, float anim_time, float anim_delay);
    void FinishAnimation();
    const std::string& answer_id() const;
    bool can_be_picked() const;

    void OnChosen();
    // The pointer takes the focus along.
    void OnPointed();
    void OnFocused() { SetFocused(true); }
    void OnUnfocused() { SetFocused(false); }

    void Update() override;

private:
    void DrawDetails();
    void DrawForFinger(int width);
    void ShowInTheMiddle(int least_height);
    bool DrawPrice();
    bool DrawLock();
    bool DrawReward();
    void DrawCondition(const std::string& text);
    void SetFocused(bool focused);

    Ref<engine::Button> _button;
    Ref<MultiAnswerGUI> _answer_gui;
    Shared<AnswerVisualData> _answer_data;
    int _focus_delta_size = 0;
    int _start_size = 0;
    engine::Color _default_color;

    FIELDS(MultiAnswerOptionGUI, label, label_2, back, ld, rd, lu, ru, price, price_lock_available,
           price_lock_locked, reward, reward_label, lock_widget, lock_label, lock_widget_locked,
           lock_widget_available, lock_widget_arrow, mouse_delta_size, gamepad_delta_size, mouse_focus_color,
           gamepad_focus_color, color_disabled, color_text_normal, color_text_not_enough, inside_color_normal,
           inside_color_not_enough)
};
