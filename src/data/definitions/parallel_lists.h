#pragma once

#include <algorithm>
#include <string_view>
#include <vector>

#include "engine/core/log.h"

// Two lists that belong together entry by entry: what has no counterpart, as in a damaged file, is left out.
template <class A, class B>
void CutToShorter(std::vector<A>& a, std::vector<B>& b, std::string_view what) {
    if (a.size() == b.size()) return;
    engine::LogError(what, ": there are ", a.size(), " entries and ", b.size(),
                     " counterparts; the rest is left out.");
    const std::size_t size = std::min(a.size(), b.size());
    a.resize(size);
    b.resize(size);
}
