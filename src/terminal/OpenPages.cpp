#include "terminal/OpenPages.h"

#include <algorithm>
#include <functional>
#include <utility>

#include "host/Time.h"

namespace club::terminal {
namespace {

constexpr double timeToOpen = 0.5, timeToNotice = 0.25, timeToRead = 1,
                 timeBetweenPresses = 0.4;  // in seconds

double now() { return hostTime().realTime; }

}  // namespace

void OpenPages::open(const Page& page) {
  const bool wasOpen =
                 std::ranges::any_of(pages_, [&](const OpenPage& open) { return open.isSamePage(page); }),
             wasUnderDialog = wasOpen && pages_.back().dialog;
  if (!wasOpen && !page.dialog) closeDialogs();
  if (!wasOpen)
    pages_.push_back({page.title, page.dialog,
                      page.dialog ? std::exchange(positionsInClosedDialogs_[page.title], {}) : Position()});
  while (!isCurrentPage(page)) pages_.pop_back();
  // A page that opens by itself, such as a letter, surprises a player who is typing.
  isExpected_ = touchedAt_ >= openedAt_ || now() < touchedAt_ + timeToOpen;
  openedAt_ = now();
  readAt_ = now() + (wasUnderDialog ? 0 : timeToRead);
}

// A screen closes the dialogs below it. They open again when the player comes back.
void OpenPages::closeDialogs() {
  for (const OpenPage& open : pages_)
    if (open.dialog) positionsInClosedDialogs_[open.title] = open.position;
  std::erase_if(pages_, std::mem_fn(&OpenPage::dialog));
}

void OpenPages::recordTouch() { touchedAt_ = now(); }

bool OpenPages::canPlayerHaveNoticedPage(bool hasTyped) const {
  return now() >= openedAt_ + (!isExpected_ ? timeToRead : hasTyped ? 0 : timeToNotice);
}

bool OpenPages::canPlayerHaveReadPage() const { return now() >= readAt_; }

// A key that is held down must not answer a question.
void OpenPages::recordEarlyPress() { readAt_ = std::max(readAt_, now() + timeBetweenPresses); }

}  // namespace club::terminal
