/*
 * Screens the amounts reported for money and resources: the three reporting methods share one
 * check, and since it returns nothing, callers carry on the same way after a warning.
 */
#include "platform/stats.h"

#include "engine/core/log.h"

namespace {

void CheckAmount(const char* event, const char* kind, std::string_view name, float amount) {
    // NaN fails this comparison as well, so it is warned about like 0 or -5.
    if (amount > 0) return;
    engine::LogWarning(event, ": Stats error: can't send a zero or negative number, ", kind, " = ", name,
                       ", amount = ", amount);
}

}  // namespace

void Stats::PlayerAddMoney(float amount, std::string_view trader_name) {
    CheckAmount("PlayerAddMoney", "trader_name", trader_name, amount);
}

void Stats::PlayerDecMoney(float amount, std::string_view trader_name) {
    CheckAmount("PlayerDecMoney", "trader_name", trader_name, amount);
}

// The direction plays no part in the check, so a loss of 3 is reported as 3, not -3.
void Stats::ResourceEvent(bool, std::string_view resource_name, float amount, std::string_view) {
    CheckAmount("ResourceEvent", "resource_name", resource_name, amount);
}
