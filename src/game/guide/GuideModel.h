// Remembers how far the player has got in each module of the tutorial, such as "main" or "court".
#pragma once

#include <string>

#include "libs/Value.h"

namespace club {

bool isGuideInProgress(const std::string& module);
bool isGuideRunning();
bool needsArrowToNextMatch();

namespace guide {

bool isGuideEnabled();  // true if this edition has a tutorial
Value stepRow(int step);
std::string getCurModule();
int getCurStep();
int getNextStep();  // 0 after the last step

int nextStepOn(const std::string& screen);      // 0 if there is none
int previousStepOn(const std::string& screen);  // 0 if there is none

void initCurModule(const std::string& module);
void pauseModule();
std::string unfinishedModuleOn(const std::string& screen);  // "" if there is none
void cacheStep(int step);                                   // saves the current module's progress

// Returns the step to show, or 0 if no module was interrupted.
int resumeInterruptedModule();
// Call `resumeInterruptedModule` afterwards. A part is a group of steps with the same `returnPoint`.
void skipPartContaining(int step);

// Continues the module at its next step on `screen`, if there is one.
void skipToScreen(const std::string& screen);

}  // namespace guide
}  // namespace club
