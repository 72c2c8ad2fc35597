#pragma once

#include <string_view>

#include "engine/gui/text/text_layout.h"

namespace engine {

// The picture that labels show for a name in brackets: content/sprites/icons/hp.png for "(hp)". The buttons
// of a gamepad, which begin with a capital letter, are found in files like "pad_a". In the names of the files
// "*", "+" and "-" are written out: "star", "plus", "minus".
TextIcon FindTextIcon(std::string_view name);

}  // namespace engine
