#include "game/game_save.h"

#include "game/saved_workers_list.h"
#include "game/vorn_consts.h"

GameSave::GameSave()
    : workers(Shared<SavedWorkersList>::Make()),
      game_version(VornConsts::VERSION),
      max_version(VornConsts::VERSION) {
    PENDING("a new game's quests, map, crafts, dungeons, logics and people");
}

GameSave::~GameSave() = default;

void GameSave::CreateNewSave(Callback<>) { PENDING("saving and loading a game"); }

void GameSave::InitPlayersInventory() { PENDING("saving and loading a game"); }

void GameSave::PrepareForSave() { PENDING("saving and loading a game"); }

std::vector<std::uint8_t> GameSave::ToBinary() {
    PENDING("saving and loading a game");
    return {};
}

Shared<GameSave> GameSave::FromBinary(const std::vector<std::uint8_t>&) {
    PENDING("saving and loading a game");
    return {};
}

std::string GameSave::ToJSON() {
    PENDING("saving and loading a game");
    return {};
}

Shared<GameSave> GameSave::FromJSON(const std::string&) {
    PENDING("saving and loading a game");
    return {};
}

void GameSave::PrepareAfterLoad() { PENDING("saving and loading a game"); }

ItemPtr GameSave::GetSavedPlayerInventory() {
    LogInfo("GetSavedPlayerInventory");
    return _inventory;
}

void GameSave::LateSaveFixer() { PENDING("saving and loading a game"); }

void GameSave::GlobalEventsCheck() { PENDING("saving and loading a game"); }

void GameSave::QuickSave() { PENDING("saving and loading a game"); }

int GameSave::cur_time() const {
    PENDING("saving and loading a game");
    return {};
}

float GameSave::GetHPPercentage() const {
    PENDING("saving and loading a game");
    return {};
}

bool GameSave::GetSinState(SinType) const {
    PENDING("saving and loading a game");
    return {};
}

bool GameSave::IsInTutorial() const {
    PENDING("saving and loading a game");
    return {};
}

Def<ItemDefinition> GameSave::GetToolForAction(ItemType) const { return nullptr; }

void GameSave::SetEnvironmentPreset(const std::vector<std::string>&) { PENDING("saving and loading a game"); }

void GameSave::ApplyCurrentEnvironmentPreset() { PENDING("saving and loading a game"); }

ItemPtr GameSave::GenerateBody(int, int) {
    PENDING("saving and loading a game");
    return {};
}
