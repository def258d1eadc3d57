#include "game/guide/GuideModel.h"

#include <algorithm>
#include <vector>

#include "core/Config.h"
#include "core/Edition.h"
#include "core/Tables.h"
#include "game/account/PlayerInfoModel.h"
#include "host/NativeEvents.h"
#include "tessel/StoreKeys.h"

namespace club::guide {
namespace {

constexpr const char* currentModuleKey = "curModule";

constexpr const char* mainModule = "main";
// At this player level, the main tutorial ends even if the player hasn't finished it.
constexpr int mainModuleEndLevel = 5;

Value progress() {
  if (!stored::PlayerGuide.get().isRecord()) stored::PlayerGuide.set(Value::record());
  return stored::PlayerGuide.get();
}

std::vector<int> stepsOf(const Value& module) {
  std::vector<int> steps;
  for (const auto& [step, row] : tables()["Guide"].entries())
    if (row["type"] == module) steps.push_back(step.toint());
  std::ranges::sort(steps);
  return steps;
}

bool isCompleted(const std::string& module) {
  if (module == mainModule && PlayerInfoModel().getLevel() >= mainModuleEndLevel) return true;
  const std::vector<int> steps = stepsOf(module);
  const Value seenStep = progress()[module];
  return steps.empty() || (!seenStep.isAbsent() && seenStep.toint() >= steps.back());
}

int stepBefore(int step) {
  int previous = 0;
  for (const int each : stepsOf(stepRow(step)["type"]))
    if (each < step) previous = each;
  return previous;
}

bool isInOnePart(int step, int otherStep) {
  return stepRow(step)["returnPoint"] == stepRow(otherStep)["returnPoint"];
}

}  // namespace

bool isGuideEnabled() { return hasFlag("guideOpen"); }
Value stepRow(int step) { return tables()["Guide"][std::to_string(step)]; }
std::string getCurModule() { return progress()[currentModuleKey].text(); }
int getCurStep() { return progress()[getCurModule()].toint(); }

int getNextStep() {
  const std::vector<int> steps = stepsOf(getCurModule());
  const auto next = std::ranges::upper_bound(steps, getCurStep());
  return next == steps.end() ? 0 : *next;
}

// Considers the rest of the current part, and the first steps of later parts.
int nextStepOn(const std::string& screen) {
  for (const int step : stepsOf(getCurModule()))
    if (step > getCurStep() && stepRow(step)["screen"] == screen &&
        (isInOnePart(step, getNextStep()) || stepRow(step)["returnPoint"] == step))
      return step;
  return 0;
}

int previousStepOn(const std::string& screen) {
  int previous = 0;
  for (const int step : stepsOf(getCurModule()))
    if (step < getCurStep() && stepRow(step)["screen"] == screen && isInOnePart(step, getCurStep()))
      previous = step;
  return previous;
}

void initCurModule(const std::string& module) {
  if (!progress().has(module)) progress().set(module, 0);
  progress().set(currentModuleKey, isCompleted(module) ? "" : module);
}

void pauseModule() { progress().set(currentModuleKey, ""); }

std::string unfinishedModuleOn(const std::string& screen) {
  for (const auto& [step, row] : tables()["Guide"].entries()) {
    const std::string module = row["type"].text();
    const bool canBegin = stepBefore(step.toint()) == 0 || progress().has(module);
    if (row["screen"] == screen && canBegin && !isCompleted(module)) return module;
  }
  return "";
}

void cacheStep(int step) {
  const std::string module = getCurModule();
  progress().set(module, step);
  if (!isCompleted(module)) return;
  progress().set(currentModuleKey, "");
  if (module == mainModule && Edition().reportsProgress) natevt().trig(native::Complete_Tutorial);
}

int resumeInterruptedModule() {
  for (const auto& [module, seenStep] : progress().entries()) {
    if (module == currentModuleKey || seenStep.toint() == 0 || isCompleted(module.text())) continue;
    const int returnPoint = stepRow(seenStep.toint())["returnPoint"].toint();
    const int step = stepRow(returnPoint).isAbsent() ? seenStep.toint() : returnPoint;
    progress().set(module, stepBefore(step));
    progress().set(currentModuleKey, module);
    return step;
  }
  return 0;
}

void skipPartContaining(int step) {
  const std::vector<int> steps = stepsOf(getCurModule());
  const auto next = std::ranges::find_if(std::ranges::upper_bound(steps, step), steps.end(),
                                         [&](int each) { return !isInOnePart(each, step); });
  // The module then resumes at this step's `returnPoint`.
  if (next != steps.end()) progress().set(getCurModule(), *next);
}

void skipToScreen(const std::string& screen) {
  const std::vector<int> steps = stepsOf(getCurModule());
  const auto next = std::ranges::find_if(std::ranges::upper_bound(steps, getCurStep()), steps.end(),
                                         [&](int step) { return stepRow(step)["screen"] == screen; });
  if (next != steps.end()) progress().set(getCurModule(), stepBefore(*next));
}

}  // namespace club::guide

namespace club {

using namespace guide;

bool isGuideInProgress(const std::string& module) {
  return isGuideEnabled() && progress().has(module) && !isCompleted(module);
}

bool isGuideRunning() { return isGuideEnabled() && !getCurModule().empty(); }

bool needsArrowToNextMatch() {
  constexpr int untilLevel = 10;
  return PlayerInfoModel().getLevel() < untilLevel && !isGuideInProgress(mainModule);
}

}  // namespace club
