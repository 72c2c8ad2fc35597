// Blows, shots, the mobs' minds and where mobs come from.

#include "characters/combat/character_attack.h"
#include "characters/combat/kick_component.h"
#include "characters/combat/projectile_emitter.h"
#include "characters/combat/projectile_object.h"
#include "characters/ground_physics.h"
#include "characters/mob_spawner.h"
#include "characters/projectile_definition.h"
#include "characters/yard.h"
#include "data/definitions/item_definition.h"
#include "data/definitions/object_definition.h"
#include "data/drops/drop_res_game_object.h"
#include "dungeon/saved_dungeons_list.h"
#include "engine/graphs/behaviour_tree_owner.h"
#include "engine/physics/collider.h"
#include "gui/base_gui.h"
#include "story/gs.h"
#include "world/look/animation_states.h"
#include "world/world_object_part.h"

namespace {

using glm::vec2;

// The player has a sword that takes 4 hit points and 1 energy. Rats have 10 and bite for 6.
struct Arena : Yard {
    // Armor 0 and a damage factor of 1 keep the sums plain: blows of 4 take a rat from 10 to 6, to
    // 2 and then below 0. The definitions are changed before the sword is put on and before a test
    // spawns its rats.
    Arena() {
        auto& sword = Change<ItemDefinition>("sword_1");
        sword.parameters.Set("damage", 4);
        sword.params_on_use.Set("energy", -1);
        Change<ObjectDefinition>("rat",
                                 R"({"hp": 10, "armor": 0, "damage_factor": 1, "res": {"damage_0": 6}})");
        Equip("sword_1");
    }

    // A mob that does nothing by itself.
    Ref<WorldGameObject> Dummy(const std::string& id, vec2 place) {
        const Ref<WorldGameObject> mob = Spawn(id, place);
        MindOf(mob).SetTree(nullptr);
        CharacterOf(mob).StopMovement();
        // Placed again only after its tree is gone and its movement stopped, so that nothing
        // carries it away from the spot the test counts on.
        mob->PlaceAtPos(place);
        game.Step();
        return mob;
    }
    // The tree's owner sits on the object's part, not on the world object itself. Both are
    // dereferenced unchecked, so this is only for mobs that have a mind.
    static engine::BehaviourTreeOwner& MindOf(const Ref<WorldGameObject>& mob) {
        return *mob->GetWOP()->object().GetComponent<engine::BehaviourTreeOwner>();
    }
    // Lets the mob do one task to its end.
    bool Succeeds(const Ref<WorldGameObject>& mob, const std::string& task) {
        // The task comes without outer braces, and its options follow the name:
        // "Condition_PlayerInRange", "range": 2 becomes {"task": "Condition_PlayerInRange",
        // "range": 2}. It runs for the mob's mind without being set as its tree, so it works on a
        // Dummy too.
        const auto running =
            engine::BehaviourTree::Read("{\"task\": " + task + "}", "the test")->MakeFor(MindOf(mob));
        auto outcome = engine::Outcome::Running;
        // The last outcome is kept for the return, since the loop ends at success and at failure
        // alike.
        Until([&] { return (outcome = running->Tick()) != engine::Outcome::Running; });
        return outcome == engine::Outcome::Succeeded;
    }
    bool attacking() { return keeper().attack()->performing_attack(); }

    // The definition is nest_1 while the spawner says nest: activation with a level finds the
    // definition, activation without one looks for plain "nest" and fails. The rat's weight of 0
    // leaves only the bats to choose, so two mobs are certain.
    MobSpawner& Spawner(vec2 place) {
        Define<SpawnerDefinition>(
            R"({"id": "nest_1", "mobs": [{"mob_name": "bat", "weight": 1, "mobs_count": 2},
                                                               {"mob_name": "rat", "weight": 0, "mobs_count": 1}]})");
        auto& spawner = Place("nest", place).AddComponent<MobSpawner>();
        spawner.spawner_id = "nest";
        return spawner;
    }
};

