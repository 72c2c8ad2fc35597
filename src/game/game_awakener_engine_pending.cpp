// What is declared and not built yet.
// clang-format off
#include "game/game_awakener_engine.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "game/simplified_object.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// These members are also defined in game_awakener_engine.cpp; a program can link only one of the
// two files.
TYPE(GameAwakenerEngine);
// A caller that goes on after PENDING gets an empty Ref.
auto GameAwakenerEngine::me() -> Ref<GameAwakenerEngine> { PENDING("GameAwakenerEngine::me"); return {}; }
auto GameAwakenerEngine::Init() -> void { PENDING("GameAwakenerEngine::Init"); }
auto GameAwakenerEngine::ScanMap() -> void { PENDING("GameAwakenerEngine::ScanMap"); }
auto GameAwakenerEngine::PreWarm() -> void { PENDING("GameAwakenerEngine::PreWarm"); }
auto GameAwakenerEngine::Stop() -> void { PENDING("GameAwakenerEngine::Stop"); }
// The list and the counters stay as they are.
auto GameAwakenerEngine::Update() -> void { PENDING("GameAwakenerEngine::Update"); }
