#include "characters/worker.h"

TYPE(Worker);
