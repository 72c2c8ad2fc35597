/*
 * Shows or hides each piece by testing its condition against the world object above it in the
 * scene. Redraw runs every frame through Update, but an atom is tested only when its own clock
 * reaches its period, or at once when forced. Nothing is remembered between tests: Holds reads the
 * inventory, parameters, worker, time and weather afresh.
 */
#include "world/look/smart_drawer.h"

#include <cmath>

#include "characters/porter_station.h"
#include "crafting/craft_component.h"
#include "data/item.h"
#include "engine/core/time.h"
#include "environment/environment_engine.h"
#include "environment/smart_weather_state.h"
#include "environment/time_of_day.h"
#include "foundation/extention_tools.h"
#include "world/components_manager.h"
#include "world/world_game_object.h"

namespace {

// Without an environment or a channel of this type the weather counts as 0, so with a
// `float_value` of 0 "Less" holds and "More" doesn't.
float Weather(WeatherType type) {
    const Ref<SmartWeatherState> channel =
        EnvironmentEngine::me ? EnvironmentEngine::me->FindStateByType(type) : nullptr;
    return channel ? channel->value : 0;
}

}  // namespace

TYPE(SmartDrawerAtom);
TYPE(SmartDrawer, engine::Component);

// The clock restarts from zero and drops what ran over: with a period of 0.5 and frames of 0.2 it
// answers true on every third call. A period of 0 is due on every call.
bool SmartDrawerAtom::CheckNeedRecalc(float delta_time) {
    cur_update_time += delta_time;
    if (cur_update_time < update_period) return false;
    cur_update_time = 0;
    return true;
}

bool SmartDrawerAtom::Holds(WorldGameObject& wgo) const {
    using enum SmartDrawingCondition;
    const Item& data = *wgo.data();
    const auto parameter = [&] { return data.GetParam(string_value); };
    const auto units = [&] { return data.GetItemsCount(string_value); };
    switch (condition) {
        case None:
            return false;
        case OnCrafting:
            return wgo.components().craft().is_crafting();
        case ItemsEqual:
            return std::ssize(data.inventory) == int_value;
        case ItemsMoreEqual:
            return std::ssize(data.inventory) >= int_value;
        case ContainItem:
            return static_cast<bool>(data.GetItemWithID(string_value));
        case ConcreteItemsMore:
            return units() > int_value;
        case ConcreteItemsBetween:
            // The lower bound is left out so that neighbouring ranges don't overlap: with 0 to 5
            // and 5 to 10, five units show only the first piece.
            return units() > int_value && units() <= int_value_2;
        case GameResEqual:
            return std::abs(parameter() - float_value) < 0.001f;
        case GameResMore:
            return parameter() > float_value;
        case GameResLess:
            return parameter() <= float_value;
        case GameResBetween:
            return parameter() > float_value && parameter() <= float_value_2;
        case DayTime_Day:
        case DayTime_Night:
            // Comparing with the condition lets one test serve both cases. Without a TimeOfDay it
            // counts as day.
            return (TimeOfDay::me && TimeOfDay::me->is_night()) == (condition == DayTime_Night);
        case RainLess:
        case RainMore:
            return (Weather(WeatherType::Rain) > float_value) == (condition == RainMore);
        case WindLess:
        case WindMore:
            return (Weather(WeatherType::Wind) > float_value) == (condition == WindMore);
        case FogLess:
        case FogMore:
            return (Weather(WeatherType::Fog) > float_value) == (condition == FogMore);
        case NoLinkedWorker:
            return !wgo.has_linked_worker();
        case HasLinkedWorker:
            return wgo.has_linked_worker();
        case PorterStationStateIsNot:
            // Not a plain negation: without a worker or a porter station it is false as well.
            return wgo.has_linked_worker() && wgo.porter_station() &&
                   static_cast<int>(wgo.porter_station()->state) != int_value;
    }
    // Every named condition returns above, so only a number outside the enum gets here.
    throw std::out_of_range("condition");
}

void SmartDrawer::Redraw(bool force) {
    if (!_wgo) _wgo = object().GetComponentInParent<WorldGameObject>(engine::Among::All);
    if (!_wgo) return;
    for (SmartDrawerAtom& atom : smart_drawer_atoms) {
        // A forced redraw skips CheckNeedRecalc, so it leaves the clocks as they were.
        if (force || atom.CheckNeedRecalc(engine::Time::delta()))
            ExtentionTools::SetActive(atom.obj, atom.Holds(*_wgo));
    }
}
