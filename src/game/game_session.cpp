/*
 * Takes a game from a save into play, swaps the world under a running game, and clears everything
 * away at the end. Loading runs as routines that yield between heavy steps, so the progress bar
 * can move, and an error in one of them leads through OrGiveUp back to the title screen. First a
 * new game or a slot puts its save into MainGame, then StartPlayingGame works from that save.
 * game_started, story_runs and change_of_world tell the routines, after each wait, whether their
 * game is still the one going on.
 */
#include "game/game_session.h"

#include "characters/combat/kick_component.h"
#include "characters/paths/astar_tools.h"
#include "characters/player_character.h"
#include "characters/player_component.h"
#include "characters/player_holds.h"
#include "characters/tasks/mimic_animation.h"
#include "crafting/buffs_gui.h"
#include "crafting/craft_component.h"
#include "crafting/tech_points.h"
#include "data/drops/drops_list.h"
#include "data/game_logics.h"
#include "data/items_durability_manager.h"
#include "dungeon/saved_dungeons_list.h"
#include "engine/core/guard.h"
#include "engine/core/time.h"
#include "engine/graphs/flow_instance.h"
#include "engine/paths/paths.h"
#include "environment/camera_tools.h"
#include "environment/environment_engine.h"
#include "environment/leave_trail_component.h"
#include "environment/sound/smart_audio_engine.h"
#include "foundation/smart_pooler.h"
#include "foundation/sprites/easy_sprites_collection.h"
#include "foundation/text/kwl.h"
#include "foundation/unique_id.h"
#include "game/dungeon_visit.h"
#include "game/game_awakener_engine.h"
#include "game/intro.h"
#include "game/loading_steps.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "game/saves/save_game_fixer.h"
#include "game/saves/save_slot_data.h"
#include "game/saves/serializable_game_map.h"
#include "game/vorn_consts.h"
#include "game/vorn_engine.h"
#include "gui/base_gui.h"
#include "gui/bubbles/effect_bubbles_manager.h"
#include "gui/bubbles/interaction_bubble.h"
#include "gui/bubbles/multi_answer.h"
#include "gui/bubbles/speech_bubble.h"
#include "gui/dialog_gui.h"
#include "gui/gui_elements.h"
#include "gui/hud/corner_talk_gui.h"
#include "gui/hud/drop_collect_gui.h"
#include "gui/hud/flying_object.h"
#include "gui/hud/overhead_gui.h"
#include "gui/hud/relation_gui.h"
#include "gui/hud/tutorial_gui.h"
#include "gui/loading_gui.h"
#include "gui/widgets.h"
#include "map/build_mode_logics.h"
#include "map/chunk_manager.h"
#include "map/gd_point.h"
#include "map/world_map.h"
#include "map/world_zone.h"
#include "network/custom_network_manager.h"
#include "platform/platform_specific.h"
#include "screens/menus/main_menu_gui.h"
#include "screens/menus/save_slots_menu_gui.h"
#include "screens/menus/title_screen.h"
#include "story/flow_script_engine.h"
#include "story/known_npc_list.h"
#include "story/quest_list_gui.h"
#include "story/quest_system.h"
#include "world/world.h"
#include "world/world_game_object.h"

using engine::NextFrame;
using engine::Routine;

