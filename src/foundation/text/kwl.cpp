/*
 * Loads the table of texts of one language, looks texts up in it and gives labels the font that
 * the language needs. The table loaded last is shared by all of this: lookups read it, and its
 * code decides on the font. So a language is loaded first, and labels are gone over again after
 * each change of it. How a label looked before can be remembered under the id of its object, which
 * lets it return to its own font later.
 */
#include "foundation/text/kwl.h"

#include <algorithm>
#include <nlohmann/json.hpp>
#include <unordered_map>

#include "engine/app/system.h"
#include "engine/core/json_reader.h"
#include "engine/core/per_run.h"
#include "engine/gui/text/bitmap_font.h"
#include "engine/gui/text/label.h"
#include "engine/resources/resources.h"
#include "foundation/extention_tools.h"
#include "foundation/lists.h"
#include "foundation/text/custom_font_settings.h"
#include "foundation/text/local_numbers.h"

namespace {

// The texts of one language, from content/Locales. An alias stands for another id.
class LanguageTable : public engine::Asset {
public:
    std::string code;
    std::unordered_map<std::string, std::string> texts;
    std::unordered_map<std::string, std::string> aliases;

    // Wrong parts and entries are reported and left out, while the rest of the file still counts.
    void Read(engine::JsonReader& reader, const engine::JsonReader::Json& file) {
        for (const auto& [part, entries] : file.items()) {
            if (part != "texts" && part != "aliases") {
                reader.Report(part, "a table has only \"texts\" and \"aliases\"");
                continue;
            }
            for (const auto& [id, text] : entries.items()) {
                if (text.is_string()) {
                    (part == "texts" ? texts : aliases)[id] = text.get<std::string>();
                } else {
                    reader.Report(engine::Join(part, "/", id), "a text is needed");
                }
            }
        }
        CutLoops(reader);
    }

private:
    // Aliases that end in a circle would be followed for ever.
    void CutLoops(engine::JsonReader& reader) {
        std::vector<std::string> endless;
        for (const auto& [id, target] : aliases) {
            auto next = aliases.find(target);
            // A chain without a circle meets each alias at most once, so one that is still on an
            // alias after as many steps as there are aliases never ends. With a to b and b to a,
            // both are found after 2 steps. An alias that merely leads into a circle is found as
            // well.
            for (std::size_t steps = 0; next != aliases.end() && steps < aliases.size(); ++steps) {
                next = aliases.find(next->second);
            }
            // Only collected here: erasing at once would disturb the loop over the map and cut
            // chains that are still to be tested.
            if (next != aliases.end()) endless.push_back(id);
        }
        if (endless.empty()) return;
        // The map has no fixed order; sorted, the message names the ids in a steady one.
        std::sort(endless.begin(), endless.end());
        reader.Report("aliases", ExtentionTools::JoinToString(endless, ", ") + " lead in a circle");
        for (const std::string& id : endless) aliases.erase(id);
    }
};

Shared<engine::Asset> ReadLanguage(const engine::ContentFile& file, const engine::RecordType*) {
    engine::JsonReader reader(file.path);
    engine::JsonReader::Json json;
    const std::vector<std::uint8_t> bytes = file.Read();
    if (!reader.Parse({reinterpret_cast<const char*>(bytes.data()), bytes.size()}, json)) return nullptr;
    auto table = Shared<LanguageTable>::Make();
    // Cuts at the first underscore, so that a code may hold another one: "lng_zh_cn" gives
    // "zh_cn".
    table->code = file.name.substr(file.name.find('_') + 1);
    table->Read(reader, json);
    return table;
}

const engine::AssetKind languages(typeid(LanguageTable), "Locales", ".json", ReadLanguage);

engine::PerRun<Shared<LanguageTable>> cur_lng;

}  // namespace

