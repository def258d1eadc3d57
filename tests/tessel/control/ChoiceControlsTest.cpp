#include <gmock/gmock.h>

#include "libs/Json.h"
#include "support/Client.h"
#include "tessel/control/Choices.h"
#include "tessel/control/Dropdown.h"
#include "tessel/control/RadarChart.h"
#include "tessel/control/SortBar.h"

namespace club {
namespace {

using testing::DoubleNear;
using testing::Pointwise;

TEST(Dropdown, ReportsTheSelectedOptionAndCloses) {
  Client c;
  const auto quality = c.open<Dropdown>();
  std::string told;
  quality->onChange = [&](const Value& key) { told = key.text(); };
  quality->initView({{"4", "B"}, {"5", "A"}});
  c.frames(3);
  EXPECT_TRUE(c.isVisible("placeholder"));
  EXPECT_FALSE(c.isVisible("5"));
  c.tap("btnOpen");
  c.tap("5");
  EXPECT_EQ(told, "5");
  EXPECT_EQ(c.text("selected"), "A");
  c.seconds(0.3);
  EXPECT_FALSE(c.isVisible("5") || c.isVisible("placeholder"));
  quality->initView({{"4", "B"}, {"5", "A"}}, 4);
  EXPECT_EQ(c.text("selected"), "B");
}

struct TwoDropdowns : View {
  Ui<Dropdown> position{this, "position"}, nation{this, "nation"};
};

TEST(Dropdown, ClosesWhenAnotherDropdownOpens) {
  Client c;
  const auto both = c.open<TwoDropdowns>();
  both->position->initView({{"GK", "Goalkeeper"}});
  both->nation->initView({{"Italy", "Italy"}});
  c.frames(3);
  for (const char* field : {"position", "nation"}) {
    c.tap(std::string(field) + "/btnOpen");
    c.seconds(0.3);
  }
  EXPECT_FALSE(c.isVisible("GK"));
  c.tap("Italy");
  c.seconds(0.3);
  EXPECT_FALSE(c.isVisible("Italy"));
  EXPECT_TRUE(both->position->selectedKey().isAbsent());
}

TEST(Choices, SingleChoiceModeAllowsOnlyOneSelection) {
  Client c;
  const auto positions = c.open<Choices>();
  const auto afterTaps = [&](bool isOne) {
    positions->isSingleChoice = isOne;
    positions->initView({{"GK", "GK"}, {"DC", "CB"}, {"FC", "CF"}}, Value::list({"GK"}));
    c.frames(3);
    for (const char* touched : {"DC", "FC", "FC"}) c.tap(touched);
    return toJson(positions->selectedKeys());
  };
  EXPECT_EQ(afterTaps(false), R"(["GK","DC"])");
  EXPECT_EQ(afterTaps(true), "[]");
  c.tap("DC");
  c.tap("GK");
  EXPECT_EQ(toJson(positions->selectedKeys()), R"(["GK"])");
  EXPECT_TRUE(c.isVisible("GK/selected"));
  EXPECT_FALSE(c.isVisible("DC/selected"));
}

TEST(SortBar, ASecondTapReversesTheOrderUnlessTheFieldIsDescendingOnly) {
  Client c;
  const auto sorts = c.open<SortBar>(SortBar::Names{"default", "power"});
  sorts->descendingOnlyField = "default";
  std::string told;
  sorts->onChange = [&](const SortOrder& now) { told += now.field + (now.isDescending ? "- " : "+ "); };
  sorts->select({"default", true});
  c.frames(3);
  for (const char* touched : {"default", "power", "power", "default", "default", "power"}) {
    c.tap(touched);
    EXPECT_FALSE(c.isVisible("default/up") || c.isVisible("default/down")) << touched;
  }
  EXPECT_EQ(told, "power- power+ default- power+ ");
  EXPECT_TRUE(c.isVisible("power/up"));
}

TEST(RadarChart, TheScaleGrowsToFitTheLargestValue) {
  Client c;
  const auto ability = c.open<RadarChart>();
  ability->initView({25, 100, 0});
  EXPECT_THAT(ability->normalizedRadii(), Pointwise(DoubleNear(1e-9), {0.5, 1.0, 0.0}));
  ability->initView({75, 300, 0}, 301);
  EXPECT_THAT(ability->normalizedRadii(), Pointwise(DoubleNear(1e-3), {0.289, 0.577, 0.0}));
  ability->moveTo({30000, 7500});
  c.seconds(0.5);
  EXPECT_THAT(ability->normalizedRadii(), Pointwise(DoubleNear(1e-9), {1.0, 0.5}));
}

}  // namespace
}  // namespace club
