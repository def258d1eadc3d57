// Medals and grade points for each final rank in the Talmira League
#include "core/Lang.h"
#include "core/Tables.h"
#include "features/arena/ArenaBar.h"
#include "features/arena/Grade.h"
#include "game/pay/Price.h"
#include "host/ClarifiedText.h"
#include "host/Labels.h"
#include "libs/Text.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/refill.h"

namespace club::arena {
namespace {

struct FinishRow : View {
  Ui<Node> first{this, "championBadge"}, second{this, "runnerUpBadge"};
  Ui<Text> rankName{this, "normalText"}, score{this, "score"};
  Ui<Amount> medals{this, "medalText"};
  Ui<Image> medalIcon{this, "medalIcon"};

  void initView(const Finish& finish, int groupGrade, const Zone& zone) {
    const int rank = finish.id.toint();
    first->show(rank == 1);
    second->show(rank == 2);
    rankName->show(rank > 2);
    rankName->set(finish.name());
    score->set(finish.points());
    medals->setCount(finish.medals(groupGrade));
    medals->currency = zone.medalCurrency;
    medalIcon->sprite = currencyIcon(zone.medalCurrency);
  }
};

struct SeasonRewardsView : View {
  Ui<ArenaBar> infoBar{this, "infoBar"};
  Ui<Node> rewardDisplayArea{this, "rewardDisplayArea"};
  Ui<ZoneSign> zone{rewardDisplayArea, "zone"};
  Ui<ClarifiedText> desc{rewardDisplayArea, "desc"};
  Ui<Node> barArea{rewardDisplayArea, "barArea"};
  Ui<VmButton> btnConfirm{this, "btnConfirm"};

  void initView(const Zone& shownZone, const Value& grades) {
    const int groupGrade = grades["stage"].toint();
    zone->initView(shownZone);
    desc->set(describe(grades, ","), describe(grades, ", "));
    std::vector<Finish> finishes;
    for (const auto& [id, row] : tables()["ArenaScore"].entries()) finishes.push_back({id, row});
    refill<FinishRow>(*barArea, finishes, [&](FinishRow& row, const Finish& finish) {
      row.initView(finish, groupGrade, shownZone);
    });
  }

 private:
  static std::string describe(const Value& grades, const char* separator) {
    std::vector<std::string> clubs;
    double count = 0;
    for (const Value& grade : grades["list"].items()) {
      count += grade["cnt"].num();
      clubs.push_back(trans("arena_team_player", grade["cnt"], gradeStageName(grade["stage"].toint())));
    }
    return trans("arena_team_info", count, join(clubs, separator), gradeStageName(grades["stage"].toint()));
  }
};

struct SeasonRewardsCtrl : CtrlOf<SeasonRewardsView> {
  SeasonRewardsCtrl() { opensIfRequestFails = true; }
  Task<> requestData() override {
    if (!Season().grades().isRecord()) co_await arenaGroupInfo();
  }
  void init() override {
    view->btnConfirm->onClick([this] { onBack(); });
  }
  void refresh() override {
    const std::string zone = SeasonRewards.read(args);
    const Value grades = Season().grades();
    view->rewardDisplayArea->show(grades.isRecord());
    view->initView(findZone(zone), grades);
  }
  bool onBack() override {
    change(Schedule, SeasonRewards.read(args));
    return true;
  }
};
SCREEN(SeasonRewards, SeasonRewardsCtrl, "Assets/MorvaneRes/Game/UI/Scene/Arena/Prefab/ArenaReward.prefab");

LABELS({"barArea", "rewards by rank"}, {"barArea/medalText", ""}, {"barArea/score", "grade points"},
       {"rewardDisplayArea", ""});
ROLES({"ArenaReward/btnConfirm", continueRole});

ICON_LABELS({"championBadge", "Champion"}, {"runnerUpBadge", "Runner-up"});

}  // namespace
}  // namespace club::arena
