#include "map/culling_worker.h"

#include <gtest/gtest.h>

#include <atomic>
#include <thread>

#include "engine/core/log.h"

namespace {

CullingPass PassAt(std::uint32_t number, int camera_x) {
    return {.number = number,
            .view = {{camera_x, 0}, {13, 8}},
            .extents = {{-9, -3, 0, 0}, {-9, -2, 0, 0}, {22, 30, 0, 0}, {23, 30, 0, 0}, {10, 10, 8, 9}}};
}

CullingPass::Answer Await(CullingWorker& worker, std::uint32_t number) {
    CullingPass::Answer answer;
    while (!worker.TakeAnswer(number, answer)) std::this_thread::yield();
    return answer;
}

// Holds the thread within the pass of this number until it is opened.
struct Gate {
    std::atomic<bool> reached = false, open = false;

    static CullingWorker::Job At(std::uint32_t number, const std::shared_ptr<Gate>& gate) {
        return [=](const CullingPass& pass, CullingPass::Answer& answer) {
            if (pass.number == number) {
                gate->reached = true;
                gate->reached.notify_all();
                gate->open.wait(false);
            }
            pass.Work(answer);
        };
    }
    void Open() {
        open = true;
        open.notify_all();
    }
};

TEST(CullingThread, SeesWhatReachesIntoTheRadiusButNotItsEdge) {
    CullingWorker worker;
    worker.Post(PassAt(1, 10));
    EXPECT_EQ(Await(worker, 1), CullingPass::Answer({0, 1, 1, 0, 0}));
}

TEST(CullingThread, ALateAnswerIsNotTakenForTheNextPass) {
    const auto gate = std::make_shared<Gate>();
    CullingWorker worker(Gate::At(1, gate));
    worker.Post(PassAt(1, 10));
    gate->reached.wait(false);
    CullingPass::Answer answer;
    EXPECT_FALSE(worker.TakeAnswer(1, answer));

    worker.Post(PassAt(2, 500));
    worker.Post(PassAt(3, -10));
    gate->Open();
    EXPECT_EQ(Await(worker, 3), CullingPass::Answer({1, 1, 0, 0, 0}));
}

TEST(CullingThread, OneThatHangsIsReplacedOnce) {
    engine::Log::Sink log;
    const auto gate = std::make_shared<Gate>();
    CullingWorker worker(Gate::At(1, gate));
    worker.CheckThreadResponseTime(100);
    worker.Post(PassAt(1, 10));
    gate->reached.wait(false);
    for (const double now : {200.0, 201.2}) worker.CheckThreadResponseTime(now);
    EXPECT_TRUE(log.lines.empty());
    for (const double now : {201.4, 201.5, 300.0}) worker.CheckThreadResponseTime(now);
    ASSERT_EQ(log.lines.size(), 1u);
    EXPECT_EQ(log.lines[0].text, "NOTE. Thread interrupted. Reseting");

    worker.Post(PassAt(2, -10));
    gate->Open();
    EXPECT_EQ(Await(worker, 2), CullingPass::Answer({1, 1, 0, 0, 0}));
}

}  // namespace
