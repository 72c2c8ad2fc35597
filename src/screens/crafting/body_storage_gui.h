#pragma once

#include <array>
#include <vector>

#include "gui/base_gui.h"
#include "screens/crafting/body_panel_gui.h"

// The window of a slab that keeps one or two bodies: choosing one puts it into the player's arms.
class BodyStorageGUI : public BaseGUI, public BodyTableWindow {
public:
    std::vector<Ref<BodyPanelGUI>> body_panels;  // two

    void Open(const Ref<WorldGameObject>& craft_obj);
    void DropBody(int n) { HandOver(*this, _bodies.at(n)); }
    void DropBody_1() { DropBody(0); }
    void DropBody_2() { DropBody(1); }

    bool OnPressedBack() override { return CloseByKey(); }

private:
    std::array<ItemPtr, 2> _bodies;

    FIELDS(BodyStorageGUI, body_panels)
};
