#include "emulator/athlete/moving/MoveClips.h"

#include <array>
#include <bit>
#include <cstdint>
#include <stdexcept>

#include "emulator/animations/ClipMath.h"
#include "emulator/athlete/moving/ClipChoice.h"
#include "emulator/state/Match.h"

namespace emulator {
namespace {

constexpr double pi = num::pi;
constexpr double turnSpeed = 2, standSpeed = 0.5;  // m/s
constexpr double slowestMove = 1;                  // who is ordered to go slower stands
constexpr double sprint = 5, fastestStart = 3;
constexpr double lookAwaySpeed = 5.5, lookAwayAngle = 3 * pi / 5;  // nobody runs backward that fast

// ---- Looking rows up ----

bool contains(double min, double max, double value) {
  return value >= min - num::eps && value <= max + num::eps;
}

double distanceTo(double min, double max, double value) {
  return std::min(std::abs(min - value), std::abs(max - value));
}

bool fits(const MoveRow& row, double angle, double speed) {
  return contains(row.speedMin, row.speedMax, speed) && contains(row.moveAngleMin, row.moveAngleMax, angle);
}

// Tells by rough angle and speed which rows of a table may fit, so that a look-up tests one or two of them.
class RowIndex {
 public:
  explicit RowIndex(std::span<const MoveRow> rows) : rows_(rows) {
    if (rows.size() > mostRows) throw std::length_error("too many rows in a movement table");
    for (int a = 0; a < angleBins; ++a) {
      for (int s = 0; s < speedBins; ++s) {
        const Bin& bin = bins_[a][s] = binAt(a * angleStep - pi, s * speedStep);
        atSpeed_[s] |= bin.fitting | bin.unsure;
      }
    }
  }

  // One of the rows that fit, or null; one draw when there is any.
  const MoveRow* pick(double angle, double speed, Rng& rng) const {
    if (!(speed < speedBins * speedStep)) return nullptr;
    const int a = std::min(static_cast<int>((angle + pi) / angleStep), angleBins - 1);
    auto [fitting, unsure] = bins_[a][static_cast<int>(speed / speedStep)];
    for (; unsure; unsure &= unsure - 1) {
      if (fits(rows_[lowest(unsure)], angle, speed)) fitting |= unsure & -unsure;
    }
    if (!fitting) return nullptr;
    for (int skipped = rng.integer(0, std::popcount(fitting) - 1); skipped > 0; --skipped)
      fitting &= fitting - 1;
    return &rows_[lowest(fitting)];
  }

  // The row for that speed whose angles come nearest, or null.
  const MoveRow* nearestAngle(double angle, double speed) const {
    if (!(speed < speedBins * speedStep)) return nullptr;
    Best<const MoveRow*> best;
    for (std::uint32_t rest = atSpeed_[static_cast<int>(speed / speedStep)]; rest; rest &= rest - 1) {
      const MoveRow& row = rows_[lowest(rest)];
      if (contains(row.speedMin, row.speedMax, speed))
        best.offer(&row, -distanceTo(row.moveAngleMin, row.moveAngleMax, angle));
    }
    return best.chosen.value_or(nullptr);
  }

 private:
  static constexpr std::size_t mostRows = 32;  // one bit each
  static constexpr int angleBins = 48, speedBins = 24;
  static constexpr double angleStep = 2 * pi / angleBins, speedStep = 0.5;

  static std::size_t lowest(std::uint32_t bits) { return static_cast<std::size_t>(std::countr_zero(bits)); }
  static bool overlaps(double min, double max, double from, double to) {
    return min <= to + num::eps && max >= from - num::eps;
  }

  struct Bin {
    std::uint32_t fitting = 0, unsure = 0;  // one bit a row: fits all of the bin, or perhaps a part of it
  };
  Bin binAt(double angle, double speed) const {
    const double angleEnd = angle + angleStep, speedEnd = speed + speedStep;
    Bin bin;
    for (std::size_t i = 0; i < rows_.size(); ++i) {
      const MoveRow& row = rows_[i];
      if (fits(row, angle, speed) && fits(row, angleEnd, speedEnd)) {
        bin.fitting |= 1U << i;
      } else if (overlaps(row.moveAngleMin, row.moveAngleMax, angle, angleEnd) &&
                 overlaps(row.speedMin, row.speedMax, speed, speedEnd)) {
        bin.unsure |= 1U << i;
      }
    }
    return bin;
  }

