#include "terminal/Layout.h"

#include <algorithm>
#include <functional>
#include <utility>

#include "libs/Text.h"
#include "terminal/Drawings.h"
#include "terminal/Sections.h"
#include "terminal/Sheets.h"
#include "terminal/Styles.h"
#include "tessel/control/ButtonGroup.h"

namespace club::terminal {
namespace {

constexpr size_t minRowsPerBarLine = 3;

std::string balanceText(const Choice& choice) {
  return clickable(choice.index, styled(Style::Caption, choice.label.caption + ' ') + choice.label.text);
}

void forEachBarEntry(const Page& page, const auto& handle) {
  for (const Section& bar : page.bars)
    for (const auto* entries : {&bar.looseEntries, &bar.rows})
      for (const Entry& entry : *entries) handle(entry);
}

Lines styledAsBar(Lines lines, size_t width) {
  for (std::string& line : lines) line = styled(Style::Bar, padded(line, width));
  return lines;
}

Lines barLines(const Page& page, size_t width) {
  Lines buttons;
  forEachBarEntry(page, [&](const Entry& entry) {
    if (isButton(entry) && !isBalance(entry)) buttons.push_back(looseText(entry));
  });
  if (!page.exits.empty())
    buttons.push_back(
        clickable(page.exits.front().index, styled(Style::Key, terminalFeatures.canMoveCursor ? "Esc" : "b") +
                                                signOf(page.exits.front().label.states) +
                                                wordsOf(page.exits.front().label)));
  return page.dialog ? wrappedItems(buttons, width) : styledAsBar(wrappedItems(buttons, width), width);
}

Lines headLines(const Page& page, const std::string& sheetLabel, size_t width) {
  Lines texts{styled(Style::Title, page.title.empty() ? "" : ' ' + toUpperCase(page.title) + ' '), page.score,
              sheetLabel},
      balances;
  forEachBarEntry(page, [&](const Entry& entry) {
    if (!isButton(entry)) texts.push_back(entryText(entry));
    if (isBalance(entry)) balances.push_back(balanceText(entry.choices.front()));
  });
  std::erase(texts, "");
  const auto fitsInOneLine = [&](const std::string& gap) {
    return displayWidth(join(texts, gap) + gap + join(balances, gap)) <= width;
  };
  // A longer balance makes the gaps smaller, because another line would move the page.
  const std::string gap = !fitsInOneLine(columnGap) && fitsInOneLine(" ") ? " " : columnGap,
                    balanceLine = join(balances, gap);
  Lines lines = gap == columnGap ? wrappedItems(texts, width) : Lines{join(texts, gap)};
  if (displayWidth(balanceLine) > width) {
    append(lines, wrappedItems(balances, width));
  } else if (!balanceLine.empty()) {
    if (lines.empty() || displayWidth(lines.back() + gap + balanceLine) > width) lines.emplace_back();
    lines.back() = padded(lines.back(), width - displayWidth(balanceLine)) + balanceLine;
  }
  return page.dialog ? lines : styledAsBar(std::move(lines), width);
}

Lines spacedLines(const std::vector<Section>& sections, size_t width, size_t room) {
  Lines unspacedLines = allLines(sections, width), all;
  if (unspacedLines.size() + sections.size() > room) return unspacedLines;
  for (const Section& section : sections) {
    if (!all.empty() && section.depth == 0) all.emplace_back();
    append(all, allLines({section}, width));
  }
  return all;
}

// Returns the title, the balances and the tabs, which are on all sheets.
Lines headOf(const Page& page, size_t sheetNumber, size_t sheetCount, size_t width) {
  const std::string next = terminalFeatures.canMoveCursor ? "" : "n: next";
  Lines lines =
      headLines(page, sheetCount > 1 ? format("%zu of %zu ", sheetNumber, sheetCount) + next : "", width);
  append(lines, allLines(page.tabs, width));
  return lines;
}

Sheet sheetOf(Page page, Window window, size_t sheetNumber) {
  const size_t width = window.columns;
  Lines bars = barLines(page, width);
  if (bars.size() * minRowsPerBarLine > window.rows) {
    for (const Section& bar : page.bars) page.body.push_back({"", bar.looseEntries, bar.rows});
    page.bars.clear();
    bars = barLines(page, width);
  }
  sortByImportance(page);
  const size_t bodyWidth = widthBesideDrawings(page, width),
               rowsAboveBars = window.rows - std::min(window.rows, bars.size());
  const auto addDrawings = [&](Lines& lines) { return placeDrawings(page, {rowsAboveBars, width}, lines); };
  Lines lines = headOf(page, 1, 1, width);
  if (lines.size() + allLines(page.body, bodyWidth).size() <= rowsAboveBars) {
    append(lines, spacedLines(page.body, bodyWidth, rowsAboveBars - lines.size()));
    addDrawings(lines);
    return {std::move(lines), std::move(bars), 1};
  }
  lines = headOf(page, 1, 2, width);
  const size_t room = std::max(rowsAboveBars, lines.size() + 1) - lines.size();
  std::vector<Lines> sheets = sheetsOf(page.body, room, width);
  // Drawings stand beside the full-width text if the first sheet has room. Otherwise, the text becomes narrower.
  Lines firstSheet = lines;
  append(firstSheet, sheets.front());
  if (bodyWidth < width && !addDrawings(firstSheet)) sheets = sheetsOf(page.body, room, bodyWidth);
  const size_t sheetIndex = (sheetNumber - 1) % sheets.size();
  lines = headOf(page, sheetIndex + 1, sheets.size(), width);
  append(lines, std::move(sheets[sheetIndex]));
  addDrawings(lines);
  return {std::move(lines), std::move(bars), sheets.size()};
}

// ---- Dialogs ----

constexpr size_t minRowsForBox = 12, minColumnsForBox = 50;
constexpr size_t boxWidths[] = {42, 66};

}  // namespace

bool isBalance(const Choice& choice) {
  return choice.isOnAllSheets && !choice.label.caption.empty() &&
         !nearest<const ButtonGroup>(choice.view->parent());
}

bool isBalance(const Entry& entry) {
  return entry.choices.size() == 1 && entry.cells.empty() && isBalance(entry.choices.front());
}

void sortByImportance(Page& page) {
  for (Section& section : page.body) std::ranges::stable_partition(section.looseEntries, isMainAction);
  moveToFront(page.body,
              [](const Section& section) { return std::ranges::any_of(section.looseEntries, isMainAction); });
  moveToFront(page.body, &Section::isMainActionSubject);
  moveToFront(page.body, &Section::isSpeech);
}

void moveContinueButtonsToEnd(Page& page) {
  page.bars.push_back(takeEntries(page.body, [](const Entry& entry) {
    return entry.cells.empty() && entry.choices.size() == 1 && entry.choices[0].onlyContinues;
  }));
}

void arrangeBox(Page& page) {
  // Below the list, so that the list stays in its place when the speech ends
  std::ranges::stable_partition(page.body, std::not_fn(&Section::isSpeech));
  for (Section& section : page.body) section.isSpeech = false;
  moveContinueButtonsToEnd(page);
}

bool isShownAsBox(const Page& page, Window window) {
  return terminalFeatures.canMoveCursor && page.dialog && page.score.empty() &&
         window.rows >= minRowsForBox && window.columns >= minColumnsForBox;
}

Sheet layOut(Page page, Window window, size_t sheetNumber, Window minBoxSize) {
  for (Section& section : page.body)
    if (page.dialog && section.isSpeech) section.heading.clear();  // the dialog's title names the speaker
  if (!isShownAsBox(page, window)) return sheetOf(std::move(page), window, sheetNumber);
  const std::string title = ucfirst(std::exchange(page.title, ""));
  arrangeBox(page);
  constexpr size_t edges = 2;  // the first and the last row of the frame
  const auto layOutInside = [&](size_t width) {
    const Sheet inside = sheetOf(page, {window.rows - edges, width - frameWidth}, sheetNumber);
    const size_t minRows = std::clamp(minBoxSize.rows, edges, window.rows) - edges;
    return Sheet{withBarsAtBottom(inside, minRows), {}, inside.count};
  };
  constexpr size_t fewLines = 6;
  for (const size_t width : boxWidths) {
    if (width > window.columns) break;
    if (width < minBoxSize.columns) continue;
    const Sheet box = layOutInside(width);
    if (box.count == 1 && (width != boxWidths[0] || box.lines.size() <= fewLines))
      return {framed(box.lines, title, width), {}, 1};
  }
  const Sheet box = layOutInside(window.columns);
  return {framed(box.lines, title, window.columns), {}, box.count};
}

Lines withBarsAtBottom(Sheet sheet, size_t minRows) {
  auto& [lines, bars, count] = sheet;
  lines.resize(std::max(lines.size() + bars.size(), minRows) - bars.size());
  append(lines, std::move(bars));
  return std::move(lines);
}

}  // namespace club::terminal
