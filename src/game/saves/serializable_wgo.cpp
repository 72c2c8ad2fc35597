/*
 * Copies the state of a world object into a plain record and puts it back into a fresh object.
 * Going back takes two steps, in this order: ToWGO sets the place, the ids, the inventory and the
 * states of the components, and ToWGOAfterSetID adds what needs the object's look, such as skin
 * and animator. The second step relies on obj_def, which the first one sets. A scale beyond the
 * limit makes OnSmartPostDeserialize throw.
 */
#include "game/saves/serializable_wgo.h"

#include <cmath>
#include <stdexcept>

#include "characters/base_character_component.h"
#include "characters/character_idle.h"
#include "characters/porter_station.h"
#include "crafting/craft_component.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/object_definition.h"
#include "data/item.h"
#include "engine/core/json.h"
#include "foundation/extention_tools.h"
#include "foundation/unique_id.h"
#include "map/chunked_game_object.h"
#include "map/gd_point.h"
#include "map/world_map.h"
#include "world/components_manager.h"
#include "world/look/animator_sync.h"
#include "world/look/round_and_sort_component.h"
#include "world/world_object_part.h"

TYPE(SerializableWGO);
TYPE(SerializableWGO::SerializableCraft);
TYPE(SerializableWGO::SerializebleMovementComponent);
TYPE(SerializableWGO::SerializableChunk);
TYPE(SerializableWGO::SerializableCharacterIdle);
TYPE(SerializableWGO::SerializeblePorterStation);
TYPE(CraftQueueItem);
TYPE(MultiqualityCraftResult);

namespace {

// Adds the component when there is none, so even saving can change the object. Both directions go
// through here and never have to deal with a missing chunk.
ChunkedGameObject& ChunkOf(const WorldGameObject& wgo) {
    auto* found = wgo.object().GetComponentInChildren<ChunkedGameObject>(engine::Among::All);
    return found ? *found : wgo.object().AddComponent<ChunkedGameObject>();
}

// Down is how everybody starts.
void FaceAsAnimatorSays(BaseCharacterComponent& character, const SerializableAnimatorParameters& state) {
    // Left stands twice, as 180 and -180 are the same way. An angle that isn't listed, such as
    // -90, leaves the direction as it was.
    constexpr std::pair<float, glm::vec2> WAYS[] = {
        {90, {0, 1}}, {180, {-1, 0}}, {-180, {-1, 0}}, {0, {1, 0}}};
    if (!state.HasParameter(BaseCharacterComponent::DIRECTION_ANGLE)) return;
    for (const auto& [angle, way] : WAYS) {
        if (ExtentionTools::EqualsTo(state.GetParameterFloat(BaseCharacterComponent::DIRECTION_ANGLE),
                                     angle)) {
            character.direction = way;
        }
    }
}

}  // namespace

SerializableWGO SerializableWGO::FromWGO(WorldGameObject& wgo) {
    const engine::SceneObject& object = wgo.object();
    if (wgo.obj_id.empty()) LogError("WGO with an empty ID found, name = ", object.name());
    BaseCharacterComponent& character = wgo.components().character();
    // item_data isn't set here, and while it is empty ToWGO takes item from the record.
    SerializableWGO record{
        .position = object.position(),
        .obj_id = wgo.obj_id,
        .rotation = object.local_rotation(),
        .scale = object.local_scale(),
        .custom_tag = wgo.custom_tag,
        .item = wgo.data(),
        .variation = wgo.variation,
        .variation_2 = wgo.variation_2,
        .auto_craft_time_spent = wgo.auto_craft_time_spent,
        .craft = wgo.components().craft().GetSerializedCraftComponent(),
        .movement_component = character.GetSerializedMovementComponent(),
        .unique_id = wgo.unique_id,
        .linked_worker_unique_id = wgo.linked_worker_unique_id,
        .worker_unique_id = wgo.worker_unique_id,
        .chunk = ChunkOf(wgo).SerializeChunk(),
        .interaction_events = ExtentionTools::JoinToString(wgo.custom_interaction_events),
        .cur_gd_point = wgo.cur_gd_point,
        .cur_zone = wgo.cur_zone,
        .last_opened_tab = wgo.last_opened_tab,
        .idle_serialized = character.idle_used,
    };
    wgo.AdditionalSerialize(record);
    if (const auto part = wgo.GetWOP()) record.wop_skin_id = part->skin_id;
    if (const auto point = wgo.GetParentGDPoint()) record.parent_gd_point = point->gd_tag;
    if (const auto* sorter = object.GetComponent<RoundAndSortComponent>()) {
        record.floor_line = sorter->floor_line;
        record.fine_tune_z = sorter->fine_tune_z;
    }
    // The same flag decides in ToWGO whether idle is read, so a default idle doesn't overwrite
    // what the character has.
    if (record.idle_serialized) record.idle = character.idle()->Serialize();
    if (wgo.obj_def && wgo.obj_def->IsPorterStation())
        record.porter_station = wgo.porter_station()->Serialize();
    if (wgo.obj_def && wgo.obj_def->IsNPC())
        record.anim_state_json = wgo.components().animator().stored_state.ToJson();
    return record;
}

