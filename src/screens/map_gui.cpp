#include "screens/map_gui.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "engine/core/time.h"
#include "foundation/lists.h"
#include "foundation/text/kwl.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/widgets.h"
#include "input/vorn_input.h"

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
    _momentum = glm::vec2(0);
    for (MapZoneGUI* zone : object().GetComponentsInChildren<MapZoneGUI>(engine::Among::All)) {
        zone->Draw(Contains(MainGame::me->save->known_world_zones, zone->object().name()));
    }
}

void MapGUI::Update() {
    constexpr float STANDS = 0.001f;
    const float seconds = engine::Time::delta();
    const glm::vec2 direction = VornInput::GetDirection();
    _momentum = direction == glm::vec2(0) ? _momentum * std::pow(momentum_decay, seconds) : -direction;
    if (glm::length(_momentum) >= STANDS) {
        const glm::vec2 step = _momentum * seconds * gamepad_scroll_sensitivity;
        object().GetComponentInChildren<engine::ScrollView>()->MoveBy({RoundEven(step.x), RoundEven(step.y)});
    }
    BaseGUI::Update();
}
