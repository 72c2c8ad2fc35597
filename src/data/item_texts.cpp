/*
 * Turns an item's state into the words and icon names that the interface shows. Figures such as
 * quality and durability are read from the item, brought into a fixed format and passed on to the
 * localisation helpers. Names and icons come from the definition where there is one, and otherwise
 * from the id. A multiquality item gets its description from the definitions of its qualities.
 */
#include <algorithm>

#include "data/definitions/descriptions.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/item_definition.h"
#include "data/item.h"
#include "data/trading.h"
#include "engine/core/numbers.h"
#include "foundation/extention_tools.h"
#include "foundation/sprites/easy_sprites_collection.h"
#include "foundation/text/kwl.h"
#include "foundation/text/local_numbers.h"
#include "game/main_game.h"
#include "gui/localized_label.h"
#include "world/world_game_object.h"

std::string Item::GetItemName() const {
    // Built ahead of the branches because two of them use it: faith shows its count even at 1,
    // other items only from 2 on.
    const std::string count = engine::Join(" (x", value, ")");
    // The value counts hundredths, so 1250 is handed on as 12.5.
    if (id == "money") return Trading::FormatMoney(static_cast<float>(value) / 100, false, true);
    if (id == "faith") return KwL::L("faith") + count;
    const std::string name = definition() ? definition()->GetItemName() : KwL::L(id);
    return value >= 2 ? name + count : name;
}

std::string Item::GetItemQualityString() const {
    return LocalNumbers("(skull)" + engine::FormatNumber(GetItemQuality(), "0.0"));
}

std::string Item::GetItemConditionString() const { return "(hp)" + FloatNumberToPercentString(durability()); }

std::string Item::FloatNumberToPercentString(float v) {
    // Rounded first, then held within 0 to 100: 0.456 becomes 46%, and 1.2 still reads 100%.
    return LocalNumbers(engine::Join(std::clamp(RoundToInt(v * 100), 0, 100), "%"));
}

std::string Item::GetDurabilityHint() const {
    return KwL::L("hint_item_condition", FloatNumberToPercentString(durability()));
}

std::string Item::GetBodyDescription() const {
    const char* darkness = "?";
    if (MainGame::me->player->CanSeeDarkness()) darkness = GetParam("dark") > 0 ? "dark" : "not dark";
    return KwL::L("body_descr", std::clamp(RoundToInt(durability() * 100), 0, 100),
                  engine::FormatNumber(GetItemQuality(), "0.0"), darkness);
}

std::string Item::GetIcon() const {
    if (definition()) return definition()->GetIcon();
    std::string shorter = id;
    // Drops the last part after a colon in each round: "a:b:c" tries "i_a:b", then "i_a". The loop
    // ends when no colon is left.
    for (std::size_t end; (end = shorter.rfind(':')) != std::string::npos;) {
        shorter.resize(end);
        if (EasySpritesCollection::GetSprite("i_" + shorter, true)) return "i_" + shorter;
    }
    // As a last resort the id is taken as a base name, and the first of its qualities lends its
    // icon.
    const std::vector<std::string>& qualities = GameBalance::me()->GetItemsOfBaseName(id);
    return qualities.empty() ? "" : GameBalance::me()->GetData<ItemDefinition>(qualities[0])->GetIcon();
}

std::string Item::GetOverheadIcon() const {
    if (definition()) return definition()->GetOverheadIcon();
    LogError("Can not find icon for ", id, "!");
    return {};
}

std::string Item::GetMultiqualityItemDescription() const {
    if (!is_multiquality()) return {};
    std::string text =
        LocalizedLabel::ColorizeTags(DescriptionOf(id), LocalizedLabel::TextColor::SpeechBubble);
    if (!text.empty()) text += '\n';
    Def<ItemDefinition> first;
    std::vector<GameRes> effects;
    for (const std::string& quality : multiquality_items) {
        const auto definition = GameBalance::me()->GetDataOrNull<ItemDefinition>(quality);
        // A quality without a definition adds no entry to the effects and can't become the one
        // that words the use text.
        if (!definition) continue;
        if (!first) first = definition;
        effects.push_back(definition->GetEffectsOnUse());
        for (const GameResAtom& atom : definition->params_on_use.ToAtomList()) effects.back().Add(atom);
    }
    const std::string use = first ? first->GetUseText(GameRes::ToFormattedString(effects)) : "";
    return use.empty() ? text : ExtentionTools::ConcatWithSeparator(text, use);
}
