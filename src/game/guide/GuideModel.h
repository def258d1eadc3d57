// How far the player has come in the tutorial: in each of its modules, such as "main" or "court", the last
// step that he has seen. The steps are the rows of `Guide`.
#pragma once

#include <string>

#include "libs/Value.h"

namespace club {

bool guideIsOnGoing(const std::string& module);  // begun and not yet finished, whichever runs now
bool hasGuideOnGoing();                          // any runs now
bool isBeginner();                               // an arrow points him to his next match

namespace guide {

bool isOpenGuide();  // this client has a tutorial
Value stepRow(int step);
std::string getCurModule();  // "" when none runs
int getCurStep();
int getNextStep();  // 0 after the last

// Where the player has gone on by himself, or back: the next and the last step on this screen, as long as the
// tutorial would return to the same point; else 0. Where it would return to, it can go on from anywhere.
int nextStepOn(const std::string& screen);
int previousStepOn(const std::string& screen);

// It runs from now on, unless the player has finished it.
void initCurModule(const std::string& module);
void pauseCurModule();  // until the player comes back to where it begins
// The unfinished module whose first step stands there, or any step if it has begun
std::string moduleStartedBy(const std::string& screen);
void cacheStep(int step);  // the player sees it; the last one ends the module

// Takes up a module that the player broke off, at the step that his last one names: tells which, or 0. The
// next step is that one, or the first after it that stands on the given screen.
int enterReturnPoint();
void passReturnPoint(int step);  // what it leads to from there is done: the next one takes its place
void resumeFrom(const std::string& screen);

}  // namespace guide
}  // namespace club
