#pragma once

#include <optional>
#include <string>
#include <vector>

#include "characters/char_anim_state.h"
#include "characters/movement_component.h"
#include "data/item_ptr.h"
#include "data/item_types.h"
#include "foundation/direction.h"

class BaseCharacterAttack;
class BaseCharacterIdle;
class DockPoint;
class MobSpawner;
class PlayerComponent;
enum class GroudType : int;

// Whoever walks in the world: the player, villagers, mobs and zombie workers. On top of moving it knows what
// the character is seen doing and where it looks, and tells the animator. What only the player can do is in
// PlayerCharacter.
class BaseCharacterComponent : public MovementComponent {
public:
    // The parameters of a character's animator.
    static constexpr const char* GLOBAL_STATE = "global_state";
    static constexpr const char* DIRECTION_ANGLE = "direction_angle";
    static constexpr const char* SUB_STATE = "sub_state";
    static constexpr const char* WAS_DAMAGED = "was_damaged";
    static constexpr const char* WAS_DAMAGED_DIRECTION = "was_damaged_direction";
    static constexpr const char* WORK_TOOL_NUM = "work_tool_num";

    static constexpr float ANIM_EPS = 0.1f;  // smaller turns are not shown

    enum class Environment : int { Outside, Inside };

    glm::vec2 direction{0, -1};  // where it looks, of any length
    std::vector<Ref<WorldGameObject>> chests_in_area;
    Ref<MobSpawner> spawner;      // where a mob came from
    glm::vec2 spawner_coords{0};  // that one's local place, in cells
    bool idle_used = false;       // it has idled, and so has an idle record to save
    Environment cur_environment = Environment::Outside;

    // ---- What it is seen doing ----

    CharAnimState anim_state() const { return _anim_state; }
    // The item type counts only for Tool.
    void SetAnimationState(CharAnimState state, ItemType item_type = ItemType::None);
    void OnStartWalking() { SetAnimationState(CharAnimState::Walking); }
    void OnStopped() { SetAnimationState(CharAnimState::Idle); }
    bool playing_work_animation();
    // Works or attacks, and so does not turn.
    bool playing_animation();
    // Takes note of what a restored animator shows.
    void DeserializeGlobalState(int new_state) { _global_state = new_state; }
    // The saved animator may be in the middle of an attack or a hop, which are not saved.
    void OnAnimatorRestored();
    // A zombie's tool at a bench. With one it stays awake out of sight.
    void SetWorkerToolNum(int tool_type);
    void SetNoWorkerTool() { SetWorkerToolNum(0); }

    // ---- Where it looks ----

    Direction anim_direction() const { return _anim_direction; }
    // In degrees, 0 to the right and 90 up: in quarter turns, and exact.
    float anim_dir_angle() const { return _anim_dir_angle; }
    float dir_angle() const { return _dir_angle; }
    void LookAt(glm::vec2 dir);
    void LookAt(Direction dir);
    void LookAt(Ref<engine::SceneObject> target);
    void LookAt(Ref<WorldGameObject> target);
    // Whether something is in one of the view fans of its visual part.
    bool IsInSector(glm::vec3 pos, int sector_index, bool ignore_obstacles);
    bool IsInSector(Ref<WorldGameObject> other, int sector_index, bool ignore_obstacles);
    bool IsInSector(Ref<BaseCharacterComponent> other_char, int sector_index, bool ignore_obstacles);

    // ---- What belongs to it. A missing attack or idle is added to its visual part. ----

    Ref<PlayerComponent> player();
    Ref<BaseCharacterAttack> attack();
    Ref<BaseCharacterIdle> idle();
    // Looks them up anew at their next use.
    void Recache();
    // The record is applied at the next use of the idle.
    void DeserializeIdle(const SerializableWGO::SerializableCharacterIdle& data) {
        _serialized_idle_data = data;
    }

    // ---- Its place in the world ----

    // What its behaviour keeps it near: a designer's point or a world object, which needs a tag.
    Ref<engine::SceneObject> anchor_obj();
    void SetAnchor(Ref<GDPoint> point);
    void SetAnchor(Ref<WorldGameObject> anchor);
    void SetAnchor(Ref<engine::SceneObject> anchor);
    // To a cell. The player goes behind a fade; all others are there at once and call nobody back.
    void TeleportWithFade(glm::vec2 dest, Callback<> middle_delegate = nullptr,
                          Callback<> finished_delegate = nullptr);
    void TeleportWithFade(Ref<WorldGameObject> dest, Callback<> middle_delegate = nullptr,
                          Callback<> finished_delegate = nullptr);
    void TeleportWithFade(Ref<engine::SceneObject> dest, Callback<> middle_delegate = nullptr,
                          Callback<> finished_delegate = nullptr);
    GroudType GetGroundTypeUnderCharacter();
    void OnEnterChestArea(Ref<WorldGameObject> chest);
    void OnExitChestArea(Ref<WorldGameObject> chest);
    // Goes to work at once, awake and facing it.
    void StandAt(DockPoint& point);
    // The crate in a porter's arms.
    void SetCarryingItem(const ItemPtr& item);

    // ---- Fighting ----

    // Loses hit points to something at this place, and flinches if it is a character.
    void TakeDamageFrom(float damage, glm::vec2 from);
    // Flinches from a blow out of this direction, in degrees.
    void OnWasDamaged(float damage_direction);
    bool WasDamaged(bool clear_flag);
    // While blows are ignored they leave no flag.
    void ChangeDamageFlagIgnoring(bool ignore);
    void InterruptAttack();

    // On which side its bubbles open.
    bool ShowBubbleToLeft(std::optional<bool> to_left = std::nullopt) const;
    // Only the player's can be.
    bool control_enabled() const override { return false; }

    void StartComponent() override;
    void UpdateComponent(float delta_time) override;
    void LateUpdateComponent() override;
    bool HasLateUpdate() const override { return true; }
    int GetExecutionOrder() const override { return 5; }
    void UpdateEnableState(ObjType obj_type) override;

protected:
    void OnChangeDir(glm::vec2 dir) override;
    virtual void TeleportTo(glm::vec2 position, Callback<> middle_delegate, Callback<> finished_delegate);
    void CheckPossibleStopWalking();
    int global_state() const { return _global_state; }
    void SendGlobalState(int state);
    bool IsAttacking();

private:
    void OnPoseTaken() override;
    void CheckAnimator();
    void Anchor(Ref<engine::SceneObject> anchor, const std::string& tag, bool is_wgo);

    CharAnimState _anim_state = CharAnimState::Idle;
    int _global_state = 0;
    Direction _anim_direction = Direction::Right;
    glm::vec2 _last_anim_vec_dir{0};
    float _anim_dir_angle = 0;
    float _dir_angle = 0;

    Ref<BaseCharacterAttack> _attack;
    Ref<BaseCharacterIdle> _idle;
    std::optional<SerializableWGO::SerializableCharacterIdle> _serialized_idle_data;
    Ref<engine::SceneObject> _anchor_obj;
    bool _was_damaged = false;
    bool _ignore_was_damaged = false;
};
ENUM(BaseCharacterComponent::Environment, Outside, Inside);
