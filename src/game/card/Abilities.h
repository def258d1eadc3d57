// A card's five attributes as a pentagon, with names and values:
//
//   Ui<Abilities> abilities{this, "abilities"};
//   view->abilities->initView(pentagonCorners(card));
#pragma once

#include <span>
#include <string_view>
#include <vector>

#include "game/card/CardModel.h"
#include "host/Ui.h"
#include "tessel/control/RadarChart.h"

namespace club {

inline constexpr int attributeCount = 5;
using Attributes = std::span<const std::string_view>;
Attributes attributesInPentagonOrder(const CardModel& card);
Attributes attributesInListOrder(const CardModel& card);

struct Corner {
  std::string_view attribute;
  Value figure;                 // the value beside the name
  double inner = 0, outer = 0;  // the corner's positions in the two pentagons
  std::string plus = {};        // a gain, such as "+12"
};
std::vector<Corner> pentagonCorners(const CardModel& card);

class Abilities : public View {
 public:
  Abilities();
  bool isColoredByHighestValue = false;
  void initView(const std::vector<Corner>& corners);
  void moveTo(const std::vector<Corner>& corners);

 private:
  Ui<RadarChart> outer{this, "outer"}, inner{this, "inner"};
  struct Row {
    std::shared_ptr<Text> name, figure, plus;
  };
  std::vector<Row> rows_;
  TaskHandle animation_;

  void paint(double maxValue);
  void fillRows(const std::vector<Corner>& corners);
};

}  // namespace club
