#pragma once

#include <cstdint>
#include <glm/vec3.hpp>
#include <stdexcept>
#include <string>
#include <string_view>
#include <tuple>

namespace engine {

// The first value of every message, and what follows it.
enum class MessageKind : int {
    AddPlayer,   // to the server: slot, extra data
    Command,     // to the server: object, name of the component's class, number of the call, its arguments
    RemoteCall,  // to a client: the same
    Spawn,       // to a client: object, whether it is that client's player, position
    State,       // to a client: object, name of the component's class, what OnSerialize wrote
    Despawn,     // to a client: object
};

// Thrown by whoever finds that a message can't be right. The message is dropped with one line in the log, so
// its handler reads and checks everything before it changes anything.
struct BadMessage : std::runtime_error {
    using runtime_error::runtime_error;
};

// An object as the game numbers it for all peers.
struct ObjectReference {
    std::int64_t id = 0;
};

// Puts values into bytes that are the same on every machine.
class MessageWriter {
public:
    static constexpr std::size_t LONGEST_TEXT = 1024;  // in bytes

    template <class... Values>
    static MessageWriter Of(const Values&... values) {
        MessageWriter writer;
        (writer.Write(values), ...);
        return writer;
    }

    void Write(bool value);
    void Write(int value);
    void Write(float value);
    void Write(const glm::vec3& value);
    void Write(ObjectReference value);
    void Write(MessageKind kind) { Write(static_cast<int>(kind)); }
    // Any bytes. Throws when they are too many.
    void Write(std::string_view text);
    void Write(const char* text) { Write(std::string_view(text)); }
    // All that the other one holds.
    void Write(const MessageWriter& values) { bytes_ += values.bytes_; }

    const std::string& bytes() const { return bytes_; }

private:
    void WriteBits(std::uint64_t bits, int size);

    std::string bytes_;
};

// Takes values out of bytes that anybody may have sent. Throws BadMessage for what isn't there, a text that
// is too long, a number that is not finite and a place that lies beyond every world.
class MessageReader {
public:
    static constexpr float FARTHEST = 1e6f;  // from the origin, on each axis

    explicit MessageReader(std::string_view bytes) : rest_(bytes) {}

    template <class Value>
    Value Next() {
        Value value{};
        Read(value);
        return value;
    }
    // These values, with which the message has to end: `const auto [id, size] = in.Rest<int, int>();`
    template <class... Values>
    std::tuple<Values...> Rest() {
        std::tuple<Values...> values{Next<Values>()...};
        if (!rest_.empty()) throw BadMessage("it is too long");
        return values;
    }

private:
    void Read(bool& value);
    void Read(int& value);
    void Read(float& value);
    void Read(glm::vec3& value);
    void Read(ObjectReference& value);
    void Read(std::string& text);
    std::string_view Take(std::size_t size);
    std::uint64_t ReadBits(int size);

    std::string_view rest_;
};

}  // namespace engine
