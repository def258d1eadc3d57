#include "tessel/control/Dropdown.h"

#include "host/Labels.h"
#include "tessel/control/addPart.h"

namespace club {
namespace {

constexpr Color selectedColor{0.98, 0.92, 0.275, 1};
constexpr double unfoldingTime = 0.2;

constexpr Event<const Dropdown*> Touched{"Dropdown_Touched"};

struct Entry : VmButton {
  Ui<Text> text{this, "text"};
  Ui<Node> sign{this, "sign"};
};

}  // namespace

Dropdown::Dropdown() {
  entries->hide();
  entries->scale.y = 0;
  btnOpen->onClick([this] {
    sendSafely(Touched, this);
    setOpen(!isOpen_);
  });
  listeners_.on(Touched, [this](const Dropdown* other) {
    if (other != this) setOpen(false);
  });
}

void Dropdown::setOpen(bool isOpen) {
  if (isOpen == isOpen_) return;
  isOpen_ = isOpen;
  entries->show();
  if (animation_) animation_->kill();
  animation_ =
      tween(*entries, unfoldingTime).to(entries->scale.y, isOpen).then([this] { entries->show(isOpen_); });
}

void Dropdown::initView(const Value& texts, const Value& initialKey) {
  texts_ = texts;
  entries->clearChildrenNow();
  setOpen(false);
  for (const auto& [key, text] : texts.entries()) {
    Entry& entry = *addPart<Entry>(*entries, key.text());
    entry.text->set(text);
    entry.onClick([this, key] {
      setOpen(false);
      select(key);
      onChange(selectedKey_);
    });
  }
  select(initialKey);
}

void Dropdown::select(const Value& key) {
  selectedKey_ = key;
  const std::string name = key.text();
  for (const auto& child : entries->children()) {
    const Entry& entry = static_cast<Entry&>(*child);
    const bool isSelected = child->objectName == name;
    entry.text->color = isSelected ? selectedColor : Color{};
    entry.sign->show(isSelected);
  }
  selected->set(texts_[name]);
  placeholder->show(!texts_.has(name));
}

ICON_LABELS({"entries/sign", "(chosen)"});

}  // namespace club
