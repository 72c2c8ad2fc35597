// The functions by which formulas read and change the player, the time and the progress of the game.

#include <algorithm>
#include <cmath>

#include "crafting/buffs_logics.h"
#include "crafting/tech_definition.h"
#include "data/definitions/game_balance.h"
#include "data/game_logics.h"
#include "data/item.h"
#include "environment/time_of_day.h"
#include "expressions/game_function.h"
#include "expressions/smart_expression.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/gui_elements.h"
#include "map/world_zone.h"
#include "screens/tech_unlock_dialog_gui.h"
#include "world/world_game_object.h"

namespace {

// Formulas reckon in numbers, so a truth is handed to them as 1 or 0.
Value OneIf(bool holds) { return holds ? 1.0f : 0.0f; }

// Stores a parameter of the player, hit points and energy within their limits.
Value Store(const std::string& name, float value) {
    // Only the upper limit is kept here: with a max_hp of 100, 130 becomes 100 but -5 stays -5.
    if (name == "hp") value = std::min(value, static_cast<float>(SmartExpression::save()->max_hp));
    // Energy is held on both sides: with a max_energy of 100, 130 becomes 100 and -5 becomes 0.
    // The limited value is also what the formula gets back.
    if (name == "energy")
        value = std::max(std::min(value, static_cast<float>(SmartExpression::save()->max_energy)), 0.0f);
    SmartExpression::player()->SetParam(name, value);
    return value;
}

// One body for adding, subtracting and multiplying; the table picks the operation. With a
// parameter at 3 and an argument of 2, std::minus stores 1.
template <class Operation>
Value Change(Arguments& arguments) {
    const std::string& name = arguments.EvaluateAsString(0);
    // Read before the second argument is evaluated, so if that argument changes the same
    // parameter, its change is overwritten.
    const float before = SmartExpression::player()->GetParam(name);
    return Store(name, Operation()(before, arguments.EvaluateAsFloat(1)));
}

Value Divide(Arguments& arguments) {
    const std::string& name = arguments.EvaluateAsString(0);
    const float divisor = arguments.EvaluateAsFloat(1), before = SmartExpression::player()->GetParam(name);
    // A divisor this close to zero stores nothing and gives back the present value. Otherwise 6
    // divided by 4 stores 1.5, within the limits of Store.
    return std::abs(divisor) < 0.00001f ? Value(before) : Store(name, before / divisor);
}

Value Set(Arguments& arguments) {
    const std::string& name = arguments.EvaluateAsString(0);
    // Goes past Store, so the limits on hit points and energy don't apply here. The result is read
    // back from the player, not taken from the argument.
    SmartExpression::player()->SetParam(name, arguments.EvaluateAsFloat(1));
    return SmartExpression::player()->GetParam(name);
}

Value IfEqual(Arguments& arguments) {
    const float first = arguments.EvaluateAsFloat(0);
    // Equal within a tolerance, as floats that were reckoned differently rarely match exactly:
    // 2.0005 and 2 give 1, while 2.01 and 2 give 0.
    return std::abs(first - arguments.EvaluateAsFloat(1)) < 0.001f ? Value(1.0f) : Value(0);
}

Value ZoneQuality(Arguments& arguments) {
    const Ref<WorldZone> zone = WorldZone::GetZoneByID(arguments.EvaluateAsString(0));
    // An unknown zone counts as quality 0, so a formula can't tell it from a zone whose total is
    // 0.
    return zone ? zone->GetTotalQuality() : 0.0f;
}

Value AddBuffWithLength(Arguments& arguments) {
    const std::string& id = arguments.EvaluateAsString(0);
    BuffsLogics::AddBuff(id, arguments.EvaluateAsFloat(1));
    return true;
}

Value UnlockTech(Arguments& arguments) {
    const Def<TechDefinition> tech =
        GameBalance::me()->GetData<TechDefinition>(arguments.EvaluateAsString(0));
    // An id without a definition opens no dialog, yet the result is true all the same: it says
    // that the function ran, not that a tech was found.
    if (tech) GUIElements::me->tech_dialog->Open(tech, nullptr, true);
    return true;
}

// Asks the save anew at each call, so it follows when another save takes its place. The save and
// its logics have to exist by then.
GameLogics& Logics() { return *SmartExpression::save()->game_logics; }

// Each entry is a name for formulas, the function behind it and, for those that alter something,
// the CHANGES flag; a new function that writes needs it too. The array is filled at program start,
// but player, save and time are touched only when a function is called. Where a call's own result
// is of no use, the comma drops it and gives true.
const GameFunction GAME_FUNCTIONS[] = {
    {"Ppar",
     [](Arguments& a) -> Value { return SmartExpression::player()->GetParam(a.EvaluateAsString(0)); }},
    {"SetPpar", Set, GameFunction::CHANGES},
    {"AddPpar", Change<std::plus<float>>, GameFunction::CHANGES},
    {"DecPpar", Change<std::minus<float>>, GameFunction::CHANGES},
    {"MultiplyPpar", Change<std::multiplies<float>>, GameFunction::CHANGES},
    {"DividePpar", Divide, GameFunction::CHANGES},
    {"CountInBag",
     [](Arguments& a) -> Value {
         return SmartExpression::player()->data()->GetItemsCount(a.EvaluateAsString(0));
     }},
    {"Ife", IfEqual},
    {"Ifn", [](Arguments& a) { return OneIf(a.EvaluateAsBoolean(0)); }},

    {"GetDay", [](Arguments&) -> Value { return SmartExpression::save()->day; }},
    {"IsDay", [](Arguments&) { return OneIf(!TimeOfDay::me->is_night()); }},
    {"IsNight", [](Arguments&) { return OneIf(TimeOfDay::me->is_night()); }},
    {"GetTime", [](Arguments&) -> Value { return TimeOfDay::me->GetTimeK(); }},
    {"GetTotalTime", [](Arguments&) -> Value { return MainGame::game_time(); }},
    {"GetSessionTime", [](Arguments&) -> Value { return MainGame::session_time(); }},

    {"GetZoneQ", ZoneQuality},
    {"AddBuff", [](Arguments& a) -> Value { return BuffsLogics::AddBuff(a.EvaluateAsString(0)), true; },
     GameFunction::CHANGES},
    {"AddBuffLen", AddBuffWithLength, GameFunction::CHANGES},
    {"RemoveBuff", [](Arguments& a) -> Value { return BuffsLogics::RemoveBuff(a.EvaluateAsString(0)), true; },
     GameFunction::CHANGES},
    {"BlackList", [](Arguments& a) -> Value { return Logics().AddToBlackList(a.EvaluateAsString(0)); },
     GameFunction::CHANGES},
    {"ForceExecute", [](Arguments& a) -> Value { return Logics().ForceExecute(a.EvaluateAsString(0)); },
     GameFunction::CHANGES},
    {"ForceExecuteCond",
     [](Arguments& a) -> Value { return Logics().ForceExecuteCond(a.EvaluateAsString(0)); },
     GameFunction::CHANGES},
    {"UnlockTech", UnlockTech, GameFunction::CHANGES},
    {"UnlockCraft",
     [](Arguments& a) -> Value { return SmartExpression::save()->UnlockCraft(a.EvaluateAsString(0)), true; },
     GameFunction::CHANGES},
};

}  // namespace