TEST(Fighting, ARatComesRoundAWallBitesAndDiesByTheSword) {
    Arena arena;
    // The wall is given by its centre and size, so it covers y from -100 to 100 and closes the
    // straight way from the rat to the player.
    arena.Wall({180, 0}, {30, 200});
    const Ref<WorldGameObject> rat = arena.Spawn("rat", {330, 0});
    const float hp = arena.player()->hp();
    arena.Until([&] { return arena.player()->hp() < hp; });
    // Waits for the attack to end before comparing, so a bite that hurt twice would show as more
    // than 6.
    arena.Until([&] { return !CharacterOf(rat).attack()->performing_attack(); });
    EXPECT_EQ(arena.player()->hp(), hp - 6);

    // Hit points after each blow: 10 - 4 = 6, then 2, then -2, which the check below raises to 0.
    for (const float left : {6.f, 2.f, 0.f}) {
        // A new blow needs the last one finished and the rat back within a cell, as each blow
        // throws it away.
        arena.Until([&] { return !arena.attacking() && glm::distance(At(rat), At(arena.player())) < CELL; });
        arena.keeper().LookAt(rat);
        arena.keys.Press(GameKey::Attack);
        arena.Until([&] { return std::max(rat->hp(), 0.f) == left; }, 0.5f);
        // After the deadly blow there is no throw to measure.
        if (left == 0) break;
        const float distance = glm::distance(At(rat), At(arena.player()));
        arena.Run(0.2f);
        // A rat that lives is thrown back by more than 20 within 0.2 seconds.
        EXPECT_GT(glm::distance(At(rat), At(arena.player())), distance + 20);
    }
    // The reference turns empty once the body has left the world.
    arena.Until([&] { return !rat; });
}

TEST(Fighting, EachBlowHurtsEachTargetOnceAndAQuickPressChainsTheNext) {
    Arena arena;
    // The player starts facing down, so these two stand side by side before him, the third rat is
    // behind his back, and the archer is in front but out of the sword's reach.
    const Ref<WorldGameObject> one = arena.Dummy("rat", {-25, -70}), two = arena.Dummy("rat", {25, -70});
    const Ref<WorldGameObject> behind = arena.Dummy("rat", {0, 70}),
                               archer = arena.Dummy("archer", {0, -300});
    CharacterOf(archer).LookAt(Direction::Up);
    EXPECT_TRUE(CharacterOf(archer).IsInSector(arena.player(), 0, false));
    const float energy = arena.player()->energy(), archer_hp = archer->hp();

    arena.keys.Press(GameKey::Attack);
    // The second press comes while the first blow is still running, and has to be remembered until
    // that one ends.
    arena.Run(0.25f);
    arena.keys.Press(GameKey::Attack);
    arena.Until([&] { return !arena.attacking(); });
    // Two blows of 4 leave 2 of 10 on both rats. A blow that struck one target twice would leave
    // less.
    EXPECT_EQ(vec2(one->hp(), two->hp()), vec2(2, 2));
    EXPECT_EQ(vec2(behind->hp(), archer->hp()), vec2(10, archer_hp));
    // One energy for a blow, however many it hits.
    EXPECT_EQ(arena.player()->energy(), energy - 2);
}

TEST(Fighting, OnADiagonalTheBlowFallsWhereThePictureStrikes) {
    for (const vec2 way : {vec2(1, 1), {1, -1}, {-1, 1}, {-1, -1}}) {
        Arena arena;
        arena.keeper().LookAt(way);
        // An angle beyond 90 either way means that the picture faces left. The rat is put on that
        // side, level with the player, so the blow has to follow the picture and not the diagonal.
        const float picture = std::abs(arena.keeper().anim_dir_angle());
        const Ref<WorldGameObject> rat = arena.Dummy("rat", {picture > 90 ? -70 : 70, 0});
        arena.keys.Press(GameKey::Attack);
        arena.Until([&] { return !arena.attacking(); });
        EXPECT_EQ(rat->hp(), 6) << way.x << " " << way.y;
    }
}

