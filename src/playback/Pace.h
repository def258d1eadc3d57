// How fast the game's clock runs. Whoever wants it slower holds a wish; the slowest one counts. A wish ends
// with its holder, so whatever happens to him, the clock goes on.
//
//   Pace::Wish slow = pace().wish(0.0125);
//   ...
//   slow.end(0.2);  // back to normal within 0.2 s
#pragma once

#include <memory>

namespace club::playback {

// While the player acts, the match all but stands still, so that he sees it live; or it stands.
inline constexpr double slowed = 0.0125, stopped = 0.000001;

class Pace {
  struct SpeedLocks;

 public:
  class SpeedLock {
   public:
    SpeedLock() = default;
    SpeedLock(SpeedLock&&) noexcept = default;
    SpeedLock& operator=(SpeedLock&& other) noexcept;
    ~SpeedLock() { end(); }

    void change(double scale);
    void end(double seconds = 0);  // of real time that the way back takes
    explicit operator bool() const { return scale_ != nullptr; }

   private:
    friend Pace;
    std::shared_ptr<SpeedLocks> locks_;
    std::shared_ptr<double> scale_;
  };

  Pace();
  SpeedLock lockSpeed(double scale);

 private:
  struct WayBack;
  std::shared_ptr<SpeedLocks> wishes_;
};

Pace& pace();

}  // namespace club::playback
