// Finds the partners in a line-up. Each starter with an unlocked partner skill gets a number, counted from
// the attack to the defence. The tokens of the starter and of the partner show this number.
#pragma once

#include <vector>

#include "game/team/LineUpEdit.h"

namespace club::team {

struct PartnerLink {
  int number = 0;             // number of the card's own partner skill; 0 without such a skill
  std::vector<int> wantedBy;  // numbers of the starters whose skills name this card
  bool isActivated = false;   // the partner is in the team
  bool canActivate = false;   // the player has the partner, but not in the team
};

class PartnerLinks {
 public:
  PartnerLinks() = default;
  explicit PartnerLinks(const LineUpEdit& edit);
  PartnerLink of(const CardModel& card) const;

 private:
  struct PartnerSkill {
    Value pcid, partner;
    bool isActivated, canActivate;
  };
  std::vector<PartnerSkill> partnerSkills_;  // the skill with number 1 has index 0
};

}  // namespace club::team
