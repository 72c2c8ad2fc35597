/*
 * Converts bytes, numbers, dates and addresses to text and back, loads resources with a log of
 * what happened, and tiles a rectangle with squares. The functions work on their arguments alone,
 * apart from the resources, the clock and DEBUG_MEMORY. Bad input is met in different ways: some
 * functions log and return an empty value, while the Base64 and date readers throw, so callers
 * must know which they use.
 */
#include "foundation/kw_common.h"

#include <nettle/base64.h>
#include <nettle/md5.h>

#include <algorithm>
#include <charconv>
#include <chrono>
#include <ctime>
#include <istream>
#include <numeric>
#include <stdexcept>

#include "engine/core/text.h"
#include "engine/resources/resources.h"
#include "foundation/text/engine_words.h"

namespace KwCommon {
namespace {

// any_cast gives a pointer only for the exact type held, so each type has to be tried in turn. The
// comparison is made in double, so 2.5 is not taken for 2.
template <class... Numbers>
bool HoldsNumber(const std::any& value, int wanted) {
    const auto is_wanted = [&](const auto* number) {
        return number && static_cast<double>(*number) == wanted;
    };
    return (is_wanted(std::any_cast<Numbers>(&value)) || ...);
}

}  // namespace

Shared<engine::Asset> TraceLoad(const std::string& res_name,
                                Shared<engine::Asset> (*load)(std::string_view)) {
    const auto used = [] {
        // Memory is measured only while debugging; otherwise both readings would be 0 and nothing
        // is reported.
        return DEBUG_MEMORY ? static_cast<std::int64_t>(engine::Resources::used_memory()) : 0;
    };
    const std::int64_t before = used();
    const Shared<engine::Asset> asset = load(res_name);
    if (!asset) {
        LogWarning("Error loading resource \"", res_name, "\" - resource not found!");
    } else if (DEBUG_MEMORY) {
        LogInfo("Resource \"", res_name, "\" loaded. Memory spent: ", MemoryToString(used() - before));
    }
    return asset;
}

std::vector<std::uint8_t> MergeByteArrays(std::span<const std::uint8_t> b1,
                                          std::span<const std::uint8_t> b2) {
    std::vector<std::uint8_t> bytes(b1.size() + b2.size());
    // The inner copy returns where it stopped writing, and the second array starts there.
    std::ranges::copy(b2, std::ranges::copy(b1, bytes.begin()).out);
    return bytes;
}

std::vector<std::uint8_t> ReadBinaryDataFromStream(std::istream& stream) {
    std::vector<std::uint8_t> bytes;
    // get() reads unformatted, so spaces and line breaks are kept as bytes.
    for (char byte; stream.get(byte);) bytes.push_back(static_cast<std::uint8_t>(byte));
    return bytes;
}

std::vector<std::uint8_t> StringToByteArray(std::string_view s) {
    std::vector<std::uint8_t> bytes;
    for (const char16_t unit : engine::ToUtf16(s)) bytes.push_back(static_cast<std::uint8_t>(unit));
    return bytes;
}

std::vector<std::uint8_t> ReadBinaryResource(const std::string& resource_name) {
    for (const engine::ContentFile& file :
         engine::Resources::Files(resource_name.substr(0, resource_name.rfind('/')))) {
        if (file.path == resource_name) return file.Read();
    }
    LogError("Error ReadBinaryResource '", resource_name, "' !");
    return {};
}

std::string Base64Encode(std::string_view bytes) {
    // Room for the most that update and final can write; the true length is known only afterwards.
    std::string text(BASE64_ENCODE_LENGTH(bytes.size()) + BASE64_ENCODE_FINAL_LENGTH, '\0');
    base64_encode_ctx context;
    base64url_encode_init(&context);
    std::size_t length = base64_encode_update(&context, text.data(), bytes.size(),
                                              reinterpret_cast<const std::uint8_t*>(bytes.data()));
    length += base64_encode_final(&context, text.data() + length);
    // Cuts the padding off. One byte is encoded as two letters and "==", so 2 characters stay;
    // without padding find gives npos and length wins.
    text.resize(std::min(length, text.find('=')));
    return text;
}

std::string Base64Decode(std::string_view s) {
    // A single character left over holds 6 bits, too few for a byte, so no encoder makes this
    // length.
    if (s.size() % 4 == 1) throw std::invalid_argument("no Base64 text");
    // The decoder wants whole groups of four, so the padding that Base64Encode removed is put
    // back: two characters get "==", three get "=".
    std::string padded(s);
    while (padded.size() % 4) padded += '=';
    std::string bytes(BASE64_DECODE_LENGTH(padded.size()), '\0');
    std::size_t length = bytes.size();
    base64_decode_ctx context;
    base64url_decode_init(&context);
    if (!base64_decode_update(&context, &length, reinterpret_cast<std::uint8_t*>(bytes.data()), padded.size(),
                              padded.data()) ||
        !base64_decode_final(&context)) {
        throw std::invalid_argument("no Base64 text");
    }
    // The buffer was sized for the largest result; length now holds the bytes really decoded.
    bytes.resize(length);
    return bytes;
}

std::int32_t Checksum(std::span<const std::uint8_t> b) {
    // Summed without a sign, so a large sum wraps around instead of overflowing; the result may
    // therefore be negative.
    return static_cast<std::int32_t>(std::accumulate(b.begin(), b.end(), std::uint32_t{0}));
}

std::string MD5Sum(std::string_view text) {
    md5_ctx context;
    md5_init(&context);
    md5_update(&context, text.size(), reinterpret_cast<const std::uint8_t*>(text.data()));
    std::uint8_t digest[MD5_DIGEST_SIZE];
    md5_digest(&context, sizeof digest, digest);
    std::string digits;
    for (const std::uint8_t byte : digest) {
        // The first 16 signs of BASE_62 are the lower-case hexadecimal digits, so each half of a
        // byte can index it.
        digits += BASE_62[byte / 16];
        digits += BASE_62[byte % 16];
    }
    return digits;
}

bool ArrayContains(std::span<const std::any> ar, int item) {
    return std::ranges::any_of(ar, [&](const std::any& value) {
        return HoldsNumber<signed char, unsigned char, short, unsigned short, int, unsigned, long,
                           unsigned long, long long, unsigned long long, float, double>(value, item);
    });
}

int CountTrailingNumbers(std::string_view s) {
    // For "ab12" the last other sign is at 1, so 4 - 2 = 2. With digits only, npos + 1 wraps to 0
    // and the whole length counts.
    return static_cast<int>(s.size() - (s.find_last_not_of("0123456789") + 1));
}

std::string FormatInt(int i) {
    std::string text = std::to_string(i);
    const std::size_t first = i < 0 ? 1 : 0;
    // Works from the end so that earlier positions stay valid. first keeps a space from following
    // the minus: "-1234567" becomes "-1234 567", then "-1 234 567", while "-123" is left alone.
    for (std::size_t end = text.size(); end > first + 3; end -= 3) text.insert(end - 3, 1, ' ');
    return text;
}

std::string MemoryToString(std::int64_t mem) {
    if (mem < 1024) return engine::Join(mem, " b");
    const bool large = mem >= 1024 * 1024;
    return engine::Join(RoundToInt(static_cast<double>(mem) / (large ? 1024 * 1024 : 1024)),
                        large ? " Mb" : " Kb");
}

// n must not be negative and chars must not be empty. Digits come out lowest first and are
// reversed at the end: 62 in base 62 gives "0", then "1", so "10".
std::string ToAnyBase(std::int32_t n, std::string_view chars) {
    const auto base = static_cast<std::int32_t>(chars.size());
    std::string text;
    // The body runs before the test, so that 0 still gives one digit.
    do {
        text += chars.at(static_cast<std::size_t>(n % base));
        n /= base;
    } while (n > 0);
    return {text.rbegin(), text.rend()};
}

std::int32_t FromAnyBase(std::string_view s, std::string_view chars) {
    // Unsigned, so that a number too large wraps instead of overflowing.
    std::uint32_t value = 0;
    for (const char digit : s) {
        // Each digit shifts the earlier ones up by one place: "10" in base 62 is 1 * 62 + 0 = 62.
        value =
            value * static_cast<std::uint32_t>(chars.size()) + static_cast<std::uint32_t>(chars.find(digit));
    }
    return static_cast<std::int32_t>(value);
}

std::string FormatTime(int seconds, std::string_view days_suffix, std::string_view hours_suffix,
                       std::string_view min_suffix, std::string_view sec_suffix) {
    const int days = seconds / 86400;
    const int hours = seconds % 86400 / 3600;
    const int minutes = seconds % 3600 / 60;
    // A number below 10 gets a leading zero only when the text before it is ":". So 3725 seconds
    // give "1:02:05" with colons, but "1h 2m 5s" with letters.
    const auto digits = [](int number, std::string_view before) {
        return (number <= 9 && before == ":" ? "0" : "") + std::to_string(number);
    };
    const std::string minutes_text = digits(minutes, hours_suffix);
    const std::string seconds_text = engine::Join(digits(seconds % 60, min_suffix), sec_suffix);
    if (days) return engine::Join(days, days_suffix, hours, hours_suffix, minutes_text);
    if (hours) return engine::Join(hours, hours_suffix, minutes_text, min_suffix, seconds_text);
    if (minutes) return engine::Join(minutes_text, min_suffix, seconds_text);
    // Under a minute the clock style still shows minutes, as in "00:05"; the lettered style gives
    // the seconds alone.
    return (min_suffix == ":" ? "00:" : "") + seconds_text;
}

std::int32_t ConvertStringDateToTimestamp(const std::string& s) {
    if (std::count(s.begin(), s.end(), '.') != 2) {
        LogError("Unknown date format: ", s);
        return 0;
    }
    using namespace std::chrono;
    // The calendar's own types would wrap a number that is too large.
    const auto number = [&](std::size_t start, int most) {
        // A part ends at the next dot, or at the end of the text for the year, where find gives
        // npos.
        const char* const end = s.data() + std::min(s.find('.', start), s.size());
        int value = 0;
        const auto [stop, error] = std::from_chars(s.data() + start, end, value);
        // The whole part must be a number: "5a" stops early and an empty part is an error.
        if (error != std::errc() || stop != end) throw std::invalid_argument("no date: " + s);
        if (value < 1 || value > most) throw std::out_of_range("no calendar has the day " + s);
        return value;
    };
    const year_month_day date =
        year(number(s.rfind('.') + 1, 9999)) / number(s.find('.') + 1, 12) / number(0, 31);
    // The limits above look at each part alone; only this catches days such as 31.2.2023.
    if (!date.ok()) throw std::out_of_range("no calendar has the day " + s);
    // The moment is midnight UTC, so "2.1.1970" gives 86400.
    return static_cast<std::int32_t>(sys_seconds(sys_days(date)).time_since_epoch().count());
}

std::int32_t GetNowTimestamp() { return static_cast<std::int32_t>(std::time(nullptr)); }

int GetYearDay() {
    const std::time_t now = std::time(nullptr);
    std::tm date{};
    localtime_r(&now, &date);
    // tm_yday counts from 0. The day is that of the local time zone.
    return date.tm_yday + 1;
}

std::string FixURLString(std::string s) {
    engine::ReplaceAll(s, "&quot;", "\"");
    engine::ReplaceAll(s, "&#xA;", "\n");
    return s;
}

std::string URLEncode(std::string s) {
    static constexpr std::string_view codes[][2] = {
        {" ", "%20"},  {"?", "%3F"}, {"&", "%26"},  {"=", "%3D"},  {",", "%2C"}, {"'", "%27"},
        {"\"", "%22"}, {"$", "%24"}, {"\r", "%0D"}, {"\n", "%0A"}, {":", "%3A"}, {"/", "%2F"}};
    // The replacements run one after another over the same text. No code contains a sign that is
    // looked for later, so nothing is escaped twice.
    for (const auto& [letter, code] : codes) engine::ReplaceAll(s, letter, code);
    return s;
}

// Goes through the cells column by column and puts the largest side that fits on each free one. It
// is greedy: a square once placed is not moved, so the result need not have the fewest squares.
std::vector<Square> FillRectWithSquares(std::vector<int> sides, int width, int height) {
    std::sort(sides.rbegin(), sides.rend());
    // The fallback below steps back from the end and needs an entry. A side of 0 fits anywhere, so
    // each cell then gets a square of side 0.
    if (sides.empty()) sides.push_back(0);
    std::vector<bool> taken(static_cast<std::size_t>(width * height));
    const auto cell = [&](int x, int y) { return taken[static_cast<std::size_t>(x * height + y)]; };
    const auto fits = [&](int x, int y, int side) {
        if (x + side > width || y + side > height) return false;
        // Counts through the cells of the square, with i / side as the column and i % side as the
        // row.
        for (int i = 0; i < side * side; ++i) {
            if (cell(x + i / side, y + i % side)) return false;
        }
        return true;
    };
    std::vector<Square> squares;
    for (int x = 0; x < width; ++x) {
        for (int y = 0; y < height; ++y) {
            if (cell(x, y)) continue;
            auto side = std::find_if(sides.begin(), sides.end(), [&](int s) { return fits(x, y, s); });
            if (side == sides.end()) {
                LogWarning(
                    "FillRectWithSquares() couldn't fill rectangle correctly! (Maybe you don't have 1x1 "
                    "square?)\nDidn't fill square at (",
                    x, ", ", y, ") of square ", width, "x", height);
                // Nothing fits, so the smallest side is used all the same. With sides of 2 in a 3
                // by 3 area, the cell (0, 2) gets a square that reaches past the edge.
                --side;
            }
            // Cut at the edges, because such a fallback square may reach beyond the area; its
            // entry in the result keeps the full side.
            for (int i = x; i < std::min(x + *side, width); ++i) {
                for (int j = y; j < std::min(y + *side, height); ++j) {
                    taken[static_cast<std::size_t>(i * height + j)] = true;
                }
            }
            squares.push_back({x, y, *side});
        }
    }
    return squares;
}

}  // namespace KwCommon
