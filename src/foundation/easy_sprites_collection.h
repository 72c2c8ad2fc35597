#pragma once

#include <string>

#include "foundation/engine_words.h"

namespace engine {
class Sprite;
class SpriteWidget;
}  // namespace engine

// Finds the pictures of the game by name, whatever folder or page they lie on and however the name is
// written.
class EasySpritesCollection {
public:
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
};
