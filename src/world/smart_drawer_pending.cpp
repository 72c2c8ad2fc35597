// What is declared and not built yet.
// clang-format off
#include "world/smart_drawer.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "world/world_game_object.h"
#include "engine/scene/scene_object.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Gives the drawer and its atoms bodies that pass their own names to PENDING. Both questions to an
// atom are answered with false, and Redraw does not ask them.
TYPE(SmartDrawerAtom);
TYPE(SmartDrawer);
auto SmartDrawerAtom::CheckNeedRecalc(float delta_time) -> bool { PENDING("SmartDrawerAtom::CheckNeedRecalc"); return {}; }
auto SmartDrawerAtom::Holds(WorldGameObject& wgo) const -> bool { PENDING("SmartDrawerAtom::Holds"); return {}; }
auto SmartDrawer::Redraw(bool force) -> void { PENDING("SmartDrawer::Redraw"); }
