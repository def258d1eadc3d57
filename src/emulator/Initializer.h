// A match's record from JSON text, as the host sends it: it is read once, and a record that can't be played
// is refused with a message that names the field.
#pragma once

#include <cstdint>
#include <string_view>

#include "emulator/libs/Json.h"
#include "emulator/state/MatchRecord.h"

namespace emulator {

// Throws InvalidInput when a side can't be fielded: its athletes' roles must be the eleven of its formation.
// Whatever made the record, the set-up of a match checks it.
void check(const TeamRecord& team, std::string_view path);

// From JSON, as the game server describes a match or as a replay was stored. Throw InvalidInput.
Initializer parseInitializer(std::string_view json);
Operation parseOperation(std::string_view json);

// A match between two invented clubs, for tests, developers' programs, and a host that gives no record of its
// own.
Initializer sampleInitializer(std::int64_t randSeed);

}  // namespace emulator
