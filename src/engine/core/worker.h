#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <thread>

namespace engine {

// One thread in the background that does a job again and again, with a rest of 10 ms in between, until the
// job fails. When it hangs, abandon the worker and make a new one: the old thread ends by itself, and its job
// looks at `cancelled` before it writes anything that others see.
class Worker {
public:
    using Cancelled = std::atomic<bool>;
    // The job owns what it works on, or shares it by shared_ptr. It must not touch Refs, items or the log.
    explicit Worker(std::function<void(const Cancelled& cancelled)> job);
    ~Worker();  // waits for the job that is running
    Worker(const Worker&) = delete;
    Worker& operator=(const Worker&) = delete;

    // Lets go of a job that takes too long; nobody waits for it any more.
    void Abandon();

private:
    std::shared_ptr<Cancelled> cancelled_ = std::make_shared<Cancelled>(false);
    std::thread thread_;
};

}  // namespace engine
