#pragma once

#include <string>
#include <vector>

#include "engine/scene/scene_object.h"
#include "foundation/text/engine_words.h"

// A component that answers a question with yes or no. Lists of them decide what an object shows.
class SmartCondition : public engine::Component {
public:
    virtual bool CheckCondition() = 0;
    // What it is called for people: "Random" for a SmartCondition_Random.
    virtual std::string GetName() const;

    FIELDS(SmartCondition)
};

// Answers yes so many times in a hundred.
class SmartCondition_Random : public SmartCondition {
public:
    float chance = 50;

    bool CheckCondition() override;
    std::string GetName() const override;

    FIELDS(SmartCondition_Random, chance)
};

// Holds by night, or by day. Without a clock it is day.
class SmartCondition_DayTime : public SmartCondition {
public:
    bool is_night = true;

    bool CheckCondition() override;
    std::string GetName() const override { return is_night ? "Is Night" : "Is Day"; }

    FIELDS(SmartCondition_DayTime, is_night)
};

// Conditions that have to hold together.
struct SmartConditionsList {
    std::vector<Ref<SmartCondition>> conditions;

    // Asks them in order up to the first that says no. An empty list says yes.
    bool CheckCondition() const;

    FIELDS(SmartConditionsList, conditions)
};
