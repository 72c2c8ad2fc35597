/*
 * Measures texts before they are shown, copies text styles between labels and writes short texts
 * as sprites. Each LabelSizeCalculator puts its label in one shared list when it starts; Calc
 * finds the entry with the font of the target, gives it the target's layout and reads its size. So
 * a calculator must have started before texts in its font can be measured. Styles and sprite texts
 * do not use that list.
 */
#include "gui/label_helpers.h"

#include "engine/core/per_run.h"
#include "engine/render/sprite_renderer.h"
#include "foundation/sprites/easy_sprites_collection.h"
#include "foundation/text/kwl.h"
#include "gui/ui_text_styles.h"
#include "gui/widgets.h"

using engine::Label;

TYPE(LabelSizeCalculator, engine::Component);
TYPE(SpriteText, engine::Component);
TYPE(UITextStyles, engine::Component);

namespace {

engine::PerRun<std::vector<Ref<Label>>> measuring_labels;

// By the font that both have now, which may be that of the language.
Ref<Label> MeasuringLabelFor(const Label& target) {
    // The first match wins. Entries are added in Start and not taken out here, so an empty Ref is
    // passed over before its font is read.
    for (const Ref<Label>& label : *measuring_labels) {
        if (label && label->font() == target.font()) return label;
    }
    return nullptr;
}

std::string NameOfFont(const Label& label) { return label.font() ? label.font()->name : "no font"; }

}  // namespace

void LabelSizeCalculator::Start() {
    label = object().GetComponent<Label>();
    // Without a font no target could be matched by it, so the label stays out of the list.
    if (!label->font()) return LogError(object().name(), ": No font");
    // A language with a font of its own gives it to all of them.
    if (MeasuringLabelFor(*label) && !KwL::IsEastern())
        return LogError("Label size calculator for ", NameOfFont(*label), " already exists");
    measuring_labels->push_back(label);
}

glm::vec2 LabelSizeCalculator::Calc(const Label& target_label, const std::string& text) {
    const Ref<Label> label = MeasuringLabelFor(target_label);
    if (!label) {
        LogError(target_label.object().name(), ": No label size calculator for ", NameOfFont(target_label));
        return {0, 0};
    }
    // The measuring label is shared and keeps what the last call left in it, so the layout is
    // copied each time. The text goes in after that, and the size is read last.
    label->SetSize(target_label.size());
    label->SetFontSize(target_label.font_size());
    label->SetAlignment(target_label.alignment());
    label->SetOverflow(target_label.overflow());
    label->SetOverflowWidth(target_label.overflow_width());
    label->SetFloatSpacing(target_label.float_spacing());
    label->SetSpacing(target_label.spacing());
    KwL::EnsureLabelHasCorrectFont(label, true);
    label->SetText(text);
    return label->size();
}

void LabelSizeCalculator::ApplyLanguageChange() {
    for (const Ref<Label>& label : *measuring_labels) KwL::EnsureLabelHasCorrectFont(label, true);
}

void UITextStyles::Set(Label& some_label, TextStyle style) {
    if (style == TextStyle::None) return;
    // The value of the style is the index in style_labels, so the order of those labels has to
    // follow the enum.
    const Label& model = *me->style_labels.at(static_cast<std::size_t>(style));
    some_label.SetFont(model.font());
    some_label.SetFontSize(model.font_size());
    some_label.SetColor(model.color());
    some_label.SetEffect(model.effect());
    some_label.SetEffectColor(model.effect_color());
    some_label.SetEffectDistance(model.effect_distance());
    // Just the line spacing comes from the model; the label keeps its own spacing between letters.
    some_label.SetSpacing({some_label.spacing().x, model.spacing().y});
    // The width is copied, the overflow mode is not.
    if (model.overflow() != engine::LabelOverflow::Free) some_label.SetWidth(model.width());
}

void SpriteText::SetText(std::string_view txt) {
    // The template is found here too: it is switched off with the rest but kept for the copies
    // below. The test for destroying() keeps an old sign from being destroyed twice.
    for (auto* old : object().GetComponentsInChildren<engine::SpriteRenderer>(engine::Among::All)) {
        old->object().SetActive(false);
        if (prefab != old && !old->object().destroying()) engine::Destroy(&old->object());
    }
    for (std::size_t i = 0; i < txt.size(); ++i) {
        const Ref<engine::SpriteRenderer> sign = ExtentionTools::Copy(prefab);
        // Signs are laid from the last to the first, to the left. With "42" and a padding of
        // 10/96, "2" stands at 0 and "4" at about -0.104.
        sign->object().SetLocalPosition({-padding * i, 0, 0});
        // Goes by bytes: with the default prefix, '2' asks for "sprfont_2".
        sign->sprite = EasySpritesCollection::GetSprite(sprite_prefix + txt[txt.size() - 1 - i]);
    }
}
