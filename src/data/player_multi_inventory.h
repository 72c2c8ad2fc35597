#pragma once

#include "engine/core/enum.h"

// How a zone treats the player when it gathers its storages: as one of them only where it is one, always, or
// never.
enum class PlayerMultiInventory : int { DontChange, IncludePlayer, ExcludePlayer };
ENUM(PlayerMultiInventory, DontChange, IncludePlayer, ExcludePlayer);
