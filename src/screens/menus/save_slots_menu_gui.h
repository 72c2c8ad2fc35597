#pragma once

#include <vector>

#include "engine/core/color.h"
#include "gui/menus.h"
#include "gui/template_copies.h"

class SaveSlotData;
class SaveSlotsMenuGUI;

// A row of the list of saved games, or the one that begins a new game.
class SaveSlotGUI : public engine::Component {
public:
    Ref<engine::Label> slot_name;
    Ref<engine::Label> txt_realtime;
    Ref<engine::Label> txt_descr;
    Ref<engine::Label> txt_stats;
    Ref<engine::SceneObject> delete_button;
    Ref<engine::SpriteWidget> back;
    engine::Color mouse_over_color;
    Ref<engine::Widget> gamepad_frame;

    void InitPrefab(SaveSlotsMenuGUI& menu);
    // Without a slot it is the row of the new game.
    void Show(const Shared<SaveSlotData>& save);
    // Deleting has a button for the pointer, and a key on the gamepad.
    void FollowInputMethod();

    // The pointer; it counts for nothing while the gamepad is used.
    void OnMouseOvered();
    void OnMouseOut();

    void OnOver();
    void OnOut();
    void OnSlotSelect();
    void OnDeletePressed();

private:
    Ref<SaveSlotsMenuGUI> _menu;
    Ref<GamepadNavigationItem> _gamepad_item;
    Shared<SaveSlotData> _data;

    FIELDS(SaveSlotGUI, slot_name, txt_realtime, txt_descr, txt_stats, delete_button, back, mouse_over_color,
           gamepad_frame)
};

// The list of saved games.
class SaveSlotsMenuGUI : public BaseMenuGUI {
public:
    using Slots = std::vector<Shared<SaveSlotData>>;

    void Init() override;
    void Open() override;
    void Hide(bool play_sound = true) override;
    void HideWithMainMenu();
    void OnClosePressed() override;
    bool OnPressedSelect() override;
    bool OnPressedBack() override;
    void OnInputSourceChanged() override;
    bool OnPressedOption2() override;

    void OnSlotsLoaded(const Slots& slots);
    // Games that were begun and never saved are deleted on the way.
    void RedrawSlots(Slots slot_datas, bool focus_on_first);
    void Clear();
    // The row of the new game is the first.
    const std::vector<Ref<SaveSlotGUI>>& rows() const { return _slots.all(); }

    // No slot stands for the new game.
    void OnSlotGamepadOvered(const Shared<SaveSlotData>& slot_data);
    void OnSelectSlotPressed(Shared<SaveSlotData> slot);
    void OnDeleteSlotPressed(Shared<SaveSlotData> slot);
    static void OnDeleteSlot(const SaveSlotData& slot, Callback<> on_deleted);

    void LateUpdate() override;

private:
    Ref<SaveSlotGUI> _save_slot_prefab;
    Ref<engine::ScrollView> _scroll_view;
    Ref<SimpleUITable> _slots_table;
    TemplateCopies<SaveSlotGUI> _slots;
    Slots _slot_datas;
    Shared<SaveSlotData> _gamepad_focused_slot;

    FIELDS(SaveSlotsMenuGUI)
};
