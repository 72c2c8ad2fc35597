/*
 * Evaluates the formulas of the game's data and shields callers from their errors. FromString
 * stores the text and recognises plain numbers, which need no compiling; for other texts Compiled
 * builds the expression at first use and keeps it. The Evaluate methods deal with empty texts and
 * plain numbers themselves and send the rest through Evaluated, which catches what compiling,
 * running or reading the result throws.
 */
#include "expressions/smart_expression.h"

#include <cmath>
#include <limits>
#include <stdexcept>
#include <utility>

#include "engine/core/random.h"
#include "engine/core/text.h"
#include "expressions/game_function.h"
#include "expressions/language/expression.h"
#include "expressions/language/spelling.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "world/world_game_object.h"

TYPE(SmartExpression);

namespace {

// Throws when a calculation has ended in nothing that counts, as a division by zero does.
const Value& CheckedResult(const Value& result) {
    // Only these two kinds can hold infinity or NaN, so other results pass unchecked.
    const bool is_real = result.kind() == ValueKind::Single || result.kind() == ValueKind::Double;
    if (is_real && !std::isfinite(result.ToDouble())) throw std::overflow_error("The result is no number.");
    return result;
}

// By way of a decimal, which drops what floats have summed up wrongly: a price of 6.9999995 is 7, and stays 7
// when it is cut to a whole number.
float AsFloat(const Value& result) {
    return static_cast<float>(CheckedResult(result).ToDecimal().ToDouble());
}

}  // namespace

void SmartExpression::FromString(std::string_view text) {
    _expression = text;
    engine::ReplaceAll(_expression, "&quot;", "\"");
    _exp = nullptr;
    const std::optional<double> number = ReadDouble(_expression);
    // A number too large for a float, such as 1e300, is not simplified and goes the way of a
    // formula.
    _simplified = number && std::abs(*number) <= std::numeric_limits<float>::max();
    _simpified_float = _simplified ? static_cast<float>(*number) : 0;
}

Shared<SmartExpression> SmartExpression::ParseExpression(std::string_view text) {
    if (text.empty()) return nullptr;
    auto field = Shared<SmartExpression>::Make();
    field->FromString(ParseRegex(std::string(text)));
    return field;
}

Expression& SmartExpression::Compiled() const {
    // Loading and copying may have brought another text.
    if (!_exp || _exp->text() != _expression) {
        // Replaces only this field's pointer; copies that share the old expression keep it.
        _exp = std::make_shared<Expression>(_expression, GameFunction::Language());
    }
    return *_exp;
}

bool SmartExpression::HasEffects() const { return Calls(GameFunction::CHANGES); }

bool SmartExpression::TakesCarried() const { return Calls(GameFunction::TAKES_CARRIED); }

bool SmartExpression::Calls(unsigned kind_of_function) const {
    if (_expression.empty() || _simplified) return false;
    try {
        // The marks are bits, and one in common with the asked kind is enough.
        return Compiled().FunctionMarks() & kind_of_function;
    } catch (const std::exception&) {
        return false;
    }
}

template <class Result, class Read>
Result SmartExpression::Evaluated(const Ref<WorldGameObject>& wgo, Result fallback, Read read) const {
    try {
        // Reading happens inside the try, so a result that CheckedResult refuses also ends in the
        // fallback.
        return read(Compiled().Evaluate(Scope{.wgo = wgo, .text = _expression}));
    } catch (const std::exception& error) {
        // A formula may be asked for in every frame.
        if (std::exchange(_reported, _expression) != _expression) {
            LogError("Error in expression: ", error.what(), "\n", _expression);
        }
        return fallback;
    }
}

void SmartExpression::Evaluate(Ref<WorldGameObject> wgo) const {
    // A plain number has no effects, so there is nothing to run.
    if (_expression.empty() || _simplified) return;
    Evaluated(wgo, 0, [](const Value&) { return 0; });
}

float SmartExpression::EvaluateFloat(Ref<WorldGameObject> wgo) const {
    if (_expression.empty()) return default_value;
    if (_simplified) return _simpified_float;
    return Evaluated(wgo, 1.0f, AsFloat);
}

bool SmartExpression::EvaluateBoolean(Ref<WorldGameObject> wgo) const {
    if (_expression.empty()) return true;
    if (_simplified) return _simpified_float > 0;
    return Evaluated(wgo, true, [](const Value& result) { return CheckedResult(result).ToBoolean(); });
}

bool SmartExpression::EvaluateChance(Ref<WorldGameObject> wgo) const {
    const float chance = EvaluateFloat(wgo);
    // A failed formula counts as chance 1 here, and an empty text as default_value.
    return chance >= 0.01f && engine::RandomFloat(0, 1) < chance;
}

Ref<WorldGameObject> SmartExpression::player() { return MainGame::me->player; }

Shared<GameSave> SmartExpression::save() { return MainGame::me->save; }
