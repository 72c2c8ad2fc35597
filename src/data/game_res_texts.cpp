/*
 * Turns value sets into text for the log, for prices and for effects on the player, and reads from
 * the text of an expression what energy and hp it would give. The effect texts first collect the
 * names to show, then cut each value to a whole number and leave sign, icon and colour to
 * `AddValue`. The price text lists the named values and asks the player only when colours are
 * wanted. For an expression just the amount is cut out and evaluated, so the expression as a whole
 * is not run.
 */
#include <algorithm>
#include <array>
#include <cmath>

#include "crafting/tech_definition.h"
#include "data/game_res.h"
#include "engine/core/numbers.h"
#include "expressions/language/spelling.h"
#include "expressions/smart_expression.h"
#include "foundation/extention_tools.h"
#include "foundation/lists.h"
#include "foundation/text/local_numbers.h"
#include "game/main_game.h"
#include "world/world_game_object.h"

namespace {

// How a value is shown: the name it belongs to, the tags that open its colour and the text between
// its brackets.
struct Look {
    std::string_view name;
    std::string_view colour;
    std::string_view icon;
};
constexpr std::array LOOKS{Look{"hp", "[c][F4203F]", "hp"}, Look{"energy", "[c][3897FF]", "en"},
                           Look{"sanity", "[c][BA00C5]", "sn"}};

// Adds a value, or a range of it, with its sign and icon; nothing for 0.
void AddValue(std::string& text, std::string_view name, int least, int greatest, bool colorize) {
    // A range with one end at 0 is still shown, as "+(hp)0 .. +(hp)5".
    if (least == 0 && greatest == 0) return;
    // A name outside `LOOKS` serves as its own icon.
    Look look{name, "[14E549]", name};
    for (const Look& known : LOOKS) {
        if (known.name == name) look = known;
    }
    const auto add = [&](int value) {
        // The sign stands before the icon, so the number goes without it: -5 gives "-(hp)5". In 64
        // bits even the lowest int has an absolute value.
        text += engine::Join(value < 0 ? "-(" : "+(", look.icon, ")", std::abs(std::int64_t{value}));
    };
    if (!text.empty()) text += ' ';
    if (colorize) text += look.colour;
    add(least);
    if (least < greatest) {
        text += " .. ";
        add(greatest);
    }
    if (colorize) text += "[-][/c]";
}

// Keeps the order in which names first turn up, which is the order they are shown in.
void AddName(std::vector<std::string>& names, const std::string& name) {
    if (!Contains(names, name)) names.push_back(name);
}

// What stands before the bracket that closes the one before this text.
std::string_view UpToClosingBracket(std::string_view text) {
    // The opening bracket is already behind the text, so the count starts at 1. In `2 + f(3)) * 4`
    // it goes to 2, back to 1 and to 0 at the second ")", which leaves `2 + f(3)`.
    int open = 1;
    char quote = 0;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const char c = text[i];
        // Brackets inside quotes don't count, and a quote ends only at the character that began
        // it.
        if (quote) {
            if (c == quote) quote = 0;
        } else if (c == '"' || c == '\'') {
            quote = c;
        } else if (c == '(') {
            ++open;
        } else if (c == ')' && --open == 0) {
            return text.substr(0, i);
        }
    }
    // Nothing closes the bracket; `ParseSmartExpression` takes the empty text for no amount.
    return {};
}

// The amount of the first AddPpar("name", amount), or an empty text.
std::string_view AddedAmount(std::string_view text, std::string_view name) {
    constexpr std::string_view CALL = "AddPpar(";
    const auto skip = [&](std::string_view what) {
        // When only spaces are left the search gives npos, and `min` then removes just what is
        // there.
        text.remove_prefix(std::min(text.find_first_not_of(' '), text.size()));
        return TakeSign(text, what);
    };
    // With its quotes the name has to match whole, so "hp" is not found in "hp_max".
    const std::string quoted = engine::Join("\"", name, "\"");
    // Each round cuts the text behind the call it found, so a call for another name is passed
    // over. For hp, `AddPpar("energy", 2) AddPpar("hp", 5)` takes two rounds and gives " 5".
    for (std::size_t call; (call = text.find(CALL)) != std::string_view::npos;) {
        text.remove_prefix(call + CALL.size());
        if (skip(quoted) && skip(",")) return UpToClosingBracket(text);
    }
    return {};
}

}  // namespace

