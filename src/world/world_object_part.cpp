/*
 * Gives the visible part of a world object its behaviour: showing pieces by bit masks, finding
 * curves and visibility sectors, and fading pictures that cover the player. Components beside a
 * part reach the world object through wgo(), which keeps the owner that the part's parent() found
 * further up the tree. Colliders are set up some frames after enabling, by a routine that ends in
 * LateEnable. In fading, SetAlpha only records a target, and Update then moves the shown opacity
 * towards it frame by frame.
 */
#include "world/world_object_part.h"

#include <algorithm>
#include <cmath>

#include "characters/base_character_component.h"
#include "characters/movement_curve.h"
#include "characters/visibility_sector.h"
#include "engine/core/time.h"
#include "engine/render/sprite_renderer.h"
#include "environment/light_sprites.h"
#include "foundation/extention_tools.h"
#include "game/main_game.h"
#include "gui/pixel_perfect.h"
#include "world/components_manager.h"
#include "world/optimized_collider.h"
#include "world/world_game_object.h"

namespace {

// Alphas closer than SAME_ALPHA count as equal, which ends a fade and makes a repeated request do
// nothing.
constexpr float SAME_ALPHA = 0.01f, FADED = 0.3f;
constexpr glm::vec2 FROM_FEET_TO_BELT(0, 66);

// Calls show(entry, whether its bit is set). The highest bit of a mask shows nothing.
void ApplyMask(const auto& entries, bool can_be_none, int& mask, auto show) {
    // The mask is a reference, so this correction reaches the caller's own value. A list with a
    // single entry is left at 0 and its one piece stays hidden.
    if (!can_be_none && mask == 0 && entries.size() > 1) mask = 1;
    // A mask of 5 shows entries 0 and 2 and hides the others. Bits repeat after 32 entries, so
    // entry 32 follows bit 0 again.
    for (std::size_t i = 0; i < entries.size(); ++i)
        show(entries[i], (mask & static_cast<int>(1u << i % 32)) > 0);
}

}  // namespace

TYPE(WorldObjectPart::Pieces);
TYPE(WorldObjectPart, engine::Component);
TYPE(WorldObjectPartComponent, engine::Component);
TYPE(CanGoTransparent, engine::Component);

Ref<WorldGameObject> WorldObjectPart::parent() const {
    // A failed search is not remembered: a part that is attached later finds its object on the
    // next call.
    if (!_parent) _parent = object().GetComponentInParent<WorldGameObject>(engine::Among::All);
    return _parent;
}

void WorldObjectPart::ApplyVariations(int& variation, int& variation_2) const {
    ApplyMask(variations, variation_can_be_none, variation, ExtentionTools::SetActive<engine::SceneObject>);
    ApplyMask(variations_2, variation_2_can_be_none, variation_2, [](const Pieces& pieces, bool shown) {
        for (const Ref<engine::SceneObject>& piece : pieces.list) ExtentionTools::SetActive(piece, shown);
    });
}

const std::vector<Ref<VisibilitySector>>& WorldObjectPart::visibility_sectors() {
    // An empty list counts as not gathered, so a part without sectors searches its children on
    // each call.
    return _visibility_sectors.empty() ? CacheSectors() : _visibility_sectors;
}

const std::vector<Ref<VisibilitySector>>& WorldObjectPart::CacheSectors() {
    _visibility_sectors.clear();
    for (VisibilitySector* sector :
         object().GetComponentsInChildren<VisibilitySector>(engine::Among::Shown)) {
        _visibility_sectors.emplace_back(sector);
        // Without a world object the sector is still listed, but it gets no character.
        if (parent()) sector->Init(&parent()->components().character());
    }
    return _visibility_sectors;
}

const engine::Curve* WorldObjectPart::GetCurve(CharAnimState anim_state) const {
    using enum CharAnimState;
    // A state outside these four becomes an empty name, which matches no entry below and so gives
    // nullptr.
    return GetCurve(anim_state == Walking  ? "movement"
                    : anim_state == Idle   ? "idle"
                    : anim_state == Attack ? "attack"
                    : anim_state == Jump   ? "jump"
                                           : "");
}

const engine::Curve* WorldObjectPart::GetCurve(std::string_view curve_name) const {
    const std::pair<std::string_view, const MovementCurve*> curves[] = {{"idle", _curve_idle.get()},
                                                                        {"movement", _curve_movement.get()},
                                                                        {"attack", _curve_attack.get()},
                                                                        {"jump", _curve_jump.get()}};
    for (const auto& [name, asset] : curves) {
        // The pointer leads into the asset, so it is good only as long as the asset lives.
        if (name == curve_name && asset) return &asset->curve;
    }
    return nullptr;
}

void WorldObjectPart::OnEnable() { StartRoutine(EnableLate()); }

