// What an object shows of its state: skins, pieces that come and go, animations by name, marks.

#include <gmock/gmock.h>

#include "characters/base_character_component.h"
#include "data/item.h"
#include "engine/animation/animator.h"
#include "engine/physics/physics.h"
#include "engine/render/sprite_renderer.h"
#include "environment/environment_engine.h"
#include "environment/smart_weather_state.h"
#include "environment/time_of_day.h"
#include "game/vorn_consts.h"
#include "support/test_world.h"
#include "world/components_manager.h"
#include "world/ground.h"
#include "world/look/custom_drawers.h"
#include "world/look/mark_type.h"
#include "world/look/smart_animation_controller.h"
#include "world/look/smart_drawer.h"
#include "world/look/wgo_mark.h"
#include "world/optimized_collider.h"
#include "world/world_game_object.h"
#include "world/world_object_part.h"

namespace {

// Silent shows the picture "bell", ringing shows others. Rings() tells the two states apart by
// that name, so the pictures here and the check there belong together.
constexpr const char* BELL = R"({"parameters": ["ring"],
    "clips": {"hang": {"sprites": ["bell"]}, "swing": {"seconds": 6, "sprites": ["bell_work_0", "bell_work_2"]}},
    "states": {"silent": {"clip": "hang", "next": [{"to": "ringing", "if": "ring"}]},
               "ringing": {"clip": "swing", "next": [{"to": "silent", "after": 1}]}}})";
// The animation "greet" sets the trigger "ring", but is bound to facing left.
constexpr const char* MIME =
    R"({"WorldObjectPart": {}, "SpriteRenderer": {}, "Animator": {"controller": "t_bell"},
    "SmartAnimationController": {"animations": [{"id": "greet", "trigger": "ring", "dir": "Left"}]}})";
// The same bell on a plain object. Its animation comes by itself, not before 3 seconds have
// passed.
constexpr const char* CHIME =
    R"({"WorldObjectPart": {}, "SpriteRenderer": {}, "Animator": {"controller": "t_bell"},
    "SmartAnimationController": {"object_type": "Object", "animations": [
        {"id": "hour", "trigger": "ring", "executed_with_trigger": false, "min_period": 3, "est_period": 1}]}})";
// Offsets and sizes are in cells, relative to the object. One child for each shape of collider,
// and one that lies on the ground.
constexpr const char* SHAPES = R"({"WorldObjectPart": {}, "children": {
    "ring": {"OptimizedCircleCollider2D": {"radius": 0.3, "offset": [1, 0]}},
    "dot": {"OptimizedPointCollider2D": {"offset": [-1, 0]}},
    "wedge": {"OptimizedPolygonCollider2D": {"points": [[0, 0], [1, 0], [0, 1]], "offset": [0, 1]}},
    "rug": {"at": [0, -1], "SpriteRenderer": {"sprite": "crate"}, "GroundObject": {}}}})";

class Looks : public testing::Test, protected TestWorld {
protected:
    // The guest borrows the look of a villager, while the shelf has no template and gets the small
    // default look. Mime and chime share one animator but differ in what sets it off.
    Looks()
        : TestWorld({{"objects", R"([{"id": "t_shelf", "inventory_size": 4}, {"id": "t_guest", "type": "NPC"},
                                     {"id": "t_mime", "type": "NPC"}, {"id": "t_chime"}, {"id": "t_shapes"}])"},
                     {"templates/mobs/t_guest", R"({"template": "mobs/villager"})"},
                     {"animators/t_bell", BELL},
                     {"templates/mobs/t_mime", MIME},
                     {"templates/objects/t_chime", CHIME},
                     {"templates/objects/t_shapes", SHAPES}}) {}

    template <class T>
    static T& Piece(const Ref<WorldGameObject>& thing) {
        // Takes the first match in the object and its children, so it suits objects that have just
        // one such piece, or where the first is the one meant.
        return *Ref<T>(thing->object().GetComponentInChildren<T>(engine::Among::All));
    }
    static std::string PictureOf(const Ref<WorldGameObject>& thing) {
        return Piece<engine::SpriteRenderer>(thing).sprite->name;
    }
    static bool Rings(const Ref<WorldGameObject>& thing) { return PictureOf(thing) != "bell"; }
};

