/*
 * Applies the TYPE macro to PlayerBuff, outside the header that declares it.
 */
#include "crafting/player_buff.h"

TYPE(PlayerBuff);
