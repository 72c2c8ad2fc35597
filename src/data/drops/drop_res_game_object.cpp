/*
 * Carries a thing on the ground from its landing to its pickup. UpdateMe moves it, tries to merge
 * it with its neighbours once its waiting time is over, and then either flies it to its goal or
 * plays its hop; FixedUpdateMe grows its collider and makes it solid. The range check chooses a
 * collector to fly to, after which CollectDrop ends the drop or UnsuccessfullPickup lays it down
 * again. Flights switch kicking off and turn the body kinematic and the collider into a trigger,
 * and both have to be undone together. Once is_collected is set, the updates leave the drop alone.
 */
#include "data/drops/drop_res_game_object.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "characters/base_character_component.h"
#include "characters/combat/kick_component.h"
#include "characters/player_character.h"
#include "data/definitions/item_definition.h"
#include "data/drops/drops_list.h"
#include "data/item.h"
#include "engine/animation/tween.h"
#include "engine/audio/audio.h"
#include "engine/core/time.h"
#include "engine/physics/body.h"
#include "engine/physics/circle_collider.h"
#include "engine/physics/physics.h"
#include "engine/render/sprite_renderer.h"
#include "engine/render/text_renderer.h"
#include "foundation/extention_tools.h"
#include "game/vorn_consts.h"
#include "gui/hud/drop_collect_gui.h"
#include "map/world_map.h"
#include "world/components_manager.h"
#include "world/world_game_object.h"

using engine::Physics;
using engine::Shape;
using engine::Time;

TYPE(DropResCurve);
TYPE(DropResGameObject, engine::Component);

namespace {

constexpr float CELL = VornConsts::GRID_SIZE;
// Kept squared because it is compared with CellsSqr, which saves taking a root.
constexpr float REACH_SQR = VornConsts::INTERACTIVE_DROPS_RADUIS * VornConsts::INTERACTIVE_DROPS_RADUIS;
// What a landing drop has to be clear of before things bump into it.
constexpr std::uint32_t POSSIBLE_MASK = VornConsts::WALLS_MASK | 1 << VornConsts::CHAR_LAYER;

// Turns a way in pixels into a squared distance in cells: 3 cells across and 4 up give 25.
float CellsSqr(glm::vec2 way) { return glm::dot(way / CELL, way / CELL); }

}  // namespace

DropResGameObject::DropResGameObject() : res(Item::empty()) {}

glm::vec3 DropResGameObject::pos() const { return object().position(); }

// Looked up anew at each call. The callers use the result untested, so a drop's object must carry
// a circle collider.
Ref<engine::CircleCollider> DropResGameObject::col() const {
    return object().GetComponent<engine::CircleCollider>();
}

// The curve index is -1 when nothing hops, so it has to be tested before it is used on the list.
float DropResGameObject::bounce_curve_factor() const {
    return _chosen_curve < 0 ? 0 : anim_curves[_chosen_curve].duration_factor;
}

// An item without a definition counts as not big.
bool DropResGameObject::is_big() const { return res->definition() && res->definition()->is_big(); }

// The component is made at the first call and tied to this drop before anyone gets it; later calls
// give the same one.
KickComponent& DropResGameObject::kick_component() {
    if (!*_kick_component) {
        *_kick_component = Shared<KickComponent>::Make();
        (*_kick_component)->SetDropResGameObject(this);
    }
    return **_kick_component;
}

void DropResGameObject::RedrawStackCounter() {
    if (!stack_label) return;
    // A single unit shows no number.
    stack_label->object().SetActive(res->value > 1);
    stack_label->text = std::to_string(res->value);
}

// ---- Lying and moving ----

