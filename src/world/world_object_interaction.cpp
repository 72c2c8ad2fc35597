#include "world/world_game_object.h"

void WorldGameObject::Interact(Ref<WorldGameObject>, bool, float) {
    PENDING("interaction with world objects");
}

void WorldGameObject::PrepareForInteraction(Ref<BaseCharacterComponent>) {
    PENDING("interaction with world objects");
}

void WorldGameObject::UnprepareForInteraction() { PENDING("interaction with world objects"); }

bool WorldGameObject::CheckDisabledInteractions() {
    PENDING("interaction with world objects");
    return {};
}

bool WorldGameObject::CheckIfDisabledInTutorial() {
    PENDING("interaction with world objects");
    return {};
}

bool WorldGameObject::DoAction(Ref<WorldGameObject>, float) {
    PENDING("interaction with world objects");
    return {};
}

void WorldGameObject::DoActionNetSynced(Ref<WorldGameObject>, float) {
    PENDING("interaction with world objects");
}

void WorldGameObject::DoAnimAction() { PENDING("interaction with world objects"); }

void WorldGameObject::OnWorkAction() { PENDING("interaction with world objects"); }

void WorldGameObject::OnWorkFinished() { PENDING("interaction with world objects"); }

void WorldGameObject::UpdateCraftStateAnim() { PENDING("interaction with world objects"); }

void WorldGameObject::OnCraftStateChanged() { PENDING("interaction with world objects"); }

bool WorldGameObject::CanProcessWork() {
    PENDING("interaction with world objects");
    return {};
}

bool WorldGameObject::player_cant_work() {
    PENDING("interaction with world objects");
    return {};
}

bool WorldGameObject::ActionCanBeDone(ItemType) {
    PENDING("interaction with world objects");
    return {};
}

void WorldGameObject::RewardForWork() { PENDING("interaction with world objects"); }

void WorldGameObject::TryStartCraft(const std::string&) { PENDING("interaction with world objects"); }
