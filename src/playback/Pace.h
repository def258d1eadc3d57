// How fast the game's clock runs. Whoever wants it slower holds a wish; the slowest one counts. A wish ends
// with its holder, so whatever happens to him, the clock goes on.
//
//   Pace::Wish slow = pace().wish(0.0125);
//   ...
//   slow.end(0.2);  // back to normal within 0.2 s
#pragma once

#include <memory>
#include <vector>

namespace club::playback {

class Pace {
 public:
  class Wish {
   public:
    Wish() = default;
    Wish(Wish&&) = default;
    Wish& operator=(Wish&& other) noexcept;
    ~Wish() { end(); }

    void change(double scale);
    void end(double seconds = 0);  // seconds of real time that the way back takes
    explicit operator bool() const { return state_ != nullptr; }

   private:
    friend Pace;
    struct State;
    std::shared_ptr<State> state_;
  };

  Pace();
  Wish wish(double scale);
  double scale() const;  // of the host's clock now

 private:
  struct Wishes;
  std::shared_ptr<Wishes> wishes_;
};

Pace& pace();

}  // namespace club::playback
