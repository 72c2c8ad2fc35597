#pragma once

#include <cstdint>
#include <glm/ext/quaternion_float.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <string>
#include <vector>

#include "characters/character_states.h"
#include "crafting/craft_queue_item.h"
#include "crafting/multiquality_craft_result.h"
#include "world/world_game_object.h"

// Everything that a save keeps of a world object. All else follows from its definition. The order and the
// names of the fields are the save format.
struct SerializableWGO {
    // What its station was making.
    struct SerializableCraft {
        bool available = false;
        bool is_crafting = false;
        std::string cur_craft_id;
        std::string cur_item_id;
        float cur_item_dur = 0;
        std::string dur_item_id;
        float dur_item_dur = 0;
        std::string multiquality_item_id;
        MultiqualityCraftResult multiquality_craft_result;
        int craft_amount = 0;
        std::string last_craft_id;
        std::string last_craft_id_2;
        int cur_last_craft_slot = 0;
        std::vector<CraftQueueItem> queue;
        std::vector<ItemPtr> cur_craft_items_used;
        FIELDS(SerializableCraft, available, is_crafting, cur_craft_id, cur_item_id, cur_item_dur,
               dur_item_id, dur_item_dur, multiquality_item_id, multiquality_craft_result, craft_amount,
               last_craft_id, last_craft_id_2, cur_last_craft_slot, queue, cur_craft_items_used)
    };

    // Where it was going.
    struct SerializebleMovementComponent {
        bool avaliable = false;
        std::string cur_astar_path;  // a list of points as JSON
        int path_waypoint = 0;
        MovementState state{};
        std::string event_on_complete;
        std::string anchor_gd_tag;
        std::string anchor_custom_tag;
        bool anchor_is_wgo = false;
        bool using_gd_path = false;
        int idle_animation = 0;
        std::string target_gd_point_tag;
        glm::vec2 astar_dest{0};
        glm::vec2 current_point_pos{0};
        glm::vec3 current_pos{0};
        float stored_speed = 0;
        bool in_stored_speed_mode = false;
        FIELDS(SerializebleMovementComponent, avaliable, cur_astar_path, path_waypoint, state,
               event_on_complete, anchor_gd_tag, anchor_custom_tag, anchor_is_wgo, using_gd_path,
               idle_animation, target_gd_point_tag, astar_dest, current_point_pos, current_pos, stored_speed,
               in_stored_speed_mode)
    };

    // Why it stays active although it is far away.
    struct SerializableChunk {
        bool always_active = false;
        bool active_now_because_of_movement = false;
        bool active_now_because_of_events = false;
        bool active_now_because_of_work = false;
        FIELDS(SerializableChunk, always_active, active_now_because_of_movement, active_now_because_of_events,
               active_now_because_of_work)
    };

    // What it does when it has nothing to do.
    struct SerializableCharacterIdle {
        glm::vec2 spawner_coords{0};
        glm::vec2 start_pos{0};
        bool has_spawner = false;
        IdleState state{};
        float delay = 0;
        FIELDS(SerializableCharacterIdle, spawner_coords, start_pos, has_spawner, state, delay)
    };

    struct SerializeblePorterStation {
        PorterState state{};
        std::vector<std::string> items_black_list;
        FIELDS(SerializeblePorterStation, state, items_black_list)
    };

    glm::vec3 position{0};
    std::string obj_id;
    glm::quat rotation{1, 0, 0, 0};
    glm::vec3 scale{1};
    std::string custom_tag;
    std::string item_data;  // the item as JSON, in records written by hand
    ItemPtr item;
    int variation = 0;
    int variation_2 = 0;
    float auto_craft_time_spent = 0;
    SerializableCraft craft;
    SerializebleMovementComponent movement_component;
    std::string wop_skin_id;
    std::int64_t unique_id = -1;
    std::int64_t linked_worker_unique_id = 0;
    std::int64_t worker_unique_id = -1;
    SerializableChunk chunk;
    std::string interaction_events;  // with commas between them
    std::string events_json;         // nobody reads it
    WorldGameObject::SerializableEvents events_as_class;
    std::string cur_gd_point;
    std::string cur_zone;
    float floor_line = 0;
    int fine_tune_z = 0;
    std::string anim_state_json;
    std::string parent_gd_point;
    std::string last_opened_tab;
    bool idle_serialized = false;
    SerializableCharacterIdle idle;
    bool has_spawner = false;     // nobody reads it
    glm::vec2 spawner_coords{0};  // nor this
    SerializeblePorterStation porter_station;

    static SerializableWGO FromWGO(WorldGameObject& wgo);
    // Makes a fresh object what the record says, up to its id. The rest follows when the id is set.
    void ToWGO(WorldGameObject& wgo) const;
    void ToWGOAfterSetID(WorldGameObject& wgo) const;
    // Throws when nothing in a parish is so large.
    void OnSmartPostDeserialize() const;

    FIELDS(SerializableWGO, position, obj_id, rotation, scale, custom_tag, (item_data, JSON), item, variation,
           variation_2, auto_craft_time_spent, craft, movement_component, wop_skin_id, unique_id,
           linked_worker_unique_id, worker_unique_id, chunk, interaction_events, events_json, events_as_class,
           cur_gd_point, cur_zone, floor_line, fine_tune_z, anim_state_json, parent_gd_point, last_opened_tab,
           idle_serialized, idle, has_spawner, spawner_coords, porter_station)
};
