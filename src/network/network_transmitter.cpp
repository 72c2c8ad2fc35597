/*
 * Cuts a payload into fragments on the server and joins them again on each client.
 * SendBytesToClients starts a routine that announces the id and the size, then sends one fragment
 * per frame. A client opens a record at the announcement, adds the fragments in the order of their
 * coming and fires the completion event when the announced size is reached. Fragments carry no
 * position, so their order matters.
 */
#include "network/network_transmitter.h"

#include "engine/net/message.h"
#include "engine/scene/routine.h"

using engine::BadMessage;
using engine::MessageReader;
using engine::MessageWriter;

TYPE(NetworkTransmitter, engine::NetworkBehaviour);

void NetworkTransmitter::OnDisable() {
    // Fragments that still arrive for a forgotten transmission find no record and are ignored.
    serverTransmissionIds.clear();
    _client_transmission_data.clear();
}

// ---- Sending ----

void NetworkTransmitter::SendBytesToClients(int transmission_id, std::string data) {
    if (!is_server()) return LogWarning(LOG_PREFIX, "SendBytesToClients is for the server");
    if (data.empty() || data.size() > LARGEST_PAYLOAD)
        return LogError(LOG_PREFIX, "can't send ", data.size(), " bytes");
    StartRoutine(SendInFragments(transmission_id, std::move(data)));
}

// The text is taken by value because the routine goes on using it in later frames, when the
// caller's string may be gone.
engine::Routine NetworkTransmitter::SendInFragments(int transmission_id, std::string data) {
    LogInfo(LOG_PREFIX, "SendBytesToClients transmission_id=", transmission_id, " | datasize=", data.size());
    SendRemoteCall(PREPARE_TO_RECEIVE_BYTES,
                   MessageWriter::Of(transmission_id, static_cast<int>(data.size())));
    co_await engine::NextFrame();
    serverTransmissionIds.push_back(transmission_id);
    // 2500 bytes go out as 1024, 1024 and 452, since substr shortens the last piece. The largest
    // payload, 67108864 bytes, takes 65536 frames.
    for (std::size_t cursor = 0; cursor < data.size(); cursor += FRAGMENT_SIZE) {
        const std::string fragment = data.substr(cursor, FRAGMENT_SIZE);
        SendRemoteCall(RECEIVE_BYTES, MessageWriter::Of(transmission_id, fragment));
        co_await engine::NextFrame();
        OnDataFragmentSent.Fire(transmission_id, fragment);
    }
    std::erase(serverTransmissionIds, transmission_id);
    OnDataComepletelySent.Fire(transmission_id, data);
}

// ---- Receiving ----

void NetworkTransmitter::OnRemoteCall(int call, MessageReader& in) {
    if (is_server()) return;
    if (call == RECEIVE_BYTES) return RpcReceiveBytes(in.Next<int>(), in);
    if (call != PREPARE_TO_RECEIVE_BYTES) return NetworkBehaviour::OnRemoteCall(call, in);
    const auto [transmission_id, expected_size] = in.Rest<int, int>();
    RpcPrepareToReceiveBytes(transmission_id, expected_size);
}

void NetworkTransmitter::RpcPrepareToReceiveBytes(int transmission_id, int expected_size) {
    // A repeated announcement changes nothing: the first size and the bytes that have come stay.
    if (_client_transmission_data.contains(transmission_id)) return;
    // Refusing zero here also keeps Progress from dividing by it.
    if (expected_size < 1 || expected_size > LARGEST_PAYLOAD) throw BadMessage("no payload has that size");
    if (_client_transmission_data.size() >= MOST_TRANSMISSIONS)
        throw BadMessage("there are too many transmissions");
    _client_transmission_data[transmission_id].expected_size = static_cast<std::size_t>(expected_size);
}

void NetworkTransmitter::RpcReceiveBytes(int transmission_id, MessageReader& in) {
    // It is put back only when the fragment is good. Who has joined late hears of some that he doesn't know.
    auto record = _client_transmission_data.extract(transmission_id);
    const auto [fragment] = in.Rest<std::string>();
    if (!record) return;
    TransmissionData& transmission = record.mapped();
    // A record in the list lacks at least one byte, so the subtraction can't wrap around. With
    // 2048 of 2500 bytes there, 452 more are accepted and 453 are not.
    if (fragment.size() > transmission.expected_size - transmission.data.size())
        throw BadMessage("a fragment is more than is missing");
    transmission.data += fragment;
    const bool complete = transmission.data.size() == transmission.expected_size;
    // It goes back before the event, so that a handler that asks for Progress finds this fragment
    // counted.
    if (!complete) _client_transmission_data.insert(std::move(record));
    OnDataFragmentReceived.Fire(transmission_id, fragment);
    // A handler may have cleared the list, so an unfinished record is not touched after the event.
    // A complete one belongs to this method until it returns.
    if (!complete) return;
    LogInfo(LOG_PREFIX, "Completely Received Data at transmission_id=", transmission_id);
    OnDataCompletelyReceived.Fire(transmission_id, transmission.data);
}

float NetworkTransmitter::Progress(int transmission_id) const {
    const auto found = _client_transmission_data.find(transmission_id);
    // An id that was never announced answers 1 as well, like one that is complete.
    if (found == _client_transmission_data.end()) return 1;
    return static_cast<float>(found->second.data.size()) / static_cast<float>(found->second.expected_size);
}
