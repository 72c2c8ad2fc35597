#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/resources/asset.h"
#include "foundation/text/engine_words.h"

namespace engine {
class SceneObject;
class Sprite;
class SpriteRenderer;
}  // namespace engine

class WorldGameObject;

// What somebody wears: for each part of the body the number of a set of pictures. Those are named like
// "005_hed_down". -1 leaves a part as the animation has it, and 0 hides it.
class SkinPreset : public engine::Asset {
public:
    int head = -1;     // "hed"
    int body = 300;    // "bdy"
    int mid = 0;       // "mid"
    int bot = 0;       // "bot"
    int backpack = 0;  // "bkp"

    // None for an empty id, and after an error for an unknown one.
    static Shared<SkinPreset> Load(const std::string& id);
    // The set for a part's code; -1 for a code that is none of the five.
    int SetOf(std::string_view code) const;

    FIELDS(SkinPreset, head, body, mid, bot, backpack)
};

// Dresses a world object: after the animator has chosen its pictures, it puts those of the skin in their
// place. So all people share one animation.
class SkinChanger {
public:
    explicit SkinChanger(Ref<WorldGameObject> wgo);
    // For all that is drawn below any object.
    explicit SkinChanger(Ref<engine::SceneObject> root);

    // Finds the renderers anew.
    void OnWGOChanged();
    // With none, the pictures stay as they are.
    void ApplySkin(Shared<SkinPreset> skin);
    // Each frame, also during a pause.
    void CustomLateUpdate();
    // Whether the picture belongs to a set.
    static bool IsValidSprite(const engine::Sprite& sprite);

private:
    // What is shown for one picture.
    struct Swap {
        int sprite_id;
        bool skinnable;
        Shared<engine::Sprite> shown;  // none: the part is hidden
    };
    struct Part {
        Ref<engine::SpriteRenderer> renderer;
        const engine::Sprite* shown = nullptr;  // what it was left with; only compared
    };

    const Swap& SwapOf(const Shared<engine::Sprite>& sprite);
    Shared<engine::Sprite> FindReplacement(const Shared<engine::Sprite>& sprite) const;

    Ref<engine::SceneObject> _root;
    Shared<SkinPreset> _skin;
    std::vector<Part> _sprites;
    std::vector<Swap> _swaps;  // by rising id
};
