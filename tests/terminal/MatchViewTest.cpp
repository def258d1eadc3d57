#include <gmock/gmock.h>

#include "libs/Text.h"
#include "support/MatchStage.h"
#include "terminal/MatchView.h"

namespace club::terminal {
namespace {

struct MatchView : match::MatchStage {};

TEST_F(MatchView, AnOpponentsNameBringsNoCommandsToTheTerminal) {
  info->getOpponentTeamData().set("teamName", "\033[2JRed\a <b>Star</b>\n");
  EXPECT_EQ(scoreLine(scene()), "Own 0-0 [2JRed <b>Star</b>  00:00");
}

TEST_F(MatchView, NumbersSideBySideDontReadAsOneAndTheBallHidesNone) {
  kickOff();
  frame(5);
  c.seconds(1);
  playback::Playback& shown = scene().playback;
  for (playback::Character& athlete : shown.characters) athlete.pose.position = {};
  std::vector<std::string> numbers{"8", "10", "11"};
  for (size_t i = 0; i < numbers.size(); ++i) {
    const playback::Slot slot = playback::allSlots[i];
    info->athlete(shown.live.athleteAt(slot)).set("number", numbers[i]);
    shown.characters[slot].pose.position = {1, 0, 10};
  }
  shown.ball.position = {1, 0, 10};
  const std::string pitch = join(pitchFromAbove(scene(), 12), "\n");
  for (const std::string& number : numbers)
    EXPECT_THAT(pitch, testing::ContainsRegex("[^0-9.]" + number + "[^0-9.]")) << pitch;
  EXPECT_THAT(pitch, testing::HasSubstr("7 yours  7. theirs  o ball"));
}

}  // namespace
}  // namespace club::terminal
