/*
 * Answers questions about a craft from its definition: its name and texts, whether it may be
 * repeated or queued, and how good its result will be. No craft is started here. The texts for the
 * price look at the station and at the player's tools, so they change with both, while the name is
 * worked out once and cached. GetMultiqualityResult combines the quality of the ingredients with
 * perks and buffs. The methods at the end turn the ids kept by queue entries and craft lists into
 * definitions.
 */
#include "crafting/craft_definition.h"

#include <algorithm>
#include <cmath>

#include "crafting/buff_definition.h"
#include "crafting/buffs_logics.h"
#include "crafting/craft_queue_item.h"
#include "crafting/crafts_inventory.h"
#include "data/definitions/descriptions.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/item_definition.h"
#include "data/definitions/object_definition.h"
#include "data/definitions/perk_definition.h"
#include "data/item.h"
#include "foundation/extention_tools.h"
#include "foundation/lists.h"
#include "foundation/text/local_numbers.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "world/world_game_object.h"

using engine::FormatText;
using engine::Join;
using ExtentionTools::ConcatWithSeparator;
using ExtentionTools::EqualsTo;

namespace {

// The third of the fields between colons, or the last of fewer.
std::string NameInId(std::string_view id) {
    // A failed find gives npos, and npos + 1 wraps to 0, so nothing is cut off then. "a:b:c:d"
    // gives "c", and "a:b" gives "b".
    for (int field = 1; field < 3; ++field) id.remove_prefix(id.find(':') + 1);
    return std::string(id.substr(0, id.find(':')));
}

// What the thing that is built adds to its zone; of a building site, what it will become.
std::string QualityOfBuilding(const std::string& obj_id) {
    using enum ObjectDefinition::QualityType;
    constexpr std::string_view SITE = "_place";
    Def<ObjectDefinition> object = GameBalance::me()->GetData<ObjectDefinition>(obj_id);
    // A hidden site ends here, even if what it will become has a quality to show.
    if (!object || object->quality_type == Hidden) return {};
    if (object->quality_type == Grave && EqualsTo(object->quality, 0)) return {};
    if (obj_id.ends_with(SITE)) {
        const auto finished =
            GameBalance::me()->GetDataOrNull<ObjectDefinition>(obj_id.substr(0, obj_id.size() - SITE.size()));
        // For "x_place" the definition of "x" takes over. If there is none, or it is hidden, the
        // quality of the site itself is shown.
        if (finished && finished->quality_type != Hidden) object = finished;
    }
    return LocalNumbers(Join("(*)", object->quality));
}

const ToolActions& ToolsOf(const Ref<WorldGameObject>& wgo) {
    // Static because a reference to it is returned, which has to outlive the call.
    static const ToolActions none;
    return wgo && wgo->obj_def ? wgo->obj_def->tool_actions : none;
}

// The definition of the player's tool of this type, or none.
Def<ItemDefinition> PlayersTool(ItemType type) {
    const ItemPtr tool = MainGame::me->player->GetEquippedTool(type);
    return tool ? tool->definition() : nullptr;
}

std::string EnergyText(const SmartExpression& energy, const Ref<WorldGameObject>& wgo) {
    int cost = energy.has_expression() ? RoundToInt(energy.EvaluateFloat(wgo)) : 0;
    if (cost == 0) return {};
    float k = 1;
    for (const ItemType type : ToolsOf(wgo).action_tools) {
        const Def<ItemDefinition> tool = type == ItemType::Hand ? nullptr : PlayersTool(type);
        // The lowest factor among the player's fitting tools counts. As k begins at 1, a tool can
        // lower the shown cost but not raise it.
        if (tool) k = std::min(k, tool->tool_energy_k.EvaluateFloat(wgo));
    }
    // The cost was rounded before, so it is rounded twice: 7 at a factor of 0.8 is 5.6 and shows
    // as 6. A factor within about 0.01 of 1 is ignored.
    if (!EqualsTo(k, 1, 0.01f)) cost = RoundToInt(static_cast<float>(cost) * k);
    return Join("[c](en)[/c]", cost);
}

std::string ToolsText(const ToolActions& actions) {
    std::string text;
    for (std::size_t i = 0; i < actions.action_tools.size(); ++i) {
        const ItemType type = actions.action_tools[i];
        if (type == ItemType::Hand) continue;
        const std::string sign = Join('(', engine::ToLower(Join(type)), "_s)");
        const Def<ItemDefinition> tool = PlayersTool(type);
        if (tool) {
            // Rounded down twice: a coefficient of 0.555 gives 55, and with an efficiency of 1.5
            // that is 82.5, shown as 82. A plain 100 is not shown at all.
            const float percent = std::floor(std::floor(actions.action_k.at(i) * 100) * tool->efficiency);
            text += Join("\n[c]", sign, "[/c]");
            if (percent != 100) text += LocalNumbers(Join('\n', percent, '%'));
        } else {
            // A tool the player lacks is still listed, in another colour and without a percentage.
            text += Join("\n[c][ff1111]", sign, "[-][/c]");
        }
    }
    return text;
}

template <class T>
std::vector<Def<T>> Find(const std::vector<std::string>& ids) {
    std::vector<Def<T>> found;
    for (const std::string& id : ids) {
        // Ids without a definition are skipped, so the result may be shorter than the list of ids,
        // and positions in the two need not match.
        if (Def<T> craft = GameBalance::me()->GetData<T>(id)) found.push_back(std::move(craft));
    }
    return found;
}

}  // namespace

