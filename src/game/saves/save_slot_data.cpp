/*
 * Fills the short description of a save from the running game and turns it into JSON and back. The
 * time of saving is kept as text, and the same format both writes and parses it, so a change to
 * the format makes older texts unreadable for saved_at.
 */
#include "game/saves/save_slot_data.h"

#include <algorithm>
#include <ctime>

#include "engine/core/json.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "game/vorn_consts.h"
#include "map/world_zone.h"
#include "platform/platform_specific.h"

TYPE(SaveSlotData);

namespace {

float ZoneQuality(const char* id) {
    const Ref<WorldZone> zone = WorldZone::GetZoneByID(id, false);
    // A zone that isn't found counts as quality 0.
    return zone ? zone->GetTotalQuality() : 0;
}

constexpr const char* TIME_FORMAT = "%H:%M, %d %b %Y";

std::string LocalTime() {
    const std::time_t now = std::time(nullptr);
    std::tm parts{};
    localtime_r(&now, &parts);
    char text[40];
    // strftime returns the length it wrote, which becomes the length of the string.
    return {text, std::strftime(text, sizeof text, TIME_FORMAT, &parts)};
}

}  // namespace

SaveSlotData::SaveSlotData() = default;
SaveSlotData::~SaveSlotData() = default;

Shared<SaveSlotData> SaveSlotData::FromJSON(const std::string& text, const std::string& source) {
    auto slot = Shared<SaveSlotData>::Make();
    return engine::FromJson(text, *slot, source) ? slot : nullptr;
}

std::string SaveSlotData::ToJSON() const { return engine::ToJson(*this); }

float SaveSlotData::days_played() const {
    constexpr float FIRST_NOON = 1.5f;
    // At game time 4.0 this gives 2.5 days; anything before 1.5 gives 0.
    return std::max(game_time - FIRST_NOON, 0.0f);
}

std::time_t SaveSlotData::saved_at() const {
    std::tm parts{};
    // The text doesn't say whether summer time applied; -1 leaves that to mktime.
    parts.tm_isdst = -1;
    return strptime(real_time.c_str(), TIME_FORMAT, &parts) ? std::mktime(&parts) : 0;
}

void SaveSlotData::PrepareForSave() {
    const float graveyard = ZoneQuality("graveyard");
    const float church = ZoneQuality("church");
    game_time = MainGame::game_time();
    real_time = LocalTime();
    stats = engine::FormatText("(wskull){0:0.#}  (cross){1:0.#}", {graveyard, church});
    version = VornConsts::VERSION;
    // Reads the game_time set above. Before the first noon has passed no metrics are sent, though
    // the fields are already filled.
    if (days_played() == 0) return;
    PlatformSpecific::SetGameMetric(GameMetric::DaysInGame, days_played());
    PlatformSpecific::SetGameMetric(GameMetric::GraveyardQuality, graveyard);
    PlatformSpecific::SetGameMetric(GameMetric::ChurchQuality, church);
}
