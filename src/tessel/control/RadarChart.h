// A radar chart: a filled polygon with one corner for each value. To compare two charts, pass the same
// highest value to both:
//
//   Ui<RadarChart> before{this, "before"}, after{this, "after"};
//   const double highest = std::ranges::max(later);
//   before->initView(now, highest);
//   after->initView(later, highest);
#pragma once

#include <vector>

#include "host/Graphics.h"
#include "host/Tween.h"

namespace club {

class RadarChart : public Graphic {
 public:
  void initView(const std::vector<double>& values, double highestValue = 0);
  Tween moveTo(const std::vector<double>& values, double highestValue = 0);

  const std::vector<double>& normalizedRadii() const { return normalizedRadii_; }

  struct Scale {
    double maxValue;
    Color color;
  };
  static Scale scaleFor(double highestValue);

 private:
  std::vector<double> normalizedRadii_;
};

}  // namespace club
