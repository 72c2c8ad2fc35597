#pragma once

#include "engine/core/enum.h"

// How far a task is that an NPC gave the player.
enum class NPCTaskState : int { Visible, Complete, Unknown };
ENUM(NPCTaskState, Visible, Complete, Unknown);