namespace {

// Begin moves None to Begun, Finish moves that to Finished, and GoOnInNewWorld returns it to None
// when the world is ready. StopPlayingGame sets None from any state, which calls off a change
// under way.
enum class ChangeOfWorld { None, Begun, Finished };

engine::PerRun<ChangeOfWorld> change_of_world;
// True from StartStory until StopPlayingGame. It outlasts a change of world, so GoOnInNewWorld can
// tell whether there are behaviours to start again.
engine::PerRun<bool> story_runs;

// Lets a routine wait for a callback.
class Signal {
public:
    Callback<> callback() const {
        return [came = _came] { *came = true; };
    }
    Routine::Wait Come() const {
        return engine::WaitUntil([came = _came] { return *came; });
    }

private:
    // Shared with the callback and the wait, so a callback that comes late still writes to a
    // living flag, and one that came before the wait began is not lost.
    Shared<bool> _came = Shared<bool>::Make(false);
};

// Drives another routine one step at a time and passes its waits on as its own. Resuming inside
// Guarded is what catches an error after any wait; a step that fails ends the loop and leads to
// GiveUp.
Routine OrGiveUp(Routine steps) {
    while (engine::Guarded("loading", [&] { steps.Resume(); })) {
        if (steps.done()) co_return;
        co_await Routine::Wait(steps.wait());
    }
    LoadingSteps::GiveUp();
}

// A world is built without a player, so that it comes out the same whatever was played before.
void RemoveLastPlayer() {
    MainGame::me->world->FindAndRemovePlayerPrefab();
    // Cleared along with the prefab, because code such as PrepareForSave takes a non-null player
    // for a living one.
    MainGame::me->player = nullptr;
    MainGame::me->player_char = nullptr;
}

// The parameters are taken by value because the routine goes on after its caller has returned;
// references would dangle after the first wait. The callback comes last, when the save is in
// MainGame and its scene is restored.
Routine RebuildWorld(Shared<GameSave> save, Callback<> on_loaded) {
    RemoveLastPlayer();
    MainGame::me->save = save;
    co_await NextFrame();
    LoadingGUI::IncreaseProgressBar(0.05f);
    save->map->RestoreScene();
    co_await NextFrame();
    LoadingGUI::IncreaseProgressBar(0.05f);
    on_loaded();
}

void ContinueIds(GameSave& save) {
    constexpr std::int64_t BEYOND_OLD_SAVES = 500000;
    // A save with -1 has no iterator of its own and goes on from 500000; one with 1200 goes on
    // from 1200. Ids must not start lower, or new objects could get those of saved ones.
    if (save.unique_id_iterator == -1) save.unique_id_iterator = BEYOND_OLD_SAVES;
    UniqueID::SetIterator(save.unique_id_iterator);
}

void PrepareServices(GameSave& save) {
    GUIElements& gui = *GUIElements::me;
    ContinueIds(save);
    MainGame::game_started = false;
    EnvironmentEngine::me->Init();
    KickComponent::ResetAtGameStart();
    ChunkManager::ClearChunksList();
    RemoveLastPlayer();
    save.dungeons->SetGlobalSeed(save.dungeon_seed);
    gui.quest_list->ResetAtGameStart();
    save.known_npcs->GetOrCreateNPC("player");
    MimicAnimationController::Init();
    // Undoes the switching off in StopPlayingGame, without which a second game would run with its
    // flows disabled.
    engine::Flows::SetEnabled(true);
}

void WakeObjects() {
    WorldZone::InitZonesSystem();
    WorldGameObject::InitAllWorldWGOs();
    WorldZone::RecalculateAllZones();
}

// The registry and the hints learn what there is now. A save also brings what lay on its ground.
void TakeStock(const GameSave* loaded = nullptr) {
    WorldMap::RescanWGOsList();
    WorldMap::RescanSpawnersList();
    // Comes before the drop items are rescanned, so that those out of the save are found too.
    // After a change of world there is no save to read and this is skipped.
    if (loaded) WorldMap::FromGameSave(*loaded);
    WorldMap::RescanDropItemsList();
    WorldMap::RestoreBubbles();
}

// Whatever the player was in the middle of ends here, without calling anybody back: a window, a building in
// his hands, a scene, a sleep. What of it lasted would hold him in the next game.
void LetGoOfPlay() {
    MainGame::game_started = false;
    GUIElements& gui = *GUIElements::me;
    BuildModeLogics& building = *MainGame::me->build_mode_logics;
    building.CancelPlacing();
    building.CancelRemoving();
    VornEngine::CancelCurrentItem();
    BaseGUI::HideAll();
    if (building.IsBuilding()) building.SetCurrentBuildZone("");
    MainGame::SetPausedMode(false);
    engine::Time::SetScale(1);
    if (DungeonVisit::IsOn()) DungeonVisit::Abandon();
    PlayerHolds::LetGo(false);
    CameraTools::ResetStates();

    MultiAnswerGUI::HideAnyctive();
    SpeechBubbleGUI::DestroyAll();
    InteractionBubbleGUI::DestroyAll();
    EffectBubblesManager::RemoveAllBubbles(true);
    FlyingObject::DestroyAll();
    DropCollectGUI::RemoveAll();
    if (EnemiesHPBarsManager::me) EnemiesHPBarsManager::me->RemoveAll();
    if (gui.corner_talk) gui.corner_talk->Dismiss();
    if (gui.tutorial_arrow) gui.tutorial_arrow->AttachToWGO(nullptr);
    if (gui.body_arrived_gui) gui.body_arrived_gui->OnAnimationComplete();
    gui.hud_enabled = true;
    // Only steps for the relation window may follow; anything else put below would be left out
    // when that window is missing.
    if (!gui.relation) return;
    gui.relation->Hide();
    gui.relation->npc_tasks->ForgetHiddenTasks();
}

// The order matters. Stray drops go before TakeStock brings those of the save, or the saved ones
// would be removed with them. The save is mended before its inventory is used, and the player is
// spawned before the steps that look for him.
void WakeWorld(GameSave& save) {
    engine::Paths::me->FlushUpdates();
    DropsList::me()->RemoveAllDropsFromTheScene();
    WorldMap::RescanGDPoints();
    save.PrepareAfterLoad();
    // GiveUp switches the root off, so a game started after a failed one has to switch it on
    // again.
    MainGame::me->world_root->SetActive(true);
    WakeObjects();
    PlayerComponent::SpawnPlayer(true, save.GetSavedPlayerInventory());
    save.quests->InitQuestSystem();
    save.ApplyCurrentEnvironmentPreset();
    GUIElements::me->saves->HideWithMainMenu();
    TakeStock(&save);
    GUIElements::me->quest_list->Redraw();
    LeaveTrailComponent::RemoveAllTrailsFromTheScene();
    WorldMap::DeserializeAllLinkedWorkers();
    SaveGameFixer::OnAfterAllInits();
    CameraTools::Init();
    save.map->DeserializeTechPoints();
}

void LetPlayerIn() {
    MainGame::game_started = true;
    if (GUIElements::me->buffs) GUIElements::me->buffs->Redraw();
    WorldGameObject& player = *MainGame::me->player;
    const int bed = player.GetParamInt("sleep_bed_number");
    // A bed number of 2 leads to the respawn tag followed by "_2"; anything below 1 leads to the
    // plain tag.
    player.TeleportToGDPoint(bed >= 1 ? engine::Join(GDPoint::RESPAWN_TAG, "_", bed) : GDPoint::RESPAWN_TAG);
    CameraTools::MoveToPos(player.object().position());
}

void StartStory(GameSave& save) {
    story_runs = true;
    // Guarded on its own, as the calendar is below: an error here would otherwise reach OrGiveUp
    // and throw the player out of a game that can go on.
    engine::Guarded("the first quests", [&] { save.quests->CheckKeyQuests("game_start"); });
    SmartAudioEngine::me()->StartMainMusic();
    save.game_logics->Init();
    MainGame::me->player->SetParam("speed", VornConsts::PLAYER_SPEED);
    MainGame::me->OnGameStartedPlaying();
    // StopPlayingGame resumes this pool; the two calls belong together.
    SmartPooler::PausePool<WorldGameObject>();
    PlatformSpecific::SetGameStatus(GameStatus::InGame);
    FlowScriptEngine::StartAllBehaviours();
    save.LateSaveFixer();
    engine::Guarded("the calendar", [&] { save.GlobalEventsCheck(); });
    ChunkManager::RescanAllObjects();
}

// Only when a damaged save has given way to the one before it.
void TellWhichDayItIs(const GameSave& save) {
    if (MainGame::me->save_slot && MainGame::me->save_slot->is_from_backup)
        GUIElements::me->dialog->OpenOK(KwL::L("BackupPrompt", save.day));
}

Routine StartPlaying(Shared<GameSave> save) {
    LogInfo("Loading: StartPlayingGame");
    LoadingGUI::SetProgressBar(0.4f);
    PrepareServices(*save);
    const Signal pictures_ready;
    EasySpritesCollection::EnsureAllAtlasesLoaded(pictures_ready.callback());
    // The atlases may arrive at once or many frames later; the scan and prewarming below wait for
    // them.
    co_await pictures_ready.Come();
    LoadingGUI::SetProgressBar(0.45f);
    co_await NextFrame();

    LogInfo("Loading: StartPlayingGame 2");
    LoadingGUI::SetProgressBar(0.5f);
    co_await NextFrame();
    GameAwakenerEngine::ScanMap();
    GameAwakenerEngine::PreWarm();
    while (!GameAwakenerEngine::prewarm_finished) {
        const auto all = static_cast<float>(GameAwakenerEngine::was_objects_to_prewarm);
        const auto left = static_cast<float>(GameAwakenerEngine::left_objects_to_prewarm);
        // The bar covers 0.6 to 0.8 here: with 200 objects and 50 left it stands at 0.6 + 0.2 *
        // 0.75 = 0.75. With none to prewarm it stays at 0.6 and the division by zero is avoided.
        LoadingGUI::SetProgressBar(0.6f + (all > 0 ? 0.2f * (1 - left / all) : 0));
        co_await NextFrame();
    }
    LoadingGUI::SetProgressBar(0.8f);
    co_await NextFrame();
    AStarTools::InitialAstarScan();
    LoadingGUI::IncreaseProgressBar(0.05f);
    co_await NextFrame();
    WakeWorld(*save);
    co_await NextFrame();

    LogInfo("Loading: StartPlayingGame 3");
    LoadingGUI::SetProgressBar(1);
    LoadingGUI::Hide();
    const Signal intro_over;
    Intro::ShowIntro(intro_over.callback());
    // Nothing below runs until the intro calls back, so game_started stays false while it is
    // shown.
    co_await intro_over.Come();

    LogInfo("Loading: StartPlayingGame 4");
    LetPlayerIn();
    CustomNetworkManager::OnPlayStarted();
    co_await engine::Seconds(0.05);
    while (WorldChange::is_on()) co_await NextFrame();
    // Play may have been stopped during the waits above. Going on would start the story of a game
    // that has been cleared away.
    if (!MainGame::game_started) co_return;
    StartStory(*save);
    co_await engine::Seconds(0.1);
    LoadingGUI::ShowBlackBackground(false, true);
    TellWhichDayItIs(*save);
}

Routine GoOnInNewWorld() {
    co_await engine::FrameEnd();
    // During the wait play may have stopped, or another change may have begun. In the second case
    // the next Finish starts a routine of its own.
    if (change_of_world != ChangeOfWorld::Finished) co_return;
    AStarTools::InitialAstarScan();
    engine::Paths::me->FlushUpdates();
    WorldMap::RescanGDPoints();
    WakeObjects();
    MainGame::game_started = true;
    TakeStock();
    WorldMap::DeserializeAllLinkedWorkers();
    ChunkManager::RescanAllObjects();
    GUIElements::me->quest_list->Redraw();
    MainGame::me->player->set_dont_update(false);  // a door's fade may have been broken off
    MainGame::me->SetCameraPlayerFollow(&MainGame::me->player->object());
    // If the world changed before the story began, StartPlaying is still waiting and StartStory
    // will start the behaviours itself.
    if (story_runs) FlowScriptEngine::StartAllBehaviours();
    // Must come last, since StartPlaying waits for is_on() to turn false before it touches the
    // world.
    change_of_world = ChangeOfWorld::None;
}

}  // namespace

