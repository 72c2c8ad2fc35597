#pragma once

#include <array>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "crafting/craft_types.h"
#include "crafting/multiquality_craft_result.h"
#include "data/definitions/balance_base_object.h"
#include "data/definitions/id.h"
#include "data/game_res.h"
#include "data/item_ptr.h"
#include "expressions/smart_expression.h"
#include "world/tools/tool_actions.h"

// A recipe: what a station makes, from what, with how much work and with which side effects.
class CraftDefinition : public BalanceBaseObject {
public:
    static constexpr int DONT_REALLY_CRAFT_OUTPUT = 1;  // a value of `flag`
    // The id of the entry in a builder's list that stands for pulling down, and the picture of all removals.
    static constexpr const char* REMOVE_ID = "_remove_";
    static constexpr const char* REMOVE_ICON = "i_b_remove";
    // What a mixture can leave behind when it goes wrong.
    static constexpr std::array<std::string_view, 21> alchemy_goos{
        "goo_alcohol",  "goo_ash",     "goo_blood",         "goo_brown",    "goo_d_blue", "goo_d_green",
        "goo_d_violet", "goo_diamond", "goo_gold",          "goo_graphite", "goo_green",  "goo_oil",
        "goo_red",      "goo_salt",    "goo_silver",        "goo_spice",    "goo_violet", "goo_water",
        "goo_white",    "goo_yellow",  "goo_yellow_electro"};

    std::vector<Id<Named::Object>> craft_in;  // the stations
    std::vector<ItemPtr> needs;
    std::vector<ItemPtr> needs_from_wgo;  // taken from the station itself
    std::vector<ItemPtr> output;          // rolled as drops are
    GameRes output_res_wgo;               // added to the station's parameters at the end
    GameRes output_set_res_wgo;           // and set
    GameRes set_when_cancelled;
    std::vector<ItemPtr> output_to_wgo;  // put into the station; counts below 1 are taken out
    std::vector<ItemPtr> output_to_wgo_on_start;
    ToolActions tool_actions;
    SmartExpression condition;
    Id<Named::Script> end_script;  // "g:" before it names a global one
    int flag = 0;
    SmartExpression craft_time;  // seconds
    SmartExpression energy;
    SmartExpression sanity;
    bool hidden = false;
    bool needs_unlock = false;
    Id<Named::Picture> icon;
    CraftType craft_type = CraftType::None;
    bool is_auto = false;                 // goes on without the player
    std::string game_res_to_mirror_name;  // a parameter of the station that shows the progress
    float game_res_to_mirror_max = 0;
    Id<Named::Object> change_wgo;  // what the station turns into
    Id<Named::Recipe> craft_after_finish;
    bool one_time_craft = false;
    bool force_multi_craft = false;
    bool disable_multi_craft = false;
    CraftSubType sub_type = CraftSubType::None;
    bool transfer_needs_to_wgo = false;
    bool set_out_wgo_params_on_start = false;
    GameRes itempars_add;  // for the first item in the station
    GameRes itempars_set;
    std::vector<ItemPtr> item_output;  // put into that item
    float dur_needs_item = 0;          // how much a need wears instead of being used up
    int dur_needs_item_index = 0;
    float difficulty = 0;
    std::vector<Id<Named::Perk>> linked_perks;  // that raise the quality
    std::vector<Id<Named::Buff>> linked_buffs;
    Id<Named::Text> custom_name;
    std::string tab_id;
    Id<Named::Buff> buff;  // from here on for sermons
    float needs_quality = 0;
    float k_money = 0;
    float k_faith = 0;
    Id<Named::Sermon> linked_sub_id;
    bool dont_close_window_on_craft = false;
    float dur_parameter = 0;
    bool dont_show_in_hint = false;
    std::string ach_key;
    bool craft_time_is_zero = false;
    bool puff_when_replaced = false;
    bool is_item_crating_craft = false;
    int store_last_craft_slot = 0;
    bool hide_quality_icon = false;
    EnqueueType enqueue_type = EnqueueType::Default;

    // ---- What the player is told ----

    // The id of the text that names it.
    std::string GetNameNonLocalized() const;
    std::string GetDescription() const;
    // What so many crafts take at this station, a line each: energy, time, fire and the tools that work here.
    std::string GetSpendTxt(Ref<WorldGameObject> wgo, int multiplier = 1) const;
    // Its own picture, or that of what it makes; empty without both.
    std::string GetCraftIcon() const;

    // ---- What kind of recipe it is ----

    // The first thing it makes that is no tech point, or none. It belongs to the recipe: copy it.
    ItemPtr GetFirstRealOutput() const;
    bool IsMultiqualityOutput() const;
    bool IsBodyPartExtractionCraft() const { return id.starts_with("ex:"); }
    bool IsBodyPartInsertionCraft() const { return id.starts_with("insert:"); }
    bool takes_item_durability() const;

    // ---- What the player may do with it ----

    bool IsLocked() const;
    bool CanCraftMultiple() const;
    bool CanEnqueue() const;

    // ---- How good its result becomes ----

    const std::vector<Id<Named::Perk>>& GetNeededPerks() const { return linked_perks; }
    // Each is 0 while the player does not have it.
    float GetPerkValue(const std::string& perk_id) const;
    float GetBuffValue(const std::string& buff_id) const;
    // None when its result has no qualities. Where the player has chosen a quality for a need, its id stands
    // at the place of that need.
    std::optional<MultiqualityCraftResult> GetMultiqualityResult(
        std::span<const std::string> multiquality_ids) const;

private:
    mutable std::string _cached_name;

    FIELDS(CraftDefinition, craft_in, needs, needs_from_wgo, output, output_res_wgo, output_set_res_wgo,
           set_when_cancelled, output_to_wgo, output_to_wgo_on_start, tool_actions, condition, end_script,
           flag, craft_time, energy, sanity, hidden, needs_unlock, icon, craft_type, is_auto,
           game_res_to_mirror_name, game_res_to_mirror_max, change_wgo, craft_after_finish, one_time_craft,
           force_multi_craft, disable_multi_craft, sub_type, transfer_needs_to_wgo,
           set_out_wgo_params_on_start, itempars_add, itempars_set, item_output, dur_needs_item,
           dur_needs_item_index, difficulty, linked_perks, linked_buffs, custom_name, tab_id, buff,
           needs_quality, k_money, k_faith, linked_sub_id, dont_close_window_on_craft, dur_parameter,
           dont_show_in_hint, ach_key, craft_time_is_zero, puff_when_replaced, is_item_crating_craft,
           store_last_craft_slot, hide_quality_icon, enqueue_type)
};
