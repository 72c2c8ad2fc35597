#pragma once

#include <cmath>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/color.h"
#include "engine/core/random.h"
#include "engine/core/text.h"
#include "engine/scene/scene_object.h"
#include "foundation/text/engine_words.h"

namespace engine {
class Camera;
}

// Small tools for objects, numbers, texts and lists that the whole game shares, so that one thing is done in
// one way everywhere. What the engine can do by itself is not repeated here.
namespace ExtentionTools {

// ---- Objects. Each takes an object or one of its components, and does nothing when it is gone. ----

template <class T>
engine::SceneObject* ObjectOf(const Ref<T>& thing) {
    if constexpr (std::is_same_v<T, engine::SceneObject>) {
        return thing.get();
    } else {
        return thing ? &thing->object() : nullptr;
    }
}
template <class T>
void SetActive(const Ref<T>& thing, bool active) {
    if (engine::SceneObject* object = ObjectOf(thing)) object->SetActive(active);
}
template <class T>
void Activate(const Ref<T>& thing) {
    SetActive(thing, true);
}
template <class T>
void Deactivate(const Ref<T>& thing) {
    SetActive(thing, false);
}
// Destroys the whole object of a component.
void DestroyGO(const Ref<engine::Component>& component, float delay = 0);

// A copy of a template below a parent, by default the template's own; none, with an error, when there is no
// template. It keeps its name unless another is given.
Ref<engine::SceneObject> Copy(const Ref<engine::SceneObject>& source,
                              const Ref<engine::SceneObject>& parent = nullptr, bool activate = true,
                              const std::string& name = {});
Ref<engine::Component> CopyComponent(const Ref<engine::Component>& source,
                                     const Ref<engine::SceneObject>& parent, bool activate,
                                     const std::string& name);
// The same for a component: copies its object and gives the component of the copy.
template <class T>
Ref<T> Copy(const Ref<T>& source, const Ref<engine::SceneObject>& parent = nullptr, bool activate = true,
            const std::string& name = {}) {
    const Ref<engine::Component> copy = CopyComponent(source, parent, activate, name);
    return static_cast<T*>(copy.get());
}

// ---- Numbers and places ----

inline bool EqualsTo(float a, float b, float epsilon = 0.00001f) { return std::abs(a - b) < epsilon; }
inline bool EqualsTo(glm::vec2 a, glm::vec2 b, float epsilon = 0.00001f) {
    return EqualsTo(a.x, b.x, epsilon) && EqualsTo(a.y, b.y, epsilon);
}
inline bool EqualsOrMore(float a, float b, float epsilon = 0.00001f) {
    return a > b || EqualsTo(a, b, epsilon);
}

// Each axis as a multiple of a value; unchanged when that is 0.
glm::vec2 Round(glm::vec2 vec, float value);
glm::vec3 Round(glm::vec3 vec, float value = 1);

// A point as one camera sees it, put on a whole pixel, as a point that the other camera sees there.
glm::vec3 ReturnRoundedPos(glm::vec3 position, const engine::Camera& world_cam, const engine::Camera& obj_cam,
                           bool zero_z = false, float pixel_k = 1);
// Places an object at this offset from its parent, on whole pixels.
void RoundCamPos(engine::SceneObject& tf, const engine::Camera& cam, glm::vec3 offset = glm::vec3(0),
                 float pixel_k = 1);
// Places a thing of the GUI over a point of the world.
void SetGUIPosToWorldPos(engine::SceneObject& tf, glm::vec3 position, const engine::Camera& world_cam,
                         const engine::Camera& gui_cam, glm::vec2 shift = glm::vec2(0));

bool PolygonContainsPoint(const std::vector<glm::vec2>& polygon, glm::vec2 point);

// ---- Texts and lists ----

// "RRGGBB", or "RRGGBBAA" with alpha.
std::string ToHex(const engine::Color& color, bool alpha = false);
// The text in its own colour, for labels.
std::string ColorizeText(std::string_view text, const engine::Color& color);
// Puts the separator between the texts only when there is a first one.
std::string ConcatWithSeparator(std::string_view s, std::string_view ss, std::string_view separator = "\n");

template <class List>
std::string JoinToString(const List& list, std::string_view separator = ",") {
    std::string text;
    for (const auto& item : list) {
        if (!text.empty()) text += separator;
        engine::Append(text, item);
    }
    return text;
}

// The last entry; none of an empty list.
template <class T>
T LastElement(const std::vector<T>& list) {
    return list.empty() ? T{} : list.back();
}
// Any entry, and takes it out if asked; none of an empty list.
template <class T>
T RandomElement(std::vector<T>& list, bool remove_element = false) {
    if (list.empty()) return T{};
    return remove_element ? engine::TakeRandom(list) : engine::RandomOf(list);
}

}  // namespace ExtentionTools
