/*
 * Measures sound by ear instead of asking the engine for its settings: frames are advanced by
 * hand, the samples that Audio::heard() returns are squared and averaged, and the results are
 * mostly compared as ratios to a reference measured in the same test. Listening, measuring and
 * waiting all advance the same clock, so a measurement uses up part of a half-second tone. Voices
 * are held through Ref, which turns false once the voice is gone. Tests with scene objects also
 * step the game so that places and components take effect before the next measurement.
 */
#include "engine/audio/audio.h"

#include <cmath>

#include "engine/audio/audio_source.h"
#include "engine/audio/listener.h"
#include "engine/audio/sound_emitter.h"
#include "engine/resources/resources.h"
#include "support/test_game.h"

using namespace engine;

namespace {

// Tones of half a second, whose loudness can be measured.
class Sounds : public testing::Test {
protected:
    // Members are built before this body runs, so game_ starts under the old root, and it is torn
    // down after the destructor has put that root back.
    Sounds() : root_(Resources::root()) { Resources::SetRoot(FIXTURES "audio"); }
    ~Sounds() override { Resources::SetRoot(root_); }

    // How loud the next tenth of a second is for the left and the right ear.
    static glm::vec2 Listen() {
        // Collects the squares of the samples for each ear, left in x and right in y.
        glm::vec2 sum(0);
        float count = 0;
        for (int frame = 0; frame < 6; ++frame) {
            Audio::Update(1 / 60.0f);
            const std::vector<float>& heard = Audio::heard();
            // The samples lie interleaved, left then right, so a step of two visits pairs and the
            // size has to be even.
            for (std::size_t i = 0; i < heard.size(); i += 2) {
                sum += glm::vec2(heard[i] * heard[i], heard[i + 1] * heard[i + 1]);
                ++count;
            }
        }
        // The root of the mean square, which does not depend on where in a wave the listening
        // began. A sine with a peak of 0.5 gives 0.5 / √2, about 0.354.
        return {std::sqrt(sum.x / count), std::sqrt(sum.y / count)};
    }
    // Takes 0.2 seconds of sound and measures only the second half, for the left ear. A tone of
    // half a second has 0.3 seconds left afterwards.
    static float Loudness() {
        Listen();  // the library goes over to a new volume softly
        return Listen().x;
    }
    // Rounds to whole tenths of a second: 0.3 becomes 3 rounds of Listen, 5.5 becomes 55.
    static void Wait(float seconds) {
        for (int i = 0; i < int(seconds * 10 + 0.5f); ++i) Listen();
    }

