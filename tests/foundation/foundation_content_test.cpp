/*
 * Tests a set of small helpers: loading resources and sprites by name, noticing when an object
 * leaves the view, placing things on whole pixels, choosing a scale for the screen, drawing lines,
 * and passing on animation events and random triggers. Each test starts its own TestGame and moves
 * time with Step, since loading, visibility checks and removal take effect over frames. Two tests
 * read from a fixture folder in place of the usual content and have to switch back afterwards.
 */
#include <gmock/gmock.h>

#include "engine/gui/sprite_widget.h"
#include "engine/render/camera.h"
#include "engine/render/sprite.h"
#include "foundation/extention_tools.h"
#include "foundation/resolution_config.h"
#include "foundation/smart_resource_helper.h"
#include "foundation/sprites/animation_event.h"
#include "foundation/sprites/easy_sprites_collection.h"
#include "foundation/sprites/esc_folder_splitter.h"
#include "foundation/sprites/kw_anim_random_trigger.h"
#include "foundation/sprites/kw_line.h"
#include "foundation/sprites/sprite_line.h"
#include "foundation/sprites/vis_invis_behaviour.h"
#include "support/test_game.h"

using testing::ElementsAre;

namespace {

// A component with one plain field, enough to see that a resource was read with its values.
class SampleThing : public engine::Component {
public:
    int value = 0;
    FIELDS(SampleThing, value)
};
TYPE(SampleThing, engine::Component);

// Keeps the moves in order, so that a doubled or missing report shows up. It also serves as a
// component that the resource "thing" does not have.
class LightSleeper : public VisInvisBehaviour {
public:
    std::vector<std::string> moves;
    void OnMovedOutsideCamera() override { moves.push_back("out"); }
    void OnMovedInsideCamera() override { moves.push_back("in"); }
    FIELDS(LightSleeper)
};
TYPE(LightSleeper, VisInvisBehaviour);

}  // namespace

TEST(SmartResourceHelper, LoadsAFewAtATime) {
    // The root outlives the game object, so the end of the test has to set it back, or later tests
    // would read the fixtures.
    engine::Resources::SetRoot(FIXTURES "foundation");
    TestGame game;
    const auto failures = [&] {
        int count = 0;
        // Adds 1 for each matching line. Failed direct requests begin with "Error loading
        // resource" and are therefore not counted.
        for (const std::string& line : game.log()) count += line.starts_with("Error loading asset");
        return count;
    };
    const auto helper = SmartResourceHelper::me();
    helper->max_simultaneous_loading_files = 2;
    helper->LoadListAsync(SmartResourceHelper::GetResourceAs<ResourceFileList>("first_things")->files);
    game.Step(1, 0.05f);
    // With two loads at a time, one step can bring no more than two of the three failures that the
    // list holds.
    EXPECT_LE(failures(), 2);
    game.Step(20, 0.05f);
    EXPECT_EQ(failures(), 3);

    EXPECT_EQ(SmartResourceHelper::GetResource<SampleThing>("thing")->value, 3);
    EXPECT_FALSE(SmartResourceHelper::GetResource<LightSleeper>("thing"));
    // What has failed, or has been fetched meanwhile, is not loaded or told again.
    helper->LoadListAsync(SmartResourceHelper::GetResourceAs<ResourceFileList>("first_things")->files);
    helper->LoadListAsync({"gone_1", "gone_2", "gone_3"});
    game.ExpectError("Error loading resource \"gone_3");
    EXPECT_FALSE(SmartResourceHelper::GetResource<SampleThing>("gone_3"));
    game.Step(20, 0.05f);
    // Three from before plus gone_1 and gone_2. The first list adds nothing the second time, and
    // gone_3 was already settled by the direct request.
    EXPECT_EQ(failures(), 5);
    // The failure is remembered, so a later request gets nothing and logs no new error.
    EXPECT_FALSE(SmartResourceHelper::GetResource<SampleThing>("gone_1"));
    EXPECT_FALSE(game.Logged("Error loading resource \"gone_1"));

    game.ExpectError("Error loading resource");
    game.ExpectError("leads out of the content folder");
    EXPECT_FALSE(SmartResourceHelper::GetResource<SampleThing>("nothing"));
    // The path is refused although it comes back into the same folder: stepping out is enough.
    EXPECT_FALSE(SmartResourceHelper::GetResource<SampleThing>("../foundation/templates/thing"));
    engine::Resources::SetRoot({});
}

