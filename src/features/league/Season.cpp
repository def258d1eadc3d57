// The league's club ranking, and a report on the player's season
#include "core/Format.h"
#include "core/Lang.h"
#include "features/league/Look.h"
#include "features/league/Play.h"
#include "game/AssetFinder.h"
#include "game/account/PlayerInfoModel.h"
#include "host/Labels.h"
#include "tessel/Dialogs.h"
#include "tessel/control/ListView.h"
#include "tessel/control/RankMark.h"
#include "tessel/dialog/AnimatedDialog.h"

namespace club::league {
namespace {

// ---- All clubs ----

constexpr size_t topRowCount = 3;

struct RankBar : View {
  Ui<RankMark> rank{this, "rank"};
  Ui<CrestView> logo{this, "logo"};
  Ui<Text> name{this, "name"};
  Ui<Node> topBoard{this, "topBoard"}, lightGroup{this, "lightGroup"}, bgColor{this, "bgColor"};

  void initView(const Value& club, size_t index) {
    const LeagueStanding standing{club};
    const bool isOurs = standing.club() == PlayerInfoModel().getID();
    rank->initView(standing.position() + 1, "league_rank");
    logo->initView(club["logo"]);
    name->setUserText(club["name"]);
    name->color = isOurs ? nameColor(true) : Color{};
    topBoard->show(index < topRowCount);
    lightGroup->show(isOurs);
    bgColor->show(index % 2 == 1);
  }
};

struct LastSeason : View {
  Ui<Text> score{this, "score"}, pwin{this, "pwin"}, goal{this, "goal"};
  Ui<RankMark> rank{this, "rank"};

  void initView(const LeagueStanding& standing) {
    show(standing.record.has("diff"));
    score->set(standing.points());
    pwin->set(standing.difference());
    goal->set(standing.goals());
    rank->initView(standing.position() + 1);
  }
};

struct RanksView : AnimatedDialog {
  Ui<Pyramid> pyramid{this, "pyramid"};
  Ui<Text> myRank{this, "myRank"};
  Ui<ListView<RankBar>> clubs{this, "clubs", ListLayout{.view = {620, 500}, .cell = {620, 90}}};
  Ui<LastSeason> lastSeason{this, "lastSeasonInfoArea"};
  Ui<BackButton> closeBtn{this, "closeBtn"};

  RanksView() : AnimatedDialog("MoveIn", "MoveOut") {
    clubs->fill = [](RankBar& bar, const Value& club, size_t index) { bar.initView(club, index); };
  }

  void initView(const Value& ranks) {
    const League season;
    pyramid->initView(season.level());
    myRank->set(LeagueStanding{ranks}.position() + 1);
    lastSeason->initView(season.previousSeasonStanding());
    clubs->refresh(ranks["rankLeague"]);
  }
};
REGISTER_VIEW(RanksView, "", "Assets/MorvaneRes/Game/UI/Scene/League/LeagueRank.prefab");

Task<> showRanks() {
  const Reply ranks = co_await leagueRank();
  if (ranks.success) dialogs().showDialog<RanksView>()->initView(ranks.val);
}
ROUTE(Ranks, showRanks);

// ---- The player's season ----

struct TopFootballerView : View {
  Ui<Text> name{this, "name"};
  Ui<Image> portrait{this, "portrait"};

  void initView(const TopFootballer& footballer) {
    const bool exists = footballer.record.has("name");  // intended: the name itself comes from the card
    name->set(exists ? footballer.name() : trans("none"));
    portrait->sprite = getPlayerIcon(exists ? footballer.card() : Value(-1));  // -1 shows the default picture
  }
};

struct SponsorInfo : View {
  Ui<Text> sponsor{this, "sponsor"}, terms{this, "terms"}, reward{this, "reward"};

  void initView(const Value& contract) {
    sponsor->set(contract["sponsor"]);
    terms->set(sponsorTerms(contract));
    reward->set(formatNumWithUnit(contract["reward"]));
  }
};

struct SeasonInfoView : AnimatedDialog {
  Ui<CrestView> logo{this, "logo"};
  Ui<Text> teamName{this, "teamName"}, level{this, "level"}, income{this, "income"};
  Ui<RankMark> rank{this, "rank"};
  Ui<Node> rewardArea{this, "rewardArea"};
  Ui<TopFootballerView> shooter{this, "shooter"}, assister{this, "assister"};
  Ui<SponsorInfo> sponsor{this, "sponsorInfo"};
  Ui<BackButton> closeBtn{this, "closeBtn"};

  SeasonInfoView() : AnimatedDialog("MoveIn", "MoveOut") {}

  void initView(const Value& report) {
    const League season;
    const PlayerInfoModel me;
    const int index = season.standingOf(me.getID()).position();
    logo->initView(me.getTeamLogo());
    teamName->setUserText(me.getName());
    level->set(trans("league_leagueLevel", season.level()));
    rank->initView(index + 1);
    showPrizes(*rewardArea, index);
    shooter->initView({report["shooter"][0]});
    assister->initView({report["assister"][0]});
    sponsor->show(season.hasSponsor());
    sponsor->initView(season.sponsor());
    income->set(formatNumWithUnit(season.income()));
  }
};
REGISTER_VIEW(SeasonInfoView, "", "Assets/MorvaneRes/Game/UI/Scene/League/LeagueSeasonInfo.prefab");

Task<> showSeason() {
  const Reply report = co_await leagueSeasonInfo();
  if (report.success) dialogs().showDialog<SeasonInfoView>()->initView(report.val);
}
ROUTE(SeasonInfo, showSeason);

ICON_LABELS({"LeagueRank/lightGroup", "(you)"}, {"LeagueSeasonInfo/lightGroup", "(you)"}, {"topBoard", ""},
            {"LeagueRank/bgColor", ""});

LABELS({"LeagueRank", "club ranking"}, {"LeagueRank/myRank", "your rank among all managers"},
       {"lastSeasonInfoArea/score", "points"}, {"lastSeasonInfoArea/goal", "goals"},
       {"lastSeasonInfoArea/pwin", "goal difference"}, {"LeagueSeasonInfo", "season"},
       {"LeagueSeasonInfo/income", "income"}, {"LeagueSeasonInfo/reward", "prize money"},
       {"sponsorInfo/reward", "fee"}, {"shooter/name", "top scorer: #"},
       {"assister/name", "most assists: #"});

}  // namespace
}  // namespace club::league
