#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/rect.h"
#include "engine/scene/routine.h"
#include "engine/scene/scene_object.h"
#include "foundation/text/engine_words.h"

namespace engine {
class Curve;
class SpriteRenderer;
}  // namespace engine
class BaseCharacterComponent;
class ComponentsManager;
class CustomNetworkAnimatorSync;
class MovementCurve;
class VisibilitySector;
class WorldGameObject;
enum class CharAnimState : int;

// What is seen of a world object: the root of the template "objects/" or "mobs/" and its id.
class WorldObjectPart : public engine::Component {
public:
    int floor_line = 0;  // pixels, added to its object's

    // Entry i is shown while bit i of the object's `variation` is set.
    std::vector<Ref<engine::SceneObject>> variations;
    bool variations_are_radiobutton = true;  // one at a time: the object can be turned while it is placed
    bool variation_can_be_none = true;
    // The same for `variation_2`, with several objects to a bit.
    struct Pieces {
        std::vector<Ref<engine::SceneObject>> list;
        FIELDS(Pieces, list)
    };
    std::vector<Pieces> variations_2;
    bool variation_2_can_be_none = true;

    std::string skin_id;
    Ref<engine::SceneObject> center;  // by which it is held while it is placed
    Ref<engine::SpriteRenderer> carrying_item_sprite;

    // Its world object, or none.
    Ref<WorldGameObject> parent() const;
    // Shows the pieces that the two masks name; a mask that may not be empty gets its first bit.
    void ApplyVariations(int& variation, int& variation_2) const;

    const std::vector<Ref<VisibilitySector>>& visibility_sectors();
    const std::vector<Ref<VisibilitySector>>& CacheSectors();
    // By state, or by "idle", "movement", "attack" or "jump"; nullptr when it has none.
    const engine::Curve* GetCurve(CharAnimState anim_state) const;
    const engine::Curve* GetCurve(std::string_view curve_name) const;

    // Two frames after it was enabled: gives it its colliders.
    virtual void LateEnable();
    void OnEnable() override;

private:
    engine::Routine EnableLate();

    mutable Ref<WorldGameObject> _parent;
    Shared<MovementCurve> _curve_idle, _curve_movement, _curve_attack, _curve_jump;
    std::vector<Ref<VisibilitySector>> _visibility_sectors;

    FIELDS(WorldObjectPart, floor_line, _curve_idle, _curve_movement, _curve_attack, _curve_jump, variations,
           variations_are_radiobutton, variation_can_be_none, variations_2, variation_2_can_be_none, skin_id,
           center, carrying_item_sprite)
};

// Base of what sits beside a WorldObjectPart and works with its world object. Each of the five links throws
// when there is no such object.
class WorldObjectPartComponent : public engine::Component {
public:
    virtual void StartComponent();
    virtual void UpdateComponent(float /*delta_time*/) {}

    const Ref<WorldGameObject>& wgo() const;
    WorldObjectPart& part() const;
    ComponentsManager& components() const;
    CustomNetworkAnimatorSync& animator() const;
    BaseCharacterComponent& character() const;
    void ForceRecache() { _obj = nullptr; }

private:
    mutable Ref<WorldGameObject> _obj;

    FIELDS(WorldObjectPartComponent)
};

// Fades the pictures below it while the player stands behind them. World objects tell it when; scenery finds
// out by itself.
class CanGoTransparent : public engine::Component {
public:
    static constexpr float ALPHA_CHANGE_SPEED = 10;
    static constexpr float MIN_X_TRANSPARENT_DIST = 100, MIN_Z_TRANSPARENT_DIST = 50;

    bool is_scenery = false;

    // Of something that stands there.
    static float AlphaAt(glm::vec3 place);

    // Fades towards it.
    void SetAlpha(float a);
    void SetSpritesAlpha(float a);

    void Update() override;

private:
    bool IsBeforePlayer();

    Fresh<std::vector<engine::Rect>> _pictures;  // where those of scenery are, which stands still
    float _a = 1;
    float _target_a = 1;
    bool _animating = false;

    FIELDS(CanGoTransparent, is_scenery)
};

// Made when an object is seen for the first time: switches off what only serves its making.
class GraphicsObjectOptimizer {
public:
    explicit GraphicsObjectOptimizer(Ref<engine::SceneObject> obj);
};
