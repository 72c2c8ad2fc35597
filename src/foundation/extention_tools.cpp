/*
 * Copies and destroys scene objects, puts points on whole pixels and builds marked-up text. The
 * component copy goes through the object copy, and the camera helpers all go through
 * ReturnRoundedPos, which moves a point from one camera to another by way of the screen. Nothing
 * is kept between calls.
 */
#include "foundation/extention_tools.h"

#include <algorithm>

#include "engine/render/camera.h"

namespace ExtentionTools {

void DestroyGO(const Ref<engine::Component>& component, float delay) {
    if (component) {
        engine::Destroy(&component->object(), delay);
    } else {
        engine::Destroy(component);
    }
}

Ref<engine::SceneObject> Copy(const Ref<engine::SceneObject>& source, const Ref<engine::SceneObject>& parent,
                              bool activate, const std::string& name) {
    if (!source) {
        LogError("Null prefab");
        return nullptr;
    }
    Ref<engine::SceneObject> copy;
    engine::Guarded(source->name(), [&] { copy = &source->Clone(parent ? parent.get() : source->parent()); });
    // copy is set only once Clone has given an object, so a null here means that the cloning did
    // not succeed.
    if (!copy) return nullptr;
    if (!name.empty()) copy->SetName(name);
    copy->SetActive(activate);
    return copy;
}

Ref<engine::Component> CopyComponent(const Ref<engine::Component>& source,
                                     const Ref<engine::SceneObject>& parent, bool activate,
                                     const std::string& name) {
    const Ref<engine::SceneObject> object = ObjectOf(source);
    const Ref<engine::SceneObject> copy = Copy(object, parent, activate, name);
    // This also covers a null source: its object is null, Copy gives none, and object is not used
    // below.
    if (!copy) return nullptr;
    const std::vector<engine::Component*>& originals = object->components();
    // The copy's component is found by its position, not its type, so that the right one is taken
    // when an object has two of a type. It relies on the clone having its components in the same
    // order.
    const auto place = std::find(originals.begin(), originals.end(), source.get()) - originals.begin();
    return copy->components().at(static_cast<std::size_t>(place));
}

glm::vec3 Round(glm::vec3 vec, float value) {
    if (EqualsTo(value, 0)) return vec;
    // Rounds the number of steps, then scales back: 7.3 with a value of 2 is 3.65 steps, so 4,
    // which gives 8.
    return {RoundEven(vec.x / value) * value, RoundEven(vec.y / value) * value,
            RoundEven(vec.z / value) * value};
}

glm::vec2 Round(glm::vec2 vec, float value) { return Round(glm::vec3(vec, 0), value); }

glm::vec3 ReturnRoundedPos(glm::vec3 position, const engine::Camera& world_cam, const engine::Camera& obj_cam,
                           bool zero_z, float pixel_k) {
    const glm::vec3 screen = world_cam.WorldToScreen(position);
    const glm::vec2 pixel = Round(glm::vec2(screen), pixel_k);
    // The depth seen by the first camera is kept for the second, since only x and y are rounded.
    const glm::vec3 point = obj_cam.ScreenToWorld(glm::vec3(pixel, screen.z));
    return {point.x, point.y, zero_z ? 0 : position.z};
}

void RoundCamPos(engine::SceneObject& tf, const engine::Camera& cam, glm::vec3 offset, float pixel_k) {
    // The offset is local but the rounding needs a world position, so the object is moved first
    // and its position read back.
    tf.SetLocalPosition(offset);
    tf.SetPosition(ReturnRoundedPos(tf.position(), cam, cam, false, pixel_k));
}

void SetGUIPosToWorldPos(engine::SceneObject& tf, glm::vec3 position, const engine::Camera& world_cam,
                         const engine::Camera& gui_cam, glm::vec2 shift) {
    tf.SetPosition(ReturnRoundedPos(position, world_cam, gui_cam, true) + glm::vec3(shift, 0));
}

// Follows a line from the point towards larger x and flips the answer at each edge it crosses; an
// odd number of crossings means inside. j trails i by one, starting at the last corner, so the
// closing edge counts too. With no corners the loop doesn't run and the answer is false.
bool PolygonContainsPoint(const std::vector<glm::vec2>& polygon, glm::vec2 point) {
    bool inside = false;
    for (std::size_t i = 0, j = polygon.size() - 1; i < polygon.size(); j = i++) {
        const glm::vec2 a = polygon[i], b = polygon[j];
        // One end must lie above the point and the other not. That skips level edges, which would
        // divide by zero below, and counts a corner shared by two edges once.
        if ((point.y < a.y) != (point.y < b.y) &&
            point.x - a.x < (b.x - a.x) * (point.y - a.y) / (b.y - a.y)) {
            inside = !inside;
        }
    }
    return inside;
}

std::string ToHex(const engine::Color& color, bool alpha) {
    std::string text;
    for (const float channel : {color.r, color.g, color.b, color.a}) {
        // Clamped first, so that a channel beyond 1 still gives two digits: 255 is 15 and 15,
        // "FF".
        const int value = engine::ToInt(std::clamp(channel, 0.0f, 1.0f) * 255);
        for (const int digit : {value / 16, value % 16}) text += "0123456789ABCDEF"[digit];
    }
    if (!alpha) text.resize(6);
    return text;
}

std::string ColorizeText(std::string_view text, const engine::Color& color) {
    return engine::Join("[c][", ToHex(color), "]", text, "[-][/c]");
}

std::string ConcatWithSeparator(std::string_view s, std::string_view ss, std::string_view separator) {
    return s.empty() ? std::string(ss) : engine::Join(s, separator, ss);
}

}  // namespace ExtentionTools
