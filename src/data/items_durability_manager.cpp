/*
 * Gathers frame time and hands it out as wear. EveryFrameUpdate adds up the time and passes it to
 * DoRecalc, which deals with the player and the dropped items at once. The objects of the world go
 * to the routine DoRecalcStep, which may stretch over several frames. Init must come first, since
 * it supplies the lists and sets the flag without which the updates do nothing.
 */
#include "data/items_durability_manager.h"

#include "characters/player_character.h"
#include "data/definitions/object_definition.h"
#include "data/item.h"
#include "engine/scene/routine.h"
#include "foundation/singleton_game_objects.h"
#include "game/main_game.h"
#include "world/world_game_object.h"

TYPE(ItemsDurabilityManager, engine::Component);

namespace {

void WearContents(const WorldGameObject& wgo, float delta_time) {
    if (wgo.is_removed()) return;
    const float factor = wgo.obj_def ? wgo.obj_def->durability_modificator : 1;
    for (const ItemPtr& item : wgo.data()->inventory) item->UpdateDurability(delta_time, factor);
}

void CountDownCooldowns(GameRes& params, float delta_time) {
    for (const std::string& name : params.names()) {
        // The closing underscore matters: it matches the keys that UseItem sets on the player, but
        // not the plain "_cooldown" that holds a total.
        if (name.starts_with("_cooldown_")) params.Sub(name, delta_time);
    }
}

}  // namespace

void ItemsDurabilityManager::Init(const std::vector<Ref<WorldGameObject>>& wgos_list,
                                  const std::vector<ItemPtr>& drops_list) {
    _me = SingletonGameObjects::FindOrCreate<ItemsDurabilityManager>();
    _me->object().SetName("Items Durability Manager");
    _me->_objs = &wgos_list;
    _me->_drop_items = &drops_list;
    _me->_inited = true;
    _me->_frames = 0;
    _me->_delta_time = 0;
}

void ItemsDurabilityManager::Stop() {
    if (_me) _me->_inited = false;
}

void ItemsDurabilityManager::EveryFrameUpdate(float delta_time) {
    if (!_me || !_me->_inited) return;
    // Added before the frame check, so no time is lost: ten frames of 0.02 make one pass of 0.2.
    _me->_delta_time += delta_time;
    if (++_me->_frames < FRAMES_PERIOD) return;
    _me->_frames = 0;
    _me->DoRecalc(std::exchange(_me->_delta_time, 0));
}

void ItemsDurabilityManager::DoRecalc(float delta_time) {
    if (const Ref<PlayerCharacter> player = MainGame::me ? MainGame::me->player_char : nullptr) {
        if (const ItemPtr carried = player->GetOverheadItem()) carried->UpdateDurability(delta_time);
        CountDownCooldowns(player->wgo()->data()->GetParams(), delta_time);
    }
    for (const ItemPtr& item : *_drop_items) item->UpdateDurability(delta_time);

    if (_running) {
        // A second routine must not start beside the first, so the time is put aside for a later
        // one.
        _stored_time += delta_time;
    } else {
        StartRoutine(DoRecalcStep(_stored_time == 0 ? delta_time : std::exchange(_stored_time, 0)));
    }
}

engine::Routine ItemsDurabilityManager::DoRecalcStep(float delta_time) {
    _running = true;
    // With 103 objects a slice is 25, and the routine waits before 25, 50, 75 and 100. Fewer than
    // 4 objects give 0, which the check below needs to rule out before the modulo; they are done
    // in one go.
    const std::size_t slice = _objs->size() / BREAK_WGOS_CYCLE_INTO_FRAMES;
    for (std::size_t i = 0; i < _objs->size(); ++i) {
        if (slice > 0 && i > 0 && i % slice == 0) co_await engine::FrameEnd();
        // The list may have become shorter during the wait.
        const WorldGameObject* wgo = i < _objs->size() ? (*_objs)[i].get() : nullptr;
        if (wgo) engine::Guarded(wgo->obj_id, [&] { WearContents(*wgo, delta_time); });
    }
    // Has to be reached at the end of each run, or DoRecalc would go on storing time and start no
    // further routine.
    _running = false;
}
