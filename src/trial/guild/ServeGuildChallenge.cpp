// The guild challenge, whose opponents depend on the day of the week
#include <algorithm>
#include <cmath>

#include "core/Tables.h"
#include "rules/GameRules.h"
#include "rules/TableConstants.h"
#include "trial/Chance.h"
#include "trial/Serve.h"
#include "trial/guild/Guilds.h"

namespace club {
namespace {

constexpr const char* stages[] = {"G1", "G2", "G3", "G4", "G5"};
constexpr int firstDoubledDay = 6, lastDoubledDay = 7, maxDoubledDifficulty = 3;

struct Challenge {
  TrialClub club;

  Value stars(const std::string& qid) const {
    const Value starsByStage = club.modeState("guildChallenge");
    return starsByStage.ensureRecordAt(qid);
  }
  Value wins() const { return today(club, "guildChallenge"); }
};

Value rowOf(const std::string& qid, int difficulty) {
  return tables()["GuildChallengeTeam"][qid + "0" + std::to_string(difficulty)];
}

// Returns 1 for Monday to 7 for Sunday. 1 January 1970 was a Thursday.
int weekday(const TrialClub& club) { return static_cast<int>(std::fmod(dayNumber(club) + 3, 7)) + 1; }

bool isOpen(const Challenge& challenge, const std::string& qid) {
  for (const Value& day : tables()["GuildChallengeBase"][qid]["openTime"].items())
    if (day.toint() == weekday(challenge.club)) return true;
  return false;
}

int triesLeft(const Challenge& challenge, const std::string& qid) {
  return std::max(0, tables()["GuildChallengeBase"][qid]["limit"].toint() - challenge.wins()[qid].toint());
}

int highestUnlockedDifficulty(const Challenge& challenge, const std::string& qid) {
  int difficulty = 1;
  while (difficulty < guild::difficultyCount && challenge.stars(qid)[std::to_string(difficulty)].num() > 0)
    ++difficulty;
  return difficulty;
}

Value infoOf(const Challenge& challenge) {
  const Value list = Value::list();
  for (const char* qid : stages)
    if (isOpen(challenge, qid))
      list.push({{"qid", qid},
                 {"diff", highestUnlockedDifficulty(challenge, qid)},
                 {"count", triesLeft(challenge, qid)},
                 {"star", challenge.stars(qid).clone()},
                 {"recommandDiff", highestUnlockedDifficulty(challenge, qid)}});
  return {{"list", list},
          {"sweep", true},
          {"extraReward",
           {{"vip", challenge.club.info["vip"]["lvl"]},
            {"war",
             {{"weeks", Value::list({firstDoubledDay, lastDoubledDay})}, {"level", maxDoubledDifficulty}}}}},
          {"today", weekday(challenge.club)}};
}

void requireTry(const Challenge& challenge, const std::string& qid) {
  if (triesLeft(challenge, qid) <= 0) throw Refused{"You have no attempts left today."};
}

int requireDifficulty(const Challenge& challenge, const std::string& qid, const Value& request) {
  requireGuildMembership(challenge.club);
  if (!isOpen(challenge, qid)) throw Refused{"This club doesn't play today."};
  return requireInteger(request, 1, highestUnlockedDifficulty(challenge, qid),
                        "Beat the previous difficulty first.");
}

Value rewardWin(const Challenge& challenge, const std::string& qid, int difficulty) {
  requireTry(challenge, qid);
  const Value row = rowOf(qid, difficulty), reward = Value::record(), wins = challenge.wins();
  const int times = weekday(challenge.club) >= firstDoubledDay && difficulty <= maxDoubledDifficulty ? 2 : 1;
  const double vipFactor = 1 + challenge.club.info["vip"]["lvl"].num() / 100;
  for (const char* currency : {"d", "m"})
    if (row[currency].num() > 0) reward.set(currency, std::round(row[currency].num() * times * vipFactor));
  for (const auto& [id, count] : row["itemReward"].entries())
    addReward(reward, {{"item", makeItemList(id, count.num() * times)}});
  reward.set("equipPiece", makeItemList(nextInCycle(challenge.club, qid, row["eqsID"]), times));
  wins.add(qid, 1);
  return challenge.club.give(reward);
}

Value applyResult(const Challenge& challenge, const std::string& qid, int difficulty,
                  const PlayedMatch& played) {
  const int stars =
      played.isWon() ? std::clamp(static_cast<int>(played.goalsFor() - played.goalsAgainst()), 1, 3) : 0;
  const Value bestStars = challenge.stars(qid);
  const std::string key = std::to_string(difficulty);
  const bool isPaid = spendEnergy(challenge.club, guild::challengeEnergy) && triesLeft(challenge, qid) > 0;
  const Value settlement = {{"star", stars}};
  if (stars > 0) bestStars.set(key, std::max(stars, bestStars[key].toint()));
  if (stars > 0 && isPaid) settlement.set("contents", rewardWin(challenge, qid, difficulty));
  settlement.set("info", {{"sp", challenge.club.info["sp"]}});
  return settlement;
}

Value sweep(const Challenge& challenge, const std::string& qid, const Value& request) {
  const int difficulty = requireDifficulty(challenge, qid, request);
  if (challenge.stars(qid)[std::to_string(difficulty)].num() < guild::starsNeededForSweep)
    throw Refused{"Earn three stars on this difficulty to unlock Rush."};
  const Value tickets = challenge.club.take("item", CommonConstants::SweepItemId);
  challenge.club.pay("sp", guild::challengeEnergy);
  const Value contents = rewardWin(challenge, qid, difficulty);
  return {{"contents", contents},
          {"cost", {{"item", Value::list({tickets})}, {"sp", challenge.club.info["sp"]}}}};
}

SERVE([](const TrialClub& club, GameServer& server) {
  const Challenge challenge{club};
  server.on("guild/challengeInfo", [=](const Value&) { return infoOf(challenge); });
  server.on("guild/challengeStart", [=, &server](const Value& body) {
    const std::string qid = body["qid"].text();
    const int difficulty = requireDifficulty(challenge, qid, body["diff"]);
    requireTry(challenge, qid);
    club.requireBalance("sp", guild::challengeEnergy);
    return beginMatch(
        club, server, matchAgainst(club, rowOf(qid, difficulty), match::MatchType::GUILDCHALLENGE),
        [=](const PlayedMatch& played) { return applyResult(challenge, qid, difficulty, played); });
  });
  server.on("guild/challengeSweep",
            [=](const Value& body) { return sweep(challenge, body["qid"].text(), body["diff"]); });
  server.counter("guildChlg", [=] {
    int triesTotal = 0;
    for (const char* qid : stages)
      if (isInGuild(club) && isOpen(challenge, qid)) triesTotal += triesLeft(challenge, qid);
    return Value(triesTotal);
  });
});

}  // namespace
}  // namespace club
