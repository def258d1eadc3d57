// A mark that something waits for the player. A view declares it with what it tells of, and no code follows
// it: it is right after every reply, for as long as the view lives.
//
//   Ui<RedDot> more{this, "moreRedPoint", Counters{"honor", "item", "medal"}};  // any of them above 0
//   Ui<RedDot> train{this, "trainRedPoint", NewFunction{"littleGame"}};         // opened, and never entered
//   Ui<RedDot> store{this, "storeRedPoint", [] { return aDrawIsFree(); }};
//
//   // What came last decides.
//   Ui<RedDot> league{this, "leagueRedPoint", Counters{"leagueLimit"}, NewFunction{"league"}};
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/Scope.h"
#include "game/redDot/ReqEventModel.h"
#include "host/Node.h"

namespace club {

class Counters {
 public:
  Counters(std::initializer_list<ReqEventModel::Key> keys) : keys_(keys) {}
  bool operator()() const;

 private:
  std::vector<ReqEventModel::Key> keys_;
};

struct NewFunction {
  std::string feature;
  bool operator()() const;
};

class RedDot : public Node {
 public:
  explicit RedDot(std::function<bool()> isWaiting, const NewFunction& newFunction = {});
  explicit RedDot(const NewFunction& isNew) : RedDot(isNew, isNew) {}

  // While this tutorial runs the mark changes no more; a new one stays hidden.
  void hideDuring(const char* tutorial);

  void update();  // by itself with every reply; what a screen changes later it shows with this

 private:
  std::function<bool()> waits_;
  const char* tutorial_ = nullptr;
  Scope scope_{this};
};

}  // namespace club
