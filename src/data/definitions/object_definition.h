/*
 * Describes one kind of world object as plain data with small queries on top. Movement and damage
 * figures sit in res under the names declared here, and accessors such as friction() and Damage()
 * read them from there. Group ids are stored as data and turned into definitions on first request,
 * through the two mutable caches at the end of the class. What a player may do follows from
 * interaction_type, tool_actions and the four interactions, which GetValidInteraction tries in a
 * fixed order against the live object.
 */
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "crafting/craft_types.h"
#include "data/definitions/balance_base_object.h"
#include "data/definitions/chanced_string_value.h"
#include "data/definitions/id.h"
#include "data/game_res.h"
#include "data/item_ptr.h"
#include "environment/sound/voice_id.h"
#include "expressions/smart_expression.h"
#include "world/tools/tool_actions.h"

class ObjectGroupDefinition;

// What happens when somebody uses an object: a script, as long as the condition holds. Without a hint for the
// player there is no interaction.
class ObjectInteractionDefinition {
public:
    // May be empty: the hint is still shown, but IsNotInteractive then takes the interaction for
    // nothing to do.
    Id<Named::Script> script;
    // Evaluated against the live object at each query, so the interaction on offer can change from
    // one call to the next.
    SmartExpression condition;
    Id<Named::Text> hint;

    FIELDS(ObjectInteractionDefinition, script, condition, hint)
};

// Declared outside the class, which takes it in by an alias, so ObjType and
// ObjectDefinition::ObjType are the same type.
enum class ObjType : int { Default, Mob, NPC, PorterStation };
ENUM(ObjType, Default, Mob, NPC, PorterStation);

// One kind of world object: a tree, a bench, a grave, a person, a mob. World objects hold only its id; this
// says what they are like, what one can do with them and what becomes of them.
class ObjectDefinition : public BalanceBaseObject {
public:
    using ObjType = ::ObjType;
    // The numbers are explicit and leave out 3, so a new entry needs a number of its own. With
    // None, IsNotInteractive goes on to look at scripts and tools; any other value settles the
    // matter.
    enum class InteractionType : int {
        None = 0,
        Craft = 1,
        RunScript = 2,
        Builder = 4,
        Chest = 5,
        Grave = 6
    };
    enum class DropPoint : int { Auto, Center };
    enum class QualityType : int { Hidden, Shown, Grave };
    enum class HintPos : int { Default, AbovePlayer };
    // The number of an entry becomes part of a name in res: Damage_3 is 3 and reads "damage_3".
    // The entries therefore have to stay in order from 0.
    enum class DamageType : int {
        Damage_0,
        Damage_1,
        Damage_2,
        Damage_3,
        Damage_4,
        Damage_5,
        Damage_6,
        Damage_7,
        Damage_8,
        Damage_9
    };
    // Equals the number of entries in DamageType, with indexes 0 to 9; the two have to change
    // together.
    static constexpr int MAX_DAMAGE_TYPES = 10;

    // Names within `res`.
    static constexpr const char* DAMAGE = "damage";
    static constexpr const char* SPEED = "speed";
    static constexpr const char* SPEED_BUFF = "speed_buff";
    static constexpr const char* ACCELERATION = "acceleration";
    // Used as a flag: an amount above 0 means yes.
    static constexpr const char* ACCELERATE_ALWAYS = "accelerate_always";
    static constexpr const char* FRICTION = "friction";
    static constexpr const char* DROP_MAGNET_DIST = "drop_magnet_dist";
    static constexpr const char* KICK_FRICTION = "kick_friction";
    static constexpr const char* KICK_SPEED = "kick_speed";

    ObjType type = ObjType::Default;
    // Holds figures by name, so a new one needs a name and an accessor but no field.
    GameRes res;
    std::vector<ItemPtr> drop_items;
    // An expression rather than a number, so it has to be evaluated to get a value.
    SmartExpression hp;
    int inventory_size = 0;  // the slots of its inventory
    bool drop_inventory_after_remove = false;
    bool do_drop_after_dying_anim_finished = false;
    bool open_in_multiinventory = false;  // others in its zone can use what is in it
    bool dynamic_mob = false;
    QualityType quality_type = QualityType::Hidden;
    std::string inventory_preset;
    // One action here is enough to make an object interactive, even without a script or an
    // interaction type.
    ToolActions tool_actions;
    ChancedStringValue after_hp_0;  // what it turns into
    bool save_variation = false;
    InteractionType interaction_type = InteractionType::None;
    // Opens the way to the two interactions named pre; while this is false they are ignored, even
    // if filled in.
    bool can_insert_zombie = false;
    bool player_cant_work = false;
    // Tried before all others, so when it is valid it hides the ordinary interactions.
    ObjectInteractionDefinition pre_interaction_1;
    ObjectInteractionDefinition pre_interaction_2;
    ObjectInteractionDefinition interaction_1;
    // Offered only if interaction_1 has no hint or its condition fails.
    ObjectInteractionDefinition interaction_2;
    Id<Named::Script> script_after_hp_0;
    Id<Named::Recipe> craft_after_hp_0;
    Id<Named::Work> work;  // what working here earns
    Id<Named::Script> attached_script;
    bool need_unlock_work = false;
    // The ids as stored. DoesBelongToGroup searches them directly, while object_groups() turns
    // them into definitions.
    std::vector<Id<Named::Group>> _object_groups;
    std::vector<Id<Named::Group>> _affected_object_groups;
    DropPoint drop_point = DropPoint::Auto;
    bool has_craft = false;
    float damage_factor = 0;
    GameRes set_param_after_hp_0;
    GameRes add_param_after_hp_0;
    GameRes set_param_after_hp_0_end;
    GameRes add_player_param_after_hp_0;
    SmartExpression add_player_param_after_hp_0_k;
    Id<Named::Zone> zone_id;
    GameRes totem_params;
    // Anything but 0 makes the object a totem, see IsTotem.
    float totem_radius = 0;
    float quality = 0;
    float quality_multiplier = 1;
    std::vector<Id<Named::Item>> can_insert_items;
    int can_insert_items_limit = 0;
    float durability_modificator = 1;  // how fast things in it wear
    std::vector<Id<Named::Goods>> res_product_types;
    std::string craft_preset;
    VoiceID voice_id = VoiceID::None;
    std::string ovr_music;
    std::string custom_interaction_icon;
    float mass = 0;
    float drag = 0;
    float armor = 0;
    // Counts only for the NPC type; an object with an npc_alias is visible without it.
    bool npc_in_list = false;
    // When set, it makes the relation visible whatever the type of the object.
    Id<Named::Object> npc_alias;
    Id<Named::Picture> custom_head_spr;
    CraftSubType filter_craft_subtype = CraftSubType::None;
    Id<Named::Picture> custom_icon;
    std::vector<Id<Named::Item>> additional_header_items;
    bool can_belong_to_zone = true;
    bool interactive_in_tutorial = true;
    HintPos hint_pos = HintPos::Default;
    std::string day_icon;
    int sort_n = 99999;
    Id<Named::Sound> drop_sound;
    bool dont_restore_last_craft = false;
    std::vector<Id<Named::Zone>> additional_worldzone_inventories;

