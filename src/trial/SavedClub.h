// Saves and loads the trial club.
#pragma once

#include <functional>
#include <string>

#include "host/Files.h"
#include "trial/TrialClub.h"

namespace club {

struct LoadedClub {
  TrialClub club;
  std::string warning;
};

// If the club is damaged, loads the backup from the last start of the game. Throws if that fails.
LoadedClub loadOrCreateClub(const Files& files, const std::function<TrialClub()>& createClub);
bool hasSavedClub(const Files& files);
bool isSavedClubUnreadable(const Files& files);
Files::WriteResult save(const TrialClub& club, const Files& files);

// Throws if a key isn't text, or if the same record is stored in two places.
void checkSerializable(const Value& state);

}  // namespace club
