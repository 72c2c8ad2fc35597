#pragma once

#include <string>
#include <typeinfo>
#include <utility>
#include <vector>

#include "data/item_ptr.h"
#include "engine/gui/text/text_layout.h"
#include "gui/bubbles/bubble_widget_id.h"
#include "gui/ui_text_styles.h"

class CraftDefinition;
class InteractionBubbleGUI;
class WorldGameObject;

// One row of a bubble or tooltip: what it shows, not how. Lists and bubbles share their entries.
class BubbleWidgetData {
public:
    using WidgetID = BubbleWidgetID;

    virtual ~BubbleWidgetData() = default;

    BubbleWidgetID widget_id = BubbleWidgetID::None;

    // Whether it has nothing to show.
    virtual bool IsEmpty() const { return false; }
    virtual void TrySetAlign(engine::LabelAlignment) {}
};

// A finished text, in one of the styles or in a font of its own.
class BubbleWidgetTextData : public BubbleWidgetData {
public:
    enum class Font : int { Header, MicroFont, SmallFont, SmallFontBold, TinyFont };

    explicit BubbleWidgetTextData(std::string text, UITextStyles::TextStyle style,
                                  engine::LabelAlignment alignment = engine::LabelAlignment::Center,
                                  int max_width = -1)
        : text(std::move(text)), alignment(alignment), style(style), max_width(max_width) {}
    BubbleWidgetTextData(std::string text, Font font,
                         engine::LabelAlignment alignment = engine::LabelAlignment::Center,
                         int line_spacing = 0, int max_width = -1);

    std::string text;
    Shared<engine::BitmapFont> font;  // counts without a style, like the line spacing
    engine::LabelAlignment alignment;
    int line_spacing = 0;
    UITextStyles::TextStyle style;
    int max_width;

    bool IsEmpty() const override { return text.empty(); }
    void TrySetAlign(engine::LabelAlignment value) override { alignment = value; }
};

// An item in a cell.
class BubbleWidgetItemData : public BubbleWidgetData {
public:
    explicit BubbleWidgetItemData(std::string item_id = {}, bool show_back = false, bool show_quality = false,
                                  int counter = 1)
        : item_id(std::move(item_id)), show_back(show_back), show_quality(show_quality), counter(counter) {}

    std::string item_id;
    std::string icon_id;  // shown in the place of the item's own
    bool show_back;
    bool show_quality;
    int counter;
    bool cap_limit = false;

    bool IsEmpty() const override { return item_id.empty() && icon_id.empty(); }
};

// A bar that asks in every frame how full it is; below 0 it is not seen.
class BubbleWidgetProgressData : public BubbleWidgetData {
public:
    using ProgressDelegate = Function<float()>;

    explicit BubbleWidgetProgressData(ProgressDelegate progress_delegate, int offset_x = 4, int offset_y = 4)
        : progress_delegate(std::move(progress_delegate)), offset_x(offset_x), offset_y(offset_y) {
        widget_id = BubbleWidgetID::Progress;
    }

    ProgressDelegate progress_delegate;
    int offset_x;  // the margins around the bar
    int offset_y;
};

// A line between two rows.
class BubbleWidgetSeparatorData : public BubbleWidgetData {
public:
    engine::LabelAlignment alignment = engine::LabelAlignment::Center;

    void TrySetAlign(engine::LabelAlignment value) override { alignment = value; }
};

// A gap between two rows.
class BubbleWidgetBlankSeparatorData : public BubbleWidgetData {};

// A heading on a dark plate.
class BubbleWidgetDarkHeaderData : public BubbleWidgetData {
public:
    explicit BubbleWidgetDarkHeaderData(std::string text) : text(std::move(text)) {}

    std::string text;
};

// What an item is good for in alchemy.
class BubbleWidgetAlchemyItemData : public BubbleWidgetData {
public:
    explicit BubbleWidgetAlchemyItemData(std::string item_id) : item_id(std::move(item_id)) {}

    std::string item_id;
};

