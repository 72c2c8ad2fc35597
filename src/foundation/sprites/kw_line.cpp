/*
 * Draws straight lines and graphs, either as pooled widgets below an object or straight into a
 * texture. Both ways share one routine that walks along the line and hands each pixel to a
 * callback. The points of a graph are first scaled to pixels, then joined by such lines. Widgets
 * come out of a pool that Init sets up and go back to it when their line is removed.
 */
#include "foundation/sprites/kw_line.h"

#include <algorithm>
#include <cmath>
#include <memory>
#include <stdexcept>
#include <utility>

#include "engine/core/per_run.h"
#include "engine/gui/sprite_widget.h"
#include "engine/render/texture.h"
#include "foundation/smart_pooler.h"

namespace KwLine {
namespace {

struct Pixels {
    std::unique_ptr<Pool> free;
    Ref<engine::SceneObject> root;  // of those that are free
};
engine::PerRun<Pixels> pixels;

Pool& FreePixels() {
    if (!pixels->free) throw std::logic_error("KwLine::Init has to come first");
    return *pixels->free;
}

// Walks along the longer axis one pixel at a time, so that the line has no gaps, and moves on the
// other axis when the error, summed up from the slope, exceeds one half. From (0, 0) to (4, 2) the
// slope is 0.5 and the pixels are (0, 0), (1, 0), (2, 1), (3, 1), (4, 2).
template <class Plot>
void Rasterise(glm::ivec2 from, glm::ivec2 to, int every_n_pixel, Plot plot) {
    const bool steep = std::abs(from.x - to.x) < std::abs(from.y - to.y);
    if (steep) {
        std::swap(from.x, from.y);
        std::swap(to.x, to.y);
    }
    // The loop below only counts upwards. Thus the same pixels come out whichever end is given
    // first.
    if (from.x > to.x) std::swap(from, to);
    const float slope = to.x == from.x ? 0 : std::abs(static_cast<float>(to.y - from.y) / (to.x - from.x));
    float error = 0;
    for (glm::ivec2 at = from; at.x <= to.x; ++at.x) {
        const glm::ivec2 pixel = steep ? glm::ivec2(at.y, at.x) : at;
        // Columns are counted from x 0, not from the start of the line: with 3, those at 0, 3 and
        // 6 are drawn. The first test also keeps a 0 out of the division.
        if (every_n_pixel <= 1 || pixel.x % every_n_pixel == 0) plot(pixel);
        error += slope;
        if (error > 0.5f) {
            error -= 1;
            at.y += to.y > from.y ? 1 : -1;
        }
    }
}

// How the values of a graph become pixels.
struct Scale {
    glm::vec2 origin;
    glm::vec2 step;

    // Takes the bounds from the points, cut to whole numbers, unless given ones replace them. The
    // step is how much value one pixel holds: x from 0 to 200 over 100 pixels gives 2, so 50 lands
    // on pixel 25.
    Scale(const std::vector<glm::vec2>& points, const glm::vec2* min, const glm::vec2* max, glm::vec2 size) {
        glm::ivec2 least(INT_MAX), most(INT_MIN);
        for (const glm::vec2& point : points) {
            least = glm::min(least, glm::ivec2(point));
            most = glm::max(most, glm::ivec2(point));
        }
        if (min) least = glm::ivec2(*min);
        if (max) most = glm::ivec2(*max);
        origin = least;
        step = glm::vec2(most - least) / size;
        // Bounds that coincide give a step of 0, by which operator() would divide.
        if (step.x == 0) step.x = 1;
        if (step.y == 0) step.y = 1;
    }
    glm::vec2 operator()(glm::vec2 point) const { return (point - origin) / step; }
};

}  // namespace

void Init(engine::SceneObject& pixel_template) {
    engine::SceneObject& root = engine::SceneObject::Create("pixels of lines");
    pixels->free = std::make_unique<Pool>(*pixel_template.GetComponent<engine::SpriteWidget>(), 0, root);
    pixels->root = &root;
    // Goes through FreePixels, so the pool has to exist by now.
    PreCache(500);
}

void PreCache(int n) {
    for (int i = 0; i < n; ++i) FreePixels().AddObjectToPool();
}

engine::SpriteWidget& DrawPixel(engine::SceneObject& parent, glm::vec2 coords) {
    auto& pixel = static_cast<engine::SpriteWidget&>(FreePixels().CreateObject());
    pixel.object().SetParent(&parent);
    // Scale and position are relative to the parent, so they are set after it.
    pixel.object().SetLocalScale(glm::vec3(1));
    pixel.object().SetLocalPosition({coords, 0});
    return pixel;
}

void RemovePixel(engine::SpriteWidget& pixel) {
    FreePixels().DestroyObject(pixel);
    // Takes the pixel out of its line, so that it no longer hangs below the line when RemoveLine
    // destroys that.
    pixel.object().SetParent(pixels->root.get());
}

engine::Ref<engine::SceneObject> DrawLine(engine::SceneObject& parent, glm::ivec2 from, glm::ivec2 to,
                                          const engine::Color& color, int every_n_pixel) {
    engine::SceneObject& line = engine::SceneObject::Create("Line", &parent);
    Rasterise(from, to, every_n_pixel, [&](glm::ivec2 at) { DrawPixel(line, at).SetColor(color); });
    return &line;
}

void RemoveLine(engine::SceneObject& line) {
    for (engine::SpriteWidget* pixel :
         line.GetComponentsInChildren<engine::SpriteWidget>(engine::Among::All)) {
        RemovePixel(*pixel);
    }
    engine::Destroy(&line);
}

void DrawLine(engine::Texture& texture, glm::ivec2 from, glm::ivec2 to, const engine::Color& color,
              int every_n_pixel) {
    Rasterise(from, to, every_n_pixel, [&](glm::ivec2 at) { texture.SetPixel(at.x, at.y, color); });
}

std::vector<engine::Ref<engine::SceneObject>> DrawLineGraph(engine::Widget& graph_area,
                                                            const std::vector<glm::vec2>& points,
                                                            const engine::Color& color, int every_n_pixel) {
    const glm::ivec2 size = graph_area.size();
    const Scale scale(points, nullptr, nullptr, size);
    const auto place = [&](glm::vec2 point) {
        return glm::ivec2(scale(point) + glm::vec2(-(size.x / 2), size.y / 2));
    };
    std::vector<engine::Ref<engine::SceneObject>> lines;
    for (std::size_t i = 1; i < points.size(); ++i) {
        lines.push_back(
            DrawLine(graph_area.object(), place(points[i - 1]), place(points[i]), color, every_n_pixel));
    }
    return lines;
}

glm::vec2 DrawLineGraph(engine::Texture& texture, const std::vector<glm::vec2>& points,
                        const engine::Color& color, const glm::vec2* min, const glm::vec2* max,
                        int every_n_pixel) {
    const Scale scale(points, min, max, {texture.width(), texture.height()});
    // A value below the least lands on the edge: with least 10 and step 2, a 4 gives -3, which
    // becomes 0.
    const auto place = [&](glm::vec2 point) { return glm::ivec2(glm::max(glm::vec2(0), scale(point))); };
    for (std::size_t i = 1; i < points.size(); ++i) {
        DrawLine(texture, place(points[i - 1]), place(points[i]), color, every_n_pixel);
    }
    return scale.step;
}

}  // namespace KwLine
