/*
 * Checks the world map and what works with it, from lookups, points and zones to storage, the
 * build grid and auras, on a small scene built by hand. A test puts objects, zones and points in
 * place, changes them directly and then asks the map, zone and grid functions what they see. A
 * destroyed object is gone after the next game.Step(), so tests step before they look again. An
 * error that a call will log is announced with game.ExpectError before that call.
 */
#include "map/world_map.h"

#include <gmock/gmock.h>

#include "data/inventory.h"
#include "game/main_game.h"
#include "game/saves/serializable_wgo.h"
#include "game/vorn_consts.h"
#include "map/auras.h"
#include "map/build_grid.h"
#include "map/build_mode_logics.h"
#include "map/gd_point.h"
#include "map/world_zone.h"
#include "support/small_world.h"
#include "world/world_game_object.h"
#include "world/world_simple_object.h"

using engine::SceneObject;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class Map : public testing::Test, protected SmallWorld {
protected:
    // The tag doubles as the name of the scene object, which is why "behind" can later be found by
    // name too. Without a parent the point hangs from the root.
    GDPoint& AddPoint(const std::string& tag, SceneObject* parent = nullptr) {
        auto& point = SceneObject::Create(tag, parent ? parent : root.get()).AddComponent<GDPoint>();
        point.gd_tag = tag;
        return point;
    }
};

TEST_F(Map, LookupsPassOverWhatIsOffDetachedOrGone) {
    enum State { Fine, Off, Detached, Gone };
    const struct {
        // `found` is an index into `objects`, or -1 for none; `listed` is what the plural lookup
        // returns. In the sixth case the single lookup passes over the detached object 0 and
        // returns 1, while the plural one lists all 4.
        std::vector<State> objects;
        int found;
        std::size_t listed;
        const char* error;
    } cases[] = {{{Fine}, 0, 1, nullptr},
                 {{Off}, -1, 1, "World Object not found"},
                 {{Off, Fine}, 1, 2, nullptr},
                 {{Detached, Fine}, 1, 2, nullptr},
                 {{Fine, Fine}, 0, 2, "Multiple objects match this condition. Count = 2"},
                 {{Detached, Fine, Detached, Fine}, 1, 4, "Multiple objects match this condition. Count = 3"},
                 {{Gone, Fine}, 1, 1, nullptr}};
    // Off objects are not switched off themselves: they hang below a parent that is.
    SceneObject& switched_off = AddPoint("off").object();
    switched_off.SetActive(false);
    int number = 0;
    for (const auto& c : cases) {
        // Objects of earlier cases stay in the scene, so each case needs a tag of its own.
        const std::string tag = engine::Join("case ", number++);
        SCOPED_TRACE(tag);
        WorldMap::Objects objects;
        std::vector<std::int64_t> ids;
        for (const State state : c.objects) {
            const auto wgo =
                WorldMap::SpawnWGO(state == Off ? &switched_off : root.get(), "post", {0, 0}, tag);
            if (state == Detached) wgo->object().SetParent(nullptr);
            if (state == Gone) wgo->DestroyMe();
            objects.push_back(wgo);
            ids.push_back(wgo->unique_id);
        }
        game.Step();
        const std::size_t lines = game.log().size();
        if (c.error) game.ExpectError(c.error);
        EXPECT_EQ(WorldMap::GetWorldGameObjectByCustomTag(tag, true),
                  c.found < 0 ? nullptr : objects[c.found]);
        EXPECT_EQ(game.log().size() > lines, c.error != nullptr);
        EXPECT_EQ(WorldMap::GetWorldGameObjectsByCustomTag(tag).size(), c.listed);
        for (std::size_t i = 0; i < ids.size(); ++i) {
            // By id the Off and Detached objects are found as well.
            EXPECT_EQ(WorldMap::GetWorldGameObjectByUniqueId(ids[i], false), objects[i]);
        }
    }
    game.ExpectError("while finding WGO by tag: nobody");
    EXPECT_EQ(WorldMap::GetWorldGameObjectsByCustomTag("nobody", true), std::nullopt);
}

