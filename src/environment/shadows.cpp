/*
 * Turns, fades and creates the shadows of things. ObjectShadow works alone and sets its material
 * and alpha from the clock. An ObjectDynamicShadow queues its creation with
 * ObjectDynamicShadowsManager; being seen forces the queued action, which takes children from
 * ShadowsPool and hides the designer's picture. From then on its Update passes the thing's
 * position to the children, and they derive angle and alpha from the sun or a light. The queue,
 * the list of enabled shadows and the pool are shared by all shadows, so a shadow must leave the
 * first two when it goes.
 */
#include "environment/shadows.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "engine/core/time.h"
#include "engine/scene/scene.h"
#include "environment/dynamic_lights.h"
#include "environment/time_of_day.h"
#include "game/main_game.h"
#include "game/vorn_consts.h"

using engine::SceneObject;
using engine::SpriteRenderer;

TYPE(ObjectShadow, engine::Component);
TYPE(ObjectDynamicShadowChild, engine::Component);
TYPE(ObjectDynamicShadow, ObjectDynamicShadowChild);
TYPE(ShadowsPool, engine::Component);
TYPE(DynamicShadows, engine::Component);

namespace {

// The first does the work, the second lets the owner forget its number afterwards.
struct Creation {
    Callback<> action, on_done;
};
engine::PerRun<std::map<std::int64_t, Creation>> creations;
// Raised before use, so the first number is 1 and 0 can stand for nothing queued.
engine::PerRun<std::int64_t> last_creation;
engine::PerRun<OrderedList<ObjectDynamicShadow>> enabled_shadows;
// In which frame each material of leaning shadows was last set.
engine::PerRun<std::map<const engine::Material*, std::int64_t>> leaned;

}  // namespace

void ObjectShadow::Update() {
    SpriteRenderer* picture = object().GetComponent<SpriteRenderer>();
    if (!picture || !picture->material || !TimeOfDay::me) return;
    const TimeOfDay& clock = *TimeOfDay::me;
    // The first shadow of a material in a frame sets it and the others skip that; a time_of_day of
    // 0.6 gives a skew of 0.75 and a rotation of 0.2. The alpha below belongs to the picture and
    // is set for each one.
    if (std::exchange((*leaned)[picture->material.get()], engine::Time::frame()) != engine::Time::frame()) {
        picture->material->SetFloat("_HSkew", clock.time_of_day * 1.25f);
        picture->material->SetFloat("_Rotation", clock.time_of_day / 3);
    }
    picture->color.a = clock.shadow_alpha.Evaluate(clock.GetTimeK());
}

SpriteRenderer& ObjectDynamicShadowChild::renderer() const {
    return *Ref<SpriteRenderer>(object().GetComponent<SpriteRenderer>());
}

void ObjectDynamicShadowChild::SetShadowSprite(const Shared<engine::Sprite>& spr) { renderer().sprite = spr; }

// Number 0 is the sun and number 3 is the light at index 2. The sun's distance of 0.1 has no
// effect, because an alpha is passed that replaces the one worked out from distance.
void ObjectDynamicShadowChild::SetShadowByNumber(const ObjectDynamicShadow& owner, int n, glm::vec2 pos) {
    if (n != 0) return SetShadow(owner.GetLight(n - 1), pos);
    SetShadowAngle(TimeOfDay::me->GetTimeK() * VornConsts::PI2, 0.1f,
                   (1 - TimeOfDay::shadow_alpha_k) * TimeOfDay::global_shadows_alpha);
}

void ObjectDynamicShadowChild::SetShadow(std::optional<glm::vec2> light_pos, glm::vec2 pos) {
    if (!light_pos) {
        renderer().color = {0, 0, 0, 0};
        return;
    }
    const glm::vec2 way = *light_pos - pos;
    // The direction runs from the thing to the light, and the constant then turns the shadow off
    // that line.
    SetShadowAngle(std::atan2(way.y, way.x) + VornConsts::PI_DIV_2, glm::length(way), std::nullopt);
}

