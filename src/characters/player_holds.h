#pragma once

#include "foundation/text/engine_words.h"

// Who keeps the player from acting, beside open windows: a scene, his death, a zombie that is waking up.
// Whoever takes control says for how long, by a question that is asked each frame. Its first no, or the end
// of its owner, gives control back, so nobody can go away and leave the player standing.
class PlayerHolds {
public:
    // A cinematic hold brings the black bars, and the HUD fades.
    static void Take(bool cinematic, Function<bool()> as_long_as);
    // Ends the holds that were taken with this question, or all of them without one.
    static void LetGo(bool cinematic, const Function<bool()>& as_long_as = nullptr);

    static bool IsHeld();
    // Whether a hold is cinematic or, when there is none, the last change was.
    static bool is_cinematic();

    // For the frame: notes that the last one has ended.
    static void Update();
};