// The rows of a context menu.
class BubbleWidgetDataOptions : public BubbleWidgetData {
public:
    struct OptionData {
        std::string name;  // the id of its text
        Callback<> callback;
        bool enabled;
    };

    BubbleWidgetDataOptions() = default;
    BubbleWidgetDataOptions(std::string name, Callback<> callback, bool enabled = true);
    BubbleWidgetDataOptions(const std::vector<std::string>& names, const std::vector<Callback<>>& callbacks);

    std::vector<OptionData> options;
    Callback<> on_hide;  // after the callback of any row

    void AddOption(std::string name, Callback<> callback, bool enabled = true);
};

// The buttons with which a finger uses, wears and destroys an item of the bag.
class BubbleWidgetActionsData : public BubbleWidgetData {
public:
    explicit BubbleWidgetActionsData(ItemPtr item) : item(std::move(item)) {}

    ItemPtr item;
};

// A recipe that goes with the rows; it is not drawn.
class BubbleWidgetCraftData : public BubbleWidgetData {
public:
    explicit BubbleWidgetCraftData(Def<CraftDefinition> definition) : definition(std::move(definition)) {}

    Def<CraftDefinition> definition;
};

// The side that the rows of a bubble keep to.
enum class BubbleAlignment : int { Center, Left, Right };
ENUM(BubbleAlignment, Center, Left, Right);

// All that one bubble shows, from top to bottom. Each world object has one: its components set their entries
// by id, and Redraw makes, changes or removes the bubble over it.
class BubbleWidgetDataContainer {
public:
    using Entries = std::vector<Shared<BubbleWidgetData>>;

    explicit BubbleWidgetDataContainer(Ref<WorldGameObject> linked_wgo)
        : _linked_wgo(std::move(linked_wgo)) {}
    explicit BubbleWidgetDataContainer(BubbleAlignment alignment = BubbleAlignment::Center,
                                       Entries entries = {})
        : alignment(alignment), data_list(std::move(entries)) {}

    BubbleAlignment alignment = BubbleAlignment::Center;
    Entries data_list;

    const Ref<WorldGameObject>& linked_wgo() const { return _linked_wgo; }
    bool has_data() const { return !data_list.empty(); }
    // With a list of its own, of the same entries.
    BubbleWidgetDataContainer GetCopy() const { return *this; }

    void SetData(Entries entries) { data_list = std::move(entries); }
    // No entry is not added.
    void AddData(Shared<BubbleWidgetData> entry);
    void AddData(const Entries& entries);
    void ClearData() { data_list.clear(); }
    void AddInteractionHint(const std::string& hint);

    // The first entry of exactly this class, or nullptr.
    template <class T>
    T* GetData() const {
        for (const auto& entry : data_list) {
            if (Is<T>(*entry)) return static_cast<T*>(entry.get());
        }
        return nullptr;
    }
    template <class T>
    void RemoveData() {
        std::erase_if(data_list, [](const auto& entry) { return Is<T>(*entry); });
    }

    bool DoesContainWidgetDataWithID(BubbleWidgetID id) const;
    // Takes the place of the first entry of this id, or goes to the end. No entry clears that place.
    void SetWidgetDataWithID(Shared<BubbleWidgetData> entry, BubbleWidgetID id);
    // Only when it is the last entry, and a text.
    bool RemoveDataWithID(BubbleWidgetID id);
    void SetWGOQualityData(Shared<BubbleWidgetTextData> entry);
    bool RemoveWGOQualityData() { return RemoveDataWithID(BubbleWidgetID::Quality); }

    // For the container of a world object, which has to be the one that `WorldGameObject::bubble()` gives.
    void Redraw();
    // The bubble that shows it, or none.
    Ref<InteractionBubbleGUI> GetBubbleGUI() const;

private:
    template <class T>
    static bool Is(const BubbleWidgetData& entry) {
        return typeid(entry) == typeid(T);
    }

    Ref<WorldGameObject> _linked_wgo;
    Ref<InteractionBubbleGUI> _bubble_gui;
};
