// Finds the partners in a line-up. Each starter with an unlocked partner skill gets a number, which is shown
// on the tokens.
#pragma once

#include <vector>

#include "game/team/LineUpEdit.h"

namespace club::team {

struct PartnerLink {
  int number = 0;             // number of the card's own partner skill, or 0
  std::vector<int> wantedBy;  // numbers of the starters whose skills name this card
  bool isActive = false;
  bool canBeActivated = false;  // the player has the partner, but outside the team
};

class PartnerLinks {
 public:
  PartnerLinks() = default;
  explicit PartnerLinks(const LineUpEdit& edit);
  PartnerLink of(const CardModel& card) const;

 private:
  struct PartnerSkill {
    Value pcid, partner;
    bool isActive, canBeActivated;
  };
  std::vector<PartnerSkill> partnerSkills_;  // the skill with number 1 has index 0
};

}  // namespace club::team