TEST_F(Map, ObjectsAreListedOnceAndFoundByWhatTheyAreNow) {
    const auto first = Spawn("post"), second = Spawn("post");
    WorldMap::OnAddNewWGO(first);
    EXPECT_THAT(WorldMap::objs(), ElementsAre(player, first, second));

    // Two objects share an id on purpose: the one listed first wins, and when it is gone the other
    // is found without another rescan.
    const std::int64_t id = second->unique_id = first->unique_id;
    WorldMap::RescanWGOsList();
    EXPECT_EQ(WorldMap::GetWorldGameObjectByUniqueId(id), first);
    first->DestroyMe();
    game.Step();
    EXPECT_EQ(WorldMap::GetWorldGameObjectByUniqueId(id), second);

    // Changed with no rescan, so a lookup that relied on the tag or id from the time of spawning
    // would fail here.
    second->custom_tag = "renamed";
    second->SetObject("chest");
    EXPECT_EQ(WorldMap::GetWorldGameObjectByCustomTag("renamed"), second);
    EXPECT_THAT(WorldMap::GetWorldGameObjectsByObjId("chest"), ElementsAre(second));
    EXPECT_THAT(WorldMap::GetWorldGameObjectsByObjId("post"), IsEmpty());
}

TEST_F(Map, PatchesFindMoveAndDeleteByPlace) {
    const auto zone = AddZone("yard", {{900, 900}, {1100, 1100}});
    const auto chest = Spawn("chest", {10, 0}), post = Spawn("post", {11, 0}, "old"),
               twin = Spawn("post", {10, 0});
    // The first id with a match decides: there is no "pile", "post" gives two, and the chest at
    // the same place is not added.
    EXPECT_THAT(*WorldMap::FindWGOs({"pile", "post", "chest"}, {10, 0}, ""), ElementsAre(post, twin));
    EXPECT_THAT(*WorldMap::FindWGOs({"post"}, {10, 0}, "old"), ElementsAre(post));
    // This search reaches to a distance of 1: from 10 the post at 11 was found, but 11.01 is too
    // far from the chest at 10.
    EXPECT_EQ(WorldMap::FindWGOs({"chest"}, {11.01f, 0}, ""), std::nullopt);
    // This check is wider and goes by axis: 1.9 off on both axes passes, although the straight
    // distance is about 2.7, and 2.01 on one axis fails.
    EXPECT_TRUE(WorldMap::DoesWGOOnCoordsExist("chest", {11.9f, -1.9f}));
    EXPECT_FALSE(WorldMap::DoesWGOOnCoordsExist("chest", {10, 2.01f}));

    EXPECT_TRUE(WorldMap::MoveWGO({"chest"}, {10, 0}, "", {1000, 1000}));
    EXPECT_THAT(zone->GetZoneWGOs(), ElementsAre(chest));
    // Two posts match, but one call deletes one: the first, though the twin stands exactly on the
    // spot.
    EXPECT_TRUE(WorldMap::DeleteWGO({"post"}, {10, 0}, ""));
    game.Step();
    EXPECT_THAT(WorldMap::GetWorldGameObjectsByObjId("post"), ElementsAre(twin));
    game.ExpectError("DeleteWGO error: not deleted WGO: ids={chest}, coords=(10, 0)");
    EXPECT_FALSE(WorldMap::DeleteWGO({"chest"}, {10, 0}, ""));

    EXPECT_TRUE(WorldMap::SpawnWSO(root, "pebble"));
    game.ExpectError("Can not spawn WSO \"boulder\"");
    EXPECT_FALSE(WorldMap::SpawnWSO(root, "boulder"));
}

