// What is declared and not built yet.
// clang-format off
#include "crafting/player_buff.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Gives the buff's methods bodies that name themselves to PENDING. The definition comes back
// empty, the timer text is an empty string, and _tick_time stays unchanged.
auto PlayerBuff::definition() const -> engine::Def<BuffDefinition> { PENDING("PlayerBuff::definition"); return {}; }
auto PlayerBuff::CustomUpdate(float delta_time) -> void { PENDING("PlayerBuff::CustomUpdate"); }
auto PlayerBuff::GetTimerText() const -> std::string { PENDING("PlayerBuff::GetTimerText"); return {}; }
