#include "terminal/Pitch.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <ranges>
#include <utility>

#include "game/club/KitColor.h"
#include "match/overlay/TeamsView.h"
#include "terminal/Canvas.h"
#include "terminal/Sheets.h"
#include "terminal/Styles.h"
#include "terminal/Touch.h"

namespace club::terminal {

using namespace playback;

namespace {

constexpr size_t border = 2, minTextWidth = 30;  // fits the statistics after a match
constexpr size_t columnsPerRow = 3;  // keeps the pitch's proportions, because characters are tall and narrow

constexpr Color white{1, 1, 1}, yellow{1, 1, 0};
constexpr const char* ball = "●";

std::string onGrass(const std::string& text, const Color& grassColor, const Color& textColor) {
  return terminalFeatures.hasColors ? onBackground(grassColor, inColor(textColor, text)) : text;
}

class PitchDrawing {
 public:
  PitchDrawing(int rows, int columns)
      : rows_(rows),
        columns_(columns),
        canvas_(rows + 2, columns + 2),
        occupiedCells_(rows + 2, std::string(columns + 2, ' ')) {
    for (int row = 0; row < rows_ + 2; ++row)
      for (int column = 0; column < columns_ + 2; ++column) drawMarking(row, column, " ");
    drawBox({touchlineX, goalLineZ}, {-touchlineX, -goalLineZ}, {"┌", "┐", "└", "┘"}, 1);
    for (int row = 1; row <= rows_; ++row) drawMarking(row, columnOf(0), "│");
    if (rows_ >= minRowsForLines) {
      const double behindGoal = goalLineZ * (1 + 2.0 / (columns_ - 1));
      drawBox({areaHalfWidth, behindGoal}, {-areaHalfWidth, goalLineZ - areaDepth}, {"├", "┐", "├", "┘"});
      drawBox({areaHalfWidth, areaDepth - goalLineZ}, {-areaHalfWidth, -behindGoal}, {"┌", "┤", "└", "┤"});
      drawBox({circleRadius, circleRadius}, {-circleRadius, -circleRadius}, {"╭", "╮", "╰", "╯"});
    }
    for (int row = rowOf(goalHalfWidth); row <= rowOf(-goalHalfWidth); ++row)
      for (const int column : {0, columns_ + 1}) drawMarking(row, column, "█");
  }

  // Moves the text sideways if it would touch another text, so that two shirt numbers don't look like one. Only
  // the ball may touch a number. Brackets mark a shirt that the player can choose.
  void write(Vec3 position, const std::string& words, const Choice* choice = nullptr,
             const Color* shirt = nullptr) {
    const std::string text = choice && shirt ? '(' + words + ')' : words;
    const int row = std::clamp(rowOf(position.x), 0, rows_ + 1), width = static_cast<int>(displayWidth(text)),
              column = std::clamp(columnOf(position.z), 0, std::max(0, columns_ + 2 - width)),
              gap = text == ball ? 0 : 1;
    std::string& line = occupiedCells_[row];
    for (const int offset : {0, 1, -1, 2, -2, 3, -3, 4, -4}) {
      const int from = column + offset, first = from - gap, last = from + width + gap;
      if (first < 0 || last > columns_ + 2 || line.find('x', first) < static_cast<size_t>(last) ||
          line.find_first_not_of(' ', from) < static_cast<size_t>(from + width))
        continue;
      line.replace(from, width, width, text == ball ? 'o' : 'x');
      const auto paintedOnGrass = [&](const std::string& part) {
        return onGrass(part, grassColorAt(from), choice ? yellow : white);
      };
      const std::string painted =
          !shirt   ? paintedOnGrass(text)
          : choice ? paintedOnGrass("(") + onBackground(*shirt, words) + paintedOnGrass(")")
                   : onBackground(*shirt, words);
      return canvas_.put(row, from, choice ? clickableDrawing(choice->index, painted) : painted);
    }
  }
  void writeLegend(const std::string& legend) {
    if (displayWidth(legend) < static_cast<size_t>(columns_)) canvas_.put(rows_ + 1, border, legend);
  }
  Lines lines() const { return canvas_.lines(); }

 private:
  static constexpr double areaHalfWidth = 20.16, areaDepth = 16.5, circleRadius = 9.15;  // in metres
  static constexpr int minRowsForLines = 10, stripeCount = 10;
  static constexpr Color light{0, 0.4, 0}, dark{0, 0.2, 0}, chalkColor{0.6, 0.8, 0.6};

