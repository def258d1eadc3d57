// Slows down the game's clock. Several parts of the game can lock the speed at the same time, and the slowest
// speed applies. A lock ends when its owner is destroyed, so the clock can't stay slow by mistake.
//
//   GameSpeed::SpeedLock slow = gameSpeed().lockSpeed(0.0125);
//   ...
//   slow.end(0.2);  // back to normal within 0.2 s
#pragma once

#include <memory>

namespace club::playback {

// Factors for the speed of the clock. While the player aims or chooses, `slowed` keeps the match moving
// slightly, so that the picture looks alive. With `stopped`, no movement is visible.
inline constexpr double slowed = 0.0125, stopped = 0.000001;

class GameSpeed {
  struct SpeedLocks;

 public:
  class SpeedLock {
   public:
    SpeedLock() = default;
    SpeedLock(SpeedLock&&) noexcept = default;
    SpeedLock& operator=(SpeedLock&& other) noexcept;
    ~SpeedLock() { end(); }

    void change(double scale);
    void end(double seconds = 0);  // the speed returns to normal within this number of real seconds
    explicit operator bool() const { return scale_ != nullptr; }

   private:
    friend GameSpeed;
    std::shared_ptr<SpeedLocks> locks_;
    std::shared_ptr<double> scale_;
  };

  GameSpeed();
  SpeedLock lockSpeed(double scale);

 private:
  struct GradualEnd;
  std::shared_ptr<SpeedLocks> locks_;
};

GameSpeed& gameSpeed();

// Returns the real seconds that have passed in this frame. Returns 0 while the match is stopped, so that
// countdowns wait, too.
double countdownTimeStep();

}  // namespace club::playback
