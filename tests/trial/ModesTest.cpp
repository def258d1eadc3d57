// Rules of individual modes.
#include <gtest/gtest.h>

#include <cmath>
#include <functional>
#include <map>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "core/Tables.h"
#include "libs/Durations.h"
#include "rules/GameRules.h"
#include "support/Asked.h"
#include "support/Client.h"
#include "trial/Managers.h"
#include "trial/Matches.h"
#include "trial/Shop.h"
#include "trial/Today.h"
#include "trial/activities/Activities.h"
#include "trial/arena/Cup.h"
#include "trial/guild/Guilds.h"
#include "trial/guildWar/GuildWars.h"
#include "trial/league/LeagueSeason.h"
#include "trial/lineup/LineUps.h"
#include "trial/mail/Mail.h"
#include "trial/rank/Ranking.h"
#include "trial/story/Story.h"

namespace club {
namespace {

struct TrialModes : testing::Test {
  Client c;
  GameServer server;
  TrialClub club{40};

  TrialModes() { club.serve(server); }
  Value play(int goals, int against, const Value& how = Value::record()) {
    club.info.set("sp", 100);
    planResult(club, goals, against);
    EXPECT_EQ(ask(server, "quest/accept", {{"qid", "Q101"}}).refusal, "");
    return ask(server, "match/match", how).val;
  }
  void enterLeague() {
    ask(server, "league/index");
    const Value sponsors = tables().row("SponsorLvl", club.modeState("league")["level"]);
    ask(server, "league/sponsor", {{"id", (*sponsors.entries().begin()).value["ID"]}});
  }
};

TEST_F(TrialModes, ClubNamesAreUnique) {
  std::set<std::string> names{club.info["name"].text()};
  for (int index = 1; index <= managerCount; ++index)
    for (int peer = 0; peer <= peersPerManager; ++peer) {
      const std::string name = clubOf(managerPid(index, peer)).info["name"].text();
      EXPECT_TRUE(names.insert(name).second) << name;
    }
}

TEST_F(TrialModes, AWorldBossMatchIsPlayedAgainstTheSelectedClub) {
  for (const Value& boss : ask(server, "activity/worldBossNPCInfo").val["npcInfo"].items()) {
    const Value match = ask(server, "activity/worldBossMatch", {{"opponentId", boss["opponentId"]}}).val;
    EXPECT_EQ(match["opponent"]["teamName"], tables()["TeamTotal"][boss["opponentName"]]["teamName"]);
    const double power = boss["recommendPower"].num();
    EXPECT_NEAR(totalPowerOf(match["opponent"]), power, power * 0.1);
  }
}

TEST_F(TrialModes, WinsAndRecruitingGiveExchangeItemsOnlyDuringTheExchangeEvent) {
  constexpr const char* exchange = "NewYearExchange";
  const auto itemCount = [&] {
    double count = 0;
    const Value items = ask(server, "activity/worldBossExchangeInfo").val["exchange"]["item"];
    for (const auto& [id, number] : items.entries()) count += number.num();
    return count;
  };
  const auto recruit = [&] {
    club.info.set("d", 10'000);
    return ask(server, "store/ten", {{"id", "A1"}}).val["contents"];
  };
  const double before = itemCount();
  EXPECT_EQ(play(1, 0)["settlement"]["exchangeReward"]["exchangeItem"].size(), 1u);
  EXPECT_EQ(itemCount(), before + 1);
  EXPECT_EQ(recruit()["exchangeItem"].size(), 1u);
  EXPECT_EQ(itemCount(), before + 2);
  for (; isActive(club, exchange); ask(server, "player")) c.host().time.unixTime += secondsPerDay;
  EXPECT_EQ(play(1, 0)["settlement"]["exchangeReward"].size(), 0u);
  const Value drawn = recruit();
  EXPECT_GT(drawn["card"].size(), 0u);
  EXPECT_FALSE(drawn.has("exchangeItem"));
  EXPECT_EQ(itemCount(), before + 2);
}

TEST_F(TrialModes, AGrownClubHasALeagueLevelBeforeItOpensTheLeague) {
  const Value rain = {{"matchType", "Ladder"}, {"type", "Rain"}};
  EXPECT_EQ(ask(server, "build/setMatchWeatherTech", rain).refusal, "");
  EXPECT_GT(ask(server, "player").val["leagueDiff"].num(), 1);
}

TEST_F(TrialModes, ThePlayerMeetsEveryClubOfALeagueLevelWithinTwoSeasons) {
  constexpr int level = 3;
  const Value league = leagueStateOf(club), clubs = tables().row("LeagueTeamLvl", level);
  std::set<std::string> opponents;
  for (int season = 0; season < 2; ++season) {
    beginSeason(club, league, level);
    for (const Value& id : leagueClubIds(league))
      if (!isOwnClub(club, id)) opponents.insert(id.text());
  }
  EXPECT_EQ(opponents.size(), clubs.size());
}

TEST_F(TrialModes, SkillsLearntInDrillsCountTowardsTheSkillEvent) {
  const auto raised = [&] {
    for (const Value& event : ask(server, "activity/activityList").val["list"].items())
      if (event["type"] == "SkillReward") return event["list"][2]["value"].num();
    return -1.0;
  };
  constexpr const char* tackling = "301";
  double learned = 0;
  for (const Value& card : club.player["cards"].items()) {
    const RequestResult drill =
        ask(server, "littleGame/sweep", {{"gameID", tackling}, {"pcid", card["pcid"]}});
    learned += static_cast<double>(drill.val["reward"].size());
  }
  EXPECT_GT(learned, 0);
  EXPECT_EQ(raised(), learned);
}

TEST_F(TrialModes, TheGiftCalendarHasARedDotUntilTheDaysGiftIsCollected) {
  const auto mark = [&] { return ask(server, "mail/").pushed["activity"]["Sign"]["1"]; };
  EXPECT_EQ(mark(), 0);
  EXPECT_EQ(ask(server, "activity/sign").refusal, "");
  EXPECT_EQ(mark(), 1);
}

TEST_F(TrialModes, AwayMatchesTakePlaceAtTheOpponentsStadium) {
  for (const char* stage : {"Q105", "Q106"}) {
    const Value match = ask(server, "quest/accept", {{"qid", stage}}).val, about = match["baseInfo"];
    const std::string host = match["opponent"]["teamName"].text() + " Stadium";
    EXPECT_EQ(about["stadiumName"].text(), about["home"] == 0 ? host : "") << stage;
  }
}

// The club wins all matches, so it also plays the final.
TEST_F(TrialModes, TournamentVideosNameTheStadiumOfTheHomeTeam) {
  for (size_t round = 0; round < cupRoundCount; ++round) planResult(club, 2, 0);
  ask(server, "arena/sign", {{"zone", "platinum"}});
  c.host().time.unixTime += secondsPerHour;
  std::map<std::string, int> counts;
  for (size_t round = 1; round <= cupRoundCount; ++round) {
    const Value match = ask(server, "arena/arenaVideo", {{"id", std::to_string(round)}}).val["video"];
    const std::string name = match["baseInfo"]["stadiumName"].text();
    ++counts[name == match["opponent"]["teamName"].text() + " Stadium" ? "away" : name];
  }
  EXPECT_EQ(counts, (std::map<std::string, int>{{"", 6}, {"away", 6}, {"Neutral ground", 1}}));
}

TEST_F(TrialModes, NobodyAppearsTwiceAmongTheLeaguesTopScorers) {
  ask(server, "league/index");
  const Value rounds = club.modeState("league")["rounds"];
  for (const Value& round : rounds.items())
    for (const Value& fixture : round.items())
      for (const char* side : {"t1", "t2"}) fixture[side].set("goal", 2);
  for (const char* type : {"shoot", "assist"}) {
    std::set<std::string> names;
    const Value board = ask(server, "league/board", {{"type", type}}).val;
    for (const Value& one : board[type == std::string("shoot") ? "shooter" : "assister"].items())
      EXPECT_TRUE(names.insert(one["tid"].text() + one["cid"].text()).second) << one["name"].text();
    EXPECT_GT(names.size(), 0u);
  }
}

TEST_F(TrialModes, LeagueClubsPlayEachOtherHomeAndAway) {
  ask(server, "league/index");
  std::set<std::string> matches;
  for (const Value& round : club.modeState("league")["rounds"].items())
    for (const Value& fixture : round.items()) {
      const bool isFirstHome = fixture["h"] == 1;
      const std::string home = fixture[isFirstHome ? "t1" : "t2"]["id"].text(),
                        away = fixture[isFirstHome ? "t2" : "t1"]["id"].text();
      EXPECT_TRUE(matches.insert(home + " receives " + away).second)
          << home << " receives " << away << " again";
    }
  EXPECT_EQ(matches.size(), 8u * 7);
}

TEST_F(TrialModes, FreeTrainingGoesToADifferentStarterEachTime) {
  enterLeague();
  std::set<std::string> trained;
  for (int wins = 0; wins < 7; ++wins) {
    club.modeState("league").set("free", 4);
    planResult(club, 1, 0);
    ask(server, "league/start");
    for (const Value& earned : ask(server, "match/match").val["settlement"]["freeAdvance"].items())
      EXPECT_TRUE(trained.insert(earned["pcid"].text()).second) << "must not train the same footballer again";
  }
  EXPECT_EQ(trained.size(), 3u);
}

TEST_F(TrialModes, OnlyCardsWithEnoughUpgradesGetFreeTraining) {
  enterLeague();
  Value able;
  for (const auto& [place, pcid] : activeLineUp(club)["init"].entries())
    club.requireCard(able = pcid).set("upgrade", 2);
  for (const int upgrade : {3, 2}) {
    club.requireCard(able).set("upgrade", upgrade);
    std::vector<Value> earned;
    for (int wins = 0; wins < 3; ++wins) {
      club.modeState("league").set("free", 4);
      planResult(club, 1, 0);
      ask(server, "league/start");
      for (const Value& each : ask(server, "match/match").val["settlement"]["freeAdvance"].items())
        earned.push_back(each["pcid"]);
    }
    EXPECT_EQ(earned, upgrade == 3 ? std::vector{able} : std::vector<Value>());
    for (const Value& pcid : earned) EXPECT_EQ(ask(server, "card/advance", {{"pcid", pcid}}).refusal, "");
  }
}

TEST_F(TrialModes, AnAbandonedLeagueMatchCanBeRestartedForFree) {
  enterLeague();
  const auto left = [&] { return ask(server, "league/index").val["base"]["free"].num(); };
  const double free = left();
  for (const int round : {1, 2}) {
    for (int tries = 0; tries < 5; ++tries) EXPECT_EQ(ask(server, "league/start").refusal, "");
    EXPECT_EQ(left(), free - round + 1) << "this one is still to be played";
    planResult(club, 1, 0);
    ask(server, "match/match");
    EXPECT_EQ(left(), free - round);
  }
}

// Other sweeps in between don't matter, and neither does their size.
TEST_F(TrialModes, AStoryStageDropsEveryItemBeforeRepeatingOne) {
  const size_t promised = tables()["QuestTeam"]["Q101"]["itemDrop"]["Rand1"]["eqs"].size();
  std::set<std::string> won;
  for (size_t sweeps = 0; sweeps < promised; ++sweeps)
    for (const char* stage : {"Q101", "Q102"}) {
      const Value reward = ask(server, "quest/sweep", {{"qid", stage}}).val["reward"]["total"];
      if (stage == std::string("Q101")) won.insert(reward["eqs"][0]["eid"].text());
    }
  EXPECT_EQ(won.size(), promised);
}

TEST_F(TrialModes, OpeningSeveralBoxesListsEachKindOfItemOnce) {
  constexpr const char *box = "20003", *ticket = "2";  // every fourth box has four tickets
  club.give({{"item", makeItemList(box, 8)}});
  const int had = itemCount(club, ticket);
  double told = 0;
  const Value won = ask(server, "store/multiUseItem", {{"id", box}}).val["contents"]["item"];
  for (const Value& item : won.items())
    if (item["id"] == ticket) EXPECT_EQ(std::exchange(told, item["add"].num()), 0);
  EXPECT_EQ(told, 8);
  EXPECT_EQ(itemCount(club, ticket), had + told);
}

TEST_F(TrialModes, AGuildChallengeDropsEveryItemBeforeRepeatingOne) {
  joinGuild(club, 1);
  const size_t promised = tables()["GuildChallengeTeam"]["G101"]["eqsID"].size();
  std::set<std::string> won;
  for (size_t wins = 0; wins < promised; c.host().time.unixTime += secondsPerDay) {
    club.info.set("sp", 100);
    if (!ask(server, "guild/challengeStart", {{"qid", "G1"}, {"diff", 1}}).refusal.empty()) continue;
    planResult(club, 1, 0);
    won.insert(ask(server, "match/match").val["settlement"]["contents"]["equipPiece"][0]["pid"].text());
    ++wins;
  }
  EXPECT_EQ(won.size(), promised);
}

TEST_F(TrialModes, TheLuckyWheelOffersEveryTopFootballerInTurn) {
  ask(server, "player");  // creates the wheel
  std::set<std::string> seen;
  size_t players = 0;
  for (const auto& [cid, row] : tables()["Card"].entries())
    players += row["quality"] == 6 && row["valid"] == 1;
  for (size_t drawn = 0; 2 * drawn < players; ++drawn) {
    club.modeState("wheel").set("drawn", drawn);
    const Value offers = findActivity(club, "LuckWheel")["luckWheel"]["store"]["list"];
    for (const int superior : {0, 1}) seen.insert(offers[superior]["cid"].text());
  }
  EXPECT_EQ(seen.size(), players);
}

TEST_F(TrialModes, EnoughGuildSignInsUnlockTheBestRedPacket) {
  joinGuild(club, 1);
  const auto send = [&] { return ask(server, "guild/sendRedEnvelope", {{"id", 5}}).refusal; };
  double& now = c.host().time.unixTime;
  now = std::floor(now / secondsPerDay + 1) * secondsPerDay;
  EXPECT_EQ(send(), "More members have to sign in first.");
  now += 20 * secondsPerHour;
  EXPECT_EQ(send(), "");
}

TEST_F(TrialModes, TheGuildsMemberListShowsContributionsFromTheLastThreeDays) {
  joinGuild(club, 1);
  club.info.set("m", 1e7);
  const auto lately = [&] {
    for (const Value& member : ask(server, "guild/mlist").val.items())
      if (member["_id"] == club.info["_id"]) return member["cumulativeTotalLastThreeDay"].num();
    return -1.0;
  };
  for (const double counted : {10, 20, 30, 30}) {
    EXPECT_EQ(ask(server, "guild/sign", {{"id", 1}}).refusal, "");
    EXPECT_EQ(lately(), counted);
    c.host().time.unixTime += secondsPerDay;
  }
  c.host().time.unixTime += 20 * secondsPerDay;
  EXPECT_EQ(lately(), 0);
}

TEST_F(TrialModes, EveryExchangeItemCanBeWonInAMatch) {
  std::set<std::string> won;
  for (int wins = 0; wins < 20; ++wins)
    won.insert(play(1, 0)["settlement"]["exchangeReward"]["exchangeItem"][0]["id"].text());
  EXPECT_EQ(won.size(), tables()["ExchangeItem"].size());
}

TEST_F(TrialModes, ASpecialTournamentWinEarnsAStarCharm) {
  ask(server, "specific/saveTeam",
      Value::joinDisjointRecords(club.player["teams"]["teams"][0], {{"ptid", 1}}));
  for (const bool isWon : {false, true}) {
    const double before = club.info["bs"].num();
    EXPECT_EQ(ask(server, "specific/match", {{"matchId", "101"}}).refusal, "");
    planResult(club, isWon ? 1 : 0, isWon ? 0 : 1);
    EXPECT_EQ(ask(server, "match/match").refusal, "");
    EXPECT_EQ(club.info["bs"].num() - before, isWon ? 1 : 0);
  }
}

TEST_F(TrialModes, StoryMatchesNeedAttemptsAndEnergy) {
  ask(server, "player");  // starts the day
  const Value stage = {{"qid", "Q101"}}, record = club.player["quest"]["list"]["Q101"];
  const auto isPlayed = [&](const char* path, const char* field, int value, const Value& of) {
    const Value before = of[field];
    of.set(field, value);
    const bool isRefused = !ask(server, path, stage).refusal.empty();
    of.set(field, before);
    return !isRefused;
  };
  EXPECT_FALSE(isPlayed("quest/accept", "remainCnt", 0, record));
  EXPECT_FALSE(isPlayed("quest/accept", "sp", 9, club.info));
  EXPECT_FALSE(isPlayed("quest/sweep", "star", 2, record));
  EXPECT_TRUE(isPlayed("quest/accept", "sp", 10, club.info));
}

TEST_F(TrialModes, SavingALineUpRequiresOwnedCardsAndAValidSlot) {
  constexpr int another = 999'999;
  const auto saved = [&](const char* path, const Value& place, const Value& pcid) {
    const Value seats = Value::record({{"11", pcid}});
    return ask(server, path, {{"ptid", place}, {"init", seats}, {"rep", Value::record()}}).refusal.empty();
  };
  const Value own = club.player["cards"][0]["pcid"];
  for (const char* path : {"team/save", "peak/saveTeam", "specific/saveTeam"}) {
    EXPECT_TRUE(saved(path, 1, own)) << path;
    EXPECT_FALSE(saved(path, 1, another)) << path;
    EXPECT_FALSE(saved(path, 1.4, own)) << path;
  }
}

// ---- After a match ----

TEST_F(TrialModes, TwoDefeatsInARowBringDifferentAdvice) {
  EXPECT_FALSE(play(2, 0).has("loseGuide"));
  const Value first = play(0, 2)["loseGuide"], second = play(0, 2)["loseGuide"];
  ASSERT_EQ(first.size(), 2);
  for (const Value& advice : first.items())
    for (const Value& later : second.items()) EXPECT_NE(advice, later);
}

TEST_F(TrialModes, AdviceNeverSuggestsAnsweringLettersWhenThereAreNone) {
  reach(club, "Q101");
  for (size_t defeat = 0; defeat < tables()["LoseGuide"].size(); ++defeat)
    for (const Value& advice : play(0, 2)["loseGuide"].items())
      EXPECT_NE(tables()["LoseGuide"][advice]["jump"], "PlayerLetter");
}

TEST_F(TrialModes, OnlyTheFiveLatestFinishedMatchesCanBeReplayed) {
  for (int goals = 1; goals <= 7; ++goals) play(goals, 0, {{"version", 3}, {"ops", {{"9", 1}}}});
  play(8, 0, {{"isGiveUp", true}});
  const Value list = ask(server, "video/info").val["list"];
  ASSERT_EQ(list.size(), 5);
  EXPECT_EQ(list[0]["p"]["score"], 7) << "the latest, but none that was given up";
  EXPECT_EQ(list[4]["p"]["score"], 3);
  EXPECT_EQ(list[0]["ver"], 3);
  const Value video = ask(server, "video/video", {{"vid", list[0]["vid"]}}).val["video"];
  EXPECT_EQ(video["ops"]["9"], 1);
  EXPECT_EQ(video["opponent"]["teamName"], list[0]["o"]["name"]);
}

TEST_F(TrialModes, AProfileShowsTheClubsLeagueRank) {
  const auto profile = [&] { return ask(server, "friends/detail", {{"pid", club.info["_id"]}}).val; };
  const Value before = profile(), player = before["player"];
  EXPECT_FALSE(before["league"]["base"].has("pos")) << "the player hasn't played in the league yet";
  EXPECT_GT(player["playerExp"].num(), player["exp"].num());
  EXPECT_NEAR(player["c_t"].num(), c.host().time.unixTime, 50 * secondsPerDay);
  ask(server, "league/index");
  const Value league = club.modeState("league");
  for (const Value& each : league["rounds"][0].items())
    for (const char* side : {"t1", "t2"})
      each[side].set("goal", each[side]["id"] == club.info["_id"] ? 9 : 0);
  league.set("round", 1);
  const Value now = profile()["league"]["base"];
  EXPECT_EQ(now["diff"], league["level"]);
  EXPECT_EQ(now["pos"], 1);
  EXPECT_GT(now["totalPos"].num(), 1);
}

TEST_F(TrialModes, BecomingFriendsRaisesTheOtherManagersFriendCount) {
  const Value other = managerPid(3), request = Value::list({{{"pid", other}, {"sid", "1"}}});
  const auto friends = [&] {
    return ask(server, "friends/detail", {{"pid", other}}).val["friendsCount"].num();
  };
  const double before = friends();
  EXPECT_EQ(ask(server, "friends/request", {{"pidArray", request}}).refusal, "");
  EXPECT_EQ(friends(), before + 1);
}

TEST_F(TrialModes, GuildsHaveNoMembersBelowTheirMinimumLevel) {
  bool isAnyStrict = false;
  for (const Value& guild : allGuilds(club)) {
    const double minimum = guild["minPlayerLvl"].num();
    isAnyStrict |= minimum > 1;
    for (const auto& [pid, member] : guild["members"].entries())
      EXPECT_GE(managerLevelOf(pid), minimum) << guild["name"].text();
  }
  EXPECT_TRUE(isAnyStrict);
}

TEST_F(TrialModes, TheFirstNameChangeIsFree) {
  club.info.set("d", 1'000);
  for (const auto& [name, price, left] : {std::tuple{"Lions", 0, 1'000}, {"Tigers", 500, 500}}) {
    EXPECT_EQ(ask(server, "player/setting").val["changeName"], price)
        << "the player must see the price before paying";
    EXPECT_EQ(ask(server, "player/changeName", {{"name", name}}).refusal, "");
    EXPECT_EQ(club.info["name"], name);
    EXPECT_EQ(club.info["d"], left);
  }
}

TEST_F(TrialModes, SoldCardsStayInTheAlbum) {
  const Value pcid = club.card("Acudim4")["pcid"];
  const auto collected = [&] {
    for (const Value& one : ask(server, "rank/multiRanksInfo").val["allServer"]["pokedex"].items())
      if (one["pid"] == club.info["_id"]) return one["album"].num();
    return 0.0;
  };
  const double before = collected();
  EXPECT_EQ(ask(server, "card/sell", {{"pcids", Value::list({pcid})}}).refusal, "");
  EXPECT_EQ(collected(), before);
  EXPECT_EQ(ask(server, "album/get").val.size(), before);
  const Value known = ask(server, "card/cardAccess", {{"cid", "Acudim4"}}).val;
  EXPECT_FALSE(known["own"].isTruthy());
  EXPECT_TRUE(known["collected"].isTruthy());
}

TEST_F(TrialModes, AnArenaOpponentsProfileShowsHisArenaLineUp) {
  const auto bestOf = [&](const char* path) {
    double best = 0;
    const Value profile = ask(server, path, {{"pid", managerPid(1)}, {"zone", "silver"}}).val;
    for (const auto& [place, pcid] : profile["team"]["init"].entries())
      best = std::max(best, tables()["Card"][profile["card"][pcid.text()]["cid"]]["quality"].num());
    return best;
  };
  EXPECT_GT(bestOf("friends/detail"), 3);
  EXPECT_LE(bestOf("arena/viewTeam"), 3);
}

// ---- News ----

TEST_F(TrialModes, ANoticeContainsAGiftCode) {
  std::string told;
  for (const Value& notice : ask(server, "device/bulletin").val["bulletin"].items())
    told += notice["body"].text();
  EXPECT_NE(told.find(giftCode), std::string::npos);
}

// Collects the offers of all events within two months, by kind
TEST_F(TrialModes, EveryRedPacketAndSpecialBoxIsOfferedWithinTwoMonths) {
  std::map<std::string, std::set<std::string>> offered;
  for (int day = 0; day < 60; ++day, c.host().time.unixTime += secondsPerDay)
    for (const Value& event : ask(server, "activity/activityList").val["list"].items())
      for (const Value& row : event["list"].items())
        for (const auto& [kind, goods] : row["contents"].entries())
          for (const Value& each : goods.items()) offered[kind.text()].insert(each["id"].text());
  for (const char* box : {"122", "3024", "3025", "3026", "4011", "4012", "4013", "4014", "4015"})
    EXPECT_TRUE(offered["item"].contains(box)) << tables()["Item"][box]["name"].text();
  for (const auto& [packet, row] : tables()["RedPacket"].entries())
    EXPECT_TRUE(offered["redPacket"].contains(packet.text())) << row["name"].text();
  EXPECT_FALSE(offered["paster"].empty());
  EXPECT_EQ(offered["pasterPiece"].size(), 2u) << "weekly and monthly fragments";
}

TEST_F(TrialModes, RedDotsAppearForFreeDrawsFriendRequestsAndNewDuelResults) {
  const auto mark = [&](const char* counter) { return ask(server, "mail/").pushed[counter].num(); };
  EXPECT_EQ(mark("freeGacha"), 1);
  EXPECT_EQ(ask(server, "store/one", {{"id", "A1"}}).refusal, "");
  EXPECT_EQ(mark("freeGacha"), 0);
  const Value friends = club.modeState("friends");
  for (const char* waiting : {"requests", "gifts", "records"}) friends[waiting].clear();
  friends.set("news", 0);
  EXPECT_EQ(mark("friend"), 0);
  friends["requests"].set(managerPid(9), club.now());
  EXPECT_EQ(mark("friend"), 1);
  const double before = mark("peak");
  club.modeState("peak")["past"].push({{"isNewRecord", true}});
  EXPECT_EQ(mark("peak"), before + 1);
}

TEST_F(TrialModes, BannersLeadOnlyToActiveEvents) {
  const Value banners = ask(server, "player/homeEvent").val["bannerNote"],
              activities = ask(server, "activity/activityList").val;
  EXPECT_GT(banners.size(), 1u);
  for (const Value& banner : banners.items()) {
    if (banner["bannerJump"] != "Activity") continue;
    EXPECT_NE(toJson(activities).find('"' + banner["type"].text() + '"'), std::string::npos);
  }
}

TEST_F(TrialModes, ASingleLargePaymentUnlocksVipSupport) {
  const auto state = [&] { return ask(server, "player/getGsSetting").val["player"]["GsState"].toint(); };
  const auto pay = [&](const char* product) {
    const Value order = ask(server, "pay/init", {{"product", product}}).val;
    ask(server, "pay/test", {{"orderID", order["order_id"]}});
  };
  EXPECT_EQ(state(), 0);
  pay("trial.diamonds_300");
  EXPECT_EQ(state(), 1);
  pay("trial.diamonds_6480");
  EXPECT_EQ(state(), 2);
  pay("trial.diamonds_60");
  EXPECT_EQ(state(), 2);
}

TEST_F(TrialModes, APaidOrderIsDeliveredEvenBeyondThePurchaseLimit) {
  const Value once = {{"product", "com.pellory.manager.item_starter"}};
  EXPECT_EQ(ask(server, "store/buyGiftBox", once).refusal, "The price has changed. Please try again.")
      << "in black diamonds";
  tables()["PayItem"][once["product"]].set("type", 1);  // makes the product cost real money
  const RequestResult first = ask(server, "store/buyGiftBox", once),
                      second = ask(server, "store/buyGiftBox", once);
  for (const RequestResult& order : {first, second})
    EXPECT_TRUE(ask(server, "pay/test", {{"orderID", order.val["order_id"]}}).val["contents"].has("item"));
  EXPECT_EQ(ask(server, "store/buyGiftBox", once).refusal, "You can't buy any more of these.");
}

// ---- During a match ----

// The result counts, but a win without energy gives no items.
TEST_F(TrialModes, AWinGivesNoItemsIfTheEnergyWasSpentDuringTheMatch) {
  joinGuild(club, 4);
  ask(server, "specific/saveTeam",
      Value::joinDisjointRecords(club.player["teams"]["teams"][0], {{"ptid", 1}}));
  const Value stage = ask(server, "guild/challengeInfo").val["list"][0]["qid"],
              tries = today(club, "guildChallenge"), story = club.player["quest"]["list"]["Q101"];
  const auto energyGoes = [&] { club.info.set("sp", 1); };
  const struct {
    const char* path;
    Value body;
    std::function<void()> meanwhile;
  } cases[] = {{"quest/accept", {{"qid", "Q101"}}, energyGoes},
               {"quest/accept", {{"qid", "Q101"}}, [&] { story.set("remainCnt", 0); }},
               {"guild/challengeStart", {{"qid", stage}, {"diff", 1}}, energyGoes},
               {"guild/challengeStart", {{"qid", stage}, {"diff", 1}}, [&] { tries.set(stage, 9); }},
               {"specific/match", {{"matchId", "101"}}, energyGoes}};
  const auto goods = [&] {
    std::string all;
    for (const char* kind : {"item", "equips", "equipPieces"}) all += toJson(club.player[kind]);
    return all + club.info["d"].text() + ' ' + club.info["m"].text();
  };
  for (const auto& [path, body, meanwhile] : cases)
    for (const bool isPaid : {true, false}) {
      club.info.set("sp", 100);
      EXPECT_EQ(ask(server, path, body).refusal, "") << path;
      if (!isPaid) meanwhile();
      const std::string had = goods();
      planResult(club, 2, 0);
      const RequestResult end = ask(server, "match/match");
      EXPECT_EQ(end.refusal, "") << path;
      EXPECT_EQ(end.val["statistics"]["player"]["score"].num(), 2) << path;
      EXPECT_EQ(goods() != had, isPaid) << path;
      EXPECT_GE(club.info["sp"].num(), 0);
      tries.clear();
      story.set("remainCnt", 20);
    }
}

TEST_F(TrialModes, LeagueMatchesCanBePlayedWithAnIncompleteLineUp) {
  enterLeague();
  const Value starters = activeLineUp(club)["init"];
  starters.set((*starters.entries().begin()).key, 0);
  for (int round = 1; round <= 3; ++round) {
    planResult(club, 1, 0);
    ask(server, "league/start");
    EXPECT_EQ(ask(server, "match/match").refusal, "");
    EXPECT_EQ(club.modeState("league")["round"], round);
  }
}

TEST_F(TrialModes, AWinDoesNotCountIfTheEventRestartsDuringTheMatch) {
  constexpr const char* target = "PowerTarget";
  ask(server, "player");
  for (const auto& [rival, later] : {std::pair{6, 0.0}, {7, 2 * secondsPerMinute}}) {
    c.host().time.unixTime = latestActivityPeriod(club, target).endsAt - secondsPerMinute;
    EXPECT_EQ(ask(server, "activity/activityTimeLimitChallengeFight", {{"subId", rival}}).refusal, "");
    c.host().time.unixTime += later;
    planResult(club, 1, 0);
    EXPECT_EQ(ask(server, "match/match").refusal, "");
    const double had = club.info["d"].num();
    ask(server, "activity/activityTimeLimitChallengeReceiveReward", {{"type", target}, {"id", rival}});
    EXPECT_EQ(club.info["d"].num() > had, later == 0);
  }
}

TEST_F(TrialModes, ThePlayerCanFinishAQuizAfterTheComputerHasSlept) {
  for (const Value& card : club.player["cards"].items())
    if (ask(server, "littleGame/beginAnswer", {{"pcid", card["pcid"]}}).refusal.empty()) break;
  for (int question = 0; question < 10; ++question) {
    const RequestResult judged =
        ask(server, "littleGame/answer",
            {{"id", question}, {"result", 0}, {"useTime", question == 4 ? 9 * secondsPerHour : 5}});
    EXPECT_EQ(judged.refusal, "");
    EXPECT_EQ(judged.val["settlement"].isRecord(), question == 9);
  }
}

// ---- Other managers ----

TEST_F(TrialModes, ANewPlayersFirstLadderRankDependsOnHisLevel) {
  for (const int level : {1, 20, 40}) {
    const TrialClub newcomer{level};
    newcomer.serve(server);
    const Value order = newcomer.modeState("ladder")["order"];
    const int rank = rankOf(order, newcomer.info["_id"]);
    EXPECT_GE(managerLevelOf(order[rank - 2]), level);
    EXPECT_EQ(order.size(), managerCount + 1);
    if (rank <= managerCount) EXPECT_LT(managerLevelOf(order[rank]), level);
  }
}

TEST_F(TrialModes, OtherManagersOvertakeAnAbsentPlayerOnTheLadder) {
  const Value ladder = club.modeState("ladder"), order = ladder["order"];
  swapRanks(order, 6, rankOf(order, club.info["_id"]));
  ask(server, "ladder/info");
  const auto others = [&] {
    const Value all = order.clone();
    std::erase(all.mutableElements(), club.info["_id"]);
    return all;
  };
  const Value before = others();
  for (int each = 0; each < 3; ++each) planResult(club, 0, 1);
  c.host().time.unixTime += 5 * secondsPerDay;
  EXPECT_EQ(ask(server, "ladder/info").val["rank"], 6 + 3);
  EXPECT_NE(others(), before);
  const Value records = ask(server, "ladder/record").val;
  ASSERT_EQ(records.size(), 3);
  EXPECT_EQ(records[0]["rankChg"], -1);
  EXPECT_TRUE(ask(server, "ladder/video", {{"vid", records[0]["vid"]}}).val["opponent"].isRecord());
}

TEST_F(TrialModes, AGuardsGoalsCanSaveASponsorTourFromARaider) {
  const Value road = club.modeState("escorts");
  const auto paid = [&](bool guarded) {
    ask(server, "transport/sign");
    if (guarded) road["tours"][0].set("guard", managerPid(20));
    ask(server, "transport/start");
    road.set("arrived", 1);
    c.host().time.unixTime += 31 * 60;
    const double had = club.info["m"].num();
    EXPECT_EQ(ask(server, "transport/receive").refusal, "");
    return club.info["m"].num() - had;
  };
  planResult(club, 1, 2);
  const double alone = paid(false);
  planResult(club, 2, 0);
  planResult(club, 1, 2);
  EXPECT_EQ(paid(true), alone / 9 * 10);
  const Value raid = ask(server, "transport/battleLog").val["battle"][0];
  EXPECT_EQ(raid["expressGuardScore"], 2);
  EXPECT_FALSE(raid.has("robberyReward"));
}

TEST_F(TrialModes, ImpossibleBetsAreRefused) {
  const Value before = club.info.clone(), bet = {{"matchId", 6}, {"matchResult", 1}, {"stakeNumber", 1}};
  for (const Value& forged :
       {Value{{"matchResult", 1e9}}, Value{{"matchResult", 0}}, Value{{"matchId", 1e9}}})
    EXPECT_EQ(ask(server, "lottery/stake", Value::joinDisjointRecords(bet, forged)).refusal,
              "This bet doesn't exist.");
  EXPECT_EQ(club.info, before);
  EXPECT_EQ(ask(server, "lottery/stake", bet).refusal, "");
}

TEST_F(TrialModes, CapturingPostsCanTurnALostGuildWarIntoAWin) {
  joinGuild(club, 4, 1);
  const War war{club, server};
  const auto isWon = [&](std::vector<const char*> seized) {  // captures these posts in the first round
    war.signUp(1);
    war.state().add("signedAt", -60 - 10);  // at the start of the first round
    for (const char* post : seized) {
      const Value of = war.roundRecord(1)["seized"];
      of.add(post, 1);
    }
    war.state().add("signedAt", -300);
    return war.battle(1, 0)["ret"] == 1;
  };
  EXPECT_FALSE(isWon({}));
  EXPECT_FALSE(isWon({"13"}));
  for (const auto& seized : {std::vector{"13", "13"}, {"13", "12"}, {"9", "8"}, {"1", "1"}})
    EXPECT_TRUE(isWon(seized)) << seized[0] << ' ' << seized[1];
}

TEST_F(TrialModes, OpposingGuildsShareNoMembers) {
  joinGuild(club, 4, 1);
  const War war{club, server};
  const Value members = guildOf(club)["members"];
  for (const bool isOlder : {false, true}) {
    SCOPED_TRACE(isOlder ? "as a club that was saved when all associations had the same members" : "");
    for (int index = 1; isOlder && index <= 20; ++index) members.set(managerPid(index), {{"authority", 4}});
    war.signUp(1);
    for (int round = 1; round <= guildWar::roundCount; ++round)
      for (const auto& [pid, member] : war.rival(round, true)["members"].entries())
        EXPECT_FALSE(members.has(pid.text())) << pid.text();
  }
}

TEST_F(TrialModes, APlayerAloneInHisGuildMustCapturePostsHimself) {
  joinGuild(club, 4, 1);
  const War war{club, server};
  const auto captured = [&] {
    ask(server, "player");
    war.signUp(1);
    war.state().add("signedAt", -60 - 280);  // late in the first round
    return war.battle(1, 0)["captureCnt"].toint();
  };
  EXPECT_EQ(captured(), 6);
  const Value members = guildOf(club)["members"], me = club.info["_id"], own = members[me.text()];
  const Value colleague = managerPid(20), his = own.clone();
  members.clear();
  members.set(me.text(), own);
  EXPECT_EQ(captured(), 0);
  members.set(colleague.text(), his);
  EXPECT_EQ(captured(), 1);
  EXPECT_EQ(war.history(1, true, "13").size(), 2);
}

TEST_F(TrialModes, AnAttackThatBeganInTimeCountsForTheWarsPrizes) {
  joinGuild(club, 4, 1);
  const War war{club, server};
  ask(server, "player");
  war.signUp(1);
  war.state().add("signedAt", -60 - 6 * 300 + 10);  // 10 seconds before the end
  war.roundRecord(6)["seized"].set("1", 1);
  planResult(club, 1, 0);
  ask(server, "guildWar/startWar", {{"pos", 1}});
  war.state().add("signedAt", -60);
  const Value rankBefore = war.record()["reward"]["rank"];
  ask(server, "match/match");
  ask(server, "player");
  const Value rank = war.record()["reward"]["rank"];
  EXPECT_LT(rank.num(), rankBefore.num()) << "the attack must decide the last round";
  Value news;
  for (const Value& mail : club.modeState("mail")["list"].items())
    if (mail["title"] == "The War Is Over") news = mail["desc"];
  EXPECT_EQ(news, "Your association's final rank: " + rank.text() + ".");
}

TEST_F(TrialModes, AnInterruptedAttackDoesNotCostTheWarsPrize) {
  joinGuild(club, 4, 1);
  const War war{club, server};
  ask(server, "player");
  war.signUp(1);
  war.state().add("signedAt", -60 - 6 * 300 + 10);  // 10 seconds before the end
  ask(server, "guildWar/startWar", {{"pos", 1}});   // the match never ends
  war.state().add("signedAt", -60);
  EXPECT_EQ(ask(server, "guildWar/sign", {{"level", 1}}).refusal, "");
  int prizeCount = 0;
  for (const Value& mail : club.modeState("mail")["list"].items())
    prizeCount += mail["title"] == "The War Is Over";
  EXPECT_EQ(prizeCount, 1);
}

TEST_F(TrialModes, TheGuildWarRankingIncludesThePlayersGuild) {
  joinGuild(club, 5, 1);
  EXPECT_EQ(ask(server, "guild/powerRank").val["self"]["rank"], -1)
      << "the association hasn't fought a war yet";
  const War war{club, server};
  war.signUp(1);
  war.state().add("signedAt", -secondsPerDay);
  const Value all = ask(server, "guild/powerRank").val;
  EXPECT_EQ(all["self"]["bestWar"]["rank"], war.record()["reward"]["rank"]);
  for (const Value& guild : all["top"].items()) {
    const Value best = guild["bestWar"];
    EXPECT_GE(best["capCnt"].num(), 7 * best["sucCnt"].num()) << guild["name"].text();
    EXPECT_EQ(best["seiCnt"], 2 * best["capCnt"].num()) << guild["name"].text();
  }
}

TEST_F(TrialModes, AGuildsPowerIsTheTotalPowerOfItsMembers) {
  joinGuild(club, 4);
  double together = 0;
  for (const Value& member : ask(server, "guild/mlist").val.items()) together += member["power"].num();
  EXPECT_EQ(ask(server, "guild/index").val["base"]["power"], together);
  EXPECT_GT(together, managerRow(club)["power"].num());
}

TEST_F(TrialModes, AManagersProfileShowsTheSameRanksInAllModes) {
  const Value pid = "manager3", known = Value::list({{{"pid", pid}}});
  ask(server, "friends/request", {{"pidArray", known}});
  const Value profile = ask(server, "friends/detail", {{"pid", pid}}).val;
  EXPECT_TRUE(profile["isFriend"].isTruthy());
  for (const char* path :
       {"arena/viewTeam", "specific/viewTeam", "guildWar/viewPlayer", "peak/viewOpponent"}) {
    const Value same = ask(server, path, {{"pid", pid}, {"zone", "gold"}, {"matchId", "101"}}).val;
    for (const char* field : {"isFriend", "friendsCount", "guild", "ladder", "league", "arena"})
      EXPECT_EQ(same[field], profile[field]) << path << ' ' << field;
  }
}

TEST_F(TrialModes, ProfilesOfManagersOnOtherLaddersShowNoLadderRank) {
  const auto rankOf = [&](const std::string& pid) {
    return ask(server, "friends/detail", {{"pid", pid}}).val["ladder"]["rank"];
  };
  EXPECT_EQ(rankOf(managerPid(3)), 3);
  EXPECT_TRUE(rankOf(managerPid(3, 1)).isAbsent());
}

TEST_F(TrialModes, ManagersFieldWeakerTeamsInTheSpecialTournament) {
  const auto powerOn = [&](const char* path) {
    return ask(server, path, {{"pid", managerPid(1)}, {"matchId", "101"}}).val["player"]["power"].num();
  };
  EXPECT_GT(powerOn("specific/viewTeam"), 0);
  EXPECT_LT(powerOn("specific/viewTeam"), powerOn("friends/detail"));
}

}  // namespace
}  // namespace club
