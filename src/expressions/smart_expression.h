#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/core/fields.h"
#include "foundation/text/engine_words.h"

class Expression;
class GameSave;
class WorldGameObject;

// A formula, condition or action in the game's data: the price of a thing, the chance of a drop, what eating
// it does. A plain number answers at once; other texts are compiled when they are first needed. Nothing that
// goes wrong in one leaves it: the log gets a line the first time, and the caller a usable answer.
//
// Each evaluation may be given the world object that it concerns. Who acts is always the player.
class SmartExpression {
public:
    float default_value = 0;  // what an empty text is worth

    SmartExpression() = default;
    explicit SmartExpression(float worth_of_empty) : default_value(worth_of_empty) {}
    // Takes a text as it stands in the data.
    void FromString(std::string_view text);
    // A field from a text written by hand, with $name for a value of the player, also "$energy += 5", and
    // @name for one of the object. None for an empty text.
    static Shared<SmartExpression> ParseExpression(std::string_view text);
    // The same for a field that is there, from content.
    void FromText(const std::string& text) { FromString(ParseRegex(text)); }
    // Such a text in the form of the data.
    static std::string ParseRegex(std::string text);

    bool has_expression() const { return !_expression.empty(); }
    bool HasNoExpresion() const { return _expression.empty(); }
    const std::string& GetRawExpressionString() const { return _expression; }
    // Whether evaluating it can change the game. A text that doesn't compile changes nothing.
    bool HasEffects() const;
    // Whether it asks if an object takes what the player carries.
    bool TakesCarried() const;

    // Runs the text for what it does.
    void Evaluate(Ref<WorldGameObject> wgo = nullptr) const;
    // A failure gives 1.
    float EvaluateFloat(Ref<WorldGameObject> wgo = nullptr) const;
    // An empty text and a failure give true.
    bool EvaluateBoolean(Ref<WorldGameObject> wgo = nullptr) const;
    // Draws lots: true with the probability that the text gives; below 0.01 never.
    bool EvaluateChance(Ref<WorldGameObject> wgo = nullptr) const;

    // For the functions that formulas call. Each throws when there is no game.
    static Ref<WorldGameObject> player();
    static Shared<GameSave> save();

private:
    Expression& Compiled() const;
    bool Calls(unsigned kind_of_function) const;
    // Evaluates the text and reads the result. What goes wrong is logged once and gives the fallback.
    template <class Result, class Read>
    Result Evaluated(const Ref<WorldGameObject>& wgo, Result fallback, Read read) const;

    std::string _expression;
    bool _simplified = false;  // the text is a plain number:
    float _simpified_float = 0;
    mutable std::shared_ptr<Expression> _exp;  // copies of a field share what was compiled
    mutable std::string _reported;             // the text whose failure the log has told

    FIELDS(SmartExpression, _expression, _simplified, _simpified_float, default_value)
};
