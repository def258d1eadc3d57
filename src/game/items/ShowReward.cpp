#include "game/items/ShowReward.h"

#include <algorithm>

#include "game/Screens.h"
#include "game/account/LevelNotices.h"
#include "game/bars/ShareButton.h"
#include "game/card/CardModel.h"
#include "game/guide/GuideModel.h"
#include "game/items/Grant.h"
#include "game/items/Kinds.h"
#include "game/items/RewardBox.h"
#include "game/items/RewardRow.h"
#include "host/Host.h"
#include "host/Labels.h"
#include "host/Time.h"
#include "tessel/BaseCtrl.h"
#include "tessel/PressTimes.h"
#include "tessel/Sounds.h"
#include "tessel/control/ListView.h"
#include "tessel/dialog/DialogView.h"

namespace club {
namespace {

constexpr double moveInTime = 0.5, moveOutTime = 0.3, jingleDelay = 0.25, closingDelay = 0.1;

constexpr size_t maxItemsShownSingly = 3;

bool hasManyItems(const Value& contents) {
  return rewardsIn(contents, {.isReceived = true}).size() > maxItemsShownSingly;
}

bool hasVisibleItems(const Value& contents) {
  return std::ranges::any_of(
      itemKinds(), [&](const ItemKind& kind) { return !itemsIn(contents, kind.key, true).empty(); });
}

Task<> playJingle() {
  co_await seconds(jingleDelay);
  UIBgmManager::play("congratulations");
}

class RewardPage : public DialogView {
 public:
  Ui<VmButton> mask{this, "mask"};
  Ui<Animator> animator{this, "animator", Clips{{"MoveIn", moveInTime}, {"MoveOut", moveOutTime}}};
  Ui<TerminalLabel> boxHint{this, "Your bag has something to open."};

  RewardPage() { animation = Animation::None; }

 protected:
  // In a terminal, the player sees the whole page at once, so no press is needed to skip the animation.
  bool isEntering() const {
    return host().options().rendersGraphics && animator->currentClipName() == "MoveIn";
  }
  Deferred<bool> enter() {
    launch(playJingle());
    return animator->play("MoveIn");
  }
  void leave() {
    if (std::exchange(isLeaving_, true)) return;
    run([this]() -> Task<> {
      const ClickLock leaving{this};
      co_await animator->play("MoveOut");
      closeDialog();
    });
  }

 private:
  bool isLeaving_ = false;
};

ScreenCall shareCallFor(const Value& contents) {
  const CardModel card = CardModel::fromCatalogue(contents["card"][0]["cid"]);
  const std::vector<std::string> lines = card.getMainPositions();
  for (const char* line : {"FW", "MF", "DF", "GK"})
    if (!lines.empty() && lines.front() == line) return Share(std::string("Gacha") + line, card.getName());
  return Share("Default", card.getName());
}

class CongratulationsPageView : public RewardPage {
 public:
  Ui<RewardBox> rewardBox{this, "rewardBox"};
  Ui<ShareButton> shareBtn{this, "shareBtn"};

  void initView(const Value& contents, const RewardDialogOptions& options) {
    rewardBox->initView(contents);
    shareBtn->show(options.canShare);
    shareBtn->shareCall = shareCallFor(contents);
  }

  void start() override {
    rewardBox->showNextItem();
    enter();
    mask->onClick([this] {
      const double now = hostTime().realTime;
      if (now < changedAt_ + doublePressTime) return;  // a double press must not skip a reward
      if (isEntering())
        animator->play("MoveIn", moveInTime);  // skips to the end of the animation
      else if (!rewardBox->showNextItem())
        return leave();
      changedAt_ = now;
    });
  }

 private:
  double changedAt_ = 0;  // in seconds
};
REGISTER_VIEW(CongratulationsPageView, "ui/scene/congratulations/CongratulationsPageView",
              "Assets/MorvaneRes/Game/UI/Scene/Congratulations/Congratulations.prefab");

class CongratulationsMultiPageView : public RewardPage {
 public:
  Ui<ListView<ItemBox, GameItem>> scroll{
      this, "scroll",
      ListLayout{.view = {600, 140}, .cell = {110, 140}, .space = {10, 0}, .isHorizontal = true}};
  Ui<Node> titleImg{this, "titleImg"};
  Ui<Text> titleInfo{this, "titleInfo"};

  void initView(const Value& contents, const RewardDialogOptions& options) {
    scroll->fill = [](ItemBox& box, const GameItem& item) { showItem(box, item, {.opensDetails = false}); };
    scroll->refresh(rewardsIn(contents, {.isReceived = true}));
    titleImg->show(options.title.empty());
    titleInfo->show(!options.title.empty());
    titleInfo->set(options.title);
  }

