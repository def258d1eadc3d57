// The pages before kick-off: both clubs, then their line-ups
#include "game/team/PitchPlaces.h"
#include "game/team/PlayerTeamsModel.h"
#include "game/team/Shirt.h"
#include "host/Labels.h"
#include "match/overlay/MatchPanel.h"
#include "match/overlay/TeamsView.h"
#include "tessel/Sounds.h"
#include "tessel/control/refill.h"

namespace club::match {
namespace {

constexpr team::PitchPerspective halfPitch = {512, 450, 12};
constexpr double shirtSize = 1.4, halfTurn = 180;
constexpr double readTime = 3;  // in seconds

struct PlayerShirt : View {
  Ui<Image> shirtImage{this, "shirtImage"};
  Ui<Text> number{this, "number"}, nameText{this, "nameText"};

  void initView(const Value& athlete, const Value& team) {
    number->set(athlete["number"]);
    nameText->set(athlete["name"]);
    const bool isGoalkeeper = athlete["role"] == SpecificPosNum::GOALKEEPER_POS;
    const auto shirtType = static_cast<MatchUseShirtType>(team["useShirtType"].toint());
    if (!isGoalkeeper && shirtType != MatchUseShirtType::BACKUP && team["specificTeam"].isTruthy())
      team::showSpecialKit(*shirtImage, team["specificTeam"], shirtType == MatchUseShirtType::AWAY);
    else
      team::dress(*shirtImage, team[isGoalkeeper ? "currentUseGKShirt" : "currentUseShirt"]);

    const team::BoardPoint point = getPosInPerspective(athlete["role"], team["formation"], halfPitch);
    position = {point.x, point.y};
    scale = {shirtSize * point.scale, shirtSize * point.scale};
  }
};

struct TeamInfoPanel : View {
  Ui<TeamsView> teams;
  Ui<Text> homeFormationNameText{this, "homeFormationNameText"},
      awayFormationNameText{this, "awayFormationNameText"};
  Ui<Node> homeCourt{this, "homeCourtTrans"}, awayCourt{this, "awayCourtTrans"};

  explicit TeamInfoPanel(const MatchInfoModel& info) : teams(this, "teams", info) {
    showLineUp(info.getPlayerTeamData(), *homeFormationNameText, *homeCourt, 0);
    showLineUp(info.getOpponentTeamData(), *awayFormationNameText, *awayCourt, halfTurn);
  }
  static void showLineUp(const Value& team, Text& formation, Node& court, double rotation) {
    formation.set(getFormationNameById(team["formation"]));
    refill<PlayerShirt>(court, MatchInfoModel::getStarters(team),
                        [&](PlayerShirt& shirt, const Value& athlete) {
                          shirt.initView(athlete, team);
                          shirt.rotation = rotation;
                        });
    nameTeamInHeading(court, team);
  }
};

struct SkipBeginning : View {
  Ui<VmButton> skipBeginningOn{this, "skipBeginningOn"}, skipBeginningOff{this, "skipBeginningOff"};
  Ui<Node> tipsObject{this, "tipsObject"};

  SkipBeginning() {
    skipBeginningOn->onClick([this] { choose(false); });
    skipBeginningOff->onClick([this] {
      choose(true);
      run(showTip());
    });
    tipsObject->hide();
    showChoice();
  }
  static bool isOn() { return stored::SkipsMatchOpening.get() == true; }

 private:
  void choose(bool skips) {
    stored::SkipsMatchOpening.set(skips);
    showChoice();
  }
  void showChoice() {
    skipBeginningOn->show(isOn());
    skipBeginningOff->show(!isOn());
  }
  Task<> showTip() {
    constexpr double showTime = 2;  // in seconds
    tipsObject->show();
    co_await seconds(showTime);
    tipsObject->hide();
  }
};

struct PreMatchManager final : MatchPanel {
  using MatchPanel::MatchPanel;
  Ui<Animator> versus{this, "teamMatchPanel", Clips{{"MoveIn", 2}}};
  Ui<TeamsView> teams{versus, "teams", *match.info};
  Ui<TeamInfoPanel> lineUps{this, "homeTeamInfoPanel", *match.info};
  Ui<VmButton> skipButton{this, "skipButton"};
  Ui<SkipBeginning> skipBeginning{this, "skipBeginning"};

  void onEnablePreMatch() override {
    skipButton->onClick([this] {
      match.deadBallScenes.setSkipMatchOpening();
      match.playback.endPreMatch();
    });
    skipButton->show(!match.info->isDemoMatch);
    skipBeginning->show(!match.info->isDemoMatch);
    lineUps->hide();
    show();
    presentation_ = run(present());
  }
  void onDisablePreMatch() override {
    presentation_.stop();
    hide();
  }

 private:
  TaskHandle presentation_;

  Task<> present() {
    UISoundManager::play("Match/showTeamLogo", 1);
    co_await versus->play("MoveIn");
    if (!match.info->isDemoMatch) {
      versus->hide();
      lineUps->show();
      co_await seconds(readTime);
      if (SkipBeginning::isOn()) match.deadBallScenes.setSkipMatchOpening();
    }
    match.playback.endPreMatch();
  }
};

PANEL(PreMatchManager, "preMatch", Layer::Page);

LABELS({"homeTeamInfoPanel", "line-ups"}, {"homeCourtTrans", "#"}, {"awayCourtTrans", "#"},
       {"homeFormationNameText", ""}, {"awayFormationNameText", ""}, {"preMatch", ""},
       {"skipBeginning", hiddenLabel}, {"skipButton", "skip the line-ups"}, {"teamMatchPanel", ""});
ROLES({"skipButton", continueRole});

}  // namespace
}  // namespace club::match
