// Plays a story match, with its dialogue and the news after it
#pragma once

#include <memory>

#include "features/story/Story.h"
#include "game/account/LevelNotices.h"
#include "host/Task.h"

namespace club::story {

Task<> play(Stage stage);

Task<> showStageIntroOnce(Stage stage);

// Shows the news after a match or a sweep: a new level, an unlocked stage, and new letters. Shares the pause with its
// caller, because a task may not refer to the caller's variables.
Task<> announceProgress(std::shared_ptr<LevelNoticePause> notices);

Task<> showLetterArrival();

inline constexpr Dialog<void(int chapter)> ChapterCleared{"ui/controllers/quest/ChapterClearedCtrl"};

// ---- Dialogue before and after a stage's match (`QuestPlotShowPos`) ----

bool hasDialogue(const Stage& stage, int moment);
Task<> showDialogue(Stage stage, int moment);
Task<> showDialogueOnce(Stage stage, int moment);

}  // namespace club::story
