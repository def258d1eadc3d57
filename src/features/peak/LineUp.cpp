// The line-up editor for the final duel. A footballer can play in only one of the three teams.
#include <set>
#include <string>

#include "core/GameRules.h"
#include "core/Lang.h"
#include "features/lineup/LineUpCtrl.h"
#include "features/peak/Peak.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/requests/Peak.h"
#include "host/Labels.h"

namespace club::peak {
namespace {

constexpr int firstFormation = 10;

std::set<std::string> inOtherTeams(int ptid) {
  const Teams own = Peak().own();
  std::set<std::string> taken;
  for (int index = 1; index <= teams; ++index) {
    const Value team = own.lineUpAt(index);
    if (!team.isRecord() || team["ptid"] == ptid) continue;
    for (const char* part : {"init", "rep"})
      for (const auto& [seat, pcid] : team[part].entries())
        if (const Value card = PlayerCardsMapModel().getCardData(pcid); card.isRecord())
          taken.insert(card["cid"].text());
  }
  return taken;
}

team::LineUpRules rulesOf(int team) {
  return {.save = [](const req::LineUp& lineUp) { return req::peakSaveTeam(lineUp); },
          .clear = [](const Value& teamId, const Value&) -> Request { return req::peakClearTeam(teamId); },
          .teamType = "peak",
          .clearConfirmation = "peak_clear_formation",
          .title = trans("peak_formation_id", team)};
}

Value lineUpOf(int team) {
  const Teams own = Peak().own();
  for (int index = 1; index <= teams; ++index)
    if (own.at(index) == team) return own.lineUpAt(index);
  return {};
}

}  // namespace

Value makeLineUpEdit(int team) {
  const int ptid = team - 1;
  const Value saved = lineUpOf(team), all = Value::list();
  if (saved.isRecord()) all.push(saved.clone());
  const PlayerTeamsModel model(normalizedTeams({{"currTid", ptid}, {"teams", all}}, firstFormation));
  const auto mayPlay = [taken = inOtherTeams(ptid)](const CardModel& card) {
    return !taken.contains(card.getCid().text());
  };
  const int otherTeams = teams - Peak().own().ready() - (saved.isRecord() ? 0 : 1);
  const CardPool pool{.mayPlay = mayPlay, .unfilledTeamCount = otherTeams};
  return std::make_shared<team::LineUpEdit>(model, pool, rulesOf(team));
}

namespace {
struct TeamLineUpView : lineup::LineUpView {};
struct TeamLineUpCtrl : lineup::LineUpCtrlOf<TeamLineUpView> {};
SCREEN(TeamLineUp, TeamLineUpCtrl, "Assets/MorvaneRes/Game/UI/Scene/Peak/PeakFormationPage.prefab");

LABELS({"PeakFormationPage", "line-up"});

}  // namespace

}  // namespace club::peak
