// Who gets on with whom. Friends whom the manager owns make each other better, wherever they play: a
// chemistry group. The best partner has to be in the same line-up: a skill of type `CHEMICAL`.
#pragma once

#include <set>
#include <string>
#include <vector>

#include "game/card/CardModel.h"

namespace club {

// Groups {chemicalName, chemicalBonus, cids} of a card's friends
Value getChemicalData(const CardModel& card);
bool ownsPartner(const CardModel& card, const Value& cid);
struct PartnerStrength {
  double value = 0;
  Value pcid;  // of the manager's copy that gives it
};
PartnerStrength getChemicalPlayersAddValue(const CardModel& card, const Value& cid);
// A group as the card stands in it. It counts while the manager owns all the card's friends there.
struct ChemistryGroup {
  struct Friend {
    Value cid;
    bool held;
    PartnerStrength strength;
  };
  std::vector<Friend> friends;
  double bonus = 0, extra = 0;  // to each attribute: by the group, and by how far its friends have come
  bool counts = true;
};
ChemistryGroup chemistryGroup(const CardModel& card, const Value& group);
double chemistryOf(const CardModel& card);  // what all groups add to each of its attributes

// Its own skill names the card and its partner.
bool isChemicalSkillValid(const CardModel& card, const Value& skillRow);

// The other way round: whose friend it is
struct JoinedChemical {
  std::string cid;
  Value chemicalData;  // the group
};
std::vector<JoinedChemical> getJoinedChemicalList(const CardModel& card);
std::vector<std::string> getJoinedBestPartnerList(const CardModel& card);

// Cards that would go well with those who start in any saved line-up: marks of cards on offer.
std::set<std::string> getChemicalCidsInTeams();
std::set<std::string> getBestPartnerInTeams();

}  // namespace club
