/*
 * Runs the build mode: it holds the camera over a zone, lets a building float until it is paid for
 * and set down, and marks objects for removal. SetCurrentBuildZone picks the zone and the stock
 * that pays, and the camera and cost checks rest on both. Update then reads the pointer once a
 * frame and hands over to placing or removing, according to _mode. Placing loops through DoPlace
 * and GoOnAfterPlacing while the stock lasts; either mode ends in CancelCurrentMode, which tidies
 * up and returns to the desk. The floating object is shared static state of
 * FloatingWorldGameObject, so just one can be handled at a time.
 */
#include "map/build_mode_logics.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "characters/player_component.h"
#include "crafting/craft_component.h"
#include "crafting/object_craft_definition.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/object_definition.h"
#include "data/inventory.h"
#include "engine/core/time.h"
#include "engine/gui/pointer.h"
#include "engine/input/input.h"
#include "engine/physics/collider.h"
#include "engine/render/camera.h"
#include "engine/render/renderer.h"
#include "engine/resources/resources.h"
#include "environment/camera_tools.h"
#include "foundation/extention_tools.h"
#include "foundation/text/kwl.h"
#include "foundation/text/vector_text.h"
#include "game/game_settings.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "game/vorn_consts.h"
#include "gui/bubbles/effect_bubbles_manager.h"
#include "gui/gui_elements.h"
#include "input/touch_input_gui.h"
#include "input/vorn_input.h"
#include "map/build_grid.h"
#include "map/build_screens.h"
#include "map/floating_world_game_object.h"
#include "map/world_zone.h"
#include "platform/stats.h"
#include "screens/crafting/craft_gui.h"
#include "screens/game_gui.h"
#include "story/quest_system.h"
#include "world/components_manager.h"
#include "world/interaction_component.h"
#include "world/world_game_object.h"

using engine::Input;
using engine::SceneObject;
using Floating = FloatingWorldGameObject;
using BuildType = ObjectCraftDefinition::BuildType;