void DropResGameObject::UpdateMe() {
    collect_delay -= Time::delta();
    if (is_collected) return;
    if (_is_moving) object().SetXY(glm::vec2(pos()) + _move_dir * Time::delta());
    // The time runs down only until merging is done. DoTryMerging leaves a drifting drop unmarked,
    // so that one tries again each frame.
    if (!_do_merge_done && (_try_do_merge_after -= Time::delta()) < 0) DoTryMerging();
    // Merging may have given away the last unit and removed this drop, so the flag is asked again.
    if (is_collected) return;
    // A flight to a point starts at once, while a flight to a collector waits until collect_delay
    // has run out.
    if (_performing_drop_and_fly || (has_target() && collect_delay <= 0)) {
        PerformDropMovementLogics();
    } else {
        PlayBounce();
    }
}

void DropResGameObject::FixedUpdateMe(float delta_time) {
    if (is_collected) return;
    engine::CircleCollider& circle = *col();
    // Grows by a fixed amount per physics step, whatever delta_time is: from 0.001 to 0.006, then
    // 0.011, and never beyond _col_radius.
    if (circle.radius() < _col_radius)
        circle.SetRadius(std::min(circle.radius() + COL_RADIUS_STEP, _col_radius));
    kick_component().FixedUpdateComponent(delta_time);
    // A fresh drop stays a trigger until no wall or character overlaps it, so that it does not
    // become solid inside one. This happens once; a drop with a target has to stay a trigger.
    if (_just_spawned && circle.trigger() && !has_target() &&
        Physics::Find(Shape::Circle(pos(), circle.radius()), POSSIBLE_MASK).empty()) {
        circle.SetTrigger(false);
        _just_spawned = false;
    }
}

void DropResGameObject::PlayBounce() {
    _drop_time += Time::delta();
    // Also keeps the division below from a bounce_time of 0 and the list from an index of -1.
    if (_drop_time > bounce_time || bounce_time <= 0 || _chosen_curve < 0) return;
    const float height = anim_curves[_chosen_curve].curve.Evaluate(_drop_time / bounce_time);
    object_transform->SetLocalPosition({0, height * bounce_height, 0});
    _shadow_tf->SetLocalScale(glm::vec3(1 + height * shadow_size_k));
    // The shadow fades as the picture rises: a height of 0.5 with a factor of 0.5 leaves an alpha
    // of 0.5, and the floor of 0 catches higher hops.
    _shadow_renderer->color.a = std::max(1 - 2 * height * shadow_alfa_k, 0.0f);
}

void DropResGameObject::StopBounce() {
    // Clearing the curve first stops PlayBounce from setting the height against the tween. Nothing
    // is left to do if no hop was chosen or the picture is already down.
    if (std::exchange(_chosen_curve, -1) < 0 || glm::length(object_transform->local_position()) < 0.0001f)
        return;
    engine::Tween::MoveLocal(*object_transform, glm::vec3(0), 0.2f);
}

void DropResGameObject::DoTryMerging() {
    if (_is_moving) return;
    // Marked even when no neighbour is found. This drop does not search again, but others may
    // still merge with it.
    _do_merge_done = true;
    if (!res->definition() || is_big() || res->value >= res->definition()->stack_count) return;
    for (engine::Collider* collider :
         Physics::Find(Shape::Circle(pos(), MERGE_RADIUS * CELL), VornConsts::DROPS_MASK)) {
        auto* other = collider->object().GetComponent<DropResGameObject>();
        if (!other || other == this || other->is_collected || other->_is_moving) continue;
        if (other->res->IsEmpty() || other->res->id != res->id) continue;
        // The larger stack takes from the smaller, and at a tie the other one takes. With 3 here,
        // 5 there and a limit of 10, the other becomes 8 and this drop is removed; with a limit of
        // 6 it takes 1, and the search goes on with 2.
        if (other->res->value < res->value) {
            TakeUnitsFrom(*other);
        } else {
            other->TakeUnitsFrom(*this);
        }
        if (is_collected) return;
    }
}

