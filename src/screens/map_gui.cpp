/*
 * Draws the map page: zones by what the save knows, a mark for the player, and a sheet that
 * scrolls with the walking keys. Open refreshes the zones and the mark once, so neither follows
 * changes while the page stays open. Update runs the scrolling alone, through a momentum that Open
 * sets back to zero.
 */
#include "screens/map_gui.h"

#include <algorithm>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <optional>

#include "dungeon/texture_drawer.h"
#include "engine/core/time.h"
#include "foundation/lists.h"
#include "foundation/text/kwl.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/widgets.h"
#include "input/game_key_tip.h"
#include "input/vorn_input.h"
#include "map/world_zone.h"
#include "world/world_game_object.h"

TYPE(MapZoneGUI, engine::Component);
TYPE(MapCloud, engine::Component);
TYPE(MapGUI, GamePageGUI);

void MapZoneGUI::Draw(bool discovered) {
    if (label) label->SetText(KwL::L(override_name.empty() ? "zone_" + object().name() : override_name));
    object().SetActive(discovered);
    ExtentionTools::SetActive(hidden, !discovered);
}

void MapGUI::Open() {
    BaseGUI::Open();
    PrintTips({GameKeyTip::Close()});
    _momentum = glm::vec2(0);
    for (MapZoneGUI* zone : object().GetComponentsInChildren<MapZoneGUI>(engine::Among::All)) {
        zone->Draw(Contains(MainGame::me->save->known_world_zones, zone->object().name()));
    }
    MarkPlayer();
}

// Rooms lie apart from the parish, and are marked as the area of their zone. The crypt has no zone.
void MapGUI::MarkPlayer() {
    if (!you) return;
    const glm::vec2 pos = MainGame::me->player->object().position();
    // Scales the world position and shifts it by the origin: with an origin of (100, 50) and 2
    // pixels per unit, a player at (10, -5) lands on (120, 40).
    std::optional<glm::vec2> place = origin + pixels_per_unit * pos;
    if (!you->parent()->GetLink<engine::Panel>()->box().Contains(*place)) {
        place.reset();
        const Ref<WorldZone> zone = WorldZone::GetZoneOfPoint(pos);
        const Ref<TextureDrawer> crypt = MainGame::me->dungeon_root();
        // A zone at the player's position wins over the crypt. With neither, the id is empty and
        // the search below is for an area of that name.
        const std::string id = zone ? zone->id : crypt && crypt->dungeon_is_loaded_now ? way_to_crypt : "";
        for (const MapZoneGUI* area : object().GetComponentsInChildren<MapZoneGUI>()) {
            if (area->object().name() == id) place = area->object().local_position();
        }
    }
    // Without a place the mark is hidden, so that it doesn't stay where it was drawn last.
    you->SetActive(place.has_value());
    if (place) you->SetLocalPosition(glm::vec3(glm::round(*place), 0));
}

void MapGUI::Update() {
    constexpr float STANDS = 0.001f;
    const float seconds = engine::Time::delta();
    const glm::vec2 direction = VornInput::GetDirection();
    // A held key sets the speed afresh, against its direction because the sheet moves and not the
    // view. Once released, the power of the elapsed time makes the decay independent of the frame
    // rate: at 0.1, half a second leaves about 32 percent, in however many frames.
    _momentum = direction == glm::vec2(0) ? _momentum * std::pow(momentum_decay, seconds) : -direction;
    // Decay alone never reaches zero, so a tiny rest counts as standing. From a length of 1 at a
    // decay of 0.1 that takes three seconds.
    if (glm::length(_momentum) >= STANDS) {
        const glm::vec2 step = _momentum * seconds * gamepad_scroll_sensitivity;
        object().GetComponentInChildren<engine::ScrollView>()->MoveBy({RoundEven(step.x), RoundEven(step.y)});
    }
    BaseGUI::Update();
}
