/*
 * Turns a JSON document of news into a list of entries and draws one such entry on a widget.
 * ReadAll hands each key and its value to ReadEntry, which fills a NewsItemData and, on the way,
 * notes the link and the highest version number in the static fields of NewsGUI. Draw then takes
 * one finished entry and shows either its upcoming or its released half.
 */
#include "screens/menus/news_gui.h"

#include <cstdio>
#include <nlohmann/json.hpp>

#include "engine/core/json_reader.h"
#include "engine/core/read_number.h"
#include "gui/tables.h"
#include "gui/widgets.h"

using Json = engine::JsonReader::Json;
namespace chrono = std::chrono;

TYPE(NewsItemGUI, engine::Component);
TYPE(NewsGUI, engine::Component);

engine::PerRun<std::string> NewsGUI::update_url;
engine::PerRun<float> NewsGUI::last_ver;

namespace {

// "24.12.2026"
chrono::year_month_day ReadDate(const std::string& text) {
    unsigned day = 0, month = 0;
    int year = 0;
    const bool read = std::sscanf(text.c_str(), "%2u.%2u.%4d", &day, &month, &year) == 3;
    // Three numbers are not enough: "31.02.2026" reads well, but ok() is false for it, and the
    // throw makes ReadAll leave that entry out.
    const chrono::year_month_day date{chrono::year(year), chrono::month(month), chrono::day(day)};
    if (!read || !date.ok()) throw std::runtime_error("this is no date: " + text);
    return date;
}

// "24 Dec 2026"
std::string WriteDate(chrono::year_month_day date) {
    constexpr std::string_view MONTHS = "JanFebMarAprMayJunJulAugSepOctNovDec";
    // Three letters stand for each month, so December begins at (12 - 1) * 3 = 33.
    return engine::Join(engine::FormatNumber(unsigned(date.day()), "00"), " ",
                        MONTHS.substr((unsigned(date.month()) - 1) * 3, 3), " ", int(date.year()));
}

NewsItemData ReadEntry(const std::string& key, const Json& value) {
    NewsItemData entry;
    // The key "info" carries the link and no news. Its entry still goes into the list, but marked
    // as not visible.
    if (key == "info") {
        NewsGUI::update_url = value.at("url").get<std::string>();
        entry.visible = false;
        return entry;
    }
    entry.is_upcoming = key == "upcoming";
    entry.visible = value.value("visible", true);
    entry.version = entry.is_upcoming ? value.at("version").get<std::string>() : key;
    if (entry.is_upcoming) entry.progress = value.at("progress").get<int>();
    entry.date = ReadDate(value.at("date").get<std::string>());
    for (const Json& line : value.at("items")) entry.items += line.get<std::string>() + "\n";
    engine::ReplaceAll(entry.items, "(!)", "[ff0000][!][-]");
    engine::ReplaceAll(entry.items, "(+)", "[ffff00][+][-]");

    // A released entry has its version as the key, so "1.2" after "1.1" raises last_ver to 1.2.
    // Hidden entries don't count.
    const float number = engine::ReadNumber<float>(key).value_or(0);
    if (entry.visible) NewsGUI::last_ver = std::max(*NewsGUI::last_ver, number);
    return entry;
}

}  // namespace

std::vector<NewsItemData> NewsItemData::ReadAll(const std::string& document) {
    std::vector<NewsItemData> entries;
    engine::JsonReader reader("news");
    Json all;
    if (!reader.Parse(document, all)) return entries;
    for (const auto& [key, value] : all.items()) {
        try {
            entries.push_back(ReadEntry(key, value));
        } catch (const std::exception& problem) {
            // A missing field or a bad date costs just this entry; it is reported under its key
            // and the loop goes on.
            reader.Report(key, problem.what());
        }
    }
    return entries;
}

void NewsItemGUI::Draw(const NewsItemData& data) {
    ExtentionTools::SetActive(upcoming_go, data.is_upcoming);
    ExtentionTools::SetActive(version_go, !data.is_upcoming);
    if (data.is_upcoming) {
        // Rounded down to whole days: 30 hours before the date give 1. The max below keeps the
        // text at 1 day when less is left or the date has passed.
        const auto left = chrono::floor<chrono::days>(
            chrono::sys_days(data.date) - chrono::floor<chrono::seconds>(chrono::system_clock::now()));
        version_upcoming->SetText(data.version);
        upcoming_progress->SetFill(static_cast<float>(data.progress) / 100);
        eta->SetText(engine::Join("ETA: ", std::max<long>(left.count(), 1), " d"));
    } else {
        version->SetText(data.version);
        release_date->SetText(WriteDate(data.date));
    }
    items->SetText(data.items);
    RepositionTableOn(object());
    engine::GuiRect::UpdateAnchorsBelow(object());
}

void NewsGUI::Hide() { object().SetActive(false); }
