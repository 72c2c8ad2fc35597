#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/net/network_behaviour.h"
#include "foundation/text/engine_words.h"

// Sends more bytes than a message holds from the server to its guests, one fragment in each frame. A
// transmission that announces or brings a wrong number of bytes is dropped.
class NetworkTransmitter : public engine::NetworkBehaviour {
public:
    static constexpr const char* LOG_PREFIX = "[NetworkTransmitter]: ";
    static constexpr std::size_t FRAGMENT_SIZE = 1024;
    static constexpr int LARGEST_PAYLOAD = 64 << 20;
    static constexpr std::size_t MOST_TRANSMISSIONS = 16;  // that a client receives at once

    // Its remote calls; a derived class goes on from the last.
    enum Call : int { PREPARE_TO_RECEIVE_BYTES, RECEIVE_BYTES, FIRST_FREE_CALL };

    // Each with the id of the transmission, and the fragment or the whole payload.
    Event<int, const std::string&> OnDataComepletelySent;
    Event<int, const std::string&> OnDataFragmentSent;
    Event<int, const std::string&> OnDataFragmentReceived;
    Event<int, const std::string&> OnDataCompletelyReceived;

    std::vector<int> serverTransmissionIds;  // those that are on their way

    // For the server. The sending ends when the object is deactivated.
    void SendBytesToClients(int transmission_id, std::string data);
    // The share of it that has come, from 0 to 1.
    float Progress(int transmission_id) const;

    void OnRemoteCall(int call, engine::MessageReader& in) override;
    void OnDisable() override;

private:
    struct TransmissionData {
        std::size_t expected_size = 0;
        std::string data;  // it grows with what comes, not with what is announced
    };

    engine::Routine SendInFragments(int transmission_id, std::string data);
    void RpcPrepareToReceiveBytes(int transmission_id, int expected_size);
    void RpcReceiveBytes(int transmission_id, engine::MessageReader& in);

    std::map<int, TransmissionData> _client_transmission_data;

    FIELDS(NetworkTransmitter)
};
