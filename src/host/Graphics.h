// Texts and images of the user interface.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "host/Node.h"

namespace club {

constexpr Color rgb(double red, double green, double blue, double alpha = 255) {
  return {red / 255, green / 255, blue / 255, alpha / 255};
}

struct Graphic : Node {
  Color color;
  bool enabled = true;
};

struct GradientStop {
  double percent;  // position along the text, from 0 to 1
  Color color;
  bool operator==(const GradientStop&) const = default;
};
using Gradient = std::vector<GradientStop>;

class Text : public Graphic {
 public:
  double fontSize = 24;
  std::string alignment;
  std::optional<Color> shadow;
  Gradient gradient;  // if it isn't empty, replaces `color`

  void set(const Value& text) { text_ = text.text(); }  // numbers are converted to text
  void setUserText(const Value& words);  // for names and other texts by players: see `sanitizedUserText`
  const std::string& text() const { return text_; }
  // Returns the estimated width, because there are no fonts: ASCII characters are half as wide as high, and
  // all others are as wide as high. Markup such as <color=#fff> has no width.
  double preferredWidth() const;

 private:
  std::string text_;
};

class Image : public Graphic {
 public:
  std::string sprite;          // asset path
  std::string overrideSprite;  // replaces `sprite` while it isn't empty
  double fill = 1;             // visible part of a progress bar's image, from 0 to 1
  // Own colours, numbers and textures by name. Absent if the image uses a shared material.
  Value material;
};

}  // namespace club
