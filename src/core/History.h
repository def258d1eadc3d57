// A setting that several parts of the program change and later restore, in any order:
//
//   History<Handler> history{[this] { return handler; }, [this](Handler h) { handler = h; }};
//   history.push(mine, "tutorial");
//   history.pop("tutorial");       // restores the earlier value, unless another value was pushed since
#pragma once

#include <algorithm>
#include <functional>
#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace club {

template <class T>
class History {
 public:
  History(std::function<T()> get, std::function<void(T)> set) : get_(std::move(get)), set_(std::move(set)) {}

  // A push with a tag replaces the earlier push with this tag.
  void push(T value, const std::string& tag = "") {
    T oldValue = get_();
    set_(std::move(value));
    std::optional<T> taggedValue = tag.empty() ? std::nullopt : take(find(tag));
    savedValues_.push_back({tag, taggedValue ? std::move(*taggedValue) : std::move(oldValue)});
  }
  void pop(const std::string& tag = "") {
    if (auto savedValue = take(find(tag))) set_(std::move(*savedValue));
  }
  std::optional<T> peek(const std::string& tag = "") const {
    const size_t index = find(tag);
    return index < savedValues_.size() ? std::optional(savedValues_[index].value) : std::nullopt;
  }
  bool empty() const { return savedValues_.empty(); }

 private:
  struct SavedValue {
    std::string tag;
    T value;
  };
  std::function<T()> get_;
  std::function<void(T)> set_;
  std::vector<SavedValue> savedValues_;

  size_t find(const std::string& tag) const {
    size_t index = savedValues_.size();
    while (index > 0 && savedValues_[index - 1].tag != tag) --index;
    return index > 0 ? index - 1 : savedValues_.size();
  }
  std::optional<T> take(size_t index) {
    if (index >= savedValues_.size()) return {};
    std::optional<T> value = std::move(savedValues_[index].value);
    if (index + 1 < savedValues_.size()) savedValues_[index + 1].value = *std::exchange(value, std::nullopt);
    savedValues_.erase(savedValues_.begin() + static_cast<std::ptrdiff_t>(index));
    return value;
  }
};

}  // namespace club