void SerializableWGO::OnSmartPostDeserialize() const {
    constexpr float LARGEST = 100;
    // The sign doesn't count, so mirrored objects pass: -100 is accepted, -100.5 throws.
    for (const float part : {scale.x, scale.y, scale.z}) {
        if (std::abs(part) > LARGEST) throw std::runtime_error(engine::Join(obj_id, " can't be that large"));
    }
}

void SerializableWGO::ToWGO(WorldGameObject& wgo) const {
    engine::SceneObject& object = wgo.object();
    object.SetPosition(position);
    object.SetLocalRotation(rotation);
    object.SetLocalScale(scale);
    wgo.RefreshPositionCache();
    wgo.round_and_sort().floor_line = floor_line;
    wgo.round_and_sort().fine_tune_z = fine_tune_z;

    UniqueID::RaiseTo(unique_id);
    wgo.unique_id = unique_id;
    wgo.linked_worker_unique_id = linked_worker_unique_id;
    wgo.worker_unique_id = worker_unique_id;
    wgo.custom_tag = custom_tag;
    wgo.obj_id = obj_id;
    wgo.obj_def = GameBalance::me()->GetData<ObjectDefinition>(obj_id);

    // JSON wins over item: when item_data has text, a fresh item is filled from it and item is
    // ignored. With neither, the object gets a new, unfilled item instead of a null one.
    const ItemPtr state = item && item_data.empty() ? item : ItemPtr::Make();
    if (!item_data.empty()) engine::FromJson(item_data, *state, "the item of " + obj_id);
    wgo.RestoreSavedInventory(state);
    // An event whose name holds a comma would come back as two.
    wgo.custom_interaction_events = engine::SplitNonEmpty(interaction_events, ',');
    wgo.variation = variation;
    wgo.variation_2 = variation_2;
    wgo.auto_craft_time_spent = auto_craft_time_spent;
    wgo.cur_gd_point = cur_gd_point;
    wgo.cur_zone = cur_zone;
    wgo.last_opened_tab = last_opened_tab;

    ComponentsManager& components = wgo.components();
    // Comes before the saved states are put in, so that initialising can't undo them.
    components.InitAllComponents();
    ChunkOf(wgo).DeserializeChunk(*this);
    components.character().DeserializeMovementComponent(movement_component);
    components.craft().DeserializeCraftComponent(craft);
    wgo.AdditionalDeserialize(*this);
    if (idle_serialized) components.character().DeserializeIdle(idle);

    // Whatever is added below runs only for objects with a parent point.
    if (parent_gd_point.empty()) return;
    const Ref<GDPoint> point = WorldMap::GetGDPointByGDTag(parent_gd_point, true, false);
    if (!point) return LogError("Couldn't find GD point with tag = ", parent_gd_point);
    object.SetParent(&point->object(), engine::Keep::WorldPlace);
    // Keeping the world place may adapt the local scale to the parent: under a parent of scale 2,
    // a 1 would turn into 0.5. The record's scale is local, so it is set once more.
    object.SetLocalScale(scale);
}

void SerializableWGO::ToWGOAfterSetID(WorldGameObject& wgo) const {
    // Only now does it have a look to dress.
    if (wgo.GetWOP() && !wop_skin_id.empty() && wop_skin_id != wgo.wop->skin_id) wgo.ApplySkin(wop_skin_id);
    if (!anim_state_json.empty()) {
        CustomNetworkAnimatorSync& animator = wgo.components().animator();
        animator.DeserializeFromSavedState(anim_state_json);
        // The direction is read from stored_state, so the animator has to be restored first. The
        // character is told last, when its direction is already set.
        FaceAsAnimatorSays(wgo.components().character(), animator.stored_state);
        wgo.components().character().OnAnimatorRestored();
    }
    if (wgo.obj_def && wgo.obj_def->IsPorterStation()) wgo.porter_station()->Deserialize(porter_station);
}
