#pragma once

#include <string>

#include "engine/scene/component.h"

// A component that answers a question with yes or no. Lists of them decide what an object shows.
class SmartCondition : public engine::Component {
public:
    virtual bool CheckCondition() = 0;
    // What it is called for people: "Random" for a SmartCondition_Random.
    virtual std::string GetName() const;

    FIELDS(SmartCondition)
};
