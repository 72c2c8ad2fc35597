#pragma once

#include <vector>

#include "gui/widgets_fwd.h"

// The looks that texts of the GUI can have, each as a label that is never seen.
class UITextStyles : public engine::Component {
public:
    enum class TextStyle : int {
        None = -1,
        Usual,
        InteractionHint,
        DialogText,
        HintTitle,
        TinyDescription,
        QualityHint
    };

    static inline Ref<UITextStyles> me;

    std::vector<Ref<engine::Label>> style_labels;  // in the order of the styles

    // Gives a label that look.
    static void Set(engine::Label& some_label, TextStyle style);

    void Awake() override { me = this; }

    FIELDS(UITextStyles, style_labels)
};
