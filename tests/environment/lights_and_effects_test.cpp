/*
 * Builds small objects out of the game's lights, effects and camera parts, runs them and reads
 * back what the engine would draw or play. Single components run in a bare TestGame; what needs
 * the clock, the world or its camera gets a TestWorld. The hour is set with StopClockAt and curves
 * are made with Line, so the expected numbers can be worked out by hand. Many components take up a
 * new value during a step, so setting, stepping and checking have to stay in that order.
 */
#include <gmock/gmock.h>

#include "characters/player_character.h"
#include "engine/audio/audio.h"
#include "engine/camera/camera_rig.h"
#include "engine/physics/box_collider.h"
#include "engine/render/camera.h"
#include "engine/render/image_effect.h"
#include "engine/render/particle_system.h"
#include "engine/render/point_light.h"
#include "engine/render/screen.h"
#include "engine/render/sprite_renderer.h"
#include "engine/render/texture.h"
#include "engine/resources/resources.h"
#include "environment/camera_parts.h"
#include "environment/camera_tools.h"
#include "environment/colour_tables.h"
#include "environment/dynamic_lights.h"
#include "environment/environment_engine.h"
#include "environment/grass.h"
#include "environment/leave_trail_component.h"
#include "environment/light_sprites.h"
#include "environment/shadows.h"
#include "environment/smart_controller.h"
#include "environment/sound/world_sounds.h"
#include "environment/time_of_day.h"
#include "environment/trails.h"
#include "expressions/smart_conditions.h"
#include "game/main_game.h"
#include "support/test_world.h"
#include "world/ground.h"
#include "world/world_game_object.h"

using engine::PointLight;
using engine::SceneObject;
using engine::SpriteRenderer;

