// Nodes for what world objects hold. They look one level deep, and never into the toolbelt.

#include <optional>

#include "data/definitions/item_definition.h"
#include "data/item.h"
#include "story/my_flow_node.h"

namespace {

constexpr const char* NO_ITEM = "Item is null!";

void AddItem(WorldGameObject& object, const ItemPtr& item) {
    if (!item) return LogError(NO_ITEM);
    object.AddToInventory(item);
    object.Redraw();
}

void Clear(WorldGameObject& object) {
    object.data()->inventory.clear();
    object.Redraw();
}

// The inputs of the nodes that look for an item in an object.
class ItemQueryNode : public MyFlowNode {
protected:
    // Answers how many there are; nothing, with an error, when the question is incomplete.
    Function<std::optional<int>()> InputQuery() {
        return [given = InputWGO(), item = Input<ItemPtr>("Item"),
                item_id = InputId<Named::Item>("Item ID")]() -> std::optional<int> {
            const Ref<WorldGameObject> object = WGOParamOrSelf(given, NO_WGO_AT_ALL);
            if (!object) return {};
            if (const ItemPtr sample = item(); sample && sample->IsNotEmpty()) {
                return object->data()->GetItemsCount(sample->id);
            }
            const std::string id = item_id.IsDefault() ? "" : item_id();
            if (!id.empty()) return object->data()->GetItemsCount(id);
            LogError(item_id.IsDefault() ? NO_ITEM : "Item id not set!");
            return {};
        };
    }

    FIELDS(ItemQueryNode)
};
TYPE(ItemQueryNode, MyFlowNode);

}  // namespace

// What does not fit is lost; Flow_DropItem loses nothing.
NODE(Flow_AddItemToWGO, MyFlowNode) {
    Input<bool>("One Hand Slot");
    DoWithGivenWGO([item = Input<ItemPtr>("Item")](WorldGameObject& object) { AddItem(object, item()); },
                   NO_WGO);
}

NODE(Flow_AddItemToWGOsList, MyFlowNode) {
    Input<bool>("One Hand Slot");
    DoWithWGOsList([item = Input<ItemPtr>("Item")](WorldGameObject& member) { AddItem(member, item()); },
                   NO_WGO);
}

// Takes all that is asked for, or nothing.
NODE(Flow_RemoveItemFromInventory, MyFlowNode) {
    auto given = InputWGO();
    auto given_item = Input<ItemPtr>("Item");
    auto item_id = InputId<Named::Item>("Item ID");
    auto count = Input<int>("Items Count");
    DoIf([=] {
        const Ref<WorldGameObject> object = WGOParamOrSelf(given, NO_WGO_AT_ALL);
        if (!object) return false;
        ItemPtr item = given_item();
        if (!item && item_id.IsDefault()) return Fail(NO_ITEM);
        if (!item || item->IsEmpty()) item = Item::Make(item_id(), count());
        if (item->IsNotEmpty()) object->data()->RemoveItem(item);
        return true;
    });
}

NODE(Flow_ClearWGOInventory, MyFlowNode) { DoWithWGO(&Clear, NO_WGO); }

NODE(Flow_ClearWGOsListInventory, MyFlowNode) { DoWithWGOsList(&Clear, NO_WGO); }

NODE(Flow_HasItemInInventory, ItemQueryNode) {
    Decide("Yes", "No", [query = InputQuery()] { return query().value_or(0) > 0; });
}

NODE(Flow_HasItemCountInInventory, ItemQueryNode) {
    Do([query = InputQuery(), count = Output<int>("Item count")] { count = query().value_or(count()); });
}

// The object's own list, which goes on changing.
NODE(Flow_GetWGOItemList, MyFlowNode) {
    Output<Shared<ItemList>>("List<Item>", [given = InputWGO()] {
        const Ref<WorldGameObject> object = WGOParamOrSelf(given, NO_WGO_AT_ALL);
        return object ? Shared<ItemList>::Make(object->data()->inventory.Share()) : nullptr;
    });
}

NODE(Flow_CanInsertItemIntoWGO, MyFlowNode) {
    Decide("Yes", "No", [this, given = Input<ItemPtr>("Item")] {
        const ItemPtr item = given();
        if (!wgo()) return Fail(NO_WGO);
        return item ? wgo()->CanInsertItem(item) : Fail(NO_ITEM);
    });
}

// Of the stones and fences of a grave, or of only one of the two types.
NODE(Flow_SetDurabilityFoItems, MyFlowNode) {
    auto given = InputWGO("Grave WGO");
    auto durability = Input<float>("durability");
    auto only_type = Input<ItemType>("only type");
    Do([=] {
        const Ref<WorldGameObject> grave =
            WGOParamOrSelf(given, "Can not set items durability: WGO is null!");
        if (!grave) return;
        if (!grave->obj_def) return LogError("Can not set items durability: WGO definition is null!");
        const float state = durability();
        for (const ItemPtr& item : grave->data()->inventory) {
            const ItemType type = item->definition() ? item->definition()->type : ItemType::None;
            if (type != ItemType::GraveStone && type != ItemType::GraveFence) continue;
            if (!only_type.HasValue() || type == only_type()) item->set_durability(state);
        }
        grave->Redraw();
        grave->RedrawBubble();
    });
}

// Shares what the object holds out to the storages of its zone. The tail is what none of them takes.
NODE(Flow_PutInventoryToZoneWGOs, MyFlowNode) {
    auto given = InputWGO();
    auto drop_tail = Input<bool>("drop tail");
    auto clear = Input<bool>("clear inventory");
    Do([=] {
        const Ref<WorldGameObject> object = given();
        if (!object) return LogError(NO_WGO);
        ItemList& contents = object->data()->inventory;
        if (contents.empty()) return;
        // Taken out first: the object may be one of those storages.
        std::vector<ItemPtr> tail = std::exchange(contents.entries(), {});
        object->PutToAllPossibleInventories(tail, tail);
        if (drop_tail()) {
            object->DropItems(tail);
        } else {
            for (const ItemPtr& item : tail) contents.push_back(item);
        }
        if (clear()) contents = {};
    });
}
