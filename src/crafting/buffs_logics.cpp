/*
 * Gives, ticks and ends the player's buffs, whose records live in the list of the save. AddBuff
 * and RemoveBuff mirror each other: one adds the buff's res and evaluates its start formula, the
 * other subtracts the same res and evaluates the finish. RecalculateBuffs drives ticks and ends,
 * and UpdateEveryFrame leads to the buffs that come by condition. End times are in days, like the
 * game time, while tick periods are in seconds.
 */
#include "crafting/buffs_logics.h"

#include <algorithm>
#include <cmath>

#include "crafting/buff_definition.h"
#include "crafting/buffs_gui.h"
#include "crafting/player_buff.h"
#include "data/definitions/game_balance.h"
#include "data/item.h"
#include "engine/core/time.h"
#include "environment/environment_engine.h"
#include "environment/time_of_day.h"
#include "foundation/extention_tools.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/bubbles/effect_bubbles_manager.h"
#include "gui/gui_elements.h"
#include "world/world_game_object.h"

namespace {

// The buffs that come by themselves, and the table in which they were found.
struct ConditionalBuffs {
    // Weak, so this pointer does not keep a replaced table alive; once it has expired, the list is
    // built anew.
    std::weak_ptr<GameBalance> store;
    std::size_t table_size = 0;
    std::vector<std::pair<Def<BuffDefinition>, std::vector<GameResAtom>>> buffs;
};

engine::PerRun<ConditionalBuffs> conditional;
engine::PerRun<float> time_since_check;

const ConditionalBuffs& FindConditionalBuffs() {
    const Shared<GameBalance>& store = GameBalance::me();
    if (!conditional->store.expired() && conditional->table_size == store->buffs_data.size())
        return *conditional;
    conditional = {store.pointer(), store->buffs_data.size(), {}};
    for (const Def<BuffDefinition>& buff : store->buffs_data) {
        GameRes condition = buff->condition_player_res;
        // Buffs without a condition must stay out: all_of is true for an empty list, so they would
        // be given at every check.
        if (!condition.IsEmpty()) conditional->buffs.emplace_back(buff, condition.ToAtomList());
    }
    return *conditional;
}

std::vector<Shared<PlayerBuff>>& Buffs() { return MainGame::me->save->buffs; }

void RedrawRow() {
    if (GUIElements::me && GUIElements::me->buffs) GUIElements::me->buffs->Redraw();
}

}  // namespace

void BuffsLogics::AddBuff(const std::string& buff_id, std::optional<float> length,
                          bool add_time_if_buff_exists) {
    LogInfo("AddBuff: ", buff_id);
    const auto definition = GameBalance::me()->GetData<BuffDefinition>(buff_id);
    if (!definition) return LogError("BuffDefinition not found, id = ", buff_id);
    // Turns minutes into days. If a day had 600 seconds, 5 minutes would be 5 / 600 * 60 = 0.5
    // days.
    const float days =
        (length ? *length : definition->length.EvaluateFloat()) / TimeOfDay::SECONDS_IN_DAY * 60;
    // For a buff that works already only the end moves. Its res is not added again, so RemoveBuff,
    // which subtracts it once, still leaves the player's params even.
    if (const Shared<PlayerBuff> buff = FindBuffByID(buff_id)) {
        // At time 3.0, with an old end of 3.2 and 0.5 days to give, the new end is 3.7 with the
        // flag and 3.5 without.
        buff->end_time = (add_time_if_buff_exists ? buff->end_time : MainGame::game_time()) + days;
    } else {
        // The record comes first: what the buff does may look at the conditions again.
        Buffs().push_back(Shared<PlayerBuff>::Make(PlayerBuff{buff_id, MainGame::game_time() + days}));
        MainGame::me->player->data()->AddToParams(definition->res);
        definition->se_start.Evaluate();
    }
    RedrawRow();
}

void BuffsLogics::RemoveBuff(const std::string& buff_id) {
    LogInfo("RemoveBuff: ", buff_id);
    const Shared<PlayerBuff> buff = FindBuffByID(buff_id);
    if (!buff) return;
    // Erased before the finish formula runs, so a formula that gives the same buff again makes a
    // new record instead of prolonging this one.
    std::erase(Buffs(), buff);
    if (const auto definition = buff->definition()) {
        MainGame::me->player->data()->SubFromParams(definition->res);
        definition->se_finish.Evaluate();
    }
    RedrawRow();
}

