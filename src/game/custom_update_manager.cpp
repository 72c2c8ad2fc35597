/*
 * Gives the parts of the world their turns in a fixed order. Update first lets objects and physics
 * take two steps, then calls the objects again, then a slice of the regular lists, and last
 * crafts, wear and buffs. LateUpdate goes through the objects and then the late lists. Each loop
 * remembers in its index where the next frame goes on.
 */
#include "game/custom_update_manager.h"

#include <algorithm>

#include "crafting/buffs_logics.h"
#include "crafting/craft_component.h"
#include "data/items_durability_manager.h"
#include "engine/core/guard.h"
#include "engine/core/time.h"
#include "engine/physics/physics.h"
#include "foundation/singleton_game_objects.h"
#include "game/main_game.h"
#include "gui/gui_elements.h"
#include "input/vorn_input.h"
#include "screens/game_gui.h"
#include "world/world_game_object.h"

using engine::Guarded;
using engine::PerRun;
using UpdateLoop = CustomUpdateManager::UpdateLoop;

TYPE(CustomUpdateManager, engine::Component);

Ref<CustomUpdateManager> CustomUpdateManager::me;
PerRun<OrderedList<WorldGameObject>> CustomUpdateManager::wgos;
// Up to 150 turns a frame: with 2500 entries a full round takes 17 frames.
PerRun<UpdateLoop> CustomUpdateManager::regular_updates([] {
    return UpdateLoop(UpdateType::Regular, 150, 2500);
});
PerRun<UpdateLoop> CustomUpdateManager::late_updates([] { return UpdateLoop(UpdateType::Late, 150, 2500); });
// With 100 entries, each has its turn every second frame.
PerRun<UpdateLoop> CustomUpdateManager::high_prio_updates([] {
    return UpdateLoop(UpdateType::Regular, 50, 100);
});
PerRun<UpdateLoop> CustomUpdateManager::high_prio_late_updates([] {
    return UpdateLoop(UpdateType::Late, 50, 100);
});

namespace {

bool WorldGoesOn() { return MainGame::game_started && !MainGame::paused(); }

// Those that are enabled meanwhile have their turn too.
template <class Step>
void ForEachObject(Step step) {
    OrderedList<WorldGameObject>& objects = CustomUpdateManager::wgos;
    objects.Tidy();
    for (int i = 0; i < objects.size(); ++i) {
        // Starting an object may take it off the list, so the entry is read again before the step.
        if (objects[i]) objects[i]->EnsureStarted();
        if (WorldGameObject* wgo = objects[i]) Guarded(wgo->object().name(), [&] { step(*wgo); });
    }
}

template <class T>
void RunSlice(OrderedList<T>& list, int& index, int most, void (T::*update)()) {
    list.Tidy();
    // The end is fixed before the calls, so entries added meanwhile wait. With 400 entries at 150
    // a frame, the slices are 0 to 149, 150 to 299 and 300 to 399.
    const int end = std::min(index + most, list.size());
    for (int i = index; i < end; ++i) {
        if (T* entry = list[i]) Guarded("an entry of an update list", [&] { (entry->*update)(); });
    }
    // Back to the start after the last entry. An index left beyond a shortened list runs nothing
    // this time and also returns to 0.
    index = end < list.size() ? end : 0;
}

// The player's character, who hears these keys otherwise, stands still while the game window is open.
void ServeTabKeys() {
    const Ref<GameGUI> window = GUIElements::me ? GUIElements::me->game_gui : nullptr;
    if (!window || !window->is_shown()) return;
    for (const auto& [key, tab] : GameGUI::TAB_KEYS) {
        if (VornInput::GetKeyDown(key)) window->OpenOrSelectTab(tab);
    }
}

}  // namespace

UpdateLoop::UpdateLoop(UpdateType type, int per_frame, int room)
    : updateType(type), maxUpdatesPerLoop(per_frame) {
    // Only the list of the loop's own kind gets room; the other one stays empty.
    type == UpdateType::Regular ? updateList.Reserve(room) : lateUpdateList.Reserve(room);
}

void UpdateLoop::AddToList(const Ref<ICustomUpdateBehaviour>& regular,
                           const Ref<ICustomLateUpdateBehaviour>& late) {
    updateType == UpdateType::Regular ? updateList.Add(regular) : lateUpdateList.Add(late);
}

void UpdateLoop::RemoveFromList(const Ref<ICustomUpdateBehaviour>& regular,
                                const Ref<ICustomLateUpdateBehaviour>& late) {
    updateType == UpdateType::Regular ? updateList.Remove(regular) : lateUpdateList.Remove(late);
}

void CustomUpdateManager::Init() { me = SingletonGameObjects::FindOrCreate<CustomUpdateManager>(); }

void CustomUpdateManager::CustomFixedUpdate(float step) {
    if (WorldGoesOn()) ForEachObject([step](WorldGameObject& wgo) { wgo.CustomFixedUpdate(step); });
}

void CustomUpdateManager::RunUpdateLoop(UpdateLoop& loop) {
    if (loop.updateType == UpdateType::Regular) {
        RunSlice(loop.updateList, loop.index, loop.maxUpdatesPerLoop, &ICustomUpdateBehaviour::CustomUpdate);
    } else {
        RunSlice(loop.lateUpdateList, loop.index, loop.maxUpdatesPerLoop,
                 &ICustomLateUpdateBehaviour::CustomLateUpdate);
    }
}

void CustomUpdateManager::Update() {
    constexpr int STEPS = 2;
    constexpr float LONGEST_STEP = 1 / 30.0f;
    // Before a game and in a pause, the tab keys of the window are all that is served.
    if (!WorldGoesOn()) return ServeTabKeys();
    const float dt = engine::Time::delta();
    engine::Time::SetFixedStep(std::min(dt, LONGEST_STEP));
    for (int step = 0; step < STEPS; ++step) {
        // Each step covers half the frame: 0.02 s becomes twice 0.01 s.
        CustomFixedUpdate(dt / STEPS);
        // When no time has passed, physics is left out, though the objects still get their calls
        // with 0.
        if (dt > 0) engine::Physics::Step();
    }
    ForEachObject([dt](WorldGameObject& wgo) { wgo.CustomUpdate(dt); });
    RunUpdateLoop(regular_updates);
    RunUpdateLoop(high_prio_updates);
    Guarded("crafts", [dt] { CraftComponent::UpdateAllCrafts(dt); });
    Guarded("wear", [dt] { ItemsDurabilityManager::EveryFrameUpdate(dt); });
    Guarded("buffs", BuffsLogics::UpdateEveryFrame);
}

void CustomUpdateManager::LateUpdate() {
    // No check for a pause here, so late calls go on while the world stands still.
    if (!MainGame::game_started) return;
    ForEachObject([](WorldGameObject& wgo) { wgo.CustomLateUpdate(); });
    RunUpdateLoop(late_updates);
    RunUpdateLoop(high_prio_late_updates);
}
