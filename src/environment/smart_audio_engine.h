#pragma once

#include <string_view>

// What the game tells the sound: how loud it is, and which music plays.
class SmartAudioEngine {
public:
    // From 0, silence, to 1; `add` decibels louder.
    static void SetChannelVolume(std::string_view channel_name, float volume_0_1, float add);
};
