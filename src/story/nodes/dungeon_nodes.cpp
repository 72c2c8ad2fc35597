// Nodes that lead into the dungeon and out of it, and those for the ghosts of the graveyard.

#include "characters/player_character.h"
#include "data/item.h"
#include "dungeon/dungeon_preset.h"
#include "dungeon/saved_dungeons_list.h"
#include "dungeon/texture_drawer.h"
#include "environment/camera_tools.h"
#include "foundation/kw_timer.h"
#include "game/dungeon_visit.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/gui_elements.h"
#include "map/world_map.h"
#include "map/world_zone.h"
#include "story/gs.h"
#include "story/my_flow_node.h"
#include "story/quest_system.h"
#include "world/components_manager.h"

namespace {

// Delay for the level changes below. They run from a timer and not inside the node, so what is
// wired to the node's output starts before the level is changed.
constexpr double A_MOMENT = 0.01;
constexpr float FADE_SECONDS = 0.5f;
constexpr const char* GRAVEYARD = "graveyard";
constexpr const char* GHOST = "ghost";

// The builder of the dungeon while a level is shown, else none.
Ref<TextureDrawer> ShownDungeon() { return DungeonVisit::IsOn() ? MainGame::me->dungeon_root() : nullptr; }

// Runs from a timer, so it asks again for the shown level; if the visit has ended meanwhile,
// nothing happens. The target is counted from the level shown now: from level 3 it goes to 4.
void GoDown() {
    const Ref<TextureDrawer> dungeon = ShownDungeon();
    if (dungeon) DungeonVisit::GoDownTo(dungeon->cur_dungeon_preset->dungeon_level + 1);
}

// Works through two callbacks handed to the fade, so nothing of the dungeon is touched by this
// call itself.
void LeaveDungeonFor(WorldGameObject& destination) {
    const auto when_black = [] {
        // Only saving and removing the level depends on a visit being on; OnExitDungeon is called
        // either way.
        if (DungeonVisit::IsOn()) DungeonVisit::SaveAndRemoveLevel();
        MainGame::me->OnExitDungeon();
    };
    // The quests get the key in the last callback and not together with the removal of the level.
    const auto when_back = [] { MyFlowNode::Save().quests->CheckKeyQuests("dungeon_exit"); };
    MainGame::me->player_char->TeleportWithFade(&destination, when_black, GS::DuringPlay(when_back));
}

// The ghost stays by the grave, which it knows by a tag.
void RaiseGhost(WorldGameObject& grave) {
    const glm::vec3 place = grave.object().position();
    // Replaces whatever tag the grave had. Only x and y go into it, so graves that differ in z
    // alone would share a tag.
    grave.custom_tag = engine::Join("{", place.x, ";", place.y, "} + grave");
    const Ref<WorldGameObject> ghost = WorldMap::SpawnWGO(grave.object().parent(), GHOST, place);
    ghost->components().character().SetAnchor(&grave.object());
    LogInfo("Spawned ghost with anchor ", grave.object().name());
}

}  // namespace

// Goes on when the level can be walked on.
NODE(Flow_LoadDungeon, MyFlowNode) {
    FlowIn("In", [level = Input<int>("Dunge level"), out = FlowOut("Out")] {
        // "Out" is not called here but handed to DungeonFix, so the flow waits until that calls
        // it.
        MainGame::me->TeleportToDungeonLevel(level());
        MainGame::me->DungeonFix(out);
    });
}

NODE(Flow_TryLoadNextDungeonLevel, MyFlowNode) {
    FlowIn("In", [yes = FlowOut("Yes"), no = FlowOut("No")] {
        // Outside a dungeon the node reports an error and takes neither "Yes" nor "No".
        const Ref<TextureDrawer> dungeon = ShownDungeon();
        if (!dungeon) return LogError("Calling \"Flow_TryLoadNextDungeonLevel\" not from dungeon!");
        // Must come before the test below, which reads the completion from the saved dungeon.
        dungeon->UpdateDungeonState();
        // A level with no saved dungeon counts as not completed.
        if (!dungeon->cur_saved_dungeon() || !dungeon->cur_saved_dungeon()->is_completed) {
            LogInfo("Can not load next dungeon level: current is not completed.");
            return no();
        }
        KwTimer::AddTimer(A_MOMENT, GS::DuringPlay(&GoDown));
        yes();
    });
}

NODE(Flow_TryGetCurrentDungeonLevelNum, MyFlowNode) {
    Decide("Dungeon is loaded", "Dungeon is NOT loaded", [level = Output<int>("dungeon level num")] {
        const Ref<TextureDrawer> dungeon = ShownDungeon();
        // Written in both cases, so a number from an earlier visit does not linger: without a
        // dungeon it is 0.
        level = dungeon ? dungeon->cur_dungeon_preset->dungeon_level : 0;
        return dungeon != nullptr;
    });
}

NODE(Flow_SaveAndExitDungeon, MyFlowNode) {
    const auto leave = [](WorldGameObject& destination) {
        // The destination is the one found when the node ran; it is not looked up again when the
        // timer fires.
        KwTimer::AddTimer(A_MOMENT, GS::DuringPlay({&destination, &LeaveDungeonFor}));
    };
    DoWithGivenWGO(leave, "Destination WGO is null!!!", "Destination WGO");
}

// A ghost rises over each grave with a dark body.
NODE(Flow_TrySpawnGhosts, MyFlowNode) {
    Decide("Correct", "Wrong", [] {
        const Ref<WorldZone> zone = WorldZone::GetZoneByID(GRAVEYARD);
        // No value means failure, while an empty list of graves is still "Correct" and simply
        // raises no ghost.
        const auto graves = zone ? zone->GetDarkGraves() : std::nullopt;
        if (graves) ForEachLive(WGOList::Make(*graves), &RaiseGhost);
        return graves.has_value();
    });
}

// Each ghost that is still there leaves decay on every grave.
NODE(Flow_RemoveGhosts, MyFlowNode) {
    Do([] {
        const WGOList ghosts = WGOList::Make(WorldMap::GetWorldGameObjectsByObjId(GHOST));
        // Leaves before the zone is looked up, so a missing graveyard is reported only when there
        // are ghosts.
        if (ghosts->empty()) return;
        const Ref<WorldZone> zone = WorldZone::GetZoneByID(GRAVEYARD);
        if (!zone) return LogError("Zone graveyard not found");
        ForEachLive(zone->shared_wgos(),
                    [decay = static_cast<float>(ghosts->size())](WorldGameObject& member) {
                        // With three ghosts each piece of grave ground in the zone gets 3 more
                        // decay; other members of the zone are passed over.
                        if (member.obj_id == "grave_ground") member.data()->AddToParams("decay", decay);
                    });
        // Comes last: if the zone is missing, the ghosts stay and no decay is added.
        ForEachLive(ghosts, [](WorldGameObject& ghost) { ghost.DestroyMe(); });
    });
}
