/*
 * Prepares texts for display and answers questions about the language. L puts line feeds and plain
 * apostrophes into a text, Fill sets values into its numbered places, and L_colored wraps a value
 * in colour markup before handing it on with the id.
 */
#include "foundation/kwl.h"

void KwL::LoadLanguageResource(const std::string&) { PENDING("the tables of texts"); }

std::string KwL::GetCurrentLocaleCode() {
    PENDING("the language of the device");
    return "en";
}

std::string KwL::GetLocaleNameByCode(std::string_view locale_code) {
    for (std::size_t i = 0; i < AVAILABLE_LOCALES.size(); ++i) {
        // The two lists belong together by index, so a new locale needs its entry at the same
        // place in both.
        if (AVAILABLE_LOCALES[i] == locale_code) return std::string(AVAILABLE_LOCALE_NAMES[i]);
    }
    return "?";
}

std::string KwL::GetCurLng() {
    PENDING("the tables of texts");
    return "en";
}

bool KwL::IsEastern() {
    const std::string language = GetCurLng();
    return language == "ja" || language == "zh_cn" || language == "ko";
}

std::string KwL::L(std::string_view id) {
    std::string text(id);
    engine::ReplaceAll(text, "&#xA;", "\n");
    engine::ReplaceAll(text, "’", "'");
    return text;
}

std::string KwL::L_colored(std::string_view id, std::string_view value, std::string_view colour) {
    return L(id, engine::Join("[", colour, "]", value, "[-]"));
}

std::string KwL::Fill(std::string text, std::initializer_list<std::string> values) {
    char place[] = "%1";
    for (const std::string& value : values) {
        engine::ReplaceAll(text, place, value);
        // Steps the digit from "%1" to "%2" and so on, which carries nine values at most. "%1 of
        // %2" with 3 and 5 becomes "3 of 5".
        ++place[1];
    }
    return text;
}

void KwL::EnsureLabelHasCorrectFont(Ref<engine::Label>, bool) { PENDING("fonts for each language"); }

void KwL::EnsureChildLabelsHasCorrectFont(Ref<engine::SceneObject>, bool) {
    PENDING("fonts for each language");
}

void KwL::ApplyCustomFontSettings(Ref<engine::SceneObject>) { PENDING("fonts for each language"); }
