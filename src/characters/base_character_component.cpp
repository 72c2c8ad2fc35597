/*
 * Drives a character on top of its movement: pose, facing, anchor, teleports, load and the
 * reaction to damage. A pose that is asked for becomes one number, _global_state, which is sent to
 * the animator and compared with it at the end of each update. All ways of turning lead to one
 * LookAt, which changes nothing while a tool or an attack is being played. The attack and idle
 * components are looked up on first use and kept until Recache drops them, so attack() or idle()
 * has to be called before the cached reference is used.
 */
#include "characters/base_character_component.h"

#include <algorithm>
#include <set>

#include "characters/character_idle.h"
#include "characters/combat/character_attack.h"
#include "characters/ground_physics.h"
#include "characters/player_component.h"
#include "characters/visibility_sector.h"
#include "data/definitions/object_definition.h"
#include "data/item.h"
#include "engine/core/per_run.h"
#include "engine/physics/collider.h"
#include "engine/render/sprite_renderer.h"
#include "engine/scene/scene_object.h"
#include "foundation/extention_tools.h"
#include "foundation/lists.h"
#include "foundation/sprites/easy_sprites_collection.h"
#include "foundation/vec_tools.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "game/vorn_consts.h"
#include "map/chunked_game_object.h"
#include "map/gd_point.h"
#include "map/world_map.h"
#include "story/quest_system.h"
#include "world/components_manager.h"
#include "world/dock_point.h"
#include "world/hp_action_component.h"
#include "world/look/animator_sync.h"
#include "world/tools/tool_component.h"
#include "world/world_game_object.h"
#include "world/world_object_part.h"

namespace {

using engine::SceneObject;

// Tool poses are numbered from here by item type: a type with the value 3 gives 103. Other poses
// use the value of their own state.
constexpr int FIRST_TOOL_STATE = 100;

// Characters ask for their parts in every frame, but what is missing is told once.
void TellOfMissingPart(const std::string& obj_id) {
    static engine::PerRun<std::set<std::string>> told;
    // insert tells whether the id is new, so a second character with the same obj_id stays silent
    // too.
    if (told->insert(obj_id).second) LogError("Can't find a WOP for object ", obj_id);
}

// The component of this class below a world object. If there is none, its visual part gets one.
template <class T>
Ref<T> FindOrAddToPart(WorldGameObject& wgo) {
    // Searching comes before adding, so a component that is already there is never doubled.
    if (T* found = wgo.object().GetComponentInChildren<T>(engine::Among::All)) return found;
    if (const Ref<WorldObjectPart> part = wgo.GetWOP()) return &part->object().AddComponent<T>();
    TellOfMissingPart(wgo.obj_id);
    return nullptr;
}

}  // namespace

// ---- Each frame ----

void BaseCharacterComponent::UpdateEnableState(ObjectDefinition::ObjType obj_type) {
    using enum ObjectDefinition::ObjType;
    // While it is disabled, OnAnimatorRestored does nothing and damage costs health without a
    // reaction.
    set_enabled(obj_type == Mob || obj_type == NPC);
}

// LookAt starts the components itself while started is false, so the flag has to be set before the
// last line is reached.
void BaseCharacterComponent::StartComponent() {
    if (started) return;
    MovementComponent::StartComponent();
    if (attack()) _attack->StartComponent();
    if (idle()) _idle->StartComponent();
    SetAnimationState(CharAnimState::Idle);
    LookAt(direction);
}

void BaseCharacterComponent::UpdateComponent(float delta_time) {
    MovementComponent::UpdateComponent(delta_time);
    if (attack()) _attack->UpdateComponent(delta_time);
    if (idle()) _idle->UpdateComponent(delta_time);
    CheckAnimator();
}

void BaseCharacterComponent::LateUpdateComponent() { wgo()->RoundContentPos(); }

// Only reports a difference and leaves both numbers as they are. Animators without this parameter
// are passed over.
void BaseCharacterComponent::CheckAnimator() {
    auto& animator = components().animator();
    if (!animator.ParamExists(GLOBAL_STATE)) return;
    if (const int shown = animator.GetInteger(GLOBAL_STATE); shown != _global_state) {
        LogError("Animator error: _global_state: ", _global_state, " differs from the animator: ", shown,
                 " for wgo: ", go()->name());
    }
}

// ---- What belongs to it ----

Ref<PlayerComponent> BaseCharacterComponent::player() { return go()->GetComponent<PlayerComponent>(); }

Ref<BaseCharacterAttack> BaseCharacterComponent::attack() {
    if (!_attack) _attack = FindOrAddToPart<BaseCharacterAttack>(*wgo());
    return _attack;
}

