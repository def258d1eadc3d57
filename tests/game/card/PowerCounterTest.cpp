#include "game/card/PowerCounter.h"
#include "support/Client.h"

namespace club {
namespace {

struct PowerCounterTest : testing::Test {
  Client c;
  std::shared_ptr<PowerCounter> power = c.open<PowerCounter>();

  // The number that each digit shows, or "-" while it's rolling
  std::string shown() {
    std::string faces;
    for (const auto& digit : power->children()) {
      const auto picture = [&](const char* name) {
        return std::dynamic_pointer_cast<Image>(digit->find(name));
      };
      const double turned = picture("topValue")->fill;
      const std::string& face = picture(turned == 1 ? "nextValue" : "midValue")->sprite;
      faces += turned == 0 || turned == 1 ? face.substr(face.rfind('/') + 1, 1) : "-";
    }
    return faces;
  }
  bool rolls() {
    c.frames(2);
    return shown().find('-') != std::string::npos;
  }
};

TEST_F(PowerCounterTest, ShowsTheFirstNumberAtOnceAndAnimatesLaterChanges) {
  power->initPower(1234);
  EXPECT_EQ(shown(), "001234");
  EXPECT_FALSE(rolls());

  power->initPower(1300);
  c.seconds(0.7);  // the first digit has stopped; the next one started 0.25 s later
  EXPECT_EQ(shown(), "001---");
  c.seconds(1);
  EXPECT_EQ(shown(), "001300");
  EXPECT_FALSE(rolls());
}

TEST_F(PowerCounterTest, SkipsTheAnimationIfTheNumberIsUnchangedOrZero) {
  power->initPower(1234);
  for (const double value : {1234., 0.}) {
    power->initPower(value);
    EXPECT_FALSE(rolls()) << value;
  }
  EXPECT_EQ(shown(), "000000");
  power->initPower(51234567, true);
  EXPECT_EQ(shown(), "234567");
}

TEST_F(PowerCounterTest, ANewNumberRestartsTheAnimation) {
  power->initPower(10);
  power->initPower(2222);
  c.seconds(0.4);
  power->initPower(37);
  EXPECT_EQ(shown().substr(0, 4), "0000");
  c.seconds(2);
  EXPECT_EQ(shown(), "000037");
}

TEST(PowerChangeValue, BrieflyShowsHowMuchThePowerChanged) {
  Client c;
  const auto label = c.open<PowerChangeValue>();
  const auto after = [&](double power) {
    label->initPower(power);
    return label->isShown() ? c.text("valueText") : "";
  };
  EXPECT_EQ(after(1000), "");
  EXPECT_EQ(after(950), "-50");
  EXPECT_EQ(after(1000), "+50");
  c.seconds(1);
  EXPECT_EQ(c.find("content")->alpha, 1);
  c.seconds(1.5);
  EXPECT_FALSE(label->isShown());
  label->forget();
  EXPECT_EQ(after(70), "");
}

}  // namespace
}  // namespace club
