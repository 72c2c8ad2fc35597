/*
 * Turns the price, lock and reward of an answer into icons and amounts for its bubble, then bars
 * the answer when the player lacks the price or the lock.
 */
#include "story/answer_data.h"

#include "data/item.h"
#include "expressions/smart_res.h"
#include "game/main_game.h"
#include "world/world_game_object.h"

void AnswerData::FillVisualData(AnswerVisualData& vis, Ref<WorldGameObject> linked_wgo) const {
    if (d_price) d_price->FillVisualData(vis.icon_price, vis.n_price, vis.icon_price_quality, linked_wgo);
    if (d_lock) d_lock->FillVisualData(vis.icon_lock, vis.n_lock, vis.icon_lock_quality, linked_wgo);
    if (d_reward)
        d_reward->FillVisualData(vis.icon_reward, vis.n_reward, vis.icon_reward_quality, linked_wgo);
    // The former link may be all that keeps this one alive.
    const auto former = std::exchange(vis.link_to_answer_data, Shared<AnswerData>::Make(*this));

    WorldGameObject& player = *MainGame::me->player;
    // Returns without touching the flags, so it counts on a fresh `vis`, whose defaults say it can
    // be picked.
    if (player.IsEnough(d_price.get()) && player.IsEnough(d_lock.get())) return;
    vis.inside_price_is_red = true;
    vis.can_be_picked = false;
    // Needs n_price from the first step: 3 owned of 5 gives "3/5". A missing lock alone also leads
    // here.
    if (d_price && d_price->res_type == SmartRes::ResType::Item) {
        vis.price_txt = engine::Join(player.data()->GetTotalCount(d_price->item->id), "/", vis.n_price);
    }
}

bool AnswerData::HasAnyReward() const { return d_reward && d_reward->res_type != SmartRes::ResType::Empty; }
