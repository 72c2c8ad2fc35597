/*
 * Makes a readable name from the type's: the family name is cut out wherever it stands, then
 * underscores at both ends.
 */
#include "expressions/smart_condition.h"

TYPE(SmartCondition, engine::Component);

std::string SmartCondition::GetName() const {
    constexpr std::string_view FAMILY = "SmartCondition";
    std::string name = type().name;
    for (std::size_t found; (found = name.find(FAMILY)) != std::string::npos;)
        name.erase(found, FAMILY.size());
    name.erase(0, name.find_first_not_of('_'));
    name.erase(name.find_last_not_of('_') + 1);
    return name;
}
