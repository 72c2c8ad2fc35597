#include "world/components_manager.h"

#include "world/world_game_object_component.h"

ComponentsManager::~ComponentsManager() = default;
ComponentsManager::ComponentsManager(WorldGameObject& wgo) : _wgo(wgo) {}
