// Nodes for the sermon, of which the script "pray" is made, and for the days of the week.

#include <array>

#include "crafting/craft_definition.h"
#include "crafting/pray_logics.h"
#include "crafting/sins.h"
#include "data/inventory.h"
#include "data/item.h"
#include "game/saves/game_save.h"
#include "gui/gui_elements.h"
#include "map/world_map.h"
#include "screens/crafting/pray_craft_gui.h"
#include "story/my_flow_node.h"

NODE(Flow_InitChurchPray, MyFlowNode) { Do(&PrayLogics::InitPrayPlacesList); }

// The next free place for a listener.
NODE(Flow_GetChurchPrayPlace, MyFlowNode) {
    Do([place = Output<SceneObject>("GO")] { place = PrayLogics::GetPrayPlace(); });
}

// Of the sermon that was chosen at the pulpit, unless it is given another event.
NODE(Flow_CalculatePrayEvent, MyFlowNode) {
    auto custom_id = InputText("custom id");
    auto use_up = Input<bool>("use up sermon");  // from wherever the window has offered it
    auto people = Output<int>("people");
    auto faith = Output<int>("faith");
    auto faith_bonus = Output<int>("faith bonus");
    auto money = Output<float>("money");
    auto success = Output<bool>("success");
    Do([=] {
        const Def<CraftDefinition> sermon = GUIElements::me->pray_craft->pray_craft;
        if (!sermon) return LogError("Can not calculate pray event: no sermon was chosen");
        if (use_up()) Player()->GetMultiInventoryForInteraction()->RemoveItems(sermon->needs);
        const std::string event_id = custom_id();
        const auto result = PrayLogics::CalculatePray(event_id.empty() ? sermon->linked_sub_id : event_id);
        people = result.people;
        faith = result.faith;
        faith_bonus = result.faith_bonus;
        money = result.money + result.money_bonus;
        success = result.success;
    });
}

NODE(Flow_SpreadFaithIncome, MyFlowNode) {
    Do([prayers = Input<WGOList>("prayers"), faith = Input<int>("faith")] {
        const WGOList list = prayers();
        list ? PrayLogics::SpreadFaithIncome(*list, faith())
             : LogError("SpreadFaithIncome error: prayers list is null");
    });
}

NODE(Flow_SpreadMoneyIncome, MyFlowNode) {
    Do([prayers = Input<WGOList>("prayers"), money = Input<float>("money"), chance = Input<float>("chance")] {
        const WGOList list = prayers();
        list ? PrayLogics::SpreadMoneyIncome(*list, money(), chance())
             : LogError("SpreadMoneyIncome: prayers list is null");
    });
}

// The player preaches.
NODE(Flow_PrayForBuff, MyFlowNode) {
    FlowIn("In", [finished = FlowOut("Finished"), middle = FlowOut("Middle")] {
        GUIElements::me->pray_craft->DoPrayForBuff(PrayLogics::last_pray_result().success, finished, middle);
    });
}

NODE(Flow_OpenLastPrayReport, MyFlowNode) {
    Do([] { GUIElements::me->pray_report->Open(PrayLogics::last_pray_result()); });
}

NODE(Flow_ChurchDonatBox, MyFlowNode) {
    Output<WorldGameObject>("Value",
                            [] { return WorldMap::GetWorldGameObjectByCustomTag("donat_box_inside"); });
}

// Each of the six days has its sin; the week runs through them backwards.
NODE(Flow_GetDayOfWeek, MyFlowNode) {
    const std::array by_sin{
        FlowOut("Error"),          FlowOut("Sloth - Astrologer"),  FlowOut("Wrath - Inquisitor"),
        FlowOut("Envy - Cultist"), FlowOut("Gluttony - Merchant"), FlowOut("Lust - Actress"),
        FlowOut("Pride - Bishop")};
    FlowIn("In", [by_sin, sin = Output<SinType>("sin type")] {
        const int number = (12 - Save().day_of_week()) % 6 + 1;
        sin = static_cast<SinType>(number);
        by_sin.at(number)();
    });
}
