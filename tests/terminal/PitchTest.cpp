#include <gmock/gmock.h>

#include <regex>
#include <set>

#include "host/Stage.h"
#include "libs/Text.h"
#include "support/MatchStage.h"
#include "terminal/Contrast.h"
#include "terminal/PageReader.h"
#include "terminal/Pitch.h"
#include "terminal/Styles.h"

namespace club::terminal {
namespace {

struct PitchFromAbove : match::MatchStage {
  void putAllOnPitch(playback::Vec3 at) {
    for (const playback::Slot slot : playback::athleteSlots)
      scene().playback.characters[slot].pose.position = at;
  }
};

TEST_F(PitchFromAbove, ShowsTheFootballerWithTheBallEvenInACrowd) {
  kickOff();
  frame(5);
  c.seconds(1);
  playback::Playback& shown = scene().playback;
  std::set<std::string> there;
  int number = 10;
  putAllOnPitch({1, 0, 10});
  for (const playback::Slot slot : playback::athleteSlots) {
    info->athlete(shown.live.athleteIdAt(slot)).set("number", ++number);
    there.insert(std::to_string(number) + (slot.isInPlayerTeam() ? "" : "."));
  }
  shown.live.ballHandler = playback::athleteSlots.back();
  shown.ball.position = {1, 0, 10};
  std::vector<std::string> lines = pitchFromAbove(scene(), 12, 48);
  EXPECT_THAT(withoutStyles(lines.back()), testing::HasSubstr(" ours →   ← theirs (7.) "));
  shown.characters[playback::playerGoalkeeper].pose.position.z = -50;
  EXPECT_THAT(withoutStyles(pitchFromAbove(scene(), 12, 48).back()),
              testing::HasSubstr(" theirs (7.) →   ← ours "));
  lines.pop_back();
  const std::string pitch = withoutStyles(join(lines, "\n"));
  EXPECT_THAT(pitch, testing::ContainsRegex("● ?32\\.|32\\. ?●"));
  const std::regex figure("[0-9]+\\.?");
  for (std::sregex_iterator found(pitch.begin(), pitch.end(), figure), end; found != end; ++found)
    EXPECT_EQ(there.erase(found->str()), 1u) << pitch;
  EXPECT_LE(there.size(), 20u) << "must show at least two footballers";
}

TEST_F(PitchFromAbove, PassReceiversCanBeClickedEvenInACrowd) {
  constexpr playback::Slot passer{9};
  kickOff();
  playback::MatchFrame& asked = frame(1);
  for (playback::Pose& pose : asked.poses) pose.position = {1, 0, 10};
  asked.actions = {{.slot = passer,
                    .type = playback::ActionType::ManualOperate,
                    .offer = playback::OfferedActions{.passList = {{.target = 3}, {.target = 4}},
                                                      .manualOperateTimes = 2}}};
  asked.prompts = {{playback::PromptKind::Choice, passer}};
  frame(100);
  c.seconds(2);
  const Lines lines = pitchFromAbove(scene(), 12, 48, choicesOf(pageOf(stage().root())));
  const std::string pitch = withoutStyles(join(lines, "\n"));
  size_t bracketed = 0, clickable = 0;
  for (const int receiver : {3, 4}) {
    const std::string number = info->athlete({receiver})["number"].text();
    EXPECT_THAT(pitch, testing::ContainsRegex("[^0-9)]\\(" + number + "\\)[^0-9(]"));
    bracketed += number.size() + 2;
  }
  for (const ClickArea& area : paint(lines).clickAreas) clickable += area.to - area.from;
  EXPECT_EQ(clickable, bracketed);
}

TEST_F(PitchFromAbove, CanBeReadOnAnyBackground) {
  kickOff();
  frame(5);
  c.seconds(1);
  terminalFeatures = {.canMoveCursor = true, .hasColors = true};
  for (const std::string& line : pitchFromAbove(scene(), 12, 48))
    EXPECT_GE(lowestContrast(paint({line})), minContrast) << withoutStyles(line);
  terminalFeatures = {};
}

TEST_F(PitchFromAbove, LongTextDoesNotShrinkThePitch) {
  const auto pitchWith = [&](size_t lines) {
    Page page;
    page.score = "Own 0-0 Other";
    page.body = {Section{"", std::vector<Entry>(lines, {"told", {{.text = std::string(20, 'w')}}, {}}), {}}};
    Lines grass;
    for (const std::string& line : layOutMatch(scene(), page, {15, 50}).lines)
      grass.push_back(withoutStyles(line).substr(0, 20));
    return grass;
  };
  putAllOnPitch({1, 0, 10});
  EXPECT_EQ(pitchWith(1), pitchWith(30));
}

}  // namespace
}  // namespace club::terminal
