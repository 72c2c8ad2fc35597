#include "gui/button_tips.h"

#include "gui/widgets.h"

TYPE(ButtonTipsStr, engine::Component);

void ButtonTipsStr::Clear() { SetText(FindLabel(), {}); }

void ButtonTipsStr::Print(const std::vector<GameKeyTip>& tips, std::string_view separator) {
    std::string line;
    for (const GameKeyTip& tip : tips) {
        const std::string text = tip.ToString();
        line += text;
        if (!text.empty() && &tip != &tips.back()) line += separator;
    }
    SetText(FindLabel(), std::move(line));
}

void ButtonTipsStr::Print(const GameKeyTip& tip) { SetText(FindLabel(), tip.ToString()); }

void ButtonTipsStr::SetCovered(bool covered) {
    if (FindLabel()) label->SetEnabled(!covered);
}

const Ref<engine::Label>& ButtonTipsStr::FindLabel() {
    if (!label) label = object().GetComponent<engine::Label>();
    return label;
}