void KwL::LoadLanguageResource(const std::string& code) {
    cur_lng = engine::Resources::Load<LanguageTable>("lng_" + code);
    // A missing table is replaced by the English one. The test on the code ends this when English
    // is missing too; then no table is set, and L answers the ids themselves.
    if (!*cur_lng && code != "en") LoadLanguageResource("en");
    LogInfo("LoadLanguageResource(\"", code, "\"), ", *cur_lng ? (*cur_lng)->texts.size() : 0,
            " lines loaded");
}

void KwL::LoadLangugage() { LoadLanguageResource(GetLocaleCode(engine::System::language())); }

// Needs a loaded table. Replaces a text that has the same id, but an alias with that id still goes
// first in L.
void KwL::AddLngString(const std::string& id, const std::string& txt) { (*cur_lng)->texts[id] = txt; }

// Russian and Ukrainian names both give "ru"; of others the first two letters count, so "de-DE"
// gives "de", and "pt-PT" gives "pt-br".
std::string KwL::GetLocaleCode(std::string_view device_language) {
    std::string name = engine::ToLower(device_language);
    for (const char* russian : {"ru-ru", "ru", "russian", "ru_ru", "uk_ua", "ukranian", "uk-ua", "uk"}) {
        if (name == russian) return "ru";
    }
    // The smaller length is taken because resize would fill up a shorter name with null
    // characters.
    name.resize(std::min<std::size_t>(name.size(), 2));
    return name == "pt" ? "pt-br" : name;
}

std::string KwL::GetCurrentLocaleCode() {
    const std::string code = GetLocaleCode(engine::System::language());
    if (std::ranges::find(LANGUAGES, code, &Language::code) != LANGUAGES.end()) return code;
    LogWarning("Language '", code, "' not found. Loading EN...");
    return "en";
}

std::string KwL::GetLocaleNameByCode(std::string_view locale_code) {
    const auto language = std::ranges::find(LANGUAGES, locale_code, &Language::code);
    return std::string(language == LANGUAGES.end() ? "?" : language->name);
}

std::string KwL::GetCurLng() { return *cur_lng ? (*cur_lng)->code : std::string(); }

bool KwL::IsEastern() {
    const std::string language = GetCurLng();
    return language == "ja" || language == "zh_cn" || language == "ko";
}

// Before a language is loaded the English table is asked. Without that one too, each id counts as
// present.
bool KwL::Has(const std::string& id) {
    const auto table = *cur_lng ? *cur_lng : engine::Resources::Load<LanguageTable>("lng_en");
    return !table || table->texts.contains(id) || table->aliases.contains(id);
}

std::string KwL::L(std::string_view id) {
    std::string text(id);
    if (*cur_lng) {
        const LanguageTable& table = **cur_lng;
        // Ends because CutLoops took out the aliases that lead in circles. Aliases are followed
        // before texts are looked up, so an alias wins over a text with the same id.
        for (auto alias = table.aliases.find(text); alias != table.aliases.end();) {
            text = alias->second;
            alias = table.aliases.find(text);
        }
        // An id without a text stays as it is, or as the last alias named it, and goes through the
        // replacements below.
        if (const auto found = table.texts.find(text); found != table.texts.end()) text = found->second;
    }
    engine::ReplaceAll(text, "&#xA;", "\n");
    engine::ReplaceAll(text, "’", "'");
    return text;
}

// Only the value is wrapped, not the text around it: 5 in ff0000 goes in as "[ff0000]5[-]".
std::string KwL::L_colored(std::string_view id, std::string_view value, std::string_view colour) {
    return L(id, engine::Join("[", colour, "]", value, "[-]"));
}

std::string KwL::Fill(std::string text, std::initializer_list<std::string> values) {
    char place[] = "%1";
    for (const std::string& value : values) {
        engine::ReplaceAll(text, place, LocalNumbers(value));
        // Turns "%1" into "%2" and so on. The number is a single character, so this serves nine
        // values at most.
        ++place[1];
    }
    return text;
}

