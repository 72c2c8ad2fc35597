/*
 * Lets walkers leave footprints that fade. SteppedOnANewSurface notes which dirt sticks to the
 * feet, LeaveTrail thins it out and picks a sprite by direction and foot, and TrailObject::Spawn
 * puts the print into the world, where it gets the amount of dirt as its alpha. From then on the
 * print fades by itself in Update and leaves the shared list all_trails just before it is
 * destroyed. CustomUpdate supplies the direction and plays the step sounds.
 */
#include "environment/trails.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "characters/base_character_component.h"
#include "engine/audio/audio.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/resources/resources.h"
#include "environment/environment_engine.h"
#include "environment/leave_trail_component.h"
#include "foundation/extention_tools.h"
#include "game/main_game.h"
#include "world/world_game_object.h"

TYPE(TrailTypeDefinition);
TYPE(TrailDefinition, engine::Asset);
TYPE(TrailObject, engine::Component);

namespace {

engine::PerRun<std::vector<Ref<TrailObject>>> all_trails;

}  // namespace

Shared<engine::Sprite> TrailTypeDefinition::GetByDirection(glm::vec2 dir, bool is_left_foot,
                                                           bool& flip) const {
    // Round the compass, from the left over the bottom; the right foot takes those of the opposite way.
    const Sprites* const of_left_foot[] = {&hor_t, &diag_lt, &vert_l, &diag_rb,
                                           &hor_b, &diag_rb, &vert_r, &diag_lt};
    // atan2 gives -180 to 180 degrees, so the sector runs from 0 to 8, and the modulo joins both
    // ends. For dir (1, 1) it is 45 / 45 + 4 = 5: diag_rb for the left foot, and place 9 % 8 = 1,
    // diag_lt, for the right. Sectors 3 and 7 are mirrored, for both feet.
    const int sector = RoundToInt(glm::degrees(std::atan2(dir.y, dir.x)) / 45) + 4;
    flip = sector % 4 == 3;
    const Sprites& sprites = *of_left_foot[(sector + (is_left_foot ? 0 : 4)) % 8];
    return sprites.empty() ? nullptr : engine::RandomOf(sprites);
}

const TrailTypeDefinition* TrailDefinition::GetByType(GroudType type) const {
    const auto found = std::ranges::find(trails, type, &TrailTypeDefinition::type);
    return found == trails.end() ? nullptr : &*found;
}

Ref<TrailObject> TrailObject::Spawn(glm::vec2 pos, const Shared<engine::Sprite>& spr, bool flip,
                                    bool is_outside) {
    const Ref<TrailObject> prefab = engine::Resources::LoadComponent<TrailObject>("Trails/trail prefab");
    if (!spr || !prefab) {
        LogError(spr ? "Couldn't load trails prefab" : "Trial spr is null");
        return nullptr;
    }
    if (!trails_root) trails_root = &engine::SceneObject::Create("Trails", MainGame::me->world_root.get());
    const Ref<TrailObject> print = ExtentionTools::Copy(prefab, trails_root);
    print->object().SetPosition({pos, 0});
    print->Init(spr, flip, is_outside);
    if (auto* ground = print->object().GetComponentInChildren<GroundObject>()) ground->set_can_move(false);
    return print;
}

// Comes before SetColor, which needs the renderer fetched here.
void TrailObject::Init(const Shared<engine::Sprite>& spr, bool flip, bool is_outside) {
    _spr = &object().GetOrAddComponent<engine::SpriteRenderer>();
    _spr->sprite = spr;
    _spr->flip_x = flip;
    _is_outside = is_outside;
    _last_time = engine::Time::now();
    _degrading = true;
}

void TrailObject::SetColor(const engine::Color& c, float alpha) {
    _spr->color = c.WithAlpha(alpha);
    _alpha = alpha;
}

