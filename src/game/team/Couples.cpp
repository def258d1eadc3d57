#include "game/team/Couples.h"

#include <algorithm>

#include "game/card/SkillItemModel.h"

namespace club::team {
namespace {

// The card that its open partner skill names, or absent
Value partnerOf(const CardModel& card) {
  for (const SkillItemModel& skill : skillsOf(card))
    if (skill.isChemicalSkill() && skill.isOpen()) return skill.row["cardID2"];
  return {};
}

}  // namespace

Couples::Couples(const LineUpEdit& edit) {
  for (const auto& [position, pcid] : edit.team["init"].entries()) {
    const CardModel starter = CardModel::own(pcid, edit.team);
    const Value partner = partnerOf(starter);
    if (partner.absent()) continue;
    const bool isThere = isCardIDInTeam(edit.team, starter.squad.cards, partner);
    const bool isWaiting = std::ranges::any_of(
        edit.candidates.noRepeat, [&](const CardModel& card) { return card.getCid() == partner; });
    wishes_.push_back({starter.getPcid(), partner, isThere, !isThere && isWaiting});
  }
}

Couple Couples::of(const CardModel& card) const {
  Couple couple;
  int number = 0;
  for (const Wish& wish : wishes_) {
    ++number;
    if (wish.partner == card.getCid()) couple.wantedBy.push_back(number);
    if (wish.pcid != card.getPcid()) continue;
    couple.number = number;
    couple.isActivated = wish.isActivated;
    couple.canActivate = wish.canActivate;
  }
  return couple;
}

}  // namespace club::team
