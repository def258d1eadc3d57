#include "terminal/Drawings.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <span>
#include <utility>

#include "features/grounds/BuildingButton.h"
#include "game/club/CrestView.h"
#include "game/team/PitchToken.h"
#include "libs/Text.h"
#include "terminal/Canvas.h"
#include "terminal/Labels.h"
#include "terminal/Pictures.h"
#include "terminal/PlainText.h"
#include "terminal/Styles.h"
#include "tessel/control/RadarChart.h"

namespace club::terminal {
namespace {

// ---- Polygons ----

constexpr size_t cornerCount = 5, polygonRows = 10, polygonColumns = 26;
constexpr int dotsDown = 4, dotsAcross = 2;  // a Braille character has 4 x 2 dots, used as pixels

struct Shape {
  // Distance of each corner from the middle, 0 to 1, clockwise from the top
  std::vector<double> corners;
  Color color;
  bool isOutline = false;

  bool contains(Vec2 point) const {
    constexpr double outlineScale = 1.08;
    return isWithinEdge(point) &&
           !(isOutline && isWithinEdge({point.x * outlineScale, point.y * outlineScale}));
  }

 private:
  bool isWithinEdge(Vec2 point) const {
    const double cornerAngle = 2 * std::numbers::pi / static_cast<double>(corners.size());
    double angle = std::atan2(point.x, -point.y);
    if (angle < 0) angle += 2 * std::numbers::pi;
    const size_t from = static_cast<size_t>(angle / cornerAngle) % corners.size(),
                 to = (from + 1) % corners.size();
    const double angleFromCorner = angle - static_cast<double>(from) * cornerAngle, a = corners[from],
                 b = corners[to];
    const double edge = a * std::sin(angleFromCorner) + b * std::sin(cornerAngle - angleFromCorner);
    return edge > 0 && std::hypot(point.x, point.y) <= a * b * std::sin(cornerAngle) / edge;
  }
};

Lines drawPolygon(const std::vector<Shape>& shapes, const Lines& names) {
  constexpr double radius = 17, middleX = polygonColumns * dotsAcross / 2.0, middleY = 21;
  constexpr int bits[dotsDown][dotsAcross] = {{0, 3}, {1, 4}, {2, 5}, {6, 7}};
  constexpr uint32_t braille = 0x2800;
  Canvas canvas(polygonRows, polygonColumns);
  for (size_t row = 0; row < polygonRows; ++row)
    for (size_t column = 0; column < polygonColumns; ++column)
      for (const Shape& shape : shapes) {
        uint32_t dots = 0;
        for (int down = 0; down < dotsDown; ++down)
          for (int across = 0; across < dotsAcross; ++across) {
            const Vec2 point{(static_cast<double>(column * dotsAcross + across) + 0.5 - middleX) / radius,
                             (static_cast<double>(row * dotsDown + down) + 0.5 - middleY) / radius};
            if (shape.contains(point)) dots |= 1U << bits[down][across];
          }
        if (dots == 0) continue;
        canvas.put(row, column, inColor(shape.color, toUtf8(braille + dots)));
        break;
      }
  const auto writeName = [&](size_t corner, size_t row, bool isRight) {
    const size_t width = displayWidth(names[corner]), room = polygonColumns - std::min(polygonColumns, width);
    canvas.put(row, corner == 0 ? room / 2 : isRight ? room : 0, styled(Style::Caption, names[corner]));
  };
  writeName(0, 0, false), writeName(1, 1, true), writeName(2, 9, true), writeName(3, 9, false),
      writeName(4, 1, false);
  Lines lines = canvas.lines();
  for (std::string& line : lines) line = styled(Style::Chart, line);
  return lines;
}

// ---- Formations ----

Lines drawFormation(const std::vector<Choice>& choices) {
  constexpr size_t gridSize = 5, rowHeight = 2, columnWidth = 4, rows = (gridSize + 1) * rowHeight + 1,
                   columns = gridSize * columnWidth - 1;
  Canvas canvas(rows, columns, styled(Style::Grass, " "));
  std::string halfWay;
  while (displayWidth(halfWay) < columns) halfWay += "─";
  canvas.put(rows / 2, 0, styled(Style::Grass, halfWay));
  size_t starterCount = 0;
  for (const Choice& choice : choices) {
    const auto* token = dynamic_cast<const team::PitchToken*>(&*choice.view);
    if (!token || token->content().place.group != team::Group::Starter) continue;
    const auto gridIndex = static_cast<size_t>(token->content().place.number - 1);
    const size_t row = std::min(gridIndex / gridSize, gridSize),
                 column = row == gridSize ? gridSize / 2 : gridIndex % gridSize;
    canvas.put(row * rowHeight + 1, column * columnWidth + 1,
               clickableDrawing(choice.index, styled(Style::Key, padded(choice.number, 2))));
    ++starterCount;
  }
  return starterCount > 1 ? canvas.lines() : Lines();
}

// ---- Buildings ----

Lines drawGrounds(const std::vector<Choice>& choices) {
  constexpr size_t maxFloors = 8, groundRow = maxFloors + 1, siteWidth = 19, buildingLeft = 4;
  constexpr int floorsWithoutLevel = 2;
  constexpr Color wallColor{0.6, 0.6, 0.6}, windowColor{1, 1, 0.6};
  std::vector<std::pair<const Choice*, const grounds::BuildingButton*>> sites;
  for (const Choice& choice : choices)
    if (const auto* button = dynamic_cast<const grounds::BuildingButton*>(&*choice.view))
      sites.emplace_back(&choice, button);
  if (sites.empty()) return {};
  Canvas canvas(groundRow + 2, sites.size() * siteWidth);
  for (size_t i = 0; i < sites.size(); ++i) {
    const auto& [site, button] = sites[i];
    const int floorCount = button->shownLevel.value_or(floorsWithoutLevel);
    const auto draw = [&](size_t row, size_t left, const std::string& text) {
      canvas.put(row, i * siteWidth + left, clickableDrawing(site->index, text));
    };
    const size_t height = std::min(static_cast<size_t>(std::max(floorCount, 0)), maxFloors);
    for (size_t floor = 1; floor <= height; ++floor)
      draw(groundRow - floor, buildingLeft, onBackground(windowColor, inColor(wallColor, "█▄█▄█▄█▄█")));
    if (height > 0) draw(groundRow - height - 1, buildingLeft, inColor(wallColor, "▄▄▄▄▄▄▄▄▄"));
    for (size_t column = 0; column < siteWidth; ++column) draw(groundRow, column, styled(Style::Grass, " "));
    draw(groundRow, buildingLeft + 4, styled(Style::Title, site->number));
    draw(groundRow + 1, 0, std::string(truncateToWidth(labelOf(*button), siteWidth - 1)));
  }
  return canvas.lines();
}

// ---- Cups ----

struct Club {
  std::string name;
  bool hasAdvanced;
};
using Round = std::vector<Club>;

void addClubs(const Node& node, Round& round) {
  if (const auto* text = dynamic_cast<const Text*>(&node); text && node.objectName == "name") {
    const auto advancedMark = node.parent()->find("through");
    round.push_back(
        {crestColorSampleBeside(node) + plainText(text->text()), advancedMark && advancedMark->isShown()});
  }
  for (const auto& child : node.children()) addClubs(*child, round);
}

// Each round is a column.
Lines drawRounds(std::span<const Round> rounds) {
  constexpr size_t nameWidth = 16, columnWidth = nameWidth + 2;
  Canvas canvas(rounds.front().size(), columnWidth * (rounds.size() + 1));
  const auto writeClub = [&](size_t row, size_t column, const Club& club) {
    const std::string name(truncateToWidth(club.name, nameWidth));
    canvas.put(row, column, styled(club.hasAdvanced ? Style::Bold : Style::Caption, padded(name, nameWidth)));
  };
  for (size_t roundIndex = 0; roundIndex < rounds.size(); ++roundIndex) {
    const size_t height = size_t{1} << roundIndex, column = roundIndex * columnWidth;
    for (size_t i = 0; i < rounds[roundIndex].size(); ++i) {
      const size_t row = (i + 1) * height - 1;
      writeClub(row, column, rounds[roundIndex][i]);
      canvas.put(row, column + nameWidth, styled(Style::Caption, i % 2 == 0 ? "┐" : "┴"));
      for (size_t line = row + 1; i % 2 == 0 && line < row + height; ++line)
        canvas.put(line, column + nameWidth, styled(Style::Caption, "│"));
    }
  }
  for (const Club& finalist : rounds.back())
    if (finalist.hasAdvanced) writeClub(rounds.front().size() - 1, rounds.size() * columnWidth, finalist);
  return canvas.lines();
}

Drawing drawCup(const Node& tree) {
  std::vector<Round> rounds;
  for (const auto& column : tree.children()) {
    Round round;
    addClubs(*column, round);
    if (!round.empty()) rounds.push_back(std::move(round));
  }
  Drawing sizes;
  for (size_t firstRound = 0; firstRound + 1 < rounds.size() && !rounds[firstRound].front().name.empty();
       ++firstRound)
    sizes.push_back(drawRounds(std::span(rounds).subspan(firstRound)));
  return sizes;
}

// ---- The drawings of a page ----

std::vector<Drawing> drawingsOf(const Page& page) {
  if (!terminalFeatures.canMoveCursor) return {};
  std::vector<Drawing> drawings = page.drawings;
  const std::vector<Choice> choices = choicesOf(page);
  for (const Lines& drawing : {drawFormation(choices), drawGrounds(choices)})
    if (!drawing.empty()) drawings.push_back({drawing});
  return drawings;
}

constexpr size_t margin = 2;

bool placeIfFits(const Lines& drawing, Window window, Lines& lines) {
  const size_t width = displayWidth(drawing.front()) + margin;
  size_t shortLines = 0, end = 0;
  for (; end < window.rows && shortLines < drawing.size(); ++end) {
    const bool isShort = (end < lines.size() ? displayWidth(lines[end]) : 0) + width <= window.columns;
    shortLines = isShort ? shortLines + 1 : 0;
  }
  if (shortLines < drawing.size()) return false;
  lines.resize(std::max(lines.size(), end));
  for (size_t i = 0; i < drawing.size(); ++i) {
    std::string& line = lines[end - drawing.size() + i];
    line = padded(line, window.columns - width + margin) + drawing[i];
  }
  return true;
}

}  // namespace

void collectDrawings(const Node& node, std::vector<Drawing>& drawings) {
  if (!node.isVisible()) return;
  const auto isFirstRound = [](const auto& child) { return child->objectName == "round1"; };
  if (std::ranges::any_of(node.children(), isFirstRound)) drawings.push_back(drawCup(node));
  std::vector<Shape> shapes;
  for (const auto& child : node.children()) {
    if (const auto* polygon = dynamic_cast<const RadarChart*>(&*child);
        polygon && !polygon->normalizedRadii().empty())
      shapes.insert(shapes.begin(), {polygon->normalizedRadii(), polygon->color});
    collectDrawings(*child, drawings);
  }
  if (shapes.empty() || shapes.front().corners.size() != cornerCount) return;
  Lines names;
  for (size_t corner = 1; corner <= cornerCount; ++corner) {
    const auto name = std::dynamic_pointer_cast<Text>(node.find("name" + std::to_string(corner)));
    names.push_back(name ? plainText(name->text()) : "");
  }
  constexpr Color faint{0.5, 0.5, 0.5};
  shapes.push_back({std::vector<double>(cornerCount, 1), faint, true});
  drawings.push_back({drawPolygon(shapes, names)});
}

size_t widthBesideDrawings(const Page& page, size_t width) {
  constexpr size_t minTextWidth = 50;
  size_t widestDrawing = 0;
  for (const Drawing& sizes : drawingsOf(page))
    if (!sizes.empty()) widestDrawing = std::max(widestDrawing, displayWidth(sizes.front().front()) + margin);
  return widestDrawing + minTextWidth < width ? width - widestDrawing : width;
}

bool placeDrawings(const Page& page, Window window, Lines& lines) {
  const auto place = [&](const Lines& drawing) { return placeIfFits(drawing, window, lines); };
  bool hasPlaced = false;
  for (const Drawing& sizes : drawingsOf(page)) hasPlaced |= std::ranges::any_of(sizes, place);
  return hasPlaced;
}

}  // namespace club::terminal