namespace {

// What the id of a building site ends in.
constexpr const char* SITE = "_place";
// A finger that lifts nearer than this to where it came down has tapped, in pixels.
constexpr float TAP_DISTANCE = 10;
// So near to the edge of the view a building pushes the camera on, at most so far a second.
constexpr float EDGE = 165, EDGE_SPEED = 900;

// Goes through the recipes in order and takes the first that matches both type and product, so a
// second recipe for the same pair is never found here. Without a match the result is empty, and
// callers must test it.
Def<ObjectCraftDefinition> FindRecipe(const std::string& obj_id, BuildType type) {
    for (const Def<ObjectCraftDefinition>& recipe : GameBalance::me()->craft_obj_data) {
        if (recipe->build_type == type && recipe->out_obj == obj_id) return recipe;
    }
    return nullptr;
}

// The player places the finished building, also where a site will stand at first.
std::string PreviewId(const std::string& out_obj) {
    // Turns "well_place" into "well", provided the balance data knows an object "well"; otherwise
    // the id stays as it was. An id without the ending comes out of the replacement unchanged and
    // is returned without a lookup.
    std::string finished = out_obj;
    engine::ReplaceAll(finished, SITE, "");
    return finished != out_obj && GameBalance::me()->GetData<ObjectDefinition>(finished) ? finished : out_obj;
}

// The reverse of PreviewId: for "well" it asks whether "well_place" is defined. It has to be asked
// while the building still carries its finished id, hence before TurnIntoSite.
bool BeginsAsSite(const WorldGameObject& building) {
    return static_cast<bool>(GameBalance::me()->GetDataOrNull<ObjectDefinition>(building.obj_id + SITE));
}

// The colliders are gathered after the replacement, so that those switched on belong to the site
// and not to the finished building it replaces.
void TurnIntoSite(WorldGameObject& building) {
    building.ReplaceWithObject(building.obj_id + SITE, true);
    building.ForceInitOptimizedColliders();
    for (auto* collider : building.object().GetComponentsInChildren<engine::Collider>(engine::Among::All)) {
        collider->SetEnabled(true);
    }
}

// While the first grave is awaited, the player builds one thing and is sent on.
bool IsWaitingForFirstBurial() { return MainGame::me->player->GetParamInt("waiting_for_first_bureal") == 1; }

void HideIfShown(const Ref<BaseGUI>& window) {
    if (window && window->is_shown()) window->Hide();
}

// Unlike HideIfShown this goes through the window's own close handler, so whatever the window does
// when the player closes it happens here too.
void CloseIfShown(const Ref<BaseGUI>& window) {
    if (window && window->is_shown()) window->OnClosePressed();
}

// The rotate button depends on the object that floats now, so for placing this must be called
// after that object has been created. When the controls are hidden, the button's own state is left
// alone.
void ShowTouchControls(bool visible, bool placing) {
    const Ref<TouchInputGUI> controls = GUIElements::me->touch_gui;
    if (!controls) return;
    controls->ChangeBuildControlsVisible(visible, placing);
    if (visible && placing) ExtentionTools::SetActive(controls->button_rotate, Floating::IsObjectRotatable());
}

void RedrawInteractionHint() {
    MainGame::me->player->components().interaction().RedrawCurrentInteractiveHint();
}

// With a gamepad there is no pointer to begin at, and in a large zone the player's feet may be out of sight.
void BeginInMiddleOfView() {
    const engine::Rect view = MainGame::me->world_cam->view();
    if (VornInput::gamepad_active() || !view.Grown(-EDGE).Contains(Floating::cur_floating_pos())) {
        Floating::MoveCurrentFloatingObject(view.center());
    }
}

// Whether the key has gone down; nobody else hears of it.
bool TakeKey(GameKey key) {
    const bool down = VornInput::GetKeyDown(key);
    if (down) VornInput::ClearKeyDown(key);
    return down;
}

bool TakeBackKey() {
    // Both keys are taken before they are combined. Written as one expression, || would skip the
    // second when the first is down, and that press would still be heard elsewhere.
    const bool back = TakeKey(GameKey::Back), right_click = TakeKey(GameKey::RightClick);
    return back || right_click;
}

// Where the middle of the view may be. It is inside out where the view is larger than the zone.
engine::Rect CameraRange(const engine::Rect& zone, glm::vec2 view_size) {
    // For a zone from 0 to 2000 and a view 800 wide the inset is 400 - 96 = 304, so the middle may
    // lie from 304 to 1696; at 304 the view begins at -96. For a zone from 0 to 500 the result is
    // 304 to 196, and GetFitCameraPos has to deal with that.
    const glm::vec2 inset = view_size / 2.0f - BuildModeLogics::OUTER_BORDERS;
    return {zone.min + inset, zone.max - inset};
}

std::string Corners(const engine::Rect& box) { return engine::Join(box.min, " to ", box.max); }

}  // namespace

// ---- The build zone ----

void BuildModeLogics::SetCurrentBuildZone(const std::string& zone_id, const std::string& custom_sub_zone) {
    LogInfo("SetCurrentBuildZone ", zone_id, ", cur = ", _cur_build_zone_id);
    // Choosing the same zone again does nothing at all, so a different custom_sub_zone is not
    // taken up this way.
    if (zone_id == _cur_build_zone_id) return;
    // IsBuilding reads the stored id, so up to the assignment below it speaks of the old zone and
    // after it of the new one. Going straight from one zone to another therefore gives the camera
    // back before it is stored again.
    if (IsBuilding()) {
        WorldZone::MarkZoneAsDirty(_cur_build_zone_id);
        CameraTools::RestoreCameraTargets();
    }
    _cur_build_zone_id = zone_id;
    _multi_inventory = IsBuilding() ? MainGame::me->player->GetMultiInventory({}, zone_id) : nullptr;
    if (IsBuilding()) FocusCameraOnBuildZone(zone_id);
    BuildGrid::ShowBuildGrid(IsBuilding(), false, custom_sub_zone);
}

