// A game client with its own trial server and a club of the given level. At level 0, the player still has to
// create the club.
//
//   TrialClient client(20, {.folder = folder, .contentFolder = PROJECT_DIR});
//   client.host.runFrame(1.0 / 32);
#pragma once

#include "host/Host.h"
#include "terminal/ComputerClock.h"
#include "trial/GameServer.h"

namespace club::terminal {

struct TrialClient {
  GameServer server;
  Host host;
  Value clubProfile;
  Value clubState;
  std::string saveError;
  std::string loadError;

  // `otherServer` replaces the trial server. With `savesClub`, the club is saved for the next start.
  explicit TrialClient(int level, HostOptions options, const std::string& otherServer = "",
                       bool savesClub = false, double date = now().date);

  void save();
};

void markTutorialFinished(const Value& progress);

}  // namespace club::terminal
