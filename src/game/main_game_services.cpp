#include "game/main_game.h"

void MainGame::OnPlayerDied() { PENDING("death, dungeon travel and build mode"); }

Shared<DungeonPreset> MainGame::TeleportToDungeonLevel(int) {
    PENDING("death, dungeon travel and build mode");
    return {};
}

void MainGame::DungeonFix(Callback<>) { PENDING("death, dungeon travel and build mode"); }

void MainGame::OnExitDungeon() { PENDING("death, dungeon travel and build mode"); }

void MainGame::EnterBuildMode(bool) { PENDING("death, dungeon travel and build mode"); }

void MainGame::ExitBuildMode() { PENDING("death, dungeon travel and build mode"); }

void MainGame::OpenBuildObjectGUI(Ref<WorldGameObject>) { PENDING("death, dungeon travel and build mode"); }

void MainGame::OnEquippedToolBroken(const ItemPtr&) { PENDING("death, dungeon travel and build mode"); }

void MainGame::SetMainPlayer(Ref<PlayerComponent>) { PENDING("death, dungeon travel and build mode"); }

void MainGame::SetCameraPlayerFollow(Ref<engine::SceneObject>) {
    PENDING("death, dungeon travel and build mode");
}

void MainGame::RestartDemoBuild() { PENDING("death, dungeon travel and build mode"); }

Ref<engine::SceneObject> MainGame::InstantiatePrefab(const std::string&) {
    PENDING("death, dungeon travel and build mode");
    return {};
}

void MainGame::OnGameLoaded(const Shared<GameSave>&) { PENDING("death, dungeon travel and build mode"); }

std::vector<Ref<WorldGameObject>> MainGame::GetListOfWorldObjects() {
    PENDING("death, dungeon travel and build mode");
    return {};
}

void MainGame::RescanPathMap() { PENDING("death, dungeon travel and build mode"); }

void MainGame::EnableHalfResolutionMode() { PENDING("death, dungeon travel and build mode"); }