TEST(Fighting, HoweverAnAttackEndsThePlayerCanWalkAndStrikeAgain) {
    // Ways for an attack to end early: interrupted from outside, its animation reported as over,
    // control taken from the player, and a chained blow he can't pay for.
    const std::function<void(Arena&)> endings[] = {
        [](Arena& arena) { arena.keeper().InterruptAttack(); },
        [](Arena& arena) { arena.keeper().attack()->AttackAnimationEnded(); },
        [](Arena&) { GS::SetPlayerEnable(false, false); },
        // He has asked for a second blow, and can't pay for it.
        [](Arena& arena) {
            arena.Run(0.2f);
            arena.keys.Press(GameKey::Attack);
            arena.player()->set_energy(0);
        },
    };
    for (const auto& end : endings) {
        // The functions have no names, so the trace gives the index in the list.
        SCOPED_TRACE(&end - endings);
        Arena arena;
        arena.keys.Press(GameKey::Attack);
        // Three frames in, the blow has begun and isn't over, so the ending really cuts it short.
        arena.game.Step(3);
        end(arena);
        arena.Run(0.7f);
        EXPECT_FALSE(arena.attacking());
        // Undoes the third ending and changes nothing for the others. The energy below does the
        // same for the fourth.
        GS::SetPlayerEnable(true, false);
        // Walking is tested before striking, because an attack that ended badly could leave the
        // movement locked.
        EXPECT_TRUE(arena.keys.WalkTo({100, 0}));
        arena.player()->set_energy(10);
        arena.keys.Press(GameKey::Attack);
        arena.Run(0.3f);
        EXPECT_TRUE(arena.attacking());
    }
}

TEST(Fighting, ALungeMayStartTheNextFromItsCallback) {
    // With 0 seconds the lunge has no time to run in, and still has to arrive and report its end.
    for (const float seconds : {0.f, 0.4f}) {
        SCOPED_TRACE(seconds);
        Arena arena;
        const Ref<WorldGameObject> rat = arena.Dummy("rat", {200, 200});
        const Ref<CurvedAttack> attack = CharacterOf(rat).attack()->As<CurvedAttack>();
        attack->types = {{1, seconds, nullptr, 2, nullptr}};
        Counter ended;
        attack->Perform(
            Direction::Right, 0,
            [attack, ended](bool) {
                // Starts the second lunge while the first is still reporting its end, so the
                // attack must have cleared its own state before it calls back.
                attack->Perform(
                    Direction::Up, 0, [ended](bool) { ended(); }, true);
            },
            true);
        // A lunge that is under way refuses another, even one of 0 seconds: it isn't finished
        // inside Perform itself.
        EXPECT_FALSE(attack->Perform(Direction::Left, 0, nullptr, true));
        arena.Until([&] { return ended.count() > 0; });
        // One cell to the right and then one up, from 200, 200. If either lunge were lost, the rat
        // would be a whole cell away.
        EXPECT_LT(glm::distance(At(rat), vec2(200 + CELL, 200 + CELL)), 6);
        EXPECT_EQ(CharacterOf(rat).movement_state(), MovementState::None);
    }
}

TEST(Fighting, AMobThatWasSwitchedOffOrSavedInItsAttackAttacksAgain) {
    Arena arena;
    arena.Spawn("rat", {80, 0});
    for (const bool saved : {false, true}) {
        // Looked up anew in each pass. Loading comes only in the last one, and this reference
        // isn't used after it.
        const Ref<WorldGameObject> rat = arena.Find("rat");
        // Waits for a running attack to end first, so that the next line catches the start of a
        // new one and the five frames after it fall in its middle.
        arena.Until([&] { return !CharacterOf(rat).attack()->performing_attack(); });
        arena.Until([&] { return CharacterOf(rat).attack()->performing_attack(); });
        arena.game.Step(5);
        if (saved) {
            arena.SaveAndLoad();
        } else {
            rat->object().SetActive(false);
            rat->object().SetActive(true);
        }
        // Read after the interruption, so only a new bite can end the wait.
        const float hp = arena.player()->hp();
        arena.Until([&] { return arena.player()->hp() < hp; });
    }
}

TEST(Fighting, EveryMobOfTheCryptHurtsAPlayerWhoStandsStill) {
    for (const char* id : {"bat", "archer", "mimic"}) {
        SCOPED_TRACE(id);
        Arena arena;
        // Enough for him to outlive two hits of any of the three.
        arena.player()->set_hp(100);
        arena.Spawn(id, {165, 0});
        // The second hit shows that the mob can attack again after its first attack.
        for (int hits = 0; hits < 2; ++hits) {
            const float hp = arena.player()->hp();
            arena.Until([&] { return arena.player()->hp() < hp; }, 15);
        }
    }
}

