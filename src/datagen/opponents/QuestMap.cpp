// Places the stages of each chapter on the story's map, along a winding path.
#include <cmath>
#include <cstdio>
#include <numbers>

#include "datagen/opponents/Tables.h"
#include "rules/TableConstants.h"

namespace club::datagen {
namespace {

constexpr double left = 130, right = 1010, middle = 290, swing = 110;
constexpr double stagesPerBend = 5;
constexpr int footprintsBetweenStages = 3;

struct Point {
  double x, y;
};

Point positionOf(int index, int stageCount) {
  const double bend = 2 * std::numbers::pi * (index - 1) / stagesPerBend;
  return {left + (right - left) * (index - 1) / (stageCount - 1), middle + swing * std::sin(bend)};
}

Point between(const Point& a, const Point& b, double fraction) {
  return {a.x + (b.x - a.x) * fraction, a.y + (b.y - a.y) * fraction};
}

std::string decimal(double number) {
  char text[32];
  std::snprintf(text, sizeof text, "%g", std::round(2 * number) / 2);
  return text;
}

// {x, y, rotation, horizontal scale}
Value arrowTo(const Point& from, const Point& to) {
  const Point head = between(from, to, 0.5);
  const double degrees = std::atan2(to.y - from.y, to.x - from.x) * 180 / std::numbers::pi;
  return Value::list({decimal(head.x), decimal(head.y), decimal(degrees), "1"});
}

}  // namespace

Value makeStageMapTable(World& world, Rng&) {
  const Value stages = world.table("QuestTeam");
  Value table = Value::record();
  for (const auto& [chapter, row] : world.table("QuestBase").entries()) {
    const Value list = row["questList"];
    const int count = static_cast<int>(list.size());
    int footprintCount = 0;
    for (int index = 1; index <= count; ++index) {
      const Point here = positionOf(index, count);
      const std::string id = list[static_cast<size_t>(index) - 1].text();
      const bool isCup = stages[id]["questNature"].num() != QuestNatureType::LEAGUE;
      const Value path = Value::list();  // of {x, y, kind, number in the chapter}
      for (int step = 1; isCup && index > 1 && step <= footprintsBetweenStages; ++step) {
        const Point footprint =
            between(positionOf(index - 1, count), here, step / (footprintsBetweenStages + 1.0));
        ++footprintCount;
        path.push(
            Value::list({decimal(footprint.x), decimal(footprint.y), "1", std::to_string(footprintCount)}));
      }
      table.set(id, {{"stageCoor", Value::list({decimal(here.x), decimal(here.y)})},
                     {"arrow", index < count ? arrowTo(here, positionOf(index + 1, count)) : Value("")},
                     {"cupGroup", path}});
    }
  }
  return table;
}

}  // namespace club::datagen
