#pragma once

#include <vector>

#include "engine/resources/resources.h"
#include "foundation/text/engine_words.h"

// Templates of simple objects to choose from, each with its weight.
class WSOList : public engine::Asset {
public:
    std::vector<Shared<engine::Template>> wso_list;
    std::vector<float> weights;

    // Takes a counted draw when there is more than one. None when it is empty or the two lists differ in
    // length.
    Shared<engine::Template> GetRandomWSO() const;
    // No template, or a negative weight, is ignored.
    void AddWSO(const Shared<engine::Template>& wso, float weight);
    void RemoveWSO(const Shared<engine::Template>& wso);
    bool IsCorrectWSOList() const { return wso_list.size() == weights.size(); }
    float SumOfWeights() const;

    FIELDS(WSOList, wso_list, weights)
};

// What corridors are laid of: a list for the floor and one for each place that a wall can have. A right-hand
// kind may be the left-hand one mirrored.
class Tileset : public engine::Asset {
public:
    enum class WallType : int {
        Unknown,
        Up,
        Down,
        Left,
        Right,
        CornerOutUpLeft,
        CornerOutUpRight,
        CornerOutDownLeft,
        CornerOutDownRight,
        CornerInUpLeft,
        CornerInUpRight,
        CornerInDownLeft,
        CornerInDownRight,
        Floor
    };
    static constexpr const char* TILESET_PATH = "Dungeon/Tilesets/";
    static constexpr const char* DEFAULT_TILESET_NAME = "DungeonTileset";

    struct Tile {
        Shared<engine::Template> wso;
        bool need_mirror = false;

        // A copy of it at a place of the level; nullptr without a template.
        engine::SceneObject* PlaceAt(engine::SceneObject& parent, glm::vec2 place) const;
    };

    Shared<WSOList> wall_up, wall_down, wall_left, wall_right;
    Shared<WSOList> wall_corner_out_up_left, wall_corner_out_up_right, wall_corner_out_down_left,
        wall_corner_out_down_right;
    Shared<WSOList> wall_corner_in_up_left, wall_corner_in_up_right, wall_corner_in_down_left,
        wall_corner_in_down_right;
    Shared<WSOList> floor;
    bool wall_right_mirror = false;
    bool wall_corner_out_up_right_mirror = false, wall_corner_out_down_right_mirror = false;
    bool wall_corner_in_up_right_mirror = false, wall_corner_in_down_right_mirror = false;

    static Shared<Tileset> LoadDefault();
    // One of that kind, by weight; its template is none for Unknown and for a kind without a list.
    Tile GetTileTemplate(WallType type) const;

    FIELDS(Tileset, wall_up, wall_down, wall_left, wall_right, wall_corner_out_up_left,
           wall_corner_out_up_right, wall_corner_out_down_left, wall_corner_out_down_right,
           wall_corner_in_up_left, wall_corner_in_up_right, wall_corner_in_down_left,
           wall_corner_in_down_right, floor, wall_right_mirror, wall_corner_out_up_right_mirror,
           wall_corner_out_down_right_mirror, wall_corner_in_up_right_mirror,
           wall_corner_in_down_right_mirror)
};