void BuildModeLogics::FocusCameraOnBuildZone(const std::string& zone_id) {
    // Stored even if the zone is not found, because leaving restores the camera for any id that is
    // not empty, and the two calls must stay paired.
    CameraTools::StoreCameraTargets();
    _cur_build_zone = WorldZone::GetZoneByID(zone_id);
    if (!_cur_build_zone) return;
    _cur_build_zone_bounds = _cur_build_zone->GetBounds();
    const engine::Rect view = MainGame::me->world_cam->view();
    // Measured once on entry; the limits for the camera are reckoned with this size until a zone
    // is focused again.
    _view_size = view.size();
    LogInfo("_cur_build_zone_bounds: ", Corners(_cur_build_zone_bounds), ", cam_bounds: ", Corners(view),
            ", _outer_visible_bounds: ", Corners(CameraRange(_cur_build_zone_bounds, _view_size)));
    // The target is made once and reused for later zones; it serves as a mere position for the
    // camera to follow.
    if (!_zone_camera_tf) {
        _zone_camera_tf = &SceneObject::Create("~build zone camera target", MainGame::me->world_root.get());
        _zone_camera_tf->SetActive(false);
    }
    const glm::vec3 center = _cur_build_zone->center_tf()->position();
    _zone_camera_tf->SetPosition(GetFitCameraPos(center));
    CameraTools::AddToCameraTargets(_zone_camera_tf, true);
    // The grid goes to the true centre of the zone, not to the fitted camera position.
    if (BuildGrid::me()) BuildGrid::me()->MoveBuildGridTo(center);
}

glm::vec3 BuildModeLogics::GetFitCameraPos(glm::vec3 source_pos) const {
    const auto [low, high] = CameraRange(_cur_build_zone_bounds, _view_size);
    // Each axis is fitted by itself, and z passes through. std::clamp demands low <= high, so an
    // inverted range takes its middle instead: 304 to 196 gives 250, the centre of a zone from 0
    // to 500.
    for (const int axis : {0, 1}) {
        source_pos[axis] = low[axis] > high[axis] ? (low[axis] + high[axis]) / 2
                                                  : std::clamp(source_pos[axis], low[axis], high[axis]);
    }
    return source_pos;
}

bool BuildModeLogics::CanBuild(const Def<CraftDefinition>& cd) const {
    // Without a recipe or a build zone the answer is false, and the order of the tests keeps the
    // empty ones from being followed. DoPlace relies on this before it uses _cd and
    // _multi_inventory.
    return cd && _multi_inventory && _multi_inventory->IsEnoughItems(cd->needs);
}

// ---- The pointer ----

void BuildModeLogics::Update() {
    // A question that lies over it has the keys and the pointer.
    if (const Ref<BaseGUI> top = BaseGUI::active_gui(); top && !top->As<BuildModeGUI>()) return;
    // Must come first: movement, the camera and the tap all work on what is read here for this
    // frame.
    ReadPointer();
    if (_mode == Mode::Placing) {
        UpdateWhilePlacing();
    } else if (_mode == Mode::Removing) {
        UpdateWhileRemoving();
    }
}

void BuildModeLogics::ReadPointer() {
    const glm::vec2 before = std::exchange(_mouse_pos, Input::mouse());
    _mouse_dpos = {0, 0};
    if (Input::touches().empty()) {
        // A held button asks for the jump anew every frame, so the building follows the mouse
        // while the button is down.
        if (Input::IsDown(engine::Key::Mouse0)) _can_drag_building = true;
        return;
    }
    const engine::Touch& touch = Input::touches().front();
    // The first frame of a touch merely notes where it began. A drag would otherwise be measured
    // from wherever the pointer was before, and the view would leap.
    if (touch.phase == engine::Touch::Phase::Began) {
        _start_touch = touch.position;
    } else if (touch.phase != engine::Touch::Phase::Ended) {
        // Old minus new, so the view moves against the finger and the ground seems to stick to it:
        // a finger going 10 pixels right gives -10.
        _mouse_dpos = before - _mouse_pos;
    } else if (ExtentionTools::EqualsTo(touch.position, _start_touch, TAP_DISTANCE)) {
        // The exchange stands first so that the flag is used up by this tap in any case. A tap
        // meant for a button must not make the building jump beneath it.
        _can_drag_building =
            !std::exchange(_touch_button_pressed, false) && !HasInteractionWithBuildModeButtons();
    }
}