void TrailObject::Update() {
    constexpr float NOTICEABLE = 0.03f, GONE_BELOW = 0.05f;
    if (!_degrading) return;
    const float speed = !_is_outside                        ? DEGRADE_SPEED_INSIDE
                        : EnvironmentEngine::me->is_rainy() ? DEGRADE_SPEED_OUTSIDE_RAIN
                                                            : DEGRADE_SPEED_OUTSIDE;
    const double now = engine::Time::now();
    _alpha -= speed * static_cast<float>(now - std::exchange(_last_time, now)) / 100;
    // The picture follows in steps of more than 0.03, and the end is judged by the picture.
    // Indoors a print with alpha 1 loses 0.025 a second and is gone after about 38 seconds.
    if (std::abs(_alpha - _spr->color.a) > NOTICEABLE) _spr->color.a = _alpha;
    if (_spr->color.a >= GONE_BELOW) return;
    _degrading = false;
    LeaveTrailComponent::OnTrailObjectDestroyed(*this);
    engine::Destroy(&object());
}

LeaveTrailComponent::LeaveTrailComponent(Ref<BaseCharacterComponent> ch, const std::string& preset_id)
    : _ch(ch), _trail_definition(engine::Resources::Load<TrailDefinition>("Trails/" + preset_id)) {
    if (_trail_definition) return;
    LogError("Trail preset not found: ", preset_id);
    // An empty definition has no entry for any ground, so this walker leaves no prints and makes
    // no step sounds, and the other methods need no check for null.
    _trail_definition = Shared<TrailDefinition>::Make();
}

void LeaveTrailComponent::CustomUpdate() {
    const glm::vec2 pos = _ch->wgo()->pos();
    _dir = _prev_pos - pos;
    const glm::vec2 walked = pos - _prev_pos_sound;
    // A squared length is compared here, so SOUND_TRAIL_DISTANCE acts as a square: twice the way
    // needs four times the value.
    if (glm::dot(walked, walked) <= SOUND_TRAIL_DISTANCE) return;
    _prev_pos_sound = pos;
    const TrailTypeDefinition* steps = _trail_definition->GetByType(_ground_under);
    if (steps && steps->sound != TrailTypeDefinition::SILENT) engine::Audio::Play(steps->sound);
}

bool LeaveTrailComponent::SteppedOnANewSurface(GroudType ground_type) {
    const bool wipes = ground_type == GroudType::Rug;
    // The prints to come show the surface just left, while the new one waits in _dirty_type for
    // the next change. A rug sets the amount to 0, which makes the next LeaveTrail start afresh
    // with the ground under the feet.
    _trail_type = std::exchange(_dirty_type, ground_type);
    _dirty_amount = wipes ? 0 : 1;
    return wipes;
}

void LeaveTrailComponent::LeaveTrail() {
    constexpr float CLEAN_BELOW = 0.1f;
    const TrailTypeDefinition* steps = _trail_definition->GetByType(_trail_type);
    if (_trail_type != _ground_under) {
        _dirty_amount *= steps && steps->custom_trail_decrease ? steps->trail_decrease
                                                               : TrailTypeDefinition::USUAL_DECREASE;
    }
    // With the usual decrease of 0.9 the dirt lasts for 21 calls on other ground (0.109); the 22nd
    // gives 0.098, and the feet take on the ground under them, without a print this time.
    if (_dirty_amount < CLEAN_BELOW) {
        _dirty_amount = 1;
        _trail_type = _ground_under;
        return;
    }
    if (_trail_type == GroudType::None) return;
    if (!steps) {
        _dirty_amount = 0;
        return;
    }
    bool flip = false;
    const auto sprite = steps->GetByDirection(_dir, _is_left_foot, flip);
    const bool is_outside = _ch->cur_environment == BaseCharacterComponent::Environment::Outside;
    const Ref<TrailObject> print = sprite ? TrailObject::Spawn(_prev_pos, sprite, flip, is_outside) : nullptr;
    if (!print) return;
    all_trails->push_back(print);
    _is_left_foot = !_is_left_foot;
    print->SetColor(steps->color, _dirty_amount);
}

std::string LeaveTrailComponent::GetDescriptionString() const {
    return engine::Join("Trail type: ", _trail_type, "\nAmount: ", _dirty_amount, "\nCur dirt: ", _dirty_type,
                        "\nUnder: ", _ground_under);
}

void LeaveTrailComponent::RemoveAllTrailsFromTheScene() {
    // The list is emptied first, so a print that takes itself out of all_trails cannot disturb
    // this loop.
    for (const auto& print : std::exchange(*all_trails, {})) ExtentionTools::DestroyGO(print);
}

void LeaveTrailComponent::OnTrailObjectDestroyed(const TrailObject& o) { std::erase(*all_trails, &o); }