    // Porter stations and default objects are not characters.
    bool IsCharacter() const { return IsMob() || IsNPC(); }
    bool IsMob() const { return type == ObjType::Mob; }
    bool IsNPC() const { return type == ObjType::NPC; }
    bool IsPorterStation() const { return type == ObjType::PorterStation; }
    bool IsTotem() const;
    // Whether the list of acquaintances shows this person.
    bool IsRelationVisible() const { return !npc_alias.empty() || (IsNPC() && npc_in_list); }

    float Damage(int i) const;
    float Damage(DamageType dmg_type) const { return Damage(static_cast<int>(dmg_type)); }
    float acceleration() const { return res.Get(ACCELERATION); }
    bool accelerate_always() const { return res.Get(ACCELERATE_ALWAYS) > 0; }
    float friction() const { return res.Get(FRICTION); }
    float kick_speed() const { return res.Get(KICK_SPEED); }
    float kick_friction() const { return res.Get(KICK_FRICTION); }

    bool DoesBelongToGroup(std::string_view group_id) const;
    // Resolved on the first call. The reference points into this definition and must not outlive
    // it.
    const std::vector<Def<ObjectGroupDefinition>>& object_groups() const;
    const std::vector<Def<ObjectGroupDefinition>>& affected_object_groups() const;
    bool HasObjectGroupWithID(std::string_view obj_group_id) const;

    // The interaction that this object offers now, or nullptr. Those before the others are for objects that
    // can hold a zombie.
    const ObjectInteractionDefinition* GetValidInteraction(Ref<WorldGameObject> wgo) const;
    // Empty when there is no valid interaction or the object is being removed. The hints "speak"
    // and "talk", in any case of letters, become "(speak)".
    std::string GetInteractionHint(Ref<WorldGameObject> wgo) const;
    bool IsNotInteractive(Ref<WorldGameObject> wgo) const;

private:
    using Groups = std::optional<std::vector<Def<ObjectGroupDefinition>>>;
    // An empty optional means not looked up yet, while an empty vector means looked up and nothing
    // found. Being mutable lets the const getters fill it.
    mutable Groups _object_group_links;
    mutable Groups _affected_object_group_links;

    // The two link caches are left out because they are derived from the id lists, which are named
    // here.
    FIELDS(ObjectDefinition, type, res, drop_items, hp, inventory_size, drop_inventory_after_remove,
           do_drop_after_dying_anim_finished, open_in_multiinventory, dynamic_mob, quality_type,
           inventory_preset, tool_actions, after_hp_0, save_variation, interaction_type, can_insert_zombie,
           player_cant_work, pre_interaction_1, pre_interaction_2, interaction_1, interaction_2,
           script_after_hp_0, craft_after_hp_0, work, attached_script, need_unlock_work, _object_groups,
           _affected_object_groups, drop_point, has_craft, damage_factor, set_param_after_hp_0,
           add_param_after_hp_0, set_param_after_hp_0_end, add_player_param_after_hp_0,
           add_player_param_after_hp_0_k, zone_id, totem_params, totem_radius, quality, quality_multiplier,
           can_insert_items, can_insert_items_limit, durability_modificator, res_product_types, craft_preset,
           voice_id, ovr_music, custom_interaction_icon, mass, drag, armor, npc_in_list, npc_alias,
           custom_head_spr, filter_craft_subtype, custom_icon, additional_header_items, can_belong_to_zone,
           interactive_in_tutorial, hint_pos, day_icon, sort_n, drop_sound, dont_restore_last_craft,
           additional_worldzone_inventories)
};
ENUM(ObjectDefinition::InteractionType, None, Craft, RunScript, Builder, Chest, Grave);
ENUM(ObjectDefinition::DropPoint, Auto, Center);
ENUM(ObjectDefinition::QualityType, Hidden, Shown, Grave);
ENUM(ObjectDefinition::HintPos, Default, AbovePlayer);
