#include "tessel/StoreKeys.h"

#include <cmath>

#include "core/Config.h"
#include "host/Assets.h"
#include "host/Time.h"

namespace club::stored {

void useServer(const Value& server) {
  if (server["url"].isText()) config().baseUrl = server["url"].text();
}

void announceHonors(const Value& honors) { send(Refresh_Player_Detail_Trophy, honors); }

void useVoicePack(const Value& pack) { assets().overlay = pack == "default" ? "" : pack.text(); }

bool setSpecialEvents(const Value& events, bool stamp) {
  return SpecialEvents.set(events) && (!stamp || SpecialEventsTimestamp.set(std::floor(gameClock().epoch)));
}

}  // namespace club::stored
