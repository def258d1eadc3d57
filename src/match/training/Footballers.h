// The footballers in a drill, and their kits
#pragma once

#include <string>

#include "game/looks/PlayerReplacer.h"
#include "host/Owner.h"

namespace club::training {

struct Footballer : PlayerModel {
  std::string clip = idle;

  void play(const std::string& name, double duration);
  void standAt(Vec3 position, Vec3 target);

  static constexpr const char* idle = "1";

 private:
  TaskHandle clipTimer_;
};

enum class Role { Trainee, Teammate };
enum class KitKind { Home, Away, Goalkeeper };

class DrillKits {
 public:
  void prepare(Owner& scene, const Value& trainee);
  void dress(Footballer& footballer, Role role, KitKind kit);

 private:
  Value squad_;  // the trainee comes last
  Deferred<PrintedKit> kits_[3];

  Task<> draw();
};

}  // namespace club::training