// Saved idle data waits here until there is a component to take it. The exchange empties the store
// before Deserialize runs, so the data is applied once and later calls do not overwrite newer
// state.
Ref<BaseCharacterIdle> BaseCharacterComponent::idle() {
    if (!_idle) _idle = FindOrAddToPart<BaseCharacterIdle>(*wgo());
    if (_idle && _serialized_idle_data)
        _idle->Deserialize(*std::exchange(_serialized_idle_data, std::nullopt));
    return _idle;
}

// Only forgets the references. The next call of attack() or idle() searches again.
void BaseCharacterComponent::Recache() {
    _attack = nullptr;
    _idle = nullptr;
}

// ---- What it is seen doing ----

void BaseCharacterComponent::SetAnimationState(CharAnimState state, ItemType item_type) {
    _anim_state = state;
    const bool with_tool = state == CharAnimState::Tool;
    // The tool type is part of the number, so changing from one tool to another counts as a new
    // pose although the state stays Tool.
    const int global_state =
        with_tool ? FIRST_TOOL_STATE + static_cast<int>(item_type) : static_cast<int>(state);
    // Nothing is sent again for the same pose, so callers may ask for it in every frame.
    if (global_state == _global_state) return;
    if (with_tool) LogInfo("Set global state: ", item_type, " tool");
    if (state == CharAnimState::Fishing) {
        LogInfo("Trigger ", global_state);
        components().animator().SetTrigger(engine::Join("use_tool_", global_state));
    }
    SendGlobalState(global_state);
}

// Sends even an unchanged number, unlike SetAnimationState. The number is stored first because
// OnPoseTaken reads it to choose the sub state.
void BaseCharacterComponent::SendGlobalState(int state) {
    _global_state = state;
    auto& animator = components().animator();
    animator.SetEnabled(true);
    animator.SetInteger(GLOBAL_STATE, state);
    OnPoseTaken();
}

// The pose is the same as before but the animator may no longer show it, so this goes past the
// test for a change in SetAnimationState.
void BaseCharacterComponent::OnAnimatorRestored() {
    if (!enabled()) return;
    SendGlobalState(_global_state);
    // Before the start, LookAt would start the components as a side effect.
    if (started) LookAt(direction);
}

// Only the idle pose has its variant set here; in other poses SUB_STATE keeps its value.
void BaseCharacterComponent::OnPoseTaken() {
    if (_global_state == static_cast<int>(CharAnimState::Idle))
        components().animator().SetInteger(SUB_STATE, idle_animation);
}

// The Tool state alone is not enough: the tool must also be enabled and in the middle of its
// animation.
bool BaseCharacterComponent::playing_work_animation() {
    const ToolComponent& tool = components().tool();
    return _anim_state == CharAnimState::Tool && tool.enabled() && tool.playing_animation();
}

// Asking can add the attack component, as attack() creates a missing one.
bool BaseCharacterComponent::IsAttacking() {
    return attack() && _attack->enabled() && _attack->performing_attack();
}

bool BaseCharacterComponent::playing_animation() { return playing_work_animation() || IsAttacking(); }

void BaseCharacterComponent::SetWorkerToolNum(int tool_type) {
    if (!go()->active()) go()->SetActive(true);
    // Any tool but 0 marks the chunk as active because of work; 0 takes the mark away.
    if (auto* chunk = go()->GetComponent<ChunkedGameObject>())
        chunk->set_active_now_because_of_work(tool_type != 0);
    auto& animator = components().animator();
    if (animator.ParamExists(WORK_TOOL_NUM)) animator.SetInteger(WORK_TOOL_NUM, tool_type);
}

// ---- Turning and walking ----

void BaseCharacterComponent::LookAt(glm::vec2 dir) {
    // A zero vector has no angle. During a tool or attack animation the call is dropped, not kept
    // for later, so direction stays as it was too.
    if (dir == glm::vec2(0) || playing_animation()) return;
    if (!started) components().StartComponents();
    direction = dir;
    // The comparison is with the direction last sent, not the last one asked for, so many small
    // turns add up until they pass ANIM_EPS.
    if (ExtentionTools::EqualsTo(dir, _last_anim_vec_dir, ANIM_EPS)) return;
    _last_anim_vec_dir = dir;
    _anim_direction = VecTools::ToDirection(dir);
    _dir_angle = GroundPhysics::AngleOf(dir);
    _anim_dir_angle = GroundPhysics::RoundToQuarterTurn(_dir_angle);
    components().animator().SetFloat(DIRECTION_ANGLE, _anim_dir_angle);
}

void BaseCharacterComponent::LookAt(Direction dir) { LookAt(VecTools::ToVec(dir)); }

void BaseCharacterComponent::LookAt(Ref<SceneObject> target) { LookAt(VecTools::DirTo(go(), target)); }

