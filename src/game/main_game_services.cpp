// What needs the whole game at hand: death, the way into the dungeon and out, and building.

#include "game/main_game.h"
#include "characters/player_character.h"
#include "characters/player_component.h"
#include "crafting/crafts_inventory.h"
#include "crafting/object_craft_definition.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/object_definition.h"
#include "data/item.h"
#include "dungeon/dungeon_preset.h"
#include "dungeon/texture_drawer.h"
#include "engine/app/app.h"
#include "engine/audio/audio.h"
#include "engine/audio/playlist.h"
#include "engine/core/time.h"
#include "engine/paths/paths.h"
#include "engine/render/camera.h"
#include "engine/render/screen.h"
#include "engine/render/sprite_renderer.h"
#include "engine/resources/resources.h"
#include "engine/scene/scene.h"
#include "environment/camera_tools.h"
#include "environment/environment_engine.h"
#include "environment/environment_preset.h"
#include "environment/sound/smart_audio_engine.h"
#include "environment/sound/sounds.h"
#include "environment/sound/voice_id.h"
#include "foundation/extention_tools.h"
#include "foundation/kw_timer.h"
#include "foundation/text/kwl.h"
#include "game/dungeon_visit.h"
#include "game/game_settings.h"
#include "game/saves/game_save.h"
#include "game/saves/serializable_game_map.h"
#include "gui/bubbles/effect_bubbles_manager.h"
#include "gui/bubbles/multi_answer.h"
#include "gui/bubbles/speech_bubble_type.h"
#include "gui/dialog_gui.h"
#include "gui/gui_elements.h"
#include "gui/hud/overhead_gui.h"
#include "map/build_mode_logics.h"
#include "map/chunk_manager.h"
#include "map/gd_point.h"
#include "map/world_map.h"
#include "platform/stats.h"
#include "screens/crafting/craft_gui.h"
#include "screens/menus/title_screen.h"
#include "story/gs.h"
#include "story/quest_system.h"
#include "world/components_manager.h"
#include "world/world_game_object.h"

using engine::SceneObject;
using engine::Screen;

namespace {

void GoInside() { EnvironmentEngine::me->SetEngineGlobalState(EnvironmentEngine::State::Inside); }

// The cache is refreshed right after the move, so that code reading the player's cached position
// doesn't get the former place. The player must exist.
void PutPlayerAt(glm::vec3 place) {
    MainGame::me->player->object().SetPosition(place);
    MainGame::me->player->RefreshPositionCache();
}

// Takes the tech points that a death costs, and answers what the player is told.
std::string PayForDeath(WorldGameObject& player) {
    std::string losses;
    for (const std::string kind : {"r", "g", "b"}) {
        // Rounded to whole points: 47 points cost 5, while 4 points give 0.4, so nothing is taken
        // and the kind isn't mentioned.
        const int loss = RoundToInt(player.GetParam("_" + kind) * MainGame::RES_DEATH_LOOSE);
        if (!loss) continue;
        player.SubParam("_" + kind, static_cast<float>(loss));
        // Losses of 5 and 3 are joined to " (r)5 (g)3". If nothing was lost, the second line of
        // the message is left out.
        losses += engine::Join(" (", kind, ")", loss);
    }
    return KwL::L("player_died") + (losses.empty() ? "" : "\n" + KwL::L("you_lost") + losses);
}

// "player_dead", and for the third time also "player_dead_3".
void TellQuestsOfDeath(const std::string& key) {
    QuestSystem& quests = *MainGame::me->save->quests;
    quests.CheckKeyQuests(key);
    // The count is read at this moment, so deaths_count has to be raised before the first call for
    // a death.
    quests.CheckKeyQuests(engine::Join(key, "_", MainGame::me->player->GetParamInt("deaths_count")));
}

// The last step after a death, called through UnFade. Its quest key carries the same deaths_count
// as "player_dead", as the count isn't changed in between.
void GetUp(WorldGameObject& player) {
    player.life().BeginAnew();
    GS::SetPlayerEnable(true, true);
    TellQuestsOfDeath("player_respawn");
}

// Runs through the fade that follows the death message. It undoes what OnPlayerDied did to the
// camera by making the player a target again, and raises deaths_count before the quests are told.
void ComeToInTheDark(WorldGameObject& player) {
    player.set_hp(static_cast<float>(MainGame::me->save->max_hp));
    player.AddToParams("deaths_count", 1);
    TellQuestsOfDeath("player_dead");
    CameraTools::MoveToPos(player.object().position());
    CameraTools::AddToCameraTargets(&player.object());
    // Half a second passes before the picture returns. The player is handed along with the
    // callback, and GetUp receives it after the fade of 0.8.
    KwTimer::AddTimer(0.5, {&player, [](WorldGameObject& self) {
                                CameraTools::UnFade({&self, GetUp}, 0.8f);
                            }});
}

// The level is drawn before its entrance is read, so the player and the camera are placed by the
// level that is there now.
void ArriveOnLevel(const Shared<DungeonPreset>& preset) {
    TextureDrawer& dungeon = *MainGame::me->dungeon_root();
    dungeon.DrawTexture(preset);
    PutPlayerAt(dungeon.enter_to_dunge->position());
    CameraTools::MoveToPos(dungeon.enter_to_dunge->position());
}

}  // namespace

