#include "features/story/ChapterPage.h"

#include <algorithm>

#include "core/Lang.h"
#include "core/Tables.h"
#include "game/AssetFinder.h"
#include "game/Dimmed.h"
#include "game/guide/GuideModel.h"
#include "host/Labels.h"
#include "tessel/control/addPart.h"
#include "tessel/control/refill.h"

namespace club::story {
namespace {

constexpr const char* unlockAnimation = "Unlock";
const std::string images = "Assets/MorvaneRes/Game/UI/Scene/Quest/Images/";

// In every group, the stages have the positions of `Q101` to `Q108`.
Value slotRow(size_t slot) { return tables()["QuestMap"]["Q10" + std::to_string(slot + 1)]; }

}  // namespace

// ---- A stage ----

void StageBox::initView(const Stage& stage) {
  const bool isOpen = stage.isOpen(), isBeingUnlocked = stage == stageBeingUnlocked(),
             isSelected = stage == selected();
  if (isBeingUnlocked)
    stageInUnlockAnimation_ = stage;
  else if (stageInUnlockAnimation_ != stage)
    stageInUnlockAnimation_ = {};
  // The animation starts when the map stops showing the stage as locked.
  const bool isOpening = stageInUnlockAnimation_ == stage && isOpen && !isBeingUnlocked;

  stageNum->set(stage.row()["questNumber"]);
  starGroup->show(isOpen);
  for (int i = 0; i < 3; ++i) stars[i]->show(i < stage.stars());
  showPictures(stage, isOpen, isBeingUnlocked || isOpening);

  bgSelected->show(isSelected && !isBeingUnlocked);
  const bool isKnown = isOpen || stage.isCleared();
  bg->show(isKnown && !bgSelected->isShown());
  bgNotCleared->show(!isKnown && !bgSelected->isShown());
  const char* animation = isOpening ? unlockAnimation : isSelected ? "Select" : isKnown ? "Unselect" : "Lock";
  if (animator->currentClipName() == animation) return;
  if (isOpening)
    run(playUnlockAnimation());
  else
    animator->play(animation);
}

Task<> StageBox::playUnlockAnimation() {
  if (!co_await animator->play(unlockAnimation)) co_return;
  stageInUnlockAnimation_ = {};
  teamLogoGray->hide();
  cupGray->hide();
}

void StageBox::showPictures(const Stage& stage, bool isOpen, bool isGreyedOut) {
  cupBox->show(isOpen);
  teamLogo->sprite = teamLogoGray->sprite = isOpen ? getTeamIcon(stage.club()["teamLogo"]) : "";
  cupImg->sprite = cupGray->sprite = getQuestCupCircleIcon(stage.row()["questNature"]);
  teamLogoGray->show(isGreyedOut);
  cupGray->show(isGreyedOut);
  const bool isBeingUnlocked = stage == stageBeingUnlocked();
  teamLogo->show(!isBeingUnlocked);
  cupImg->show(!isBeingUnlocked);
}

// ---- A group of eight stages ----

StageGroup::StageGroup() {
  for (size_t slot = 0; slot < stagesPerGroup; ++slot) {
    const Value row = slotRow(slot), position = row["stageCoor"], arrow = row["arrow"];
    stageBoxes_.push_back(addPart<StageBox>(*this, std::to_string(slot)));
    stageBoxes_.back()->position = {position[0].num(), position[1].num()};
    arrows_.push_back(arrow.isList() ? addPart<Image>(*this, "arrow" + std::to_string(slot)) : nullptr);
    if (!arrows_.back()) continue;
    arrows_.back()->position = {arrow[0].num(), arrow[1].num()};
    arrows_.back()->rotation = arrow[2].num();
    arrows_.back()->scale.x = arrow[3].num();
  }
}

void StageGroup::initView(const StageGroupData& stages, const std::function<void(Stage)>& select) {
  for (size_t slot = 0; slot < stagesPerGroup; ++slot) {
    const bool hasStage = slot < stages.size();
    stageBoxes_[slot]->show(hasStage);
    if (arrows_[slot]) arrows_[slot]->show(hasStage);
    if (!hasStage) continue;
    const Stage stage = stages[slot];
    stageBoxes_[slot]->initView(stage);
    stageBoxes_[slot]->touchMask->onClickIf([stage] { return stage.isOpen(); },
                                            [stage, select] { select(stage); });
    if (arrows_[slot]) arrows_[slot]->color = stage.isOpen() ? Color{} : dimmed;
  }
}

// ---- The chapter ----

ChapterPage::ChapterPage() {
  groups->fill = [this](StageGroup& group, const StageGroupData& stages) {
    group.initView(stages, onSelect);
  };
  groups->onItemIndexChanged = [this](size_t group) { highlightDot(group); };
  selectChapterBtn->onClick([] { go(ChapterChoice); });
}

void ChapterPage::initView(const Chapter& chapter) {
  const Value row = chapter.row();
  chapterTitle->set(row["title"]);
  chapterIndex->set(trans("quest_chapterIndex", chapter.number));
  chapterBanner->sprite = images + "ChapterBanner/ChapterBanner" + chapter.id() + ".png";
  mapImg->spriteOverride = images + "ChapterMap/Chapter" + row["nation"].text() + ".png";
  groups->canScroll = !isGuideInProgress("main");
  if (chapter == chapter_ && selected() == selectedStage_) return groups->refillAll();
  chapter_ = chapter;
  selectedStage_ = selected();
  showGroups(chapter);
}

void ChapterPage::showGroups(const Chapter& chapter) {
  const std::vector<Stage> stages = chapter.stages();
  std::vector<StageGroupData> all;
  for (size_t i = 0; i < stages.size(); ++i) {
    if (i % stagesPerGroup == 0) all.emplace_back();
    all.back().push_back(stages[i]);
  }
  groups->refresh(all);
  scrollerPointGroup->show(all.size() > 1);
  refill<PageDot>(*scrollerPointGroup, all, [](PageDot&, const StageGroupData&) {});
  const bool hasSelection = selectedStage_.chapter() == chapter;
  const size_t group =
      hasSelection ? static_cast<size_t>(std::max(0, selectedStage_.index())) / stagesPerGroup : 0;
  groups->scrollToCellImmediate(group);
  highlightDot(group);
}

void ChapterPage::highlightDot(size_t group) {
  size_t index = 0;
  for (const auto& dot : scrollerPointGroup->children()) {
    if (dot->isBeingDestroyed()) continue;
    static_cast<PageDot&>(*dot).mark->show(index == group);
    ++index;
  }
}

LABELS({"chapterScrollerView/touchMask", ""}, {"chapterScrollerView", "stages"}, {"stageNum", ""},
       {"chapterPage/scrollerPointGroup", hiddenLabel});

ICON_LABELS({"bgSelected", "(chosen)"}, {"bgNotCleared", "(locked)"}, {"Star1", "*"}, {"Star2", "*"},
            {"Star3", "*"}, {"scrollerPointGroup/mark", ""});

ROLES({"Star2", suffixRole}, {"Star3", suffixRole});

}  // namespace club::story
