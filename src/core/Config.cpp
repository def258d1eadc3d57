#include "core/Config.h"

#include <algorithm>

#include "host/Host.h"

namespace club {

Config& config() { return host().lasting.of<Config>(); }

std::string addressOf(const std::string& server) { return server.ends_with('/') ? server : server + '/'; }

bool edition(const std::string& flag) { return std::ranges::count(host().options().flags, flag) > 0; }

}  // namespace club
