// Pictures in memory, such as one of the screen with a QR code in its corner:
//
//   Picture shot = pictureOf(stage().root(), 750, 1334);
//   const Picture code = qrCode(link, 4);
//   shot.paste(code, 0, shot.height - code.height);
//   files().write("screenshot", "share", shot.jpeg(), "jpg");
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
  std::vector<Pixel> pixels;  // row by row from the top

  Picture(int w, int h, Pixel fill = {});
  Pixel& at(int x, int y) {
    return pixels[static_cast<size_t>(y) * static_cast<size_t>(width) + static_cast<size_t>(x)];
  }
  const Pixel& at(int x, int y) const { return const_cast<Picture&>(*this).at(x, y); }

  // In the place of what is there, with its upper left corner here. What lies outside is cut off.
  void paste(const Picture& other, int x, int y);
  Picture scaled(double factor) const;

  std::string jpeg() const;  // the bytes of a file
  std::string png() const;
};

// What a camera would show of it. There is nothing to see, so it's blank, in the right size.
Picture pictureOf(const Node& shown, int width, int height);

// An image of the package, by its asset path. There are none here: it's blank, and a square.
Picture imageAt(const std::string& asset);

// With the border that readers need. Throws if the text is too long for a code.
Picture qrCode(const std::string& text, int pixelsPerModule);

}  // namespace club
