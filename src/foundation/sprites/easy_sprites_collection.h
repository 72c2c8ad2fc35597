#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "engine/resources/asset.h"
#include "foundation/text/engine_words.h"

namespace engine {
class Sprite;
class SpriteWidget;
}  // namespace engine

// Finds the pictures of the game by name, whatever folder or page they lie on and however the name is
// written. A collection, a table in content/data, gives pictures further names; those are looked for first.
class EasySpritesCollection : public engine::Asset {
public:
    std::vector<Shared<engine::Sprite>> sprites;
    std::vector<std::string> sprite_names;      // one for each picture
    std::vector<std::string> sub_sprite_names;  // of pictures that are read when one of them is asked for
    std::vector<int> sub_group_ids;             // the sub-collection of each

    // Adds a collection. Where two have a name, the earlier one wins.
    static void Load(const std::string& filename);
    static int total_collections();

    // A missing one is an error, unless that is expected; then another name may stand in.
    static Shared<engine::Sprite> GetSprite(const std::string& sprite_name, bool not_found_is_valid = false,
                                            const std::string& sprite_if_not_found = {});
    // Shows a picture in a widget. Without a name hides the widget's object and answers false.
    static bool SetSpriteOrDisableGameObject(Ref<engine::SpriteWidget> widget,
                                             const std::string& sprite_name);

    // Makes all pictures ready to be drawn, a page in each frame, so that none is read in the middle of the
    // game.
    static void LoadAllAtlasesAsync();
    // Calls back when that is done, at once if it is. Only the last one who waits is called.
    static void EnsureAllAtlasesLoaded(Callback<> on_loaded);

    FIELDS(EasySpritesCollection, sprites, sprite_names, sub_sprite_names, sub_group_ids)
};

// A part of a collection, in content/data/SpriteSubCollections/esc_subc_<id>.
class EasySpriteCollectionSub : public engine::Asset {
public:
    int id = -1;
    std::vector<Shared<engine::Sprite>> sprites;
    std::vector<std::string> sprite_names;

    // By its name in lower case; none, with an error, when it is not here.
    Shared<engine::Sprite> GetSprite(const std::string& spr_name);

private:
    std::unordered_map<std::string, Shared<engine::Sprite>> hash;

    FIELDS(EasySpriteCollectionSub, id, sprites, sprite_names)
};
