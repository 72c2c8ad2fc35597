#pragma once

#include <glm/vec2.hpp>

#include "engine/core/color.h"
#include "engine/gui/gui_rect.h"
#include "engine/gui/pivot.h"
#include "engine/gui/placement.h"

namespace engine {

class Painter;

// A rectangle of the interface in whole pixels. By itself it shows nothing; it gives an area to what lies
// below it. Labels and pictures are widgets. Within a panel those with a greater depth lie in front.
class Widget : public GuiRect {
public:
    // Asking for a size brings it up to date with all that was set before.
    int width() const { return size().x; }
    int height() const { return size().y; }
    virtual glm::ivec2 size() const { return {width_, height_}; }
    void SetWidth(int width) { SetSize({width, height_}); }
    void SetHeight(int height) { SetSize({width_, height}); }
    virtual void SetSize(glm::ivec2 size);

    WidgetPivot pivot() const { return pivot_; }
    // The box moves, the object stays.
    void SetPivot(WidgetPivot pivot) { SetArea(pivot_, pivot); }

    const Color& color() const { return color_; }
    void SetColor(const Color& color) { SetLook(color_, color); }
    float alpha() const override { return color_.a; }
    void SetAlpha(float alpha) override { SetColor(color_.WithAlpha(alpha)); }

    int depth() const { return depth_; }
    void SetDepth(int depth) { SetLook(depth_, depth); }

    Rect box() const override;
    // Its place among all widgets that its panel shows, back to front.
    int order() const { return order_; }

    // Draws what it shows into its box.
    virtual void Paint(Painter&) const {}

protected:
    void SetBox(const Rect& box) override;

    int width_ = 100;
    int height_ = 100;
    WidgetPivot pivot_ = WidgetPivot::Center;
    Color color_;
    int depth_ = 0;

private:
    friend class Gui;
    friend class Panel;

    // As its panel drew it last.
    Placement placement_;
    int order_ = 0;

    FIELDS(Widget, width_, height_, pivot_, color_, depth_)
};

}  // namespace engine
