#include <gmock/gmock.h>

#include <regex>
#include <set>

#include "libs/Text.h"
#include "support/MatchStage.h"
#include "terminal/Pitch.h"

namespace club::terminal {
namespace {

struct PitchFromAbove : match::MatchStage {
  void putAllOnPitch(playback::Vec3 at) {
    for (const playback::Slot slot : playback::allSlots) scene().playback.characters[slot].pose.position = at;
  }
};

// The man on the ball among them, and nobody who isn't there
TEST_F(PitchFromAbove, ACrowdShowsWhoHasRoom) {
  kickOff();
  frame(5);
  c.seconds(1);
  playback::Playback& shown = scene().playback;
  std::set<std::string> there;
  int number = 10;
  putAllOnPitch({1, 0, 10});
  for (const playback::Slot slot : playback::allSlots) {
    info->athlete(shown.live.athleteAt(slot)).set("number", ++number);
    there.insert(std::to_string(number) + (slot.isOwn() ? "" : "."));
  }
  shown.live.ballHandler = playback::allSlots.back();
  shown.ball.position = {1, 0, 10};
  std::vector<std::string> lines = pitchFromAbove(scene(), 12);
  EXPECT_THAT(lines.back(), testing::HasSubstr("7 yours  7. theirs  o ball"));
  lines.pop_back();
  const std::string pitch = join(lines, "\n");
  EXPECT_THAT(pitch, testing::ContainsRegex("o ?32\\.|32\\. ?o"));
  const std::regex figure("[0-9]+\\.?");
  for (std::sregex_iterator found(pitch.begin(), pitch.end(), figure), end; found != end; ++found)
    EXPECT_EQ(there.erase(found->str()), 1u) << pitch;
  EXPECT_LE(there.size(), 20u) << "several had room";
}

// In a window of 50x16 with a line for hints, a score of one and four lines of choices
TEST_F(PitchFromAbove, GoesBeforeWhatIsToldBesideAMatch) {
  const auto told = [](const char* words) { return Part{"", {{words, {words}, {}}}, {}}; };
  const auto choice = std::make_shared<View>();
  const Part ways{
      "your choice", std::vector<Entry>(4, {"way", {std::string(45, 'w')}, {{choice, "", "way"}}}), {}};
  Page page;
  page.score = "Own 0-0 Other";
  page.body = {told("commentary"), told("on the ball"), ways, told("skills"), told("goal")};
  const Window window{15, 50};
  makeRoomForPitch(scene(), window, page);
  EXPECT_EQ(page.body.size(), 5u) << "nobody has come onto it";
  putAllOnPitch({1, 0, 10});
  makeRoomForPitch(scene(), {9, 40}, page);
  EXPECT_EQ(page.body.size(), 5u) << "there is room for neither";
  Page atBreak = page;
  atBreak.body[1].loose.push_back(
      {"break", {}, {{.view = choice, .label = "go on", .key = "on", .leadsOn = true}}});
  makeRoomForPitch(scene(), window, atBreak);
  EXPECT_EQ(atBreak.body.size(), 5u) << "he reads it all";
  makeRoomForPitch(scene(), window, page);
  const std::string left = printed(page);
  EXPECT_THAT(left, testing::HasSubstr("commentary"));
  EXPECT_THAT(left, testing::HasSubstr("www"));
  EXPECT_THAT(left, testing::Not(testing::HasSubstr("goal")));
  std::vector<std::string> lines = layOut(page, window).lines;
  lines.resize(window.rows);
  addPitch(scene(), window, lines);
  EXPECT_THAT(lines.back(), testing::HasSubstr("o ball"));
}

}  // namespace
}  // namespace club::terminal
