/*
 * Takes a world object from its creation through changes of kind to its end. Start looks up the
 * definition for `obj_id`, starts the components and enters the object in the world map, and
 * OnDestroy takes it out again. SetObject gives a living object another id and brings definition,
 * looks, chunk and components into line; resets and loading from a save go through it too. The
 * components manager, drawers and similar helpers are made or found when first asked for, so the
 * order of first calls matters little.
 */
#include "world/world_game_object.h"

#include "characters/skin_changer.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/object_definition.h"
#include "data/item.h"
#include "engine/graphs/graph_owner.h"
#include "engine/render/camera.h"
#include "engine/scene/scene.h"
#include "environment/dynamic_lights.h"
#include "foundation/smart_pooler.h"
#include "game/custom_update_manager.h"
#include "game/main_game.h"
#include "game/saves/save_game_fixer.h"
#include "game/saves/serializable_wgo.h"
#include "gui/bubbles/interaction_bubble.h"
#include "map/chunk_manager.h"
#include "map/chunked_game_object.h"
#include "map/world_map.h"
#include "world/components_manager.h"
#include "world/dock_point.h"
#include "world/interaction_component.h"
#include "world/look/custom_drawers.h"
#include "world/look/round_and_sort_component.h"
#include "world/world_object_part.h"

using engine::Among;

TYPE(WorldGameObject::SerializableEvents);
TYPE(WorldGameObject, engine::Component);
TYPE(CharacterGameObject, WorldGameObject);
TYPE(DeadBodyGameObject, CharacterGameObject);
METHODS(WorldGameObject, AnimationEventAction, FailAnimationEventAction);

WorldGameObject::WorldGameObject() = default;
WorldGameObject::WorldGameObject(const WorldGameObject& other) = default;
WorldGameObject::~WorldGameObject() = default;

// ---- What is made or found on first use ----

ComponentsManager& WorldGameObject::components() {
    // The manager is stored before Link runs. A call to components() from inside Link then finds
    // it, where otherwise it would start building a second one.
    if (!*_components_manager) {
        *_components_manager = Shared<ComponentsManager>::Make(*this);
        (*_components_manager)->Link();
    }
    return **_components_manager;
}

// The next call to components() builds the manager anew, so references to the old one must not be
// kept across this.
void WorldGameObject::ForceDeinitComponents() { *_components_manager = nullptr; }

void WorldGameObject::set_is_player(bool value) {
    // A manager built for the other role is thrown away, but only on a real change: setting the
    // same value again keeps the components and their state.
    if (std::exchange(_is_player, value) != value) ForceDeinitComponents();
}

CustomDrawers& WorldGameObject::custom_drawers() {
    if (!*_custom_drawers) *_custom_drawers = Shared<CustomDrawers>::Make(*this);
    return **_custom_drawers;
}

RoundAndSortComponent& WorldGameObject::round_and_sort() {
    if (!_round_and_sort) _round_and_sort = &object().GetOrAddComponent<RoundAndSortComponent>();
    return *_round_and_sort;
}

ChunkedGameObject* WorldGameObject::chunk() {
    // Null when the object has no such component, which is why callers test it. A miss isn't
    // remembered, so a component added later is still found.
    if (!_chunk) _chunk = object().GetComponent<ChunkedGameObject>();
    return _chunk.get();
}

Ref<WorldObjectPart> WorldGameObject::GetWOP() {
    if (!wop) wop = object().GetComponentInChildren<WorldObjectPart>(Among::Shown);
    return wop;
}

Ref<engine::Camera> WorldGameObject::cam() {
    if (!_cam) _cam = engine::Camera::main();
    return _cam;
}

std::string WorldGameObject::ToString() const {
    return engine::Join("[WGO name=", object().name(), " obj_id=", obj_id, " instance_id=", object().id(),
                        "]");
}