bool DungeonVisit::IsOn() {
    const Ref<TextureDrawer> dungeon = MainGame::me->dungeon_root();
    // No TextureDrawer counts as not being in the dungeon, so callers may use dungeon_root() after
    // a true answer.
    return dungeon && dungeon->dungeon_is_loaded_now;
}

// Starts two things, the "ambient" playlist and the "dungeon" music laid over it; StopMusic has to
// end both.
void DungeonVisit::StartMusic() {
    engine::Audio::GetPlaylist("ambient").Play("dungeon_loop");
    SmartAudioEngine::me()->PlayOvrMusic("dungeon");
}

void DungeonVisit::StopMusic() {
    engine::Audio::GetPlaylist("ambient").Stop();
    SmartAudioEngine::me()->StopOvrMusic("dungeon", true);
}

// Saving must come first, since DestroyTiles removes what there is to save. A failed save doesn't
// hold the removal back; it just leaves out the log line.
void DungeonVisit::SaveAndRemoveLevel() {
    if (MainGame::me->dungeon_root()->TrySaveDungeon()) LogInfo("Successfully saved dungeon.");
    MainGame::me->dungeon_root()->DestroyTiles();
}

// Unlike SaveAndRemoveLevel this drops the level without saving it, and it ends the music as well.
void DungeonVisit::Abandon() {
    MainGame::me->dungeon_root()->DestroyTiles();
    StopMusic();
}

// Runs as a chain: fade out, teleport, DungeonFix, fade in, then release of the player. GoDownTo
// has returned long before the end, so the lambdas hold copies of level and when_back.
void DungeonVisit::GoDownTo(int level) {
    static constexpr float FADE_SECONDS = 0.5f;
    const Ref<WorldGameObject> player = MainGame::me->player;
    // dont_update also serves as a lock: a second call during the fade ends here and can't start
    // another teleport.
    if (player->dont_update()) return;
    player->set_dont_update(true);
    const Callback<> when_back(player, [](WorldGameObject& self) { self.set_dont_update(false); });
    const auto when_black = [level, when_back] {
        // The answer isn't used: if the level doesn't exist, the chain still goes on, so the
        // picture comes back and the player is released.
        MainGame::me->TeleportToDungeonLevel(level);
        MainGame::me->DungeonFix([when_back] { CameraTools::UnFade(when_back, FADE_SECONDS); });
    };
    CameraTools::Fade(when_black, FADE_SECONDS);
}

// Handles the death up to the message; the rest waits for the player's OK, which starts a fade
// into ComeToInTheDark and from there GetUp. Needs player, player_char and gui_elements.
void MainGame::OnPlayerDied() {
    LogInfo("OnPlayerDied");
    const Ref<GDPoint> respawn = WorldMap::GetGDPointByGDTag(GDPoint::RESPAWN_TAG, false);
    if (!respawn) LogError("Can't find GD point: ", GDPoint::RESPAWN_TAG);

    player->life().Die();
    ExtentionTools::Deactivate(gui_elements->overhead);
    CameraTools::RemoveFromCameraTargets(&player->object());
    GS::SetPlayerEnable(false, true, {player, &WorldGameObject::is_dead});
    EffectBubblesManager::RemoveAllBubbles(true);
    MultiAnswerGUI::HideAnyctive();
    player_char->SetAnimationState(CharAnimState::Idle);
    player_char->LookAt(Direction::Down);
    // Without a respawn point the player stays at the place of death, and the steps below go on as
    // usual.
    if (respawn) {
        PutPlayerAt(respawn->object().position());
        GoInside();
    }
    // The points are taken here, before the window opens, so the message shows what has already
    // been paid.
    const std::string message = PayForDeath(*player);
    // The level goes after the player has been moved out of it. GoInside is repeated for this
    // case, so the state is set even if no respawn point was found.
    if (DungeonVisit::IsOn()) {
        DungeonVisit::SaveAndRemoveLevel();
        DungeonVisit::StopMusic();
        GoInside();
    }
    gui_elements->dialog->OpenOK(message, {player, [](WorldGameObject& dead) {
                                               CameraTools::Fade({&dead, ComeToInTheDark}, 1.5f);
                                           }});
}

