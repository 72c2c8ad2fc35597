// Nodes that start crafts and unlock recipes and technologies. Those that show a dialog go on when it closes.

#include "crafting/craft_component.h"
#include "crafting/craft_definition.h"
#include "crafting/tech_definition.h"
#include "data/definitions/game_balance.h"
#include "data/item.h"
#include "game/saves/game_save.h"
#include "gui/gui_elements.h"
#include "screens/tech_unlock_dialog_gui.h"
#include "story/my_flow_node.h"
#include "world/components_manager.h"

namespace {

// Starts the recipe that sets this item on the station.
void StartSetting(WorldGameObject& station, const ItemPtr& item) {
    if (!item) return LogError("Can not start craft: Item is null!");
    // For an item "chair" the recipe sought is "set_chair".
    const std::string id = "set_" + item->id;
    CraftComponent& crafter = station.components().craft();
    if (const Def<CraftDefinition> craft = GameBalance::me()->GetData<CraftDefinition>(id)) {
        crafter.Craft(craft);
    } else {
        crafter.ReportNotOffered(id);
    }
}

// A technology that is none, to show one recipe in the dialog. It is named after what the recipe makes.
Def<TechDefinition> TechToShow(const CraftDefinition& craft) {
    auto tech = Shared<TechDefinition>::Make();
    tech->id = craft.id;
    for (const ItemPtr& item : craft.output) {
        // The last output other than these three wins: "r", "nails", "g" gives "nails". With none
        // but these the id of the recipe stays.
        if (item->id != "r" && item->id != "g" && item->id != "b") tech->id = item->id;
    }
    tech->crafts = {craft.id};
    return tech;
}

// The player can only agree.
void OpenTechDialog(const std::string& tech_id, const FlowOutput& then, bool reveal, bool show_tree) {
    const Def<TechDefinition> tech = GameBalance::me()->GetData<TechDefinition>(tech_id);
    // The dialog is handed the output, so it is not called here as well. Without the technology
    // there is no dialog, and the graph has to be sent on below or it would stop.
    if (tech) return GUIElements::me->tech_dialog->Open(tech, then, true, reveal, show_tree, false);
    LogError("No such tech: ", tech_id);
    then();
}

}  // namespace

NODE(Flow_StartCraftByName, MyFlowNode) {
    DoIf([given = InputWGO(), craft_name = InputId<Named::Recipe>("craft name")] {
        const Ref<WorldGameObject> station = WGOParamOrSelf(given, "Can not ctart craft: WGO is null!");
        if (!station) return false;
        const std::string name = craft_name();
        if (name.empty()) return Fail("Can not ctart craft: craft name is empty");
        // The outcome is not looked at, so Out follows even if the station does not begin.
        station->TryStartCraft(name);
        return true;
    });
}

NODE(Flow_StartCraftWGO, MyFlowNode) {
    DoWithGivenWGO(
        [item = Input<ItemPtr>("Item")](WorldGameObject& station) { StartSetting(station, item()); },
        NO_WGO_AT_ALL);
}

NODE(Flow_StartCraftWGOsList, MyFlowNode) {
    // The item input is read again for each live station. A missing item is logged for each of
    // them, and Out still follows.
    DoWithWGOsList(
        [item = Input<ItemPtr>("Item")](WorldGameObject& station) { StartSetting(station, item()); },
        "WGOs List is null!");
}

NODE(Flow_OpenCraft, MyFlowNode) {
    // Out follows as soon as the window has been asked to open, and also after the error.
    Do([this] {
        wgo() ? GUIElements::me->OpenCraftGUI(wgo()) : LogError("Can not open craft: WGO is null!");
    });
}

NODE(Flow_UnlockCraft, MyFlowNode) {
    Do([craft_id = InputId<Named::Recipe>("Craft id")] { Save().UnlockCraft(craft_id()); });
}

// From now on the recipe counts as made once.
NODE(Flow_RevealCrafth, MyFlowNode) {
    FlowIn("In", [craft_id = InputId<Named::Recipe>("craft_id"), silent = Input<bool>("silent?"),
                  out = FlowOut("Out")] {
        const std::string id = craft_id();
        const auto craft = id.empty() ? nullptr : GameBalance::me()->GetData<CraftDefinition>(id);
        if (!craft) {
            id.empty() ? LogError("Can not reveal craft: craft_id is null!")
                       : LogError("Can not reveal craft: craft with id \"", id, "\" not found!");
            // A wrong id costs only the reveal; what lies behind Out still runs.
            return out();
        }
        // Written before the dialog opens, so the silent way and the shown one leave the same mark
        // in the save.
        Save().completed_one_time_crafts.push_back(id);
        if (silent()) return out();
        GUIElements::me->tech_dialog->Open(TechToShow(*craft), out, true, false, false, true);
    });
}

NODE(Flow_RevealTech, MyFlowNode) {
    FlowIn("In", [tech_id = InputId<Named::Tech>("tech id"), silent = Input<bool>("silent?"),
                  out = FlowOut("Out")] {
        // With a dialog the save is not called here: the dialog gets true for reveal, and Out to
        // call. Only the silent way changes the save directly.
        if (!silent()) return OpenTechDialog(tech_id(), out, true, false);
        Save().RevealHiddenTech(tech_id());
        out();
    });
}

NODE(Flow_UnlockTech, MyFlowNode) {
    auto tech_id = InputId<Named::Tech>("tech id");
    auto silent = Input<bool>("silent?");
    auto show_tree = Input<bool>("show tech");
    FlowIn("In", [=, out = FlowOut("Out")] {
        // Passing false for reveal sets this apart from Flow_RevealTech in the shared dialog. The
        // input for show_tree is read only when there is a dialog.
        if (!silent()) return OpenTechDialog(tech_id(), out, false, show_tree());
        Save().UnlockTech(tech_id());
        out();
    });
}
