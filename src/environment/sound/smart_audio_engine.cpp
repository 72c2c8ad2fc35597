/*
 * Plays what sounds in the background: loops whose volume follows a weight, and override music
 * that lies over the main music. PlayOvrMusic and StopOvrMusic keep a list whose last entry is the
 * one to be heard, and cross-fade two playlists when the list fills or empties, so the main music
 * is faded down rather than stopped. Update moves the loops' fades, counts how long the override
 * has played, and carries out a stop that came too early. It does nothing until the game has
 * started.
 */
#include "environment/sound/smart_audio_engine.h"

#include <algorithm>
#include <cmath>

#include "data/definitions/object_definition.h"
#include "engine/audio/audio.h"
#include "engine/audio/mixer.h"
#include "engine/audio/playlist.h"
#include "engine/core/time.h"
#include "engine/scene/scene.h"
#include "environment/sound/sounds.h"
#include "environment/time_of_day.h"
#include "game/main_game.h"

using engine::Audio;

TYPE(SmartAudioSound);
TYPE(SmartAudioEngine, engine::Component);

namespace {

constexpr const char* NO_GROUP = "[None]";

engine::Playlist& MainPlayer() { return Audio::GetPlaylist("music"); }
engine::Playlist& OverridePlayer() { return Audio::GetPlaylist("ovr_music"); }

}  // namespace

void SmartAudioSound::SetSoundWeight(float weight) {
    // Only sets the aim; CustomUpdate does the walking, so without it the weight stays where it
    // is.
    _target_weight = weight;
    _weight_animating = true;
}

void SmartAudioSound::Play() const { Audio::Play(sound_group); }

void SmartAudioSound::PlayWithFade() {
    Play();
    // The fade starts from the present weight, so a loop caught halfway out turns back from there.
    SetSoundWeight(1);
}

void SmartAudioSound::Stop() {
    _cur_weight = _target_weight = 0;
    // A volume given by SetSoundVolume doesn't outlast the stop.
    _volume = 1;
    _weight_animating = false;
    OnWeightChanged();
    Audio::StopGroup(sound_group);
}

void SmartAudioSound::CustomUpdate(float delta_time) {
    if (_weight_animating) {
        const float way = _target_weight - _cur_weight;
        // With the default speeds, coming in from 0 to 1 takes about 3.3 seconds and going out
        // about 1.7.
        const float step = fade_speed * delta_time * (way < 0 ? fade_out_speed_k : 1);
        _weight_animating = std::abs(way) > step;
        _cur_weight = _weight_animating ? _cur_weight + std::copysign(step, way) : _target_weight;
    }
    // Needed even when no fade is under way, since the time of day and the volume also shape the
    // result.
    OnWeightChanged();
}

void SmartAudioSound::OnWeightChanged() const {
    if (sound_group == NO_GROUP) return;
    // The sign of time_of_day is dropped: at -0.25 a night loop gets 0.25 of its weight and a day
    // loop 0.75. With no TimeOfDay it counts as full day.
    const float night = TimeOfDay::me ? std::abs(TimeOfDay::me->time_of_day) : 0;
    const float hour = time_limitation == TimeLimitation::OnlyAtNight ? night
                       : time_limitation == TimeLimitation::OnlyAtDay ? 1 - night
                                                                      : 1;
    Audio::SetGroupVolume(sound_group, hour * _cur_weight * _volume);
}

Ref<SmartAudioEngine> SmartAudioEngine::me() {
    static Ref<SmartAudioEngine> known;
    // The search is repeated on each call until it finds one; the static then keeps it.
    if (!known) known = engine::Scenes::FindComponent<SmartAudioEngine>(engine::Among::All);
    return known;
}

SmartAudioSound* SmartAudioEngine::GetSoundByID(const std::string& id) {
    const auto found = std::ranges::find(sounds, id, &SmartAudioSound::id);
    if (found != sounds.end()) return &*found;
    LogError("Smart sound not found, id = ", id);
    return nullptr;
}

void SmartAudioEngine::SetSoundWeight(const std::string& id, float weight) {
    if (SmartAudioSound* sound = GetSoundByID(id)) sound->SetSoundWeight(weight);
}

void SmartAudioEngine::PlaySoundWithFade(const std::string& sound_group_id) {
    // Several loops may share a group, so all that match are started. Unlike an unknown id, an
    // unknown group logs nothing.
    for (SmartAudioSound& sound : sounds) {
        if (sound.sound_group == sound_group_id) sound.PlayWithFade();
    }
}

void SmartAudioEngine::SetSoundVolume(const std::string& sound_group_id, float volume) {
    for (SmartAudioSound& sound : sounds) {
        if (sound.sound_group == sound_group_id) sound.SetSoundVolume(volume);
    }
}

void SmartAudioEngine::StopSoundWithFade(const std::string& sound_group_id) {
    for (SmartAudioSound& sound : sounds) {
        if (sound.sound_group == sound_group_id) sound.StopWithFade();
    }
}

void SmartAudioEngine::Trigger(const std::string& music_id) {
    _last_ovr_music = music_id;
    OverridePlayer().Play(music_id);
}

void SmartAudioEngine::CrossFade(bool to_override) const {
    OverridePlayer().FadeTo(to_override ? 1 : 0, music_crossfade_time);
    MainPlayer().FadeTo(to_override ? 0 : 1, music_crossfade_time);
}

