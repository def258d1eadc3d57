// Improves cards: levels, equipment, upgrades, rebirths, training and skills
#include <algorithm>

#include "core/Tables.h"
#include "rules/Attributes.h"
#include "rules/GameRules.h"
#include "rules/Prices.h"
#include "rules/TableConstants.h"
#include "trial/Serve.h"
#include "trial/activities/Activities.h"
#include "trial/grounds/Grounds.h"

namespace club {
namespace {

Value rowOf(const Value& card) { return tables()["Card"][card["cid"]]; }

void add(const Value& sums, const Value& gains) {
  for (const auto& [key, gain] : gains.entries()) sums.add(key, gain.num());
}

// ---- Levels ----

Value expOf(int level) { return tables().row("CardLevel", level)["cumCardExp"]; }

Value addExp(const TrialClub& club, const Value& body) {
  const Value card = club.requireCard(body["pcid"]), item = body["itemID"];
  const int maxLevel = levelLimitOf(card), count = requireCount(body["num"]);
  const double gainedExp = tables().row("Item", item)["function"]["cardExp"].num() * count;
  if (gainedExp <= 0 || card["exp"].num() >= expOf(maxLevel).num())
    throw Refused{"This player has reached his level limit."};
  const Value cost = club.take("item", item, count);
  const Value before = {{"lvl", card["lvl"]}, {"exp", card["exp"]}};
  const double exp = std::min(card["exp"].num() + gainedExp, expOf(maxLevel).num());
  int level = card["lvl"].toint();
  while (level < maxLevel && expOf(level + 1).num() <= exp) ++level;
  card.set("exp", exp);
  card.set("lvl", level);
  return {{"pcid", card["pcid"]},
          {"before", before},
          {"after", {{"lvl", level}, {"exp", exp}}},
          {"cost", cost},
          {"isLevel", level > before["lvl"].num()}};
}

// ---- Equipment ----

Value putOn(const Value& card, const Value& slotNumber) {
  for (const Value& slot : card["equips"].items()) {
    if (slot["slot"].text() != slotNumber.text() || slot["isEquip"].isTruthy()) continue;
    if (card["lvl"].num() < tables().row("Equipment", slot["eid"])["cardLvl"].num())
      throw Refused{"This player's level is too low for this equipment."};
    slot.set("isEquip", true);
    const Value grid = tables().row("Grid", rowOf(card)["grid"][slot["slot"].num()]);
    add(card["eqsAttr"], grid["upgrade" + card["upgrade"].text()]);
    return slot;
  }
  throw Refused{"This player already has this equipment."};
}

Value takePieces(const TrialClub& club, const Value& eid) {
  return club.take("equipPiece", eid, tables().row("Equipment", eid)["pieceNum"].toint());
}

Value wearOwned(const TrialClub& club, const Value& card, const Value& slots) {
  const Value wornSlots = Value::list();
  for (const Value& slotNumber : slots.items()) {
    const Value slot = putOn(card, slotNumber);
    wornSlots.push(Value::joinDisjointRecords({{"slot", slot["slot"]}}, club.take("eqs", slot["eid"])));
  }
  return wornSlots;
}

Value wearMade(const TrialClub& club, const Value& card, const Value& slots) {
  const Value wornSlots = Value::list();
  Value remainingPieces;
  for (const Value& slotNumber : slots.items()) {
    const Value slot = putOn(card, slotNumber);
    wornSlots.push({{"slot", slot["slot"]}, {"eid", slot["eid"]}});
    remainingPieces = takePieces(club, slot["eid"]);
  }
  return {{"equips", {{"slot", wornSlots}}}, {"equipPieces", {{"del_piece", remainingPieces}}}};
}

Value wearAll(const TrialClub& club, const Value& body) {
  const Value card = club.requireCard(body["pcid"]), equips = Value::list(), madeEquips = Value::list();
  for (const Value& entry : body["equips"].items())
    equips.push({{"slot", wearOwned(club, card, entry["slots"])}});
  for (const Value& entry : body["equipPieces"].items())
    madeEquips.push(wearMade(club, card, entry["slots"]));
  return {{"equips", equips}, {"equipPieces", madeEquips}, {"card", card}};
}

// ---- Upgrades and rebirths ----

void grow(const Value& card, int upgrade, int ascend) {
  const Value freshCard = makeCardRecord(card["pcid"].toint(), card["cid"].text(),
                                         {.lvl = card["lvl"].toint(), .upgrade = upgrade, .ascend = ascend});
  card.set("upgrade", upgrade);
  card.set("ascend", ascend);
  card.set("upAttr", freshCard["upAttr"]);
  for (const Value& newSkill : freshCard["skills"].items())
    for (const Value& skill : card["skills"].items()) {
      if (skill["sid"] != newSkill["sid"] || skill.has("ptid")) continue;
      if (!newSkill["isOpen"].isTruthy() || skill["isOpen"].isTruthy()) continue;
      skill.set("isOpen", true);
      skill.set("lvl", 1);
    }
  updateSkillLevels(card);
}

Value upgrade(const TrialClub& club, const Value& pcid) {
  const Value card = club.requireCard(pcid);
  const int nextUpgrade = card["upgrade"].toint() + 1, maxUpgrade = qualityRowOf(card)["upgrade"].toint();
  const auto isWorn = [](const Value& slot) { return slot["isEquip"].isTruthy(); };
  if (nextUpgrade > maxUpgrade || !std::ranges::all_of(card["equips"].elements(), isWorn))
    throw Refused{"This player can't be advanced yet."};
  grow(card, nextUpgrade, card["ascend"].toint());
  card.set("eqsAttr", Value::record());
  if (nextUpgrade < maxUpgrade) card.set("equips", makeEquipmentSlots(card["cid"], nextUpgrade + 1));
  return {{"card", card}};
}

Value ascend(const TrialClub& club, const Value& body) {
  const Value card = club.requireCard(body["pcid"]), copy = club.requireCard(body["targetPcid"]);
  const int nextAscend = card["ascend"].toint() + 1;
  if (nextAscend > qualityRowOf(card)["ascend"].toint() ||
      card["upgrade"].num() < upgradesNeededForAscension(nextAscend))
    throw Refused{"This player can't be reborn yet."};
  const RebirthCopyRule rule = copyForNextRebirth(card["ascend"].toint());
  if (copy.isSameObject(card) || copy["cid"] != card["cid"] ||
      !rule.hasEnoughUpgrades(copy["upgrade"].num()) || !rule.allowsAscensions(copy["ascend"].num()))
    throw Refused{"This card can't be used for this rebirth."};
  const Value usedCard = club.take("card", copy["pcid"]);
  grow(card, card["upgrade"].toint(), nextAscend);
  card.add("ascendPriceUp", rowOf(card)["price"].num());
  return {{"card", card}, {"delCard", usedCard["pcid"]}};
}

// ---- Training ----

double potentialLeft(const Value& card) {
  return rowOf(card)["potential"].num() - card["consumePotent"].num();
}

// The results follow a fixed cycle. Each one raises an attribute, and every third also lowers another.
Value nextTrainingResult(const TrialClub& club, const Value& card) {
  const Value training = club.modeState("cardTraining");
  const int turn = training["turns"].toint();
  training.set("turns", turn + 1);
  const bool isKeeper = rowOf(card)["position"].hasElement("GK");
  const auto& attributes = isKeeper ? GoalKeeperAttribute : NormalPlayerAttribute;
  const std::string_view risingAttribute = attributes[(turn + 2) % attributeSetSize];
  const std::string_view fallingAttribute = attributes[turn % attributeSetSize];
  const double gain = std::min<double>(potentialLeft(card), 3 + turn % 3);
  const double loss = turn % 3 == 2 ? std::min(1.0, card["advanceAttr"][fallingAttribute].num()) : 0;
  const Value changes = Value::record({{risingAttribute, Value::list({"add", gain})}});
  if (loss > 0) changes.set(fallingAttribute, Value::list({"dec", loss}));
  return {{"consumePotent", gain - loss}, {"advanceAttr", changes}};
}

void applyTraining(const Value& card, const Value& result) {
  card.add("consumePotent", result["consumePotent"].num());
  const Value attributes = card["advanceAttr"];
  for (const auto& [attribute, change] : result["advanceAttr"].entries())
    attributes.add(attribute, (change[0] == "add" ? 1 : -1) * change[1].num());
}

Value requireTrainable(const TrialClub& club, const Value& pcid) {
  const Value card = club.requireCard(pcid);
  if (!canTrainAttributes(card)) throw Refused{"This player can't train yet."};
  if (potentialLeft(card) <= 0) throw Refused{"This player has no potential left."};
  return card;
}

Value trainOnce(const TrialClub& club, const Value& pcid) {
  const Value card = requireTrainable(club, pcid), reply = {{"card", card}};
  if (const double freeCount = card["freeAdvance"].num(); freeCount > 0)
    card.set("freeAdvance", freeCount - 1);
  else
    reply.set("cost", club.take("item", CommonConstants::TrainItemId));
  card.set("advanceTmp", nextTrainingResult(club, card));
  reply.set("freeAdvance", card["freeAdvance"]);
  return reply;
}

Value keepTraining(const TrialClub& club, const Value& pcid) {
  const Value card = club.requireCard(pcid), result = card.take("advanceTmp");
  if (!result.isRecord()) throw Refused{"There is no training result to keep."};
  applyTraining(card, result);
  return {{"card", card}};
}

Value trainRepeatedly(const TrialClub& club, const Value& body) {
  const Value card = requireTrainable(club, body["pcid"]), wantedAttributes = body["select"];
  const int wantedCount = requireCount(body["num"]);
  int usedCount = 0, keptCount = 0;
  card.take("advanceTmp");
  for (; usedCount < wantedCount && potentialLeft(card) > 0; ++usedCount) {
    const Value result = nextTrainingResult(club, card), changes = result["advanceAttr"];
    const auto hasGrown = [&](const Value& attribute) {
      return changes[attribute][0] == "add" && changes[attribute][1].num() > 0;
    };
    if (!std::ranges::any_of(wantedAttributes.elements(), hasGrown)) continue;
    applyTraining(card, result);
    ++keptCount;
  }
  const Value cost = club.take("item", CommonConstants::TrainItemId, usedCount);
  return {{"cost", cost}, {"card", card}, {"couter", keptCount}};
}

// ---- Skills ----

Value raiseSkill(const TrialClub& club, const Value& body) {
  const Value card = club.requireCard(body["pcid"]), skill = card["skills"][body["slot"].num()];
  if (!skill["isOpen"].isTruthy() || skill["lvl"].num() >= skill["skillMaxLvl"].num())
    throw Refused{"This skill is locked or has reached its limit."};
  Value remaining;
  if (body["costType"] != "d")
    remaining = club.take("item", CommonConstants::SkillItemId)["num"];
  else if (club.info["vip"]["lvl"].num() < Prices::minVipLevelToBuySkillLevels)
    throw Refused{"You need a higher VIP level to pay with diamonds."};
  else
    remaining = club.pay("d", Prices::skillLevelPrice)["curr_num"];
  skill.add("lvl", 1);
  recordSkillUpgrade(club);
  return {{"cost", {{"type", body["costType"]}, {"curr_num", remaining}}}, {"skills", card["skills"]}};
}

// ---- Ways to get a card ----

Value accessOf(const TrialClub& club, const Value& cid) {
  const double requiredScoutLevel = tables()["Card"][cid]["transferCondition"].num(),
               scoutLevel = std::max(1., buildingInfoOf(club)["list"]["Scout"]["lvl"].num());
  return {{"own", club.players().has(cid)},
          {"collected", club.cidsEverOwned().has(cid)},
          {"scoutUnlock", requiredScoutLevel >= 1 && requiredScoutLevel <= scoutLevel},
          {"extraUnlock", false}};
}

SERVE([](const TrialClub& club, GameServer& server) {
  const auto serve = [&](const char* path, Value (*handler)(const TrialClub&, const Value&),
                         const char* field = nullptr) {
    server.on(path, [=](const Value& body) { return handler(club, field ? body[field] : body); });
  };
  serve("card/addExp", addExp);
  server.on("card/upgradeEquips", [=](const Value& body) -> Value {
    const Value card = club.requireCard(body["pcid"]), wornSlots = wearOwned(club, card, body["slots"]);
    return {{"slot", wornSlots}, {"equips", card["equips"]}, {"card", card}};
  });
  server.on("card/upgradeEquipsDirect", [=](const Value& body) {
    const Value card = club.requireCard(body["pcid"]);
    return Value::joinDisjointRecords(wearMade(club, card, body["slots"]), {{"card", card}});
  });
  serve("card/quickUpgrade", wearAll);
  serve("card/upgrade", upgrade, "pcid");
  serve("card/ascend", ascend);
  serve("card/advance", trainOnce, "pcid");
  serve("card/advanceConfirm", keepTraining, "pcid");
  serve("card/smartAdvance", trainRepeatedly);
  serve("card/skillLvlUp", raiseSkill);
  server.on("card/cardAccess", [=](const Value& body) { return accessOf(club, body["cid"]); });
});

}  // namespace
}  // namespace club