std::string GameResAtom::ToString() const { return engine::Join("[t=", type, ", v=", value, "]"); }

std::string GameRes::ToString() const {
    std::string text;
    for (std::size_t i = 0; i < _res_type.size(); ++i) {
        text += engine::Join(i ? ", " : "", _res_type[i], "=", _res_v[i]);
    }
    return "[GameRes: " + text + "]";
}

std::string GameRes::ToPrintableString(const Print& print) const {
    std::string text;
    for (std::size_t i = 0; i < _res_type.size(); ++i) {
        const std::string& name = _res_type[i];
        const float value = _res_v[i];
        if (GameResAtom(name, value).IsEmpty() || Contains(print.skip, name)) continue;
        // Asks the text, not `i`, because the first names may have been left out.
        if (!text.empty()) text += ' ';
        const bool icon = print.force_parentheses || TechDefinition::IsTechPoint(name);
        text += icon ? "(" + name + ")" : name;
        const std::string number =
            LocalNumbers(print.float_format ? engine::FormatNumber(value, "0.0") : engine::ToText(value));
        if (!print.use_colors) {
            text += number;
            continue;
        }
        // A set of this one value, so each number gets its colour by itself and not by the whole
        // price.
        const GameRes alone(name, value);
        const bool enough = MainGame::me->player->IsEnough(&alone);
        const engine::Color& color = enough ? print.clr_normal : print.clr_not_enough;
        text += engine::Join("[", ExtentionTools::ToHex(color, true), "]", number, "[-]");
    }
    return text;
}

std::string GameRes::ToFormattedString(bool colorize_values, const GameRes* add_game_res) const {
    // Hp is a fixed value and not in `_res_type`, so it is named by hand. Other fixed values are
    // shown only when the added set lists them.
    std::vector<std::string> names{"hp"};
    names.insert(names.end(), _res_type.begin(), _res_type.end());
    if (add_game_res) {
        for (const GameResAtom& atom : add_game_res->ToAtomList()) AddName(names, atom.type);
    }
    std::string text;
    for (const std::string& name : names) {
        // Both parts are cut before they are added: 1.6 and 1.6 give 2, not 3.
        const int value = GetInt(name) + (add_game_res ? add_game_res->GetInt(name) : 0);
        AddValue(text, name, value, value, colorize_values);
    }
    return text;
}

std::string GameRes::ToFormattedString(std::span<const GameRes> reses, bool colorize_values) {
    std::vector<std::string> names{"hp", "energy"};
    for (const GameRes& res : reses) {
        for (const std::string& name : res._res_type) AddName(names, name);
    }
    std::string text;
    // `front()` below needs at least one set.
    if (reses.empty()) return text;
    for (const std::string& name : names) {
        // A set without the name counts as 0, so one with 5 hp and one with none give a range from
        // 0 to 5.
        int least = reses.front().GetInt(name);
        int greatest = least;
        for (const GameRes& res : reses) {
            least = std::min(least, res.GetInt(name));
            greatest = std::max(greatest, res.GetInt(name));
        }
        AddValue(text, name, least, greatest, colorize_values);
    }
    return text;
}

GameRes GameRes::ParseSmartExpression(const SmartExpression& smart_expr) {
    GameRes res;
    for (const char* name : {"energy", "hp"}) {
        const std::string_view amount = AddedAmount(smart_expr.GetRawExpressionString(), name);
        if (amount.empty()) continue;
        SmartExpression value;
        value.FromString(amount);
        // Evaluating an amount that has effects would carry them out, so it is left out of the
        // answer.
        if (value.HasEffects()) continue;
        res.Add(name, value.EvaluateFloat());
    }
    return res;
}
