// Friendships between cards. A chemistry group makes a card stronger if its owner has all friends in the
// group. A best partner makes a card stronger if both cards are in the line-up.
#pragma once

#include <set>
#include <string>
#include <vector>

#include "game/card/CardModel.h"

namespace club {

// Returns a list of {chemicalName, chemicalBonus, cids}.
Value getChemicalData(const CardModel& card);
bool ownsPartner(const CardModel& card, const Value& cid);
struct PartnerStrength {
  double value = 0;
  Value pcid;
};
PartnerStrength getChemicalPlayersAddValue(const CardModel& card, const Value& cid);
// Has an effect only if the card's owner has all friends in the group.
struct ChemistryGroup {
  struct Friend {
    Value cid;
    bool isOwned;
    PartnerStrength strength;
  };
  std::vector<Friend> friends;
  // Added to each attribute: `bonus` by the group, `extra` by the friends' upgrades and rebirths
  double bonus = 0, extra = 0;
  bool isActive = true;
};
ChemistryGroup chemistryGroup(const CardModel& card, const Value& group);
double chemistryBonus(const CardModel& card);  // for each attribute

// True if the card and the skill's partner are both in the line-up.
bool isChemicalSkillValid(const CardModel& card, const Value& skillRow);

// Another card's chemistry group that includes this card. `cid` is the other card.
struct JoinedChemistryGroup {
  std::string cid;
  Value chemicalData;
};
std::vector<JoinedChemistryGroup> getJoinedChemicalList(const CardModel& card);
std::vector<std::string> getJoinedBestPartnerList(const CardModel& card);

// Ids of the friends, or the best partners, of starters in saved line-ups
std::set<std::string> getChemicalCidsInTeams();
std::set<std::string> getBestPartnerInTeams();

}  // namespace club
