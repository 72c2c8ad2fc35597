/*
 * Keeps the position of a player's object alike on all sides of a shared game. Update either
 * reports the local player's place through a command or moves the figure towards _real_position.
 * OnCommand stores a report and passes it on with SendState. OnSerialize and OnDeserialize carry
 * that one vector.
 */
#include "network/custom_network_transform_sync.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/core/time.h"
#include "engine/net/message.h"
#include "network/custom_network_manager.h"

TYPE(CustomNetworkTransformSync, engine::NetworkBehaviour);

void CustomNetworkTransformSync::Awake() {
    if (!CustomNetworkManager::is_running) engine::Destroy(Ref<engine::Component>(this));
}

void CustomNetworkTransformSync::OnStartShared() { _real_position = object().position(); }

void CustomNetworkTransformSync::Update() {
    if (is_shared()) is_local_network_player() ? Report() : Glide();
}

void CustomNetworkTransformSync::Report() {
    _update_interval += engine::Time::delta();
    if (_update_interval <= update_interval) return;
    // Taking the interval off, instead of setting zero, carries the rest over: 0.12 s against 0.1
    // leaves 0.02.
    _update_interval -= update_interval;
    SendCommand(CMD_SYNC, engine::MessageWriter::Of(object().position()));
}

void CustomNetworkTransformSync::Glide() {
    const glm::vec3 place = object().position();
    // Only x and y decide what is near; a difference in z alone makes it jump.
    const bool is_near = glm::distance(glm::vec2(place), glm::vec2(_real_position)) < min_lerp_range;
    object().SetPosition(is_near ? _real_position : glm::mix(place, _real_position, lerp_factor));
}

void CustomNetworkTransformSync::OnCommand(int call, engine::MessageReader& in) {
    if (call != CMD_SYNC) return NetworkBehaviour::OnCommand(call, in);
    const glm::vec3 before = _real_position;
    OnDeserialize(in);
    // A player who stands still causes no further state.
    if (_real_position != before) SendState();
}

bool CustomNetworkTransformSync::OnSerialize(engine::MessageWriter& out) const {
    out.Write(_real_position);
    return true;
}

void CustomNetworkTransformSync::OnDeserialize(engine::MessageReader& in) {
    std::tie(_real_position) = in.Rest<glm::vec3>();
}
