// A card's five attributes around a pentagon, with their names and figures:
//
//   Ui<Abilities> abilities{this, "abilities"};
//   view->abilities->initView(abilitiesOf(card));
#pragma once

#include <span>
#include <string_view>
#include <vector>

#include "game/card/CardModel.h"
#include "host/Ui.h"
#include "tessel/control/Polygon.h"

namespace club {

// Screens show them in one of two orders.
using Attributes = std::span<const std::string_view>;
Attributes cornersOf(const CardModel& card);      // of the pages about a card
Attributes attributeRows(const CardModel& card);  // of panels and lists beside them

struct Corner {
  std::string_view attribute;
  Value figure;                 // as text
  double inner = 0, outer = 0;  // how far the pentagons reach: what it is, and what it may become
  std::string plus = {};
};
std::vector<Corner> abilitiesOf(const CardModel& card);

class Abilities : public View {
 public:
  Abilities();
  bool showsChangesByColor = false;  // how far the card has come; else it is green
  void initView(const std::vector<Corner>& corners);
  void moveTo(const std::vector<Corner>& corners);  // from what it shows, as the same card has changed

 private:
  Ui<Polygon> outer{this, "outer"}, inner{this, "inner"};
  struct Line {
    std::shared_ptr<Text> name, figure, plus;
  };
  std::vector<Line> lines_;
  TaskHandle animation_;

  void paint(double greatest);
  void showLines(const std::vector<Corner>& corners);
};

}  // namespace club