    TestGame game_;

private:
    std::filesystem::path root_;
};

TEST_F(Sounds, HaveTheVolumeOfAllThatStandsAbove) {
    const Ref<Voice> voice = Audio::Play("tone");
    const float full = Loudness();
    // The expected value is 0.25. Half the power for an ear means its amplitude is divided by √2;
    // the other √2 leads from peak to root mean square.
    EXPECT_NEAR(full, 0.5f / std::sqrt(2.0f) / std::sqrt(2.0f), 0.05f) << "half of it for each ear";
    Wait(0.5f);
    EXPECT_FALSE(voice) << "it has ended";

    // Decibels become a factor of 10^(dB / 20): -6.0206 gives 0.5, -20 gives 0.1, and 9 gives
    // 2.818, which the volume of 0.5 turns into 1.409. The case of "steps" asks for full volume
    // and expects half, so that factor comes from the group itself.
    struct {
        const char* what;
        const char* group;
        const char* setting;
        float decibels;
        float volume;
        float wanted;
    } cases[] = {
        {"a volume", "tone", "volume_sfx", 0, 0.5f, 0.5f},
        {"a group", "steps", "volume_sfx", 0, 1, 0.5f},
        {"a quieter channel", "tone", "volume_sfx", -6.0206f, 1, 0.5f},
        {"another channel", "tone", "volume_speech", -80, 1, 1},
        {"a channel that is off", "tone", "volume_sfx", -80, 1, 0},
        {"all channels", "voice", "volume_master", -20, 1, 0.1f},
        {"a louder channel", "voice", "volume_speech", 9, 0.5f, 1.409f},
    };
    for (const auto& c : cases) {
        Audio::mixer().Set(c.setting, c.decibels);
        // The same tone is played in whichever group, so that dividing by full leaves only the
        // effect of the volumes.
        Audio::Play(c.group, c.volume, "tone");
        EXPECT_NEAR(Loudness() / full, c.wanted, 0.03f) << c.what;
        // With the 0.2 seconds of Loudness this makes 0.7, so the tone is over before the next
        // case and can't add to it.
        Wait(0.5f);
        Audio::mixer().Set(c.setting, 0);
    }
}

TEST_F(Sounds, OfAGroupKeepItsRules) {
    const Ref<Voice> wind = Audio::Play("wind");
    EXPECT_EQ(Audio::Play("wind", 1), wind) << "a loop does not stack";
    Wait(1);
    EXPECT_TRUE(wind) << "it repeats";
    const float full = Loudness();
    Audio::FadeGroup("wind", 0, 0.5f);
    Wait(0.2f);
    // Listens from 0.2 to 0.3 seconds into a fade of 0.5, so the average lies around its middle.
    // The tolerance is wide because the volume falls during the measurement.
    EXPECT_NEAR(Listen().x / full, 0.5f, 0.15f);
    Wait(0.5f);
    EXPECT_EQ(Loudness(), 0);
    // Fading to 0 silences the voice but does not end it: it is heard again without a new Play.
    // StopGroup below does end it.
    Audio::SetGroupVolume("wind", 1);
    EXPECT_NEAR(Loudness(), full, 0.01f);
    Audio::StopGroup("wind");
    EXPECT_EQ(Loudness(), 0);
    EXPECT_FALSE(wind);

    // No frame passes between the three calls, so the limit must act within Play itself. The
    // oldest voice gives way, yet it can still be asked whether it plays.
    const Ref<Voice> first = Audio::Play("steps"), second = Audio::Play("steps"),
                     third = Audio::Play("steps");
    EXPECT_FALSE(first->playing()) << "only two at once";
    EXPECT_TRUE(second->playing() && third->playing());

    EXPECT_FALSE(Audio::Play("nonsense"));
    EXPECT_FALSE(Audio::Play("nonsense"));
    const auto log = game_.log();
    // The name was asked for twice, but a missing sound is reported once, or a call in each frame
    // would flood the log.
    EXPECT_EQ(std::count(log.begin(), log.end(), "there is no sound \"nonsense\""), 1);
}

TEST_F(Sounds, OfAnyLengthPlayToTheirEnd) {
    const Ref<Voice> once = Audio::Play("brook"), again = Audio::Play("river");
    Wait(5.5f);
    ASSERT_TRUE(once && again);
    const float both = Loudness();
    // Together with Loudness this is 6.7 seconds after the start, so the shorter sound ends
    // somewhere between 5.5 and 6.7.
    Wait(1);
    EXPECT_FALSE(once);
    // One half, not 0.71, remains because the two equal sounds add up in amplitude and not in
    // power.
    EXPECT_NEAR(Loudness() / both, 0.5f, 0.05f) << "the other one repeats";
    again->Stop();
    EXPECT_EQ(Loudness(), 0);
}

TEST_F(Sounds, StayForAMomentWhenStoppedHoweverShortTheFrames) {
    // The delay before a stopped voice goes away must count time and not frames: 0.1 seconds are 2
    // frames at 1/20 but 400 at 1/4000. It has to outlast 0.1 seconds and be over by 0.6.
    for (const float frame : {1 / 20.0f, 1 / 60.0f, 1 / 4000.0f}) {
        SCOPED_TRACE(frame);
        const Ref<Voice> voice = Audio::Play("wind");
        const auto pass = [&](float seconds) {
            for (float time = 0; time < seconds; time += frame) Audio::Update(frame);
        };
        pass(0.1f);
        voice->Stop();
        pass(0.1f);
        EXPECT_TRUE(voice) << "the device may not know yet that it is silent";
        pass(0.5f);
        EXPECT_FALSE(voice);
    }
}

TEST_F(Sounds, ThatRepeatRestWhileNobodyHearsThem) {
    for (const char* loop : {"wind", "river"}) {
        SCOPED_TRACE(loop);
        const auto heard_after_silence = [&](int frames) {
            const Ref<Voice> voice = Audio::Play(loop);
            Listen();
            Audio::SetGroupVolume(loop, 0);
            // At 60 a second, each would be a whole number of the tone's waves.
            for (int i = 0; i < frames; ++i) Audio::Update(1 / 64.0f);
            EXPECT_EQ(Audio::Play(loop), voice) << "it has not ended";
            Audio::SetGroupVolume(loop, 1);
            EXPECT_GT(Loudness(), 0.1f);
            // A copy, because heard() returns a reference to samples that later updates replace.
            const std::vector<float> heard = Audio::heard();
            voice->Stop();
            // Lets the stopped voice disappear, so that the next call gets a new one that starts
            // from the beginning.
            Wait(1);
            EXPECT_FALSE(voice);
            return heard;
        };
        // The silences last about 1.6 and 11 seconds. Equal samples after both mean that the
        // position did not move while the volume was 0. Either call may run first, since each
        // leaves the volume at 1 and no voice behind.
        EXPECT_TRUE(heard_after_silence(100) == heard_after_silence(701)) << "it goes on where it was";
    }
}

TEST_F(Sounds, ComeFromTheirPlace) {
    SceneObject& ears = SceneObject::Create("ears");
    ears.AddComponent<Listener>();
    ears.SetPosition({5000, 0, -500});
    game_.Step();
    SceneObject& brook = SceneObject::Create("brook");
    // Stays inactive until the emitter has its group, so that it does not start without one.
    brook.SetActive(false);
    brook.AddComponent<SoundEmitter>().group = "wind";
    // Places the brook relative to the listener at x = 5000 and gives it some frames to take
    // effect before listening.
    const auto hear = [&](float x) {
        brook.SetXY({5000 + x, 0});
        game_.Step(12);
        return Listen();
    };
    brook.SetActive(true);
    const glm::vec2 here = hear(0), right = hear(300), far = hear(-1200), gone = hear(2000);
    EXPECT_NEAR(here.x, here.y, 0.01f);
    EXPECT_GT(right.y, right.x * 1.2f);
    EXPECT_GT(far.x, far.y * 1.2f);
    EXPECT_LT(far.x + far.y, (here.x + here.y) / 3);
    // Exactly zero: beyond its reach a sound is silent and not merely faint.
    EXPECT_EQ(gone, glm::vec2(0));
    SceneObject& other = brook.Clone(nullptr);
    other.SetXY({5000, 0});
    brook.SetActive(false);
    game_.Step(12);
    EXPECT_NEAR(Listen().x, here.x, 0.01f) << "the next brook has its own voice";
    other.SetActive(false);
    EXPECT_EQ(Loudness(), 0);
}

TEST_F(Sounds, OfASourceReplaceEachOther) {
    auto& source = SceneObject::Create("mouth").AddComponent<AudioSource>();
    source.Play();
    EXPECT_FALSE(source.playing()) << "there is nothing to play yet";
    source.sound = Resources::Load<Sound>("tone");
    source.pitch = 2;
    source.Play();
    source.Play();
    EXPECT_TRUE(source.playing());
    // The tone lasts 0.5 / 2 = 0.25 seconds. The second Play came in the same frame, so it does
    // not prolong this.
    Wait(0.3f);
    EXPECT_FALSE(source.playing()) << "at twice the pitch it takes half the time";
}

TEST_F(Sounds, OfPlaylistsGoOnAndFade) {
    Playlist& music = Audio::GetPlaylist("music");
    EXPECT_FALSE(music.playing());
    music.Start();
    const float full = Loudness();
    EXPECT_GT(full, 0.1f);
    // Four times the length of the tone, so it could not be heard without repeating.
    Wait(2);
    EXPECT_NEAR(Listen().x, full, full * 0.1f) << "it repeats";
    music.Play("hum");
    EXPECT_NEAR(Loudness(), full / 2, full * 0.1f) << "a group has its volume here too";
    music.Play("tone");
    // Both fades last one second and run at the same time, so after the wait only the second
    // playlist is left to hear.
    music.FadeTo(0, 1);
    Audio::GetPlaylist("ovr_music").Start();
    Audio::GetPlaylist("ovr_music").FadeTo(1, 1);
    Wait(1);
    EXPECT_NEAR(Loudness(), full, full * 0.1f) << "the other one has taken over";
    Audio::StopPlaylists();
    EXPECT_EQ(Loudness(), 0);
    EXPECT_FALSE(music.playing());

    // Compares a sound with itself at two cutoffs. The cutoff is opened first because the previous
    // call left it at 900. The low tone passes almost whole while the whistle loses most of its
    // loudness.
    const auto muffled = [&](const char* sound) {
        music.Play(sound);
        Audio::mixer().Set("music_cutoff", 44000);
        const float open = Loudness();
        Audio::mixer().Set("music_cutoff", 900);
        return Loudness() / open;
    };
    EXPECT_GT(muffled("tone"), 0.8f);
    EXPECT_LT(muffled("whistle"), 0.3f);
    music.Play("nonsense");
    EXPECT_EQ(music.sound(), "whistle") << "what is missing changes nothing";
}

TEST_F(Sounds, GoOnWithoutADevice) {
    Audio::OpenDevice();
    // Loudness is not measured here, only that voices and playlists still exist and keep their
    // state.
    EXPECT_TRUE(Audio::Play("tone"));
    Audio::GetPlaylist("music").Start();
    game_.Step(3);
    EXPECT_TRUE(Audio::GetPlaylist("music").playing());
}

}  // namespace
