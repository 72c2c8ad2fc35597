#include "world/world_game_object.h"

float WorldGameObject::GetParam(std::string_view, float) {
    PENDING("the parameters of world objects");
    return {};
}

int WorldGameObject::GetParamInt(std::string_view) {
    PENDING("the parameters of world objects");
    return {};
}

void WorldGameObject::SetParam(std::string_view, float) { PENDING("the parameters of world objects"); }

void WorldGameObject::SetParam(const GameRes&) { PENDING("the parameters of world objects"); }

void WorldGameObject::AddToParams(const GameRes&) { PENDING("the parameters of world objects"); }

void WorldGameObject::AddToParams(std::string_view, float) { PENDING("the parameters of world objects"); }

void WorldGameObject::SubParam(std::string_view, float) { PENDING("the parameters of world objects"); }

float WorldGameObject::energy() {
    PENDING("the parameters of world objects");
    return {};
}

void WorldGameObject::set_energy(float) { PENDING("the parameters of world objects"); }

float WorldGameObject::sanity() {
    PENDING("the parameters of world objects");
    return {};
}

void WorldGameObject::set_sanity(float) { PENDING("the parameters of world objects"); }

float WorldGameObject::hp() {
    PENDING("the parameters of world objects");
    return {};
}

void WorldGameObject::set_hp(float) { PENDING("the parameters of world objects"); }

float WorldGameObject::progress() {
    PENDING("the parameters of world objects");
    return {};
}

void WorldGameObject::set_progress(float) { PENDING("the parameters of world objects"); }

void WorldGameObject::ClearTiredness() { PENDING("the parameters of world objects"); }

float WorldGameObject::quality_k() {
    PENDING("the parameters of world objects");
    return {};
}

float WorldGameObject::quality() {
    PENDING("the parameters of world objects");
    return {};
}

float WorldGameObject::GetDecayFactor() {
    PENDING("the parameters of world objects");
    return {};
}

std::string WorldGameObject::GetObjectConditionString(const std::string&) {
    PENDING("the parameters of world objects");
    return {};
}

void WorldGameObject::OnQualityChanged(float) { PENDING("the parameters of world objects"); }

bool WorldGameObject::IsEnough(const SmartRes*) {
    PENDING("the parameters of world objects");
    return {};
}

bool WorldGameObject::IsEnough(const GameRes*) {
    PENDING("the parameters of world objects");
    return {};
}

void WorldGameObject::RemoveSmartRes(const SmartRes*) { PENDING("the parameters of world objects"); }

void WorldGameObject::ReceiveSmartRes(const SmartRes*, Ref<WorldGameObject>) {
    PENDING("the parameters of world objects");
}
