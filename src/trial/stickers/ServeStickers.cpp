// Stickers: putting them on cards, taking them off, dismantling them, and making new stickers
#include <algorithm>

#include "core/Tables.h"
#include "rules/TableConstants.h"
#include "trial/Serve.h"

namespace club {
namespace {

using namespace PasterMainType;
constexpr int offerPeriod = 14;  // days
constexpr const char* notWornRefusal = "This player isn't wearing this sticker.";

Value rowOf(const Value& sticker) { return tables()["Paster"][sticker["ptcid"].text()]; }

bool fits(const Value& sticker, const Value& card) {
  const Value row = rowOf(sticker);
  return row["all"].num() == 1 || row["cardID"].hasElement(card["cid"].text());
}

void selectMonthSticker(const Value& card, const Value& ptid) {
  for (const Value& skill : card["skills"].items())
    if (skill["pType"] == Month) skill.set("skillValid", skill["ptid"].text() == ptid.text() ? 1 : 0);
}

Value putOn(const TrialClub& club, const Value& body) {
  const Value card = club.requireCard(body["pcid"]), wornStickers = card.ensureListAt("paster");
  const Value sticker = club.take("paster", body["ptid"]), row = rowOf(sticker);
  if (!fits(sticker, card)) throw Refused{"This player can't wear this sticker."};
  for (const Value& wornSticker : wornStickers.items())
    if (wornSticker["ptcid"] == sticker["ptcid"])
      throw Refused{"This player is already wearing this sticker."};
  wornStickers.push(sticker);
  if (row["type"] != Honor) {
    card.ensureListAt("skills").push({{"sid", row["skill"]},
                                      {"lvl", sticker["skillLv"]},
                                      {"isOpen", true},
                                      {"ptid", sticker["ptid"]},
                                      {"pType", row["type"]},
                                      {"skillValid", 1}});
    if (row["type"] == Month) selectMonthSticker(card, sticker["ptid"]);
  }
  updateSkillLevels(card);
  return {{"card", card}};
}

Value takeById(const Value& list, const Value& ptid) {
  for (size_t index = 0; index < list.size(); ++index)
    if (list[index].has("ptid") && list[index]["ptid"].text() == ptid.text()) return list.take(index);
  return {};
}

Value takeOff(const TrialClub& club, const Value& body) {
  const Value card = club.requireCard(body["pcid"]),
              sticker = takeById(card.ensureListAt("paster"), body["ptid"]);
  if (!sticker.isRecord()) throw Refused{notWornRefusal};
  const Value skill = takeById(card.ensureListAt("skills"), body["ptid"]);
  if (skill.isRecord()) sticker.set("skillLv", skill["lvl"]);
  updateSkillLevels(card);
  club.player["paster"].push(sticker);
  return {{"card", card}, {"paster", sticker}};
}

Value pieces(const Value& type, const Value& count) { return {{"pasterPiece", makeItemList(type, count)}}; }

Value dismantle(const TrialClub& club, const Value& ptid) {
  const Value row = rowOf(club.take("paster", ptid));
  return {{"cost", {{"paster", {{"ptid", ptid}}}}},
          {"contents", club.give(pieces(row["type"], row["splitPieces"]))}};
}

Value make(const TrialClub& club, const Value& ptcid) {
  const Value row = tables()["Paster"][ptcid.text()];
  if (row["combinePieces"].num() <= 0) throw Refused{"This sticker isn't on offer."};
  const Value remainingPieces = club.take("pasterPiece", row["type"], row["combinePieces"].toint());
  return {{"cost", {{"pasterPiece", remainingPieces}}},
          {"contents", club.give({{"paster", makeItemList(ptcid)}})}};
}

Value offers(const TrialClub& club) {
  const Value list = Value::record();
  for (const auto& [ptcid, row] : tables()["Paster"].entries())
    if (row["combinePieces"].num() > 0) list.set(ptcid, 1);
  return {{"list", list}, {"endTime", club.now() + secondsUntilNextPeriod(offerPeriod, club)}};
}

SERVE([](const TrialClub& club, GameServer& server) {
  server.on("paster/equip", [=](const Value& body) { return putOn(club, body); });
  server.on("paster/unEquip", [=](const Value& body) { return takeOff(club, body); });
  server.on("paster/useSkill", [=](const Value& body) -> Value {
    const Value card = club.requireCard(body["pcid"]), ptid = body["newPtid"];
    if (std::ranges::none_of(card["paster"].elements(),
                             [&](const Value& sticker) { return sticker["ptid"].text() == ptid.text(); }))
      throw Refused{notWornRefusal};
    selectMonthSticker(card, ptid);
    return {{"card", card}};
  });
  server.on("paster/decomposition", [=](const Value& body) { return dismantle(club, body["ptid"]); });
  server.on("paster/incorporate", [=](const Value& body) { return make(club, body["ptcid"]); });
  server.on("paster/pieceStore", [=](const Value&) { return offers(club); });
});

}  // namespace
}  // namespace club
