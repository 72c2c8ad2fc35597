/*
 * Shows the techs of one branch as a grid of cells joined by lines, and lets the player change the
 * branch or pick a tech. Init finds the templates; opening, choosing a branch and the closing of a
 * window above all lead to DrawBranch, which rebuilds the cells and then the lines. _cur_branch is
 * the branch that is wanted and _drawn_branch the one drawn last; the scroll position is kept
 * while they agree. A click on a cell leads to a message or to the purchase dialog, and either
 * brings the gamepad focus back afterwards.
 */
#include "screens/tech_tree_gui.h"

#include "characters/player_component.h"
#include "data/definitions/game_balance.h"
#include "environment/sound/sounds.h"
#include "foundation/text/kwl.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/bubbles/tooltip.h"
#include "gui/dialog_gui.h"
#include "gui/gamepad_navigation.h"
#include "gui/gui_elements.h"
#include "gui/widgets.h"
#include "screens/tech_tree_items.h"
#include "screens/tech_unlock_dialog_gui.h"

using engine::Among;
using TechState = TechDefinition::TechState;

TYPE(TechTreeGUI, GamePageGUI);

namespace {

// Branches are numbered from 0, so the highest number bounds every loop over them. Without techs
// the answer is 0, which still stands for one branch.
int HighestBranch() {
    int highest = 0;
    for (const auto& tech : GameBalance::me()->techs_data) highest = std::max(highest, tech->branch_type);
    return highest;
}

}  // namespace

void TechTreeGUI::Init() {
    _scroll_view = object().GetComponentInChildren<engine::ScrollView>(Among::All);
    _item_template = object().GetComponentInChildren<TechTreeGUIItem>(Among::All);
    _branch_template = object().GetComponentInChildren<TechBranchGUIItem>(Among::All);
    _connector_template = object().GetComponentInChildren<TechConnector>(Among::All);
    // The templates serve only to be copied, so they are hidden once they are found.
    ExtentionTools::Deactivate(_item_template);
    ExtentionTools::Deactivate(_branch_template);
    ExtentionTools::Deactivate(_connector_template);
    BaseGUI::Init();
}

void TechTreeGUI::Open() {
    BaseGUI::Open();
    // Undone in CloseFromGameGUI.
    TooltipBubbleGUI::ChangeAvaibility(true);
    _branches.Clear();
    for (int branch = 0, highest = HighestBranch(); branch <= highest; ++branch) {
        if (MainGame::me->save->IsTechBranchVisible(branch)) _branches.Add(_branch_template).Draw(branch);
    }
    _branches.LayOut();
    RedrawTechs();
    FocusOnBranchButton();
}

void TechTreeGUI::CloseFromGameGUI() {
    BaseGameGUI::CloseFromGameGUI();
    TooltipBubbleGUI::ChangeAvaibility(false);
}

void TechTreeGUI::OpenTech(const std::string& tech_id) {
    // An unknown id leaves the branch as it was, and the page still opens.
    if (const auto tech = GameBalance::me()->GetData<TechDefinition>(tech_id))
        _cur_branch = tech->branch_type;
    if (is_shown()) return SelectTechBranch(_cur_branch);
    // _cur_branch is already set, so when Open runs for this tab it draws the wanted branch.
    GUIElements::me->game_gui->OpenAtTab(GameTabType::Techs);
}

void TechTreeGUI::SelectTechBranch(int branch_id) {
    LogInfo("Select tech branch = ", branch_id);
    _cur_branch = branch_id;
    // A button compares itself with _cur_branch, so all are redrawn after it has changed. Their
    // widths change with the selection, hence the new layout.
    for (const auto& button : _branches) button->Redraw();
    _branches.LayOut();
    RedrawTechs();
    FocusOnBranchButton();
}

// Goes to the next visible branch in the direction of step, round the ends. After count steps it
// is back at the current one, so the loop ends even if no other branch is visible.
bool TechTreeGUI::StepBranch(int step) {
    const int count = HighestBranch() + 1;
    for (int steps = 1; steps <= count; ++steps) {
        // The remainder of a negative number is negative in C++, so count is added before the
        // second one. With 5 branches, from 0 with step -1: -1 % 5 is -1, plus 5 is 4, the last
        // branch.
        const int branch = ((_cur_branch + steps * step) % count + count) % count;
        if (!MainGame::me->save->IsTechBranchVisible(branch)) continue;
        SelectTechBranch(branch);
        break;
    }
    return true;
}

