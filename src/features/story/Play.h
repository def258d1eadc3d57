// Plays a story match, with its dialogue, introduction and news
#pragma once

#include "features/story/Story.h"
#include "game/account/LevelNotices.h"
#include "host/Task.h"

namespace club::story {

// Start this task with `launch`, because the map closes during the match.
Task<> play(Stage stage);

Task<> showStageIntro(Stage stage);

// Shows the news after a match or a sweep: a new level, an unlocked stage, and new letters.
Task<> announceProgress(LevelNoticePause& notices);

Task<> showNewLetter();

inline constexpr Dialog<void(int chapter)> ChapterCleared{"ui/controllers/quest/ChapterClearedCtrl"};

// ---- Dialogue before and after a stage's match (`QuestPlotShowPos`) ----

bool hasDialogue(const Stage& stage, int position);
Task<> showDialogue(Stage stage, int position);
Task<> showDialogueOnce(Stage stage, int position);

}  // namespace club::story