TEST(Fighting, ThePlayerWhoFallsInTheMiddleOfABlowGetsUpAgain) {
    Arena arena;
    arena.keys.Press(GameKey::Attack);
    // Far more than he has, and it falls in the middle of his own blow, which has to be dropped
    // when he dies.
    arena.keeper().TakeDamageFrom(1000, {100, 0});
    arena.Until([&] { return arena.keeper().anim_state() == CharAnimState::Dying; }, 0.2f);
    EXPECT_FALSE(arena.attacking());
    arena.Until(
        [&] {
            // Confirms whatever window comes up on the way, as the wait would not get past an open
            // one by itself.
            if (!BaseGUI::all_guis_closed()) arena.keys.Confirm();
            return !arena.player()->is_dead() && !arena.keeper().PlayerControlIsDisabled();
        },
        20);
    // The goal is counted from where he stands now, as he needn't get up where he fell.
    EXPECT_TRUE(arena.keys.WalkTo(At(arena.player()) - vec2(0, CELL)));
}

TEST(Kicks, SlideByTheirFrictionAndStopAtWalls) {
    Arena arena;
    const Ref<WorldGameObject> villager = arena.Spawn("villager", {0, 200});
    KickComponent& kick = villager->components().kick();
    Counter forgotten, stopped;
    // This kick is replaced by the next before it could end, so its callback is never called and
    // "forgotten" stays at 0.
    kick.Kick({0, 1}, 1, forgotten).SetSpeed(10).SetSpeed(0);
    kick.Kick({1, 0}, 1, stopped);
    // The sum behind the expected way: 0.9^2 + 0.9^3 and so on comes to 0.81 / 0.1 = 8.1, taken as
    // 8.
    arena.Until([&] { return !kick.in_process(); });
    // The steps after the first, whose move they replace: 0.9 to the powers of 2 and up.
    EXPECT_NEAR(At(villager).x, 8 * 10 * CELL / 120, 1);

    // The centre is 70 away and half the width is 50, so the wall begins at 20. The villager has a
    // body of his own and stops a little before it.
    arena.Wall(At(villager) + vec2(70, 0), {100, 100});
    const float start = At(villager).x;
    kick.Kick({1, 0}, 1, stopped);
    arena.Until([&] { return !kick.in_process(); });
    EXPECT_NEAR(At(villager).x - start, 16, 4) << "before the wall, which begins at 20";
    // The two kicks to the right each reported their end once, the one stopped by the wall
    // included.
    EXPECT_EQ(std::pair(forgotten.count(), stopped.count()), std::pair(0, 2));
}

TEST(Kicks, GoAsFarAtAnyFrameRate) {
    Arena arena;
    const Ref<WorldGameObject> rat = arena.Dummy("rat", {0, 200});
    // Runs three seconds at the given rate, 90 steps at 30 and 432 at 144, and returns two ways in
    // one vector: the rat's in x, the drop's in y. Both start at x = 0.
    const auto slide = [&](int rate) {
        rat->PlaceAtPos({0, 200});
        const auto drop = DropResGameObject::Drop({0, -300, 0}, Item::Make("stone"), MainGame::me->world_root,
                                                  Direction::Right, 1, 0);
        rat->components().kick().Kick({1, 0}).SetSpeed(5);
        arena.game.Step(3 * rate, 1.f / static_cast<float>(rate));
        const vec2 way(At(rat).x, drop->pos().x);
        // The next run makes its own drop, so this one has to leave the world.
        drop->RemoveFromWorld();
        return way;
    };
    const vec2 usual = slide(60);
    // Makes sure that both moved at all, as two zeros would agree at any rate.
    EXPECT_GT(std::min(usual.x, usual.y), 30);
    for (const int rate : {30, 144}) {
        EXPECT_NEAR(slide(rate).x, usual.x, 4) << rate;
        EXPECT_NEAR(slide(rate).y, usual.y, 4) << rate;
    }
}

TEST(Kicks, AWalkerPushesOnlyWhatIsNearAndWantsToBePushed) {
    // The first two cases lie on either side of a reach of 0.4 cells. The third is near enough but
    // has its kicks switched off.
    for (const auto& [x, active, pushed] :
         {std::tuple(0.39f, true, true), {0.41f, true, false}, {0.39f, false, false}}) {
        SCOPED_TRACE(engine::Join(x, " ", active));
        Arena arena;
        const Ref<WorldGameObject> walker = arena.Spawn("villager", {0, 300});
        const auto drop = DropResGameObject::Drop({200, 300, 0}, Item::Make("stone"),
                                                  MainGame::me->world_root, Direction::IgnoreDirection);
        // Gives the drop time to come to rest before it is put beside the walker.
        arena.Run(1);
        // Without a collider the drop can't be shoved by plain physics, so any movement comes from
        // the kick.
        drop->object().GetComponent<engine::Collider>()->SetEnabled(false);
        drop->object().SetXY(At(walker) + vec2(x * CELL, 0));
        drop->kick_component().set_active(active);
        arena.Run(1);
        // More than 5 beyond where it was put counts as pushed, which leaves room for small
        // shifts.
        EXPECT_EQ(drop->pos().x > At(walker).x + x * CELL + 5, pushed);
    }
}

