/*
 * Works out how far a text over a thing must rise to clear the player's hat, and whether a text
 * would lie on him or on the key hints above him. Lift keeps its state from frame to frame and is
 * meant to be called once in each; the rest is worked out afresh from the player's position.
 */
#include "gui/bubbles/over_his_hat.h"

#include <algorithm>
#include <cmath>

#include "characters/player_character.h"
#include "data/drops/drop_res_game_object.h"
#include "engine/core/time.h"
#include "engine/scene/scene_object.h"
#include "game/main_game.h"
#include "game/vorn_consts.h"
#include "gui/base_gui.h"
#include "world/components_manager.h"
#include "world/interaction_component.h"
#include "world/world_game_object.h"

namespace {

constexpr float TWO_LINES = 90;

// A highlighted drop is enough; otherwise the nearest thing must have something in its bubble.
bool HasKeys() {
    if (DropResGameObject::currently_higlighted_obj) return true;
    const Ref<WorldGameObject> player = MainGame::me->player;
    const Ref<WorldGameObject> at_hand = player ? player->components().interaction().nearest() : nullptr;
    return at_hand && at_hand->bubble().has_data();
}

// How far aside of him, if it is higher than his feet.
std::optional<float> AsideOfHim(glm::vec3 point) {
    const Ref<PlayerCharacter> him = MainGame::me->player_char;
    if (!him || point.y <= him->go()->position().y) return {};
    return std::abs(point.x - him->go()->position().x);
}

}  // namespace

float OverHisHat::Lift(glm::vec3 point, bool is_up, float height) {
    constexpr float SPEED = 900;
    // Once up, it stays up while he is within one grid cell and no keys show.
    _is_up = is_up || (_is_up && !HasKeys() &&
                       AsideOfHim(point).value_or(VornConsts::GRID_SIZE) < VornConsts::GRID_SIZE);
    // For a height of 200 and a point at 140 the goal is 60; at 60 frames a second it moves 15 a
    // frame and arrives in four.
    const float goal = _is_up ? std::max(height - point.y, 0.0f) : 0;
    // It glides, but what has just appeared is there at once.
    const float step = SPEED * engine::Time::delta(), before = _lift.value_or(goal);
    return *(_lift = std::clamp(goal, before - step, before + step));
}

float OverHisHat::Top() {
    const Ref<PlayerCharacter> him = MainGame::me->player_char;
    return him ? him->top() : 0;
}

float OverHisHat::TopOfKeys() { return Top() + (HasKeys() ? TWO_LINES : 0); }

bool OverHisHat::Covers(glm::vec3 point, float width) {
    constexpr float HALF_OF_HIM = 24, HALF_OF_KEYS = 50, ONE_LINE = 40;
    const std::optional<float> aside = AsideOfHim(point);
    if (!aside) return false;
    // Measured from the edge of the text: 40 aside with a width of 30 leaves 25, which clears him
    // but not the keys.
    const float gap = *aside - width / 2;
    return (gap < HALF_OF_HIM && point.y < Top()) ||
           (gap < HALF_OF_KEYS && point.y > Top() - ONE_LINE && point.y < TopOfKeys());
}

bool OverHisHat::Hides(glm::vec3 point, float width) {
    return BaseGUI::all_guis_closed() && Covers(point, width);
}
