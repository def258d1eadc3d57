// Reads match records from JSON, and rejects records that can't be played.
#pragma once

#include <cstdint>
#include <string_view>

#include "emulator/libs/Json.h"
#include "emulator/state/MatchRecord.h"

namespace emulator {

// Throws InvalidInput if the formation, squad size, skill levels or roles are wrong.
void check(const TeamRecord& team, std::string_view path);

// These throw InvalidInput if a required value is missing or invalid.
Initializer parseInitializer(std::string_view json);
Operation parseOperation(std::string_view json);

Initializer exampleInitializer(std::int64_t randSeed);

}  // namespace emulator
