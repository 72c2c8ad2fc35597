/*
 * Carries tech points from the world to the player in three stages. A TechPointsSpawner throws out
 * orbs one by one; a TechPointDrop is drawn to the player and collected; a TechPointsDrop then
 * flies across the GUI, and the point is added when it arrives. Each stage has its own list of
 * live objects, from which the clean-up methods destroy what is left.
 */
#include "crafting/tech_points.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "characters/player_component.h"
#include "crafting/tech_definition.h"
#include "data/item.h"
#include "engine/animation/animator.h"
#include "engine/core/time.h"
#include "engine/gui/text/label.h"
#include "engine/physics/body.h"
#include "engine/physics/collider.h"
#include "engine/render/camera.h"
#include "environment/sound/sounds.h"
#include "foundation/extention_tools.h"
#include "foundation/prefabs.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "game/vorn_consts.h"
#include "gui/gui_elements.h"
#include "gui/hud/hud.h"
#include "platform/achievements_system.h"
#include "world/look/round_and_sort_component.h"
#include "world/world_game_object.h"

using engine::Color;
using engine::Tween;

namespace {

engine::PerRun<std::vector<Ref<TechPointDrop>>> orbs;
engine::PerRun<std::vector<Ref<TechPointsSpawner>>> spawners;
engine::PerRun<std::vector<Ref<TechPointsDrop>>> flyers;

template <class T>
void DestroyAllOf(std::vector<Ref<T>>& list) {
    // The list is emptied before anything is destroyed, so entries that take themselves off it
    // cannot disturb this loop.
    for (const Ref<T>& entry : std::exchange(list, {})) {
        ExtentionTools::Deactivate(entry);
        if (entry) ExtentionTools::DestroyGO(entry);
    }
}

Ref<HUDTechPointsBar> PointsBar() {
    return GUIElements::me->hud ? GUIElements::me->hud->tech_points_bar : nullptr;
}

// The player lights up in the colour of the point.
void Flash(const std::string& letter) {
    const Ref<PlayerComponent> player = MainGame::me->player_component();
    if (!player) return;
    const auto tint = [&](const Color& color, float seconds) {
        return Tween::Value<Color>(
            {player, [](PlayerComponent& self) { return self.player_additional_color; }},
            {player, [](PlayerComponent& self, Color now) { self.player_additional_color = now; }}, color,
            seconds);
    };
    // Each channel is 1 for its own letter, so "g" gives pure green. Another letter, such as "v",
    // leaves all three at 0.
    const auto part = [&](const char* channel) { return letter == channel ? 1.0f : 0.0f; };
    // The tint rises in 0.03 seconds and goes back to black, meaning no added colour, in 0.05.
    const Tween up = tint({part("r"), part("g"), part("b"), 1}, 0.03f);
    up.Then(tint({0, 0, 0, 1}, 0.05f));
}

}  // namespace

// ---- The orb ----

Ref<TechPointDrop> TechPointDrop::Spawn(const Ref<TechPointDrop>& prefab, TechPointType type) {
    // The type serves as the index of the letter and as the animator's colour number. A value
    // outside the four letters makes at() throw.
    const std::string_view letter = TechDefinition::TECH_POINTS.at(static_cast<std::size_t>(type));
    const Ref<TechPointDrop> orb = ExtentionTools::Copy(prefab, MainGame::me->world_root);
    if (!orb) return nullptr;
    orb->Init(std::string(letter));
    orb->animator->SetInteger("color", static_cast<int>(type));
    orbs->push_back(orb);
    return orb;
}

const std::vector<Ref<TechPointDrop>>& TechPointDrop::all() {
    RemoveGone(*orbs);
    return *orbs;
}

void TechPointDrop::DestroyAll() { DestroyAllOf(*orbs); }

void TechPointDrop::Init(std::string type) {
    if (round_and_sort) round_and_sort->SetEnabled(true);
    _collider = object().GetComponent<engine::Collider>();
    _type = std::move(type);
    _cur_time = 0;
    _inited = true;
}

