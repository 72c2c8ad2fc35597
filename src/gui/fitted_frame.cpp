#include "gui/fitted_frame.h"

#include <algorithm>
#include <cmath>

#include "gui/widgets.h"

using engine::GuiRect;

TYPE(FittedFrame, engine::Component);

void FittedFrame::Fit(const engine::SceneObject& window, int room, bool hangs) {
    auto* frame = window.GetComponentInChildren<FittedFrame>(engine::Among::All);
    if (!frame) return;
    GuiRect::UpdateAnchorsBelow(window);
    frame->Take(frame->NeededHeight(room), hangs);
    GuiRect::UpdateAnchorsBelow(window);
    if (const int cut = frame->CutRow()) {
        frame->Take(frame->object().GetLink<engine::Widget>()->height() - cut, hangs);
        GuiRect::UpdateAnchorsBelow(window);
    }
    for (const Ref<engine::ScrollView>& list : frame->lists) list->ScrollToTop();
}

int FittedFrame::NeededHeight(int room) const {
    const int height = object().GetLink<engine::Widget>()->height();
    int needed = 0;
    for (const Ref<engine::ScrollView>& list : lists) {
        // What is seen in place of a list has all the room.
        if (!list->active()) return _tallest ? _tallest : height;
        const auto* view = list->object().GetComponent<engine::Panel>();
        const float shown = view->box().size().y - 2 * view->softness().y;
        const float rows = GuiRect::BoundsBelow(list->object(), list->object()).size().y;
        needed = std::max(needed, height + static_cast<int>(std::ceil(rows - shown)) + room);
    }
    return needed;
}

// How much is seen of the row that the end of the list cuts through.
int FittedFrame::CutRow() const {
    if (!rows || lists.empty() || !lists[0]->active()) return 0;
    const engine::SceneObject& list = lists[0]->object();
    const float top = GuiRect::BoundsBelow(list, list).max.y;
    const float shown = list.GetComponent<engine::Panel>()->box().size().y;
    for (const engine::SceneObject* row : rows->object().children()) {
        if (!row->active()) continue;
        const engine::Rect box = GuiRect::BoundsBelow(*row, list);
        const float seen = shown - (top - box.max.y);
        // One more than that, since an odd height is rounded up.
        if (seen > 0 && seen < box.size().y - 1) return static_cast<int>(std::ceil(seen)) + 1;
    }
    return 0;
}

void FittedFrame::Take(int height, bool hangs) {
    engine::Widget& frame = *object().GetLink<engine::Widget>();
    if (!_tallest) {
        _tallest = frame.height();
        _home = object().local_position().y;
    }
    // An even height lies on whole pixels to both sides of its middle.
    frame.SetHeight(std::min(height + height % 2, _tallest));
    if (frame.pivot() != engine::WidgetPivot::Top) return;
    const int lower = hangs ? 0 : (_tallest - frame.height()) / 2;
    object().SetLocalPosition({object().local_position().x, _home - static_cast<float>(lower), 0});
}
