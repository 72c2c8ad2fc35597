#include "map/culling_worker.h"

#include <algorithm>
#include <mutex>
#include <utility>

#include "engine/core/log.h"
#include "engine/core/worker.h"

void CullingPass::Work(Answer& visible) const {
    visible.resize(extents.size());
    std::ranges::transform(extents, visible.begin(),
                           [&](const ChunkExtent& extent) { return view.Sees(extent); });
}

// Passes count from 1, so 0 stands for none.
struct CullingWorker::Mailbox {
    std::mutex mutex;
    CullingPass question;
    std::uint32_t in_work = 0;
    std::uint32_t answered = 0;
    CullingPass::Answer answer;
};

CullingWorker::CullingWorker(Job job) : _job(std::move(job)) { StartThread(); }

// The thread owns all it touches, so nobody has to wait for the end of its rest.
CullingWorker::~CullingWorker() { _thread->Abandon(); }

void CullingWorker::StartThread() {
    _mailbox = std::make_shared<Mailbox>();
    _held = 0;
    _thread = std::make_unique<engine::Worker>(
        [mailbox = _mailbox, job = _job, pass = CullingPass(),
         visible = CullingPass::Answer()](const engine::Worker::Cancelled& cancelled) mutable {
            {
                const std::lock_guard lock(mailbox->mutex);
                if (mailbox->question.number == 0) return;
                std::swap(pass, mailbox->question);
                mailbox->question.number = 0;
                mailbox->in_work = pass.number;
            }
            job(pass, visible);
            if (cancelled) return;
            const std::lock_guard lock(mailbox->mutex);
            mailbox->answer.swap(visible);
            mailbox->answered = std::exchange(mailbox->in_work, 0);
        });
}

void CullingWorker::Post(const CullingPass& pass) {
    const std::lock_guard lock(_mailbox->mutex);
    _mailbox->question = pass;
}

bool CullingWorker::TakeAnswer(std::uint32_t number, CullingPass::Answer& visible) {
    const std::lock_guard lock(_mailbox->mutex);
    if (std::exchange(_mailbox->answered, 0) != number) return false;
    visible.swap(_mailbox->answer);
    return true;
}

void CullingWorker::CheckThreadResponseTime(double now) {
    {
        const std::lock_guard lock(_mailbox->mutex);
        if (_mailbox->in_work != _held) _held_since = now;
        _held = _mailbox->in_work;
    }
    if (_held == 0 || now - _held_since <= THREAD_RESPONSE_PERIOD) return;
    engine::LogError("NOTE. Thread interrupted. Reseting");
    _thread->Abandon();
    StartThread();
}
