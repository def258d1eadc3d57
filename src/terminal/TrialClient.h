// The client with a trial server and a club. At level 0, the player is new.
//
//   TrialClient client(20, {.folder = folder, .content = PROJECT_DIR});
//   client.host.frame(1.0 / 32);
#pragma once

#include "host/Host.h"
#include "terminal/ComputerClock.h"
#include "trial/GameServer.h"

namespace club::terminal {

struct TrialClient {
  GameServer server;
  Host host;
  Value club;
  Value remembered;
  std::string saveError;
  std::string loadError;

  // `otherServer` replaces the trial server. With `savesClub`, the next start continues with this club.
  explicit TrialClient(int level, HostOptions options, const std::string& otherServer = "",
                       bool savesClub = false, double date = now().date);

  void save();
};

void markTutorialFinished(const Value& seen);

}  // namespace club::terminal
