#pragma once

#include <glm/vec3.hpp>
#include <string>

#include "data/item_ptr.h"
#include "engine/animation/state_behaviour.h"
#include "engine/core/color.h"
#include "engine/net/network_behaviour.h"
#include "engine/physics/trigger_listener.h"
#include "engine/render/material.h"
#include "foundation/text/engine_words.h"

namespace engine {
class SpriteRenderer;
}

class BuffDefinition;
class CraftDefinition;
class DropCollectorComponent;
class LeaveTrailComponent;
class PlayerCharacter;
class WorldGameObject;
class WorldZone;
enum class GroudType : int;

// What only the player has, beside his character: he is spawned, spends energy and sanity, is in a zone,
// leaves footprints, draws things on the ground to himself, preaches and throws bodies into the river.
class PlayerComponent : public engine::NetworkBehaviour, public engine::TriggerListener {
public:
    static constexpr const char* DO_NOT_SHOW_WGO_QUALITIES = "do_not_show_wgo_qualities";
    static constexpr float PLAYER_ZONE_UPDATE_PERIOD = 0.5f;

    // What he is copied from. The start of the program may set one; otherwise it is the template "player".
    static inline Ref<PlayerComponent> prefab;

    bool is_local_player = false;
    Ref<engine::SpriteRenderer> spr_overhead_obj;  // what he carries
    Ref<engine::SpriteRenderer> spr_tool;
    Ref<engine::SpriteRenderer> spr_tool_2;
    Ref<engine::SpriteRenderer> fish;
    Ref<engine::SpriteRenderer> fishadow;
    Ref<engine::SceneObject> light_go;  // of the torch
    Shared<engine::Material> player_material;
    engine::Color player_additional_color{0, 0, 0, 1};  // he glows in it
    Ref<WorldZone> current_zone;
    bool show_wgo_qualities = false;

    // Puts a player into the world, with a saved inventory if there is one.
    static Ref<PlayerComponent> SpawnPlayer(bool is_local_player = true, const ItemPtr& inventory = nullptr);
    static Ref<PlayerComponent> GetPlayerPrefab();
    void ResetPlayerPosition();
    // In a game over the network: this one is played at this machine, and no other.
    void OnStartLocalPlayer() override;
    Ref<WorldGameObject> wgo();
    PlayerCharacter& character();

    // ---- Energy and sanity. What is spent floats up over him in whole numbers. ----

    bool CheckEnergy(float need_energy);
    // Without enough he stops working and says so.
    bool TrySpendEnergy(float need_energy);
    void SpendSanity(float need_sanity);
    // For a frame of work on what stands before him.
    bool IsEnoughEnergyToWork();
    void ResetSpentCounters();
    // Twice a second at most.
    void ShowNeedEnergyBubble();

    // His red, green and blue points with their icons.
    static std::string GetTechPointsString(const std::string& separator = " ");
    static float GetTextObfuscationChance() { return 0; }
    static float GetTechPointsLoseChance() { return 0; }

    // ---- Where he is ----

    void UpdateZone();
    void CheckShowWGOQuality();
    void RedrawQualities();
    void ForceTrailChange(GroudType ground_type);

    // ---- The sermon ----

    void StartPrayAnimation(const Def<CraftDefinition>& pray_craft, bool success);
    void DoSpawnPrayBuff();
    // Lets the sermon's buff fly from here to the HUD.
    void CreatePrayBuffFlyingObject(glm::vec3 pos);

    // ---- The river ----

    // With empty hands nothing happens.
    void ThrowBodyInRiver(bool& thrown_worker);
    void ProcessDropOfThrowingBody();
    void OnThrowBodyAnimationFinished();

    void Awake() override;
    void Update() override;
    void OnTriggerEnter(engine::Collider& other) override;
    void OnTriggerStay(engine::Collider& other) override;

private:
    // Gathers small amounts until there are whole ones to show.
    struct Spent {
        float sum = 0;
        int TakeWhole();
    };

    void InitLocalPlayer();
    // One who is played at another machine is only seen here: he decides nothing and touches nothing.
    void InitFigure();

    Ref<WorldGameObject> _wgo;
    Fresh<Shared<LeaveTrailComponent>> _trail;
    Fresh<Shared<DropCollectorComponent>> _drop_collector;
    Spent _energy_spent;
    Spent _sanity_spent;
    double _last_need_energy_bubble_time = -1;
    float _time_passed_after_zone_update = 0;
    Def<BuffDefinition> _pray_buff;
    Def<CraftDefinition> _pray_craft;

    FIELDS(PlayerComponent, spr_overhead_obj, spr_tool, spr_tool_2, fish, fishadow, light_go, player_material,
           player_additional_color)
};

// On the animator's state in which the player throws a body: gives him back his keys.
class ThrowBodyAnimStateBehaviour : public engine::StateBehaviour {
public:
    void OnStateExit(engine::Animator& animator, const engine::AnimatorStateInfo& info) override;

    FIELDS(ThrowBodyAnimStateBehaviour)
};