TEST(EasySpritesCollection, FindsPicturesByName) {
    TestGame game;
    const auto sprite = EasySpritesCollection::GetSprite("Lamp_On");
    // Upper and lower case make no difference in sprite names.
    EXPECT_EQ(sprite, EasySpritesCollection::GetSprite("lamp_on"));
    EXPECT_TRUE(sprite);
    // The third argument names a sprite to use instead. The second one keeps a missing sprite from
    // being logged as an error, as the next two requests show.
    EXPECT_EQ(EasySpritesCollection::GetSprite("nowhere", true, "lamp_on"), sprite);
    EXPECT_FALSE(EasySpritesCollection::GetSprite("nowhere", true));
    game.ExpectError("Sprite 'nowhere(nowhere)' is not found in collections! (collections: 0, total size: ");
    EXPECT_FALSE(EasySpritesCollection::GetSprite("nowhere"));

    bool ready = false;
    EasySpritesCollection::LoadAllAtlasesAsync();
    // The callback comes when loading is done and writes to a local variable, so it has to run
    // before the test ends.
    EasySpritesCollection::EnsureAllAtlasesLoaded([&ready] { ready = true; });
    game.Step(3);
    EXPECT_TRUE(ready);
}

TEST(EasySpritesCollection, AsksTheCollectionsFirst) {
    // Declared before the game, so that it is destroyed after it and the other content lasts as
    // long as the game does.
    const OtherContent content("foundation");
    TestGame game;
    for (const char* name : {"first_pictures", "more_pictures", "first_pictures"})
        EasySpritesCollection::Load(name);
    // Loading the same collection twice does not add it again.
    EXPECT_EQ(EasySpritesCollection::total_collections(), 2);
    const auto lit = engine::Resources::Load<engine::Sprite>("lit");
    ASSERT_TRUE(lit);
    EXPECT_EQ(EasySpritesCollection::GetSprite("LAMP"), lit);
    EXPECT_EQ(EasySpritesCollection::GetSprite("dark"), lit);
    // Names found in the main collections must not cause a sub-collection to be loaded.
    EXPECT_FALSE(game.Logged("Loading sprite sub-collection"));
    EXPECT_EQ(EasySpritesCollection::GetSprite("rare"), lit);
    // There are two ways to fail: the sub-collection loads but lacks the sprite, or, for "lost",
    // it cannot be loaded at all.
    game.ExpectError("Sprite 'forgotten' is not found in sub-collection!");
    EXPECT_FALSE(EasySpritesCollection::GetSprite("forgotten"));
    game.ExpectError("Couldn't load sprite sub-collection, id = 7");
    EXPECT_FALSE(EasySpritesCollection::GetSprite("lost"));

    auto& splitter = engine::SceneObject::Create("splitter").AddComponent<ESCFolderSplitterByNamePrefix>();
    splitter.groups = {{{"i_", "gui_"}}, {{"gui", "keeper"}}};
    // The result is the index of the first group with a fitting prefix. Both "gui_" and "gui" fit
    // here, so the earlier group wins. Case counts, unlike in the search for sprites, and -1 means
    // that no group fits.
    EXPECT_EQ(splitter.GetCollectionID("gui_frame"), 0);
    EXPECT_EQ(splitter.GetCollectionID("keeper_up"), 1);
    EXPECT_EQ(splitter.GetCollectionID("Keeper_up"), -1);
}

TEST(VisInvisBehaviour, TellsOnceThatItLeftTheNeighbourhood) {
    TestGame game;
    auto& sleeper = engine::SceneObject::Create("sleeper").AddComponent<LightSleeper>();
    sleeper.outside_camera_calculations = true;
    // A few frames go by after each move, because the position is not judged at the moment it
    // changes.
    const auto go = [&](float x) {
        sleeper.object().SetPosition({x, 0, 0});
        game.Step(4);
    };
    // 1270 still counts as near and -1290 does not, so the limit lies between these distances.
    // Going on to -2000 brings no second "out".
    go(1270);
    go(-1290);
    go(-2000);
    go(0);
    EXPECT_THAT(sleeper.moves, ElementsAre("out", "in"));
    sleeper.outside_camera_calculations = false;
    // With the calculation switched off, even a far move is not reported.
    go(5000);
    EXPECT_THAT(sleeper.moves, ElementsAre("out", "in"));
}

