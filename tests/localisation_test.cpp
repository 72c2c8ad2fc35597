#include <gmock/gmock.h>

#include <nlohmann/json.hpp>
#include <set>

#include "engine/resources/resources.h"
#include "foundation/kwl.h"
#include "test_game.h"

using testing::IsEmpty;

namespace {

// The content of a fixture in place of the game's.
struct OtherContent {
    explicit OtherContent(const std::string& name) { engine::Resources::SetRoot(FIXTURES + name); }
    ~OtherContent() { engine::Resources::SetRoot({}); }
};

// The places for values in a text, and the signs that stand for pictures.
std::multiset<std::string> Places(const std::string& text) {
    std::multiset<std::string> places;
    for (std::size_t at = 0; (at = text.find('%', at)) != std::string::npos; ++at) {
        if (at + 1 < text.size() && std::isdigit(text[at + 1])) places.insert(text.substr(at, 2));
    }
    return places;
}

}  // namespace

TEST(Localisation, AllTablesSayTheSame) {
    const auto read = [](const char* code) {
        for (const engine::ContentFile& file : engine::Resources::Files("Locales")) {
            if (file.name == std::string("lng_") + code) {
                return nlohmann::json::parse(file.Read())["texts"].get<std::map<std::string, std::string>>();
            }
        }
        return std::map<std::string, std::string>();
    };
    const auto english = read("en");
    EXPECT_FALSE(english.empty());
    for (const char* code : {"de", "fr", "es", "ru"}) {
        SCOPED_TRACE(code);
        const auto table = read(code);
        std::vector<std::string> wrong;
        for (const auto& [id, text] : english) {
            const auto found = table.find(id);
            if (found == table.end() || Places(found->second) != Places(text)) wrong.push_back(id);
        }
        EXPECT_THAT(wrong, IsEmpty());
        EXPECT_EQ(table.size(), english.size());
    }
}

TEST(Localisation, TextsComeByIdAndAlias) {
    TestGame game;
    EXPECT_EQ(KwL::L("goal"), "goal");
    EXPECT_FALSE(KwL::IsEastern());

    const OtherContent content("localisation");
    for (const char* error : {"broken", "strings", "into, x, y lead in a circle"}) game.ExpectError(error);
    KwL::LoadLanguageResource("en");
    const std::pair<const char*, const char*> texts[] = {
        {"goal", "reached"}, {"a", "reached"}, {"lost", "nowhere"},    {"unknown’s", "unknown's"},
        {"x", "x"},          {"into", "into"}, {"plain", "It's\nlate"}};
    for (const auto& [id, text] : texts) EXPECT_EQ(KwL::L(id), text) << id;

    EXPECT_EQ(KwL::L("twice", 5), "5 and 5");
    EXPECT_EQ(KwL::L("first", "x%2", 0.5f), "x0.5");
    EXPECT_EQ(KwL::L_colored("first", "3", "ff0000"), "[ff0000]3[-]");

    KwL::LoadLanguageResource("de");
    EXPECT_EQ(KwL::L("goal"), "erreicht");
    KwL::LoadLanguageResource("ja");
    EXPECT_EQ(KwL::L("goal"), "reached");
    EXPECT_EQ(KwL::GetCurLng(), "en");
    EXPECT_TRUE(game.Logged("LoadLanguageResource(\"ja\"), 4 lines loaded"));
}

TEST(Localisation, DevicesNameTheirLanguageInManyWays) {
    const std::pair<const char*, const char*> names[] = {{"de_DE", "de"}, {"pt_BR", "pt-br"}, {"ru-RU", "ru"},
                                                         {"uk", "ru"},    {"es-MX", "es"},    {"EN", "en"}};
    for (const auto& [name, code] : names) EXPECT_EQ(KwL::GetLocaleCode(name), code) << name;
    EXPECT_EQ(KwL::GetLocaleNameByCode("ru"), "Русский");
    EXPECT_EQ(KwL::GetLocaleNameByCode("xx"), "?");
}
