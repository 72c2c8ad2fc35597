/*
 * Turns the id and type of an unlock into the name, picture and description that the tech tree
 * shows, and into the lines of its tooltip. LookOf picks text ids and an icon from the
 * definitions, and GetData translates them once and keeps the result until ResetLanguageCache.
 * GetTooltip starts from that cached name and, for a recipe, goes back to its definition to add
 * what a sermon asks and gives and what the first real product is like.
 */
#include "crafting/tech_unlock.h"

#include <algorithm>

#include "crafting/object_craft_definition.h"
#include "data/definitions/descriptions.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/item_definition.h"
#include "data/definitions/object_group_definition.h"
#include "data/definitions/perk_definition.h"
#include "data/item.h"
#include "data/trading.h"
#include "foundation/extention_tools.h"
#include "foundation/sprites/easy_sprites_collection.h"
#include "foundation/text/kwl.h"
#include "gui/bubbles/tooltip.h"
#include "gui/localized_label.h"

using engine::Join;
using TextStyle = UITextStyles::TextStyle;

namespace {

// The ids of the texts that name an unlock, and its picture.
struct Look {
    // An empty prefix means that the name is shown alone, without a word and a colon before it.
    std::string prefix;
    std::string name = "unknown";
    std::string icon = {};
};

Look LookOfCraft(const std::string& id) {
    Def<CraftDefinition> craft = GameBalance::me()->GetDataOrNull<CraftDefinition>(id);
    // Ordinary recipes are asked first, so an id with a ':' counts as a building only when no
    // recipe has it. An id without one is not looked for among the buildings at all.
    const bool is_building = !craft && id.find(':') != std::string::npos;
    if (is_building) craft = GameBalance::me()->GetData<ObjectCraftDefinition>(id);
    const char* prefix = is_building ? "blueprint" : "recipe";
    if (!craft) {
        LogError("Craft ", id, " not found!");
        // The prefix is still set, so the name reads as a recipe or blueprint called "unknown",
        // without an icon.
        return {prefix};
    }
    LogInfo("Craft id = ", craft->id, ", icon = ", craft->GetCraftIcon());
    return {craft->IsBodyPartExtractionCraft() ? "extract" : prefix, craft->GetNameNonLocalized(),
            craft->GetCraftIcon()};
}

Look LookOf(const TechUnlock& unlock) {
    using enum TechUnlock::TechUnlockType;
    if (unlock.type == Craft) return LookOfCraft(unlock.id);
    if (unlock.type == Perk) {
        const auto perk = GameBalance::me()->GetData<PerkDefinition>(unlock.id);
        if (perk) return {perk->show ? "perk" : "gathering", unlock.id, perk->GetIcon()};
    } else if (unlock.type == Work) {
        const auto group = GameBalance::me()->GetData<ObjectGroupDefinition>(unlock.id);
        if (group) return {"gathering", unlock.id, group->tech_icon};
    }
    // A Phrase ends up here, and so does a perk or work whose definition isn't found: the name is
    // "unknown", with no prefix and no icon.
    return {};
}

void AddText(Tooltip& tooltip, const std::string& text, TextStyle style) {
    tooltip.AddData(Shared<BubbleWidgetTextData>::Make(text, style, engine::LabelAlignment::Left));
}

// "10-30", or "20" when all are the same; empty when there are none, or all are 0.
std::string RangeText(const std::vector<float>& values, std::string (*write)(float) = engine::ToText) {
    // std::ranges::minmax may not be called on an empty range, so this check has to come first.
    if (values.empty()) return {};
    const auto [least, most] = std::ranges::minmax(values);
    if (least < most) return Join(write(least), '-', write(most));
    return most > 0 ? write(most) : std::string();
}

std::string Whole(float value) { return engine::FormatNumber(value, "0"); }
std::string Money(float value) { return Trading::FormatMoney(value, false, true); }

// Skipping an empty part keeps a separator from standing next to nothing.
void AddPart(std::string& text, const std::string& part, std::string_view separator = "\n") {
    if (!part.empty()) text = ExtentionTools::ConcatWithSeparator(text, part, separator);
}

// One quality that is unknown or not of type Preach is enough to say no. SermonRanges relies on
// this.
bool IsSermon(const ItemPtr& output) {
    return output->is_multiquality() &&
           std::ranges::all_of(output->multiquality_items, [](const std::string& id) {
               const auto variant = GameBalance::me()->GetDataOrNull<ItemDefinition>(id);
               return variant && variant->type == ItemType::Preach;
           });
}

// What the qualities of a sermon ask and give.
struct SermonRanges {
    std::vector<float> needs_quality, money_percent, faith_percent, money, faith;

    explicit SermonRanges(const Item& sermon) {
        for (const std::string& id : sermon.multiquality_items) {
            // The definition is used without a test for null, because IsSermon has already found
            // every one of these ids. Call this only for an item that passed it.
            const auto craft = GameBalance::me()->GetData<ItemDefinition>(id)->linked_craft();
            if (!craft) continue;
            needs_quality.push_back(craft->needs_quality);
            // The factors are shares and the tooltip shows percent: 0.25 becomes 25.
            money_percent.push_back(craft->k_money * 100);
            faith_percent.push_back(craft->k_faith * 100);
            for (const ItemPtr& gift : craft->output) {
                // Money is divided by 100 before it is formatted, so a value of 250 is passed on
                // as 2.5. A quality that gives no money adds no entry, and so doesn't pull the
                // lower end of the range down to 0.
                if (gift->id == "money") money.push_back(static_cast<float>(gift->value) / 100);
                if (gift->id == "faith") faith.push_back(static_cast<float>(gift->value));
            }
        }
    }

