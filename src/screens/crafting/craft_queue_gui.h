#pragma once

#include <utility>
#include <vector>

#include "crafting/craft_queue_item.h"
#include "gui/template_copies.h"

class CraftComponent;
class CraftGUI;
class CraftQueueGUI;

// One entry of the strip: what a craft makes and how often. Under the pointer or the focus it shows its
// buttons. The entry of the craft in progress counts that one too.
class CraftQueueItemGUI : public engine::Component {
public:
    static constexpr int MAX_COUNT = 100;

    static inline Ref<CraftQueueItemGUI> current_over;

    Ref<BaseItemCellGUI> icon;
    Ref<engine::Label> counter;
    Ref<engine::SceneObject> amount_buttons;
    Ref<engine::SceneObject> focus_frame;

    void Draw(CraftQueueGUI& strip, const Shared<CraftQueueItem>& ci, bool is_current);
    void Redraw();
    const Shared<CraftQueueItem>& entry() const { return _ci; }

    void OnDecreasePressed();
    void OnIncreasePressed();
    void OnInfinityButtonPressed();
    void OnDeletePressed();

    void OnOver() { _overed_item = true; }
    void OnOut() { _overed_item = false; }
    void OnOverSideButton() { _overed_side_buttons = true; }
    void OnOutSideButton() { _overed_side_buttons = false; }
    void OnOverInfinityButton() { _overed_infinity_buttons = true; }
    void OnOutInfinityButton() { _overed_infinity_buttons = false; }
    // A finger does not hover: the entry that it has touched last keeps its buttons.
    void OnPressed();
    void ForceRemoveSelectionFrame();

    void Update() override;

private:
    // It stands for the craft in progress alone, and is in no queue.
    bool is_temporary() const { return _is_current && _ci->n == 0; }

    void Edit(int n, bool infinite);

    Ref<CraftQueueGUI> _strip;
    Shared<CraftQueueItem> _ci;
    bool _is_current = false;
    bool _overed_item = false;
    bool _overed_side_buttons = false;
    bool _overed_infinity_buttons = false;
    bool _touched = false;

    FIELDS(CraftQueueItemGUI, icon, counter, amount_buttons, focus_frame)
};

// The strip of the crafting window that shows what the station makes now and what waits. It edits the
// station's own queue, and follows it while the world goes on.
class CraftQueueGUI : public engine::Component {
public:
    Ref<UITableOrGrid> table;
    Ref<engine::Label> gamepad_hint;

    void Init(CraftGUI& craft_gui);
    // With a click. Without anything to show it is hidden.
    void Draw(const Ref<CraftComponent>& craft_component);
    void Redraw() { Draw(Ref(_craft_component)); }
    // Draws it anew, silently, if the station has gone on since. Answers whether it has.
    bool CatchUp();
    bool IsEmpty() const { return _is_empty; }
    void SetEmptyState(bool is_empty);
    const std::vector<Ref<CraftQueueItemGUI>>& entries() const { return _entries.all(); }
    const Ref<CraftGUI>& craft_gui() const { return _craft_gui; }

    // Deleting the entry of the craft in progress cancels that.
    void OnDeleteItemPressed(const Shared<CraftQueueItem>& ci, bool is_current_craft);
    // Puts the entry of the craft in progress at the front of the queue, with one more to make.
    void AddANewItemForCurrent(const Shared<CraftQueueItem>& ci);
    // One of its own entries has changed the queue.
    void OnEdited() { _shown = Look(); }

private:
    // What a station does and waits for.
    struct State {
        Def<CraftDefinition> running;
        std::vector<std::pair<Shared<CraftQueueItem>, CraftQueueItem>> waiting;
        bool operator==(const State&) const = default;
    };

    State Look() const;
    void Rebuild();

    Ref<CraftGUI> _craft_gui;
    Ref<CraftQueueItemGUI> _item_prefab;
    Ref<CraftComponent> _craft_component;
    TemplateCopies<CraftQueueItemGUI> _entries;
    State _shown;
    bool _is_empty = true;

    FIELDS(CraftQueueGUI, table, gamepad_hint)
};

// The needs of a recipe are told in its row: there is no bubble for them.
class CraftNeedsBubbleGUIOLD : public engine::Component {
public:
    static Ref<CraftNeedsBubbleGUIOLD> Show(const Def<CraftDefinition>&) { return nullptr; }

    FIELDS(CraftNeedsBubbleGUIOLD)
};