TEST_F(Looks, ASkinThatAScriptHasGivenComesBackFromASave) {
    const auto guest = Put("t_guest");
    Step(2);
    // Just the first three letters are kept, so names that differ further on, as frames of one
    // skin may, count as the same look.
    const std::string usual = PictureOf(guest).substr(0, 3);
    guest->ApplySkin("pell");
    Step(2);
    const std::string dressed = PictureOf(guest).substr(0, 3);
    // If the skin looked like the usual one, the checks after loading would prove nothing.
    ASSERT_NE(dressed, usual);
    // The second save is written from a loaded game, so the skin must survive being read as well
    // as being set by a script.
    for (int load = 0; load < 2; ++load) {
        Save();
        Load();
        Step(5);
        EXPECT_EQ(PictureOf(Find("t_guest")).substr(0, 3), dressed);
    }
}

TEST_F(Looks, PiecesFollowGoodsNumbersTimeAndWeather) {
    using enum SmartDrawingCondition;
    const auto shelf = Put("t_shelf");
    // Two stacks, five pieces: conditions on items in general see 2, those on planks see 3.
    shelf->AddToInventory({Item::Make("plank", 3), Item::Make("nail", 2)});
    shelf->SetParam("heat", 3);
    EnvironmentEngine::me->FindStateByType(WeatherType::Rain)->value = 3;
    EnvironmentEngine::me->FindStateByType(WeatherType::Wind)->value = 2;
    EnvironmentEngine::me->FindStateByType(WeatherType::Fog)->value = 1;
    // For the bounds 1, 2 and 3; the upper one is always one more.
    const std::tuple<SmartDrawingCondition, const char*, std::string> cases[] = {
        {None, "", "---"},
        {OnCrafting, "", "---"},
        {ItemsEqual, "", "-x-"},
        {ItemsMoreEqual, "", "xx-"},
        {ContainItem, "nail", "xxx"},
        {ContainItem, "wood", "---"},
        {ConcreteItemsMore, "plank", "xx-"},
        {ConcreteItemsBetween, "plank", "-x-"},
        {GameResEqual, "heat", "--x"},
        {GameResMore, "heat", "xx-"},
        {GameResLess, "heat", "--x"},
        {GameResBetween, "heat", "-x-"},
        {DayTime_Day, "", "xxx"},
        {DayTime_Night, "", "---"},
        {RainLess, "", "--x"},
        {RainMore, "", "xx-"},
        {WindLess, "", "-xx"},
        {WindMore, "", "x--"},
        {FogLess, "", "xxx"},
        {FogMore, "", "---"},
        {NoLinkedWorker, "", "xxx"},
        {HasLinkedWorker, "", "---"},
        {PorterStationStateIsNot, "", "---"}};
    // Each letter of the expected text stands for one bound. With heat at 3, GameResMore holds for
    // 1 and 2 but not for 3, giving "xx-". For 3 planks the range 2 to 3 holds, while 3 to 4 does
    // not: the upper bound counts, the lower one doesn't.
    for (const auto& [condition, name, expected] : cases) {
        std::string shown;
        for (const int bound : {1, 2, 3}) {
            const auto low = static_cast<float>(bound);
            // The bound goes in both as whole numbers and as floats, so one kind of atom serves
            // conditions on counts as well as on parameters and weather.
            const SmartDrawerAtom atom{nullptr, condition, 0, bound, bound + 1, name, low, low + 1};
            shown += atom.Holds(*shelf) ? 'x' : '-';
        }
        EXPECT_EQ(shown, expected) << engine::Join(condition);
    }

    engine::SceneObject& candle = engine::SceneObject::Create("candle", &shelf->wop->object());
    // The 2 is a delay in seconds. After night falls the candle is still hidden at 1.5 seconds and
    // shown at 2.5.
    shelf->wop->object().AddComponent<SmartDrawer>().smart_drawer_atoms = {{&candle, DayTime_Night, 2}};
    // Drawn once while it is still noon, so the change to night below is what lights the candle.
    shelf->ForceRedrawInSmartDrawer();
    TimeOfDay::me->SetTimeK(0.9f);
    Wait(1.5f);
    EXPECT_FALSE(candle.active());
    Wait(1);
    EXPECT_TRUE(candle.active());
}

