// The page on which the player bets on football matches
#include "features/activities/Page.h"

#include <cmath>

#include "core/Format.h"
#include "features/bets/Bets.h"
#include "game/account/Records.h"
#include "game/items/ShowReward.h"
#include "game/redDot/RedDot.h"
#include "host/Labels.h"
#include "libs/FirstLetter.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/ListView.h"
#include "tessel/control/addPart.h"

namespace club::bets {
namespace {

constexpr Color openColor{1, 0.91, 0.27}, closedColor{0.84, 0.84, 0.84};
constexpr size_t badgeCount = 16;

// Selects two different badges by the match's id, because the server sends none.
std::pair<size_t, size_t> badgesOf(const Match& match) {
  const size_t seed = std::hash<std::string>()(match.id().text()), home = seed % badgeCount;
  return {home + 1, (home + 1 + seed / badgeCount % (badgeCount - 1)) % badgeCount + 1};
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
  Ui<TerminalLabel> ownBet{this, "(your bet)"};
};

struct MatchBar : View {
  Ui<TeamView> home{this, "home"};
  Ui<Node> versus{this, "versus"};
  Ui<TeamView> guest{this, "guest"};
  Ui<Text> cupName{this, "cupName"}, when{this, "when"};
  Ui<Node> canceled{this, "canceled"};
  Ui<ResultButton> buttons[resultCount]{{this, "winButton"}, {this, "drawButton"}, {this, "loseButton"}};

  void initView(const Match& match) {
    const auto [homeBadge, guestBadge] = badgesOf(match);
    const bool isOpen = match.status() == Match::Before, isOver = match.status() == Match::Finished;
    home->initView(match.record["homeTeam"], homeBadge);
    guest->initView(match.record["guestTeam"], guestBadge);
    home->score->set(match.record["homeScore"].num());
    guest->score->set(match.record["guestScore"].num());
    for (Text* score : {&*home->score, &*guest->score}) score->show(isOver);
    versus->show(!isOver);
    cupName->set(match.record["cupName"]);
    when->set(match.timeText());
    canceled->show(!isOpen && !isOver && match.status() != Match::Running);
    const auto shares = match.shares();
    for (int result = 1; result <= resultCount; ++result) {
      ResultButton& button = *buttons[result - 1];
      button.label->set(trans(match.stake(result) > 0 ? "lottery_raise" : "lottery_betting"));
      button.label->show(isOpen);
      button.ownBet->show(match.stake(result) > 0);
      button.odds->set(oddsText(match.odds(result)));
      button.odds->color = isOpen ? openColor : closedColor;
      button.share->set(trans("lottery_percentage", shares[result - 1]));
      button.acceptTouches(isOpen);
    }
  }
};

// ---- An earlier bet ----

struct BetRow : View {
  static constexpr int stateCount = 4;  // the last state stands for all other numbers, too
  static constexpr int wonState = 2;

  Ui<Text> home{this, "home"}, guest{this, "guest"}, amount{this, "amount"}, odds{this, "odds"};
  Parts<Node> marks = addParts<Node>(*this, "result", resultCount),
              status = addParts<Node>(*this, "status", stateCount);
  Ui<VmButton> prizedButton{this, "prizedButton"};

  void initView(const Value& bet) {
    home->set(bet["homeTeam"]);
    guest->set(bet["guestTeam"]);
    amount->set(trans("betting_amount", tenThousandsPerMillion * bet["stakeNumber"].num()));
    odds->set(oddsText(bet["odds"].num()));
    for (int result = 1; result <= resultCount; ++result)
      marks[result - 1]->show(bet["stakeResult"] == result);
    const int state = bet["stakeStatus"].toint(),
              shownState = state >= 1 && state < stateCount ? state : stateCount;
    for (int i = 1; i <= stateCount; ++i) status[i - 1]->show(i == shownState);
    prizedButton->show(state == wonState);
  }
};

std::string moneyText(double money) {
  constexpr double tenThousand = 1e4, hundredMillion = 1e8;
  return money < hundredMillion ? trans("lottery_history_amount_e4", money / tenThousand)
                                : trans("lottery_history_amount_e8", money / hundredMillion);
}

// ---- The page ----

struct QuizView : activities::PageView {
  Ui<ButtonGroup> tabs{this, "tabs", ButtonGroup::Names{"lobby", "history"}};
  Ui<RedDot> historyRedPoint{tabs->button("history").get(), "historyRedPoint", AnyWaiting{"lotteryStake"}};
  Ui<ListView<MatchBar, Match>> matches{this, "lobbyBoard",
                                        ListLayout{.view = {760, 420}, .cell = {760, 130}}};
  Ui<Node> historyBoard{this, "historyBoard"};
  Ui<Text> bets{historyBoard, "bets"}, winRate{historyBoard, "winRate"}, prized{historyBoard, "prized"};
  Ui<ListView<BetRow>> history{historyBoard, "history", ListLayout{.view = {760, 340}, .cell = {760, 80}}};