namespace {

// How a label looks without a custom font.
struct LabelCacheData {
    bool font_can_be_changed;
    Shared<engine::BitmapFont> orig_bitmap_font;
    glm::vec2 orig_spacing;
    engine::LabelOverflow orig_overflow_method;
    int orig_font_size;
    // Null while the label has its own look, otherwise an entry of the static table in
    // CustomFontOf, which stays in place, so that addresses can be compared.
    const KwL::CustomFont* current_font_settings = nullptr;

    explicit LabelCacheData(const engine::Label& label)
        : font_can_be_changed(!label.object().GetComponent<StaticFontLabel>()),
          orig_bitmap_font(label.font()),
          orig_spacing(label.spacing()),
          orig_overflow_method(label.overflow()),
          orig_font_size(label.font_size()) {}
};

// By the ids of the labels' objects.
engine::PerRun<std::unordered_map<std::int64_t, LabelCacheData>> labels_cache;

const KwL::CustomFont* CustomFontOf(std::string_view language) {
    static constexpr std::pair<std::string_view, KwL::CustomFont> fonts[] = {
        {"ja", {"gui_fonts/ch_jp_12", 12, 2}},
        {"zh_cn", {"gui_fonts/ch_jp_12", 12, 2}},
        {"ko", {"gui_fonts/korean", 13, 1}},
    };
    for (const auto& [code, font] : fonts) {
        if (code == language) return &font;
    }
    return nullptr;
}

void ApplyFont(engine::Label& label, LabelCacheData& data) {
    const KwL::CustomFont* font = CustomFontOf(KwL::GetCurLng());
    // Nothing is done when the font is the one set last. Japanese and Chinese have entries of
    // their own, so a change between them sets the font again although the file is the same.
    if (!data.font_can_be_changed || font == data.current_font_settings) return;
    data.current_font_settings = font;
    const Ref<CustomFontSettings> settings = label.object().GetComponent<CustomFontSettings>();
    if (!font) {
        label.SetFont(data.orig_bitmap_font);
        label.SetSpacing(data.orig_spacing);
        label.SetOverflow(data.orig_overflow_method);
        label.SetFontSize(data.orig_font_size);
        if (settings) settings->Restore();
        return;
    }
    label.SetFontSize(font->size);
    const auto loaded = engine::Resources::Load<engine::BitmapFont>(font->filename);
    if (!loaded) {
        LogError("Couldn't load a custom font: ", font->filename);
        return;
    }
    label.SetFont(loaded);
    // The font decides on the vertical spacing only; the horizontal one stays the label's.
    label.SetSpacing({label.spacing().x, font->spacing_y});
    if (settings) settings->Apply();
}

}  // namespace

// A label that isn't remembered has its present look taken for the original one at each call. It
// therefore can't get its own font back after a custom one, so do_cache is needed for labels that
// outlive a change of language.
void KwL::EnsureLabelHasCorrectFont(Ref<engine::Label> label, bool do_cache) {
    if (!label) return;
    const auto known = labels_cache->find(label->object().id());
    if (known != labels_cache->end()) return ApplyFont(*label, known->second);
    // Has to be read before ApplyFont changes the label.
    LabelCacheData data(*label);
    ApplyFont(*label, data);
    // Stored after ApplyFont, so that the entry also holds which font was set.
    if (do_cache) labels_cache->emplace(label->object().id(), std::move(data));
}

void KwL::EnsureChildLabelsHasCorrectFont(Ref<engine::SceneObject> object, bool do_cache) {
    for (engine::Label* label : object->GetComponentsInChildren<engine::Label>(engine::Among::All)) {
        EnsureLabelHasCorrectFont(label, do_cache);
    }
}

void KwL::ApplyCustomFontSettings(Ref<engine::SceneObject> object) {
    const bool custom = CustomFontOf(GetCurLng());
    for (auto* settings : object->GetComponentsInChildren<CustomFontSettings>(engine::Among::All)) {
        // Settings beside a label are handled by ApplyFont together with its font; here only those
        // on objects without one are left.
        if (settings->object().GetComponent<engine::Label>()) continue;
        if (custom) {
            settings->Apply();
        } else {
            settings->Restore();
        }
    }
}
