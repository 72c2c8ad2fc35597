// Nodes that make items and look at them, and those for what characters carry.

#include "data/item.h"
#include "characters/player_character.h"
#include "expressions/smart_res.h"
#include "game/main_game.h"
#include "story/my_flow_node.h"
#include "world/components_manager.h"

// Each reading makes another.
NODE(Flow_CreateItem, MyFlowNode) {
    PureFunction({"item_id", "value"},
                 [](const Id<Named::Item>& id, int count) { return Item::Make(id, count); });
}

// So many of an item, or so much of a named value: the price, lock or reward of an answer.
NODE(Flow_SmartRes, MyFlowNode) {
    PureFunction({"res_type", "id", "v"}, [](SmartRes::ResType type, const std::string& id, float v) {
        auto res = Shared<SmartRes>::Make();
        res->res_type = type;
        if (type == SmartRes::ResType::Item) {
            res->item = Item::Make(id, RoundToInt(v));
            if (id.empty()) LogError("ERROR: SmartRes - item id is empty, v = ", v);
        } else if (type == SmartRes::ResType::GameRes) {
            res->set_res(GameResAtom{id, v});
            if (id.empty()) LogError("ERROR: SmartRes - res id is empty, v = ", v);
        }
        return res;
    });
}

NODE(Flow_ItemNameCompare, MyFlowNode) {
    Decide("==", "!=", [given = Input<ItemPtr>("Item"), id = InputId<Named::Item>("param")] {
        const ItemPtr item = given();
        return item ? item->id == id() : id.IsDefault();
    });
}

NODE(Flow_IsItemWorkerZombie, MyFlowNode) {
    Decide("True", "False", [is_worker = Output<bool>("Is worker"), given = Input<ItemPtr>("Item")] {
        const ItemPtr item = given();
        if (!item || item->IsEmpty()) return Fail("The item is null or empty!(Flow_IsItemWorkerZombie)");
        is_worker = item->is_worker();
        return is_worker();
    });
}

// Asks for the fishing rod, whatever the type says.
NODE(Flow_HasEquippedItem, MyFlowNode) {
    Input<EquipmentType>("Equip type");
    Decide("Yes", "No", [item = Output<ItemPtr>("item")] {
        item = Player()->GetEquippedItem(EquipmentType::FishingRod);
        return item() && item()->IsNotEmpty();
    });
}

// What the player carries over his head.
NODE(Flow_GetOverhead, MyFlowNode) {
    auto item = Output<ItemPtr>("Item");
    auto item_id = Output<std::string>("Item ID");
    auto nothing = FlowOut("No overhead");
    auto something = FlowOut("Has overhead");
    Do([=] {
        item = MainGame::me->player_char->GetOverheadItem();
        if (!item()) return nothing();
        item_id = item()->id;
        something();
    });
}

// With neither an item nor an id he carries nothing any more.
NODE(Flow_SetOverhead, MyFlowNode) {
    Do([given = Input<ItemPtr>("Item"), item_id = InputId<Named::Item>("Item ID")] {
        ItemPtr item = given();
        if (!item || item->IsEmpty()) {
            const std::string id = item_id();
            item = id.empty() ? nullptr : Item::Make(id);
        }
        MainGame::me->player_char->SetOverheadItem(item);
    });
}

NODE(Flow_SetCarryingItem, MyFlowNode) {
    Do([given = InputWGO(), item_id = InputId<Named::Item>("Item ID")] {
        const Ref<WorldGameObject> carrier = given();
        if (!carrier || !carrier->components().character().enabled())
            return LogError("Flow_SetCarryingItem error: character is null!");
        carrier->components().character().SetCarryingItem(Item::Make(item_id()));
    });
}
