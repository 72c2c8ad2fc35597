#pragma once

#include <vector>

#include "engine/render/image_effect.h"
#include "engine/render/texture.h"
#include "environment/environment_engine_data.h"
#include "foundation/text/engine_words.h"

// Shows the colour tables of the weather, each with a grading of its own on the camera.
class LUTController : public engine::Component {
public:
    static constexpr int COLOR_EFFECTS_ON_INIT = 4;

    Ref<engine::SceneObject> main_camera;  // left out, its own object
    std::vector<Ref<engine::ColorGrading>> color_effects;

    // Puts the first few gradings on the camera, switched off.
    void InitLUTController();
    // Gradings that have no atom are switched off.
    void UpdateColorEffects(const std::vector<LUTAtom>& atoms);
    void AddColorEffect();

    FIELDS(LUTController, main_camera)
};

// Blends from the colour table of one place into that of the next. A table that comes meanwhile waits for the
// end of the blend.
class LUTMorpher : public engine::Component {
public:
    static constexpr float DEFAULT_SPEED = 0.2f;

    Ref<engine::ColorGrading> lut;
    float speed = DEFAULT_SPEED;  // blends in a second

    // No table leaves the colours as they are.
    void SetMainLUT(Shared<engine::Texture> table, float morph_speed);
    // One that holds over that of the place, until none is given.
    void SetOverrideLUT(Shared<engine::Texture> table, float morph_speed);
    // Begins to blend to the table, or lets it wait in the place of the one that waited before.
    void TryStartMorph(Shared<engine::Texture> table);
    // Towards the grading's blend table with 1, towards its main table with -1.
    void StartMorph(Shared<engine::Texture> table, int dir);

    void Update() override;

private:
    int _cur_morph_dir = 0;
    Shared<engine::Texture> _lut_tx;
    bool _lut_override = false;
    Shared<engine::Texture> _next_lut_tx;
    bool _next_lut = false;

    FIELDS(LUTMorpher, lut, speed)
};
