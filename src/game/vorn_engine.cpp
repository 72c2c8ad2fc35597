#include "game/vorn_engine.h"

#include "data/definitions/game_balance.h"
#include "data/definitions/item_definition.h"

void VornEngine::Init(Ref<engine::SceneObject> world_root, Shared<VornEngineCallbacks> custom_callbacks) {
    _world_root = world_root;
    _callbacks = std::move(custom_callbacks);
}

void VornEngine::_OnItemChanged(Def<ItemDefinition> item) {
    const std::string id = item ? item->id : "", before = std::exchange(*_cur_item, id);
    if (before == id || !callbacks()) return;
    callbacks()->OnCurrentItemChanged(item, GameBalance::me()->GetDataOrNull<ItemDefinition>(before));
    // Putting the former one away has cancelled the selection.
    _cur_item = id;
}
