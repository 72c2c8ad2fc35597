/*
 * Plays frames against FramePacer on a simulated clock and checks how many end within one second
 * for several displays and workloads.
 */
#include "engine/app/frame_pacer.h"

#include <gtest/gtest.h>

#include <cmath>

namespace {

TEST(FramePacer, HoldsSixtyFramesOnlyWhereTheDisplayDoesNot) {
    struct Case {
        int refreshes;
        bool waits_for_them;
        double work;
        int frames_in_a_second;
    };
    for (const Case& one : {Case{60, false, 0.001, 60},
                            {0, false, 0.012, 60},
                            {144, false, 0.002, 60},
                            {60, true, 0.001, 60},
                            {144, true, 0.001, 144},
                            {60, false, 0.025, 40}}) {
        constexpr double OVERSLEPT = 0.001;
        engine::FramePacer pacer(one.refreshes);
        int frames = 0;
        // Only frames that end from second 2 on are counted, so the pacer has two seconds to
        // settle.
        for (double now = 0; now < 3; frames += now >= 2) {
            now += one.work;
            // Rounding up to the next refresh imitates a display that holds the frame back.
            if (one.waits_for_them) now = std::ceil(now * one.refreshes) / one.refreshes;
            if (const double rest = pacer.RestAfterFrame(now); rest > 0) now += rest + OVERSLEPT;
        }
        EXPECT_NEAR(frames, one.frames_in_a_second, 1)
            << one.refreshes << " Hz, work of " << one.work << " s";
    }
}

}  // namespace
