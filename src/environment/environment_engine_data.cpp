/*
 * Holds the TYPE entries of the weather data; the header only forward-declares Texture.
 */
#include "environment/environment_engine_data.h"

#include "engine/render/texture.h"

TYPE(SwitchableWeatherState);
TYPE(ForcedWeatherState);
TYPE(LUTAtom);
TYPE(SerializedWeatherState);
TYPE(EnvironmentEngineData);