  std::span<const MoveRow> rows_;
  std::array<std::array<Bin, speedBins>, angleBins> bins_{};
  std::array<std::uint32_t, speedBins> atSpeed_{};  // the rows that may hold for a speed, whatever the angle
};

// Nobody runs like that, so one of the two gives way.
const MoveRow& nearestRow(const RowIndex& rows, double angle, double speed, MovePriority priority) {
  if (priority == MovePriority::speed) {
    if (const MoveRow* row = rows.nearestAngle(angle, speed)) return *row;
  }
  Best<const MoveRow*> best;
  for (const MoveRow& row : nonTurnAnimationConfig()) {
    if (isInAngleRange(row.moveAngleMin, row.moveAngleMax, angle))
      best.offer(&row, -distanceTo(row.speedMin, row.speedMax, speed));
  }
  return **best.chosen;
}

// ---- Turning ----

std::optional<Movement> turnFor(const Athlete& athlete, Vec2 toward, double moveAngle) {
  if (!mayNeedTurn(athlete.bodyDirection, toward)) return {};
  const double angle = sangle(athlete.bodyDirection, toward);
  const TurnRow* row = findTurn(angle, moveAngle);
  if (!row) return {};
  return Movement{&clip(row->clip), row->moveType, turnSpeed, row->angle, angle - row->angle};
}

// ---- Going straight on ----

bool isClosedDownByAnother(const Athlete& athlete) {
  const Athlete* carrier = athlete.team->enemyAthleteWithBall;
  return carrier && carrier->marks.closedBy && carrier->marks.closedBy != &athlete;
}

Movement slowDown(Athlete& athlete, const AutoMotion& present, double speed) {
  if (num::gt(present.speed, sprint) && isClosedDownByAnother(athlete)) {
    static const Clip& stop = clipNamed("P_B002");
    return {&stop, MoveType::NON_TURN_DECELERATE, std::min(speed, standSpeed), 0, 0, true};
  }
  return {selectAnimation(athlete, taggedClips(Tag::Stay)), MoveType::STAY, standSpeed};
}

// He stands or runs backward, and is to sprint forward.
bool mustSpeedUp(const AutoMotion& present, double speed, double moveAngle, MoveType wanted) {
  if (num::lt(speed, sprint)) return false;
  return (num::le(present.speed, slowestMove) && num::lt(std::abs(moveAngle), pi / 3)) ||
         (isBackward(present.moveType) && wanted == MoveType::NON_TURN_FORWARD);
}

}  // namespace

const MoveRow& chooseRow(Athlete& athlete, double angle, double speed, MovePriority priority) {
  static const RowIndex defence(defenseAnimationConfig()), anybody(nonTurnAnimationConfig());
  const MoveRow* row = nullptr;
  if (athlete.team->isDefendRole()) row = defence.pick(angle, speed, rng(athlete));
  if (!row) row = anybody.pick(angle, speed, rng(athlete));
  return row ? *row : nearestRow(anybody, angle, speed, priority);
}

Movement chooseMovement(Athlete& athlete, Vec2 way, Vec2 toward, double speed, MovePriority priority) {
  double moveAngle = sangle(toward, way);
  if (priority == MovePriority::speed && num::gt(speed, lookAwaySpeed) &&
      num::gt(std::abs(moveAngle), lookAwayAngle)) {
    toward = way;
    moveAngle = 0;
  }
  if (const auto turn = turnFor(athlete, toward, moveAngle)) return *turn;

  const ClipEntry* current = athlete.clips.currentEntry();
  static constexpr AutoMotion none{};
  const AutoMotion& present = current ? current->motion : none;
  const MoveRow& row = chooseRow(athlete, moveAngle, speed, priority);
  if (num::lt(speed, slowestMove) ||
      (present.moveType == MoveType::NON_TURN_FORWARD && isBackward(row.moveType)))
    return slowDown(athlete, present, speed);
  if (current && current->isAutoMotion && mustSpeedUp(present, speed, moveAngle, row.moveType)) {
    static const Clip& start = clipNamed("P_B001");
    return {&start, MoveType::NON_TURN_ACCELERATE, std::min(speed, fastestStart), 0, 0, true};
  }
  return {&clip(row.clip), row.moveType, num::clamp(speed, row.speedMin, row.speedMax)};
}

}  // namespace emulator
