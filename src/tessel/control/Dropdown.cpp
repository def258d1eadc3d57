#include "tessel/control/Dropdown.h"

#include "tessel/control/addPart.h"

namespace club {
namespace {

constexpr Color chosenColor{0.98, 0.92, 0.275, 1};

struct Entry : VmButton {
  Ui<Text> text{this, "text"};
  Ui<Node> sign{this, "sign"};
};

}  // namespace

Dropdown::Dropdown() {
  entries->hide();
  btnOpen->onClick([this] { entries->show(!entries->shown()); });
}

void Dropdown::initView(const Value& texts, const Value& chosen) {
  texts_ = texts;
  entries->clearChildrenNow();
  entries->hide();
  for (const auto& [key, text] : texts.entries()) {
    Entry& entry = *addPart<Entry>(*entries, key.text());
    entry.text->set(text);
    entry.onClick([this, key] {
      entries->hide();
      choose(key);
      changed(chosen_);
    });
  }
  choose(chosen);
}

void Dropdown::choose(const Value& key) {
  chosen_ = key;
  const std::string name = key.text();
  for (const auto& child : entries->children()) {
    const Entry& entry = static_cast<Entry&>(*child);
    const bool isChosen = child->name == name;
    entry.text->color = isChosen ? chosenColor : Color{};
    entry.sign->show(isChosen);
  }
  selected->set(texts_[name]);
  placeholder->show(!texts_.has(name));
}

}  // namespace club