void BaseCharacterComponent::LookAt(Ref<WorldGameObject> target) {
    // The explicit type picks the overload for scene objects.
    LookAt(Ref<SceneObject>(ExtentionTools::ObjectOf(target)));
}

// LookAt may refuse to turn during an animation, but movement_dir is set all the same. A zero
// vector leaves the facing alone and means a stop.
void BaseCharacterComponent::OnChangeDir(glm::vec2 dir) {
    LookAt(dir);
    movement_dir = GroundPhysics::Normalized(dir);
    dir == glm::vec2(0) ? OnStopped() : OnStartWalking();
}

void BaseCharacterComponent::CheckPossibleStopWalking() {
    movement_dir = glm::vec2(0);
    // Either record of walking is enough, the state asked for or the number last sent. Other poses
    // get no OnStopped from here.
    if (_anim_state == CharAnimState::Walking || _global_state == static_cast<int>(CharAnimState::Walking))
        OnStopped();
}

// A missing part, a bad index or an empty slot is logged and counts as not in the sector. With
// three sectors, 0 to 2 are valid.
bool BaseCharacterComponent::IsInSector(glm::vec3 pos, int sector_index, bool ignore_obstacles) {
    const auto refuse = [](const auto&... why) {
        LogError("IsInSector(): ", why...);
        return false;
    };
    const Ref<WorldObjectPart> part = wgo()->GetWOP();
    if (!part) return refuse("NULL WorldObjectPart");
    const auto& sectors = part->visibility_sectors();
    if (sector_index < 0 || sector_index >= std::ssize(sectors))
        return refuse("wrong sector index: ", sector_index);
    if (!sectors[sector_index]) return refuse("NULL sector");
    return sectors[sector_index]->IsTouching(pos, ignore_obstacles);
}

bool BaseCharacterComponent::IsInSector(Ref<WorldGameObject> other, int sector_index, bool ignore_obstacles) {
    return IsInSector(other->object().position(), sector_index, ignore_obstacles);
}

bool BaseCharacterComponent::IsInSector(Ref<BaseCharacterComponent> other_char, int sector_index,
                                        bool ignore_obstacles) {
    return IsInSector(other_char->wgo(), sector_index, ignore_obstacles);
}

// ---- Its place in the world ----

Ref<SceneObject> BaseCharacterComponent::anchor_obj() {
    // The tag is what identifies the anchor; the object is looked up from it on first need and
    // then kept. An empty tag means there is nothing to look up.
    const std::string& tag = anchor_is_wgo ? anchor_obj_wgo_custom_tag : anchor_obj_gd_point_tag;
    if (_anchor_obj || tag.empty()) return _anchor_obj;
    _anchor_obj = anchor_is_wgo ? ExtentionTools::ObjectOf(WorldMap::GetWorldGameObjectByCustomTag(tag))
                                : ExtentionTools::ObjectOf(WorldMap::GetGDPointByGDTag(tag));
    return _anchor_obj;
}

// Sets one tag and clears the other, so that the flag, the tags and the object always agree.
void BaseCharacterComponent::Anchor(Ref<SceneObject> anchor, const std::string& tag, bool is_wgo) {
    _anchor_obj = anchor;
    anchor_is_wgo = is_wgo;
    anchor_obj_wgo_custom_tag = is_wgo ? tag : "";
    anchor_obj_gd_point_tag = is_wgo ? "" : tag;
}

void BaseCharacterComponent::SetAnchor(Ref<GDPoint> point) {
    if (!point) return Anchor(nullptr, "", false);
    // Without a tag the anchor could not be found again by anchor_obj, so it is refused and the
    // old one stays.
    if (point->gd_tag.empty()) return LogError("GD Tag of GDPoint ", point->object().name(), " is null!");
    Anchor(&point->object(), point->gd_tag, false);
}

void BaseCharacterComponent::SetAnchor(Ref<WorldGameObject> anchor) {
    if (!anchor) return Anchor(nullptr, "", false);
    if (anchor->custom_tag.empty())
        return LogError("Custom tag of WGO ", anchor->object().name(), " is null!");
    Anchor(&anchor->object(), anchor->custom_tag, true);
}

void BaseCharacterComponent::SetAnchor(Ref<SceneObject> anchor) {
    if (!anchor) return Anchor(nullptr, "", false);
    // The point is tried first, so it wins on an object that has both.
    if (const auto point = anchor->GetLink<GDPoint>()) return SetAnchor(point);
    if (const auto object = anchor->GetLink<WorldGameObject>()) return SetAnchor(object);
    LogError("Can not set anchor: ", anchor->name(), " is not GDPoint or WGO!");
}

