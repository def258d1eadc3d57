// A club that is there tomorrow: all that the server remembers of it lies in the client's own folder, as it is
// now and as it was when the game was last started. Each file has a checksum.
#pragma once

#include "host/Files.h"
#include "trial/TrialClub.h"

namespace club {

struct SavedClub {
  TrialClub club;
  std::string problem;  // for the player, if it isn't as he left it
};

// As it was after the last answer, at the last start if that is damaged, or one that `begins` now. Throws if
// there is one, and neither can be read.
SavedClub savedClub(const Files& files, const std::function<TrialClub()>& createClub);
bool hasClub(const Files& files);    // whole or not
bool isDamaged(const Files& files);  // so that it can't go on
Files::Written save(const TrialClub& club, const Files& files);

// Throws for what wouldn't come back as it was: a key that is no text, or a record that stands in two places.
void checkSerializable(const Value& state);

}  // namespace club