Shared<PlayerBuff> BuffsLogics::FindBuffByID(const std::string& buff_id) {
    for (const Shared<PlayerBuff>& buff : Buffs()) {
        if (buff && buff->buff_id == buff_id) return buff;
    }
    return nullptr;
}

void BuffsLogics::GiveBuffIfNotExists(const BuffDefinition& buff) {
    if (!FindBuffByID(buff.id)) AddBuff(buff.id);
}

void BuffsLogics::RecalculateBuffs() {
    // Null records go first, since the loop below uses each record untested.
    std::erase(Buffs(), nullptr);
    // The formulas of a buff may give and take others.
    for (const Shared<PlayerBuff>& buff : std::vector(Buffs())) {
        // Compares the record and not just the id: a buff that was removed and given again during
        // this pass has a new record, which waits for the next pass.
        const auto still_works = [&] { return FindBuffByID(buff->buff_id) == buff; };
        if (!GameBalance::me()->GetDataOrNull<BuffDefinition>(buff->buff_id)) {
            LogWarning("The buff ", buff->buff_id, " no longer exists and is removed");
            // Erased directly and not through RemoveBuff, as without a definition there is no res
            // to subtract and no formula to evaluate.
            std::erase(Buffs(), buff);
        }
        if (still_works()) buff->CustomUpdate(engine::Time::delta());
        // Asked again because the tick just above may have removed the buff; its finish must not
        // run twice.
        if (buff->end_time <= MainGame::game_time() && still_works()) RemoveBuff(buff->buff_id);
    }
}

void BuffsLogics::UpdateEveryFrame() {
    if ((*time_since_check += engine::Time::delta()) <= 1) return;
    // Starts from 0 and drops the surplus, so the checks come slightly more than a second apart.
    time_since_check = 0;
    CheckBuffsGiveConditions();
}

void BuffsLogics::CheckBuffsGiveConditions() {
    if (!MainGame::game_started || !MainGame::me->player) return;
    const auto is_reached = [](const GameResAtom& least) {
        return least.value <= MainGame::me->player->GetParam(least.type);
    };
    for (const auto& [buff, condition] : FindConditionalBuffs().buffs) {
        if (std::ranges::all_of(condition, is_reached)) GiveBuffIfNotExists(*buff);
    }
}

Def<BuffDefinition> PlayerBuff::definition() const {
    return GameBalance::me()->GetData<BuffDefinition>(buff_id);
}

// Ticks at most once a call and keeps the remainder: with a period of 2 and 2.1 seconds gathered,
// it ticks and 0.1 stays. While time is stopped nothing is gathered, and a period of 0 never
// ticks.
void PlayerBuff::CustomUpdate(float delta_time) {
    if (EnvironmentEngine::me && EnvironmentEngine::me->IsTimeStopped()) return;
    _tick_time += delta_time;
    const Def<BuffDefinition> buff = definition();
    if (ExtentionTools::EqualsTo(buff->tick_period, 0) || _tick_time <= buff->tick_period) return;
    _tick_time -= buff->tick_period;

    const Ref<WorldGameObject> player = MainGame::me->player;
    const GameRes before = player->data()->GetParams();
    buff->se_tick.Evaluate();
    // What the tick did is read from the params before and after it, so the formula need not
    // report anything. Only the three kinds named below reach the bubble.
    GameRes change = player->data()->GetParams() - before;
    static const std::string SHOWN[] = {"hp", "energy", "money"};
    change.RemoveAllBut(SHOWN);
    if (!change.IsEmpty() && !player->is_dead()) EffectBubblesManager::ShowImmediately(player, change);
}

// With 3725 seconds left, hours are 1, minutes 62 mod 60 = 2 and seconds 5, which gives 1:02:05;
// 65 seconds give 1:05. Rounding down first keeps the seconds from showing as 60, and a time that
// has passed counts as 0.
std::string PlayerBuff::GetTimerText() const {
    const double seconds =
        std::floor(std::max(end_time - MainGame::game_time(), 0.0f) * TimeOfDay::SECONDS_IN_DAY);
    const double hours = std::floor(seconds / 3600);
    return engine::FormatText(hours > 0 ? "{2:0}:{0:00}:{1:00}" : "{0:0}:{1:00}",
                              {std::fmod(std::floor(seconds / 60), 60), std::fmod(seconds, 60), hours});
}
