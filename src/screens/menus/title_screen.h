#pragma once

#include "engine/scene/component.h"
#include "foundation/text/engine_words.h"

// The picture behind the main menu. There may be none.
class TitleScreen : public engine::Component {
public:
    static inline Ref<TitleScreen> me;

    static void Show();
    static void Hide();

    void Awake() override;

    FIELDS(TitleScreen)
};

// Keeps the pixels of that picture whole on every screen, through the camera beside it.
class TitleScreenCamera : public engine::Component {
public:
    void Update() override;

    FIELDS(TitleScreenCamera)
};