bool BuildModeLogics::HasInteractionWithBuildModeButtons() const {
    const Ref<TouchInputGUI> controls = GUIElements::me->touch_gui;
    const SceneObject* selected = engine::Pointer::selected();
    return controls && selected &&
           std::ranges::any_of(
               std::array{controls->button_build, controls->button_cancel, controls->button_rotate},
               [&](const auto& button) { return ExtentionTools::ObjectOf(button) == selected; });
}

void BuildModeLogics::ProcessMovement() {
    constexpr std::pair<GameKey, glm::vec2> STEPS[] = {
        {GameKey::Left, {-1, 0}}, {GameKey::Right, {1, 0}}, {GameKey::Up, {0, 1}}, {GameKey::Down, {0, -1}}};
    // The exchange stands left of ||, so the request is used up in both modes and with a gamepad
    // too, and cannot fire in a later frame. While removing, the cursor follows the pointer
    // without any press.
    const bool to_pointer = std::exchange(_can_drag_building, false) || _mode == Mode::Removing;
    if (VornInput::gamepad_active()) {
        for (const auto& [key, step] : STEPS) {
            if (VornInput::GetKeyDown(key)) Floating::MoveCurrentByDir(step);
        }
    } else if (to_pointer) {
        MoveObjectToMouse();
    }
    // Comes after the move, so that the camera answers to the new position in the same frame.
    CheckCameraZone();
}

void BuildModeLogics::MoveObjectToMouse() {
    // The world position is divided by the cell size, so this call passes grid units, with false
    // beside them. The other calls pass world positions and leave that argument out.
    Floating::MoveCurrentFloatingObject(
        MainGame::me->world_cam->ScreenToWorld(_mouse_pos) / VornConsts::GRID_SIZE_VECTOR2, false);
}

// Compares the squared length, so a drag counts from a little over 7 pixels a frame: (5, 5) gives
// 50 and is ignored, (6, 4) gives 52 and counts.
bool BuildModeLogics::MouseWasMoved() const { return glm::dot(_mouse_dpos, _mouse_dpos) > 50; }

void BuildModeLogics::CheckCameraZone() {
    if (!_zone_camera_tf) return;
    const glm::vec2 target = _zone_camera_tf->position();
    glm::vec2 way(0);
    if (MouseWasMoved()) way = GameSettings::current_resolution->world_per_pixel * _mouse_dpos;
    // Without a finger to drag it, the view gives way to what is pushed against its edge.
    if (!VornInput::touch_active() && Floating::IsFloating()) {
        const glm::vec2 away = glm::vec2(Floating::cur_floating_pos()) - target,
                        free = _view_size / 2.0f - EDGE;
        const float most = EDGE_SPEED * engine::Time::unscaled_delta();
        // The first clamp leaves just the part by which the object is beyond the free middle, the
        // second limits the speed. In a view 1920 wide the free half is 960 - 165 = 795; an object
        // 900 from the target is 105 beyond, and at 60 frames a second the view moves 900 / 60 =
        // 15. Within 795 it stays still.
        way = glm::clamp(away - glm::clamp(away, -free, free), -most, most);
    }
    // Fitting the sum keeps any push or drag inside the zone's limits. The z of 0 is a filler,
    // since just x and y are written back.
    _zone_camera_tf->SetXY(GetFitCameraPos({target + way, 0}));
}

bool BuildModeLogics::IsJustEntered() const { return _entered_frame == engine::Time::frame(); }

// ---- Placing ----

