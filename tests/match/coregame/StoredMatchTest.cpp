// Every later client of the same version must replay a stored match exactly, including the data that the
// client adds to its description.
#include <gtest/gtest.h>

#include <array>
#include <fstream>
#include <iterator>

#include "emulator/Version.h"
#include "game/match/MatchInfoModel.h"
#include "libs/Json.h"
#include "playback/Simulation.h"
#include "support/Client.h"

namespace club::match {
namespace {

// Passes, possession and pass accuracy of the player's team: they show whether the match was the same.
using Figures = std::array<double, 3>;

struct Known {
  int version;
  Figures figures;
};
constexpr Known known{5, {33, 51, 69}};

Figures figuresOf(const Value& record) {
  MatchInfoModel info;
  info.initFrom(record);
  playback::Simulation match(toJson(info.data));
  Figures figures{};
  while (!match.isOver()) {
    for (const playback::MatchFrame& frame : match.advance(1e9)) {
      if (!frame.keyFrame) continue;
      const Value& stats = frame.keyFrame->playerStats;
      figures = {stats["passTimes"].num(), stats["possession"].num(), stats["passing"].num()};
    }
    for (const auto ask :
         {playback::PromptKind::Choice, playback::PromptKind::Shot, playback::PromptKind::Stoppage})
      match.answer(ask);
  }
  return figures;
}

TEST(StoredMatch, HasTheSameResultWhenReplayedInTheSameGameVersion) {
  Client c;
  std::ifstream file(PROJECT_DIR "/testdata/1");
  const Value record = parseJson(std::string(std::istreambuf_iterator<char>(file), {}));
  record["baseInfo"].set("isReplay", true);
  for (const char* side : {"player", "opponent"}) record[side].set("tactics", {});
  EXPECT_EQ(known.version, emulator::coreGameVer) << "Update `known` after raising `coreGameVer`.";
  EXPECT_EQ(figuresOf(record), known.figures)
      << "Stored matches have different results now. If play was meant to change, raise `coreGameVer`.";
}

}  // namespace
}  // namespace club::match
