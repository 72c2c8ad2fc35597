#pragma once

#include <vector>

struct ALCdevice_struct;
struct ALCcontext_struct;

namespace engine {

// Where the mix goes: to the machine's sound device, or nowhere. Without a device, and in tests, sounds go on
// in silence at the pace of the frames, and what they would have sounded like can be looked at.
class Output {
public:
    // Falls back to silence when there is no device.
    explicit Output(bool audible);
    ~Output();
    Output(const Output&) = delete;
    Output& operator=(const Output&) = delete;

    // Lets silence go on for this time.
    void Advance(float seconds);
    // What silence would have sounded like in that time: stereo, 44100 frames a second.
    const std::vector<float>& heard() const { return heard_; }

private:
    ALCdevice_struct* device_ = nullptr;
    ALCcontext_struct* context_ = nullptr;
    bool silent_ = true;
    std::vector<float> heard_;
};

}  // namespace engine
