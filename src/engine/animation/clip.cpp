/*
 * Samples a clip's tracks at a share of its time and puts the result on scene objects. The
 * constructor of TrackTarget resolves a track to a node or component and keeps what it finds
 * there. Apply takes a value from the track, Write combines it with that original, and Restore
 * puts the original back. A target doesn't keep its track, so Apply and Restore need the one it
 * was built with.
 */
#include "engine/animation/clip.h"

#include <algorithm>
#include <glm/gtc/quaternion.hpp>

#include "engine/animation/field_numbers.h"
#include "engine/core/log.h"
#include "engine/render/sprite_renderer.h"

namespace engine {

// ---- Tracks ----

std::size_t Track::IndexAt(float time) const {
    // The last entry that isn't later than `time`: with times 0 and 0.5, a time of 0.5 already
    // gives index 1. Before the first entry it is 0.
    const auto next = std::upper_bound(times.begin(), times.end(), time);
    return next == times.begin() ? 0 : next - times.begin() - 1;
}

glm::vec4 Track::ValueAt(float time) const {
    const std::size_t index = IndexAt(time);
    if (steps || index + 1 == values.size()) return values[index];
    // From the first entry on, times[index + 1] is later than `time`, so even two entries with the
    // same time don't make the divisor zero. With times 0 and 0.5, a time of 0.125 gives a share
    // of 0.25.
    const float share = (time - times[index]) / (times[index + 1] - times[index]);
    return glm::mix(values[index], values[index + 1], Eased(ease, share));
}

// ---- What they work on ----

TrackTarget::TrackTarget(const Track& track, SceneObject& animated) {
    SceneObject* node = track.node.empty() ? &animated : animated.FindChild(track.node);
    if (!node) {
        LogError(animated.name(), " has no child \"", track.node, "\" to animate");
        return;
    }
    node_ = node;
    switch (track.what) {
        case Track::What::Position:
            original_ = glm::vec4(node->local_position(), 0);
            return;
        case Track::What::Angle: {
            const glm::quat& turn = node->local_rotation();
            original_ = {turn.x, turn.y, turn.z, turn.w};
            return;
        }
        case Track::What::Scale:
            original_ = glm::vec4(node->local_scale(), 0);
            return;
        case Track::What::Active:
            original_.x = node->active_self();
            return;
        case Track::What::Sprite:
            if (auto* renderer = node->GetComponentInChildren<SpriteRenderer>(Among::All)) {
                component_ = renderer;
                original_sprite_ = renderer->sprite;
                return;
            }
            break;
        case Track::What::Field:
            for (Component* component : node->components()) {
                if (!component->type().Is(*track.component)) continue;
                component_ = component;
                // Looked up again by name in the component's own type, because Place starts from
                // the address of the whole object, whatever class the track named.
                field_ = component->type().FindField(track.field->name);
                original_ = ReadNumbers(Place(), *field_->type);
                return;
            }
            break;
    }
    // `component_` is still empty here, so Apply and Restore leave the object alone.
    LogError(node->name(), " has no ", track.component->name, " to animate");
}

void* TrackTarget::Place() const { return field_->In(dynamic_cast<void*>(component_.get())); }

void TrackTarget::Apply(const Track& track, float time) const {
    if (track.what != Track::What::Sprite) return Write(track, track.ValueAt(time));
    auto* renderer = static_cast<SpriteRenderer*>(component_.get());
    const Shared<Sprite>& sprite = track.sprites[track.IndexAt(time)];
    if (renderer && renderer->sprite != sprite) renderer->sprite = sprite;
}

void TrackTarget::Restore(const Track& track) const {
    // Write adds position and angle and multiplies the scale, so 0 and 1 give the original back;
    // the other kinds are set, and need the original itself.
    switch (track.what) {
        case Track::What::Position:
        case Track::What::Angle:
            return Write(track, glm::vec4(0));
        case Track::What::Scale:
            return Write(track, glm::vec4(1));
        case Track::What::Active:
        case Track::What::Field:
            return Write(track, original_);
        case Track::What::Sprite:
            if (component_) static_cast<SpriteRenderer*>(component_.get())->sprite = original_sprite_;
    }
}

void TrackTarget::Write(const Track& track, const glm::vec4& value) const {
    SceneObject* node = node_.get();
    if (!node) return;
    switch (track.what) {
        case Track::What::Position:
            return node->SetLocalPosition(glm::vec3(original_) + glm::vec3(value));
        case Track::What::Angle: {
            // glm's constructor takes w first, while `original_` holds it last. Multiplying on the
            // right turns the object about its own z axis.
            const glm::quat turn(original_.w, original_.x, original_.y, original_.z);
            return node->SetLocalRotation(turn * glm::angleAxis(glm::radians(value.x), glm::vec3(0, 0, 1)));
        }
        case Track::What::Scale:
            return node->SetLocalScale(glm::vec3(original_) * glm::vec3(value));
        case Track::What::Active:
            // A track that goes evenly from 0 to 1 switches halfway.
            return node->SetActive(value.x >= 0.5f);
        case Track::What::Field:
            if (component_) WriteNumbers(Place(), *field_->type, value);
            return;
        case Track::What::Sprite:
            return;
    }
}

}  // namespace engine
