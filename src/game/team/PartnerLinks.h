// Finds the partners that activate the starters' skills.
#pragma once

#include <string>
#include <vector>

#include "game/team/LineUpEditor.h"

namespace club::team {

struct PartnerStatus {
  int number = 0;             // of a starter whose skill needs a partner; 0 for other cards
  std::vector<int> wantedBy;  // the numbers of the starters who need this card
  bool isActive = false;
  bool canBeActivated = false;
  std::string inWords;  // for the terminal, such as "needs Almourado SS"
};

class PartnerLinks {
 public:
  PartnerLinks() = default;
  explicit PartnerLinks(const LineUpEditor& edit);
  PartnerStatus of(const CardModel& card) const;
  bool isEmpty() const { return partnerSkills_.empty(); }

 private:
  struct PartnerSkill {
    Value pcid, partner;
    bool isActive, canBeActivated;
  };
  std::vector<PartnerSkill> partnerSkills_;
};

}  // namespace club::team