void WorldGameObject::RefindContentParent() {
    // The first child is taken as the holder of the content, unless it is itself a
    // WorldObjectPart. In that case, or without children, the object is its own holder and its
    // offset is zero.
    const auto children = object().live_children();
    engine::SceneObject* holder =
        children.empty() || children[0]->GetComponent<WorldObjectPart>() ? &object() : children[0];
    // Once it is known, its place is that of the last rounding to pixels.
    if (content_tf == holder) return;
    content_tf = holder;
    _content_local_pos = holder == &object() ? glm::vec3(0) : holder->local_position();
}

// ---- Becoming something ----

void WorldGameObject::InitNewObject(bool at_obj_start) {
    if (!_is_player) _data->SetItemID(obj_id);
    if (obj_id.empty()) return;
    ResetDocks(false);
    obj_def = GameBalance::me()->GetDataOrNull<ObjectDefinition>(obj_id);
    if (!obj_def) return LogError("null object definition for [", obj_id, "]");
    // Start passes true because it starts the components itself right after this; on a later
    // change of kind the running set has to be adapted here.
    if (!at_obj_start) components().UpdateComponentsSet();
    _data->SetInventorySize(obj_def->inventory_size);
}

// The id "0" is an order to destroy the object. The chunk entry is taken out before the change and
// put back after it, so that the chunk manager doesn't keep an entry made for the old kind.
void WorldGameObject::SetObject(const std::string& id) {
    if (id == "0") return DestroyMe();
    obj_id = id;
    // The remembered answer belonged to the old id and has to be worked out again.
    _has_removal_craft.reset();
    if (chunk()) ChunkManager::OnDestroyObject(chunk());
    InitNewObject(false);
    if (!obj_def) return;
    Redraw();
    round_and_sort().OnChangedSprite();
    // Only names that contain "wgo" are replaced, so an object named otherwise keeps its name.
    // Loading names objects "[wgo] " plus the id, and so a loaded one is renamed at its next
    // change.
    if (!obj_id.empty() && object().name().find("wgo") != std::string::npos) object().SetName(obj_id);
    if (chunk()) {
        ChunkManager::OnAddNewObject(chunk());
        chunk()->ForceRecalculateChunk();
    }

    // Without a game or a player the remaining steps are left out, as the interaction hint below
    // needs the player.
    if (obj_id.empty() || !MainGame::me || !MainGame::me->player) return;
    InteractionComponent& reach = MainGame::me->player->components().interaction();
    // The player may be standing in front of the object, and the hint shown would still be that of
    // the old kind.
    if (reach.nearest() == this) reach.UpdateNearestHint();
    components().PreStartComponents();
    WorldMap::OnAddNewWGO(this);
    CheckNeededAttachedScript();
}

void WorldGameObject::ResetObject() {
    if (_is_player) return LogError("cant reset player");
    if (obj_id.empty()) return LogError("null or empty obj_id");
    // A copy is passed so that the id SetObject reads isn't the very field it writes.
    SetObject(std::string(obj_id));
}

void WorldGameObject::ResetAllObjects() {
    // The player, if among those found, is refused by ResetObject with a logged error, and the
    // loop goes on.
    for (WorldGameObject* wgo : engine::Scenes::FindComponents<WorldGameObject>()) wgo->ResetObject();
}

void WorldGameObject::ResetMobs() {
    for (WorldGameObject* wgo : engine::Scenes::FindComponents<WorldGameObject>()) {
        if (wgo->obj_def && wgo->obj_def->IsMob()) wgo->ResetObject();
    }
}

void WorldGameObject::OnJustSpawned() {
    // May run before Start has looked the definition up, so it is fetched here when still absent.
    if (!obj_def) obj_def = GameBalance::me()->GetDataOrNull<ObjectDefinition>(obj_id);
    if (!obj_def) return LogError("obj_def is null for id = ", obj_id);
    components().InitAllComponents();
    CheckNeededAttachedScript();
    RecalculateZoneBelonging();
    _cached_pos = object().position();
}