void DropResGameObject::TakeUnitsFrom(DropResGameObject& other) {
    // With a limit of 10, a stack of 8 takes 2 from a stack of 5, which keeps 3. The definition is
    // used untested; DoTryMerging has checked it, and both drops have the same id.
    const int count = std::min(res->definition()->stack_count - res->value, other.res->value);
    if (count < 1) return;
    res->value += count;
    other.res->value -= count;
    RedrawStackCounter();
    other.RedrawStackCounter();
    if (other.res->value == 0) other.RemoveFromWorld();
}

void DropResGameObject::SetFlyDestination(glm::vec2 dest_global_pos, bool fly_without_collider) {
    ChangeKickableState(false);
    _target_obj = nullptr;
    _just_spawned = false;
    _performing_drop_and_fly = true;
    _dest_global_pos = dest_global_pos;
    // Comes after the kick is broken off and the flight is marked: OnKickedDropStoped makes the
    // collider solid while neither a flight nor a target is set.
    SetDropCollectingState(true);
    // Notes only a collider that was on, so that the arrival does not switch on one that was off
    // before.
    _flying_without_collider = fly_without_collider && col()->enabled();
    if (_flying_without_collider) col()->SetEnabled(false);
}

void DropResGameObject::PerformDropMovementLogics() {
    const bool flying = _performing_drop_and_fly;
    const glm::vec2 goal = flying ? _dest_global_pos : glm::vec2(_target_obj->object().position());
    const glm::vec2 way = goal - glm::vec2(pos());
    dist = glm::length(way);
    // Big things and those outside the magnet radius keep their target but do not move.
    if (!flying && (is_big() || dist >= VornConsts::DROPS_MAGNET_RADIUS)) return;

    const bool to_player = _target_obj && _target_obj->is_player();
    // The pull of the player is stronger from afar: at 99.8 pixels the first two factors make 1,
    // at 49.8 they make 0.5.
    const float haste = to_player ? (dist + 0.2f) * 0.01f * VornConsts::INTERACTIVE_DROPS_MAGNET_SPEED_K : 1;
    // However long the frame, it stops at its goal.
    const float step = std::min(speed * Time::delta() * CELL * haste, dist);
    // At a distance of 0 the step is 0 too, so the division by dist is never reached.
    if (step > 0) object().SetXY(glm::vec2(pos()) + way / dist * step);

    // A flight to a point counts as over within about 0.32 cells, the root of 0.1. A flight to a
    // collector does not end here but by touching him.
    if (!flying || CellsSqr(goal - glm::vec2(pos())) >= 0.1f) return;
    _performing_drop_and_fly = false;
    if (std::exchange(_flying_without_collider, false)) col()->SetEnabled(true);
    ChangeKickableState(true);
    SetDropCollectingState(false);
}

void DropResGameObject::MakeObjectMove(glm::vec2 dir) {
    _is_moving = true;
    _move_dir = dir;
}

void DropResGameObject::OnKickedDropStoped() {
    // In flight it has to stay a trigger, or it would bump into things on its way.
    if (!has_target() && !_performing_drop_and_fly) col()->SetTrigger(false);
}

// While it flies, SetXY alone should move it, so the body is made kinematic and loses its speed.
// The body may be absent, the collider may not.
void DropResGameObject::SetDropCollectingState(bool for_collect) {
    if (auto* body = object().GetComponent<engine::Body>()) {
        body->SetBodyType(for_collect ? engine::BodyType::Kinematic : engine::BodyType::Dynamic);
        body->SetVelocity({0, 0});
    }
    col()->SetTrigger(for_collect);
}

void DropResGameObject::ChangeKickableState(bool now_kickable) {
    KickComponent& kick = kick_component();
    kick.set_enabled(now_kickable);
    if (now_kickable) {
        kick.StartComponent();
    } else {
        kick.InterruptKick(false);
    }
    // Called last, when the enabled flag is set and the kick has been started or broken off.
    kick.OnEnableStateChanged();
}

// ---- Being picked up ----

