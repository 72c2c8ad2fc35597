#include "engine/render/renderer.h"

#include <cmath>

#include "engine/core/guard.h"
#include "engine/render/renderer_list.h"
#include "engine/scene/scene_object.h"

namespace engine {

TYPE(Renderer, Component);
TYPE(SortingGroup, Component);

RendererList& RendererList::Now() {
    static PerRun<RendererList> list;
    return *list;
}

void Renderer::OnEnable() {
    std::vector<Renderer*>& all = RendererList::Now().all;
    all.push_back(this);
    *place_ = static_cast<std::uint32_t>(all.size());
}

void Renderer::OnDisable() {
    std::vector<Renderer*>& all = RendererList::Now().all;
    const std::uint32_t place = *place_;
    if (!place || place > all.size()) return;
    all[place - 1] = all.back();
    *all[place - 1]->place_ = place;
    all.pop_back();
    *place_ = 0;
    *visible_ = false;
}

Material& Renderer::OwnMaterial() {
    if (!own_material_) material = Shared<Material>::Make(shown_material());
    own_material_ = true;
    return *material;
}

Parameters::Shape Renderer::shape() const {
    Parameters::Shape shape = shown_material().shape();
    const Parameters::Shape& own = properties_.shape();
    if (own.plain) return shape;
    shape.add += own.add;
    shape.multiply *= own.multiply;
    shape.skew += own.skew;
    shape.rotation += own.rotation;
    if (own.wind != 0) {
        shape.wind = own.wind;
        shape.wind_phase = own.wind_phase;
    }
    if (own.texture) shape.texture = own.texture;
    shape.plain = false;
    return shape;
}

float Renderer::most_lean() const {
    const Parameters::Shape &common = shown_material().shape(), &own = properties_.shape();
    return std::abs(common.skew) + std::abs(own.skew) + std::abs(common.wind) + std::abs(own.wind);
}

bool Renderer::ReportSight() const {
    const bool visible = *visible_;
    const std::vector<SightListener*> listeners = object().GetComponents<SightListener>();
    for (SightListener* listener : listeners) {
        Guarded(object().name(),
                [&] { visible ? listener->OnBecameVisible() : listener->OnBecameInvisible(); });
    }
    return !listeners.empty();
}

void SortingGroup::OnEnable() { ++RendererList::Now().groups; }
void SortingGroup::OnDisable() { --RendererList::Now().groups; }

}  // namespace engine
