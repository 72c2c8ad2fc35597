#include <gmock/gmock.h>

#include <atomic>
#include <thread>

#include "engine/render/point_light.h"
#include "map/chunk_manager.h"
#include "map/chunked_game_object.h"
#include "map/culling_worker.h"
#include "map/world_map.h"
#include "support/small_world.h"
#include "world/world_game_object.h"

using engine::SceneObject;

namespace {

constexpr float CHUNK = ChunkedGameObject::CHUNK_SIZE;

ChunkedGameObject& AddThing(SmallWorld& world, glm::vec2 chunk) {
    SceneObject& object = SceneObject::Create("thing", world.root.get());
    object.SetXY(chunk * CHUNK);
    return object.AddComponent<ChunkedGameObject>();
}

class CulledWorld : public testing::Test, protected SmallWorld {
protected:
    void LookAt(glm::vec2 chunk) {
        MoveCamera(chunk * CHUNK);
        game.Step(2);
    }
};

// Walks and jumps over a wide field of things. Gives for each frame which of them are awake.
std::vector<std::string> Walk(CullingWorker::Job job, bool let_it_answer) {
    SmallWorld world;
    std::vector<ChunkedGameObject*> things;
    for (int x = -60; x <= 60; x += 5) {
        for (int y = -30; y <= 30; y += 6) things.push_back(&AddThing(world, {x, y}));
    }
    ChunkManager::Init(Shared<CullingWorker>::Make(std::move(job)));
    ChunkManager::RescanAllObjects();

    std::vector<std::string> frames;
    for (int frame = 0; frame < 24; ++frame) {
        const glm::vec2 camera = frame < 16 ? glm::vec2(frame * 0.9f, frame * -0.6f) : glm::vec2(-50, 24);
        world.MoveCamera(camera * CHUNK);
        world.game.Step();
        if (let_it_answer) std::this_thread::sleep_for(std::chrono::milliseconds(12));
        std::string& awake = frames.emplace_back();
        for (const ChunkedGameObject* thing : things) {
            awake += thing->object().active() ? '#' : '.';
            if (frame == 16) continue;  // the jump
            // The screen shows 20 by 11.25 chunks.
            const glm::vec2 away = glm::abs(glm::vec2(thing->object().position()) / CHUNK - camera);
            if (away.x < 10.5f && away.y < 6.1f) {
                EXPECT_TRUE(thing->object().active()) << frame;
            } else if (away.x > 16 || away.y > 11) {
                EXPECT_FALSE(thing->object().active()) << frame;
            }
        }
    }
    return frames;
}

TEST(CullingPasses, SwitchTheSameThingsInTheSameFramesHoweverTheThreadFares) {
    const auto answers = std::make_shared<std::atomic<int>>();
    const auto quick = Walk(
        [=](const CullingPass& pass, CullingPass::Answer& answer) {
            pass.Work(answer);
            ++*answers;
        },
        true);
    EXPECT_GT(*answers, 0);

    const auto slowly = [](const CullingPass& pass, CullingPass::Answer& answer) {
        std::this_thread::sleep_for(std::chrono::milliseconds(30));
        pass.Work(answer);
    };
    EXPECT_EQ(Walk(slowly, true), quick);

    const auto released = std::make_shared<std::atomic<bool>>();
    EXPECT_EQ(Walk([=](const CullingPass&, CullingPass::Answer&) { released->wait(false); }, false), quick);
    *released = true;
    released->notify_all();
}

TEST_F(CulledWorld, AWalkerWhoIsKeptAwakeAfterAPassBeganIsNotHidden) {
    ChunkedGameObject& walker = AddThing(*this, {0, 0});
    ChunkManager::RescanAllObjects();
    MoveCamera({50 * CHUNK, 0});
    game.Step();
    walker.set_active_now_because_of_movement(true);
    game.Step(5);
    EXPECT_TRUE(walker.object().active());

    // Come to rest near the camera, he is culled like all others.
    walker.object().SetXY({50 * CHUNK, 0});
    walker.set_active_now_because_of_movement(false);
    game.Step(2);
    EXPECT_TRUE(walker.object().active());
    LookAt({0, 0});
    EXPECT_FALSE(walker.object().active());
    walker.set_active_now_because_of_events(true);
    EXPECT_TRUE(walker.object().active());
}

TEST_F(CulledWorld, ACulledObjectIsSeenAgainWhateverHappenedToIt) {
    const auto moved = Spawn("post", {-90 * CHUNK, -70 * CHUNK}), changed = Spawn("post", {300 * CHUNK, 0});
    const auto destroyed = Spawn("post", {300 * CHUNK, 0});
    game.Step(2);
    ChunkManager::RescanAllObjects();
    ASSERT_FALSE(moved->object().active() || changed->object().active());

    WorldMap::MoveWGO({"post"}, moved->object().position(), "", {301 * CHUNK, 0});
    changed->SetObject("chest");
    destroyed->DestroyMe();
    LookAt({300, 0});
    EXPECT_TRUE(moved->object().active());
    EXPECT_TRUE(changed->object().active());
    EXPECT_EQ(WorldMap::GetWorldGameObjectByComparator([](WorldGameObject& o) { return o.obj_id == "post"; }),
              moved);
}

TEST_F(CulledWorld, LightsWidenAnObjectAndScreensTheView) {
    ChunkedGameObject &plain = AddThing(*this, {0.5f, 1.5f}), &lamp = AddThing(*this, {0, 0});
    lamp.object().AddComponent<engine::PointLight>().range = 200;
    lamp.object().SetActive(false);
    ChunkedGameObject& far = AddThing(*this, {24, 0});
    ChunkManager::RescanAllObjects();
    EXPECT_EQ(plain.extent, (ChunkExtent{0, 1, 2, 3}));
    EXPECT_EQ(lamp.extent, (ChunkExtent{-2, 3, -2, 3}));

    ChunkManager::RecalculateResolution(1920, 1080);
    EXPECT_EQ(ChunkManager::view().radius, glm::ivec2(13, 8));
    LookAt({0, 0});
    EXPECT_FALSE(far.object().active());
    ChunkManager::RecalculateResolution(3840, 2160);
    LookAt({0, 0});
    EXPECT_TRUE(far.object().active());
}

}  // namespace