  void showStatistic(const Value& statistic) {
    const double settledCount = statistic["stakeOverTimes"].num();
    bets->set(statistic["stakeTotalTimes"].num());
    winRate->set(
        trans("lottery_history_percentage",
              settledCount > 0 ? std::floor(100 * statistic["stakeWinTimes"].num() / settledCount) : 0));
    prized->set(moneyText(statistic["prized"].num()));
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
    view->desc->set(record["desc"]);
    view->time->set(activities::timeLeftWithDays(record["endTime"].num() - record["serverTime"].num()));
    view->matches->replace(matchesOf(activity()));
  }
  void onEnterScene() override { whileShown.run(followMatches()); }

  // The pause prevents constant requests if an update fails.
  Task<> followMatches() {
    for (;; co_await seconds(minSecondsBetweenUpdates, Clock::Real)) {
      co_await seconds(secondsUntil(activity().momentAfterReply(secondsFromReplyToUpdate(activity()))),
                       Clock::Real);
      activities::reload();
    }
  }

  void showHistory(bool isHistory) {
    view->matches->show(!isHistory);
    view->historyBoard->show(isHistory);
  }
  Task<bool> openHistory() {
    const Reply reply = co_await lotteryHistory();
    if (!reply.success) co_return false;
    history_ = reply.val;
    view->showStatistic(history_["statistic"]);
    view->history->refresh(history_["list"]);
    showHistory(true);
    co_return true;
  }

  Task<> claimPrize(Value matchId) {
    const Reply reply = co_await lotteryBonus(matchId);
    if (!reply.success) co_return;
    showReward(reply.val, {.isGranted = true});
    const Value settledBets = reply.val[reply.val.has("list") ? "list" : "stake"];  // servers use both names
    for (const Value& bet : settledBets.items())
      for (const Value& known : history_["list"].items())
        if (known["matchId"] == bet["matchId"] && known["stakeResult"] == bet["stakeResult"])
          replaceContent(known, bet.clone());
    view->showStatistic(reply.val["statistic"]);
    view->history->refillAll();
  }
};
SCREEN(activities::pages::Quiz, QuizCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Activties/Lottery/LotteryBoard.prefab");

LABELS({"LotteryBoard/tabs", ""}, {"lobbyBoard", "matches"}, {"historyBoard", "your bets"},
       {"historyBoard/history", ""}, {"historyBoard/prized", "collected"}, {"historyBoard/amount", "bet #"},
       {"historyBoard/guest", "v #"}, {"lobbyBoard/letter", hiddenLabel},
       {"lobbyBoard/share", "(# of all bets)"}, {"lobbyBoard/label", hiddenLabel}, {"lobbyBoard/score", "#"},
       {"winButton/odds", "home win #"}, {"drawButton/odds", "draw #"}, {"loseButton/odds", "away win #"},
       {"tabs/lobby", "matches"}, {"LotteryBoard", ""}, {"prizedButton", "collect"}, {"winButton", ""},
       {"drawButton", ""}, {"loseButton", ""});

ROLES({"lobbyBoard/winButton", mainActionRole});

ICON_LABELS({"result1", "home win"}, {"result2", "draw"}, {"result3", "away win"}, {"status1", "(open)"},
            {"status2", "(won)"}, {"status3", "(collected)"}, {"status4", "(lost)"}, {"canceled", ""},
            {"versus", "v"});

}  // namespace
}  // namespace club::bets
