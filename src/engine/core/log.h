#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/text.h"

namespace engine {

enum class LogLevel { Plain, Warning, Error, Exception };

struct LogLine {
    LogLevel level;
    std::string text;
    std::string place;  // of an exception: the functions in which it was thrown
};

// The log of the program. Lines go to the terminal and to whoever listens; the terminal tells of a warning or
// an error that keeps coming only at the 1st, 10th, 100th … time. Colour markup passes through as it is.
class Log {
public:
    // Puts a finished line into the log.
    static void Write(LogLevel level, std::string_view text, std::string_view place = {});

    // While one stands, it receives all lines in its place of the terminal. Tests read the log through it.
    class Sink {
    public:
        Sink();
        ~Sink();
        Sink(const Sink&) = delete;
        Sink& operator=(const Sink&) = delete;

        std::vector<LogLine> lines;

    private:
        Sink* outer_;
        friend class Log;
    };
};

// Each takes any number of values and writes them one after the other: truth values as "True" and "False",
// enumerations by name, numbers with a point.
template <class... Parts>
void LogInfo(const Parts&... parts) {
    Log::Write(LogLevel::Plain, Join(parts...));
}
template <class... Parts>
void LogWarning(const Parts&... parts) {
    Log::Write(LogLevel::Warning, Join(parts...));
}
template <class... Parts>
void LogError(const Parts&... parts) {
    Log::Write(LogLevel::Error, Join(parts...));
}

}  // namespace engine
