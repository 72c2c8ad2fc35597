/*
 * Derives from an object's place how it is layered with others. What belongs to the ground gets a
 * sorting order and the depth of the ground; other objects get a depth from their row and column,
 * or a forced one. DoUpdateStuff does this work and returns early while the object rests. Enabling
 * the component enters it in the update lists, and objects that don't move can be sorted once and
 * switched off.
 */
#include "world/look/round_and_sort_component.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "characters/base_character_component.h"
#include "engine/render/sprite_renderer.h"
#include "game/custom_update_manager.h"
#include "game/main_game.h"
#include "game/vorn_consts.h"
#include "world/components_manager.h"
#include "world/ground.h"
#include "world/world_game_object.h"
#include "world/world_object_part.h"

namespace {

constexpr float CELL_SIZE = VornConsts::GRID_SIZE;
// One row weighs as much as 1000 columns, so the column merely settles the order within about the
// same row.
constexpr float DEPTH_OF_ROW = 20, DEPTH_OF_COLUMN = 0.02f;

}  // namespace

TYPE(SnapToGridComponent, engine::Component);
TYPE(RoundAndSortComponent, SnapToGridComponent);

void SnapToGridComponent::DoRound() {
    // A divider of 2 gives steps of 0.5, so 1.3 snaps to 1.5. Dividers below 1 count as 1, which
    // also avoids dividing by zero.
    const float step = 1 / static_cast<float>(std::max(grid_divider, 1));
    const glm::vec3 place = object().local_position();
    const glm::vec3 snapped(RoundEven(place.x / step) * step, RoundEven(place.y / step) * step, place.z);
    if (glm::distance(place, snapped) >= 0.001f) object().SetLocalPosition(snapped);
}

bool RoundAndSortComponent::DoesSpriteBelongToGround(const engine::SpriteRenderer* sprite) {
    if (!sprite) return false;
    const std::string& layer = sprite->sorting_layer.name();
    const auto has = [&](const char* word) { return layer.find(word) != std::string::npos; };
    // The first three are found anywhere in the layer's name; "drops" must be the whole name.
    return has("behind ground") || has("ground_") || has("on_ground") || layer == "drops";
}

// The order falls as y rises: two cells up gives -20, two cells down gives 20. The first argument
// plays no part.
int RoundAndSortComponent::GetSpriteOrderN(float, float y) { return -RoundToInt(y / CELL_SIZE * 10); }

void RoundAndSortComponent::DoUpdateStuff(bool force) {
    const glm::vec3 way = object().local_position() - _prev_pos;
    // The flag is cleared even when the update is forced. The way is compared squared, so moves
    // below about 0.03 are passed over; they add up, because _prev_pos changes just when the work
    // is done.
    if (!std::exchange(_pos_dirty, false) && !force && glm::dot(way, way) < 0.001f) return;

    auto* picture = object().GetComponent<engine::SpriteRenderer>();
    const glm::vec2 place(object().position());
    const bool lies = DoesSpriteBelongToGround(picture);
    if (picture) picture->sorting_order = lies ? GetSpriteOrderN(place.x, place.y) : 0;
    if (!_world_part) _world_part = object().GetComponentInChildren<WorldObjectPart>(engine::Among::Shown);
    const float floor = floor_line + static_cast<float>(_world_part ? _world_part->floor_line : 0);
    // A fine tuning of 5 adds 0.05, and for things on the ground alone; a forced depth counts for
    // the others alone. Standing 3 rows up and 5 columns along gives 60 + 0.1 = 60.1.
    const float depth = lies ? GroundObject::GetGroundZ(place) + static_cast<float>(fine_tune_z) / 100
                             : _force_z.value_or((floor + place.y) / CELL_SIZE * DEPTH_OF_ROW +
                                                 place.x / CELL_SIZE * DEPTH_OF_COLUMN);

    // Only the depth is written: the way through the world's scale and back would let x and y creep.
    const engine::SceneObject* parent = object().parent();
    // The stored place includes the new depth, so this write doesn't look like a move next time.
    _prev_pos = {glm::vec2(object().local_position()), parent ? parent->ToLocal({place, depth}).z : depth};
    object().SetLocalPosition(_prev_pos);
}

void RoundAndSortComponent::SetZ(std::optional<float> z) {
    _force_z = z;
    // Without this an object at rest would keep its old depth. An empty value returns it to the
    // computed one.
    _pos_dirty = true;
}

void RoundAndSortComponent::OnChangedSprite() {
    // A new picture may come with another part and floor line, so the part is looked up again.
    _world_part = nullptr;
    DoUpdateStuff(true);
}

void RoundAndSortComponent::OnEnable() {
    const int layer = object().layer();
    // The choice is kept in a field so that OnDisable leaves the same lists, even if the layer has
    // changed since.
    _high_priority = layer == VornConsts::CHAR_LAYER || layer == VornConsts::DROP_LAYER;
    (_high_priority ? CustomUpdateManager::high_prio_updates : CustomUpdateManager::regular_updates)
        ->AddToList(this, this);
    (_high_priority ? CustomUpdateManager::high_prio_late_updates : CustomUpdateManager::late_updates)
        ->AddToList(this, this);
}

void RoundAndSortComponent::OnDisable() {
    (_high_priority ? CustomUpdateManager::high_prio_updates : CustomUpdateManager::regular_updates)
        ->RemoveFromList(this, this);
    (_high_priority ? CustomUpdateManager::high_prio_late_updates : CustomUpdateManager::late_updates)
        ->RemoveFromList(this, this);
}

void RoundAndSortComponent::DisableComponentOnStaticObjects() {
    const auto all =
        MainGame::me->world_root->GetComponentsInChildren<RoundAndSortComponent>(engine::Among::All);
    LogInfo("DisableComponentOnStaticObjects, count = ", all.size());
    for (RoundAndSortComponent* sorter : all) {
        auto* wgo = sorter->object().GetComponent<WorldGameObject>();
        // Players and objects with an enabled character move by themselves and must go on being
        // sorted.
        if (wgo && (wgo->is_player() || wgo->components().character().enabled())) continue;
        // What lies on the ground is thrown about, however long it has lain there.
        if (sorter->object().layer() == VornConsts::DROP_LAYER) continue;
        // This sorts the object a last time before regular updates end for it.
        sorter->DoUpdateStuff();
        sorter->SetEnabled(false);
    }
}
