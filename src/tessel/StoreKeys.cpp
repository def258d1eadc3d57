#include "tessel/StoreKeys.h"

#include "core/Config.h"
#include "host/Assets.h"
#include "libs/Debug.h"

namespace club::stored {

void onServerChanged(const Value& server) {
  if (!server["url"].isText()) return;
  const std::string url = server["url"].text();
  // Without a trusted address, requests go to the account server, which answers that the club isn't there.
  config().gameServerUrl = trusted(url) ? url : config().accountServerUrl;
  if (!trusted(url)) echoInfo("no server to trust: " + url);
}

void onHonorsChanged(const Value& honors) { send(Refresh_Player_Detail_Trophy, honors); }

void onVoicePackChanged(const Value& pack) { assets().voicePack = pack == "default" ? "" : pack.text(); }

}  // namespace club::stored
