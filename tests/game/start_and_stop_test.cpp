#include <gtest/gtest.h>

#include "game/main_game.h"
#include "support/test_world.h"

TEST(StartOfPlay, OnBareGround) {
    TestWorld world;
    world.Wait(1);
    EXPECT_TRUE(*MainGame::game_started);
}
