#include "game/card/CardPartners.h"

#include "core/Tables.h"
#include "game/AssetFinder.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/card/CardFace.h"
#include "game/team/PlayerTeamsModel.h"
#include "rules/GameRules.h"
#include "rules/TableConstants.h"

namespace club {
namespace {

std::set<std::string> allStarters() {
  std::set<std::string> starters;
  const PlayerCardsMapModel cards;
  for (const Value& team : PlayerTeamsModel().data["teams"].items())
    for (const auto& [position, pcid] : team["init"].entries())
      if (const Value card = cards.getCardData(pcid); card.isRecord()) starters.insert(card["cid"].text());
  return starters;
}

Value bestPartnerOf(const Value& row) {
  for (const Value& sid : row["skill"].items())
    if (const Value skill = tables()["Skills"][sid]; skill["type"] == SkillType::PARTNER)
      return skill["cardID2"];
  return {};
}

}  // namespace

Value getChemistryGroups(const CardModel& card) { return tables()["PlayerChemical"][card.getCid()]; }

bool ownerHasPartner(const CardModel& card, const Value& cid) {
  if (card.owner == CardOwnershipType::OTHER) return card.squad.partners.has(cid.text());
  return PlayerCardsMapModel().ownsCard(cid);
}

// A footballer can have several cards, but only one of them is the partner.
std::string partnerName(const Value& cid) {
  const CardModel partner = CardModel::fromCatalogue(cid);
  return partner.getName() + ' ' + getQualitySign(qualityTag(partner.getCardQuality(), partner.isPlusCard()));
}

PartnerBonus getPartnerBonus(const CardModel& card, const Value& cid) {
  if (card.owner == CardOwnershipType::OTHER) return {card.squad.partners[cid.text()].num(), {}};
  const PlayerCardsMapModel cards;
  PartnerBonus best;
  for (const Value& pcid : cards.getSameCardList(cid).items()) {
    const Value copy = cards.getCardData(pcid);
    const double value = partnerBonus(copy["upgrade"].num(), copy["ascend"].num());
    if (best.pcid.isAbsent() || value > best.value) best = {value, pcid};
  }
  return best;
}

ChemistryGroup evaluateChemistryGroup(const CardModel& card, const Value& group) {
  ChemistryGroup found{.bonus = group["chemicalBonus"].num()};
  for (const Value& cid : group["cids"].items()) {
    if (cid == "" || cid == card.getCid()) continue;  // the table may contain empty ids and the card itself
    const bool isOwned = ownerHasPartner(card, cid);
    found.partners.push_back({cid, isOwned, isOwned ? getPartnerBonus(card, cid) : PartnerBonus()});
    found.extra += found.partners.back().strength.value;
    found.isActive &= isOwned;
  }
  return found;
}

double chemistryBonusPerAttribute(const CardModel& card) {
  double sum = 0;
  if (card.isStaticCard()) return sum;
  for (const Value& each : getChemistryGroups(card).items())
    if (const ChemistryGroup group = evaluateChemistryGroup(card, each); group.isActive)
      sum += group.bonus + group.extra;
  return sum;
}

bool isPartnerSkillActive(const CardModel& card, const Value& skillRow) {
  const Value team = card.getTeam();
  return isPlayerInTeam(team, card.getPcid()) && isCardIDInTeam(team, card.squad.cards, skillRow["cardID2"]);
}

std::vector<ChemistryMembership> getChemistryMemberships(const CardModel& card) {
  std::vector<ChemistryMembership> memberships;
  for (const auto& [cid, groups] : tables()["PlayerChemical"].entries()) {
    if (tables()["Card"][cid]["valid"].num() != 1) continue;
    for (const Value& group : groups.items())
      for (const Value& each : group["cids"].items())
        if (each == card.getCid()) memberships.push_back({cid.text(), group});
  }
  return memberships;
}

std::vector<std::string> getCardsWithBestPartner(const CardModel& card) {
  std::vector<std::string> cids;
  for (const auto& [cid, row] : tables()["Card"].entries())
    if (row["valid"].num() == 1 && bestPartnerOf(row) == card.getCid()) cids.push_back(cid.text());
  return cids;
}

std::set<std::string> getChemistryPartnersOfStarters() {
  std::set<std::string> cids;
  for (const std::string& cid : allStarters())
    for (const Value& group : tables()["PlayerChemical"][cid].items())
      for (const Value& each : group["cids"].items()) cids.insert(each.text());
  return cids;
}

std::set<std::string> getBestPartnersOfStarters() {
  std::set<std::string> cids;
  for (const std::string& cid : allStarters())
    if (const Value partner = bestPartnerOf(tables()["Card"][cid]); !partner.isAbsent())
      cids.insert(partner.text());
  return cids;
}

}  // namespace club
