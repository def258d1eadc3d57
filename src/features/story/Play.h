// Plays a stage: requests the match, shows the result, and introduces the next stage.
#pragma once

#include "features/story/Story.h"
#include "game/account/LevelNotices.h"
#include "host/Task.h"

namespace club::story {

// Run this task without an owner, as in `launch(play(stage))`, because the map closes during the match.
Task<> play(Stage stage);

// Plays the dialogue before a stage's match when the player first reaches the stage.
Task<> introduce(Stage stage);

// After a win or a sweep, shows the new manager level, then the animation and dialogue of the unlocked stage.
Task<> announceUnlocks(LevelNoticePause& notices);

Task<> showNewLetter();  // the letter flies to its button if the map is open

inline constexpr Dialog<void(int chapter)> ChapterCleared{"ui/controllers/quest/ChapterClearedCtrl"};

// ---- Dialogue before and after a stage's match (`QuestPlotShowPos`) ----

bool hasDialogue(const Stage& stage, int position);
Task<> showDialogue(Stage stage, int position);
Task<> showDialogueOnce(Stage stage, int position);  // does nothing if the player has heard the dialogue

}  // namespace club::story
