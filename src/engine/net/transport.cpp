/*
 * Carries whole messages between peers over ENet, with one reliable channel for each connection.
 * Listen and Connect both go through Open, which returns a Transport only once its socket has a
 * host, so the other methods use the host without asking. Send and Disconnect hand work to ENet,
 * and Poll drives the socket and turns ENet's events into arrivals. A peer is known outside by its
 * index in the host's peer array.
 */
#include "engine/net/transport.h"

#include <enet/enet.h>

#include <charconv>
#include <span>

#include "engine/core/log.h"

namespace engine {

namespace {

// What a peer can make us hold before anybody has looked at it.
constexpr std::size_t LARGEST_PACKET = 4096;
// 4 << 20 is 4194304 bytes, room for 1024 of the largest packets.
constexpr std::size_t MOST_WAITING_BYTES = 4 << 20;

}  // namespace

// "7777" keeps the default address, and "ADDRESS:7777" is split at the last colon. ":7777" has an
// empty address and gives none, as do "80x", "0" and "65536".
std::optional<Endpoint> Endpoint::Parse(std::string_view text) {
    constexpr int LAST_PORT = 65535;
    Endpoint endpoint;
    if (const auto colon = text.rfind(':'); colon != std::string_view::npos) {
        endpoint.address = text.substr(0, colon);
        text.remove_prefix(colon + 1);
    }
    const char* last = text.data() + text.size();
    const auto [end, error] = std::from_chars(text.data(), last, endpoint.port);
    const bool is_port =
        error == std::errc() && end == last && endpoint.port > 0 && endpoint.port <= LAST_PORT;
    if (!is_port || endpoint.address.empty()) return std::nullopt;
    return endpoint;
}

// Owns the ENet library's start and the host. The host must go before the library is shut down,
// and both are released when Open gives up halfway.
struct Transport::Socket {
    const bool library_ready = enet_initialize() == 0;
    ENetHost* host = nullptr;

    ~Socket() {
        if (host) enet_host_destroy(host);
        if (library_ready) enet_deinitialize();
    }

    std::span<ENetPeer> peers() const { return {host->peers, host->peerCount}; }
};

Transport::Transport(std::unique_ptr<Socket> socket) : socket_(std::move(socket)) {}

Transport::~Transport() {
    // Messages still queued are sent first, because disconnecting at once throws a peer's queue
    // away. The socket itself closes afterwards, with socket_.
    enet_host_flush(socket_->host);
    for (ENetPeer& peer : socket_->peers()) enet_peer_disconnect_now(&peer, 0);
}

std::unique_ptr<Transport> Transport::Listen(const Endpoint& endpoint) { return Open(endpoint, true); }
std::unique_ptr<Transport> Transport::Connect(const Endpoint& endpoint) { return Open(endpoint, false); }

std::unique_ptr<Transport> Transport::Open(const Endpoint& endpoint, bool listens) {
    const auto fail = [&](const char* why) {
        LogError("can't ", listens ? "listen on " : "connect to ", endpoint.address, ":", endpoint.port, ": ",
                 why);
        return nullptr;
    };
    auto socket = std::make_unique<Socket>();
    if (!socket->library_ready) return fail("there is no network");
    ENetAddress address{.port = static_cast<enet_uint16>(endpoint.port)};
    // A host name is looked up here, which can hold up the caller until the resolver answers.
    if (enet_address_set_host(&address, endpoint.address.c_str()) != 0) return fail("no such address");
    // A client isn't bound to an address and has room for one peer. Both sides use one channel,
    // and the zeros set no limit on bandwidth.
    socket->host = enet_host_create(listens ? &address : nullptr, listens ? MOST_PEERS : 1, 1, 0, 0);
    if (!socket->host) return fail("the socket can't be opened");
    // ENet holds outgoing packets to this limit too, so a message must fit into 4096 bytes.
    socket->host->maximumPacketSize = LARGEST_PACKET;
    socket->host->maximumWaitingData = MOST_WAITING_BYTES;
    if (!listens && !enet_host_connect(socket->host, &address, 1, 0)) return fail("out of memory");
    return std::unique_ptr<Transport>(new Transport(std::move(socket)));
}

std::optional<Transport::Arrival> Transport::Poll() {
    ENetEvent event;
    // Zero is the waiting time. An error counts as nothing to report, like an empty queue.
    if (enet_host_service(socket_->host, &event, 0) <= 0) return std::nullopt;
    const int peer = static_cast<int>(event.peer - socket_->host->peers);
    // The throttle may rise by its full scale at once, and with a deceleration of 0 it never
    // falls.
    if (event.type == ENET_EVENT_TYPE_CONNECT) {
        // A peer that is busy for a while is no sign of a full line.
        enet_peer_throttle_configure(event.peer, ENET_PEER_PACKET_THROTTLE_INTERVAL,
                                     ENET_PEER_PACKET_THROTTLE_SCALE, 0);
        return Arrival{Arrival::Kind::Connected, peer};
    }
    if (event.type == ENET_EVENT_TYPE_DISCONNECT) return Arrival{Arrival::Kind::Disconnected, peer};
    // The bytes are copied out before the packet is destroyed, as it is ours to free once ENet has
    // delivered it.
    std::string bytes(event.packet->data, event.packet->data + event.packet->dataLength);
    enet_packet_destroy(event.packet);
    return Arrival{Arrival::Kind::Message, peer, std::move(bytes)};
}

void Transport::Send(int peer, std::string_view bytes) {
    // ENet copies the bytes, so the view need only last for this call. A packet that was queued
    // belongs to ENet; one that was refused is still ours to destroy.
    ENetPacket* packet = enet_packet_create(bytes.data(), bytes.size(), ENET_PACKET_FLAG_RELIABLE);
    // Who can't be sent to is leaving, and Poll will tell.
    if (packet && enet_peer_send(&socket_->peers()[peer], 0, packet) != 0) enet_packet_destroy(packet);
}

// The peer keeps its index until Poll reports Disconnected; messages still queued for it are
// dropped.
void Transport::Disconnect(int peer) { enet_peer_disconnect(&socket_->peers()[peer], 0); }

int Transport::port() const { return socket_->host->address.port; }

std::string Transport::AddressOf(int peer) const {
    char text[64] = "";
    enet_address_get_host_ip(&socket_->peers()[peer].address, text, sizeof text);
    return text;
}

}  // namespace engine