TEST_F(Map, APointThatIsOffHidesThePointsAndZonesBelowIt) {
    GDPoint& gate = AddPoint("gate");
    GDPoint& behind = AddPoint("behind", &gate.object());
    const auto zone = AddZone("yard", {{0, 0}, {100, 100}}, &gate.object());
    WorldMap::RescanGDPoints();
    // Stored while the gate is still on, so restoring it below brings the gate back.
    GDPoint::StoreGDPointsState();

    gate.object().SetActive(false);
    // The gate itself is found although it is off; the point below it is found only with false as
    // the third argument.
    EXPECT_EQ(WorldMap::GetGDPointByGDTag("gate"), &gate);
    EXPECT_FALSE(WorldMap::GetGDPointByGDTag("behind", false));
    EXPECT_EQ(WorldMap::GetGDPointByGDTag("behind", true, false), &behind);
    EXPECT_FALSE(WorldZone::GetZoneByID("yard", false));

    GDPoint::RestoreGDPointsState();
    EXPECT_EQ(WorldMap::GetGDPointByName("behind"), &behind);
    EXPECT_EQ(WorldZone::GetZoneOfPoint({50, 50}), zone);

    using enum GDPoint::IdlePointPrefix;
    // The kind is reported even when the number cannot be read: "tavern_idle_3x" gives Tavern with
    // 0 and false, not 3.
    for (const auto& [tag, kind, number, fine] : {std::tuple("village_idle_12", Village, 12, true),
                                                  {"tavern_idle_3x", Tavern, 0, false},
                                                  {"tavern_idle_", Tavern, 0, false},
                                                  {"market_3", None, 0, false}}) {
        // Both start without a value, so the call has to write them also when it returns false.
        GDPoint::IdlePointPrefix read_kind;
        int read_number;
        const bool read = GDPoint::TryParseIdlePointTag(tag, read_kind, read_number, false);
        EXPECT_EQ(std::tuple(read_kind, read_number, read), std::tuple(kind, number, fine)) << tag;
    }
}

TEST_F(Map, AnObjectBelongsToTheFirstZoneAndStaysWithItsLast) {
    const auto yard = AddZone("yard", {{0, 0}, {200, 200}}), field = AddZone("field", {{100, 0}, {400, 200}});
    EXPECT_EQ(field->GetTotalQuality(), 0);
    const auto post = Spawn("post", {300, 100}), bench = Spawn("bench", {350, 100});
    EXPECT_FLOAT_EQ(field->GetTotalQuality(), 1.15f);

    // x = 150 lies in both zones, and the yard, added first, takes the post from the field.
    post->object().SetXY({150, 100});
    EXPECT_EQ(WorldZone::GetZoneOfObject(post), yard);
    EXPECT_THAT(field->GetZoneWGOs(), ElementsAre(bench));
    player->SetParam("luck", 7.6f);
    EXPECT_EQ(yard->GetQualityString(), "(q) 0.3 0.3 8 2%");

    post->object().SetXY({900, 900});
    EXPECT_FALSE(WorldZone::GetZoneOfObject(post));
    // No zone covers the post now, but the yard's own list still holds it, as no other zone has
    // taken it over.
    EXPECT_THAT(yard->GetZoneWGOs(), ElementsAre(post));
    yard->PreRefreshZone();
    yard->PostRefreshZone();
    EXPECT_EQ(yard->GetMultiInventory({}, PlayerMultiInventory::IncludePlayer), std::nullopt);
}

TEST_F(Map, TotemsAddUpAlsoForMembersThatAreCulledOrOutOfASave) {
    const auto yard = AddZone("yard", {{-400, -400}, {400, 400}});
    // The bench covers the cells -1 to 1 of its row, and a totem reaches three cells.
    WorldMap::Objects members{Spawn("bench"), Spawn("totem", {128, 0}), Spawn("totem", {0, 96}),
                              Spawn("totem", {-128, 32})};
    yard->Recalculate();
    // In cells of 32 units the first two totems stand 3 cells from the bench's nearest cell. The
    // last, at (-4, 1), is the root of 10, about 3.16, from (-1, 0) and adds nothing.
    EXPECT_EQ(members[0]->totem_effect->Get("quality_k"), 2);
    const float quality = yard->GetTotalQuality();
    EXPECT_GT(quality, 2);

    for (const auto& member : members) member->object().SetActive(false);
    yard->Recalculate();
    EXPECT_EQ(yard->GetTotalQuality(), quality);

    game.Step();
    for (const auto& member : members) {
        const SerializableWGO saved = SerializableWGO::FromWGO(*member);
        member->DestroyMe();
        WorldGameObject::InstantiateWGOPrefab()->RestoreFromSerializedObject(saved);
    }
    // Lets the destroyed originals go before the zones are set up again; otherwise old and
    // restored totems could both count.
    game.Step();
    WorldZone::InitZonesSystem();
    WorldGameObject::InitAllWorldWGOs();
    WorldZone::RecalculateAllZones();
    EXPECT_EQ(yard->GetTotalQuality(), quality);
}

