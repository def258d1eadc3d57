#include "terminal/Pitch.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <functional>
#include <ranges>
#include <utility>

#include "game/club/KitColor.h"
#include "libs/Text.h"
#include "terminal/Canvas.h"
#include "terminal/DisplayWidth.h"
#include "terminal/Labels.h"
#include "terminal/Styles.h"
#include "terminal/Touch.h"

namespace club::terminal {

using namespace playback;

namespace {

constexpr size_t border = 2, besideWidth = 28;
constexpr size_t columnsPerRow = 3;  // keeps the pitch's proportions, because characters are tall and narrow

using Paint = std::function<std::string(const std::string& text, const Color& grass)>;

constexpr Color white{1, 1, 1}, yellow{1, 1, 0};
constexpr const char* ball = "●";

std::string onGrass(const std::string& text, const Color& grass, const Color& ink) {
  return terminalFeatures.hasColors ? onBackground(grass, inColor(ink, text)) : text;
}

class Grass {
 public:
  Grass(int rows, int columns)
      : rows_(rows),
        columns_(columns),
        canvas_(rows + 2, columns + 2),
        written_(rows + 2, std::string(columns + 2, ' ')) {
    for (int row = 0; row < rows_ + 2; ++row)
      for (int column = 0; column < columns_ + 2; ++column) chalk(row, column, " ");
    box({touchlineX, goalLineZ}, {-touchlineX, -goalLineZ}, {"┌", "┐", "└", "┘"}, 1);
    for (int row = 1; row <= rows_; ++row) chalk(row, columnOf(0), "│");
    if (rows_ >= leastForLines) {
      const double behindGoal = goalLineZ * (1 + 2.0 / (columns_ - 1));
      box({areaHalfWidth, behindGoal}, {-areaHalfWidth, goalLineZ - areaDepth}, {"├", "┐", "├", "┘"});
      box({areaHalfWidth, areaDepth - goalLineZ}, {-areaHalfWidth, -behindGoal}, {"┌", "┤", "└", "┤"});
      box({circleRadius, circleRadius}, {-circleRadius, -circleRadius}, {"╭", "╮", "╰", "╯"});
    }
    for (int row = rowOf(goalHalfWidth); row <= rowOf(-goalHalfWidth); ++row)
      for (const int column : {0, columns_ + 1}) chalk(row, column, "█");
  }

  // Moves the text sideways if it would touch another text, so that two shirt numbers don't look like one.
  void write(Vec3 at, const std::string& text, const Paint& paint) {
    const int row = std::clamp(rowOf(at.x), 0, rows_ + 1), width = static_cast<int>(displayWidth(text)),
              column = std::clamp(columnOf(at.z), 0, columns_ + 2 - width), gap = text == ball ? 0 : 1;
    std::string& line = written_[row];
    for (const int aside : {0, 1, -1, 2, -2, 3, -3, 4, -4}) {
      const int from = column + aside, first = from - gap, last = from + width + gap;
      if (first < 0 || last > columns_ + 2 || line.find_first_not_of(' ', first) < static_cast<size_t>(last))
        continue;
      line.replace(from, width, width, 'x');
      return canvas_.put(row, from, paint(text, grassAt(from)));
    }
  }
  void explain(const std::string& signs) {
    if (displayWidth(signs) < static_cast<size_t>(columns_)) canvas_.put(rows_ + 1, border, signs);
  }
  Lines lines() const { return canvas_.lines(); }

 private:
  static constexpr double areaHalfWidth = 20.16, areaDepth = 16.5, circleRadius = 9.15;  // in metres
  static constexpr int leastForLines = 10, stripes = 10;
  static constexpr Color light{0, 0.4, 0}, dark{0, 0.2, 0}, chalkColor{0.6, 0.8, 0.6};

  int rows_, columns_;
  Canvas canvas_;
  Lines written_;

  int columnOf(double z) const {
    return 1 + static_cast<int>(std::lround((1 - z / goalLineZ) / 2 * (columns_ - 1)));
  }
  int rowOf(double x) const {
    return 1 + static_cast<int>(std::lround((1 - x / touchlineX) / 2 * (rows_ - 1)));
  }

  const Color& grassAt(int column) const {
    return (column * stripes / (columns_ + 2)) % 2 == 0 ? light : dark;
  }
  void chalk(int row, int column, const std::string& text) {
    canvas_.put(row, column, onGrass(text, grassAt(column), chalkColor));
  }

