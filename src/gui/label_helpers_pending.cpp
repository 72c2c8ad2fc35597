// What is declared and not built yet.
// clang-format off
#include "gui/label_helpers.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Has the same signature as the definition in label_helpers.cpp, as do the three below, so a
// program can link just one of the two sets. Past PENDING the size is zero.
auto LabelSizeCalculator::Calc(const engine::Label& target_label, const std::string& text) -> glm::vec2 { PENDING("LabelSizeCalculator::Calc"); return {}; }
auto LabelSizeCalculator::ApplyLanguageChange() -> void { PENDING("LabelSizeCalculator::ApplyLanguageChange"); }
auto LabelSizeCalculator::Start() -> void { PENDING("LabelSizeCalculator::Start"); }
auto SpriteText::SetText(std::string_view txt) -> void { PENDING("SpriteText::SetText"); }
