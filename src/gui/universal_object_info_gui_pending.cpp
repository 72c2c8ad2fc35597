// What is declared and not built yet.
// clang-format off
#include "gui/universal_object_info_gui.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// The const and the reference belong to the signature; without them this would match no
// declaration in the class and not compile.
auto UniversalObjectInfoGUI::Draw(const UniversalObjectInfo& data) -> void { PENDING("UniversalObjectInfoGUI::Draw"); }
// Being private limits who may call it, not where it is defined.
auto UniversalObjectInfoGUI::DrawIcon(const UniversalObjectInfo& data) -> void { PENDING("UniversalObjectInfoGUI::DrawIcon"); }
auto UniversalObjectInfoGUI::DrawRightItems(const UniversalObjectInfo& data) -> void { PENDING("UniversalObjectInfoGUI::DrawRightItems"); }
