/*
 * Lists the sins and their parameter names in the same order, so a SinType value indexes
 * SIN_NAMES: Gluttony is 4, giving "_glut".
 */
#pragma once

#include "engine/core/enum.h"

enum class SinType : int { Greed, Sloth, Wrath, Envy, Gluttony, Lust, Pride };
ENUM(SinType, Greed, Sloth, Wrath, Envy, Gluttony, Lust, Pride);

struct Sins {
    // The player's parameter that counts each sin.
    static constexpr const char* SIN_NAMES[] = {"_greed", "_sloth", "_wrath", "_envy",
                                                "_glut",  "_lust",  "_pride"};
};
