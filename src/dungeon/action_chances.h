#pragma once

#include <array>
#include <string>

#include "engine/core/fields.h"

// How much a walker feels like each of its actions. Every choice makes the same one less likely next time.
struct ActionChances {
    enum class ActionType : int { DoStep, TurnLeft, TurnRight, PlaceRoom, Finish };
    static constexpr int max_actions = 5;

    std::array<float, max_actions> chances{0.5f, 0.225f, 0.225f, 0.05f, 0};

    // For a new walker: the same, without any chance of Finish.
    ActionChances Copy() const;
    // Takes one draw; Finish when nothing else has a chance.
    ActionType GetAction(bool use_finish);
    // The likelier turn, without a draw.
    ActionType GetTurn();
    // Keeps it from 0 to 1.
    void ChangeChance(ActionType type, float delta);
    std::string ToString() const;

    float& operator[](ActionType type) { return chances[static_cast<std::size_t>(type)]; }

    FIELDS(ActionChances, chances)
};
ENUM(ActionChances::ActionType, DoStep, TurnLeft, TurnRight, PlaceRoom, Finish);
