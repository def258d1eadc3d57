// Friendships between cards. A chemistry group makes all its cards stronger if the manager owns them,
// whatever their line-up. A best partner must be in the same line-up; the skill has the type `CHEMICAL`.
#pragma once

#include <set>
#include <string>
#include <vector>

#include "game/card/CardModel.h"

namespace club {

// Returns the card's groups: {chemicalName, chemicalBonus, cids}.
Value getChemicalData(const CardModel& card);
bool ownsPartner(const CardModel& card, const Value& cid);
struct PartnerStrength {
  double value = 0;
  Value pcid;  // the copy with this strength
};
PartnerStrength getChemicalPlayersAddValue(const CardModel& card, const Value& cid);
// A card's chemistry group. The group only counts while the manager owns all friends in it.
struct ChemistryGroup {
  struct Friend {
    Value cid;
    bool held;
    PartnerStrength strength;
  };
  std::vector<Friend> friends;
  double bonus = 0, extra = 0;  // bonus for each attribute: by the group, and by the upgrades of the friends
  bool counts = true;
};
ChemistryGroup chemistryGroup(const CardModel& card, const Value& group);
double chemistryOf(const CardModel& card);  // bonus of all groups for each attribute

// True if the partner in the skill is in the line-up.
bool isChemicalSkillValid(const CardModel& card, const Value& skillRow);

// The groups that contain a card as a friend
struct JoinedChemical {
  std::string cid;
  Value chemicalData;  // the group
};
std::vector<JoinedChemical> getJoinedChemicalList(const CardModel& card);
std::vector<std::string> getJoinedBestPartnerList(const CardModel& card);

// Cards that fit starters of any saved line-up. Offers of these cards have a mark.
std::set<std::string> getChemicalCidsInTeams();
std::set<std::string> getBestPartnerInTeams();

}  // namespace club
