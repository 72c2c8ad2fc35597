#pragma once

#include "engine/core/enum.h"

// The frame of a speech bubble: spoken, thought, or a plain notice.
enum class SpeechBubbleType : int { Talk, Think, InfoBox };
ENUM(SpeechBubbleType, Talk, Think, InfoBox);
