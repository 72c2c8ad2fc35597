#pragma once

#include <glm/vec4.hpp>
#include <string>
#include <vector>

#include "engine/animation/easing.h"
#include "engine/core/fields.h"
#include "engine/render/sprite.h"
#include "engine/scene/scene_object.h"

namespace engine {

// One thing that a clip changes over its time. Position and angle are added to how the object stands, the
// scale multiplies it; all else is set.
struct Track {
    enum class What { Position, Angle, Scale, Active, Sprite, Field };

    What what = What::Field;
    std::string node;                       // the child that changes; empty for the animated object itself
    const RecordType* component = nullptr;  // whose field it is
    const Field* field = nullptr;

    bool ChangesSame(const Track& other) const {
        return what == other.what && node == other.node && component == other.component &&
               field == other.field;
    }

    std::vector<float> times;  // when each value is reached, as a share of the clip, the first one at 0
    std::vector<glm::vec4> values;
    std::vector<Shared<Sprite>> sprites;
    Ease ease = Ease::Linear;
    bool steps = false;  // each value stays until the next one comes

    // The value at this share of the clip; for sprites, the index of the one that is shown.
    glm::vec4 ValueAt(float time) const;
    std::size_t IndexAt(float time) const;
};

// A call of a method of the components on the animated object, at some moment of a clip.
struct ClipEvent {
    float time = 0;  // a share of the clip
    std::string method;
    MethodArgument argument;
};

// A piece of animation.
struct Clip {
    std::string name;
    float seconds = 1;
    bool loop = true;
    std::vector<Track> tracks;
    std::vector<ClipEvent> events;
};

// What a track changes on one object, and how it was before.
class TrackTarget {
public:
    // Finds what the track changes; nothing is changed yet.
    TrackTarget(const Track& track, SceneObject& animated);

    void Apply(const Track& track, float time) const;
    void Restore(const Track& track) const;

private:
    void Write(const Track& track, const glm::vec4& value) const;
    void* Place() const;  // of the field

    Ref<SceneObject> node_;
    Ref<Component> component_;
    const Field* field_ = nullptr;
    glm::vec4 original_{0};
    Shared<Sprite> original_sprite_;
};

}  // namespace engine
