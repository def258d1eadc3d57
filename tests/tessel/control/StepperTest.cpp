#include <gmock/gmock.h>

#include "support/Client.h"
#include "tessel/control/Stepper.h"

namespace club {
namespace {

struct Steppers : testing::Test {
  Client c;
  std::shared_ptr<Stepper> count = c.open<Stepper>();
  int told = 0, full = 0;
  Steppers() {
    count->onChange = [this](int number) { told = number; };
    count->onTapBeyondMax = [this] { ++full; };
    count->setRange(1, 5);
    c.frames(3);
  }
};

TEST_F(Steppers, StayWithinTheirLimits) {
  c.tap("plusBtn");
  c.tap("plusBtn");
  EXPECT_EQ(c.text("numTxt"), "3");
  EXPECT_EQ(told, 3);
  c.tap("minusBtn");
  c.tap("minusBtn");
  c.tap("minusBtn");
  EXPECT_EQ(count->number(), 1);
  count->set(9);
  EXPECT_EQ(count->number(), 5);
  count->setRange(1, 2);
  EXPECT_EQ(c.text("numTxt"), "2");
}

TEST_F(Steppers, DisableThePlusOrMinusButtonAtTheLimit) {
  const auto plain = c.open<Stepper>();
  const auto works = [&](const char* button) {
    return std::dynamic_pointer_cast<VmButton>(plain->find(button))->accepts(View::Click);
  };
  plain->setRange(1, 2);
  EXPECT_TRUE(works("plusBtn") && !works("minusBtn"));
  plain->set(2);
  EXPECT_TRUE(!works("plusBtn") && works("minusBtn"));
}

TEST_F(Steppers, HoldingPlusCountsUpToTheMaximumAndReportsItOnce) {
  c.hold("plusBtn", 2);
  EXPECT_EQ(told, 5);
  EXPECT_EQ(full, 1);
  c.hold("plusBtn", 2);
  c.tap("plusBtn");
  EXPECT_EQ(full, 3);
}

TEST_F(Steppers, TheOptionalMaxButtonSelectsTheMaximum) {
  EXPECT_FALSE(c.isVisible("maxBtn"));
  count->showMaxButton(4);
  c.tap("maxBtn");
  EXPECT_EQ(told, 4);
  EXPECT_EQ(full, 0);
}

}  // namespace
}  // namespace club