  void start() override {
    run(scrollThrough());
    mask->onClick([this] {
      if (!isEntering()) leave();
    });
  }

 private:
  // Scrolls to the end of the list (place 1), waits there for a moment, and scrolls back.
  Task<> scrollThrough() {
    constexpr double turn = 1.2, end = 0.01;
    co_await enter();
    double direction = 1;
    for (double place = 0; direction > 0 || place >= end; co_await nextFrame()) {
      place += direction * host().time.elapsed(Clock::Game);
      if (place > turn) direction = -1;
      scroll->scrollToPosImmediate(place);
    }
  }
};
REGISTER_VIEW(CongratulationsMultiPageView, "ui/scene/congratulations/CongratulationsMultiPageView",
              "Assets/MorvaneRes/Game/UI/Scene/Congratulations/CongratulationsMulti.prefab");

template <class Page>
std::shared_ptr<DialogFrame> openPage(const Value& contents, const RewardDialogOptions& options) {
  // Intended: a touch beside the page closes it only if the caller has already granted the reward.
  const auto page = dialogs().showDialog<Page>({.closesOnOutsideTouch = options.isGranted});
  if (!page) return nullptr;
  page->initView(contents, options);
  page->boxHint->show(std::ranges::any_of(itemsIn(contents, "item", true), &GameItem::canBeOpened));
  return page->dialog();
}

void askForRating(const RewardDialogOptions& options) {
  if (options.asksForRating && host().options().platform == "iOS") go(GoodGuide, false);
}

// This task doesn't belong to a screen, so it continues after the caller's screen has closed.
Task<> grantAndShow(Value contents, RewardDialogOptions options, Deferred<bool> wasShown) {
  const Value reward = contents.clone();
  const bool hasMany = hasManyItems(reward);
  LevelNoticePause notices;
  const auto page = !hasVisibleItems(reward) ? nullptr
                    : hasMany                ? openPage<CongratulationsMultiPageView>(reward, options)
                                             : openPage<CongratulationsPageView>(reward, options);
  // Comes after the page, whose boxes mark what the player already owned, and in the same frame, so nothing can
  // prevent it.
  if (!options.isGranted) grant(contents);
  if (page) {
    co_await waitForAnswer(page);
    co_await seconds(closingDelay);
    sendSafely(CongratulationsPageClosed, hasMany ? Value() : reward);
  }
  // The two pages ask in a different order. This is intended.
  if (hasMany) askForRating(options);
  notices.release();
  if (!hasMany) askForRating(options);
  wasShown.give(page != nullptr);
}

// In records, only fields such as `addExp` are gains. All others are new totals.
Value sum(const Value& total, const Value& addition) {
  if (total.isAbsent()) return addition.clone();
  if (total.isList()) {
    for (const Value& entry : addition.items()) total.push(entry);
    return total;
  }
  if (!total.isRecord()) return total.num() + addition.num();
  for (const auto& [key, value] : addition.entries())
    total.set(key, key.view().starts_with("add") ? total[key].num() + value.num() : value);
  return total;
}

}  // namespace

Value merged(const Value& rewards) {
  const Value total = Value::record();
  for (const Value& reward : rewards.items())
    for (const auto& [key, held] : reward.entries()) total.set(key, sum(total[key], held));
  return total;
}

Deferred<bool> showReward(const Value& contents, const RewardDialogOptions& options) {
  const Deferred<bool> wasShown;
  if (contents.isRecord())
    launch(grantAndShow(contents, options, wasShown));
  else
    wasShown.give(false);
  return wasShown;
}

void grantAndShowEventDrops(const Value& settlement) {
  const LevelNoticePause notices;
  showReward(grantEventDrops(settlement), {.isGranted = true});
}

Value grantEventDrops(const Value& settlement) {
  const Value drops = settlement["exchangeReward"], toShow = drops.clone();
  if (drops.size() == 0) return {};
  grant(drops);
  return isGuideRunning() ? Value() : toShow;  // drops must not interrupt the tutorial
}

Task<> showEventDropsAfter(double delay, Value reward) {
  co_await seconds(delay);
  showReward(reward, {.isGranted = true});
}

LABELS({"CongratulationsMulti", "congratulations"}, {"Congratulations/mask", "continue"},
       {"CongratulationsMulti/mask", "continue"});
ICON_LABELS({"CongratulationsMulti/titleImg", ""});

ROLES({"Congratulations/mask", continueRole}, {"CongratulationsMulti/mask", continueRole});

}  // namespace club
