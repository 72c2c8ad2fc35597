#pragma once

namespace engine {

// Holds 60 frames a second where the display doesn't make them wait. Drivers promise a vertical sync that
// they don't keep, so it goes by what it sees: frames that come clearly faster than the display refreshes.
class FramePacer {
public:
    // 0 stands for a rate that is not known.
    explicit FramePacer(int refreshes_per_second = 0);

    // A frame has been shown at this time. Gives the seconds to rest before the next one begins.
    double RestAfterFrame(double now);

private:
    double refresh_;
    bool paces_ = false;
    int watched_frames_ = 0;
    double watched_since_ = 0;
    double due_ = 0;  // when the last rest was to end
};

}  // namespace engine
