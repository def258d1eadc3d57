// Saves a club's current state, and its state at the last start of the game. Each file has a checksum.
#pragma once

#include "host/Files.h"
#include "trial/TrialClub.h"

namespace club {

struct SavedClub {
  TrialClub club;
  std::string problem;
};

// Loads the latest state or, if it is missing or damaged, the state at the last start. Without files, calls
// `createClub`. Throws if files exist but none can be read.
SavedClub loadOrCreateClub(const Files& files, const std::function<TrialClub()>& createClub);
bool hasSavedClub(const Files& files);
bool isSavedClubDamaged(const Files& files);
Files::Written save(const TrialClub& club, const Files& files);

// Throws if a key isn't text or a record appears in two places, because neither can be restored from a file.
void checkSerializable(const Value& state);

}  // namespace club
