#pragma once

#include "engine/core/callback.h"
#include "engine/core/log.h"
#include "engine/core/numbers.h"
#include "engine/core/shared.h"
#include "engine/core/tracked.h"

// The words of the engine that every file of the game uses, without their prefix.
using engine::Callback;
using engine::Def;
using engine::Event;
using engine::Fresh;
using engine::Function;
using engine::LogError;
using engine::LogInfo;
using engine::LogWarning;
using engine::Own;
using engine::Ref;
using engine::RoundEven;
using engine::RoundToInt;
using engine::Shared;
