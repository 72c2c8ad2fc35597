#pragma once

#include <deque>
#include <string>
#include <vector>

#include "data/item_ptr.h"
#include "engine/core/color.h"
#include "gui/base_gui.h"
#include "gui/template_copies.h"

class TechDefinition;
class TechTreeGUIUnlockItem;

// Shows a tech with what it unlocks: one to be bought, or one that the story gives. It also lists the things
// that a recipe needs.
class TechUnlockDialogGUI : public BaseGUI {
public:
    Ref<engine::Label> label_header, label_cost, subheader;
    Ref<engine::SceneObject> subheader_container;
    Ref<engine::Table> table;  // of all its rows
    engine::Color c_price_normal, c_price_not_enough, c_price_disabled;

    void Init() override;
    // A forced one has only "OK", which unlocks or reveals the tech, unless that is a mere `pseudotech`. It
    // waits until the dialog is free.
    void Open(Def<TechDefinition> tech, Callback<> on_hide = nullptr, bool forced_unlock = false,
              bool reveal_tech = false, bool show_tech_tree_after = false, bool pseudotech = false);
    // The first three of them.
    void OpenAsItemsList(const std::string& sub_header_translated, const std::vector<ItemPtr>& items,
                         Callback<> on_hide = nullptr);
    void Hide(bool play_hide_sound = true) override { Close(play_hide_sound, ""); }

private:
    struct Opening {
        Def<TechDefinition> tech;
        Callback<> on_hide;
        bool forced_unlock = false, reveal_tech = false, show_tech_tree_after = false, pseudotech = false;
    };

    void Show(const Opening& opening);
    void Begin(const std::string& header, const std::string& sub_header, bool forced, Callback<> on_hide);
    void LayOut();
    void OfferPurchase(const Def<TechDefinition>& tech);
    void Accept(const Opening& opening);
    // Then the tree opens at this tech, if one is named, and then the next opening that has waited.
    void Close(bool play_hide_sound, const std::string& tech_to_show);

    Ref<TechTreeGUIUnlockItem> _unlock_template;
    Ref<engine::Widget> _rows;  // as high as the table
    Ref<engine::SceneObject> _close_button;
    TemplateCopies<TechTreeGUIUnlockItem> _unlocks;
    Ref<DialogButtonsGUI> _dialog_buttons;
    std::deque<Opening> _waiting;
    bool _closing = false;

    FIELDS(TechUnlockDialogGUI, label_header, label_cost, subheader, subheader_container, table,
           c_price_normal, c_price_not_enough, c_price_disabled, _unlock_template, _rows, _close_button)
};
