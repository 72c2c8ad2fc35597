#include "world/world_game_object.h"

#include "engine/core/rect.h"

void WorldGameObject::Redraw(bool) { PENDING("the look of world objects"); }

void WorldGameObject::RedrawPart(Ref<WorldObjectPart>&, const std::string&, const std::string&, float) {
    PENDING("the look of world objects");
}

Ref<WorldObjectPart> WorldGameObject::SmartInstantiate(Ref<WorldObjectPart>, float) {
    PENDING("the look of world objects");
    return {};
}

void WorldGameObject::RedrawVariation() { PENDING("the look of world objects"); }

bool WorldGameObject::CanBeRotatedWhilePlacing() {
    PENDING("the look of world objects");
    return {};
}

void WorldGameObject::NextVariationRadiobutton() { PENDING("the look of world objects"); }

void WorldGameObject::PrevVariationRadiobutton() { PENDING("the look of world objects"); }

engine::Rect WorldGameObject::GetTotalBounds() {
    PENDING("the look of world objects");
    return {};
}

void WorldGameObject::UpdateTransparentParts() { PENDING("the look of world objects"); }

void WorldGameObject::ApplySkin(const std::string&) { PENDING("the look of world objects"); }

void WorldGameObject::ApplyCurrentSkin() { PENDING("the look of world objects"); }

void WorldGameObject::ForceRedrawInSmartDrawer() { PENDING("the look of world objects"); }

void WorldGameObject::RoundContentPos() { PENDING("the look of world objects"); }

void WorldGameObject::SetBuildingColor(const engine::Color&) { PENDING("the look of world objects"); }

void WorldGameObject::ShowMark(MarkType) { PENDING("the look of world objects"); }

void WorldGameObject::RemoveMark() { PENDING("the look of world objects"); }

void WorldGameObject::MarkObjectAsCanBeRemoved(Ref<engine::SceneObject>) {
    PENDING("the look of world objects");
}

void WorldGameObject::CancelCanBeRemoved() { PENDING("the look of world objects"); }

void WorldGameObject::DrawPuffFX(const engine::Rect*) { PENDING("the look of world objects"); }
