/*
 * Builds the text of a label from a token: prefix, gamepad picture and translated text, with key
 * pictures put in for the numbered marks. Localize can be repeated at any time, because the token
 * and the first line spacing are remembered apart from the label they are read from.
 */
#include "gui/localized_label.h"

#include "engine/gui/text/label.h"
#include "foundation/text/kwl.h"
#include "input/game_key_tip.h"
#include "input/vorn_input.h"
#include "platform/platform_specific.h"

TYPE(LocalizedLabel, engine::Component);

void LocalizedLabel::Localize() {
    const Ref<engine::Label> label = object().GetComponent<engine::Label>();
    // Remembered on the first call: after it the label holds the translation, which is no longer
    // an id.
    if (_lng_token.empty()) _lng_token = token.empty() ? label->text() : token;
    if (_lng_token.empty()) {
        LogError(object().name(), ": LocalizedLabel token is empty");
        return;
    }
    std::string text = prefix + PlatformSpecific::GetGamepadButtonSymbol(gamepad_button_prefix) +
                       ColorizeTags(KwL::L(_lng_token), text_color);
    // From the last, so that "%1" is not found in "%10".
    for (std::size_t n = replace_params_with_keys.size(); n > 0; --n) {
        // Marks count from 1 and the vector from 0, so "%1" takes the key at index 0.
        engine::ReplaceAll(text, engine::Join("%", n), GameKeyTip::GetIcon(replace_params_with_keys[n - 1]));
    }
    label->SetText(std::move(text));
    if (modify_line_spacing_for_gamepad) {
        // Read once, before the gamepad value can replace it, so that it can be put back later.
        if (!_remembered_line_spacing) _remembered_line_spacing = label->spacing().y;
        label->SetSpacing({label->spacing().x,
                           VornInput::gamepad_active() ? gamepad_line_spacing : *_remembered_line_spacing});
    }
    KwL::EnsureLabelHasCorrectFont(label, true);
}

void LocalizedLabel::LocalizeAllBelow(const engine::SceneObject& object) {
    for (auto* label : object.GetComponentsInChildren<LocalizedLabel>(engine::Among::All)) label->Localize();
}

void LocalizedLabel::SetToken(const std::string& id) {
    _lng_token = token = id;
    Localize();
}

std::string LocalizedLabel::ColorizeTags(std::string s, TextColor color) {
    // Needs both signs somewhere in the text; with just one kind it stays as it is.
    if (s.find('<') == std::string::npos || s.find('>') == std::string::npos) return s;
    const char* code = "FFFFFF";
    if (color == TextColor::SpeechBubble) code = "bb5c1c";
    if (color == TextColor::Tutorial || color == TextColor::Task) code = "FFBD00";
    // With Tutorial, "<Save>" becomes "[c][FFBD00]Save[-][/c]".
    engine::ReplaceAll(s, "<", engine::Join("[c][", code, "]"));
    engine::ReplaceAll(s, ">", "[-][/c]");
    return s;
}
