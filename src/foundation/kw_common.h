#pragma once

#include <any>
#include <cstdint>
#include <iosfwd>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/resources/asset.h"

// A box of tools for bytes, numbers, dates and addresses. It keeps nothing between calls.
namespace KwCommon {

inline bool DEBUG_MEMORY = false;  // LoadResource tells what each load has cost
constexpr bool USE_ETC_TEXTURES = false;
constexpr bool PVR_SUPPORTED = true;
constexpr std::string_view DEFAULT_SHADER_NAME = "sprite";

// Texts to try layouts with.
constexpr std::string_view LOREM_IPSUM =
    "Lorem ipsum dolor sit amet, consectetur adipisicing elit, sed do eiusmod tempor incididunt ut labore et "
    "dolore magna aliqua. Ut enim ad minim veniam, quis nostrud exercitation ullamco laboris nisi ut aliquip "
    "ex ea commodo consequat. Duis aute irure dolor in reprehenderit in voluptate velit esse cillum dolore "
    "eu fugiat nulla pariatur. Excepteur sint occaecat cupidatat non proident, sunt in culpa qui officia "
    "deserunt mollit anim id est laborum.";
constexpr std::string_view LOREM_IPSUM_SHORT = LOREM_IPSUM.substr(0, LOREM_IPSUM.find(" Duis"));

constexpr std::string_view BASE_62 = "0123456789abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ";
// Without the letters that people take for digits.
constexpr std::string_view BASE_READABLE = "0123456789ABCDEFGHJKLMNPQRSTUVWXYZ";

// ---- Resources ----

// Loads an asset by the function that is given, and tells about it.
engine::Shared<engine::Asset> TraceLoad(const std::string& res_name,
                                        engine::Shared<engine::Asset> (*load)(std::string_view));
// An asset of this class, or of any; none, with a warning, when it is missing.
template <engine::AnAsset T = engine::Asset>
engine::Shared<T> LoadResource(const std::string& res_name) {
    const auto load = [](std::string_view path) -> engine::Shared<engine::Asset> {
        return engine::LoadAsset<T>(path);
    };
    return TraceLoad(res_name, load).template As<T>();
}

// ---- Bytes ----

// Those of the first, then those of the second.
std::vector<std::uint8_t> MergeByteArrays(std::span<const std::uint8_t> b1, std::span<const std::uint8_t> b2);
// All from where the stream stands to its end, or to where it fails.
std::vector<std::uint8_t> ReadBinaryDataFromStream(std::istream& stream);
// One byte for each 16-bit character: its lower half. That is no encoding, so "€" can't be told from "¬".
std::vector<std::uint8_t> StringToByteArray(std::string_view s);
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

// Whether a number of any type has this value. Texts and truth values are no numbers.
bool ArrayContains(std::span<const std::any> ar, int item);
// How many digits a text ends with.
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
// The seconds since 1970.
std::int32_t GetNowTimestamp();
// 1 on the first of January.
int GetYearDay();

// ---- Addresses ----

// Turns "&quot;" and "&#xA;" back into a quote and a line break.
std::string FixURLString(std::string s);
// Escapes the signs that mean something in an address; "%" stays as it is.
std::string URLEncode(std::string s);

// ---- Squares ----

struct Square {
    int x, y, side;
    friend bool operator==(const Square&, const Square&) = default;
};
// Covers an area of cells with squares of these sides, large ones first.
std::vector<Square> FillRectWithSquares(std::vector<int> available_squares, int width, int height);

}  // namespace KwCommon
