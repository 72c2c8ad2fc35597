#pragma once

#include <string>
#include <vector>

#include "data/definitions/balance_base_object.h"
#include "data/definitions/id.h"
#include "data/game_res.h"

// How a zone of the world is judged and what it says about itself.
class WorldZoneDefinition : public BalanceBaseObject {
public:
    enum class QualityCalcMethod : int { None, Sum, Average };

    QualityCalcMethod calc_method = QualityCalcMethod::None;
    std::string quality_icon;   // none: the zone shows no quality
    std::string hud_descr_str;  // text ids that take the quality
    std::string gui_descr_str;
    std::string string_format;
    GameRes zone_params;                           // "dur_k_" and an item id: how fast it wears here
    std::vector<Id<Named::Item>> transport_items;  // what porters may carry out

    FIELDS(WorldZoneDefinition, calc_method, quality_icon, hud_descr_str, gui_descr_str, string_format,
           zone_params, transport_items)
};
ENUM(WorldZoneDefinition::QualityCalcMethod, None, Sum, Average);
