#include "game/team/KeyRoles.h"

#include <algorithm>
#include <map>
#include <tuple>

#include "game/card/CardStrength.h"
#include "game/team/PlayerTeamsModel.h"

namespace club::team {
namespace {

Value chooseCaptain(const std::vector<CardModel>& starters) {
  Value chosen = 0;
  std::tuple most(-1, 0.0);
  for (const CardModel& card : starters) {
    const auto skill = findUnlockedSkill(card, captain.skill);
    const std::tuple merit(skill ? skill->getLevel() : -1, getPower(card));
    if (merit <= most) continue;
    most = merit;
    chosen = card.getPcid();
  }
  return chosen;
}

void chooseTakers(const Value& chosen, const std::vector<KeyRole>& roles,
                  const std::vector<CardModel>& starters) {
  std::map<std::string_view, double> most;  // by role
  for (const CardModel& card : starters) {
    // The skill for one role also counts for the later roles that need the same ability.
    std::map<std::string_view, double> merits;
    for (const KeyRole& role : roles) {
      double& merit = merits[role.ability];
      merit = std::max(merit, roleRating(role, card).value);
      if (merit <= most[role.field]) continue;
      most[role.field] = merit;
      chosen.set(role.field, card.getPcid());
    }
  }
}

}  // namespace

std::optional<SkillItemModel> findUnlockedSkill(const CardModel& card, const char* sid) {
  for (const SkillItemModel& skill : skillsOf(card))
    if (skill.isOpen() && skill.record["sid"] == sid) return skill;
  return {};
}

RoleRating roleRating(const KeyRole& role, const CardModel& card) {
  const CardStrength strength(card);
  const auto rating = [&](std::string_view ability) {
    return RoleRating{ability, strength.getAbility(ability).sum()};
  };
  RoleRating best = rating(role.ability);
  if (findUnlockedSkill(card, role.skill))
    for (const std::string_view ability : NormalPlayerAttribute)
      if (rating(ability).value > best.value) best = rating(ability);
  return best;
}

Value bestCaptainAndTakers(const Value& team, bool keepsCurrent) {
  std::vector<CardModel> starters;
  for (const auto& [position, pcid] : team["init"].entries())
    if (const CardModel card = CardModel::owned(pcid, team); card.exists()) starters.push_back(card);

  const Value chosen = Value::record();
  std::vector<KeyRole> takers;
  for (const KeyRole& role : keyRoles) {
    const Value holder = team[role.field];
    if (keepsCurrent && isPlayerAmongStarters(team, holder)) {
      chosen.set(role.field, holder);
    } else if (!role.ability) {
      chosen.set(role.field, chooseCaptain(starters));
    } else {
      chosen.set(role.field, 0);
      takers.push_back(role);
    }
  }
  chooseTakers(chosen, takers, starters);
  return chosen;
}

}  // namespace club::team
