// The left page of the story map: a chapter's stages, in groups of eight
#pragma once

#include <functional>

#include "features/story/Story.h"
#include "tessel/View.h"
#include "tessel/control/ListView.h"

namespace club::story {

inline constexpr Dialog<void()> ChapterChoice{"ui/controllers/quest/SelectChapterCtrl"};

inline constexpr size_t stagesPerGroup = 8;
using StageGroupData = std::vector<Stage>;

struct StageBox : View {
  Ui<Text> stageNum{this, "stageNum"};
  Ui<Node> starGroup{this, "starGroup"};
  Ui<Node> stars[3]{{starGroup, "Star1"}, {starGroup, "Star2"}, {starGroup, "Star3"}};
  Ui<Image> bg{this, "bg"}, bgSelected{this, "bgSelected"}, bgNotCleared{this, "bgNotCleared"};
  Ui<Image> teamLogoGray{this, "teamLogoGray"}, teamLogo{this, "teamLogo"};
  Ui<Node> cupBox{this, "cupBox"};
  Ui<Image> cupGray{cupBox, "cupGray"}, cupImg{cupBox, "cupImg"};
  Ui<Animator> animator{this, "animator",
                        Clips{{"Select", 0.3}, {"Unselect", 0.3}, {"Lock", 0.1}, {"Unlock", 1.2}}};
  Ui<VmButton> touchMask{this, "touchMask"};

  void initView(const Stage& stage);

 private:
  Stage stageInUnlockAnimation_;  // already set while the animation waits and the stage still looks locked
  Task<> playUnlockAnimation();
  void showPictures(const Stage& stage, bool isOpen, bool isGreyedOut);
};

struct StageGroup : View {
  StageGroup();
  void initView(const StageGroupData& stages, const std::function<void(Stage)>& select);

 private:
  std::vector<std::shared_ptr<StageBox>> stageBoxes_;
  std::vector<std::shared_ptr<Image>> arrows_;
};

struct PageDot : View {
  Ui<Node> mark{this, "mark"};
};

class ChapterPage : public View {
 public:
  ChapterPage();
  std::function<void(Stage)> onSelect;
  void initView(const Chapter& chapter);

 private:
  Ui<Text> chapterTitle{this, "chapterTitle"}, chapterIndex{this, "chapterIndex"};
  Ui<Image> mapImg{this, "mapImg"}, chapterBanner{this, "chapterBanner"};
  Ui<ListView<StageGroup, StageGroupData>> groups{
      this, "chapterScrollerView",
      ListLayout{.view = {1140, 560}, .cell = {1140, 560}, .isHorizontal = true, .snapsToCells = true}};
  Ui<Node> scrollerPointGroup{this, "scrollerPointGroup"};
  Ui<VmButton> selectChapterBtn{this, "selectChapterBtn"};

  Chapter chapter_{0};
  Stage selectedStage_;

  void showGroups(const Chapter& chapter);
  void highlightDot(size_t group);
};

}  // namespace club::story
