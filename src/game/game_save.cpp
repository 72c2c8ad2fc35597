/*
 * Holds a player's progress between plays and turns it into binary or JSON and back. Before
 * writing, the map takes in the scene, since it is part of what goes out. After reading,
 * PrepareAfterLoad mends lists that do not fit together, and the session spawns the player with
 * the inventory kept here. Health, sins and the tutorial are asked of the living player in
 * MainGame, so those questions need one in the scene.
 */
#include "game/game_save.h"

#include <algorithm>
#include <cmath>
#include <sstream>

#include "characters/worker.h"
#include "crafting/crafts_inventory.h"
#include "crafting/player_buff.h"
#include "crafting/sins.h"
#include "data/body_definition.h"
#include "data/game_balance.h"
#include "data/game_logics.h"
#include "data/item.h"
#include "dungeon/saved_dungeons_list.h"
#include "engine/core/json.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/scene/scene_object.h"
#include "environment/environment_engine_data.h"
#include "environment/serialized_time_of_day.h"
#include "foundation/unique_id.h"
#include "game/game_settings.h"
#include "game/main_game.h"
#include "game/saved_workers_list.h"
#include "game/serializable_game_map.h"
#include "game/smart_serializer.h"
#include "game/vorn_consts.h"
#include "platform/achievements_system.h"
#include "story/known_npc_list.h"
#include "story/quest_system.h"
#include "world/world_game_object.h"

TYPE(GameSave);
TYPE(GameSave::SavedDropItem);
TYPE(GameSave::SavedGDPoint);

// No part starts out null, so FromJSON fills an object that is already whole.
GameSave::GameSave()
    : _inventory(ItemPtr::Make()),
      quests(Shared<QuestSystem>::Make()),
      achievements(Shared<AchievementsSystem>::Make()),
      map(Shared<SerializableGameMap>::Make()),
      crafts(Shared<CraftsInventory>::Make()),
      obj_crafts(Shared<CraftsInventory>::Make()),
      dungeons(Shared<SavedDungeonsList>::Make()),
      workers(Shared<SavedWorkersList>::Make()),
      game_logics(Shared<GameLogics>::Make()),
      known_npcs(Shared<KnownNPCList>::Make()),
      game_version(VornConsts::VERSION),
      max_version(VornConsts::VERSION) {}

GameSave::~GameSave() = default;

void GameSave::CreateNewSave(Callback<>) { PENDING("the start of a new game"); }

void GameSave::InitPlayersInventory() {
    constexpr int SLOTS = 20;
    constexpr float FIRST_SIN = 250;
    LogInfo("InitPlayersInventory");
    _inventory = Item::Make("inventory");
    _inventory->SetInventorySize(SLOTS);
    _inventory->set_hp(static_cast<float>(max_hp));
    _inventory->SetParam("sanity", static_cast<float>(max_sanity));
    _inventory->SetParam("energy", static_cast<float>(max_energy));
    for (const char* sin : Sins::SIN_NAMES) {
        // Greed gets no value here, while the other sins start at 250, over the 100 at which
        // GetSinState says yes. The comparison is between pointers, which works because both come
        // from the same table.
        if (sin != Sins::SIN_NAMES[static_cast<int>(SinType::Greed)]) _inventory->SetParam(sin, FIRST_SIN);
    }
}

void GameSave::PrepareForSave() {
    if (!MainGame::me || !MainGame::me->player) return;
    const WorldGameObject& player = *MainGame::me->player;
    _inventory = player.data();
    game_version = VornConsts::VERSION;
    // Never goes down: if a save with a maximum of 12 is written by version 10, game_version
    // becomes 10 and max_version stays 12.
    max_version = std::max(max_version, game_version);
    player_position = player.object().local_position();
    PENDING("weather, time of day, things on the ground and designer's points in a save");
    unique_id_iterator = UniqueID::GetUniqueID();
}

std::string GameSave::ToBinary() {
    LogInfo("GameSave.ToBinary");
    map->SaveSceneToMe(false);
    return SmartSerializer::Serialize(this);
}

Shared<GameSave> GameSave::FromBinary(std::string_view bytes) {
    return SmartSerializer::Deserialize<GameSave>(bytes);
}

std::string GameSave::ToJSON() {
    LogInfo("GameSave.ToJSON");
    map->SaveSceneToMe(false);
    return engine::ToJson(*this);
}

// Gives null for empty text and for text that cannot be read, so a half-filled save does not reach
// the caller.
Shared<GameSave> GameSave::FromJSON(const std::string& text) {
    if (text.empty()) {
        LogError("Error loading an empty save file");
        return {};
    }
    auto save = Shared<GameSave>::Make();
    return engine::FromJson(text, *save, "a save") ? save : nullptr;
}

