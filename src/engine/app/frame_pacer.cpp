#include "engine/app/frame_pacer.h"

#include <algorithm>

namespace engine {
namespace {

constexpr double PACED_FRAME = 1 / 60.0;
// Enough that the few frames which a driver takes in advance don't look like haste.
constexpr int FRAMES_TO_WATCH = 30;
constexpr double HASTY = 0.85;  // of a refresh

}  // namespace

FramePacer::FramePacer(int refreshes_per_second)
    : refresh_(refreshes_per_second > 0 ? 1.0 / refreshes_per_second : PACED_FRAME) {}

double FramePacer::RestAfterFrame(double now) {
    if (paces_) {
        // A rest that was overslept shortens the next; a slow frame is not made up for.
        due_ = std::max(due_ + PACED_FRAME, now);
        return due_ - now;
    }
    if (watched_frames_ == FRAMES_TO_WATCH) {
        paces_ = now - watched_since_ < FRAMES_TO_WATCH * refresh_ * HASTY;
        watched_frames_ = 0;
    }
    if (watched_frames_++ == 0) watched_since_ = due_ = now;
    return 0;
}

}  // namespace engine
