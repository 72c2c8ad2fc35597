/*
 * Ties the windows below one root object together: it finds them by class, prepares them in a
 * fixed order, fits them to the screen and picks the window that a crafting station opens. Init
 * does its main work once, and linking has to come first there, because sizing, preparing and
 * opening all go through the linked fields. After that, Update decides on each frame what may lie
 * over the world, from the top window and from whether the player is held by a scene. Requests
 * such as EnableHUD leave a flag behind, which Update combines with that state.
 */
#include "gui/gui_elements.h"

#include "characters/player_character.h"
#include "characters/player_holds.h"
#include "crafting/buffs_gui.h"
#include "crafting/craft_component.h"
#include "crafting/craft_definition.h"
#include "crafting/tech_points.h"
#include "data/definitions/item_definition.h"
#include "data/definitions/object_definition.h"
#include "data/drops/drops_list.h"
#include "data/item.h"
#include "data/item_filter_result.h"
#include "engine/render/camera.h"
#include "engine/render/screen.h"
#include "engine/render/sprite_renderer.h"
#include "environment/camera_tools.h"
#include "fishing/fishing_gui.h"
#include "foundation/resolution_config.h"
#include "foundation/text/kwl.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/bubbles/context_menu_bubble.h"
#include "gui/bubbles/effect_bubbles_manager.h"
#include "gui/bubbles/interaction_bubble.h"
#include "gui/bubbles/multi_answer.h"
#include "gui/bubbles/speech_bubble.h"
#include "gui/bubbles/tooltip.h"
#include "gui/bubbles/widgets_bubble.h"
#include "gui/dialog_gui.h"
#include "gui/hud/corner_talk_gui.h"
#include "gui/hud/drop_collect_gui.h"
#include "gui/hud/flying_object.h"
#include "gui/hud/hud.h"
#include "gui/hud/overhead_gui.h"
#include "gui/hud/relation_gui.h"
#include "gui/hud/tutorial_gui.h"
#include "gui/label_helpers.h"
#include "gui/loading_gui.h"
#include "gui/localized_label.h"
#include "gui/text_windows.h"
#include "gui/widgets.h"
#include "gui/window_parts.h"
#include "input/touch_input_gui.h"
#include "input/vorn_input.h"
#include "map/build_screens.h"
#include "platform/platform_specific.h"
#include "screens/chest_gui.h"
#include "screens/craft_resources_select_gui.h"
#include "screens/crafting/autopsy_gui.h"
#include "screens/crafting/body_storage_gui.h"
#include "screens/crafting/craft_gui.h"
#include "screens/crafting/grave_gui.h"
#include "screens/crafting/mixed_craft_gui.h"
#include "screens/crafting/porter_station_gui.h"
#include "screens/crafting/pray_craft_gui.h"
#include "screens/crafting/resource_based_craft_gui.h"
#include "screens/crafting/resurrection_gui.h"
#include "screens/dungeon_window_gui.h"
#include "screens/equip_to_toolbar_gui.h"
#include "screens/game_gui.h"
#include "screens/inventory_gui.h"
#include "screens/item_count_gui.h"
#include "screens/map_gui.h"
#include "screens/menus/credits_gui.h"
#include "screens/menus/in_game_menu_gui.h"
#include "screens/menus/live_streaming_gui.h"
#include "screens/menus/main_menu_gui.h"
#include "screens/menus/options_menu_gui.h"
#include "screens/menus/rate_us_gui.h"
#include "screens/menus/save_slots_menu_gui.h"
#include "screens/npcs_list_gui.h"
#include "screens/sleep_gui.h"
#include "screens/tech_tree_gui.h"
#include "screens/tech_unlock_dialog_gui.h"
#include "screens/vendor_gui.h"
#include "story/quest_list_gui.h"
#include "world/components_manager.h"
#include "world/interaction_component.h"
#include "world/world_game_object.h"

using engine::Among;
using engine::SceneObject;
using ExtentionTools::SetActive;

TYPE(GUIElements, engine::Component);

// OnEnable fills this only while it is empty, but Init overwrites it. The static functions that
// use it test it first, so they can be called before either has run.
Ref<GUIElements> GUIElements::me;
// True from just before InitWindows until the starting visibility is set, and so also while the
// main menu opens.
engine::PerRun<bool> GUIElements::gui_is_initializing;