void BuildModeLogics::EnterBuildMode() {
    // Clears the mode, so whoever enters sets Placing or Removing after this call and not before
    // it.
    _mode = Mode::None;
    _last_obj_pos.reset();
    _entered_frame = engine::Time::frame();
}

void BuildModeLogics::CraftBuilding(const Def<CraftDefinition>& craft) {
    // The recipe must be an ObjectCraftDefinition, as the result of the cast is used at once.
    const Def<ObjectCraftDefinition> cd = craft.As<const ObjectCraftDefinition>();
    LogInfo("CraftBuilding craft_id = ", cd->id, ", type = ", cd->build_type);
    const GUIElements& gui = *GUIElements::me;
    if (cd->build_type == BuildType::Put) {
        OnBuildCraftSelected(cd);
        CloseIfShown(gui.game_gui);
        GUIElements::me->build_mode_gui->Open();
        RedrawInteractionHint();
        return;
    }
    HideIfShown(gui.build_mode_gui);
    HideIfShown(gui.craft);
    MainGame::me->ExitBuildMode();
    CraftComponent& desk = last_build_desk->components().craft();
    // Replaces the desk's whole list with this one recipe before starting it. This path needs
    // last_build_desk to be set, and it leaves the build zone when done.
    desk.crafts = {cd};
    desk.CraftAsPlayer(cd);
    SetCurrentBuildZone("");
}

void BuildModeLogics::OnBuildCraftSelected(const Def<ObjectCraftDefinition>& cd,
                                           std::optional<glm::vec3> spawn_pos) {
    // Has to precede the assignment of _mode below, because entering resets the mode to None.
    MainGame::me->EnterBuildMode();
    HideIfShown(GUIElements::me->craft);
    LogInfo("OnBuildCraftSelected ", cd->id, ", obj = ", cd->out_obj);
    MainGame::me->save->quests->CheckKeyQuests("build_" + cd->out_obj);
    _mode = Mode::Placing;
    _cd = cd;
    if (!cd->sub_zone_id.empty()) BuildGrid::ShowBuildGrid(true, true, cd->sub_zone_id);

    const Ref<WorldGameObject> building =
        Floating::CreateFloatingWorldObjectById(PreviewId(cd->out_obj))->wobj();
    ShowTouchControls(true, true);
    building->ForceRedrawInSmartDrawer();
    building->RedrawBubble();
    // A position of exactly (0, 0, 0) counts as none given, and the building begins as if the
    // argument had been left out.
    if (spawn_pos && *spawn_pos != glm::vec3(0)) {
        Floating::MoveCurrentFloatingObject(*spawn_pos);
    } else {
        BeginInMiddleOfView();
    }
    RedrawInteractionHint();
}

void BuildModeLogics::UpdateWhilePlacing() {
    // Also when something has taken the building out of the player's hands.
    if (TakeBackKey() || !Floating::IsFloating()) {
        // Noted before cancelling: if a finger is still on the screen, its lifting belongs to this
        // press and must not be read as a tap on the world.
        _touch_button_pressed = !Input::touches().empty();
        return CancelPlacing();
    }
    ProcessMovement();
    // Left is asked first and wins if both keys go down together; the right key is then not taken.
    // The rotation call receives true for a turn to the right.
    const bool left = TakeKey(GameKey::RotateLeft);
    const bool turned = left || TakeKey(GameKey::RotateRight);
    if (turned) {
        Floating::RotateCurrentFloatingObject(!left);
        // A turn leaves the position as it was, so it is forgotten here to make the totems and
        // qualities be drawn again.
        _last_obj_pos.reset();
    }
    ShowEffectsAtNewPlace();
    // The frame test comes first, so that in the frame of entering the key is neither acted on nor
    // taken.
    const bool placed = !IsJustEntered() && TakeKey(GameKey::Interaction);
    if (placed) DoPlace();
    if (placed || turned) _touch_button_pressed = !Input::touches().empty();
    GUIElements::me->build_mode_gui->RedrawPlacing(*Floating::can_be_built && CanBuild(_cd),
                                                   Floating::IsObjectRotatable());
}

