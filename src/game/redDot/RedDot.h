// A red dot on a button that appears when something is waiting for the player:
//
//   Ui<RedDot> more{btnMore, "moreRedPoint", AnyWaiting{"honor", "item", "medal"}};  // if any number is above 0
//   Ui<RedDot> train{btnTrain, "trainRedPoint", IsNewFeature{"littleGame"}};  // unlocked, but never opened
//   Ui<RedDot> store{btnStore, "storeRedPoint", [] { return aDrawIsFree(); }};
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/Scope.h"
#include "game/redDot/ReqEventModel.h"
#include "host/Node.h"

namespace club {

class AnyWaiting {
 public:
  AnyWaiting(std::initializer_list<ReqEventModel::Key> keys) : keys_(keys) {}
  bool operator()() const;

 private:
  std::vector<ReqEventModel::Key> keys_;
};

struct IsNewFeature {
  std::string feature;
  bool operator()() const;
};

class RedDot : public Node {
 public:
  explicit RedDot(std::function<bool()> isWaiting, const IsNewFeature& newFeature = {});
  explicit RedDot(const IsNewFeature& isNew) : RedDot(isNew, isNew) {}

  void hideDuring(const char* tutorial);

  void update();

 private:
  std::function<bool()> isWaiting_;
  const char* suppressingTutorial_ = nullptr;
  Scope listeners_{this};
};

}  // namespace club
