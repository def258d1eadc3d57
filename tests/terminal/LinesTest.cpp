#include <gmock/gmock.h>

#include "libs/Text.h"
#include "terminal/Lines.h"

namespace club::terminal {
namespace {

using testing::ElementsAre;

TEST(Lines, BreakAtSpacesAndWithinLongWords) {
  EXPECT_THAT(wrapped("the ground is closed", 10), ElementsAre("the ground", "is closed"));
  EXPECT_THAT(wrapped("unfathomable depth", 5), ElementsAre("unfat", "homab", "le", "depth"));
  EXPECT_THAT(wrappedItems({"one", "two", "three"}, 9), ElementsAre("one  two", "three"));
  EXPECT_THAT(wrappedItems({"one", "two\nlines", "three"}, 20), ElementsAre("one", "two", "lines", "three"));
}

TEST(Lines, AreMeasuredInTerminalColumnsNotCharacters) {
  const struct {
    const char* text;
    size_t columns;
  } cases[] = {{"Ann", 3},  {"Zoë", 3}, {"Zoe\u0308", 3}, {"足球", 4}, {"축구", 4}, {"⚽", 2},
               {"👍🏽", 4}, {"❤", 1},   {"❤\uFE0F", 2},   {"ｗ", 2},   {"বিশ্ব", 4}, {"👩‍🦰", 4}};
  for (const auto& [text, columns] : cases) EXPECT_EQ(displayWidth(text), columns) << text;
  EXPECT_EQ(padded("足球", 6), "足球  ");
  std::string balls;
  for (int ball = 0; ball < 90; ++ball) balls += "⚽";
  for (const std::string& line : wrapped(balls, 79)) EXPECT_LE(displayWidth(line), 79u);
  EXPECT_EQ(join(wrapped(balls, 79), ""), balls);
  EXPECT_THAT(wrapped("足球", 1), ElementsAre("足", "球")) << "must end even in the narrowest window";
}

}  // namespace
}  // namespace club::terminal
