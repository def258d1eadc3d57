#include <gmock/gmock.h>

#include <regex>
#include <set>

#include "libs/Text.h"
#include "support/MatchStage.h"
#include "terminal/Pitch.h"

namespace club::terminal {
namespace {

struct PitchFromAbove : match::MatchStage {};

// The man on the ball among them, and nobody who isn't there
TEST_F(PitchFromAbove, ACrowdShowsWhoHasRoom) {
  kickOff();
  frame(5);
  c.seconds(1);
  playback::Playback& shown = scene().playback;
  std::set<std::string> there;
  int number = 10;
  for (const playback::Slot slot : playback::allSlots) {
    info->athlete(shown.live.athleteAt(slot)).set("number", ++number);
    shown.characters[slot].pose.position = {1, 0, 10};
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

}  // namespace
}  // namespace club::terminal
