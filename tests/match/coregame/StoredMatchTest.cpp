// A match as a server has stored it must play the same again in every later client of the same version: with
// what the description fills in, too.
#include <gtest/gtest.h>

#include <fstream>
#include <iterator>

#include "emulator/Version.h"
#include "game/match/MatchInfoModel.h"
#include "libs/Json.h"
#include "playback/Simulation.h"
#include "support/Client.h"

namespace club::match {
namespace {

// Of the own side: they tell how the match went.
struct Figures {
  double passes = 0, possession = 0, passing = 0;
  bool operator==(const Figures&) const = default;
};
struct Known {
  int version;
  Figures figures;
};
// Other figures mean a new version: matches stored before would come out differently.
constexpr Known known{3, {39, 55, 68}};

Figures figuresOf(const Value& record) {
  MatchInfoModel info;
  info.initWithProtocol(record);
  playback::Simulation match(writeJson(info.data));
  Figures figures;
  while (!match.isOver()) {
    for (const playback::MatchFrame& frame : match.advance(1e9)) {
      if (!frame.keyFrame) continue;
      const Value& stats = frame.keyFrame->playerStats;
      figures = {stats["passTimes"].num(), stats["possession"].num(), stats["passing"].num()};
    }
    for (const auto ask : {playback::Ask::Choice, playback::Ask::Shot, playback::Ask::Stoppage})
      match.answer(ask);
  }
  return figures;
}

TEST(StoredMatch, PlaysTheSameInEveryClientOfItsVersion) {
  Client c;
  std::ifstream file(PROJECT_DIR "/testdata/1");
  const Value record = readJson(std::string(std::istreambuf_iterator<char>(file), {}));
  record["baseInfo"].set("isReplay", true);
  for (const char* side : {"player", "opponent"}) record[side].set("tactics", {});
  EXPECT_EQ(known.version, emulator::coreGameVer);
  EXPECT_EQ(figuresOf(record), known.figures);
}

}  // namespace
}  // namespace club::match
