// Income after a league match, cards that have earned free training, and the prize at the season's end
#include "core/Format.h"
#include "core/Lang.h"
#include "features/grounds/CourtBuildModel.h"
#include "features/league/Look.h"
#include "features/league/Play.h"
#include "game/card/CardModel.h"
#include "game/items/ItemBox.h"
#include "host/Labels.h"
#include "libs/Text.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Sounds.h"
#include "tessel/control/addPart.h"
#include "tessel/control/refill.h"
#include "tessel/dialog/AnimatedDialog.h"

namespace club::league {
namespace {

const std::string trophies = "Assets/MorvaneRes/Game/UI/Scene/League/Images/Trophy";
constexpr double whole = 10'000;  // the server sends fractions in units of 1/10,000

// ---- A match ----

const struct {
  const char *part, *building, *text;
  std::string (*figure)(const Value& detail);
} buildings[] = {
    {"audience", CourtBuildType::AudienceBuild, "league_capacity",
     [](const Value& of) { return of["capacityAudience"].text(); }},
    {"parking", CourtBuildType::ParkingBuild, "league_attendence",
     [](const Value& of) {
       const Value share = of["rateParking"];
       return format("%.2f", share["rate"].num() * share["wave"].num() * 100);
     }},
    {"lighting", CourtBuildType::LightingBuild, "league_lightPrice",
     [](const Value& of) { return format("%.1f", of["priceLighting"].num() / whole); }},
    {"scoreBoard", CourtBuildType::ScoreBoardBuild, "league_boardPrice",
     [](const Value& of) { return format("%.1f", of["priceBoard"].num() / whole); }},
    {"store", CourtBuildType::StoreBuild, "league_extraIncome",
     [](const Value& of) { return format("%.2f", of["priceStore"].num() / whole); }},
};

struct BuildingLine : View {
  Ui<Text> level{this, "level"}, detail{this, "detail"};
};

struct MatchRewardView : AnimatedDialog {
  Ui<Node> rankBar{this, "rankBar"}, firstRankObj{rankBar, "firstRankObj"}, rankObj{rankBar, "rankObj"};
  Ui<Text> preRank{rankObj, "preRank"}, nowRank{rankBar, "nowRank"};
  Ui<Node> homeBar{this, "homeBar"};
  Ui<Text> homeIncomeText{homeBar, "homeIncome"};
  Ui<Node> sponsorBar{this, "sponsorBar"};
  Ui<Text> sponsorMoneyText{sponsorBar, "sponsorMoney"};

  MatchRewardView() : AnimatedDialog("MoveIn", "MoveOut") {}

  void initView(const Settlement& won) {
    rankBar->show(won.hasMovedUp());
    firstRankObj->show(won.previousPosition() < 0);
    rankObj->show(won.previousPosition() >= 0);
    preRank->set(won.previousPosition() + 1);
    nowRank->set(League().position() + 1);
    homeBar->show(won.homeIncome() > 0);
    homeIncomeText->set(formatNumWithUnit(won.homeIncome()));
    for (const auto& [part, building, text, figure] : buildings) {
      const auto line = addPart<BuildingLine>(*homeBar, part);
      line->level->set("Lv" + won.record["buildsLvl"][building]["lvl"].text());
      line->detail->set(trans(text, figure(won.record["homeDetail"])));
    }
    sponsorBar->show(won.sponsorIncome() > 0);
    sponsorMoneyText->set(formatNumWithUnit(won.sponsorIncome()));
  }
};

struct MatchRewardCtrl : CtrlOf<MatchRewardView> {
  void refresh() override { view->initView(MatchReward.read(args)); }
};
SCREEN(MatchReward, MatchRewardCtrl, "Assets/MorvaneRes/Game/UI/Scene/League/LeagueMatchReward.prefab");

// ---- Cards with a free upgrade ----

void showFace(Node& parent, const Value& card) {
  addPart<ItemBox>(parent, card["cid"].text())
      ->initView(GameItem::received("card", card),
                 {.name = true, .count = false, .detail = false, .level = card.has("lvl")});
}

struct PlayerRewardView : DialogView {
  Ui<BackButton> touchMask{this, "touchMask"};
  Ui<Node> players{this, "players"};
};

struct PlayerRewardCtrl : CtrlOf<PlayerRewardView> {
  void refresh() override {
    view->players->clearChildren();
    for (const Value& earned : PlayerReward.read(args).items())
      showFace(*view->players, CardModel::own(earned["pcid"]).record);
  }
};
SCREEN(PlayerReward, PlayerRewardCtrl, "Assets/MorvaneRes/Game/UI/Scene/League/LeaguePlayerReward.prefab");

// ---- A season ----

struct BestPlayerView : View {
  Ui<Text> goals{this, "goals"}, playerName{this, "playerName"}, teamName{this, "teamName"};
  Ui<Node> avatar{this, "avatar"};

  void initView(const TopFootballer& best, const char* text) {
    avatar->clearChildren();
    goals->set(best.record.isRecord() ? trans(text, best.goals()) : "");
    playerName->set(best.name());
    teamName->setUserText(findClub(best.club()).name);
    if (best.record.isRecord()) showFace(*avatar, {{"cid", best.card()}});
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
    const int last = LeagueStanding{season}.position();
    const std::string place = std::to_string(last + 1);
    const bool hasTrophy = last < 3;
    title->set(trans("league_seasonRewardTitle", League().level()));
    rank->set(hasTrophy ? trans("league_seasonRankNum" + place) : trans("league_rank", place));
    trophy->show(hasTrophy);
    trophy->sprite = trophies + place + ".png";
    otherRankIcon->show(!hasTrophy);
    money->set(formatNumWithUnit(season["contents"]["m"]));
    shooter->initView({season["shooter"][0]}, "league_goalNum");
    assister->initView({season["assister"][0]}, "league_assistNum");
  }
};

struct SeasonRewardCtrl : CtrlOf<SeasonRewardView> {
  SeasonRewardCtrl() { dialogStatus.touchClose = false; }
  void refresh() override { view->initView(SeasonReward.read(args)); }
};
SCREEN(SeasonReward, SeasonRewardCtrl, "Assets/MorvaneRes/Game/UI/Scene/League/LeagueSeasonReward.prefab");

LABELS({"LeagueSeasonReward", "season over"}, {"LeaguePlayerReward", "free training for"},
       {"sponsorMoney", "sponsor income"}, {"LeagueSeasonReward/money", "prize money"}, {"rankBar", ""},
       {"preRank", "previous rank"}, {"nowRank", "current rank"}, {"homeBar", "home match"},
       {"homeIncome", "ticket income"}, {"sponsorBar", "sponsor"}, {"LeagueMatchReward", "after the match"},
       {"homeBar/audience", "seats"}, {"homeBar/scoreBoard", "scoreboard"}, {"homeBar/store", "shop"});

}  // namespace
}  // namespace club::league
