#include "tessel/control/Choices.h"

#include <algorithm>

#include "tessel/control/refill.h"

namespace club {

void Choices::initView(const Value& texts, const Value& chosen) {
  choices_.clear();
  const auto isChosen = [&](const Value& key) {
    return chosen.isList() && std::ranges::count(chosen.elements(), key.text(), &Value::text) > 0;
  };
  for (const auto& [key, text] : texts.entries()) choices_.push_back({key, isChosen(key)});
  refill<ChoiceBar>(*this, choices_, [&](ChoiceBar& bar, const Choice& choice, size_t place) {
    static_cast<Node&>(bar).name = choice.key.text();
    bar.text->set(texts[choice.key]);
    bar.selected->show(choice.on);
    bar.onClick([this, &bar, place] {
      bool& on = choices_[place].on;
      on = !on;
      bar.selected->show(on);
    });
  });
}

Value Choices::chosen() const {
  const Value keys = Value::list();
  for (const auto& [key, on] : choices_)
    if (on) keys.push(key);
  return keys;
}

}  // namespace club
