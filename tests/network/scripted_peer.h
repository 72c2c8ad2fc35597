#pragma once

#include <gtest/gtest.h>

#include <algorithm>
#include <memory>
#include <string>
#include <vector>

#include "engine/net/message.h"
#include "engine/net/transport.h"
#include "support/test_game.h"

// The other end of a test game's network: a bare socket on the loopback address, which sends whatever the
// test says and keeps all that comes.
class ScriptedPeer {
public:
    using Message = engine::MessageWriter;

    ScriptedPeer(TestGame& game, std::unique_ptr<engine::Transport> transport)
        : _game(game), _transport(std::move(transport)) {}

    std::vector<std::string> received;
    bool connected = false;

    int port() const { return _transport->port(); }

    // Runs frames of the game, and listens before and after each.
    void Step(int frames = 4) {
        for (Listen(); frames-- > 0; Listen()) _game.Step();
    }
    void Send(const Message& message) { SendBytes(message.bytes()); }
    void SendBytes(const std::string& bytes) {
        _transport->Send(0, bytes);
        Step(2);
    }
    void Leave() {
        _transport = nullptr;
        Step();
    }

    // What follows this beginning, in each message that has it.
    std::vector<std::string> After(const Message& beginning) const {
        std::vector<std::string> rests;
        for (const std::string& bytes : received) {
            if (bytes.starts_with(beginning.bytes())) rests.push_back(bytes.substr(beginning.bytes().size()));
        }
        return rests;
    }
    int Count(const Message& beginning) const { return static_cast<int>(After(beginning).size()); }

private:
    void Listen() {
        using enum engine::Transport::Arrival::Kind;
        while (const auto arrival = _transport ? _transport->Poll() : std::nullopt) {
            if (arrival->kind == Message) received.push_back(arrival->bytes);
            connected = arrival->kind != Disconnected;
        }
    }

    TestGame& _game;
    std::unique_ptr<engine::Transport> _transport;
};
