// A game client with its own trial server, here with a club at level 20:
//
//   TrialClient client(20, {.folder = folder, .contentFolder = PROJECT_DIR}, {.savesClub = true});
//   client.host.runFrame(1.0 / 32);
#pragma once

#include "host/Host.h"
#include "terminal/ComputerClock.h"
#include "trial/GameServer.h"

namespace club::terminal {

struct TrialOptions {
  std::string otherServer{};  // an address to use instead of the trial server
  bool savesClub = false;
  double date = now().date;
};

struct TrialClient {
  GameServer server;
  Host host;
  Value clubInfo;
  Value clubState;
  std::string saveError;
  std::string loadWarning;

  TrialClient(int levelOfNewClub, HostOptions hostOptions, const TrialOptions& options = {});

  void save();
};

}  // namespace club::terminal
