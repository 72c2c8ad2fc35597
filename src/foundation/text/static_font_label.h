#pragma once

#include "engine/scene/component.h"

// A label beside it keeps its font in every language.
class StaticFontLabel : public engine::Component {
public:
    FIELDS(StaticFontLabel)
};
