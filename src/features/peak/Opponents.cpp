// Opponents for the final duel. The player can play the matches, or get the results without playing.
#include "core/Lang.h"
#include "features/peak/Peak.h"
#include "features/peak/Series.h"
#include "game/Screens.h"
#include "game/club/ClubRow.h"
#include "game/pay/AttemptButton.h"
#include "host/ClarifiedText.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/GradientTextButton.h"
#include "tessel/control/refill.h"
#include "tessel/dialog/DialogView.h"

namespace club::peak {
namespace {

std::string strengthInGame(const Teams& theirTeams, int gameNumber) {
  if (!theirTeams.isVisibleToOthers(theirTeams.teamInGame(gameNumber))) return trans("pd_peak_locked");
  const double power =
      theirTeams.hasTeamInGame(gameNumber) ? theirTeams.lineUpInGame(gameNumber)["power"].num() : 0;
  return power == 0 ? trans("peak_nil_team") : Value(power).text();
}

struct OpponentCard : ClubRow {
  Ui<ClarifiedText> rank{this, "rank"};
  Ui<Node> teamsPower{this, "teamsPower"};
  Ui<AttemptButton> btnChallenge{this, "btnChallenge"}, btnSweep{this, "btnSweep"};
  Ui<Text> sweepText{btnSweep, "sweepText"};
  Ui<MatchCostView> costOfSweep{btnSweep, "matchCost"};

  void initView(const Value& opponent) {
    ClubRow::initView(opponent);
    rank->set(trans("peak_rank", opponent["rank"]), opponent["rank"].text());
    costOfSweep->initView(sweepCost);
    costOfSweep->show(canSweep());
    btnSweep->acceptTouches(canSweep());
    ButtonColorConfig::setGradientColor(*sweepText, canSweep());
    showTeams(opponent["peakTeam"]);
    btnViewDetail->onClick([this, opponent] { run(openProfile(opponent)); });
  }

 private:
  void showTeams(const Value& record) {
    const Teams theirTeams{record["teamOrder"], record};
    refill<Text>(*teamsPower, std::vector<int>{1, 2, 3}, [&](Text& line, int gameNumber) {
      line.set(trans("formation") + std::to_string(gameNumber) + trans("guildWar_pb_power") + ":  " +
               strengthInGame(theirTeams, gameNumber));
    });
  }
  Task<> openProfile(Value opponent) {
    const Reply profile = co_await peakViewOpponent(opponent["sid"], opponent["pid"]);
    if (!profile.success) co_return;
    showTeams(profile.val["peakTeam"]);
    go(PeakProfile, profile.val, opponent["pid"], opponent["sid"]);
  }
};

struct OpponentsView : DialogView {
  Ui<BackButton> closeBtn{this, "closeBtn"};
  Ui<Node> slots{this, "slots"};
  Ui<VmButton> refreshBtn{this, "refreshBtn"};
};

struct OpponentsCtrl : CtrlOf<OpponentsView> {
  void init() override {
    view->refreshBtn->onClick([this] { run(refreshOffers()); });
  }
  void refresh() override {
    refill<OpponentCard>(*view->slots, opponents(), [this](OpponentCard& card, const Value& opponent) {
      card.initView(opponent);
      card.btnChallenge->onClick([this, opponent] { run(challenge(opponent["pid"], PlayMethod::Manual)); });
      card.btnSweep->onClick([this, opponent] { run(challenge(opponent["pid"], PlayMethod::Sweep)); });
    });
  }

  Task<> refreshOffers() {
    if ((co_await peakCanSweepChallenge()).success && (co_await peakNewOpponent()).success) refresh();
  }

  Task<> challenge(Value pid, PlayMethod method) {
    if (co_await beginSeries(pid, method)) view->closeDialog();
  }
};
SCREEN(Opponents, OpponentsCtrl, "Assets/MorvaneRes/Game/UI/Scene/Peak/PeakChallengeBoard.prefab");

LABELS({"PeakChallengeBoard/refreshBtn", "refresh opponents"}, {"PeakChallengeBoard", "opponents"},
       {"PeakChallengeBoard/sweepText", hiddenLabel},
       {"PeakChallengeBoard/btnSweep", "rush without playing"});

ROLES({"PeakChallengeBoard/btnChallenge", mainActionRole});

}  // namespace
}  // namespace club::peak
