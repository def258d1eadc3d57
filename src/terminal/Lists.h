// A list shows as many rows as a phone has room for. On a page it takes the lines that are free, and `n` goes on in it.
#pragma once

#include <map>
#include <memory>
#include <utility>
#include <vector>

#include "terminal/ChoiceNumbers.h"
#include "terminal/Layout.h"
#include "tessel/control/ScrollList.h"

namespace club::terminal {

class Lists {
 public:
  explicit Lists(const ChoiceNumbers& numbers) : numbers_(&numbers) {}

  Page fill(Window window);  // the page in sight, with as many rows as the window holds
  bool hasMoreRows() const;  // further on
  void turn();               // to what comes next in each; after the last rows all begin anew
  bool turn(bool onward);    // or back, as far as there is more
  bool holds(const Node& row) const;
  void follow(const Node& touched);

 private:
  struct Filled {
    struct Length {
      const ScrollList* list;
      size_t rows;
      Vec2 size;  // its screen may have made it as it was
      bool operator==(const Length&) const = default;
    };
    std::vector<Length> lists;
    Window window;
    size_t lines = 0, sheets = 0;
    bool operator==(const Filled&) const = default;
  };
  const ChoiceNumbers* numbers_;
  std::vector<std::shared_ptr<ScrollList>> visibleLists_;  // but for those that show all by themselves
  Filled filled_;                                          // so it was when the page was full
  std::map<const ScrollList*, size_t> lastVisibleRows_;    // rows
  struct {
    std::weak_ptr<ScrollList> list;
    size_t row = 0, count = 0;  // with other rows it's another list
  } chosen_;

  Page read();
  Filled now(const Page& page, Window window) const;
  size_t rowOf(const ScrollList& list) const;
  void fill(ScrollList& list, Page& page, Window window);
  void fill(ScrollList& list, Page& page, Window window, size_t index);
};

void turn(ScrollList& list);  // by as much as shows; after the end it begins again

// One that would take long to go through can be had as a whole, until one of its rows is touched.
inline constexpr const char* wholeList = "/all";  // ends the key of that choice
bool canUnfold(const ScrollList& list);
void unfold(ScrollList& list);
bool isInWholeList(const Node& touched);
void foldAround(const Node& touched);

}  // namespace club::terminal
