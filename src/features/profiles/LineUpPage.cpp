#include "features/profiles/LineUpPage.h"

#include "core/Lang.h"
#include "game/team/PlayerTeamsModel.h"

namespace club::profiles {
namespace {

LineUpTab normalLineUpTab(const Value& profile, const Value& arena) {
  return {.label = trans("pd_formation_btn"),
          .info = arena.isAbsent() ? "" : trans("arena_formation_info", trans("arena_" + arena.text())),
          .squad = {profile["card"], profile["team"], profile["cidChemical"]},
          .power = profile["player"]["power"].num()};
}

LineUpTab peakLineUpTab(const Value& profile, const std::string& position) {
  const Value teams = profile["peakTeam"], team = teams["teamInfo"][position];
  const std::string label = trans("pd_peak_formation_" + position + "_btn");
  const auto isHidden = [&] {
    for (const auto& [name, teamPosition] : teams["teamOrder"].entries())
      if (teamPosition.text() == position)
        return teams["teamShow"].has(name) && teams["teamShow"][name].num() == 0;
    return false;
  };
  return {.label = label,
          .info = label,
          .squad = {profile["peakTeamCards"], team, profile["cidChemical"]},
          .power = team["power"].num(),
          .exists = teams["teamFlag"][position].isTruthy(),
          .isHidden = isHidden()};
}

}  // namespace

std::vector<LineUpTab> lineUpTabsOf(const Value& profile, const Value& arenaZone) {
  if (profile["peakTeam"].isAbsent()) return {normalLineUpTab(profile, arenaZone)};
  return {peakLineUpTab(profile, "1"), peakLineUpTab(profile, "2"), peakLineUpTab(profile, "3")};
}

void LineUpPage::initView(const LineUpTab& lineUp, const Value& matchId) {
  label->set(trans("pd_formation_txt"));
  formation->set(getFormationNameById(lineUp.squad.team["formationID"]));
  power->initPower(lineUp.power);
  info->set(lineUp.info);
  info->show(!lineUp.info.empty());
  pitch->clicked = [this](const CardModel& card) { clicked(card); };
  pitch->initView(
      lineUp.squad.team, [&](const Value& pcid) { return CardModel::fromSquad(lineUp.squad, pcid); },
      matchId);
}

}  // namespace club::profiles
