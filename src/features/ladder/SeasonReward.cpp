// The ladder's season: the time left, the ranking, and the rewards at the end
#include "core/Format.h"
#include "features/ladder/Ladder.h"
#include "game/Screens.h"
#include "game/card/CardFace.h"
#include "game/items/RewardRow.h"
#include "host/Labels.h"
#include "tessel/control/Timer.h"
#include "tessel/dialog/DialogView.h"

namespace club::ladder {
namespace {

constexpr size_t shownRankCount = 3;

// ---- The whole table ----

constexpr Dialog<void(Value rewards, int rank)> SeasonRewards{"ui/controllers/ladder/LadderRewardDetailCtrl"};

struct SeasonRewardRow : View {
  Ui<RankRangeMark> bracket{this, "bracket"};
  Ui<Node> rewards{this, "rewards"};

  void initView(const Value& row) {
    bracket->initView(row);
    showRewards(*rewards, row["contents"], {.box = {.showsName = true, .opensDetails = false}});
  }
};

struct SeasonRewardsView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<Text> ownRank{this, "ownRank"};
  Ui<Node> ownRewards{this, "ownRewards"};
  Ui<ListView<SeasonRewardRow>> rewards{this, "rewards", ListLayout{.view = {900, 400}, .cell = {900, 130}}};
};

struct SeasonRewardsCtrl : CtrlOf<SeasonRewardsView> {
  void refresh() override {
    const auto [rewards, rank] = SeasonRewards.read(args);
    Value ownContents;
    for (const Value& row : rewards.items())
      if (ownContents.isAbsent() && row["rankHigh"].num() <= rank && rank <= row["rankLow"].num())
        ownContents = row["contents"];
    view->ownRank->set(rank > 0 ? Value(rank) : "");
    showRewards(*view->ownRewards, ownContents, {.box = {.showsName = true, .opensDetails = false}});
    view->rewards->refresh(rewards);
  }
};
SCREEN(SeasonRewards, SeasonRewardsCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Ladder/LadderRewardDetailBoard.prefab");

// ---- The screen ----

struct SeasonRewardView : View {
  Ui<BackButton> btnBack{this, "btnBack"};
  Ui<Text> season{this, "season"}, daysLeft{this, "daysLeft"}, timeLeft{this, "timeLeft"};
  Ui<Text> seasonOver{this, "seasonOver"};
  Ui<Node> showcase{this, "showcase"};
  Ui<Text> showcaseTitle{showcase, "showcaseTitle"};
  Ui<PlayersCardItem> card{showcase, "card"};
  Ui<VmButton> btnCard{showcase, "btnCard"}, btnNext{showcase, "btnNext"};
  Ui<VmButton> btnRewards{this, "btnRewards"};
  Ui<rank::RankBoard> board{this, "board"};

  void showTime(double secondsLeft) {
    const int days = static_cast<int>(toDuration(secondsLeft).day);
    daysLeft->set((days < 10 ? "0" : "") + std::to_string(days));
    timeLeft->set(formatTimeModuloDays(secondsLeft));
    for (Text* text : {&*daysLeft, &*timeLeft}) text->show(secondsLeft > 0);
    seasonOver->set(secondsLeft > 0 ? "" : trans("rank_seasonOver"));
  }
};

struct SeasonRewardCtrl : CtrlOf<SeasonRewardView> {
  Value season;
  std::vector<Value> bestCards;  // {rank, cid}
  size_t cardIndex = 0;

  Task<> requestData() override {
    season = (co_await ladderSeasonReward()).val;
    season.set("seasonEnd", endTimeAfter(season["seasonCd"]));
    bestCards = findBestCards(season["seasonReward"]);
  }
  void init() override {
    cardIndex = static_cast<size_t>(savedState.toint());
    view->btnNext->onClick([this] {
      ++cardIndex;
      showCard();
    });
    view->btnCard->onClick([this] { go(CardDetail, Value::list({bestCards[cardIndex]["cid"]})); });
    view->btnRewards->onClick(
        [this] { go(SeasonRewards, season["seasonReward"], season["self"]["rank"].toint()); });
  }
  void refresh() override {
    showCard();
    view->season->set(trans("ladder_reward_seasonName", season["seasonName"]));
    view->board->initView(seasonTable(season));
  }
  void onEnterScene() override {
    whileShown.run(
        countDown(season["seasonEnd"], [this](double secondsLeft) { view->showTime(secondsLeft); }));
  }
  Value stateToSave() override { return cardIndex; }

  static std::vector<Value> findBestCards(const Value& rewards) {
    std::vector<Value> all;
    for (size_t row = 0; row < shownRankCount; ++row) {
      const Value contents = rewards[row]["contents"];
      const Value cid = contents[contents["card"].size() > 0 ? "card" : "cardPiece"][0]["id"];
      if (CardModel::fromCatalogue(cid).exists()) all.push_back({{"rank", row + 1}, {"cid", cid}});
    }
    return all;
  }
  void showCard() {
    view->showcase->show(!bestCards.empty());
    if (bestCards.empty()) return;
    if (cardIndex >= bestCards.size()) cardIndex = 0;
    view->card->initView(CardModel::fromCatalogue(bestCards[cardIndex]["cid"]));
    view->showcaseTitle->set(
        trans("ladder_reward_infoTitle", trans("number_" + bestCards[cardIndex]["rank"].text())));
  }
};
SCREEN(SeasonReward, SeasonRewardCtrl, "Assets/MorvaneRes/Game/UI/Scene/Ladder/LadderRewardBoard.prefab");

LABELS({"LadderRewardDetailBoard/ownRank", "your rank"}, {"ownRewards", "your rewards"},
       {"LadderRewardDetailBoard", "season rewards"}, {"showcase", "top prizes"},
       {"LadderRewardBoard/daysLeft", "ends in #d"}, {"LadderRewardBoard/timeLeft", ""});

}  // namespace
}  // namespace club::ladder
