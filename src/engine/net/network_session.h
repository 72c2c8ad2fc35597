#pragma once

#include <map>
#include <memory>

#include "engine/net/message.h"
#include "engine/net/network.h"

namespace engine {

class NetworkBehaviour;

// The inside of Network, from Host or Join to Stop: who is there, whose players are which, and the way of
// each message.
class NetworkSession {
public:
    // None while nothing runs. Whoever calls into the game holds on to it, for the game may stop it.
    static std::shared_ptr<NetworkSession>& current();

    NetworkSession(NetworkManager& manager, std::unique_ptr<Transport> transport, bool is_server);

    bool is_server() const { return is_server_; }
    Transport& transport() { return *transport_; }
    NetworkIdentity* FindPlayer(int id) const;

    void ConnectHost();
    void Poll();
    void End();
    void AddPlayer(int host_id, NetworkIdentity& player);

    void SendToServer(const MessageWriter& message);
    // To all that have a player, but not to the host.
    void SendToGuests(const MessageWriter& message);
    // None when it has no state.
    static std::optional<MessageWriter> StateMessage(int id, const NetworkBehaviour& behaviour);

private:
    struct Client {
        Connection connection;
        bool has_asked = false;
        int refused = 0;  // messages since the last good one
        int player_id = 0;
    };

    void Handle(const Transport::Arrival& arrival);
    void Accept(const Connection& connection);
    void Forget(int host_id);
    void Receive(int host_id, std::string_view bytes);
    void CountRefused(Client& sender);
    void ReceiveOnServer(Client& sender, MessageKind kind, MessageReader& in);
    void ReceiveOnClient(MessageKind kind, MessageReader& in);
    void Spawn(MessageReader& in);
    void Show(int host_id, const NetworkIdentity& player, bool is_his);
    void Register(NetworkIdentity& player, int id, bool is_local);
    void Remove(int id);

    Ref<NetworkManager> manager_;
    std::unique_ptr<Transport> transport_;
    bool is_server_;
    bool ended_ = false;
    std::map<int, Client> clients_;  // on the server, by host id
    std::map<int, Ref<NetworkIdentity>> players_;
    int next_id_ = NetworkIdentity::FIRST_PLAYER_ID;
};

}  // namespace engine