bool WorldChange::is_on() { return change_of_world != ChangeOfWorld::None; }

bool WorldChange::IsConvenient() {
    // The first two tests guard the rest: between games there may be no player, and the pointers
    // after them would be null.
    return story_runs && MainGame::game_started && !MainGame::me->player_char->PlayerControlIsDisabled() &&
           !MainGame::me->player->dont_update() && !DungeonVisit::IsOn();
}

void WorldChange::Begin() {
    // A second Begin during a change does not let go of play again. It does turn Finished back to
    // Begun, which stops a GoOnInNewWorld that has not resumed yet.
    if (std::exchange(*change_of_world, ChangeOfWorld::Begun) != ChangeOfWorld::None) return;
    // Asked before LetGoOfPlay, which abandons the visit and with it the answer.
    const bool was_in_dungeon = DungeonVisit::IsOn();
    LetGoOfPlay();
    if (was_in_dungeon) MainGame::me->player->TeleportToGDPoint(GDPoint::RESPAWN_TAG);
    // The host gets his own world back, so his story goes on.
    if (!CustomNetworkManager::is_server) FlowScriptEngine::StopAllBehaviours();
}

void WorldChange::RemovePlayers() { RemoveLastPlayer(); }

void WorldChange::Finish() {
    change_of_world = ChangeOfWorld::Finished;
    LoadingSteps::Run(GoOnInNewWorld());
}

