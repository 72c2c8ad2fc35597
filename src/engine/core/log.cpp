#include "engine/core/log.h"

#include <execinfo.h>

#include <cstdio>
#include <exception>

#include "engine/core/guard.h"

namespace engine {
namespace {

Log::Sink* sink = nullptr;

}  // namespace

Log::Sink::Sink() : outer_(sink) { sink = this; }
Log::Sink::~Sink() { sink = outer_; }

void Log::Write(LogLevel level, std::string_view text) {
    if (sink) {
        sink->lines.push_back({level, std::string(text)});
        return;
    }
    constexpr std::string_view MARKS[] = {"", "warning: ", "error: ", "exception: "};
    std::string line(MARKS[static_cast<int>(level)]);
    line.append(text) += '\n';
    std::fwrite(line.data(), 1, line.size(), stderr);
    if (level >= LogLevel::Error) {
        void* frames[24];
        backtrace_symbols_fd(frames, backtrace(frames, 24), 2);
    }
}

void LogFailure(std::string_view what) {
    try {
        throw;
    } catch (const std::exception& failure) {
        Log::Write(LogLevel::Exception, Join(what, ": ", failure.what()));
    } catch (...) {
        Log::Write(LogLevel::Exception, Join(what, ": unknown failure"));
    }
}

}  // namespace engine
