#include <gmock/gmock.h>

#include "core/EventSystem.h"
#include "core/Scope.h"
#include "support/Client.h"

namespace club {
namespace {

using testing::ElementsAre;

constexpr Event<> Ended{"Ended"};

struct Board : View {
  std::vector<std::string> lines;
  Scope shown{this};
  void redraw() { lines.push_back("redraw"); }
};

TEST(EventSystem, RemovingAListenerDuringAnEventDoesNotSkipOthers) {
  Client c;
  std::string log;
  std::shared_ptr<Listener> first;
  first = events().addEvent(Ended, [&] {
    log += "a";
    events().removeEvent(*first);
    events().addEvent(Ended, [&] { log += "c"; });
  });
  events().addEvent(Ended, [&] { log += "b"; });
  send(Ended);
  EXPECT_EQ(log, "abc");
  send(Ended);
  EXPECT_EQ(log, "abcbc");
}

TEST(EventSystem, DestroyingAnObjectRemovesItsListeners) {
  Client c;
  const auto board = c.open<Board>();
  board->shown.on(Ended, [&] { board->redraw(); });
  board->destroyNow();
  send(Ended);
  EXPECT_THAT(board->lines, ElementsAre());
}

// Removing a listener may destroy its captures, and their end may remove further listeners.
TEST(EventSystem, AListenersDestructorCanSafelyRemoveOtherListeners) {
  Client c;
  std::string log;
  const auto leaving = [&log](const std::string& name) {
    const auto board = make<Board>();
    board->shown.on(Ended, [] {});
    board->shown.onNativeEvent("Ended", [](const Args&) { return Value(); });
    return [board, name, &log] { log += name; };
  };
  std::vector<std::shared_ptr<Listener>> all;
  for (const char* name : {"a", "b", "c", "d"}) all.push_back(events().addEvent(Ended, leaving(name)));
  events().addEvent(Ended, [&] {
    for (size_t i = 0; i < all.size(); i += 2) events().removeEvent(*all[i]);
    all.clear();
  });
  send(Ended);
  send(Ended);
  EXPECT_EQ(log, "abcdbd");

  for (int i = 0; i < 4; ++i) natevt().reg("Ended", [hold = leaving("")](const Args&) { return Value(); });
  natevt().unreg("Ended");
}

TEST(EventSystem, AnExceptionInAListenerReachesTheSender) {
  Client c;
  int heard = 0;
  events().addEvent(Ended, [&] { ++heard; });
  events().addEvent(Ended, [] { throw std::runtime_error("no"); });
  EXPECT_THROW(send(Ended), std::runtime_error);
  EXPECT_EQ(heard, 1);
  EXPECT_THROW(send(Event<int>{"Ended"}, 5), std::logic_error);
  c.host().restart();
  c.frames();
  send(Ended);
  EXPECT_EQ(heard, 1);
}

int heardAll = 0;
constexpr Event<int> Counted{"Counted"};
LISTEN_TO_EVENT(Counted, [](int more) { heardAll += more; });
LISTEN_TO_EVENT(Counted, [] { throw std::runtime_error("no"); });
LISTEN_TO_EVENT(Counted, [](int more) { heardAll += more; });

TEST(EventSystem, SendSafelyReachesEveryListenerEvenIfOneThrows) {
  Client c;
  heardAll = 0;
  EXPECT_THROW(send(Counted, 1), std::runtime_error);
  EXPECT_EQ(heardAll, 1);
  sendSafely(Counted, 1);
  EXPECT_EQ(heardAll, 3);
  c.host().restart();
  c.frames();
  sendSafely(Counted, 1);
  EXPECT_EQ(heardAll, 5);
  EXPECT_FALSE(c.errors().empty());
}

TEST(Scope, ClearingAScopeStopsItsHandlersAndTasks) {
  Client c;
  const auto board = c.open<Board>();
  board->shown.onNativeEvent("HasSDK", [](const Args&) -> Value { return true; });
  const TaskHandle task = board->shown.run([]() -> Task<> { co_await seconds(5); });
  EXPECT_TRUE(natevt().trig("HasSDK").isTruthy());
  board->shown.clear();
  EXPECT_FALSE(natevt().trig("HasSDK").isTruthy());
  EXPECT_FALSE(task.isRunning());
}

TEST(Scope, IgnoresNewListenersOnceItsOwnerIsDestroyed) {
  Client c;
  const auto board = c.open<Board>();
  board->destroyNow();
  bool heard = false;
  board->shown.on(Ended, [&] { heard = true; });
  board->shown.onNativeEvent("HasSDK", [](const Args&) -> Value { return true; });
  send(Ended);
  EXPECT_FALSE(heard);
  EXPECT_FALSE(natevt().trig("HasSDK").isTruthy());
}

}  // namespace
}  // namespace club
