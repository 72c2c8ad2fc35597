// What is declared and not built yet.
// clang-format off
#include "gui/ui_text_styles.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

auto UITextStyles::Set(engine::Label& some_label, TextStyle style) -> void { PENDING("UITextStyles::Set"); }
