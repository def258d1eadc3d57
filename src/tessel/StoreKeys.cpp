#include "tessel/StoreKeys.h"

#include <cmath>

#include "core/Config.h"
#include "host/Assets.h"
#include "host/Time.h"
#include "libs/Debug.h"

namespace club::stored {

void useServer(const Value& server) {
  if (!server["url"].isText()) return;
  const std::string url = server["url"].text();
  // The account server knows the player anyway, and tells him that his club isn't there.
  config().baseUrl = trusted(url) ? url : config().accountUrl;
  if (!trusted(url)) echoInfo("no server to trust: " + url);
}

void announceHonors(const Value& honors) { send(Refresh_Player_Detail_Trophy, honors); }

void useVoicePack(const Value& pack) { assets().overlay = pack == "default" ? "" : pack.text(); }

bool setSpecialEvents(const Value& events, bool stamp) {
  return SpecialEvents.set(events) && (!stamp || SpecialEventsTimestamp.set(std::floor(gameClock().epoch)));
}

}  // namespace club::stored
