#pragma once

#include <glm/vec2.hpp>
#include <vector>

#include "engine/core/curve.h"
#include "engine/render/renderer.h"
#include "engine/render/sprite.h"

namespace engine {

// Many small pictures that are born around its object, fly and fade: rain, leaves, smoke, fireflies. They
// stay in the world when the object moves on. Sizes and speeds are in units of the object's space.
class ParticleSystem : public Renderer {
public:
    std::vector<Shared<Sprite>> sprites;  // each particle shows one of them
    std::int32_t max_particles = 100;
    Range start_lifetime = 3;  // seconds
    Color start_color;
    Range start_size = 1;      // 1 is the size of the picture
    Range emission_rate = 10;  // born a second
    // Speed over the particle's life; each keeps its own place between the bounds.
    Range velocity_x, velocity_y, velocity_z;
    // Multiplies the colour over the life, from 0 to 1.
    Gradient color_over_life;
    Range turn;  // degrees a second
    // How far particles wander to both sides, in units, and how fast.
    float wander = 0;
    float wander_speed = 1;
    // The size of the area in which they are born, around the object.
    glm::vec2 area{0};
    // Begins as if it had been running for a life already.
    bool prewarm = false;

    int count() const { return static_cast<int>(particles_.size()); }

    Rect bounds() const override;

    void OnEnable() override;
    void Update() override;

protected:
    void Draw(Batch& batch) const override;

private:
    struct Particle {
        glm::vec3 position;  // in the world
        glm::vec3 speed;
        float age;
        float life;
        float size;
        float angle;
        float turn;
        float phase;
        Shared<Sprite> sprite;
    };

    void Pass(float seconds);
    void Bear();

    std::vector<Particle> particles_;
    float due_ = 0;  // part of the next particle
    Rect seen_area_;

    FIELDS(ParticleSystem, sprites, max_particles, start_lifetime, start_color, start_size, emission_rate,
           velocity_x, velocity_y, velocity_z, color_over_life, turn, wander, wander_speed, area, prewarm)
};

}  // namespace engine
