#include "terminal/OpenPages.h"

#include <algorithm>
#include <functional>
#include <utility>

#include "tessel/PressTimes.h"

namespace club::terminal {

void OpenPages::open(const Page& page) {
  const bool wasOpen =
      std::ranges::any_of(pages_, [&](const OpenPage& open) { return open.isSamePage(page); });
  wasUnderDialog_ = wasOpen && pages_.back().dialog;
  if (!wasOpen && !page.dialog) closeDialogs();
  if (!wasOpen)
    pages_.push_back({page.title, page.dialog,
                      page.dialog ? std::exchange(positionsInClosedDialogs_[page.title], {}) : Position()});
  while (!isCurrentPage(page)) pages_.pop_back();
  openedAt_ = hostTime().realTime;
  if (!wasOpen) pages_.back().isExpected = followsTouch();
}

// A screen closes the dialogs below it. They open again when the player comes back.
void OpenPages::closeDialogs() {
  for (const OpenPage& open : pages_)
    if (open.dialog) positionsInClosedDialogs_[open.title] = open.position;
  std::erase_if(pages_, std::mem_fn(&OpenPage::dialog));
}

bool OpenPages::isAnswerToTouch() const { return openedAt_ < touchedAt_ + timeToOpen; }

// A page that opens by itself surprises a player who is typing.
bool OpenPages::canPlayerHaveNoticedPage(double pressedAt) const {
  return pressedAt >= openedAt_ + (isAnswerToTouch() ? timeToNotice : timeToRead);
}

// The player expects a question only if it opens right after his touch.
bool OpenPages::followsTouch() const { return expectsQuestion_ && openedAt_ < touchedAt_ + timeToAnswer; }

bool OpenPages::canPlayerHaveReadPage(double pressedAt) const {
  return wasUnderDialog_ || pressedAt > openedAt_ + (followsTouch() ? 0 : timeToRead);
}

}  // namespace club::terminal
