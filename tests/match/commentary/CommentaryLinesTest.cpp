#include <gmock/gmock.h>

#include <algorithm>
#include <regex>
#include <set>

#include "core/Tables.h"
#include "match/commentary/CommentaryLines.h"
#include "support/Client.h"

namespace club::commentary {
namespace {

using testing::ElementsAre;
using testing::UnorderedElementsAre;

std::set<Line> saidFor(std::string_view text, const Placeholders& names = {}) {
  std::set<Line> said;
  for (int i = 0; i < 200; ++i) said.insert(composeLine(text, names));
  return said;
}

TEST(CommentaryLines, CanIncludeNamesAndRandomAlternatives) {
  Client c;
  EXPECT_THAT(saidFor("N 11_098", {{"N", {"Welgarth_n"}}}), ElementsAre(Line{"Welgarth_n", "11_098"}));
  EXPECT_THAT(saidFor("N 11_098", {{"N", {}}}), ElementsAre(Line{"11_098"}));
  EXPECT_THAT(
      saidFor("a (b | c d) (e|(f | g))"),
      UnorderedElementsAre(Line{"a", "b", "e"}, Line{"a", "b", "f"}, Line{"a", "b", "g"},
                           Line{"a", "c", "d", "e"}, Line{"a", "c", "d", "f"}, Line{"a", "c", "d", "g"}));
}

TEST(CommentaryLines, HaveMatchingSubtitles) {
  Client c;
  EXPECT_EQ(subtitleOf(Line{"10_189", "2v1", "10_190"}), "That's the first half: 2-1 at the break.");
  EXPECT_EQ(subtitleOf(Line{"10_062", "5v0", "homeTeam", "10_063", "16_098"}),
            "It ends 5-0: our side take the win, and what a show they put on!");
  EXPECT_EQ(subtitleOf(Line{"", "Welgarth_n", "11_098"}), "Welgarth takes the throw.");
  EXPECT_EQ(subtitleOf(Line{"Welgarth_p"}), "Welgarth!");
  EXPECT_EQ(subtitleOf(Line{"11_210", "13_007"}), "What a save by the keeper.");
  EXPECT_EQ(subtitleOf(Line{"16_002", "6", "10_003_2"}),
            "This is the Portuguese league, matchday 6 of the season.");
  EXPECT_EQ(subtitleOf(Line{"16_026", "formation_1", "16_027", "formation_2", "10_022"}),
            "On the board it's a 4-1-2-1-2 against a Parallel MF 3-5-2. Here we go!");
}

// A mistake in the table would otherwise cause silence in some match.
TEST(CommentaryLines, UseOnlyExistingClips) {
  Client c;
  const std::set<std::string> filledIn{"N",    "N2",     "K",       "P",          "S",      "S2",
                                       "team", "loser",  "score",   "greeting",   "round",  "competition",
                                       "ours", "theirs", "weather", "formations", "result", "remark"};
  const std::regex name("[^ (|)]+");
  std::set<std::string> used{"13_001", "13_002", "13_003",
                             "13_004", "13_007", "13_008"};  // these replace names
  for (const auto& [row, occasion] : tables()["Commentary"].entries()) {
    EXPECT_GT(occasion["say"].size(), 0u) << row.text();
    for (const Value& line : occasion["say"].items()) {
      const std::string text = line.text();
      EXPECT_EQ(std::ranges::count(text, '('), std::ranges::count(text, ')')) << text;
      for (std::sregex_iterator at(text.begin(), text.end(), name), end; at != end; ++at) {
        if (filledIn.contains(at->str())) continue;
        EXPECT_TRUE(tables()["CommentaryClips"].has(at->str())) << row.text() << ": " << at->str();
        used.insert(at->str());
      }
    }
  }
  for (const auto& [clip, words] : tables()["CommentaryClips"].entries())
    EXPECT_TRUE(used.contains(clip.text())) << "unused clip: " << clip.text() << ", " << words.text();
}

}  // namespace
}  // namespace club::commentary
