#pragma once

#include <cstdint>
#include <vector>

#include "engine/core/tracked.h"

namespace engine {

class GuiRect;
class LayoutGroup;
class Panel;

// The interface as a whole: keeps it laid out and its pictures ready. What does not change costs next to
// nothing, what is not active nothing at all.
class Gui {
public:
    // For the frame, after all updates: anchors from above to below, the tables that asked for it, then the
    // pictures of the panels in which something has changed.
    static void LayOut();

    // All active panels, back to front.
    static const std::vector<Panel*>& panels();

    // Another number after every change of an area, and after every change of what shows.
    static std::int64_t areas_version();
    static std::int64_t version();

private:
    friend class GuiRect;
    friend class GuiRoot;
    friend class LayoutGroup;

    static void Add(GuiRect& rect);
    static void Remove(GuiRect& rect);
    static void Note(GuiRect& rect, bool takes_other_area);
    static void LayOutLater(const Ref<LayoutGroup>& group);

    static void UpdateAnchors();
    static void BuildPanels();
};

}  // namespace engine
