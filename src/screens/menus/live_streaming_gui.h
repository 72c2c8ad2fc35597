#pragma once

#include "gui/menus.h"

// Where a streaming service would be chosen. None is set up.
class LiveStreamingGUI : public BaseMenuGUI {
public:
    Ref<MenuItemGUI> btn_mixer;

    void Open() override;
    void OnClosePressed() override;
    bool OnPressedBack() override { return CloseByKey(); }
    void OnBackBtnClicked() { OnClosePressed(); }
    void OnPressedMixer() {}

private:
    Ref<engine::SceneObject> _mixer_mark;  // says that the service is in use

    FIELDS(LiveStreamingGUI, btn_mixer, _mixer_mark)
};
