#pragma once

#include "network/network_transmitter.h"

class SerializableGameMap;

// Brings the host's map to his guests. They clear their world, wait behind the loading screen for the map's
// JSON text, build the world from it and say so.
class GlobalNetworkObject : public NetworkTransmitter {
public:
    enum MapCall : int { PREPARE_TO_RECEIVE_GAME_MAP = FIRST_FREE_CALL, ON_CLIENT_RECEIVED_MAP };

    void Init(bool is_server);
    // Forgets its part and all that is on its way.
    void Reset();

    // The host builds his own world from it too, so that all begin alike.
    void SendMapFromServerToClients(SerializableGameMap& map);
    void ClientOnMapProgress(int transmission_id, const std::string& data);
    void ClientOnMapReceived(int transmission_id, const std::string& data);

    void OnRemoteCall(int call, engine::MessageReader& in) override;
    void OnCommand(int call, engine::MessageReader& in) override;

private:
    void RpcPrepareToReceiveGameMap();
    void Unsubscribe();
    bool IsGuest(const char* handler) const;

    bool _is_server = false;
    int _last_transmission_id = 0;

    FIELDS(GlobalNetworkObject)
};
