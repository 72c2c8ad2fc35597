/*
 * Keeps a record of the parameters an animator was given beside the animator itself, and carries
 * changes between network peers. A setter first asks Share whether the change is to be sent and
 * whether it is to be done here; DoSet then writes the record and, if one is bound, the animator.
 * Messages from other peers come in through OnCommand or OnRemoteCall and reach DoSet without
 * passing Share again. Init binds the animator and OnEnable wakes it; both play the record back
 * through DeserializeState.
 */
#include "world/look/animator_sync.h"

#include <algorithm>

#include "engine/animation/animator.h"
#include "engine/core/json.h"
#include "engine/net/message.h"
#include "world/world_game_object.h"
#include "world/world_simple_object.h"

using Parameter = SerializableAnimatorParameter;

TYPE(SerializableAnimatorParameter);
TYPE(SerializableAnimatorParameters);
TYPE(CustomNetworkAnimatorSync, engine::NetworkBehaviour);

SerializableAnimatorParameters::SerializableAnimatorParameters() {
    // The type of the argument picks the overload and so the kind: 0 makes an INT entry, -90.0f a
    // FLOAT one.
    Set("global_state", 0);
    Set("direction_angle", -90.0f);
}

// Name and kind must both match, so one name set as int and as bool has two entries. The reference
// holds just until the list grows; use it at once, as the Set overloads do.
Parameter& SerializableAnimatorParameters::Entry(std::string_view name, int kind) {
    for (Parameter& entry : pars) {
        if (entry.param_type == kind && entry.param_name == name) return entry;
    }
    return pars.emplace_back(Parameter{.param_type = kind, .param_name = std::string(name)});
}

bool SerializableAnimatorParameters::HasParameter(std::string_view name) const {
    return std::ranges::find(pars, name, &Parameter::param_name) != pars.end();
}

// The search goes by name alone. In a new record "direction_angle" gives -90, while "global_state"
// gives the unused float field of an INT entry, 0.
float SerializableAnimatorParameters::GetParameterFloat(std::string_view name) const {
    const auto found = std::ranges::find(pars, name, &Parameter::param_name);
    return found == pars.end() ? 0 : found->float_v;
}

std::string SerializableAnimatorParameters::ToJson() const { return engine::ToJson(*this); }

CustomNetworkAnimatorSync& CustomNetworkAnimatorSync::InitAnimator(engine::SceneObject& go) {
    auto* facade = go.GetComponentInChildren<CustomNetworkAnimatorSync>(engine::Among::Shown);
    if (!facade) facade = &go.AddComponent<CustomNetworkAnimatorSync>();
    // This runs for a facade that was found as well, so a further call after a part was exchanged
    // binds the new animator.
    facade->Init(go);
    return *facade;
}

void CustomNetworkAnimatorSync::Init(engine::SceneObject& go) {
    // An empty one that was added for want of any other gives way to one that comes with a later part.
    const auto all = go.GetComponentsInChildren<engine::Animator>(engine::Among::Shown);
    const auto real = std::ranges::find_if(
        all, [](const engine::Animator* animator) { return animator->controller != nullptr; });
    // Of an empty animator and one with a controller the second is taken, whatever their order; if
    // none has a controller, the first.
    engine::Animator* found = real != all.end() ? *real : all.empty() ? nullptr : all.front();
    if (!found) {
        LogError("Animator not found at game object: ", go.name());
        found = &go.AddComponent<engine::Animator>();
        found->SetEnabled(false);
    }
    // The record is told again just when the binding changes, so repeated calls of Init with the
    // same animator cost little. Waking up again with the same animator is the business of
    // OnEnable.
    if (std::exchange(_animator, found) != found) DeserializeState(stored_state);
}

void CustomNetworkAnimatorSync::OnEnable() {
    if (_animator) return DeserializeState(stored_state);
    const engine::Component* owner = object().GetComponentInParent<WorldGameObject>();
    if (!owner) owner = object().GetComponentInParent<WorldSimpleObject>();
    if (!owner) return LogError("Couldn't init animator, ", object().name());
    // One that came with a template may wake before its object has a part; the first use binds it then.
    if (owner->object().GetComponentInChildren<engine::Animator>(engine::Among::Shown)) Init(owner->object());
}

template <class... Value>
bool CustomNetworkAnimatorSync::Share(Call call, std::string_view param, Value... value) {
    // Three cases: an object that isn't shared gives true and sends nothing; a shared one that is
    // played elsewhere gives false, so the local set is dropped; one that is played here sends and
    // gives true.
    if (!is_local_network_player()) return !is_shared();
    SendToOtherSide(call, engine::MessageWriter::Of(param, value...));
    return true;
}

void CustomNetworkAnimatorSync::SetInteger(std::string_view param, int v) {
    if (Share(SET_INTEGER, param, v)) DoSet(param, v);
}

void CustomNetworkAnimatorSync::SetBool(std::string_view param, bool v) {
    if (Share(SET_BOOL, param, v)) DoSet(param, v);
}

void CustomNetworkAnimatorSync::SetFloat(std::string_view param, float v) {
    if (Share(SET_FLOAT, param, v)) DoSet(param, v);
}

void CustomNetworkAnimatorSync::SetTrigger(std::string_view param) {
    // Share stands first, so the message goes out even if no animator is bound here. Triggers
    // bypass DoSet and leave no entry in the record.
    if (Share(SET_TRIGGER, param) && _animator) _animator->SetTrigger(param);
}

