#include "game/team/PartnerLinks.h"

#include <algorithm>

#include "core/Lang.h"
#include "game/card/CardPartners.h"
#include "game/card/SkillItemModel.h"
#include "libs/Text.h"

namespace club::team {
namespace {

Value partnerOf(const CardModel& card) {
  for (const SkillItemModel& skill : skillsOf(card))
    if (skill.isPartnerSkill() && skill.isOpen()) return skill.row["cardID2"];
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
  std::vector<std::string> wantedByNames;
  int number = 0;
  for (const PartnerSkill& skill : partnerSkills_) {
    ++number;
    if (skill.partner == card.getCid()) {
      link.wantedBy.push_back(number);
      wantedByNames.push_back(CardModel::owned(skill.pcid).getName());
    }
    if (skill.pcid != card.getPcid()) continue;
    link.number = number;
    link.isActive = skill.isActive;
    link.canBeActivated = skill.canBeActivated;
    const std::string name = partnerName(skill.partner);
    link.inWords = trans(skill.isActive ? "chemical_with" : "chemical_needs",
                         ownerHasPartner(card, skill.partner) ? name : trans("chemical_notOwned", name));
  }
  if (link.number == 0 && !wantedByNames.empty())
    link.inWords = trans("chemical_partnerOf", join(wantedByNames, ", "));
  return link;
}

}  // namespace club::team
