#pragma once

#include <glm/vec3.hpp>

#include "engine/net/network_behaviour.h"

// Shares where a player is. Where he is played it reports his place to the server, which tells all clients;
// his figure everywhere else glides after it. In an ordinary game it removes itself.
class CustomNetworkTransformSync : public engine::NetworkBehaviour {
public:
    static constexpr int CMD_SYNC = 0;

    float update_interval = 0.1f;  // seconds between two reports
    float lerp_factor = 0.1f;      // the share of the way that a figure covers in a frame
    float min_lerp_range = 1;      // nearer than this it jumps

    void Awake() override;
    void Update() override;

    void OnStartShared() override;
    void OnCommand(int call, engine::MessageReader& in) override;
    bool OnSerialize(engine::MessageWriter& out) const override;
    void OnDeserialize(engine::MessageReader& in) override;

private:
    void Report();
    void Glide();

    glm::vec3 _real_position{0};  // the server owns it
    float _update_interval = 0;   // seconds since the last report

    FIELDS(CustomNetworkTransformSync, update_interval, lerp_factor, min_lerp_range)
};
