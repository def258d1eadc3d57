// Input fields, sliders and switches. Callbacks run only for changes by the player, not for calls to `set`.
//
//   Ui<InputField> password{this, "password", InputField::Password};
//   Ui<Slider> volume{this, "volume"};                    // from 0 to 1
//   Ui<Slider> quality{this, "quality", Range{0, 2, 1}};  // 0, 1 or 2
//   Ui<Toggle> video{this, "video"};
//
//   volume->onChange = [this](double value) { percent->set(std::floor(value * 100)); };
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "host/View.h"

namespace club {

struct Control : View {
  bool enabled = true;
  bool accepts(MessageKind) const override { return enabled; }
};

class InputField : public Control {
 public:
  enum Kind : uint8_t { Plain, Password };
  explicit InputField(Kind kind = Plain, size_t maxLength = 200) : kind_(kind), maxLength_(maxLength) {}

  void set(const Value& text) { text_ = text.text(); }
  const std::string& text() const { return text_; }
  std::string displayedText() const { return kind_ == Password && !text_.empty() ? "***" : text_; }

  std::function<void(const std::string& text)> onChange, onEndEdit;

  void onPointerClick(const PointerEvent&) override { isKeyboardOpen_ = true; }
  bool type(const std::string& text);  // returns false if the keyboard isn't open

 private:
  Kind kind_;
  size_t maxLength_;
  bool isKeyboardOpen_ = false;
  std::string text_;
};

struct Range {
  double from = 0, to = 1;
  double step = 0;
};

class Slider : public Control {
 public:
  explicit Slider(Range range = {});

  void set(double value);
  double value() const { return value_; }
  const Range& range() const { return range_; }
  std::vector<std::string> names;  // of all values, or of the two ends

  std::function<void(double value)> onChange;
  std::function<void()> onRelease;

  void onBeginDrag(const PointerEvent&) override { draggedValue_ = value_; }
  void onDrag(const PointerEvent& event) override;
  void onEndDrag(const PointerEvent&) override;

 private:
  Range range_;
  double value_, draggedValue_ = 0;
};

class Toggle : public Control {
 public:
  void set(bool on) { isOn_ = on; }
  bool isOn() const { return isOn_; }
  std::function<void(bool on)> onChange;
  void onPointerClick(const PointerEvent&) override;

 private:
  bool isOn_ = false;
};

}  // namespace club
