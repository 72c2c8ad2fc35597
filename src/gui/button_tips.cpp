/*
 * Joins the tips into one line and writes it to the label. The tips and separator are kept, so
 * Redraw can build the line again without the caller. SetCovered only switches the label on and
 * off.
 */
#include "gui/button_tips.h"

#include "gui/widgets.h"

TYPE(ButtonTipsStr, engine::Component);

void ButtonTipsStr::Clear() { Print({}); }

void ButtonTipsStr::Print(std::vector<GameKeyTip> tips, std::string separator) {
    _tips = std::move(tips);
    _separator = std::move(separator);
    Redraw();
}

void ButtonTipsStr::Redraw() {
    std::string line;
    for (const GameKeyTip& tip : _tips) {
        const std::string text = tip.ToString();
        line += text;
        // A tip with an empty text adds no separator either.
        if (!text.empty() && &tip != &_tips.back()) line += _separator;
    }
    SetText(FindLabel(), std::move(line));
    ShowPlate();
}

void ButtonTipsStr::SetCovered(bool covered) {
    if (FindLabel()) label->SetEnabled(!covered);
    ShowPlate();
}

void ButtonTipsStr::ShowPlate() {
    // Reads label unchecked, so both callers run FindLabel first.
    if (plate) plate->object().SetActive(label->enabled() && !label->text().empty());
}

const Ref<engine::Label>& ButtonTipsStr::FindLabel() {
    if (!label) label = object().GetComponent<engine::Label>();
    return label;
}
