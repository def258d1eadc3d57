#include "terminal/Pitch.h"

#include <algorithm>
#include <cmath>
#include <optional>
#include <utility>

#include "libs/Text.h"
#include "terminal/Words.h"

namespace club::terminal {

using namespace playback;

namespace {

// Seen from the side of the main cameras
class Drawing {
 public:
  explicit Drawing(int rows)
      : rows_(rows), columns_(rows * 4), lines_(rows + 2, std::string(columns_ + 2, ' ')) {
    lines_.front() = lines_.back() = '+' + std::string(columns_, '-') + '+';
    for (int row = 1; row <= rows_; ++row) {
      std::string& line = lines_[row];
      const double x = (1 - 2.0 * (row - 1) / (rows_ - 1)) * sideLineX;
      const bool isGoal = std::abs(x) <= goalHalfWidth;
      line.front() = line.back() = isGoal ? '#' : '|';
      line[columnOf(0)] = ':';
    }
  }

  void write(Vec3 at, const std::string& text) {
    std::string& line = lines_[std::clamp(rowOf(at.x), 0, rows_ + 1)];
    const int column = std::clamp(columnOf(at.z), 0, columns_ + 2 - static_cast<int>(text.size()));
    if (const auto free = freeColumn(line, column, text)) line.replace(*free, text.size(), text);
  }
  void explain() {
    constexpr std::string_view all = " 7 yours  7. theirs  o ball ", least = " 7. theirs  o ball ";
    const std::string_view signs = all.size() <= static_cast<size_t>(columns_) ? all : least;
    lines_.back().replace(2, signs.size(), signs);
  }
  std::vector<std::string> lines() && { return std::move(lines_); }

 private:
  int rows_, columns_;  // of the grass
  std::vector<std::string> lines_;

  int columnOf(double z) const {
    return 1 + static_cast<int>(std::lround((1 - z / goalLineZ) / 2 * (columns_ - 1)));
  }
  int rowOf(double x) const {
    return 1 + static_cast<int>(std::lround((1 - x / sideLineX) / 2 * (rows_ - 1)));
  }

  // Two numbers side by side would read as one, and the ball would hide one: what comes later stands aside, or
  // is left out where there is no room.
  static std::optional<size_t> freeColumn(const std::string& line, int column, const std::string& text) {
    const int gap = isFigure(text) ? 1 : 0;
    for (const int aside : {0, 1, -1, 2, -2, 3, -3, 4, -4}) {
      const int from = column + aside - gap, to = column + aside + static_cast<int>(text.size()) + gap;
      if (from < 0 || to > static_cast<int>(line.size())) continue;
      if (line.substr(from, to - from).find_first_of("0123456789.o") == line.npos) return column + aside;
    }
    return {};
  }
};

}  // namespace

// Blank until they have come onto it
std::vector<std::string> pitchFromAbove(const match::MatchScene& match, int rows) {
  const playback::Playback& shown = match.playback;
  Drawing pitch(rows);
  std::vector<Slot> slots(allSlots.begin(), allSlots.end());
  const auto placeOf = [&](Slot slot) { return shown.characters[slot].pose.position; };
  const auto isOnPitch = [&](Slot slot) { return length(placeOf(slot)) > 0; };
  if (std::ranges::none_of(slots, isOnPitch)) return std::vector<std::string>(static_cast<size_t>(rows) + 2);
  std::ranges::stable_partition(slots, [&](Slot slot) { return slot == shown.live.ballHandler; });
  for (const Slot slot : slots) {
    const Value athlete = match.info->athlete(shown.live.athleteAt(slot));
    if (!athlete.absent() && isOnPitch(slot))
      pitch.write(placeOf(slot), athlete["number"].text() + (slot.isOwn() ? "" : "."));
    if (slot == slots.front()) pitch.write(shown.ball.position, "o");
  }
  pitch.explain();
  return std::move(pitch).lines();
}

// As large as the page leaves room for it
void addPitch(const match::MatchScene& match, Window window, std::vector<std::string>& lines) {
  constexpr size_t least = 5, most = 25, border = 2, perRow = 4;
  const auto used =
      std::find_if(lines.rbegin(), lines.rend(), [](const auto& line) { return !line.empty(); });
  const size_t room = static_cast<size_t>(used - lines.rbegin());
  const size_t rows = std::min(
      {window.rows / 2 + 1, (window.columns - border) / perRow, most, room - std::min(room, border)});
  if (rows < least) return;
  lines.resize(lines.size() - rows - border);
  std::ranges::move(pitchFromAbove(match, static_cast<int>(rows)), std::back_inserter(lines));
}

std::string whereTo(const match::OptionButton& option) {
  if (const Value& receiver = option.receiver; !receiver.absent()) return plain(receiver["name"].text());
  const auto named = [](double part, const char* one, const char* other) {
    constexpr double straight = 0.38;  // less than 22.5 degrees aside
    return std::string(std::abs(part) < straight ? "" : part > 0 ? one : other);
  };
  return trim(named(option.way.x, "up", "down") + ' ' + named(option.way.z, "left", "right"));
}

}  // namespace club::terminal
