#include "gui/bubbles/over_his_hat.h"

#include <algorithm>
#include <cmath>

#include "characters/player_character.h"
#include "engine/core/time.h"
#include "engine/scene/scene_object.h"
#include "game/main_game.h"
#include "game/vorn_consts.h"

float OverHisHat::Lift(glm::vec3 point, bool is_at_hand, float height_of_other) {
    constexpr float ASIDE = VornConsts::GRID_SIZE, SPEED = 900;
    const Ref<PlayerCharacter> him = MainGame::me->player_char;
    if (!him) return 0;
    const glm::vec3 feet = him->go()->position();
    const bool would_hide_him = point.y > feet.y && std::abs(point.x - feet.x) < ASIDE;
    _is_up = is_at_hand || (_is_up && would_hide_him);
    const float goal = _is_up ? std::max({point.y, him->top(), height_of_other}) - point.y : 0;
    // It glides, but what has just appeared is there at once.
    const float step = SPEED * engine::Time::delta(), before = _lift.value_or(goal);
    return *(_lift = std::clamp(goal, before - step, before + step));
}
