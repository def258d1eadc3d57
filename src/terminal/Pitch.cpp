#include "terminal/Pitch.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <optional>
#include <utility>

#include "game/club/KitColor.h"
#include "libs/Text.h"
#include "terminal/DisplayWidth.h"
#include "terminal/Labels.h"
#include "terminal/Styles.h"

namespace club::terminal {

using namespace playback;

namespace {

constexpr size_t border = 2, beside = 28;  // columns for what is told and chosen
constexpr size_t perRow = 3;               // columns, as signs are higher than wide

// What is written on each place of the grass, and how it looks
enum Sign : char {
  Grass = 'g',
  Ball = 'o',
  Own = 'a',
  Other = 'b',
  OwnKeeper = 'k',
  OtherKeeper = 'l',
  Meant = 'm',
  Way = 'w'
};

// The lines on the grass
std::string drawn(const std::string& signs) {
  std::string lines;
  for (const char sign : signs) {
    constexpr std::pair<char, std::string_view> all[] = {
        {'-', "─"}, {'|', "│"}, {':', "│"}, {'#', "█"}, {'+', "┼"}};
    const auto* const line = std::ranges::find(all, sign, &std::pair<char, std::string_view>::first);
    line == std::end(all) ? lines += sign : lines += line->second;
  }
  return lines;
}

// Seen from the side of the main cameras
class Drawing {
 public:
  Drawing(int rows, int columns)
      : rows_(rows),
        columns_(columns),
        lines_(rows + 2, std::string(columns_ + 2, ' ')),
        inks_(rows + 2, std::string(columns_ + 2, Grass)) {
    lines_.front() = lines_.back() = '+' + std::string(columns_, '-') + '+';
    for (int row = 1; row <= rows_; ++row) {
      std::string& line = lines_[row];
      const double x = (1 - 2.0 * (row - 1) / (rows_ - 1)) * sideLineX;
      const bool isGoal = std::abs(x) <= goalHalfWidth;
      line.front() = line.back() = isGoal ? '#' : '|';
      line[columnOf(0)] = ':';
    }
  }

  void write(Vec3 at, const std::string& text, Sign sign) {
    const int row = std::clamp(rowOf(at.x), 0, rows_ + 1);
    const int column = std::clamp(columnOf(at.z), 0, columns_ + 2 - static_cast<int>(text.size()));
    const auto free = freeColumn(lines_[row], column, text);
    if (!free) return;
    lines_[row].replace(*free, text.size(), text);
    inks_[row].replace(*free, text.size(), text.size(), sign);
  }

  void explain() {  // where no colours tell it
    constexpr std::string_view signs = " 7 yours  7. theirs ";
    if (signs.size() <= static_cast<size_t>(columns_)) lines_.back().replace(2, signs.size(), signs);
  }

  Lines lines(const std::map<char, Color>& shirts) const {
    Lines all;
    for (size_t row = 0; row < lines_.size(); ++row) {
      const std::string &line = lines_[row], &inks = inks_[row];
      std::string painted;
      for (size_t from = 0, end = 0; from < line.size(); from = end) {
        end = std::min(inks.find_first_not_of(inks[from], from), line.size());
        const std::string text = line.substr(from, end - from);
        const auto shirt = shirts.find(inks[from]);
        painted += shirt != shirts.end() ? onBackground(shirt->second, text)
                   : inks[from] == Meant ? styled(Style::Selected, text)
                   : inks[from] == Way   ? styled(Style::Way, text)
                   : inks[from] == Ball  ? styled(Style::Ball, "●")
                                         : styled(Style::Grass, drawn(text));
      }
      all.push_back(std::move(painted));
    }
    return all;
  }

 private:
  int rows_, columns_;  // of the grass
  Lines lines_, inks_;

  int columnOf(double z) const {
    return 1 + static_cast<int>(std::lround((1 - z / goalLineZ) / 2 * (columns_ - 1)));
  }
  int rowOf(double x) const {
    return 1 + static_cast<int>(std::lround((1 - x / sideLineX) / 2 * (rows_ - 1)));
  }