TEST(Projectiles, EndOnceWhereTheyShould) {
    // Pierce 1 ends at the first rat and 2 at the second, while 0 sets no limit: the dart hurts
    // both and flies on to its full distance. The last one can't hurt mobs, passes both and ends
    // at the walls.
    const struct {
        int pierce;
        bool hurts_mobs, walls;
        vec2 rats_hp;
        float last_x;
    } cases[] = {{1, true, false, {9, 10}, 100},
                 {2, true, false, {9, 9}, 200},
                 {0, true, false, {9, 9}, 4.4f * CELL},
                 {1, false, true, {10, 10}, 300}};
    for (const auto& test : cases) {
        // Repeats each case with endings that wait for their animation, which must not make the
        // dart hit or drop anything again.
        for (const bool waits : {false, true}) {
            SCOPED_TRACE(engine::Join(&test - cases, " ", waits));
            Arena arena;
            auto& dart =
                arena.Define<ProjectileDefinition>(R"({"id": "dart", "prefab_name": "bone_shot", "speed": 5,
                                                                "max_dist_lower_limit": 4, "max_dist_upper_limit": 4, "damage": 1})");
            dart.pierce = test.pierce;
            dart.can_damage_mobs = test.hurts_mobs;
            for (EventDefinition* event :
                 {&dart.on_hit_combat, &dart.on_hit_non_combat, &dart.on_max_dist_reached}) {
                event->anim_trigger = "burst";
                event->anim_driven = waits;
            }
            // Only a hit on something other than a target leaves a bone, so a bone on the ground
            // tells which ending was taken.
            dart.on_hit_non_combat.drop_item = "bone";
            const Ref<WorldGameObject> first = arena.Dummy("rat", {100, 300}),
                                       second = arena.Dummy("rat", {200, 300});
            // It meets both in one step.
            for (int i = 0; test.walls && i < 2; ++i) arena.Wall({300, 300}, {40, 100});

            const auto shot = ProjectileObject::Create("dart", MainGame::me->world_root, {0, 300}, {2, 0});
            float last_x = 0;
            arena.Until([&] {
                // The shot is gone when the wait ends, so its place is noted while it still
                // exists.
                if (shot) last_x = shot->object().position().x;
                return !shot;
            });
            // A shot ends before the centre of what it hits, hence the 30 taken off. The 4.4 cells
            // of the third case make up for that, as its limit is 4.
            EXPECT_NEAR(last_x, test.last_x - 30, 15);
            EXPECT_EQ(vec2(first->hp(), second->hp()), test.rats_hp);
            // The flag compares as 0 or 1: two walls struck in one step must still give a single
            // bone.
            EXPECT_EQ(arena.OnTheGround("bone"), test.walls);
        }
    }
}

TEST(Projectiles, OneThatLeavesTheScreenIsGone) {
    Arena arena;
    // The distance limits are far beyond the screen, so leaving it is what ends the flight.
    arena.Define<ProjectileDefinition>(R"({"id": "comet", "prefab_name": "bone_shot", "speed": 20,
        "max_dist_lower_limit": 9999, "max_dist_upper_limit": 9999, "on_out_of_screen": {"drop_item": "bone", "anim_driven": true}})");
    const auto shot = ProjectileObject::Create("comet", MainGame::me->world_root, {0, 100}, {0, 1});
    arena.Until([&] { return !shot; });
    // The ending is marked as driven by an animation, and still drops its item exactly once.
    EXPECT_EQ(arena.OnTheGround("bone"), 1);
}

