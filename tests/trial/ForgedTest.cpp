// Requests of a damaged or cheating client are refused and change nothing.
#include <gtest/gtest.h>

#include <set>
#include <string>
#include <tuple>

#include "libs/Text.h"
#include "support/Asked.h"
#include "support/Client.h"
#include "trial/Managers.h"
#include "trial/Matches.h"
#include "trial/Today.h"
#include "trial/guildWar/GuildWars.h"

namespace club {
namespace {

struct ForgedRequests : testing::Test {
  Client c;
  GameServer server;
  TrialClub club{40};

  ForgedRequests() {
    club.serve(server);
    ask(server, "player");  // starts the day
  }
  void refuses(const char* path, const Value& body) {
    EXPECT_NE(ask(server, path, body).refusal, "") << path << ' ' << toJson(body);
    EXPECT_FALSE(server.last().hasChangedState) << path << ' ' << toJson(body);
  }
  Value newcomer(const char* cid) { return club.card(cid, {.lvl = 10})["pcid"]; }
};

TEST_F(ForgedRequests, ALineUpCannotContainTheSameCardTwice) {
  const Value twice = newcomer("Acudim4");
  for (const auto& [init, rep] : {std::pair{Value::record({{"11", twice}, {"12", twice}}), Value::record()},
                                  {Value::record({{"11", twice}}), Value::record({{"27", twice}})}})
    for (const char* path : {"team/save", "peak/saveTeam", "specific/saveTeam", "arena/saveTeam"})
      refuses(path, {{"ptid", 1}, {"teamType", "gold"}, {"init", init}, {"rep", rep}});
}

TEST_F(ForgedRequests, UnknownManagersCannotBeBookmarkedOrAskedToGuardATour) {
  refuses("transport/guardApply", {{"playerIds", {{"nobody", 1}}}});
  refuses("transport/mark", {{"markPlayerId", "nobody"}});
}

TEST_F(ForgedRequests, OnlyOwnedKitsCanBeSelected) {
  refuses("player/useSpecificTeam", {{"ID", "Brennor"}, {"use", true}});
}

TEST_F(ForgedRequests, OnlyOfferedOpponentsCanBeChallenged) {
  club.info.set("d", 1e6);
  for (const auto& [offers, field, begins] : {std::tuple{"ladder/info", "rivals", "ladder/start"},
                                              {"peak/newOpponent", "opponents", "peak/initChallenge"}}) {
    const Value offered = ask(server, offers).val[field];
    std::set<std::string> pids;
    for (const auto& [place, rival] : offered.entries())
      pids.insert((rival.has("pid") ? rival["pid"] : place).text());
    for (const Value& pid : {club.info["_id"], Value(), Value("manager999")}) refuses(begins, {{"pid", pid}});
    for (const Value& one : managers().items())
      if (!pids.contains(one["pid"].text())) refuses(begins, {{"pid", one["pid"]}});
    EXPECT_EQ(ask(server, begins, {{"pid", *pids.begin()}}).refusal, "");
  }
}

TEST_F(ForgedRequests, TheServerIgnoresMatchStatisticsFromTheClient) {
  const Value match = ask(server, "quest/accept", {{"qid", "Q101"}}).val,
              own = formatted(simulateMatch(match));
  const Value won = {{"player", {{"score", 99}}}, {"opponent", {{"score", 0}}}};
  EXPECT_EQ(ask(server, "match/match", {{"statistics", won}, {"ops", Value::record()}}).val["statistics"],
            own);
}

TEST_F(ForgedRequests, ImpossibleDrillResultsAreRefused) {
  const auto traineeFor = [&](const char* game) {
    for (const Value& card : club.player["cards"].items()) {
      const Value drill = {{"gameID", game}, {"pcid", card["pcid"]}};
      if (ask(server, "littleGame/sweep", drill).refusal.empty()) return drill;
    }
    return Value();
  };
  for (const auto& [game, best, tooGood] :
       {std::tuple{"101", 40, 1'000}, {"201", 50, 51}, {"301", 5, 1}, {"401", 30, 1'000}}) {
    const Value drill = traineeFor(game);
    for (const Value& result : {Value(tooGood), Value(-1), Value(1e300), Value("x"), Value()})
      refuses("littleGame/play", Value::joinDisjointRecords(drill, {{"result", result}}));
    today(club, "training").set("drills", 0);
    EXPECT_EQ(ask(server, "littleGame/play", Value::joinDisjointRecords(drill, {{"result", best}})).refusal,
              "")
        << game;
  }
}

TEST_F(ForgedRequests, ClubNamesThatAreEmptyTakenOrTooLongAreRefused) {
  const std::string taken = clubOf(managerPid(3)).info["name"].text();
  for (const std::string& name :
       {std::string(), std::string("  "), std::string("\u00A0\u200B"), taken, ' ' + toUpperCase(taken),
        std::string("A name that is longer than any that fits")}) {
    refuses("player/changeName", {{"name", name}});
    refuses("player/teamname", {{"name", name}});
  }
}

TEST_F(ForgedRequests, RequestsForNonexistentGuildWarPostsAreRefused) {
  joinGuild(club, 4, 1);
  const War war{club, server};
  war.signUp(1);
  war.state().add("signedAt", -60 - 10);
  ask(server, "player");
  ask(server, "guildWar/warInfo");
  for (const Value& post : {Value(0), Value(-1), Value(14), Value(1e9), Value("x"), Value(1.4)}) {
    refuses("guildWar/deploy", {{"targetPos", post}, {"targetPid", club.info["_id"]}});
    refuses("guildWar/startWar", {{"pos", post}});
    refuses("guildWar/targetGuardDetail", {{"pos", post}});
    refuses("guildWar/selfGuardDetail", {{"pos", post}});
  }
}

TEST_F(ForgedRequests, AMalformedSaleRequestDoesNotRemoveTheCard) {
  const Value pcid = newcomer("Acudim4");
  ask(server, "card/sell", {{"pcids", pcid}});  // should be a list
  EXPECT_EQ(club.requireCard(pcid)["cid"], "Acudim4");
}

TEST_F(ForgedRequests, CardsWithStickersOrBadgesCannotBeExchanged) {
  const Value target = newcomer("Acudim4"), one = newcomer("Aegeanidis4"), other = newcomer("Akosombra4");
  const Value request = {{"targetPcid", target}, {"sourcePcids", Value::list({one, other})}};
  for (const char* worn : {"paster", "medals"}) {
    club.requireCard(other).set(worn, Value::list({{{"ptid", 900}, {"ptcid", "83"}}}));
    refuses("store/cardExchange", request);
    club.requireCard(other).set(worn, Value::list());
  }
  EXPECT_EQ(ask(server, "store/cardExchange", request).refusal, "");
}

}  // namespace
}  // namespace club
