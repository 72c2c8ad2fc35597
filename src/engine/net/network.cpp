/*
 * Connects the game's components with the one running NetworkSession. Host and Join create it,
 * Stop ends it, and Proceed lets it poll. Components send through NetworkBehaviour, which packs
 * the object's number, the class name and the call into a message; the session carries it over the
 * transport. Objects are found by number: fixed ones in a map that Awake fills, players through
 * the session.
 */
#include "engine/net/network.h"

#include "engine/core/log.h"
#include "engine/core/per_run.h"
#include "engine/net/network_behaviour.h"
#include "engine/net/network_session.h"

namespace engine {

TYPE(NetworkIdentity, Component);
TYPE(NetworkBehaviour, Component);
TYPE(NetworkManager, Component);

namespace {

PerRun<std::map<int, Ref<NetworkIdentity>>> fixed_identities;

// Returns a shared pointer of its own, so a session that is stopped from within one of its calls,
// such as Poll, lives until that call returns. Throws when there is no session.
std::shared_ptr<NetworkSession> RunningSession() {
    if (!Network::active()) throw std::logic_error("the network does not run");
    return NetworkSession::current();
}

// The old session ends before the new transport is tried, so a failed start leaves no network
// running at all.
bool BeginSession(NetworkManager& manager, const Endpoint& endpoint, bool is_server) {
    Network::Stop();
    auto transport = is_server ? Transport::Listen(endpoint) : Transport::Connect(endpoint);
    if (!transport) return false;
    NetworkSession::current() = std::make_shared<NetworkSession>(manager, std::move(transport), is_server);
    return true;
}

}  // namespace

// ---- Network ----

bool Network::Host(NetworkManager& manager, const Endpoint& endpoint) {
    if (!BeginSession(manager, endpoint, true)) return false;
    LogInfo("Hosting on ", endpoint.address, ":", port());
    // Comes after BeginSession has made the session current, because RunningSession throws before
    // that.
    RunningSession()->ConnectHost();
    return true;
}

bool Network::Join(NetworkManager& manager, const Endpoint& endpoint) {
    return BeginSession(manager, endpoint, false);
}

void Network::Stop() {
    // The current session is already empty while End runs. Network::active() is false by then, and
    // a Stop called from inside does nothing.
    if (const auto session = std::exchange(NetworkSession::current(), nullptr)) session->End();
}

bool Network::active() { return NetworkSession::current() != nullptr; }
bool Network::is_server() { return active() && NetworkSession::current()->is_server(); }
int Network::port() { return RunningSession()->transport().port(); }

void Network::RequestPlayer(int slot, const std::string& extra_data) {
    RunningSession()->SendToServer(MessageWriter::Of(MessageKind::AddPlayer, slot, extra_data));
}

void Network::AddPlayer(const Connection& connection, SceneObject& player) {
    RunningSession()->AddPlayer(connection.host_id, player.GetOrAddComponent<NetworkIdentity>());
}

void Network::Disconnect(const Connection& connection) {
    // The host's own connection has the id -1 and is not closed at the transport; ending it ends
    // the whole session.
    connection.host_id == Connection::HOSTS_OWN
        ? Stop()
        : RunningSession()->transport().Disconnect(connection.host_id);
}

NetworkIdentity* Network::Find(int id) {
    if (!active()) return nullptr;
    // Both kinds share one range of numbers without a clash, since Awake keeps fixed ones below
    // FIRST_PLAYER_ID.
    const auto fixed = fixed_identities->find(id);
    return fixed != fixed_identities->end() ? fixed->second.get() : NetworkSession::current()->FindPlayer(id);
}

void Network::Proceed() {
    if (active()) RunningSession()->Poll();
}

// ---- NetworkIdentity ----

void NetworkIdentity::Awake() {
    if (fixed_id == 0) return;
    // The range is checked first, so a bad number adds no entry to the map: 999 can be taken, 1000
    // can't. A number already in use is refused too, and the first owner keeps it.
    if (fixed_id < 0 || fixed_id >= FIRST_PLAYER_ID || (*fixed_identities)[fixed_id]) {
        // Logs the refused number and sets it to 0, so that the object no longer counts as having
        // a fixed one.
        return LogError(object().name(), " can't have the network id ", std::exchange(fixed_id, 0));
    }
    (*fixed_identities)[fixed_id] = this;
}

int NetworkIdentity::id() const {
    if (!Network::active()) return 0;
    return fixed_id ? fixed_id : *player_id_;
}

// Objects with a fixed number obey the server, players obey the client they belong to.
bool NetworkIdentity::has_authority() const { return fixed_id ? Network::is_server() : is_local_player(); }

// ---- NetworkManager ----

void NetworkManager::OnServerAddPlayer(const Connection& connection, int, const std::string&) {
    Network::AddPlayer(connection, CreatePlayer(connection.host_id == Connection::HOSTS_OWN));
}

SceneObject& NetworkManager::CreatePlayer(bool) { return player_prefab->Clone(nullptr); }

// ---- NetworkBehaviour ----

const NetworkIdentity* NetworkBehaviour::shared_identity() const {
    const auto* identity = Network::active() ? object().GetComponent<NetworkIdentity>() : nullptr;
    // An identity whose id is still 0, such as a player not yet numbered, counts as not shared.
    return identity && identity->id() ? identity : nullptr;
}

bool NetworkBehaviour::is_shared() const { return shared_identity() != nullptr; }
bool NetworkBehaviour::is_server() const { return is_shared() && Network::is_server(); }
// The host is a client as well, so this holds on every peer that shares the object.
bool NetworkBehaviour::is_client() const { return is_shared(); }
bool NetworkBehaviour::has_authority() const { return is_shared() && shared_identity()->has_authority(); }

bool NetworkBehaviour::is_local_network_player() const {
    return is_shared() && shared_identity()->is_local_player();
}

// A component that overrides none of these three refuses whatever is sent to it.
void NetworkBehaviour::OnCommand(int, MessageReader&) { throw BadMessage("there is no such command"); }
void NetworkBehaviour::OnRemoteCall(int, MessageReader&) { throw BadMessage("there is no such call"); }
void NetworkBehaviour::OnDeserialize(MessageReader&) { throw BadMessage("the component has no state"); }

void NetworkBehaviour::SendCommand(int call, const MessageWriter& arguments) {
    if (!is_shared()) return;
    // The arguments go in last and without a length, so they run to the end of the message.
    RunningSession()->SendToServer(
        MessageWriter::Of(MessageKind::Command, shared_identity()->id(), type().name, call, arguments));
}

void NetworkBehaviour::SendRemoteCall(int call, const MessageWriter& arguments) {
    if (!is_server()) return;
    RunningSession()->SendToGuests(
        MessageWriter::Of(MessageKind::RemoteCall, shared_identity()->id(), type().name, call, arguments));
    // The message goes to guests only, so the host makes the call here, from the same bytes and
    // through the same checks. If the arguments don't fit, BadMessage reaches the caller after the
    // guests have been sent theirs.
    MessageReader in(arguments.bytes());
    OnRemoteCall(call, in);
}

void NetworkBehaviour::SendToOtherSide(int call, const MessageWriter& arguments) {
    // An object that is not shared takes the second way, where SendCommand drops the call.
    is_server() ? SendRemoteCall(call, arguments) : SendCommand(call, arguments);
}

void NetworkBehaviour::SendState() {
    if (!is_server()) return;
    // An empty result means there is nothing to send for this component.
    if (const auto state = NetworkSession::StateMessage(shared_identity()->id(), *this))
        RunningSession()->SendToGuests(*state);
}

}  // namespace engine
