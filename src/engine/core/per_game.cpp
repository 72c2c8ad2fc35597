/*
 * A value that dies is unhooked through the link that points to it, so the first needs no special
 * case; ResetAll renews those still listed.
 */
#include "engine/core/per_game.h"

namespace engine {

PerGameBase::~PerGameBase() {
    for (PerGameBase** link = &first_; *link; link = &(*link)->next_) {
        if (*link == this) {
            *link = next_;
            return;
        }
    }
}

void PerGameBase::ResetAll() {
    for (PerGameBase* value = first_; value; value = value->next_) value->Reset();
}

}  // namespace engine
