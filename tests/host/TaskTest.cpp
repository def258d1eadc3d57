#include <gmock/gmock.h>

#include "host/Task.h"
#include "host/Tasks.h"
#include "support/Client.h"

namespace club {
namespace {

using testing::ElementsAre;

Task<int> after(double time, int result) {
  co_await seconds(time);
  co_return result;
}

TEST(Task, RunsImmediatelyUpToItsFirstWait) {
  Client c;
  std::vector<std::string> log;
  launch([&]() -> Task<> {
    log.push_back("begun");
    co_await nextFrame();
    log.push_back("frame");
    const int sum = co_await after(1, 2) + co_await after(0, 3);
    log.push_back(std::to_string(sum));
  });
  EXPECT_THAT(log, ElementsAre("begun"));
  c.frames(1);
  EXPECT_THAT(log, ElementsAre("begun", "frame"));
  c.seconds(1);
  EXPECT_EQ(log.size(), 2);
  c.frames(1);
  EXPECT_THAT(log, ElementsAre("begun", "frame", "5"));
  EXPECT_EQ(service<Tasks>().runningCount(), 0);
}

TEST(Task, WaitsTwiceAsLongAtHalfSpeed) {
  Client c;
  c.host().time.scale = 0.5;
  const TaskHandle task = launch([]() -> Task<> { co_await seconds(1); });
  c.seconds(1.9);
  EXPECT_TRUE(task.isRunning());
  c.seconds(0.1);
  EXPECT_FALSE(task.isRunning());
}

TEST(Task, ASecondWaitForTheEndOfTheSameFrameReturnsImmediately) {
  Client c;
  std::vector<int64_t> frames;
  const auto work = [&]() -> Task<> {
    co_await waitForEndOfFrame();
    frames.push_back(hostTime().frame);
    co_await waitForEndOfFrame();
    frames.push_back(hostTime().frame);
    co_await waitForNextEndOfFrame();
    frames.push_back(hostTime().frame);
  };
  launch(work);
  c.frames(2);
  EXPECT_THAT(frames, ElementsAre(1, 1, 2));
}

TEST(Task, StopsAtItsNextWaitOnceItsOwnerIsDestroyed) {
  Client c;
  struct Closing : View {
    std::vector<std::string>* log;
    Task<> close() {
      const std::shared_ptr<void> last(nullptr, [to = log](void*) { to->push_back("freed"); });
      destroyNow();
      log->push_back("goes on");
      co_await nextFrame();
      log->push_back("never");
    }
  };
  std::vector<std::string> log;
  const auto view = c.open<Closing>();
  view->log = &log;
  view->run(view->close());
  c.frames(2);
  EXPECT_THAT(log, ElementsAre("goes on", "freed"));
  EXPECT_FALSE(view->run(view->close()).isRunning()) << "a destroyed view starts no tasks";
}

TEST(Task, ATaskGivenToANewOwnerSurvivesItsOldOwner) {
  Client c;
  const auto first = c.open<Node>(), second = c.open<Node>();
  int frames = 0;
  first->run([&]() -> Task<> {
    co_await TaskOwnerChange{second.get()};
    for (;; ++frames) co_await nextFrame();
  });
  first->destroyNow();
  c.frames(3);
  EXPECT_EQ(frames, 3);
  second->destroyNow();
  c.frames(3);
  EXPECT_EQ(frames, 3);
}

TEST(Task, AnErrorInATaskIsRethrownInTheTaskThatAwaitsIt) {
  Client c;
  const auto fail = []() -> Task<int> {
    co_await nextFrame();
    throw std::runtime_error("no luck");
  };
  std::string caught;
  launch([&]() -> Task<> {
    try {
      co_await fail();
    } catch (const std::exception& error) {
      caught = error.what();
    }
    co_await fail();
  });
  c.frames(3);
  EXPECT_EQ(caught, "no luck");
  EXPECT_EQ(c.errors(), "[ERR] a task: no luck");
  EXPECT_EQ(service<Tasks>().runningCount(), 0);
}

TEST(Task, ReleasesItsCapturesWhenItEnds) {
  Client c;
  const auto held = std::make_shared<int>(1);
  const TaskHandle task = launch([held]() -> Task<> { co_return; });
  EXPECT_EQ(held.use_count(), 1);
}

TEST(Task, StopsWhenItsHandleIsReassigned) {
  Client c;
  int ticks = 0;
  const auto tick = [&](int by) -> Task<> {
    while (true) {
      ticks += by;
      co_await nextFrame();
    }
  };
  TaskHandle handle = launch([&] { return tick(1); });
  handle = launch([&] { return tick(100); });
  c.frames(2);
  EXPECT_EQ(ticks, 301);
}

TEST(Task, SeveralTasksCanAwaitTheSameResult) {
  Client c;
  const Deferred<int> answer;
  int got = 0;
  for (int i = 0; i < 2; ++i) launch([&]() -> Task<> { got += co_await answer; });
  answer.give(7);
  answer.give(8);
  EXPECT_EQ(got, 14);
}

}  // namespace
}  // namespace club