TEST(Projectiles, AnEmitterShootsAfterItsDelayAndReportsTheEndOfTheThrow) {
    Arena arena;
    const Ref<WorldGameObject> archer = arena.Dummy("archer", {0, 200});
    auto& emitter = *archer->object().GetComponentInChildren<ProjectileEmitter>();
    emitter.projectile_spawn_delay = 0.25f;
    Counter thrown;
    emitter.DoShot(vec2(0, 1), nullptr);
    // Of the four directions asked for in these two calls, only two become projectiles.
    emitter.DoShots({{1, 0}, {0.2f, 0.2f}, {-1, 0}}, nullptr);
    // Two steps of 0.125 add up to exactly 0.25 in floating point: after the first nothing may
    // have been shot, after the second the delay is over.
    arena.game.Step(1, 0.125f);
    EXPECT_TRUE(arena.All<ProjectileObject>().empty());
    arena.game.Step(1, 0.125f);
    EXPECT_EQ(arena.All<ProjectileObject>().size(), 2u);
    // The earlier shots have to be gone before the hit points are noted, or one of them could pass
    // for the aimed shot.
    arena.Until([&] { return arena.All<ProjectileObject>().empty(); });

    const float hp = arena.player()->hp();
    // This overload takes a target object instead of a direction. Its callback reports the end of
    // the throw, and must do so once.
    emitter.DoShot(&arena.player()->object(), [thrown](bool) { thrown(); });
    arena.Run(2);
    EXPECT_LT(arena.player()->hp(), hp);
    EXPECT_EQ(thrown.count(), 1);
}

TEST(Projectiles, APeriodicEmitterShootsForAsLongAsTheAttackLasts) {
    Arena arena;
    const Ref<WorldGameObject> rat = arena.Dummy("rat", {0, 300});
    auto& emitter = rat->GetWOP()->object().AddComponent<ProjectileEmitter>();
    emitter.projectile_name = "bone_shot";
    emitter.direction = Direction::Right;
    // The spread is in degrees to either side of the direction, and the period varies by 0.02
    // seconds either way.
    emitter.direction_delta = 20;
    emitter.period = 0.3f;
    emitter.period_delta = 0.02f;
    const Ref<CurvedAttack> attack = CharacterOf(rat).attack()->As<CurvedAttack>();
    // The attack lasts 0.45 seconds. A shot at its start and one after 0.28 to 0.32 fit in; a
    // third would come at 0.56 at the earliest.
    attack->types = {{0.1f, 0.45f, nullptr, 0, &emitter}};
    const auto shots = [&] { return arena.TimesLogged("Creating projectile"); };
    arena.Run(1);
    // An emitter that belongs to an attack stays silent until the attack begins.
    EXPECT_EQ(shots(), 0);

    attack->Perform(Direction::Up, 0, nullptr, true);
    arena.Until([&] { return !attack->performing_attack(); });
    EXPECT_EQ(shots(), 2);
    for (const ProjectileObject* shot : arena.All<ProjectileObject>()) {
        // An exact 0 would mean that no spread was applied. The angle is counted from the
        // emitter's own Right, not from the Up of the attack.
        EXPECT_NE(shot->direction.y, 0);
        EXPECT_LE(std::abs(GroundPhysics::AngleOf(shot->direction)), 20);
    }
    arena.Run(1);
    EXPECT_EQ(shots(), 2);

    attack->Perform(Direction::Up, 0, nullptr, true);
    arena.Until([&] { return shots() == 3; });
    // Interrupted after its first shot, the attack must also cancel the second, so the count stays
    // at 3.
    attack->InterruptAttack();
    arena.Run(1);
    EXPECT_EQ(shots(), 3);
}

TEST(Spawners, KeepTheirMobsOverLoadingUntilTheyDie) {
    Arena arena;
    const Ref<MobSpawner> spawner = &arena.Spawner({500, 300});
    spawner->ActivateSpawner(3, {});
    // Gives the spawner a few frames to bring out its mobs before the save.
    arena.game.Step(5);
    arena.SaveAndLoad();
    ASSERT_EQ(spawner->spawned_mobs.size(), 2u);
    // Loading has to restore the link in both directions: the spawner knows its mobs, and they
    // know the spawner.
    for (const auto& mob : spawner->spawned_mobs) EXPECT_EQ(CharacterOf(mob).spawner, spawner);
    CharacterOf(spawner->spawned_mobs[0]).TakeDamageFrom(1000, {0, 0});
    arena.Until([&] { return spawner->spawned_mobs.size() == 1; });
    // The dead mob is missing from what would be saved as well, so it can't return with the next
    // load.
    EXPECT_EQ(spawner->ToSerializable().mobs.size(), 1u);
}

