/*
 * Turns the cost or gain of an answer into what is drawn for it. FillVisualData also keeps the
 * object it was called with, and res() later uses it to make a "_rel" value specific to that
 * object, so the result of res() depends on the last FillVisualData call.
 */
#include "expressions/smart_res.h"

#include <cstdlib>

#include "data/definitions/item_definition.h"
#include "data/definitions/object_definition.h"
#include "data/item.h"
#include "data/trading.h"
#include "world/world_game_object.h"

TYPE(SmartRes);

GameResAtom SmartRes::res() const {
    if (_res.type != "_rel" || !_linked_wgo) return _res;
    const std::string& id = _linked_wgo->obj_id;
    // With the id "smith" and no object definition, the type becomes "_rel_smith".
    return {"_rel_" + (_linked_wgo->obj_def ? _linked_wgo->obj_def->npc_alias.Or(id) : id), _res.value};
}

void SmartRes::FillVisualData(std::string& icon_name, int& n, std::string& quality_icon,
                              Ref<WorldGameObject> linked_wgo) {
    // Stored before the kind is looked at, so an Empty entry also replaces the earlier link.
    _linked_wgo = linked_wgo;
    icon_name = quality_icon = "";
    n = 0;
    if (res_type == ResType::GameRes) {
        n = RoundToInt(_res.value);
        // The text already carries the sign, hence the absolute number: -3 becomes
        // ":-(negative)3".
        icon_name = _res.type == "_rel" ? engine::Join(n < 1 ? ":-(negative)" : ":+(positive)", std::abs(n))
                    : _res.type == "money" ? ":+" + Trading::FormatMoney(_res.value, false, false)
                                           : "res_" + _res.type;
    } else if (res_type == ResType::Item && item) {
        n = item->value;
        const Def<ItemDefinition>& kind = item->definition();
        icon_name = kind ? kind->GetIcon() : "i_" + item->id;
        if (kind) quality_icon = kind->GetQualityIconName();
    }
}

std::string SmartRes::ToString() const {
    return engine::Join("[SmartRes ", res_type, ", item=", item ? item->ToString() : "",
                        ", res=", _res.ToString(), "]");
}
