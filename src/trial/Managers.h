// The other managers on the trial server:
//
//   for (const Value& manager : managers(10).items())
//     board.push(Value::joinDisjointRecords(manager, {{"rank", board.size() + 1}}));
#pragma once

#include <string>

#include "trial/TrialClub.h"

namespace club {

inline constexpr int managerCount = 40;

// Returns the strongest managers, best first. A row is {pid, sid, serverName, name, lvl, logo, vip, power,
// l_t}, where `l_t` is the time since the last visit, in seconds.
Value managers(int count = managerCount);
Value managerRow(const Value& pid);
Value managerRow(const TrialClub& club);                       // slow, because it computes the current power
Value managerRow(const TrialClub& ownClub, const Value& pid);  // also accepts the player's own id
std::string serverName(const Value& id);

void saveOfferedOpponents(const Value& state, const Value& opponents);
void requireOfferedOpponent(const Value& state, const Value& pid);

void requireExistingManager(const Value& pid);
TrialClub clubOf(const Value& pid);                                // throws Refused for unknown ids
TrialClub clubWithId(const TrialClub& ownClub, const Value& pid);  // also accepts the player's own id

// Forty managers are too few for cups and guilds, so each manager has some peers of similar strength.
inline constexpr int peersPerManager = 3;

int managerLevelOf(const Value& pid);
bool isClubNameTaken(const std::string& name);

// `index` 1 is the strongest manager. An index above `managerCount` starts again from the strongest.
// `peer` is 0 for the manager himself.
std::string managerPid(int index, int peer = 0);

double relativePowerDifference(double power, double otherPower);

Value profileOf(const TrialClub& club);

}  // namespace club
