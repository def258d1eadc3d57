// The player's progress in the tutorial: the last step seen in each module, such as "main" or "court". The
// steps are in the table `Guide`. They form parts, and an interrupted part starts again from its first step.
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

// Return the next or previous step for `screen` in the current part of the module, or 0 if there is none.
// `nextStepOn` also finds the first step of a later part.
int nextStepOn(const std::string& screen);
int previousStepOn(const std::string& screen);

void initCurModule(const std::string& module);
void pauseModule();
// Returns an unfinished module that has a step for `screen`, or "" if there is none. A module can only start
// on the screen of its first step.
std::string unfinishedModuleOn(const std::string& screen);
void cacheStep(int step);

// Resumes an interrupted module at the first step of the interrupted part. Returns this step, or 0 if no
// module was interrupted.
int resumeInterruptedModule();
// Skips the part that contains `step`. Afterwards, `resumeInterruptedModule` continues with the next part.
void skipPartContaining(int step);
void skipToScreen(const std::string& screen);

}  // namespace guide
}  // namespace club
