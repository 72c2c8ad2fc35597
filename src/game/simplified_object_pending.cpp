// What is declared and not built yet.
// clang-format off
#include "game/simplified_object.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "map/chunked_game_object.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

TYPE(SimplifiedObject);
TYPE(SimplifiedWGO);
TYPE(SimplifiedNonWGO);
auto SimplifiedObject::RestoreAll(engine::SceneObject& root) -> void { PENDING("SimplifiedObject::RestoreAll"); }
auto SimplifiedObject::CommonRestore(engine::SceneObject& o) -> void { PENDING("SimplifiedObject::CommonRestore"); }
// Both Restore methods must return a value, so a default Ref follows PENDING. A caller has to
// reckon with getting no object, while RestoreAll and CommonRestore above do nothing with the one
// they are passed.
auto SimplifiedWGO::Restore() -> Ref<engine::SceneObject> { PENDING("SimplifiedWGO::Restore"); return {}; }
auto SimplifiedNonWGO::Restore() -> Ref<engine::SceneObject> { PENDING("SimplifiedNonWGO::Restore"); return {}; }
