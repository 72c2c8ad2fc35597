/*
 * Collects what changes in the interface and brings it up to date once per LayOut. Active
 * rectangles enter through Add and report changes through Note, which raises the version counters
 * and queues each one once. LayOut then settles anchors, repositions the waiting groups, settles
 * anchors again and builds the panels, in this order, since each step relies on the areas left by
 * the one before. Comparing counters lets a step return early when nothing has changed.
 */
#include "engine/gui/gui.h"

#include <algorithm>
#include <utility>

#include "engine/core/per_run.h"
#include "engine/gui/gui_root.h"
#include "engine/gui/layout_group.h"
#include "engine/gui/panel.h"
#include "engine/gui/widget.h"

namespace engine {
namespace {

struct State {
    std::vector<GuiRect*> rects;  // active ones
    std::vector<Panel*> panels;   // active ones, back to front

    // What has happened since the last layout.
    std::vector<Ref<GuiRect>> changed;
    std::vector<Ref<LayoutGroup>> waiting;
    std::int64_t areas_version = 0;
    std::int64_t version = 0;

    // The versions that anchors and pictures follow already.
    std::int64_t anchored = -1;
    // Starting at -1, below the counters' 0, makes the first pass run in any case.
    std::int64_t built = -1;
};
PerRun<State> state;

// How many objects lie above it.
int Height(const SceneObject& object) {
    int height = 0;
    for (const SceneObject* above = object.parent(); above; above = above->parent()) ++height;
    return height;
}

// Whether an object comes first in the tree.
bool ComesBefore(const SceneObject& a, const SceneObject& b) {
    const SceneObject* x = &a;
    const SceneObject* y = &b;
    // Brings both to the same height first: with heights 2 and 4 the difference is -2, and y
    // climbs two steps.
    const int difference = Height(a) - Height(b);
    for (int i = 0; i < difference; ++i) x = x->parent();
    for (int i = 0; i < -difference; ++i) y = y->parent();
    // One lies above the other, or both are the same. The upper one comes first, and an object
    // never comes before itself, as sorting demands.
    if (x == y) return difference < 0;
    while (x->parent() != y->parent()) {
        x = x->parent();
        y = y->parent();
    }
    return x->sibling_index() < y->sibling_index();
}

}  // namespace

const std::vector<Panel*>& Gui::panels() { return state->panels; }
std::int64_t Gui::areas_version() { return state->areas_version; }
std::int64_t Gui::version() { return state->version; }

void Gui::Add(GuiRect& rect) {
    state->rects.push_back(&rect);
    *rect.record_ = {.place = static_cast<std::uint32_t>(state->rects.size())};
    if (auto* panel = rect.As<Panel>()) state->panels.push_back(panel);
    rect.Note(true, true);
}

void Gui::Remove(GuiRect& rect) {
    std::vector<GuiRect*>& rects = state->rects;
    // A copy, because the record is reset below while drawn_by is still needed.
    const GuiRect::Record record = *rect.record_;
    if (!record.place) return;
    // Fills the gap with the last one instead of shifting the rest: of five, removing place 2 puts
    // the fifth there and gives it place 2. The order of rects therefore means nothing.
    rects[record.place - 1] = rects.back();
    rects[record.place - 1]->record_->place = record.place;
    rects.pop_back();
    *rect.record_ = {};
    if (auto* panel = rect.As<Panel>()) std::erase(state->panels, panel);
    if (Panel* panel = record.drawn_by.get()) panel->Forget();
    ++state->areas_version;
    ++state->version;
}

void Gui::Note(GuiRect& rect, bool takes_other_area) {
    state->areas_version += takes_other_area;
    ++state->version;
    if (!std::exchange(rect.record_->noted, true)) state->changed.emplace_back(&rect);
}

void Gui::LayOutLater(const Ref<LayoutGroup>& group) { state->waiting.push_back(group); }

void Gui::LayOut() {
    GuiRoot::AdjustAll();
    UpdateAnchors();
    if (!state->waiting.empty()) {
        // The list is emptied before the loop, so a group that asks again while it is repositioned
        // waits for the next LayOut.
        for (const Ref<LayoutGroup>& group : std::exchange(state->waiting, {})) {
            if (group && group->active()) group->Reposition();
        }
        // Without another number the second UpdateAnchors could return at once.
        ++state->areas_version;
        UpdateAnchors();
    }
    BuildPanels();
}

void Gui::UpdateAnchors() {
    if (state->anchored == state->areas_version) return;
    static std::vector<std::pair<int, GuiRect*>> anchored;
    anchored.clear();
    for (GuiRect* rect : state->rects) {
        if (rect->anchored()) anchored.emplace_back(Height(rect->object()), rect);
    }
    // Parents come before their children, so a child tied to its parent sees the new area in the
    // same round.
    std::ranges::sort(anchored, {}, &std::pair<int, GuiRect*>::first);
    // Those tied to neighbours that are tied themselves need another round. Two tied to each other never
    // rest.
    bool moved = true;
    for (int round = 0; moved && round < 5; ++round) {
        moved = false;
        for (const auto& [height, rect] : anchored) moved |= rect->UpdateAnchors();
    }
    // Read after the rounds, so that changes noted by the anchors' own moves don't start another
    // pass.
    state->anchored = state->areas_version;
}

void Gui::BuildPanels() {
    if (std::exchange(state->built, state->version) == state->version) return;
    for (const Ref<GuiRect>& rect : std::exchange(state->changed, {})) {
        // One switched off since then has a fresh record and is skipped. One switched off and on
        // again may stand here twice; the first entry clears the mark for the second.
        if (!rect || !rect->record_->noted) continue;
        GuiRect::Record& record = *rect->record_;
        record.noted = false;
        // Whoever asks for the place is told of the next move.
        rect->object().position();
        const bool looks_different = std::exchange(record.looks_different, false);
        const auto* widget = rect->As<Widget>();
        if (!widget) continue;
        Panel* panel = rect->panel();
        // A widget that moved together with its panel keeps its placement in it, so the panel
        // needn't be drawn anew.
        if (panel == record.drawn_by && !looks_different &&
            (!panel || Placement::Of(rect->object(), panel->object()) == widget->placement_)) {
            continue;
        }
        // After a change of panel both must forget: the old one still shows the widget, the new
        // one lacks it.
        if (record.drawn_by) record.drawn_by->Forget();
        if (panel) panel->Forget();
        record.drawn_by = panel;
    }

    std::ranges::sort(state->panels, [](const Panel* a, const Panel* b) {
        return a->depth() != b->depth() ? a->depth() < b->depth() : ComesBefore(a->object(), b->object());
    });
    for (Panel* panel : state->panels) panel->Build();
}

}  // namespace engine