TEST(ExtentionTools, PutsThingsOnWholePixels) {
    TestGame game;
    auto& camera = engine::SceneObject::Create("camera").AddComponent<engine::Camera>();
    camera.orthographic_size = 180;  // two pixels a unit
    engine::SceneObject& parent = engine::SceneObject::Create("parent");
    parent.SetPosition({10.3f, -4.4f, 7});
    engine::SceneObject& thing = engine::SceneObject::Create("thing", &parent);
    // The field is reached by its name and comes back as a plain pointer, so the cast below must
    // name exactly its type.
    ExtentionTools::RoundCamPos(thing, camera);
    // Two pixels a unit make a grid of 0.5: 10.3 goes to 10.5 and -4.4 to -4.5. The depth is left
    // alone.
    EXPECT_NEAR(thing.position().x, 10.5f, 1e-3);
    EXPECT_NEAR(thing.position().y, -4.5f, 1e-3);
    EXPECT_EQ(thing.position().z, 7);

    auto& gui = engine::SceneObject::Create("gui").AddComponent<engine::Camera>();
    gui.orthographic_size = 0.5f;
    // The sizes of the cameras give the scale, 0.5 / 180. So 180 becomes 0.5 and 90 becomes 0.25,
    // to which the offset adds 1. The depth is set to 0.
    ExtentionTools::SetGUIPosToWorldPos(thing, {180, 90, 7}, camera, gui, {0, 1});
    EXPECT_NEAR(thing.position().x, 0.5f, 1e-3);
    EXPECT_NEAR(thing.position().y, 1.25f, 1e-3);
    EXPECT_EQ(thing.position().z, 0);
}

TEST(ResolutionConfig, FollowsTheHeightOfTheScreen) {
    struct Case {
        int height, pixel_size;
        float ui, scale;
        const char* name;
    };
    // The pixel size goes up from 2 to 3 just above a height of 1000, and the size of the UI
    // camera is 1 divided by it. The scale of large windows is the height over 750, at most 1: 360
    // / 750 = 0.48. The two lowest screens have their names coloured.
    for (const Case& test : {Case{360, 1, 1, 0.48f, "[ff5050]1280x360[/c]"},
                             {720, 2, 0.5f, 0.96f, "[ff5050]1280x720[/c]"},
                             {745, 2, 0.5f, 745 / 750.0f, "1280x745"},
                             {750, 2, 0.5f, 1, "1280x750"},
                             {1000, 2, 0.5f, 1, "1280x1000"},
                             {1001, 3, 0.3333f, 1, "1280x1001"}}) {
        SCOPED_TRACE(test.height);
        TestGame game;
        const ResolutionConfig& config = ResolutionConfig::GetResolutionConfigOrNull(1280, test.height);
        EXPECT_EQ(config.pixel_size, test.pixel_size);
        EXPECT_EQ(config.ui_camera_size, test.ui);
        EXPECT_EQ(config.large_gui_scale, test.scale);
        EXPECT_EQ(config.GetResolutionName(), test.name);
    }
}

TEST(KwLine, DrawsPixelByPixel) {
    TestGame game;
    engine::SceneObject& prefab = engine::SceneObject::Create("pixel");
    // The prefab is only a pattern for the pixels, so it is kept inactive itself.
    prefab.SetActive(false);
    prefab.AddComponent<engine::SpriteWidget>();
    KwLine::Init(prefab);
    engine::SceneObject& parent = engine::SceneObject::Create("parent");

    struct Case {
        glm::ivec2 from, to;
        int every;
        std::vector<glm::ivec2> pixels;
    };
    // The first line is given from right to left but drawn from left to right, leaving out every
    // other pixel. The second is steeper than it is wide, so it gets one pixel per row, with x
    // rounded from 2/5 of y: 0.4 gives 0 and 0.8 gives 1. A line without length is still one
    // pixel.
    const Case cases[] = {
        {{4, 1}, {0, 1}, 2, {{0, 1}, {2, 1}, {4, 1}}},
        {{0, 0}, {2, 5}, 1, {{0, 0}, {0, 1}, {1, 2}, {1, 3}, {2, 4}, {2, 5}}},
        {{3, 3}, {3, 3}, 1, {{3, 3}}},
    };
    for (const Case& test : cases) {
        const auto line = KwLine::DrawLine(parent, test.from, test.to, {1, 0, 0, 1}, test.every);
        std::vector<glm::ivec2> pixels;
        for (const engine::SceneObject* pixel : line->children()) {
            pixels.emplace_back(pixel->local_position().x, pixel->local_position().y);
        }
        EXPECT_EQ(pixels, test.pixels);
        // Held past the removal to show that pixels are not destroyed with their line: they move
        // to a common parent at once, while the line itself is gone after the next step.
        const Ref<engine::SceneObject> pixel = line->children()[0];
        KwLine::RemoveLine(*line);
        EXPECT_EQ(pixel->root().name(), "pixels of lines");
        game.Step();
        EXPECT_FALSE(line);
    }
    auto& area = engine::SceneObject::Create("area").AddComponent<engine::Widget>();
    const auto graph = KwLine::DrawLineGraph(area, {{0, 0}, {10, 5}, {20, 5}}, {});
    // Three points are joined by two lines.
    EXPECT_EQ(graph.size(), 2u);
}

