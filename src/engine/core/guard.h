#pragma once

#include <string_view>

namespace engine {

// Logs the exception that is being handled, with the name of what failed.
void LogFailure(std::string_view what);

// Calls game code from the engine: what it throws is logged, and the caller goes on. Answers whether it
// ended well.
template <class F>
bool Guarded(std::string_view what, F&& call) {
    try {
        call();
        return true;
    } catch (...) {
        LogFailure(what);
        return false;
    }
}

}  // namespace engine
