// Slows down the game's clock. A slowdown ends when it is destroyed.
//
//   GameSpeed::Slowdown slow = gameSpeed().slowDownTo(0.0125);
//   ...
//   slow.end(0.2);  // back to normal within 0.2 s
#pragma once

#include <memory>

namespace club::playback {

// Speed factors for the game's clock. With `decisionSpeed`, the match still moves slightly while the player
// aims a shot or chooses an action.
inline constexpr double decisionSpeed = 0.0125, pauseSpeed = 0.000001;

class GameSpeed {
  struct Slowdowns;

 public:
  class Slowdown {
   public:
    Slowdown() = default;
    Slowdown(Slowdown&&) noexcept = default;
    Slowdown& operator=(Slowdown&& other) noexcept;
    ~Slowdown() { end(); }

    void change(double scale);
    void end(double seconds = 0);
    explicit operator bool() const { return scale_ != nullptr; }

   private:
    friend GameSpeed;
    std::shared_ptr<Slowdowns> slowdowns_;
    std::shared_ptr<double> scale_;
  };

  GameSpeed();
  Slowdown slowDownTo(double scale);

 private:
  struct GradualEnd;
  std::shared_ptr<Slowdowns> slowdowns_;
};

GameSpeed& gameSpeed();

// Returns the real seconds since the last frame, or 0 while the game is paused.
double countdownTimeStep();

}  // namespace club::playback
