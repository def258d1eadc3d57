// Replays of the latest matches
#include "trial/ModeTest.h"

namespace club {
namespace {

using VideosTest = ModeTest;

TEST_F(VideosTest, OnlyTheFiveLatestFinishedMatchesCanBeReplayed) {
  for (int goals = 1; goals <= 7; ++goals) play(goals, 0, {{"version", 3}, {"ops", {{"9", 1}}}});
  play(8, 0, {{"isGiveUp", true}});
  const Value list = ask(server, "video/info").val["list"];
  ASSERT_EQ(list.size(), 5);
  EXPECT_EQ(list[0]["p"]["score"], 7) << "the latest, but none that was given up";
  EXPECT_EQ(list[4]["p"]["score"], 3);
  EXPECT_EQ(list[0]["ver"], 3);
  const Value video = ask(server, "video/video", {{"vid", list[0]["vid"]}}).val["video"];
  EXPECT_EQ(video["ops"]["9"], 1);
  EXPECT_EQ(video["opponent"]["teamName"], list[0]["o"]["name"]);
}

}  // namespace
}  // namespace club