void SmartAudioEngine::StartMainMusic() {
    Audio::StopPlaylists();
    MainPlayer().Play("main");
    if (_ovr_musics.empty()) return;
    // StopPlaylists has ended the override too, so its track has to be started again.
    Trigger(_ovr_musics.back());
    CrossFade(true);
}

void SmartAudioEngine::PlayOvrMusic(const std::string& music_id) {
    LogInfo("#snd# PlayOvrMusic: ", music_id);
    // Any new request cancels a stop that was put off. If it is for the same music, that music
    // simply plays on; otherwise the waiting id is removed from the list below.
    const std::string waiting = std::exchange(_stop_ovr_music_asap, {});
    if (!_ovr_musics.empty() && _ovr_musics.back() == music_id) return;
    if (_ovr_musics.empty()) CrossFade(true);
    // A track that was triggered last and still plays, as during its own fade out, goes on instead
    // of starting over.
    if (_last_ovr_music != music_id || !OverridePlayer().playing()) Trigger(music_id);
    // With [town, cave] and cave waiting to stop, a request for tavern leaves [town, tavern], so
    // cave doesn't come back when tavern ends.
    std::erase(_ovr_musics, waiting);
    OnOvrMusicStarted(music_id);
    _cur_ovr_time = 0;
}

void SmartAudioEngine::StopOvrMusic(std::string music_id, bool force_immediate) {
    LogInfo("#snd# StopOvrMusic: ", music_id);
    const bool plays = !_ovr_musics.empty() && _ovr_musics.back() == music_id;
    // Only the music on top can be put off. With a least time of 20, a stop after 12 seconds waits
    // for Update, and one after 25 goes through.
    if (plays && !force_immediate && _cur_ovr_time <= min_ovr_music_time) {
        _stop_ovr_music_asap = music_id;
        return;
    }
    if (music_id.empty()) _ovr_musics.clear();
    // music_id has to be a copy: Update passes _stop_ovr_music_asap itself, and through a
    // reference the id would be gone before the erase below.
    if (music_id.empty() || music_id == _stop_ovr_music_asap) _stop_ovr_music_asap.clear();
    std::erase(_ovr_musics, music_id);
    if (_ovr_musics.empty()) return CrossFade(false);
    Trigger(_ovr_musics.back());
}

void SmartAudioEngine::OnOvrMusicStarted(const std::string& music_id) {
    // Removing it first keeps each id in the list once and moves a repeated one to the end.
    std::erase(_ovr_musics, music_id);
    _ovr_musics.push_back(music_id);
}

void SmartAudioEngine::OnOvrMusicStopped(const std::string& music_id) {
    if (!_ovr_musics.empty() && _ovr_musics.back() == music_id) _ovr_musics.pop_back();
}

void SmartAudioEngine::OnStartNPCInteraction(Def<ObjectDefinition> npc) {
    if (npc == _cur_interaction_npc) return;
    _cur_interaction_npc = npc;
    if (npc && !npc->ovr_music.empty()) PlayOvrMusic(npc->ovr_music);
}

void SmartAudioEngine::OnEndNPCInteraction(Def<ObjectDefinition> npc) {
    // An end reported for someone other than the current NPC is ignored, so it can't stop the
    // music of a newer talk.
    if (!_cur_interaction_npc || (npc && npc != _cur_interaction_npc)) return;
    const std::string music = std::exchange(_cur_interaction_npc, nullptr)->ovr_music;
    if (!music.empty()) StopOvrMusic(music);
}

void SmartAudioEngine::SetDullMusicMode(bool dull_mode) {
    LogInfo("SetDullMusicMode ", dull_mode);
    Audio::mixer().Set("music_cutoff", dull_mode ? 900 : 44000);
    if (dull_mode) Sounds::OnWindowOpened();
}

void SmartAudioEngine::SetChannelVolume(std::string_view channel_name, float volume_0_1, float add) {
    // Loudness as the ear takes it: half the way is about -20 decibels.
    const float share = std::clamp((std::log10(std::max(volume_0_1, 0.0f) + 0.1f) + 1) * 0.96f, 0.0f, 1.0f);
    // Volume 0 gives a share of 0 and -80 decibels, 0.5 gives about -20, and 1 almost exactly 0.
    // `add` comes after the clamp, so it can lift the result above 0, and it shifts silence too:
    // with 6 it becomes -74.
    Audio::mixer().Set(engine::Join("volume_", channel_name), -80 * (1 - share) + add);
}

void SmartAudioEngine::ResetStates() {
    _ovr_musics.clear();
    _stop_ovr_music_asap.clear();
    _last_ovr_music.clear();
    _cur_interaction_npc = nullptr;
    OverridePlayer().Stop();
    for (SmartAudioSound& sound : sounds) sound.Stop();
}

void SmartAudioEngine::Update() {
    if (!MainGame::game_started) return;
    for (SmartAudioSound& sound : sounds) sound.CustomUpdate(engine::Time::delta());
    if (_ovr_musics.empty()) return;
    _cur_ovr_time += engine::Time::delta();
    // The exact opposite of the test in StopOvrMusic, so the stop made here isn't put off a second
    // time.
    if (_cur_ovr_time > min_ovr_music_time && !_stop_ovr_music_asap.empty())
        StopOvrMusic(_stop_ovr_music_asap);
}
