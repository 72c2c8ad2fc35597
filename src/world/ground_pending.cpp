// What is declared and not built yet.
// clang-format off
#include "world/ground.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

TYPE(Ground);
TYPE(GroundObject);
// Gives 0 for every place, without the ground shift.
auto GroundObject::GetGroundZ(glm::vec2 pos) -> float { PENDING("GroundObject::GetGroundZ"); return {}; }
// The value is not stored, so _can_move stays as it was.
auto GroundObject::set_can_move(bool value) -> void { PENDING("GroundObject::set_can_move"); }
// Doesn't put the object on the update list, so OnDisable has nothing to undo.
auto GroundObject::OnEnable() -> void { PENDING("GroundObject::OnEnable"); }
auto GroundObject::OnDisable() -> void { PENDING("GroundObject::OnDisable"); }
auto GroundObject::CustomUpdate() -> void { PENDING("GroundObject::CustomUpdate"); }
