#include "engine/audio/voice.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <AL/efx.h>

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

namespace engine {
namespace {

// A sound is heard fully up to the first distance and not at all from the second one on, in units of the
// world.
constexpr float NEAR = 504;
constexpr float FAR = 1368;
// How far to one side a sound goes at most: 1 would leave the other ear without any of it.
constexpr float WIDEST = 0.7f;
// The device mixes ahead of the frames, so it takes a while to hear of a new volume. Most of a long frame may
// have passed before.
constexpr float ENOUGH_SILENCE = 0.15f, MOST_OF_A_FRAME = 1 / 60.0f;

}  // namespace

Voice::Voice(Settings settings) : settings_(std::move(settings)) {
    alGenSources(1, &source_);
    if (settings_.samples) {
        alSourcei(source_, AL_BUFFER, int(settings_.samples->id()));
        alSourcei(source_, AL_LOOPING, settings_.loop);
    } else {
        feed_.emplace(source_, settings_.sound, settings_.loop);
    }
    alSourcef(source_, AL_PITCH, settings_.pitch);
    alSourcei(source_, AL_SOURCE_RELATIVE, AL_TRUE);
    alSourcef(source_, AL_ROLLOFF_FACTOR, 0);
}

Voice::~Voice() {
    feed_.reset();
    alDeleteSources(1, &source_);
}

void Voice::Start() {
    if (!feed_) alSourcePlay(source_);
}

bool Voice::playing() const {
    if (stopped_) return false;
    if (feed_ || rests_) return true;
    ALint state = 0;
    alGetSourcei(source_, AL_SOURCE_STATE, &state);
    return state == AL_PLAYING;
}

void Voice::Stop() {
    stopped_ = true;
    alSourcef(source_, AL_GAIN, 0);
}

bool Voice::gone() const { return stopped_ ? silence_ >= ENOUGH_SILENCE : !playing(); }

void Voice::Rest(bool rests) {
    if (std::exchange(rests_, rests) == rests) return;
    rests ? alSourcePause(source_) : alSourcePlay(source_);
}

void Voice::Filter(unsigned filter) { alSourcei(source_, AL_DIRECT_FILTER, int(filter)); }

void Voice::Proceed(float seconds, float gain, std::optional<glm::vec2> listener) {
    gain *= stopped_ ? 0 : settings_.volume / Mixer::Factor(Mixer::LOUDEST);
    if (settings_.position && listener) {
        const glm::vec2 away = *settings_.position - *listener;
        gain *= glm::clamp((FAR - glm::length(away)) / (FAR - NEAR), 0.f, 1.f);
        const float side = glm::clamp(away.x / FAR, -1.f, 1.f) * WIDEST;
        alSource3f(source_, AL_POSITION, side, 0, -std::sqrt(1 - side * side));
    }
    alSourcef(source_, AL_GAIN, std::max(gain, 0.f));
    silence_ = gain > 0 ? 0 : silence_ + std::min(seconds, MOST_OF_A_FRAME);
    Rest(settings_.loop && silence_ >= ENOUGH_SILENCE);
    if (feed_ && !rests_ && !feed_->Proceed()) feed_.reset();
}

}  // namespace engine
