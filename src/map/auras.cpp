/*
 * Matches registered emitters with registered receivers by distance and tells a receiver when it
 * enters or leaves an aura. A calculation has two passes: the first measures the pairs and gathers
 * aura ids in the receiver's scratch list, the second compares that list with the auras it already
 * had and passes the changes on to its subcomponents. The tick timers run apart from this, through
 * AuraReceiver::Update, and read the outcome through GetAuraParam.
 */
#include "map/auras.h"

#include <algorithm>

#include "crafting/buffs_gui.h"
#include "data/definitions/game_balance.h"
#include "engine/core/time.h"
#include "foundation/lists.h"
#include "foundation/vec_tools.h"
#include "game/vorn_consts.h"
#include "gui/gui_elements.h"
#include "map/aura_definition.h"
#include "world/world_game_object.h"

TYPE(AurasManager, engine::Component);

namespace {

engine::PerRun<std::vector<Ref<AuraEmitter>>> emitters;
engine::PerRun<std::vector<Ref<AuraReceiver>>> receivers;

template <class Subcomponent>
bool HasAura(const std::vector<Subcomponent>& list, const std::string& id) {
    return std::ranges::find(list, id, &Subcomponent::aura_id) != list.end();
}

void RedrawBuffs() {
    if (GUIElements::me && GUIElements::me->buffs) GUIElements::me->buffs->Redraw();
}

}  // namespace

// A found definition is kept, so aura_id must not change afterwards. A miss is not kept, and the
// table is asked again on the next call.
const Def<AuraDefinition>& AuraSubcomponentBase::aura() const {
    if (!_aura) _aura = GameBalance::me()->GetData<AuraDefinition>(aura_id);
    return _aura;
}

AuraReceiveSubcomponent::AuraReceiveSubcomponent(Ref<AuraReceiver> receiver, std::string id)
    : AuraSubcomponentBase(std::move(id)), aura_receiver(receiver) {}

void AuraReceiveSubcomponent::OnAuraAppeared() {
    on_aura_appeared();
    RedrawBuffs();
    // Time spent outside the aura must not count towards the first tick.
    _aura_time = 0;
    _last_update_time = engine::Time::now();
    LogInfo("OnAuraAppeared ", aura_id);
}

void AuraReceiveSubcomponent::OnAuraDisappeared() {
    on_aura_disappeared();
    RedrawBuffs();
    LogInfo("OnAuraDisappeared ", aura_id);
}

void AuraReceiveSubcomponent::Update() {
    const double now = engine::Time::now();
    _aura_time += static_cast<float>(now - std::exchange(_last_update_time, now));
    if (!aura() || _aura_time <= aura()->time_tick) return;
    // Takes off one tick and keeps the rest: with a tick of 1 s and 2.5 s gathered, 1.5 s remain
    // and the next update ticks again.
    _aura_time -= aura()->time_tick;
    DoAuraTick();
}

void AuraReceiveSubcomponent::DoAuraTick() {
    if (!aura_receiver) return LogError("AuraReceiveSubcomponent has no receiver");
    // The clock also runs outside the aura, so a tick that falls due there ends here.
    if (aura_receiver->GetAuraParam(aura_id) == 0) return;
    // No aura has an effect so far.
    engine::Log::Write(engine::LogLevel::Exception, "Auras not implemented");
    LogError("AuraReceiveSubcomponent receiver has no WorldGameObject");
}

void AuraEmitter::Register() { emitters->push_back(this); }

void AuraEmitter::Unregister() { std::erase(*emitters, this); }

void AuraEmitter::AddAura(const std::string& aura_id) {
    if (!HasAura(_auras, aura_id)) _auras.emplace_back(aura_id);
}

void AuraEmitter::ProcessAurasCalculation() {
    engine::RemoveGone(*emitters);
    engine::RemoveGone(*receivers);
    for (const Ref<AuraEmitter>& emitter : *emitters) {
        for (const Ref<AuraReceiver>& receiver : *receivers) {
            if (!emitter->wgo() || !receiver->wgo()) continue;
            const float distance =
                VecTools::DistTo(emitter->wgo()->object().position(), receiver->wgo()->object().position());
            for (const AuraEmitSubcomponent& aura : emitter->_auras) receiver->ProcessAura(aura, distance);
        }
    }
    // Walks a copy, since a callback may register or unregister receivers. A receiver without a
    // world object has found nothing above, so it now loses its auras.
    for (const Ref<AuraReceiver>& receiver : std::vector(*receivers)) {
        if (receiver) receiver->OnAreaCalculationFinished();
    }
}

// Register once: a second entry would be finished twice, and the second time, with the scratch
// list already emptied, the receiver would lose its auras.
void AuraReceiver::Register() { receivers->push_back(this); }

void AuraReceiver::Unregister() { std::erase(*receivers, this); }

void AuraReceiver::AddAuraReceiverSubcomponent(const std::string& aura_id) {
    if (!HasAura(_aura_receivers, aura_id)) _aura_receivers.emplace_back(this, aura_id);
}

float AuraReceiver::GetAuraParam(const std::string& aura_id) const {
    return Contains(auras, aura_id) ? 1 : 0;
}

void AuraReceiver::Update() {
    for (AuraReceiveSubcomponent& subcomponent : _aura_receivers) subcomponent.Update();
}

void AuraReceiver::ProcessAura(const AuraEmitSubcomponent& aura, float distance) {
    const bool reaches = aura.aura() && distance / VornConsts::GRID_SIZE <= aura.aura()->radius;
    // Two emitters of the same aura count as one, which keeps the ids in auras unique.
    if (reaches && !Contains(_auras_temp_calc, aura.aura_id)) _auras_temp_calc.push_back(aura.aura_id);
}

void AuraReceiver::OnAreaCalculationFinished() {
    const std::vector<std::string> found = std::exchange(_auras_temp_calc, {});
    // A copy, because OnAuraDisappeared erases from auras. With {a, b} before and {b, c} found, a
    // leaves first, then c arrives, and b hears nothing.
    for (const std::string& id : std::vector(auras)) {
        if (!Contains(found, id)) OnAuraDisappeared(id);
    }
    for (const std::string& id : found) {
        if (!Contains(auras, id)) OnAuraAppeared(id);
    }
}

void AuraReceiver::OnAuraAppeared(const std::string& aura_id) {
    LogInfo("AuraReceiver.OnAuraAppeared ", aura_id);
    // Listed before the callbacks run, so GetAuraParam already answers 1 in them.
    auras.push_back(aura_id);
    for (AuraReceiveSubcomponent& subcomponent : _aura_receivers) {
        if (subcomponent.aura_id == aura_id) subcomponent.OnAuraAppeared();
    }
}

void AuraReceiver::OnAuraDisappeared(const std::string& aura_id) {
    LogInfo("AuraReceiver.OnAuraRemoved ", aura_id);
    std::erase(auras, aura_id);
    for (AuraReceiveSubcomponent& subcomponent : _aura_receivers) {
        if (subcomponent.aura_id == aura_id) subcomponent.OnAuraDisappeared();
    }
}
