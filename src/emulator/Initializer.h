// Reads a match's record from JSON. A record that can't be played is refused with a message that names the
// field.
#pragma once

#include <cstdint>
#include <string_view>

#include "emulator/libs/Json.h"
#include "emulator/state/MatchRecord.h"

namespace emulator {

// Checks the formation, the size of the squad, the skill levels, and the roles on the pitch. Throws
// InvalidInput. Every match runs this check, even if its record doesn't come from JSON.
void check(const TeamRecord& team, std::string_view path);

// Parse JSON from a game server or a stored replay. Throw InvalidInput if a value is missing or wrong.
Initializer parseInitializer(std::string_view json);
Operation parseOperation(std::string_view json);

// A match between two fictional clubs, for tests, tools, and hosts without a record
Initializer exampleInitializer(std::int64_t randSeed);

}  // namespace emulator
