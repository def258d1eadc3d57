#pragma once

#include "features/story/Story.h"
#include "game/account/LevelNotices.h"
#include "host/Task.h"

namespace club::story {

// Call it as `launch(play(stage))`, because the map closes during the match.
Task<> play(Stage stage);

// Shows the dialogue before a stage's match, unless the stage is locked or the player has heard it.
Task<> showStageIntro(Stage stage);

// Shows the news after a match or a sweep: a new level, an unlocked stage, and new letters.
Task<> announceProgress(LevelNoticePause& notices);

Task<> showNewLetter();  // if the map is open, the letter flies to its button

inline constexpr Dialog<void(int chapter)> ChapterCleared{"ui/controllers/quest/ChapterClearedCtrl"};

// ---- Dialogue before and after a stage's match (`QuestPlotShowPos`) ----

bool hasDialogue(const Stage& stage, int position);
Task<> showDialogue(Stage stage, int position);
Task<> showDialogueOnce(Stage stage, int position);  // does nothing if the player has heard the dialogue

}  // namespace club::story
