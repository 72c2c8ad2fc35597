/*
 * The list here is separate from that of PerGameBase, so resetting the values of a game leaves
 * these alone.
 */
#include "engine/core/per_run.h"

namespace engine {

PerRunBase::~PerRunBase() {
    for (PerRunBase** link = &first_; *link; link = &(*link)->next_) {
        if (*link == this) {
            *link = next_;
            return;
        }
    }
}

void PerRunBase::ResetAll() {
    for (PerRunBase* value = first_; value; value = value->next_) value->Reset();
}

}  // namespace engine