void WorldGameObject::InitAllWorldWGOs() {
    // The list is taken once, so objects that get added during the loop aren't visited by it.
    const auto all = MainGame::me->world_root->GetComponentsInChildren<WorldGameObject>(Among::All);
    LogInfo("InitAllWorldWGOs, count = ", all.size());
    for (WorldGameObject* wgo : all) engine::Guarded(wgo->object().name(), [&] { wgo->OnJustSpawned(); });
}

Ref<WorldGameObject> WorldGameObject::InstantiateWGOPrefab() {
    return SmartPooler::CreateObject<WorldGameObject>();
}

void WorldGameObject::RestoreFromSerializedObject(const SerializableWGO& o, bool change_hierarchy) {
    if (o.obj_id.empty()) return LogError("Can't deserialize WGO with an empty id.");
    if (change_hierarchy) object().SetParent(MainGame::me->world_root.get());
    // The saved state is applied in two halves around SetObject. The second half must come after
    // it, because SetObject sets the bag size and components from the definition and would
    // overwrite what was restored earlier. The name is set later for the same reason.
    o.ToWGO(*this);
    SetObject(o.obj_id);
    o.ToWGOAfterSetID(*this);
    if (chunk()) chunk()->OnJustSpawnedWGO();
    round_and_sort().DoUpdateStuff();
    object().SetName("[wgo] " + obj_id);
    SaveGameFixer::UnstuckWGO(*this);
}

// ---- Dock points ----

const std::vector<Ref<DockPoint>>& WorldGameObject::RefindDockPoints() {
    _dock_points.clear();
    if (!wop) return _dock_points;
    for (DockPoint* point : wop->object().GetComponentsInChildren<DockPoint>(Among::All))
        _dock_points.emplace_back(point);
    return _dock_points;
}

void WorldGameObject::InitDockPoints() {
    // The loop walks the member list directly, so StartDocks must not cause the list to be
    // rebuilt.
    for (const Ref<DockPoint>& point : RefindDockPoints()) point->StartDocks(this);
}

void WorldGameObject::ResetDocks(bool shouldnt_be_used) {
    // Walks a copy, so a Reset that leads to a new search doesn't pull the list away from under
    // the loop. Points that have gone are logged and skipped.
    for (const Ref<DockPoint>& point : std::vector(_dock_points)) {
        if (point) {
            point->Reset(shouldnt_be_used);
        } else {
            LogError("Dock point is null at: ", object().name());
        }
    }
}

// ---- What the engine calls ----

void WorldGameObject::Awake() {
    _was_ever_active = true;
    DynamicLights::SearchForLightsInNewObject(object());
}

// Custom updates reach the object only between this and OnDisable; the two calls must stay a pair.
void WorldGameObject::OnEnable() { CustomUpdateManager::wgos->Add(this); }

void WorldGameObject::OnDisable() { CustomUpdateManager::wgos->Remove(this); }

void WorldGameObject::Start() {
    // An object can be removed before its first Start, and then must not enter the world map any
    // more.
    if (is_removed()) return;
    RefindContentParent();
    InitNewObject(true);
    components().StartComponents();
    // Called for its side effect: the component is created now if the object lacks it.
    round_and_sort();
    InitDockPoints();
    UpdateTransparentParts();
    custom_drawers().OnObjectRedraw(true);
    // GetWOP fills `wop` as it searches, which is why `wop` can be read on the right of the
    // condition.
    if (GetWOP() && !wop->skin_id.empty()) ApplyCurrentSkin();
    WorldMap::OnAddNewWGO(this);
}

void WorldGameObject::PreDisable() {
    if (!obj_def || !obj_def->IsMob()) return;
    for (auto* owner : object().GetComponentsInChildren<engine::GraphOwner>()) owner->StopGraph();
}

void WorldGameObject::OnDestroy() {
    // The flag makes a second call harmless, so lights, bubble and map entry are taken back once.
    // They answer to the light search in Awake and the entry made in Start.
    if (std::exchange(_ondestroy_was_called, true)) return;
    _life->Leave();
    DynamicLights::SearchForLightsInDestroyedObject(object());
    InteractionBubbleGUI::RemoveBubble(unique_id, false);
    WorldMap::OnDestroyWGO(this);
}
