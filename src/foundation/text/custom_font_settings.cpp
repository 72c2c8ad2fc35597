/*
 * Writes a list of colours, anchors and table offsets to the object, and can put the former values
 * back. Both directions first make sure that the former values have been read, then send their
 * list through the same switch.
 */
#include "foundation/text/custom_font_settings.h"

#include "engine/gui/text/label.h"
#include "foundation/text/engine_words.h"
#include "gui/tables.h"

TYPE(CustomFontSettings::CustomParameterSetting);
TYPE(CustomFontSettings, engine::Component);
TYPE(StaticFontLabel, engine::Component);

void CustomFontSettings::Apply() {
    CheckCache();
    for (const CustomParameterSetting& setting : pars) SetCustomParam(setting);
}

// Without an Apply before it, this writes back the values that it has just read, so the object
// keeps its look.
void CustomFontSettings::Restore() {
    CheckCache();
    for (const CustomParameterSetting& setting : _original_pars) SetCustomParam(setting);
}

void CustomFontSettings::CheckCache() {
    // Equal lengths mean that the originals are known already. Reading them again after Apply
    // would take the changed values for the originals.
    if (_original_pars.size() == pars.size()) return;
    for (const CustomParameterSetting& setting : pars)
        _original_pars.push_back(ReadCustomParam(setting.param));
}

CustomFontSettings::CustomParameterSetting CustomFontSettings::ReadCustomParam(CustomParameter par) const {
    const Ref<engine::Label> label = object().GetComponent<engine::Label>();
    const Ref<engine::Widget> widget = object().GetComponent<engine::Widget>();
    // Only the component that the kind needs is used: a Label for the colours, a Widget for the
    // anchors, a linked SimpleUITable for the offset. That one has to be there.
    switch (par) {
        case CustomParameter::Color:
            return {par, label->color()};
        case CustomParameter::EffectColor:
            return {par, label->effect_color()};
        case CustomParameter::TopAnchor:
            // Numbers travel in v while the colour keeps its default; of an anchor only the
            // absolute part is remembered.
            return {par, {}, static_cast<float>(widget->top_anchor().absolute)};
        case CustomParameter::BottomAnchor:
            return {par, {}, static_cast<float>(widget->bottom_anchor().absolute)};
        case CustomParameter::SimpleUITableOffset:
            return {par, {}, static_cast<float>(object().GetLink<SimpleUITable>()->offset)};
    }
    // Reached only by a value outside the enum, as each case returns.
    throw std::out_of_range("a font setting of an unknown kind");
}

void CustomFontSettings::SetCustomParam(const CustomParameterSetting& data) {
    const Ref<engine::Label> label = object().GetComponent<engine::Label>();
    const Ref<engine::Widget> widget = object().GetComponent<engine::Widget>();
    switch (data.param) {
        case CustomParameter::Color:
            return label->SetColor(data.color);
        case CustomParameter::EffectColor:
            return label->SetEffectColor(data.color);
        case CustomParameter::TopAnchor:
            return widget->SetTopAnchor(widget->top_anchor().MovedTo(engine::ToInt(data.v)));
        case CustomParameter::BottomAnchor:
            return widget->SetBottomAnchor(widget->bottom_anchor().MovedTo(engine::ToInt(data.v)));
        case CustomParameter::SimpleUITableOffset:
            object().GetLink<SimpleUITable>()->offset = engine::ToInt(data.v);
            return;
    }
    throw std::out_of_range("a font setting of an unknown kind");
}
