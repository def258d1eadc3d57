// A club that is there tomorrow: all that the server remembers of it lies in the client's own folder.
#pragma once

#include "host/Files.h"
#include "trial/SampleAccount.h"

namespace club {

// As it was after the last answer, or one that `begins` now. Throws if what is there can't be read.
SampleAccount savedClub(const Files& files, const std::function<SampleAccount()>& begins);
bool save(const SampleAccount& club, const Files& files);  // false if it couldn't be written

// Throws for what wouldn't come back as it was: a key that is no text, or a record that stands in two places.
void checkIsKept(const Value& state);

}  // namespace club
