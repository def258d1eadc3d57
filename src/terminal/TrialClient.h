// A game client with its own trial server, here with a club at level 20:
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
  Value clubInfo;
  Value clubState;
  std::string saveError;
  std::string loadWarning;

  // `level` applies to a new club. `otherServer` is an address to use instead of the trial server.
  explicit TrialClient(int level, HostOptions options, const std::string& otherServer = "",
                       bool isClubPersistent = false, double date = now().date);

  void save();
};

void markTutorialFinished(const Value& progress);

}  // namespace club::terminal
