// Nodes that drop things and bodies into the world, and those for alms, crates and vendors.

#include <algorithm>
#include <array>
#include <cmath>
#include <glm/geometric.hpp>

#include "characters/player_character.h"
#include "characters/player_component.h"
#include "data/definitions/item_definition.h"
#include "data/drops/drop_res_game_object.h"
#include "data/drops/drops_list.h"
#include "data/item.h"
#include "data/trading.h"
#include "environment/sound/sounds.h"
#include "foundation/direction.h"
#include "foundation/lists.h"
#include "foundation/vec_tools.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "game/vorn_consts.h"
#include "gui/bubbles/effect_bubbles_manager.h"
#include "gui/gui_elements.h"
#include "map/gd_point.h"
#include "map/world_map.h"
#include "screens/crafting/pray_craft_gui.h"
#include "screens/vendor_gui.h"
#include "story/gs.h"
#include "story/my_flow_node.h"

namespace {

// Flow_ProcessMerchantTraiding takes only things with these ids; the rest stays on the pallet.
constexpr std::array<std::string_view, 3> CRATES{"box_vegetables_silver", "box_vegetables_gold", "box_goods"};

// What is thrown somewhere flies farther, and over walls.
void Throw(WorldGameObject& from, const ItemPtr& item, Direction direction, glm::vec3 start = glm::vec3(0)) {
    // Direction::None passes 1 and true below, any other direction 3 and false.
    const bool aimed = direction != Direction::None;
    from.DropItem(item, direction, start, aimed ? 3 : 1, !aimed);
}

// From where a body has to be thrown to come to lie beside those that have been thrown this way before.
glm::vec3 StartOfFreeWay(WorldGameObject& from, Direction direction) {
    // The ways lie ROOM apart. Were the grid 100, that would be 90, with bodies looked for within
    // 400.
    constexpr float ROOM = 0.9f * VornConsts::GRID_SIZE, REACH = 4 * VornConsts::GRID_SIZE;
    const glm::vec3 start = from.GetDropPos();
    const glm::vec2 aside = VecTools::ToVec(VecTools::ClockwiseDir(direction));
    const auto is_free = [&](glm::vec2 place) {
        // A place is taken if a body within REACH lies less than ROOM - 1 to the side of the line
        // through it. With a ROOM of 90, a body 40 aside blocks it, and one on the next way, 90
        // aside, does not; the 1 leaves some play for rounding.
        return std::ranges::none_of(DropsList::me()->drops, [&](const Ref<DropResGameObject>& drop) {
            if (!drop || drop->is_collected || !drop->res->definition()) return false;
            const glm::vec2 way = glm::vec2(drop->object().position()) - place;
            return drop->res->definition()->type == ItemType::Body && glm::length(way) < REACH &&
                   std::abs(glm::dot(way, aside)) < ROOM - 1;
        });
    };
    // The middle first, then ROOM to one side and to the other, then twice as far. With all five
    // taken the body starts from the middle after all.
    for (const float places : {0, 1, -1, 2, -2}) {
        const glm::vec3 other = start + glm::vec3(aside * places * ROOM, 0);
        if (is_free(other)) return other;
    }
    return start;
}

}  // namespace

NODE(Flow_DropItem, MyFlowNode) {
    auto item_id = InputId<Named::Item>("Res_id");
    auto given = Input<ItemPtr>("Item");
    auto amount = Input<int>("Amount").Preset(1);
    auto direction = Input<Direction>("Direction");
    const auto drop = [=](WorldGameObject& from) {
        ItemPtr item = given();
        const int count = amount();
        if (!item || item->IsEmpty()) item = Item::Make(item_id(), count);
        // An amount below 1 leaves a given item as it is: of a stack of 5, Amount 0 drops 5 and
        // Amount 2 drops 2. With the preset of 1 a single piece is dropped.
        if (count >= 1) item->value = count;
        LogInfo("Drop item ", item->id, ", n = ", item->value);
        Throw(from, item, direction());
    };
    DoWithWGO(drop, NO_WGO_AT_ALL, "WGO to drop");
}

