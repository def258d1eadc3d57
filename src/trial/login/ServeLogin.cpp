// Login and tutorial progress
#include "trial/Managers.h"
#include "trial/Serve.h"

namespace club {
namespace {

Value servers(const Value& info) {
  const Value club = {{"name", info["name"]},
                      {"token", info["token"]},
                      {"lvl", info["lvl"]},
                      {"logo", info["logo"]},
                      {"pid", info["_id"]}};
  const Value home = {{"id", info["sid"]},
                      {"displayId", info["sid"]},
                      {"name", serverName(info["sid"])},
                      {"state", 1},
                      {"url", GameServer::address}};
  if (info.has("token")) home.set("player", club);
  const Value account = {{"aid", 1}, {"cuid", "trial"}, {"isFirstLogin", false}};
  return {{"servers", Value::list({home})}, {"account", account}};
}

SERVE([](const TrialClub& club, GameServer& server) {
  for (const char* path : {"device", "a/login", "a/ebind"})
    server.on(path, [info = club.info](const Value&) { return servers(info); });
  closeMatch(server);  // none has begun yet
  server.on("player", [player = club.player, &server](const Value&) {
    closeMatch(server);  // the player has come back after an interrupted match
    return player;
  });
  server.on("device/cheat", {.val = {{"allow", false}}});
  server.on("bi/startup", {.val = Value::record()});

  server.on("player/guide", [player = club.player](const Value& body) -> Value {
    player.ensureRecordAt("guide").set(body["module"].text(), body["step"]);
    return {};
  });

  const Value features = club.modeState("features", {{"opened", true}, {"content", Value::record()}});
  server.on("player/getEnterSenceList", [features](const Value&) { return features; });
  server.on("player/setEnterSenceList", [features](const Value& body) {
    features["content"].set(body["scene"].text(), body["enter"]);
    return features;
  });
});

}  // namespace
}  // namespace club
