#pragma once

#include <glm/vec2.hpp>
#include <vector>

#include "engine/core/tracked.h"

namespace engine {
class SceneObject;
class SpriteWidget;
class Texture;
class Widget;
struct Color;
}  // namespace engine

// Draws lines out of single pixels: into a texture, or below an object of the GUI, where each pixel is a
// widget that is used again later. Of a dotted line only every n-th column is drawn.
namespace KwLine {

// Takes the widget that stands for one pixel. Nothing is drawn below objects before.
void Init(engine::SceneObject& pixel_template);

// Makes so many more pixels ahead.
void PreCache(int n);

engine::SpriteWidget& DrawPixel(engine::SceneObject& parent, glm::vec2 coords);
void RemovePixel(engine::SpriteWidget& pixel);

// The pixels lie below the new object that is answered.
engine::Ref<engine::SceneObject> DrawLine(engine::SceneObject& parent, glm::ivec2 from, glm::ivec2 to,
                                          const engine::Color& color, int every_n_pixel = 1);
void RemoveLine(engine::SceneObject& line);
// It shows after the texture's next Upload.
void DrawLine(engine::Texture& texture, glm::ivec2 from, glm::ivec2 to, const engine::Color& color,
              int every_n_pixel = 1);

// Lines from point to point, stretched so that they fill the widget.
std::vector<engine::Ref<engine::SceneObject>> DrawLineGraph(engine::Widget& graph_area,
                                                            const std::vector<glm::vec2>& points,
                                                            const engine::Color& color,
                                                            int every_n_pixel = 1);
// The same in a texture, which may be given the smallest and greatest values that it shows. Answers how much
// of them a pixel stands for.
glm::vec2 DrawLineGraph(engine::Texture& texture, const std::vector<glm::vec2>& points,
                        const engine::Color& color, const glm::vec2* min = nullptr,
                        const glm::vec2* max = nullptr, int every_n_pixel = 1);

}  // namespace KwLine
