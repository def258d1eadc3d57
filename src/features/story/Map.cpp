// The story's map, a book with a chapter's stages on the left and the selected stage on the right
#include "features/story/ChapterPage.h"
#include "features/story/LetterArrival.h"
#include "features/story/Play.h"
#include "features/story/StagePage.h"
#include "game/Screens.h"
#include "game/account/Stock.h"
#include "game/bars/InfoBar.h"
#include "game/bars/MenuBar.h"
#include "game/bars/MenuMusic.h"
#include "game/requests/Shared.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/StoreKeys.h"

namespace club::story {
namespace {

constexpr double turnDuration = 0.6;
constexpr double flashDuration = 3.0;  // seconds

// Letters open after the first of these stages. A tip points at them until the second is cleared.
constexpr const char *letterStage = "Q103", *lastLetterTipStage = "Q105";

struct MapView : View {
  Ui<Animator> book{this, "book", Clips{{"FlipLeftPage", turnDuration}, {"FlipRightPage", turnDuration}}};
  Ui<ChapterPage> chapterPage{book, "chapterPage"};
  Ui<StagePage> stagePage{book, "stagePage"};
  Ui<MenuMusic> music{this, "music"};
  Ui<InfoBar> infoBar{this, "infoBarBox"};
  Ui<VmButton> leftSwitchBtn{this, "leftSwitchBtn"}, rightSwitchBtn{this, "rightSwitchBtn"};
  Ui<TerminalLabel> nextIsLocked{rightSwitchBtn, "(locked)"};
  Ui<Node> playerLetterBtnBox{this, "playerLetterBtnBox"};
  Ui<VmButton> playerLetterBtn{playerLetterBtnBox, "playerLetterBtn"};
  Ui<RedDot> playerLetterRedPoint{playerLetterBtnBox, "playerLetterRedPoint", AnyWaiting{"letter"}},
      playerLetterEffect{playerLetterBtnBox, "playerLetterEffect", AnyWaiting{"letterUnReceive"}},
      commonTip{playerLetterBtnBox, "commonTip", AnyWaiting{"letterFinish"}};
  Ui<Node> playerLetterFlash{playerLetterBtnBox, "effectPlayerLetterFlash"};
  Ui<Node> letterTip{this, "letterTip"};
  Ui<MenuBar> menuBar{this, "menuBarDynParent", MenuBar::State::Open};
  Ui<VmButton> homeBtn{this, "homeBtn"};

  MapView() { playerLetterFlash->hide(); }
};

struct MapCtrl : CtrlOf<MapView> {
  Task<> requestData() override {
    if (stored::StoryProgress.get()["list"].size() == 0) co_await req::questInfo();
  }

  void init() override {
    view->homeBtn->onClick([] {
      onMapLeftForHome();
      change(Home);
      scenes().clearCtrlStack();
    });
    view->playerLetterBtn->onClick([] { go(Letters); });
    view->leftSwitchBtn->onClick([this] { run(turnTo({selectedChapter().number - 1}, "FlipLeftPage")); });
    view->rightSwitchBtn->onClick([this] { run(turnTo({selectedChapter().number + 1}, "FlipRightPage")); });
    view->chapterPage->onSelect = [this](const Stage& stage) {
      select(stage);
      view->chapterPage->initView(selectedChapter());
      view->stagePage->turnToStage(stage);
      send(Chosen);
      whileShown.run(showStageIntroOnce(stage));
    };
  }

  void refresh() override {
    const auto [stage, startsAtFrontier, equipment] = StoryMap.read(args);
    if (getLoadType() != LoadType::Pop || visit().stage.id != stage)
      onMapOpened(stage, startsAtFrontier, equipment);
    view->menuBar->enter(getLoadType());
    show();
  }
  void onEnterScene() override {
    whileShown.on(Changed, [this] { show(); });
    whileShown.on(ItemsMapModel.changed, [this] { view->stagePage->updateSweepButtons(); });
    if (getLoadType() != LoadType::Pop) whileShown.run(showStageIntroOnce(selected()));
  }

  void onExitScene() override { finishUnlock(); }
  void onNewDay() override {}  // game/requests/DayChange.cpp reloads the stages

  void show() {
    const Chapter chapter = selectedChapter();
    view->chapterPage->initView(chapter);
    view->stagePage->initView(selected());
    view->leftSwitchBtn->show(chapter.number > 1);
    view->rightSwitchBtn->show(chapter.number < finalChapter().number);
    view->nextIsLocked->show(!Chapter{chapter.number + 1}.isOpen());
    view->menuBar->show(!isMapOpenForStage());
    view->homeBtn->show(isMapOpenForStage());
    const bool hasLetters = Stage{letterStage}.isCleared();
    view->playerLetterBtnBox->show(hasLetters);
    view->letterTip->show(hasLetters && !Stage{lastLetterTipStage}.isCleared());
  }

  Task<> turnTo(Chapter chapter, const char* animation) {
    if (!selectIfOpen(chapter)) co_return;
    const ClickLock lock{this};
    co_await view->book->play(animation);
    whileShown.run(showStageIntroOnce(selected()));
  }

  Task<> flashLetters() {
    view->playerLetterFlash->show();
    co_await seconds(flashDuration);
    view->playerLetterFlash->hide();
  }

  bool onBack() override {
    onMapClosed();
    back();
    return true;
  }
};

SCREEN(StoryMap, MapCtrl, "Assets/MorvaneRes/Game/UI/Scene/Quest/QuestPage.prefab");

}  // namespace

Task<> showLetterArrival() {
  const SceneInfo* scene = scenes().curSceneInfo();
  const auto map = scene ? std::dynamic_pointer_cast<MapCtrl>(scene->ctrl) : nullptr;
  if (!map) co_return;
  co_await flyLetterTo(map->view->playerLetterBtn->toScreen());
  map->run(map->flashLetters());
}

LABELS({"QuestPage/leftSwitchBtn", "previous chapter"}, {"QuestPage/rightSwitchBtn", "next chapter"},
       {"QuestPageCtrl", "story"});

}  // namespace club::story
