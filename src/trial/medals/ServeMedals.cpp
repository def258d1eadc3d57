// Badges for cards, which the code calls medals
#include <algorithm>
#include <cmath>
#include <set>

#include "core/Tables.h"
#include "rules/GameRules.h"
#include "rules/TableConstants.h"
#include "trial/Chance.h"
#include "trial/SampleCard.h"
#include "trial/Serve.h"
#include "trial/mail/Mail.h"
#include "trial/medals/Medals.h"

namespace club {
namespace {

constexpr int slotsPerCard = 5;  // outfield players have slots 1 to 5, and goalkeepers 6 to 10
constexpr int simplestMedalIdBase = 1000;

Value rowOf(const Value& medal) { return tables().row("Medal", medal["medalId"]); }

Value keyAt(const char* table, int number) {
  const auto rows = tables()[table].entriesView();
  return rows.empty() ? Value() : rows[static_cast<size_t>(number) % rows.size()].key;
}

bool suits(const Value& skill, const Value& row) {
  constexpr char goalkeeperPrefix = 'E';
  return skill.text().starts_with(goalkeeperPrefix) == (row["medalType"].num() > slotsPerCard);
}

Value skillFor(const Value& row, int number) {
  while (!suits(keyAt("EventSkills", number), row)) ++number;
  return keyAt("EventSkills", number);
}

// ---- On cards ----

Value medalsOf(const Value& card) { return card.ensureListAt("medals"); }

Value takeFrom(const Value& card, const char* field, const Value& value) {
  const Value medals = medalsOf(card);
  for (size_t index = 0; index < medals.size(); ++index)
    if (medals[index][field].text() == value.text()) return medals.take(index);
  return {};
}

void putBack(const TrialClub& club, const Value& medal) {
  medal.take("position");
  club.player["medal"].set(medal["pmid"].text(), medal);
}

int maxMedalsOn(const Value& card) { return maxMedalCount(tables()["Card"][card["cid"]]["quality"].toint()); }

bool areUnlocked(const TrialClub& club) {
  return club.info["lvl"].num() >= tables()["LevelLimit"]["medal"]["playerLevel"].num();
}

int fittingCount(const TrialClub& club) {
  if (!areUnlocked(club)) return 0;
  std::set<int> slots;
  for (const Value& card : club.player["cards"].items()) {
    if (!hasMaxLevelAndUpgrades(card) || std::ssize(card["medals"].elements()) >= maxMedalsOn(card)) continue;
    const bool isKeeper = tables()["Card"][card["cid"]]["position"][0] == "GK";
    std::set<int> freeSlots;
    for (int slot = 1; slot <= slotsPerCard; ++slot) freeSlots.insert(slot + (isKeeper ? slotsPerCard : 0));
    for (const Value& medal : card["medals"].items()) freeSlots.erase(medal["position"].toint());
    slots.merge(freeSlots);
  }
  int count = 0;
  if (!slots.empty())
    for (const auto& [pmid, medal] : club.player["medal"].entries())
      count += slots.contains(rowOf(medal)["medalType"].toint());
  return count;
}

Value equip(const TrialClub& club, const Value& body) {
  const Value card = club.requireCard(body["pcid"]), medal = club.take("medal", body["pmid"]);
  if (rowOf(medal)["medalType"].text() != body["position"].text())
    throw Refused{"This badge doesn't fit this slot."};
  const Value oldMedal = takeFrom(card, "position", body["position"]);
  if (std::ssize(medalsOf(card).elements()) >= maxMedalsOn(card))
    throw Refused{"This player can't wear any more badges."};
  medal.set("position", body["position"]);
  medalsOf(card).push(medal);
  updateSkillLevels(card);
  if (oldMedal.isRecord()) putBack(club, oldMedal);
  return {{"card", card}, {"medal", oldMedal}};
}

Value unload(const TrialClub& club, const Value& body) {
  const Value card = club.requireCard(body["pcid"]), medal = takeFrom(card, "pmid", body["pmid"]);
  if (!medal.isRecord()) throw Refused{"This player isn't wearing this badge."};
  updateSkillLevels(card);
  putBack(club, medal);
  return {{"card", card}, {"medal", medal}};
}

Value unloadAll(const TrialClub& club, const Value& pcid) {
  const Value card = club.requireCard(pcid), medals = medalsOf(card).clone();
  medalsOf(card).clear();
  updateSkillLevels(card);
  for (const Value& medal : medals.items()) putBack(club, medal);
  return {{"card", card}, {"medal", medals}};
}

void sendFirstMedals(const TrialClub& club) {
  const Value state = club.modeState("medals");
  if (!areUnlocked(club) || state["first"].isTruthy()) return;
  state.set("first", true);
  if (club.player["medal"].size() > 0) return;
  const Value medals = Value::list();
  for (int slot = 1; slot <= slotsPerCard; ++slot)
    medals.push({{"id", std::to_string(simplestMedalIdBase + slot)}, {"num", 1}});
  sendMail(club, "Your First Badges", "Your best players can wear badges now. Here are a few to start with.",
           {{"medal", medals}});
}

// ---- Upgrades ----

struct FoundMedal {
  Value medal, card;
};
FoundMedal find(const TrialClub& club, const Value& pmid) {
  if (const Value medal = club.player["medal"][pmid.text()]; medal.isRecord()) return {medal, {}};
  for (const Value& card : club.player["cards"].items())
    for (const Value& medal : card["medals"].items())
      if (medal["pmid"].text() == pmid.text()) return {medal, card};
  throw Refused{"You no longer own this."};
}

void requireUpgradeable(const Value& medal, int medalUpgrade) {
  if (medal["broken"].num() == 1 || !rowOf(medal)["medalState"].hasElement(std::to_string(medalUpgrade)))
    throw Refused{"This badge can't be upgraded."};
}

Value replyFor(const FoundMedal& found, const Value& cost) {
  if (found.card.isRecord()) updateSkillLevels(found.card);
  const Value contents =
      found.card.isRecord() ? Value({{"card", found.card}}) : Value({{"medal", found.medal}});
  return {{"contents", contents}, {"cost", cost}};
}

Value upgrade(const TrialClub& club, const Value& pmid) {
  const FoundMedal found = find(club, pmid);
  requireUpgradeable(found.medal, MedalUpgrade::Quality);
  const Value row = rowOf(found.medal), cost = Value::record();
  for (const auto& [kind, amount] : row["medalAdvancedConsume"].entries()) {
    const char* const currency = kind.text() == "2" ? "bs" : "sd";  // the table has "1" for "sd"
    club.pay(currency, amount.num());
    cost.set(currency, amount.num());
  }
  if (randomlyHappens(club, row["medalAdvancedProbability"].num() / 1000)) {
    found.medal.set("medalId", row["medalAdvanced"]);
    recalculateMedal(found.medal);
  } else {
    found.medal.set("broken", 1);
  }
  return replyFor(found, cost);
}

Value bless(const TrialClub& club, const Value& pmid) {
  const FoundMedal found = find(club, pmid);
  requireUpgradeable(found.medal, MedalUpgrade::Blessing);
  const Value row = rowOf(found.medal), price = row["medalbelssAdvamcedConsume"];
  club.pay("bs", price.num());
  found.medal.set("medalId", row["medalBlessAdvanced"]);
  recalculateMedal(found.medal);
  return replyFor(found, {{"bs", price}});
}

Value changeBlessing(const TrialClub& club, const Value& pmid) {
  const FoundMedal found = find(club, pmid);
  requireUpgradeable(found.medal, MedalUpgrade::OtherBlessing);
  const Value row = rowOf(found.medal), price = row["medalbelssChangeConsume"];
  club.pay("bs", price.num());
  const Value weights = Value::record();
  for (const auto& [skill, skillRow] : tables()["MedalSkill"].entries())
    if (!found.medal["bless"].has(skill)) weights.set(skill, 1);
  found.medal.set("bless", Value::record({{randomKey(club, weights), row["blessSkillLevel"]}}));
  return replyFor(found, {{"bs", price}});
}

// ---- Dismantling ----

Value dismantle(const TrialClub& club, const Value& pmids) {
  double stardust = 0;
  for (const Value& pmid : (pmids.isList() ? pmids : Value::list({pmids})).items())
    stardust += rowOf(club.take("medal", pmid))["decompositionBase"].num();
  return {{"cost", {{"pmid", pmids}}}, {"contents", club.give({{"sd", stardust}})}};
}

// ---- Attributes and skills ----

// In the table, `TopLimit` is the lower limit, and `DownLimit` the upper one. The badge's number selects a value
// between them that looks random but stays the same.
double extraOf(const Value& row, int number) {
  constexpr int steps = 10;
  const double min = row["additionalAttributeTopLimit"].num(),
               max = row["additionalAttributeDownLimit"].num();
  return std::round(min + (max - min) * (7 * number % (steps + 1)) / steps) / 1000;
}

SERVE([](const TrialClub& club, GameServer& server) {
  server.beforeEachReply([=] { sendFirstMedals(club); });
  server.counter("medal", [=] { return Value(fittingCount(club)); });
  server.on("medal/equip", [=](const Value& body) { return equip(club, body); });
  server.on("medal/unloadMedal", [=](const Value& body) { return unload(club, body); });
  server.on("medal/unload", [=](const Value& body) { return unloadAll(club, body["pcid"]); });
  server.on("medal/upgrade", [=](const Value& body) { return upgrade(club, body["pmid"]); });
  server.on("medal/upgradeBless", [=](const Value& body) { return bless(club, body["pmid"]); });
  server.on("medal/changeBless", [=](const Value& body) { return changeBlessing(club, body["pmid"]); });
  server.on("medal/decomposition", [=](const Value& body) { return dismantle(club, body["pmid"]); });
  server.on("medal/decompositionAll", [=](const Value& body) { return dismantle(club, body["pmids"]); });
});

}  // namespace

void recalculateMedal(const Value& medal) {
  const Value row = rowOf(medal), base = Value::record(), extra = Value::record(), skill = Value::record(),
              blessing = Value::record();
  const int number = medal["pmid"].toint();
  const auto firstKeyIn = [&](const char* field) -> Value {
    const auto entries = medal[field].entriesView();
    return entries.empty() ? Value() : entries.front().key;
  };
  const double oldExtra = medal["extraAttribute"][firstKeyIn("extraAttribute")].num();
  for (const auto& [attribute, points] : row["medalBaseType"].entries()) {
    base.set(attribute, points.num());
    if (const double newExtra = extraOf(row, number); newExtra > 0)
      extra.set(attribute, std::max(newExtra, oldExtra));
  }
  if (const Value levels = row["additionalSkillLevelUp"]; levels.num() > 0) {
    const Value oldSkill = firstKeyIn("skill");
    skill.set(!oldSkill.isAbsent() && suits(oldSkill, row) ? oldSkill : skillFor(row, number), levels);
  }
  if (const Value level = row["blessSkillLevel"]; level.num() > 0) {
    const Value oldSkill = firstKeyIn("bless");
    blessing.set(oldSkill.isAbsent() ? keyAt("MedalSkill", number) : oldSkill, level);
  }
  medal.set("baseAttribute", base);
  medal.set("extraAttribute", extra);
  medal.set("skill", skill);
  medal.set("bless", blessing);
}

}  // namespace club
