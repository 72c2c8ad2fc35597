// What the running quests cost whenever a value of the player changes, which is in most frames.

#include <benchmark/benchmark.h>

#include "game/saves/game_save.h"
#include "story/quest_system.h"
#include "support/test_world.h"
#include "world/world_game_object.h"

namespace {

void SetAPlayerParameterWhile20QuestsRun(benchmark::State& state) {
    TestWorld world;
    for (int i = 0; i < 20; ++i) {
        QuestDefinition quest;
        quest.id = engine::Join("quest_", i);
        quest.success_trigger.FromText(engine::Join("$goal_", i, " > 2"));
        if (i % 4 == 0) quest.fail_trigger.FromText("$energy < 0 and $hp < 0");
        world.save().quests->StartQuest(quest);
    }
    float value = 0;
    for (auto _ : state) world.player().SetParam("steps", ++value);
    if (world.save().quests->GetCurrentQuests().size() != 20) state.SkipWithError("a quest has ended");
}
BENCHMARK(SetAPlayerParameterWhile20QuestsRun);

}  // namespace
