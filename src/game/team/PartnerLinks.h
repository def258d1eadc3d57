// A partner skill works only while a certain other footballer is in the team. This class numbers the starters
// who have unlocked such a skill. The tokens in the line-up show the numbers.
#pragma once

#include <vector>

#include "game/team/LineUpEdit.h"

namespace club::team {

struct PartnerLink {
  int number = 0;
  std::vector<int> wantedBy;  // numbers of the starters whose partner is this card
  bool isActive = false;
  bool canBeActivated = false;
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
  std::vector<PartnerSkill> partnerSkills_;
};

}  // namespace club::team
