#pragma once

namespace engine {

// The number of frames in the last second, in the upper left corner of the screen.
class FrameRate {
public:
    static void Toggle() { shown_ = !shown_; }

    // For the frame, after everything else is drawn.
    static void Draw();

private:
    static inline bool shown_ = false;
};

}  // namespace engine
