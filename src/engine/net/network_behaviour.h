#pragma once

#include "engine/scene/component.h"

namespace engine {

class MessageReader;
class MessageWriter;
class NetworkIdentity;

// A component that talks to its counterparts on the other peers. Its object needs a NetworkIdentity and has
// one component of each such class. While the object is not shared, all questions below answer false and
// nothing is sent. A class numbers its own calls; the functions that read may throw BadMessage.
class NetworkBehaviour : public Component {
public:
    bool is_shared() const;
    // A host is both.
    bool is_server() const;
    bool is_client() const;
    // It is this peer's player or, on the server, nobody's.
    bool has_authority() const;
    bool is_local_network_player() const;

    // Its object has become a player that all peers know; then, where he is played, the second.
    virtual void OnStartShared() {}
    virtual void OnStartLocalPlayer() {}

    // On the server, from the client that owns the object.
    virtual void OnCommand(int call, MessageReader& in);
    // On every client, the host too.
    virtual void OnRemoteCall(int call, MessageReader& in);
    // What the server owns of it, for clients that come and for SendState; false when there is nothing.
    virtual bool OnSerialize(MessageWriter&) const { return false; }
    virtual void OnDeserialize(MessageReader& in);

protected:
    // On the host these two arrive before they return.
    void SendCommand(int call, const MessageWriter& arguments);
    void SendRemoteCall(int call, const MessageWriter& arguments);
    // The server's remote call, or a client's command.
    void SendToOtherSide(int call, const MessageWriter& arguments);
    // For the server, when what it owns has changed.
    void SendState();

private:
    const NetworkIdentity* shared_identity() const;

    FIELDS(NetworkBehaviour)
};

}  // namespace engine
