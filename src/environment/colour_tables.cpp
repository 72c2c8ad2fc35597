/*
 * Shows colour tables through gradings, in two ways. LUTController pairs the weather's atoms with
 * a pool of gradings that grows on demand and isn't shrunk. LUTMorpher swings a single grading
 * between its two table slots: the main table shows at blend 0 and the blend table at 1, so a new
 * table goes into the slot that shows less, and Update moves the blend towards it.
 */
#include "environment/colour_tables.h"

#include <algorithm>

#include "engine/core/time.h"
#include "engine/scene/scene_object.h"

TYPE(LUTController, engine::Component);
TYPE(LUTMorpher, engine::Component);

namespace {

std::string NameOf(const Shared<engine::Texture>& table) { return table ? table->name : "null"; }

}  // namespace

void LUTController::InitLUTController() {
    if (!main_camera) main_camera = &object();
    while (std::ssize(color_effects) < COLOR_EFFECTS_ON_INIT) AddColorEffect();
}

void LUTController::AddColorEffect() {
    if (!main_camera) return LogError("main_camera is null!");
    auto& effect = main_camera->AddComponent<engine::ColorGrading>();
    effect.SetEnabled(false);
    color_effects.emplace_back(&effect);
}

void LUTController::UpdateColorEffects(const std::vector<LUTAtom>& atoms) {
    if (color_effects.empty()) InitLUTController();
    // Atoms and gradings are paired by index: six atoms add two gradings to the first four, and
    // two atoms after that leave the last four switched off.
    for (std::size_t i = color_effects.size(); i < atoms.size(); ++i) AddColorEffect();
    for (std::size_t i = 0; i < color_effects.size(); ++i) {
        engine::ColorGrading& effect = *color_effects[i];
        effect.SetEnabled(i < atoms.size());
        if (!effect.enabled()) continue;
        effect.blend_table = atoms[i].lut_texture;
        effect.blend = atoms[i].value;
    }
}

void LUTMorpher::SetMainLUT(Shared<engine::Texture> table, float morph_speed) {
    LogInfo("SetMainLUT, texture = ", NameOf(table), ", morph_speed = ", morph_speed);
    _lut_tx = table;
    speed = morph_speed;
    // While an override holds, the table is just remembered; SetOverrideLUT comes back to it when
    // given none.
    if (!_lut_override) TryStartMorph(table);
}

void LUTMorpher::SetOverrideLUT(Shared<engine::Texture> table, float morph_speed) {
    LogInfo("SetOverrideLUT, texture = ", NameOf(table), ", morph_speed = ", morph_speed);
    _lut_override = static_cast<bool>(table);
    speed = morph_speed;
    TryStartMorph(table ? table : _lut_tx);
}

void LUTMorpher::TryStartMorph(Shared<engine::Texture> table) {
    // The new table goes where it doesn't show yet.
    if (!_cur_morph_dir) return StartMorph(table, lut->blend > 0.5f ? -1 : 1);
    _next_lut_tx = table;
    // A flag of its own, because an empty table is a request too.
    _next_lut = true;
}

void LUTMorpher::StartMorph(Shared<engine::Texture> table, int dir) {
    LogInfo("StartMorph ", NameOf(table), ", dir = ", dir);
    if (_cur_morph_dir) return LogError("LUTMorpher: Can't start morph when previous is not over");
    _cur_morph_dir = dir;
    (dir < 1 ? lut->table : lut->blend_table) = table;
}

void LUTMorpher::Update() {
    if (!_cur_morph_dir) return;
    const float blend = lut->blend + speed * engine::Time::delta() * static_cast<float>(_cur_morph_dir);
    lut->blend = std::clamp(blend, 0.0f, 1.0f);
    // A blend ends by stepping past 0 or 1: 0.95 plus 0.1 is cut from 1.05 to 1, the two differ,
    // and the morph is over. Landing exactly on the end takes one more step.
    if (lut->blend == blend) return;
    // Cleared first, since StartMorph refuses while a direction is set.
    _cur_morph_dir = 0;
    if (std::exchange(_next_lut, false)) StartMorph(std::exchange(_next_lut_tx, nullptr), blend > 1 ? -1 : 1);
}