TEST_F(Looks, AStockpileShowsABlockForEachStack) {
    const auto pile = Put("mf_stones_1");
    const auto& drawer = Piece<StoneStockpileCustomDrawer>(pile);
    const auto blocks = [&] {
        Wait(1);
        // One digit for each place: 1 for stone, 2 for marble, 0 for none, and 3 would mean both
        // at once. One stone and one marble read "120".
        std::string shown;
        for (std::size_t i = 0; i < 3; ++i)
            shown += drawer.stone_stages[i]->active() + 2 * drawer.marble_stages[i]->active() + '0';
        return shown;
    };
    pile->AddToInventory({Item::Make("stone"), Item::Make("marble")});
    EXPECT_EQ(blocks(), "120");
    pile->data()->RemoveItem("stone", 1);
    // With the stone gone the marble moves down to the first place, leaving no gap.
    EXPECT_EQ(blocks(), "200");
    std::string faults;
    EXPECT_TRUE(drawer.IsCorrectDrawer(faults)) << faults;
}

TEST_F(Looks, NamedAnimationsWaitForTheirFacingOrComeByThemselves) {
    const auto mime = Put("t_mime");
    // Up comes first: once the bell has rung, its silence could no longer be checked.
    for (const Direction facing : {Direction::Up, Direction::Left}) {
        mime->components().character().LookAt(facing);
        mime->TriggerSmartAnimation("greet");
        Step(3);
        EXPECT_EQ(Rings(mime), facing == Direction::Left);
    }

    const auto chime = Put("t_chime", {-2, 0});
    // Still short of the least period of 3 seconds; the further second below goes past it.
    Wait(2.5f);
    EXPECT_FALSE(Rings(chime));
    Wait(1);
    EXPECT_TRUE(Rings(chime));

    // Put down just now, so its own period has not run out and the ringing below must come from
    // the first chime.
    const auto second = Put("t_chime", {0, 2});
    auto& first = Piece<SmartAnimationController>(chime);
    first.linked_animators = {&Piece<SmartAnimationController>(second)};
    // The digit in the method's name is the index in linked_animators. Empty parts between the
    // commas do no harm.
    first.TriggerOtherAnimation0(",hour,");
    Step(3);
    EXPECT_TRUE(Rings(second));
    // One animator is linked, at index 0, so index 1 has to report an error.
    ExpectError("Can't trigger animator #1");
    first.TriggerOtherAnimation1("hour");
}

TEST_F(Looks, DescribedCollidersAreMadeOnceAndWhatLiesFlatGoesBehind) {
    const auto thing = Put("t_shapes", {4, 0});
    Step(4);
    // Asks for the colliders once more after the object has started. Were they made again, the
    // counts of 1 below would be 2.
    thing->ForceInitOptimizedColliders();
    // The object stands at cell (4, 0). The ring's centre is at 5 with radius 0.3, so 5.2 hits and
    // 5.4 misses. The wedge has its corners at (4, 1), (5, 1) and (4, 2): (4.2, 1.2) is inside,
    // while (4.8, 1.8) lies beyond the slanted side though within the bounding box.
    for (const auto& [cell, colliders] : {std::pair(glm::vec2(5.2f, 0), 1u),
                                          {{5.4f, 0}, 0},
                                          {{3, 0}, 1},
                                          {{3.1f, 0}, 0},
                                          {{4.2f, 1.2f}, 1},
                                          {{4.8f, 1.8f}, 0}}) {
        EXPECT_EQ(engine::Physics::Find(engine::Shape::Point(cell * 96.0f), VornConsts::WALLS_MASK).size(),
                  colliders)
            << cell.x;
    }
    // Local bounds hold the offset alone, without the object's place.
    EXPECT_EQ(Piece<OptimizedCircleCollider2D>(thing).local_bounds().center(), glm::vec2(1, 0));

    // The rug is the one child of this template with a sprite, so it is the piece found here.
    const auto& rug = Piece<engine::SpriteRenderer>(thing);
    EXPECT_NEAR(rug.object().position().z, 2000, 0.1);
    EXPECT_EQ(rug.sorting_layer.name(), "on_ground");
    EXPECT_EQ(rug.sorting_order, 10);
}

TEST_F(Looks, OnlyWhatIsBeingRemovedCarriesASign) {
    const auto shelf = Put("t_shelf");
    shelf->ShowMark(MarkType::IsRemoving);
    // Fetched once and kept: the later calls must change this same mark.
    const WGOMark& mark = Piece<WGOMark>(shelf);
    EXPECT_TRUE(mark.active() && mark.spr->sprite);
    shelf->ShowMark(MarkType::CanBeRemoved);
    // The other kind of mark clears the picture, while RemoveMark below switches the whole piece
    // off.
    EXPECT_FALSE(mark.spr->sprite);
    shelf->RemoveMark();
    EXPECT_FALSE(mark.active());
}

}  // namespace
