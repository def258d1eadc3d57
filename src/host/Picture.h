// Pictures in memory, such as a screenshot with a QR code in its corner:
//
//   Picture shot = screenshotOf(stage().root(), 750, 1334);
//   const Picture code = qrCode(link, 4);
//   shot.paste(code, 0, shot.height - code.height);
//   files().write("screenshot", "share", shot.toJpeg(), "jpg");
#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace club {

class Node;

struct Pixel {
  uint8_t r = 255, g = 255, b = 255, a = 255;
  bool operator==(const Pixel&) const = default;
};

struct Picture {
  int width, height;
  std::vector<Pixel> pixels;

  Picture(int w, int h, Pixel fill = {});
  Pixel& at(int x, int y) { return pixels[indexOf(x, y)]; }
  const Pixel& at(int x, int y) const { return pixels[indexOf(x, y)]; }

  void paste(const Picture& other, int x, int y);
  Picture scaled(double factor) const;

  std::string toJpeg() const;
  std::string toPng() const;

 private:
  size_t indexOf(int x, int y) const {
    return static_cast<size_t>(y) * static_cast<size_t>(width) + static_cast<size_t>(x);
  }
};

// Returns a blank picture of this size, because nothing is rendered.
Picture screenshotOf(const Node& node, int width, int height);

// Returns a blank square. The asset isn't loaded.
Picture placeholderPicture(const std::string& asset);

// Includes the border that scanners need. Throws if the text is too long.
Picture qrCode(const std::string& text, int pixelsPerModule);

}  // namespace club
