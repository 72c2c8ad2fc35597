#pragma once

#include <string>
#include <vector>

#include "screens/crafting/base_craft_gui.h"
#include "screens/crafting/body_panel_gui.h"

class ItemDefinition;
class PrayCraftGUI;

// The window of a station whose recipes differ in the first thing they take: the player picks an item, and is
// shown what else its recipe needs. With a PrayCraftGUI beside it, it is the sermon window.
class ResourceBasedCraftGUI : public BaseCraftGUI {
public:
    static constexpr const char* SIENCE_FONT_TOKEN = "(sci)";

    enum class State : int { Start, CraftOrChoose, ChoosingItem };

    Ref<engine::Table> craft_list_table;
    Ref<BaseItemCellGUI> main_ingredient;
    Ref<engine::SceneObject> plus;
    std::vector<Ref<BaseItemCellGUI>> ingredients;  // for the further needs; the layout has the first
    Ref<engine::SceneObject> close_btn;
    Ref<engine::SceneObject> back_for_inactive_stuff;
    Ref<engine::SpriteWidget> decoration;
    Ref<GamepadSelectableButton> craft_button;
    Ref<engine::Label> header, label_craft_btn, label_resourse_hint;

    void Init() override;
    // With the last craft of the station chosen, unless the station forgets that.
    void Open(const Ref<WorldGameObject>& station, CraftType allowed_type);
    void Redraw() override;
    bool UseCustomDecorations() const { return !sermon(); }

    // A press on the main cell opens the picker.
    void OnChooseItem();
    virtual void ChooseItem();
    bool IsItemAllowed(const ItemPtr& item) const;
    // Without an item the choice stays.
    virtual void OnResourcePickerClosed(const ItemPtr& item);
    State state() const { return _state; }

    using BaseCraftGUI::CanCraft;
    using BaseCraftGUI::OnCraft;
    virtual bool CanCraft();
    void OnCraft();
    void OnCraftButtonPressed();

    void Update() override;

protected:
    virtual void DrawText();

    ItemPtr _selected_item;

private:
    PrayCraftGUI* sermon() const;
    Def<CraftDefinition> CraftFor(const std::string& item_id) const;
    std::vector<ItemPtr> ShownNeeds() const;
    MultiqualityIds ChosenQualities() const;
    void RestoreLastCraft();

    Def<CraftDefinition> _current_craft_definition;
    Def<ItemDefinition> _specific_item;  // the quality that stands for the first need
    State _state = State::Start;

    FIELDS(ResourceBasedCraftGUI, craft_list_table, main_ingredient, plus, ingredients, close_btn,
           back_for_inactive_stuff, decoration, craft_button, header, label_craft_btn, label_resourse_hint)
};

// The embalming table: what is picked goes into the body, each thing once, and only when the body has the
// skulls that it would take away.
class BodyCraftGUI : public ResourceBasedCraftGUI, public BodyTableWindow {
public:
    Ref<BodyPanelGUI> body_panel;

    void Open(const Ref<WorldGameObject>& station);
    bool CanCraft() override;
    // Why the picked thing can't be applied, in the player's language; empty when it can.
    std::string CheckEmbalmAvailability() const;
    void DropBody() { HandOver(*this, _body); }

protected:
    void DrawText() override;

    FIELDS(BodyCraftGUI, body_panel)
};
