/*
 * Compares the stored progress of the tutorial with the steps in the Guide table. Both answers are
 * no in an edition without the guide.
 */
#include "ui/playerGuide/GuideModel.h"

#include <algorithm>

#include "core/Config.h"
#include "core/Tables.h"
#include "tessel/StoreKeys.h"

namespace club {
namespace {

bool hasGuide() { return edition("guideOpen"); }

// A module without rows gives 0. With steps up to 5, a player who has seen 4 is still under way,
// and one who has seen 5 is done.
double lastStepOf(const std::string& module) {
  double last = 0;
  for (const auto& [step, row] : tables()["Guide"].entries())
    if (row["type"] == module) last = std::max(last, step.num());
  return last;
}

}  // namespace

bool guideIsOnGoing(const std::string& module) {
  const Value seen = stored::PlayerGuide.get()[module];
  return hasGuide() && !seen.absent() && seen.num() < lastStepOf(module);
}

bool hasGuideOnGoing() { return hasGuide() && !stored::PlayerGuide.get()["curModule"].text().empty(); }

}  // namespace club
