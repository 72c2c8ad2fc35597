/*
 * Keeps the size, density and safe area of the screen in one per-run state, and tells listeners of
 * a new size after it is stored.
 */
#include "engine/render/screen.h"

namespace engine {

PerRun<Screen::State> Screen::state;

void Screen::Resize(int width, int height) {
    if (width == state->width && height == state->height) return;
    state->width = width;
    state->height = height;
    state->safe_area = {{0, 0}, {width, height}};
    state->resized.Fire(width, height);
}

void Screen::SetSafeArea(const Rect& area) { state->safe_area = area; }
void Screen::SetDpi(float dpi) { state->dpi = dpi; }

}  // namespace engine