std::string CraftDefinition::GetNameNonLocalized() const {
    // Asked before the cache, so a custom name that is set later still wins over a cached one.
    if (!custom_name.empty()) return custom_name;
    if (!_cached_name.empty()) return _cached_name;
    // Ids that begin with "mix:mf_alchemy" have colons too, but take their name from the output
    // like ids without any.
    if (id.find(':') != std::string::npos && !id.starts_with("mix:mf_alchemy")) {
        return _cached_name = NameInId(id);
    }
    const ItemPtr first = GetFirstRealOutput();
    return _cached_name = first && first->definition() ? first->definition()->GetItemName(false) : id;
}

std::string CraftDefinition::GetDescription() const {
    const std::string name = GetNameNonLocalized();
    // A craft named after its first output, or one that crates an item, borrows the description of
    // that item.
    if (!output.empty() && (is_item_crating_craft || name == output[0]->id)) {
        const Item& item = *output[0];
        if (item.is_multiquality()) return item.GetMultiqualityItemDescription();
        return item.definition() ? item.definition()->GetItemDescription() : std::string();
    }
    const std::string text = DescriptionOf(name);
    const auto* building = dynamic_cast<const ObjectCraftDefinition*>(this);
    if (!building || building->build_type != ObjectCraftDefinition::BuildType::Put) return text;
    const std::string quality = building->out_obj.empty() ? "" : QualityOfBuilding(building->out_obj);
    // The quality follows a full stop after a space, and other text after a comma.
    return quality.empty() ? text : ConcatWithSeparator(text, quality, text.ends_with('.') ? " " : ", ");
}

// Energy comes first, then time for automatic crafts, then fire, then the tools on lines of their
// own. Parts that come to zero are left out.
std::string CraftDefinition::GetSpendTxt(Ref<WorldGameObject> wgo, int multiplier) const {
    std::string text = EnergyText(energy, wgo);
    const int seconds =
        is_auto && craft_time.has_expression() ? RoundToInt(craft_time.EvaluateFloat(wgo)) : 0;
    if (seconds != 0) {
        // 125 seconds are split into 2 and 5, for the minutes and the seconds.
        text = ConcatWithSeparator(text, FormatText("[c](time)[/c]{0:0}:{1:00}",
                                                    {std::trunc(seconds / 60.0), std::fmod(seconds, 60.0)}));
    }
    for (const ItemPtr& need : needs_from_wgo) {
        if (need->id != "fire") continue;
        const int count = need->value * multiplier;
        // A need of 2 with a multiplier of 3 asks for 6. Without a station nothing can be counted,
        // so the need is shown as met.
        const bool lacks = wgo && !wgo->data()->IsEnoughItems(need, {}, 0, multiplier);
        text = ConcatWithSeparator(
            text, lacks ? Join("[c](fire2)[ff1111]", count, "[-][/c]") : Join("[c](fire2)[/c]", count));
    }
    return text + ToolsText(ToolsOf(wgo));
}

std::string CraftDefinition::GetCraftIcon() const {
    if (!icon.empty()) return icon;
    const ItemPtr first = GetFirstRealOutput();
    return first ? first->GetIcon() : std::string();
}

ItemPtr CraftDefinition::GetFirstRealOutput() const {
    // Tech points may stand before the real product in the list, so the first entry is not always
    // the one to show. With nothing but tech points the result is null.
    const auto first =
        std::ranges::find_if(output, [](const ItemPtr& item) { return !item->is_tech_point(); });
    return first == output.end() ? nullptr : *first;
}

bool CraftDefinition::IsMultiqualityOutput() const {
    return std::ranges::any_of(output, [](const ItemPtr& item) { return item->is_multiquality(); });
}

bool CraftDefinition::takes_item_durability() const { return !EqualsTo(dur_needs_item, 0); }