void CustomNetworkAnimatorSync::ResetTrigger(std::string_view param) {
    if (Share(RESET_TRIGGER, param) && _animator) _animator->ResetTrigger(param);
}

void CustomNetworkAnimatorSync::DoSet(std::string_view param, int v) {
    // The record is written even without an animator; Init plays it back once one is bound.
    stored_state.Set(param, v);
    if (_animator) _animator->SetInteger(param, v);
}

void CustomNetworkAnimatorSync::DoSet(std::string_view param, bool v) {
    stored_state.Set(param, v);
    if (_animator) _animator->SetBool(param, v);
}

void CustomNetworkAnimatorSync::DoSet(std::string_view param, float v) {
    stored_state.Set(param, v);
    if (_animator) _animator->SetFloat(param, v);
}

int CustomNetworkAnimatorSync::GetInteger(std::string_view param) const {
    return _animator ? _animator->GetInteger(param) : 0;
}

bool CustomNetworkAnimatorSync::GetBool(std::string_view param) const {
    return _animator && _animator->GetBool(param);
}

bool CustomNetworkAnimatorSync::ParamExists(std::string_view param_name) const {
    return _animator && _animator->HasParameter(param_name);
}

const std::vector<engine::AnimatorParameter>& CustomNetworkAnimatorSync::parameters() const {
    // The result is a reference, so the empty list has to outlive the call.
    static const std::vector<engine::AnimatorParameter> none;
    return _animator ? _animator->parameters() : none;
}

void CustomNetworkAnimatorSync::DeserializeFromSavedState(const std::string& json) {
    stored_state = {};
    if (json.empty()) return;
    SerializableAnimatorParameters saved;
    // The constructor has already put two entries in. Without this they could pass for saved ones.
    saved.pars.clear();
    if (engine::FromJson(json, saved, "the saved animator of " + object().name()))
        stored_state = std::move(saved);
    // Such an entry would match no branch of DeserializeState. One whose kind was not given has 0
    // and goes too.
    std::erase_if(stored_state.pars, [](const Parameter& entry) {
        const int kind = entry.param_type;
        if (kind == Parameter::FLOAT || kind == Parameter::INT || kind == Parameter::BOOL ||
            kind == Parameter::TRIGGER)
            return false;
        LogError("The saved animator parameter \"", entry.param_name, "\" is of the unknown kind ", kind);
        return true;
    });
    // An inactive object is told when it is enabled.
    if (active()) OnEnable();
}

void CustomNetworkAnimatorSync::DeserializeState(SerializableAnimatorParameters& state) {
    // Leaving here also keeps waiting triggers unspent until an animator is ready.
    if (!_animator || !_animator->initialized()) return;
    for (Parameter& entry : state.pars) {
        if (entry.param_type == Parameter::FLOAT) _animator->SetFloat(entry.param_name, entry.float_v);
        if (entry.param_type == Parameter::INT) _animator->SetInteger(entry.param_name, entry.int_v);
        if (entry.param_type == Parameter::BOOL) _animator->SetBool(entry.param_name, entry.bool_v);
        // The kind is tested first, then the flag is read and cleared in one step, so a later
        // playback doesn't fire the same trigger again.
        if (entry.param_type == Parameter::TRIGGER && std::exchange(entry.trigger_v, false))
            _animator->SetTrigger(entry.param_name);
    }
}

// ---- What the other peers tell ----

bool CustomNetworkAnimatorSync::IsMirror(const engine::Animator& animator) {
    // Switched-off parents count too. Without a facade above it, an animator is no mirror.
    const auto* facade =
        animator.object().GetComponentInParent<CustomNetworkAnimatorSync>(engine::Among::All);
    return facade && facade->is_shared() && !facade->is_local_network_player();
}

template <class Value>
void CustomNetworkAnimatorSync::Receive(engine::MessageReader& in) {
    constexpr std::size_t MOST_ENTRIES = 64;
    const auto [param, value] = in.Rest<std::string, Value>();
    // This bounds how far messages can grow the record. With 64 entries a new name is refused, but
    // a known one can still be set. The test comes before DoSet, so a refused message changes
    // neither record nor animator.
    if (stored_state.pars.size() >= MOST_ENTRIES && !stored_state.HasParameter(param))
        throw engine::BadMessage("no animator has that many parameters");
    DoSet(param, value);
}

void CustomNetworkAnimatorSync::OnCommand(int call, engine::MessageReader& in) {
    if (call == SET_INTEGER) return Receive<int>(in);
    if (call == SET_BOOL) return Receive<bool>(in);
    if (call == SET_FLOAT) return Receive<float>(in);
    // Numbers outside this class's own go to the base class; what remains below is one of the two
    // triggers, which carry a name and no value.
    if (call != SET_TRIGGER && call != RESET_TRIGGER) return NetworkBehaviour::OnCommand(call, in);
    const auto [trigger] = in.Rest<std::string>();
    if (_animator) call == SET_TRIGGER ? _animator->SetTrigger(trigger) : _animator->ResetTrigger(trigger);
}

void CustomNetworkAnimatorSync::OnRemoteCall(int call, engine::MessageReader& in) {
    if (is_server()) return;
    // The peer who plays the character decides its parameters, so a message must not overwrite
    // them here.
    if (is_local_network_player()) throw engine::BadMessage("this player is played here");
    // Commands and remote calls share the numbers of Call, so one handler serves both.
    OnCommand(call, in);
}