// Both ways of storing must keep the sum, but the exact split is checked only for the smart one.
// Of 30 wood given onto 5, the chest takes 15 up to its limit of 20 and the empty pile gets 15.
// With 1 and 12 there before, the chest takes 19, the pile nothing, and 11 are left.
TEST_F(Map, WhatIsStoredAndWhatIsLeftOverIsWhatWasGiven) {
    const struct {
        const char* id;
        int given, in_chest, in_pile;  // before
        int chest, pile, left;         // after
    } cases[] = {{"wood", 8, 5, 0, 13, 0, 0},     {"wood", 8, 0, 0, 0, 8, 0},
                 {"wood", 30, 5, 0, 20, 15, 0},   {"wood", 60, 0, 0, 20, 30, 10},
                 {"wood", 30, 1, 12, 20, 12, 11}, {"stone", 11, 0, 0, 8, 0, 3},
                 {"log", 4, 0, 0, 0, 3, 1},       {"body", 1, 0, 0, 0, 0, 1}};
    const auto yard = AddZone("yard", {{-400, -400}, {400, 400}});
    const auto chest = Spawn("chest"), pile = Spawn("pile");
    Spawn("post");
    for (const auto& c : cases) {
        for (const bool smart : {true, false}) {
            SCOPED_TRACE(
                engine::Join(c.given, " ", c.id, " onto ", c.in_chest, " and ", c.in_pile, ", ", smart));
            for (const auto& [storage, count] : {std::pair(chest, c.in_chest), {pile, c.in_pile}}) {
                storage->data()->inventory.clear();
                if (count > 0) storage->data()->AddItem(c.id, count);
            }
            std::vector<ItemPtr> goods{Item::Make(c.id, c.given)};
            if (smart) {
                // One list serves as the goods and as the rest, so both functions must cope with
                // the same vector in both roles.
                yard->PutToAllPossibleInventoriesSmart(goods, goods);
            } else {
                yard->PutToAllPossibleInventories(goods, goods);
            }
            const int in_chest = chest->data()->GetItemsCount(c.id),
                      in_pile = pile->data()->GetItemsCount(c.id);
            const int left = goods.empty() ? 0 : goods[0]->value;
            EXPECT_EQ(in_chest + in_pile + left, c.given + c.in_chest + c.in_pile);
            if (smart) {
                EXPECT_EQ(std::tuple(in_chest, in_pile, left), std::tuple(c.chest, c.pile, c.left));
            }
        }
    }
    EXPECT_EQ(yard->GetMultiInventory({chest})->size(), 1u);
    EXPECT_EQ(yard->GetMultiInventory({}, PlayerMultiInventory::IncludePlayer, true)->size(), 4u);
}

TEST_F(Map, OnlyGravesWithADarkBodyAreDark) {
    const auto yard = AddZone("yard", {{-400, -400}, {400, 400}});
    WorldMap::Objects graves;
    // The body in the chest is the darkest, so counting it would give 7 instead of 2.
    for (const auto& [id, dark] : {std::pair("grave_ground", 0.0f), {"grave_ground", 2}, {"chest", 5}}) {
        graves.push_back(Spawn(id));
        graves.back()->data()->inventory.push_back(Item::Make("body"));
        graves.back()->data()->inventory.back()->SetParam("dark", dark);
    }
    EXPECT_THAT(*yard->GetDarkGraves(), ElementsAre(graves[1]));
    EXPECT_EQ(yard->GetTotalDarkPoints(), 2);
}

