/*
 * Works out what an item is worth, how it wears and what happens when it is used or traded. The
 * quality methods join figures of the definition with the item's own durability, value and
 * contents. Wear multiplies the influence of zone, contents and surroundings into one factor. A
 * cooldown is kept in two places: its full length as a parameter of the item, and the time left as
 * a parameter of the player under the item's id. UseItem checks and starts that cooldown before it
 * applies any effect.
 */
#include <algorithm>
#include <cmath>

#include "crafting/craft_definition.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/item_definition.h"
#include "data/item.h"
#include "environment/sound/sounds.h"
#include "foundation/direction.h"
#include "foundation/extention_tools.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/bubbles/effect_bubbles_manager.h"
#include "gui/gui_elements.h"
#include "gui/hud/hud.h"
#include "map/world_zone_definition.h"
#include "platform/stats.h"
#include "story/gs.h"
#include "story/quest_system.h"
#include "world/world_game_object.h"

namespace {

// The quality between the two limits of a body; none, with an error, when they are the wrong way round.
std::optional<float> BodyQuality(const Item& body) {
    const float least = body.GetParam("min_quality");
    const float most = body.GetParam("max_quality");
    // Durability slides between the limits: with 2 and 6, a durability of 0.5 gives 4. Equal
    // limits are allowed and give that same value.
    if (least <= most) return least + (most - least) * body.durability();
    LogError("Something wrong with body qualities: [", body.id, "] = {", least, "; ", most, "}");
    return std::nullopt;
}

}  // namespace

float Item::GetItemQuality() const {
    if (IsEmpty() || !definition()) return 0;
    const ItemDefinition& kind = *definition();
    if (kind.is_body()) return BodyQuality(*this).value_or(0);
    const bool grave_part = kind.type == ItemType::GraveStone || kind.type == ItemType::GraveFence ||
                            kind.type == ItemType::GraveCover;
    // Kept to tenths: quality 3 at durability 0.77 gives 23.1, rounded to 23, so 2.3. The value of
    // the item plays no part here, unlike in the line below.
    if (grave_part) return RoundEven(kind.quality * 10 * durability()) / 10;
    return kind.quality * static_cast<float>(value);
}

float Item::GetItemQualityMultiplyer() const {
    // 1 leaves a product unchanged, so an item without a definition has no influence as a factor.
    if (IsEmpty() || !definition()) return 1;
    if (!definition()->is_body()) return definition()->quality_multiplyer;
    return HasParam("max_quality") ? BodyQuality(*this).value_or(1) : 1;
}

float Item::GetInventoryQuality(std::string_view ignore_item_id) const {
    float sum = 0;
    for (const ItemPtr& item : inventory) {
        if (item->id == ignore_item_id || !item->definition()) continue;
        const bool body = item->definition()->type == ItemType::Body;
        // A body counts through the parts inside it, not through its own quality, and the ignored
        // id holds for those parts as well.
        sum += body ? item->GetInventoryQuality(ignore_item_id) : item->GetItemQuality();
    }
    return sum;
}

float Item::GetInventoryQualityMultiplier() const {
    if (inventory.empty()) return 0;
    float product = 1;
    for (const ItemPtr& item : inventory) {
        const float factor = item->definition() ? item->definition()->quality_multiplyer : 1;
        // Factors close to 0 are skipped so that they can't wipe out the rest: 2, 0 and 1.5 give
        // 3.
        if (std::abs(factor) >= 0.001f) product *= factor;
    }
    return product;
}

Item::Skulls Item::GetBodySkulls(bool dont_count_self) const {
    Skulls skulls;
    const auto count = [&](const Item& part) {
        if (!part.definition()) return;
        skulls.negative += part.definition()->q_minus;
        skulls.positive += part.definition()->q_plus;
    };
    if (!dont_count_self) count(*this);
    for (const ItemPtr& part : inventory) count(*part);
    // Cut off only after the sum, so that a part with a negative figure can still offset others.
    skulls.negative = std::max(skulls.negative, 0);
    skulls.positive = std::max(skulls.positive, 0);
    const int percent = engine::ToInt(std::ceil(durability() * 100));
    // From 91 percent on, the full number is available. Below that the whole-number division drops
    // the fraction: 5 skulls at 50 percent leave 2.
    skulls.positive_avaialble = skulls.positive * (percent >= 91 ? 100 : percent) / 100;
    return skulls;
}

float Item::ZoneDurabilityFactor() {
    if (drop_zone_id.empty()) return 1;
    // The zone is looked up again only when its id has changed, as this runs with each pass of
    // wear. An unknown zone, or one without an entry for this item, gives 1.
    if (drop_zone_id != _cached_drop_zone_id) {
        _cached_drop_zone_id = drop_zone_id;
        const auto zone = GameBalance::me()->GetDataOrNull<WorldZoneDefinition>(drop_zone_id);
        _cached_zone_dur_k = zone ? zone->zone_params.Get("dur_k_" + id, 1) : 1;
    }
    return _cached_zone_dur_k;
}

