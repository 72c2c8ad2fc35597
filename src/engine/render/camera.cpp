#include "engine/render/camera.h"

#include <algorithm>
#include <bit>
#include <glm/common.hpp>
#include <utility>

#include "engine/core/time.h"
#include "engine/render/ambient_light.h"
#include "engine/render/batch.h"
#include "engine/render/graphics.h"
#include "engine/render/image_effect.h"
#include "engine/render/renderer.h"
#include "engine/render/renderer_list.h"
#include "engine/render/screen.h"
#include "engine/scene/scene_object.h"

namespace engine {
namespace {

// What decides who covers whom: sorting layer, order in it, depth; all in one number that grows to the front.
std::uint64_t SortKey(SortingLayer layer, std::int32_t order, float depth) {
    const auto rank = static_cast<std::uint64_t>(layer.rank());
    const auto place = static_cast<std::uint64_t>(std::clamp(order, -32768, 32767) + 32768);
    // The bits of a float are in the order of its value once negative ones are turned over.
    std::uint32_t near = std::bit_cast<std::uint32_t>(-depth + 0.0f);
    near ^= near >> 31 ? 0xffffffff : 0x80000000;
    return rank << 48 | place << 32 | near;
}

struct Entry {
    std::uint64_t key;
    std::uint32_t age;  // the order of making settles what is left
    std::uint32_t place;

