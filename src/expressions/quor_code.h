#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/fields.h"
#include "foundation/text/engine_words.h"

class GameRes;

// One line of a QuorCode.
struct QuorCodeItem {
    enum class EquationType : int { Equal, Plus, Minus, Multiply, Divide };
    enum class CodeType : int { Equation, FunctionCall, Expression };

    std::string var_name;  // what is changed, or the object of a call
    std::string value;     // the number, the function of a call, or the whole line
    EquationType eq_type = EquationType::Equal;
    CodeType code_type = CodeType::Equation;
    std::vector<std::string> pars;

    std::string ToString() const;

    FIELDS(QuorCodeItem, var_name, value, eq_type, code_type, pars)
};
ENUM(QuorCodeItem::EquationType, Equal, Plus, Minus, Multiply, Divide);
ENUM(QuorCodeItem::CodeType, Equation, FunctionCall, Expression);

// A small program over value sets, one step a line: "energy += 5", "porter.speed = 2", "bench.Repair(wood,
// 2)". Other lines are kept and do nothing.
class QuorCode {
public:
    using CallDelegate = Callback<const std::string& /*obj*/, const std::string& /*method_name*/,
                                  const std::vector<std::string>& /*pars*/>;
    using Objects = std::map<std::string, GameRes*, std::less<>>;

    QuorCode() = default;
    explicit QuorCode(std::string_view code) { FromString(code); }

    // Adds the lines to those that are there.
    void FromString(std::string_view code);
    // Changes the set, or that of an object when the line names one, and passes calls on. A line that can't
    // be carried out is logged and left out.
    void Run(GameRes& res, const CallDelegate& dlg = nullptr, const Objects* objects = nullptr) const;

private:
    std::vector<QuorCodeItem> _equations;

    FIELDS(QuorCode, _equations)
};
