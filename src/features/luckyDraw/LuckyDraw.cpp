// A lottery that draws its winners at a fixed time
#include <algorithm>

#include "core/Format.h"
#include "features/activities/Page.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Unlock.h"
#include "game/items/ClaimButton.h"
#include "game/items/RewardRow.h"
#include "game/pay/Purchase.h"
#include "host/ClarifiedText.h"
#include "host/Host.h"
#include "host/Labels.h"
#include "host/TerminalOnlyText.h"
#include "libs/Text.h"
#include "tessel/Popups.h"
#include "tessel/Request.h"
#include "tessel/control/refill.h"

namespace club::luckyDraw {
namespace {

constexpr Endpoint activityBrennorLuckyDraw{"activity/joinDraw", "type", "id"};
constexpr Endpoint activityBrennorLuckyDrawResult{"activity/draw", "type", "id"};
constexpr Endpoint activityBrennorLuckyDrawReceive{"activity/receiveBrennorReward", "type", "id"};
constexpr Endpoint activityBrennorLuckyDrawRedirectLink{"activity/redirectLink", "type", "id"};

constexpr const char* winTexts[] = {"brennorActivity_FirstReward", "brennorActivity_SecondReward",
                                    "brennorActivity_ThirdReward"};
constexpr size_t participationPrizeIndex = 3;

std::string nameOf(const Value& winner) {
  return sanitizedUserText(winner["serverName"].text() + winner["name"].text());
}

struct PrizeCard : View {
  Ui<Image> rewardImage{this, "rewardImage"};
  Ui<Text> text{this, "text"};
  Ui<Node> partParentRect{this, "partParentRect"};

  void initView(const Value& prize) {
    const std::string picture = prize["picIndex"].text();
    text->set(prize["rewardDesc"]);
    rewardImage->show(picture != "0");
    rewardImage->sprite = "Assets/MorvaneRes/Game/UI/Scene/Activties/Image/Brennor11/" + picture + ".png";
    showRewards(*partParentRect, prize["contents"]);
  }
};

struct DrawView : activities::PageView {
  Ui<Node> prizes{this, "reward"}, openRewardTimeObj{this, "openRewardTimeObj"};
  Ui<Text> showRemainTime{openRewardTimeObj, "showRemainTime"};
  Ui<VmButton> freeDrawBtn{this, "freeDrawBtn"}, clickGoBtn{this, "clickGoBtn"};
  Ui<Text> freeDrawText{freeDrawBtn, "freeDrawText"};
  Ui<TerminalOnlyText> unlocks{freeDrawBtn, "unlockHint"};
  Ui<Node> winners{this, "rewardIDList"};
  Ui<Text> firstWinner{winners, "firstIDList"};
  Ui<ClarifiedText> secondWinners{winners, "secondIDList"}, thirdWinners{winners, "thirdIDList"};
  Ui<Text> noWinnersText{this, "remaingShow"}, rewardMessage{this, "rewardMessage"};
  Ui<ClaimButton> participationReward{this, "partiRewardObj"};

  // In `draw`, 101 to 103 are the winners of the first, second and third prize. The first prize has
  // only one winner.
  void showWinners(const Value& draw) {
    winners->show(draw.isRecord());
    noWinnersText->set(draw.isRecord() ? "" : trans("brennorActivity_NobodyDraw"));
    for (const Value& winner : valuesInKeyOrder(draw["101"])) firstWinner->set(nameOf(winner));
    showNames(*secondWinners, draw["102"]);
    showNames(*thirdWinners, draw["103"]);
  }

 private:
  static void showNames(ClarifiedText& text, const Value& all) {
    std::string lines;
    std::vector<std::string> names;
    for (const Value& winner : valuesInKeyOrder(all)) {
      names.push_back(nameOf(winner));
      lines += names.back() + "\n";
    }
    text.set(lines, join(names, ", "));
  }
};

class DrawCtrl : public activities::PageOf<DrawView> {
  Value result_;
  TaskHandle clock_;

  Value firstPrize() const { return activity().firstRow(); }
  Value drawnAt() const { return activity().momentAfterReply(firstPrize()["showRemainTime"].num()); }
  // A prize has the field `c_t` after the player has joined.
  bool hasJoined() const {
    return std::ranges::any_of(activity().rows(), [](const Value& prize) { return prize.has("c_t"); });
  }

