// Bets on football matches: the matches with their odds, and the player's past bets
#include "features/activities/Page.h"

#include <cmath>

#include "core/Format.h"
#include "features/bets/Bets.h"
#include "game/account/Records.h"
#include "game/items/ShowReward.h"
#include "game/redDot/RedDot.h"
#include "game/requests/Activity.h"
#include "host/Labels.h"
#include "libs/FirstLetter.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/ListView.h"
#include "tessel/control/addPart.h"

namespace club::bets {
namespace {

constexpr Color open{1, 0.91, 0.27}, closed{0.84, 0.84, 0.84};
constexpr size_t badges = 16;

std::pair<size_t, size_t> badgesOf(const Match& match) {
  const size_t seed = std::hash<std::string>()(match.id().text()), home = seed % badges;
  return {home + 1, (home + 1 + seed / badges % (badges - 1)) % badges + 1};
}

// ---- A match ----

struct TeamView : View {
  Ui<Image> badge{this, "badge"};
  Ui<Text> team{this, "team"}, letter{this, "letter"}, score{this, "score"};

  void initView(const Value& name, size_t picture) {
    badge->sprite =
        "Assets/MorvaneRes/Game/UI/Scene/Activties/Image/Lottery/badge" + std::to_string(picture) + ".png";
    team->set(name);
    letter->set(firstLetter(name.text()));
  }
};

struct ResultButton : VmButton {
  Ui<Text> label{this, "label"}, odds{this, "odds"}, share{this, "share"};
};

struct MatchBar : View {
  Ui<TeamView> home{this, "home"}, guest{this, "guest"};
  Ui<Text> cupName{this, "cupName"}, when{this, "when"};
  Ui<Node> versus{this, "versus"}, canceled{this, "canceled"};
  Ui<ResultButton> buttons[resultCount]{{this, "winButton"}, {this, "drawButton"}, {this, "loseButton"}};

  void initView(const Match& match) {
    const auto [own, other] = badgesOf(match);
    const bool isOpen = match.status() == Match::Before, isOver = match.status() == Match::Finished;
    home->initView(match.record["homeTeam"], own);
    guest->initView(match.record["guestTeam"], other);
    home->score->set(match.record["homeScore"].num());
    guest->score->set(match.record["guestScore"].num());
    for (Text* score : {&*home->score, &*guest->score}) score->show(isOver);
    versus->show(!isOver);
    cupName->set(match.record["cupName"]);
    when->set(match.when());
    canceled->show(!isOpen && !isOver && match.status() != Match::Running);
    const auto shares = match.shares();
    for (int result = 1; result <= resultCount; ++result) {
      ResultButton& button = *buttons[result - 1];
      button.label->set(trans(match.staked(result) > 0 ? "lottery_raise" : "lottery_betting"));
      button.label->show(isOpen);
      button.odds->set(oddsText(match.odds(result)));
      button.odds->color = isOpen ? open : closed;
      button.share->set(trans("lottery_percentage", shares[result - 1]));
      button.onPointEventHandle(isOpen);
    }
  }
};

// ---- An earlier bet ----

struct BetRow : View {
  static constexpr int states = 4;
  static constexpr int won = 2;  // state of a won bet whose prize hasn't been collected

  Ui<Text> home{this, "home"}, guest{this, "guest"}, amount{this, "amount"}, odds{this, "odds"};
  Parts<Node> marks = addParts<Node>(*this, "result", resultCount),
              status = addParts<Node>(*this, "status", states);
  Ui<VmButton> prizedButton{this, "prizedButton"};

  void initView(const Value& bet) {
    home->set(bet["homeTeam"]);
    guest->set(bet["guestTeam"]);
    amount->set(trans("betting_amount", tenThousandsPerMillion * bet["stakeNumber"].num()));
    odds->set(oddsText(bet["odds"].num()));
    for (int result = 1; result <= resultCount; ++result)
      marks[result - 1]->show(bet["stakeResult"] == result);
    const int state = bet["stakeStatus"].toint(), shownAs = state >= 1 && state < states ? state : states;
    for (int each = 1; each <= states; ++each) status[each - 1]->show(each == shownAs);
    prizedButton->show(state == won);
  }
};

std::string amountOf(double money) {
  constexpr double tenThousand = 1e4, hundredMillion = 1e8;
  return money < hundredMillion ? trans("lottery_history_amount_e4", money / tenThousand)
                                : trans("lottery_history_amount_e8", money / hundredMillion);
}

// ---- The page ----

struct QuizView : activities::PageView {
  Ui<ButtonGroup> tabs{this, "tabs", ButtonGroup::Names{"lobby", "history"}};
  Ui<RedDot> historyRedPoint{tabs, "historyRedPoint", Counters{"lotteryStake"}};
  Ui<ListView<MatchBar, Match>> matches{this, "lobbyBoard", Cells{.view = {760, 420}, .cell = {760, 130}}};
  Ui<Node> historyBoard{this, "historyBoard"};
  Ui<Text> bets{historyBoard, "bets"}, winRate{historyBoard, "winRate"}, prized{historyBoard, "prized"};
  Ui<ListView<BetRow>> history{historyBoard, "history", Cells{.view = {760, 340}, .cell = {760, 80}}};

