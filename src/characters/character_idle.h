#pragma once

#include <glm/vec2.hpp>
#include <optional>

#include "characters/character_states.h"
#include "game/saves/serializable_wgo.h"
#include "world/world_object_part.h"

// What a character does when it has nothing to do: it waits a while, moves about near its home, and waits
// again. This plain one only waits. It lies on the visual part; a behaviour tree starts and stops it.
class BaseCharacterIdle : public WorldObjectPartComponent {
public:
    using IdleState = ::IdleState;
    using SerializableCharacterIdle = SerializableWGO::SerializableCharacterIdle;

    float radius = 3;              // of the ring around home on which it picks its goals, in cells
    float wait_time = 3;           // seconds between two moves,
    float wait_time_range = 0.2f;  // more or less by this share
    float radius_range = 0.8f;     // the inner radius of the ring, as a share of the outer

    IdleState state() const { return _state; }
    // Home is its spawner, or where it stands.
    virtual void StartIdle();
    // A hop runs to its end.
    void StopIdle();
    // Counts the pause down and answers whether it is over.
    bool NeedStateChange(float delta_time);
    // A free point of the ring; none, after an error, when it finds none.
    std::optional<glm::vec2> GetNextDest();

    SerializableCharacterIdle Serialize();
    // Whoever was on the move pauses first.
    void Deserialize(const SerializableCharacterIdle& data);

    void UpdateComponent(float delta_time) override;

protected:
    void ChangeState();
    virtual void MoveToRandomPos() {}
    virtual void Wait(bool stop);

    glm::vec2 _start_pos{0};
    IdleState _state = IdleState::None;

private:
    float _delay = 0;

    FIELDS(BaseCharacterIdle, radius, wait_time, wait_time_range, radius_range)
};

// Strolls a little way at a time.
class StandartIdle : public BaseCharacterIdle {
public:
    float speed = 1;             // cells a second
    float max_moving_range = 1;  // cells

protected:
    void MoveToRandomPos() override;

    FIELDS(StandartIdle, speed, max_moving_range)
};

// Hops along the "jump" curve of the visual part. Its home is where it begins, and it is not saved.
class JumpingIdle : public BaseCharacterIdle {
public:
    float at_place_probability = 0.2f;
    float jump_dist = 0.5f;  // cells

    void StartIdle() override;

protected:
    void MoveToRandomPos() override;
    void Wait(bool stop) override;

    FIELDS(JumpingIdle, at_place_probability, jump_dist)
};
