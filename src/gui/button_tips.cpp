#include "gui/button_tips.h"

#include "engine/gui/text/label.h"

TYPE(ButtonTipsStr, engine::Component);

void ButtonTipsStr::Clear() { Show({}); }

void ButtonTipsStr::Print(const std::vector<GameKeyTip>& tips, std::string_view separator) {
    std::string line;
    for (const GameKeyTip& tip : tips) {
        const std::string text = tip.ToString();
        line += text;
        if (!text.empty() && &tip != &tips.back()) line += separator;
    }
    Show(std::move(line));
}

void ButtonTipsStr::Print(const GameKeyTip& tip) { Show(tip.ToString()); }

void ButtonTipsStr::Show(std::string text) {
    if (!label) label = object().GetComponent<engine::Label>();
    if (label) label->SetText(std::move(text));
}
