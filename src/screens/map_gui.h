#pragma once

#include <glm/vec2.hpp>
#include <string>

#include "screens/game_gui.h"

// A zone on the map; its object is named by the zone's id.
class MapZoneGUI : public engine::Component {
public:
    Ref<engine::Label> label;
    Ref<engine::SceneObject> hidden;  // shown in its place until the player has been there
    std::string override_name;        // the id of another text than "zone_" and the id

    void Draw(bool discovered);

    FIELDS(MapZoneGUI, label, hidden, override_name)
};

// Marks a cloud over the map.
class MapCloud : public engine::Component {
    FIELDS(MapCloud)
};

// The page with the map, on which only the zones that the player knows are seen. The keys for walking move
// it, and it glides on for a moment.
class MapGUI : public GamePageGUI {
public:
    float gamepad_scroll_sensitivity = 0.1f;  // pixels in a second
    float momentum_decay = 0.1f;              // what is left of its speed after a second
    Ref<engine::SceneObject> you;             // marks where the player is
    glm::vec2 origin{0};                      // the place on the sheet that shows the world's origin
    glm::vec2 pixels_per_unit{0};             // of the sheet, for a unit of the world
    std::string way_to_crypt;                 // the zone whose area stands for the crypt

    void Open() override;
    void Update() override;

private:
    void MarkPlayer();

    glm::vec2 _momentum{0};

    FIELDS(MapGUI, gamepad_scroll_sensitivity, momentum_decay, you, origin, pixels_per_unit, way_to_crypt)
};