  int rows_, columns_;
  Canvas canvas_;
  Lines occupiedCells_;

  int columnOf(double z) const {
    return 1 + static_cast<int>(std::lround((1 - z / goalLineZ) / 2 * (columns_ - 1)));
  }
  int rowOf(double x) const {
    return 1 + static_cast<int>(std::lround((1 - x / touchlineX) / 2 * (rows_ - 1)));
  }

  const Color& grassColorAt(int column) const {
    return (column * stripeCount / (columns_ + 2)) % 2 == 0 ? light : dark;
  }
  void drawMarking(int row, int column, const std::string& text) {
    canvas_.put(row, column, onGrass(text, grassColorAt(column), chalkColor));
  }

  void drawBox(Vec2 upperLeft, Vec2 lowerRight, const std::array<const char*, 4>& corners, int margin = 0) {
    const int top = rowOf(upperLeft.x) - margin, left = columnOf(upperLeft.y) - margin,
              bottom = rowOf(lowerRight.x) + margin, right = columnOf(lowerRight.y) + margin;
    for (int column = left; column <= right; ++column)
      for (const int row : {top, bottom}) drawMarking(row, column, "─");
    for (int row = top + 1; row < bottom; ++row)
      for (const int column : {left, right}) drawMarking(row, column, "│");
    drawMarking(top, left, corners[0]), drawMarking(top, right, corners[1]);
    drawMarking(bottom, left, corners[2]), drawMarking(bottom, right, corners[3]);
  }
};

bool isKeeper(Slot slot) { return slot == playerGoalkeeper || slot == opponentGoalkeeper; }
bool isOnPitch(const match::MatchScene& match, Slot slot) {
  return length(match.playback.characters[slot].pose.position) > 0;
}
// The team on the left plays to the right.
std::string legendOf(const match::MatchScene& match) {
  const auto teamText = [&](bool isPlayerTeam) {
    const Value team = isPlayerTeam ? match.info->getPlayerTeamData() : match.info->getOpponentTeamData();
    const char* const sign = isPlayerTeam || terminalFeatures.hasColors ? "" : " (7.)";
    return onBackground(shirtColor(team), ' ' + sideLabel(*match.info, isPlayerTeam) + sign + ' ');
  };
  // At half-time, the teams still stand on their old sides.
  const bool isPlayerOnLeft = match.playback.characters[playerGoalkeeper].pose.position.z > 0;
  return teamText(isPlayerOnLeft) + "→   ←" + teamText(!isPlayerOnLeft);
}

const match::OptionButton* optionOf(const Choice& choice) {
  return dynamic_cast<const match::OptionButton*>(&*choice.view);
}

const Choice* passTo(Slot slot, const match::MatchScene& match, const std::vector<Choice>& choices) {
  const std::string number = match.info->athlete(match.playback.athleteIdAt(slot))["number"].text();
  const auto pass = std::ranges::find_if(choices, [&](const Choice& choice) {
    const auto* const option = slot.isInPlayerTeam() ? optionOf(choice) : nullptr;
    return option && !option->receiver.isAbsent() && option->receiver["number"].text() == number;
  });
  return pass == choices.end() ? nullptr : &*pass;
}

void writeShirtNumber(Slot slot, const match::MatchScene& match, const Choice* pass, PitchDrawing& pitch) {
  const Value athlete = match.info->athlete(match.playback.athleteIdAt(slot));
  if (athlete.isAbsent() || !isOnPitch(match, slot)) return;
  const bool isOurs = slot.isInPlayerTeam();
  const Color shirt = shirtColor(isOurs ? match.info->getPlayerTeamData() : match.info->getOpponentTeamData(),
                                 isKeeper(slot) ? "currentUseGKShirt" : "currentUseShirt");
  pitch.write(match.playback.characters[slot].pose.position,
              athlete["number"].text() + (isOurs || terminalFeatures.hasColors ? "" : "."), pass, &shirt);
}

// Writes the keys of shots and dribbles where they lead.
void writeDirection(const Choice& choice, Vec3 ballPosition, PitchDrawing& pitch) {
  constexpr double dribbleLength = 10;  // in metres
  if (const auto swipe = swipeOf(choice)) pitch.write(swipe->target, choice.number, &choice);
  const auto* const option = optionOf(choice);
  if (!option || !option->receiver.isAbsent() || !option->targetPoint) return;
  const bool isDribble = length(option->direction) > 0;
  pitch.write(isDribble ? ballPosition + option->direction * dribbleLength : option->targetPoint(),
              choice.number, &choice);
}

}  // namespace

Color shirtColor(const Value& team, const char* kitField) {
  return parseColorString(team[kitField]["maskRedChannel"]);
}

Lines pitchFromAbove(const match::MatchScene& match, int rows, int columns,
                     const std::vector<Choice>& choices) {
  const playback::Playback& matchPlayback = match.playback;
  PitchDrawing pitch(rows, columns);
  const auto passChoiceTo = [&](Slot slot) { return passTo(slot, match, choices); };
  // There may not be room for all shirt numbers, so the most important footballers come first.
  std::vector<Slot> slots(athleteSlots.begin(), athleteSlots.end());
  std::ranges::stable_sort(slots, {}, [&](Slot slot) {
    return slot == matchPlayback.live.ballHandler ? 0 : passChoiceTo(slot) ? 1 : isKeeper(slot) ? 2 : 3;
  });
  const auto writeFootballer = [&](Slot slot) { writeShirtNumber(slot, match, passChoiceTo(slot), pitch); };
  writeFootballer(slots.front());
  const Vec3 ballPosition = matchPlayback.ball.position;
  if (length(ballPosition) > 0) pitch.write(ballPosition, ball);
  for (const Choice& choice : choices) writeDirection(choice, ballPosition, pitch);
  for (const Slot slot : slots | std::views::drop(1)) writeFootballer(slot);
  if (isOnPitch(match, playerGoalkeeper)) pitch.writeLegend(legendOf(match));
  return pitch.lines();
}

Sheet layOutMatch(const match::MatchScene& match, const Page& page, Window window, size_t sheetNumber) {
  constexpr size_t minMenuRows = 2, roomyWindow = 20, minCommentaryRows = 2, longestCommentary = 150;
  const size_t commentaryRows =
      window.rows < roomyWindow ? 1 : std::max(minCommentaryRows, longestCommentary / window.columns + 1);
  Page textPage = page, menuPage;
  if (choicesOf(page).size() == 1) moveContinueButtonsToEnd(textPage);
  menuPage.bars = std::exchange(textPage.bars, {}), menuPage.exits = std::exchange(textPage.exits, {});
  // Texts of different lengths would move the directions of a shot under the mouse.
  Section shots = takeEntries(textPage.body,
                              [](const Entry& entry) { return std::ranges::any_of(entry.choices, isSwipe); });
  if (!shots.looseEntries.empty()) textPage.body.insert(textPage.body.begin(), std::move(shots));
  const Lines score = wrapped(std::exchange(textPage.score, ""), window.columns);
  Sheet sheet = layOut(std::move(menuPage), window);
  sheet.lines.clear();
  const size_t otherRows = score.size() + commentaryRows + std::max(minMenuRows, sheet.bars.size()),
               middleRows = window.rows - std::min(window.rows - 1, otherRows);
  for (const std::string& line : score)
    sheet.lines.push_back(styled(Style::Bar, padded(line, window.columns)));
  const size_t grassRows = middleRows - std::min(middleRows, border),
               maxPitchColumns = window.columns - std::min(window.columns, minTextWidth + border + 1);
  Lines pitch(middleRows);
  constexpr size_t minPitchColumns = 10;
  if (!terminalFeatures.needsTranscript && grassRows > 1 && maxPitchColumns >= minPitchColumns)
    pitch = pitchFromAbove(match, static_cast<int>(grassRows),
                           static_cast<int>(std::min(grassRows * columnsPerRow, maxPitchColumns)),
                           choicesOf(page));
  const size_t textColumn = pitch.front().empty() ? 0 : displayWidth(pitch.front()) + 1;
  Sheet text = layOut(std::move(textPage), {middleRows, window.columns - textColumn}, sheetNumber);
  sheet.count = text.count;
  text.lines.resize(middleRows);
  for (size_t row = 0; row < middleRows; ++row)
    sheet.lines.push_back(padded(pitch[row], textColumn) + text.lines[row]);
  Lines commentary = wrapped(page.commentary, window.columns);
  commentary.resize(commentaryRows);
  append(sheet.lines, std::move(commentary));
  return sheet;
}

}  // namespace club::terminal
