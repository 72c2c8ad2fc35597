/*
 * Carries a GameSave from a new game to a file and back. PrepareForSave copies the running game
 * into the record and has to come before ToBinary or ToJSON, since those two refresh nothing but
 * the map. After FromBinary or FromJSON, PrepareAfterLoad mends the lists and hands the
 * environment, the time and the points back to the world. A new game takes another path:
 * CreateNewSave puts a fresh record into MainGame::me->save and lets a routine reset the world
 * over several frames. The small queries at the end read the live player, so they need a running
 * game.
 */
#include "game/saves/game_save.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <span>
#include <stdexcept>

#include "characters/player_character.h"
#include "characters/worker.h"
#include "crafting/crafts_inventory.h"
#include "crafting/player_buff.h"
#include "crafting/sins.h"
#include "data/definitions/body_definition.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/item_definition.h"
#include "data/game_logics.h"
#include "data/item.h"
#include "dungeon/saved_dungeons_list.h"
#include "engine/core/files.h"
#include "engine/core/guard.h"
#include "engine/core/json.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/scene/scene_object.h"
#include "environment/environment_engine.h"
#include "environment/environment_engine_data.h"
#include "environment/environment_preset.h"
#include "environment/serialized_time_of_day.h"
#include "environment/time_of_day.h"
#include "foundation/extention_tools.h"
#include "foundation/lists.h"
#include "foundation/unique_id.h"
#include "game/game_settings.h"
#include "game/loading_steps.h"
#include "game/main_game.h"
#include "game/saves/saved_workers_list.h"
#include "game/saves/serializable_game_map.h"
#include "game/saves/smart_serializer.h"
#include "game/vorn_consts.h"
#include "gui/loading_gui.h"
#include "map/gd_point.h"
#include "map/world_map.h"
#include "platform/achievements_system.h"
#include "platform/mixer_light_integration.h"
#include "story/known_npc_list.h"
#include "story/quest_system.h"
#include "world/components_manager.h"
#include "world/hp_action_component.h"
#include "world/world.h"
#include "world/world_game_object.h"

TYPE(GameSave);
TYPE(GameSave::SavedDropItem);
TYPE(GameSave::SavedGDPoint);

