// Who of a line-up wants to play with whom. Each starter with an open partner skill has a number, from the
// attack back, which his token shows, and that of the partner whom the skill names.
#pragma once

#include <vector>

#include "game/team/LineUpEdit.h"

namespace club::team {

struct PartnerLink {
  int number = 0;                    // of the card's own skill, 0 without one
  std::vector<int> wantedByIndexes;  // of those who name this card
  bool isActivated = false;          // the partner is in the team,
  bool canActivate = false;          // or could be taken in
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
  std::vector<PartnerWish> partnerWishes_;  // by number, from 1
};

}  // namespace club::team
