#pragma once

#include <string>

namespace club {

// Returns the secret id that logs in a player without an account. Each chosen account server gets its own.
std::string morvid();

}  // namespace club
