// Guild wars: sign-up, attacks on other guilds' posts, and prizes
#include <algorithm>
#include <cmath>
#include <memory>

#include "core/Tables.h"
#include "libs/LocalDay.h"
#include "rules/GameRules.h"
#include "trial/Serve.h"
#include "trial/Timers.h"
#include "trial/guildWar/GuildWars.h"
#include "trial/mail/Mail.h"

namespace club {
namespace {

constexpr int deploymentsPerRound = 3;

void requireLeaderRights(const War& war) {
  if (!hasGuildLeaderRights(war.club)) throw Refused{"Only the President and Vice Presidents can do this."};
}
std::string requirePost(const Value& request) {
  return std::to_string(requireInteger(request, 1, guildWar::guardPostCount, "This post doesn't exist."));
}
int requireRound(const Value& request) {
  return requireInteger(request, 1, guildWar::roundCount, "This round doesn't exist.");
}
int requireCurrentRound(const War& war) {
  if (war.phase() != War::Fighting) throw Refused{"There is no round in progress."};
  return war.currentRound();
}

void addToLog(const War& war, const Value& details) {
  const Value author = {{"operatePerformer", war.club.info["name"]}, {"authority", guildRoleOf(war.club)}};
  addToGuildLog(guildOf(war.club), war.club.now(), "war", Value::joinDisjointRecords(author, details));
}

// ---- Prizes ----

void updateBestWar(const War& war, const Value& result) {
  const Value guild = guildOf(war.club), counts = war.ranking()[result["rank"].toint() - 1];
  if (guild.has("bestWar") && warResultScore(guild["bestWar"]) >= warResultScore(result)) return;
  guild.set("bestWar", {{"level", result["level"]},
                        {"rank", result["rank"]},
                        {"sucCnt", counts["successCnt"]},
                        {"capCnt", counts["captureCnt"]},
                        {"seiCnt", counts["seizeCnt"]}});
}

void payPrize(const War& war) {
  if (!isInGuild(war.club) || war.phase() != War::Over || war.state()["isPaid"].isTruthy()) return;
  war.state().set("isPaid", true);
  const Value result = war.record()["reward"], first = war.state()["first"];
  const std::string level = result["level"].text(), rank = result["rank"].text();
  const Value box = tables()["GuildWar"][level]["itemId"],
              boxes = tables()["GuildRewardAmount"]["Level"][level]["rewardAmount"][rank];
  if (rank == "1") first.add(level, 1);
  updateBestWar(war, result);
  addToLog(war, {{"operate", "warResult"}, {"key1", war.state()["period"]}, {"key2", rank}});
  sendMail(war.club, "The War Is Over", "Your association's final rank: " + rank + ".",
           {{"item", makeItemList(box, boxes)}});
}

// ---- Before the rounds ----

void beginWar(const War& war, int level) {
  payPrize(war);  // an interrupted attack may have delayed the prize
  war.signUp(level);
}

void signUpWithoutPlayer(const War& war) {
  if (hasGuildLeaderRights(war.club)) return;
  const Value state = war.state();
  const bool isNewDay = dayNumber(war.club) > localDayNumber(state["signedAt"].num()),
             canStartNextWar =
                 war.phase() == War::Over && state["toldRound"] == guildWar::roundCount && isNewDay;
  if (canStartNextWar || war.phase() == War::NotSigned) beginWar(war, war.highestUnlockedLevel());
}

Value infoOf(const War& war) {
  const Value state = war.state();
  const int playedRounds = war.currentRound() - 1;
  // The client shows the result of a round only once.
  const bool hasNewResult = playedRounds > state["toldRound"].toint();
  const Value settlement = hasNewResult ? war.record() : Value::record();
  if (hasNewResult) {
    state.set("toldRound", playedRounds);
    settlement.set("round", playedRounds);
    const std::string last = std::to_string(playedRounds);
    if (war.phase() == War::Fighting)
      settlement.set("schedule", Value::record({{last, settlement["schedule"][last]}}));
  }
  const int periodOffset = war.phase() == War::Over ? 1 : 0;
  return {{"state", static_cast<int>(war.phase())},
          {"period", std::max(1.0, state["period"].num() + periodOffset)},
          {"level", std::max(1.0, state["level"].num())},
          {"remainTime", war.secondsUntilNextStep()},
          {"isFirst", war.phase() < War::Preparing && state["past"].size() == 0},
          {"signInfo",
           {{"level", war.phase() == War::Over ? Value(0) : state["level"]},
            {"openMaxLevel", war.highestUnlockedLevel()}}},
          {"guard", {{"guards", war.guards(0, false)}, {"first", state["first"].clone()}}},
          {"settlementInfo", settlement}};
}

Value signUp(const War& war, const Value& request) {
  requireLeaderRights(war);
  if (war.phase() != War::NotSigned && war.phase() != War::Over)
    throw Refused{"Your association is already signed up."};
  const int level = requireInteger(request, 1, war.highestUnlockedLevel(), "This war level is still locked.");
  beginWar(war, level);
  addToLog(war, {{"operate", "warSign"}, {"key1", war.state()["period"]}, {"key2", level}});
  return {{"remainTime", war.secondsUntilNextStep()}};
}

Value membersOf(const War& war) {
  const Value rows = Value::list(), guild = guildOf(war.club);
  const bool isFighting = war.phase() == War::Fighting;
  const int attacks = isFighting ? war.roundRecord(war.currentRound())["attacks"].toint() : 0;
  const Value posts = war.guards(isFighting ? war.currentRound() : 0, false);
  for (const auto& [pid, member] : guild["members"].entries()) {
    const Value row =
        Value::joinDisjointRecords(managerRowForGuild(war.club, pid), {{"authority", member["authority"]}});
    const bool isPlayer = pid == war.club.info["_id"];
    row.set("remainCount", isPlayer ? War::attacksPerRound - attacks : War::attacksPerRound);
    for (const auto& [post, guard] : posts.entries()) {
      if (guard["pid"] != pid) continue;
      row.set("pos", post.num());
      row.set("isSeized", guard["seizeCnt"].num() >= guildWar::wonAttacksPerCapture);
    }
    rows.push(row);
  }
  return rows;
}

Value deploy(const War& war, const std::string& post, const Value& pid) {
  requireLeaderRights(war);
  const Value guards = war.state()["guards"];
  if (!guildOf(war.club)["members"].has(pid.text())) throw Refused{"This member has left your association."};
  if (war.phase() == War::Fighting) {
    const Value round = war.roundRecord(war.currentRound());
    if (round["deployed"].num() >= deploymentsPerRound)
      throw Refused{"You have no changes left in this round."};
    round.add("deployed", 1);
  }
  for (int oldPost = 1; oldPost <= guildWar::guardPostCount; ++oldPost)
    if (guards[std::to_string(oldPost)] == pid) guards.take(std::to_string(oldPost));
  guards.set(post, pid);
  return {{"guards", war.guards(war.phase() == War::Fighting ? war.currentRound() : 0, false)}};
}

// ---- The rounds ----

Value sideOf(const Value& guild, const char* gid, const Value& buffs) {
  return {{"buff", buffs}, {"guild", {{gid, guild["gid"]}, {"eid", guild["eid"]}, {"name", guild["name"]}}}};
}

// The war may have ended during the player's match.
Value mapOf(const War& war, bool isAttack) {
  const bool isOver = war.phase() == War::Over;
  const int round = isOver ? guildWar::roundCount : requireCurrentRound(war);
  const char* kind = isAttack ? "atkBuff" : "defBuff";
  // The player's guild is guild 0. In round 2, it attacks guild 2 of 7, and guild 5 attacks it.
  const int attacker = isAttack ? 0 : War::guildCount - round;
  const Value ownGuild = guildOf(war.club), rival = war.rival(round, isAttack),
              buff = Value::record({{kind, war.roundRecord(round)["buffs"][kind]}}),
              battle = war.battle(round, attacker);
  return {{"guards", war.guards(round, isAttack)},
          {"warInfo",
           {{"atk", sideOf(isAttack ? ownGuild : rival, "atkGid", isAttack ? buff : Value::record())},
            {"def", sideOf(isAttack ? rival : ownGuild, "defGid", isAttack ? Value::record() : buff)},
            {"detail",
             {{"isSeized", war.isSeized()},
              {"period", war.state()["period"]},
              {"level", war.state()["level"]},
              {"round", round},
              {"remainTime", isOver ? 1 : war.secondsUntilNextStep()},
              {"captureCnt", battle["captureCnt"]},
              {"seizeCnt", battle["seizeCnt"]}}}}},
          {"countLimit", War::attacksPerRound},
          {"warCnt", war.roundRecord(round)["attacks"]}};
}

Value postOf(const War& war, const std::string& post, bool isAttack) {
  const int round = requireCurrentRound(war);
  const Value guard = war.guards(round, isAttack)[post], roundRecord = war.roundRecord(round);
  return {{"detail", {{"pid", guard["pid"]}, {"sid", guard["sid"]}, {"seizeCnt", guard["seizeCnt"].num()}}},
          {"record", war.history(round, isAttack, post)},
          {"deployCnt", roundRecord["deployed"]},
          {"deployLimit", deploymentsPerRound}};
}

void addEvent(const Value& round, const std::string& post, const Value& event) {
  round["events"].ensureListAt(post).push(event);
}

void strengthen(const Value& side, double percent) {
  for (const Value& athlete : side["athletes"].items())
    for (const auto& [name, ability] : athlete["abilities"].entries())
      athlete["abilities"].set(name, std::round(ability.num() * (1 + percent / 100)));
}

Value useAttack(const Value& roundRecord) {
  if (roundRecord["attacks"].num() >= War::attacksPerRound)
    throw Refused{"You have no attacks left in this round."};
  roundRecord.add("attacks", 1);
  return {};
}

// Exists while the player's attack is underway, because only the handler of the match's result owns it
struct AttackUnderway {};

Value attack(const War& war, const std::string& post, const std::shared_ptr<AttackUnderway>& underway) {
  const int round = requireCurrentRound(war);
  const Value roundRecord = war.roundRecord(round), guard = war.guards(round, true)[post],
              name = war.club.info["name"];
  // If the reply has no match, the client says that the post has been captured.
  if (guard["seizeCnt"].num() >= guildWar::wonAttacksPerCapture) return Value::record();
  if (war.isSeized()) throw Refused{"Your own post has been captured, so you can't attack in this round."};
  const auto seize = [=] { roundRecord["seized"].add(post, 1); };
  if (!guard.has("pid")) {
    useAttack(roundRecord);
    seize();
    addEvent(roundRecord, post, {{"genre", War::SeizureEvent}, {"c_t", war.club.now()}, {"atkName", name}});
    return Value::record();
  }
  const Value match = matchAgainst(war.club, clubOf(guard["pid"]), match::MatchType::GUILDWAR),
              buff = roundRecord["buffs"]["atkBuff"];
  match["baseInfo"].set("playerBuff", buff);
  strengthen(match["player"], tables()["GuildWarBuff"][buff]["effect"].num());
  const auto applyResult = [=, keptUntilResult = underway](const PlayedMatch& played) -> Value {
    const std::string recordingId = std::to_string(round) + "-" + post + "-" + roundRecord["attacks"].text();
    if (played.isWon()) seize();
    war.state()["videos"].set(recordingId, played.recording());
    addEvent(roundRecord, post,
             {{"genre", War::MatchEvent},
              {"c_t", war.club.now()},
              {"atkName", name},
              {"defName", guard["name"]},
              {"atkScore", played.goalsFor()},
              {"defScore", played.goalsAgainst()},
              {"v_id", recordingId}});
    return Value::record();
  };
  return {{"matchData",
           beginMatch(war.club, war.server, match, applyResult, [=] { return useAttack(roundRecord); })}};
}

// ---- Buffs ----

Value buy(const War& war, int round, const Value& id) {
  requireLeaderRights(war);
  const Value row = tables()["GuildWarBuff"][id], guild = guildOf(war.club),
              buffs = war.roundRecord(round)["buffs"];
  const char* kind = row["type"] == "atk" ? "atkBuff" : "defBuff";
  const double price = row["price" + war.state()["level"].text()].num();
  const bool isOnSale = war.phase() == War::Preparing || war.phase() == War::Fighting;
  if (!row.isRecord() || !isOnSale || round < war.currentRound()) throw Refused{"It's too late to buy this."};
  if (buffs.has(kind))
    throw Refused{"Your association can buy only one attack buff and one defence buff per round."};
  if (guild["cumulativeTotal"].num() < price)
    throw Refused{"Your association doesn't have enough contribution points."};
  guild.add("cumulativeTotal", -price);
  buffs.set(kind, id);
  if (row["type"] == "def") war.applyDefenceBuff(round, row["effect"].num());
  // The client knows the attack buff as "arkBuf".
  addToLog(war, {{"operate", row["type"] == "atk" ? "arkBuf" : "defBuf"},
                 {"key1", row["desc"]},
                 {"key2", round},
                 {"key3", price}});
  return Value::record({{kind, id}, {"cumulativeDay", guild["cumulativeTotal"]}});
}

SERVE([](const TrialClub& club, GameServer& server) {
  const War war{club, server};
  const auto attackUnderway = std::make_shared<std::weak_ptr<AttackUnderway>>();
  server.beforeEachReply([=] {
    if (attackUnderway->expired()) payPrize(war);  // an attack that began in time counts
  });
  server.counter("guildWar", [=] { return Value(isInGuild(club) && war.canPlayerAct() ? 1 : 0); });
  server.on("guildWar/info", [=](const Value&) {
    signUpWithoutPlayer(war);
    return infoOf(war);
  });
  server.on("guildWar/sign", [=](const Value& body) { return signUp(war, body["level"]); });
  server.on("guildWar/memberInfo", [=](const Value&) { return membersOf(war); });
  server.on("guildWar/deploy", [=](const Value& body) {
    return deploy(war, requirePost(body["targetPos"]), body["targetPid"]);
  });
  server.on("guildWar/warInfo", [=](const Value&) { return mapOf(war, true); });
  server.on("guildWar/guardsInfo", [=](const Value&) { return mapOf(war, false); });
  server.on("guildWar/targetGuardDetail",
            [=](const Value& body) { return postOf(war, requirePost(body["pos"]), true); });
  server.on("guildWar/selfGuardDetail",
            [=](const Value& body) { return postOf(war, requirePost(body["pos"]), false); });
  server.on("guildWar/startWar", [=](const Value& body) {
    const auto underway = std::make_shared<AttackUnderway>();
    *attackUnderway = underway;
    return attack(war, requirePost(body["pos"]), underway);
  });
  server.on("guildWar/viewVideo",
            [=](const Value& body) { return replayOf(war.state()["videos"][body["videoID"].text()]); });
  server.on("guildWar/buffInfo", [=](const Value& body) -> Value {
    return {{"list", war.roundRecord(requireRound(body["round"]))["buffs"].clone()}};
  });
  server.on("guild/buyBuff",
            [=](const Value& body) { return buy(war, requireRound(body["round"]), body["buffID"]); });
  server.on("guildWar/scheduleInfo", [=](const Value&) { return war.rankingAndSchedule(); });
  server.on("guildWar/recentGuildWar", [=](const Value&) -> Value {
    const Value wars = war.state()["past"].clone();
    if (war.phase() == War::Over) wars.push(war.record());
    if (wars.size() > War::maxPastWars) wars.take(0);
    return {{"list", wars}};
  });
});

}  // namespace
}  // namespace club
