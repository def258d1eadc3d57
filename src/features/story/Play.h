// Plays a stage: requests the match, shows the result, and introduces the next stage.
#pragma once

#include "features/story/Story.h"
#include "game/account/LevelNotices.h"
#include "host/Task.h"

namespace club::story {

// Run this task without an owner, as in `launch(play(stage))`, because the map closes during the match.
Task<> play(Stage stage);

// Shows the dialogue that precedes a stage's match, unless the stage is locked or the player has already
// heard it.
Task<> introduce(Stage stage);

// Shows the news after a match or a sweep: a new manager level, then the animation and dialogue of a stage
// that has been unlocked, then new letters.
Task<> announceUnlocks(LevelNoticePause& notices);

Task<> showNewLetter();  // if the map is open, the letter flies to its button

inline constexpr Dialog<void(int chapter)> ChapterCleared{"ui/controllers/quest/ChapterClearedCtrl"};

// ---- Dialogue before and after a stage's match (`QuestPlotShowPos`) ----

bool hasDialogue(const Stage& stage, int position);
Task<> showDialogue(Stage stage, int position);
Task<> showDialogueOnce(Stage stage, int position);  // does nothing if the player has heard the dialogue

}  // namespace club::story
