#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/callback.h"
#include "engine/core/color.h"
#include "engine/render/image.h"
#include "engine/resources/asset.h"

namespace engine {

// Pixels that the graphics card draws from. It exists without a window too; the card gets it when it is first
// drawn. Coordinates run from 0 to 1, (0, 0) is the top left corner.
class Texture : public Asset {
public:
    enum class Format { Rgba, Alpha };
    enum class Filter { Point, Smooth };

    // An empty texture to paint on. Alpha ones have one byte a pixel.
    Texture(int width, int height, Format format = Format::Rgba, Filter filter = Filter::Point);

    // A picture, with its colours already premultiplied.
    explicit Texture(Image image, Filter filter = Filter::Point);

    // One that reads its pixels when it is first drawn, and again when the card has lost them: some rows at a
    // time, so that they are never all in memory.
    using RowReader = Function<Image(int first, int count)>;
    Texture(int width, int height, RowReader read, Filter filter = Filter::Point);
    // One that only the card draws on: the target of a camera, or a step of an effect.
    static Shared<Texture> Canvas(int width, int height, Filter filter = Filter::Smooth);
    // A single white pixel, for plain areas.
    static const Texture& White();
    ~Texture() override;

    int width() const { return width_; }
    int height() const { return height_; }
    bool alpha_only() const { return format_ == Format::Alpha; }

    // Changes a pixel; it shows after the next Upload. Pixels outside are ignored.
    void SetPixel(int x, int y, const Color& color);
    void Upload() { changed_ = true; }

    // The name by which the card knows it, with the latest pixels. Only while there is a window.
    unsigned Handle() const;

private:
    int width_;
    int height_;
    Format format_;
    Filter filter_;
    std::vector<std::uint8_t> bytes_;  // empty when `read_` gives them
    RowReader read_;
    mutable bool changed_ = true;
    mutable unsigned handle_ = 0;
    mutable unsigned session_ = 0;  // of the graphics card that knows `handle_`
};

}  // namespace engine
