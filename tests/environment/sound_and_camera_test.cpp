/*
 * Runs small scenes in a simulated game world and checks what can be heard and seen of them:
 * sounds and their fading, the stack of override music, camera moves, and a few visual effects.
 * The sound tests judge by the samples that come out, which Loudness() gathers while it steps the
 * world, so measuring also moves the scene on. The camera test strings the letters of its
 * callbacks together and compares their order. In the effect tests the world runs until a change
 * shows or has passed.
 */
#include <gmock/gmock.h>

#include "engine/audio/audio.h"
#include "engine/audio/playlist.h"
#include "engine/audio/voice.h"
#include "engine/camera/camera_fade.h"
#include "engine/camera/camera_rig.h"
#include "engine/resources/resources.h"
#include "environment/camera_tools.h"
#include "environment/grass.h"
#include "environment/puff_fx.h"
#include "environment/shadows.h"
#include "environment/sound/smart_audio_engine.h"
#include "environment/sound/smart_speech_engine.h"
#include "environment/sound/sounds.h"
#include "environment/sound/world_sounds.h"
#include "environment/time_of_day.h"
#include "environment/trails.h"
#include "game/main_game.h"
#include "support/test_player.h"
#include "support/test_world.h"
#include "world/world_game_object.h"

using engine::Audio;
using engine::SceneObject;

