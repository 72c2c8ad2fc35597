#pragma once

#include <string>
#include <vector>

#include "engine/scene/scene_object.h"
#include "foundation/text/engine_words.h"

class WorldGameObject;

// "Items" count stacks, "ConcreteItems" the units of one id; "GameRes" is the parameter named in
// `string_value`. "Less" includes the value, "More" doesn't, and "Between" only the upper one.
enum class SmartDrawingCondition : int {
    None,
    OnCrafting,
    ItemsEqual,
    ItemsMoreEqual,
    GameResEqual,
    GameResMore,
    DayTime_Day,
    RainLess,
    RainMore,
    WindLess,
    WindMore,
    FogLess,
    FogMore,
    DayTime_Night,
    ContainItem,
    GameResBetween,
    GameResLess,
    ConcreteItemsBetween,
    ConcreteItemsMore,
    NoLinkedWorker,
    PorterStationStateIsNot,
    HasLinkedWorker
};
ENUM(SmartDrawingCondition, None, OnCrafting, ItemsEqual, ItemsMoreEqual, GameResEqual, GameResMore,
     DayTime_Day, RainLess, RainMore, WindLess, WindMore, FogLess, FogMore, DayTime_Night, ContainItem,
     GameResBetween, GameResLess, ConcreteItemsBetween, ConcreteItemsMore, NoLinkedWorker,
     PorterStationStateIsNot, HasLinkedWorker);

// A piece that is shown while a condition holds.
struct SmartDrawerAtom {
    Ref<engine::SceneObject> obj;
    SmartDrawingCondition condition = SmartDrawingCondition::None;
    float update_period = 0;  // seconds between two looks
    int int_value = 0, int_value_2 = 0;
    std::string string_value;
    float float_value = 0, float_value_2 = 0;
    float cur_update_time = 0;

    bool CheckNeedRecalc(float delta_time);
    bool Holds(WorldGameObject& wgo) const;

    FIELDS(SmartDrawerAtom, obj, condition, update_period, int_value, int_value_2, string_value, float_value,
           float_value_2)
};

// On a world object's part: shows and hides pieces by what the object does and holds, by the time and by the
// weather.
class SmartDrawer : public engine::Component {
public:
    std::vector<SmartDrawerAtom> smart_drawer_atoms;

    // Looks at those whose time has come, or at all.
    void Redraw(bool force);
    void Update() override { Redraw(false); }

private:
    Ref<WorldGameObject> _wgo;

    FIELDS(SmartDrawer, smart_drawer_atoms)
};
