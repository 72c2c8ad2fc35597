#pragma once

#include <vector>

#include "data/item_ptr.h"
#include "gui/base_gui.h"

class ToolbarGUI;

// Asks into which slot of the toolbar a thing shall go. The inventory page below holds the thing, and is told
// the answer.
class EquipToToolbarGUI : public BaseGUI {
public:
    Ref<engine::SceneObject> dark_back;
    Ref<BaseItemCellGUI> cursor_item;

    void Init() override;
    void Open(const ItemPtr& item, bool from_inventory);
    void Hide(bool play_hide_sound = true) override;

    const std::vector<Ref<BaseItemCellGUI>>& keyboard_cells() const;

    void OnClickedBack();
    bool OnPressedBack() override;
    void OnInputSourceChanged() override;
    void Update() override;

private:
    Ref<ToolbarGUI> _toolbar;

    FIELDS(EquipToToolbarGUI, dark_back, cursor_item)
};
