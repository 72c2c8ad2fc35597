#include "gui/localized_label.h"

#include "engine/gui/label.h"
#include "foundation/kwl.h"

TYPE(LocalizedLabel, engine::Component);

void LocalizedLabel::Localize() {
    const Ref<engine::Label> label = object().GetComponent<engine::Label>();
    if (_lng_token.empty()) _lng_token = token.empty() ? label->text() : token;
    if (_lng_token.empty()) {
        LogError(object().name(), ": LocalizedLabel token is empty");
        return;
    }
    const std::string text = KwL::L(_lng_token);
    if (text.find("%1") != std::string::npos) PENDING("pictures of keys in the texts of windows");
    label->SetText(prefix + ColorizeTags(text, text_color));
    KwL::EnsureLabelHasCorrectFont(label, true);
}

std::string LocalizedLabel::ColorizeTags(std::string s, TextColor color) {
    if (s.find('<') == std::string::npos || s.find('>') == std::string::npos) return s;
    const char* code = "FFFFFF";
    if (color == TextColor::SpeechBubble) code = "bb5c1c";
    if (color == TextColor::Tutorial || color == TextColor::Task) code = "FFBD00";
    engine::ReplaceAll(s, "<", engine::Join("[c][", code, "]"));
    engine::ReplaceAll(s, ">", "[-][/c]");
    return s;
}