namespace {

// A new object with a component of this class.
template <class T>
T& Make(SceneObject* parent = nullptr) {
    return SceneObject::Create(T::Type().name, parent).template AddComponent<T>();
}

// Stops the clock at this share of the day.
void StopClockAt(TestWorld& world, float time_k) {
    // Automatic time goes off first, or the steps would move the hour on. Two steps let the
    // components take up the new one.
    EnvironmentEngine::me->DisableAutoTime();
    TimeOfDay::me->SetTimeK(time_k);
    world.Step(2);
}

engine::Curve Line(float at_0, float at_1) {
    // Both tangents of both keys equal the slope, which makes the curve straight: Line(0, 100)
    // gives 25 at 0.25.
    const float slope = at_1 - at_0;
    return {{{0, at_0, slope, slope}, {1, at_1, slope, slope}}};
}

Shared<DynamicSpritePreset> OnlyAtNight() {
    const auto preset = Shared<DynamicSpritePreset>::Make();
    // The curve is read by the distance from noon, doubled: an hour of 0.5 gives 0, 0.25 gives 0.5
    // and 1 gives 1, as the test of the glows expects.
    preset->daytime_alpha = Line(0, 1);
    return preset;
}

TEST(DayAndNight, DawnAndDuskThemselvesBelongToTheDay) {
    TestWorld world;
    auto& condition = Make<SmartCondition_DayTime>();
    const std::pair<float, bool> nights[] = {{0.24f, true}, {0.25f, false}, {0.75f, false}, {0.76f, true}};
    for (const auto& [time_k, is_night] : nights) {
        SCOPED_TRACE(time_k);
        StopClockAt(world, time_k);
        for (const bool asks_for_night : {true, false}) {
            condition.is_night = asks_for_night;
            EXPECT_EQ(condition.CheckCondition(), is_night == asks_for_night);
        }
    }
}

TEST(Lights, ThoseThatOutliveTheirMarkersFollowTheDay) {
    TestWorld world;
    SceneObject& lamp = SceneObject::Create("lamp");
    lamp.SetActive(false);
    auto& above = Make<DynamicLight>(&lamp);
    above.intensity_k = 0.5f;
    // This light sits on the marker's own object and goes with it; flame, one level down, has to
    // survive.
    const Ref<PointLight> beside_marker = &above.object().AddComponent<PointLight>();
    auto& flame = Make<PointLight>(&above.object());
    auto& glow = Make<PointLight>(&lamp);
    Make<GroundLight>(&glow.object()).intensity_preset = OnlyAtNight();
    Make<PointLight>(&lamp).object().SetName("stray");
    world.ExpectError("Strange light, skipping. Name = stray");
    DynamicLights::SearchForLightsInNewObject(lamp);
    lamp.SetActive(true);

    // The curve falls from 3 at midnight to 0 at noon. The flame then keeps the share
    // MIN_INTENSITY, while the glow, led by its own preset, goes out.
    TimeOfDay::me->light_intensity = Line(3, -3);
    StopClockAt(world, 0);
    EXPECT_FALSE(beside_marker);
    EXPECT_FLOAT_EQ(flame.intensity, 2.6f * 0.5f);
    EXPECT_FLOAT_EQ(glow.intensity, 2.3f);
    StopClockAt(world, 0.5f);
    EXPECT_FLOAT_EQ(flame.intensity, 2.6f * 0.5f * DynamicLights::MIN_INTENSITY);
    EXPECT_EQ(glow.intensity, 0);

    DynamicLights::SearchForLightsInDestroyedObject(lamp);
    // Back at midnight a light still known would shine at 2.3 again; 0 shows that it was
    // forgotten.
    StopClockAt(world, 0);
    EXPECT_EQ(glow.intensity, 0);
}

TEST(Lights, GlowsFadeWithTheDayButNotIndoors) {
    TestWorld world;
    auto& glow = Make<DynamicSprite>();
    glow.preset = OnlyAtNight();
    glow.inside_value_set = true;
    glow.inside_value = 0.25f;
    auto& picture = Make<SpriteRenderer>(&glow.object());
    picture.color = {1, 0.5f, 0, 0.8f};
    auto& sparks = Make<engine::ParticleSystem>(&glow.object());

    for (const auto& [time_k, share] : {std::pair{0.5f, 0.0f}, {0.25f, 0.5f}, {1.0f, 1.0f}}) {
        StopClockAt(world, time_k);
        // The share multiplies the opacity set at the start, 0.8, and not that of the step before;
        // otherwise nothing would come back after the 0 of noon. Indoors inside_value takes its
        // place: 0.8 * 0.25 = 0.2.
        EXPECT_EQ(picture.color, engine::Color(1, 0.5f, 0, 0.8f * share));
        EXPECT_FLOAT_EQ(sparks.start_color.a, share);
    }
    EnvironmentEngine::me->SetEngineGlobalState(EnvironmentEngine::State::Inside);
    world.Step();
    EXPECT_FLOAT_EQ(picture.color.a, 0.2f);
}

TEST(Lights, AFlickerGoesRoundItsSteps) {
    TestGame game;
    auto& picture = Make<SpriteRenderer>();
    auto& flicker = picture.object().AddComponent<SpriteFlicker>();
    flicker.fps = 10;
    flicker.trans_time = 0.5f;
    // A step begins with its change and then holds: at 1.25 seconds half of the way from 0.2 to 1
    // is done, at 3.25 half of the way back. The first step has nothing to come from and shows 0.2
    // at once.
    flicker.steps = {{.len = 5, .a = 0.2f}, {.len = 15, .a = 1}};
    // With their changes the steps take one second and two.
    const std::pair<int, float> opacities[] = {{1, 0.2f}, {95, 0.2f},  {125, 0.6f},
                                               {290, 1},  {325, 0.6f}, {390, 0.2f}};
    int passed = 0;
    for (const auto& [hundredths, alpha] : opacities) {
        // Steps just the time since the last entry: 1, then 94, then 30.
        game.Step(hundredths - std::exchange(passed, hundredths), 0.01f);
        EXPECT_NEAR(picture.color.a, alpha, 0.05f) << hundredths;
    }
}

TEST(Lights, AShadowKnowsOnlyStrangeLightsInReach) {
    TestWorld world({{"objects", R"([{"id": "t_box"}])"}});
    SceneObject& box = world.Put("t_box")->object();
    auto& shadow = Make<SpriteRenderer>(&box).object().AddComponent<ObjectDynamicShadow>();
    const auto light_at = [](float x, SceneObject* parent = nullptr) -> Ref<DynamicLight> {
        auto& light = Make<DynamicLight>(parent);
        light.object().SetPosition({x, 0, 0});
        light.CustomUpdate();
        return &light;
    };
    const auto near = light_at(1000);
    // 1000 is within reach and 1001 is not. The light of the box itself and the null are passed
    // over.
    shadow.CheckLightsRange({light_at(1001), light_at(10, &box), nullptr, near});
    EXPECT_THAT(shadow.lights(), testing::ElementsAre(near));
    shadow.CheckLightsRange(std::vector(21, near));
    EXPECT_EQ(shadow.lights().size(), 20u);

    const auto cast = ShadowsPool::GetShadow();
    TimeOfDay::shadow_alpha_k = 1;
    // The shadow gets weaker with distance, but at 9000 it still has 0.04 and not 0. The light
    // lies to the right, which turns the shadow to 90 degrees.
    for (const auto& [distance, alpha] : {std::pair{75, 1.0f}, {300, 0.5f}, {9000, 0.04f}}) {
        cast->SetShadow(glm::vec2(distance, 0), {0, 0});
        EXPECT_FLOAT_EQ(cast->object().GetComponent<SpriteRenderer>()->color.a, alpha);
        EXPECT_NEAR(cast->object().angle(), 90, 0.1f);
    }
}

TEST(ColourTables, EachWaitsForTheBlendBeforeItAndAnOverrideEndsWithThePlaces) {
    TestGame game;
    const auto evening = engine::Resources::Load<engine::Texture>("colors_evening");
    const auto dream = Shared<engine::Texture>::Make(2, 2);
    auto& morpher = Make<LUTMorpher>();
    auto& grading = morpher.object().AddComponent<engine::ColorGrading>();
    morpher.lut = &grading;
    const auto shown = [&] {
        // Forty steps are enough for the blends to end; then blend tells which of the two slots is
        // in view.
        game.Step(40);
        EXPECT_TRUE(grading.blend == 0 || grading.blend == 1);
        return grading.blend == 0 ? grading.table : grading.blend_table;
    };

    // Three wishes in one go: after ten steps the first is still coming, so the others wait
    // instead of breaking it off, and the last one wins in the end.
    morpher.SetMainLUT(dream, 4);
    morpher.SetMainLUT(nullptr, 4);
    morpher.SetMainLUT(evening, 4);
    game.Step(10);
    EXPECT_EQ(grading.blend_table, dream);
    EXPECT_EQ(shown(), evening);

    morpher.SetOverrideLUT(dream, 4);
    morpher.SetMainLUT(evening, 4);
    EXPECT_EQ(shown(), dream);
    morpher.SetOverrideLUT(nullptr, 4);
    EXPECT_EQ(shown(), evening);
    morpher.SetOverrideLUT(dream, 4);
    morpher.SetOverrideLUT(nullptr, 4);
    EXPECT_EQ(shown(), evening) << "also when it ends while it is still coming";
}

TEST(SmartController, OneValueSwitchesAndTurnsAllThatItLists) {
    TestGame game;
    using Parameter = SmartControllerParameter;
    auto& controller = Make<SmartController>();
    SceneObject& puddle = SceneObject::Create("puddle");
    auto& birds = Make<SpriteRenderer>();
    auto& drops = Make<engine::ParticleSystem>();
    const auto add = [&](Parameter::Action action, Parameter::Condition condition = {}) -> Parameter& {
        // The reference holds until the next add, which may move the elements of the vector, so
        // the lines below use it at once.
        Parameter& parameter = controller.parameters.emplace_back();
        parameter.action = action;
        parameter.condition = condition;
        parameter.v1 = 0.25f;
        parameter.v2 = 0.75f;
        parameter.range_max = 2;
        parameter.p_curve = Line(0, 100);
        parameter.particle_system = &drops;
        return parameter;
    };
    add(Parameter::Action::GameObjectActivate, Parameter::Condition::InRange).go = &puddle;
    add(Parameter::Action::ComponentDeactivate, Parameter::Condition::More).cmp = &birds;
    add(Parameter::Action::ParticleSystem).action_particle = Parameter::SubActionParticle::EmissionRate;
    add(Parameter::Action::MaterialFloatParam);  // without its material it does nothing

    // InRange leaves out both ends, and More compares with v1, so the birds go off above 0.25. The
    // spread grows from 0 at v1 to range_max at v2 and stays there: 0.5 is half-way and gives 1,
    // while a value of 1 still gives 2.
    const std::tuple<float, bool, bool, float> cases[] = {
        {0.25f, false, true, 0}, {0.5f, true, false, 1}, {0.75f, false, false, 2}, {1, false, false, 2}};
    for (const auto& [value, has_puddle, has_birds, spread] : cases) {
        SCOPED_TRACE(value);
        controller.value = value;
        game.Step();
        EXPECT_EQ(puddle.active(), has_puddle);
        EXPECT_EQ(birds.enabled(), has_birds);
        EXPECT_NEAR(drops.emission_rate.min, value * 100 + spread, 0.01f);
        EXPECT_NEAR(drops.emission_rate.max, value * 100 - spread, 0.01f);
    }
}

TEST(SmallEffects, PicturesOfOneMaterialKeepTheirOwnSecondColour) {
    TestGame game;
    auto& hit = Make<SpriteRenderer>();
    auto& other = Make<SpriteRenderer>();
    auto& tint = hit.object().AddComponent<SpriteColorProperty>();
    other.object().AddComponent<SpriteColorProperty>();
    // Both pictures get their starting colour here, so the change after it has to be noticed while
    // they run.
    game.Step();
    tint.color2 = {1, 0, 0, 1};
    game.Step();
    EXPECT_EQ(hit.GetProperties().GetColor("_Color2"), tint.color2);
    EXPECT_EQ(other.GetProperties().GetColor("_Color2"), engine::Color(0, 0, 0, 1));
}

TEST(SmallEffects, ATremblingThingStaysWithinItsRange) {
    TestGame game;
    auto& moth = Make<RandomCoordinate>();
    moth.object().SetLocalPosition({0, 0, 7});
    moth.random = {5, 0, 5};
    moth.speed = 1000;
    moth.roll_period_sec = 0;
    float farthest = 0;
    for (int frame = 0; frame < 50; ++frame) {
        game.Step();
        farthest = std::max(farthest, std::abs(moth.object().position().x));
    }
    // Above 3 it has really moved, and 5 is its range, with a little room for rounding. The depth
    // keeps its 7 although random has a 5 for it as well.
    EXPECT_THAT(farthest, testing::AllOf(testing::Gt(3), testing::Le(5.001f)));
    EXPECT_EQ(moth.object().position().z, 7);
}

TEST(SmallEffects, DirtWearsOffTheFeetAndItsPrintsFade) {
    TestWorld world({{"data/Trails/t_boots", R"({"type": "TrailDefinition", "trails": [{"type": "Dirt",
        "hor_b": ["leaf_0"], "hor_t": ["leaf_1"], "custom_trail_decrease": true, "trail_decrease": 0.5}]})"}});
    const auto prints = [] {
        std::vector<std::pair<std::string, float>> found;
        for (const auto* print : MainGame::me->world_root->GetComponentsInChildren<TrailObject>()) {
            const auto* picture = print->object().GetComponent<SpriteRenderer>();
            found.emplace_back(picture->sprite->name, picture->color.a);
        }
        return found;
    };
    using testing::Pair;
    world.character().cur_environment = BaseCharacterComponent::Environment::Inside;
    LeaveTrailComponent feet(&world.character(), "t_boots");
    EXPECT_FALSE(feet.SteppedOnANewSurface(GroudType::Dirt));
    feet.SteppedOnANewSurface(GroudType::Grass);
    // The dirt halves with each print: 0.5, 0.25, 0.125. The next would have 0.0625 and is not
    // left any more, so six steps make three prints; the two pictures take turns.
    for (int step = 0; step < 6; ++step) feet.LeaveTrail();
    EXPECT_THAT(prints(),
                testing::ElementsAre(Pair("leaf_0", 0.5f), Pair("leaf_1", 0.25f), Pair("leaf_0", 0.125f)));

