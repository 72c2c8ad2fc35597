#pragma once

#include "engine/render/sprite_renderer.h"
#include "engine/scene/scene_object.h"
#include "foundation/text/engine_words.h"

// Gives the picture beside it values of its own, so that many pictures can go on sharing one material.
class MaterialPropertyModifier : public engine::Component, public engine::SightListener {
public:
    using PropertyModifier = Callback<engine::Parameters&>;

    virtual void UpdateRenderer() {}
    void OnBecameVisible() override { UpdateRenderer(); }
    // The renderer keeps its texture and gets what the callback sets.
    static void DoUpdateRenderer(engine::Renderer* r, const PropertyModifier& modify_delegate);

    FIELDS(MaterialPropertyModifier)
};

// A second colour that is added to the picture. Animations may change it.
class SpriteColorProperty : public MaterialPropertyModifier {
public:
    engine::Color color2{0, 0, 0, 1};

    void UpdateRenderer() override;
    void Start() override { UpdateRenderer(); }
    void Update() override;

private:
    engine::Color _last_color{0, 0, 0, 1};

    FIELDS(SpriteColorProperty, color2)
};

// Holds the bumps of a picture for its material.
class NormalMapSprite : public MaterialPropertyModifier {
public:
    Shared<engine::Texture> normal_map;

    FIELDS(NormalMapSprite, normal_map)
};
