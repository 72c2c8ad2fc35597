/*
 * Draws how a sermon turns out, then hands out what it earns. CalculatePray fills last_sermon with
 * the numbers and, on success, lets Reward add bonuses and gifts; DropPrayItems later empties
 * those gifts onto the ground. InitPrayPlacesList has to run before GetPrayPlace, which picks from
 * the rows it stored. The two Spread methods use none of this state and work on the listeners and
 * amounts passed in.
 */
#include "crafting/pray_logics.h"

#include <algorithm>
#include <array>

#include "crafting/craft_definition.h"
#include "crafting/pray_event_definition.h"
#include "data/definitions/game_balance.h"
#include "data/drops/drop_res_game_object.h"
#include "data/item.h"
#include "engine/animation/tween.h"
#include "engine/physics/physics.h"
#include "engine/render/sprite_renderer.h"
#include "foundation/extention_tools.h"
#include "foundation/kw_timer.h"
#include "game/main_game.h"
#include "game/vorn_consts.h"
#include "gui/gui_elements.h"
#include "map/gd_point.h"
#include "map/world_map.h"
#include "screens/crafting/pray_craft_gui.h"
#include "story/gs.h"
#include "world/world_game_object.h"

namespace {

constexpr double SECONDS_BETWEEN_GIFTS = 0.2;

struct Sermon {
    PrayLogics::PrayResult result;
    std::vector<ItemPtr> drops;
};

struct Places {
    std::array<std::vector<Ref<engine::SceneObject>>, 4> free;  // the best ones first
    Ref<engine::SceneObject> at_the_back;
};

engine::PerRun<Sermon> last_sermon;
engine::PerRun<Places> places;

// The player has put something where a listener would stand.
bool IsTaken(const Ref<engine::SceneObject>& place) {
    // The circle tested has a radius of a fifth of a grid cell, so a wall beside the place does
    // not count unless it reaches that close.
    constexpr float ROOM_FOR_ONE = 0.2f * VornConsts::GRID_SIZE;
    const auto feet = engine::Shape::Circle(place->position(), ROOM_FOR_ONE);
    return !engine::Physics::Find(feet, VornConsts::WALLS_MASK).empty();
}

// Takes the first entry of this id off the list, and answers its count.
int TakeCount(std::vector<ItemPtr>& items, std::string_view id) {
    // The item is fetched before it is removed, because its count is read afterwards. An id that
    // is not in the list counts as 0.
    const ItemPtr item = Item::GetItemFromList(items, id);
    Item::RemoveItemWithIDFromTheList(items, id);
    return item ? item->value : 0;
}

// Needs faith and money to be set already, because both bonuses are partly shares of them. Taking
// the faith and money entries out of the drops keeps DropPrayItems from handing them out a second
// time as things.
void Reward(Sermon& sermon, const CraftDefinition& craft) {
    // Copies are stored, so the list can be changed without touching the recipe's own output.
    for (const ItemPtr& gift : craft.output) sermon.drops.push_back(gift->Copy());
    PrayLogics::PrayResult& result = sermon.result;
    // With 12 faith, k_faith 0.5 and an output of 3 faith, the bonus is 3 + 6 = 9.
    result.faith_bonus =
        TakeCount(sermon.drops, "faith") + RoundToInt(static_cast<float>(result.faith) * craft.k_faith);
    // The output counts money in hundredths. With 1.5 money, k_money 0.5 and an output of 10, this
    // is 10 + 75 = 85, which is kept as 0.85.
    const int hundredths = TakeCount(sermon.drops, "money") + RoundToInt(result.money * craft.k_money * 100);
    result.money_bonus = static_cast<float>(hundredths) / 100;
}

// It fades in while it falls into its place.
void PopUp(const ItemPtr& gift, glm::vec3 position) {
    const auto drop = DropResGameObject::DropAndFly(position, gift, MainGame::me->world_root, position);
    // A drop that lacks its small picture stays where it was put, without the animation.
    if (!drop || !drop->go_small_drop || !drop->sprite_res_item) return;
    engine::SceneObject& picture = *drop->go_small_drop;
    picture.SetLocalPosition(picture.local_position() + glm::vec3(0, 5, 0));
    engine::Tween::MoveLocalY(picture, 0, 1).With(engine::Ease::OutBounce);
    // The colour is read before its alpha is cleared, so the fade can end at the alpha the picture
    // had.
    const engine::Color color = drop->sprite_res_item->color;
    drop->sprite_res_item->color = color.WithAlpha(0);
    engine::Tween::Fade(*drop->sprite_res_item, color.a, 0.3f);
}

}  // namespace

PrayLogics::PrayResult PrayLogics::CalculatePray(const std::string& pray_event_id) {
    const PrayCraftGUI& window = *GUIElements::me->pray_craft;
    return CalculatePray(pray_event_id, window.pray_craft, window.GetCurrentZoneQuality());
}

