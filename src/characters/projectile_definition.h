#pragma once

#include <string>

#include "data/definitions/balance_base_object.h"
#include "data/definitions/id.h"
#include "data/game_res.h"

// What becomes of a projectile, or of what it hits.
class EventDefinition {
public:
    Id<Named::Object> spawn_wgo;  // an object id; with "*" before it a simple object
    Id<Named::Item> drop_item;
    std::string anim_trigger;
    GameRes set_game_res;
    std::string event_to_fire;
    Id<Named::Sound> sound;
    bool anim_driven = false;  // waits for the end of the animation

    FIELDS(EventDefinition, spawn_wgo, drop_item, anim_trigger, set_game_res, event_to_fire, sound,
           anim_driven)
};

// Something that flies and hurts.
class ProjectileDefinition : public BalanceBaseObject {
public:
    std::string prefab_name;
    float speed = 0;                 // cells a second
    float max_dist_lower_limit = 0;  // cells; the range is drawn between the two
    float max_dist_upper_limit = 0;
    float max_time = 0;  // seconds; 0 means no limit
    float damage = 0;
    int pierce = 0;  // how many it hits before it is gone; below 1 any number
    bool can_damage_mobs = false;
    EventDefinition on_start;
    EventDefinition on_hit_combat;
    EventDefinition on_hit_non_combat;
    EventDefinition on_out_of_screen;
    EventDefinition on_max_dist_reached;

    FIELDS(ProjectileDefinition, prefab_name, speed, max_dist_lower_limit, max_dist_upper_limit, max_time,
           damage, pierce, can_damage_mobs, on_start, on_hit_combat, on_hit_non_combat, on_out_of_screen,
           on_max_dist_reached)
};
