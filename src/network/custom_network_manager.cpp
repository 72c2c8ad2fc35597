/*
 * Starts and ends network play and gives each connection its player. Request notes the wish, and
 * OnPlayStarted carries it out by hosting or joining. On the host, OnServerConnect prepares the
 * global object, then OnServerAddPlayer lets the host in at once and queues the guests, whom
 * Update admits one by one. On a guest, OnClientConnect gives up the own players and asks for a
 * new one, while Update watches that the map keeps coming. Failure to join, a lost host and a map
 * that stays away all end in OnClientDisconnect.
 */
#include "network/custom_network_manager.h"

#include "characters/player_component.h"
#include "data/item.h"
#include "engine/core/time.h"
#include "foundation/text/kwl.h"
#include "game/loading_steps.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "game/saves/serializable_game_map.h"
#include "gui/loading_gui.h"
#include "network/global_network_object.h"
#include "world/world_game_object.h"

using engine::Connection;
using engine::Network;

TYPE(CustomNetworkManager, engine::NetworkManager);

namespace {

constexpr int GLOBAL_OBJECT_ID = 1;
// Long enough for a host to end a talk or to close a window.
constexpr float GUESTS_PATIENCE_SECONDS = 60;

struct Wish {
    CustomNetworkManager::Role role;
    engine::Endpoint endpoint;
};

engine::PerRun<std::optional<Wish>> wish;
// The save that was loaded when this peer joined a host. HasJoinedAHost knows it by its address.
engine::PerRun<Shared<GameSave>> guests_save;

}  // namespace

// ---- The beginning and the end ----

void CustomNetworkManager::Request(Role role, const engine::Endpoint& endpoint) {
    wish = Wish{role, endpoint};
    is_running = true;
    if (me) me->object().SetActive(true);
}

void CustomNetworkManager::Awake() {
    LogInfo("CustomNetworkManager awake");
    me = this;
    // _gno is shared by all managers, so a second Awake keeps the global object that is there.
    if (_gno) return;
    engine::SceneObject& global = engine::SceneObject::Create("GlobalNetworkObject", &object());
    // Stays switched off until its identity is set up and the listener is in place, so that it
    // doesn't go live half made.
    global.SetActive(false);
    auto& identity = global.AddComponent<engine::NetworkIdentity>();
    // Each peer makes this object for itself, and the fixed id gives it the same number on all of
    // them.
    identity.fixed_id = GLOBAL_OBJECT_ID;
    identity.takes_commands_from_all = true;
    _gno = &global.AddComponent<GlobalNetworkObject>();
    // Each piece of the map sets the clock of WaitForMap back to 0, so a slow transfer isn't cut
    // off as long as pieces arrive.
    _gno->OnDataFragmentReceived.Add(
        {this, [](CustomNetworkManager& self, int, const std::string&) { self._waited_for_map = 0; }});
    global.SetActive(true);
}

void CustomNetworkManager::Update() { is_server ? LetNextGuestIn() : WaitForMap(); }

void CustomNetworkManager::OnPlayStarted() {
    if (!is_running || !me || !*wish) return;
    // A player who becomes the local one is put at the save's place.
    MainGame::me->save->player_position = MainGame::me->player->object().local_position();
    if ((*wish)->role == Role::Host) {
        Network::Host(*me, (*wish)->endpoint);
    } else if (Network::Join(*me, (*wish)->endpoint)) {
        WorldChange::Begin();
        LoadingGUI::ShowWithProgressBar();
    } else {
        // A join that fails at once is handled like a lost host.
        me->OnClientDisconnect();
    }
}

void CustomNetworkManager::OnPlayStopped() {
    if (!is_running) return;
    Network::Stop();
    is_server = false;
    // Lets the next game run Init on the global object again. The wish and is_running stay, so
    // that game is networked too.
    _server_started = false;
    if (me) me->_waiting.clear();
    if (_gno) _gno->Reset();
}

bool CustomNetworkManager::HasJoinedAHost(const Shared<GameSave>& save) {
    // Compares addresses, so an equal copy doesn't count. The null test comes first, or no save
    // would match the empty guests_save of a peer that never joined.
    return save && save.get() == guests_save->get();
}

