#include "features/story/DropSource.h"

#include "features/story/Story.h"
#include "game/Screens.h"
#include "host/Labels.h"

namespace club::story {

void DropSource::initView(const std::string& id, const Options& options) {
  const Stage stage{id};
  desc->set(stage.row()["questNumber"].text() + "  " + stage.club()["teamName"].text());
  jumpEnableButton->show(options.opensStage && stage.isOpen());
  jumpDisableButton->show(options.opensStage && !stage.isOpen());
  btnJump->onClick([id, equipment = options.equipment] { go(StoryMap, id, false, equipment); });
  btnJumpCurrentQuest->onClick([] { go(StoryMap); });
}

REGISTER_VIEW(DropSource, "", "Assets/MorvaneRes/Game/UI/Scene/ItemDetail/QuestJumpNode.prefab");
REGISTER_VIEW(SmallDropSource, "", "Assets/MorvaneRes/Game/UI/Scene/ItemDetail/QuestJumpNodeSmall.prefab");

LABELS({"btnJumpCurrentQuest", "open the story"}, {"jumpEnableButton/btnJump", "go to this stage"});

}  // namespace club::story
