// Friendships between cards. There are two kinds. A chemistry group makes a card stronger as soon as the
// card's owner has all friends in the group, even if they aren't in the line-up. A best partner makes a card
// stronger through a skill of the type `CHEMICAL`, but only if both cards are in the same line-up.
#pragma once

#include <set>
#include <string>
#include <vector>

#include "game/card/CardModel.h"

namespace club {

// Returns a list of the card's chemistry groups, each {chemicalName, chemicalBonus, cids}.
Value getChemicalData(const CardModel& card);
bool ownsPartner(const CardModel& card, const Value& cid);
struct PartnerStrength {
  double value = 0;
  Value pcid;  // the copy of the partner with this strength
};
PartnerStrength getChemicalPlayersAddValue(const CardModel& card, const Value& cid);
// A card's chemistry group. The group has an effect only while the card's owner has all friends in the group.
struct ChemistryGroup {
  struct Friend {
    Value cid;
    bool isOwned;
    PartnerStrength strength;
  };
  std::vector<Friend> friends;
  // Bonus for each attribute: from the group, and from the friends' upgrades and rebirths
  double bonus = 0, extra = 0;
  bool isActive = true;
};
ChemistryGroup chemistryGroup(const CardModel& card, const Value& group);
double chemistryBonus(const CardModel& card);  // bonus of all groups for each attribute

// True if the card and the skill's partner are both in the line-up.
bool isChemicalSkillValid(const CardModel& card, const Value& skillRow);

// A chemistry group of another card that names the given card as a friend. `cid` is the other card's id.
struct JoinedChemistryGroup {
  std::string cid;
  Value chemicalData;
};
std::vector<JoinedChemistryGroup> getJoinedChemicalList(const CardModel& card);
std::vector<std::string> getJoinedBestPartnerList(const CardModel& card);

// These functions return the ids of all friends and partners of starters in saved line-ups. Offers of these
// cards have a mark.
std::set<std::string> getChemicalCidsInTeams();
std::set<std::string> getBestPartnerInTeams();

}  // namespace club