// Answers null for a missing level and changes nothing but what the player says. With a level
// already loaded the preset is returned at once, though the new level is drawn only later by
// timers.
Shared<DungeonPreset> MainGame::TeleportToDungeonLevel(int level) {
    const Shared<DungeonPreset> preset = DungeonPreset::Load(level);
    if (!preset) {
        LogError("Dungeon preset, level = ", level, " not found.");
        player->Say("No more levels in alpha.", nullptr, std::nullopt, SpeechBubbleType::InfoBox,
                    VoiceID::None);
        return nullptr;
    }
    Stats::DesignEvent(engine::Join("Dungeon:", preset->dungeon_level, ":Load"));
    if (DungeonVisit::IsOn()) {
        KwTimer::AddTimer(0.01, [preset] {
            // Asked again, because the dungeon may have been left while the timer was running.
            if (!DungeonVisit::IsOn()) return;
            DungeonVisit::SaveAndRemoveLevel();
            // In the next frame, as both take their time; unless the game has ended in between.
            KwTimer::AddTimer(0, [preset] {
                if (MainGame::game_started) ArriveOnLevel(preset);
            });
        });
        return preset;
    }
    // Set only when coming from outside. Going from level to level returns above, so way_in keeps
    // the place where the player first went in.
    dungeon_root()->way_in = player->object().position();
    Sounds::PlaySound("dungeon_enter");
    DungeonVisit::StartMusic();
    GoInside();
    // Comes after GoInside, so the preset is applied on top of the Inside state. A preset without
    // an environment leaves that state as it is.
    if (preset->environment_preset) EnvironmentEngine::me->ApplyEnvironmentPreset(preset->environment_preset);
    ArriveOnLevel(preset);
    return preset;
}

void MainGame::DungeonFix(Callback<> callback) {
    // The 0.7 leaves time for the 0.01 timer and the following frame in which
    // TeleportToDungeonLevel changes levels, so the chunk grid is refreshed with the new level in
    // place.
    KwTimer::AddTimer(0.7, [callback] {
        ChunkManager::ForceRefreshChunkGrid();
        callback();
    });
}

// Changes sound, music and environment only. The tiles and the player's position are left to the
// caller.
void MainGame::OnExitDungeon() {
    constexpr const char* ABOVE_THE_DUNGEON = "mortuary";
    Sounds::PlaySound("door");
    DungeonVisit::StopMusic();
    GoInside();
    LogInfo("ApplyCurrentEnvironmentPreset, id = ", ABOVE_THE_DUNGEON);
    EnvironmentEngine::me->ApplyEnvironmentPreset(EnvironmentPreset::Load(ABOVE_THE_DUNGEON));
}

void MainGame::EnterBuildMode(bool removing_mode) {
    // From here on InGameUpdate also updates build_mode_logics, until ExitBuildMode sets the mode
    // back.
    game_mode = GameMode::Building;
    LogInfo("EnterBuildMode");
    player_char->StopActing();
    removing_mode ? build_mode_logics->EnterRemoveMode() : build_mode_logics->EnterBuildMode();
}

void MainGame::ExitBuildMode() {
    game_mode = GameMode::Normal;
    LogInfo("ExitBuildMode");
}

void MainGame::OpenBuildObjectGUI(Ref<WorldGameObject> build_desk) {
    // Both parameters are needed for the refusal: in the tutorial with its first step not yet
    // shown. It comes before last_build_desk is touched.
    if (player->GetParamInt("in_tutorial") == 1 && player->GetParamInt("tut_shown_tut_1") == 0) {
        return player->Say("cant_do_it_now");
    }
    // Stored before the check, so a call with a null desk clears the former one and opens nothing.
    BuildModeLogics::last_build_desk = build_desk;
    if (!build_desk) return;
    const auto buildings = Shared<CraftsInventory>::Make();
    for (const auto& craft : GameBalance::me()->craft_obj_data) {
        // A craft is listed only if it names this desk's obj_id among its builders and the save
        // counts it as visible.
        if (std::ranges::count(craft->builder_ids, build_desk->obj_id) && save->IsCraftVisible(*craft)) {
            buildings->AddCraft(craft->id);
        }
    }
    // The zone is chosen before the window opens, so the build logics already know it when the
    // player picks something.
    build_mode_logics->SetCurrentBuildZone(build_desk->obj_def->zone_id);
    gui_elements->craft->OpenAsBuild(build_desk, buildings);
}