TEST(Spawners, OnASavedLevelBringBackOnlyWhatLived) {
    Arena arena;
    MobSpawner& spawner = arena.Spawner({480, 288});
    // No mobs by chance, so the ones counted below come from the saved level alone.
    spawner.chance_to_spawn = 0;
    // The saved place is in cells and the spawner stands at 5, 3. A dead mob brings nothing back,
    // nor does a living one 0.2 cells away, while 0.05 counts as the same place and gives the pair
    // of bats.
    for (const auto& [x, alive, mobs] : {std::tuple(5.f, false, 0u), {5.2f, true, 0}, {5.05f, true, 2}}) {
        SavedDungeonObject saved;
        saved.type = SavedDungeonObject::SavedDungeonObjectType::Mob;
        saved.local_position = {x, 3};
        saved.set_mob_is_alive(alive);
        spawner.ActivateSpawner(1, {saved});
        EXPECT_EQ(spawner.spawned_mobs.size(), mobs);
    }
    // Without a level the plain id is looked up, and only nest_1 is defined.
    arena.game.ExpectError("Can not find data for: [nest]");
    spawner.ActivateSpawner();
}

TEST(BehaviourTasks, AnswerAndEndAsTheyShould) {
    Arena arena;
    const Ref<WorldGameObject> rat = arena.Dummy("rat", {2 * CELL, 0});
    // Two of the villagers stand 100 from the rat and the third 400, which is outside the range of
    // 2 cells used below.
    for (const float y : {100.f, -100.f, 400.f}) arena.Spawn("villager", {2 * CELL, y})->custom_tag = "crowd";
    CharacterOf(rat).SetAnchor(arena.Point("den", {2 * CELL, 90}));
    CharacterOf(rat).spawner = &arena.Spawner({0, 100});
    // Marks the rat as hurt without taking hit points, for the conditions that ask about damage.
    CharacterOf(rat).OnWasDamaged(0);
    // The rat has no emitter, and a volley needs at least two shots. Both tasks have to fail with
    // these messages and not break the run.
    arena.game.ExpectError("has no projectile emitter");
    arena.game.ExpectError("projectiles_count < 2");

    // The rat stands exactly 2 cells from the player: a range of 2 doesn't reach him, one of 2.1
    // does.
    const std::pair<std::string, bool> cases[] = {
        {R"("Condition_PlayerInRange", "range": 2)", false},
        {R"("Condition_PlayerInRange", "range": 2.1)", true},
        {R"("Condition_AnchorInRange")", true},
        {R"("Condition_PlayerInSpawnerRange")", false},
        {R"("Condition_PlayerInSpawnerRange", "range": 1.1)", true},
        {R"("Condition_WGOInRange", "range": 100)", false},
        {R"("Condition_WGOsInRangeCount", "count": 0)", true},
        {R"("Condition_WGOsInRangeCount", "custom_tag": "crowd", "range": 2, "count": 2)", false},
        {R"("Condition_WGOsInRangeCount", "custom_tag": "crowd", "range": 2, "count": 3)", true},
        {R"("Condition_WasDamaged")", true},
        {R"("Condition_WasDamagedFlag")", true},
        {R"("Condition_WasDamaged")", false},
        {R"("Action_ThrowProjectile")", false},
        {R"("Action_ThrowProjectilesAround", "projectiles_count": 1)", false},
        {R"("Action_AnimateAndMove", "direction": "ToPlayer", "min_dist": 3)", true},
        {R"("Action_PerformAttack", "direction": "Right", "return_success_result": true)", false},
        {R"("Action_PerformAttack", "direction": "Left")", true},
        {R"("Action_SetItem", "item": "Torch")", true},
        {R"("Action_SpawnWGO", "obj_id": "bat", "return_true": false)", false},
        {R"("Action_DoZeroHP")", true},
    };
    // The order matters, as one rat goes through the whole list. The first question about damage
    // uses the answer up, so the same one fails later, and the task that kills the rat comes last.
    for (const auto& [task, succeeds] : cases) EXPECT_EQ(arena.Succeeds(rat, task), succeeds) << task;
    // The bat was brought in by the rat's own task and takes over its anchor.
    EXPECT_EQ(CharacterOf(arena.Find("bat")).anchor_obj()->name(), "den");
    EXPECT_TRUE(rat->is_dead());
}

