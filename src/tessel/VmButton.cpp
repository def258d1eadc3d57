#include "tessel/VmButton.h"

#include <algorithm>
#include <utility>

#include "host/Graphics.h"
#include "host/Session.h"
#include "host/Time.h"
#include "tessel/ClickGate.h"
#include "tessel/Dialogs.h"
#include "tessel/Sounds.h"

namespace club {
namespace {

constexpr const char* holdTag = "pressing";

struct PressedButtons {
  std::vector<std::shared_ptr<VmButton>> buttons;
  // The button whose press was ignored. Its click is ignored, too.
  const VmButton* ignoredButton = nullptr;

  bool isEmpty() {
    std::erase_if(buttons, [](const auto& button) { return button->isDestroyed(); });
    return buttons.empty();
  }
  bool remove(const VmButton& button) {
    return std::erase_if(buttons, [&](const auto& pressed) { return pressed.get() == &button; }) > 0;
  }
};

void showAll(const ButtonLook::Objects& objects, bool on) {
  for (const auto& object : objects) object->show(on);
}

bool isCoveredByDialog(Node& object) {
  const auto top = dialogs().topDialog();
  const auto& canvas = object.root().canvas;
  return top && (!canvas || canvas->drawingOrder() < top->canvas->drawingOrder());
}

void swapColorsButNotAlpha(Text& text) {
  if (!text.shadow) return;
  std::swap(text.color, *text.shadow);
  std::swap(text.color.a, text.shadow->a);
}

}  // namespace

// ---- Registered functions ----

void VmButton::on(Kind kind, const std::string& tag, PointerHandler function) {
  off(kind, tag);
  registeredHandlers_.push_back({kind, tag, std::move(function)});
}

void VmButton::onClickIf(std::function<bool()> canClick, PointerHandler function) {
  onClick([canClick, function = std::move(function)](const PointerEvent& event) {
    return canClick() && function(event);
  });
  canClick_ = std::move(canClick);
}

void VmButton::off(Kind kind, const std::string& tag) {
  if (kind == Kind::Click && tag == defaultTag) canClick_ = nullptr;
  std::erase_if(registeredHandlers_,
                [&](const RegisteredHandler& r) { return r.kind == kind && r.tag == tag; });
}

// Copies the list, because a handler may remove itself.
bool VmButton::callHandlers(Kind kind, const PointerEvent& event) {
  bool answer = false;
  for (const RegisteredHandler& r : std::vector<RegisteredHandler>(registeredHandlers_))
    if (r.kind == kind && r.tag != changeState) answer |= r.function(event);
  return answer;
}

bool VmButton::has(Kind kind) const {
  return std::ranges::count(registeredHandlers_, kind, &RegisteredHandler::kind) > 0;
}

// Buttons ignore drags, so that they scroll the list behind the button.
bool VmButton::accepts(MessageKind kind) const {
  return acceptsTouches_ && kind != View::Drag && kind != View::Drop;
}

// ---- Touches ----

void VmButton::onPointerDown(const PointerEvent& event) {
  auto& pressed = service<PressedButtons>();
  const bool isAccepted = pressed.isEmpty() && clickGate().isOpen();
  pressed.ignoredButton = isAccepted ? nullptr : this;
  if (!isAccepted) return;
  pressed.buttons.push_back(sharedThis<VmButton>());
  press(true);
  callHandlers(Kind::Down, event);
}

void VmButton::onPointerUp(const PointerEvent& event) {
  if (!service<PressedButtons>().remove(*this)) return;
  const bool isKeptPressed =
      staysPressed_ && countsAsClick(event) && clickGate().isOpen() && !event.isDragging;
  if (!isKeptPressed) press(false);
  callHandlers(Kind::Up, event);
}

void VmButton::onPointerClick(const PointerEvent& event) {
  // Copied, because `onPointerUp` changes the list
  const auto [pressed, ignoredButton] = service<PressedButtons>();
  bool hasOtherButton = false;
  for (const auto& button : pressed) {
    if (button->isDestroyed()) continue;
    button->onPointerUp(event);
    hasOtherButton |= button.get() != this;
  }
  if (hasOtherButton || ignoredButton == this || !clickGate().isOpen()) return;
  clickGate().openAfterNextFrame();
  run(handleClick(event));
}

Task<> VmButton::handleClick(PointerEvent event) {
  co_await waitForEndOfFrame();
  // Since the click, the button may have been disabled, hidden or covered by a dialog.
  if (!acceptsTouches_ || !isVisible() || isCoveredByDialog(*this)) co_return;
  playClickSound();
  const bool isRefused = callHandlers(Kind::Click, event);
  const auto change = std::ranges::find(registeredHandlers_, changeState, &RegisteredHandler::tag);
  if (change == registeredHandlers_.end()) co_return;
  if (isRefused)
    press(false);
  else
    PointerHandler(change->function)(event);  // a copy, because the handler may remove itself
}

void VmButton::playClickSound() const {
  static const ButtonLook defaultLook;
  const ButtonLook& look = look_ ? *look_ : defaultLook;
  if (look.snd) UISoundManager::play(*look.snd, look.sndVolume.value_or(CommonConstants::UISoundVolume));
}

// ---- Holding a button down ----

void VmButton::onHold(HoldOptions options) {
  const auto sharedOptions = std::make_shared<const HoldOptions>(std::move(options));
  const auto pressedAt = std::make_shared<double>(0);
  onDown(holdTag, [this, sharedOptions, pressedAt] {
    *pressedAt = hostTime().gameTime;
    repeatTask_ = run(repeat(sharedOptions));
  });
  onUp(holdTag, [this, sharedOptions, pressedAt] {
    repeatTask_.stop();
    if (hostTime().gameTime - *pressedAt < sharedOptions->clickThreshold && sharedOptions->clickCallback)
      sharedOptions->clickCallback();
  });
}

Task<> VmButton::repeat(std::shared_ptr<const HoldOptions> options) {
  co_await seconds(options->clickThreshold);
  const double startedAt = hostTime().gameTime;
  double lastCallAt = startedAt;
  int count = 1;
  if (options->durationCallback) options->durationCallback(count);
  while (options->pause) {
    co_await seconds(options->pause(count));
    ++count;
    if (options->durationCallback) options->durationCallback(count);
  }
  while (true) {
    co_await nextFrame();
    const double now = hostTime().gameTime;
    const double speed = options->startSpeed + (now - startedAt) * options->acceleration;
    const int dueClicks = static_cast<int>((now - lastCallAt) * speed);
    if (dueClicks < 1) continue;
    lastCallAt = now;
    count += options->step ? 1 : dueClicks;
    if (options->durationCallback) options->durationCallback(count);
  }
}

// ---- Appearance ----

void VmButton::setLook(ButtonLook look) {
  look_ = std::make_unique<ButtonLook>(std::move(look));
  touchDown(false);
  showAll(look_->select, false);
}

void VmButton::press(bool down) {
  touchDown(down);
  setTextColors(down);
}

void VmButton::touchDown(bool pressed) {
  if (!look_) return;
  showAll(look_->up, !pressed);
  showAll(look_->down, pressed);
  const double ratio = pressed ? look_->scalerRatio : 1;
  for (const auto& object : look_->scale) object->scale = {ratio, ratio};
}

// A tapped tab is first pressed and then selected, but its colours must be swapped only once.
void VmButton::setTextColors(bool pressed) {
  if (!look_ || std::exchange(hasPressedTextColors_, pressed) == pressed) return;
  for (const auto& text : look_->txt)
    if (isAlive(text)) swapColorsButNotAlpha(*text);
}

void VmButton::selectBtn() {
  touchDown(true);
  if (look_ && !look_->select.empty()) {
    showAll(look_->down, false);
    showAll(look_->select, true);
  }
  setTextColors(true);
}

void VmButton::unselectBtn() {
  touchDown(false);
  if (look_) showAll(look_->select, false);
  setTextColors(false);
}

}  // namespace club
