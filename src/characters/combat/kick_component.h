#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <optional>

#include "world/world_game_object_component.h"

class DropResGameObject;

// Lets something slide over the ground until friction or a wall stops it: a mob that was hit, a thing that
// was dropped. That of a character also pushes away whatever is kickable and comes near its feet.
class KickComponent : public WorldGameObjectComponent {
public:
    static constexpr float RADIUS = 0.14f;    // of the spot that is tested for walls, in pixels
    static constexpr float KICK_DIST = 0.4f;  // a kicker's reach, in cells
    static constexpr float KICK_FACTOR = 1;
    static constexpr float DROP_KICK_SPEED = 1;
    static constexpr float DROP_KICK_FRICTION = 0.96f;

    glm::vec2 delta_vec{0};  // cells a second, before its speed

    // Makes it serve a thing on the ground, which steps it by itself.
    void SetDropResGameObject(Ref<DropResGameObject> dgo);
    bool is_kicker() const { return _is_kicker; }
    bool is_kickable() const { return !_is_kicker; }
    // Whether kickers push it.
    bool active() const { return _active; }
    void set_active(bool value);
    bool in_process() const { return _in_process; }

    // Makes the first step at once. A kick that is still running is forgotten, with its callback.
    KickComponent& Kick(glm::vec2 direction, float force_factor = 1, Callback<> on_stoped = nullptr);
    KickComponent& KickFrom(glm::vec2 from_pos, float force_factor = 1, Callback<> on_stoped = nullptr);
    // In the place of what the definition says; only above 0.
    KickComponent& SetSpeed(float value);
    KickComponent& SetFriction(float value);
    void InterruptKick(bool call_on_stoped);
    // Slides away from a kicker who is near enough.
    void CheckKick(glm::vec3 kicker_pos, float min_dist, float factor);
    bool InWall();

    // Joins or leaves those that kickers look at.
    void OnEnableStateChanged();
    static void ResetAtGameStart();

    void StartComponent() override;
    void UpdateComponent(float delta_time) override;
    void FixedUpdateComponent(float delta_time) override;
    bool HasUpdate() const override { return true; }
    bool HasFixedUpdate() const override { return true; }
    void UpdateEnableState(ObjType obj_type) override;

private:
    void Slide(float kept_speed, float seconds);
    float speed();
    float friction();  // the share of its speed that is left after a step of 60 frames a second

    bool _is_kicker = false;
    bool _active = true;
    bool _in_process = false;
    bool _began_in_wall = false;  // and has not left it yet
    Callback<> _on_stoped;
    Ref<DropResGameObject> _drop_go;
    std::optional<float> _speed;
    std::optional<float> _friction;
};
