/*
 * Carries a whole game map from the server to its clients as JSON and builds the world from it on
 * both sides. The server announces the map, hands the text to the transmitter in the base class
 * and builds its own world. The announcement makes a client subscribe to the transmitter's events,
 * so it has to come before the bytes. The last fragment leads to ClientOnMapReceived, which checks
 * the text, builds the world and reports back.
 */
#include "network/global_network_object.h"

#include <algorithm>

#include "engine/core/json.h"
#include "engine/net/message.h"
#include "engine/scene/scene_object.h"
#include "game/loading_steps.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "game/saves/serializable_game_map.h"
#include "game/saves/serializable_wgo.h"
#include "gui/loading_gui.h"

using engine::MessageReader;
using engine::MessageWriter;

TYPE(GlobalNetworkObject, NetworkTransmitter);

namespace {

// Adds up the three distances from zero, so (3, -4, 5) counts as 12. A coordinate that is not a
// number makes the comparison false and is refused too.
bool IsInWorld(const glm::vec3& place) {
    return std::abs(place.x) + std::abs(place.y) + std::abs(place.z) <= MessageReader::FARTHEST;
}

bool CanBeBuilt(const SerializableWGO& record) {
    constexpr std::int64_t LARGEST_ID = std::int64_t{1} << 53;
    const auto& walk = record.movement_component;
    const glm::vec3 places[] = {record.position,      record.scale,
                                walk.current_pos,     {walk.current_point_pos, 0},
                                {walk.astar_dest, 0}, {record.idle.start_pos, 0}};
    // An id has to be below 2 to the power of 53, which is itself refused.
    return !record.obj_id.empty() && record.unique_id < LARGEST_ID && std::ranges::all_of(places, IsInWorld);
}

// None when anything is wrong with the text. The reader would tell of each fault and go on.
std::optional<SerializableGameMap> ReadMap(const std::string& text) {
    if (!text.starts_with('{') || text.find("\"_wgos\"") == std::string::npos) return std::nullopt;
    // It has to exist before FromJSON runs, because the reader's complaints are gathered in it.
    // One line of level Error or above rejects the whole map.
    const engine::Log::Sink complaints;
    SerializableGameMap map;
    map.FromJSON(text);
    const bool faulty = std::ranges::any_of(
        complaints.lines, [](const engine::LogLine& line) { return line.level >= engine::LogLevel::Error; });
    if (faulty || !std::ranges::all_of(map.wgos(), CanBeBuilt)) return std::nullopt;
    return map;
}

void BuildWorldFrom(SerializableGameMap& map) {
    WorldChange::Begin();
    map.RestoreScene();
    WorldChange::Finish();
}

}  // namespace

void GlobalNetworkObject::Init(bool is_server) {
    LogInfo("GlobalNetworkObject init, is_server = ", is_server);
    _is_server = is_server;
}

void GlobalNetworkObject::Reset() {
    _is_server = false;
    Unsubscribe();
    // Switching the object off runs OnDisable, which forgets unfinished transmissions; switching
    // it on again makes it ready for the next game.
    object().SetActive(false);
    object().SetActive(true);
}

// ---- The server ----

void GlobalNetworkObject::SendMapFromServerToClients(SerializableGameMap& map) {
    SendRemoteCall(PREPARE_TO_RECEIVE_GAME_MAP, {});
    // The text is made before the host restores his scene from the same map. The first
    // transmission has the id 1.
    SendBytesToClients(++_last_transmission_id, engine::ToJson(map));
    BuildWorldFrom(map);
}

void GlobalNetworkObject::OnCommand(int call, MessageReader& in) {
    if (call != ON_CLIENT_RECEIVED_MAP) return NetworkTransmitter::OnCommand(call, in);
    in.Rest<>();
    if (_is_server) LogInfo("CmdOnClientReceivedMap");
}

// ---- A client ----

void GlobalNetworkObject::OnRemoteCall(int call, MessageReader& in) {
    if (call != PREPARE_TO_RECEIVE_GAME_MAP) return NetworkTransmitter::OnRemoteCall(call, in);
    in.Rest<>();
    RpcPrepareToReceiveGameMap();
}

void GlobalNetworkObject::RpcPrepareToReceiveGameMap() {
    LogInfo("RpcPrepareToReceiveGameMap, is_server = ", _is_server);
    // Old handlers go first, so that a second announcement doesn't leave them subscribed twice.
    Unsubscribe();
    // The host must not clear the world that he builds himself.
    if (_is_server) return;
    OnDataFragmentReceived.Add({this, &GlobalNetworkObject::ClientOnMapProgress});
    OnDataCompletelyReceived.Add({this, &GlobalNetworkObject::ClientOnMapReceived});
    // One who has just joined is waiting already.
    if (!WorldChange::is_on()) LoadingGUI::ShowWithProgressBar();
    WorldChange::Begin();
    MainGame::me->save->map->ClearSceneMap();
}

void GlobalNetworkObject::Unsubscribe() {
    OnDataFragmentReceived.Remove(this);
    OnDataCompletelyReceived.Remove(this);
}

bool GlobalNetworkObject::IsGuest(const char* handler) const {
    if (!is_client()) LogWarning(handler, " is for clients");
    // A host who is a client as well is turned away without a warning.
    return is_client() && !_is_server;
}

void GlobalNetworkObject::ClientOnMapProgress(int transmission_id, const std::string& data) {
    if (!IsGuest("ClientOnMapProgress")) return;
    LogInfo("ClientOnMapProgress, data len = ", data.size());
    // The last fragment has already taken its record out of the list, and Progress then answers 1,
    // a full bar.
    LoadingGUI::SetProgressBar(Progress(transmission_id));
}

void GlobalNetworkObject::ClientOnMapReceived(int, const std::string& data) {
    if (!IsGuest("ClientOnMapReceived")) return;
    LogInfo("ClientOnMapReceived");
    SerializableGameMap& map = *MainGame::me->save->map;
    // The text is read into a map of its own, so a faulty one leaves the player's map as it was.
    if (const auto received = ReadMap(data)) {
        map = *received;
        BuildWorldFrom(map);
        SendCommand(ON_CLIENT_RECEIVED_MAP, {});
    } else {
        LogError("What the host has sent is no map");
        // He is not left in the world that he has cleared for it.
        if (WorldChange::is_on()) BuildWorldFrom(map);
    }
    if (LoadingGUI::is_shown()) LoadingGUI::Hide();
}
