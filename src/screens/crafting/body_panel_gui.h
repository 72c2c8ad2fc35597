#pragma once

#include <string>

#include "data/item_ptr.h"
#include "data/item_types.h"
#include "engine/core/color.h"
#include "gui/template_copies.h"

class AutopsyGUI;
class BaseGUI;
class WorldGameObject;

// The red and white skulls of a body in a row. Green creeps over the white ones that its decay has cost.
class BodyPanelSkullBarGUI : public engine::Component {
public:
    static constexpr int SKULL_WIDTH = 12;
    static constexpr int BAR_WIDTH = 182;
    static constexpr float INACTIVE_ALPHA = 1;

    enum class Align : int { Left, Center };

    // Set these, then redraw.
    int negative = 0;
    int positive = 0;
    float durability = 1;

    Ref<engine::Widget> back;
    Ref<engine::Widget> green_back;
    Ref<engine::ProgressBar> green_bar;
    Ref<engine::SpriteWidget> skull_red, skull_white;
    Ref<engine::Grid> grid;
    Ref<engine::Label> txt_percent;
    Align bar_align = Align::Left;

    void Redraw();
    void RedrawFilledSkulls();

private:
    TemplateCopies<engine::SpriteWidget> _skulls;
    bool _drawn = false;

    FIELDS(BodyPanelSkullBarGUI, back, green_back, green_bar, skull_red, skull_white, grid, txt_percent,
           bar_align)
};
ENUM(BodyPanelSkullBarGUI::Align, Left, Center);

// A body or a zombie as every window shows it: picture, name, skulls, and the button that takes it away.
class BodyPanelGUI : public engine::Component {
public:
    Ref<engine::Label> txt_body;
    Ref<engine::Label> txt_description;
    Ref<engine::Label> txt_state;  // says what the skulls are
    Ref<engine::SpriteWidget> spr_body;
    Ref<BodyPanelSkullBarGUI> skull_bar;
    Ref<engine::Button> btn_remove_body;  // the layout says what it calls
    Ref<engine::SceneObject> no_body_go;  // seen when there is no zombie

    // None gives the empty panel.
    void Draw(const ItemPtr& body);
    void DrawWorker(const Ref<WorldGameObject>& worker, const std::string& no_worker_string);

    FIELDS(BodyPanelGUI, txt_body, txt_description, txt_state, spr_body, skull_bar, btn_remove_body,
           no_body_go)
};

// What the windows around a body on a table share, besides their window base.
class BodyTableWindow {
protected:
    // Draws the table into the window's head and its first body into the panel.
    void ShowTable(BaseGUI& window, const Ref<WorldGameObject>& table, BodyPanelGUI& panel);
    // Whether the table is still there, with this very body in it.
    bool IsOnTable(const ItemPtr& body) const;
    // If so, the player carries it now and the window closes.
    void HandOver(BaseGUI& window, ItemPtr body);

    Ref<WorldGameObject> _table;
    ItemPtr _body;
};

// The place of one part in a drawing of the body.
class BodyPartGUI : public engine::Component {
public:
    engine::Color mouse_frame_color{1, 0, 1, 1};
    engine::Color gamepad_frame_color{1, 0, 1, 1};
    ItemType part_type = ItemType::None;

    void Init();
    // Finds its three pictures by their names: "back", "selected", "frame".
    void Reinit();
    // A part that does not exist is not seen.
    void Open(AutopsyGUI& autopsy_gui, bool exists);
    bool exists() const { return _exists; }
    void OnOver();
    void OnOut();
    void OnPartSelect() {}
    void ChangeSelectionState(bool active);

private:
    Ref<engine::SpriteWidget> _sprite_back, _sprite_selected, _sprite_frame;
    Ref<AutopsyGUI> _autopsy_gui;
    bool _exists = false;

    FIELDS(BodyPartGUI, mouse_frame_color, gamepad_frame_color, part_type, _sprite_back, _sprite_selected,
           _sprite_frame)
};
