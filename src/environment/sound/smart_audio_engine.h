#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/component.h"
#include "foundation/text/engine_words.h"

class ObjectDefinition;

// A loop that belongs to places: it fades in and out, and may follow the time of day.
struct SmartAudioSound {
    enum class TimeLimitation : int { AllDayLong, OnlyAtNight, OnlyAtDay };

    std::string id;
    std::string sound_group = "[None]";
    TimeLimitation time_limitation = TimeLimitation::AllDayLong;
    float _cur_weight = 1;
    float fade_speed = 0.3f;     // weight in a second
    float fade_out_speed_k = 2;  // so much faster it goes than it comes

    void SetSoundWeight(float weight);
    void Play() const;
    void PlayWithFade();
    void StopWithFade() { SetSoundWeight(0); }
    // At once.
    void Stop();
    void SetSoundVolume(float volume) { _volume = volume; }
    void CustomUpdate(float delta_time);
    void OnWeightChanged() const;

private:
    float _target_weight = 0;
    float _volume = 1;
    bool _weight_animating = false;

    FIELDS(SmartAudioSound, id, sound_group, time_limitation, _cur_weight, fade_speed, fade_out_speed_k)
};
ENUM(SmartAudioSound::TimeLimitation, AllDayLong, OnlyAtNight, OnlyAtDay);

// What is heard all the time: the loops of places, and the music of places and people, which lies over the
// main music. Of those musics the newest plays, and each for a least time, so that walking along a border
// doesn't cut them to pieces.
class SmartAudioEngine : public engine::Component {
public:
    std::vector<SmartAudioSound> sounds;
    float min_ovr_music_time = 20;
    float music_crossfade_time = 5;

    static Ref<SmartAudioEngine> me();

    // ---- Loops ----

    // None, with an error, when there is none.
    SmartAudioSound* GetSoundByID(const std::string& id);
    void SetSoundWeight(const std::string& id, float weight);
    void PlaySoundWithFade(const std::string& sound_group_id);
    void SetSoundVolume(const std::string& sound_group_id, float volume);
    void StopSoundWithFade(const std::string& sound_group_id);

    // ---- Music ----

    // Ends all other music. One that lies over it goes on doing so.
    void StartMainMusic();
    void PlayOvrMusic(const std::string& music_id);
    // Without an id it stops all.
    void StopOvrMusic(std::string music_id, bool force_immediate = false);
    // These only keep the list.
    void OnOvrMusicStarted(const std::string& music_id);
    void OnOvrMusicStopped(const std::string& music_id);
    // The last one plays.
    const std::vector<std::string>& ovr_musics() const { return _ovr_musics; }
    void OnStartNPCInteraction(Def<ObjectDefinition> npc);
    // None stands for whoever it is.
    void OnEndNPCInteraction(Def<ObjectDefinition> npc = nullptr);

    // As if heard through a wall.
    static void SetDullMusicMode(bool dull_mode);
    // From 0, silence, to 1; `add` decibels louder.
    static void SetChannelVolume(std::string_view channel_name, float volume_0_1, float add);
    // Forgets all of the game that was played.
    void ResetStates();

    void Update() override;

private:
    void Trigger(const std::string& music_id);
    void CrossFade(bool to_override) const;

    std::string _last_ovr_music;
    float _cur_ovr_time = 0;
    std::string _stop_ovr_music_asap;
    std::vector<std::string> _ovr_musics;
    Def<ObjectDefinition> _cur_interaction_npc;

    FIELDS(SmartAudioEngine, sounds, min_ovr_music_time, music_crossfade_time)
};
