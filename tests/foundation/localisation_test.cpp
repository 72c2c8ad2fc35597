/*
 * Checks the translated texts and the fonts that come with them. The first test compares the
 * game's own language tables with each other; others switch to the small content set
 * "localisation" through OtherContent, load a language and look at what KwL and the labels give
 * back. Loading a language changes the state that later lookups read, so the order of the switches
 * within a test matters.
 */
#include <gmock/gmock.h>

#include <nlohmann/json.hpp>
#include <set>

#include "engine/gui/text/label.h"
#include "engine/resources/resources.h"
#include "foundation/text/custom_font_settings.h"
#include "foundation/text/kwl.h"
#include "foundation/text/local_numbers.h"
#include "game/game_settings.h"
#include "gui/gui_elements.h"
#include "gui/localized_label.h"
#include "screens/menus/options_menu_gui.h"
#include "support/save_folder.h"
#include "support/test_game.h"

using testing::IsEmpty;

namespace {

// The places for values in a text, and the signs that stand for pictures.
std::multiset<std::string> Places(const std::string& text) {
    // A multiset, so repeated places count while their order doesn't: a translation may put %2
    // before %1, but may not drop one of two %1.
    std::multiset<std::string> places;
    for (std::size_t at = 0; (at = text.find('%', at)) != std::string::npos; ++at) {
        // The check of the length keeps a percent sign at the end from being read past, and a
        // percent sign without a digit is plain text.
        if (at + 1 < text.size() && std::isdigit(text[at + 1])) places.insert(text.substr(at, 2));
    }
    return places;
}

}  // namespace

TEST(Localisation, AllTablesSayTheSame) {
    std::map<std::string, std::map<std::string, std::string>> tables;
    for (const engine::ContentFile& file : engine::Resources::Files("Locales"))
        nlohmann::json::parse(file.ReadText())["texts"].get_to(tables[file.name]);
    // Has to come before the lookup of the English table, which would add an empty entry if there
    // were none.
    EXPECT_EQ(tables.size(), OptionsMenuGUI::Languages().size()) << "the player can't choose each of them";
    const auto& english = tables["lng_en"];
    EXPECT_FALSE(english.empty());
    for (const auto& [name, table] : tables) {
        SCOPED_TRACE(name);
        std::vector<std::string> wrong;
        for (const auto& [id, text] : english) {
            const auto found = table.find(id);
            // Ids are gathered instead of failing one by one, so a single run names all that a
            // table lacks or has with other places.
            if (found == table.end() || Places(found->second) != Places(text)) wrong.push_back(id);
        }
        EXPECT_THAT(wrong, IsEmpty());
        // The loop goes through the English ids only; comparing the sizes finds ids that exist
        // only in the translation.
        EXPECT_EQ(table.size(), english.size());
    }
}

TEST(Localisation, TextsComeByIdAndAlias) {
    TestGame game;
    // Before a language is loaded, the id itself is the answer.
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
    // The first value brings along a place of its own, "%2", which the second value then fills.
    EXPECT_EQ(KwL::L("first", "x%2", 0.5f), "x0.5");
    EXPECT_EQ(KwL::L_colored("first", "3", "ff0000"), "[ff0000]3[-]");

    KwL::LoadLanguageResource("de");
    EXPECT_EQ(KwL::L("goal"), "erreicht");
    // Not an id, so it serves as the text. A point between digits becomes a comma, the one after
    // the first value stays.
    EXPECT_EQ(KwL::L("%1. %2", 0.5f, "(cross)10.25"), "0,5. (cross)10,25");
    // Only the percent sign after "30" gets a no-break space: "%2" is a place, and "v." isn't a
    // number.
    EXPECT_EQ(LocalNumbers("1. +10-30%, 5%2, v.%"), "1. +10-30\u00A0%, 5%2, v.%");
    KwL::LoadLanguageResource("pl");
    // Falls back to English for the text and the current language, while the log still names "pl".
    EXPECT_EQ(KwL::L("goal"), "reached");
    EXPECT_EQ(KwL::GetCurLng(), "en");
    EXPECT_TRUE(game.Logged("LoadLanguageResource(\"pl\"), 4 lines loaded"));
}

