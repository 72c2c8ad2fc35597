#include "engine/render/camera.h"

#include <algorithm>
#include <bit>
#include <glm/common.hpp>
#include <utility>

#include "engine/camera/camera_cover.h"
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

constexpr int COARSE_PIXEL = 4;  // pixels of the screen, each way

// Keeps a texture to paint on at this size.
const Texture& Fit(Shared<Texture>& canvas, glm::ivec2 size) {
    if (!canvas || canvas->width() != size.x || canvas->height() != size.y) {
        canvas = Shared<Texture>::Make(size.x, size.y, nullptr, Texture::Filter::Point);
    }
    return *canvas;
}

// Shows a texture as it is, without the care for seams that pictures get.
const Material& Stretched() {
    static const Material stretched = [] {
        Material made;
        made.shader =
            Shared<Shader>::Make("stretched", "void main() { color = textureLod(picture, uv, 0.0); }");
        return made;
    }();
    return stretched;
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
    const float pixel = 2 * orthographic_size / std::max(size.y, 1.0f);
    Rect seen = Rect::Around(glm::vec2(object().position()), pixel * size);
    if (target && pixel > 0) {
        // On a small picture it moves by whole pixels, so that what stands keeps its own.
        seen.min = glm::round(seen.min / pixel) * pixel;
        seen.max = seen.min + pixel * size;
    }
    return seen;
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
        if (!renderer.MayCover(seen) || !renderer.bounds().Overlaps(seen)) continue;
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

struct Camera::Veil {
    std::size_t first, end;  // among the visible renderers
    const Texture* picture;  // none when they show nothing
};

void Camera::Begin(Batch& batch) const {
    const Color light = AmbientLight::color();
    const float strength = AmbientLight::intensity();
    batch.Begin(Projection(), {light.r * strength, light.g * strength, light.b * strength, 1},
                target != nullptr);
}

std::vector<Camera::Veil> Camera::DrawVeils(Batch& batch, const std::vector<Renderer*>& visible) const {
    static std::vector<Shared<Texture>> canvases;
    const auto is_coarse = [&](std::size_t i) {
        return i < visible.size() && visible[i]->shown_material().coarse;
    };
    const glm::ivec2 size = glm::ivec2(pixels()) / COARSE_PIXEL + 1;
    std::vector<Veil> veils;
    for (std::size_t i = 0; i < visible.size(); ++i) {
        if (!is_coarse(i)) continue;
        if (canvases.size() == veils.size()) canvases.emplace_back();
        const Texture& canvas = Fit(canvases[veils.size()], size);
        const std::size_t first = i;
        const int quads_before = Graphics::figures.quads;
        Graphics::SetTarget(&canvas);
        Graphics::Clear({0, 0, 0, 0});
        Begin(batch);
        for (; is_coarse(i); ++i) visible[i]->Draw(batch);
        batch.End();
        veils.push_back({first, i, Graphics::figures.quads > quads_before ? &canvas : nullptr});
    }
    return veils;
}

void Camera::Draw(Batch& batch, const std::vector<Renderer*>& visible) {
    // What goes on other textures comes first: a phone pays for each return to a picture that it has left.
    const Material* effects = ImageEffect::Joined(object(), batch);
    const std::vector<Veil> veils = DrawVeils(batch, visible);

    static Shared<Texture> plain;  // the picture before its effects
    Graphics::SetTarget(effects ? &Fit(plain, pixels()) : target.get());
    if (background.a > 0 || effects) Graphics::Clear(background);
    Begin(batch);
    std::size_t next = 0;
    for (const Veil& veil : veils) {
        while (next < veil.first) visible[next++]->Draw(batch);
        if (veil.picture) batch.Fill(*veil.picture, Stretched(), false);
        next = veil.end;
    }
    while (next < visible.size()) visible[next++]->Draw(batch);
    batch.Use(nullptr);
    drawing.Fire(batch);
    batch.End();

    if (effects) {
        Graphics::SetTarget(target.get());
        batch.Fill(*plain, *effects, background.a >= 1);
        batch.End();
    }
    Begin(batch);
    CameraCover::DrawAll(object(), batch);
    batch.End();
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

    // What is drawn before another camera fills the same picture would never be seen.
    const auto is_filled = [&](std::size_t first, const Shared<Texture>& picture) {
        return std::any_of(cameras.begin() + std::ptrdiff_t(first), cameras.end(),
                           [&](const Ref<Camera>& camera) { return camera && camera->Fills(picture); });
    };
    if (!is_filled(0, nullptr)) {
        Graphics::SetTarget(nullptr);
        Graphics::Clear({0, 0, 0, 1});
    }
    for (std::size_t i = 0; i < cameras.size(); ++i) {
        if (!cameras[i] || !cameras[i]->active() || is_filled(i + 1, cameras[i]->target)) continue;
        cameras[i]->Draw(batch, heard ? cameras[i]->Look() : views[i]);
    }
    Graphics::SetTarget(nullptr);
}

}  // namespace engine
