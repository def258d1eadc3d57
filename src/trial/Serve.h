// Include this in `Serve<Mode>.cpp`, the file that answers the client's requests for a game mode:
//
//   SERVE([](const TrialClub& club, GameServer& server) {
//     const Value arena = club.modeState("arena", {{"medals", 40}});  // saved with the club
//     server.on("arena/info", [arena](const Value&) { return arena; });
//     server.on("arena/fight", [=, &server](const Value& body) {
//       return beginMatch(
//           club, server, matchAgainst(club, clubOf(body["pid"]), "arena"),
//           [=](const PlayedMatch& played) { return applyResult(club, arena, played); },
//           [=] { return useAttempt(club); });  // refuses the match if there are no attempts left
//     });
//     server.on("arena/buy", [=](const Value& body) { return sell(club, saleOf(body["ID"])); });
//     server.counter("arena", [arena] { return arena["news"]; });
//   });
//
// If a handler throws, its changes are undone. Saved records must refer to each other by id, and their keys
// must be text (see `checkSerializable`).
#pragma once

#include "libs/Registered.h"
#include "trial/GameServer.h"
#include "trial/Managers.h"
#include "trial/Matches.h"
#include "trial/Shop.h"
#include "trial/Timers.h"
#include "trial/Today.h"
#include "trial/TrialClub.h"

namespace club {

using Serve = void (*)(const TrialClub& club, GameServer& server);

}  // namespace club

#define SERVE(...) REGISTER(::club::Serve, __VA_ARGS__)