  // Two numbers side by side would read as one, and the ball would hide one: what comes later stands aside, or
  // is left out where there is no room.
  static std::optional<size_t> freeColumn(const std::string& line, int column, const std::string& text) {
    const int gap = isNumeric(text) ? 1 : 0;
    for (const int aside : {0, 1, -1, 2, -2, 3, -3, 4, -4}) {
      const int from = column + aside - gap, to = column + aside + static_cast<int>(text.size()) + gap;
      if (from < 0 || to > static_cast<int>(line.size())) continue;
      if (line.substr(from, to - from).find_first_of("0123456789.o") == line.npos) return column + aside;
    }
    return {};
  }
};

bool isOnPitch(const match::MatchScene& match, Slot slot) {
  return length(match.playback.characters[slot].pose.position) > 0;
}
Color shirtOf(const Value& team, const char* kit = "currentUseShirt") {
  return parseColorString(team[kit]["maskRedChannel"]);
}

// Each club in its colour, so that everybody on the grass is known by his
std::string inShirts(const match::MatchScene& match, std::string score) {
  for (const Value& team : {match.info->getPlayerTeamData(), match.info->getOpponentTeamData()}) {
    const std::string name = plain(sanitizedUserText(team["teamName"].text()));
    if (const size_t at = score.find(name); at != score.npos)
      score.replace(at, name.size(), onBackground(shirtOf(team), ' ' + name + ' '));
  }
  return score;
}

}  // namespace

// Where he could go with the ball, by what he would type
void drawWays(const std::vector<Choice>& choices, const View* meant, Vec3 ball, Drawing& pitch) {
  constexpr double far = 10;  // m, so that they don't cover each other
  for (const Choice& choice : choices) {
    const auto* const way = dynamic_cast<const match::OptionButton*>(&*choice.view);
    if (!way || !way->receiver.isAbsent() || !way->place) continue;
    pitch.write(length(way->way) > 0 ? ball + way->way * far : way->place(), choice.number,
                way == meant ? Meant : Way);
  }
}

Lines pitchFromAbove(const match::MatchScene& match, int rows, int columns,
                     const std::vector<Choice>& choices, const View* meant) {
  const playback::Playback& shown = match.playback;
  const Value own = match.info->getPlayerTeamData(), other = match.info->getOpponentTeamData();
  const auto* const option = dynamic_cast<const match::OptionButton*>(meant);
  const std::string receiver = option ? option->receiver["number"].text() : "";
  Drawing pitch(rows, columns);
  std::vector<Slot> slots(allSlots.begin(), allSlots.end());
  std::ranges::stable_partition(slots, [&](Slot slot) { return slot == shown.live.ballHandler; });
  for (const Slot slot : slots) {
    const Value athlete = match.info->athlete(shown.live.athleteAt(slot));
    const std::string number = athlete["number"].text();
    const bool isKeeper = slot == ownGoalkeeper || slot == opponentGoalkeeper;
    const Sign sign = slot.isOwn() ? (number == receiver ? Meant
                                      : isKeeper         ? OwnKeeper
                                                         : Own)
                      : isKeeper   ? OtherKeeper
                                   : Other;
    if (!athlete.isAbsent() && isOnPitch(match, slot))
      pitch.write(shown.characters[slot].pose.position,
                  number + (slot.isOwn() || terminalFeatures.hasColors ? "" : "."), sign);
    if (slot == slots.front() && length(shown.ball.position) > 0) pitch.write(shown.ball.position, "o", Ball);
  }
  drawWays(choices, meant, shown.ball.position, pitch);
  if (!terminalFeatures.hasColors) pitch.explain();
  return pitch.lines({{Own, shirtOf(own)},
                      {Other, shirtOf(other)},
                      {OwnKeeper, shirtOf(own, "currentUseGKShirt")},
                      {OtherKeeper, shirtOf(other, "currentUseGKShirt")}});
}

Sheet layOutMatch(const match::MatchScene& match, const Page& page, Window window, const View* meant) {
  constexpr size_t menuRows = 2;
  Page told = page, menu;
  menu.bars = std::exchange(told.bars, {}), menu.waysOut = std::exchange(told.waysOut, {});
  const std::string score = std::exchange(told.score, "");
  const size_t room = window.rows - std::min(window.rows - 1, 1 + menuRows);
  Sheet sheet = layOut(std::move(menu), window);
  sheet.lines = {styled(Style::Bar, padded(inShirts(match, ' ' + score), window.columns))};
  const size_t grass = room - std::min(room, border),
               widest = window.columns - std::min(window.columns, beside + border + 1);
  Lines pitch(room);
  if (grass > 1)
    pitch = pitchFromAbove(match, static_cast<int>(grass), static_cast<int>(std::min(grass * perRow, widest)),
                           choicesOf(page), meant);
  const size_t from = pitch.front().empty() ? 0 : displayWidth(pitch.front()) + 1;
  Lines words = layOut(std::move(told), {room, window.columns - from}).lines;
  words.resize(room);
  for (size_t row = 0; row < room; ++row) sheet.lines.push_back(padded(pitch[row], from) + words[row]);
  return sheet;
}

std::string directionOf(const match::OptionButton& option) {
  if (const Value& receiver = option.receiver; !receiver.isAbsent()) return plain(receiver["name"].text());
  const auto named = [](double part, const char* one, const char* other) {
    constexpr double straight = 0.38;  // less than 22.5 degrees aside
    return std::string(std::abs(part) < straight ? "" : part > 0 ? one : other);
  };
  return trim(named(option.way.x, "up", "down") + ' ' + named(option.way.z, "left", "right"));
}

}  // namespace club::terminal
