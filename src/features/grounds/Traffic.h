// Cars that come from the dead ends of the roads, drive around and leave again. Nothing depends on them.
#pragma once

#include <functional>
#include <vector>

#include "features/grounds/Roads.h"
#include "host/Prop.h"
#include "host/Ui.h"

namespace club::grounds {

class Car : public View {
 public:
  void update() override;

 private:
  // A wait, a straight way or a turn
  struct Leg {
    double seconds;
    std::function<void(double share)> move;
  };

  Ui<Prop> camera{this, "camera"};  // its picture of a model in 3D shows the car; it stands around that
  std::vector<Leg> legs_;           // the next one last
  double distance_ = 0;             // seconds of it
  const Crossing* destination_ = nullptr;
  Heading heading_ = UpLeft;

  void plan();
  void wait();
  void chooseNextRoad();
  Leg straight(Vec2 from, Vec2 to);
  Leg turn(Vec2 crossing, Heading from, Heading to);
  void look(Heading from, Heading to, double share);
};

class Traffic : public View {
  Ui<Car> cars[6]{{this, "car1"}, {this, "car2"}, {this, "car3"},
                  {this, "car4"}, {this, "car5"}, {this, "car6"}};
};

}  // namespace club::grounds
