#pragma once

#include <vector>

#include "gui/widgets_fwd.h"

// On the frame of a window: makes it as tall as the longest of its lists needs. It is never taller than it
// was made, and keeps its middle there; or its top, when it hangs. The lists have to be anchored to it.
class FittedFrame : public engine::Component {
public:
    std::vector<Ref<engine::ScrollView>> lists;
    Ref<engine::Table> rows;  // of the first list: when not all fit in, the frame ends below a whole one

    // Fits the frame of a window, if it has such a one, once its lists are laid out, and shows their
    // beginning. `room` stays free below their rows.
    static void Fit(const engine::SceneObject& window, int room = 0, bool hangs = false);

private:
    int NeededHeight(int room) const;
    int CutRow() const;
    void Take(int height, bool hangs);

    int _tallest = 0;  // none before the first time
    float _home = 0;   // its y then

    FIELDS(FittedFrame, lists, rows)
};
