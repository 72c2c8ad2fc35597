// Items as text. The contents stand in a text of their own: a list in which each entry is a complete item
// between quotes, whose own quotes are left as they are.

#include <optional>

#include "data/item.h"
#include "engine/core/json.h"
#include "expressions/language/spelling.h"

namespace {

constexpr int DEEPEST = 4;  // the item that is written first lies at 0
constexpr std::size_t MOST_ENTRIES = 10'000;
constexpr int MOST_UNITS = 1'000'000'000;

// Takes the object at the start of the text out of it; empty when there is none that ends.
std::string_view TakeObject(std::string_view& text) {
    int open = 0;
    bool quoted = false;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const char c = text[i];
        if (quoted) {
            if (c == '\\') ++i;
            if (c == '"') quoted = false;
        } else if (c == '"') {
            quoted = true;
        } else if (c == '{') {
            ++open;
        } else if (c == '}' && --open == 0) {
            const std::string_view object = text.substr(0, i + 1);
            text.remove_prefix(i + 1);
            return object;
        }
        if (open == 0) break;
    }
    return {};
}

// The entries of a contents text, or none when it is no such text.
std::optional<std::vector<std::string_view>> Split(std::string_view text) {
    std::vector<std::string_view> entries;
    if (!TakeSign(text, "[")) return std::nullopt;
    do {
        if (!TakeSign(text, "\"")) return std::nullopt;
        entries.push_back(TakeObject(text));
        if (entries.back().empty() || !TakeSign(text, "\"") || entries.size() > MOST_ENTRIES)
            return std::nullopt;
    } while (TakeSign(text, ","));
    return text == "]" ? std::optional(entries) : std::nullopt;
}

// How deep the item that is being read lies in others.
thread_local int reading_depth = 0;

}  // namespace

std::string Item::ToJSON(int ser_depth) const {
    _serialize_depth = ser_depth;
    std::string text = engine::ToJson(*this);
    _serialize_depth = 0;
    _serialized_data.clear();
    return text;
}

void Item::OnSmartPostDeserialize() {
    _serialize_depth = 0;
    // A damaged save can leave holes.
    std::erase(inventory.entries(), nullptr);
    std::erase(secondary_inventory.entries(), nullptr);
}

void Item::OnBeforeSerialize() {
    _serialized_data.clear();
    if (inventory.empty() || _serialize_depth >= DEEPEST) return;
    for (const ItemPtr& item : inventory) {
        _serialized_data +=
            engine::Join(_serialized_data.empty() ? "[\"" : ",\"", item->ToJSON(_serialize_depth + 1), "\"");
    }
    _serialized_data += ']';
}

void Item::OnAfterDeserialize() {
    const std::string contents = std::exchange(_serialized_data, {});
    _serialize_depth = 0;
    _definition_set = false;
    inventory.entries() = std::exchange(holds_, {});
    if (contents.empty() || contents == "[]") return;
    const auto entries = Split(contents);
    if (!entries || reading_depth >= DEEPEST) {
        return LogError("The contents of the item \"", id, "\" can't be read and are left out.");
    }
    ++reading_depth;
    for (const std::string_view entry : *entries) {
        const auto item = ItemPtr::Make();
        const bool sane = engine::FromJson(entry, *item, "an item") && item->value <= MOST_UNITS;
        if (sane) {
            inventory.push_back(item);
        } else {
            LogError("A thing in the item \"", id, "\" can't be read and is left out.");
        }
    }
    --reading_depth;
}