void BaseCharacterComponent::TeleportWithFade(glm::vec2 dest, Callback<> middle_delegate,
                                              Callback<> finished_delegate) {
    MainGame::me->save->quests->CheckKeyQuests("teleport");
    // dest counts grid cells, while TeleportTo takes world units.
    TeleportTo(dest * VornConsts::GRID_SIZE_VECTOR2, std::move(middle_delegate),
               std::move(finished_delegate));
}

void BaseCharacterComponent::TeleportTo(glm::vec2 position, Callback<>, Callback<>) {
    PlaceAt({position, 0});
    // Comes after the move, as the chunk has to follow from the new position.
    if (auto* chunk = go()->GetComponent<ChunkedGameObject>()) chunk->RecalculateChunk();
}

void BaseCharacterComponent::TeleportWithFade(Ref<WorldGameObject> dest, Callback<> middle_delegate,
                                              Callback<> finished_delegate) {
    TeleportWithFade(dest->grid_pos(), std::move(middle_delegate), std::move(finished_delegate));
}

void BaseCharacterComponent::TeleportWithFade(Ref<SceneObject> dest, Callback<> middle_delegate,
                                              Callback<> finished_delegate) {
    // Divides because the overload for vectors multiplies again. With cells of 100 units, x = 250
    // becomes 2.5 and then 250, so nothing is rounded to a cell.
    TeleportWithFade(glm::vec2(dest->position()) / VornConsts::GRID_SIZE_VECTOR2, std::move(middle_delegate),
                     std::move(finished_delegate));
}

GroudType BaseCharacterComponent::GetGroundTypeUnderCharacter() {
    return WorldMap::GetGroundType(go()->position());
}

void BaseCharacterComponent::OnEnterChestArea(Ref<WorldGameObject> chest) {
    // A chest is listed once, however often its area is entered.
    if (!Contains(chests_in_area, chest)) chests_in_area.push_back(chest);
}

void BaseCharacterComponent::OnExitChestArea(Ref<WorldGameObject> chest) {
    std::erase(chests_in_area, chest);
}

bool BaseCharacterComponent::ShowBubbleToLeft(std::optional<bool> to_left) const {
    // A side that is given wins; otherwise the bubble goes left only for a character that faces
    // right.
    return to_left.value_or(_anim_direction == Direction::Right);
}

// ---- A worker's place and load ----

void BaseCharacterComponent::StandAt(DockPoint& point) {
    go()->SetXY(point.object().position());
    // The object was moved directly, so the cached position has to be renewed before others read
    // it.
    wgo()->RefreshPositionCache();
    go()->SetActive(true);
    LookAt(point.GetActionDir());
}

void BaseCharacterComponent::SetCarryingItem(const ItemPtr& item) {
    LogInfo("SetCarryingItem = ", item ? item->id : "null");
    const Ref<WorldObjectPart> part = wgo()->GetWOP();
    if (!part || !part->carrying_item_sprite) return LogError("SetCarryingItem error: spr is null!");
    engine::SpriteRenderer& arms = *part->carrying_item_sprite;
    // No item and an empty item are treated alike: the sprite is cleared and its collider switched
    // off.
    const bool shown = item && item->IsNotEmpty();
    arms.sprite = shown ? EasySpritesCollection::GetSprite(item->GetIcon()) : nullptr;
    if (auto* collider = arms.object().GetComponent<engine::Collider>()) collider->SetEnabled(shown);
}

// ---- Fighting ----

void BaseCharacterComponent::TakeDamageFrom(float damage, glm::vec2 from) {
    components().hp().DecHP(damage);
    // The angle points from the character to the source: a blow from (100, 0) on one at (0, 0)
    // points along +x.
    if (enabled()) OnWasDamaged(GroundPhysics::AngleOf(from - glm::vec2(go()->position())));
}

void BaseCharacterComponent::OnWasDamaged(float damage_direction) {
    // Ignoring concerns only the flag; the animation of being hit is still triggered.
    if (!_ignore_was_damaged) _was_damaged = true;
    auto& animator = components().animator();
    animator.SetFloat(WAS_DAMAGED_DIRECTION, GroundPhysics::RoundToQuarterTurn(damage_direction));
    animator.SetTrigger(WAS_DAMAGED);
}

bool BaseCharacterComponent::WasDamaged(bool clear_flag) {
    // With clear_flag the hit is reported once and then forgotten; without it, later callers still
    // see it.
    return clear_flag ? std::exchange(_was_damaged, false) : _was_damaged;
}

void BaseCharacterComponent::ChangeDamageFlagIgnoring(bool ignore) {
    _ignore_was_damaged = ignore;
    // Cleared in both directions, so a hit from before the change is not reported after it.
    _was_damaged = false;
}

void BaseCharacterComponent::InterruptAttack() {
    if (attack()) _attack->InterruptAttack();
    // Runs even if there is no attack component.
    OnStopped();
}
