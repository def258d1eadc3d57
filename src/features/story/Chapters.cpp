// Lets the player select a chapter of the story, and shows the stars earned in each.
#include <algorithm>

#include "core/Edition.h"
#include "core/Lang.h"
#include "features/story/ChapterPage.h"
#include "features/story/Story.h"
#include "game/Dimmed.h"
#include "host/Labels.h"
#include "rules/GameRules.h"
#include "rules/TableConstants.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/ListView.h"
#include "tessel/dialog/DialogView.h"

namespace club::story {
namespace {

constexpr ListLayout boxCells{
    .view = {1000, 420}, .cell = {240, 420}, .space = {10, 0}, .isHorizontal = true};
constexpr int chaptersBeforeSelected = 2;
const std::string icons = "Assets/MorvaneRes/Game/UI/Scene/Quest/Images/ChapterIcon/ChapterIcon";

struct ChapterItemBox : View {
  Ui<Image> icon{this, "icon"}, starImg{this, "starImg"}, progressBar{this, "progressBar"};
  Ui<Text> chapterIndexText{this, "chapterIndexText"}, chapterTitle{this, "chapterTitle"},
      starNum{this, "starNum"};
  Ui<Node> bgGlow{this, "bgGlow"};
  Ui<VmButton> selectBtn{this, "selectBtn"}, enterBtn{this, "enterBtn"};
  Ui<Node> enterBtnNormalText{enterBtn, "enterBtnNormalText"},
      enterBtnDisabledText{enterBtn, "enterBtnDisabledText"};
  Ui<Animator> animator{this, "animator", Clips{{"Select", 0.3}, {"Default", 0.3}}};

  void initView(const Chapter& chapter, bool isSelected);

 private:
  void showStars(const Chapter& chapter);
};

std::string titleOf(const Chapter& chapter) {
  std::string title = chapter.row()["title"].text();
  if (Edition().breaksChapterTitles) std::ranges::replace(title, ' ', '\n');
  return title;
}

void ChapterItemBox::initView(const Chapter& chapter, bool isSelected) {
  chapterIndexText->set(trans("quest_chapterIndex", chapter.number));
  chapterTitle->set(titleOf(chapter));
  showStars(chapter);
  icon->sprite = icons + chapter.id() + ".png";

  const bool isOpen = chapter.isOpen();
  icon->color = starImg->color = isOpen ? Color{} : dimmed;
  enterBtnNormalText->show(isOpen);
  enterBtnDisabledText->show(!isOpen);
  selectBtn->acceptTouches(isOpen);
  enterBtn->acceptTouches(isOpen);
  bgGlow->show(isSelected);
  animator->play(isSelected ? "Select" : "Default");
}

void ChapterItemBox::showStars(const Chapter& chapter) {
  const std::vector<Stage> stages = chapter.stages();
  const int maxStars = maxStarsPerStage * static_cast<int>(stages.size());
  int stars = 0;
  for (const Stage& stage : stages) stars += stage.stars();
  starNum->set(std::to_string(stars) + "/" + std::to_string(maxStars));
  progressBar->fill = maxStars == 0 ? 0 : static_cast<double>(stars) / maxStars;
}

struct ChapterChoiceView : DialogView {
  Ui<ListView<ChapterItemBox, Chapter>> chapters{this, "scrollView", boxCells};
  Ui<VmButton> leftSwitchBtn{this, "leftSwitchBtn"}, rightSwitchBtn{this, "rightSwitchBtn"};
};

struct ChapterChoiceCtrl : CtrlOf<ChapterChoiceView> {
  Chapter selectedChapter;

  void init() override {
    view->leftSwitchBtn->onClick([this] { view->chapters->scrollToPreviousGroup(); });
    view->rightSwitchBtn->onClick([this] { view->chapters->scrollToNextGroup(); });
    view->chapters->fill = [this](ChapterItemBox& box, const Chapter& chapter) {
      box.initView(chapter, chapter == selectedChapter);
      box.selectBtn->onClick([this, chapter] {
        selectedChapter = chapter;
        view->chapters->refillAll();
      });
      box.enterBtn->onClick([this, chapter] {
        view->close();
        selectIfOpen(chapter);
      });
    };
  }

  void refresh() override {
    selectedChapter = lastUnlockedChapter();
    std::vector<Chapter> all;
    for (int i = 1; i <= chapterCount; ++i) all.push_back({i});
    view->chapters->refresh(all);
    view->chapters->scrollToCellImmediate(
        static_cast<size_t>(std::max(0, selectedChapter.number - 1 - chaptersBeforeSelected)));
  }
};

SCREEN(ChapterChoice, ChapterChoiceCtrl, "Assets/MorvaneRes/Game/UI/Scene/Quest/SelectChapterPage.prefab");

LABELS({"SelectChapterCtrl", "chapters"}, {"starNum", "stars"}, {"SelectChapterPage/selectBtn", hiddenLabel},
       {"SelectChapterPage/leftSwitchBtn", hiddenLabel}, {"SelectChapterPage/rightSwitchBtn", hiddenLabel});

ICON_LABELS({"bgGlow", "(chosen)"}, {"enterBtnNormalText", ""}, {"enterBtnDisabledText", "(locked)"});

}  // namespace
}  // namespace club::story