  void init() override {
    refill<PrizeCard>(*view->prizes, activity().rows());
    view->freeDrawBtn->onClick([this] { run(join()); });
    view->clickGoBtn->onClick([this] { run(openPage()); });
  }
  void refresh() override {
    showDescriptionAndTimeLeft();
    view->clickGoBtn->show(firstPrize()["wetherLink"] == 1);
    showJoining();
    showResult();
    clock_ = whileShown.run(followDraw());
  }

  Task<> followDraw() {
    if (result_.isRecord()) co_return;
    co_await countDown(drawnAt(), [this](double secondsLeft) {
      view->showRemainTime->set(formatTimeWithDays(secondsLeft));
    });
    const Reply reply = co_await activityBrennorLuckyDrawResult(activity().kind(), activity().id());
    if (reply.success) result_ = reply.val;
    showJoining();
    showResult();
  }

  void showJoining() {
    const bool isOver = secondsUntil(drawnAt()) <= 0;
    view->freeDrawText->set(trans(hasJoined() ? "brennorActivity_Haved_Reward"
                                  : isOver    ? "brennorActivity_Haved_OpenDraw"
                                              : "brennorActivity_Take_Reward"));
    view->freeDrawBtn->acceptTouches(!hasJoined() && !isOver);
    view->unlocks->set(isOver ? "" : unlockHint(firstPrize()["lvLimit"].num() + 1));
  }

  void showResult() {
    const bool hasResult = result_.isRecord();
    view->openRewardTimeObj->show(!hasResult);
    view->rewardMessage->show(hasResult && result_["draw"].isRecord());
    view->participationReward->hide();
    if (!hasResult) {
      view->winners->hide();
      return;
    }
    view->showWinners(result_["draw"]);
    const std::vector<Value> prizes = valuesInKeyOrder(result_["list"]["1"]["list"]);
    const auto wonPrize = std::ranges::find_if(prizes, [](const Value& prize) {
      return prize.has("status") && prize["status"] != RewardStatus::NotEarned;
    });
    if (wonPrize == prizes.end()) return view->rewardMessage->set(trans("brennorActivity_NoReward"));
    const auto index = static_cast<size_t>(wonPrize - prizes.begin());
    view->rewardMessage->set(index < participationPrizeIndex ? trans(winTexts[index]) : "");
    view->participationReward->show(index == participationPrizeIndex);
    view->participationReward->initView((*wonPrize)["status"],
                                        [this, prize = *wonPrize] { run(receive(prize)); });
  }

  Task<> join() {
    const Value limit = firstPrize()["lvLimit"];
    if (!limit.isAbsent() && PlayerInfoModel().getLevel() <= limit.num()) {
      showAlertPop("tips", trans("brennorActivity_Not_EnoughLevel", limit));
      co_return;
    }
    const Value prize = firstPrize();
    if (!(co_await activityBrennorLuckyDraw(activity().kind(), activity().id())).success) co_return;
    prize.set("c_t", 1);
    showJoining();
    showAlertPop("tips", "brennorActivity_Haved_Reward");
  }
  Task<> receive(Value prize) {
    // The server expects the prize's id from the activity, not from the result.
    const std::vector<Value> prizes = activity().rows();
    const Value id =
        prizes.size() > participationPrizeIndex ? prizes[participationPrizeIndex]["subID"] : prize["subID"];
    const Reply reply = co_await buy(activityBrennorLuckyDrawReceive(activity().kind(), id));
    if (!reply.success) co_return;
    prize.set("status", RewardStatus::Received);
    showResult();
  }
  Task<> openPage() {
    const Reply page = co_await activityBrennorLuckyDrawRedirectLink(activity().kind(), activity().id());
    if (page.success) host().openUrl(page.val["link"].text());
  }
};
SCREEN(activities::pages::LuckyDraw, DrawCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Activties/BrennorReward/BrennorBoard.prefab");

LABELS({"BrennorBoard", ""}, {"freeDrawBtn", ""}, {"clickGoBtn", "open the web page"},
       {"showRemainTime", "draw starts in"}, {"rewardIDList", "winners"}, {"firstIDList", "first prize: #"},
       {"secondIDList", "second prize: #"}, {"thirdIDList", "third prize: #"},
       {"partiRewardObj/rewardBtn", "collect the prize for taking part"});

ROLES({"BrennorBoard/freeDrawBtn", mainActionRole});

}  // namespace
}  // namespace club::luckyDraw
