#pragma once

#include <vector>

#include "data/item_ptr.h"
#include "gui/widgets_fwd.h"

// The cells of a toolbar for one input method. All share one item, so a cell is known by its place.
class ToolbarSetGUI : public engine::Component {
public:
    std::vector<Ref<BaseItemCellGUI>> cells;

    // Once.
    void Init(bool interaction_enabled);
    void Redraw();
    // Names the keys of the keyboard on its slots. The gamepad's buttons don't change.
    void DrawKeys();
    // It is told the number of the slot that is pressed.
    void SetClickCallback(Callback<int> callback);

private:
    ItemPtr _equiped_item;

    FIELDS(ToolbarSetGUI, cells)
};

// The four slots for things that the player uses while walking around.
class ToolbarGUI : public engine::Component {
public:
    Ref<ToolbarSetGUI> keyboard;
    Ref<ToolbarSetGUI> gamepad;

    // For windows: only the cells for the pointer can be pressed.
    void Init();
    // Shows the set of the input method in use.
    void Redraw();

    FIELDS(ToolbarGUI, keyboard, gamepad)
};

// Marks a cell of a toolbar.
class ToolbarItemCellGUI : public engine::Component {
    FIELDS(ToolbarItemCellGUI)
};

// Marks a cell of the toolbelt.
class ToolbeltItemGUI : public engine::Component {
    FIELDS(ToolbeltItemGUI)
};