namespace {

// Pixel letters are uneven at any other scale than 1, so the large windows shrink only where they don't fit.
float ScaleOfLargeWindows(glm::vec2 room, const ResolutionConfig& config) {
    // The room that a large window needs at scale 1, in the units of the screen widget.
    constexpr glm::vec2 NEEDED(632, 356);
    const glm::vec2 share = room / NEEDED;
    // The smallest value wins, and 1 as a member keeps windows from growing. The configured scale
    // counts only where the height is short. A room of 600 x 356 gives 600 / 632, about 0.95, from
    // the width alone. A room of 640 x 320 gives about 0.90 from the height, but a configured
    // scale of 0.75 would then win.
    return std::min({1.0f, share.x, share.y, share.y < 1 ? config.large_gui_scale : 1});
}

// Filled once in Init and read at each change of resolution; a window that is added later is not
// in it and keeps its own scale.
engine::PerRun<std::vector<Ref<BaseGUI>>> large_windows;  // they shrink where they don't fit

// Whether the smallest screens would cut it. What is stretched over the whole screen follows that by itself.
bool IsLarge(const BaseGUI& window) {
    // The comparison below is strict and one axis is enough: 500 x 200 is large, 480 x 270 is not.
    constexpr glm::vec2 SMALL_SCREEN(480, 270);
    // The anchors are brought up to date first, as the bounds are measured from the rectangles
    // they place.
    engine::GuiRect::UpdateAnchorsBelow(window.object());
    engine::Rect bounds;
    for (const SceneObject* part : window.object().live_children()) {
        const auto* rect = part->GetComponent<engine::GuiRect>();
        // Only the left and right anchors are asked. A part tied to its parent on both sides is
        // left out whatever its height, or a full-width backdrop would make its window count as
        // large.
        if (rect && rect->left_anchor().to_parent && rect->right_anchor().to_parent) continue;
        bounds.Add(engine::GuiRect::BoundsBelow(*part, window.object(), Among::All));
    }
    return glm::any(glm::greaterThan(bounds.size(), SMALL_SCREEN));
}

// Each becomes the first component of exactly its class: many a window is derived from another one.
template <class... Classes>
void Link(const std::vector<engine::Component*>& all, Ref<Classes>&... fields) {
    // The lambda deduces T from each field, so one list of fields serves for any number of
    // classes.
    const auto link = [&]<class T>(Ref<T>& field) {
        // Compares the addresses of the type records, which a derived class does not share with
        // its base. This exact match is also what makes the static_cast below valid.
        const auto found = std::ranges::find(all, &T::Type(), [](const auto* one) { return &one->type(); });
        // With no match the field keeps what it held before.
        if (found != all.end()) field = static_cast<T*>(*found);
    };
    (link(fields), ...);
}

// One after the other. Those that the scene lacks are left out, and one that fails stops no other.
template <class... Classes>
void InitAll(const Ref<Classes>&... windows) {
    const auto init = [](const auto& window) {
        if (window) engine::Guarded(window->object().name(), [&] { window->Init(); });
    };
    (init(windows), ...);
}

template <class... Classes>
bool AnyShown(const Ref<Classes>&... windows) {
    // A field that is empty counts as not shown, and the search ends at the first window that is.
    return ((windows && windows->is_shown()) || ...);
}

void ApplyFixedStates(const SceneObject& root) {
    for (auto* part : root.GetComponentsInChildren<AlwaysActiveOrInactive>(Among::All)) part->UpdateState();
}

// A station that names kinds of products mixes only things of those kinds.
ItemFilterResult FilterForMixing(const ObjectDefinition& station, const ItemPtr& item) {
    // An empty slot, or an item without a definition, is hidden rather than greyed, since it has
    // no kinds to compare.
    if (!item || !item->definition()) return ItemFilterResult::Hide;
    const auto& kinds = station.res_product_types;
    // One common kind is enough. For a station with kinds A and B, an item of B and C is active
    // and an item of C alone is inactive. A station without kinds takes everything that has a
    // definition.
    const bool fits =
        kinds.empty() || std::ranges::find_first_of(kinds, item->definition()->product_types) != kinds.end();
    return fits ? ItemFilterResult::Active : ItemFilterResult::Inactive;
}

// That of its first recipe which has a window of its own.
CraftType KindOfStation(const CraftComponent& station) {
    for (const Def<CraftDefinition>& recipe : station.crafts) {
        // Recipes of these two types are passed over: a station that lists Fixing and then
        // MixedCraft counts as MixedCraft.
        if (recipe->craft_type != CraftType::None && recipe->craft_type != CraftType::Fixing)
            return recipe->craft_type;
    }
    // OpenCraftGUI sends this to its default case, the plain list of recipes.
    return CraftType::None;
}

}  // namespace

