/*
 * Reads a small line-based program and runs it against sets of values. FromString cleans each line
 * and tries it as an equation, then as a call, and keeps it as a plain expression if neither fits.
 * Run goes through the steps in order, so a step sees what earlier ones have changed; equations
 * are calculated here, calls go to the delegate. Numbers and object names are checked only when a
 * step runs, and a step that fails doesn't stop the next.
 */
#include "expressions/quor_code.h"

#include <algorithm>

#include "data/game_res.h"
#include "expressions/language/spelling.h"

TYPE(QuorCodeItem);
TYPE(QuorCode);

namespace {

using EquationType = QuorCodeItem::EquationType;
using CodeType = QuorCodeItem::CodeType;

// Without white space around it; within, a tab is a space and two spaces are one.
std::string Cleaned(std::string_view line) {
    std::string text(line.substr(std::min(line.find_first_not_of("\r\t "), line.size())));
    // For a blank line the search finds nothing, and npos + 1 wraps to 0, which leaves the text
    // empty.
    text.resize(text.find_last_not_of("\r\t ") + 1);
    std::ranges::replace_if(
        text, [](char c) { return c == '\r' || c == '\t'; }, ' ');
    for (std::size_t pair = text.find("  "); pair != std::string::npos; pair = text.find("  ", pair + 1)) {
        text.erase(pair, 1);
    }
    return text;
}

// "target += value"
bool ReadEquation(std::string_view line, QuorCodeItem& item) {
    const std::size_t end = std::min(line.find_first_of(" =+*-/"), line.size());
    const std::size_t sign = line.find_first_not_of(' ', end);
    if (end == 0 || sign == std::string_view::npos) return false;
    // The position in this string becomes the EquationType below, so both have to keep the same
    // order: "+" is at 1, which is Plus.
    const std::size_t kind = std::string_view("=+-*/").find(line[sign]);
    const std::size_t equals = kind == 0 ? sign : sign + 1;
    if (kind == std::string_view::npos || equals + 1 >= line.size() || line[equals] != '=') return false;
    // The item is written only after all checks, so a line that is refused leaves it untouched for
    // ReadCall.
    item.var_name = line.substr(0, end);
    item.eq_type = static_cast<EquationType>(kind);
    item.value = line.substr(line.find_first_not_of(' ', equals + 1));
    return true;
}

// "object.Function(one, two)"; the object may be missing.
bool ReadCall(std::string_view line, QuorCodeItem& item) {
    const std::size_t open = line.find('(');
    if (open == std::string_view::npos || !line.ends_with(')')) return false;
    const std::string_view name = line.substr(0, open);
    const std::size_t dot = name.find('.');
    const std::string_view function = name.substr(dot == std::string_view::npos ? 0 : dot + 1);
    if (function.empty() || function.find_first_of(".)") != std::string_view::npos) return false;
    item.code_type = CodeType::FunctionCall;
    // Cuts the function and its dot off the end: "bench.Repair" has 12 characters, less 6 and 1
    // leaves "bench". Without a dot the object is empty.
    item.var_name = name.substr(0, name.size() - function.size() - (dot == std::string_view::npos ? 0 : 1));
    item.value = function;
    std::string_view rest = line.substr(open + 1, line.size() - open - 2);
    // Gives one parameter more than there are commas, so empty parentheses give a single empty
    // parameter.
    for (bool more = true; more;) {
        const std::size_t comma = rest.find(',');
        more = comma != std::string_view::npos;
        item.pars.emplace_back(Trimmed(rest.substr(0, comma)));
        rest.remove_prefix(more ? comma + 1 : rest.size());
    }
    return true;
}

float Calculate(EquationType type, float old, float number) {
    switch (type) {
        case EquationType::Equal:
            return number;
        case EquationType::Plus:
            return old + number;
        case EquationType::Minus:
            return old - number;
        case EquationType::Multiply:
            return old * number;
        case EquationType::Divide:
            return old / number;
    }
    // Reached only by a number outside the enum; the old value is then kept.
    LogError("Not implemented: ", static_cast<int>(type));
    return old;
}

void RunEquation(const QuorCodeItem& item, GameRes& res, const QuorCode::Objects* objects) {
    const std::optional<double> number = ReadDouble(item.value);
    if (!number) return LogError("Syntax error in: ", item.ToString());
    GameRes* target = &res;
    std::string_view name = item.var_name;
    // At most one dot is allowed: what stands before it names the object, and the rest its value.
    // A name without a dot belongs to the set given to Run, and needs no objects.
    const std::size_t dot = name.find('.');
    if (dot != std::string_view::npos) {
        const std::string_view object = name.substr(0, dot);
        name.remove_prefix(dot + 1);
        if (name.find('.') != std::string_view::npos) {
            return LogError("Syntax error at variable name: ", item.var_name);
        }
        if (!objects) return LogError("Objects is null");
        const auto found = objects->find(object);
        if (found == objects->end()) return LogError("Object \"", object, "\" not found!");
        target = found->second;
    }
    // The only write, after every check, so a faulty line changes nothing. With 10 stored, "+= 5"
    // stores 15.
    target->Set(name, Calculate(item.eq_type, target->Get(name), static_cast<float>(*number)));
}

}  // namespace

std::string QuorCodeItem::ToString() const { return engine::Join(var_name, " ", eq_type, " ", value); }

void QuorCode::FromString(std::string_view code) {
    while (!code.empty()) {
        const std::size_t end = std::min(code.find('\n'), code.size());
        const std::string line = Cleaned(code.substr(0, end));
        code.remove_prefix(std::min(end + 1, code.size()));
        if (line.empty()) continue;
        QuorCodeItem item;
        // The order matters: "x = f(2)" would also pass as a call, of a function "x = f". Tried
        // first as an equation, it gets the value "f(2)".
        if (!ReadEquation(line, item) && !ReadCall(line, item)) {
            item.code_type = CodeType::Expression;
            item.value = line;
        }
        _equations.push_back(std::move(item));
    }
}

void QuorCode::Run(GameRes& res, const CallDelegate& dlg, const Objects* objects) const {
    for (const QuorCodeItem& item : _equations) {
        if (item.code_type == CodeType::Equation) {
            RunEquation(item, res, objects);
        } else if (item.code_type == CodeType::FunctionCall && dlg) {
            dlg(item.var_name, item.value, item.pars);
        } else if (item.code_type == CodeType::FunctionCall) {
            LogError("Delegate is null");
        }
    }
}
