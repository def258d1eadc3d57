#include "game/card/CardPasterModel.h"

#include <algorithm>
#include <tuple>

#include "core/Lang.h"
#include "core/Tables.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/account/Stock.h"
#include "libs/Text.h"

namespace club {
namespace {

Value skillFrom(const CardModel& card, const Value& sticker) {
  for (const Value& skill : card.getSkills().items())
    if (skill.has("ptid") && skill["ptid"].text() == sticker["ptid"].text()) return skill;
  return {};
}

bool isInBag(const Value& ptcid) {
  for (const auto& [ptid, sticker] : CardPastersMapModel.getMap().entries())
    if (sticker["ptcid"].text() == ptcid.text()) return true;
  return false;
}

std::vector<CardPasterModel> albumOf(const CardModel& card) {
  std::vector<CardPasterModel> album;
  for (const auto& [ptcid, row] : tables()["Paster"].entries()) {
    CardPasterModel sticker = CardPasterModel::fromCatalogue(ptcid);
    if (sticker.getPasterUsedByAll() || !sticker.fits(card.getCid())) continue;
    sticker.isOwned = isInBag(ptcid);
    album.push_back(std::move(sticker));
  }
  return album;
}

}  // namespace

std::string stickerTypeName(int type) {
  constexpr const char* names[] = {"paster_piece_simple_week", "paster_piece_simple_month",
                                   "paster_piece_simple_honor"};
  return type >= 1 && type <= 3 ? trans(names[type - 1]) : "";
}

std::string withStickerType(const std::string& text, int type) {
  const std::string name = toLowerCase(stickerTypeName(type));
  return name.empty() ? text : text + " (" + name + ")";
}

CardPasterModel CardPasterModel::fromRecord(const Value& record, PasterStateType state) {
  const Value row = tables()["Paster"][record["ptcid"].text()];
  const bool forAll = row["all"].num() == 1;
  const Value shown =
      forAll ? Value({{"pictureID", "Default"}, {"name", ""}}) : tables()["Card"][row["cardID"][0]];
  return {.record = record, .row = row, .picturedCard = shown, .skill = {}, .state = state};
}

CardPasterModel CardPasterModel::fromCatalogue(const Value& ptcid) { return fromRecord({{"ptcid", ptcid}}); }

bool CardPasterModel::fits(const Value& cid) const {
  if (getPasterUsedByAll()) return true;
  for (const Value& each : getPasterUsedByCard().items())
    if (each == cid) return true;
  return false;
}

int CardPasterModel::getPasterSkillLvl() const {
  const Value level = skill.isRecord() ? skill["lvl"] : record["skillLv"];
  return level.isAbsent() ? 1 : level.toint();
}

int CardPasterModel::getBonusLevels() const {
  return skill.isRecord() ? skill["plvl"].toint() + skill["mlvl"].toint() : record["plvl"].toint();
}

bool hasPaster(const CardModel& card) { return card.record["paster"].size() > 0; }

std::vector<CardPasterModel> getPasters(const CardModel& card) {
  std::vector<CardPasterModel> stickers;
  if (card.isStaticCard()) stickers = albumOf(card);
  for (const Value& record : card.record["paster"].items()) {
    stickers.push_back(CardPasterModel::fromRecord(record, PasterStateType::CanRemove));
    stickers.back().skill = skillFrom(card, record);
  }
  std::ranges::sort(stickers, std::greater(), [](const CardPasterModel& sticker) {
    return std::tuple(sticker.getPasterType(), sticker.getSkillValid(), sticker.getPasterQuality());
  });
  return stickers;
}

int getPasterMainType(const CardModel& card) {
  const std::vector<CardPasterModel> stickers = getPasters(card);
  return stickers.empty() ? PasterMainType::General : stickers.front().getPasterType();
}

Value getActivePasterId(const CardModel& card) {
  for (const Value& skill : card.getSkills().items())
    if (skill.has("ptid") && skill["pType"].num() == PasterMainType::Month && skill["skillValid"].num() == 1)
      return skill["ptid"].text();
  return "nil";
}

PasterAvailable getAvailablePasterKinds(const CardModel& card, const Value& excluded) {
  PasterAvailable available;
  const auto isExcluded = [&](const CardPasterModel& sticker) {
    for (const Value& record : excluded.items())
      if (record["ptcid"].text() == sticker.getPasterId().text()) return true;
    return false;
  };
  for (const CardPasterModel& sticker : getAvailablePasters(card)) {
    if (sticker.getPasterUsedByAll())
      available.hasUniversalSticker = true;
    else if (!isExcluded(sticker))
      available.hasSpecificSticker = true;
  }
  return available;
}

std::vector<CardPasterModel> getAvailablePasters(const CardModel& card) {
  std::vector<CardPasterModel> stickers;
  if (!card.isOperable()) return stickers;
  for (const auto& [ptid, record] : CardPastersMapModel.getMap().entries())
    if (CardPasterModel sticker = CardPasterModel::fromRecord(record); sticker.fits(card.getCid()))
      stickers.push_back(std::move(sticker));
  return stickers;
}

bool hasSamePaster(const CardPasterModel& sticker) {
  if (sticker.getPasterUsedByAll()) return false;
  const std::string ptcid = sticker.getPasterId().text();
  for (const auto& [ptid, record] : CardPastersMapModel.getMap().entries())
    if (ptid.text() != sticker.getId().text() && record["ptcid"].text() == ptcid) return true;
  const PlayerCardsMapModel cards;
  for (const Value& cid : sticker.getPasterUsedByCard().items())
    if (cards.ownsCardWithPaster(cid, ptcid)) return true;
  return false;
}

}  // namespace club
