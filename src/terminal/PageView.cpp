#include "terminal/PageView.h"

#include <utility>

#include "terminal/MatchView.h"
#include "terminal/Pitch.h"
#include "terminal/Touch.h"

namespace club::terminal {
namespace {

// Small boxes end in the same row, so that their buttons stay under the mouse during a conversation.
Lines placedOver(Lines screen, const Lines& box, Window window) {
  const size_t width = displayWidth(box.front()), left = (window.columns - width) / 2,
               freeRows = window.rows - std::min(window.rows, box.size()),
               above = freeRows - std::min(freeRows / 2, window.rows / 3);
  screen.resize(window.rows);
  for (size_t row = 0; row < window.rows; ++row) {
    const std::string line = padded(withoutStyles(screen[row]), left + width);
    const size_t from = truncateToWidth(line, left).size(), to = truncateToWidth(line, left + width).size();
    const bool isBox = row >= above && row < above + box.size();
    screen[row] = isBox ? styled(Style::Covered, line.substr(0, from)) + box[row - above] +
                              styled(Style::Covered, line.substr(to))
                        : styled(Style::Covered, line);
  }
  return screen;
}

}  // namespace

bool PageView::show(Page page, Page coveredPage, Window window, const std::string& message) {
  if (page.dialog != page_.dialog) {
    minBoxSize_ = {};
    if (!page_.dialog) coveredSheetNumber_ = sheetNumber_;
  }
  const bool hasChanged = page != page_, hasCoveredPageChanged = coveredPage != coveredPage_;
  if (hasChanged) page_ = std::move(page), choices_ = choicesOf(page_);
  coveredPage_ = std::move(coveredPage);
  update(window, message, hasChanged || hasCoveredPageChanged || isWatchingMatch());
  return hasChanged;
}

void PageView::update(Window window, const std::string& message, bool mustLayOut) {
  Lines messages = wrapped(message, window.columns);
  messages.resize(std::clamp<size_t>(messages.size(), 1, window.rows / 2));
  for (std::string& line : messages) line = styled(Style::Message, line);
  if (!mustLayOut && window == window_ && messages == messageLines_) return;
  window_ = window, messageLines_ = std::move(messages);
  layOutSheet();
}

void PageView::turnToSheet(size_t number) {
  if (std::exchange(sheetNumber_, number) != number) layOutSheet();
}

void PageView::turnSheets(int count) {
  turnToSheet((sheetNumber_ + sheetCount_ + count - 1) % sheetCount_ + 1);
}

void PageView::turnToSheetWith(const Choice* choice) {
  if (choice && !isWatchingMatch())
    for (size_t i = 0; i < sheetCount_ && !isOnSheet(*choice); ++i) turnSheets(1);
}

void PageView::layOutSheet() {
  const Window size{window_.rows - messageLines_.size(), window_.columns};
  Sheet sheet = isWatchingMatch() ? layOutMatch(*match::MatchScene::current(), page_, size, sheetNumber_)
                                  : layOut(page_, size, sheetNumber_, minBoxSize_);
  sheetCount_ = sheet.count;
  if (sheetNumber_ > sheetCount_) return turnToSheet(sheetCount_);
  if (isShownAsBox(page_, size)) {
    minBoxSize_ = {sheet.lines.size(), displayWidth(sheet.lines.front())};
    Sheet covered = layOut(coveredPage_, size, coveredSheetNumber_);
    sheet.lines = placedOver(withBarsAtBottom(std::move(covered), size.rows), sheet.lines, size);
  }
  lines_ = withBarsAtBottom(std::move(sheet), size.rows);
  append(lines_, messageLines_);
  lines_.resize(std::min(lines_.size(), window_.rows));
  clickAreas_ = paint(lines_).clickAreas;
}

const Choice* PageView::find(const std::string& key) const {
  return key.empty() ? nullptr : findFirst([&](const Choice& choice) { return choice.key == key; });
}

// The team doesn't ask the player if it decides by itself.
bool PageView::hasMatchDecision() const {
  const auto* const match = match::MatchScene::current();
  return !(match && match->info->isAuto()) && findFirst(isMatchDecision);
}

// Searches backwards, because the area of a button comes after the area of its row.
const ClickArea* PageView::clickAreaAt(size_t row, size_t column) const {
  const auto area = std::ranges::find_if(clickAreas_.rbegin(), clickAreas_.rend(), [&](const auto& each) {
    return each.row == row && column >= each.from && column < each.to;
  });
  return area == clickAreas_.rend() ? nullptr : &*area;
}

bool PageView::isOnSheet(const Choice& choice) const {
  return sheetCount_ == 1 || std::ranges::count(clickAreas_, choice.index, &ClickArea::choiceIndex) > 0;
}

}  // namespace club::terminal
