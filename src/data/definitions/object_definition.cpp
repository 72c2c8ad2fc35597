/*
 * Answers questions about a kind of object: its groups, its damage and what a player can do with
 * it now. Interaction queries take the live object, because conditions are evaluated against it
 * and an object under removal is treated apart. Group queries work either on the stored ids or on
 * definitions that Resolve looks up once. Two small methods of groups and grave requirements are
 * here too.
 */
#include "data/definitions/object_definition.h"

#include <algorithm>

#include "data/definitions/game_balance.h"
#include "data/definitions/grave_requirement.h"
#include "data/definitions/object_group_definition.h"
#include "data/item.h"
#include "foundation/extention_tools.h"
#include "foundation/lists.h"
#include "world/world_game_object.h"

TYPE(ObjectInteractionDefinition);
TYPE(ObjectDefinition, BalanceBaseObject);
TYPE(ObjectGroupDefinition, BalanceBaseObject);
TYPE(GraveRequirement, BalanceBaseObject);

bool ObjectDefinition::IsTotem() const { return !ExtentionTools::EqualsTo(totem_radius, 0); }

float ObjectDefinition::Damage(int i) const { return res.Get(engine::Join(DAMAGE, "_", i)); }

// Compares stored ids only, so an id without a group definition still counts here, but not in
// HasObjectGroupWithID.
bool ObjectDefinition::DoesBelongToGroup(std::string_view group_id) const {
    return Contains(_object_groups, group_id);
}

namespace {

using Groups = std::vector<Def<ObjectGroupDefinition>>;

const Groups& Resolve(std::optional<Groups>& links, const std::vector<Id<Named::Group>>& ids) {
    // The first call fills the cache and later ones return it, even when it is empty. Changes to
    // the ids after that have no effect. Ids without a definition are skipped.
    if (links) return *links;
    links.emplace();
    for (const std::string& id : ids) {
        if (const auto group = GameBalance::me()->GetData<ObjectGroupDefinition>(id)) links->push_back(group);
    }
    return *links;
}

}  // namespace

const Groups& ObjectDefinition::object_groups() const { return Resolve(_object_group_links, _object_groups); }

const Groups& ObjectDefinition::affected_object_groups() const {
    return Resolve(_affected_object_group_links, _affected_object_groups);
}

bool ObjectDefinition::HasObjectGroupWithID(std::string_view obj_group_id) const {
    return std::ranges::any_of(
        object_groups(), [&](const Def<ObjectGroupDefinition>& group) { return group->id == obj_group_id; });
}

const ObjectInteractionDefinition* ObjectDefinition::GetValidInteraction(Ref<WorldGameObject> wgo) const {
    const auto valid = [&](const ObjectInteractionDefinition& interaction) {
        return !interaction.hint.empty() && interaction.condition.EvaluateBoolean(wgo);
    };
    if (can_insert_zombie) {
        if (valid(pre_interaction_1)) return &pre_interaction_1;
        if (valid(pre_interaction_2)) return &pre_interaction_2;
    }
    if (valid(interaction_1)) return &interaction_1;
    return valid(interaction_2) ? &interaction_2 : nullptr;
}

std::string ObjectDefinition::GetInteractionHint(Ref<WorldGameObject> wgo) const {
    const ObjectInteractionDefinition* interaction = wgo->is_removing() ? nullptr : GetValidInteraction(wgo);
    if (!interaction) return {};
    const std::string lower = engine::ToLower(interaction->hint);
    return lower == "speak" || lower == "talk" ? "(speak)" : interaction->hint;
}

bool ObjectDefinition::IsNotInteractive(Ref<WorldGameObject> wgo) const {
    // An object under removal or with an interaction type is never reported as not interactive.
    // For the rest, a valid interaction with a script or a tool action is enough to make it
    // interactive.
    if (wgo->is_removing() || interaction_type != InteractionType::None) return false;
    const ObjectInteractionDefinition* interaction = GetValidInteraction(wgo);
    return (!interaction || interaction->script.empty()) && tool_actions.no_actions();
}

std::vector<Def<ObjectDefinition>> ObjectGroupDefinition::objects() const {
    std::vector<Def<ObjectDefinition>> members;
    // Scans all object definitions on each call, as groups keep no member list.
    for (const auto& object : GameBalance::me()->objs_data) {
        if (object->DoesBelongToGroup(id)) members.push_back(object);
    }
    return members;
}

std::vector<ItemPtr> GraveRequirement::GetRequiredItems() const {
    std::vector<ItemPtr> items;
    // Callers get copies, so the definition keeps its own items.
    for (const ItemPtr& item : _grave_req) items.push_back(item->Copy());
    return items;
}