    world.Wait(5);
    EXPECT_EQ(prints().size(), 2u);
    LeaveTrailComponent::RemoveAllTrailsFromTheScene();
    world.Step();
    EXPECT_THAT(prints(), testing::IsEmpty());
}

TEST(Camera, ShowsNoMoreThanACellBeyondItsBounds) {
    TestWorld world;
    SceneObject& room = SceneObject::Create("room");
    // Off while it is built, so the bounds start with a box of the final size.
    room.SetActive(false);
    auto& box = room.AddComponent<engine::BoxCollider>();
    box.SetTrigger(true);
    // The room reaches to 2000 and the target stands at 1990, so a camera without bounds would
    // centre there and show far more than the one cell of 96 beyond the edge.
    box.SetSize({4000, 4000});
    room.AddComponent<CameraBounds>().transition_time = 0.1f;
    room.SetActive(true);
    SceneObject& corner = SceneObject::Create("corner");
    corner.SetPosition({1990, 0, 0});
    CameraTools::AddToCameraTargets(&corner);
    world.Wait(3);
    const glm::vec3 right_edge = MainGame::me->world_cam->ScreenToWorld({engine::Screen::width(), 0, 0});
    EXPECT_NEAR(right_edge.x, 2000 + 96, 3);
}

TEST(Camera, TheOneThatSeesThroughKeepsToTheDepthOfItsCharacter) {
    TestGame game;
    SceneObject& character = SceneObject::Create("character");
    character.SetPosition({50, 60, 10});
    auto& first = Make<engine::Camera>();
    first.orthographic_size = 240;
    auto& follower = first.object().AddComponent<SmartTransparentCamera>();
    follower.character = &character;
    auto& second = Make<engine::Camera>();
    second.object().AddComponent<SmartTransparentCamera2>().camera_1 = &follower;
    game.Step();
    // The camera takes over the depth alone, less 0.7, and ignores the 50 and 60. The second
    // camera copies the size and has the same 0.7 as its far plane.
    EXPECT_EQ(first.object().position(), glm::vec3(0, 0, 10 - 0.7f));
    EXPECT_EQ(second.orthographic_size, 240);
    EXPECT_EQ(second.far_plane, 0.7f);
}

TEST(AnimEvents, PlaySeveralSoundsAndSwitchOnlyWhatTheyList) {
    TestGame game;
    auto& events = Make<AnimEvents>();
    SceneObject& spark = SceneObject::Create("spark");
    events.game_objects = {&spark};
    // The list has one entry, at 0, so both numbers lie outside and must leave it alone.
    for (const int outside : {-1, 1}) events.DisableGameObject(outside);
    EXPECT_TRUE(spark.active());
    events.DisableGameObject(0);
    EXPECT_FALSE(spark.active());

    // Commas with nothing between them name no sound and are skipped; the one real name must still
    // be heard, as samples other than 0.
    events.PlaySound(",,gui_click,");
    game.Step(2);
    EXPECT_THAT(engine::Audio::heard(), testing::Contains(testing::Ne(0.0f)));
}

}  // namespace
