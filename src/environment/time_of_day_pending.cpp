// What is declared and not built yet.
// clang-format off
#include "environment/time_of_day.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "environment/serialized_time_of_day.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

TYPE(TimeOfDay);
auto TimeOfDay::SetTimeK(float k) -> void { PENDING("TimeOfDay::SetTimeK"); }
// Should PENDING return, the braces give the value 0 of the enum, which is Night.
auto TimeOfDay::time_of_day_enum() const -> TimeOfDayEnum { PENDING("TimeOfDay::time_of_day_enum"); return {}; }
// The result is an empty reference, so there is no saved hour to read from it.
auto TimeOfDay::ToSerialized() const -> Shared<SerializedTimeOfDay> { PENDING("TimeOfDay::ToSerialized"); return {}; }
auto TimeOfDay::FromSerialized(const Shared<SerializedTimeOfDay>& saved) -> void { PENDING("TimeOfDay::FromSerialized"); }
// A default LutBlend: blend 0 and no textures.
auto TimeOfDay::CalculateLutBlend(float time_k) const -> LutBlend { PENDING("TimeOfDay::CalculateLutBlend"); return {}; }
auto TimeOfDay::Update() -> void { PENDING("TimeOfDay::Update"); }