void LoadingSteps::Run(Routine steps) { MainGame::me->StartRoutine(OrGiveUp(std::move(steps))); }

void LoadingSteps::GiveUp(const std::string& message) {
    const Ref<GUIElements> gui = GUIElements::me;
    if (!gui) return;
    // The game may be half built at this point, so an error while clearing it away must not keep
    // the title screen and the message from appearing.
    engine::Guarded("stopping", GameSession::StopPlayingGame);
    MainGame::me->world_root->SetActive(false);
    TitleScreen::Show();
    LoadingGUI::HideImmediate();
    LoadingGUI::ShowBlackBackground(false);
    gui->dialog->OpenOK(message.empty()
                            ? KwL::L("LoadErrorPrompt header") + "\n\n" + KwL::L("LoadErrorPrompt body")
                            : message,
                        Callback<>(gui, [](GUIElements& self) { self.main_menu->Open(true); }));
}

void GameSession::OnNewGame(Callback<> on_loaded) {
    RemoveLastPlayer();
    GameSave::CreateNewSave([on_loaded] {
        Intro::need_show_first_intro = true;
        // The new game is written before play starts. If no slot comes back, on_loaded is not
        // called and the player gets the message instead.
        PlatformSpecific::SaveGame(nullptr, MainGame::me->save, [on_loaded](Shared<SaveSlotData> slot) {
            if (!slot) return LoadingSteps::GiveUp(KwL::L("NewGameErrorPrompt"));
            MainGame::me->save_slot = slot;
            on_loaded();
        });
    });
}