namespace {

// Points of one tag take the records of that tag in their order.
void SwitchPoints(const std::vector<GameSave::SavedGDPoint>& records) {
    // A multimap keeps equal keys in the order they were added, and lower_bound finds the first of
    // them. With two points tagged "a" and the records on, off, the first point goes on and the
    // second off. This fits only while AllOfWorld gives the points in the order they had at
    // saving.
    std::multimap<std::string, Ref<GDPoint>> points;
    for (GDPoint* point : GDPoint::AllOfWorld()) points.emplace(point->gd_tag, point);
    for (const GameSave::SavedGDPoint& record : records) {
        const auto point = points.lower_bound(record.gd_tag);
        if (point == points.end() || point->first != record.gd_tag) {
            // Also reached when a tag has more records than points: a third record for "a" finds
            // both points used up. The remaining records are still applied.
            LogError("Couldn't de-serialize GDPoint with gd_tag = ", record.gd_tag);
            continue;
        }
        point->second->object().SetActive(record.enabled);
        // A used point leaves the map, so the next record of the same tag reaches the next point.
        // Points without a record keep their state.
        points.erase(point);
    }
}

// Hands are not saved: what they carry will lie where the player stood.
void SaveWhatIsCarried(GameSave& save) {
    const auto& hands = MainGame::me->player_char;
    if (!hands || !hands->has_overhead()) return;
    const ItemPtr carried = hands->GetOverheadItem();
    WorldGameObject& player = *MainGame::me->player;
    // This adds to drops and clears nothing, so it has to run after whatever fills that list anew.
    // A carried worker is saved as the item that stands for it on the ground.
    save.drops.push_back({carried->is_worker() ? carried->worker()->GetOnGroundItem() : carried,
                          player.object().position(), player.GetMyWorldZoneId()});
}

// Their loot and their remains are saved in their place.
void FinishDeaths() {
    for (const Ref<WorldGameObject>& wgo : WorldMap::Objects(WorldMap::objs())) {
        if (wgo) engine::Guarded(wgo->obj_id, [&] { wgo->components().hp().FinishDying(); });
    }
}

// The order matters: deaths are finished first, so that what they leave in the world is there when
// WorldMap::ToGameSave collects it.
void TakeOverWorld(GameSave& save) {
    FinishDeaths();
    EnvironmentEngine::me->PrepareForSave();
    save._environment_engine_data = EnvironmentEngine::me->data;
    save._serialized_time_of_day = TimeOfDay::me->ToSerialized();
    WorldMap::ToGameSave(save);
    SaveWhatIsCarried(save);
    // The same record is saved again and again during a game. Without the clearing, each save
    // would add another full set of points.
    save.gd_points.clear();
    for (const GDPoint* point : GDPoint::AllOfWorld())
        save.gd_points.push_back({point->gd_tag, point->object().active_self()});
}

void HandToWorld(const GameSave& save) {
    constexpr float NOON = 0.5f;
    EnvironmentEngine::me->DeserializeData(save._environment_engine_data);
    // A record without a time of day starts at noon, 0.5, instead of failing on the empty pointer.
    if (const auto& time = save._serialized_time_of_day) {
        TimeOfDay::me->FromSerialized(time);
        LogInfo("Restoring time: ", time->time_of_day);
        EnvironmentEngine::SetTime(time->time_of_day);
    } else {
        TimeOfDay::me->SetTimeK(NOON);
    }
    SwitchPoints(save.gd_points);
}

// Both parameters are values on purpose: they live in the coroutine's frame and stay valid after
// CreateNewSave has returned. References would dangle at the first co_await.
engine::Routine MakeWorldAsNew(Shared<GameSave> save, Callback<> on_complete) {
    co_await engine::NextFrame();
    GDPoint::RestoreGDPointsState();
    save->map->RestoreSceneToInitialState();
    save->InitPlayersInventory();
    save->quests->InitQuestSystem();
    LoadingGUI::SetProgressBar(0.3f);
    co_await engine::NextFrame();
    on_complete();
}

}  // namespace

// Makes the parts that other code uses without asking whether they exist. A field that a JSON text
// lacks keeps what is set here. The two versions have no default in the header, so they must get
// their value here.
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

void GameSave::SavedDropItem::OnSmartPostDeserialize() const {
    constexpr int MOST_PILES = 10'000;
    // A missing item or an unknown kind passes, and the test for a positive stack_count keeps the
    // division from zero. With stacks of 10, a value of 100000 makes 10000 piles and passes, while
    // 100010 makes 10001 and throws.
    const Def<ItemDefinition> kind = res ? res->definition() : nullptr;
    if (kind && kind->stack_count > 0 && res->value / kind->stack_count > MOST_PILES)
        throw std::runtime_error(
            engine::Join("there can't be ", res->value, " of ", res->id, " on the ground"));
}

void GameSave::CreateNewSave(Callback<> on_complete) {
    constexpr int DUNGEON_SEEDS = 100000;
    LogInfo("CreateNewSave");
    const auto save = Shared<GameSave>::Make();
    save->player_position = World::player_default_pos();
    save->dungeon_seed = engine::RandomInt(0, DUNGEON_SEEDS);
    // The record is in place before the steps run, so code that looks up MainGame::me->save during
    // them meets the new game and not the last one. The world is ready only when on_complete is
    // called, not when this method returns.
    MainGame::me->save = save;
    LoadingGUI::SetProgressBar(0.2f);
    LoadingSteps::Run(MakeWorldAsNew(save, std::move(on_complete)));
}