void Item::UpdateDurability(float delta_time, float parent_modificator) {
    if (!definition() || !definition()->has_durability) return;
    float factor = ZoneDurabilityFactor();
    for (const ItemPtr& item : inventory) {
        // The contents slow down or speed up the wear of what holds them; their own durability
        // isn't touched here. With one content of 0.5, a decrease of 0.01 and 10 units of time,
        // the loss is 0.05 when the other factors are 1.
        if (item->definition()) factor *= item->definition()->durability_modificator;
    }
    set_durability(durability() -
                   factor * definition()->durability_decrease * parent_modificator * delta_time);
}

Def<CraftDefinition> Item::GetFixCraftAndPrice(ItemPtr& fix_price) const {
    // Set before the craft is looked up, so the caller gets a fresh item even when null is
    // returned.
    fix_price = empty();
    fix_price->SetInventorySize(100);
    const auto craft = GameBalance::me()->GetFixCraftForItem(id);
    if (!craft) {
        LogError("Couldn't find a fix craft for item ", id);
        return nullptr;
    }
    for (const ItemPtr& need : craft->needs) {
        // The price follows the damage and is rounded up: at durability 0.25 a need of 10 becomes
        // 7.5, thus 8. An undamaged item costs nothing.
        const int count = engine::ToInt(std::ceil((1 - durability()) * static_cast<float>(need->value)));
        if (count > 0) fix_price->AddItem(need->id, count);
    }
    return craft;
}

float Item::RecalculateTotalCooldown() {
    if (!definition() || !definition()->cooldown.has_expression()) {
        LogError("ERROR: Can't recalculate cooldown for item id = ", id);
        return 0;
    }
    const float total = definition()->cooldown.EvaluateFloat(MainGame::me->player);
    SetParam("_cooldown", total);
    return total;
}

int Item::GetGrayedCooldownPercent() {
    if (!definition() || !definition()->cooldown.has_expression()) return 0;
    // While a world is restored there is nobody yet who could have used it.
    const Ref<WorldGameObject> player = MainGame::me->player;
    const float left = player ? player->GetParam("_cooldown_" + id) : 0;
    if (left <= 0) return 0;
    float total = GetParam("_cooldown");
    // A total of 0 means that none has been stored yet. It is worked out here, before the
    // division: 3 left of 12 gives 25.
    if (ExtentionTools::EqualsTo(total, 0)) total = RecalculateTotalCooldown();
    return std::clamp(RoundToInt(left / total * 100), 0, 100);
}

// Needs a definition and a player, as both are used unchecked. During a cooldown it returns an
// empty result and changes nothing else. The object is optional: without it there is no bubble,
// and the drops come from the player.
GameRes Item::UseItem(Ref<WorldGameObject> wgo, std::optional<glm::vec3> effect_bubble_pos) {
    const Def<ItemDefinition> kind = definition();
    const Ref<WorldGameObject> player = MainGame::me->player;
    if (kind->cooldown.has_expression()) {
        // Compares the rounded percentage, so a rest of less than half a percent no longer blocks
        // the use.
        if (GetGrayedCooldownPercent() != 0) {
            LogError("Can't use item '", id, "' because of cooldown");
            return {};
        }
        player->SetParam("_cooldown_" + id, RecalculateTotalCooldown());
    }
    if (const auto& quests = MainGame::me->save->quests) quests->CheckKeyQuests("use_item_" + id);
    Stats::DesignEvent("Item:Use:" + id);
    if (GUIElements::me && GUIElements::me->hud) GUIElements::me->hud->toolbar->Redraw();
    if (!kind->on_use_snd.empty()) Sounds::PlaySound(kind->on_use_snd);

    player->AddToParams(kind->params_on_use);
    if (!kind->drop_on_use.empty()) (wgo ? wgo : player)->DropItems(kind->drop_on_use, Direction::ToPlayer);
    // A copy, because the energy added below must not end up in the definition that all items of
    // this kind share.
    GameRes effect = kind->params_on_use.Copy();
    if (!kind->on_use_expressions.empty()) {
        // Read after the fixed parameters were added, so the difference holds only what the
        // expressions changed. The fixed part is already in the effect.
        const float before = player->GetParam("energy");
        for (const SmartExpression& expression : kind->on_use_expressions) expression.Evaluate();
        effect.Add("energy", player->GetParam("energy") - before);
    }

    std::string script = kind->on_use_script;
    if (wgo) {
        wgo->Redraw();
        effect_bubble_pos ? EffectBubblesManager::ShowImmediately(*effect_bubble_pos, effect)
                          : EffectBubblesManager::ShowImmediately(wgo, effect);
        // Placeholders are filled in from the object, so without one the script runs as it is
        // written.
        script = wgo->ReplaceStringParams(script);
    }
    if (!script.empty()) GS::RunFlowScript(script);
    return effect;
}

void Item::OnTraded() const {
    if (!definition()) return;
    for (const SmartExpression& expression : definition()->on_trade_expressions) expression.Evaluate();
}