void GameSession::OnLoadSlot(Shared<SaveSlotData> slot, Callback<> on_loaded) {
    Intro::need_show_first_intro = false;
    PlatformSpecific::LoadGame(slot, [on_loaded](Shared<GameSave> save) {
        save ? LoadingSteps::Run(RebuildWorld(save, on_loaded)) : LoadingSteps::GiveUp();
    });
}

// Reads the save at the moment of the call, so it belongs after on_loaded from OnNewGame or
// OnLoadSlot.
void GameSession::StartPlayingGame() { LoadingSteps::Run(StartPlaying(MainGame::me->save)); }

void GameSession::StopPlayingGame() {
    LogInfo("StopPlayingGame");
    engine::Flows::SetEnabled(false);
    LetGoOfPlay();
    // Makes a waiting GoOnInNewWorld end without touching the cleared world.
    change_of_world = ChangeOfWorld::None;
    story_runs = false;
    CustomNetworkManager::OnPlayStopped();
    GameAwakenerEngine::Stop();
    if (GUIElements::me->buffs) GUIElements::me->buffs->Redraw();
    ItemsDurabilityManager::Stop();
    DropResHint::DestroyAll();
    DropsList::me()->RemoveAllDropsFromTheScene();
    TechPointsDrop::DestroyAllTechspointsBeforeGameExit();
    TechPointDrop::DestroyAll();
    EnvironmentEngine::me->ResetStates();
    SmartPooler::ResumePool<WorldGameObject>();
    FlowScriptEngine::StopAllBehaviours();
}

void GameSession::PrepareScene() {
    LogInfo("PrepareScene");
    CraftComponent::ClearCraftsListOnGameStart();
    MainGame::game_started = false;
}
