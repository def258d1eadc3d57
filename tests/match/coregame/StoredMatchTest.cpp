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

struct Known {
  int version;
  int hashKey;  // proves how the match went
};
// A new number means a new version: matches stored before would come out differently.
constexpr Known known{2, 1232882603};

int hashKeyOf(const Value& record) {
  MatchInfoModel info;
  info.initWithProtocol(record);
  playback::Simulation match(writeJson(info.data));
  int hashKey = 0;
  while (!match.isOver()) {
    for (const playback::MatchFrame& frame : match.advance(1e9))
      if (frame.keyFrame) hashKey = frame.keyFrame->hashKey.value_or(0);
    for (const auto ask : {playback::Ask::Choice, playback::Ask::Shot, playback::Ask::Stoppage})
      match.answer(ask);
  }
  return hashKey;
}

TEST(StoredMatch, PlaysTheSameInEveryClientOfItsVersion) {
  Client c;
  std::ifstream file(PROJECT_DIR "/testdata/1");
  const Value record = readJson(std::string(std::istreambuf_iterator<char>(file), {}));
  record["baseInfo"].set("isReplay", true);
  for (const char* side : {"player", "opponent"}) record[side].set("tactics", {});
  EXPECT_EQ(known.version, emulator::coreGameVer);
  EXPECT_EQ(hashKeyOf(record), known.hashKey);
}

}  // namespace
}  // namespace club::match
