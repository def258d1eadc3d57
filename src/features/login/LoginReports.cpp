// Reports new clubs and logins to analytics. `ProfileReporter` informs the publisher.
#include "game/reports/CustomEvent.h"
#include "host/NativeEvents.h"
#include "tessel/StoreKeys.h"

namespace club::login {
namespace {

Value serverName() { return stored::CurrentServer.get()["name"]; }

void reportClub(const Reply& reply) {
  natevt().trig(native::Reyun_Register, reply.val["id"], "unknown", "UNKNOWN", "-1", serverName(), "");
}

void reportLogin(const Reply& reply) {
  const Value player = reply.val["info"];
  if (!player.isRecord()) return;
  report("SetUserId", player["_id"]);
  natevt().trig(native::Reyun_Login, player["_id"], player["lvl"], serverName(), player["name"], "UNKNOWN",
                "-1");
}

REPORTS({"a/create", reportClub}, {"player", reportLogin});

}  // namespace
}  // namespace club::login
