#pragma once

#include "engine/core/enum.h"

// What moves a character.
enum class MovementState : int { None, Following, GoTo, GoToVector, AnimCurve, Dash };
ENUM(MovementState, None, Following, GoTo, GoToVector, AnimCurve, Dash);

// What a character without anything to do is doing.
enum class IdleState : int { None, Waiting, Moving };
ENUM(IdleState, None, Waiting, Moving);

// Where the porter of a station is.
enum class PorterState : int { None, Waiting, GoingToDestination, GoingToSource };
ENUM(PorterState, None, Waiting, GoingToDestination, GoingToSource);
