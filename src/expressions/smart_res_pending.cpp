// What is declared and not built yet.
// clang-format off
#include "expressions/smart_res.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "world/world_game_object.h"
#include "data/item.h"
#include "engine/scene/scene_object.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// These bodies define the same members as smart_res.cpp, so a program can link only one of the two
// files.
TYPE(SmartRes);
auto SmartRes::res() const -> GameResAtom { PENDING("SmartRes::res"); return {}; }
// Nothing is assigned to the three output arguments here, unlike in smart_res.cpp, which resets
// them first.
auto SmartRes::FillVisualData(std::string& icon_name, int& n, std::string& quality_icon, Ref<WorldGameObject> linked_wgo) -> void { PENDING("SmartRes::FillVisualData"); }
auto SmartRes::ToString() const -> std::string { PENDING("SmartRes::ToString"); return {}; }
