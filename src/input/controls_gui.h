#pragma once

#include <vector>

#include "gui/widgets_fwd.h"
#include "input/game_key.h"

class LocalizedLabel;

// A game key with the key that stands for it. After a click it waits for another one; Escape keeps the old.
class ControlKeyLineGUI : public engine::Component {
public:
    static constexpr float BLINK_TIME = 0.05f;

    GameKey key = GameKey::None;
    Ref<engine::Label> key_value, key_description;
    bool changed = false;  // since its page was shown

    void OnRebind();
    // It waits no longer. A key that another line has as well is red.
    void Redraw(bool is_shared);
    void RedrawDescription();
    void SetKeyAlpha(float alpha);

    void OnEnable() override { _is_rebinding = false; }
    // Before the windows, so that the key it takes does nothing else.
    void EarlyUpdate() override;

private:
    bool _is_rebinding = false;
    float _t = 0;  // until it blinks

    FIELDS(ControlKeyLineGUI, key, key_value, key_description)
};

// The page that lists the controls of the device in use. It fills itself whenever it is shown.
class ControlsGUI : public engine::Component {
public:
    Ref<engine::Label> control_move, control_interact, control_work, control_atk, control_dash;
    Ref<engine::Label> control_gmenu, control_pause, control_qslot, control_tab, control_map;
    Ref<engine::Grid> grid;
    Ref<LocalizedLabel> hint;
    int grid_height_for_keyboard = 15;
    int grid_height_for_gamepad = 20;
    int grid_pos_y_for_keyboard = -134;
    int grid_pos_y_for_gamepad = -147;

    void ResetKeyBindings();
    // Ends the waiting of all lines, shows the keys as they are, and says so when one stands for two things.
    void Redraw();

    void OnEnable() override;
    void OnDisable() override;

private:
    void DrawOverview();

    std::vector<Ref<ControlKeyLineGUI>> redefine_key_item;

    FIELDS(ControlsGUI, control_move, control_interact, control_work, control_atk, control_dash,
           control_gmenu, control_pause, control_qslot, control_tab, control_map, grid, hint,
           grid_height_for_keyboard, grid_height_for_gamepad, grid_pos_y_for_keyboard, grid_pos_y_for_gamepad)
};