engine::Routine WorldObjectPart::EnableLate() {
    // Three frame ends pass before LateEnable, which is virtual, so a derived part can do its own
    // late work at the same moment.
    for (int frames = 0; frames < 3; ++frames) co_await engine::FrameEnd();
    LateEnable();
}

void WorldObjectPart::LateEnable() { OptimizedCollider2D::InitAll(object()); }

// ---- What sits on a part ----

void WorldObjectPartComponent::StartComponent() {
    // The old link must go first, or wgo() would return it without looking. The call is made for
    // its check: a component without a world object throws here, at its start.
    ForceRecache();
    wgo();
}

const Ref<WorldGameObject>& WorldObjectPartComponent::wgo() const {
    if (_obj) return _obj;
    if (const auto* own = object().GetComponent<WorldObjectPart>()) _obj = own->parent();
    if (_obj) return _obj;
    // True means that no world object is above at all; false means that there is one, but no
    // WorldObjectPart beside this component to lead to it.
    LogInfo("Part has no WGO, is null = ",
            !object().GetComponentInParent<WorldGameObject>(engine::Among::All));
    throw engine::Missing(typeid(WorldGameObject).name());
}

WorldObjectPart& WorldObjectPartComponent::part() const {
    return *Ref<WorldObjectPart>(object().GetComponent<WorldObjectPart>());
}
ComponentsManager& WorldObjectPartComponent::components() const { return wgo()->components(); }
CustomNetworkAnimatorSync& WorldObjectPartComponent::animator() const { return components().animator(); }
BaseCharacterComponent& WorldObjectPartComponent::character() const { return components().character(); }

// A player 40 to the side and 20 further in z gives 0.3. The limits themselves are outside: a z
// difference of 0 or 50 gives 1.
float CanGoTransparent::AlphaAt(glm::vec3 place) {
    const glm::vec3 to_player = MainGame::me->player_pos - place;
    const bool hides_him = std::abs(to_player.x) < MIN_X_TRANSPARENT_DIST && to_player.z > 0 &&
                           to_player.z < MIN_Z_TRANSPARENT_DIST;
    return hides_him ? FADED : 1;
}

void CanGoTransparent::SetAlpha(float a) {
    // Compared with the target and not with the alpha shown now, so asking again during a fade
    // changes nothing, while a new target takes over from wherever the fade has come.
    if (std::abs(a - _target_a) < SAME_ALPHA) return;
    _target_a = a;
    _animating = true;
}

void CanGoTransparent::SetSpritesAlpha(float a) {
    for (auto* picture : object().GetComponentsInChildren<engine::SpriteRenderer>(engine::Among::All)) {
        // A picture with a DynamicSprite takes its alpha through that component's opacity, the
        // others directly in their colour.
        auto* light = picture->object().GetComponent<DynamicSprite>();
        (light ? light->opacity : picture->color.a) = a;
    }
}

bool CanGoTransparent::IsBeforePlayer() {
    const glm::vec3 player = MainGame::me->player_pos;
    if (player.z <= object().position().z) return false;
    // Bounds are gathered the first time the player is further in z, and then kept, so pictures
    // that move later are not noticed. Only those on the default sorting layer count.
    if (_pictures->empty()) {
        for (const auto* picture : object().GetComponentsInChildren<engine::SpriteRenderer>()) {
            const bool stands = picture->sorting_layer == engine::SortingLayer();
            if (stands) _pictures->push_back(picture->bounds());
        }
    }
    const glm::vec2 belt = glm::vec2(player) + FROM_FEET_TO_BELT;
    return std::ranges::any_of(*_pictures, [&](const engine::Rect& area) { return area.Contains(belt); });
}

void CanGoTransparent::Update() {
    if (is_scenery && MainGame::game_started) SetAlpha(IsBeforePlayer() ? FADED : 1);
    if (!_animating) return;
    const float share = engine::Time::delta() * ALPHA_CHANGE_SPEED;
    // With a delta of 0.02 the share is 0.2, so a fade from 1 to 0.3 goes through 0.86 and 0.748.
    // A share of 1 or more, or a rest below SAME_ALPHA, lands exactly on the target, so a slow
    // frame can't overshoot.
    _animating = std::abs(_target_a - _a) >= SAME_ALPHA && share < 1;
    _a = _animating ? _a + (_target_a - _a) * share : _target_a;
    SetSpritesAlpha(_a);
}

GraphicsObjectOptimizer::GraphicsObjectOptimizer(Ref<engine::SceneObject> obj) {
    for (PixelPerfect* marker : obj->GetComponentsInChildren<PixelPerfect>(engine::Among::All)) {
        // Only the marker component is switched off, its object stays as it was. Markers on hidden
        // objects are reached too.
        if (marker->only_in_editor) marker->SetEnabled(false);
    }
}
