/*
 * Brings an old save up to what the present game expects: missing unlocks, story phrases,
 * misplaced objects and halted productions. Each repair is a function in the REPAIRS table, with
 * limits on the versions it is meant for. DueFor turns a version into the numbers of the matching
 * entries, and LateSaveFixer runs these in table order. The repairs change the save and the live
 * world directly, so the world and the player have to be in place before they run.
 */
#include "game/saves/save_repairs.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "crafting/buffs_logics.h"
#include "crafting/craft_component.h"
#include "data/item.h"
#include "engine/core/guard.h"
#include "foundation/lists.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "game/saves/world_patches.h"
#include "map/gd_point.h"
#include "map/world_map.h"
#include "story/npc_task_state.h"
#include "story/quest_system.h"
#include "world/components_manager.h"
#include "world/world_game_object.h"
#include "world/zombie_stations.h"

namespace {

using Ids = std::vector<std::string>;
using Object = Ref<WorldGameObject>;

// ---- What the repairs are made of ----

bool Said(const GameSave& save, const std::string& phrase) {
    // The black list serves as the record of what was already spoken; a phrase on it counts as
    // said.
    return Contains(save.black_list_of_phrases, phrase);
}
bool Offers(const GameSave& save, const std::string& phrase) {
    return Contains(save.unlocked_phrases, phrase);
}
WorldGameObject& Player() { return *MainGame::me->player; }

void UnlockWithTech(GameSave& save, const std::string& tech, const Ids& crafts) {
    // Without the tech nothing happens. The crafts are copied straight into the list instead of
    // going through UnlockCraft.
    if (Contains(save.unlocked_techs, tech)) GameSave::CopyLists(crafts, save.unlocked_crafts);
}

// These lookups say nothing when they find nothing.
WorldMap::Objects All(const std::string& id) { return WorldMap::GetWorldGameObjectsByObjId(id); }

// Null for an empty list lets callers test the object itself, without a look at the list first.
Object First(const WorldMap::Objects& objects) { return objects.empty() ? nullptr : objects[0]; }

Object Tagged(const std::string& tag) { return First(WorldMap::GetWorldGameObjectsByCustomTag(tag)); }

// Gives the first object within reach, not the nearest one, and a distance equal to the reach
// still counts. Only x and y are compared, so the depth plays no part. The default reach asks for
// practically the exact spot.
Object Near(const std::string& id, glm::vec2 place, float reach = 0.1f) {
    for (const Object& object : All(id)) {
        if (glm::distance(object->pos(), place) <= reach) return object;
    }
    return nullptr;
}

// Null when CanAdd refuses the id, so callers test the result before they use it.
Object Spawn(const std::string& id, glm::vec3 place) {
    return IHasExecute::CanAdd(id) ? WorldMap::SpawnWGO(MainGame::me->world_root, id, place) : nullptr;
}

// A station that is already crafting is left alone, so repeating this at each load changes nothing
// for one that works.
void KeepProducing(WorldGameObject& station, const std::string& craft, const std::string& complaint) {
    engine::Guarded(station.obj_id, [&] {
        if (station.components().craft().is_crafting()) return;
        LogError("FATAL ERROR: ", complaint);
        station.TryStartCraft(craft);
    });
}

// ---- The repairs ----

void UnlockStoragesAndSpirits(GameSave& save) {
    UnlockWithTech(save, "Improvement",
                   {"mining_builddesk:p:mf_box_stuff_place", "vineyard_builddesk:p:mf_box_stuff_place",
                    "graveyard_builddesk:p:mf_box_stuff_place", "cremation_builddesk:p:mf_box_stuff_place"});
    if (Contains(save.unlocked_techs, "Price of faith")) save.UnlockPerk("p_cardinal");
    UnlockWithTech(save, "Strong alcohol",
                   {"cellar_builddesk:p:mf_distcube_3_place", "booze_from_bottle_apple_braga",
                    "booze_from_bottle_berry_braga", "booze_from_bottle_red_vine_1",
                    "booze_from_bottle_red_vine_2", "booze_from_bottle_red_vine_3"});
}

void FreeWaitingDonkey(GameSave&) {
    const Object donkey = Tagged("donkey");
    if (!donkey) return LogError("Can't fix donkey stuck: not found donkey!");
    // The parameter is a float used as a flag, and 0.5 parts 0 from 1.
    if (donkey->GetParam("donkey_must_wait_at_cemetery") <= 0.5f) return;
    // Events already waiting on the donkey, or a carrot box in the world, end the repair here, so
    // the strike isn't added on top of them.
    if (!donkey->custom_interaction_events.empty() || Tagged("carrot_box")) return;
    LogInfo("Fixed donkey stuck");
    donkey->FireEvent("add_donkey_strike");
}

void UnlockPromisedRecipes(GameSave& save) {
    if (Said(save, "@gypsy_recipe_done_1")) save.UnlockTech("Fish shish kebab");
    if (Said(save, "snake_back_12b")) save.UnlockCraft("pail_blood");
}

void RemoveBush(GameSave&) {
    if (All("bush_horizontal_2").empty()) return LogError("FATAL ERROR: no bush_horizontal_2 was found");
    // Other bushes may share this id, so the position decides which one goes. If none stands
    // there, nothing is left to do.
    const Object bush = Near("bush_horizontal_2", {872, -984});
    if (!bush) return;
    // The log line reads the position, so it comes before the bush is destroyed.
    LogInfo("Destroyed redundand bush_horizontal_2 with coords (", bush->pos().x, ", ", bush->pos().y, ")");
    bush->DestroyMe();
}

void MendDiaryAndOre(GameSave& save) {
    if (Contains(save.unlocked_techs, "Glass-blower 2")) save.UnlockPerk("p_t_sand_improve");
    // The lock counts from 2 on. The two phrases below are tested apart: a save that lacks only
    // the first gets the trade, one that lacks only the second gets the key, the task and its
    // phrases.
    if (const Object npc = First(All("npc_astrologer"));
        npc && npc->GetParamInt("astrologer_2a_check_for_lock") > 1) {
        if (!Said(save, "@astrologer_2a_1a_1")) save.UnlockPhrase("@astrologer_trade");
        if (!Said(save, "astrologer_2a_1b_6c")) {
            Player().DropItem(Item::Make("quest_key_astrologer"));
            save.SetTaskState("npc_astrologer", "astrologer_diary", NPCTaskState::Visible);
            save.UnlockPhrase("@snake_give_key");
            save.UnlockPhrase("@astrologer_diary");
        }
    }
    // The look-up comes first and cuts the condition short, so ore that is already there doesn't
    // get a double. The log line is written only when the spawn gave an object.
    if (!Near("stone_ore", {-3996, 6672}) && Spawn("stone_ore", {-3996, 6672, 1389.167f})) {
        LogInfo("Save fix: added \"stone_ore\" to map.");
    }
    if (Said(save, "@horadric_2_1h_4b")) save.UnlockPhrase("@actress_2b_1a");
}

void OpenTalkAfterActor(GameSave& save) {
    const bool both_said = Said(save, "@actor_2_1e") && Said(save, "@actor_2_1d");
    // Both phrases must have been said and at least one must be missing from the offers. With only
    // @actor_2_1d still offered the talk opens; with both offered it stays as it is.
    if (both_said && !(Offers(save, "@actor_2_1e") && Offers(save, "@actor_2_1d")))
        save.UnlockPhrase("@astrologer_2a_1a_1");
}

void AddLighthouseDoor(GameSave&) {
    // The spawn isn't preceded by a look for an existing door, so the version limit in the table
    // alone decides whether one is added.
    if (const Object point = Spawn("teleport_point", {25728, -2208, 0}))
        point->custom_tag = "tp_lighthouse_a";
}

void MendRitualAndCarrots(GameSave& save) {
    // Both steps hang on this phrase. The instrument is handed out only if it wasn't reported
    // ready, while the final ritual goes on the black list either way and from then on counts as
    // said.
    if (Said(save, "@snake_magic_100")) {
        if (!Said(save, "@snake_instrument_ready")) Player().DropItem(Item::Make("restoration_instrument"));
        save.black_list_of_phrases.emplace_back("@snake_final_ritual");
    }
    const Object donkey = First(All("donkey"));
    if (donkey && donkey->GetParamInt("strike_completed") > 1) donkey->SetParam("get_carrots_not_locked", 1);
}

void MendBodyTiersAndFavour(GameSave& save) {
    const float most = Player().GetParam("body_max"), span = most - Player().GetParam("body_min");
    // With the skull buff a span of about 0 calls for the repair, without it a span below 0. Buff
    // present, max 3 and min 3: the span is 0 and max becomes 4. No buff, max 2 and min 3: the
    // span is -1 and max becomes 3. The 0.01 absorbs float error.
    if (BuffsLogics::FindBuffByID("buff_skull") ? std::abs(span) < 0.01f : span < -0.01f) {
        Player().SetParam("body_max", most + 1);
        Player().SetParam("cur_bodies_count", 0);
    }
    if (Said(save, "@merchant_2b") && !Offers(save, "@merchant_forgive"))
        save.UnlockPhrase("@merchant_favore");
}

void MendDealAndGravestones(GameSave& save) {
    const std::string deal = "@merchant_on_deal_done_4a";
    // MendBodyTiersAndFavour, earlier in the table, may have just unlocked @merchant_favore, so
    // the order of the two matters. Any of the three other phrases shows that the talk has moved
    // on, and then nothing is granted.
    if (Offers(save, "@merchant_favore") && !Offers(save, "@merchant_2e") &&
        !Offers(save, "@merchant_forgive") && !Offers(save, deal)) {
        Player().AddToParams("_rel_npc_merchant", 10);
        save.UnlockPhrase(deal);
        // The deal is unlocked and then put on the black list, so it ends up as said, with its
        // reward of 10 relation points already paid above.
        save.AddPhraseToBlackList(deal);
        save.SetTaskState("npc_merchant", "merchant_trade", NPCTaskState::Visible);
        save.UnlockPhrase("@merchant_traide_license");
    }
    const Object cultist = First(All("npc_cultist"));
    if (cultist && Said(save, "@snake_magic_100")) cultist->SetParam("lock_spawn_and_despawn", 0);
    UnlockWithTech(
        save, "Simple gravestones",
        {"destroy_wd_cross", "destroy_wd_cross_2", "destroy_wd_fence", "destroy_grave_top_stn_plate_1"});
    UnlockWithTech(
        save, "Stone gravestones",
        {"destroy_grave_bot_stn_2", "destroy_grave_top_stella_stn_1", "destroy_grave_top_stn_cross_2"});
    UnlockWithTech(save, "Grave monuments",
                   {"destroy_grave_top_sculpt_stn_1", "destroy_grave_top_sculpt_stn_2"});
}

void UnlockElevatorAndPump(GameSave& save) {
    // This unlock follows from another craft and not from a tech, so UnlockWithTech doesn't fit.
    if (Contains(save.unlocked_crafts, "garden_builddesk:p:packing_table_place"))
        save.UnlockCraft("mf_wood_builddesk::elevator_place");
    UnlockWithTech(save, "Engineer", {"mf_wood_builddesk::well_pump_place"});
}

void PatchMap(GameSave&) { Scene1037_To_Scene1100().Execute(); }

void FreeBuriedZombie(GameSave&) {
    const std::string tag = "steep_yellow_blockage_R_o";
    const Object steep = Tagged(tag);
    if (!steep) return LogError("Can't fix zombie: steep not found!");
    // Parameters are floats, so the test for 1 allows a tiny difference.
    const auto is_set = [&](const char* name) { return std::abs(steep->GetParam(name) - 1) < 0.00001f; };
    if (!is_set("allowed_for_player_interaction") || !is_set("zombie_was_found")) return;
    // Several objects can carry the tag. The one whose flags were checked stays and the others are
    // destroyed, so the hit points and the event below go to a single blockage.
    for (const Object& twin : WorldMap::GetWorldGameObjectsByCustomTag(tag)) {
        if (twin != steep) twin->DestroyMe();
    }
    steep->set_hp(50);
    steep->AddInteractionEvent("info");
}

void DecorateSawmill(GameSave&) {
    if (const auto point = WorldMap::GetGDPointByGDTag("gd_zmb_sawmill_decor_place", false)) {
        // The marker supplies the whole position, depth included. On a map without the marker
        // nothing is added.
        Spawn("zombie_sawmill_decor_object", point->object().position());
    }
}

void MoveLantern(GameSave&) {
    // The old lantern is the condition for the new one. The new place lies 16 to the right and 64
    // lower, far outside the reach of 0.1, so a lantern already moved isn't taken for the
    // misplaced one.
    const Object misplaced = Near("lantern_2", {15928, -1848});
    if (!misplaced) return;
    misplaced->DestroyMe();
    LogInfo("Save fix: added \"lantern_2\" to map.");
    // The scale of -1 in x mirrors the lantern.
    if (const Object lantern = Spawn("lantern_2", {15944, -1912, -396.0533f}))
        lantern->object().SetLocalScale({-1, 1, 1});
}

void TeachZombiesAlchemy(GameSave& save) {
    // The number goes into the name of the craft. Both distcubes share 3, so the same ingredient
    // done at either gives the same craft.
    constexpr std::pair<std::string_view, int> PARTS[] = {{"mf_alchemy_mill", 1},
                                                          {"mf_alchemy_stirrer_01", 2},
                                                          {"mf_distcube_2_clay", 3},
                                                          {"mf_distcube_2_cuprum", 3}};
    const auto unlock = [&](const char* kind, const std::string& craft) {
        save.UnlockCraft(craft);
        LogInfo("Save fixer: Unlocked zombie alchemy ", kind, " craft: ", craft);
    };
    for (const std::string& done : save.completed_one_time_crafts) {
        const Ids pieces = engine::Split(done, ':');
        if (pieces[0] == "mix") {
            std::string mixed;
            for (const std::string& piece : pieces) {
                // Drops the station and the fillers and joins the rest:
                // "mix:mf_alchemy_craft_01:a::b:taste_booster" becomes "mix_a_b". Order is kept,
                // since it is part of the name.
                if (!Contains(Ids{"mix", "", "_", "taste_booster"}, piece) &&
                    !piece.starts_with("mf_alchemy_craft_0"))
                    mixed += "_" + piece;
            }
            // With nothing but skipped pieces there is no recipe to name, so nothing is unlocked.
            if (!mixed.empty()) unlock("mix", "mix" + mixed);
        } else if (pieces[0] == "alch" && pieces.size() >= 3) {
            for (const auto& [station, part] : PARTS) {
                // "alch:mf_alchemy_stirrer_01:x" unlocks "alchemy_2_x". The third piece is read
                // here, hence the size check above.
                if (pieces[1] == station) unlock("decompose", engine::Join("alchemy_", part, "_", pieces[2]));
            }
        }
    }
}

void RestartProductions(GameSave&) {
    // Ids repeat in this list, so a station is known by its id together with its place.
    const std::pair<const char*, glm::vec2> stations[] = {
        {"zombie_sawmill_completed", {1920, 3744}}, {"mine_zombie_bench", {-2560, 6914}},
        {"mine_zombie_bench", {-2254, 6872}},       {"zombie_mine_fence_left_front", {-4128, 6524}},
        {"zombie_mine_fence_front", {-3932, 6622}}, {"zombie_mine_fence_front", {-3732, 6616}},
        {"zombie_mine_fence_front", {-3382, 6622}}};
    for (const auto& [id, place] : stations) {
        // The reach is about 3.16: a station off by 2 in both x and y (2.83) is found, one off by
        // 4 is not. A station that isn't there is passed over without a log line.
        if (const Object station = Near(id, place, std::sqrt(10.0f))) {
            KeepProducing(*station, StandingCraftOf(*station),
                          engine::Join(id, " has no craft! Fixing in GameSave"));
        }
    }
}

void MendCandlesStampsAndLanterns(GameSave& save) {
    for (const glm::vec3 place : {glm::vec3(7788, -10224, -2127.544f), glm::vec3(7536, -10224, -2127.597f)}) {
        // The reach of 1 tolerates a slightly shifted candle, and the places lie 252 apart, so one
        // candle can't answer for both. Depth matters only for the spawn.
        if (!Near("church_candle", place, 1)) Spawn("church_candle", place);
    }
    if (Said(save, "@horadric_2_1h_4b")) {
        const std::string stamp = "insert_stamp_into_table";
        save.LockCraft("stamped_meat");
        // Inserting the stamp stays open only as long as the new stamped meat isn't unlocked.
        Contains(save.unlocked_crafts, "stamped_meat_new") ? save.LockCraft(stamp) : save.UnlockCraft(stamp);
    }
    if (Contains(save.revealed_techs, "Random text generator")) save.RevealHiddenTech("Zombie alchemy");

    const std::string network = "mining_builddesk::lantern_network";
    UnlockWithTech(save, "Rules of burning", {network, "mining_builddesk:p:lantern_place"});
    const auto point = WorldMap::GetGDPointByGDTag("gd_lantern_2", false);
    // This return and the next skip just the last step, the erase. A further mending that doesn't
    // depend on the lanterns belongs above them.
    if (!point) return LogError("FATAL ERROR: not found GDPoint with custom tag \"gd_lantern_2\"!");
    if (WorldMap::FindWGOs({"lantern_place", "lantern_1_clone", "lantern_2_clone", "lantern_3_clone"},
                           point->object().position(), "")) {
        return LogInfo("Save fixer: do nothing with lanterns");
    }
    // No lantern stands at the point, so the network must not count as built: off this list, the
    // one-time craft is no longer recorded as done.
    std::erase(save.completed_one_time_crafts, network);
}

void RestartPump(GameSave&) {
    if (const Object pump = Tagged("well_pump"))
        KeepProducing(*pump, "water_pumping", "well_pump has no craft");
}

void MakeRoomInBuriedBodies(GameSave&) {
    for (const Object& grave : All("grave_ground")) {
        // The body's own inventory is resized, not that of the grave. Graves without a body are
        // passed over.
        if (const ItemPtr body = grave->data()->GetItemWithID("body")) body->SetInventorySize(99);
    }
}

// These tables once took a worker too, and kept him. He comes to the player.
void LiftWorkersOffAutopsyTables(GameSave&) {
    for (const Object& table : All("autopsi_table")) {
        // The loop runs over Entries of its own, because RemoveThisItem takes items out of the
        // table's list meanwhile.
        for (const ItemPtr& item : ItemList::Entries(table->data()->inventory.entries())) {
            // The removal has to succeed before the drop, so that a worker can't be on the table
            // and with the player at once.
            if (item->is_worker() && table->data()->RemoveThisItem(item)) Player().DropItem(item);
        }
    }
}

// The finer headstones once didn't count on the first grave, and whoever had set one waited for chapter 2.
void CountFineHeadstones(GameSave& save) {
    // Once the quest is over, or before it begins, the parameter is left untouched.
    if (!save.quests->IsQuestCurrent("set_cross")) return;
    for (const char* set : {"set_grave_cross_stone", "set_grave_stone_gothic", "set_grave_angel"}) {
        if (Contains(save.completed_one_time_crafts, set)) Player().SetParam("set_a_headstone", 1);
    }
}

// ---- Which save gets which ----

struct Repair {
    void (*mend)(GameSave& save);
    int up_to = std::numeric_limits<int>::max();  // the version times 1000
    // Both ends count: from 1100 up to 1101 takes exactly those two. A limit that isn't given
    // stays open, so an entry with only a function is due for every version.
    int from = 0;
    // Unlike up_to, this bound is exclusive.
    double below = std::numeric_limits<double>::max();  // the oldest ones ask the version itself
};

// The position in the table is the repair's number and its turn, so an entry put in the middle
// renumbers those after it. An entry names its fields or lists them in order, since C++20 doesn't
// let the two styles mix.
constexpr Repair REPAIRS[] = {
    {.mend = UnlockStoragesAndSpirits, .below = 1.014},
    {.mend = FreeWaitingDonkey, .below = 1.021},
    {.mend = UnlockPromisedRecipes, .below = 1.023},
    {.mend = RemoveBush, .below = 1.026},
    {MendDiaryAndOre, 1026},
    {OpenTalkAfterActor, 1027},
    {AddLighthouseDoor, 1028},
    {MendRitualAndCarrots, 1030},
    {MendBodyTiersAndFavour, 1032},
    {MendDealAndGravestones, 1034},
    {UnlockElevatorAndPump, 1037},
    {PatchMap, 1099},
    {.mend = FreeBuriedZombie, .up_to = 1101, .from = 1100},
    {.mend = DecorateSawmill, .up_to = 1103, .from = 1100},
    {MoveLantern, 1106},
    {TeachZombiesAlchemy, 1111},
    {RestartProductions},
    {MendCandlesStampsAndLanterns, 1111},
    {RestartPump},
    {MakeRoomInBuriedBodies, 1122},
    {LiftWorkersOffAutopsyTables},
    {CountFineHeadstones},
};

}  // namespace

std::vector<int> SaveRepairs::DueFor(float version) {
    // Rounding, not cutting off, keeps a float just under 1.026 from turning into 1025. Version
    // 1.103 gives 1103 and the repairs 14 to 22; version 1.2 gives 1200 and only 17, 19, 21 and
    // 22.
    const int whole = RoundToInt(version * 1000);
    std::vector<int> due;
    int number = 0;
    for (const Repair& repair : REPAIRS) {
        // Counted before the test, so that skipped repairs keep their numbers too.
        ++number;
        if (version < repair.below && whole >= repair.from && whole <= repair.up_to) due.push_back(number);
    }
    return due;
}

void GameSave::LateSaveFixer() {
    // The list of due repairs is complete before the first one runs, so what a repair changes has
    // no influence on which others follow.
    for (const int number : SaveRepairs::DueFor(game_version)) {
        // Each repair gets a guard of its own, labelled with its number; one less is its index in
        // the table.
        engine::Guarded(engine::Join("repair ", number, " of the save"),
                        [&] { REPAIRS[number - 1].mend(*this); });
    }
}
