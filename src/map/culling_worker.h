#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

#include "map/chunk_extent.h"

namespace engine {
class Worker;
}

// One question of the culling: which of these extents are in this view? It is plain numbers, so that another
// thread can have a copy.
struct CullingPass {
    using Answer = std::vector<std::uint8_t>;  // for each extent whether it is seen

    std::uint32_t number = 0;
    ChunkView view;
    std::vector<ChunkExtent> extents;

    void Work(Answer& visible) const;
};

// The thread that answers the passes of the culling. All it shares with the game is a mailbox, and nobody
// ever waits for it. Its functions are for the main thread.
class CullingWorker {
public:
    // Seconds for which the thread may hold one pass.
    static constexpr double THREAD_RESPONSE_PERIOD = 1.3;

    using Job = std::function<void(const CullingPass&, CullingPass::Answer&)>;

    explicit CullingWorker(Job job = &CullingPass::Work);
    ~CullingWorker();

    // Hands over a copy of the pass, in place of one that was not yet taken.
    void Post(const CullingPass& pass);
    // Whether the answer to this very pass has come; if so it is handed out.
    bool TakeAnswer(std::uint32_t number, CullingPass::Answer& visible);
    // Replaces a thread that hangs. The time is in seconds, by any clock that goes on.
    void CheckThreadResponseTime(double now);

private:
    struct Mailbox;

    void StartThread();

    Job _job;
    std::shared_ptr<Mailbox> _mailbox;
    std::unique_ptr<engine::Worker> _thread;
    std::uint32_t _held = 0;  // the pass that the thread was last seen with, and since when
    double _held_since = 0;
};
