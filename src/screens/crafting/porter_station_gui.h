#pragma once

#include "data/item_ptr.h"
#include "gui/base_gui.h"

class BodyPanelGUI;
class InventoryWidget;
class WorldGameObject;

// The window of a porter's post: the player ticks which goods of the zone are carried away, and may take the
// porter back while it waits. The world stands still meanwhile, and the ticks count when it closes.
class PorterStationGUI : public BaseGameGUI {
public:
    Ref<BodyPanelGUI> body_panel;
    Ref<InventoryWidget> inventory_widget;
    Ref<UniversalObjectInfoGUI> universal_info;

    // Outside of a zone it logs an error and stays closed.
    void Open(const Ref<WorldGameObject>& porter_station_wgo);
    void Hide(bool play_hide_sound = true) override;

    void OnItemClicked(BaseItemCellGUI& itm);
    void RedrawItemSelectionState(BaseItemCellGUI& itm);
    void TakeWorker();

    void OnClosePressed() override;
    bool OnPressedBack() override { return CloseByKey(); }
    bool StopsWorld() const override { return true; }

private:
    Ref<WorldGameObject> _wgo;
    ItemPtr _goods;  // the count of each entry is its mark

    FIELDS(PorterStationGUI, body_panel, inventory_widget, universal_info)
};
