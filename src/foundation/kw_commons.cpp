/*
 * Formats numbers and texts, measures play time and the screen, opens mails and searches the
 * scenes by name. The play time is the one thing with state: the pause functions add to ticks, and
 * GetTicksInSeconds subtracts what they gathered. The search by parent name uses the search of all
 * scenes to find the parent, then the recursive search below it.
 */
#include "foundation/kw_commons.h"

#include <algorithm>
#include <chrono>
#include <cmath>

#include "engine/app/system.h"
#include "engine/core/per_run.h"
#include "engine/core/time.h"
#include "engine/render/camera.h"
#include "engine/render/screen.h"
#include "engine/scene/scene.h"
#include "foundation/kw_common.h"
#include "foundation/text/engine_words.h"

namespace KwCommons {
namespace {

// start stays negative until the time is first asked for; rested is the sum of the finished
// pauses, and rests_since is the beginning of the latest.
struct Clock {
    double start = -1;
    double rested = 0;
    double rests_since = 0;
};
engine::PerRun<Clock> ticks;

}  // namespace

std::string GetRomeNumber(int n, std::string_view one_char) {
    // "1" stands for the text in one_char, which may be longer than one character; V and X are
    // used as they are. With "I", 4 turns "1V" into "IV". Numbers outside 1 to 10 are written in
    // plain digits.
    static constexpr std::string_view patterns[] = {"1",  "11",  "111",  "1V", "V",
                                                    "V1", "V11", "V111", "1X", "X"};
    if (n < 1 || n > 10) return std::to_string(n);
    std::string text;
    for (const char letter : patterns[n - 1]) {
        if (letter == '1') {
            text += one_char;
        } else {
            text += letter;
        }
    }
    return text;
}

std::string FormatNumber(int n) {
    // 1234 becomes "'1 234'"; anything below 1000, negative numbers too, is written plainly.
    return n < 1000 ? std::to_string(n) : engine::Join("'", KwCommon::FormatInt(n), "'");
}

std::string GetTimeDebug() {
    return engine::Join("<color=#006b70>[", engine::FormatNumber(engine::Time::now(), "f3"), "]</color> ");
}

float GetTicksInSeconds() {
    const double now = engine::Time::real_now();
    if (ticks->start < 0) ticks->start = now;
    // Subtracted in double and narrowed last, which keeps the fractions. With a start at 10 and a
    // pause from 20 to 50, the time 60 gives 60 - 10 - 30 = 20.
    return static_cast<float>(now - ticks->start - ticks->rested);
}

void OnApplicationPaused() { ticks->rests_since = engine::Time::real_now(); }

// Needs OnApplicationPaused before it, once for each call, since it measures from the moment
// stored there.
void OnApplicationUnpaused() { ticks->rested += engine::Time::real_now() - ticks->rests_since; }

int GetDateTicksInSeconds() {
    using namespace std::chrono;
    // The count starts at 08:00 UTC on the first of January 2000, not at midnight.
    constexpr sys_seconds start = sys_days(2000y / January / 1) + 8h;
    return static_cast<int>(duration_cast<seconds>(system_clock::now() - start).count());
}

// Keeps one decimal: 2.34 becomes 23.4, then 23, then 2.3.
float RoundFloatXX(float a) { return RoundEven(a * 10) / 10; }

bool BracketValidator(std::string_view s) {
    return std::count(s.begin(), s.end(), '(') == std::count(s.begin(), s.end(), ')');
}

bool IsStringOnlyNumbers(std::string_view s) {
    // A sign, a point or a space makes it false, and so does an empty text.
    return !s.empty() && s.find_first_not_of("0123456789") == std::string_view::npos;
}

std::string RemoveLineDashes(std::string s) {
    engine::ReplaceAll(s, "- ", "");
    engine::ReplaceAll(s, "-\n", "");
    return s;
}

std::string MyEscape(std::string_view a) {
    std::string text;
    for (const char letter : a) {
        // isalnum is undefined for negative values, which a plain char may have beyond ASCII.
        const auto byte = static_cast<unsigned char>(letter);
        if (std::isalnum(byte) || std::string_view("-_.~").find(letter) != std::string_view::npos) {
            text += letter;
        } else {
            text += '%';
            // The high half comes first: a space is 32, so 2 and 0, "%20".
            for (const int digit : {byte / 16, byte % 16}) text += "0123456789ABCDEF"[digit];
        }
    }
    return text;
}

void SendEmail(std::string_view addr, std::string_view subject, std::string_view body) {
    // Subject and body are escaped so that an "&" in them can't begin a new field; the address
    // goes in as given.
    engine::System::OpenAddress(
        engine::Join("mailto:", addr, "?subject=", MyEscape(subject), "&body=", MyEscape(body)));
}

float GetDialonalSize() {
    const float dpi = engine::Screen::dpi();
    // Without a known density there is nothing to divide by, so 10 inches are assumed. Otherwise
    // 1200 by 1600 pixels at 200 dpi give 2000 / 200 = 10.
    if (dpi == 0) return 10;
    const float diagonal = std::hypot(engine::Screen::width(), engine::Screen::height()) / dpi;
    LogInfo("Screen.dpi = ", dpi, ", diagonal = ", diagonal);
    return diagonal;
}

engine::Ref<engine::SceneObject> GameObjectHardFind(std::string_view str, std::string_view parent) {
    if (!parent.empty()) {
        // The parent is the first match in all scenes. Only that one is searched, even if another
        // object of the same name holds str.
        const auto found = GameObjectHardFind(parent);
        return found ? GameObjectHardFind(*found, str) : nullptr;
    }
    for (const engine::Scene* scene : engine::Scenes::all()) {
        for (engine::SceneObject* root : scene->roots()) {
            // A root that is not active is passed over with everything below it.
            if (!root->active()) continue;
            if (const auto found = GameObjectHardFind(*root, str)) return found;
        }
    }
    return nullptr;
}

// Depth first, and item itself counts as a match. index skips the first children of item only; it
// is not passed down, so deeper levels use the default.
engine::Ref<engine::SceneObject> GameObjectHardFind(engine::SceneObject& item, std::string_view str,
                                                    std::size_t index) {
    if (item.name() == str) return &item;
    for (const auto& children = item.live_children(); index < children.size(); ++index) {
        if (const auto found = GameObjectHardFind(*children[index], str)) return found;
    }
    return nullptr;
}

glm::vec3 main_camera_pos() {
    const engine::Camera* camera = engine::Camera::main();
    // Without a main camera the origin is given, which callers can't tell from a camera that
    // stands there.
    return camera ? camera->object().position() : glm::vec3(0);
}

}  // namespace KwCommons
