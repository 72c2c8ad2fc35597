#pragma once

#include <deque>
#include <optional>

#include "data/item_ptr.h"
#include "engine/core/per_run.h"
#include "engine/net/network.h"
#include "foundation/text/engine_words.h"

class GameSave;
class GlobalNetworkObject;

// Lets several people play in one world, for debugging: each connection gets a player, and whoever joins gets
// the host's map. An ordinary game switches it off and only asks it what a player is made from.
class CustomNetworkManager : public engine::NetworkManager {
public:
    enum class Role { Host, Guest };

    static inline Ref<CustomNetworkManager> me;
    static inline engine::PerRun<bool> is_running;  // the debug flag
    static inline engine::PerRun<bool> is_server;

    // Sets the debug flag. Every game that is started from now on is hosted there, or joins the host there.
    static void Request(Role role, const engine::Endpoint& endpoint);
    static void OnPlayStarted();
    static void OnPlayStopped();
    // Such a save holds a world that is not its own, and is never written.
    static bool HasJoinedAHost(const Shared<GameSave>& save);
    static bool IsLocalPlayer(const engine::Connection& conn);

    void Awake() override;
    void Update() override;

    void OnServerConnect(const engine::Connection& conn) override;
    void OnServerAddPlayer(const engine::Connection& conn, int player_controller_id,
                           const std::string& extra_data) override;
    void OnServerDisconnect(const engine::Connection& conn) override;
    void OnClientConnect() override;
    void OnClientDisconnect() override;
    engine::SceneObject& CreatePlayer(bool is_local) override;

private:
    static inline engine::PerRun<bool> _server_started;
    static inline Ref<GlobalNetworkObject> _gno;

    void LetNextGuestIn();
    void LetIn(const engine::Connection& conn);
    // A guest who gets nothing of it for a minute goes back to the title.
    void WaitForMap();

    // Each joining rebuilds the host's world, so guests wait until he is in the middle of nothing.
    std::deque<engine::Connection> _waiting;
    // What a guest's player had, until the host has sent the new one.
    ItemPtr _own_inventory;
    float _waited_for_map = 0;  // seconds

    FIELDS(CustomNetworkManager)
};
