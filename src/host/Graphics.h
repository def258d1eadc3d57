// Texts and pictures of the interface.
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
  double percent;  // its place along the text, from 0 to 1
  Color color;
  bool operator==(const GradientStop&) const = default;
};
using Gradient = std::vector<GradientStop>;

class Text : public Graphic {
 public:
  double fontSize = 24;
  std::string alignment;
  std::optional<Color> shadow;
  Gradient gradient;  // in the place of the colour

  void set(const Value& text) { text_ = text.text(); }  // numbers as they print
  void say(const Value& words);  // what a player wrote, his name too: see `sanitizedUserText`
  const std::string& text() const { return text_; }
  // By a fixed rule, as there are no fonts: a Latin character is half as wide as the font is high, all others
  // as wide as it is high. Markup such as <color=#fff> takes no room.
  double preferredWidth() const;

 private:
  std::string text_;
};

class Image : public Graphic {
 public:
  std::string sprite;          // asset path
  std::string overrideSprite;  // shown in its place while set
  double fill = 1;             // how much of it shows, for progress bars
  Value material;  // named colours, numbers and textures of its own; absent while it uses the common one
};

}  // namespace club
