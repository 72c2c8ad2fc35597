/*
 * Restores placeholders over several frames. ScanMap fills the list, then PreWarm takes its count
 * from it and switches the object on. Update works through the list until the budget is used up,
 * and goes on from the iterator in the next frame.
 */
#include "game/game_awakener_engine.h"

#include "engine/core/guard.h"
#include "engine/core/time.h"
#include "foundation/singleton_game_objects.h"
#include "game/main_game.h"
#include "game/saves/simplified_object.h"

TYPE(GameAwakenerEngine, engine::Component);

Ref<GameAwakenerEngine> GameAwakenerEngine::me() {
    return SingletonGameObjects::FindOrCreate<GameAwakenerEngine>();
}

void GameAwakenerEngine::Init() {
    LogInfo("GameAwakenerEngine.Init");
    me();
}

void GameAwakenerEngine::ScanMap() {
    const auto found =
        MainGame::me->world_root->GetComponentsInChildren<SimplifiedObject>(engine::Among::All);
    me()->_objs.assign(found.begin(), found.end());
}

void GameAwakenerEngine::PreWarm() {
    was_objects_to_prewarm = *left_objects_to_prewarm = static_cast<int>(me()->_objs.size());
    prewarm_finished = false;
    me()->_prewarm_iterator = 0;
    me()->object().SetActive(true);
}

void GameAwakenerEngine::Stop() {
    me()->_objs.clear();
    me()->object().SetActive(false);
}

void GameAwakenerEngine::Update() {
    engine::WorkBudget budget(0.2, 500);
    while (!prewarm_finished && _prewarm_iterator < _objs.size()) {
        if (const auto placeholder = _objs[_prewarm_iterator++]) {
            engine::Guarded("a placeholder", [&] { placeholder->Restore(); });
        }
        // Counts down for a placeholder that is gone as well, so the number reaches 0.
        --*left_objects_to_prewarm;
        if (!budget.Take()) return;
    }
    // The flag is true until PreWarm, so an earlier Update keeps the scanned list and just
    // switches the object off.
    if (!std::exchange(*prewarm_finished, true)) _objs.clear();
    object().SetActive(false);
}
