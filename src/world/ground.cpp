/*
 * Keeps flat pictures at a depth and in a drawing order that follow from their place. While
 * enabled, a GroundObject is on the list of regular updates, and it does its work only after its
 * object has moved.
 */
#include "world/ground.h"

#include "engine/render/sprite_renderer.h"
#include "engine/scene/scene_object.h"
#include "game/custom_update_manager.h"
#include "game/vorn_consts.h"
#include "world/look/round_and_sort_component.h"

TYPE(Ground, engine::Component);
TYPE(GroundObject, engine::Component);

float GroundObject::GetGroundZ(glm::vec2 pos) {
    // Depth grows by 0.001 per cell to the right, so at ten cells it is the shift plus 0.01.
    return pos.x / VornConsts::GRID_SIZE * 0.001f + RoundAndSortComponent::GROUND_Z_SHIFT;
}

void GroundObject::set_can_move(bool value) {
    // Has to come before the flag is cleared, or CustomUpdate would return at once.
    if (!value) CustomUpdate();
    _can_move = value;
}

void GroundObject::OnEnable() { CustomUpdateManager::regular_updates->AddToList(this, nullptr); }

void GroundObject::OnDisable() { CustomUpdateManager::regular_updates->RemoveFromList(this, nullptr); }

void GroundObject::CustomUpdate() {
    if (!_can_move || !object().moved()) return;
    const glm::vec2 place(object().position());
    object().SetPosition({place, GetGroundZ(place)});
    // Comes after SetPosition, so that this own move isn't taken for a new one.
    object().ClearMoved();
    auto* picture = object().GetComponent<engine::SpriteRenderer>();
    if (!picture) return;
    if (!RoundAndSortComponent::DoesSpriteBelongToGround(picture))
        picture->sorting_layer = engine::SortingLayer::Named("on_ground");
    picture->sorting_order = RoundAndSortComponent::GetSpriteOrderN(place.x, place.y);
}