void TechTreeGUI::FocusOnBranchButton() {
    if (!for_gamepad()) return;
    // The buttons and cells may have just been rebuilt, so the controller has to collect its items
    // anew before one can get the focus.
    gamepad_controller()->ReinitItems(false);
    for (const auto& button : _branches) {
        if (button->branch_id() != _cur_branch) continue;
        gamepad_controller()->SetFocusedItem(button->object().GetComponent<GamepadNavigationItem>());
    }
}

void TechTreeGUI::DrawBranch(int branch_id) {
    _items.Clear();
    _connectors.Clear();
    engine::Rect grid;
    for (const Def<TechDefinition>& tech : GameBalance::me()->techs_data) {
        if (tech->branch_type != branch_id) continue;
        // The grid takes part only in the log line at the end, not in the layout.
        grid.Add(glm::vec2(tech->x, tech->y));
        TechTreeGUIItem& cell = _items.Add(_item_template, content, tech->id);
        KwL::EnsureChildLabelsHasCorrectFont(&cell.object(), false);
        cell.Draw(tech);
        // Rows are counted downwards while y grows upwards, hence the minus: column 2, row 2 lies
        // at (310, -122).
        cell.object().SetLocalPosition({tech->x * TECH_SIZE_X, RoundEven(tech->y * -TECH_SIZE_Y), 0});
    }
    // Needs all the cells, since a line looks up its second end among them.
    DrawLines();
    txt_tech_points->SetText(PlayerComponent::GetTechPointsString("\n"));
    // After a purchase the player goes on looking at the same place.
    if (std::exchange(_drawn_branch, branch_id) != branch_id || is_just_opened())
        _scroll_view->ResetPosition();
    if (!_items.empty()) LogInfo("max_y = ", grid.max.y, ", min_y = ", grid.min.y, ", hgt = ", grid.size().y);
}

void TechTreeGUI::DrawLines() {
    for (const auto& cell : _items) {
        for (const TechDefinition* child : cell->tech()->children) {
            const Ref<TechTreeGUIItem> target = GetTechByID(child->id);
            // A child without a cell here, such as one in another branch, gets no line.
            if (!target) continue;
            TechConnector& line = _connectors.Add(_connector_template, content);
            line.Connect(*cell, *target);
            // The state of the parent decides: the line lights up when the parent is purchased,
            // whether or not the child is.
            line.SetState(cell->tech()->GetState());
        }
    }
}

// Knows just the cells of the drawn branch. For others it logs a warning and returns null, which
// callers have to check.
Ref<TechTreeGUIItem> TechTreeGUI::GetTechByID(const std::string& id) const {
    for (const auto& cell : _items) {
        if (cell->tech()->id == id) return cell;
    }
    LogWarning("Can't find tech with id = ", id);
    return nullptr;
}

void TechTreeGUI::OnClickTech(Def<TechDefinition> tech) {
    LogInfo("On Click tech ", tech->id);
    const TechState state = tech->GetState();
    // A purchased tech answers a click with nothing, not even the sound.
    if (state == TechState::Purchased) return;
    Sounds::OnGUIClick();
    const Callback<> come_back(this, [tech](TechTreeGUI& self) { self.RestoreGamepadOnTech(tech->id); });
    // Asked before the price, so a hidden tech gives nothing away about it.
    if (state == TechState::Hidden) return GUIElements::me->dialog->OpenOK("tech_is_hidden", come_back);
    // An empty price means that the tech isn't for sale, not that it is free.
    if (GameRes(tech->price).IsEmpty())
        return GUIElements::me->dialog->OpenOK("tech_cant_be_unlocked", come_back);
    GUIElements::me->tech_dialog->Open(tech, come_back);
}

void TechTreeGUI::OnAboveWindowClosed() {
    // The story may have given a tech meanwhile.
    RedrawTechs();
    // The redraw has replaced the cells, so the focus is set anew on the button of the branch.
    InitPlatformDependentStuff();
    FocusOnBranchButton();
}

// Takes an id rather than a cell, because a redraw in the meantime destroys the old cells. Without
// a gamepad, or with the page closed, it doesn't search and so logs no warning.
void TechTreeGUI::RestoreGamepadOnTech(const std::string& tech_id) {
    const Ref<TechTreeGUIItem> cell = for_gamepad() && is_shown() ? GetTechByID(tech_id) : nullptr;
    if (cell) gamepad_controller()->SetFocusedItem(cell->object().GetComponent<GamepadNavigationItem>());
}
