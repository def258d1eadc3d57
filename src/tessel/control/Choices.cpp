#include "tessel/control/Choices.h"

#include "tessel/control/refill.h"

namespace club {

void Choices::initView(const Value& texts, const Value& initialKeys) {
  choices_.clear();
  for (const auto& [key, text] : texts.entries())
    choices_.push_back({key, initialKeys.hasElement(key.text()), {}});
  refill<ChoiceBar>(*this, choices_, [&](ChoiceBar& bar, const Choice& choice, size_t index) {
    bar.objectName = choice.key.text();
    bar.text->set(texts[choice.key]);
    bar.selected->show(choice.isSelected);
    bar.onClick([this, index] { toggle(index); });
    choices_[index].mark = bar.selected->sharedThis();
  });
}

void Choices::toggle(size_t index) {
  for (size_t i = 0; i < choices_.size(); ++i) {
    Choice& each = choices_[i];
    if (i != index && !isSingleChoice) continue;
    each.isSelected = i == index && !each.isSelected;
    each.mark->show(each.isSelected);
  }
}

Value Choices::selectedKeys() const {
  const Value keys = Value::list();
  for (const Choice& choice : choices_)
    if (choice.isSelected) keys.push(choice.key);
  return keys;
}

}  // namespace club
