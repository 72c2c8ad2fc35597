/*
 * Sends finished lines to the innermost Sink, or to stderr when none stands. Warnings, errors and
 * exceptions are counted by their whole text and printed only when the count is a power of ten.
 */
#include "engine/core/log.h"

#include <cstdio>
#include <exception>
#include <unordered_map>

#include "engine/core/guard.h"
#include "engine/core/throw_place.h"

namespace engine {
namespace {

Log::Sink* sink = nullptr;

// How often this line has come now.
int Count(const std::string& line) {
    static std::unordered_map<std::string, int> counts;
    // Keeps the memory bounded; after this, known lines count from 1 again and are printed anew.
    if (counts.size() > 10'000) counts.clear();
    return ++counts[line];
}

// 100 goes to 10 and then 1, 20 ends at 2. The number must be at least 1, since 0 would never end.
bool IsPowerOfTen(int number) { return number == 1 || (number % 10 == 0 && IsPowerOfTen(number / 10)); }

}  // namespace

// Sinks nest like a stack, so they must go in the reverse order of their coming.
Log::Sink::Sink() : outer_(sink) { sink = this; }
Log::Sink::~Sink() { sink = outer_; }

void Log::Write(LogLevel level, std::string_view text, std::string_view place) {
    if (sink) {
        sink->lines.push_back({level, std::string(text), std::string(place)});
        return;
    }
    constexpr std::string_view MARKS[] = {"", "warning: ", "error: ", "exception: "};
    std::string line(MARKS[static_cast<int>(level)]);
    line.append(text);
    const int count = level == LogLevel::Plain ? 1 : Count(line);
    if (!IsPowerOfTen(count)) return;
    if (count > 1) line += Join(" (", count, " times now)");
    if (count == 1 && !place.empty()) line += Join("\n    thrown in ", place);
    line += '\n';
    std::fwrite(line.data(), 1, line.size(), stderr);
}

void LogFailure(std::string_view what) {
    try {
        // Throws the current exception again to learn its type, so this may only be called from
        // within a catch block.
        throw;
    } catch (const std::exception& failure) {
        Log::Write(LogLevel::Exception, Join(what, ": ", failure.what()), LastThrowPlace());
    } catch (...) {
        Log::Write(LogLevel::Exception, Join(what, ": unknown failure"), LastThrowPlace());
    }
}

}  // namespace engine
