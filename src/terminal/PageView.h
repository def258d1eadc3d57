// The page in the window, with the messages below it. If it has several sheets, the player sees one of them. If
// it's a dialog, he also sees the page that it covers.
#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "terminal/Layout.h"
#include "terminal/Styles.h"

namespace club::terminal {

class PageView {
 public:
  // Returns true if the page has changed. `coveredPage` is the page below its dialogs, if there are any.
  bool show(Page page, Page coveredPage, Window window, const std::string& message);
  void update(Window window, const std::string& message, bool mustLayOut = false);
  void turnToSheet(size_t number);
  void turnSheets(int count);  // the first sheet follows the last
  void turnToSheetWith(const Choice* choice);

  Window window() const { return window_; }
  const Page& page() const { return page_; }
  const Page& coveredPage() const { return coveredPage_; }
  size_t sheetNumber() const { return sheetNumber_; }
  size_t sheetCount() const { return sheetCount_; }
  bool isOnLastSheet() const { return sheetNumber_ == sheetCount_; }
  const Lines& lines() const { return lines_; }

  const std::vector<Choice>& choices() const { return choices_; }
  const Choice* findFirst(const auto& isWanted) const {
    const auto found = std::ranges::find_if(choices_, isWanted);
    return found == choices_.end() ? nullptr : &*found;
  }
  const Choice* find(const std::string& key) const;
  const Choice& choiceAt(const ClickArea& area) const { return choices_[area.choiceIndex]; }
  const std::vector<ClickArea>& clickAreas() const { return clickAreas_; }  // on the current sheet
  const ClickArea* clickAreaAt(size_t row, size_t column) const;
  bool isOnSheet(const Choice& choice) const;
  const Choice* tutorialTarget() const { return findFirst(&Choice::isTutorialTarget); }
  bool hasMatchDecision() const;

 private:
  Window window_{};
  Lines messageLines_;
  Page page_, coveredPage_;
  // A dialog keeps its size when a text disappears, so that its choices stay under the mouse.
  Window minBoxSize_{};
  size_t sheetNumber_ = 1, sheetCount_ = 1, coveredSheetNumber_ = 1;
  std::vector<Choice> choices_;
  Lines lines_;
  std::vector<ClickArea> clickAreas_;

  void layOutSheet();
};

}  // namespace club::terminal
