#pragma once

#include "foundation/text/engine_words.h"

class Item;

// Items have an identity: an inventory removes that very item, so lists hold pointers to it.
using ItemPtr = Shared<Item>;
