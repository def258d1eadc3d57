// The guild's daily sign-in, which earns contribution points and unlocks red packets
#include <cmath>

#include "core/Tables.h"
#include "libs/Durations.h"
#include "rules/GameRules.h"
#include "rules/Prices.h"
#include "trial/Serve.h"
#include "trial/chat/Chat.h"
#include "trial/guild/Guilds.h"

namespace club {
namespace {

constexpr double signedInShareAtMidnight = 0.6;
constexpr int recentDayCount = 3;

struct SignIn {
  const char* currency;
  double price;
  int contribution;
  Value reward;
};
SignIn signInBy(int method) {
  if (method == 1) return {"m", Prices::guildSignInPriceInMoney, 10, {{"gh", 10}, {"fp", 5}}};
  return {"d", Prices::guildSignInPriceInDiamonds, 30, {{"gh", 30}, {"fp", 20}}};
}

Value signInRecordOf(const TrialClub& club) {
  return today(club, "guildSign", {{"way", 0}, {"sent", Value::record()}});
}

Value infoOf(const TrialClub& club) {
  const Value signInRecord = signInRecordOf(club), list = Value::list();
  const double elapsedDayFraction = 1 - secondsUntilTomorrow(club) / secondsPerDay,
               otherMembers =
                   std::floor((signedInShareAtMidnight + (1 - signedInShareAtMidnight) * elapsedDayFraction) *
                              (static_cast<double>(guildOf(club)["members"].size()) - 1));
  const int method = signInRecord["way"].toint();
  for (int id = 1; id <= guild::redPacketCount; ++id)
    list.push({{"send", signInRecord["sent"].has(std::to_string(id))}});
  const double signedIn = otherMembers + (method > 0);
  return {{"guildSign", signedIn},
          {"progress", signedIn},
          {"selfSign", method},
          {"rewards", {{"1", signInBy(1).reward}, {"2", signInBy(2).reward}}},
          {"contributions", {{"1", signInBy(1).contribution}, {"2", signInBy(2).contribution}}},
          {"redEnvelope", list}};
}

void updateRecentContribution(const TrialClub& club) {
  if (!isInGuild(club)) return;
  const Value member = guildOf(club)["members"][club.info["_id"].text()];
  double sum = 0;
  for (const auto& [day, contribution] : member["days"].entries())
    if (day.num() > dayNumber(club) - recentDayCount) sum += contribution.num();
  member.set("cumulativeTotalLastThreeDay", sum);
}

void contribute(const TrialClub& club, const Value& member, double contribution) {
  const Value days = member.ensureRecordAt("days");
  member.add("cumulativeTotal", contribution);
  days.add(Value(dayNumber(club)).text(), contribution);
  if (days.size() > recentDayCount) takeOldest(days);
  updateRecentContribution(club);
}

Value sign(const TrialClub& club, int method) {
  const Value guild = guildOf(club), signInRecord = signInRecordOf(club),
              member = guild["members"][club.info["_id"].text()];
  if (signInRecord["way"].isTruthy()) throw Refused{"You have already signed in today."};
  const SignIn signIn = signInBy(method);
  const Value cost = club.pay(signIn.currency, signIn.price);
  signInRecord.set("way", method);
  contribute(club, member, signIn.contribution);
  guild.add("cumulativeTotal", signIn.contribution);
  addToGuildLog(guild, club.now(), "sign",
                {{"operate", method == 1 ? "signm" : "signd"},
                 {"operatePerformer", club.info["name"]},
                 {"authority", guildRoleOf(club)}});
  const Value info = infoOf(club);
  return {{"cost", {{"type", cost["type"]}, {"num", cost["num"]}}},
          {"contents", club.give(signIn.reward)},
          {"sign", info["guildSign"]},
          {"progress", info["progress"]}};
}

Value sendFromGuild(const TrialClub& club, GameServer& server, const Value& id) {
  const Value sentPackets = signInRecordOf(club)["sent"], row = tables().row("GuildRedEnvelope", id);
  if (row.isAbsent() || row["signNumber"].num() > infoOf(club)["progress"].num())
    throw Refused{"More members have to sign in first."};
  if (sentPackets.has(id.text())) throw Refused{"This red packet has already been sent."};
  sentPackets.set(id.text(), true);
  sendRedPacket(club, server, id, false);
  return {{"ok", true}};
}

Value sendFromBag(const TrialClub& club, GameServer& server, const Value& body) {
  requireGuildMembership(club);
  club.take("redPacket", body["id"]);
  sendRedPacket(club, server, body["id"], true, body["title"]);
  return {{"ok", true}};
}

SERVE([](const TrialClub& club, GameServer& server) {
  server.beforeEachReply([=] { updateRecentContribution(club); });
  server.on("guild/signInfo", [=](const Value&) { return infoOf(club); });
  server.on("guild/sign", [=](const Value& body) {
    return sign(club, requireInteger(body["id"], 1, 2, "You can't sign in this way."));
  });
  server.on("guild/sendRedEnvelope", [=, &server](const Value& body) {
    if (body["type"] == "itemRedPacket") return sendFromBag(club, server, body);
    return sendFromGuild(club, server, body["id"]);
  });
  server.counter("guildSign",
                 [=] { return Value(isInGuild(club) && !signInRecordOf(club)["way"].isTruthy() ? 1 : 0); });
});

}  // namespace
}  // namespace club
