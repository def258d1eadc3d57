// The player's progress in the tutorial: the last step seen in each module, such as "main" or "court". The
// steps are in the table `Guide`.
#pragma once

#include <string>

#include "libs/Value.h"

namespace club {

// True if this module was started but isn't completed, even while another one is running
bool guideIsOnGoing(const std::string& module);
bool hasGuideOnGoing();
bool needsNextMatchHint();  // true if an arrow should point to the next match

namespace guide {

bool isOpenGuide();  // true if this edition has a tutorial
Value stepRow(int step);
std::string getCurModule();  // "" if no module is running
int getCurStep();
int getNextStep();  // 0 after the last step

// Both return the step at which the tutorial continues on this screen, or 0. They search the module's current
// part; `nextStepOn` also considers the first step of each later part.
int nextStepOn(const std::string& screen);
int previousStepOn(const std::string& screen);

void initCurModule(const std::string& module);
void pauseModule();  // stops the module until the player returns to one of its screens
// Returns an unfinished module with a step on this screen, or "". Modules that haven't started must begin
// here.
std::string unfinishedModuleOn(const std::string& screen);
void cacheStep(int step);  // marks the step as seen; the last one completes the module

// Resumes an interrupted module at the return point of the last step that the player has seen. Returns the
// step, or 0 if no module was interrupted.
int resumeInterruptedModule();
// Skips the part that contains `step`. Call `resumeInterruptedModule` afterwards.
void skipPartContaining(int step);
void skipToScreen(const std::string& screen);

}  // namespace guide
}  // namespace club