// The point is found by the name of its object. Without it the things fall to the ground.
NODE(Flow_DropItemAndFly, MyFlowNode) {
    auto given = InputWGO("WGO to drop");
    auto item_id = InputId<Named::Item>("Res_id");
    auto amount = Input<int>("Amount");
    auto point_name = InputText("GDP tag");
    DoIf([=] {
        // A missing point does not stop the node; only a missing object to drop from does, and
        // then Out is not reached.
        const Ref<GDPoint> point = WorldMap::GetGDPointByName(point_name());
        const Ref<WorldGameObject> from = WGOParamOrSelf(given, NO_WGO_AT_ALL);
        if (!from) return false;
        const ItemPtr item = Item::Make(item_id(), amount());
        if (point) {
            from->DropItemAndFly(item, point->object().position());
        } else {
            LogError("Trying to drop ", item->id, " to the null GD point");
            Throw(*from, item, Direction::None);
        }
        return true;
    });
}

NODE(Flow_DropBody, MyFlowNode) {
    auto direction = Input<Direction>("Direction");
    auto tier_min = Input<int>("Tier min");
    auto tier_max = Input<int>("Tier max");
    auto decay = Input<float>("dec durability [0..100]");
    const auto drop = [=](WorldGameObject& from) {
        const ItemPtr body = Save().GenerateBody(tier_min(), tier_max());
        // Without a body nothing is thrown, yet Out still follows, because DoWithWGO looks only at
        // whether there was an object.
        if (!body) return;
        // Decay in per cent turns into what is left: 25 gives 0.75. At 0.1 or less the body keeps
        // the durability it was made with.
        if (const float per_cent = decay(); per_cent > 0.1) body->set_durability(1 - per_cent / 100);
        Throw(from, body, direction(), StartOfFreeWay(from, direction()));
    };
    DoWithWGO(drop, NO_WGO_AT_ALL, "WGO to drop");
}

NODE(Flow_DropStory, MyFlowNode) {
    auto bronze = Input<float>("Story brnz");
    auto silver = Input<float>("Story silv");
    auto gold = Input<float>("Story gold");
    DoWithWGO([=](WorldGameObject& from) { from.DropStory(bronze(), silver(), gold()); }, NO_WGO_AT_ALL,
              "WGO to drop");
}

// ---- Bodies ----

NODE(Flow_AddBodyToWGO, MyFlowNode) {
    // Declared so that the node has the port, though nothing reads it. No body is added, and Out
    // follows the log entry.
    InputWGO();
    Do([] { engine::Log::Write(engine::LogLevel::Exception, "Deprecated method. Don't use it!"); });
}

NODE(Flow_ExhumeBodyFromWGO, MyFlowNode) {
    auto given = InputWGO();
    auto exhumed = Output<ItemPtr>("Item");
    // Set while the ports are declared, so a reader before the first run gets the empty item.
    exhumed = Item::empty();
    DoIf([=] {
        const Ref<WorldGameObject> grave = WGOParamOrSelf(given, NO_WGO_AT_ALL);
        if (!grave) return false;
        const ItemPtr body = grave->GetBodyFromInventory();
        // Written before the check, so after a failed search the output does not hold a body from
        // an earlier run.
        exhumed = body;
        if (!body) return Fail("Body not found in WGO inventory");
        // Out of the grave first, so the body is not in the inventory and on the ground at once.
        grave->data()->RemoveThisItem(body);
        Throw(*grave, body, Direction::None);
        return true;
    });
}

