// Saves and loads the trial club.
#pragma once

#include "host/Files.h"
#include "trial/TrialClub.h"

namespace club {

struct SavedClub {
  TrialClub club;
  std::string problem;
};

// If the club is damaged, loads the backup from the last start of the game. Throws if that fails, too.
SavedClub loadOrCreateClub(const Files& files, const std::function<TrialClub()>& createClub);
bool hasSavedClub(const Files& files);
bool isSavedClubDamaged(const Files& files);
Files::WriteResult save(const TrialClub& club, const Files& files);

// Throws if a key isn't text or a record appears in two places, because neither can be restored from a file.
void checkSerializable(const Value& state);

}  // namespace club
