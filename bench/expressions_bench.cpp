/*
 * Compares the game's own expression language with Lua on equal formulas, and times the reading of
 * many expression fields from JSON. Both languages take their values from Parameters() through a
 * function named Ppar, so the lookup costs both the same and the difference lies in the
 * evaluation. Formulas are prepared ahead of the timing loops.
 */
#include <benchmark/benchmark.h>

#include <stdexcept>

#include "data/game_res.h"
#include "engine/core/json.h"
#include "expressions/language/expression.h"
#include "expressions/smart_expression.h"

#ifdef HAS_LUA
#include <lua.hpp>
#endif

// Typical formulas of the game's data, compiled once, beside the same formulas in Lua.

namespace {

// One formula in both notations; the two must mean the same, or the comparison is worthless.
struct Formula {
    const char* name;
    const char* ours;
    const char* lua;
};

// The notations part where the languages do: = against ==, and If3 against Lua's and/or. The
// latter works because numbers, even 0, count as true in Lua. With level at 7 the nested choice
// gives 3 in both.
const Formula FORMULAS[] = {
    {"two parameters", "Ppar('energy') * 2 + Ppar('speed')", "Ppar('energy') * 2 + Ppar('speed')"},
    {"three terms", "Ppar('speed') + Ppar('damage') * 3 - 5", "Ppar('speed') + Ppar('damage') * 3 - 5"},
    {"quotient", "100 - Ppar('energy') / 2", "100 - Ppar('energy') / 2"},
    {"comparison", "Ppar('quality') = 2", "Ppar('quality') == 2"},
    {"condition", "Ppar('energy') > 10 and Ppar('sanity') < 50",
     "Ppar('energy') > 10 and Ppar('sanity') < 50"},
    {"negation", "not (Ppar('tired') > 0)", "not (Ppar('tired') > 0)"},
    {"nested choice", "If3(Ppar('level') > 3, If3(Ppar('level') > 6, 3, 2), 1)",
     "Ppar('level') > 3 and (Ppar('level') > 6 and 3 or 2) or 1"},
    {"function", "Max(Ppar('energy'), Ppar('sanity'))", "math.max(Ppar('energy'), Ppar('sanity'))"},
    {"decimal price", "Ppar('speed') * 1.5 + 0.25", "Ppar('speed') * 1.5 + 0.25"},
    {"decimal chance", "0.1 * Ppar('level') + 0.05 > 0.3", "0.1 * Ppar('level') + 0.05 > 0.3"},
};

// The player's values.
const GameRes& Parameters() {
    // Filled at the first call and shared from then on. The names quality and tired are not set,
    // so two formulas ask for a value that is absent.
    static const GameRes parameters = [] {
        GameRes res;
        res.Set("inventory_size", 20);
        res.Set("energy", 62.5f);
        res.Set("sanity", 40);
        res.Set("speed", 3.7f);
        res.Set("damage", 12);
        res.Set("level", 7);
        return res;
    }();
    return parameters;
}

void Evaluate(benchmark::State& state) {
    const Formula& formula = FORMULAS[state.range(0)];
    state.SetLabel(formula.name);
    auto language = std::make_shared<ExpressionParser>();
    language->RegisterFunction({"Ppar", [](Arguments& arguments) -> Value {
                                    return Parameters().Get(arguments.EvaluateAsString(0));
                                }});
    Expression expression(formula.ours, language);
    for (auto _ : state) benchmark::DoNotOptimize(expression.Evaluate().ToDouble());
}
// DenseRange includes its upper end, hence the - 1: ten formulas have the indices 0 to 9.
BENCHMARK(Evaluate)->DenseRange(0, std::size(FORMULAS) - 1);

#ifdef HAS_LUA
void EvaluateInLua(benchmark::State& state) {
    const Formula& formula = FORMULAS[state.range(0)];
    state.SetLabel(formula.name);
    lua_State* lua = luaL_newstate();
    luaL_openlibs(lua);
    // Lua takes a plain function pointer, so this lambda may capture nothing.
    lua_register(lua, "Ppar", [](lua_State* lua) {
        std::size_t size = 0;
        const char* name = lua_tolstring(lua, 1, &size);
        lua_pushnumber(lua, Parameters().Get({name, size}));
        return 1;
    });
    // The word "return" turns the bare expression into a chunk that yields its value. On success
    // the compiled chunk stays on top of the stack for the loop below.
    if (luaL_loadstring(lua, (std::string("return ") + formula.lua).c_str()))
        throw std::runtime_error(lua_tostring(lua, -1));
    for (auto _ : state) {
        // lua_pcall takes the function off the stack, so a copy is called. The pop then removes
        // the result, and the chunk is on top again for the next pass.
        lua_pushvalue(lua, -1);
        lua_pcall(lua, 0, 1, 0);
        benchmark::DoNotOptimize(lua_tonumber(lua, -1));
        lua_pop(lua, 1);
    }
    lua_close(lua);
}
BENCHMARK(EvaluateInLua)->DenseRange(0, std::size(FORMULAS) - 1);
#endif

// The fields of a whole game: nothing is compiled before it is needed.
void Load5000Fields(benchmark::State& state) {
    const std::string record = R"({"_expression":"Ppar(\"energy\") * 2 + 1"})";
    for (auto _ : state) {
        // New fields in each pass, so none has anything left from the pass before; making and
        // freeing them is timed too.
        std::vector<SmartExpression> fields(5000);
        for (SmartExpression& field : fields) engine::FromJson(record, field, "bench");
        benchmark::DoNotOptimize(fields);
    }
}
BENCHMARK(Load5000Fields)->Unit(benchmark::kMillisecond);

}  // namespace
