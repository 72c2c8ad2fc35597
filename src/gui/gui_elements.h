#pragma once

#include "engine/core/per_run.h"
#include "engine/scene/component.h"
#include "foundation/text/engine_words.h"

namespace engine {
class Camera;
class Label;
class Panel;
class SpriteRenderer;
class Widget;
}  // namespace engine

class AutopsyGUI;
class BaseGUI;
class BodyCraftGUI;
class BodyStorageGUI;
class BuffsBarGUI;
class BuffsGUI;
class BuildModeGUI;
class BuildsGUI;
class ChestGUI;
class CinematicTextGUI;
class ContextMenuBubbleGUI;
class CornerTalkGUI;
class CraftGUI;
class CraftResourcesSelectGUI;
class CreditsGUI;
class DialogGUI;
class DiskIndicatorGUI;
class DropResHint;
class DungeonWindowGUI;
class EffectBubblesManager;
class EquipToToolbarGUI;
class FishingGUI;
class FlyingObject;
class GameGUI;
class GraveGUI;
class HUD;
class InGameMenuGUI;
class InteractionBubbleGUI;
class InventoryGUI;
class ItemCountGUI;
class LiveStreamingGUI;
class LoadingGUI;
class MainMenuGUI;
class MapGUI;
class MixedCraftGUI;
class MultiAnswerGUI;
class NewBodyArrivedGUI;
class NPCsListGUI;
class OptionsMenuGUI;
class OverheadGUI;
class PorterStationGUI;
class PrayCraftGUI;
class PrayReportGUI;
class QuestListGUI;
class RateUsGUI;
class RelationGUI;
class ResourceBasedCraftGUI;
class ResurrectionGUI;
class SaveSlotsMenuGUI;
class SleepGUI;
class SpeechBubbleGUI;
class TechPointsSpawner;
class TechTreeGUI;
class TechUnlockDialogGUI;
class TextWindowGUI;
class TooltipBubbleGUI;
class TouchInputGUI;
class TutorialArrowGUI;
class TutorialGUI;
class VendorGUI;
class WaitingGUI;
class WidgetsBubbleGUI;
class WorldGameObject;

// Knows every window of the game: `GUIElements::Find<DialogGUI>()`. It prepares them all once,
// fits them to the screen and picks the crafting window that suits a station.
class GUIElements : public engine::Component {
public:
    static Ref<GUIElements> me;
    // While set, no sound is heard: the windows are being prepared.
    static engine::PerRun<bool> gui_is_initializing;

    // ---- Menus and pages ----
    Ref<GameGUI> game_gui;
    Ref<MainMenuGUI> main_menu;
    Ref<InGameMenuGUI> ingame_menu;
    Ref<OptionsMenuGUI> options;
    Ref<LiveStreamingGUI> live_streaming;
    Ref<SaveSlotsMenuGUI> saves;
    Ref<TechTreeGUI> tech_tree;
    Ref<InventoryGUI> inventory;
    Ref<NPCsListGUI> npcs_list;
    Ref<MapGUI> map;
    Ref<CreditsGUI> credits;
    Ref<RateUsGUI> rate_us_gui;

    // ---- Windows of the game ----
    Ref<SleepGUI> sleep_gui;
    Ref<WaitingGUI> waiting_gui;
    Ref<DialogGUI> dialog;
    Ref<TechUnlockDialogGUI> tech_dialog;
    Ref<LoadingGUI> loading;
    Ref<CraftGUI> craft;
    Ref<ResourceBasedCraftGUI> resource_based_craft;
    Ref<PrayCraftGUI> pray_craft;
    Ref<MixedCraftGUI> mixed_craft;
    Ref<MixedCraftGUI> mixed_craft_tabbed;
    Ref<BodyCraftGUI> body_craft;
    Ref<CraftResourcesSelectGUI> resource_picker;
    Ref<EquipToToolbarGUI> equip_to_toolbar;
    Ref<VendorGUI> vendor;
    Ref<ChestGUI> chest;
    Ref<ItemCountGUI> item_count;
    Ref<AutopsyGUI> autopsy;
    Ref<GraveGUI> grave;
    Ref<BodyStorageGUI> body_storage;
    Ref<PorterStationGUI> porter_station;
    Ref<ResurrectionGUI> resurrection_gui;
    Ref<BuildsGUI> builds;
    Ref<BuildModeGUI> build_mode_gui;
    Ref<FishingGUI> fishing;
    Ref<DungeonWindowGUI> dungeon_window;
    Ref<PrayReportGUI> pray_report;
    Ref<TextWindowGUI> text_window;
    Ref<CinematicTextGUI> cinematic_text;
    Ref<TutorialGUI> tutorial;