    std::string BonusLines() const {
        std::string lines;
        // Factors of 0.1 and 0.3 arrive as 10 and 30 and are written as "+10-30%". When all are 0
        // the range is empty and the line is left out.
        for (const auto& [text, percent] :
             {std::pair{"sermon_money_k", &money_percent}, {"sermon_faith_k", &faith_percent}}) {
            const std::string range = RangeText(*percent, Whole);
            if (!range.empty()) AddPart(lines, KwL::L(text, Join('+', range, '%')));
        }
        // Faith and money share one line. Faith of 3 and 5 gives the word for faith followed by "
        // (x3-5)", and the money comes after a comma.
        std::string income = RangeText(faith);
        if (!income.empty()) income = Join(KwL::L("faith"), " (x", income, ')');
        AddPart(income, RangeText(money, Money), ",");
        AddPart(lines, income);
        return lines;
    }
};

void AddSermon(Tooltip& tooltip, const CraftDefinition& craft) {
    // Only the first sermon among the outputs is described; a recipe without one adds nothing.
    const auto sermon = std::ranges::find_if(craft.output, IsSermon);
    if (sermon == craft.output.end()) return;
    const SermonRanges ranges(**sermon);
    std::string description = RangeText(ranges.needs_quality);
    if (!description.empty()) description = KwL::L("preach_params", "(cross)" + description);
    description += DescriptionOf((*sermon)->id);
    if (!description.empty()) {
        AddText(tooltip, LocalizedLabel::ColorizeTags(description, LocalizedLabel::TextColor::SpeechBubble),
                TextStyle::TinyDescription);
    }
    const std::string bonus = ranges.BonusLines();
    if (bonus.empty()) return;
    AddText(tooltip, KwL::L("preach_params_2"), TextStyle::HintTitle);
    AddText(tooltip, bonus, TextStyle::TinyDescription);
}

// What the tooltip of the thing it makes would say, without the title.
void AddResult(Tooltip& tooltip, const CraftDefinition& craft) {
    const ItemPtr result = craft.GetFirstRealOutput();
    if (!result) return;
    // An output may name a thing that exists only in qualities. Its own id then has no definition,
    // and the first quality stands in: "plank" is looked up as "plank:1".
    const auto definition = result->definition()
                                ? result->definition()
                                : GameBalance::me()->GetDataOrNull<ItemDefinition>(result->id + ":1");
    if (!definition) return;
    const auto rows = definition->GetTooltipData(result.get(), false);
    // Row 0 is the title, which GetTooltip has already replaced with the name of the unlock.
    // Counting up from 1 also copes with an empty list.
    for (std::size_t i = 1; i < rows.size(); ++i) {
        rows[i]->TrySetAlign(engine::LabelAlignment::Left);
        tooltip.AddData(rows[i]);
    }
}

}  // namespace

// The members are set in the order of their declaration, so id already holds the text when visible
// looks at its first character. "@plank" becomes the id "plank" with visible false.
TechUnlock::TechUnlock(std::string unlock_id, TechUnlockType unlock_type)
    : type(unlock_type), id(std::move(unlock_id)), visible(!id.empty() && id[0] != '@') {
    // An empty id comes here as well, and erasing from it does nothing. A lone "@" is empty only
    // after this step, which is why the error check follows it.
    if (!visible) id.erase(0, 1);
    if (id.empty()) LogError("Can't create a TechUnlock with an empty id");
}

// The returned reference points into the cache and ends with ResetLanguageCache, so don't keep it
// across a change of language. A later change of id or type isn't seen until that reset either.
const TechUnlock::TechUnlockData& TechUnlock::GetData() const {
    if (_data) return *_data;
    const Look look = LookOf(*this);
    TechUnlockData& data = _data.emplace(TechUnlockData{});
    if (!look.icon.empty()) data.sprite = EasySpritesCollection::GetSprite(look.icon);
    if (!look.prefix.empty()) data.name = Join(KwL::L(look.prefix), KwL::L(":"), ' ');
    data.name += KwL::L(look.name);
    data.description = DescriptionOf(look.name);
    return data;
}

void TechUnlock::GetTooltip(const Ref<Tooltip>& tooltip) const {
    if (!tooltip) return;
    AddText(*tooltip, GetData().name, TextStyle::HintTitle);
    tooltip->AddData(Shared<BubbleWidgetBlankSeparatorData>::Make());
    // Recipes don't show the cached description. An id found only among the object crafts adds
    // nothing below the separator, since just CraftDefinition is asked here.
    if (type != TechUnlockType::Craft) {
        AddText(*tooltip, GetData().description, TextStyle::TinyDescription);
    } else if (const auto craft = GameBalance::me()->GetDataOrNull<CraftDefinition>(id)) {
        AddSermon(*tooltip, *craft);
        AddResult(*tooltip, *craft);
    }
}
