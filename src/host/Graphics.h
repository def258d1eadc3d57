// The texts and pictures on the screen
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
  double percent;  // from 0 to 1
  Color color;
  bool operator==(const GradientStop&) const = default;
};
using Gradient = std::vector<GradientStop>;

class Text : public Graphic {
 public:
  double fontSize = 24;
  std::string alignment;
  std::optional<Color> shadow;
  Gradient gradient;

  void set(const Value& text) { text_ = text.text(), count_.clear(); }
  void setUserText(const Value& userText);
  // Shows "x5" for 5. The terminal leaves out the sign if the name of the counted thing is beside the text.
  void setCount(const Value& count, const std::string& sign = "x") {
    set(sign + count.text());
    count_ = count.text();
  }
  const std::string& text() const { return text_; }
  const std::string& count() const { return count_; }  // empty for other texts
  double preferredWidth() const;                       // a rough estimate

 private:
  std::string text_, count_;
};

class Image : public Graphic {
 public:
  std::string sprite;          // asset path
  std::string spriteOverride;  // replaces `sprite` unless empty
  double fill = 1;
  Value material;  // shader settings by name
};

}  // namespace club
