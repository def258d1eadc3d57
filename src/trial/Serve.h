// What the game server of a mode is written with. Each mode has a file of its own, `Serve<Mode>.cpp`, which
// nothing else names:
//
//   SERVE([](const TrialClub& club, GameServer& server) {
//     const Value arena = club.remembered("arena", {{"medals", 40}});  // kept with the club
//     server.on("arena/info", [arena](const Value&) { return arena; });
//     server.on("arena/fight", [=, &server](const Value& body) {
//       const Value done = today(club);
//       if (done["fights"].num() >= 5) throw Refused{"No more matches today."};
//       done.add("fights", 1);
//       return beginMatch(club, server, matchAgainst(club, clubOf(body["pid"]), "arena"),
//                         [=](const Played& played) { return settle(club, arena, played); });
//     });
//     server.on("arena/buy", [=](const Value& body) { return sell(club, offerText(body["ID"])); });
//     server.counter("arena", [arena] { return arena["unread"]; });
//   });
//
// What an answer changes is undone if it throws `Refused` or anything else, however far it has come. Records
// that are kept refer to each other by id, and their keys are texts: they come back from a file.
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