void GameSave::InitPlayersInventory() {
    constexpr int SLOTS = 20;
    constexpr float FIRST_SIN = 250;
    LogInfo("InitPlayersInventory");
    // A new item replaces the old one altogether, so nothing from an earlier inventory stays. The
    // three maxima must be set before this call, as they are copied into the item.
    _inventory = Item::Make("inventory");
    _inventory->SetInventorySize(SLOTS);
    _inventory->set_hp(static_cast<float>(max_hp));
    _inventory->SetParam("sanity", static_cast<float>(max_sanity));
    _inventory->SetParam("energy", static_cast<float>(max_energy));
    for (const char* sin : Sins::SIN_NAMES) {
        // This compares pointers, not text, which works because both come from the same table. The
        // 250 lies above the 100 that GetSinState asks for, so these sins begin as full, and Greed
        // gets no value here.
        if (sin != Sins::SIN_NAMES[static_cast<int>(SinType::Greed)]) _inventory->SetParam(sin, FIRST_SIN);
    }
}

void GameSave::PrepareForSave() {
    // Without a game or a player nothing is touched, and the record keeps its former contents.
    if (!MainGame::me || !MainGame::me->player) return;
    const WorldGameObject& player = *MainGame::me->player;
    _inventory = player.data();
    game_version = VornConsts::VERSION;
    // The highest version only rises. A save once played in 1.4 and now in 1.3 gets 1.3 as
    // game_version and keeps 1.4 here.
    max_version = std::max(max_version, game_version);
    player_position = player.object().local_position();
    // Without a world root the environment, drops and points stay as they were last taken over.
    if (MainGame::me->world_root) TakeOverWorld(*this);
    // Read last, so that ids drawn while the world was being taken over are already counted.
    unique_id_iterator = UniqueID::GetUniqueID();
}

std::string GameSave::ToBinary() {
    LogInfo("GameSave.ToBinary");
    // Only the map is fetched afresh; everything else is written as the record holds it. Sealing
    // works on the finished bytes, so it stays the last step.
    map->SaveSceneToMe(false);
    std::string bytes = SmartSerializer::Serialize(this);
    SmartSerializer::Seal(bytes);
    return bytes;
}

Shared<GameSave> GameSave::FromBinary(std::string_view bytes) {
    return SmartSerializer::Deserialize<GameSave>(bytes);
}

std::string GameSave::ToJSON() {
    LogInfo("GameSave.ToJSON");
    map->SaveSceneToMe(false);
    return engine::ToJson(*this);
}

Shared<GameSave> GameSave::FromJSON(const std::string& text) {
    if (text.empty()) {
        LogError("Error loading an empty save file");
        return {};
    }
    // The text is read over a record with a new game's values, which is how missing fields get
    // theirs. If reading fails, the half-filled record is dropped and the caller gets null, as for
    // an empty text, so the result has to be tested.
    auto save = Shared<GameSave>::Make();
    return engine::FromJson(text, *save, "a save") ? save : nullptr;
}

void GameSave::PrepareAfterLoad() {
    LogInfo("Save.PrepareAfterLoad");
    if (!achievements) achievements = Shared<AchievementsSystem>::Make();
    if (MainGame::me && MainGame::me->world_root) HandToWorld(*this);
    GameSettings::me().ApplyVolume();
    // The two lists belong together by index. With 3 reservoirs and 2 baits nobody can tell which
    // bait goes where, so both are emptied.
    if (last_bait_baits.size() != last_bait_reservoirs.size()) {
        last_bait_baits.clear();
        last_bait_reservoirs.clear();
    }
    // Runs only while the clean list is empty, so a save that already has one isn't rebuilt at
    // every load.
    if (known_fishes_clear.empty() && !known_fishes.empty()) ListCaughtFishes();
}

