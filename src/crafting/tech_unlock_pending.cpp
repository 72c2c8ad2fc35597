// What is declared and not built yet.
// clang-format off
#include "crafting/tech_unlock.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Both arguments are left unused, so the members keep the defaults from the header: type Craft, an
// empty id and visible true.
TechUnlock::TechUnlock(std::string unlock_id, TechUnlockType unlock_type) {}
auto TechUnlock::GetData() const -> const TechUnlockData& { PENDING("TechUnlock::GetData"); throw std::logic_error("not built yet"); }
auto TechUnlock::GetTooltip(const Ref<Tooltip>& tooltip) const -> void { PENDING("TechUnlock::GetTooltip"); }
