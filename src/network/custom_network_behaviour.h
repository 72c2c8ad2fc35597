#pragma once

#include <vector>

#include "engine/net/network_behaviour.h"
#include "foundation/text/engine_words.h"

class WorldGameObject;

// Calls a callback here and on the other side: from the host on all guests, from a guest on the host. Only
// the peer with authority over the object may; without network play it is a plain call. A callback travels
// as its place in a list, so all peers register the same ones in the same order.
class CustomNetworkBehaviour : public engine::NetworkBehaviour {
public:
    using DelegateVoid = Callback<>;
    using DelegateFloat = Callback<float>;
    using DelegateWGOFloat = Callback<Ref<WorldGameObject>, float>;

    // The numbers of its commands and of its remote calls.
    enum Call : int { INVOKE_VOID, INVOKE_FLOAT, INVOKE_WGO_FLOAT };

    void NetRegisterDelegate(DelegateVoid dlg) { _dlg_void.callbacks.push_back(std::move(dlg)); }
    void NetRegisterDelegate(DelegateFloat dlg) { _dlg_float.callbacks.push_back(std::move(dlg)); }
    void NetRegisterDelegate(DelegateWGOFloat dlg) { _dlg_wgo_float.callbacks.push_back(std::move(dlg)); }

    void NetInvoke(const DelegateVoid& dlg);
    void NetInvoke(const DelegateFloat& dlg, float f);
    void NetInvoke(const DelegateWGOFloat& dlg, Ref<WorldGameObject> wgo, float f);
    void NetInvokeOnlyRemote(const DelegateVoid& dlg);
    void NetInvokeOnlyRemote(const DelegateFloat& dlg, float f);
    void NetInvokeOnlyRemote(const DelegateWGOFloat& dlg, Ref<WorldGameObject> wgo, float f);

    void OnCommand(int call, engine::MessageReader& in) override;
    void OnRemoteCall(int call, engine::MessageReader& in) override;

private:
    template <class... Args>
    struct Registry {
        Call call;
        std::vector<Callback<Args...>> callbacks;

        void Receive(engine::MessageReader& in) const;
    };

    template <class... Args>
    void Invoke(const Registry<Args...>& registry, bool do_local, const Callback<Args...>& dlg, Args... args);

    Registry<> _dlg_void{INVOKE_VOID};
    Registry<float> _dlg_float{INVOKE_FLOAT};
    Registry<Ref<WorldGameObject>, float> _dlg_wgo_float{INVOKE_WGO_FLOAT};

    FIELDS(CustomNetworkBehaviour)
};

// Marks an object that takes part in network play.
class CustomNetworkComponent : public engine::Component {
public:
    bool is_locally_controlled = true;

    FIELDS(CustomNetworkComponent, is_locally_controlled)
};
