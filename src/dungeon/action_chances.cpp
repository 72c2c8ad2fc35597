/*
 * Picks a walker's next action by weighted chance and then moves some of that weight elsewhere, so
 * that repeats become less likely. Clamping can change the sum of the weights, which is why each
 * draw is scaled to the current sum.
 */
#include "dungeon/action_chances.h"

#include <algorithm>
#include <numeric>

#include "dungeon/dungeon_random.h"
#include "engine/core/text.h"

using enum ActionChances::ActionType;

namespace {

constexpr float STEP_SHIFT = 0.05f, TURN_SHIFT = 0.1f;

}  // namespace

TYPE(ActionChances);

ActionChances ActionChances::Copy() const {
    ActionChances copy = *this;
    copy[Finish] = 0;
    return copy;
}

ActionChances::ActionType ActionChances::GetAction(bool use_finish) {
    const float roll =
        DungeonRandom::RandomFloat(0, std::accumulate(chances.begin(), chances.end() - !use_finish, 0.0f));
    float total = 0;
    // The strict comparison passes over zero chances, and stopping before the last entry makes
    // Finish the fallback. With the default chances a roll of 0.6 passes DoStep at 0.5 and stops
    // at TurnLeft, 0.725.
    const auto chosen = std::find_if(chances.begin(), chances.end() - 1,
                                     [&](float chance) { return (total += chance) > roll; });
    const auto action = static_cast<ActionType>(chosen - chances.begin());

    const auto shift = [&](ActionType to, float share) {
        ChangeChance(action, -share);
        ChangeChance(to, share);
    };
    if (action == DoStep) shift(PlaceRoom, STEP_SHIFT);
    if (action == TurnLeft) shift(TurnRight, TURN_SHIFT);
    if (action == TurnRight) shift(TurnLeft, TURN_SHIFT);
    // Gives up its whole chance, so another room becomes likely only as steps hand back 0.05 each.
    if (action == PlaceRoom) shift(DoStep, (*this)[PlaceRoom]);
    return action;
}

ActionChances::ActionType ActionChances::GetTurn() {
    // A tie goes left. From 0.225 each, the first call returns left and leaves 0.125 and 0.325, so
    // the next returns right.
    const bool left = (*this)[TurnLeft] >= (*this)[TurnRight];
    (*this)[TurnLeft] += left ? -TURN_SHIFT : TURN_SHIFT;
    (*this)[TurnRight] += left ? TURN_SHIFT : -TURN_SHIFT;
    return left ? TurnLeft : TurnRight;
}

void ActionChances::ChangeChance(ActionType type, float delta) {
    (*this)[type] = std::clamp((*this)[type] + delta, 0.0f, 1.0f);
}

std::string ActionChances::ToString() const {
    std::string text;
    for (int i = 0; i < max_actions; ++i)
        text += engine::Join(static_cast<ActionType>(i), "  \t= ", chances[i], "\n");
    return text;
}
