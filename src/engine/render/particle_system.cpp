#include "engine/render/particle_system.h"

#include <algorithm>
#include <cmath>
#include <glm/trigonometric.hpp>
#include <numbers>

#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/render/batch.h"
#include "engine/scene/scene_object.h"

namespace engine {

TYPE(ParticleSystem, Renderer);

void ParticleSystem::OnEnable() {
    Renderer::OnEnable();
    if (!prewarm || !particles_.empty()) return;
    constexpr int STEPS = 100;
    for (int i = 0; i < STEPS; ++i) Pass(start_lifetime.max / STEPS);
}

void ParticleSystem::Update() { Pass(Time::delta()); }

void ParticleSystem::Pass(float seconds) {
    seen_area_ = {};
    for (Particle& particle : particles_) {
        particle.age += seconds;
        particle.position += particle.speed * seconds;
        particle.angle += particle.turn * seconds;
        seen_area_.Add(glm::vec2(particle.position));
    }
    std::erase_if(particles_, [](const Particle& particle) { return particle.age >= particle.life; });
    due_ = std::min(due_ + emission_rate.Pick() * seconds, static_cast<float>(std::max(max_particles, 0)));
    for (; due_ >= 1; due_ -= 1) Bear();
}

void ParticleSystem::Bear() {
    if (count() >= max_particles || sprites.empty()) return;
    const Shared<Sprite>& sprite = RandomOf(sprites);
    if (!sprite) return;
    const glm::vec2 place = area * glm::vec2(RandomFloat(-0.5f, 0.5f), RandomFloat(-0.5f, 0.5f));
    const glm::vec3 speed(velocity_x.Pick(), velocity_y.Pick(), velocity_z.Pick());
    particles_.push_back({.position = object().ToWorld(glm::vec3(place, 0)),
                          .speed = object().axes() * speed,
                          .age = 0,
                          .life = std::max(start_lifetime.Pick(), 0.01f),
                          .size = start_size.Pick(),
                          .angle = turn.min == turn.max ? 0 : RandomFloat(0, 360),
                          .turn = turn.Pick(),
                          .phase = RandomFloat(0, 2 * std::numbers::pi_v<float>),
                          .sprite = sprite});
    seen_area_.Add(glm::vec2(particles_.back().position));
}

Rect ParticleSystem::bounds() const {
    float reach = wander;
    for (const Shared<Sprite>& sprite : sprites) {
        if (!sprite) continue;
        const float longest = static_cast<float>(std::max(sprite->size().x, sprite->size().y));
        reach = std::max(reach, wander + longest / Sprite::PIXELS_PER_UNIT * start_size.max);
    }
    return seen_area_.Grown(reach * std::abs(object().scale().y));
}

void ParticleSystem::Draw(Batch& batch) const {
    const Material& look = shown_material();
    const float unit = std::abs(object().scale().y) / Sprite::PIXELS_PER_UNIT;
    const std::uint32_t add = Color{0, 0, 0, look.blend == Blend::Glow ? 1.0f : 0.0f}.Packed();
    const float multiply = shape().multiply;
    batch.Use(&look);
    for (const Particle& particle : particles_) {
        const float angle = glm::radians(particle.angle);
        const glm::vec2 half = glm::vec2(particle.sprite->size()) * (particle.size * unit * 0.5f);
        const glm::vec2 across = glm::vec2(std::cos(angle), std::sin(angle)) * half.x;
        const glm::vec2 up = glm::vec2(-std::sin(angle), std::cos(angle)) * half.y;
        glm::vec2 middle(particle.position);
        if (wander != 0) {
            const float way = particle.age * wander_speed;
            middle +=
                glm::vec2(std::sin(way + particle.phase), 0.6f * std::sin(way * 1.7f + 2 * particle.phase)) *
                (wander * unit * Sprite::PIXELS_PER_UNIT);
        }
        Color color = start_color * color_over_life.Evaluate(particle.age / particle.life);
        color.a *= multiply;
        const std::uint32_t packed = color.Packed();
        const glm::vec4& uv = particle.sprite->uv();
        const Batch::Corner corners[] = {{middle - across - up, {uv.x, uv.w}, packed},
                                         {middle + across - up, {uv.z, uv.w}, packed},
                                         {middle + across + up, {uv.z, uv.y}, packed},
                                         {middle - across + up, {uv.x, uv.y}, packed}};
        batch.Draw(particle.sprite->texture(), corners, {add, look.lit});
    }
}

}  // namespace engine
