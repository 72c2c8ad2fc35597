#pragma once

#include <string>

#include "data/definitions/game_balance.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "map/gd_point.h"
#include "story/custom_flow_script.h"
#include "story/node_keys.h"
#include "story/quest_system.h"
#include "support/record_reader.h"
#include "support/test_world.h"
#include "world/world_game_object.h"

// A started game for trying graphs, with the objects "test_box", "test_store" (one slot, shared with its
// zone) and "test_npc", and the items "test_wood", "test_cross" and "test_body". The zone "test_zone" covers
// the cells from (1, -1) to (5, 1). Graphs can write things down with the node TestNote. Places are in cells.
class StoryStage : public testing::Test, public TestWorld {
protected:
    explicit StoryStage(Content more = {});

    static Ref<WorldGameObject> player() { return &TestWorld::player(); }
    Ref<GDPoint> Point(const std::string& tag, glm::vec2 cell);
    template <class T>
    Def<T> Define(const std::string& json) {
        const auto definition = Shared<T>::Make();
        ReadRecord(json, definition.get(), T::Type());
        EXPECT_EQ(GameBalance::me()->AddData<T>(definition), "");
        return definition;
    }

    // Starts a script, on an object or for nobody, and lets it begin.
    Ref<CustomFlowScript> Play(const std::string& graph, Ref<WorldGameObject> owner = nullptr);
    // What has been written down since the last call, with commas between: texts, numbers as "=5", objects by
    // their tags, lists as "[a b]", items as "5 wood".
    static std::string TakeNotes();
};
