// Shows how an athlete moves in an animation clip.
//   show-clip B_D053             prints the clip frame by frame
//   show-clip --svg B_D C_H      draws every clip whose name begins with B_D or C_H
#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstring>
#include <vector>

#include "emulator/animations/ClipTable.h"

using namespace emulator;

namespace {

void print(const Clip& clip) {
  std::printf("%s: %.1f s, blends over %d frames\n", clip.name.data(), clip.time / 10.0,
              clip.totalFrame - clip.transition);
  std::printf("frame   right   ahead    turn   speed\n");
  for (int i = 0; i <= clip.totalFrame; ++i) {
    const ClipFrame& f = clip.frames[i];
    std::printf("%5d %7.3f %7.3f %7.3f %7.1f%s%s%s\n", i, f.pose.position.x, f.pose.position.y,
                f.pose.rotation, magnitude(f.delta.position) * 10,
                i == clip.firstTouch ? "  first touch" : "", i == clip.lastTouch ? "  last touch" : "",
                i == clip.transition ? "  next clip starts" : "");
  }
}

constexpr double side = 240, margin = 26;

// Draws each frame as a dot, with a line that shows where the athlete faces.
void draw(const Clip& clip, double left, double top) {
  Vec2 low, high;
  const auto reach = [&](Vec2 p) {
    low = {std::min(low.x, p.x), std::min(low.y, p.y)};
    high = {std::max(high.x, p.x), std::max(high.y, p.y)};
  };
  for (const ClipFrame& f : clip.frames) reach(f.pose.position);
  if (clip.hasBallTouch()) {
    reach(clip.firstTouchBallPosition);
    reach(clip.lastTouchBallPosition);
  }
  const double size = std::max({high.x - low.x, high.y - low.y, 1.5}) + 0.4,
               scale = (side - 2 * margin) / size;
  const Vec2 middle = (low + high) * 0.5;
  const auto x = [&](double v) { return left + side / 2 + (v - middle.x) * scale; };
  const auto y = [&](double v) { return top + side / 2 - (v - middle.y) * scale; };

  std::printf("<rect x='%g' y='%g' width='%g' height='%g' fill='#fff' stroke='#bbb'/>\n", left, top, side,
              side);
  for (int m = int(std::ceil(middle.x - size / 2)); m <= middle.x + size / 2; ++m)
    std::printf("<path d='M%.1f %.1fV%.1f' stroke='%s'/>\n", x(m), top + margin, top + side - margin,
                m ? "#eee" : "#ccc");
  for (int m = int(std::ceil(middle.y - size / 2)); m <= middle.y + size / 2; ++m)
    std::printf("<path d='M%.1f %.1fH%.1f' stroke='%s'/>\n", left + margin, y(m), left + side - margin,
                m ? "#eee" : "#ccc");

  double fastest = 0;
  for (int i = 0; i <= clip.totalFrame; ++i) {
    const ClipFrame& f = clip.frames[i];
    fastest = std::max(fastest, magnitude(f.delta.position) * 10);
    const Vec2 at = f.pose.position, ahead = at + rotate(Vec2{0, 11 / scale}, f.pose.rotation);
    const char* colour = i == 0 ? "#0a0" : i <= clip.transition ? "#24c" : "#999";
    std::printf(
        "<path d='M%.1f %.1fL%.1f %.1f' stroke='%s'/><circle cx='%.1f' cy='%.1f' r='2.6' fill='%s'/>\n",
        x(at.x), y(at.y), x(ahead.x), y(ahead.y), colour, x(at.x), y(at.y), colour);
  }
  const auto ball = [&](int frame, Vec2 at) {
    const Vec2 root = clip.frames[frame].pose.position;
    std::printf(
        "<path d='M%.1f %.1fL%.1f %.1f' stroke='#e70'/><circle cx='%.1f' cy='%.1f' r='4' fill='#e70'/>\n",
        x(root.x), y(root.y), x(at.x), y(at.y), x(at.x), y(at.y));
  };
  if (clip.hasBallTouch()) {
    ball(clip.firstTouch, clip.firstTouchBallPosition);
    ball(clip.lastTouch, clip.lastTouchBallPosition);
  }
  std::printf("<text x='%g' y='%g'>%s  %.1f s  %.1f m/s</text>\n", left + 8, top + 16, clip.name.data(),
              clip.time / 10.0, fastest);
}

void drawSheet(const std::vector<const Clip*>& clips) {
  const int columns = std::min<int>(6, int(clips.size())), rows = (int(clips.size()) + columns - 1) / columns;
  std::printf(
      "<svg xmlns='http://www.w3.org/2000/svg' width='%g' height='%g' font-family='sans-serif' "
      "font-size='12'>\n",
      columns * side, rows * side);
  for (std::size_t i = 0; i < clips.size(); ++i) draw(*clips[i], i % columns * side, i / columns * side);
  std::printf("</svg>\n");
}

}  // namespace

int main(int argc, char** argv) {
  const bool asPicture = argc > 1 && std::strcmp(argv[1], "--svg") == 0;
  std::vector<const Clip*> chosen;
  for (int i = asPicture ? 2 : 1; i < argc; ++i)
    for (const Clip& clip : allClips())
      if (asPicture ? clip.name.starts_with(argv[i]) : clip.name == argv[i]) chosen.push_back(&clip);
  if (chosen.empty()) {
    std::fprintf(stderr, "usage: show-clip NAME...\n       show-clip --svg NAME-START... > sheet.svg\n");
    return 1;
  }
  if (asPicture) {
    drawSheet(chosen);
  } else {
    for (const Clip* clip : chosen) print(*clip);
  }
}
