#pragma once

#include <cstdint>
#include <string>

#include "engine/core/shared.h"
#include "engine/render/image.h"
#include "engine/render/texture.h"

namespace engine {

struct DrawFigures {
    int draw_calls = 0;
    int quads = 0;
};

// The graphics card, as far as anybody but this module has to know of it. A game without a window has none:
// everything that draws then does nothing, and pictures still have their sizes.
class Graphics {
public:
    // Called by the window when its drawing context is there, and before it goes.
    static void Start();
    static void Stop();

    // Whether there is something to draw on.
    static bool ready() { return session_ != 0; }

    // Names the present context; textures and shaders of an earlier one have to be made again. 0 is none.
    static unsigned session() { return session_; }

    // The name and the version of the card's driver, for the log.
    static std::string device_name();
    static std::string device_version();
    // Whether the processor does the card's work, so that each pixel costs time.
    static bool draws_in_software();

    // Where drawing goes from now on: a texture to paint on, or the window (nullptr).
    static void SetTarget(const Texture* texture);
    static const Texture* target() { return target_; }

    // The size of what is drawn on, in pixels.
    static int width();
    static int height();

    static void Clear(const Color& color);

    // What is drawn on, as a picture.
    static Image ReadPixels();

    // What went to the card since the frame began.
    static inline DrawFigures figures;

    // What shaders read as their time, in seconds. The frame sets it.
    static inline float time = 0;

private:
    static inline unsigned session_ = 0;
    static inline const Texture* target_ = nullptr;
};

}  // namespace engine
