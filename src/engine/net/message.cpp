/*
 * Turns values into bytes of fixed sizes, lowest byte first, and back again. Everything but text
 * goes through WriteBits and ReadBits, and all reading ends in Take, which checks the length. The
 * bytes carry no types, so a reader has to ask for the same types in the same order as they were
 * written.
 */
#include "engine/net/message.h"

#include <bit>
#include <cmath>

namespace engine {

void MessageWriter::WriteBits(std::uint64_t bits, int size) {
    // The int 258 becomes the bytes 2, 1, 0, 0, whatever the machine's own byte order.
    for (int i = 0; i < size; ++i) bytes_ += static_cast<char>(bits >> (8 * i));
}

void MessageWriter::Write(bool value) { WriteBits(value, 1); }
void MessageWriter::Write(int value) { WriteBits(static_cast<std::uint32_t>(value), 4); }
void MessageWriter::Write(float value) { WriteBits(std::bit_cast<std::uint32_t>(value), 4); }
void MessageWriter::Write(ObjectReference value) { WriteBits(static_cast<std::uint64_t>(value.id), 8); }

void MessageWriter::Write(const glm::vec3& value) {
    for (int axis = 0; axis < 3; ++axis) Write(value[axis]);
}

void MessageWriter::Write(std::string_view text) {
    if (text.size() > LONGEST_TEXT) throw std::length_error("a text is too long for a message");
    Write(static_cast<int>(text.size()));
    bytes_ += text;
}

// The result points into the bytes given to the reader, which have to outlive it. When too few are
// left, none are taken.
std::string_view MessageReader::Take(std::size_t size) {
    if (size > rest_.size()) throw BadMessage("it is cut short");
    const std::string_view taken = rest_.substr(0, size);
    rest_.remove_prefix(size);
    return taken;
}

std::uint64_t MessageReader::ReadBits(int size) {
    std::uint64_t bits = 0;
    for (int i = 0; const char byte : Take(size))
        bits |= std::uint64_t{static_cast<unsigned char>(byte)} << (8 * i++);
    return bits;
}

void MessageReader::Read(bool& value) {
    const std::uint64_t bits = ReadBits(1);
    if (bits > 1) throw BadMessage("a truth value is neither");
    value = bits == 1;
}

void MessageReader::Read(int& value) { value = static_cast<int>(ReadBits(4)); }
void MessageReader::Read(ObjectReference& value) { value.id = static_cast<std::int64_t>(ReadBits(8)); }

void MessageReader::Read(float& value) {
    value = std::bit_cast<float>(static_cast<std::uint32_t>(ReadBits(4)));
    if (!std::isfinite(value)) throw BadMessage("a number is not finite");
}

void MessageReader::Read(glm::vec3& value) {
    for (int axis = 0; axis < 3; ++axis) {
        Read(value[axis]);
        // Read has already refused NaN, which would slip through this comparison.
        if (std::abs(value[axis]) > FARTHEST) throw BadMessage("a place is out of the world");
    }
}

void MessageReader::Read(std::string& text) {
    const std::uint64_t size = ReadBits(4);
    // The size is read as unsigned, so a written -1 arrives as 4294967295 and is refused here.
    if (size > MessageWriter::LONGEST_TEXT) throw BadMessage("a text is too long");
    text = Take(size);
}

}  // namespace engine
