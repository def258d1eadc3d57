// Playing a stage, from the server's leave to the next stage's first words.
#pragma once

#include "features/story/Story.h"
#include "game/account/LevelNotices.h"
#include "host/Task.h"

namespace club::story {

// Belongs to no screen, as the map goes and comes back on the way: `launch(play(stage))`.
Task<> play(Stage stage);

// What is said of a stage before its match is heard when the player first comes to it.
Task<> introduce(Stage stage);

// After a win or a rush: the new level tells of itself; then the stage that has opened plays its clip, and
// its words come.
Task<> announceUnlocks(LevelNoticePause& notices);

Task<> showNewLetter();  // flies to the map's button, if the map is on show

// ---- Its dialogs ----

inline constexpr Dialog<void(int chapter)> ChapterCleared{"ui/controllers/quest/ChapterClearedCtrl"};

// ---- Dialogue, around a stage's match (`QuestPlotShowPos`) ----

bool hasDialogue(const Stage& stage, int position);
Task<> tell(Stage stage, int position);
Task<> showDialogueOnce(Stage stage, int position);  // unless the player has heard it

}  // namespace club::story