void ObjectDynamicShadowChild::SetShadowAngle(float angle, float distance,
                                              std::optional<float> override_alpha) {
    constexpr float FULL_WITHIN = 150, PALEST = 0.04f;
    if (shadow_n == -1) return LogError("Couldn't set shadow for n = -1");
    // Full strength up to 150, half at 300, and never below 0.04, which is reached at 3750. An
    // alpha passed in skips this and shadow_alpha_k, but is still scaled by the shadow's own
    // shadow_alpha.
    const float by_distance = std::clamp(FULL_WITHIN / distance, PALEST, 1.0f) * TimeOfDay::shadow_alpha_k;
    renderer().color.a = override_alpha.value_or(by_distance) * shadow_alpha;
    object().SetAngle(glm::degrees(angle));
}

OrderedList<ObjectDynamicShadow>& ObjectDynamicShadow::all() { return enabled_shadows; }

void ObjectDynamicShadow::OnEnable() {
    all().Add(this);
    EnsureObjectHasShadows();
}

void ObjectDynamicShadow::OnDisable() { all().Remove(this); }

// The queued callbacks point at this shadow, so they must not outlast it. Dropping number 0 does
// nothing.
void ObjectDynamicShadow::OnDestroy() { ObjectDynamicShadowsManager::Drop(*_queued_shadows_action); }

// Later calls end at once unless forced. Even a forced one does nothing after creation, as
// shadow_n is -1 by then.
void ObjectDynamicShadow::EnsureObjectHasShadows(bool force_immediate) {
    if (std::exchange(*_shadows_initialized, true) && !force_immediate) return;
    if (shadow_n == 0) InstantiateAdditionalShadows(0, force_immediate);
}

void ObjectDynamicShadow::InstantiateAdditionalShadows(int total_n, bool force_immediate) {
    // A forced call goes past the queue; the creation itself then drops whatever was still
    // waiting.
    if (force_immediate) return ReallyInstantiateAdditionalShadows(total_n);
    if (_shadows_created || *_queued_shadows_action) return;
    *_queued_shadows_action = ObjectDynamicShadowsManager::QueueShadowCreation(
        {this, [total_n](ObjectDynamicShadow& self) { self.ReallyInstantiateAdditionalShadows(total_n); }},
        {this, [](ObjectDynamicShadow& self) { *self._queued_shadows_action = 0; }});
}

// Three cases: already made, waiting in the queue, or never queued. In the last one only a shadow
// of the sun is made here.
void ObjectDynamicShadow::OnBecameVisible() {
    if (_shadows_created) return;
    if (*_queued_shadows_action)
        return ObjectDynamicShadowsManager::ForceShadowAction(*_queued_shadows_action);
    if (shadow_n == 0) ReallyInstantiateAdditionalShadows(0);
}

void ObjectDynamicShadow::ReallyInstantiateAdditionalShadows(int total_n) {
    if (std::exchange(_shadows_created, true)) return;
    *_shadows_initialized = true;
    // Without this, a creation made directly would leave its queued twin behind. When the queue
    // itself runs this, the entry is already out and nothing is found.
    ObjectDynamicShadowsManager::Drop(*_queued_shadows_action);
    for (auto* former : object().GetComponentsInChildren<ObjectDynamicShadowChild>(engine::Among::All)) {
        // Passes over this shadow and any other full one below it; only plain children are cleared
        // away.
        if (former->As<ObjectDynamicShadow>()) continue;
        // Detached first, so the former child has left this object whenever the destruction takes
        // effect.
        former->object().SetParent(nullptr);
        engine::Destroy(&former->object());
    }
    SpriteRenderer& pattern = renderer();
    for (int i = 0; i < total_n; ++i) {
        ObjectDynamicShadowChild& child = *_child_shadows.emplace_back(ShadowsPool::GetShadow());
        // The first child follows the sun and the rest follow lights: a total of 3 gives numbers
        // 0, 1 and 2. With a total of 0 the loop makes none, yet the pattern is hidden all the
        // same.
        child.shadow_n = i;
        child.shadow_alpha = shadow_alpha;
        child.object().SetName(engine::Join("[dynamic shadow] #", i));
        child.object().SetParent(&object());
        SpriteRenderer& picture = *child.object().GetComponent<SpriteRenderer>();
        picture.sprite = pattern.sprite;
        picture.material = pattern.material;
        picture.sorting_layer = pattern.sorting_layer;
        // Transparent until the first Update works out an alpha.
        picture.color = {1, 1, 1, 0};
    }
    pattern.SetEnabled(false);
    object().SetLayer(LIGHT_COLLIDER_LAYER);
    shadow_n = -1;
}

