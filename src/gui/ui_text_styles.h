#pragma once

// The looks that texts of the GUI can have.
class UITextStyles {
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
};