// ---- Preparing ----

void GUIElements::OnEnable() {
    // Makes the root reachable before Init; a second instance that is enabled later does not take
    // the place of the first here.
    if (!me) me = this;
    ApplyFixedStates(object());
}

void GUIElements::Init() {
    // Stands before the guard, so each call applies the fixed states again, while the rest runs
    // once.
    ApplyFixedStates(object());
    // The flag is set before the work begins, so a call that comes back here during the
    // preparation returns at once.
    if (std::exchange(_initialized, true)) return;
    me = this;
    ReLinkElements();
    *large_windows = AllBelow<BaseGUI>(object());
    // Measured before InitWindows, and so in the layout that the windows have before their own
    // Init. The list must be ready for the resolution call that follows, which scales what is in
    // it.
    std::erase_if(*large_windows, [](const Ref<BaseGUI>& window) { return !IsLarge(*window); });
    RecalcScreenResolution(-1, -1);
    // Added behind the guard above, so this root subscribes once however often Init is called.
    VornInput::on_input_changed().Add([] {
        BaseGUI::FollowInputMethod();
        // The hint over the thing before the player names a key of the device.
        if (MainGame::game_started && MainGame::me->player)
            MainGame::me->player->components().interaction().RedrawCurrentInteractiveHint();
    });

    gui_is_initializing = true;
    InitWindows();
    UpdateGUISizeSettings();
    // The windows have been through Init by now, which the menu needs before it opens.
    if (MainGame::loaded_from_scene_main && main_menu) main_menu->Open(true);
    // The starting visibility comes after InitWindows, so whatever a window's Init did to these
    // parts is overridden here. The hint panel is the only one of them switched on.
    SetActive(UITextStyles::me, false);
    SetActive(drop_hint_panel, true);
    SetActive(disk_indicator, false);
    SetActive(flying_buff_prefab, false);
    SetActive(buffs_panel, false);
    SetActive(black_background, false);
    gui_is_initializing = false;

    // Needs me, which was set above, and comes last so that the labels of all prepared windows are
    // there.
    UpdateLanguageChangeForAllBaseGUI();
}

void GUIElements::ReLinkElements() {
    // The tree is walked once and the result shared by all fields below; its order decides which
    // component is the first of its class.
    const auto all = object().GetComponentsInChildren<engine::Component>(Among::All);
    Link(all, game_gui, main_menu, ingame_menu, options, live_streaming, saves, tech_tree, inventory,
         npcs_list, map, credits, rate_us_gui, sleep_gui, waiting_gui, dialog, tech_dialog, loading, craft,
         resource_based_craft, pray_craft, body_craft, resource_picker, equip_to_toolbar, vendor, chest,
         item_count, autopsy, grave, body_storage, porter_station, resurrection_gui, builds, build_mode_gui,
         fishing, dungeon_window, pray_report, text_window, cinematic_text, tutorial, hud, touch_gui, buffs,
         buffs_bar, quest_list, overhead, relation, corner_talk, body_arrived_gui, tutorial_arrow,
         disk_indicator, bubble_widgets_container, effect_bubbles, speech_bubble, tooltip_bubble,
         context_menu_bubble, interaction_bubble, multi_answer, drop_res_hint, tech_points_spawner,
         flying_buff_prefab);
    // These two are of one class; the second lies within the crafting window, or is named after its field.
    for (MixedCraftGUI* window : object().GetComponentsInChildren<MixedCraftGUI>(Among::All)) {
        // Relies on craft being linked already by the call above. Without a crafting window, the
        // name alone tells the two apart. If several windows fall on the same side, the last one
        // found stays in the field.
        const bool tabbed = window->object().name() == "mixed_craft_tabbed" ||
                            (craft && window->object().IsBelow(craft->object()));
        (tabbed ? mixed_craft_tabbed : mixed_craft) = window;
    }
}

void GUIElements::InitWindows() {
    // What windows use comes before them.
    InitAll(effect_bubbles, hud, quest_list, tutorial_arrow, drop_res_hint);
    // This one is prepared through Start and not Init, so it cannot be in the lists passed to
    // InitAll.
    if (auto* pick_ups = object().GetComponentInChildren<DropCollectGUI>(Among::All)) pick_ups->Start();
    if (bubble_widgets_container) bubble_widgets_container->InitWidgetsContainer();
    InitAll(tooltip_bubble, context_menu_bubble, interaction_bubble, speech_bubble, multi_answer, relation,
            loading, pray_craft);
    // Reaches windows that have no field as well. It does not leave out those already prepared
    // above, so the Init of a window named there has to bear a second call.
    for (BaseGUI* window : object().GetComponentsInChildren<BaseGUI>(Among::All))
        engine::Guarded(window->object().name(), [&] { window->Init(); });
}

