// Who takes part in a drill: the trainee and some of his teammates, in the kits of their club.
#pragma once

#include <string>

#include "game/looks/PlayerReplacer.h"
#include "host/Owner.h"

namespace club::training {

struct Footballer : PlayerModel {
  std::string clip = idle;

  void play(const std::string& name, double seconds);  // and stands again
  void standAt(Vec3 at, Vec3 facing);                  // whatever he has been doing

  static constexpr const char* idle = "1";

 private:
  TaskHandle playing_;
};

enum class Who { Trainee, Teammate };  // any of them
enum class Worn { Home, Away, Goalkeeper };

class ChangingRoom {
 public:
  void open(Owner& scene, const Value& trainee);  // from now on the kits are drawn
  void dress(Footballer& footballer, Who who, Worn kit);

 private:
  Value squad_;  // the trainee comes last
  Deferred<KitParts> kits_[3];

  Task<> draw();
};

}  // namespace club::training
