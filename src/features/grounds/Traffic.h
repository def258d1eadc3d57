// Cars that drive around the club's grounds
#pragma once

#include <functional>
#include <vector>

#include "features/grounds/Roads.h"
#include "host/Prop.h"
#include "host/Ui.h"
#include "tessel/control/addPart.h"

namespace club::grounds {

class Car : public View {
 public:
  void update() override;

 private:
  struct Leg {
    double seconds;
    std::function<void(double progress)> move;
  };

  Ui<Prop> camera{this, "camera"};  // the engine draws a 3D car as seen from here
  std::vector<Leg> legs_;           // in reverse order
  double elapsed_ = 0;
  const Junction* nextJunction_ = nullptr;
  Heading heading_ = UpLeft;

  void plan();
  void wait();
  void chooseNextRoad();
  Leg straightLeg(Vec2 from, Vec2 to);
  Leg turningLeg(Vec2 junction, Heading from, Heading to);
  void turnCamera(Heading from, Heading to, double progress);
};

class Traffic : public View {
  Parts<Car> cars = addParts<Car>(*this, "car", 6);
};

}  // namespace club::grounds
