// The founding of a club: crest, kits and name
#include <vector>

#include "core/TypedText.h"
#include "libs/Text.h"
#include "rules/GameRules.h"
#include "trial/Managers.h"
#include "trial/Serve.h"
#include "trial/founding/Founding.h"

namespace club {
namespace {

SERVE([](const TrialClub& club, GameServer& server) {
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
  const auto serveChoice = [&](const char* path, const std::vector<const char*>& fields) {
    server.on(path, [=](const Value& body) -> Value {
      for (const char* field : fields) {
        if (!body.has(field)) throw Refused{"Please make a selection."};
        info.set(field, body[field]);
      }
      return {};
    });
  };
  for (const char* path : {"player/teamlogo", "player/changeLogo"}) serveChoice(path, {"logo"});
  for (const char* path : {"player/teamuniform", "player/changeShirt"})
    serveChoice(path, {"shirt", "spectators"});
  server.on("player/teamname", [info](const Value& body) -> Value {
    if (info["lvl"].num() > 1) throw Refused{"Your club already has a name."};
    requireValidName(body["name"]);
    info.set("name", body["name"]);
    return {};
  });
});

}  // namespace

TrialClub newClub(int level) {
  const TrialClub club(std::max(level, 1));
  if (level == 0) resetClubCreation(club);
  return club;
}

void requireValidName(const Value& name) {
  const size_t length = utf8len(trimInvisibleCharacters(name.text()));
  if (length == 0 || length > maxClubNameLength)
    throw Refused{"Please enter a name of up to " + std::to_string(maxClubNameLength) + " characters."};
  if (isClubNameTaken(name.text())) throw Refused{"Another club has this name. Please enter another one."};
}

void resetClubCreation(const TrialClub& club) {
  for (const char* field : {"logo", "shirt", "spectators", "name", "token", "s_m"}) club.info.take(field);
}

}  // namespace club