void GameSave::ListCaughtFishes() {
    LogInfo("OLD_SAVE_FIX: Recreating known fishes list");
    for (const std::string& known : known_fishes) {
        // The first two say where and how far out it was caught.
        const std::vector<std::string> pieces = engine::SplitNonEmpty(known, ':');
        // "lake:2:carp:1" gives four pieces, and the last two are joined again to "carp:1".
        // "lake:2" names no fish and is skipped.
        if (pieces.size() < 3) {
            LogError("Wrong known fish: \"", known, "\"");
            continue;
        }
        const std::string fish = ExtentionTools::JoinToString(std::span(pieces).subspan(2), ":");
        // The same fish caught in two places has two entries in known_fishes but gets one here.
        if (!Contains(known_fishes_clear, fish)) known_fishes_clear.push_back(fish);
    }
}

ItemPtr GameSave::GetSavedPlayerInventory() {
    LogInfo("GetSavedPlayerInventory");
    return _inventory;
}

// Writes the map alone, without inventory, quests or progress, so the file can't stand in for a
// save. A failed write is logged and the game goes on.
void GameSave::QuickSave() {
    FinishDeaths();
    const engine::FileResult result =
        engine::WriteFile(engine::DataFolder() + "map.json", map->ToJSON(false));
    result ? LogInfo("Map saved") : LogError("Error writing the map: ", result.problem());
}

// Rounds down, also below zero, where the cast alone would round towards zero.
int GameSave::cur_time() const { return static_cast<int>(std::floor(engine::Time::now())); }

float GameSave::GetHPPercentage() const { return MainGame::me->player->hp() / static_cast<float>(max_hp); }

bool GameSave::GetSinState(SinType sin) const {
    constexpr float FULL = 100;
    // The number of the SinType is the index into SIN_NAMES, so both must keep the same order.
    // Exactly 100 counts as full.
    return MainGame::me->player->GetParam(Sins::SIN_NAMES[static_cast<int>(sin)]) >= FULL;
}

bool GameSave::IsInTutorial() const { return MainGame::me->player->GetParamInt("in_tutorial") > 0; }

Def<ItemDefinition> GameSave::GetToolForAction(ItemType) const { return nullptr; }

// The last part decides: "a" clears the preset and "b" takes the second part, so {"x", "rain",
// "b"} sets "rain". With "b" there must be at least two parts, or at() throws. Any other ending
// applies the present preset again.
void GameSave::SetEnvironmentPreset(const std::vector<std::string>& parts) {
    if (!parts.empty() && parts.back() == "a") _environment_preset.clear();
    if (!parts.empty() && parts.back() == "b") _environment_preset = parts.at(1);
    ApplyCurrentEnvironmentPreset();
}

void GameSave::ApplyCurrentEnvironmentPreset() {
    LogInfo("ApplyCurrentEnvironmentPreset, id = ", _environment_preset);
    if (EnvironmentEngine::me)
        EnvironmentEngine::me->ApplyEnvironmentPreset(EnvironmentPreset::Load(_environment_preset));
}

ItemPtr GameSave::GenerateBody(int tier_min, int tier_max) {
    std::vector<Def<BodyDefinition>> bodies;
    for (const auto& body : GameBalance::me()->bodies_data) {
        // Both bounds belong to the range: 2 to 3 takes tiers 2 and 3. If the lower bound is above
        // the upper, nothing fits and the result is empty.
        if (body->tier >= tier_min && body->tier <= tier_max) bodies.push_back(body);
    }
    if (bodies.empty()) {
        LogError("Couldn't generate body - no suitable BodyDefenition found. tier_min = ", tier_min,
                 ", tier_max = ", tier_max);
        return {};
    }
    // The check above guarantees something to pick from. The reference points into the local
    // vector, which must stay unchanged while it is used.
    const auto& body = engine::RandomOf(bodies);
    LogInfo("Generated body with tiers ", tier_min, "..", tier_max, ", id = ", body->id,
            ", tier = ", body->tier);
    const ItemPtr item = body->GenerateBodyItem();
    MixerLightIntegration::ProcessBody(item);
    return item;
}