bool CraftDefinition::IsLocked() const {
    return needs_unlock && !Contains(MainGame::me->save->unlocked_crafts, id);
}

bool CraftDefinition::CanCraftMultiple() const {
    // The order decides: disabling beats forcing, and forcing beats the tests below.
    if (disable_multi_craft) return false;
    if (force_multi_craft) return true;
    if (takes_item_durability() || IsMultiqualityOutput() || one_time_craft || id == REMOVE_ID) return false;
    const bool has_sequel = !end_script.empty() || !change_wgo.empty() || !craft_after_finish.empty();
    // A craft that runs a script, changes the station or has a follow-up may be repeated only if
    // CanEnqueue is set outright. That setting does not lift the refusals above.
    return !has_sequel || enqueue_type == EnqueueType::CanEnqueue;
}

bool CraftDefinition::CanEnqueue() const {
    // An explicit setting decides alone. By default a follow-up craft does not prevent queueing,
    // though it does prevent repetition in CanCraftMultiple.
    if (enqueue_type != EnqueueType::Default) return enqueue_type == EnqueueType::CanEnqueue;
    return change_wgo.empty() && end_script.empty() && !IsMultiqualityOutput();
}

float CraftDefinition::GetPerkValue(const std::string& perk_id) const {
    if (!Contains(MainGame::me->save->unlocked_perks, perk_id)) return 0;
    const auto perk = GameBalance::me()->GetData<PerkDefinition>(perk_id);
    return perk ? perk->stars : 0;
}

float CraftDefinition::GetBuffValue(const std::string& buff_id) const {
    // A buff counts only while it is found here; otherwise it adds 0, as a perk that isn't
    // unlocked does.
    if (!BuffsLogics::FindBuffByID(buff_id)) return 0;
    const auto found = GameBalance::me()->GetData<BuffDefinition>(buff_id);
    return found ? found->craft_q : 0;
}

std::optional<MultiqualityCraftResult> CraftDefinition::GetMultiqualityResult(
    std::span<const std::string> multiquality_ids) const {
    if (!IsMultiqualityOutput()) return std::nullopt;
    MultiqualityCraftResult result;
    result.value_difficulty = difficulty;
    for (const std::string& perk_id : linked_perks) result.value_perks += GetPerkValue(perk_id);
    // Buffs go into the same sum as the perks, so the result doesn't show them apart.
    for (const std::string& buff_id : linked_buffs) result.value_perks += GetBuffValue(buff_id);

    int counted = 0;
    for (std::size_t i = 0; i < needs.size(); ++i) {
        const Item& need = *needs[i];
        const bool listed = i < multiquality_ids.size();
        const bool has_quality = need.definition() && need.definition()->quality >= 0.5f;
        // A need counts if it is multiquality and has a place in the list of ids, or if its own
        // quality is at least 0.5. Others don't weigh on the average.
        if (!(listed && need.is_multiquality()) && !has_quality) continue;
        ++counted;
        // The ids run parallel to needs. An empty or absent one falls back to the id of the need
        // itself.
        const std::string& used = listed && !multiquality_ids[i].empty() ? multiquality_ids[i] : need.id;
        // An id without a definition adds no quality but has been counted already, so it lowers
        // the average.
        if (const auto item = GameBalance::me()->GetDataOrNull<ItemDefinition>(used)) {
            result.value_items += item->quality;
        }
    }
    // Qualities of 1, 2 and 3 become 2. The test avoids a division by zero when no need counted.
    if (counted > 0) result.value_items /= static_cast<float>(counted);

    const auto above = [value = result.value_result()](float stars) {
        // The part of the value that lies between this number of stars and the next: a value of
        // 1.3 gives 1, 0.3 and 0 for the three calls below.
        return std::clamp(value, stars, stars + 1) - stars;
    };
    result.SetProbabilities(above(0), above(1), above(2));
    return result;
}

// Looked up at each call and null for an unknown id, which is how IsCraftQueueEmpty finds the
// entries to remove.
Def<CraftDefinition> CraftQueueItem::craft() const { return GameBalance::me()->GetData<CraftDefinition>(id); }

void CraftsInventory::RemoveCraft(const std::string& id) { EraseFirst(_craft_ids, id); }

std::vector<Def<CraftDefinition>> CraftsInventory::GetCraftsList() const {
    return Find<CraftDefinition>(_craft_ids);
}

std::vector<Def<ObjectCraftDefinition>> CraftsInventory::GetObjectCraftsList() const {
    auto found = Find<ObjectCraftDefinition>(_craft_ids);
    // These are definitions already, so they need no lookup and follow those found by id. One
    // present in both appears twice.
    found.insert(found.end(), additional_crafts.begin(), additional_crafts.end());
    return found;
}
