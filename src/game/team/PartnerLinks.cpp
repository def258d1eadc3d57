#include "game/team/PartnerLinks.h"

#include <algorithm>

#include "game/card/SkillItemModel.h"

namespace club::team {
namespace {

Value partnerOf(const CardModel& card) {
  for (const SkillItemModel& skill : skillsOf(card))
    if (skill.isChemicalSkill() && skill.isOpen()) return skill.row["cardID2"];
  return {};
}

}  // namespace

PartnerLinks::PartnerLinks(const LineUpEditor& edit) {
  for (const auto& [position, pcid] : edit.team["init"].entries()) {
    const CardModel starter = CardModel::owned(pcid, edit.team);
    const Value partner = partnerOf(starter);
    if (partner.isAbsent()) continue;
    const bool isThere = isCardIDInTeam(edit.team, starter.squad.cards, partner);
    const bool isWaiting = std::ranges::any_of(
        edit.candidates.uniqueCards, [&](const CardModel& card) { return card.getCid() == partner; });
    partnerSkills_.push_back({starter.getPcid(), partner, isThere, !isThere && isWaiting});
  }
}

PartnerStatus PartnerLinks::of(const CardModel& card) const {
  PartnerStatus link;
  int number = 0;
  for (const PartnerSkill& skill : partnerSkills_) {
    ++number;
    if (skill.partner == card.getCid()) link.wantedBy.push_back(number);
    if (skill.pcid != card.getPcid()) continue;
    link.number = number;
    link.isActive = skill.isActive;
    link.canBeActivated = skill.canBeActivated;
  }
  return link;
}

}  // namespace club::team
