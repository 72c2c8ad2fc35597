/*
 * Worker threads share one queue under a mutex: Queue adds at the back and wakes one worker, and
 * each worker takes from the front and runs the job outside the lock.
 */
#include "engine/core/thread_pool.h"

#include <stdexcept>

namespace engine {

ThreadPool::ThreadPool(int thread_count) {
    if (thread_count < 1) throw std::invalid_argument("A pool needs a thread.");
    for (int i = 0; i < thread_count; ++i) threads_.emplace_back(&ThreadPool::Work, this);
}

ThreadPool::~ThreadPool() {
    {
        // Under the lock, so that no worker misses the flag between its check and its wait.
        const std::lock_guard lock(mutex_);
        ending_ = true;
    }
    changed_.notify_all();
    for (std::thread& thread : threads_) thread.join();
}

void ThreadPool::Queue(std::function<void()> job) {
    if (!job) throw std::invalid_argument("There is no job to queue.");
    const std::lock_guard lock(mutex_);
    jobs_.push_back(std::move(job));
    changed_.notify_one();
}

std::function<void()> ThreadPool::Next() {
    std::unique_lock lock(mutex_);
    while (jobs_.empty() && !ending_) changed_.wait(lock);
    // Only reached when ending; the empty function stops the loop in Work.
    if (jobs_.empty()) return nullptr;
    std::function<void()> job = std::move(jobs_.front());
    jobs_.pop_front();
    return job;
}

void ThreadPool::Work() {
    while (const std::function<void()> job = Next()) {
        try {
            job();
        } catch (...) {  // nobody here may log it; a job that can fail tells its caller by itself
        }
    }
}

}  // namespace engine