TEST(Localisation, DevicesNameTheirLanguageInManyWays) {
    const std::pair<const char*, const char*> names[] = {{"de_DE", "de"}, {"pt_BR", "pt-br"}, {"ru-RU", "ru"},
                                                         {"uk", "ru"},    {"es-MX", "es"},    {"EN", "en"}};
    // The region is dropped except for Brazil, and upper case or the kind of separator doesn't
    // matter.
    for (const auto& [name, code] : names) EXPECT_EQ(KwL::GetLocaleCode(name), code) << name;
    EXPECT_EQ(KwL::GetLocaleNameByCode("ru"), "Русский");
    EXPECT_EQ(KwL::GetLocaleNameByCode("xx"), "?");
}

TEST(Localisation, LabelsTakeTheFontOfTheLanguageAndGetTheirOwnBack) {
    const OtherContent content("localisation");
    TestGame game;
    game.ExpectError("broken");  // the English table is
    game.ExpectError("strings");
    game.ExpectError("lead in a circle");
    engine::SceneObject& window = engine::SceneObject::Create("window");
    // Labels in a window that is switched off have to get their font as well.
    window.SetActive(false);
    const auto make = [&](const char* name) -> engine::Label& {
        auto& label = engine::SceneObject::Create(name, &window).AddComponent<engine::Label>();
        label.SetFontSize(20);
        label.SetSpacing({1, 5});
        return label;
    };
    engine::Label& label = make("label");
    auto& settings = label.object().AddComponent<CustomFontSettings>();
    // Applied with the special font only. The anchor of 7.9 arrives as 7, since its absolute part
    // is whole.
    settings.pars = {{CustomFontParameter::Color, {1, 0, 0, 1}}, {CustomFontParameter::TopAnchor, {}, 7.9f}};
    engine::Label& fixed = make("fixed");
    fixed.object().AddComponent<StaticFontLabel>();

    const auto switch_to = [&](const char* language) {
        KwL::LoadLanguageResource(language);
        KwL::EnsureChildLabelsHasCorrectFont(&window, true);
    };
    switch_to("en");
    EXPECT_EQ(label.font_size(), 20);
    switch_to("ko");
    EXPECT_EQ(label.font_size(), 13);
    EXPECT_EQ(label.spacing(), glm::vec2(1, 1));
    EXPECT_TRUE(label.font());
    EXPECT_EQ(label.color().g, 0);
    EXPECT_EQ(label.top_anchor().absolute, 7);
    EXPECT_EQ(fixed.font_size(), 20);

    // The Japanese font is missing here: the label keeps the one it has.
    game.ExpectError("Couldn't load a custom font: gui_fonts/ch_jp_12");
    switch_to("ja");
    EXPECT_TRUE(label.font());
    // The label's own size, spacing, colour and anchor have to survive two special fonts in a row.
    switch_to("en");
    EXPECT_EQ(label.font_size(), 20);
    EXPECT_EQ(label.spacing(), glm::vec2(1, 5));
    EXPECT_FALSE(label.font());
    EXPECT_EQ(label.color().g, 1);
    EXPECT_EQ(label.top_anchor().absolute, 0);
}

TEST(Localisation, WindowsFollowThePlayersLanguage) {
    // Declared first and therefore destroyed last, after the game that may still use it.
    const SaveFolder folder;
    const OtherContent content("localisation");
    TestGame game;
    engine::SceneObject& windows = engine::SceneObject::Create("windows");
    windows.AddComponent<GUIElements>();
    const auto make = [&](const char* text) -> engine::Label& {
        auto& label = engine::SceneObject::Create(text, &windows).AddComponent<engine::Label>();
        label.SetText(text);
        return label;
    };
    engine::Label& label = make("goal");
    label.object().AddComponent<LocalizedLabel>().prefix = "> ";
    // Has no LocalizedLabel: its font follows the language, its text never changes.
    const engine::Label& name = make("Gerry");

    const auto choose = [&](const char* language) {
        GameSettings::me().language = language;
        GameSettings::me().ApplyLanguageChange();
    };
    choose("de");
    EXPECT_EQ(label.text(), "> erreicht");
    EXPECT_FALSE(label.font());
    choose("ko");
    EXPECT_EQ(label.text(), "> goal");  // has no text there
    EXPECT_TRUE(label.font());
    EXPECT_TRUE(name.font());
    choose("de");
    // Possible only if the label looks up its id afresh; the text shown before was "> goal".
    EXPECT_EQ(label.text(), "> erreicht");
    EXPECT_FALSE(name.font());
    EXPECT_EQ(name.text(), "Gerry");
}
