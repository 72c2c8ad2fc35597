#pragma once

#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "world/world_game_object_component.h"

class AuraDefinition;
class AuraReceiver;

// One aura that an object sends or feels.
class AuraSubcomponentBase {
public:
    std::string aura_id;

    explicit AuraSubcomponentBase(std::string id) : aura_id(std::move(id)) {}
    // None while the table has no such aura.
    const Def<AuraDefinition>& aura() const;

private:
    mutable Def<AuraDefinition> _aura;
};

using AuraEmitSubcomponent = AuraSubcomponentBase;

// Counts the time for which its object has been within an aura.
class AuraReceiveSubcomponent : public AuraSubcomponentBase {
public:
    Ref<AuraReceiver> aura_receiver;
    Callback<> on_aura_appeared;
    Callback<> on_aura_disappeared;

    AuraReceiveSubcomponent(Ref<AuraReceiver> receiver, std::string id);

    void OnAuraAppeared();
    void OnAuraDisappeared();
    // Ticks at most once, however much time has passed.
    void Update();

private:
    void DoAuraTick();

    float _aura_time = 0;
    double _last_update_time = 0;
};

// Sends auras from its object, while it is registered.
class AuraEmitter : public WorldGameObjectComponentBase {
public:
    // Finds out which receiver is within which auras, and tells those for whom that has changed.
    static void ProcessAurasCalculation();

    void Register();
    void Unregister();
    void AddAura(const std::string& aura_id);
    void Clear() { _auras.clear(); }

private:
    std::vector<AuraEmitSubcomponent> _auras;
};

// Feels the auras around its object, while it is registered.
class AuraReceiver : public WorldGameObjectComponentBase {
public:
    std::vector<std::string> auras;  // those it is within, in the order in which they came

    void Register();
    void Unregister();
    void AddAuraReceiverSubcomponent(const std::string& aura_id);
    void Clear() { _aura_receivers.clear(); }
    // 1 within the aura, else 0.
    float GetAuraParam(const std::string& aura_id) const;
    void Update();

private:
    friend class AuraEmitter;

    // The distance is in pixels.
    void ProcessAura(const AuraEmitSubcomponent& aura, float distance);
    void OnAreaCalculationFinished();
    void OnAuraAppeared(const std::string& aura_id);
    void OnAuraDisappeared(const std::string& aura_id);

    std::vector<std::string> _auras_temp_calc;  // those that the running calculation has found
    std::vector<AuraReceiveSubcomponent> _aura_receivers;
};

// Has the auras worked out in every frame.
class AurasManager : public engine::Component {
public:
    void Update() override { AuraEmitter::ProcessAurasCalculation(); }

    FIELDS(AurasManager)
};
