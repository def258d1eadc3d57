// A button that the player can click or hold:
//
//   btnBuy->onClick([this] { clickBuy(); });
//   btnMore->onHold({.clickCallback = [this] { add(1); },
//                    .durationCallback = [this](int) { add(1); }});
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <type_traits>
#include <vector>

#include "core/Callback.h"
#include "host/View.h"

namespace club {

class Text;

// A function that may take the event. Only tabs use its result: true keeps the tab unselected.
class PointerHandler {
 public:
  template <class F>
    requires(!std::is_same_v<F, PointerHandler>)
  PointerHandler(F function)
      : call_([function = std::move(function)](const PointerEvent& event) mutable {
          if constexpr (std::is_same_v<decltype(callWithAcceptedArguments(function, event)), bool>)
            return callWithAcceptedArguments(function, event);
          else
            return callWithAcceptedArguments(function, event), false;
        }) {}
  bool operator()(const PointerEvent& event) const { return call_(event); }

 private:
  std::function<bool(const PointerEvent&)> call_;
};

struct HoldOptions {
  double clickThreshold = 0.5;
  double startSpeed = 10;
  double acceleration = 0;
  bool step = true;  // if false, the count may skip numbers
  // The seconds until the next call. Replaces `startSpeed` and `acceleration`.
  std::function<double(int count)> pause = {};
  std::function<void()> clickCallback = {};
  // `count` is 1 for the first call of a hold, and then grows.
  std::function<void(int count)> durationCallback = {};
};

struct ButtonLook {
  using Objects = std::vector<std::shared_ptr<Node>>;
  Objects down, up, select, scale;
  double scalerRatio = 1;
  std::vector<std::shared_ptr<Text>> txt;  // their colours change during a press
  std::optional<std::string> snd = "click";
  std::optional<double> sndVolume;
};

class VmButton : public View {
 public:
  // A new handler replaces the previous one of the same kind and tag.
  void onClick(PointerHandler function) { on(Kind::Click, defaultTag, std::move(function)); }
  void onClickIf(std::function<bool()> canClick, PointerHandler function);
  void onDown(PointerHandler function) { on(Kind::Down, defaultTag, std::move(function)); }
  void onUp(PointerHandler function) { on(Kind::Up, defaultTag, std::move(function)); }
  void onClick(const std::string& tag, PointerHandler function) { on(Kind::Click, tag, std::move(function)); }
  void onDown(const std::string& tag, PointerHandler function) { on(Kind::Down, tag, std::move(function)); }
  void onUp(const std::string& tag, PointerHandler function) { on(Kind::Up, tag, std::move(function)); }
  void removeClickHandler(const std::string& tag = defaultTag) { off(Kind::Click, tag); }

  void onHold(HoldOptions options);

  void acceptTouches(bool on) { acceptsTouches_ = on; }
  bool hasAction() const { return !registeredHandlers_.empty() && (!canClick_ || canClick_()); }
  bool repeatsWhileHeld() const { return has(Kind::Down) && has(Kind::Up); }
  void stayPressedAfterClick() { staysPressed_ = true; }

  void setLook(ButtonLook look);
  virtual void touchDown(bool pressed);
  void selectBtn();
  void unselectBtn();

  void onPointerDown(const PointerEvent&) override;
  void onPointerUp(const PointerEvent&) override;
  void onPointerClick(const PointerEvent&) override;
  bool accepts(MessageKind kind) const override;

  // The tag of the click handler that selects a tab
  static constexpr const char* changeState = "changeState";

 private:
  enum class Kind : uint8_t { Click, Down, Up };
  struct RegisteredHandler {
    Kind kind;
    std::string tag;
    PointerHandler function;
  };
  static constexpr const char* defaultTag = "1";

  std::vector<RegisteredHandler> registeredHandlers_;
  std::function<bool()> canClick_;
  std::unique_ptr<ButtonLook> look_;
  bool acceptsTouches_ = true, staysPressed_ = false, hasPressedTextColors_ = false;
  TaskHandle repeatTask_;

  void on(Kind kind, const std::string& tag, PointerHandler function);
  void off(Kind kind, const std::string& tag);
  bool has(Kind kind) const;
  bool callHandlers(Kind kind, const PointerEvent& event);  // returns true if any handler did
  void press(bool down);
  void setTextColors(bool pressed);
  void playClickSound() const;
  Task<> handleClick(PointerEvent event);
  Task<> repeat(std::shared_ptr<const HoldOptions> holding);
};

}  // namespace club
