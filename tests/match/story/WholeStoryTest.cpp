// Plays the whole story as a player does: from the home screen, through real matches, and everything after
// them.
#include <gtest/gtest.h>

#include <algorithm>

#include "features/story/Story.h"
#include "game/Screens.h"
#include "rules/TableConstants.h"
#include "support/Account.h"
#include "support/Player.h"
#include "trial/GameServer.h"
#include "trial/Matches.h"

namespace club::story {
namespace {

// The buttons that he taps, in the order of priority
constexpr const char* waysOn[] = {"btnContinue", "confirmBtn", "comfirm", "skip", "startBtn"};

// Added to each attribute, so that his club is three times as strong as the last opponent
constexpr double training = 4000;

struct WholeStory : testing::Test {
  GameServer server;
  Player c{server.options()};
  TrialClub club{1};
  Stage playing;

  WholeStory() {
    for (const Value& card : club.player["cards"].items())
      for (const auto& [attribute, gain] : card["upAttr"].entries())
        card["advanceAttr"].set(attribute, training);
    club.give({{"sp", 10'000}, {"item", makeItemList(CommonConstants::SweepItemId, 500)}});
    club.serve(server);
    applyAccount(club.reply());
    c.open(Home);
  }

  // Does the next possible action. Only the first match of each chapter is played to its end.
  void goOn() {
    if (c.has("nextChapterTitle")) return void(c.back());
    for (const std::string name : waysOn) {
      if (!c.has(name) || (name == "skip" && playing.index() == 0)) continue;
      if (name == "startBtn") playing = selected();
      if (name == "skip") planResult(club, 3, 0);  // saves the time for playing the match
      return c.tap(name);
    }
  }
};

TEST_F(WholeStory, CanBePlayedFromTheFirstStageToTheLast) {
  c.seconds(1);
  for (const char* button : {"btnClose", "btnFormation", "automaticBtn", "saveBtn", "btnBack", "btnStart",
                             "questBoxView/enterBtn"}) {  // he closes the day's calendar
    c.tap(button);
    c.seconds(1);
  }
  const Stage last = finalChapter().stages().back();
  for (int steps = 0; steps < 40'000 && !last.isCleared(); ++steps) {
    goOn();
    c.seconds(1);
  }
  EXPECT_TRUE(last.isCleared()) << "stuck at " << frontier().id << '\n' << c.tree();
  for (int i = 1; i <= finalChapter().number; ++i) EXPECT_TRUE(Chapter{i}.isCleared()) << i;
  // A few matches are lost and repeated.
  EXPECT_LT(std::ranges::count(server.received, "match/match", &ServerRequest::path), 230);
}

}  // namespace
}  // namespace club::story
