// The player's progress in the tutorial: the last step seen in each module, such as "main" or "court". The
// steps are in the table `Guide`.
#pragma once

#include <string>

#include "libs/Value.h"

namespace club {

bool guideIsOnGoing(const std::string& module);
bool hasGuideOnGoing();
bool needsNextMatchHint();

namespace guide {

bool isOpenGuide();  // true if this edition has a tutorial
Value stepRow(int step);
std::string getCurModule();
int getCurStep();
int getNextStep();  // 0 after the last step

// Return the next or previous step on this screen in the module's current part, or 0 if there is none.
// `nextStepOn` also considers the first step of each later part.
int nextStepOn(const std::string& screen);
int previousStepOn(const std::string& screen);

void initCurModule(const std::string& module);
void pauseModule();
// Returns an unfinished module with a step on this screen, or "". A module that hasn't started counts only if
// its first step is on this screen.
std::string unfinishedModuleOn(const std::string& screen);
void cacheStep(int step);

// Resumes an interrupted module at the beginning of the part that the player was in. Returns the step, or 0
// if no module was interrupted.
int resumeInterruptedModule();
// Skips the part that contains `step`. Call `resumeInterruptedModule` afterwards.
void skipPartContaining(int step);
void skipToScreen(const std::string& screen);

}  // namespace guide
}  // namespace club
