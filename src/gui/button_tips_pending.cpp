// What is declared and not built yet.
// clang-format off
#include "gui/button_tips.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

auto ButtonTipsStr::Clear() -> void { PENDING("ButtonTipsStr::Clear"); }
// Both Print overloads hand PENDING the same name, so that text alone does not tell whether the
// list or the single tip was asked for.
auto ButtonTipsStr::Print(const std::vector<GameKeyTip>& tips, std::string_view separator ) -> void { PENDING("ButtonTipsStr::Print"); }
auto ButtonTipsStr::Print(const GameKeyTip& tip) -> void { PENDING("ButtonTipsStr::Print"); }
auto ButtonTipsStr::Show(std::string text) -> void { PENDING("ButtonTipsStr::Show"); }