void DropResGameObject::ProcessDropCollectorRangeCheck(Ref<WorldGameObject> collector_wgo,
                                                       glm::vec3 char_global_pos) {
    if (_performing_drop_and_fly || is_collected) return;
    const float dist_sqr = CellsSqr(char_global_pos - pos());
    // Noted before the tests below, so it stays current for drops out of reach as well.
    if (collector_wgo->is_player()) dist_sqr_to_player = dist_sqr;
    if (dist_sqr > REACH_SQR || has_target() || collect_delay > 0) return;
    if (collector_wgo->CanCollectDrop(this) < 1) {
        // The flag takes the bubble's own answer, so a bubble that was not shown is tried again at
        // the next check.
        if (collector_wgo->is_player() && !is_big() && !_told_of_full_bag)
            _told_of_full_bag = collector_wgo->components().player_character().ShowFullBagBubble();
        return;
    }
    ChangeKickableState(false);
    _target_obj = collector_wgo;
    // If this flight is called off, UnsuccessfullPickup makes the drop solid at once, without the
    // wait of a fresh one.
    _just_spawned = false;
    SetDropCollectingState(true);
}

void DropResGameObject::UnsuccessfullPickup(Ref<WorldGameObject> obj) {
    // A collector without room must not break off a flight to somebody else.
    if (!has_target() || _target_obj != obj) return;
    _target_obj = nullptr;
    SetDropCollectingState(false);
    ChangeKickableState(true);
}

void DropResGameObject::CollectDrop(Ref<WorldGameObject> player) {
    if (is_collected) return;
    LogInfo("<color=yellow>Collect drop</color> ", res->ToString());
    // Gone first: what the goods set off in the player's hands may look at the ground, or save the game.
    RemoveFromWorld();
    player->AddToInventory(res);
    // Only small things make a sound here and are offered for equipping.
    if (res->definition() && res->definition()->is_small()) {
        engine::Audio::Play("pickup", 1, res->id == "coins" ? "pickup_coin" : "pickup1");
        player->TryEquipPickupedDrop(res, true);
    }
    DropCollectGUI::OnDropCollected(res);
}

bool DropResGameObject::CanPickupWithInteraction(Ref<BaseCharacterComponent> inventory_owner) const {
    if (is_collected) return false;
    // A size of 2 passes without a look at the inventory, whereas TryPickupWithInteraction always
    // asks whether the item can be added.
    return (res->definition() && res->definition()->item_size == 2) ||
           inventory_owner->wgo()->data()->CanAddItem(res);
}

bool DropResGameObject::TryPickupWithInteraction(Ref<BaseCharacterComponent> inventory_owner) {
    if (is_collected || !inventory_owner->wgo()->data()->CanAddItem(res)) return false;
    CollectDrop(inventory_owner->wgo());
    return true;
}

void DropResGameObject::SetInteractionHilight(bool interaction) {
    if (sprite_x2_item) sprite_x2_item->color = interaction ? c_hilighted : c_normal;
    if (interaction) {
        currently_higlighted_obj = this;
    } else if (currently_higlighted_obj == this) {
        currently_higlighted_obj = nullptr;
    }
}

// Only marks the drop and cuts its ties; the object itself is not destroyed here. OnDestroy runs
// this again for a drop already collected, so each step has to bear being repeated.
void DropResGameObject::RemoveFromWorld() {
    is_collected = true;
    WorldMap::OnDropItemRemoved(res);
    SetInteractionHilight(false);
    DestroyLinkedHint();
}

void DropResGameObject::DestroyLinkedHint() {
    // The link is emptied before the hint is destroyed, so a second call finds nothing to do.
    if (const Ref<DropResHint> hint = std::exchange(_linked_hint, nullptr)) hint->DestroyMe();
}

// Covers drops that are destroyed without having been collected, so that no highlight or hint
// outlives them.
void DropResGameObject::OnDestroy() { RemoveFromWorld(); }
