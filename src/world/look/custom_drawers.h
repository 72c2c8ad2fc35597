#pragma once

#include <string>
#include <vector>

#include "engine/scene/scene_object.h"
#include "foundation/text/engine_words.h"

class WorldGameObject;

// The name of the template of a further part, such as a grave's stone at some stage of wear.
struct WOPPrefabName {
    std::string part_1;
    int stage = 0;  // below 1: the name is `part_1` alone
    std::string part_2;
    bool need_herb = false;

    std::string GetName() const;
    friend bool operator==(const WOPPrefabName&, const WOPPrefabName&) = default;
};

// On a garden's part: shows the stage that its growth has reached.
class GardenCustomDrawer : public engine::Component {
public:
    static constexpr const char* GARDEN_GROWING_PARAM_NAME = "growing";

    std::vector<Ref<engine::SceneObject>> garden_stages;
    std::vector<float> stage_costs;  // from which growth on each is shown

    void Redraw(WorldGameObject& wgo);
    int GetCurrentGrowStage(float progress) const;
    // Whether its lists make sense; what doesn't is told in the text.
    bool IsCorrectDrawer(std::string& err) const;

private:
    int _prev_stage = -1;

    FIELDS(GardenCustomDrawer, garden_stages, stage_costs)
};

// On a stockpile's part: shows a block for each stack that it holds.
class StoneStockpileCustomDrawer : public engine::Component {
public:
    std::vector<Ref<engine::SceneObject>> stone_stages;  // one for each slot
    std::vector<Ref<engine::SceneObject>> marble_stages;
    float update_period = 0;

    void Redraw(WorldGameObject& wobj);
    bool IsCorrectDrawer(std::string& err_mes) const;

    void Update() override;

private:
    float _cur_update_time = 0;

    FIELDS(StoneStockpileCustomDrawer, stone_stages, marble_stages, update_period)
};

// Draws what the template of a world object can't say by itself: the parts of a grave, the bodies on a table,
// the growth of a garden, the blocks of a stockpile.
class CustomDrawers {
public:
    static constexpr const char* GRAVE_PATH_PREFIX = "objects/grave parts/";

    explicit CustomDrawers(WorldGameObject& wobj) : _wobj(wobj) {}

    void OnObjectRedraw(bool force_redraw);
    // Only a garden's growth.
    void FastRedraw();

private:
    void DrawBodies();
    void DrawGrave(bool force_redraw);
    std::vector<WOPPrefabName> GravePartNames();
    bool AddPart(const std::string& name);

    WorldGameObject& _wobj;
    Ref<GardenCustomDrawer> _garden_drawer;
    std::vector<WOPPrefabName> _wop_prefabs_names;  // as the grave was drawn last
    bool _told_of_unknown_item = false;
};
