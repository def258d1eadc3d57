#include "core/Config.h"

#include <algorithm>

#include "host/Host.h"

namespace club {

Config& config() { return host().lasting.of<Config>(); }

bool edition(const std::string& flag) { return std::ranges::count(host().options().flags, flag) > 0; }

}  // namespace club
