// Finds the partners that make a card stronger.
#pragma once

#include <set>
#include <string>
#include <vector>

#include "game/card/CardModel.h"

namespace club {

// Returns the card's chemistry groups: a list of {chemicalName, chemicalBonus, cids}.
Value getChemistryGroups(const CardModel& card);
bool ownerHasPartner(const CardModel& card, const Value& cid);
std::string partnerName(const Value& cid);  // such as "Almourado SS"
struct PartnerBonus {
  double value = 0;
  Value pcid;
};
// Returns the bonus for the upgrades and rebirths of the partner `cid`, from the best copy.
PartnerBonus getPartnerBonus(const CardModel& card, const Value& cid);
struct ChemistryGroup {
  struct Partner {
    Value cid;
    bool isOwned;
    PartnerBonus strength;
  };
  std::vector<Partner> partners;
  // Points added to each attribute: `bonus`, plus `extra` for the partners' upgrades and rebirths
  double bonus = 0, extra = 0;
  bool isActive = true;
};
ChemistryGroup evaluateChemistryGroup(const CardModel& card, const Value& group);
double chemistryBonusPerAttribute(const CardModel& card);

bool isPartnerSkillActive(const CardModel& card, const Value& skillRow);

// A chemistry group that strengthens the card `cid`
struct ChemistryMembership {
  std::string cid;
  Value group;
};
std::vector<ChemistryMembership> getChemistryMemberships(const CardModel& card);  // groups with `card`
// Returns the cards that have a skill with `card` as the partner.
std::vector<std::string> getCardsWithBestPartner(const CardModel& card);

// Both functions return the `cid`s of the partners that the starters of all teams need.
std::set<std::string> getChemistryPartnersOfStarters();
std::set<std::string> getBestPartnersOfStarters();

}  // namespace club
