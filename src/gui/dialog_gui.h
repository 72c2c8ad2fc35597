#pragma once

#include <array>
#include <string>
#include <vector>

#include "data/item_ptr.h"
#include "gui/base_gui.h"
#include "input/game_key.h"

namespace engine {
enum class LabelOverflow;
}

// The window that tells the player something or asks him, and waits for his answer. Texts may be ids or
// finished texts. An option hides the dialog, calls `on_hide` and then its own callback, which may open the
// dialog again. When another text takes its place before that, only `on_hide` is called.
class DialogGUI : public BaseGUI {
public:
    Ref<engine::Label> label_1;
    Ref<engine::Label> label_2;
    Ref<engine::Table> table;
    Ref<engine::SceneObject> item_container;
    Ref<engine::SceneObject> button_separator;
    Ref<engine::SceneObject> ingredients_go;

    void Init() override;
    void OpenOK(const std::string& text, Callback<> on_hide = nullptr);
    void OpenYesNo(const std::string& text, Callback<> delegate_1, Callback<> delegate_2 = nullptr,
                   Callback<> on_hide = nullptr);
    void Open(const std::string& text, const std::string& option_1, Callback<> delegate_1,
              const std::string& option_2 = {}, Callback<> delegate_2 = nullptr, Callback<> on_hide = nullptr,
              GameKey key_1 = GameKey::Select, GameKey key_2 = GameKey::Back);
    // The item is shown as something needed, beside what the player has; of one with contents, the contents.
    void OpenDialog(const std::string& text, const std::string& option_1, Callback<> delegate_1,
                    const std::string& option_2 = {}, Callback<> delegate_2 = nullptr,
                    Callback<> on_hide = nullptr, GameKey key_1 = GameKey::Select,
                    GameKey key_2 = GameKey::Back, const std::string& text2 = {},
                    const ItemPtr& item = nullptr);

private:
    void DrawItem(const ItemPtr& item);
    // What an option does.
    Callback<> Answer(Callback<> on_hide, Callback<> delegate, bool only_while_shown);

    Ref<DialogButtonsGUI> _dialog_buttons;
    std::vector<Ref<BaseItemCellGUI>> _ingredients;
    Callback<> _on_replaced;  // the `on_hide` of what it shows

    FIELDS(DialogGUI, label_1, label_2, table, item_container, button_separator, ingredients_go)
};

class DialogButtonGUI;

// A row of up to three options: buttons for the pointer, a line of keys for the gamepad. It hears the keys of
// the first two by itself, unless another window lies over it. An option that stands alone has the keys of
// both.
class DialogButtonsGUI : public engine::Component {
public:
    void Init();
    // Options without a text are not shown. All are enabled afterwards.
    void Set(const std::string& text_1, Callback<> delegate_1, const std::string& text_2 = {},
             Callback<> delegate_2 = nullptr, const std::string& text_3 = {}, Callback<> delegate_3 = nullptr,
             GameKey key_1 = GameKey::Select, GameKey key_2 = GameKey::Back);
    void SetEnabled(bool enable_1, bool enable_2 = true, bool enable_3 = true);

    void OnBtnClicked(const DialogButtonGUI& btn);
    void InvokeOption(int index);

    void Update() override;

private:
    void Redraw();
    void DrawKeys();
    void DrawButtons();

    std::vector<Ref<DialogButtonGUI>> _buttons;
    Ref<engine::Table> _table;
    Ref<ButtonTipsStr> _button_tips;
    std::vector<std::string> _texts;
    std::vector<Callback<>> _delegates;
    std::vector<GameKey> _game_keys;
    std::array<bool, 3> _enables{};
    bool _initialized = false;

    FIELDS(DialogButtonsGUI)
};

// One button of such a row; its picture is tied to its label.
class DialogButtonGUI : public engine::Component {
public:
    void Init(DialogButtonsGUI& gui);
    // Without a text it is hidden.
    void SetText(const std::string& text, bool translate);
    void SetActive(bool active);
    void SetEnabled(bool active);
    // Of its text; 0 while it is hidden.
    int GetWidth() const;
    void SetWidth(int width);
    void RestoreHeight();
    void OnClick();

private:
    Ref<engine::Label> _label;
    Ref<engine::Button> _button;
    Ref<DialogButtonsGUI> _gui;
    // The label as it was made.
    int _overflow_width = 0;
    engine::LabelOverflow _overflow{};
    int _anchor_top = 0;
    int _anchor_bottom = 0;

    FIELDS(DialogButtonGUI)
};
