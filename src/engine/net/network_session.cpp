/*
 * Runs one network game as server or as client: it keeps track of the players, tells peers about
 * them and passes each message to the component it names. Poll takes arrivals to Handle, which on
 * the server opens and closes entries in clients_ and on a client reports to the manager; message
 * bytes go on to Receive, where a BadMessage is caught. AddPlayer on the server and Spawn on a
 * client both enter a player through Register, and Remove takes it out again. SendToGuests passes
 * over a guest until it has a player, which matches what ReceiveOnClient accepts.
 */
#include "engine/net/network_session.h"

#include <algorithm>

#include "engine/core/guard.h"
#include "engine/core/log.h"
#include "engine/core/per_run.h"
#include "engine/net/network_behaviour.h"

namespace engine {

namespace {

// A guest's socket is opened for a single peer, so the server has index 0 there.
constexpr int SERVER_PEER = 0;          // a guest knows no other
constexpr int ARRIVALS_A_FRAME = 1024;  // nobody keeps a frame from ending
constexpr int MOST_REFUSED = 100;       // in a row

PerRun<std::shared_ptr<NetworkSession>> current_session;

NetworkIdentity& ReadObject(MessageReader& in) {
    NetworkIdentity* identity = Network::Find(in.Next<int>());
    if (!identity) throw BadMessage("there is no such object");
    return *identity;
}

// The first component with this class name is taken, so a second one of the same class on the
// object would never be reached.
NetworkBehaviour& ReadBehaviour(const NetworkIdentity& identity, MessageReader& in) {
    const auto name = in.Next<std::string>();
    for (NetworkBehaviour* behaviour : identity.object().GetComponents<NetworkBehaviour>()) {
        if (behaviour->type().name == name) return *behaviour;
    }
    throw BadMessage("there is no such component");
}

}  // namespace

std::shared_ptr<NetworkSession>& NetworkSession::current() { return *current_session; }

NetworkSession::NetworkSession(NetworkManager& manager, std::unique_ptr<Transport> transport, bool is_server)
    : manager_(&manager), transport_(std::move(transport)), is_server_(is_server) {}

// ---- Coming and going ----

void NetworkSession::ConnectHost() {
    // The host's own client gets an entry with no peer behind it: what it sends goes straight to
    // Receive.
    Accept({Connection::HOSTS_OWN, "local"});
    manager_->OnClientConnect();
}

void NetworkSession::Poll() {
    // A handler may end the session, so ended_ is asked before each arrival. What is left after
    // 1024 waits for the next Poll.
    for (int i = 0; i < ARRIVALS_A_FRAME && !ended_; ++i) {
        const auto arrival = transport_->Poll();
        if (!arrival) return;
        Guarded("the network", [&] { Handle(*arrival); });
    }
}

void NetworkSession::Handle(const Transport::Arrival& arrival) {
    switch (arrival.kind) {
        case Transport::Arrival::Kind::Connected:
            if (is_server_) return Accept({arrival.peer, transport_->AddressOf(arrival.peer)});
            return manager_->OnClientConnect();
        case Transport::Arrival::Kind::Message:
            return Receive(arrival.peer, arrival.bytes);
        case Transport::Arrival::Kind::Disconnected:
            if (is_server_) return Forget(arrival.peer);
            // The manager is still read after Stop, so the caller of Poll must hold a shared_ptr
            // to the session in case Stop lets go of it.
            Network::Stop();
            return manager_->OnClientDisconnect();
    }
}

void NetworkSession::Accept(const Connection& connection) {
    // Peer numbers are given again, so the whole entry is replaced: has_asked, refused and
    // player_id start afresh.
    clients_[connection.host_id] = {connection};
    manager_->OnServerConnect(connection);
}

void NetworkSession::Forget(int host_id) {
    // The entry leaves clients_ before Despawn goes out, so nothing is sent to the one who has
    // gone. An unknown number changes nothing.
    const auto gone = clients_.extract(host_id);
    if (!gone) return;
    if (const int id = gone.mapped().player_id) {
        Remove(id);
        SendToGuests(MessageWriter::Of(MessageKind::Despawn, id));
    }
    manager_->OnServerDisconnect(gone.mapped().connection);
}

void NetworkSession::End() {
    ended_ = true;
    while (!players_.empty()) Remove(players_.begin()->first);
}

// ---- Players ----

NetworkIdentity* NetworkSession::FindPlayer(int id) const {
    const auto found = players_.find(id);
    return found == players_.end() ? nullptr : found->second.get();
}

void NetworkSession::AddPlayer(int host_id, NetworkIdentity& player) {
    Client& owner = clients_.at(host_id);
    if (owner.player_id) return LogError("connection ", host_id, " has a player already");
    // Numbers only go up, so within a session a late message for a player who has left can't hit a
    // newer one.
    const int id = owner.player_id = next_id_++;
    const bool is_hosts = host_id == Connection::HOSTS_OWN;
    Register(player, id, is_hosts);
    // The owner has its player_id by now and is among these guests, so this loop also sends it its
    // own Spawn. Guests without a player are left out and catch up below when they get one.
    for (const auto& [guest, client] : clients_) {
        if (guest != Connection::HOSTS_OWN && client.player_id) Show(guest, player, guest == host_id);
    }
    if (is_hosts) return;
    // His own has come first, so that the others never stand in a world without a player.
    for (const auto& [other_id, other] : players_) {
        if (other && other_id != id) Show(host_id, *other, false);
    }
}

// Spawn has to go before the states, because the other side looks up the object by its number to
// read them. The transport keeps that order.
void NetworkSession::Show(int host_id, const NetworkIdentity& player, bool is_his) {
    const SceneObject& object = player.object();
    transport_->Send(host_id,
                     MessageWriter::Of(MessageKind::Spawn, player.id(), is_his, object.position()).bytes());
    for (const NetworkBehaviour* behaviour : object.GetComponents<NetworkBehaviour>()) {
        if (const auto state = StateMessage(player.id(), *behaviour))
            transport_->Send(host_id, state->bytes());
    }
}

void NetworkSession::Spawn(MessageReader& in) {
    const auto [id, is_local, position] = in.Rest<int, bool, glm::vec3>();
    if (id < NetworkIdentity::FIRST_PLAYER_ID || players_.contains(id))
        throw BadMessage("the number is taken");
    // While players_ is empty only a local player will do, and afterwards only others; AddPlayer
    // sends them in this order.
    if (is_local != players_.empty()) throw BadMessage("a client's own player is the first and no other");
    // Eight guests and the host make nine players: with 8 here one more may come, with 9 none.
    if (players_.size() > Transport::MOST_PEERS) throw BadMessage("there are too many players");
    SceneObject& player = manager_->CreatePlayer(is_local);
    if (!is_local) player.SetPosition(position);
    Register(player.GetOrAddComponent<NetworkIdentity>(), id, is_local);
}

void NetworkSession::Register(NetworkIdentity& player, int id, bool is_local) {
    *player.player_id_ = id;
    *player.is_local_player_ = is_local;
    // Number, mark and entry are all in place before any game code runs, so a callback can already
    // find the player by its number.
    players_[id] = &player;
    const auto behaviours = player.object().GetComponents<NetworkBehaviour>();
    for (NetworkBehaviour* behaviour : behaviours) {
        if (is_local) behaviour->OnStartLocalPlayer();
    }
    for (NetworkBehaviour* behaviour : behaviours) behaviour->OnStartShared();
}

void NetworkSession::Remove(int id) {
    // The number must be in players_, since an empty node has nothing to hand out. The entry goes
    // even when the game has destroyed the object before.
    const Ref<NetworkIdentity> player = players_.extract(id).mapped();
    if (!player) return;
    *player->player_id_ = 0;
    // The objects of other peers' players are destroyed. The local player's object stays in the
    // world and only loses its mark.
    if (!std::exchange(*player->is_local_player_, false)) Destroy(&player->object());
}

// ---- Messages ----

void NetworkSession::SendToServer(const MessageWriter& message) {
    // The host's own message passes the same checks as a guest's and is handled before this
    // returns. A refused one is logged and not thrown at the caller.
    is_server_ ? Receive(Connection::HOSTS_OWN, message.bytes())
               : transport_->Send(SERVER_PEER, message.bytes());
}

void NetworkSession::SendToGuests(const MessageWriter& message) {
    for (const auto& [host_id, client] : clients_) {
        if (host_id != Connection::HOSTS_OWN && client.player_id) transport_->Send(host_id, message.bytes());
    }
}

std::optional<MessageWriter> NetworkSession::StateMessage(int id, const NetworkBehaviour& behaviour) {
    // The class name goes along because ReadBehaviour finds the component by it. When OnSerialize
    // answers false, whatever it has written is dropped.
    auto message = MessageWriter::Of(MessageKind::State, id, behaviour.type().name);
    if (!behaviour.OnSerialize(message)) return std::nullopt;
    return message;
}

void NetworkSession::Receive(int host_id, std::string_view bytes) {
    try {
        MessageReader in(bytes);
        const auto kind = static_cast<MessageKind>(in.Next<int>());
        if (!is_server_) return ReceiveOnClient(kind, in);
        ReceiveOnServer(clients_.at(host_id), kind, in);
        // Reached only when nothing was thrown, so bad messages count in a row: after 99 of them
        // one good message starts again from 0.
        clients_.at(host_id).refused = 0;
    } catch (const BadMessage& bad) {
        LogError("Dropped a message from ", is_server_ ? Join("connection ", host_id) : "the host", ": ",
                 bad.what());
        if (is_server_ && host_id != Connection::HOSTS_OWN) CountRefused(clients_.at(host_id));
    }
}

// Who sends nothing but what can't be used only keeps the host busy.
void NetworkSession::CountRefused(Client& sender) {
    // Equality lets this happen once, at the 100th; later ones don't close the connection again.
    // The entry stays until Disconnected arrives and Forget takes it out.
    if (++sender.refused != MOST_REFUSED) return;
    LogWarning("Connection ", sender.connection.host_id, " sends nothing of use and is closed");
    transport_->Disconnect(sender.connection.host_id);
}

void NetworkSession::ReceiveOnServer(Client& sender, MessageKind kind, MessageReader& in) {
    if (kind == MessageKind::AddPlayer) {
        const auto [slot, extra_data] = in.Rest<int, std::string>();
        // A wrong slot is refused before has_asked is set and doesn't use up the request. A right
        // one does, even if the manager then adds no player.
        if (slot != 0 || std::exchange(sender.has_asked, true))
            throw BadMessage("a connection has one player");
        return manager_->OnServerAddPlayer(sender.connection, slot, extra_data);
    }
    if (kind != MessageKind::Command) throw BadMessage("a client sends no such thing");
    const NetworkIdentity& identity = ReadObject(in);
    // A client commands its own player. Objects that take commands from all still want a sender
    // who has a player.
    const bool may_command =
        identity.id() == sender.player_id || (sender.player_id && identity.takes_commands_from_all);
    if (!may_command) throw BadMessage("the object is not the sender's");
    NetworkBehaviour& behaviour = ReadBehaviour(identity, in);
    behaviour.OnCommand(in.Next<int>(), in);
}

void NetworkSession::ReceiveOnClient(MessageKind kind, MessageReader& in) {
    if (kind == MessageKind::Spawn) return Spawn(in);
    if (kind == MessageKind::Despawn) {
        const NetworkIdentity* player = FindPlayer(std::get<0>(in.Rest<int>()));
        // The server can't take away a client's own player this way; that one goes when the
        // session ends.
        if (!player || player->is_local_player()) throw BadMessage("there is no such other player");
        return Remove(player->id());
    }
    if (kind != MessageKind::RemoteCall && kind != MessageKind::State)
        throw BadMessage("a server sends no such thing");
    if (players_.empty()) throw BadMessage("this client has no player yet");
    const NetworkIdentity& identity = ReadObject(in);
    NetworkBehaviour& behaviour = ReadBehaviour(identity, in);
    kind == MessageKind::State ? behaviour.OnDeserialize(in) : behaviour.OnRemoteCall(in.Next<int>(), in);
}

}  // namespace engine