TEST_F(Map, TheGridShowsWhatStandsInTheZoneAndWhereTotemsReach) {
    const auto yard = AddZone("yard", {{-300, -300}, {300, 300}});
    AddBox({{50, 50}, {80, 80}}, VornConsts::ZONES_LAYER, &yard->object())
        .AddComponent<WorldSubZone>()
        .sub_zone_id = "bed";
    AddBox({{-200, 120}, {-190, 130}}, VornConsts::DEFAULT_LAYER);
    const auto bench = Spawn("bench"), totem = Spawn("totem", {0, -192});
    yard->Recalculate();
    EXPECT_THAT(BuildGrid::CellsOf(*bench),
                ElementsAre(glm::ivec2(-1, 0), glm::ivec2(0, 0), glm::ivec2(1, 0)));
    // This turns the bench from a row into a column, so in the table below (0, 1) is busy and (1,
    // 0) is free.
    bench->NextVariationRadiobutton();
    EXPECT_THAT(BuildGrid::CellsOf(*bench),
                ElementsAre(glm::ivec2(0, 1), glm::ivec2(0, 0), glm::ivec2(0, -1)));

    auto& grid = SceneObject::Create("grid").AddComponent<BuildGrid>();
    main->build_grid = &grid;
    main->build_mode_logics->SetCurrentBuildZone("yard");
    // 1 is busy, 0.5 free and 0 outside the zone; the reach of a totem takes off 0.01. Cell (9, 9)
    // is at 288, inside the edge at 300, and (10, 9) at 320 is outside. (3, -5) lies about 3.16
    // cells from the totem at (0, -6) and keeps 0.5.
    for (const auto& [cell, value] : {std::pair(glm::vec2(0, 1), 1.0f),
                                      {{1, 0}, 0.5f},
                                      {{-6, 4}, 1},
                                      {{9, 9}, 0.5f},
                                      {{10, 9}, 0},
                                      {{0, -6}, 0.99f},
                                      {{3, -6}, 0.49f},
                                      {{3, -5}, 0.5f}}) {
        EXPECT_FLOAT_EQ(grid.ValueAt(cell * 32.0f), value) << cell.x << ", " << cell.y;
        EXPECT_EQ(BuildGrid::IsCellBusy(cell * 32.0f), value > 0.9f) << cell.x << ", " << cell.y;
    }
    // The shifted radius covers the cell a second time: 0.5 - 2 * 0.01 = 0.48. The next shift
    // misses the cell, and 0.49 shows that the first drawing was taken back.
    grid.RedrawTotemRadius(totem, {1, 0}, true);
    EXPECT_FLOAT_EQ(grid.ValueAt({96, -192}), 0.48f);
    grid.RedrawTotemRadius(totem, {-2, 0}, true);
    EXPECT_FLOAT_EQ(grid.ValueAt({96, -192}), 0.49f);

    BuildGrid::ShowBuildGrid(true, false, "bed");
    EXPECT_EQ(grid.ValueAt({64, 64}), 0.5f);
    EXPECT_EQ(grid.ValueAt({128, 64}), 0);
}

TEST_F(Map, AnAuraComesAndGoesOnceAtItsRadius) {
    AuraEmitter near, nearer;
    AuraReceiver receiver;
    // Both emitters stand in one place with the same aura, yet the receiver must count it once and
    // hold nothing for the unknown one.
    for (AuraEmitter* emitter : {&near, &nearer}) {
        emitter->Init(Spawn("post"));
        emitter->AddAura("warmth");
        emitter->AddAura("unknown");
        emitter->Register();
    }
    receiver.Init(player);
    receiver.Register();
    // The radius of 192 is inclusive. The last step goes out again, and the aura has to leave the
    // list.
    for (const auto& [x, value] : {std::pair(193.0f, 0), {192.0f, 1}, {50.0f, 1}, {193.0f, 0}}) {
        player->object().SetXY({x, 0});
        AuraEmitter::ProcessAurasCalculation();
        EXPECT_EQ(receiver.GetAuraParam("warmth"), value) << x;
        EXPECT_EQ(std::ssize(receiver.auras), value) << x;
    }
}

TEST_F(Map, WithinAnAuraItTicksOnceForEachLookAndKeepsTheRestOfTheTime) {
    AuraEmitter emitter;
    emitter.Init(Spawn("post"));
    emitter.AddAura("warmth");
    emitter.Register();
    AuraReceiver receiver;
    receiver.Init(Spawn("post"));
    receiver.AddAuraReceiverSubcomponent("warmth");
    receiver.AddAuraReceiverSubcomponent("warmth");
    receiver.Register();
    engine::SceneObject::Create("auras").AddComponent<AurasManager>();
    for (const char* error : {"Auras not implemented", "receiver has no WorldGameObject"})
        game.ExpectError(error);

    // Twelve seconds pass before the first Update. They hold two ticks, but an Update pays out one
    // at a time, so the log counts 1, then 2, and the third Update finds too little time left.
    game.Step(120, 0.1f);
    for (const int ticks : {1, 2, 2}) {
        receiver.Update();
        EXPECT_EQ(std::ranges::count(game.log(), "Auras not implemented"), ticks);
    }
}

}  // namespace