NODE(Flow_GetBodyFromInventory, MyFlowNode) {
    Decide("Yes", "No", [given = InputWGO(), found = Output<ItemPtr>("body_item")] {
        const Ref<WorldGameObject> object = WGOParamOrSelf(given, NO_WGO_AT_ALL);
        if (!object) return false;
        for (const ItemPtr& item : object->data()->inventory) {
            if (item->IsEmpty() || !item->definition() || item->definition()->type != ItemType::Body)
                continue;
            // The first body in the order of the inventory, where it stays. The output is written
            // only on the way to Yes, so it should be read only there.
            found = item;
            return true;
        }
        return false;
    });
}

// Into the water, with what the player carries.
NODE(Flow_PlayerThrowBody, MyFlowNode) {
    Do([no_worker = Output<bool>("thrown NOT worker")] {
        if (!MainGame::me->player_char->GetOverheadItem()) return LogError("The player has nothing to throw");
        // Filled in by the call through its reference; the output is the opposite.
        bool was_worker = false;
        MainGame::me->player_component()->ThrowBodyInRiver(was_worker);
        no_worker = !was_worker;
    });
}

// ---- Money ----

NODE(Flow_DonateToBox, MyFlowNode) {
    Do([given = InputWGO("Box WGO"), amount = Input<float>("Money")] {
        const Ref<WorldGameObject> box = WGOParamOrSelf(given);
        if (!box) return;
        // Read once, so the bubble and the box get the same sum. Nothing is taken from the player
        // here.
        const float money = amount();
        EffectBubblesManager::ShowImmediately(box->bubble_pos(), Trading::FormatMoney(money, false, true));
        box->AddToParams("_money", money);
        Sounds::PlaySound("donations_coin");
    });
}

// Takes the crates off a pallet and counts what they fetch. Paying is left to the graph.
NODE(Flow_ProcessMerchantTraiding, MyFlowNode) {
    auto given = InputWGO("Pallet");
    auto money = Output<float>("total money");
    auto count = Output<int>("sold items count");
    auto sold = Output<std::vector<std::string>>("sold items");
    Do([=] {
        // Cleared first, so that without a pallet the graph reads zeros and no ids instead of the
        // last sale. The two numbers also serve as running totals in the loop.
        money = 0;
        count = 0;
        std::vector<std::string> ids;
        sold = ids;
        const Ref<WorldGameObject> pallet = given();
        if (!pallet) return LogError("Can not Process Merchant Traiding: WGO is null!");
        // Goes over a copy, because RemoveThisItem changes the inventory during the loop.
        for (const ItemPtr& item : std::vector(pallet->data()->inventory.entries())) {
            if (!item->definition() || !Contains(CRATES, item->id)) continue;
            money = money() + item->definition()->base_price * static_cast<float>(item->value);
            count = count() + item->value;
            // One id for each piece: a stack of 3 at a base price of 2.5 adds 7.5 to the money, 3
            // to the count and three ids. A stack with value 0 still gives one id, and the check
            // after the loop reports the difference.
            ids.insert(ids.end(), std::max(item->value, 1), item->id);
            pallet->data()->RemoveThisItem(item);
        }
        if (std::ssize(ids) != count()) LogError("Something wrong with merchant traiding!");
        sold = ids;
    });
}

NODE(Flow_OpenMerchantTraidingResult, MyFlowNode) {
    // Without a cashbox on the input the graph's own object is used; with neither, null is handed
    // on after the error.
    Do([cashbox = InputWGO("cashbox WGO")] {
        GUIElements::me->pray_report->OpenMerchantTraidingResult(WGOParamOrSelf(cashbox));
    });
}

NODE(Flow_Vendor, MyFlowNode) {
    Do([this] {
        // Control is switched on before the window is tried, and so also when there is no object.
        // Out does not wait for the window to close.
        if (!MainGame::me->player_char->control_enabled())
            GS::SetPlayerEnable(true, false, WhileGraphGoesOn());
        wgo() ? GUIElements::me->vendor->Open(wgo()) : LogError("Can not open VendorGUI: WGO is null!");
    });
}