bool CustomNetworkManager::IsLocalPlayer(const Connection& conn) {
    return conn.host_id == Connection::HOSTS_OWN;
}

// There are three cases: someone else's player is spawned, the host keeps the player he already
// has, and a guest's own player is spawned with the inventory he brought. The exchange empties
// _own_inventory, so it is handed over only once.
engine::SceneObject& CustomNetworkManager::CreatePlayer(bool is_local) {
    if (!is_local) return PlayerComponent::SpawnPlayer(false)->object();
    if (is_server) return MainGame::me->player->object();
    return PlayerComponent::SpawnPlayer(true, std::exchange(_own_inventory, nullptr))->object();
}

// ---- The server ----

void CustomNetworkManager::OnServerConnect(const Connection& conn) {
    is_server = true;
    LogInfo("OnServerConnect, conn.hostId = ", conn.host_id, ", _server_started = ", *_server_started);
    // Init runs for each connection until the host's own has come, and is told whether this is
    // that one.
    if (!_server_started) {
        if (!_gno) return LogError("GNO is null");
        _gno->Init(IsLocalPlayer(conn));
    }
    if (IsLocalPlayer(conn)) _server_started = true;
}

void CustomNetworkManager::OnServerAddPlayer(const Connection& conn, int player_controller_id,
                                             const std::string& extra_data) {
    if (!extra_data.empty()) {
        LogInfo("OnServerAddPlayer id = ", player_controller_id);
        return NetworkManager::OnServerAddPlayer(conn, player_controller_id, extra_data);
    }
    LogInfo("OnServerAddPlayer (2) id = ", player_controller_id, ", host = ", conn.host_id,
            ", addr = ", conn.address);
    // The host needn't wait for himself. Guests are let in later by LetNextGuestIn.
    IsLocalPlayer(conn) ? LetIn(conn) : _waiting.push_back(conn);
}

void CustomNetworkManager::LetNextGuestIn() {
    // Admits at most one guest per frame, in the order of arrival, and only when the world can
    // bear a change.
    if (_waiting.empty() || !WorldChange::IsConvenient()) return;
    // A copy, because pop_front destroys the element that front refers to.
    const Connection next = _waiting.front();
    _waiting.pop_front();
    LetIn(next);
}

void CustomNetworkManager::LetIn(const Connection& conn) {
    Network::AddPlayer(conn, CreatePlayer(IsLocalPlayer(conn)));
    GameSave& save = *MainGame::me->save;
    // Saves just before sending, so that the map that goes out is the present one.
    save.QuickSave();
    _gno->SendMapFromServerToClients(*save.map);
}

void CustomNetworkManager::OnServerDisconnect(const Connection& conn) {
    LogInfo("OnServerDisconnect, conn.hostId = ", conn.host_id);
    // A guest who leaves while waiting must go from the queue, or LetNextGuestIn would make a
    // player for a closed connection.
    std::erase_if(_waiting, [&](const Connection& waiting) { return waiting.host_id == conn.host_id; });
}

// ---- A client ----

void CustomNetworkManager::OnClientConnect() {
    LogInfo("OnClientConnect, is_server = ", *is_server);
    if (!is_server) {
        guests_save = MainGame::me->save;
        // Has to be kept before RemovePlayers takes the player away. CreatePlayer gives it to the
        // new one.
        _own_inventory = MainGame::me->player->data();
        WorldChange::RemovePlayers();
    }
    LogInfo("Asking the server for a player");
    Network::RequestPlayer(0);
}

void CustomNetworkManager::WaitForMap() {
    // Counts only while a world change is on, and starts from 0 otherwise. If a piece comes after
    // 50 seconds, the full 60 begin again.
    _waited_for_map = WorldChange::is_on() ? _waited_for_map + engine::Time::unscaled_delta() : 0;
    if (_waited_for_map < GUESTS_PATIENCE_SECONDS) return;
    LogWarning("The host sends no map");
    OnClientDisconnect();
}

void CustomNetworkManager::OnClientDisconnect() {
    LogInfo("OnClientDisconnect");
    // Needed here too, since a failed join arrives without having begun a change.
    WorldChange::Begin();
    LoadingSteps::GiveUp(KwL::L("network_no_host"));
}
