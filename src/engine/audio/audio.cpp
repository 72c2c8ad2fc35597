#include "engine/audio/audio.h"

#include <map>

#include "engine/audio/output.h"
#include "engine/core/per_run.h"
#include "engine/resources/resources.h"

namespace engine {
namespace {

// From how many seconds on a sound is read while it plays.
constexpr int LONG = 5;

// All that plays, and where.
class Studio {
public:
    explicit Studio(bool audible) : output(audible) {
        const auto bank = Resources::Load<SoundBank>("sounds");
        if (!bank) return;
        for (const PlaylistSettings& settings : bank->playlists) playlists.try_emplace(settings.id, settings);
    }

    // The volume that the game has given to a group.
    Glide& VolumeOf(const std::string& group) { return volumes.try_emplace(group, 1.0f).first->second; }

    // Short sounds are kept ready; a long one has no samples here.
    std::shared_ptr<const SampleBuffer> SamplesOf(const Shared<Sound>& sound) {
        const auto [entry, added] = samples.try_emplace(sound.pointer());
        if (added) {
            SoundReader reader(sound);
            if (reader.length() < LONG * reader.rate()) {
                entry->second = std::make_shared<SampleBuffer>(reader, reader.length());
            }
        }
        return entry->second;
    }

    Ref<Voice> Start(const Shared<Sound>& sound, Voice::Settings settings) {
        settings.sound = sound;
        settings.samples = SamplesOf(sound);
        Voice& voice = *voices.emplace_back(std::make_unique<Voice>(std::move(settings)));
        Proceed(voice, 0);
        voice.Start();
        return &voice;
    }

    void Proceed(Voice& voice, float seconds) {
        float gain = mixer.Gain(voice.channel());
        if (!voice.group().empty()) {
            gain *= SoundGroup::Find(voice.group()).volume * VolumeOf(voice.group()).value();
        }
        voice.Proceed(seconds, gain, listener);
    }

    Output output;
    Mixer mixer;
    std::optional<glm::vec2> listener;
    std::map<std::string, Glide> volumes;
    std::map<std::shared_ptr<Sound>, std::shared_ptr<const SampleBuffer>> samples;
    std::vector<std::unique_ptr<Voice>> voices;  // the oldest first
    std::map<std::string, Playlist> playlists;
};

PerRun<std::unique_ptr<Studio>> studio;

// It opens with the first sound: most tests never need it.
Studio& Now() {
    if (!*studio) *studio = std::make_unique<Studio>(false);
    return **studio;
}

Ref<Voice> PlayGroup(const std::string& id, const std::string& wanted, Voice::Settings settings,
                     bool apart = false) {
    const SoundGroup& group = SoundGroup::Find(id);
    const auto sound = group.Pick(wanted);
    if (!sound) return nullptr;

    Studio& now = Now();
    std::vector<Voice*> playing;
    for (const auto& voice : now.voices) {
        if (voice->group() == id && voice->playing()) playing.push_back(voice.get());
    }
    if (group.loop && !apart && !playing.empty()) {
        playing[0]->SetVolume(settings.volume);
        return playing[0];
    }
    if (!playing.empty() && int(playing.size()) >= group.at_once) playing[0]->Stop();

    settings.group = id;
    settings.channel = group.channel;
    settings.loop = group.loop;
    return now.Start(sound, std::move(settings));
}

}  // namespace

Ref<Voice> Audio::Play(const std::string& group, float volume, const std::string& wanted) {
    return PlayGroup(group, wanted, {.volume = volume});
}

Ref<Voice> Audio::PlayApart(const std::string& group, float volume) {
    return PlayGroup(group, "", {.volume = volume}, true);
}

Ref<Voice> Audio::PlayAt(glm::vec2 position, const std::string& group, float volume) {
    return PlayGroup(group, "", {.volume = volume, .position = position}, true);
}

Ref<Voice> Audio::Play(const Shared<Sound>& sound, Channel channel, float volume, float pitch) {
    if (!sound) return nullptr;
    return Now().Start(sound, {.channel = channel, .volume = volume, .pitch = pitch});
}

void Audio::FadeGroup(const std::string& group, float volume, float seconds) {
    Now().VolumeOf(group).To(volume, seconds);
}

void Audio::StopGroup(const std::string& group) {
    for (const auto& voice : Now().voices) {
        if (voice->group() == group) voice->Stop();
    }
}

Playlist& Audio::GetPlaylist(const std::string& name) {
    return Now().playlists.try_emplace(name, PlaylistSettings{.id = name, .sound = name}).first->second;
}

void Audio::StopPlaylists() {
    for (auto& [name, playlist] : Now().playlists) playlist.Stop();
}

Mixer& Audio::mixer() { return Now().mixer; }

void Audio::HearFrom(std::optional<glm::vec2> place) { Now().listener = place; }

void Audio::OpenDevice() {
    *studio = nullptr;  // the library serves one at a time
    *studio = std::make_unique<Studio>(true);
}

void Audio::Update(float seconds) {
    if (!*studio) return;
    Studio& now = **studio;
    std::erase_if(now.voices, [](const auto& voice) { return voice->gone(); });
    for (auto& [group, volume] : now.volumes) volume.Update(seconds);
    for (const auto& voice : now.voices) now.Proceed(*voice, seconds);
    for (auto& [name, playlist] : now.playlists) playlist.Update(seconds, now.mixer);
    now.output.Advance(seconds);
}

const std::vector<float>& Audio::heard() { return Now().output.heard(); }

}  // namespace engine
