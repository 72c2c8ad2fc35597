#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

namespace engine {

// A few threads that do jobs in the background, each job once, beginning with the oldest. However many jobs
// come, there are never more threads. A job owns what it works on, and must not touch Refs, items or the log.
class ThreadPool {
public:
    explicit ThreadPool(int thread_count);
    ~ThreadPool();  // waits until all jobs are done
    ThreadPool(const ThreadPool&) = delete;
    ThreadPool& operator=(const ThreadPool&) = delete;

    // Returns at once; any thread may call it. What the job throws ends that job alone.
    void Queue(std::function<void()> job);

private:
    // Waits for a job; none when the pool ends and all are taken.
    std::function<void()> Next();
    void Work();

    std::mutex mutex_;
    std::condition_variable changed_;
    std::deque<std::function<void()>> jobs_;
    bool ending_ = false;
    std::vector<std::thread> threads_;
};

}  // namespace engine