void TechPointDrop::Update() {
    // The clock starts with Init, and until the delay is over an orb can be neither pulled nor
    // collected.
    if (!_inited || (_cur_time += engine::Time::delta()) < VornConsts::TECHPOINT_COLLECT_DELAY) return;
    const Ref<WorldGameObject>& player = MainGame::me->player;
    if (!player) return;
    // Only x and y are kept, so a difference in depth does not add to the distance.
    const glm::vec2 way = player->object().position() - object().position();
    const float distance = glm::length(way);
    // On its way to the player nothing stops it.
    _collider->SetTrigger(distance <= VornConsts::TECH_POINTS_MAGNET_RADIUS);
    // Collecting is tested before pulling, and the pause holds back only the pull. The pull uses
    // the unscaled way to the player, so it weakens as the orb gets nearer.
    if (distance < collect_radius) {
        Collect();
    } else if (distance <= VornConsts::TECH_POINTS_MAGNET_RADIUS && !MainGame::paused()) {
        rigid_body->AddForce(way * magnet_force * 1.2f);
    }
}

// The collider goes first, so that the orb touches nothing more. The flyer starts from the
// player's position, and it is the flyer that brings the point; nothing is added to the player
// here.
void TechPointDrop::Collect() {
    _collider->SetEnabled(false);
    Flash(_type);
    TechPointsDrop::Drop(MainGame::me->player_pos, _type);
    DestroyMe();
    Sounds::PlaySound("tech_pickup");
}

void TechPointDrop::DestroyMe() {
    // Clearing the flag stops Update from moving or collecting an orb that is already on its way
    // out.
    _inited = false;
    std::erase(*orbs, this);
    ExtentionTools::DestroyGO(this);
}

void TechPointDropOnAnimDisappeared::OnStateExit(engine::Animator& animator,
                                                 const engine::AnimatorStateInfo&) {
    // An orb whose vanishing animation ends goes without Collect, so it gives no point.
    if (auto* orb = animator.object().GetComponentInParent<TechPointDrop>()) orb->DestroyMe();
}

// ---- The spawner ----

void TechPointsSpawner::Spawn(int r, int g, int b) {
    // New counts replace the old ones, so orbs still owed from an earlier call are not spawned.
    _need_spawn = {r, g, b};
    _dt = 0;
    _spawning = true;
}

void TechPointsSpawner::Update() {
    if (!_spawning || (_dt += engine::Time::delta()) <= period) return;
    // The rest of the time is carried over, which keeps the average pace steady. With a period of
    // 0.1 and 0.25 gathered, 0.15 stays for the next update, which spawns again.
    _dt -= period;
    // A random colour is tried first and the others follow in turn: starting at 2, the order is 2,
    // 0, 1. This mixes the colours, and one with nothing left is passed over.
    const int first = engine::RandomInt(0, 3);
    for (const int next : {0, 1, 2}) {
        const int type = (first + next) % 3;
        if (_need_spawn[type] < 1) continue;
        --_need_spawn[type];
        return SpawnTechPoint(static_cast<TechPointType>(type));
    }
    // Reached one period after the last orb, when all three counts are used up.
    OnDoneSpawning();
}

void TechPointsSpawner::SpawnTechPoint(TechPointType type) {
    const Ref<TechPointDrop> orb = TechPointDrop::Spawn(prefab, type);
    if (!orb) return;
    orb->object().SetPosition(object().position());
    const glm::vec2 way = MainGame::me->player_pos - object().position();
    const float strength = engine::RandomFloat(force.x, force.y);
    // The throw is aimed at the player, turned by up to delta_angle degrees to either side, with a
    // strength between force.x and force.y.
    const float angle =
        std::atan2(way.y, way.x) + glm::radians(engine::RandomFloat(-delta_angle, delta_angle));
    orb->rigid_body->AddImpulse(glm::vec2(std::cos(angle), std::sin(angle)) * strength);
}

void TechPointsSpawner::OnDoneSpawning() {
    _spawning = false;
    if (destroy_after_spawn) ExtentionTools::DestroyGO(this);
}

// ---- The flyer ----

