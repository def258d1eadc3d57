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

const KeyHint helpHint{{Key::Line, "?"}, "?: help"};

KeyHints sheetHints(const PageView& view) {
  if (view.sheetCount() == 1) return {};
  return {{{Key::PageDown}, view.isOnLastSheet() ? "PgDn: top" : "PgDn: more"}};
}

KeyHints hintsWhileMoving(const PageContext& page, const Choice& carried) {
  const Choice* const target = page.selection.highlighted();
  const std::string moving = "Moving " + nameOf(carried);
  KeyHints hints;
  if (!target || target == &carried)
    hints = {{{}, moving + ": select a player"}};
  else
    hints = {{{}, moving}, {{Key::Line}, "Enter: move to " + nameOf(*target)}};
  for (KeyHint& hint : sheetHints(page.view)) hints.push_back(std::move(hint));
  hints.push_back({{Key::Escape}, "Esc: cancel"});
  return hints;
}

KeyHints enterHints(const PageContext& page) {
  const Selection& selection = page.selection;
  const Choice *const highlighted = selection.highlighted(), *const suggested = selection.suggested();
  if (const Choice* const button = selection.confirmingButton())
    return {{{Key::Line}, "Enter: go to " + nameOf(*button)}};
  if (highlighted && !needsValue(*highlighted->view))
    return {{{Key::Line},
             (canOnlyBeMoved(*highlighted) ? "Enter: move " : "Enter: ") +
                 distinctNameOf(*highlighted, page.view.choices())}};
  if (page.canTurnSheetWithEnter()) return {{{Key::Line}, "Enter: more"}};
  if (suggested && !selection.selected()) return {{{Key::Next}, "Tab, then Enter: " + nameOf(*suggested)}};
  if (!highlighted && !page.view.choices().empty() && !isWatchingMatch()) return {{{}, "Arrows: select"}};
  return {};
}

KeyHints hintsForSelecting(const PageContext& page) {
  const Choice* const highlighted = page.selection.highlighted();
  KeyHints hints;
  if (highlighted && dynamic_cast<const Slider*>(&*highlighted->view))
    hints.push_back({{}, "Left/Right: " + nameOf(*highlighted)});
  for (KeyHint& hint : enterHints(page)) hints.push_back(std::move(hint));
  if (highlighted && isLineUpSlot(*highlighted->view) && !canOnlyBeMoved(*highlighted))
    hints.push_back({{Key::Space}, "Space or drag: move"});
  if (highlighted && repeatsWhileHeld(*highlighted)) hints.push_back({{}, "Hold Enter: repeat"});
  if (!page.canTurnSheetWithEnter())
    for (KeyHint& hint : sheetHints(page.view)) hints.push_back(std::move(hint));
  if (page.isMatchPausedBySelection())
    hints.push_back({{Key::Escape}, "Esc: play on"});
  else if (canPauseMatch() && !isDialogOverMatch() && !page.view.choices().empty() &&
           (!highlighted || page.view.hasMatchDecision()))
    hints.push_back({{Key::Next}, "Tab: pause and select"});
  return hints;
}

}  // namespace

KeyHints keyHintsFor(const PageContext& page, const std::string& typedText, size_t width) {
  if (!typedText.empty()) {  // Enter executes the typed text instead of the highlighted choice
    const Choice* const choice = parseLine(page.view.choices(), typedText).choice;
    return choice ? KeyHints{{{}, "Enter: " + distinctNameOf(*choice, page.view.choices())}} : KeyHints{};
  }
  if (page.messages.isAbout(MessageLine::Topic::Help)) return {{{Key::Line}, "Enter: close help"}};
  if (page.messages.isAbout(MessageLine::Topic::Leaving)) return {{{Key::Line}, "Enter: keep playing"}};
  const Choice* const carried = page.selection.carried();
  if (carried) return hintsWhileMoving(page, *carried);
  KeyHints hints = hintsForSelecting(page);
  hints.push_back(helpHint);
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
