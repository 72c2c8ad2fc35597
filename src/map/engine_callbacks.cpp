#include "map/engine_callbacks.h"

#include "characters/player_character.h"
#include "data/definitions/item_definition.h"
#include "engine/scene/scene_object.h"
#include "foundation/prefabs.h"
#include "game/main_game.h"
#include "map/floating_world_game_object.h"
#include "world/world_game_object.h"

void EngineCallbacks::OnCurrentItemChanged(Def<ItemDefinition> item, Def<ItemDefinition> prev_item) {
    using Floating = FloatingWorldGameObject;
    if (prev_item && prev_item->is_placable()) Floating::StopCurrentFloating();
    if (!item || !item->is_placable()) return;
    const Ref<WorldGameObject> prefab = Prefabs::me->test_place_obj_prefab;
    const Ref<Floating> floating = Floating::CreateFloatingObject(prefab ? prefab : Prefabs::wgo_prefab());
    floating->wobj()->SetObject(item->id);
    floating->UpdateObjSize();
    Floating::MoveCurrentFloatingObject(MainGame::me->player->object().local_position(), false,
                                        MainGame::me->player_char->direction);
}
