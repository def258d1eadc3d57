#include "terminal/KeyHints.h"

#include "host/Controls.h"
#include "libs/Text.h"
#include "terminal/MatchView.h"
#include "terminal/Objects.h"
#include "terminal/ParsedLine.h"
#include "terminal/Touch.h"

namespace club::terminal {
namespace {

using Key = TerminalInput::Key;

constexpr const char* gap = "   ";
constexpr size_t minPromptWidth = 4;  // "> ", and two spaces before the hints

std::string sheetHint(const PageView& view) {
  return view.sheetCount() == 1 ? "" : view.isOnLastSheet() ? "PgDn: top" : "PgDn: more";
}

KeyHints hintsWhileMoving(const PageContext& page, const Choice& carried, const std::string& enterKeyAction) {
  return {{{}, "Moving " + nameOf(carried) + (enterKeyAction.empty() ? ": select a player" : "")},
          {{Key::Line}, enterKeyAction},
          {{Key::PageDown}, sheetHint(page.view)},
          {{Key::Escape}, "Esc: cancel"}};
}

KeyHint hintForSelecting(const PageContext& page) {
  const Choice* const suggested = page.selection.suggested();
  if (suggested && !page.selection.highlighted())
    return {{Key::Next}, "Tab, then Enter: " + nameOf(*suggested)};
  const bool canSelect = !page.selection.highlighted() && !page.view.choices().empty() && !isWatchingMatch();
  return {{}, canSelect ? "Arrows: select" : ""};
}

KeyHints hintsForKeys(const PageContext& page, const std::string& enterKeyAction) {
  const Choice* const highlighted = page.selection.highlighted();
  const auto isHighlighted = [&](const auto& isWanted) { return highlighted && isWanted(*highlighted); };
  const bool isSlider =
                 isHighlighted([](const Choice& each) { return dynamic_cast<const Slider*>(&*each.view); }),
             canMove = isHighlighted(
                 [](const Choice& each) { return isLineUpSlot(*each.view) && !canOnlyBeMoved(each); }),
             canPause = canPauseMatch() && !isDialogOverMatch() && !page.selection.selected() &&
                        !page.view.choices().empty() && (!highlighted || page.view.hasMatchDecision());
  return {{{}, isSlider ? "Left/Right: " + nameOf(*highlighted) : ""},
          enterKeyAction.empty() ? hintForSelecting(page) : KeyHint{{Key::Line}, enterKeyAction},
          {{Key::Space}, canMove ? "Space or drag: move" : ""},
          {{}, isHighlighted(repeatsWhileHeld) ? "Hold Enter: repeat" : ""},
          {{Key::PageDown}, page.canTurnSheetWithEnter() ? "" : sheetHint(page.view)},
          {{Key::Escape}, page.isMatchPausedBySelection() ? "Esc: play on" : ""},
          {{Key::Next}, canPause ? "Tab: pause and select" : ""},
          {{Key::Line, "?"}, page.isWritingText() ? "" : "?: help"}};
}

}  // namespace

KeyHints keyHintsFor(const PageContext& page, const std::string& typedText, const std::string& enterKeyAction,
                     size_t width) {
  if (!typedText.empty()) {  // Enter executes the typed text instead of the highlighted choice
    const Choice* const choice = parseLine(page.view.choices(), typedText).choice;
    return {{{}, choice ? "Enter: " + nameOf(*choice) : ""}};
  }
  if (page.messages.canBeClosed()) return {{{Key::Line}, enterKeyAction}};
  const Choice* const carried = page.selection.carried();
  KeyHints hints =
      carried ? hintsWhileMoving(page, *carried, enterKeyAction) : hintsForKeys(page, enterKeyAction);
  std::erase_if(hints, [](const KeyHint& hint) { return hint.text.empty(); });
  while (hints.size() > 1 && displayWidth(textOf(hints)) + minPromptWidth > width) hints.pop_back();
  return hints;
}

std::string textOf(const KeyHints& hints) {
  Lines texts;
  for (const KeyHint& hint : hints) texts.push_back(hint.text);
  return join(texts, gap);
}

// The hints end in the last column.
const KeyHint* hintAt(const KeyHints& hints, size_t column, size_t width) {
  size_t from = width - std::min(width, displayWidth(textOf(hints)));
  for (const KeyHint& hint : hints) {
    const size_t to = from + displayWidth(hint.text);
    if (column >= from && column < to) return &hint;
    from = to + displayWidth(gap);
  }
  return nullptr;
}

}  // namespace club::terminal
