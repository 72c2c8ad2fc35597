#pragma once

#include "gui/base_gui.h"
#include "gui/template_copies.h"

struct PlayerBuff;

// A buff in the row: its picture and the time it has left.
class BuffIcon : public engine::Component {
public:
    Ref<engine::SpriteWidget> icon;
    Ref<engine::Label> txt_timer;
    bool show_timer = true;
    Shared<PlayerBuff> linked_buff;

    void Draw(const Shared<PlayerBuff>& buff);
    // Only the time.
    void Redraw();

    FIELDS(BuffIcon, icon, txt_timer)
};

// The row of the HUD that shows the buffs of the player, in the order in which they came.
class BuffsGUI : public BaseGUI {
public:
    Ref<BuffIcon> buff_icon_prefab;
    Ref<engine::Grid> grid;

    void Init() override;
    // Makes the icons anew, here and in the inventory if that is open.
    void Redraw();
    void Clear() { _buffs.Clear(); }
    const std::vector<Ref<BuffIcon>>& icons() const { return _buffs.all(); }

    void Update() override;

private:
    TemplateCopies<BuffIcon> _buffs;

    FIELDS(BuffsGUI, buff_icon_prefab, grid)
};

// The line that warns a player who has lost half of his sanity.
class BuffsBarGUI : public BaseGUI {
public:
    Ref<engine::Label> label;

    void Redraw();

    void Update() override;

    FIELDS(BuffsBarGUI, label)
};
