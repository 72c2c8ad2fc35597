#include "world/world_game_object.h"

void WorldGameObject::DoPreZeroHPActivity() { PENDING("death and removal of world objects"); }

void WorldGameObject::DoZeroHPActivity() { PENDING("death and removal of world objects"); }

void WorldGameObject::DropItems(const std::vector<ItemPtr>&, Direction) {
    PENDING("death and removal of world objects");
}

void WorldGameObject::DropStory(float, float, float) { PENDING("death and removal of world objects"); }

void WorldGameObject::ReplaceWithObject(const std::string&, bool) {
    PENDING("death and removal of world objects");
}

void WorldGameObject::DestroyMe() { PENDING("death and removal of world objects"); }

void WorldGameObject::UnlinkWithSpawnerIfExists() { PENDING("death and removal of world objects"); }

void WorldGameObject::UpdatePathCell() { PENDING("death and removal of world objects"); }

void WorldGameObject::MarkForRemoval() { PENDING("death and removal of world objects"); }

void WorldGameObject::ProcessRemove() { PENDING("death and removal of world objects"); }

bool WorldGameObject::is_removing() {
    PENDING("death and removal of world objects");
    return {};
}

void WorldGameObject::set_is_removing(bool) { PENDING("death and removal of world objects"); }
