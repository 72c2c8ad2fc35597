#pragma once

#include <vector>

#include "engine/core/color.h"
#include "engine/scene/component.h"

// What a custom font may change besides the font.
enum class CustomFontParameter : int { Color, EffectColor, TopAnchor, BottomAnchor, SimpleUITableOffset };
ENUM(CustomFontParameter, Color, EffectColor, TopAnchor, BottomAnchor, SimpleUITableOffset);

// What else changes on its object while the texts are written in the font of a language of their own.
class CustomFontSettings : public engine::Component {
public:
    using CustomParameter = CustomFontParameter;

    struct CustomParameterSetting {
        CustomParameter param{};
        engine::Color color;
        float v = 0;
        FIELDS(CustomParameterSetting, param, color, v)
    };

    std::vector<CustomParameterSetting> pars;

    void Apply();
    // Back to how it was before the first change.
    void Restore();

private:
    void CheckCache();
    CustomParameterSetting ReadCustomParam(CustomParameter par) const;
    void SetCustomParam(const CustomParameterSetting& data);

    std::vector<CustomParameterSetting> _original_pars;

    FIELDS(CustomFontSettings, pars)
};

// A label beside it keeps its font in every language.
class StaticFontLabel : public engine::Component {
public:
    FIELDS(StaticFontLabel)
};
