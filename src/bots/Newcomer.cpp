#include "bots/Newcomer.h"

#include "core/Edition.h"
#include "features/league/Play.h"
#include "features/story/Story.h"
#include "game/Screens.h"

namespace club::bots {

namespace {

void enterMode(Pilot& pilot, const std::string& box) {
  pilot.tap("btnStart");
  pilot.tap(box + "/enterBtn");
}

void goHome(Pilot& pilot) {
  pilot.tap("btnBack");
  pilot.waitForScreen(Home.path);
}

// Collects the daily reward.
void signIn(Pilot& pilot) {
  // In this edition, a dialog with the first week's gifts covers the sign-in button.
  if (Edition().isOrv) pilot.tap("closeBtn");
  pilot.tap("btnSign");
  pilot.closeDialogs();
}

}  // namespace

void playAsNewcomer(Pilot& pilot) {
  pilot.waitForScreen(Login.path);
  pilot.tap("loginBtn");
  pilot.tap("touchArea");
  pilot.playMatch();

  pilot.waitForScreen(CrestCreation.path);
  pilot.tap("random");
  pilot.tap("btnConfirm");
  pilot.waitForScreen(KitCreation.path);
  pilot.tap("btnContinue");
  pilot.waitForScreen(NameCreation.path);
  pilot.write("teamName", "Harbour Town");
  pilot.tap("btnContinue");
  pilot.waitForScreen(Home.path);

  pilot.tap("C1/btnContinue");
  enterMode(pilot, "questBoxView");
  pilot.waitForScreen(StoryMap.path);
  pilot.closeDialogs();  // the story's introduction
  pilot.tap("C3/btnContinue");
  pilot.tap("0/touchMask");
  while (!story::Stage{"Q101"}.isCleared()) {
    pilot.tap("startBtn");
    pilot.playMatch();
  }
  pilot.closeDialogs();
  for (const char* speaker : {"S22", "S23", "C1"}) pilot.tap(speaker + std::string("/btnContinue"));
  goHome(pilot);

  for (const char* step :
       {"btnPlayers", "cards/0", "btnLevelUp", "level1", "clickButton", "C1/btnContinue", "btnClose"})
    pilot.tap(step);
  pilot.waitForScreen(OwnedCards.path);
  goHome(pilot);

  signIn(pilot);
  pilot.tap("btnFormation");
  pilot.tap("automaticBtn");
  pilot.tap("saveBtn");
  goHome(pilot);
}

void playGameModeTutorials(Pilot& pilot) {
  pilot.tap("touchArea");
  signIn(pilot);

  pilot.tap("btnItem");
  for (const char* step : {"C1/btnContinue", "players/0/btnBuy", "button2"}) pilot.tap(step);
  pilot.closeDialogs();
  goHome(pilot);

  enterMode(pilot, "questBoxView");
  pilot.waitForScreen(StoryMap.path);
  pilot.closeDialogs();
  for (const char* step : {"playerLetterBtn", "C1/btnContinue", "S22/btnContinue", "replyBtn"})
    pilot.tap(step);
  pilot.closeDialogs();
  goHome(pilot);

  enterMode(pilot, "leagueBoxView");
  pilot.tap("C1/btnContinue");
  for (const char* page : {"level/clickArea", "rivals/clickArea"}) {
    pilot.wait(1.5);  // a touch during the page's fade-in would only end the animation
    pilot.tap(page);
  }
  pilot.tap("group1/confirmBtn");
  pilot.waitForScreen(league::Main.path);
  pilot.closeDialogs();  // the sponsor's payment
  pilot.tap("startBtn");
  pilot.playMatch();
  pilot.closeDialogs();
  goHome(pilot);

  enterMode(pilot, "trainBoxView");
  for (const char* step : {"C1/btnContinue", "shoot", "0/btnClick", "train"}) pilot.tap(step);
  pilot.playDrill();
  goHome(pilot);
}

}  // namespace club::bots
