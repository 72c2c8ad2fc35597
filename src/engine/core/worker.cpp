#include "engine/core/worker.h"

#include <chrono>

namespace engine {

Worker::Worker(std::function<void(const Cancelled& cancelled)> job)
    : thread_([job = std::move(job), cancelled = cancelled_] {
          try {
              while (!*cancelled) {
                  job(*cancelled);
                  std::this_thread::sleep_for(std::chrono::milliseconds(10));
              }
          } catch (...) {  // nobody here may log it; whoever misses the work makes a new worker
          }
      }) {}

Worker::~Worker() {
    *cancelled_ = true;
    if (thread_.joinable()) thread_.join();
}

void Worker::Abandon() {
    *cancelled_ = true;
    if (thread_.joinable()) thread_.detach();
}

}  // namespace engine