    bool operator<(const Entry& other) const { return key != other.key ? key < other.key : age < other.age; }
};

std::uint32_t AgeOf(const SceneObject& object) { return static_cast<std::uint32_t>(-object.id()); }

// Two textures that take turns while a picture goes through its effects.
const Texture& EffectCanvas(int which) {
    static Shared<Texture> canvases[2];
    Shared<Texture>& canvas = canvases[which];
    if (!canvas || canvas->width() != Graphics::width() || canvas->height() != Graphics::height()) {
        canvas = Texture::Canvas(Graphics::width(), Graphics::height());
    }
    return *canvas;
}

glm::vec2 ScreenPixels() { return {Screen::width(), Screen::height()}; }

}  // namespace

TYPE(Camera, Component);

void Camera::OnEnable() { RendererList::Now().cameras.push_back(this); }
void Camera::OnDisable() { std::erase(RendererList::Now().cameras, this); }

Camera* Camera::main() {
    for (Camera* camera : RendererList::Now().cameras) {
        if (camera->is_main) return camera;
    }
    return nullptr;
}

glm::vec2 Camera::pixels() const {
    return target ? glm::vec2(target->width(), target->height()) : ScreenPixels();
}

Rect Camera::view() const {
    const glm::vec2 size = pixels();
    return Rect::Around(glm::vec2(object().position()),
                        {2 * orthographic_size * size.x / std::max(size.y, 1.0f), 2 * orthographic_size});
}

// What a camera draws into a texture is taken to be shown all over the screen.
glm::vec3 Camera::WorldToScreen(const glm::vec3& point) const {
    const Rect seen = view();
    return {(glm::vec2(point) - seen.min) / seen.size() * ScreenPixels(), point.z - object().position().z};
}

glm::vec3 Camera::ScreenToWorld(const glm::vec3& point) const {
    const Rect seen = view();
    return {seen.min + glm::vec2(point) / ScreenPixels() * seen.size(), point.z + object().position().z};
}

glm::mat4 Camera::Projection() const {
    const Rect seen = view();
    const glm::vec2 scale = 2.0f / seen.size(), shift = -seen.center() * scale;
    return {scale.x, 0, 0, 0, 0, scale.y, 0, 0, 0, 0, 0, 0, shift.x, shift.y, 0, 1};
}

std::vector<Renderer*> Camera::Look() const {
    const RendererList& list = RendererList::Now();
    const Rect seen = view();
    const float near = object().position().z + near_plane, far = object().position().z + far_plane;
    static std::vector<Entry> entries;
    entries.clear();
    for (std::uint32_t i = 0; i < list.all.size(); ++i) {
        const Renderer& renderer = *list.all[i];
        const SceneObject& thing = renderer.object();
        const float depth = thing.position().z;
        if (!(layers >> thing.layer() & 1) || depth < near || depth > far) continue;
        if (!renderer.bounds().Overlaps(seen)) continue;
        entries.push_back({SortKey(renderer.sorting_layer, renderer.sorting_order, depth), AgeOf(thing), i});
    }
    std::sort(entries.begin(), entries.end());
    if (list.groups) {
        // Members take the place of their group, and keep their order in it.
        for (Entry& entry : entries) {
            const auto* group = list.all[entry.place]->object().GetComponentInParent<SortingGroup>();
            if (!group || !group->active()) continue;
            entry.key = SortKey(group->sorting_layer, group->sorting_order, group->object().position().z);
            entry.age = AgeOf(group->object());
        }
        std::stable_sort(entries.begin(), entries.end());
    }
    std::vector<Renderer*> sorted;
    sorted.reserve(entries.size());
    for (const Entry& entry : entries) sorted.push_back(list.all[entry.place]);
    return sorted;
}

void Camera::Draw(Batch& batch, const std::vector<Renderer*>& visible) {
    std::vector<ImageEffect*> effects;
    for (ImageEffect* effect : object().GetComponents<ImageEffect>()) {
        const auto* grading = effect->As<ColorGrading>();
        if (effect->active() && (!grading || grading->changes_anything())) effects.push_back(effect);
    }
    int canvas = 0;
    Graphics::SetTarget(target.get());
    if (!effects.empty()) Graphics::SetTarget(&EffectCanvas(canvas));
    if (background.a > 0 || !effects.empty()) Graphics::Clear(background);

    const Color light = AmbientLight::color();
    const float strength = AmbientLight::intensity();
    batch.Begin(Projection(), {light.r * strength, light.g * strength, light.b * strength, 1});
    for (const Renderer* renderer : visible) renderer->Draw(batch);
    batch.Use(nullptr);
    drawing.Fire(batch);
    batch.End();

    for (std::size_t i = 0, next; i < effects.size(); i = next) {
        // Gradings that follow each other go over the picture together.
        next = i + 1;
        while (next < effects.size() && effects[i]->As<ColorGrading>() && effects[next]->As<ColorGrading>())
            ++next;
        const Texture& picture = EffectCanvas(canvas);
        canvas = 1 - canvas;
        Graphics::SetTarget(next == effects.size() ? target.get() : &EffectCanvas(canvas));
        Guarded("image effect", [&] {
            if (effects[i]->As<ColorGrading>()) {
                ColorGrading::Apply(batch, picture, std::span(effects).subspan(i, next - i));
            } else {
                effects[i]->Apply(batch, picture);
            }
        });
    }
}

void Camera::DrawAll() {
    static Batch batch;
    Graphics::figures = {};
    Graphics::time = static_cast<float>(Time::now());
    RendererList& list = RendererList::Now();

    std::vector<Ref<Camera>> cameras(list.cameras.begin(), list.cameras.end());
    std::stable_sort(cameras.begin(), cameras.end(),
                     [](const Ref<Camera>& a, const Ref<Camera>& b) { return a->order < b->order; });
    std::vector<std::vector<Renderer*>> views;
    for (const Ref<Camera>& camera : cameras) {
        for (Renderer* renderer : views.emplace_back(camera->Look())) *renderer->seen_ = true;
    }
    std::vector<Ref<Renderer>> changed;
    for (Renderer* renderer : list.all) {
        if (*renderer->seen_ != *renderer->visible_) changed.push_back(renderer);
        *renderer->visible_ = std::exchange(*renderer->seen_, false);
    }
    // Game code hears of it before anything is drawn, and may change what there is to draw.
    bool heard = false;
    for (const Ref<Renderer>& renderer : changed) heard |= renderer && renderer->ReportSight();
    Graphics::SetTarget(nullptr);
    Graphics::Clear({0, 0, 0, 1});
    for (std::size_t i = 0; i < cameras.size(); ++i) {
        if (!cameras[i] || !cameras[i]->active()) continue;
        cameras[i]->Draw(batch, heard ? cameras[i]->Look() : views[i]);
    }
    Graphics::SetTarget(nullptr);
}

}  // namespace engine
