#pragma once

#include <string>
#include <vector>

#include "engine/core/color.h"
#include "gui/bubbles/widgets_bubble.h"
#include "gui/template_copies.h"

class ItemDefinition;

// The widget for entries of one class.
template <class Entry>
class BubbleWidget : public BubbleWidgetBase {
public:
    std::type_index GetWidgetType() const override { return typeid(Entry); }
    void BaseDraw(const Shared<BubbleWidgetData>& entry) override {
        _entry = entry;
        Draw(data());
    }

protected:
    virtual void Draw(const Entry& entry) = 0;
    // What it drew last.
    const Entry& data() const { return dynamic_cast<const Entry&>(*_entry); }

private:
    Shared<BubbleWidgetData> _entry;
};

class BubbleWidgetText : public BubbleWidget<BubbleWidgetTextData> {
    void Draw(const BubbleWidgetTextData& entry) override;

    FIELDS(BubbleWidgetText)
};

class BubbleWidgetItem : public BubbleWidget<BubbleWidgetItemData> {
    void Draw(const BubbleWidgetItemData& entry) override;

    FIELDS(BubbleWidgetItem)
};

class BubbleWidgetProgress : public BubbleWidget<BubbleWidgetProgressData> {
public:
    Ref<engine::SpriteWidget> progress_bar;

    void UpdateWidget() override;

private:
    void Draw(const BubbleWidgetProgressData& entry) override;

    FIELDS(BubbleWidgetProgress, progress_bar)
};

class BubbleWidgetSeparator : public BubbleWidget<BubbleWidgetSeparatorData> {
    void Draw(const BubbleWidgetSeparatorData& entry) override;

    FIELDS(BubbleWidgetSeparator)
};

class BubbleWidgetBlankSeparator : public BubbleWidget<BubbleWidgetBlankSeparatorData> {
    void Draw(const BubbleWidgetBlankSeparatorData&) override {}

    FIELDS(BubbleWidgetBlankSeparator)
};

class BubbleWidgetDarkHeader : public BubbleWidget<BubbleWidgetDarkHeaderData> {
public:
    Ref<engine::Label> hdr_label;

private:
    void Draw(const BubbleWidgetDarkHeaderData& entry) override;

    FIELDS(BubbleWidgetDarkHeader, hdr_label)
};

// Once an item is studied: what it can be taken apart into, or which slots of which table take it.
class BubbleWidgetAlchemyItem : public BubbleWidget<BubbleWidgetAlchemyItemData> {
public:
    Ref<engine::Label> lbl_header;
    Ref<engine::Label> lbl_info;
    Ref<engine::Label> lbl_info_l;
    Ref<engine::Label> lbl_info_r;
    engine::Color clr_normal;
    engine::Color clr_not_complete;

private:
    void Draw(const BubbleWidgetAlchemyItemData& entry) override;
    void DrawDetails(const ItemDefinition& definition);
    void DrawSlotsInfo(const std::vector<std::vector<bool>>& slots);

    FIELDS(BubbleWidgetAlchemyItem, lbl_header, lbl_info, lbl_info_l, lbl_info_r, clr_normal,
           clr_not_complete)
};

// A row of the context menu.
class BubbleWidgetOptionsItem : public engine::Component {
public:
    engine::Color disable_outline_color;

    void Draw(const std::string& name, Callback<> callback, bool enabled);
    void OnItemSelect();
    void OnItemOver();

private:
    Callback<> _callback;

    FIELDS(BubbleWidgetOptionsItem, disable_outline_color)
};

class BubbleWidgetOptions : public BubbleWidget<BubbleWidgetDataOptions> {
public:
    Ref<BubbleWidgetOptionsItem> item_prefab;

private:
    void Draw(const BubbleWidgetDataOptions& entry) override;

    TemplateCopies<BubbleWidgetOptionsItem> options;

    FIELDS(BubbleWidgetOptions, item_prefab)
};

// Buttons that use, wear and destroy the item that is chosen in the bag.
class BubbleWidgetTouchActions : public BubbleWidget<BubbleWidgetActionsData> {
public:
    // What can be done with an item.
    struct ActionsStateStruct {
        bool toolbelt = false;  // it is worn
        bool can_be_destroyed = false;
        bool can_be_equiped = false;
        bool can_be_used = false;
    };

    void OnUseButtonClickHandler();
    void OnEquipButtonClickHandler();
    void OnDestroyButtonClickHandler();

private:
    void Draw(const BubbleWidgetActionsData& entry) override;

    Ref<engine::Button> _button_use;
    Ref<engine::Button> _button_equip;
    Ref<engine::Button> _button_destroy;
    Ref<engine::Button> _button_unequip;

    FIELDS(BubbleWidgetTouchActions, _button_use, _button_equip, _button_destroy, _button_unequip)
};
