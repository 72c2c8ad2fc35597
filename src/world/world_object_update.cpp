#include "world/world_game_object.h"

void WorldGameObject::CustomFixedUpdate(float) { PENDING("events and scripts of world objects"); }

void WorldGameObject::CustomUpdate(float) { PENDING("events and scripts of world objects"); }

void WorldGameObject::CustomLateUpdate() { PENDING("events and scripts of world objects"); }

glm::vec3 WorldGameObject::pos3() {
    PENDING("events and scripts of world objects");
    return {};
}

glm::vec2 WorldGameObject::pos() {
    PENDING("events and scripts of world objects");
    return {};
}

glm::vec2 WorldGameObject::grid_pos() {
    PENDING("events and scripts of world objects");
    return {};
}

void WorldGameObject::CheckPositionCache() { PENDING("events and scripts of world objects"); }

void WorldGameObject::RefreshPositionCache() { PENDING("events and scripts of world objects"); }

glm::vec2 WorldGameObject::DirTo(glm::vec2) {
    PENDING("events and scripts of world objects");
    return {};
}

glm::vec2 WorldGameObject::DirTo(Ref<WorldGameObject>) {
    PENDING("events and scripts of world objects");
    return {};
}

void WorldGameObject::FireEvent(const std::string&, float) { PENDING("events and scripts of world objects"); }

void WorldGameObject::UpdateDelayedEvents(float) { PENDING("events and scripts of world objects"); }

void WorldGameObject::AddInteractionEvent(const std::string&) {
    PENDING("events and scripts of world objects");
}

void WorldGameObject::AdditionalSerialize(SerializableWGO&) {
    PENDING("events and scripts of world objects");
}

void WorldGameObject::AdditionalDeserialize(const SerializableWGO&) {
    PENDING("events and scripts of world objects");
}

void WorldGameObject::CheckNeededAttachedScript() { PENDING("events and scripts of world objects"); }

void WorldGameObject::AttachFlowScript(const std::string&, Ref<WorldGameObject>,
                                       Callback<const std::string&>) {
    PENDING("events and scripts of world objects");
}

std::string WorldGameObject::ReplaceStringParams(std::string) {
    PENDING("events and scripts of world objects");
    return {};
}

void WorldGameObject::OnBeganObjectModifications() { PENDING("events and scripts of world objects"); }

void WorldGameObject::AnimatorExitAnyCustomLoop() { PENDING("events and scripts of world objects"); }

void WorldGameObject::AnimationEventAction() { PENDING("events and scripts of world objects"); }

void WorldGameObject::FailAnimationEventAction() { PENDING("events and scripts of world objects"); }

void WorldGameObject::TriggerSmartAnimation(const std::string&) {
    PENDING("events and scripts of world objects");
}

void WorldGameObject::TriggerSmartAnimation(const std::string&, Callback<>, float) {
    PENDING("events and scripts of world objects");
}
