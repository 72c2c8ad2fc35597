#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

// A box of tools for bytes, texts and dates. What the standard library or the engine does by a call of its
// own is not in it.
namespace KwCommon {

constexpr std::string_view BASE_62 = "0123456789abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ";
// Without the letters that people take for digits.
constexpr std::string_view BASE_READABLE = "0123456789ABCDEFGHJKLMNPQRSTUVWXYZ";

// ---- Bytes ----

// The bytes of a file of content, with its ending; none, with an error, when it is missing.
std::vector<std::uint8_t> ReadBinaryResource(const std::string& resource_name);
// Base64 that may stand in an address, without padding.
std::string Base64Encode(std::string_view bytes);
// Throws for what is no such text.
std::string Base64Decode(std::string_view s);
// The sum of all bytes.
std::int32_t Checksum(std::span<const std::uint8_t> b);
// In 32 hexadecimal digits.
std::string MD5Sum(std::string_view text);

// ---- Numbers ----

int CountTrailingNumbers(std::string_view s);
// 1 234 567
std::string FormatInt(int i);
// "12 Kb"
std::string MemoryToString(std::int64_t mem);
// A number written with other digits, and back.
std::string ToAnyBase(std::int32_t n, std::string_view chars);
std::int32_t FromAnyBase(std::string_view s, std::string_view chars);
inline std::string ToBase62(std::int32_t n) { return ToAnyBase(n, BASE_62); }
inline std::int32_t FromBase62(std::string_view s) { return FromAnyBase(s, BASE_62); }

// ---- Time ----

// "1:02:05", or "1h 2m 5s", by the texts between; days are shown without seconds.
std::string FormatTime(int seconds, std::string_view days_suffix, std::string_view hours_suffix,
                       std::string_view min_suffix, std::string_view sec_suffix);
// From "day.month.year" to the seconds since 1970. Throws for a day that no calendar has.
std::int32_t ConvertStringDateToTimestamp(const std::string& s);
std::int32_t GetNowTimestamp();
// 1 on the first of January.
int GetYearDay();

// ---- Addresses ----

std::string FixURLString(std::string s);
std::string URLEncode(std::string s);

// ---- Squares ----

struct Square {
    int x, y, side;
    friend bool operator==(const Square&, const Square&) = default;
};
// Covers an area of cells with squares of these sides, large ones first.
std::vector<Square> FillRectWithSquares(std::vector<int> available_squares, int width, int height);

}  // namespace KwCommon
