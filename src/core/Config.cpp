#include "core/Config.h"

#include <algorithm>

#include "host/Host.h"
#include "host/Http.h"

namespace club {

Config& config() { return host().permanentServices.get<Config>(); }

std::string withTrailingSlash(const std::string& server) {
  return server.ends_with('/') ? server : server + '/';
}

bool isTrustedServer(const std::string& server) {
  const std::string host = hostNameOf(server);
  const auto& servers = club::host().options().trustedHosts;
  const bool secured = config().accountServerUrl.starts_with("https://");
  return !host.empty() && (!secured || server.starts_with("https://")) &&
         (servers.empty() || std::ranges::any_of(servers, [&](const std::string& name) {
            return host == name || host.ends_with('.' + name);
          }));
}

bool hasFlag(const std::string& flag) { return std::ranges::count(host().options().flags, flag) > 0; }

}  // namespace club
