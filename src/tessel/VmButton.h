// Every pressable object of the interface.
//
//   btnBuy->onClick([this] { clickBuy(); });
//   btnMore->onHold({.clickCallback = [this] { add(1); },
//                    .durationCallback = [this](int count) { add(count); }});
//
// One tap never reaches two buttons, and none acts while a screen is on its way: see `ClickGate`. What a
// click does is done at the end of its frame.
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

// What a button calls. It may leave out the event, and a click's may answer true to keep a tab from being
// chosen.
class Pressed {
 public:
  template <class F>
    requires(!std::is_same_v<F, Pressed>)
  Pressed(F function)
      : call_([function = std::move(function)](const PointerEvent& event) mutable {
          if constexpr (std::is_same_v<decltype(callWith(function, event)), bool>)
            return callWith(function, event);
          else
            return callWith(function, event), false;
        }) {}
  bool operator()(const PointerEvent& event) const { return call_(event); }

 private:
  std::function<bool(const PointerEvent&)> call_;
};

// A button held down repeats, faster and faster.
struct Holding {
  double clickThreshold = 0.5;                  // seconds until it begins; a shorter press is a click
  double startSpeed = 10;                       // repeats a second
  double acceleration = 0;                      // more of them with every second
  bool step = true;                             // each repeat counts one; else as many as the time was worth
  std::function<double(int count)> pause = {};  // in place of these speeds: seconds after so many repeats
  std::function<void()> clickCallback = {};
  std::function<void(int count)> durationCallback = {};
};

// How a button shows that it is pressed or chosen, and what it does by itself.
struct ButtonLook {
  using Objects = std::vector<std::shared_ptr<Node>>;
  Objects down, up, select, scale;  // shown while pressed, not pressed, chosen; made larger while pressed
  double scalerRatio = 1;
  std::vector<std::shared_ptr<Text>> txt;  // change colours with their shadows
  std::optional<std::string> snd = "click";
  std::optional<double> sndVolume;
};

class VmButton : public View {
 public:
  // A function takes the place of the last one, unless it has a tag of its own.
  void onClick(Pressed function) { on(Kind::Click, defaultTag, std::move(function)); }
  // Only while it can: else a touch does nothing, and who reads the screen isn't offered one.
  void onClickWhile(std::function<bool()> can, Pressed function);
  void onDown(Pressed function) { on(Kind::Down, defaultTag, std::move(function)); }
  void onUp(Pressed function) { on(Kind::Up, defaultTag, std::move(function)); }
  void onDragMove(Pressed function) { on(Kind::Drag, defaultTag, std::move(function)); }
  void onDragEnd(Pressed function) { on(Kind::EndDrag, defaultTag, std::move(function)); }
  // Something else was dragged here: the event's `pressed`.
  void onDropped(Pressed function) { on(Kind::Drop, defaultTag, std::move(function)); }
  void onClick(const std::string& tag, Pressed function) { on(Kind::Click, tag, std::move(function)); }
  void onDown(const std::string& tag, Pressed function) { on(Kind::Down, tag, std::move(function)); }
  void onUp(const std::string& tag, Pressed function) { on(Kind::Up, tag, std::move(function)); }
  void offClick(const std::string& tag = defaultTag) { off(Kind::Click, tag); }
  void offDown(const std::string& tag = defaultTag) { off(Kind::Down, tag); }
  void offUp(const std::string& tag = defaultTag) { off(Kind::Up, tag); }

  void onHold(Holding holding);

  void onPointEventHandle(bool on) { isReacting_ = on; }  // whether it takes touches at all
  bool hasAction() const {
    return !registered_.empty() && (!canClick_ || canClick_());
  }  // if it's touched now
  void setMultiClickEnabled(bool on) { allowsMultiClick_ = on; }  // together with other buttons
  void selectWhenClick() { isHeldPressed_ = true; }               // as tabs do

  ButtonLook& look();
  virtual void touchDown(bool pressed);
  void selectBtn();
  void unselectBtn();

  void onPointerDown(const PointerEvent&) override;
  void onPointerUp(const PointerEvent&) override;
  void onPointerClick(const PointerEvent&) override;
  void onBeginDrag(const PointerEvent&) override;
  void onDrag(const PointerEvent&) override;
  void onEndDrag(const PointerEvent&) override;
  void onDrop(const PointerEvent&) override;
  bool takes(Handles what) const override;

  static constexpr const char* changeState = "changeState";  // called last, unless another one answered true

 private:
  enum class Kind : uint8_t { Click, Down, Up, BeginDrag, Drag, EndDrag, Drop };
  struct Registered {
    Kind kind;
    std::string tag;
    Pressed function;
  };
  static constexpr const char* defaultTag = "1";

  std::vector<Registered> registered_;
  std::function<bool()> canClick_;    // act at a click; null: at any time
  std::unique_ptr<ButtonLook> look_;  // most have none of their own
  bool isReacting_ = true, allowsMultiClick_ = false, isHeldPressed_ = false;
  TaskHandle repeating_;

  void on(Kind kind, const std::string& tag, Pressed function);
  void off(Kind kind, const std::string& tag);
  bool has(std::initializer_list<Kind> kinds) const;
  bool call(Kind kind, const PointerEvent& event);
  void press(bool down);
  void exchangeTextColor();
  void playClick() const;
  Task<> clicked(PointerEvent event);
  Task<> repeat(std::shared_ptr<const Holding> holding);
};

}  // namespace club
