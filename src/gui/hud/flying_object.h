#pragma once

#include <glm/vec2.hpp>
#include <optional>
#include <string>

#include "gui/widget_tweens.h"

class BuffDefinition;

// An icon that flies from a point of the world to its place on the screen. The buff that it carries is given
// when it arrives.
class FlyingObject : public engine::Component {
public:
    static constexpr float OVERHEAD_Y_BOUNCE_HEIGHT = 0.043f;

    Ref<engine::SpriteWidget> gui_spr;
    // Unless one of the flights below is started, it flies straight there, so far in a second.
    Ref<engine::SceneObject> dest;
    float speed = 1;
    Callback<> on_reached_dest;

    // A duration stands in for the buff's own.
    static Ref<FlyingObject> CreateBuffFlyingObject(const Def<BuffDefinition>& buff, glm::vec2 world_pos,
                                                    std::optional<float> duration = std::nullopt);
    static Ref<FlyingObject> CreateFlyingGUISprite(const std::string& gui_sprite_name,
                                                   const Ref<engine::SceneObject>& start_pos);
    // For the end of a game: none arrives.
    static void DestroyAll();

    void StartSmoothFly(const Ref<engine::SceneObject>& destination, float fly_duration);
    // These two hop first.
    void StartSmoothFlyAndBounce(const Ref<engine::SceneObject>& destination, float fly_duration);
    void StartSmoothFlyAndBounceToAMovingObject(TweenToAMovingTarget::GetTransformDelegate get_target,
                                                float fly_duration);
    void OnReachedDestination();

    void Update() override;
    void LateUpdate() override;

private:
    static FlyingObject& Create(glm::vec3 world_pos, const std::string& sprite_name);
    void FlyTo(glm::vec3 place, float fly_duration);
    void HopAnd(Callback<> then);

    Def<BuffDefinition> _buff;
    std::optional<float> _override_duration;
    bool _flying = true;  // straight
    Callback<> _on_late_update;

    FIELDS(FlyingObject, gui_spr, speed)
};
