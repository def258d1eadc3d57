#include <set>

#include "core/Tables.h"
#include "game/club/Kit.h"
#include "game/club/KitColor.h"
#include "game/club/KitWords.h"
#include "support/Client.h"

namespace club {
namespace {

const char *light = "0.9,0.9,0.9,1", *dark = "0.1,0.1,0.1,1", *medium = "0.8,0.1,0.1,1";

TEST(Kit, NumbersContrastWithTheShirt) {
  Client c;
  const std::string black = "0.141,0.141,0.141,1", red = "0.690,0.047,0.047,1", white = "0.803,0.803,0.803,1";
  const struct {
    const char *first, *second;
    std::string number;
  } cases[] = {{light, light, black},  {dark, dark, white},   {light, dark, red},     {dark, light, red},
               {medium, light, black}, {medium, dark, white}, {medium, medium, white}};
  for (const auto& [first, second, number] : cases) {
    const Value kit = {{"maskRedChannel", first}, {"maskGreenChannel", second}, {"maskBlueChannel", second}};
    setReadableNumberColors(kit);
    EXPECT_EQ(kit["backNumColor"], number) << first << " and " << second;
    EXPECT_EQ(kit["trouNumColor"], second == light ? black : white);
  }
}

TEST(Kit, AColoursHueIsCalculatedFromItsRgbValues) {
  EXPECT_DOUBLE_EQ(hsvOf("0, 0.5, 0.5, 1").hue, 180);
  EXPECT_DOUBLE_EQ(hsvOf("1,0,0.5,1").hue, 330);
  EXPECT_EQ(hsvOf("0.4,0.4,0.4,1").hue, 0);
  EXPECT_EQ(hsvOf("").value, 0);
}

TEST(Kit, EveryColourOptionHasItsOwnName) {
  Client c;
  std::set<std::string> names;
  for (const auto& [id, colors] : tables()["TeamLogoColor"].entries())
    EXPECT_TRUE(names.insert(describeColors(colors)).second) << describeColors(colors);
}

TEST(Kit, TheGoalkeeperWearsAContrastingColour) {
  Client c;
  const double fromRed = hsvOf(keeperKitFor({{"maskRedChannel", "1,0,0,1"}})["maskRedChannel"]).hue;
  EXPECT_GT(std::min(fromRed, 360 - fromRed), 120);
}

TEST(Kit, ColoursThatDifferOnlyInBlueCountAsSimilar) {
  const struct {
    const char *a, *b;
    bool isClose;
  } cases[] = {{"1,1,1,1", "0.8,0.8,0.8,1", false},
               {"1,1,1,1", "0.81,0.81,0.81,0", true},
               {"0.5,0.5,0.5,1", "0.5,0.5,1,1", true},  // differences in blue hardly count
               {"0.5,0.5,0.5,1", "0.5,0.9,0.5,1", false}};
  for (const auto& [a, b, isClose] : cases) EXPECT_EQ(areColorsSimilar(a, b), isClose) << a << " and " << b;
}

TEST(Kit, ANewPatternKeepsTheKitsColours) {
  Client c;
  const Value crest = {{"boardId", "Board1"}, {"colorId", "1"}};
  const Kits first = kitsFor(crest), second = kitsFor(crest, true);
  EXPECT_EQ(first.home["maskRedChannel"], second.home["maskRedChannel"]);
  EXPECT_EQ(first.homeGk, second.homeGk);
  EXPECT_EQ(first.away["mask"], "Mask_01") << "the away kit must keep its own pattern";
  EXPECT_EQ(second.away["mask"], second.home["mask"]);
  EXPECT_EQ(second.spectators["maskTex"], tables()["ShirtMask"][second.home["mask"]]["auditorMask"]);
  EXPECT_FALSE(first.away.has("shirtName"));
}

TEST(Kit, APresetCrestComesWithItsOwnKits) {
  Client c;
  const Kits first = kitsFor("TavelorPlayer"), second = kitsFor("TavelorPlayer", true);
  EXPECT_EQ(first.home["mask"], "Mask_09");
  EXPECT_EQ(second.home["mask"], second.away["mask"]);
  EXPECT_EQ(second.small, first.small);
  EXPECT_EQ(second.spectators, first.spectators);
  EXPECT_EQ(tables()["InitShirt"][tables()["InitTeam"]["TavelorPlayer"]["homeKit"]]["mask"], "Mask_09")
      << "the table must not change";
}

}  // namespace
}  // namespace club
