#include "terminal/Newcomer.h"

#include "ui/club/Creation.h"
#include "ui/home/Home.h"
#include "ui/login/Login.h"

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

  pilot.tap("btnSign");
  pilot.closeDialogs();
  pilot.tap("btnFormation");
  pilot.tap("automaticBtn");
  pilot.tap("saveBtn");
  pilot.tap("btnBack");
  pilot.arrives(Home.path);

  pilot.tap("btnStart");
  pilot.tap("questBoxView/enterBtn");
  pilot.tap("startBtn");
  pilot.playMatch();
  pilot.closeDialogs();
  pilot.tap("btnBack");
  pilot.arrives(Home.path);
}

}  // namespace club::terminal