PrayLogics::PrayResult PrayLogics::CalculatePray(const std::string& pray_event_id,
                                                 const Def<CraftDefinition>& sermon, float church_quality) {
    // The old sermon is wiped before anything can fail, so after an error neither its result nor
    // its undropped gifts remain.
    last_sermon = Sermon();
    PrayResult& result = last_sermon->result;
    const auto event = GameBalance::me()->GetData<PrayEventDefinition>(pray_event_id);
    if (!event || !sermon) {
        LogError("CalculatePray '", pray_event_id,
                 event ? "': no sermon is chosen" : "': there is no such event");
        return result;
    }
    result.pray_event_id = pray_event_id;
    result.pray_craft_id = sermon->id;
    // Expressions may come out negative; people, faith and money are held at 0 or more.
    result.people = std::max(RoundToInt(event->people.EvaluateFloat()), 0);
    result.faith = std::max(RoundToInt(event->faith.EvaluateFloat()), 0);
    result.money = std::max(event->money.EvaluateFloat(), 0.0f);
    result.success_percent = RoundToInt(SuccessChance(*sermon, church_quality) * 100);
    LogInfo("res.success_percent = ", result.success_percent);
    // The draw is made against the rounded percentage, the same number that the result reports. At
    // 75, the draws below 75 succeed.
    result.success = engine::RandomInt(0, 100) < result.success_percent;
    if (result.success) Reward(*last_sermon, *sermon);
    LogInfo("CalculatePray '", pray_event_id, "' ppl = ", result.people, ", faith = ", result.faith,
            ", money = ", result.money, ", success = ", result.success);
    return result;
}

const PrayLogics::PrayResult& PrayLogics::last_pray_result() { return last_sermon->result; }

float PrayLogics::SuccessChance(const CraftDefinition& sermon, float church_quality) {
    // A sermon that needs no quality succeeds for certain, and the division below is spared a
    // zero. Otherwise a church of 30 for a need of 40 gives 0.75, and one of 50 is capped at 1.
    if (ExtentionTools::EqualsTo(sermon.needs_quality, 0)) return 1;
    return std::clamp(church_quality / sermon.needs_quality, 0.0f, 1.0f);
}

void PrayLogics::DropPrayItems() {
    const Ref<GDPoint> point = WorldMap::GetGDPointByName("faith_drop_point");
    if (!point) return;
    int dropped = 0;
    // The gifts are taken out of the sermon, so a second call drops nothing. When the drop point
    // is missing, the return above leaves them in place.
    for (const ItemPtr& gift : std::exchange(last_sermon->drops, {})) {
        for (int unit = 0; unit < gift->value; ++unit) {
            // The counter runs on across gifts: a gift of 2 followed by a gift of 1 pops up after
            // 0, 0.2 and 0.4 seconds. The callback keeps its own item pointer, since this loop is
            // over by then.
            KwTimer::AddTimer(SECONDS_BETWEEN_GIFTS * dropped++,
                              GS::DuringPlay({point, [gift](GDPoint& at) {
                                                  PopUp(gift->Copy(1), at.object().position());
                                              }}));
        }
    }
}

void PrayLogics::InitPrayPlacesList() {
    auto& free = places->free;
    free = {WorldMap::GetGDPointsByGDTag("church_seat"), WorldMap::GetGDPointsByGDTag("church_plc"),
            WorldMap::GetGDPointsByGDTag("church_plc_2"), WorldMap::GetGDPointsByGDTag("church_plc_3")};
    // Chosen from the last row, or from the one before it when the last is empty. This happens
    // before taken places are struck out, so the fallback may itself be a taken one.
    places->at_the_back = ExtentionTools::RandomElement(free[free[3].empty() ? 2 : 3]);
    for (auto& row : free) std::erase_if(row, IsTaken);
}

Ref<engine::SceneObject> PrayLogics::GetPrayPlace() {
    // A later row is used only when each row before it is empty.
    for (auto& row : places->free) {
        if (!row.empty()) return engine::TakeRandom(row);
    }
    return places->at_the_back;
}

void PrayLogics::SpreadFaithIncome(std::vector<Ref<WorldGameObject>>& prayers, int faith) {
    RemoveGone(prayers);
    if (prayers.empty()) return;
    // Each unit goes to a fresh random listener, so one may get several and another none, but the
    // total is exactly the faith given.
    for (int given = 0; given < faith; ++given) engine::RandomOf(prayers)->AddToParams("_faith", 1);
}

void PrayLogics::SpreadMoneyIncome(const std::vector<Ref<WorldGameObject>>& prayers, float money,
                                   float success_percent) {
    std::vector<Ref<WorldGameObject>> givers;
    for (const Ref<WorldGameObject>& prayer : prayers) {
        // Listeners who are gone are passed over here, and the list itself is not changed.
        if (prayer && engine::Chance(success_percent / 100)) givers.push_back(prayer);
    }
    // Whole hundredths are shared out, so that rounding cannot lose or add any. If nobody gives,
    // the sum goes to no one.
    const int hundredths = RoundToInt(money * 100.0);
    const int count = static_cast<int>(givers.size());
    if (count == 0 || hundredths < 1) return;
    // 2.50 among 3 givers makes 83 hundredths each, and the 1 left over goes to a random giver.
    // With more left over, the same giver may be picked again.
    std::vector<int> shares(givers.size(), hundredths / count);
    for (int left = hundredths % count; left > 0; --left) ++engine::RandomOf(shares);
    for (std::size_t i = 0; i < givers.size(); ++i)
        givers[i]->AddToParams("_money", static_cast<float>(shares[i]) / 100);
}
