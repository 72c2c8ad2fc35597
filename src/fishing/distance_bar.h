#pragma once

#include <string>

#include "fishing/fish_odds.h"
#include "gui/template_copies.h"

// A fish on the bar, with its chance in per cent.
class FishingDistanceChoosingBarItemGUI : public engine::Component {
public:
    Ref<engine::SpriteWidget> icon;
    Ref<engine::Label> label;

    void SetFishItem(const std::string& sprite_name, int chance);

    FIELDS(FishingDistanceChoosingBarItemGUI, icon, label)
};

class FishingDistanceChoosingBarGUI;

// A third of the bar: what bites at one distance. A fish shows its picture once it was caught there.
class FishingDistanceChoosingBarSelectionGUI : public engine::Component {
public:
    static constexpr std::size_t MOST_FISHES = 3;

    Ref<engine::SceneObject> selection_frame;
    Ref<engine::SceneObject> grid;

    // For a distance from 0, the nearest, to 2.
    void Init(FishingDistanceChoosingBarGUI& father, int dist);
    void SetSelected(bool selected);
    void UpdateFishItems(const FishOdds::Lists& fishes);

private:
    Ref<FishingDistanceChoosingBarGUI> _father;
    int _distance = 0;
    TemplateCopies<FishingDistanceChoosingBarItemGUI> _fish_items;

    FIELDS(FishingDistanceChoosingBarSelectionGUI, selection_frame, grid)
};

// The water before the player in three zones, the nearest on his side, and the marker that swings over them
// while he takes aim.
class FishingDistanceChoosingBarGUI : public engine::Component {
public:
    Ref<engine::SceneObject> backs_gfx;  // has a child for each reservoir, named after it
    Ref<engine::SceneObject> marker;
    Ref<FishingDistanceChoosingBarSelectionGUI> selection_left, selection_center, selection_right;
    Ref<FishingDistanceChoosingBarItemGUI> fish_item_template;

    // Without marker or highlight.
    void Init(const std::string& reservoir_id, bool is_to_right, const FishOdds::Lists& fishes);
    void UpdateBar(const FishOdds::Lists& fishes);
    void SetMarkerActive(bool set_active);
    // From 0 at the player's feet to 1.
    void SetMarkerPos(float pos);
    const std::string& reservoir_id() const { return _reservoir_id; }

private:
    // From the left.
    std::array<Ref<FishingDistanceChoosingBarSelectionGUI>, FishDefinition::DISTANCES> zones() const {
        return {selection_left, selection_center, selection_right};
    }

    std::string _reservoir_id;
    bool _is_to_right = false;
    float _bar_length = 0;
    int _prev_zone = -1;

    FIELDS(FishingDistanceChoosingBarGUI, backs_gfx, marker, selection_left, selection_center,
           selection_right, fish_item_template)
};

// Which third, 0 to 2, a share from 0 to 1 lies in. A border belongs to the lower one.
int ThirdOf(float share);
