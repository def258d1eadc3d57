#include "trial/NewClub.h"

#include "trial/GameServer.h"
#include "trial/SampleAccount.h"

namespace club {
namespace {

constexpr const char* toFound[] = {"logo", "shirt", "spectators", "name"};

}  // namespace

void leaveUnfounded(const SampleAccount& account) {
  for (const char* field : toFound) account.info.take(field);
  for (const char* field : {"token", "s_m"}) account.info.take(field);
}

void serveFounding(const SampleAccount& account, GameServer& server) {
  const Value info = account.info;
  server.on("a/create", [info](const Value&) {
    info.set("token", "trial");
    return ServerAnswer{.val = {{"id", info["_id"]}, {"token", info["token"]}}};
  });
  server.on("player/samplematch", [info](const Value&) {
    info.set("s_m", true);
    return ServerAnswer{};
  });
  for (const char* path : {"player/teamlogo", "player/teamuniform", "player/teamname", "player/changeLogo",
                           "player/changeShirt"})
    server.on(path, [info](const Value& body) {
      for (const char* field : toFound)
        if (body.has(field)) info.set(field, body[field]);
      return ServerAnswer{};
    });
}

}  // namespace club
