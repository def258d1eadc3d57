// A new player founds his club step by step.
#include <algorithm>

#include "game/club/ClubName.h"
#include "libs/Text.h"
#include "trial/Founding.h"
#include "trial/Serve.h"

namespace club {
namespace {

constexpr const char* toFound[] = {"logo", "shirt", "spectators", "name"};

SERVE([](const SampleAccount& club, GameServer& server) {
  const Value info = club.info;
  server.on("a/create", [=](const Value&) -> Value {
    info.set("token", "trial");
    info.set("c_t", club.now());
    return {{"id", info["_id"]}, {"token", info["token"]}};
  });
  server.on("player/samplematch", [info](const Value&) -> Value {
    info.set("s_m", true);
    return {};
  });
  for (const char* path : {"player/teamlogo", "player/teamuniform", "player/teamname", "player/changeLogo",
                           "player/changeShirt"})
    server.on(path, [info](const Value& body) -> Value {
      if (body.has("name")) expectName(body["name"]);
      for (const char* field : toFound)
        if (body.has(field)) info.set(field, body[field]);
      return {};
    });
});

}  // namespace

SampleAccount newClub(int level) {
  const SampleAccount club(std::max(level, 1));
  if (level == 0) leaveUnfounded(club);
  return club;
}

void expectName(const Value& name) {
  const size_t length = utf8len(trim(name.text()));
  if (length == 0 || length > longestClubName) throw Refused{"Please choose another name."};
}

void leaveUnfounded(const SampleAccount& club) {
  for (const char* field : toFound) club.info.take(field);
  for (const char* field : {"token", "s_m"}) club.info.take(field);
}

}  // namespace club
