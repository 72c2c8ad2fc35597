/*
 * Carries the call of a registered callback to another peer. NetInvoke and NetInvokeOnlyRemote
 * lead to Invoke, which may run the callback here and then sends its index and its arguments. On
 * the other side OnCommand or OnRemoteCall picks the registry by the call number, and Receive
 * finds the callback and turns the arguments back. ToWire and FromWire have to stay each other's
 * inverse for each argument type.
 */
#include "network/custom_network_behaviour.h"

#include <algorithm>

#include "engine/net/message.h"
#include "map/world_map.h"
#include "network/custom_network_manager.h"
#include "world/world_game_object.h"

using engine::BadMessage;
using engine::MessageReader;
using engine::ObjectReference;

TYPE(CustomNetworkBehaviour, engine::NetworkBehaviour);
TYPE(CustomNetworkComponent, engine::Component);

namespace {

// Floats travel as they are. These overloads let the templates below treat all arguments alike.
float ToWire(float value) { return value; }
float FromWire(float value) { return value; }

// A rebuilt world has new objects with the old unique ids. Players are in no map, and go by their network
// ids, below zero.
ObjectReference ToWire(const Ref<WorldGameObject>& wgo) {
    // An object with network id 7 is sent as -7, and one without a network id by its unique id.
    // The object must not be null, as it is read at once.
    const auto* identity = wgo->object().GetComponent<engine::NetworkIdentity>();
    return {identity && identity->id() ? -identity->id() : wgo->unique_id};
}

Ref<WorldGameObject> FromWire(ObjectReference reference) {
    Ref<WorldGameObject> wgo;
    if (reference.id > 0) {
        wgo = WorldMap::GetWorldGameObjectByUniqueId(reference.id, false);
    } else if (reference.id > std::numeric_limits<int>::min()) {
        // Negating the smallest int gives 2147483648, which no int can hold, so that value is kept
        // out before the cast.
        if (const auto* identity = engine::Network::Find(static_cast<int>(-reference.id)))
            wgo = identity->object().GetComponent<WorldGameObject>();
    }
    // A callback that takes an object therefore never gets a null one from a message.
    if (!wgo) throw BadMessage("there is no such world object");
    return wgo;
}

}  // namespace

template <class... Args>
void CustomNetworkBehaviour::Registry<Args...>::Receive(MessageReader& in) const {
    const int index = in.Next<int>();
    // The index comes from another peer, so it is checked before it picks a callback.
    if (index < 0 || index >= std::ssize(callbacks)) throw BadMessage("there is no such callback");
    std::apply([&](const auto&... values) { callbacks[index](FromWire(values)...); },
               in.Rest<decltype(ToWire(std::declval<Args>()))...>());
}

template <class... Args>
void CustomNetworkBehaviour::Invoke(const Registry<Args...>& registry, bool do_local,
                                    const Callback<Args...>& dlg, Args... args) {
    const bool is_local_play = !CustomNetworkManager::is_running;
    const bool is_sent = !is_local_play && has_authority();
    // Without network play only the local call can happen. With it, a peer that has authority runs
    // and sends, and one without does neither.
    if (do_local && (is_local_play || is_sent)) dlg(args...);
    if (!is_sent) return;
    // Finds the callback by comparing, so dlg must equal the one that was registered. If A, B and
    // C were registered, B is sent as 1. An unregistered one has already run here by the time the
    // error is logged.
    const auto found = std::find(registry.callbacks.begin(), registry.callbacks.end(), dlg);
    if (found == registry.callbacks.end())
        return LogError("Trying to invoke delegate that was not registered");
    const auto index = static_cast<int>(found - registry.callbacks.begin());
    SendToOtherSide(registry.call, engine::MessageWriter::Of(index, ToWire(args)...));
}

void CustomNetworkBehaviour::NetInvoke(const DelegateVoid& dlg) { Invoke(_dlg_void, true, dlg); }
void CustomNetworkBehaviour::NetInvoke(const DelegateFloat& dlg, float f) {
    Invoke(_dlg_float, true, dlg, f);
}

void CustomNetworkBehaviour::NetInvoke(const DelegateWGOFloat& dlg, Ref<WorldGameObject> wgo, float f) {
    Invoke(_dlg_wgo_float, true, dlg, wgo, f);
}

// Without network play this does nothing, since there is no other side.
void CustomNetworkBehaviour::NetInvokeOnlyRemote(const DelegateVoid& dlg) { Invoke(_dlg_void, false, dlg); }

void CustomNetworkBehaviour::NetInvokeOnlyRemote(const DelegateFloat& dlg, float f) {
    Invoke(_dlg_float, false, dlg, f);
}

void CustomNetworkBehaviour::NetInvokeOnlyRemote(const DelegateWGOFloat& dlg, Ref<WorldGameObject> wgo,
                                                 float f) {
    Invoke(_dlg_wgo_float, false, dlg, wgo, f);
}

void CustomNetworkBehaviour::OnCommand(int call, MessageReader& in) {
    if (call == INVOKE_VOID) return _dlg_void.Receive(in);
    if (call == INVOKE_FLOAT) return _dlg_float.Receive(in);
    if (call == INVOKE_WGO_FLOAT) return _dlg_wgo_float.Receive(in);
    // Numbers that aren't in Call are left to the base class.
    NetworkBehaviour::OnCommand(call, in);
}

void CustomNetworkBehaviour::OnRemoteCall(int call, MessageReader& in) {
    // The host ignores remote calls, because Invoke has already settled what runs on its side.
    // Guests handle them just like commands, as both use the same numbers.
    if (!is_server()) OnCommand(call, in);
}
