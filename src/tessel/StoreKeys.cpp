#include "tessel/StoreKeys.h"

#include "core/Config.h"
#include "host/Assets.h"
#include "libs/Debug.h"

namespace club::stored {

void onServerChanged(const Value& server) {
  if (!server["url"].isText()) return;
  const std::string url = server["url"].text();
  // If the address can't be trusted, requests go to the account server instead.
  config().gameServerUrl = trusted(url) ? url : config().accountServerUrl;
  if (!trusted(url)) echoInfo("no server to trust: " + url);
}

void onHonorsChanged(const Value& honors) { send(Refresh_Player_Detail_Trophy, honors); }

void onVoicePackChanged(const Value& pack) { assets().voicePack = pack == "default" ? "" : pack.text(); }

}  // namespace club::stored