Ref<BaseGUI> GUIElements::FindWindow(const engine::RecordType& type) const {
    for (BaseGUI* window : object().GetComponentsInChildren<BaseGUI>(Among::All)) {
        // Only the exact class matches; asking for a base class does not find a window derived
        // from it. Callers have to test for nullptr, which comes with a line in the log.
        if (&window->type() == &type) return window;
    }
    LogError("There is no window of the class ", type.name);
    return nullptr;
}

// ---- Screen and language ----

void GUIElements::RecalcScreenResolution(int w, int h) {
    // Without this widget nothing below happens: no safe zones are applied and the large windows
    // keep their scale.
    if (!screen_size_widget) return;
    // -1 stands for the present size of the screen, for each side on its own.
    if (w == -1) w = engine::Screen::width();
    if (h == -1) h = engine::Screen::height();
    const ResolutionConfig& config = ResolutionConfig::GetResolutionConfigOrNull(w, h);
    // The anchors are let go before the size is set by hand, so that they do not compete for it.
    screen_size_widget->DetachAnchors();
    // Turns pixels into units of the interface: 1920 x 1080 with a factor of 0.5 becomes 960 x
    // 540.
    screen_size_widget->SetSize(glm::vec2(w, h) * config.ui_camera_size);
    PlatformSpecific::ApplyScreenSafeZones();
    // Reads the size back from the widget after the safe zones are applied, not from w and h. With
    // 960 x 540 left, both shares are about 1.52 and the scale stays 1.
    const float scale = ScaleOfLargeWindows(screen_size_widget->size(), config);
    // The scale is replaced and not multiplied, so repeated calls do not add up, and a larger
    // screen brings the windows back to 1.
    for (const Ref<BaseGUI>& window : *large_windows) window->object().SetLocalScale(glm::vec3(scale));
}

void GUIElements::UpdateGUISizeSettings() {
    if (auto* camera = object().GetComponentInChildren<engine::Camera>()) camera->orthographic_size = 0.5f;
}

void GUIElements::UpdateLanguageChangeForAllBaseGUI() {
    if (!me) return;
    for (LocalizedLabel* label : me->object().GetComponentsInChildren<LocalizedLabel>()) label->Localize();
    // The quest list is drawn again only in a running game.
    if (MainGame::game_started && me->quest_list) me->quest_list->Redraw();
    // Comes after the texts are replaced and the quests redrawn, so labels made by that are
    // covered too.
    KwL::EnsureChildLabelsHasCorrectFont(&me->object(), true);
}

// ---- Stations ----

void GUIElements::OpenCraftGUI(Ref<WorldGameObject> craftery_wgo) {
    const Def<ObjectDefinition> definition = craftery_wgo->obj_def;
    const CraftComponent& station = craftery_wgo->components().craft();
    // A station at work does not open, except one that can take a zombie. The object must exist,
    // as it is used without a test.
    if (station.enabled() && station.is_crafting() && !definition->can_insert_zombie) return;
    // What the object itself is comes before what its recipes are: these four checks win over any
    // recipe type found below.
    if (craftery_wgo->is_body_storage()) return body_storage->Open(craftery_wgo);
    if (craftery_wgo->is_autopsy_table()) return autopsy->Open(craftery_wgo);
    if (definition->HasObjectGroupWithID("pulpit")) return pray_craft->Open(craftery_wgo);
    if (definition->HasObjectGroupWithID("balsamation")) return body_craft->Open(craftery_wgo);
    switch (const CraftType kind = KindOfStation(station)) {
        case CraftType::ResourcesBasedCraft:
        // Three kinds share one window, which learns from the second argument which of them it is
        // to show.
        case CraftType::Survey:
        case CraftType::AlchemyDecompose:
            return resource_based_craft->Open(craftery_wgo, kind);
        case CraftType::MixedCraft:
            if (definition->filter_craft_subtype == CraftSubType::Alchemy)
                return craft->OpenAsAlchemy(craftery_wgo);
            return mixed_craft->Open(
                craftery_wgo, definition->craft_preset, false,
                [definition](const ItemPtr& item, auto&&...) { return FilterForMixing(*definition, item); });
        case CraftType::PrayCraft:
            return pray_craft->Open(craftery_wgo);
        // Also takes stations for which KindOfStation found no kind at all.
        default:
            return craft->OpenCraftList(craftery_wgo);
    }
}

