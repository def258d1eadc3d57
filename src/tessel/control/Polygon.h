// How much there is of several things, as a filled polygon with a corner for each. Polygons that lie over
// each other, such as before and after, share the greatest value:
//
//   Ui<Polygon> before{this, "before"}, after{this, "after"};
//   const double greatest = std::ranges::max(later);
//   before->initView(now, greatest);
//   after->initView(later, greatest);
#pragma once

#include <algorithm>
#include <vector>

#include "host/Graphics.h"
#include "host/Tween.h"

namespace club {

class Polygon : public Graphic {
 public:
  void initView(const std::vector<double>& values, double greatest = 0);  // 0: the greatest of its own
  Tween moveTo(const std::vector<double>& values, double greatest = 0);   // from what it shows

  const std::vector<double>& corners() const { return corners_; }  // from the middle, 0 to 1

  struct Scale {
    double most;
    Color color;  // for those who tell by it how far it has come
  };
  static Scale scaleFor(double greatest);

 private:
  std::vector<double> corners_;
};

}  // namespace club
