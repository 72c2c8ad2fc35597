/*
 * Builds items from an id and a count or from the text that content uses, copies them, finds their
 * definitions and changes their parameters. An id leads to its definition through a lookup that is
 * done once and remembered, so what an item says about its kind goes through `definition()`, and a
 * new id has to come in through `SetItemID`. Workers, toolbar slots and replacements are read from
 * the running game and its save. Durability passes through a clamp here, and its state is derived
 * from the clamped number.
 */
#include "data/item.h"

#include <algorithm>
#include <charconv>

#include "crafting/tech_definition.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/item_definition.h"
#include "engine/core/numbers.h"
#include "expressions/language/spelling.h"
#include "foundation/lists.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "game/saves/saved_workers_list.h"
#include "world/world_game_object.h"

TYPE(Item);

const engine::ValueType engine::Describe<ItemList>::type{
    .kind = Kind::List,
    .size = sizeof(ItemList),
    .element = &Describe<ItemPtr>::type,
    .count = [](const void* list) { return static_cast<const ItemList*>(list)->size(); },
    .resize = [](void* list, std::size_t count) { static_cast<ItemList*>(list)->entries().resize(count); },
    .at = [](void* list, std::size_t i) -> void* { return &static_cast<ItemList*>(list)->entries().at(i); },
};

// Each entry goes through the copy constructor of Item, which copies its own lists in the same
// way, so the whole tree is duplicated and shares no item with the source. Entries must not be
// null.
ItemList::ItemList(const ItemList& other) {
    for (const ItemPtr& item : other) push_back(ItemPtr::Make(*item));
}

// A list without storage answers with one static empty vector, so the reference stays valid and
// reading allocates nothing for the list.
const ItemList::Entries& ItemList::entries() const {
    static const Entries nothing;
    return _entries ? *_entries : nothing;
}

Item::Item() = default;

Item::Item(std::string item_id, int item_value) : id(std::move(item_id)), value(item_value) {
    _params.set_durability(1);
}

ItemPtr Item::Make(std::string item_id, int item_value) {
    return ItemPtr::Make(std::move(item_id), item_value);
}

// The count applies to the outer item alone: its contents are copied with their own counts, at
// every depth. Durability is set once more after the parameters are replaced, which also brings it
// into 0 to 1. `equipped_as` is kept, so whoever moves a copy elsewhere has to clear it.
ItemPtr Item::Copy(int count) const {
    ItemPtr copy = Make(id, count);
    copy->is_unique = is_unique;
    copy->linked_id = linked_id;
    copy->max_value = max_value;
    copy->min_value = min_value;
    copy->_params = GameRes() + _params;
    copy->sub_name = sub_name;
    copy->set_durability(durability());
    copy->equipped_as = equipped_as;
    copy->worker_unique_id = worker_unique_id;
    for (const ItemPtr& entry : inventory) copy->inventory.push_back(entry->Copy());
    return copy;
}

// Reads from the front and cuts off what it has understood. "2-4 wood 25%" gives 2, then -4, which
// is negated to 4, then "wood" as the id: value 2, bounds 2 and 4, chance 0.25.
void Item::FromText(const std::string& text) {
    std::string_view rest = text;
    const auto take_number = [&] {
        int number = 1;
        const auto [end, error] = std::from_chars(rest.data(), rest.data() + rest.size(), number);
        // What can't be read stays a part of the id, which nobody will know.
        if (error == std::errc()) rest.remove_prefix(static_cast<std::size_t>(end - rest.data()));
        return number;
    };
    const auto expression = [](std::string_view value) {
        SmartExpression field;
        field.FromString(value);
        return field;
    };
    const bool counted = !rest.empty() && rest[0] >= '0' && rest[0] <= '9';
    const int least = counted ? take_number() : 1;
    const int most = rest.starts_with('-') ? -take_number() : least;  // the dash is read as its sign
    rest.remove_prefix(rest.starts_with(' '));
    std::optional<double> percent;
    // The chance needs a space before it and must end the text. In "wood 25%" the gap is at 4, and
    // 8 - 4 - 2 leaves the two characters "25". If they are no number, the words stay in the id.
    if (const std::size_t gap = rest.rfind(' '); gap != std::string_view::npos && rest.ends_with('%')) {
        percent = ReadDouble(rest.substr(gap + 1, rest.size() - gap - 2));
        if (percent) rest = rest.substr(0, gap);
    }

    *this = Item(std::string(rest), least);
    // Bounds and chance are set only after the assignment above, which resets all fields. With
    // equal bounds the value alone holds the count.
    if (most != least) {
        min_value = Shared<SmartExpression>::Make(expression(std::to_string(least)));
        max_value = Shared<SmartExpression>::Make(expression(std::to_string(most)));
    }
    if (percent) self_chance = expression(engine::ToText(static_cast<float>(*percent / 100)));
}