void ObjectDynamicShadow::SetShadowSprite(const Shared<engine::Sprite>& spr) {
    ObjectDynamicShadowChild::SetShadowSprite(spr);
    for (const auto& child : _child_shadows) child->SetShadowSprite(spr);
}

// Takes lights in the order of the list, not by distance, and stops at 20. Reach is measured on x
// and y from point_pos, which Update sets, and exactly 1000 still counts.
void ObjectDynamicShadow::CheckLightsRange(const std::vector<Ref<DynamicLight>>& lights) {
    constexpr float REACH = 1000;
    _lights.clear();
    for (const auto& light : lights) {
        if (std::ssize(_lights) == LIGHTS_ARRAY_SIZE) break;
        if (!light || !light->active_in_hierarchy) continue;
        if (glm::length(glm::vec2(light->pos - point_pos)) > REACH) continue;
        if (!light->DoesLightBelongsToTheSameObjectAsShadow(*this)) _lights.push_back(light);
    }
}

// A number outside the list gives none, which SetShadow shows as no shadow.
std::optional<glm::vec2> ObjectDynamicShadow::GetLight(int n) const {
    return n >= 0 && n < std::ssize(_lposes) ? _lposes[n] : std::nullopt;
}

void ObjectDynamicShadow::Update() {
    if (!visible) return;
    point_pos = (light_point ? *light_point : object()).position();
    for (const auto& child : _child_shadows) child->SetShadowByNumber(*this, child->shadow_n, point_pos);
}

void ObjectDynamicShadow::LateUpdate() {
    if (std::exchange(is_mirrored, object().scale().x < 0) != is_mirrored) Update();
}

std::int64_t ObjectDynamicShadowsManager::QueueShadowCreation(Callback<> action, Callback<> on_done) {
    creations->emplace(++*last_creation, Creation{std::move(action), std::move(on_done)});
    return last_creation;
}

void ObjectDynamicShadowsManager::ForceShadowAction(std::int64_t action) {
    // Taken out before it runs, because the action drops its own number and would otherwise
    // destroy the callback while it is running.
    const auto creation = creations->extract(action);
    if (!creation) return LogWarning("Trying to force absent action");
    creation.mapped().action();
    creation.mapped().on_done();
}

void ObjectDynamicShadowsManager::Drop(std::int64_t action) { creations->erase(action); }

void ObjectDynamicShadowsManager::TerminateQueue() { creations->clear(); }

// Does its work once. The pool's object survives scene loads, and the spare shadows below it do
// too.
void ShadowsPool::Init() {
    if (_me) return;
    _me = &SceneObject::Create("* Shadows Pool").AddComponent<ShadowsPool>();
    engine::Scenes::KeepAcrossLoads(_me->object());
}

void ShadowsPool::CreateObjects(int n) {
    Init();
    for (int i = 0; i < n; ++i) {
        SceneObject& shadow = SceneObject::Create("shadow", &_me->object());
        shadow.SetActive(false);
        shadow.AddComponent<SpriteRenderer>();
        _me->_objs.emplace_back(&shadow.AddComponent<ObjectDynamicShadowChild>());
    }
}

// An empty pool makes one on the spot, so callers needn't wait for the refill. The shadow leaves
// the list for good and is still parented to the pool until the caller moves it.
Ref<ObjectDynamicShadowChild> ShadowsPool::GetShadow() {
    if (!_me || _me->_objs.empty()) CreateObjects(1);
    const auto shadow = _me->_objs.back();
    _me->_objs.pop_back();
    shadow->object().SetActive(true);
    return shadow;
}

void ShadowsPool::Update() {
    // The size is checked before two are added, so a pool of 99 grows to 101 and then rests.
    if (MainGame::game_started && _objs.size() < POOL_SIZE) CreateObjects(2);
}

// Reorders the caller's own list, and lights at equal distance keep their order. Without a started
// DynamicShadows, or with n outside the list, it gives none and leaves the order alone.
Ref<SceneObject> DynamicShadows::GetNearestLight(glm::vec2 pos, int n,
                                                 std::vector<Ref<SceneObject>>& lights_list) {
    if (!me || n < 0 || n >= std::ssize(lights_list)) return nullptr;
    std::ranges::stable_sort(
        lights_list, {}, [&](const auto& light) { return glm::distance(glm::vec2(light->position()), pos); });
    return lights_list[n];
}
