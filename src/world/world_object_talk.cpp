#include "world/world_game_object.h"

#include "gui/universal_object_info.h"

BubbleWidgetDataContainer& WorldGameObject::bubble() {
    PENDING("speech and bubbles of world objects");
    throw engine::Missing("BubbleWidgetDataContainer");
}

void WorldGameObject::RedrawBubble(std::optional<bool>) { PENDING("speech and bubbles of world objects"); }

Shared<BubbleWidgetTextData> WorldGameObject::SetBubbleWidgetData(const std::string&, BubbleWidgetID) {
    PENDING("speech and bubbles of world objects");
    return {};
}

void WorldGameObject::SetBubbleWidgetData(const Shared<BubbleWidgetData>&, BubbleWidgetID) {
    PENDING("speech and bubbles of world objects");
}

Shared<BubbleWidgetTextData> WorldGameObject::GetQualityWidgetData() {
    PENDING("speech and bubbles of world objects");
    return {};
}

void WorldGameObject::SetQualityHint(bool) { PENDING("speech and bubbles of world objects"); }

void WorldGameObject::DrawFishingPullBubble(const std::string&) {
    PENDING("speech and bubbles of world objects");
}

Ref<BubbleCornerPoint> WorldGameObject::GetBubbleCornerPoint() {
    PENDING("speech and bubbles of world objects");
    return {};
}

Ref<engine::SceneObject> WorldGameObject::bubble_pos_tf() {
    PENDING("speech and bubbles of world objects");
    return {};
}

glm::vec3 WorldGameObject::bubble_pos() {
    PENDING("speech and bubbles of world objects");
    return {};
}

void WorldGameObject::Say(const std::string&, Callback<>, std::optional<bool>, SpeechBubbleType, VoiceID) {
    PENDING("speech and bubbles of world objects");
}

bool WorldGameObject::ShowBubbleToLeft(std::optional<bool>) {
    PENDING("speech and bubbles of world objects");
    return {};
}

void WorldGameObject::ShowMultianswer(const std::vector<Shared<AnswerVisualData>>&,
                                      Callback<const std::string&>, std::optional<bool>, Callback<>,
                                      Ref<WorldGameObject>) {
    PENDING("speech and bubbles of world objects");
}

int WorldGameObject::GetRelation(const std::string&) {
    PENDING("speech and bubbles of world objects");
    return {};
}

void WorldGameObject::ShowRelationChangeBubble(int) { PENDING("speech and bubbles of world objects"); }

UniversalObjectInfo WorldGameObject::GetUniversalObjectInfo() {
    PENDING("speech and bubbles of world objects");
    return {};
}

Shared<engine::Sprite> WorldGameObject::GetHeadSprite() {
    PENDING("speech and bubbles of world objects");
    return {};
}

std::string WorldGameObject::GetCraftAmountCounter(const CraftDefinition&, int) {
    PENDING("speech and bubbles of world objects");
    return {};
}

bool WorldGameObject::IsInRange(Ref<WorldGameObject>, float) {
    PENDING("speech and bubbles of world objects");
    return {};
}

bool WorldGameObject::IsInRange(Ref<engine::SceneObject>, float) {
    PENDING("speech and bubbles of world objects");
    return {};
}

bool WorldGameObject::has_removal_craft() {
    PENDING("speech and bubbles of world objects");
    return {};
}
