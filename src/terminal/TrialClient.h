// The client with a club to play with, and the server that knows it. At level 0 the player comes for the
// first time.
//
//   TrialClient client(20);
//   client.host.frame(1.0 / 32);
#pragma once

#include "host/Host.h"
#include "terminal/ComputerClock.h"
#include "trial/GameServer.h"

namespace club::terminal {

struct TrialClient {
  GameServer server;
  Host host;
  Value club;             // its profile, as the trial server has it,
  Value remembered;       // and all else that this knows
  std::string saveError;  // why the club couldn't be saved, or ""
  std::string problem;    // what else the player should know of it, or ""

  // Another server's address takes the trial server's place. A club that lasts goes on where it stopped in
  // this folder.
  explicit TrialClient(int level, HostOptions options, const std::string& otherServer = "",
                       bool isClubSaved = false, double date = now().date);

  // After each answer that has changed the club, and once more at the end: the disk may have been full.
  void save();
};

// The last step of each of its lines counts as seen, so no hand points anywhere.
void finishTutorial(const Value& seen);

}  // namespace club::terminal
