#include "terminal/Newcomer.h"

#include "features/story/Story.h"
#include "game/Screens.h"

namespace club::terminal {

void playNewcomer(Pilot& pilot) {
  pilot.arrives(Login.path);
  pilot.tap("loginBtn");
  pilot.tap("touchArea");
  pilot.playMatch();

  pilot.arrives(CrestCreation.path);
  pilot.tap("random");
  pilot.tap("btnConfirm");
  pilot.arrives(KitCreation.path);
  pilot.tap("btnContinue");
  pilot.arrives(NameCreation.path);
  pilot.write("teamName", "Harbour Town");
  pilot.tap("btnContinue");
  pilot.arrives(Home.path);

  // The tutorial leads him to his first match and its reward.
  pilot.tap("C1/btnContinue");
  pilot.tap("btnStart");
  pilot.tap("questBoxView/enterBtn");
  pilot.arrives(StoryMap.path);
  pilot.closeDialogs();  // the story's first words
  pilot.tap("C3/btnContinue");
  pilot.tap("0/touchMask");
  while (!story::Stage{"Q101"}.cleared()) {
    pilot.tap("startBtn");
    pilot.playMatch();
  }
  pilot.closeDialogs();
  for (const char* speaker : {"S22", "S23", "C1"}) pilot.tap(speaker + std::string("/btnContinue"));
  pilot.tap("btnBack");
  pilot.arrives(Home.path);

  pilot.tap("btnSign");
  pilot.closeDialogs();
  pilot.tap("btnFormation");
  pilot.tap("automaticBtn");
  pilot.tap("saveBtn");
  pilot.tap("btnBack");
  pilot.arrives(Home.path);
}

}  // namespace club::terminal
