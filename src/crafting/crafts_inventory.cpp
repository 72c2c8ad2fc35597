/*
 * Applies the TYPE macro to CraftsInventory, outside the header that declares it.
 */
#include "crafting/crafts_inventory.h"

TYPE(CraftsInventory);
