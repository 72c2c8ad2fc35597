/*
 * Counts ids upwards from the last one given; raising never lowers it: at 7, RaiseTo(3) changes
 * nothing and the next is 8.
 */
#include "foundation/unique_id.h"

#include <algorithm>

#include "engine/core/per_run.h"
#include "foundation/text/engine_words.h"

namespace {
engine::PerRun<std::int64_t> last_id;
}

std::int64_t UniqueID::GetUniqueID() { return ++*last_id; }

void UniqueID::SetIterator(std::int64_t n) {
    LogInfo("Setting UniqueID = ", n);
    RaiseTo(n);
}

void UniqueID::RaiseTo(std::int64_t id) { last_id = std::max(*last_id, id); }
