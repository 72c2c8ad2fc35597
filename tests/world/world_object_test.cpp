#include "data/item.h"
#include "support/test_game.h"
#include "world/world_game_object.h"

TEST(WorldGameObject, ACopyHoldsThingsOfItsOwn) {
    TestGame game;
    engine::SceneObject& object = engine::SceneObject::Create("chest");
    object.SetActive(false);
    auto& chest = object.AddComponent<WorldGameObject>();
    chest.custom_tag = "first";
    chest.data()->SetParam("lock", 1);

    const auto* copy = object.Clone(nullptr).GetComponent<WorldGameObject>();
    EXPECT_EQ(copy->custom_tag, "first");
    EXPECT_EQ(copy->data()->GetParam("lock"), 1);
    chest.data()->SetParam("lock", 0);
    EXPECT_EQ(copy->data()->GetParam("lock"), 1);
}
