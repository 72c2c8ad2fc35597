#pragma once

#include <cstdint>
#include <vector>

#include "crafting/tech_definition.h"
#include "crafting/tech_unlock.h"
#include "engine/core/color.h"
#include "gui/template_copies.h"

// Writes the price of a tech on a label, and marks the points that the player is short of. Answers whether
// he has enough.
bool DrawTechPrice(engine::Label& label, const TechDefinition& tech, engine::Color normal,
                   engine::Color not_enough, engine::Color disabled);

// One thing that a tech unlocks: a picture, and in the dialog also its name and description.
class TechTreeGUIUnlockItem : public engine::Component {
public:
    Ref<engine::SpriteWidget> spr, item_quality;
    Ref<engine::Label> label_name, label_description;
    Ref<engine::Widget> background;  // grows with the description

    void Draw(const TechUnlock& unlock, bool init_tooltip);
    void Draw(const TechUnlock::TechUnlockData& data);

    FIELDS(TechTreeGUIUnlockItem, spr, item_quality, label_name, label_description, background)
};

// A tech in the tree.
class TechTreeGUIItem : public engine::Component {
public:
    Ref<engine::Label> txt_name, txt_name_2, txt_name_3, txt_cost;
    Ref<engine::SceneObject> go_purchased, go_locked, go_not_purchased, go_question_mark, go_alpha_locked;
    Ref<engine::SceneObject> gamepad_frame;
    Ref<engine::SceneObject> pos1, pos2;  // where lines arrive and leave
    engine::Color c_price_normal, c_price_not_enough, c_price_disabled;
    Ref<engine::SpriteWidget> cost_sprite;
    Shared<engine::Sprite> cost_normal_sprite, cost_not_enough_sprite;

    // Once for each copy.
    void Draw(const Def<TechDefinition>& tech);
    const Def<TechDefinition>& tech() const { return _tech; }

    void OnClickedTech();
    void OnMouseOvered();
    void OnMouseOuted();
    void OnGamepadOver();
    void OnGamepadOut();

private:
    void DrawUnlocks();
    void DrawPrice(TechDefinition::TechState state);

    Ref<TechTreeGUIUnlockItem> _unlock_template;
    TemplateCopies<TechTreeGUIUnlockItem> _unlocks;
    Def<TechDefinition> _tech;
    std::int64_t _on_out_call_frame = -1;

    FIELDS(TechTreeGUIItem, txt_name, txt_name_2, txt_name_3, txt_cost, go_purchased, go_locked,
           go_not_purchased, go_question_mark, go_alpha_locked, gamepad_frame, pos1, pos2, c_price_normal,
           c_price_not_enough, c_price_disabled, cost_sprite, cost_normal_sprite, cost_not_enough_sprite,
           _unlock_template)
};

// The button of a branch. The selected one is wider and shows its name.
class TechBranchGUIItem : public engine::Component {
public:
    Ref<engine::Label> txt_name;
    Ref<engine::SpriteWidget> icon, icon_2;
    Ref<engine::SceneObject> go_selected, go_not_selected;
    int width_selected = 100;
    int width_not_selected = 30;

    void Draw(int branch_id);
    void Redraw();
    int branch_id() const { return _branch_id; }

    void SelectCurrentTechBranch();
    void OnGamepadSelectedTechBranch();
    void OnGamepadOver();
    void OnMouseOvered();

private:
    bool is_selected() const;

    int _branch_id = 0;

    FIELDS(TechBranchGUIItem, txt_name, icon, icon_2, go_selected, go_not_selected, width_selected,
           width_not_selected)
};

// The line from a tech to one that follows from it. Its three shapes are anchored to the two ends.
class TechConnector : public engine::Component {
public:
    Ref<engine::SceneObject> go_horiz, go_diag_up, go_diag_down;
    Ref<engine::Widget> w1, w2;

    void Connect(const TechTreeGUIItem& tech_1, const TechTreeGUIItem& tech_2);
    // The lines that leave a tech that was bought are lit, and lie over the others.
    void SetState(TechDefinition::TechState state);

    FIELDS(TechConnector, go_horiz, go_diag_up, go_diag_down, w1, w2)
};