TEST(SpriteLine, LiesBetweenItsEnds) {
    TestGame game;
    engine::SceneObject& object = engine::SceneObject::Create("line");
    const auto& picture = object.AddComponent<engine::SpriteWidget>();
    object.AddComponent<SpriteLine>().Draw({0, 0, 0}, {0, 10, 0});
    // The length becomes the height of the picture, and the object is put halfway between the
    // ends. A line straight up needs no turning.
    EXPECT_EQ(picture.height(), 10);
    EXPECT_EQ(object.local_position(), glm::vec3(0, 5, 0));
    EXPECT_NEAR(object.angle(), 0, 1e-3);
}

TEST(AnimationEvent, EachNameOfAClipReachesItsOwnList) {
    TestGame game;
    auto& events = engine::SceneObject::Create("door").AddComponent<AnimationEvent>();
    std::string heard;
    char number = '1';
    for (auto* list :
         {&events.on_event, &events.on_event2, &events.on_event3, &events.on_event4, &events.on_event5}) {
        // Each listener keeps its own digit, because number++ is evaluated when the lambda is
        // made. The digits follow the order of the lists, so "OnEvent" without a number is 1.
        list->Add([log = &heard, own = number++] { *log += own; });
    }
    for (const char* name : {"OnEvent3", "OnEvent", "OnEvent5", "OnEvent2", "OnEvent4"})
        events.CallMethod(name);
    EXPECT_EQ(heard, "31524");
}

TEST(KwAnimRandomTrigger, RollsByWeightEveryPeriod) {
    TestGame game;
    engine::SceneObject& object = engine::SceneObject::Create("crow");
    // Inactive during the setup, so that the component does not wake before its fields are filled
    // in.
    object.SetActive(false);
    auto& animator = engine::SceneObject::Create("body").AddComponent<engine::Animator>();
    void* controller = engine::Animator::Type().FindField("controller")->In(&animator);
    *static_cast<Shared<engine::AnimatorController>*>(controller) = engine::AnimatorController::Read(
        R"({"parameters": ["hop", "peck"], "clips": {}, "states": {"standing": {}}})", "crow");
    auto& chance = object.AddComponent<KwAnimRandomTrigger>();
    chance.roll_on_awake = false;
    chance.time_period = 1;
    // The weights belong to the triggers of the same index. With weight 0 the empty trigger is not
    // drawn, and the other two are equally likely.
    chance.weights = {0, 1, 1};
    chance.triggers = {"", "hop", "peck"};
    object.SetActive(true);

    game.ExpectError("Animator is null");
    // Shorter than the period, so there is no roll yet. It only lets the component start without
    // an animator.
    game.Step(1, 0.9f);
    animator.object().SetParent(&object);  // it is found at the next roll
    EXPECT_FALSE(animator.GetBool("hop") || animator.GetBool("peck"));
    int hops = 0, pecks = 0;
    for (int i = 0; i < 100; ++i) {
        // One step is a full period and thus exactly one roll.
        game.Step(1, 1);
        hops += animator.GetBool("hop");
        pecks += animator.GetBool("peck");
        // Nothing else clears the triggers here, and one left set would be counted again in the
        // next round.
        animator.ResetTrigger("hop");
        animator.ResetTrigger("peck");
    }
    EXPECT_EQ(hops + pecks, 100);
    // About 50 are expected of each, so a fair draw will practically not fall below this bound.
    EXPECT_GT(hops, 10);
    EXPECT_GT(pecks, 10);
}
