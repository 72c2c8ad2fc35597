/*
 * Works out what a zone is worth, writes that as text, and spreads the effects of its totems. The
 * calculations start from Members(), a list of their own, so changing that copy leaves the zone's
 * membership alone. The definition chooses between sum, average and no quality, and gives the text
 * that GetQualityString fills step by step. The building in the player's hand is no certain
 * member, so RedrawQualities and RecalculateTotems fetch it apart through BuildingInHand. The dark
 * points are summed over the same graves that GetDarkGraves picks.
 */
#include <algorithm>

#include "characters/player_component.h"
#include "data/definitions/object_definition.h"
#include "data/item.h"
#include "game/main_game.h"
#include "gui/gui_elements.h"
#include "map/build_screens.h"
#include "map/floating_world_game_object.h"
#include "map/world_zone.h"
#include "map/world_zone_definition.h"
#include "world/world_game_object.h"

namespace {

constexpr std::string_view LETTERS_AND_DIGITS =
    "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ_0123456789";
// The letters and the underscore, which are the 53 characters before '0'. As digits end a name,
// "%garden2" asks for the zone "garden" and leaves the "2" in the text.
constexpr std::string_view NAME_LETTERS = LETTERS_AND_DIGITS.substr(0, LETTERS_AND_DIGITS.find('0'));

// Fills each "{$name:format}" with the player's parameter of that name.
void PutInPlayerValues(std::string& text) {
    // In "{$hp:0}" start is 0, name 2, colon 4 and end 6, so the name is "hp" and the format "0".
    // The search goes on one character after start, which also gets it past a malformed entry.
    for (std::size_t start = 0; (start = text.find("{$", start)) != std::string::npos; ++start) {
        const std::size_t name = start + 2, colon = text.find_first_not_of(LETTERS_AND_DIGITS, name);
        const std::size_t end = text.find('}', name);
        // The test of end must come first. A '}' is no name character, so once end is found colon
        // is a real position too, and text[colon] stays in range. An entry with an empty name or
        // an empty format is left as written.
        if (end == std::string::npos || colon == name || text[colon] != ':' || end == colon + 1) continue;
        const Ref<WorldGameObject> player = MainGame::me->player;
        const float value = player ? player->GetParam(text.substr(name, colon - name)) : 0;
        text.replace(start, end + 1 - start,
                     engine::FormatNumber(engine::AsWritten(value), text.substr(colon + 1, end - colon - 1)));
    }
}

// Fills the last "%name" with the quality of the zone of that name.
void PutInOtherZone(std::string& text) {
    // Walks backwards, and stops before the unsigned index could wrap below 0. A '%' without a
    // letter after it, as in "50%", is passed over and the search goes on to the left.
    for (std::size_t start = text.size(); start-- > 0;) {
        if (text[start] != '%') continue;
        const std::size_t end = std::min(text.find_first_not_of(NAME_LETTERS, start + 1), text.size());
        if (end == start + 1) continue;
        const Ref<WorldZone> zone = WorldZone::GetZoneByID(text.substr(start + 1, end - start - 1));
        // Takes the other zone's number, not its text, so that zone's own format is not filled in
        // here. An unknown zone counts as 0.
        text.replace(start, end - start, engine::ToText(zone ? zone->GetTotalQuality() : 0.0f));
        return;
    }
}

// The building that the player is placing, or none.
Ref<WorldGameObject> BuildingInHand() {
    const Ref<FloatingWorldGameObject> floating = FloatingWorldGameObject::cur_floating();
    const Ref<BuildModeGUI> panel = floating && GUIElements::me ? GUIElements::me->build_mode_gui : nullptr;
    return panel && panel->is_shown() ? floating->wobj() : nullptr;
}

bool IsTotem(const WorldGameObject& wgo) { return wgo.obj_def && wgo.obj_def->IsTotem(); }

// Anything but a "grave_ground" with a body in it has a darkness of 0.
float DarknessOf(WorldGameObject& wgo) {
    const ItemPtr body = wgo.obj_id == "grave_ground" ? wgo.GetBodyFromInventory() : nullptr;
    return body ? body->GetParam("dark") : 0;
}

}  // namespace

float WorldZone::GetTotalQuality() const {
    using enum WorldZoneDefinition::QualityCalcMethod;
    const Def<WorldZoneDefinition> zone = definition();
    // Without a definition the members are summed.
    const auto method = zone ? zone->calc_method : Sum;
    if (method == None) return 0;
    const Objects members = Members();
    float sum = 0;
    for (const Ref<WorldGameObject>& wgo : members) sum += wgo->quality();
    // Members worth 2, 4 and 6 give 12 as a sum and 4 as an average. The test for members avoids
    // dividing by zero, so an empty zone is worth 0.
    return method == Average && !members.empty() ? sum / static_cast<float>(members.size()) : sum;
}

std::string WorldZone::GetQualityString() const {
    const Def<WorldZoneDefinition> zone = definition();
    if (!zone || zone->string_format.empty()) return {};
    std::string text = zone->string_format;
    // The zone's own total goes in last, so FormatText also runs over what the icon, the player's
    // values and the other zone have put in.
    engine::ReplaceAll(text, "@", zone->quality_icon);
    PutInPlayerValues(text);
    PutInOtherZone(text);
    return engine::FormatText(text, {engine::AsWritten(GetTotalQuality())});
}

void WorldZone::RedrawQualities(std::optional<bool> show) {
    const Def<WorldZoneDefinition> zone = definition();
    if (!zone || zone->quality_icon.empty()) return;
    if (!show) show = MainGame::me->player_component()->show_wgo_qualities;
    for (const Ref<WorldGameObject>& wgo : Members()) wgo->SetQualityHint(*show);
    if (const Ref<WorldGameObject> building = BuildingInHand()) building->SetQualityHint(*show);
}

void WorldZone::RecalculateTotems() {
    Objects members = Members(), totems = _totems;
    // Works on the copy, so _totems itself keeps its entries. What stays has an obj_def, which the
    // loop below reads without a test.
    std::erase_if(totems, [](const Ref<WorldGameObject>& totem) {
        return !totem || totem->is_removed() || !IsTotem(*totem);
    });
    if (const Ref<WorldGameObject> building = BuildingInHand()) {
        Objects& its_kind = IsTotem(*building) ? totems : members;
        // The search keeps a building that already belongs to the zone from being listed twice. A
        // totem listed twice would add its effect twice.
        if (std::ranges::find(its_kind, building) == its_kind.end()) its_kind.push_back(building);
    }
    for (const Ref<WorldGameObject>& member : members) {
        if (IsTotem(*member)) continue;
        // Starts from nothing and replaces the old effect, so running this again doesn't pile
        // effects up. A member out of reach of the totems ends with an empty effect.
        GameRes effect;
        for (const Ref<WorldGameObject>& totem : totems) {
            if (totem->HasTotemInfluenceOnWGO(member)) effect = effect + totem->obj_def->totem_params;
        }
        *member->totem_effect = std::move(effect);
    }
}

std::optional<WorldZone::Objects> WorldZone::GetDarkGraves() const {
    if (!definition()) return std::nullopt;
    Objects graves = Members();
    std::erase_if(graves, [](const Ref<WorldGameObject>& wgo) { return DarknessOf(*wgo) <= 0; });
    return graves;
}

float WorldZone::GetTotalDarkPoints() const {
    float sum = 0;
    // value_or hands the list over by value, so it lives through the loop although the optional it
    // came from is gone.
    for (const Ref<WorldGameObject>& grave : GetDarkGraves().value_or(Objects())) sum += DarknessOf(*grave);
    return sum;
}