void BuildModeLogics::ShowEffectsAtNewPlace() {
    const Floating& floating = *Floating::cur_floating();
    const glm::vec2 position = Floating::cur_floating_pos();
    // An empty optional differs from any position, so the first call after entering or turning
    // always redraws. Afterwards the costly part runs when the building has moved.
    if (std::exchange(_last_obj_pos, position) == position) return;
    if (BuildGrid::me()) BuildGrid::me()->RedrawTotemRadius(floating.wobj(), floating.center_offsest, true);
    if (!_cur_build_zone) return;
    _cur_build_zone->RecalculateTotems();
    _cur_build_zone->RedrawQualities(true);
}

void BuildModeLogics::DoPlace() {
    LogInfo("DoPlace");
    if (!Floating::IsFloating()) return;
    // Somebody may have walked onto the place since the building last moved.
    const glm::vec2 place = Floating::cur_floating_pos();
    // Moving it to where it already is makes the place be tested afresh before can_be_built is
    // read. The position is kept in a local because the building stops floating before
    // GoOnAfterPlacing needs it.
    Floating::MoveCurrentFloatingObject(place);
    if (!*Floating::can_be_built) return LogInfo("can't build - place is busy");
    if (!CanBuild(_cd)) return LogInfo("Not enough");
    const Ref<WorldGameObject> building = Floating::cur_floating()->wobj();
    // A site takes the player's strength later, stroke by stroke.
    const bool begins_as_site = BeginsAsSite(*building);
    const float energy = begins_as_site ? 0 : _cd->energy.EvaluateFloat(last_build_desk);
    PlayerComponent& player = *MainGame::me->player_component();
    // Everything that can refuse comes before anything is spent: energy is checked first, then the
    // items are taken, and the energy goes last. A refusal for want of strength thus costs no
    // materials.
    if (!player.CheckEnergy(energy)) {
        // Told at the building, since he may be out of sight.
        return EffectBubblesManager::ShowImmediately(building->bubble_pos(),
                                                     KwL::L("not_enough_something", "(en)"),
                                                     EffectBubblesManager::BubbleColor::Energy);
    }
    if (!_multi_inventory->RemoveItems(_cd->needs)) return LogInfo("Not enough");
    player.TrySpendEnergy(energy);
    Stats::DesignEvent("Build:" + _cd->out_obj);

    // Called with true, unlike in CancelCurrentMode, since here the building is to remain in the
    // world. The reference taken above carries it through the steps that follow.
    Floating::StopCurrentFloating(true);
    if (begins_as_site) TurnIntoSite(*building);
    building->just_built = true;
    building->Redraw();
    if (_cur_build_zone) _cur_build_zone->Recalculate();
    MainGame::me->save->quests->CheckKeyQuests("placed_" + _cd->out_obj);
    GoOnAfterPlacing(place);
}

void BuildModeLogics::GoOnAfterPlacing(glm::vec2 placed_at) {
    // Asked again because the payment has shrunk the stock. With 10 planks and a price of 4, the
    // first placing leaves 6 and another building floats; the second leaves 2 and the player
    // returns to the menu.
    if (CanBuild(_cd) && !IsWaitingForFirstBurial()) {
        CraftBuilding(_cd);
        // A finger is on the button now, and the next building has no business there.
        if (VornInput::gamepad_active() || VornInput::touch_active()) {
            Floating::MoveCurrentFloatingObject(placed_at);
        } else {
            MoveObjectToMouse();
        }
        // In red over what was just placed, it would look as if that had failed.
        if (!*Floating::can_be_built) Floating::HideUntilMoved();
    } else {
        LogInfo("Not enough res for the next building");
        CancelPlacing();
    }
    // While the burial is awaited, the branch above has gone through CancelPlacing, which asks for
    // the desk's menu again; closing the craft window sends the player on.
    if (IsWaitingForFirstBurial()) {
        CloseIfShown(GUIElements::me->craft);
    } else {
        BuildGrid::ReshowBuildGrid();
    }
}

