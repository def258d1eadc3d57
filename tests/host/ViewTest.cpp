#include <gmock/gmock.h>

#include "host/Animator.h"
#include "host/Tween.h"
#include "host/Ui.h"
#include "host/View.h"
#include "support/Client.h"

namespace club {
namespace {

using testing::DoubleNear;
using testing::ElementsAre;
using testing::Field;

std::vector<std::string> spoken;

struct Speaking : View {
  void awake() override { say("awake"); }
  void onEnable() override { say("onEnable"); }
  void start() override { say("start"); }
  void onDisable() override { say("onDisable"); }
  void onDestroy() override { say("onDestroy"); }
  void say(const char* what) { spoken.push_back(objectName + ' ' + what); }
};

std::vector<std::string> said() { return std::exchange(spoken, {}); }

struct Outer : Speaking {
  Ui<Speaking> inner{this, "inner"};
  Outer() { objectName = "outer"; }

 private:
  void update() override { say("update"); }
};

TEST(View, ReceivesItsLifecycleCallsInOrder) {
  Client c;
  const auto view = c.open<Outer>();
  EXPECT_THAT(said(), ElementsAre("outer awake", "outer onEnable", "inner awake", "inner onEnable"));
  c.frames();
  EXPECT_THAT(said(), ElementsAre("outer start", "inner start", "outer update"));
  view->hide();
  c.frames();
  view->show();
  EXPECT_THAT(said(), ElementsAre("outer onDisable", "inner onDisable", "outer onEnable", "inner onEnable"));
  view->destroy();
  view->destroy();
  EXPECT_TRUE(view->isBeingDestroyed() && !view->isDestroyed());
  c.frames();
  EXPECT_THAT(said(), ElementsAre("outer update", "outer onDisable", "inner onDisable", "outer onDestroy",
                                  "inner onDestroy"));
  EXPECT_FALSE(isAlive(view));
  view->show(false);
  view->clearChildrenNow();
  view->moveTo(stage().root());
  view->destroyNow();
  c.frames();
  EXPECT_THAT(said(), ElementsAre());
}

TEST(View, CanReplaceItselfWithAnotherViewWhileStarting) {
  Client c;
  struct Breeding : Speaking {
    void start() override {
      stage().root().add(make<Outer>());
      destroyNow();
    }
  };
  c.open<Breeding>();
  said();
  c.frames();
  EXPECT_THAT(said(), ElementsAre("outer awake", "outer onEnable", "inner awake", "inner onEnable",
                                  " onDisable", " onDestroy", "outer start", "inner start", "outer update"));
  c.host().restart();
  c.frames();
  said();
}

TEST(View, AnErrorInOneViewDoesNotStopOthers) {
  Client c;
  struct Failing : View {
    void update() override { throw std::runtime_error("broken"); }
  };
  struct Counting : View {
    int updates = 0;
    void update() override { ++updates; }
  };
  c.open<Failing>();
  const auto other = c.open<Counting>();
  c.frames(2);
  EXPECT_EQ(other->updates, 2);
  EXPECT_THAT(c.errors(), testing::HasSubstr("broken"));
}

TEST(Node, ClearedChildrenAreRemovedAtTheEndOfTheFrame) {
  Client c;
  const auto parent = c.open<Node>();
  for (int i = 0; i < 3; ++i) parent->add(make<Node>());
  parent->clearChildren();
  EXPECT_EQ(parent->children().size(), 3);
  c.frames();
  EXPECT_EQ(parent->children().size(), 0);
}

TEST(Node, AChildBeingDestroyedCanRemoveItsParentsOtherChildren) {
  Client c;
  struct Last : View {
    Node* list = nullptr;
    void onDestroy() override {
      if (auto* cleared = std::exchange(list, nullptr)) cleared->clearChildrenNow();
    }
  };
  const auto list = c.open<Node>();
  list->add(make<Node>());
  const auto last = make<Last>();
  list->add(last);
  last->list = list.get();
  list->destroyNow();
  EXPECT_TRUE(list->isDestroyed() && last->isDestroyed());
}

TEST(Node, HidingOrDestroyingANodeSkipsNoChildIfAnotherMovesAway) {
  Client c;
  struct Leaving : View {
    std::string leavesIn;
    std::vector<std::shared_ptr<Node>> along;
    void onEnable() override { leave("onEnable"); }
    void onDisable() override { leave("onDisable"); }
    void onDestroy() override { leave("onDestroy"); }
    void leave(const std::string& message) {
      if (leavesIn != message) return;
      for (const auto& each : along) each->moveTo(stage().root());
      moveTo(stage().root());
    }
  };
  for (const char* message : {"onEnable", "onDisable", "onDestroy"})
    for (const size_t others : {0, 2}) {
      const auto list = c.open<Node>();
      list->hide();
      for (size_t i = 0; i < others; ++i) list->add(make<Node>());
      const auto leaving = make<Leaving>();
      leaving->leavesIn = message;
      leaving->along = list->children();
      const auto last = make<Node>();
      list->add(leaving);
      list->add(last);
      list->show();
      EXPECT_TRUE(last->isVisible()) << message << " with " << others;
      list->hide();
      EXPECT_FALSE(last->isVisible()) << message << " with " << others;
      list->destroyNow();
      EXPECT_TRUE(last->isDestroyed()) << message << " with " << others;
    }
}

TEST(Node, HasOnlyOneParentAndIsDestroyedWhenAddedToADestroyedNode) {
  Client c;
  const auto first = c.open<Node>(), second = c.open<Node>(), child = c.open<Node>();
  first->add(child);
  second->add(child);
  EXPECT_EQ(first->children().size(), 0);
  EXPECT_EQ(stage().root().children().size(), 2);
  const auto late = c.open<Node>();
  second->destroyNow();
  late->moveTo(*second);
  c.frames();
  EXPECT_FALSE(isAlive(late)) << "a child added to a destroyed node must be destroyed, too";
  first->add(late);
  EXPECT_EQ(first->children().size(), 0);
}

TEST(Node, CanBeReorderedAmongItsSiblings) {
  Client c;
  const auto parent = c.open<Node>();
  for (const char* name : {"a", "b", "c"}) {
    parent->add(make<Node>());
    parent->children().back()->objectName = name;
  }
  parent->find("a")->setSiblingIndex(1);
  parent->find("c")->setSiblingIndex(0);
  std::string order;
  for (const auto& child : parent->children()) order += child->objectName;
  EXPECT_EQ(order, "cba");
  EXPECT_THROW(parent->moveTo(*parent->find("a")), std::logic_error);
}

TEST(Node, ConvertsBetweenLocalAndScreenCoordinates) {
  Client c;
  const auto board = c.open<Node>(), token = c.open<Node>();
  board->position = {100, 50};
  board->scale = {2, 2};
  board->rotation = 90;
  board->add(token);
  token->position = {10, 0};
  const auto near = [](Vec2 expected) {
    return AllOf(Field(&Vec2::x, DoubleNear(expected.x, 1e-9)),
                 Field(&Vec2::y, DoubleNear(expected.y, 1e-9)));
  };
  EXPECT_THAT(token->toScreen(), near({100, 70}));
  EXPECT_THAT(token->toScreen({0, 5}), near({90, 70}));
  EXPECT_THAT(token->fromScreen({90, 70}), near({0, 5}));
}

TEST(Animator, AnEndCallbackCanPlayTheClipAgain) {
  Client c;
  int ends = 0;
  const auto body = c.open<Animator>();
  body->add({"Open", 1, [&] {
               if (++ends < 2) body->play("Open");
             }});
  body->play("Open");
  c.seconds(0.5);
  EXPECT_EQ(ends, 0);
  c.seconds(3);
  EXPECT_EQ(ends, 2);
}

TEST(Animator, ALoopingClipPlaysUntilItIsStopped) {
  Client c;
  const auto body = c.open<Animator>(Clips{{.name = "Stay", .length = 1, .loops = true}});
  const Deferred<bool> finished = body->play("Stay");
  c.seconds(3);
  EXPECT_FALSE(finished.hasValue());
  body->stop();
  EXPECT_TRUE(finished.hasValue());
}

TEST(Animator, TellsTheAwaitingTaskWhetherTheClipFinished) {
  Client c;
  const auto body = c.open<Animator>(Clips{{"Open", 1}, {"Leave", 1}});
  std::vector<bool> whole;
  const auto play = [&](const char* state) {
    launch([&, state]() -> Task<> { whole.push_back(co_await body->play(state)); });
  };
  play("Open");
  play("Leave");
  EXPECT_THAT(whole, ElementsAre(false)) << "the first clip was interrupted";
  c.seconds(1);
  EXPECT_THAT(whole, ElementsAre(false, true));
  play("Open");
  body->destroy();
  c.seconds(1);
  EXPECT_THAT(whole, ElementsAre(false, true, false));
}

TEST(Animator, AnEndCallbackCanStopOrDestroyTheAnimator) {
  Client c;
  for (const bool destroys : {false, true}) {
    int calls = 0;
    const auto body = c.open<Animator>();
    const auto end = [&] {
      ++calls;
      if (destroys)
        body->destroyNow();
      else
        body->stop();
    };
    body->add({"Open", 1, end});
    body->play("Open");
    c.seconds(2);
    EXPECT_EQ(calls, 1);
  }
}

TEST(Clock, RealTimeContinuesWhileGameTimeIsPaused) {
  Client c;
  c.host().time.scale = 0;
  std::vector<std::string> over;
  for (const Clock clock : {Clock::Game, Clock::Real}) {
    const std::string name = clock == Clock::Real ? "real " : "game ";
    const auto body =
        c.open<Animator>(Clips{{"Open", 1, [&, name] { over.push_back(name + "clip"); }}}, clock);
    body->play("Open");
    tween(*body, 1).to(body->alpha, 0).withClock(clock).then([&, name] { over.push_back(name + "tween"); });
    launch([&, name, clock]() -> Task<> {
      co_await seconds(1, clock);
      over.push_back(name + "wait");
    });
  }
  c.seconds(0.9);
  EXPECT_THAT(over, ElementsAre());
  c.seconds(0.2);
  EXPECT_THAT(over, ElementsAre("real wait", "real clip", "real tween"));
}

TEST(Animator, ContinuesAfterAnErrorInACallback) {
  Client c;
  int ends = 0;
  const auto fail = [] { throw std::runtime_error("broken"); };
  const auto body = c.open<Animator>(Clips{{"Leave", 1, [&] {
                                              ++ends;
                                              fail();
                                            }}});
  for (int i = 0; i < 2; ++i) {
    body->play("Leave");
    c.seconds(1);
  }
  bool whole = false;
  launch([&]() -> Task<> { whole = co_await tween(*body, 0.1).to(body->alpha, 0).then(fail); });
  c.seconds(0.2);
  EXPECT_THAT(c.errors(), testing::HasSubstr("broken"));
  EXPECT_EQ(ends, 2);
  EXPECT_TRUE(whole);
}

TEST(Pointer, ATapGoesToTheNearestParentWithAHandler) {
  Client c;
  struct Pressed : Speaking {
    void onPointerDown(const PointerEvent&) override { say("down"); }
    void onPointerUp(const PointerEvent&) override { say("up"); }
    void onPointerClick(const PointerEvent&) override { say("click"); }
    void onDrag(const PointerEvent& event) override { say(event.canBecomeClick ? "drag" : "only drag"); }
    Ui<Text> label{this, "label"};
  };
  c.open<Pressed>();
  const auto elsewhere = c.open<Node>();
  c.frames();
  said();
  c.tap("label");
  EXPECT_THAT(said(), ElementsAre(" down", " up", " click"));
  pointer().press(*c.find("label"));
  pointer().move(*elsewhere, {50, 0});
  pointer().release();
  EXPECT_THAT(said(), ElementsAre(" down", " drag", " up"));
}

}  // namespace
}  // namespace club
