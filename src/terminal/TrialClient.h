// The client with a trial server and a club. At level 0, the player is new.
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
  Value club;                    // the club's profile on the trial server
  Value remembered;              // the rest of the server's data
  std::string saveError;         // why the club couldn't be saved, or ""
  std::string savedClubProblem;  // another problem with the saved club, or ""

  // With the address of another server, the trial server isn't used. A saved club continues in this folder.
  explicit TrialClient(int level, HostOptions options, const std::string& otherServer = "",
                       bool savesClub = false, double date = now().date);

  // Called after each change, and again at the end, as the disk may have been full.
  void save();
};

// Marks the last step of each lesson as seen.
void finishTutorial(const Value& seen);

}  // namespace club::terminal
