// What a tour pays, or what a raid took of it: boxes, and how much beside them. Most places show two, the
// usual reward and a special one.
#pragma once

#include "game/items/RewardRow.h"

namespace club::escorts {

// Of `{contents}`: the amount, or how many of the first thing; 0 for nothing
double countOf(const Value& reward);

struct TourReward : View {
  Ui<Node> boxes{this, "boxes"};
  Ui<Text> count{this, "count"};

  void initView(const Value& reward, const std::string& figure);
  void initView(const Value& reward) { initView(reward, "x" + Value(countOf(reward)).text()); }
  void showNone(const std::string& text = "");
};

// "x10K", and with what raiders have taken "10K (lost 1K)"
std::string shortFigure(const Value& reward, const Value& lost = {});
std::string plainFigure(const Value& reward, const Value& lost);

}  // namespace club::escorts