// ---- Removing ----

void BuildModeLogics::EnterRemoveMode() {
    // Runs before the mode is set, since it resets it, and notes the frame so that the press which
    // led here removes nothing.
    EnterBuildMode();
    _mode = Mode::Removing;
    // The cursor is itself a floating object, so movement and the camera's edge push work as they
    // do for a building.
    Floating::CreateFloatingWorldObjectById("_cursor");
    ShowTouchControls(true, false);
    BeginInMiddleOfView();
    // The list must be empty before ShowRemovableObjects fills it again for the present zone.
    RemoveMarksFromAllWGOs();
    GUIElements::me->build_mode_gui->Open();
    const Ref<WorldZone> zone = WorldZone::GetZoneByID(_cur_build_zone_id);
    if (!zone) return LogError("WorldZone is null");
    ShowRemovableObjects(*zone);
    BuildGrid::ShowBuildGrid(true, true);
}

void BuildModeLogics::ShowRemovableObjects(WorldZone& zone) {
    const Ref<SceneObject> root = MainGame::me->world_root;
    // The group is made once for each zone and kept by it. CancelRemoving disables its sorting,
    // which is why it is enabled again below on every entry.
    if (!zone.can_be_removed_group) {
        zone.can_be_removed_group = &SceneObject::Create("can be removed group", root.get());
        zone.can_be_removed_group->AddComponent<engine::SortingGroup>().sorting_layer =
            engine::SortingLayer::Named("over everything");
    }
    _cur_remove_group = zone.can_be_removed_group;
    _cur_remove_group->GetOrAddComponent<engine::SortingGroup>().SetEnabled(true);
    for (const Ref<WorldGameObject>& wgo : WorldZone::Objects(zone.GetZoneWGOs())) {
        if (!wgo || wgo->is_removed() || !wgo->has_removal_craft()) continue;
        wgo->MarkObjectAsCanBeRemoved(_cur_remove_group);
        _wgos_with_marks.push_back(wgo);
    }

    // One copy serves all zones and is moved to the current one. If there is no template to copy,
    // marking still works, just without it.
    if (!_remove_grey_spr)
        _remove_grey_spr =
            ExtentionTools::Copy(Ref<SceneObject>(engine::Resources::LoadTemplate("remove_grey_spr")), root);
    if (!_remove_grey_spr) return;
    _remove_grey_spr->SetPosition(zone.object().position());
    _remove_grey_spr->SetActive(true);
}

void BuildModeLogics::UpdateWhileRemoving() {
    if (TakeBackKey()) return CancelRemoving();
    ProcessMovement();
    const bool pressed =
        VornInput::GetKeyDown(VornInput::gamepad_active() ? GameKey::Interaction : GameKey::LeftClick) ||
        Input::WentDown(engine::Key::Mouse0);
    if (pressed && !IsJustEntered() && !HasInteractionWithBuildModeButtons()) DoRemove();
    // Looked up after DoRemove, as the object may have gone in this very frame; with nothing under
    // the cursor both answers are false.
    const Ref<WorldGameObject> wgo = Floating::GetWGOUnderFloatingCursor();
    GUIElements::me->build_mode_gui->RedrawRemoving(wgo && wgo->is_removing(),
                                                    wgo && wgo->has_removal_craft());
}

void BuildModeLogics::DoRemove() {
    const Ref<WorldGameObject> wgo = Floating::GetWGOUnderFloatingCursor();
    if (!wgo) return LogInfo("No object under cursor");
    wgo->MarkForRemoval();
    // A building site goes at once.
    if (wgo->is_removed()) BuildGrid::ReshowBuildGrid();
}

void BuildModeLogics::RemoveMarksFromAllWGOs() {
    // The list is emptied before the loop runs. Objects already chosen for removal keep their
    // mark, because they still wait to be pulled down.
    for (const Ref<WorldGameObject>& wgo : std::exchange(_wgos_with_marks, {})) {
        if (wgo && !wgo->is_removing()) wgo->RemoveMark();
    }
}