TEST(BehaviourTasks, LeaveTheMobWhereTheySay) {
    // The rat begins three cells to the right of the player, with its anchor above it.
    const struct {
        const char* task;
        // Where the rat should end, in cells, with the player at 0, 0. A step towards him goes
        // from 3 to 2, or only to 2.3 when that is the least distance. Escaping with a range of
        // 3.5 leads to 4, while with 2.5 the rat is already far enough and stays at 3.
        vec2 cell;
    } cases[] = {
        {R"("Action_AnimateAndMove", "time": 0.3, "direction": "ToPlayer")", {2, 0}},
        {R"("Action_AnimateAndMove", "time": 0.3, "direction": "ToPlayer", "min_dist": 2.3)", {2.3f, 0}},
        {R"("Action_AnimateAndMove", "time": 0.3, "direction": "FromPlayer", "dist": 0.5)", {3.5f, 0}},
        {R"("Action_AnimateAndMove", "time": 0.3, "direction": "ToAnchor")", {3, 1}},
        {R"("Action_FollowPlayer", "speed": 2, "min_dist": 1.5)", {1.5f, 0}},
        {R"("Action_EscapePlayer", "speed": 2, "range": 3.5)", {4, 0}},
        {R"("Action_EscapePlayer", "speed": 2, "range": 2.5)", {3, 0}},
    };
    Arena arena;
    const Ref<WorldGameObject> rat = arena.Dummy("rat", {0, 0});
    // Two cells above the start, so a step of one cell towards it ends at 3, 1.
    CharacterOf(rat).SetAnchor(arena.Point("den", {3 * CELL, 2 * CELL}));
    for (const auto& test : cases) {
        // Both are put back in each round, since the tasks before have moved the rat.
        rat->PlaceAtPos({3 * CELL, 0});
        arena.player()->PlaceAtPos({0, 0});
        arena.game.Step(2);
        EXPECT_TRUE(arena.Succeeds(rat, test.task)) << test.task;
        // A second more shows that the rat really stopped, and doesn't slide on after the task has
        // succeeded.
        arena.Run(1);
        EXPECT_LT(glm::distance(At(rat) / CELL, test.cell), 0.15f) << test.task;
    }
}

TEST(BehaviourTasks, AVolleyFliesAsItWasAimed) {
    // The player stands to the left of the archer, and a little lower.
    const std::pair<const char*, std::vector<int>> cases[] = {
        {R"("Action_ThrowProjectile", "direction": "Up")", {90}},
        {R"("Action_ThrowProjectile", "round_dir": true)", {180}},
        {R"("Action_ThrowProjectilesAround", "direction": "Right", "projectiles_count": 3)", {0, 120, 240}},
        {R"("Action_ThrowProjectilesAround", "shot_type": "Fan", "do_round": true, "projectiles_count": 2)",
         {175, 185}},
    };
    for (const auto& [task, angles] : cases) {
        Arena arena;
        // From here the player lies at about 201 degrees. Rounding makes that 180, and the fan of
        // two opens by 5 to either side: 175 and 185.
        const Ref<WorldGameObject> archer = arena.Dummy("archer", {400, 150});
        EXPECT_TRUE(arena.Succeeds(archer, task)) << task;
        std::vector<int> flown;
        // Angles may come out negative, so a full turn is added before the remainder: -120 becomes
        // 240, and 0 stays 0.
        for (const ProjectileObject* shot : arena.All<ProjectileObject>())
            flown.push_back((RoundToInt(GroundPhysics::AngleOf(shot->direction)) + 360) % 360);
        EXPECT_EQ(flown, angles) << task;
    }
}

TEST(BehaviourTasks, AMimicsRattleIsHeardAboveIt) {
    Arena arena;
    const Ref<WorldGameObject> mimic = arena.Dummy("mimic", {300, 0});
    Counter entered, left;
    // The listener is put on the mimic's own object, above the part that is animated, and has to
    // hear the states from there.
    auto& listener = mimic->object().AddComponent<StateAnimationListener>();
    listener.on_entered = entered;
    listener.on_exit = left;
    EXPECT_TRUE(arena.Succeeds(mimic, R"("Action_AnimationTrigger", "trigger_name": "rattle")"));
    arena.Until([&] { return entered.count() == 1; });
    // The exit must not be told together with the entry; it comes when the rattle is over.
    EXPECT_EQ(left.count(), 0);
    arena.Until([&] { return left.count() == 1; });
}

}  // namespace
