#pragma once

#include <string>
#include <utility>

#include "engine/gui/text_layout.h"
#include "gui/bubble_widget_id.h"
#include "gui/ui_text_styles.h"

// One row of a bubble or tooltip: what it shows, not how.
class BubbleWidgetData {
public:
    virtual ~BubbleWidgetData() = default;

    BubbleWidgetID widget_id = BubbleWidgetID::None;

    // Whether it has nothing to show.
    virtual bool IsEmpty() const { return false; }
    virtual void TrySetAlign(engine::LabelAlignment) {}
};

class BubbleWidgetTextData : public BubbleWidgetData {
public:
    explicit BubbleWidgetTextData(std::string text, UITextStyles::TextStyle style,
                                  engine::LabelAlignment alignment = engine::LabelAlignment::Center,
                                  int max_width = -1)
        : text(std::move(text)), alignment(alignment), style(style), max_width(max_width) {}

    std::string text;
    engine::LabelAlignment alignment;
    UITextStyles::TextStyle style;
    int max_width;

    bool IsEmpty() const override { return text.empty(); }
    void TrySetAlign(engine::LabelAlignment value) override { alignment = value; }
};

// A line between two rows.
class BubbleWidgetSeparatorData : public BubbleWidgetData {
public:
    engine::LabelAlignment alignment = engine::LabelAlignment::Center;

    void TrySetAlign(engine::LabelAlignment value) override { alignment = value; }
};

// What an item is good for in alchemy.
class BubbleWidgetAlchemyItemData : public BubbleWidgetData {
public:
    explicit BubbleWidgetAlchemyItemData(std::string item_id) : item_id(std::move(item_id)) {}

    std::string item_id;
};
