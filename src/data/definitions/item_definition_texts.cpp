/*
 * Builds the texts that a player reads about an item: its name, its description and the rows of
 * its tooltip. GetTooltipData leads the work and puts title and description first, then
 * durability, sermon gains, body marks, survey and crafting places. The description gets its line
 * on use from GetUseText, which is fed with the effects that GetEffectsOnUse collects. Wording is
 * looked up by key through KwL::L, while numbers come from the definition and, when one is given,
 * from the real item.
 */
#include "data/item.h"
#include "crafting/buff_definition.h"
#include "crafting/craft_definition.h"
#include "crafting/tech_definition.h"
#include "data/definitions/descriptions.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/item_definition.h"
#include "data/definitions/object_definition.h"
#include "data/res_modificator.h"
#include "foundation/extention_tools.h"
#include "foundation/text/kwl.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/bubbles/bubble_widget_data.h"
#include "gui/localized_label.h"

using ExtentionTools::ConcatWithSeparator;

namespace {

// The id in AddBuff("…"), or an empty text.
std::string AddedBuff(const std::string& expression) {
    constexpr std::string_view CALL = "AddBuff(\"";
    const std::size_t call = expression.find(CALL);
    if (call == std::string::npos) return {};
    const std::size_t start = call + CALL.size();
    // The search begins one character late, so an id has at least one character: in AddBuff("")
    // the quote at the start is not taken for the end.
    const std::size_t end = expression.find("\")", start + 1);
    return end == std::string::npos ? "" : expression.substr(start, end - start);
}

// The sign comes first, then one icon per point: -2 with (rskull) gives -(rskull)(rskull). A count
// of 0 would leave a bare plus, so the caller filters it out.
std::string SkullRow(int count, std::string_view icon) {
    std::string text = count < 0 ? "-" : "+";
    for (int i = 0; i < std::abs(count); ++i) text += icon;
    return text;
}

}  // namespace

std::string ItemDefinition::GetItemName(bool localized) const {
    const bool stars = quality_type == QualityType::Stars && quality > 0.1f;
    const std::string key = stars ? GetNameWithoutQualitySuffix() : id;
    const std::string text = KwL::L(key);
    // A text equal to its key counts as missing, and the full id is used instead. The same test
    // picks between short key and id when no localizing is wanted.
    if (text != key) return localized ? text : key;
    return localized ? KwL::L(id) : id;
}

std::string ItemDefinition::GetQualityString(const Item* real_item) const {
    const std::string text = engine::FormatNumber(quality, "0.#");
    // Without a real item the defined quality is compared with itself, so the plain number comes
    // back. A real 1.5 against a defined 2 goes into n_of as 1.5 and 2.
    const float real = real_item ? real_item->GetItemQuality() : quality;
    return ExtentionTools::EqualsTo(real, quality) ? text
                                                   : KwL::L("n_of", engine::FormatNumber(real, "0.#"), text);
}

std::string ItemDefinition::GetItemBodyModificators() const {
    if (!show_q_hint.EvaluateBoolean()) return {};
    const std::string red = q_minus == 0 ? "" : SkullRow(q_minus, "(rskull)");
    const std::string white = q_plus == 0 ? "" : SkullRow(q_plus, "(skull)");
    return white.empty() ? red : ConcatWithSeparator(red, white, ", ");
}

GameRes ItemDefinition::GetEffectsOnUse() const {
    GameRes effects;
    for (const SmartExpression& expression : on_use_expressions) {
        for (const GameResAtom& atom : GameRes::ParseSmartExpression(expression).ToAtomList())
            effects.Add(atom);
    }
    return effects;
}

std::string ItemDefinition::GetUseText(const std::string& effects) const {
    // An item that can't be used still gets a text if it is a tool with effects; buffs are not
    // looked at then.
    if (!can_be_used) return is_tool() && !effects.empty() ? KwL::L("tool_energy_spend", effects) : "";
    std::string buff_text;
    for (const SmartExpression& expression : on_use_expressions) {
        // The buff id is read from the raw text of the expression, not by evaluating it here. An
        // id that yields no definition is passed over.
        const std::string buff_id = AddedBuff(expression.GetRawExpressionString());
        const auto buff = buff_id.empty() ? nullptr : GameBalance::me()->GetData<BuffDefinition>(buff_id);
        if (!buff) continue;
        buff_text = engine::Join("[c][C16000]", buff->GetLocalizedName(), "[-][/c]");
        const std::string description = buff->GetDescriptionIfExists();
        if (!description.empty()) buff_text += " (" + description + ")";
    }
    const std::string both = buff_text.empty() ? effects : ConcatWithSeparator(effects, buff_text, ", ");
    return both.empty() ? "" : KwL::L("item_effect_on_use") + " " + both;
}