void BuildModeLogics::ProcessRemovingCraft(Ref<WorldGameObject> wgo, float delta_time) {
    const Def<CraftDefinition> recipe = GetObjectRemoveCraftDefinition(wgo->obj_id);
    if (!recipe) return LogInfo("no remove craft found");
    CraftComponent& craft = wgo->components().craft();
    // The recipe joins the object's list once, however many strokes follow, and work starts if
    // none is running. If it cannot start, the stroke ends here.
    if (!craft.is_crafting()) {
        if (std::ranges::find(craft.crafts, recipe) == craft.crafts.end()) craft.crafts.push_back(recipe);
        if (!craft.Craft(recipe)) return;
    }
    // The end of other work that it was busy with is not its own end.
    const bool removing = !craft.is_crafting() || craft.current_craft()->id == recipe->id;
    // Whether this is the removal was settled above, because the last stroke ends the craft and
    // its recipe could then not be asked for. If the removal ran before the stroke and nothing
    // runs after it, the object is taken away; if other work ended, it stays.
    craft.DoAction(MainGame::me->player, delta_time);
    if (removing && wgo && !wgo->is_removed() && !wgo->components().craft().is_crafting())
        wgo->ProcessRemove();
}

// ---- Back to the menu ----

void BuildModeLogics::CancelPlacing() {
    LogInfo("CancelPlacing, cur mode = ", _mode);
    // Does nothing in another mode, so it may be called without asking first; CancelRemoving keeps
    // the same rule.
    if (_mode == Mode::Placing) CancelCurrentMode();
}

void BuildModeLogics::CancelRemoving() {
    LogInfo("CancelRemoving, cur mode = ", _mode);
    if (_mode != Mode::Removing) return;
    ExtentionTools::Deactivate(_remove_grey_spr);
    // The group has to be dealt with before the common clean-up, which knows only the objects in
    // _wgos_with_marks.
    if (_cur_remove_group) {
        _cur_remove_group->GetOrAddComponent<engine::SortingGroup>().SetEnabled(false);
        for (auto* wgo : _cur_remove_group->GetComponentsInChildren<WorldGameObject>(engine::Among::All)) {
            wgo->CancelCanBeRemoved();
        }
    }
    CancelCurrentMode();
}

void BuildModeLogics::CancelCurrentMode() {
    _mode = Mode::None;
    // Without the argument that DoPlace passes, the floating building or cursor is not kept.
    Floating::StopCurrentFloating();
    RemoveMarksFromAllWGOs();
    ShowTouchControls(false, true);
    // The zone is still chosen at this point, so the grid stays on for the menu; it goes when the
    // zone is left.
    BuildGrid::ShowBuildGrid(IsBuilding());
    if (BuildGrid::me()) BuildGrid::me()->ClearPreviousTotemRadius(true);
    if (_cur_build_zone) {
        _cur_build_zone->RecalculateTotems();
        _cur_build_zone->RedrawQualities(false);
    }
    // Build mode is left before the desk's menu opens, so that the menu does not come up inside
    // it.
    MainGame::me->ExitBuildMode();
    HideIfShown(GUIElements::me->build_mode_gui);
    if (last_build_desk && !last_build_desk->is_removed()) {
        MainGame::me->OpenBuildObjectGUI(last_build_desk);
    } else {
        // Without a desk there is no menu whose closing would let the player go.
        SetCurrentBuildZone("");
    }
}

Def<ObjectCraftDefinition> BuildModeLogics::GetObjectPutCraftDefinition(const std::string& obj_id) {
    return FindRecipe(obj_id, BuildType::Put);
}

Def<ObjectCraftDefinition> BuildModeLogics::GetObjectRemoveCraftDefinition(const std::string& obj_id) {
    // May be empty: ProcessRemovingCraft then does nothing to the object.
    return FindRecipe(obj_id, BuildType::Remove);
}
