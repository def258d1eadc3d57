#include "game/redDot/RedDot.h"

#include <algorithm>

#include "game/guide/GuideModel.h"
#include "game/redDot/PlayerNewFunctionModel.h"

namespace club {

bool AnyWaiting::operator()() const {
  return std::ranges::any_of(keys_, [](auto key) { return ReqEventModel::getInfo(key).num() > 0; });
}

bool IsNewFeature::operator()() const { return PlayerNewFunctionModel().isNew(feature); }

RedDot::RedDot(std::function<bool()> isWaiting, const IsNewFeature& newFeature)
    : isWaiting_(std::move(isWaiting)) {
  update();
  listeners_.on(ReqEventModel::allUpdated, [this] { update(); });
  if (newFeature.feature.empty()) return;
  // Overrules the other reasons until the server's next reply.
  listeners_.on(UpdateNewFunctionState,
                [this, feature = newFeature.feature](const std::string& featureName, bool isNew) {
                  if (featureName == feature) show(isNew);
                });
}

void RedDot::hideDuring(const char* tutorial) {
  suppressingTutorial_ = tutorial;
  if (isGuideInProgress(tutorial)) hide();
}

void RedDot::update() {
  if (!suppressingTutorial_ || !isGuideInProgress(suppressingTutorial_)) show(isWaiting_());
}

}  // namespace club