void GameSave::PrepareAfterLoad() {
    LogInfo("Save.PrepareAfterLoad");
    if (!achievements) achievements = Shared<AchievementsSystem>::Make();
    PENDING("weather, time of day and designer's points out of a save");
    GameSettings::me().ApplyVolume();
    // The two lists must be equally long. With 3 baits against 2 reservoirs nothing tells which
    // belong together, so both are emptied.
    if (last_bait_baits.size() != last_bait_reservoirs.size()) {
        last_bait_baits.clear();
        last_bait_reservoirs.clear();
    }
    // A save that already has the clear list is not gone through again.
    if (known_fishes_clear.empty() && !known_fishes.empty()) ListCaughtFishes();
}

// Drops the first two non-empty pieces of each entry and joins the rest again: "lake:2:trout:1"
// becomes "trout:1", and so does "lake::2:trout:1", since empty pieces are not counted. An entry
// with nothing left, such as "lake:2", is logged and passed over. Fish caught in several places
// are listed once.
void GameSave::ListCaughtFishes() {
    LogInfo("OLD_SAVE_FIX: Recreating known fishes list");
    for (const std::string& known : known_fishes) {
        std::istringstream pieces(known);
        std::string fish;
        int count = 0;
        for (std::string piece; std::getline(pieces, piece, ':');) {
            if (piece.empty() || ++count <= 2) continue;  // where and how far out it was caught
            fish += (fish.empty() ? "" : ":") + piece;
        }
        if (fish.empty()) {
            LogError("Wrong known fish: \"", known, "\"");
        } else if (std::find(known_fishes_clear.begin(), known_fishes_clear.end(), fish) ==
                   known_fishes_clear.end()) {
            known_fishes_clear.push_back(fish);
        }
    }
}

ItemPtr GameSave::GetSavedPlayerInventory() {
    LogInfo("GetSavedPlayerInventory");
    return _inventory;
}

void GameSave::LateSaveFixer() { PENDING("mending saves of older versions"); }

void GameSave::GlobalEventsCheck() { PENDING("the feasts of the calendar"); }

void GameSave::QuickSave() { PENDING("the world as a file of its own"); }

int GameSave::cur_time() const { return static_cast<int>(std::floor(engine::Time::now())); }

// A fraction, not a number out of 100: 50 of 200 gives 0.25.
float GameSave::GetHPPercentage() const { return MainGame::me->player->hp() / static_cast<float>(max_hp); }

bool GameSave::GetSinState(SinType sin) const {
    constexpr float FULL = 100;
    // The names are indexed by the number of the sin, so their order has to follow SinType.
    return MainGame::me->player->GetParam(Sins::SIN_NAMES[static_cast<int>(sin)]) >= FULL;
}

bool GameSave::IsInTutorial() const { return MainGame::me->player->GetParamInt("in_tutorial") > 0; }

Def<ItemDefinition> GameSave::GetToolForAction(ItemType) const { return nullptr; }

// The last part says what to do: "a" clears the preset, "b" takes the second part, so {"x",
// "swamp", "b"} sets "swamp". A list of "b" alone makes at(1) throw. With other endings, or no
// parts, the present preset is applied again.
void GameSave::SetEnvironmentPreset(const std::vector<std::string>& parts) {
    if (!parts.empty() && parts.back() == "a") _environment_preset.clear();
    if (!parts.empty() && parts.back() == "b") _environment_preset = parts.at(1);
    ApplyCurrentEnvironmentPreset();
}

void GameSave::ApplyCurrentEnvironmentPreset() { PENDING("the looks of places"); }

// Both bounds are included: 2 and 3 admit tiers 2 and 3. When no body fits, as when the minimum
// exceeds the maximum, the result is null and callers must expect it.
ItemPtr GameSave::GenerateBody(int tier_min, int tier_max) {
    std::vector<Def<BodyDefinition>> bodies;
    for (const auto& body : GameBalance::me()->bodies_data) {
        if (body->tier >= tier_min && body->tier <= tier_max) bodies.push_back(body);
    }
    if (bodies.empty()) {
        LogError("Couldn't generate body - no suitable BodyDefenition found. tier_min = ", tier_min,
                 ", tier_max = ", tier_max);
        return {};
    }
    const auto& body = engine::RandomOf(bodies);
    LogInfo("Generated body with tiers ", tier_min, "..", tier_max, ", id = ", body->id,
            ", tier = ", body->tier);
    return body->GenerateBodyItem();
}
