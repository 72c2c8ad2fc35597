#include "engine/audio/output.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

#include <algorithm>
#include <cstdlib>

#include "engine/audio/mixer.h"
#include "engine/core/log.h"
#include "engine/resources/resources.h"

namespace engine {
namespace {

constexpr int RATE = 44100;
// After a long frame silence catches up by this much at most.
constexpr float LONGEST_FRAME = 0.25f;

}  // namespace

Output::Output(bool audible) {
    if (audible) {
        // Sounds move on to the speakers when a headset is switched off.
        setenv("ALSOFT_CONF", (Resources::root() / "sounds/openal.conf").c_str(), 0);
        device_ = alcOpenDevice(nullptr);
        if (device_) context_ = alcCreateContext(device_, nullptr);
        silent_ = !context_;
        if (silent_) LogWarning("There is no sound device, so the game stays silent");
        if (silent_ && device_) alcCloseDevice(device_);
    }
    if (silent_) {
        const ALCint format[] = {ALC_FORMAT_CHANNELS_SOFT,
                                 ALC_STEREO_SOFT,
                                 ALC_FORMAT_TYPE_SOFT,
                                 ALC_FLOAT_SOFT,
                                 ALC_FREQUENCY,
                                 RATE,
                                 0};
        device_ = alcLoopbackOpenDeviceSOFT(nullptr);
        context_ = alcCreateContext(device_, format);
    }
    alcMakeContextCurrent(context_);
    // A source can't be louder than 1, so the listener hears all at the loudest and sources are turned down.
    alListenerf(AL_GAIN, Mixer::Factor(Mixer::LOUDEST));
}

Output::~Output() {
    alcMakeContextCurrent(nullptr);
    alcDestroyContext(context_);
    alcCloseDevice(device_);
}

void Output::Advance(float seconds) {
    if (!silent_) return;
    const int frames = int(std::clamp(seconds, 0.f, LONGEST_FRAME) * RATE);
    heard_.resize(std::size_t(frames) * 2);
    alcRenderSamplesSOFT(device_, heard_.data(), frames);
}

}  // namespace engine
