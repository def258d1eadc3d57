// Stars and rewards after a story match, and a message when a chapter is complete
#include "core/Lang.h"
#include "features/story/Play.h"
#include "features/story/WantedItemPanel.h"
#include "game/Dimmed.h"
#include "game/Screens.h"
#include "game/items/RewardRow.h"
#include "host/Labels.h"
#include "tessel/Audio.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Sounds.h"
#include "tessel/control/MusicManager.h"
#include "tessel/dialog/AnimatedDialog.h"

namespace club::story {
namespace {

constexpr double delayBeforeStars = 1, starInterval = 0.1;
constexpr double volumeAfterwards = 0.4;
constexpr const char* starPlayerName = "starSound";
constexpr const char* starSound = "Assets/MorvaneRes/Game/Audio/UI/starSound.wav";

// ---- A stage ----

struct StageRewardView : AnimatedDialog {
  Ui<Image> stars[3]{{this, "Star1"}, {this, "Star2"}, {this, "Star3"}};
  Ui<Text> expNum{this, "expNum"};
  Ui<Node> rewards{this, "rewardScrollerContent"};
  Ui<WantedItemPanel> wantedItem{this, "debrisObj"};
  Ui<BackButton> confirmBtn{this, "confirmBtn"};

  StageRewardView() : AnimatedDialog("QuestRewardsOpen", "QuestRewardsClose") {}

  void close(NextStep then) override {
    MusicManager::fadeVolume(volumeAfterwards);
    AnimatedDialog::close(then);
  }
  void onDestroy() override { audio().getPlayer(starPlayerName)->destroy(); }

  Task<> ringStars(int count) {
    UISoundManager::play(count == 3 ? "getThreeStars" : "notGetThreeStars", 1);
    co_await seconds(delayBeforeStars);
    while (count-- > 0) {
      audio().getPlayer(starPlayerName)->playAudio(starSound);
      co_await seconds(starInterval);
    }
  }
};

struct StageRewardCtrl : CtrlOf<StageRewardView> {
  void refresh() override {
    const auto [stars, reward] = StarsWon.read(args);
    for (int i = 0; i < 3; ++i) view->stars[i]->color = i < stars ? Color{} : dimmed;
    view->expNum->show(reward.has("exp"));
    view->expNum->set(reward["exp"]["addExp"].num());
    const Value rewardWithoutExp = Value::record();
    for (const auto& [kind, gain] : reward.entries())
      if (kind != "exp") rewardWithoutExp.set(kind, gain);
    showRewards(*view->rewards, rewardWithoutExp,
                {.isReceived = true, .showsCards = false, .box = {.showsName = true, .opensDetails = false}});
    view->wantedItem->initView(reward);
  }
  void onEnterScene() override {
    const auto [stars, reward] = StarsWon.read(args);
    whileShown.run(view->ringStars(stars));
  }
};
SCREEN(StarsWon, StageRewardCtrl, "Assets/MorvaneRes/Game/UI/Scene/Quest/QuestRewards.prefab");

// ---- A chapter ----

struct ChapterClearedView : AnimatedDialog {
  Ui<Text> nowChapterTitle{this, "nowChapterTitle"};
  Ui<TerminalLabel> nowOpen{this, "Now open:"};
  Ui<Text> nextChapterTitle{this, "nextChapterTitle"};
  Ui<Node> nowChapterBox{this, "nowChapterBox"};

  ChapterClearedView() : AnimatedDialog("MoveIn", "MoveOut") {}
};

std::string titleOf(const Chapter& chapter) {
  return trans("quest_chapterIndex", chapter.number) + ' ' + chapter.row()["title"].text();
}

struct ChapterClearedCtrl : CtrlOf<ChapterClearedView> {
  void refresh() override {
    const Chapter cleared{ChapterCleared.read(args)}, next = lastUnlockedChapter();
    view->nowChapterTitle->set(titleOf(cleared));
    view->nextChapterTitle->set(titleOf(next));
    // Without a new chapter, `next` is the cleared one, and the dialog names only this chapter.
    const bool isNextOpen = next != cleared;
    view->nowChapterBox->show(isNextOpen);
    view->nowChapterTitle->show(isNextOpen);
    view->nowOpen->show(isNextOpen);
  }
};
SCREEN(ChapterCleared, ChapterClearedCtrl, "Assets/MorvaneRes/Game/UI/Scene/Quest/ChapterCleared.prefab");

LABELS({"QuestRewards", "reward"});

}  // namespace
}  // namespace club::story
