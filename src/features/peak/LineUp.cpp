// The line-up editor for the final duel. Copies of a card can't play in different teams.
#include <set>
#include <string>

#include "core/Lang.h"
#include "features/lineup/LineUpCtrl.h"
#include "features/peak/Peak.h"
#include "game/account/PlayerCardsMapModel.h"
#include "host/Labels.h"
#include "rules/GameRules.h"

namespace club::peak {
namespace {

constexpr int newTeamFormation = 10;

std::set<std::string> cidsInOtherTeams(int ptid) {
  std::set<std::string> cids;
  for (const Value& team : Peak().ownTeams().lineUps()) {
    if (team["ptid"] == ptid) continue;
    for (const char* field : {"init", "rep"})
      for (const auto& [seat, pcid] : team[field].entries())
        if (const Value card = PlayerCardsMapModel().getCardData(pcid); card.isRecord())
          cids.insert(card["cid"].text());
  }
  return cids;
}

team::LineUpOptions optionsOf(int team) {
  return {.save = [](const req::LineUp& lineUp) { return peakSaveTeam(lineUp); },
          .clear = [](const Value& teamId, const Value&) -> Request { return peakClearTeam(teamId); },
          .teamType = "peak",
          .clearConfirmation = "peak_clear_formation",
          .title = trans("peak_formation_id", team)};
}

Value lineUpOf(int team) {
  const Teams ownTeams = Peak().ownTeams();
  for (int gameNumber = 1; gameNumber <= teamCount; ++gameNumber)
    if (ownTeams.teamInGame(gameNumber) == team) return ownTeams.lineUpInGame(gameNumber);
  return {};
}

struct TeamLineUpView : lineup::LineUpView {};
struct TeamLineUpCtrl : lineup::LineUpCtrlOf<TeamLineUpView> {};
SCREEN(TeamLineUp, TeamLineUpCtrl, "Assets/MorvaneRes/Game/UI/Scene/Peak/PeakFormationPage.prefab");

LABELS({"PeakFormationPage", "line-up"});

}  // namespace

Value makeLineUpEditor(int team) {
  const int ptid = team - 1;
  const Value savedLineUp = lineUpOf(team), lineUps = Value::list();
  if (savedLineUp.isRecord()) lineUps.push(savedLineUp.clone());
  const PlayerTeamsModel model(normalizedTeams({{"currTid", ptid}, {"teams", lineUps}}, newTeamFormation));
  const auto mayPlay = [cids = cidsInOtherTeams(ptid)](const CardModel& card) {
    return !cids.contains(card.getCid().text());
  };
  const int otherUnfilledTeamCount =
      teamCount - Peak().ownTeams().readyTeamCount() - (savedLineUp.isRecord() ? 0 : 1);
  const CardSelectionRules pool{.mayPlay = mayPlay, .otherUnfilledTeamCount = otherUnfilledTeamCount};
  return std::make_shared<team::LineUpEditor>(model, pool, optionsOf(team));
}

}  // namespace club::peak
