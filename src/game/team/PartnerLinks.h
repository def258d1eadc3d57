// Shows which cards of a line-up want to play together. Each starter with an unlocked partner skill has a
// number, counted from the attack to the defence. Both his token and his partner's show it.
#pragma once

#include <vector>

#include "game/team/LineUpEdit.h"

namespace club::team {

struct PartnerLink {
  int number = 0;                    // number of the card's own skill; 0 without one
  std::vector<int> wantedByIndexes;  // numbers of the skills that name this card
  bool isActivated = false;          // the partner is in the team
  bool canActivate = false;          // the partner isn't in the team, but the player has him
};

class PartnerLinks {
 public:
  PartnerLinks() = default;
  explicit PartnerLinks(const LineUpEdit& edit);
  PartnerLink of(const CardModel& card) const;

 private:
  struct PartnerWish {
    Value pcid, partner;
    bool isActivated, canActivate;
  };
  std::vector<PartnerWish> partnerWishes_;  // the index is the number less 1
};

}  // namespace club::team
