// Medals: on and off cards, strengthened, and split.
#include <algorithm>

#include "core/GameRules.h"
#include "core/Tables.h"
#include "trial/Medals.h"
#include "trial/SampleCard.h"
#include "trial/Serve.h"

namespace club {
namespace {

constexpr int breaksEvery = 5;  // upgrades

Value rowOf(const Value& medal) { return tables().row("Medal", medal["medalId"]); }

// One of a table's rows, by any number
Value nameOf(const char* table, int number) {
  const Value::Entries rows = tables()[table].entries();
  size_t index = static_cast<size_t>(number) % std::max<size_t>(1, rows.size());
  for (const auto& [name, row] : rows)
    if (index-- == 0) return name;
  return {};
}

// ---- On cards ----

Value medalsOf(const Value& card) { return card.listAt("medals"); }

Value takeFrom(const Value& card, const char* field, const Value& value) {
  const Value worn = medalsOf(card);
  for (size_t index = 0; index < worn.size(); ++index)
    if (worn[index][field].text() == value.text()) return worn.take(index);
  return {};
}

void putBack(const TrialClub& club, const Value& medal) {
  medal.take("position");
  club.player["medal"].set(medal["pmid"].text(), medal);
}

int mostOn(const Value& card) { return maxMedalCount(tables()["Card"][card["cid"]]["quality"].toint()); }

Value equip(const TrialClub& club, const Value& body) {
  const Value card = club.ownCard(body["pcid"]), medal = club.take("medal", body["pmid"]);
  if (rowOf(medal)["medalType"].text() != body["position"].text()) throw Refused{"It doesn't fit there."};
  const Value before = takeFrom(card, "position", body["position"]);
  if (std::ssize(medalsOf(card).elements()) >= mostOn(card)) throw Refused{"He can't wear any more."};
  medal.set("position", body["position"]);
  medalsOf(card).push(medal);
  updateSkills(card);
  if (before.isRecord()) putBack(club, before);
  return {{"card", card}, {"medal", before}};
}

Value unload(const TrialClub& club, const Value& body) {
  const Value card = club.ownCard(body["pcid"]), medal = takeFrom(card, "pmid", body["pmid"]);
  if (!medal.isRecord()) throw Refused{"He doesn't wear it."};
  updateSkills(card);
  putBack(club, medal);
  return {{"card", card}, {"medal", medal}};
}

Value unloadAll(const TrialClub& club, const Value& pcid) {
  const Value card = club.ownCard(pcid), medals = medalsOf(card).clone();
  medalsOf(card).clear();
  updateSkills(card);
  for (const Value& medal : medals.items()) putBack(club, medal);
  return {{"card", card}, {"medal", medals}};
}

// ---- Stronger ----

struct Found {
  Value medal, card;  // the card that wears it, if one does
};
Found find(const TrialClub& club, const Value& pmid) {
  if (const Value medal = club.player["medal"][pmid.text()]; medal.isRecord()) return {medal, {}};
  for (const Value& card : club.player["cards"].items())
    for (const Value& medal : card["medals"].items())
      if (medal["pmid"].text() == pmid.text()) return {medal, card};
  throw Refused{"You don't have this any more."};
}

void allow(const Value& medal, const char* way) {
  const Value ways = rowOf(medal)["medalState"];
  if (medal["broken"].num() == 1 || std::ranges::count(ways.elements(), way, &Value::text) == 0)
    throw Refused{"This can't be strengthened."};
}

Value answer(const Found& found, const Value& cost) {
  if (found.card.isRecord()) updateSkills(found.card);
  const Value contents =
      found.card.isRecord() ? Value({{"card", found.card}}) : Value({{"medal", found.medal}});
  return {{"contents", contents}, {"cost", cost}};
}

Value upgrade(const TrialClub& club, const Value& pmid) {
  const Found found = find(club, pmid);
  allow(found.medal, "1");
  const Value row = rowOf(found.medal), cost = Value::record();
  for (const auto& [kind, amount] : row["medalAdvancedConsume"].entries()) {
    const char* const currency = kind.text() == "2" ? "bs" : "sd";
    club.pay(currency, amount.num());
    cost.set(currency, amount.num());
  }
  if (club.modeState("medals").add("tries", 1).toint() % breaksEvery == 0) {
    found.medal.set("broken", 1);
  } else {
    found.medal.set("medalId", row["medalAdvanced"]);
    roll(found.medal);
  }
  return answer(found, cost);
}

Value bless(const TrialClub& club, const Value& pmid) {
  const Found found = find(club, pmid);
  allow(found.medal, "2");
  const Value row = rowOf(found.medal), price = row["medalbelssAdvamcedConsume"];
  club.pay("bs", price.num());
  found.medal.set("medalId", row["medalBlessAdvanced"]);
  roll(found.medal);
  return answer(found, {{"bs", price}});
}

Value changeBlessing(const TrialClub& club, const Value& pmid) {
  const Found found = find(club, pmid);
  allow(found.medal, "3");
  const Value row = rowOf(found.medal), price = row["medalbelssChangeConsume"];
  club.pay("bs", price.num());
  int next = club.modeState("medals").add("tries", 1).toint();
  while (found.medal["bless"].has(nameOf("MedalSkill", next))) ++next;  // another for his stones
  found.medal.set("bless", Value::record({{nameOf("MedalSkill", next), row["blessSkillLevel"]}}));
  return answer(found, {{"bs", price}});
}

// ---- Split ----

Value split(const TrialClub& club, const Value& pmids) {
  double stardust = 0;
  for (const Value& pmid : (pmids.isList() ? pmids : Value::list({pmids})).items())
    stardust += rowOf(club.take("medal", pmid))["decompositionBase"].num();
  return {{"cost", {{"pmid", pmids}}}, {"contents", club.give({{"sd", stardust}})}};
}

SERVE([](const TrialClub& club, GameServer& server) {
  server.on("medal/equip", [=](const Value& body) { return equip(club, body); });
  server.on("medal/unloadMedal", [=](const Value& body) { return unload(club, body); });
  server.on("medal/unload", [=](const Value& body) { return unloadAll(club, body["pcid"]); });
  server.on("medal/upgrade", [=](const Value& body) { return upgrade(club, body["pmid"]); });
  server.on("medal/upgradeBless", [=](const Value& body) { return bless(club, body["pmid"]); });
  server.on("medal/changeBless", [=](const Value& body) { return changeBlessing(club, body["pmid"]); });
  server.on("medal/decomposition", [=](const Value& body) { return split(club, body["pmid"]); });
  server.on("medal/decompositionAll", [=](const Value& body) { return split(club, body["pmids"]); });
});

}  // namespace

void roll(const Value& medal) {
  const Value row = rowOf(medal), base = Value::record(), extra = Value::record(), skill = Value::record(),
              blessing = Value::record();
  const auto nameIn = [&](const char* part, const char* table) -> Value {
    for (const auto& [name, level] : medal[part].entries()) return name;
    return nameOf(table, medal["pmid"].toint());
  };
  const double most = row["additionalAttributeDownLimit"].num() / 1000;
  for (const auto& [attribute, points] : row["medalBaseType"].entries()) {
    base.set(attribute, points.num());
    if (most > 0) extra.set(attribute, most);
  }
  if (const Value levels = row["additionalSkillLevelUp"]; levels.num() > 0)
    skill.set(nameIn("skill", "EventSkills"), levels);
  if (const Value level = row["blessSkillLevel"]; level.num() > 0)
    blessing.set(nameIn("bless", "MedalSkill"), level);
  medal.set("baseAttribute", base);
  medal.set("extraAttribute", extra);
  medal.set("skill", skill);
  medal.set("bless", blessing);
}

}  // namespace club
