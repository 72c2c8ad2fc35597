/*
 * Shows a station's craft queue as a row of entries and lets the player edit that same queue.
 * Rebuild takes a snapshot with Look, turns it into a list of entries and draws a cell for each. A
 * button press first calls CatchUp, which compares a fresh snapshot with the stored one and
 * rebuilds if they differ. An edit then writes straight into the shared queue item, and OnEdited
 * renews the snapshot. Init has to run before Draw, because Rebuild needs the window and the
 * prefab.
 */
#include "screens/crafting/craft_queue_gui.h"

#include <algorithm>

#include "crafting/craft_component.h"
#include "crafting/craft_definition.h"
#include "data/definitions/item_definition.h"
#include "data/item.h"
#include "environment/sound/sounds.h"
#include "gui/gamepad_navigation.h"
#include "gui/item_cell.h"
#include "gui/widgets.h"
#include "input/vorn_input.h"
#include "screens/crafting/craft_gui.h"

using ExtentionTools::SetActive;

// ---- An entry ----

void CraftQueueItemGUI::Draw(CraftQueueGUI& strip, const Shared<CraftQueueItem>& ci, bool is_current) {
    _strip = &strip;
    _ci = ci;
    _is_current = is_current;
    if (icon->gamepad_item()) icon->gamepad_item()->set_active(false);
    icon->set_interaction_enabled(false);
    Redraw();
    Update();
}

void CraftQueueItemGUI::Redraw() {
    const Def<CraftDefinition> craft = CraftComponent::DeserializeCraftDefinition(_ci->id);
    if (!craft) return;
    const ItemPtr output = craft->output.empty() ? nullptr : craft->output[0];
    icon->DrawItem(output);
    // The craft's own icon takes the place of the output's picture, except when that output is a
    // big item.
    if (!craft->icon.empty() && !(output && output->definition() && output->definition()->is_big())) {
        icon->DrawIcon(craft->icon, true, craft->hide_quality_icon);
        const Ref<WorldGameObject>& station = _strip->craft_gui()->craftery_wgo;
        if (output && station) SetText(icon->container().counter, station->GetCraftAmountCounter(*craft, 1));
    }
    // n counts only what still waits. With n = 2 a waiting entry shows 2 and the current one shows
    // 3.
    counter->SetText(_ci->infinite ? "∞" : engine::Join('x', _ci->n + (_is_current ? 1 : 0)));
}

// Each press first sees whether the station has gone on: then the entry was drawn for something that is over.
void CraftQueueItemGUI::OnDecreasePressed() {
    if (_strip->CatchUp()) return;
    // A waiting entry goes no lower than 1, but the current one may reach 0, because the craft in
    // progress still counts. One step below that is a deletion.
    if (_ci->n <= (_is_current ? 0 : 1)) return OnDeletePressed();
    Edit(_ci->n - 1, false);
}

void CraftQueueItemGUI::OnIncreasePressed() {
    if (!_strip->CatchUp()) Edit(std::min(_ci->n + 1, MAX_COUNT), false);
}

void CraftQueueItemGUI::OnInfinityButtonPressed() {
    // A temporary entry has n = 0, and Look skips such entries, so n is raised to at least 1 here.
    if (!_strip->CatchUp()) Edit(std::max(_ci->n, 1), !_ci->infinite);
}

void CraftQueueItemGUI::Edit(int n, bool infinite) {
    Sounds::OnGUIClick();
    // This has to come before n is written, because is_temporary reads n. AddANewItemForCurrent
    // sets n to 1, and the next line puts the wanted number in its place.
    if (is_temporary()) _strip->AddANewItemForCurrent(_ci);
    _ci->n = n;
    _ci->infinite = infinite;
    // Without a new snapshot the next CatchUp would take this edit for a change by the station,
    // and the next press would be lost.
    _strip->OnEdited();
    Redraw();
}

void CraftQueueItemGUI::OnDeletePressed() {
    if (_strip->CatchUp()) return;
    Sounds::OnGUIClick();
    // A copy of the pointer is passed because the deletion ends in a redraw. Draw may then
    // overwrite _ci while the callee still holds its reference.
    _strip->OnDeleteItemPressed(Shared(_ci), _is_current);
}

void CraftQueueItemGUI::OnPressed() {
    if (current_over && current_over != this) current_over->ForceRemoveSelectionFrame();
    _touched = VornInput::touch_active();
}

void CraftQueueItemGUI::ForceRemoveSelectionFrame() {
    _overed_item = _overed_side_buttons = _overed_infinity_buttons = _touched = false;
    Update();
    // If the gamepad focus is still here, Update has just claimed current_over again, so it is
    // given up once more.
    if (current_over == this) current_over = nullptr;
}

