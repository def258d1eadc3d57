#include "game/account/LoginId.h"

#include <random>

#include "host/Host.h"
#include "libs/Text.h"

namespace club {

// Earlier versions saved a single id. It now belongs to the first account server that the player chooses.
std::string morvid() {
  std::string key = "morvid";
  if (const std::string& server = host().options().chosenAccountServer; !server.empty()) {
    constexpr const char* firstServer = "morvidServer";
    if (preferences().get(firstServer).empty()) {
      preferences().set(firstServer, server);
      preferences().requestSave();
    }
    if (preferences().get(firstServer) != server) key += " for " + server;
  }
  std::string id = preferences().get(key);
  if (!id.empty()) return id;
  std::random_device random;
  for (int i = 0; i < 4; ++i) id += format("%08x", random());
  preferences().set(key, id);
  preferences().requestSave();
  return id;
}

}  // namespace club
