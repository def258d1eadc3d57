// Income after a league match, cards that have earned free training, and the prize at the season's end
#include "core/Format.h"
#include "core/Lang.h"
#include "features/grounds/CourtBuildModel.h"
#include "features/league/Look.h"
#include "features/league/Play.h"
#include "game/card/CardModel.h"
#include "game/items/ItemBox.h"
#include "host/Labels.h"
#include "host/TerminalOnlyText.h"
#include "libs/Text.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Sounds.h"
#include "tessel/control/LevelText.h"
#include "tessel/control/addPart.h"
#include "tessel/control/refill.h"
#include "tessel/dialog/AnimatedDialog.h"

namespace club::league {
namespace {

const std::string trophies = "Assets/MorvaneRes/Game/UI/Scene/League/Images/Trophy";
constexpr double incomeUnit = 10'000;  // the texts expect incomes in this unit

// ---- A match ----

const struct {
  const char *name, *building, *textKey;
  std::string (*valueText)(const Value& detail);
} buildings[] = {
    {"audience", CourtBuildType::AudienceBuild, "league_capacity",
     [](const Value& detail) { return detail["capacityAudience"].text(); }},
    {"parking", CourtBuildType::ParkingBuild, "league_attendence",
     [](const Value& detail) {
       const Value share = detail["rateParking"];
       return format("%.2f", share["rate"].num() * share["wave"].num() * 100);
     }},
    {"lighting", CourtBuildType::LightingBuild, "league_lightPrice",
     [](const Value& detail) { return format("%.1f", detail["priceLighting"].num() / incomeUnit); }},
    {"scoreBoard", CourtBuildType::ScoreBoardBuild, "league_boardPrice",
     [](const Value& detail) { return format("%.1f", detail["priceBoard"].num() / incomeUnit); }},
    {"store", CourtBuildType::StoreBuild, "league_extraIncome",
     [](const Value& detail) { return format("%.2f", detail["priceStore"].num() / incomeUnit); }},
};

struct BuildingRow : View {
  Ui<LevelText> level{this, "level"};
  Ui<Text> detail{this, "detail"};
};

struct MatchRewardView : AnimatedDialog {
  Ui<Node> rankBar{this, "rankBar"}, firstRankObj{rankBar, "firstRankObj"}, rankObj{rankBar, "rankObj"};
  Ui<Text> preRank{rankObj, "preRank"}, nowRank{rankBar, "nowRank"};
  Ui<Node> homeBar{this, "homeBar"};
  Ui<Text> homeIncomeText{homeBar, "homeIncome"};
  Ui<Node> sponsorBar{this, "sponsorBar"};
  Ui<Text> sponsorMoneyText{sponsorBar, "sponsorMoney"};
  Ui<TerminalOnlyText> eventBonus{sponsorBar, "eventBonus"};
  Parts<BuildingRow> buildingRows;  // in the order of `buildings`

  MatchRewardView() : AnimatedDialog("MoveIn", "MoveOut") {
    for (const auto& building : buildings)
      buildingRows.push_back(addPart<BuildingRow>(*homeBar, building.name));
  }

  void initView(const Settlement& settlement) {
    rankBar->show(settlement.hasMovedUp());
    firstRankObj->show(settlement.positionBeforeMatch() < 0);
    rankObj->show(settlement.positionBeforeMatch() >= 0);
    preRank->set(settlement.positionBeforeMatch() + 1);
    nowRank->set(League().position() + 1);
    homeBar->show(settlement.homeIncome() > 0);
    homeIncomeText->set(formatNumWithUnit(settlement.homeIncome()));
    for (size_t i = 0; i < buildingRows.size(); ++i) {
      const auto& [name, building, textKey, valueText] = buildings[i];
      buildingRows[i]->level->set("Lv", settlement.record["buildsLvl"][building]["lvl"]);
      buildingRows[i]->detail->set(trans(textKey, valueText(settlement.record["homeDetail"])));
    }
    sponsorBar->show(settlement.sponsorIncome() > 0);
    sponsorMoneyText->set(formatNumWithUnit(settlement.sponsorIncome()));
    const double fee = League().sponsor()["reward"].num();
    const bool isRaised = fee > 0 && settlement.sponsorIncome() > fee;
    eventBonus->set(isRaised ? "×" + Value(settlement.sponsorIncome() / fee).text() : "");
  }
};

struct MatchRewardCtrl : CtrlOf<MatchRewardView> {
  void refresh() override { view->initView(MatchReward.read(args)); }
};
SCREEN(MatchReward, MatchRewardCtrl, "Assets/MorvaneRes/Game/UI/Scene/League/LeagueMatchReward.prefab");

// ---- Cards with free training ----

void showFace(Node& parent, const Value& card) {
  addPart<ItemBox>(parent, card["cid"].text())
      ->initView(
          GameItem::received("card", card),
          {.showsName = true, .showsCount = false, .opensDetails = false, .showsLevel = card.has("lvl")});
}

struct PlayerRewardView : DialogView {
  Ui<BackButton> touchMask{this, "touchMask"};
  Ui<Node> players{this, "players"};
};

struct PlayerRewardCtrl : CtrlOf<PlayerRewardView> {
  void refresh() override {
    view->players->clearChildren();
    for (const Value& entry : PlayerReward.read(args).items())
      showFace(*view->players, CardModel::owned(entry["pcid"]).record);
  }
};
SCREEN(PlayerReward, PlayerRewardCtrl, "Assets/MorvaneRes/Game/UI/Scene/League/LeaguePlayerReward.prefab");

// ---- A season ----

struct BestPlayerView : View {
  Ui<Text> goals{this, "goals"}, playerName{this, "playerName"}, teamName{this, "teamName"};
  Ui<Node> avatar{this, "avatar"};

