#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Where a host listens.
struct Endpoint {
    std::string address = "127.0.0.1";
    int port = 0;  // a host may leave it 0, and gets a free one

    // From "ADDRESS:PORT" or "PORT"; none when it is neither.
    static std::optional<Endpoint> Parse(std::string_view text);
};

// One socket and the peers at its other end. Messages arrive whole, once and in order, or the connection
// ends. Nothing comes in or goes out but in Poll.
class Transport {
public:
    static constexpr int MOST_PEERS = 8;

    struct Arrival {
        enum class Kind { Connected, Message, Disconnected };
        Kind kind;
        int peer;  // 0 and up; the number of one who has left is given again
        std::string bytes;
    };

    // Each answers none, and says why in the log, when it can't be done. Whether a host is there shows later,
    // as Connected or Disconnected.
    static std::unique_ptr<Transport> Listen(const Endpoint& endpoint);
    static std::unique_ptr<Transport> Connect(const Endpoint& endpoint);
    // Says goodbye to all peers.
    ~Transport();

    // The next thing that has happened, without waiting.
    std::optional<Arrival> Poll();
    void Send(int peer, std::string_view bytes);
    // Disconnected follows on both sides.
    void Disconnect(int peer);

    int port() const;
    std::string AddressOf(int peer) const;

private:
    struct Socket;

    explicit Transport(std::unique_ptr<Socket> socket);
    static std::unique_ptr<Transport> Open(const Endpoint& endpoint, bool listens);

    std::unique_ptr<Socket> socket_;
};

}  // namespace engine
