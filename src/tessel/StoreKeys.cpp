#include "tessel/StoreKeys.h"

#include "core/Config.h"
#include "host/Assets.h"
#include "libs/Debug.h"

namespace club::stored {

void applyGameServerUrl(const Value& server) {
  if (!server["url"].isText()) return;
  const std::string url = server["url"].text();
  config().gameServerUrl = isTrustedServer(url) ? url : config().accountServerUrl;
  if (!isTrustedServer(url)) echoInfo("no server to trust: " + url);
}

void announceHonoursChange(const Value& honours) { send(Refresh_Player_Detail_Trophy, honours); }

void applyVoicePack(const Value& pack) { assets().voicePackId = pack == "default" ? "" : pack.text(); }

}  // namespace club::stored