void TechPointsDrop::Drop(glm::vec3 pos, const ItemPtr& item) {
    const std::string letter = item ? item->id : std::string();
    // A null item has an empty letter and is refused here, so count can read the item without a
    // check. "v" is refused as well, as the spawner has only three colours.
    if (letter != "r" && letter != "g" && letter != "b") return LogError("Wrong techpoint letter = ", letter);
    const auto count = [&](const char* kind) { return letter == kind ? item->value : 0; };
    // An item "g" with the value 5 becomes the counts 0, 5, 0.
    Drop(pos, count("r"), count("g"), count("b"));
}

void TechPointsDrop::Drop(glm::vec3 pos, int r, int g, int b) {
    const auto spawner = ExtentionTools::Copy(GUIElements::me->tech_points_spawner, MainGame::me->world_root);
    if (!spawner) return;
    spawner->object().SetPosition(pos);
    spawner->Spawn(r, g, b);
    // Spawners that destroy themselves when done do not leave the list, so the gone ones are
    // cleared whenever a new one joins.
    RemoveGone(*spawners);
    spawners->push_back(spawner);
}

Ref<TechPointsDrop> TechPointsDrop::Drop(glm::vec3 pos, const std::string& tech_branch_letter,
                                         Callback<> on_reached_destinaion) {
    engine::SceneObject& gui = GUIElements::me->object();
    const Ref<TechPointsDrop> flyer = ExtentionTools::Copy(Prefabs::tech_points_drop(), &gui);
    if (!flyer) return nullptr;
    flyers->push_back(flyer);
    flyer->Draw(tech_branch_letter);
    flyer->_on_reached_destination = std::move(on_reached_destinaion);
    // Whether the point is lost is settled at the start, because it decides where the flyer heads
    // and whether the player is paid on arrival.
    flyer->_flying_to_trash_can = engine::Chance(PlayerComponent::GetTechPointsLoseChance());
    // Must be set before StartFly, which adds it to the flight time: flights last between 1 and
    // 1.2 seconds, so flyers that start together arrive apart.
    flyer->_delay = engine::RandomFloat(0, 0.2f);
    flyer->label->SetText(engine::Join('(', tech_branch_letter, ')'));

    engine::SceneObject& object = flyer->object();
    object.SetLayerBelow(gui.layer());
    // The world position is carried over through both cameras, and the flyer then starts 100 local
    // units above it.
    ExtentionTools::SetGUIPosToWorldPos(object, pos, *MainGame::me->world_cam, *MainGame::me->gui_cam);
    object.SetLocalPosition(object.local_position() + glm::vec3(0, 100, 0));

    const HUD& hud = *GUIElements::me->hud;
    if (flyer->_flying_to_trash_can) {
        hud.tech_trash_can->Show();
        flyer->StartFly(hud.tech_trash_can->pos->position());
    } else {
        hud.tech_points_bar->Show();
        flyer->StartFly(hud.tech_points_bar->GetTechPointsCounterPosition(tech_branch_letter));
    }
    return flyer;
}

void TechPointsDrop::StartFly(glm::vec2 to) {
    // The flyer keeps its own z and moves only in x and y.
    _tweener = Tween::Move(object(), {to, object().position().z}, _delay + 1)
                   .With(engine::Ease::OutCubic)
                   .OnDone({this, [](TechPointsDrop& self) { self.OnReachedDestination(true); }});
}

void TechPointsDrop::OnReachedDestination(bool redraw_hud) {
    // Being in the list is what entitles a flyer to pay, and leaving it here makes sure that a
    // second call adds nothing.
    if (std::erase(*flyers, this) == 0) return;  // it has arrived, or its game is over
    _tweener.Stop();
    ExtentionTools::DestroyGO(this);
    // A flyer bound for the trash can adds no point and checks no quest, but the bar is still
    // redrawn on request and the callback still runs.
    if (!_flying_to_trash_can) {
        MainGame::me->player->AddToParams(_tech_branch_letter, 1);
        MainGame::me->save->achievements->CheckKeyQuests("tech_collect_" + _tech_branch_letter);
    }
    if (redraw_hud && PointsBar()) PointsBar()->Redraw();
    _on_reached_destination();
}

// Flyers still in the air are destroyed without paying their points. Orbs on the ground are not
// touched; TechPointDrop::DestroyAll sees to them.
void TechPointsDrop::DestroyAllTechspointsBeforeGameExit() {
    DestroyAllOf(*spawners);
    DestroyAllOf(*flyers);
}
