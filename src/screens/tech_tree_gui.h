#pragma once

#include <string>

#include "gui/template_copies.h"
#include "screens/game_gui.h"

class TechBranchGUIItem;
class TechConnector;
class TechDefinition;
class TechTreeGUIItem;

// The page with the techs, one branch at a time. A click on a tech offers it, or says why it can't be had.
class TechTreeGUI : public GamePageGUI {
public:
    // From one column, and from one row, to the next.
    static constexpr int TECH_SIZE_X = 155;
    static constexpr int TECH_SIZE_Y = 61;

    Ref<engine::SceneObject> content;  // holds the techs and their lines
    Ref<engine::Label> txt_tech_points;

    void Init() override;
    void Open() override;
    void CloseFromGameGUI() override;
    void OnAboveWindowClosed() override;
    // Opens the game window at the branch of this tech.
    void OpenTech(const std::string& tech_id);

    int current_branch() const { return _cur_branch; }
    void SelectTechBranch(int branch_id);
    void DrawBranch(int branch_id);
    void RedrawTechs() { DrawBranch(_cur_branch); }

    // Among those that are shown.
    Ref<TechTreeGUIItem> GetTechByID(const std::string& id) const;
    void OnClickTech(Def<TechDefinition> tech);
    void RestoreGamepadOnTech(const std::string& tech_id);

    bool OnPressedPrevSubTab() override { return StepBranch(-1); }
    bool OnPressedNextSubTab() override { return StepBranch(1); }

private:
    void DrawLines();
    void FocusOnBranchButton();
    bool StepBranch(int step);

    Ref<engine::ScrollView> _scroll_view;
    Ref<TechTreeGUIItem> _item_template;
    Ref<TechBranchGUIItem> _branch_template;
    Ref<TechConnector> _connector_template;
    TemplateCopies<TechTreeGUIItem> _items;
    TemplateCopies<TechBranchGUIItem> _branches;
    TemplateCopies<TechConnector> _connectors;
    int _cur_branch = 1;
    int _drawn_branch = -1;

    FIELDS(TechTreeGUI, content, txt_tech_points)
};
