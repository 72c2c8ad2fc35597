#pragma once

#include <array>
#include <initializer_list>
#include <string>
#include <string_view>

#include "engine/core/text.h"
#include "foundation/text/engine_words.h"

namespace engine {
class Label;
class SceneObject;
}  // namespace engine

// The texts of the game in the player's language. Code names a text by its id, `KwL::L("player_died")`; one
// table for each language holds them. Labels get the font that can write the language.
class KwL {
public:
    struct Language {
        std::string_view code, name;
    };
    // In the order in which the player chooses.
    static constexpr std::array<Language, 11> LANGUAGES{{{"en", "English"},
                                                         {"de", "Deutsch"},
                                                         {"fr", "Français"},
                                                         {"pt-br", "Português do Brasil"},
                                                         {"es", "Español"},
                                                         {"ru", "Русский"},
                                                         {"it", "Italiano"},
                                                         {"pl", "Polski"},
                                                         {"ja", "Japanese"},
                                                         {"zh_cn", "Chinese"},
                                                         {"ko", "Korean"}}};

    // The font of a language that the usual one can't write.
    struct CustomFont {
        std::string_view filename;
        int size;
        int spacing_y;
    };

    // Makes a language the current one; English when it has no table. Labels follow when their windows are
    // told.
    static void LoadLanguageResource(const std::string& code);
    // Loads the language of the device.
    static void LoadLangugage();
    // Gives the current language one more text, or another one for this id.
    static void AddLngString(const std::string& id, const std::string& txt);
    // The code of a language that a device names in its own way, "pt_BR" or "ru-RU".
    static std::string GetLocaleCode(std::string_view device_language);
    // The language of the device, as one of LANGUAGES.
    static std::string GetCurrentLocaleCode();
    // "?" for an unknown code.
    static std::string GetLocaleNameByCode(std::string_view locale_code);
    static std::string GetCurLng();
    // Whether it is written without spaces, so that lines may break anywhere.
    static bool IsEastern();

    // The text of an id, or the id itself when there is none. "%1" to "%9" in it become the values.
    static std::string L(std::string_view id);
    // Whether there is a text of this id; before a language is chosen, in English.
    static bool Has(const std::string& id);
    template <class... Values>
    static std::string L(std::string_view id, const Values&... values) {
        static_assert(sizeof...(Values) <= 9, "a text has nine places for values");
        return Fill(L(id), {engine::Join(values)...});
    }
    // The same with the value in a colour, "ff0000".
    static std::string L_colored(std::string_view id, std::string_view value, std::string_view colour);

    // Gives a label the font of the language. Long-lived labels are remembered, so that they get back their
    // own look.
    static void EnsureLabelHasCorrectFont(Ref<engine::Label> label, bool do_cache);
    static void EnsureChildLabelsHasCorrectFont(Ref<engine::SceneObject> object, bool do_cache);
    static void ApplyCustomFontSettings(Ref<engine::SceneObject> object);

private:
    // Each value goes into the result of the one before.
    static std::string Fill(std::string text, std::initializer_list<std::string> values);
};