void GUIElements::OpenPorterStationGUI(Ref<WorldGameObject> wgo) { porter_station->Open(wgo); }
void GUIElements::OpenResurrectionGUI(Ref<WorldGameObject> wgo) { resurrection_gui->Open(wgo); }

// ---- What lies over the world ----

void GUIElements::EnableHUD(bool enable) {
    LogInfo("EnableHUD: ", enable);
    // This takes effect at once, but the next Update sets the HUD again. Only hud_enabled lasts,
    // and it shows the HUD only while Update finds the game in play.
    SetActive(hud, enable);
    hud_enabled = enable;
}

void GUIElements::ChangeHUDAlpha(bool show, bool animated) {
    // Fades the panel without switching the object off, so it is independent of EnableHUD: both
    // must allow the HUD for it to be seen.
    if (me && me->hud && me->hud->panel) WidgetTweenExtensions::Fade(*me->hud->panel, show, animated);
}

bool GUIElements::IsWorldAtHand() {
    // With a window on top, its class alone decides: building and fishing leave the world at hand,
    // others do not. Control and fading are not asked then.
    if (const Ref<BaseGUI> top = BaseGUI::active_gui())
        return top->As<BuildModeGUI>() || top->As<FishingGUI>();
    // Without a window, the player must exist and have control, and the camera must not be faded.
    const auto& player = MainGame::me ? MainGame::me->player_char : nullptr;
    return player && player->control_enabled() && !CameraTools::IsFaded();
}

bool GUIElements::IsAnyMassiveWindowOpened() {
    // The prayer window is judged by its object being switched on, so it counts even when is_shown
    // would say no.
    return AnyShown(craft, grave, inventory, resource_based_craft, resource_picker, chest, fishing,
                    build_mode_gui) ||
           (pray_craft && pray_craft->object().active_self());
}

void GUIElements::ShowSavingStatus(bool show) {
    LogInfo("ShowSavingStatus: ", show);
    if (!disk_indicator) return;
    disk_indicator->object().SetActive(show);
    LocalizedLabel::LocalizeAllBelow(disk_indicator->object());
}

// Removes the interaction bubbles; the windows derived from BaseGUI are not closed from here.
void GUIElements::CloseAllInGameWindows() { InteractionBubbleGUI::DestroyAll(); }

void GUIElements::Update() {
    // Who sleeps or waits sees the day pass and his strength return.
    const Ref<BaseGUI> top = BaseGUI::active_gui();
    // Any other window on top, or no running game, hides both the HUD and the buffs.
    const bool plays = MainGame::game_started && (!top || top->As<RestGUI>());
    // Set anew on each frame, so switching the object elsewhere lasts only until the next one; use
    // EnableHUD for a lasting change.
    SetActive(hud, plays && hud_enabled);
    SetActive(buffs_panel, plays && !PlayerHolds::IsHeld());
    MakeRoomForScene();
    if (time_label && time_label->active() && MainGame::me && MainGame::me->save) {
        time_label->SetText(engine::Join("Time: ", MainGame::me->save->cur_time()));
    }
}

// A scene has the screen to itself. A cinematic one even hides to whom the player speaks.
void GUIElements::MakeRoomForScene() {
    const bool is_scene = PlayerHolds::IsHeld();
    const bool is_film = is_scene && PlayerHolds::is_cinematic();
    // Set on each frame, unlike the fades below, which start only at a change.
    for (const Ref<engine::Panel>& panel : {overhead_panel, drop_hint_panel}) SetActive(panel, !is_scene);
    // The exchange stores the new state and compares it with the old one, so a scene of many
    // frames starts one fade at its beginning and one at its end. Without this, the fade would be
    // started again on each frame.
    if (std::exchange(_is_scene, is_scene) != is_scene)
        ChangeHUDAlpha(!is_scene, PlayerHolds::is_cinematic());
    // The state is stored before relation is tested, so it stays right even when there is no such
    // element.
    if (std::exchange(_is_film, is_film) != is_film && relation) relation->ChangeHUDAlpha(!is_film, false);
}

void GUIElements::LateUpdate() {
    // The overhead elements are driven from here, in the late pass, and not from Update above.
    if (overhead) overhead->CustomUpdate();
}