std::string ItemDefinition::GetItemDescription(const Item* real_item) const {
    std::string text;
    // Drops empty lines, so the steps below can pass on a text without testing it.
    const auto add = [&](const std::string& line) {
        if (!line.empty()) text = ConcatWithSeparator(text, line);
    };
    const GameRes effects = GetEffectsOnUse();
    const std::string use = GetUseText(params_on_use.ToFormattedString(true, &effects));
    // The line on use has two places: a tool's energy cost goes first, while for a usable item it
    // follows quality, damage and efficiency.
    if (!can_be_used) add(use);
    if (type == ItemType::Preach) {
        if (const auto craft = linked_craft()) {
            add(KwL::L("preach_params", engine::Join("(cross)", craft->needs_quality)));
        } else {
            LogError("Sermon ", id, " has no preaching craft!");
        }
    }
    if (!q_hint.empty() && show_q_hint.EvaluateBoolean()) add(KwL::L(q_hint, GetQualityString(real_item)));
    // Weapons are tested first, so an item that is also a tool shows its damage and no efficiency.
    if (IsWeapon()) {
        const int damage = parameters.GetInt("damage");
        if (damage > 0) add(engine::Join(damage, " ", KwL::L("damage")));
    } else if (is_tool()) {
        const int efficiency = GameBalance::me()->GetToolEfficiencyPercent(*this);
        if (efficiency > 0) add(KwL::L("tool_eff_hint", engine::Join(efficiency, "%")));
    }
    if (can_be_used) add(use);

    std::string description = DescriptionOf(id);
    if (description.empty()) description = DescriptionOf(GetNameWithoutQualitySuffix());
    add(LocalizedLabel::ColorizeTags(description, LocalizedLabel::TextColor::SpeechBubble));
    return text;
}

std::vector<Shared<BubbleWidgetData>> ItemDefinition::GetTooltipData(const Item* item,
                                                                     bool full_detail) const {
    using Style = UITextStyles::TextStyle;
    std::vector<Shared<BubbleWidgetData>> rows;
    const auto add = [&](const std::string& text, Style style = Style::TinyDescription) {
        rows.push_back(Shared<BubbleWidgetTextData>::Make(text, style));
    };
    const auto separate = [&] {
        if (full_detail) rows.push_back(Shared<BubbleWidgetSeparatorData>::Make());
    };
    add(GetItemName(true), Style::HintTitle);
    add(GetItemDescription(item));
    // Without an item the tooltip ends here, even with full_detail set.
    if (!item) return rows;
    if (item->durability() < 1) add(item->GetDurabilityHint());

    // Sermon gains and body marks follow the item's own definition, while title and description
    // come from this one. The lines below read through real unchecked, hence none() for an item
    // without a definition.
    const Def<ItemDefinition> real = item->definition() ? item->definition() : none();
    if (const auto sermon = real->type == ItemType::Preach ? real->linked_craft() : nullptr) {
        std::string gains;
        // Gains are fractions: 0.25 is shown as +25%. Those of 0 or less are left out.
        const auto add_gain = [&](const char* key, float gain) {
            if (gain > 0) {
                gains = ConcatWithSeparator(gains, KwL::L(key, engine::FormatText("+{0:0}%", {gain * 100})));
            }
        };
        add_gain("sermon_money_k", sermon->k_money);
        add_gain("sermon_faith_k", sermon->k_faith);
        std::string outputs;
        for (const ItemPtr& output : sermon->output) {
            outputs = ConcatWithSeparator(outputs, output->GetItemName(), ", ");
        }
        if (!outputs.empty()) gains = ConcatWithSeparator(gains, outputs);
        if (!gains.empty()) {
            add(KwL::L("preach_params_2"), Style::HintTitle);
            add(gains);
        }
    }

    const std::string marks = real->GetItemBodyModificators();
    if (!marks.empty()) {
        separate();
        add(real->type == ItemType::BodyUniversalPart ? marks : KwL::L("embalming_effect") + "\n" + marks);
    }
    if (full_detail) AddSurvey(rows);

    std::string stations;
    const std::string comma = KwL::L(",");
    for (const auto& station : GetItemDetails().crafts_in) {
        // An empty text for the comma key falls back to a plain comma and space.
        stations = ConcatWithSeparator(stations, KwL::L(station->id), comma.empty() ? ", " : comma);
    }
    if (!stations.empty()) {
        separate();
        add(KwL::L("crafted_at") + " " + stations);
    }
    return rows;
}

// GetTooltipData calls this for full detail only, so each text brings its own separator without
// asking.
void ItemDefinition::AddSurvey(std::vector<Shared<BubbleWidgetData>>& rows) const {
    const auto survey = GetSurveyCraft();
    if (!survey) return;
    const auto add = [&](const std::string& text) {
        rows.push_back(Shared<BubbleWidgetSeparatorData>::Make());
        rows.push_back(Shared<BubbleWidgetTextData>::Make(text, UITextStyles::TextStyle::TinyDescription));
    };
    // The test for an empty list has to stay ahead of the reads of element 0.
    if (survey->sub_type == CraftSubType::SurveySciencePoints && !survey->output_to_wgo.empty() &&
        survey->output_to_wgo[0]->value > 0) {
        add(KwL::L("hint_science_decompose", survey->output_to_wgo[0]->value));
    }
    // A missing game or save counts as a survey that is not complete.
    if (MainGame::me && MainGame::me->save && MainGame::me->save->IsSurveyComplete(id)) {
        add(engine::Join(KwL::L("survey"), KwL::L(":"), " ", KwL::L("survey_complete")));
        if (GetItemDetails().alchemy) rows.push_back(Shared<BubbleWidgetAlchemyItemData>::Make(id));
        return;
    }
    const bool playing = MainGame::game_started;
    std::string points;
    // In a running game the list passes through ResModificator first, and tech points below 1 are
    // dropped. Otherwise the raw output is used, whatever its values.
    for (const ItemPtr& output :
         playing ? ResModificator::ProcessItemsListBeforeDrop(survey->output, nullptr) : survey->output) {
        if (output->is_tech_point() && (!playing || output->value >= 1)) points += "(" + output->id + ")";
    }
    if (!points.empty()) {
        add(engine::Join(KwL::L("survey"), KwL::L(":"), " [c][B73B1F]", KwL::L("survey_not_complete"),
                         "[-][/c] (", points, ")"));
    }
}
