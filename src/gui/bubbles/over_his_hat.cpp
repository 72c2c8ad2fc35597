#include "gui/bubbles/over_his_hat.h"

#include <algorithm>
#include <cmath>

#include "characters/player_character.h"
#include "data/drops/drop_res_game_object.h"
#include "engine/core/time.h"
#include "engine/scene/scene_object.h"
#include "game/main_game.h"
#include "game/vorn_consts.h"
#include "world/components_manager.h"
#include "world/interaction_component.h"
#include "world/world_game_object.h"

namespace {

bool HasKeys() {
    const Ref<WorldGameObject> player = MainGame::me->player;
    return DropResGameObject::currently_higlighted_obj ||
           (player && player->components().interaction().nearest());
}

// Over the player, not farther aside than this.
bool IsOverHim(glm::vec3 point, float aside) {
    const Ref<PlayerCharacter> him = MainGame::me->player_char;
    if (!him) return false;
    const glm::vec3 feet = him->go()->position();
    return point.y > feet.y && std::abs(point.x - feet.x) < aside;
}

}  // namespace

float OverHisHat::Lift(glm::vec3 point, bool is_up, float height) {
    constexpr float SPEED = 900;
    _is_up = is_up || (_is_up && !HasKeys() && IsOverHim(point, VornConsts::GRID_SIZE));
    const float goal = _is_up ? std::max(height - point.y, 0.0f) : 0;
    // It glides, but what has just appeared is there at once.
    const float step = SPEED * engine::Time::delta(), before = _lift.value_or(goal);
    return *(_lift = std::clamp(goal, before - step, before + step));
}

float OverHisHat::Top() {
    const Ref<PlayerCharacter> him = MainGame::me->player_char;
    return him ? him->top() : 0;
}

float OverHisHat::TopOfKeys() {
    constexpr float TWO_LINES = 90;
    return Top() + (HasKeys() ? TWO_LINES : 0);
}

bool OverHisHat::Hides(glm::vec3 point) {
    return IsOverHim(point, VornConsts::GRID_SIZE / 2.0f) && point.y < TopOfKeys();
}

bool OverHisHat::HidesKeys(glm::vec3 point) { return HasKeys() && Hides(point); }