// The flag is kept apart from the pointer so that a failed lookup is remembered too. Writing `id`
// directly after the first call would leave the old definition in use.
const Def<ItemDefinition>& Item::definition() const {
    if (!_definition_set) {
        _definition_set = true;
        const bool nothing = id.empty() || id == "empty" || id == "_empty_";
        _definition = nothing ? nullptr : GameBalance::me()->GetDataOrNull<ItemDefinition>(id);
    }
    return _definition;
}

void Item::SetItemID(std::string new_id) {
    id = std::move(new_id);
    _definition_set = false;
}

void Item::ReplaceItemIfNeeded() {
    if (!definition()) return;
    const ItemDefinition::ItemReplaceData& replace = definition()->item_replace;
    if (replace.player_flag.empty() || replace.replace_id.empty()) return;
    const Ref<WorldGameObject> player = MainGame::me ? MainGame::me->player : nullptr;
    if (player && player->GetParamInt(replace.player_flag) > 0) SetItemID(replace.replace_id);
}

std::string Item::ToString() const { return engine::Join("Item(id = ", id, ", value = ", value, ")"); }

bool Item::is_tech_point() const { return TechDefinition::IsTechPoint(id); }

Shared<Worker> Item::worker() const {
    return is_worker() ? MainGame::me->save->workers->GetWorker(worker_unique_id) : nullptr;
}

int Item::toolbar_index() const { return MainGame::me->save->GetEquippedIndex(id); }

std::string Item::InitMultiqualityItems() {
    for (const char* uncounted : {"money", "r", "g", "b"}) {
        if (id == uncounted) return {};
    }
    if (definition()) {
        definition()->not_used = false;
        return {};
    }
    for (const Def<ItemDefinition>& variant : GameBalance::me()->items_data) {
        // The length is tested first, so that the index is valid. The colon has to follow the id
        // directly: "wood" takes in "wood:1" but not "wooden:1".
        if (variant->id.size() <= id.size() || variant->id[id.size()] != ':' ||
            !variant->id.starts_with(id)) {
            continue;
        }
        variant->not_used = false;
        if (!Contains(multiquality_items, variant->id)) {
            multiquality_items.push_back(variant->id);
        }
    }
    if (is_multiquality()) return {};
    return engine::Join("Not found multiquality items for group \"", id, "\"");
}

std::string Item::GetParamAsString(std::string_view param_name) const {
    return std::to_string(GetParamInt(param_name));
}

float Item::GetCalculatedParam(std::string_view param_name) const {
    return (definition() ? definition()->parameters.Get(param_name) : 0) + GetParam(param_name);
}

void Item::SetParam(const GameRes& res) {
    for (const GameResAtom& atom : res.ToAtomList()) SetParam(atom);
}

void Item::AddToParams(const GameRes& res) {
    for (const GameResAtom& atom : res.ToAtomList()) AddToParams(atom);
}

void Item::SubFromParams(const GameRes& res) {
    for (const GameResAtom& atom : res.ToAtomList()) SubFromParams(atom);
}

void Item::set_durability(float v) { _params.set_durability(std::clamp(v, 0.0f, 1.0f)); }

// The margins at both ends absorb rounding, so 0.999995 is still Full. Between them 0.19 is
// PreBroken, while 0.2 itself is already Used.
Item::DurabilityState Item::durability_state() const {
    const float now = durability();
    if (now >= 0.99999f) return DurabilityState::Full;
    if (now <= 0.0001f) return DurabilityState::Broken;
    return now < 0.2f ? DurabilityState::PreBroken : DurabilityState::Used;
}
