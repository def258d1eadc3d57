#include "terminal/Pitch.h"

#include <algorithm>
#include <cmath>
#include <optional>
#include <utility>

#include "libs/Text.h"
#include "terminal/Touch.h"
#include "terminal/Words.h"

namespace club::terminal {

using namespace playback;

namespace {

constexpr size_t least = 5, most = 25, border = 2, perRow = 4;  // rows of grass, and columns for each

// Seen from the side of the main cameras
class Drawing {
 public:
  explicit Drawing(int rows)
      : rows_(rows),
        columns_(rows * static_cast<int>(perRow)),
        lines_(rows + 2, std::string(columns_ + 2, ' ')) {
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
    constexpr std::string_view all = " 7 yours  7. theirs  o ball ", brief = " 7. theirs  o ball ";
    const std::string_view signs = all.size() <= static_cast<size_t>(columns_) ? all : brief;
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

bool isOnPitch(const match::MatchScene& match, Slot slot) {
  return length(match.playback.characters[slot].pose.position) > 0;
}
bool isDeserted(const match::MatchScene& match) {  // until they have come onto it
  return std::ranges::none_of(allSlots, [&](Slot slot) { return isOnPitch(match, slot); });
}

size_t freeLines(const Page& page, Window window) {
  const auto [lines, bars, sheets] = layOut(page, window);
  return window.rows - std::min(window.rows, lines.size() + bars.size());
}

}  // namespace

std::vector<std::string> pitchFromAbove(const match::MatchScene& match, int rows) {
  const playback::Playback& shown = match.playback;
  Drawing pitch(rows);
  std::vector<Slot> slots(allSlots.begin(), allSlots.end());
  std::ranges::stable_partition(slots, [&](Slot slot) { return slot == shown.live.ballHandler; });
  for (const Slot slot : slots) {
    const Value athlete = match.info->athlete(shown.live.athleteAt(slot));
    if (!athlete.absent() && isOnPitch(match, slot))
      pitch.write(shown.characters[slot].pose.position, athlete["number"].text() + (slot.isOwn() ? "" : "."));
    if (slot == slots.front()) pitch.write(shown.ball.position, "o");
  }
  pitch.explain();
  return std::move(pitch).lines();
}

// As large as the page leaves room for it
void addPitch(const match::MatchScene& match, Window window, std::vector<std::string>& lines) {
  const auto used =
      std::find_if(lines.rbegin(), lines.rend(), [](const auto& line) { return !line.empty(); });
  const size_t room = static_cast<size_t>(used - lines.rbegin());
  const size_t rows = std::min(
      {window.rows / 2 + 1, (window.columns - border) / perRow, most, room - std::min(room, border)});
  if (rows < least || isDeserted(match)) return;
  lines.resize(lines.size() - rows - border);
  std::ranges::move(pitchFromAbove(match, static_cast<int>(rows)), std::back_inserter(lines));
}

// In a small window what is told beside the match gives way to it, the last first; unless it's too small for both, or
// the match waits until he has read it.
void makeRoomForPitch(const match::MatchScene& match, Window window, Page& page) {
  const auto waits = [](const Choice& choice) { return choice.leadsOn && !isMove(choice); };
  const auto isText = [](const Entry& entry) { return entry.choices.empty(); };
  const auto onlyTells = [&](const Part& part) {
    return std::ranges::all_of(part.loose, isText) && std::ranges::all_of(part.rows, isText);
  };
  if (isDeserted(match) || std::ranges::any_of(choicesOf(page), waits)) return;
  Page rest = page;
  while (freeLines(rest, window) < least + border) {
    const auto last = std::find_if(rest.body.rbegin(), rest.body.rend(), onlyTells);
    if (last == rest.body.rend()) return;
    rest.body.erase(std::next(last).base());
  }
  page = std::move(rest);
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
