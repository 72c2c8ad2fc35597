#pragma once

#include "screens/crafting/base_craft_gui.h"
#include "screens/crafting/body_panel_gui.h"

// The window of the waking table: a body that is fresh enough gets up as a worker, by the recipe
// "zombie_craft". The player watches without control, until the end script of that recipe gives it back.
class ResurrectionGUI : public BaseGUI,
                        public BodyTableWindow,
                        public CraftInterface,
                        public CraftGUIInterface {
public:
    static constexpr float MIN_DURABILITY = 0.9f;

    Ref<BodyPanelGUI> body_panel;
    Ref<CraftItemGUI> craft_item;
    Ref<engine::Button> resurrect_btn;
    Ref<engine::Label> cant_resurrect_txt;

    void Init() override;
    void Open(const Ref<WorldGameObject>& craft_obj);
    bool CanCraftZombie() const;
    void OnPressedResurrect();
    void DropBody() { HandOver(*this, _body); }

    // Its row only shows what is needed, and starts nothing.
    bool CanCraft(const Def<CraftDefinition>&, const MultiqualityIds&, int, const OverrideNeeds&) override {
        return CanCraftZombie();
    }
    bool OnCraft(const Def<CraftDefinition>&, const ItemPtr&, const MultiqualityIds&, int,
                 const OverrideNeeds&) override {
        return CanCraftZombie();
    }
    void OnRightClick() override { OnClosePressed(); }
    Ref<ButtonTipsStr> GetButtonTips() override { return nullptr; }
    Ref<GamepadNavigationController> GetGamepadController() override { return gamepad_controller(); }
    std::vector<Ref<CraftItemGUI>> GetItemsList() override { return {craft_item}; }
    Ref<WorldGameObject> GetCrafteryWGO() override { return _table; }

    bool OnPressedBack() override { return CloseByKey(); }

private:
    Def<CraftDefinition> _craft;

    FIELDS(ResurrectionGUI, body_panel, craft_item, resurrect_btn, cant_resurrect_txt)
};