    // ---- What lies over the world ----
    Ref<HUD> hud;
    bool hud_enabled = true;
    Ref<TouchInputGUI> touch_gui;
    Ref<BuffsGUI> buffs;
    Ref<BuffsBarGUI> buffs_bar;
    Ref<QuestListGUI> quest_list;
    Ref<OverheadGUI> overhead;
    Ref<RelationGUI> relation;
    Ref<CornerTalkGUI> corner_talk;
    Ref<NewBodyArrivedGUI> body_arrived_gui;
    Ref<TutorialArrowGUI> tutorial_arrow;
    Ref<DiskIndicatorGUI> disk_indicator;
    Ref<engine::Label> time_label;

    // ---- Bubbles, and templates of what comes and goes ----
    Ref<WidgetsBubbleGUI> bubble_widgets_container;
    Ref<EffectBubblesManager> effect_bubbles;
    Ref<SpeechBubbleGUI> speech_bubble;
    Ref<TooltipBubbleGUI> tooltip_bubble;
    Ref<ContextMenuBubbleGUI> context_menu_bubble;
    Ref<InteractionBubbleGUI> interaction_bubble;
    Ref<MultiAnswerGUI> multi_answer;
    Ref<DropResHint> drop_res_hint;
    Ref<TechPointsSpawner> tech_points_spawner;
    Ref<FlyingObject> flying_buff_prefab;

    // ---- Panels ----
    Ref<engine::Widget> screen_size_widget;  // as large as the part of the screen that the GUI uses
    Ref<engine::Panel> drop_hint_panel;
    Ref<engine::Panel> overhead_panel;
    Ref<engine::Panel> buffs_panel;
    Ref<engine::Panel> black_background;
    Ref<engine::Camera> half_resolution_camera;
    Ref<engine::SpriteRenderer> half_resolution_mesh;

    // The window of this class. Those above are only the short names of some.
    template <class Window>
    static Ref<Window> Find() {
        return static_cast<Window*>(me->FindWindow(Window::Type()).get());
    }

    // Prepares all windows, in the order of the scene, at the first call.
    void Init();
    void InitAtGameStart() {}
    // Finds the windows below it.
    void ReLinkElements();
    // Fits the GUI to a screen of this size; -1 stands for the present one.
    void RecalcScreenResolution(int w, int h);
    void UpdateGUISizeSettings();
    // Writes what is on the screen in the new language, and gives all labels its font.
    static void UpdateLanguageChangeForAllBaseGUI();

    // Opens the window in which one works at this station.
    void OpenCraftGUI(Ref<WorldGameObject> craftery_wgo);
    void OpenPorterStationGUI(Ref<WorldGameObject> wgo);
    void OpenResurrectionGUI(Ref<WorldGameObject> wgo);

    void EnableHUD(bool enable);
    static void ChangeHUDAlpha(bool show, bool animated);
    // Whether the player sees the world and can act in it: he is in no scene, and no fade and no window lies
    // over it but those for building and fishing.
    static bool IsWorldAtHand();
    // Whether a window is open that hides most of the world.
    bool IsAnyMassiveWindowOpened();
    void ShowSavingStatus(bool show);
    void CloseAllInGameWindows();

    void OnEnable() override;
    void Update() override;
    void LateUpdate() override;

private:
    void InitWindows();
    void MakeRoomForScene();
    Ref<BaseGUI> FindWindow(const engine::RecordType& type) const;

    bool _initialized = false;
    bool _is_scene = false;  // as it was in the last frame
    bool _is_film = false;

    // Windows and bubbles are found by their classes.
    FIELDS(GUIElements, hud_enabled, time_label, screen_size_widget, drop_hint_panel, overhead_panel,
           buffs_panel, black_background, half_resolution_camera, half_resolution_mesh)
};
