/*
 * Holds the TYPE entry of StaticFontLabel, a component without fields.
 */
#include "foundation/text/static_font_label.h"

TYPE(StaticFontLabel, engine::Component);