  void initView(const TopFootballer& footballer, const char* textKey) {
    avatar->clearChildren();
    goals->set(footballer.record.isRecord() ? trans(textKey, footballer.count()) : "");
    playerName->set(footballer.name());
    teamName->setUserText(findClub(footballer.club()).name);
    if (footballer.record.isRecord()) showFace(*avatar, {{"cid", footballer.card()}});
  }
};

struct SeasonRewardView : AnimatedDialog {
  Ui<Text> title{this, "title"}, rank{this, "rank"}, money{this, "money"};
  Ui<Image> trophy{this, "trophy"};
  Ui<Node> otherRankIcon{this, "otherRankIcon"};
  Ui<BestPlayerView> shooter{this, "shooter"}, assister{this, "assister"};
  Ui<BackButton> rewardBtn{this, "rewardBtn"};

  SeasonRewardView() : AnimatedDialog("MoveIn", "MoveOut") { playLeagueMusic(*this); }
  void start() override {
    AnimatedDialog::start();
    UISoundManager::play("League/LeagueSeasonResult", 1);
  }

  void initView(const Value& season) {
    const int rankIndex = LeagueStanding{season}.position();
    const std::string rankNumber = std::to_string(rankIndex + 1);
    const bool hasTrophy = rankIndex < 3;
    title->set(trans("league_seasonRewardTitle", League().level()));
    rank->set(hasTrophy ? trans("league_seasonRankNum" + rankNumber) : trans("league_rank", rankNumber));
    trophy->show(hasTrophy);
    trophy->sprite = trophies + rankNumber + ".png";
    otherRankIcon->show(!hasTrophy);
    money->set(formatNumWithUnit(season["contents"]["m"]));
    shooter->initView({season["shooter"][0]}, "league_goalNum");
    assister->initView({season["assister"][0]}, "league_assistNum");
  }
};

struct SeasonRewardCtrl : CtrlOf<SeasonRewardView> {
  SeasonRewardCtrl() { dialogStatus.closesOnOutsideTouch = false; }
  void refresh() override { view->initView(SeasonReward.read(args)); }
};
SCREEN(SeasonReward, SeasonRewardCtrl, "Assets/MorvaneRes/Game/UI/Scene/League/LeagueSeasonReward.prefab");

LABELS({"LeagueSeasonReward", "season over"}, {"LeagueSeasonReward/shooter", "top scorer"},
       {"LeagueSeasonReward/assister", "most assists"}, {"avatar/name", "#"},
       {"LeaguePlayerReward", "free training"},
       {"LeaguePlayerReward/players", "use it on the training tab of"}, {"sponsorMoney", "sponsor income"},
       {"eventBonus", "(event bonus: #)"}, {"LeagueSeasonReward/money", "prize money"}, {"rankBar", ""},
       {"preRank", "previous rank"}, {"nowRank", "current rank"}, {"homeBar", "home match"},
       {"homeIncome", "income"}, {"sponsorBar", "sponsor"}, {"LeagueMatchReward", "after the match"},
       {"homeBar/audience", "seats"}, {"homeBar/scoreBoard", "scoreboard"}, {"homeBar/store", "shop"},
       {"homeBar/parking", "car park"}, {"homeBar/lighting", "lights"},
       {"LeagueSeasonReward/rewardBtn", "collect"}, {"LeaguePlayerReward/touchMask", "continue"});

}  // namespace
}  // namespace club::league
