#pragma once

#include <optional>
#include <string>

#include "engine/net/transport.h"
#include "engine/scene/scene_object.h"

namespace engine {

// A client as the server sees it.
struct Connection {
    static constexpr int HOSTS_OWN = -1;

    int host_id = HOSTS_OWN;
    std::string address;
};

// Gives its object a number that is the same on all peers. The server numbers players; what every peer has of
// its own accord is given a fixed number.
class NetworkIdentity : public Component {
public:
    static constexpr int FIRST_PLAYER_ID = 1000;

    int fixed_id = 0;  // from 1 to below the players'; set it before the object wakes up
    bool takes_commands_from_all = false;

    // 0 while it is not shared.
    int id() const;
    bool is_local_player() const { return id() != 0 && *is_local_player_; }
    bool has_authority() const;

    void Awake() override;

private:
    friend class NetworkSession;

    Fresh<int> player_id_;
    Fresh<bool> is_local_player_;

    FIELDS(NetworkIdentity, fixed_id, takes_commands_from_all)
};

// The game's side of the network: it hears who comes and goes, and makes their players.
class NetworkManager : public Component {
public:
    Ref<SceneObject> player_prefab;

    // ---- On the server. The host's own connection comes first. ----

    virtual void OnServerConnect(const Connection&) {}
    // As it is, it makes a player and registers him with Network::AddPlayer.
    virtual void OnServerAddPlayer(const Connection& connection, int slot, const std::string& extra_data);
    // The player of that connection is being destroyed.
    virtual void OnServerDisconnect(const Connection&) {}

    // ---- On a client ----

    // The host's too.
    virtual void OnClientConnect() {}
    // The server has gone or has never answered. The network has stopped.
    virtual void OnClientDisconnect() {}

    // ---- On both ----

    // A new object with a NetworkIdentity. As it is, a copy of the template.
    virtual SceneObject& CreatePlayer(bool is_local);

    FIELDS(NetworkManager, player_prefab)
};

// Play between a host and its guests. The host is the server and a client at once; the server decides, and
// each client has one player. No socket is open before Host or Join. All that a peer sends is checked, and
// what can't be right is dropped with a line in the log.
class Network {
public:
    // Each answers whether it has begun; the log says why not. The host's own connection is made at once.
    static bool Host(NetworkManager& manager, const Endpoint& endpoint);
    static bool Join(NetworkManager& manager, const Endpoint& endpoint);
    // Leaves, and destroys the players of the others. The manager hears nothing of it.
    static void Stop();

    static bool active();
    static bool is_server();
    // The one that the host listens on.
    static int port();

    // For a client that has connected.
    static void RequestPlayer(int slot, const std::string& extra_data = {});
    // For the server: this object is the player of that connection. He appears on all clients, those that
    // come later too, and from now on that client hears remote calls.
    static void AddPlayer(const Connection& connection, SceneObject& player);
    static void Disconnect(const Connection& connection);

    // The shared object of this number, or nullptr.
    static NetworkIdentity* Find(int id);

    // For the frame: sends what waits and handles what has come.
    static void Proceed();
};

}  // namespace engine