  void showStatistic(const Value& of) {
    const double settled = of["stakeOverTimes"].num();
    bets->set(of["stakeTotalTimes"].num());
    winRate->set(trans("lottery_history_percentage",
                       settled > 0 ? std::floor(100 * of["stakeWinTimes"].num() / settled) : 0));
    prized->set(amountOf(of["prized"].num()));
  }
};

class QuizCtrl : public activities::PageOf<QuizView> {
  Value history_;  // {list, statistic}

  void init() override {
    view->matches->fill = [this](MatchBar& bar, const Match& match) {
      for (int result = 1; result <= resultCount; ++result)
        bar.buttons[result - 1]->onClick(
            [this, id = match.id(), result] { go(Stake, activity(), id, result); });
    };
    view->history->fill = [this](BetRow& row, const Value& bet) {
      row.prizedButton->onClick([this, id = bet["matchId"]] { run(claimPrize(id)); });
    };
    view->tabs->bindMenuItem("lobby", [this] { showHistory(false); });
    view->tabs->bindLoadTask("history", [this] { return openHistory(); });
    view->tabs->selectMenuItem("lobby");
    showHistory(false);
  }
  void refresh() override {
    const Value record = activity().record;
    const Duration left = convertSecondToTimeTable(record["endTime"].num() - record["serverTime"].num());
    view->desc->set(record["desc"]);
    view->time->set(trans("activity_nationalWelfare_remainTime", left.day, left.hour, left.minute));
    view->matches->replace(matchesOf(activity()));
  }
  void onEnterScene() override { whileShown.run(followMatches()); }

  Task<> followMatches() {
    for (;; co_await seconds(minSecondsUntilUpdate, Clock::Real)) {
      co_await seconds(secondsUntil(activity().momentAfterReply(secondsUntilUpdate(activity()))),
                       Clock::Real);
      activities::reload();
    }
  }

  void showHistory(bool isHistory) {
    view->matches->show(!isHistory);
    view->historyBoard->show(isHistory);
  }
  Task<bool> openHistory() {
    const Reply told = co_await req::lotteryHistory();
    if (!told.success) co_return false;
    history_ = told.val;
    view->showStatistic(history_["statistic"]);
    view->history->refresh(history_["list"]);
    showHistory(true);
    co_return true;
  }

  Task<> claimPrize(Value matchId) {
    const Reply prize = co_await req::lotteryBonus(matchId);
    if (!prize.success) co_return;
    showReward(prize.val, {.granted = true});
    const Value settled = prize.val[prize.val.has("list") ? "list" : "stake"];
    for (const Value& bet : settled.items())
      for (const Value& known : history_["list"].items())
        if (known["matchId"] == bet["matchId"] && known["stakeResult"] == bet["stakeResult"])
          club::refill(known, bet.clone());
    view->showStatistic(prize.val["statistic"]);
    view->history->refillAll();
  }
};
SCREEN(activities::pages::Quiz, QuizCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Activties/Lottery/LotteryBoard.prefab");

LABELS({"LotteryBoard/tabs", ""}, {"lobbyBoard", "matches"}, {"historyBoard", "your bets"},
       {"historyBoard/history", ""}, {"historyBoard/prized", "collected"}, {"historyBoard/amount", "bet #"},
       {"lobbyBoard/letter", hiddenLabel}, {"lobbyBoard/share", "(# of all bets)"},
       {"lobbyBoard/label", hiddenLabel}, {"winButton/odds", "home win #"}, {"drawButton/odds", "draw #"},
       {"loseButton/odds", "away win #"}, {"tabs/lobby", "matches"}, {"LotteryBoard", ""},
       {"prizedButton", "collect"}, {"winButton", "home win"}, {"drawButton", "draw"},
       {"loseButton", "away win"});

ROLES({"lobbyBoard/winButton", mainActionRole});

ICON_LABELS({"result1", "home win"}, {"result2", "draw"}, {"result3", "away win"}, {"status1", "(open)"},
            {"status2", "(won)"}, {"status3", "(collected)"}, {"status4", "(lost)"},
            {"canceled", "(cancelled)"}, {"versus", ""});

}  // namespace
}  // namespace club::bets
