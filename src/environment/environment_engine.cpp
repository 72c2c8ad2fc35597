#include "environment/environment_engine.h"

#include "engine/scene/scene_object.h"
#include "environment/colour_tables.h"
#include "environment/smart_weather_state.h"
#include "environment/time_of_day.h"

TYPE(EnvironmentEngine, engine::Component);
