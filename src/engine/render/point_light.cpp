#include "engine/render/point_light.h"

#include "engine/scene/scene_object.h"

namespace engine {

TYPE(PointLight, Component);

Rect PointLight::bounds() const { return Rect::Around(glm::vec2(object().position()), glm::vec2(2 * range)); }

}  // namespace engine
