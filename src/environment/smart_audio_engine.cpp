#include "environment/smart_audio_engine.h"

#include "engine/core/log.h"

void SmartAudioEngine::SetChannelVolume(std::string_view, float, float) { PENDING("the sound of the game"); }
