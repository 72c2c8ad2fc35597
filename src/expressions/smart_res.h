#pragma once

#include <string>

#include "data/game_res.h"
#include "data/item_ptr.h"
#include "foundation/text/engine_words.h"

class WorldGameObject;

// What an answer costs, asks for or gives: some of an item, some of a named value such as money, or nothing.
class SmartRes {
public:
    enum class ResType : int { Empty, Item, GameRes };

    ResType res_type = ResType::Empty;
    ItemPtr item;

    // The named value. "_rel" becomes the relation with the person for whom it was last shown.
    GameResAtom res() const;
    void set_res(GameResAtom value) { _res = std::move(value); }
    // How an answer of that person shows it. An icon's name that begins with ":" is a text.
    void FillVisualData(std::string& icon_name, int& n, std::string& quality_icon,
                        Ref<WorldGameObject> linked_wgo);
    std::string ToString() const;

private:
    GameResAtom _res;
    Ref<WorldGameObject> _linked_wgo;

    FIELDS(SmartRes, res_type, item, _res)
};
ENUM(SmartRes::ResType, Empty, Item, GameRes);
