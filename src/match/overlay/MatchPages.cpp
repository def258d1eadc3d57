#include "match/overlay/MatchPages.h"

#include "core/Lang.h"
#include "game/Screens.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/match/MatchLineUp.h"
#include "game/redDot/ReqEventModel.h"
#include "game/requests/Shared.h"
#include "game/team/EditDialogs.h"
#include "game/team/LineUpBoard.h"
#include "host/FixedKeys.h"
#include "host/Labels.h"
#include "host/Tasks.h"
#include "match/coregame/MatchScene.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/dialog/DialogView.h"

namespace club::match {
namespace {

// ---- Line-up ----

// `match` contains a `Match`.
constexpr Dialog<void(Value match)> MatchFormation{"ui/controllers/match/formation2/MatchFormationPageCtrl"};

struct MatchFormationView : DialogView {
  Ui<BackButton> btnBack{this, "btnBack"};
  Ui<TerminalLabel> toMatch{btnBack, "to the match"};  // the next step after the player has saved his changes
  Ui<team::LineUpBoard> board{this, "board", Size{800, 600}};
  Ui<Text> formationName{this, "formationName"}, alreadyChange{this, "alreadyChange"},
      powerNum{this, "powerNum"};
  Ui<VmButton> formationBtn{this, "formationBtn"}, keyPlayerBtn{this, "keyPlayerBtn"},
      switchInfoBtn{this, "switchInfoBtn"}, saveBtn{this, "saveBtn"};
  Ui<Node> saveEnableBtn{saveBtn, "saveEnableBtn"}, saveDisableBtn{saveBtn, "saveDisableBtn"};

  Callback<> leave;

  MatchFormationView() { animation = Animation::None; }
  bool onBack() override {
    leave();
    return true;
  }
};

struct MatchFormationCtrl : CtrlOf<MatchFormationView> {
  std::shared_ptr<MatchInfoModel> info;
  std::shared_ptr<MatchRunner> runner;
  std::shared_ptr<team::LineUpEditor> edit;
  bool hasSaved = false;

  MatchFormationCtrl() { dialogStatus.closesOnOutsideTouch = false; }

  // Reloads the saved line-ups if they have changed on the server.
  Task<> requestData() override {
    const auto match = MatchFormation.read(args).as<Match>();
    info = match->info;
    runner = match->runner;
    Value teams = stored::SavedLineUps.get();
    if (ReqEventModel::getInfo("team").num() > 0) {
      const Reply reply = co_await req::teamIndex();
      if (!reply.val["teams"].isRecord()) throw RequestFailed();
      PlayerCardsMapModel().updateLocks(reply.val["lock"]);
      teams = normalizedTeams(reply.val["teams"]);
    }
    edit = makeMatchLineUpEditor(*info, teams);
  }

  void init() override {
    view->leave = [this] { run(goBack()); };
    view->btnBack->onClick([this] { run(goBack()); });
    view->formationBtn->onClick([this] { run(changeBy(team::selectFormation(edit))); });
    view->keyPlayerBtn->onClick([this] { run(changeBy(team::selectCaptainAndTakers(edit))); });
    view->switchInfoBtn->onClick([this] {
      edit->viewSettings.hidesPortrait = !edit->viewSettings.hidesPortrait;
      showAll();
    });
    view->saveBtn->onClick([this] {
      if (!edit->hasChanges())
        showToast("formation_noNeedSave");
      else if (save())
        showToast("formation_saveSuccess");
    });
    view->board->canRemoveCards = false;
    view->board->isSubstituted = [this](const CardModel& card) {
      return info->isSubstitutedPlayer(card.getPcid());
    };
    view->board->changed = [this] { showAll(); };
  }

  void refresh() override { showAll(); }

  void showAll() {
    view->board->showLineUp(edit);
    view->formationName->set(getFormationNameById(edit->team["formationID"]));
    view->powerNum->set(getTotalPower(edit->team, edit->matchId));
    view->alreadyChange->set(
        trans("matchFormation_alreadyChange", substitutionCount(*info, *edit), maxSubstitutions));
    view->saveEnableBtn->show(edit->hasChanges());
    view->saveDisableBtn->show(!edit->hasChanges());
    view->toMatch->show(hasSaved && !edit->hasChanges());
  }

  Task<> changeBy(Task<> dialog) {
    co_await std::move(dialog);
    showAll();
  }

  bool save() {
    if (const std::string problem = lineUpProblem(*info, *edit); !problem.empty()) {
      showToast(problem);
      return false;
    }
    runner->changeLineUp(saveMatchLineUp(*info, *edit));
    hasSaved = true;
    showAll();
    return true;
  }

  Task<> goBack() {
    if (edit->hasChanges()) {
      const auto wantsToSave = co_await team::askWhetherToSave();
      if (!wantsToSave || (*wantsToSave && !save())) co_return;
    }
    close();
  }
};

SCREEN(MatchFormation, MatchFormationCtrl,
       "Assets/MorvaneRes/Game/UI/Match/Formation2/MatchFormationPage.prefab");

// ---- Tactics ----

Task<> changeTactics(std::shared_ptr<MatchInfoModel> info, std::shared_ptr<MatchRunner> runner) {
  const Value side = info->getPlayerTeamData();
  const Value chosen = co_await ask(TacticsChoice, side["tactics"], true);
  if (chosen.isAbsent() || chosen == side["tactics"]) co_return;
  side.set("tactics", chosen);
  runner->changeTactics(chosen);
  showToast("formation_saveSuccess");
}

}  // namespace

void openLineUp(std::shared_ptr<Match> match) { go(MatchFormation, match); }
void openTactics(std::shared_ptr<Match> match) { launch(changeTactics(match->info, match->runner)); }

LABELS({"MatchFormationPage", "line-up"}, {"alreadyChange", "substitutions"},
       {"MatchFormationPage/formationBtn", "formation"},
       {"MatchFormationPage/keyPlayerBtn", "captain and set pieces"},
       {"MatchFormationPage/switchInfoBtn", hiddenLabel});

ICON_LABELS({"MatchFormationPage/saveEnableBtn", ""}, {"MatchFormationPage/saveDisableBtn", ""});

ROLES({"to the match", continueRole});

// "s" isn't for saving, because it means a shot if the line-up hasn't opened yet.
KEYS({"MatchFormationPage/formationBtn", "f"}, {"MatchFormationPage/keyPlayerBtn", "c"});

}  // namespace club::match
