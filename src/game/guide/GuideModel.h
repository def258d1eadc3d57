// The player's progress in the tutorial. It has several modules, such as "main" or "court", and stores the
// last step that the player has seen in each. The steps are in the table `Guide`.
#pragma once

#include <string>

#include "libs/Value.h"

namespace club {

// Whether this module was started and isn't completed, even if another one is running
bool guideIsOnGoing(const std::string& module);
bool hasGuideOnGoing();  // whether any module is running
bool isBeginner();       // whether an arrow should point to the next match

namespace guide {

bool isOpenGuide();  // whether this edition has a tutorial
Value stepRow(int step);
std::string getCurModule();  // "" if no module is running
int getCurStep();
int getNextStep();  // 0 after the last step

// If the player goes to another screen by himself, the tutorial continues there. These return the next and
// the previous step on the given screen, or 0. Only steps with the same return point count, or for
// `nextStepOn` also a return point itself.
int nextStepOn(const std::string& screen);
int previousStepOn(const std::string& screen);

// Starts a module, unless the player has completed it.
void initCurModule(const std::string& module);
void pauseCurModule();  // stops it until the player returns to the screen where it starts
// Returns the uncompleted module that can start on this screen: with its first step, or with any step if it
// was started before.
std::string moduleStartedBy(const std::string& screen);
void cacheStep(int step);  // saves that the player sees this step; the last step completes the module

// Resumes a module that was interrupted, at the return point of its last step. Returns this step, or 0 if
// there is none.
int enterReturnPoint();
void passReturnPoint(int step);  // the player has already done this part: continues with the next one
void resumeFrom(const std::string& screen);

}  // namespace guide
}  // namespace club