  void box(Vec2 upperLeft, Vec2 lowerRight, const std::array<const char*, 4>& corners, int outside = 0) {
    const int top = rowOf(upperLeft.x) - outside, left = columnOf(upperLeft.y) - outside,
              bottom = rowOf(lowerRight.x) + outside, right = columnOf(lowerRight.y) + outside;
    for (int column = left; column <= right; ++column)
      for (const int row : {top, bottom}) chalk(row, column, "─");
    for (int row = top + 1; row < bottom; ++row)
      for (const int column : {left, right}) chalk(row, column, "│");
    chalk(top, left, corners[0]), chalk(top, right, corners[1]);
    chalk(bottom, left, corners[2]), chalk(bottom, right, corners[3]);
  }
};

bool isOnPitch(const match::MatchScene& match, Slot slot) {
  return length(match.playback.characters[slot].pose.position) > 0;
}
Color shirtOf(const Value& team, const char* kit = "currentUseShirt") {
  return parseColorString(team[kit]["maskRedChannel"]);
}

std::string inShirtColors(const match::MatchScene& match, std::string score) {
  for (const Value& team : {match.info->getPlayerTeamData(), match.info->getOpponentTeamData()}) {
    const std::string name = plain(sanitizedUserText(team["teamName"].text()));
    if (const size_t at = score.find(name); at != score.npos)
      score.replace(at, name.size(), onBackground(shirtOf(team), ' ' + name + ' '));
  }
  return score;
}

}  // namespace

Lines pitchFromAbove(const match::MatchScene& match, int rows, int columns,
                     const std::vector<Choice>& choices) {
  const playback::Playback& shown = match.playback;
  const Value own = match.info->getPlayerTeamData(), other = match.info->getOpponentTeamData();
  const auto optionOf = [](const Choice& choice) {
    return dynamic_cast<const match::OptionButton*>(&*choice.view);
  };
  Grass grass(rows, columns);

  const auto passTo = [&](Slot slot) {
    const std::string number = match.info->athlete(shown.athleteIdAt(slot))["number"].text();
    const auto pass = std::ranges::find_if(choices, [&](const Choice& choice) {
      const auto* option = slot.isInPlayerTeam() ? optionOf(choice) : nullptr;
      return option && !option->receiver.isAbsent() && option->receiver["number"].text() == number;
    });
    return pass == choices.end() ? nullptr : &*pass;
  };
  const auto writeNumber = [&](Slot slot) {
    const Value athlete = match.info->athlete(shown.athleteIdAt(slot));
    if (athlete.isAbsent() || !isOnPitch(match, slot)) return;
    const bool isKeeper = slot == playerGoalkeeper || slot == opponentGoalkeeper;
    const Color shirt =
        shirtOf(slot.isInPlayerTeam() ? own : other, isKeeper ? "currentUseGKShirt" : "currentUseShirt");
    const std::string number =
        athlete["number"].text() + (slot.isInPlayerTeam() || terminalFeatures.hasColors ? "" : ".");
    const Choice* const pass = passTo(slot);
    grass.write(shown.characters[slot].pose.position, pass ? '(' + number + ')' : number,
                [&](const std::string&, const Color& under) {
                  const std::string onShirt = onBackground(shirt, number);
                  return pass ? clickableDrawing(pass->place, onGrass("(", under, yellow) + onShirt +
                                                                  onGrass(")", under, yellow))
                              : onShirt;
                });
  };

  // There may not be room for all shirt numbers, so the most important footballers come first.
  std::vector<Slot> slots(allSlots.begin(), allSlots.end());
  std::ranges::stable_sort(slots, {}, [&](Slot slot) {
    return slot == shown.live.ballHandler ? 0 : passTo(slot) ? 1 : 2;
  });
  writeNumber(slots.front());
  if (length(shown.ball.position) > 0)
    grass.write(shown.ball.position, ball,
                [](const std::string& text, const Color& under) { return onGrass(text, under, white); });

  constexpr double dribbleLength = 10;  // in metres; dribbling choices are drawn this far from the ball
  const auto writeChoice = [&](Vec3 place, const Choice& choice) {
    grass.write(place, choice.number, [&](const std::string& text, const Color& under) {
      return clickableDrawing(choice.place, onGrass(text, under, yellow));
    });
  };
  for (const Choice& choice : choices) {
    if (const auto swipe = swipeOf(choice)) writeChoice(swipe->target, choice);
    const auto* option = optionOf(choice);
    if (!option || !option->receiver.isAbsent() || !option->targetPoint) continue;
    writeChoice(length(option->direction) > 0 ? shown.ball.position + option->direction * dribbleLength
                                              : option->targetPoint(),
                choice);
  }
  for (const Slot slot : slots | std::views::drop(1)) writeNumber(slot);
  grass.explain(' ' + onBackground(shirtOf(own), "7") + " yours  " +
                onBackground(shirtOf(other), terminalFeatures.hasColors ? "7" : "7.") + " theirs ");
  return grass.lines();
}

Sheet layOutMatch(const match::MatchScene& match, const Page& page, Window window) {
  constexpr size_t menuRows = 2, roomyWindow = 20;
  const size_t commentaryRows = window.rows < roomyWindow ? 1 : 2;
  Page told = page, menu;
  menu.bars = std::exchange(told.bars, {}), menu.exits = std::exchange(told.exits, {});
  const std::string score = std::exchange(told.score, "");
  const size_t room = window.rows - std::min(window.rows - 1, 1 + commentaryRows + menuRows);
  Sheet sheet = layOut(std::move(menu), window);
  sheet.lines = {styled(Style::Bar, padded(inShirtColors(match, ' ' + score), window.columns))};
  const size_t grass = room - std::min(room, border),
               widest = window.columns - std::min(window.columns, besideWidth + border + 1);
  Lines pitch(room);
  if (grass > 1)
    pitch = pitchFromAbove(match, static_cast<int>(grass),
                           static_cast<int>(std::min(grass * columnsPerRow, widest)), choicesOf(page));
  const size_t from = pitch.front().empty() ? 0 : displayWidth(pitch.front()) + 1;
  Lines words = layOut(std::move(told), {room, window.columns - from}).lines;
  words.resize(room);
  for (size_t row = 0; row < room; ++row) sheet.lines.push_back(padded(pitch[row], from) + words[row]);
  Lines commentary = wrapped(page.commentary, window.columns);
  commentary.resize(commentaryRows);
  append(sheet.lines, std::move(commentary));
  return sheet;
}

std::string directionOf(const match::OptionButton& option) {
  if (const Value& receiver = option.receiver; !receiver.isAbsent()) return plain(receiver["name"].text());
  const auto named = [](double part, const char* one, const char* other) {
    constexpr double straight = 0.38;  // sine of 22.5 degrees; smaller deviations count as straight
    return std::string(std::abs(part) < straight ? "" : part > 0 ? one : other);
  };
  return trim(named(option.direction.x, "up", "down") + ' ' + named(option.direction.z, "left", "right"));
}

}  // namespace club::terminal
