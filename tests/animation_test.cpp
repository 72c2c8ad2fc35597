#include <gtest/gtest.h>

#include "engine/animation/easing.h"

namespace engine {
namespace {

TEST(Easing, RunsFromStartToEndWithoutJumps) {
    for (const EnumValue& value : DescribeEnum(Ease{}).values) {
        const Ease ease = static_cast<Ease>(value.value);
        EXPECT_EQ(Eased(ease, -1), 0) << value.name;
        EXPECT_EQ(Eased(ease, 0), 0) << value.name;
        EXPECT_EQ(Eased(ease, 1), 1) << value.name;
        EXPECT_EQ(Eased(ease, 5), 1) << value.name;
        float last = 0;
        for (int i = 1; i <= 1000; ++i) {
            const float now = Eased(ease, i / 1000.0f);
            EXPECT_NEAR(now, last, 0.03f) << value.name << " at " << i;
            last = now;
        }
    }
}

TEST(Easing, HasItsShape) {
    const struct {
        Ease ease;
        float time, done;
    } cases[] = {
        {Ease::Linear, 0.3f, 0.3f},         {Ease::OutQuad, 0.5f, 0.75f},
        {Ease::InCubic, 0.5f, 0.125f},      {Ease::OutCubic, 0.5f, 0.875f},
        {Ease::InOutCubic, 0.25f, 0.0625f}, {Ease::InOutCubic, 0.5f, 0.5f},
        {Ease::InOutCubic, 0.75f, 0.9375f}, {Ease::OutBounce, 1 / 2.75f, 1},
    };
    for (const auto& [ease, time, done] : cases)
        EXPECT_NEAR(Eased(ease, time), done, 1e-4f) << EnumName(ease);
    EXPECT_GT(Eased(Ease::OutElastic, 0.15f), 1.2f);
}

}  // namespace
}  // namespace engine
