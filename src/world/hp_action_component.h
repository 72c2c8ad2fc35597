#pragma once

#include "data/item_ptr.h"
#include "world/world_game_object_component.h"

// Hit points: it gives an object those of its definition, takes them away under tools and blows, shows bar
// and work prompt, and lets the object die when they have fallen to 0.
class HPActionComponent : public WorldGameObjectComponent {
public:
    // The parameter that holds how much damage of this type an object or a weapon does.
    static std::string DamageParam(int damage_type);

    // Damage in a fight, before armour.
    void DecHP(float value);
    // Whether the player can pay one step with his tool, which he does if told to.
    bool CanSpendPlayerEnergy(Ref<WorldGameObject> player_wgo, float delta_time, bool really_spend_energy);

    // Brings a death that has begun, or is due, to its end at once. A save can't hold half of one.
    void FinishDying();

    bool HasHPInDefinition() const;
    float GetMaxHP() const;
    // The share that is lost; -1 while it is untouched.
    float GetHPProgress() const;

    void StartComponent() override;
    void InitComponent() override;
    bool HasUpdate() const override { return true; }
    void UpdateComponent(float delta_time) override;
    bool DoAction(Ref<WorldGameObject> player_wgo, float delta_time) override;
    void RefreshComponentBubbleData(bool show_interaction_buttons) override;
    int GetExecutionOrder() const override { return 11; }
};