namespace {

// The loudest moment of the next seconds.
float Loudness(TestWorld& world, float seconds) {
    // Half a second makes 30 steps. Callers that drop the result just want the time to pass, so
    // that an older sound dies away.
    float peak = 0;
    for (int frame = 0; frame < seconds * 60; ++frame) {
        world.Step();
        for (const float sample : Audio::heard()) peak = std::max(peak, std::abs(sample));
    }
    return peak;
}

TEST(GameSounds, PlayOnceAFrameAndFadeWithDistance) {
    TestWorld world;
    // Distances are in cells of 96 units. 9.75 lies halfway between 5.25, where the volume is
    // still full, and 14.25, where PlaySound refuses, and half the volume is expected there.
    EXPECT_FLOAT_EQ(Sounds::CalcSoundVolume(glm::vec2(5.25f * 96, 0)), 1);
    EXPECT_FLOAT_EQ(Sounds::CalcSoundVolume(glm::vec2(0, 9.75f * 96)), 0.5f);
    EXPECT_FALSE(Sounds::PlaySound("door", glm::vec2(14.25f * 96, 0)));
    EXPECT_TRUE(Sounds::PlaySound("door"));
    // The second door in the same frame is refused, and a step frees the name again. The refusal
    // for distance above did not use up the frame's turn, or the first near door would fail too.
    EXPECT_FALSE(Sounds::PlaySound("door"));
    world.Step();
    EXPECT_TRUE(Sounds::PlaySound("door"));

    const auto first = Sounds::PlayOwnSound("ambient_evening");
    world.Step();
    EXPECT_NE(Sounds::PlayOwnSound("ambient_evening"), first);
}

TEST(GameSounds, AFireIsHeardFromNearByForAsLongAsItBurns) {
    TestWorld world;
    // Without the playlists, what is left to hear comes from the player's steps and the fires.
    Audio::StopPlaylists();
    const auto light = [&](float cells) -> SceneObject& {
        SceneObject& fire = SceneObject::Create("fire");
        // The object sleeps until its place and sound are set, so the component does not start
        // half filled in.
        fire.SetActive(false);
        fire.SetPosition({cells * 96, 0, 0});
        fire.AddComponent<WorldSound>().sound = "fire";
        fire.SetActive(true);
        world.Step(2);
        return fire;
    };
    const auto is_heard = [&] {
        Loudness(world, 0.6f);  // the steps end
        return Loudness(world, 0.5f) > 0.001f;
    };
    // The fire 18 cells off has to stay silent before the near one is lit, otherwise the next
    // check could pass because of the wrong fire.
    SceneObject& far = light(18);
    EXPECT_FALSE(is_heard());
    SceneObject& near = light(1);
    EXPECT_TRUE(is_heard());
    near.SetActive(false);
    EXPECT_FALSE(is_heard());
    // The near fire is out by now, and the player stands one cell from the far one, so a sound can
    // only come from the far fire.
    world.MovePlayerTo({17, 0});
    EXPECT_TRUE(is_heard()) << "the other one has burnt on";
    engine::Destroy(&far);
    EXPECT_FALSE(is_heard());
}

TEST(GameSounds, StepsBlipsAndLoopsAreHeard) {
    TestWorld world;
    Audio::StopPlaylists();
    // This lets the opening sounds fade. The assertion after it sets the baseline: in a world that
    // is still noisy, the checks for steps and blips would prove nothing.
    Loudness(world, 0.5f);
    const float SILENT = 0.001f;
    ASSERT_LT(Loudness(world, 0.2f), SILENT);

    TestPlayer player(world);
    player.Steer({1, 0});
    EXPECT_GT(Loudness(world, 0.6f), SILENT) << "steps";
    player.Steer({0, 0});
    Loudness(world, 0.6f);

    // The callback holds its own share of the counter, and a series that reported its end twice
    // would show up as 2.
    const auto ends = Shared<int>::Make(0);
    SmartSpeechEngine::me()->PlayVoiceSeries(VoiceID::Player, 0.3f, [ends] { ++*ends; });
    EXPECT_GT(Loudness(world, 0.6f), SILENT) << "blips";
    EXPECT_EQ(*ends, 1);

    TimeOfDay::me->SetTimeK(0.05f);
    SmartAudioEngine::me()->PlaySoundWithFade("ambient_evening");
    // A fade in has to start quietly: the peak of the next three seconds must be over three times
    // that of the first 0.2. A sound starting at full volume would fail.
    const float at_first = Loudness(world, 0.2f);
    EXPECT_GT(Loudness(world, 3), 3 * at_first);
    SmartAudioEngine::me()->StopSoundWithFade("ambient_evening");
    Loudness(world, 2);
    EXPECT_LT(Loudness(world, 0.2f), SILENT);
}

TEST(Music, EveryOverrideEndsWithTheMainMusic) {
    TestWorld world;
    SmartAudioEngine& audio = *SmartAudioEngine::me();
    // + pushes, - stops, ! stops at once, and . lets more than the least time pass.
    const std::pair<std::string, std::string> cases[] = {
        {"+a", "a"},       {"+a -a", "a"},        {"+a -a .", ""},      {"+a !a", ""},
        {"+a . -a", ""},   {"+a -a +a .", "a"},   {"+a +b -a", "b"},    {"+a +b +a", "ba"},
        {"+a -a +b", "b"}, {"+a +b -b -a .", ""}, {"+a +b -b +a", "a"}, {"+a +b . -b", "a"},
    };
    const std::map<char, std::string> music = {{'a', "crow"}, {'b', "door"}};
    for (const auto& [script, left] : cases) {
        // A sign takes the character after it as the name, while names and spaces match no branch.
        // The results run from bottom to top. In "+a +b +a" the second push lifts a above b,
        // giving "ba". In "+a -a" the stop comes too early, so a stays until a "." has passed or,
        // as in "+a -a +b", until another track is pushed.
        for (std::size_t i = 0; i < script.size(); ++i) {
            if (script[i] == '+') audio.PlayOvrMusic(music.at(script[i + 1]));
            if (script[i] == '-' || script[i] == '!')
                audio.StopOvrMusic(music.at(script[i + 1]), script[i] == '!');
            if (script[i] == '.') world.Step(1, 21);
        }
        std::vector<std::string> stack;
        for (const char name : left) stack.push_back(music.at(name));
        EXPECT_EQ(audio.ovr_musics(), stack) << script;
        // An empty stack has no back() to compare with.
        if (!stack.empty()) {
            EXPECT_EQ(Audio::GetPlaylist("ovr_music").sound(), stack.back()) << script;
        }
        // The scripts share one engine, so what a case leaves over must go before the next one
        // begins.
        audio.StopOvrMusic("");
    }
    // With the override playlist stopped as well, the sound measured last has to come from the
    // main music.
    world.Step(6, 1);
    Audio::GetPlaylist("ovr_music").Stop();
    EXPECT_GT(Loudness(world, 1), 0.01f);
}

TEST(Camera, CallsBackOnceEvenWhenItRefuses) {
    TestWorld world;
    const auto calls = Shared<std::string>::Make();
    const auto note = [calls](char name) { return Callback<>([calls, name] { *calls += name; }); };
    // The wait runs first, then the notes are handed over and emptied, so each check sees just the
    // letters since the one before.
    const auto heard = [&](float seconds) { return world.Wait(seconds), std::exchange(*calls, {}); };
    const Ref<SceneObject> tower = &SceneObject::Create("tower");
    tower->SetPosition({2000, 0, 0});
    const auto camera_x = [] { return CameraTools::camera_rig()->position().x; };

    world.ExpectError("Can't PlayFade");
    // The fade is still running when UnFade is called. The refused call reports b at once, and a
    // follows when the fade ends, hence "ba".
    CameraTools::Fade(note('a'), 0.2f);
    CameraTools::UnFade(note('b'));
    EXPECT_EQ(heard(0.5f), "ba");
    // The second fade starts inside the callback of the first, so the first must already count as
    // finished when it calls back.
    CameraTools::UnFade([=] { CameraTools::Fade(note('c'), 0); }, 0);
    EXPECT_EQ(heard(0), "c");

    world.ExpectError("Cinematics already playing!");
    // The length of 100 far outlasts the wait, so a can only be reached through StopCinematics(),
    // whose callback starts the next cinematics. Before that, b is refused and reports at once.
    CameraTools::PlayCinematics(tower, 0.1f, 100,
                                [=] { CameraTools::PlayCinematics(tower, 0.1f, 0.1f, note('a')); });
    CameraTools::PlayCinematics(tower, 0.1f, 0.1f, note('b'));
    CameraTools::StopCinematics();
    EXPECT_EQ(heard(0.5f), "ba");

    // The second flight begins while the first is under way, and still both callbacks come, in the
    // order of the calls.
    CameraTools::CameraFlyTo(tower, note('a'));
    CameraTools::CameraFlyTo(tower, note('b'));
    EXPECT_EQ(heard(1.5f), "ab");
    EXPECT_NEAR(camera_x(), 2000, 50);
    CameraTools::CameraFlyTo(tower);  // nobody has to wait for it
    world.ExpectError("Call CameraFlyBack when camera not changed target!");
    CameraTools::CameraFlyBack(note('a'));
    CameraTools::CameraFlyBack(note('b'));
    EXPECT_EQ(heard(1.5f), "ab");
    EXPECT_NEAR(camera_x(), 0, 50);

    world.ExpectError("null transition fx!");
    // With the effect gone there is nothing to wait for, yet the callback must still come, or
    // whoever waits for the fade would hang.
    engine::DestroyNow(*CameraTools::transitions_fx());
    CameraTools::Fade(note('a'));
    EXPECT_EQ(heard(0), "a");
}

TEST(SmallEffects, GrassShakesWhenWalkedThrough) {
    TestWorld world(
        {{"world",
          R"("tuft": {"template": "scenery/plant", "at": [1, 0], "SpriteRenderer": {"sprite": "grass_tuft_0"}})"}});
    const auto* grass = MainGame::me->world_root->GetComponentInChildren<GrassDeformSprite>();
    TestPlayer player(world);
    player.Steer({1, 0});
    // The grass may lean to either side, hence the absolute value. Two seconds later the skew must
    // be exactly 0, not merely small.
    EXPECT_TRUE(player.WaitUntil(
        "a shake", [&] { return std::abs(grass->skew) > 0.05f; }, 2));
    world.Wait(2);
    EXPECT_EQ(grass->skew, 0);
}

TEST(SmallEffects, DustIsAsLargeAsItsThingAndSettles) {
    TestWorld world({{"objects", R"([{"id": "t_box"}])"}});
    const auto box = world.Put("t_box");
    // Both areas share the first extent of 96, so it is the second, 0 against 96, that decides
    // between the small and the large puff.
    const auto small = PuffFX::Create(box, engine::Rect::Around({300, 0}, {96, 0}));
    const auto large = PuffFX::Create(box, engine::Rect::Around({300, 0}, {96, 96}));
    EXPECT_TRUE(small->small->active() && !small->large->active());
    EXPECT_TRUE(large->large->active() && !large->small->active());
    // The puffs outlive their box: a second later they must still be in place, and after 2.1
    // seconds in all both references must be empty.
    box->DestroyMe();
    world.Wait(1);
    EXPECT_NEAR(large->object().position().x, 300, 0.01f);
    world.Wait(1.1f);
    EXPECT_FALSE(small || large);
}

TEST(SmallEffects, EachFootHasItsPrintForEachWay) {
    TestGame game;
    TrailTypeDefinition steps;
    const char* const names[] = {"leaf_0", "leaf_1", "leaf_2", "leaf_3", "fog_0", "fog_1"};
    int next = 0;
    // With one sprite in each list, the name of the sprite found tells which list it came from:
    // leaf_0 stands for hor_b, fog_1 for diag_rb.
    for (auto* list :
         {&steps.hor_b, &steps.hor_t, &steps.vert_l, &steps.vert_r, &steps.diag_lt, &steps.diag_rb}) {
        list->push_back(engine::Resources::Load<engine::Sprite>(names[next++]));
    }
    // Each row holds the direction, the sprite numbers for the left and the right foot, and
    // whether they are mirrored. Turning round swaps the feet: {-1, 0} gives 1 and 0, {1, 0} gives
    // 0 and 1. Two of the diagonals reuse the sprites of the other two, flipped.
    const std::tuple<glm::vec2, int, int, bool> ways[] = {
        {{-1, 0}, 1, 0, false}, {{-1, -1}, 4, 5, false}, {{0, -1}, 2, 3, false}, {{1, -1}, 5, 4, true},
        {{1, 0}, 0, 1, false},  {{1, 1}, 5, 4, false},   {{0, 1}, 3, 2, false},  {{-1, 1}, 4, 5, true}};
    for (const auto& [way, left, right, mirrored] : ways) {
        // Starts afresh for each way, so that a true from the row before cannot carry over.
        bool flip = false;
        EXPECT_EQ(steps.GetByDirection(way, true, flip)->name, names[left]);
        EXPECT_EQ(steps.GetByDirection(way, false, flip)->name, names[right]);
        EXPECT_EQ(flip, mirrored);
    }
}

TEST(SmallEffects, TheSunsShadowTurnsWithTheDay) {
    TestWorld world;
    SceneObject& object = SceneObject::Create("shadow");
    auto& pattern = object.AddComponent<engine::SpriteRenderer>();
    object.AddComponent<ObjectDynamicShadow>().InstantiateAdditionalShadows(2, true);
    TimeOfDay::me->SetTimeK(0.5f);
    world.Step(2);
    // The object's own renderer is switched off once the shadows exist, and its children do the
    // drawing. At 0.5 the first child is turned by 180 degrees and the second is fully
    // transparent.
    EXPECT_FALSE(pattern.enabled());
    EXPECT_NEAR(object.children().at(0)->angle(), 180, 1);
    EXPECT_EQ(object.children().at(1)->GetComponent<engine::SpriteRenderer>()->color.a, 0);
}

}  // namespace
