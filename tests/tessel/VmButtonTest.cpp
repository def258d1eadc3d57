#include <gmock/gmock.h>

#include "support/Client.h"
#include "tessel/ClickGate.h"
#include "tessel/Dialogs.h"
#include "tessel/View.h"
#include "tessel/VmButton.h"

namespace club {
namespace {

using testing::ElementsAre;

struct Panel : View {
  Ui<VmButton> a{this, "a"}, b{this, "b"};
  std::vector<std::string> log;
  void start() override {
    for (const auto* button : {&a, &b}) {
      const std::string name = (*button)->objectName;
      (*button)->onDown([this, name] { log.push_back(name + " down"); });
      (*button)->onUp([this, name] { log.push_back(name + " up"); });
      (*button)->onClick([this, name] { log.push_back(name + " click"); });
    }
  }
};

struct Buttons : testing::Test {
  Client c;
  std::shared_ptr<Panel> panel = c.open<Panel>();
  Buttons() { c.frames(3); }
  void touch(VmButton& button) {
    pointer().press(button);
    pointer().release();
  }
  std::vector<std::string> log() { return std::exchange(panel->log, {}); }
};

TEST_F(Buttons, ATapBlocksOtherButtonsForAMoment) {
  touch(*panel->a);
  touch(*panel->b);
  EXPECT_THAT(log(), ElementsAre("a down", "a up")) << "clicks come at the end of the frame";
  c.frames();
  EXPECT_THAT(log(), ElementsAre("a click"));
  touch(*panel->b);
  c.frames();
  EXPECT_THAT(log(), ElementsAre());
  touch(*panel->b);
  c.frames();
  EXPECT_THAT(log(), ElementsAre("b down", "b up", "b click"));
}

// The second half of a double tap begins before the player can see the new button, but may end later.
TEST_F(Buttons, IgnoreTapsThatBeganBeforeTheScreenWasReady) {
  clickGate().closeBriefly();
  pointer().press(*panel->a);
  c.seconds(0.5);
  pointer().release();
  c.frames(2);
  EXPECT_THAT(log(), ElementsAre());
  touch(*panel->a);
  c.frames();
  EXPECT_THAT(log(), ElementsAre("a down", "a up", "a click"));
}

TEST_F(Buttons, IgnoreATapIfDisabledOrCoveredInTheSameFrame) {
  const std::function<void(bool)> switches[] = {[&](bool on) { panel->a->acceptTouches(on); },
                                                [&](bool on) { panel->show(on); },
                                                [&](bool on) {
                                                  if (!on) dialogs().showWaitDialog();
                                                }};
  for (const auto& offer : switches) {
    touch(*panel->a);
    offer(false);
    c.frames(2);
    EXPECT_THAT(log(), ElementsAre("a down", "a up"));
    offer(true);
  }
}

TEST_F(Buttons, OnlyOneCanBePressedAtOnce) {
  panel->a->onPointerDown({});
  panel->b->onPointerDown({});
  EXPECT_THAT(log(), ElementsAre("a down"));
  panel->b->onPointerClick({});
  c.frames();
  EXPECT_THAT(log(), ElementsAre("a up")) << "clicking a second button must not click either of them";
}

TEST_F(Buttons, ANewClickHandlerReplacesOnlyTheOneWithTheSameTag) {
  panel->a->onClick([this] { panel->log.push_back("new"); });
  panel->a->onClick("extra", [this](const PointerEvent&) { panel->log.push_back("extra"); });
  c.tap("a");
  EXPECT_THAT(log(), ElementsAre("a down", "a up", "new", "extra"));
  panel->a->removeClickHandler();
  c.tap("a");
  EXPECT_THAT(log(), ElementsAre("a down", "a up", "extra"));
}

TEST_F(Buttons, RepeatFasterAndFasterWhileHeld) {
  std::vector<int> counts;
  int clicks = 0;
  panel->a->onHold(
      {.clickCallback = [&] { ++clicks; }, .durationCallback = [&](int count) { counts.push_back(count); }});
  c.hold("a", 0.3);
  EXPECT_TRUE(clicks == 1 && counts.empty());
  c.hold("a", 0.75);
  EXPECT_THAT(counts, ElementsAre(1, 2, 3));
  EXPECT_EQ(clicks, 1);
  counts.clear();
  panel->a->onHold({.acceleration = 10, .durationCallback = [&](int count) { counts.push_back(count); }});
  c.hold("a", 1.5);
  EXPECT_GT(counts.size(), 11) << "the button must repeat ten times in the first second";
  counts.clear();
  panel->a->onHold({.pause = [](int count) { return 0.5 / count; },
                    .durationCallback = [&](int count) { counts.push_back(count); }});
  c.hold("a", 1.35);
  EXPECT_THAT(counts, ElementsAre(1, 2, 3));
}

TEST_F(Buttons, ChangeTheirLookWhilePressed) {
  const auto up = make<Node>(), down = make<Node>(), selected = make<Node>();
  const auto label = make<Text>();
  label->shadow = Color{0, 0, 0, 0.5};
  panel->a->setLook({.down = {down}, .up = {up}, .select = {selected}, .txt = {label}});
  EXPECT_TRUE(up->isShown() && !down->isShown() && !selected->isShown()) << "before the first press";
  panel->a->onPointerDown({});
  EXPECT_TRUE(down->isShown() && !up->isShown());
  EXPECT_EQ(label->color, (Color{0, 0, 0, 1}));
  panel->a->onPointerUp({});
  EXPECT_TRUE(!down->isShown() && up->isShown());
  EXPECT_EQ(label->color, Color{});
}

}  // namespace
}  // namespace club
