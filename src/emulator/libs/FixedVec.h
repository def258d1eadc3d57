// A list with a fixed capacity, so that simulating a frame allocates no memory
#pragma once

#include <algorithm>
#include <array>
#include <cstddef>
#include <initializer_list>
#include <memory>
#include <stdexcept>
#include <type_traits>

namespace emulator {

template <class T, std::size_t N>
class FixedVec {
 public:
  using value_type = T;

  constexpr FixedVec() {
    // Constant expressions need all items to be initialised.
    if (std::is_constant_evaluated()) std::construct_at(&items_, std::array<T, N>{});
  }
  constexpr FixedVec(std::initializer_list<T> items) : FixedVec() {
    for (const T& item : items) push_back(item);
  }

  constexpr void push_back(const T& item) {
    if (size_ == N) throw std::length_error("FixedVec: no room for another item");
    std::construct_at(&items_[size_++], item);
  }
  constexpr void pop_back() { --size_; }
  constexpr void clear() { size_ = 0; }

  constexpr void erase(std::size_t index) {
    for (std::size_t i = index + 1; i < size_; ++i) items_[i - 1] = items_[i];
    --size_;
  }

  constexpr std::size_t size() const { return size_; }
  constexpr bool empty() const { return size_ == 0; }
  static constexpr std::size_t capacity() { return N; }

  constexpr T& operator[](std::size_t i) { return items_[i]; }
  constexpr const T& operator[](std::size_t i) const { return items_[i]; }
  constexpr T& front() { return items_[0]; }
  constexpr const T& front() const { return items_[0]; }
  constexpr T& back() { return items_[size_ - 1]; }
  constexpr const T& back() const { return items_[size_ - 1]; }
  constexpr T* data() { return items_.data(); }
  constexpr const T* data() const { return items_.data(); }
  constexpr T* begin() { return data(); }
  constexpr T* end() { return data() + size_; }
  constexpr const T* begin() const { return data(); }
  constexpr const T* end() const { return data() + size_; }

 private:
  // The union prevents the constructors of unused items from running.
  union {
    std::array<T, N> items_;
  };
  std::size_t size_ = 0;
};

template <class List, class Item>
constexpr bool contains(const List& list, const Item& item) {
  return std::ranges::find(list, item) != std::ranges::end(list);
}

}  // namespace emulator
