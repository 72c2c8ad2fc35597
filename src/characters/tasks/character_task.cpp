/*
 * Climbs from the object that holds the tree to the world object above it and keeps what it finds,
 * while an empty result is looked for again. The character and the way to the player rest on that
 * lookup; the player is read anew each time.
 */
#include "characters/tasks/character_task.h"

#include "engine/scene/scene_object.h"
#include "foundation/vec_tools.h"
#include "game/main_game.h"
#include "world/components_manager.h"
#include "world/world_game_object.h"

TYPE(WGOBehaviourAction, engine::ActionTask);
TYPE(WGOBehaviourCondition, engine::ConditionTask);

Ref<WorldGameObject> TaskActor::self_wgo() {
    if (!_self_wgo) _self_wgo = tree_object().GetComponentInParent<WorldGameObject>(engine::Among::All);
    return _self_wgo;
}

BaseCharacterComponent& TaskActor::self_ch() { return self_wgo()->components().character(); }

Ref<WorldGameObject> TaskActor::player_wgo() { return MainGame::me->player; }

glm::vec2 TaskActor::WayToPlayer() {
    return VecTools::DirTo(self_wgo()->object().position(), player_wgo()->object().position());
}

const std::string& TaskActor::self_name() const { return tree_object().name(); }
