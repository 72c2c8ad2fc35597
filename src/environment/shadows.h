#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <optional>
#include <vector>

#include "engine/render/sprite_renderer.h"
#include "engine/scene/scene_object.h"
#include "foundation/text/engine_words.h"
#include "game/ordered_list.h"

class DynamicLight;
class ObjectDynamicShadow;

// A shadow that leans and fades with the time of day. All that share its material lean alike.
class ObjectShadow : public engine::Component {
public:
    void Update() override;

    FIELDS(ObjectShadow)
};

// One shadow of a thing, which turns away from the sun or from a light.
class ObjectDynamicShadowChild : public engine::Component {
public:
    static constexpr int LIGHT_COLLIDER_LAYER = 12;

    float shadow_alpha = 1;
    int shadow_n = 0;  // 0: of the sun; from 1 on: of a light; -1: only the pattern of others
    bool visible = true;
    bool is_mirrored = false;

    void SetShadowByNumber(const ObjectDynamicShadow& owner, int n, glm::vec2 pos);
    // Without a light it doesn't show.
    void SetShadow(std::optional<glm::vec2> light_pos, glm::vec2 pos);
    // In radians. Far lights cast pale shadows.
    void SetShadowAngle(float angle, float distance, std::optional<float> override_alpha);
    virtual void SetShadowSprite(const Shared<engine::Sprite>& spr);

protected:
    engine::SpriteRenderer& renderer() const;

    FIELDS(ObjectDynamicShadowChild, shadow_alpha, shadow_n, visible)
};

// The shadow that a designer gave a thing. When the thing is first seen, it hides and becomes the pattern of
// as many shadows as were asked for; the game asks for none.
class ObjectDynamicShadow : public ObjectDynamicShadowChild, public engine::SightListener {
public:
    static constexpr int LIGHTS_ARRAY_SIZE = 20;

    // The enabled ones.
    static OrderedList<ObjectDynamicShadow>& all();

    Ref<engine::SceneObject> light_point;  // where the thing stands, if not at its object
    glm::vec3 point_pos{0};

    void EnsureObjectHasShadows(bool force_immediate = false);
    void InstantiateAdditionalShadows(int total_n, bool force_immediate);
    // Works once.
    void ReallyInstantiateAdditionalShadows(int total_n);
    void SetShadowSprite(const Shared<engine::Sprite>& spr) override;

    // Notes the first lights in reach that are not the thing's own.
    void CheckLightsRange(const std::vector<Ref<DynamicLight>>& lights);
    void ClearLightsList() { _lights.clear(); }
    const std::vector<Ref<DynamicLight>>& lights() const { return _lights; }
    std::optional<glm::vec2> GetLight(int n) const;

    void Awake() override { EnsureObjectHasShadows(); }
    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override;
    void OnBecameVisible() override;
    void Update() override;
    void LateUpdate() override;

private:
    std::vector<Ref<ObjectDynamicShadowChild>> _child_shadows;
    std::vector<Ref<DynamicLight>> _lights;
    std::vector<std::optional<glm::vec2>> _lposes;
    Fresh<bool> _shadows_initialized;
    bool _shadows_created = false;
    Fresh<std::int64_t> _queued_shadows_action;

    FIELDS(ObjectDynamicShadow, light_point)
};

// Holds the making of shadows back until somebody needs them.
class ObjectDynamicShadowsManager {
public:
    // Gives the number by which it is forced or dropped.
    static std::int64_t QueueShadowCreation(Callback<> action, Callback<> on_done);
    static void ForceShadowAction(std::int64_t action);
    static void Drop(std::int64_t action);
    static void TerminateQueue();
};

// Shadows made ahead, two in a frame while a game is on.
class ShadowsPool : public engine::Component {
public:
    static constexpr std::size_t POOL_SIZE = 100;

    static void Init();
    static Ref<ObjectDynamicShadowChild> GetShadow();
    static void CreateObjects(int n);

    void Update() override;

private:
    static inline Ref<ShadowsPool> _me;

    std::vector<Ref<ObjectDynamicShadowChild>> _objs;

    FIELDS(ShadowsPool)
};

// The lights of a scene, for those who look for the nearest.
class DynamicShadows : public engine::Component {
public:
    static inline Ref<DynamicShadows> me;

    // Sorts the list by distance and gives its entry `n`, or none.
    static Ref<engine::SceneObject> GetNearestLight(glm::vec2 pos, int n,
                                                    std::vector<Ref<engine::SceneObject>>& lights_list);

    void Start() override { me = this; }

    FIELDS(DynamicShadows)
};
