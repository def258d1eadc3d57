// The home screen of a realistic club, with replies from the test.
#pragma once

#include "features/home/Home.h"
#include "game/Screens.h"
#include "support/ClubTest.h"

namespace club {

struct HomeScreen : ClubTest {
  explicit HomeScreen(int managerLevel = 20, HostOptions options = {})
      : ClubTest({.level = managerLevel, .host = std::move(options), .answers = false}) {}
  void open() {
    logInAgain();
    c.open(Home);
    c.frames(3);
  }
};

}  // namespace club