void CraftQueueItemGUI::Update() {
    const auto* focus = object().GetComponent<GamepadNavigationItem>();
    // Each area has its own flag, so that leaving one does not cancel another that the pointer has
    // already entered.
    const bool overed = _overed_item || _overed_side_buttons || _overed_infinity_buttons || _touched ||
                        (focus && focus->is_focused());
    SetActive(amount_buttons, overed || VornInput::touch_active());
    SetActive(focus_frame, overed);
    if (overed) {
        if (current_over && current_over != this) current_over->_overed_item = false;
        current_over = this;
    } else if (current_over == this) {
        current_over = nullptr;
    }
}

// ---- The strip ----

void CraftQueueGUI::Init(CraftGUI& craft_gui) {
    _craft_gui = &craft_gui;
    _item_prefab = object().GetComponentInChildren<CraftQueueItemGUI>(engine::Among::All);
    ExtentionTools::Deactivate(_item_prefab);
}

void CraftQueueGUI::Draw(const Ref<CraftComponent>& craft_component) {
    _craft_component = craft_component;
    Rebuild();
    if (!_is_empty) Sounds::OnGUIClick();
}

// Each waiting entry is kept as its pointer and a copy of its values. The pointer alone would not
// show that the station has lowered n from 3 to 2 in the same item.
CraftQueueGUI::State CraftQueueGUI::Look() const {
    if (!_craft_component) return {};
    State state{_craft_component->current_craft(), {}};
    for (const Shared<CraftQueueItem>& entry : _craft_component->craft_queue) {
        if (entry && entry->n > 0) state.waiting.emplace_back(entry, *entry);
    }
    return state;
}

bool CraftQueueGUI::CatchUp() {
    if (Look() == _shown) return false;
    Rebuild();
    return true;
}

void CraftQueueGUI::Rebuild() {
    // The answer is not used. The call stands before Look so that whatever it does to the queue is
    // already in the snapshot.
    if (_craft_component) _craft_component->IsCraftQueueEmpty();
    _shown = Look();
    std::vector<Shared<CraftQueueItem>> entries;
    Shared<CraftQueueItem> current;
    for (const auto& [entry, values] : _shown.waiting) {
        entries.push_back(entry);
        // Only the first entry with the running craft's id becomes the current one. Later entries
        // with that id stay ordinary waiting ones.
        if (!current && _shown.running && values.id == _shown.running->id) current = entry;
    }
    // A running craft with nothing of its kind waiting still gets an entry at the front. It lives
    // in this strip alone until an edit puts it into the queue.
    if (_shown.running && !current) {
        current = Shared<CraftQueueItem>::Make(CraftQueueItem{_shown.running->id});
        entries.insert(entries.begin(), current);
    }
    // The entries that remain keep the pointer and the focus.
    const std::size_t before = _entries.size();
    SetEmptyState(entries.empty());
    _entries.Resize(entries.size(), _item_prefab);
    for (std::size_t i = 0; i < entries.size(); ++i)
        _entries[i]->Draw(*this, entries[i], entries[i] == current);
    table->Reposition();

    // The gamepad's list of items needs renewing only when the number of entries has changed.
    if (!BaseGUI::for_gamepad() || !_craft_gui->is_shown_and_top() || before == entries.size()) return;
    _craft_gui->gamepad_controller()->ReinitItems(false);
    if (!_craft_gui->gamepad_in_queue_area()) return;
    _is_empty ? _craft_gui->ExitFromQueueArea() : _craft_gui->RedrawQueueAreaFocus();
}

void CraftQueueGUI::SetEmptyState(bool is_empty) {
    _is_empty = is_empty;
    object().SetActive(!is_empty);
}

void CraftQueueGUI::OnDeleteItemPressed(const Shared<CraftQueueItem>& ci, bool is_current_craft) {
    if (!_craft_component) return;
    // For a temporary entry this finds nothing to erase, and only the cancelling below has an
    // effect.
    std::erase(_craft_component->craft_queue, ci);
    const Def<CraftDefinition>& running = _craft_component->current_craft();
    if (is_current_craft && running && running->id == ci->id) _craft_component->Cancel();
    _craft_gui->Redraw();
}

void CraftQueueGUI::AddANewItemForCurrent(const Shared<CraftQueueItem>& ci) {
    if (!_craft_component) return;
    std::vector<Shared<CraftQueueItem>>& queue = _craft_component->craft_queue;
    // A current entry lowered to n = 0 counts as temporary but may still be in the queue. Erasing
    // it first prevents a duplicate.
    std::erase(queue, ci);
    ci->n = 1;
    queue.insert(queue.begin(), ci);
}