void MainGame::OnEquippedToolBroken(const ItemPtr& equipped_tool) {
    LogInfo("OnEquippedToolBroken : ", equipped_tool->id);
    player->UnEquipItem(equipped_tool);
}

void MainGame::SetMainPlayer(Ref<PlayerComponent> p) {
    player = p->wgo();
    // Only the address is kept, so player_char is valid just as long as the component that owns
    // the character.
    player_char = &p->character();
    player_char->can_be_locally_controlled = true;
    SetCameraPlayerFollow(&player->object());
}

void MainGame::SetCameraPlayerFollow(Ref<SceneObject> t) { CameraTools::AddToCameraTargets(t); }

// Takes the player and the windows away, ends the updates through game_started, and quits the
// program once the fade calls back.
void MainGame::RestartDemoBuild() {
    player->object().SetActive(false);
    engine::Time::SetScale(1);
    if (SceneObject* windows = engine::Scenes::FindObject("UI Root")) engine::Destroy(windows);
    // Without the windows the world can't go on.
    game_started = false;
    CameraTools::Fade([] {
        engine::Time::SetScale(0);
        engine::App::Quit();
    });
}

Ref<SceneObject> MainGame::InstantiatePrefab(const std::string& prefab_name) {
    const SceneObject* prefab = engine::Resources::LoadTemplate(prefab_name);
    if (!prefab) {
        LogError("Error loading prefab: ", prefab_name);
        return nullptr;
    }
    SceneObject& copy = prefab->Clone(world_root.get());
    // Clears the offset that the template brings along, so the copy lies at the origin of
    // world_root.
    copy.SetLocalPosition(glm::vec3(0));
    return &copy;
}

void MainGame::OnGameLoaded(const Shared<GameSave>& save_data) {
    LogInfo("OnGameLoaded");
    // Replaced before the scene is restored, so objects that ask MainGame for the save meanwhile
    // get the loaded one.
    save = save_data;
    save->map->RestoreScene();
    LogInfo("OnGameLoaded: complete, time = ", engine::Time::now());
}

// The answer is a copy of the search result: objects made later are not in it.
std::vector<Ref<WorldGameObject>> MainGame::GetListOfWorldObjects() {
    const auto found = engine::Scenes::FindComponents<WorldGameObject>(engine::Among::All);
    return {found.begin(), found.end()};
}

void MainGame::RescanPathMap() { engine::Paths::me->Scan(); }

void MainGame::EnableHalfResolutionMode() {
    const glm::ivec2 screen(Screen::width(), Screen::height());
    // The canvas gets one pixel for each block of pixel_size: 1920x1080 with 3 gives 640x360. A
    // remainder is cut off, so 1366 becomes 455.
    const glm::ivec2 small = screen / GameSettings::current_resolution->pixel_size;
    world_cam->target = engine::Texture::Canvas(small.x, small.y, engine::Texture::Filter::Point);
    // The title screen's camera has to draw into the same canvas, as that is what the mesh shows.
    if (TitleScreen::me) {
        const SceneObject& title = TitleScreen::me->object();
        title.GetComponentInChildren<engine::Camera>(engine::Among::All)->target = world_cam->target;
    }

    // A hundredth of the screen's size, in a camera that sees just that.
    const glm::vec2 size = 0.01f * glm::vec2(screen);
    engine::SpriteRenderer& mesh = *gui_elements->half_resolution_mesh;
    mesh.sprite = Shared<engine::Sprite>::Make("half resolution", world_cam->target, glm::ivec2(0), small);
    // Unscaled, the sprite measures small / PIXELS_PER_UNIT; this factor brings it to size. For
    // 1920x1080 that is 19.2x10.8, and the camera's half height of 5.4 below fits it exactly.
    mesh.object().SetLocalScale({size * engine::Sprite::PIXELS_PER_UNIT / glm::vec2(small), 1});
    mesh.object().SetActive(true);
    gui_elements->half_resolution_camera->orthographic_size = size.y / 2;
    ExtentionTools::Activate(gui_elements->half_resolution_camera);
    LogInfo("Screen.width: ", screen.x);
    LogInfo("Screen.height: ", screen.y);
}
