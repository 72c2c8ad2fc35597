/*
 * Handles a spot at a world object where a player character stands to work: which way he looks
 * there, whether the spot is free, how far he is from it and whether he has arrived. StartDocks
 * gives the spot its parent and, if need be, its direction; SetTarget then ties a character to it.
 * CheckIfReached needs that character and leaves its findings in public fields that tell whether
 * to walk, turn or stop. CalcDistToTarget and CheckIfReached both write the distance by which
 * CompareTo sorts.
 */
#include "world/dock_point.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <stdexcept>

#include "characters/player_character.h"
#include "crafting/craft_component.h"
#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "foundation/extention_tools.h"
#include "foundation/vec_tools.h"
#include "game/vorn_consts.h"
#include "world/components_manager.h"
#include "world/world_game_object.h"
#include "world/world_object_part.h"

TYPE(DockPoint, engine::Component);
TYPE(DockPointMarker, engine::Component);

void DockPoint::StartDocks(Ref<WorldGameObject> parent) {
    shouldnt_be_used = false;
    _parent_wgo = parent;
    // A direction that is already set is kept. The parent has to be stored first, as the search
    // for a direction starts from it.
    if (action_dir == Direction::None) ReFindActionDir();
}

void DockPoint::Reset(bool shouldnt_be_used_now) {
    shouldnt_be_used = shouldnt_be_used_now;
    if (_target) _target->ResetDockPoints();
}

Ref<WorldGameObject> DockPoint::parent_wgo() const {
    // Found on first use and kept, hence the mutable field. While no parent is found, each call
    // searches again.
    if (!_parent_wgo) _parent_wgo = object().GetComponentInParent<WorldGameObject>(engine::Among::All);
    return _parent_wgo;
}

Ref<CraftComponent> DockPoint::craft() const {
    return parent_wgo() ? &parent_wgo()->components().craft() : nullptr;
}

void DockPoint::ReFindActionDir() {
    const engine::Component* middle = parent_wgo().get();
    if (!middle) middle = object().GetComponentInParent<WorldObjectPart>(engine::Among::All);
    // With neither a world object nor a part above it, the old direction stays.
    if (!middle) return;
    glm::vec2 way = VecTools::DirTo(&object(), &middle->object());
    // It is kept as the template would say it, before the mirroring.
    if (object().scale().x < 0) way.x = -way.x;
    action_dir = VecTools::ToDirection(way);
}

Direction DockPoint::GetActionDir() const {
    const bool sideways = action_dir == Direction::Left || action_dir == Direction::Right;
    // Only left and right swap under mirroring. A stored Right is given as Left when the x scale
    // is negative; Up and Down stay.
    return sideways && object().scale().x < 0 ? VecTools::Opposite(action_dir) : action_dir;
}

bool DockPoint::IsUnreachable(float player_radius) const {
    const auto near = engine::Physics::Find(
        engine::Shape::Circle(glm::vec2(object().position()), player_radius), VornConsts::WALLS_MASK);
    return std::ranges::any_of(near, [&](const engine::Collider* collider) {
        const auto* owner = collider->object().GetComponentInParent<WorldGameObject>();
        // Triggers and the parent's own colliders don't block. A solid collider without a world
        // object above it does.
        return !collider->trigger() && (!owner || parent_wgo() != owner);
    });
}

bool DockPoint::IsFreeForPlayer() const {
    // The physics query comes last, so it is skipped for spots that the two flags already rule
    // out.
    return active() && !shouldnt_be_used && !IsUnreachable(PlayerCharacter::PLAYER_RADIUS);
}

glm::vec3 DockPoint::GetDropPos() const {
    const Direction ahead = GetActionDir();
    return {glm::vec2(object().position()) + VecTools::ToVec(ahead) * DROP_OFFSET_FORWARD +
                VecTools::ToVec(VecTools::ClockwiseDir(ahead)) * DROP_OFFSET_RIGHT,
            0};
}

void DockPoint::SetTarget(Ref<PlayerCharacter> target) {
    _target = target;
    // _target is set before this, as the call without an argument measures from it. Without a
    // target the largest float puts the spot behind nearer ones in CompareTo.
    _dist_to_target = target ? CalcDistToTarget() : std::numeric_limits<float>::max();
}

float DockPoint::CalcDistToTarget(Ref<PlayerCharacter> target) {
    if (!target) target = _target;
    if (!target) {
        LogError("null target");
        return 0;
    }
    const glm::vec3 before = target->go()->position() +
                             VecTools::ToVec3(target->anim_direction()) * (VornConsts::GRID_SIZE / 2.0f);
    // Stored even when another character was passed in, so asking for him changes what CompareTo
    // sees.
    return _dist_to_target = glm::distance(before, object().position());
}

void DockPoint::CheckIfReached() {
    const glm::vec2 way = VecTools::DirTo(_target->go(), &object());
    _dist_to_target = glm::length(way);
    const bool on_it = _dist_to_target < EPS;
    reached = on_it && GetActionDir() == _target->anim_direction();
    just_rotate = !reached && (on_it || _dist_to_target < _target->step());
    // Walking means a distance of at least EPS, so the division can't be by zero: a way of (0.3,
    // 0.4) has length 0.5 and gives (0.6, 0.8). Once reached, the last reach_dir stays.
    if (!reached) reach_dir = just_rotate ? VecTools::ToVec(GetActionDir()) : way / _dist_to_target;
}

int DockPoint::CompareTo(const DockPoint& other) const {
    if (ExtentionTools::EqualsTo(_dist_to_target, other._dist_to_target)) return 0;
    // Nearer comes first: 10 against 30 gives -1, and 30 against 10 gives 1.
    return other._dist_to_target < _dist_to_target ? 1 : -1;
}

Ref<engine::SceneObject> DockPointMarker::GetMarker(Direction dir) const {
    if (dir < Direction::Right || dir > Direction::Down) throw std::out_of_range("dir");
    // The arrow is on the side opposite to the look: who looks right stands on the left.
    return dir == Direction::Right ? left : dir == Direction::Up ? down : dir == Direction::Left ? right : up;
}
