#include "terminal/Layout.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <utility>

#include "host/Controls.h"
#include "libs/Text.h"
#include "terminal/ChoiceNumbers.h"
#include "terminal/Drawings.h"
#include "terminal/Labels.h"
#include "terminal/Rows.h"
#include "terminal/Styles.h"

namespace club::terminal {
namespace {

constexpr size_t minRowsPerBarLine = 3;

// ---- Sections ----

bool hasChoice(const Entry& entry) { return !entry.choices.empty(); }
bool isButton(const Entry& entry) { return hasChoice(entry) || entry.isDisabledButton; }
bool isMainAction(const Entry& entry) {
  return hasChoice(entry) ? entry.choices.front().isMainAction
                          : entry.isDisabledButton && entry.belongsToMainAction;
}

std::string entryText(const Entry& entry) {
  const Cell text = joined(entry.cells);
  if (!text.caption.empty() && looksNumeric(text.text))
    return styled(Style::Caption, text.caption) + ' ' + text.text;
  return trim(wordsOf(text) + ' ' + stateWords(text.states));
}

bool isLocked(const Entry& entry) {
  return !hasChoice(entry) && joined(entry.cells).states.contains(State::Locked);
}

bool isSentence(const std::string& text) {
  constexpr size_t several = 4;
  return std::string_view(".!?\"").find(text.empty() ? ' ' : text.back()) != std::string_view::npos &&
         split(text, " ").size() >= several;
}

std::string looseText(const Entry& entry) {
  if (isLocked(entry)) {
    const Cell text = joined(entry.cells);
    return std::string(displayWidth(keyLabel(entry.reservedNumber, wordsOf(text))), ' ') +
           withSign(text, Style::Faint);
  }
  if (entry.choices.size() == 1) {
    Cells cells = entry.cells;
    cells.push_back(labelWithValue(entry.choices.front()));
    return numberedText(entry.choices.front(), joined(cells));
  }
  Lines texts{entryText(entry)};
  for (const Choice& choice : entry.choices) texts.push_back(numberedLabel(choice));
  std::erase(texts, "");
  return join(texts, columnGap);
}

// Draws a slider between the names of its ends, or beside its value.
Cells sliderCells(const Slider& slider, const Choice& choice) {
  constexpr double maxSteps = 12;
  const auto [from, to, step] = slider.range();
  const double steps = step > 0 ? std::min(maxSteps, (to - from) / step) : maxSteps;
  std::string line;
  for (double i = 0, knobStep = std::round((slider.value() - from) / (to - from) * steps); i <= steps; ++i)
    line += i == knobStep ? styled(Style::Chosen, "●") : "─";
  const std::vector<std::string>& names = slider.names;
  const auto valueIndex = static_cast<size_t>(slider.value() - from);
  std::string left, right = valueIndex < names.size() ? names[valueIndex] : Value(slider.value()).text();
  if (names.size() == 2)
    left = clickableDrawing(choice.index, names[0]), right = clickableDrawing(choice.index, names[1]);
  return {{.text = wordsOf(choice.label)},
          {.text = left},
          {.text = clickableDrawing(choice.index, line)},
          {.text = right}};
}

bool addIfControl(const Entry& entry, std::vector<Entry>& rows) {
  if (entry.choices.size() != 1) return false;
  Entry row = entry;
  Choice& choice = row.choices.front();
  if (const auto* slider = dynamic_cast<const Slider*>(choice.view.get()))
    row.cells = sliderCells(*slider, choice);
  else if (const auto* toggle = dynamic_cast<const Toggle*>(choice.view.get()))
    row.cells = {{.text = wordsOf(choice.label), .states = {toggle->isOn() ? State::On : State::Off}}};
  else
    return false;
  choice.label = {}, choice.value.clear();
  rows.push_back(std::move(row));
  return true;
}

bool joinWithCaptions(const std::string& heading, std::string& captions) {
  const std::string plainCaptions = withoutStyles(captions);
  const size_t freeWidth = std::min(plainCaptions.find_first_not_of(' '), plainCaptions.size()),
               neededWidth = displayWidth(heading) + 1;
  if (freeWidth < neededWidth) return false;
  captions = heading + styled(Style::Caption, plainCaptions.substr(neededWidth - 1));
  return true;
}

void capitalise(Entry& entry, bool isFirst) {
  const std::string text = wordsOf(entry.cells);
  const size_t firstWord = text.find(' ');
  if (isButton(entry) || text.empty() || looksNumeric(text)) return;
  Cell& cell = entry.cells.front();
  std::string& start = cell.caption.empty() ? cell.text : cell.caption;
  if (isFirst || (firstWord != text.npos && firstWord > 1)) start = ucfirst(start);
}

std::vector<Lines> linesIn(const Section& section, size_t width) {
  Lines texts, mainActionLines, buttons, locked;
  bool hasSentence = false;
  std::vector<Entry> sliders, switches;
  if (!section.heading.empty()) texts.push_back(styled(Style::Heading, ucfirst(section.heading)));
  for (Entry entry : section.looseEntries) {
    capitalise(entry, texts.empty());
    hasSentence |= !hasChoice(entry) && isSentence(wordsOf(entry.cells));
    const bool isSwitch = hasChoice(entry) && dynamic_cast<const Toggle*>(entry.choices.front().view.get());
    if (isMainAction(entry))
      mainActionLines.insert(mainActionLines.begin(), looseText(entry));
    else if (!isButton(entry) && !texts.empty() && isQuality(texts.back()))
      texts.back() += columnGap + looseText(entry);  // the footballer's name stays beside his quality
    else if (!addIfControl(entry, isSwitch ? switches : sliders))
      (isButton(entry)             ? buttons
       : entry.belongsToMainAction ? mainActionLines
       : isLocked(entry)           ? locked
                                   : texts)
          .push_back(looseText(entry));
  }
  const Lines buttonsBelow = switches.size() > 1 ? wrappedItems(std::exchange(buttons, {}), width) : Lines();
  Lines lines = wrappedItems(texts, width);
  append(lines, wrappedItems(mainActionLines, width));
  if (lines.size() < 2 && mainActionLines.empty() && !hasSentence) {
    std::ranges::move(buttons, std::back_inserter(texts));
    lines = wrappedItems(texts, width);
  } else {
    append(lines, wrappedItems(buttons, width));
  }
  append(lines, wrappedItems(locked, width));
  std::vector<Lines> all;
  for (std::string& line : lines) all.push_back({std::move(line)});
  for (const std::vector<Entry>* entries :
       std::initializer_list<const std::vector<Entry>*>{&sliders, &switches, &section.rows}) {
    std::vector<Lines> rows = layOutRows(*entries, width);
    if (!all.empty() && !rows.empty()) {
      if (rows.front().size() > 1 && texts.size() == 1 &&
          joinWithCaptions(all.back().back(), rows.front().front()))
        all.back().clear();
      rows.front().insert(rows.front().begin(), all.back().begin(), all.back().end());
      all.pop_back();
    }
    std::ranges::move(rows, std::back_inserter(all));
  }
  for (const std::string& line : buttonsBelow) all.push_back({line});
  return all;
}

std::vector<Lines> linesOf(Section section, size_t width) {
  constexpr size_t maxBoxWidth = 66, minRows = 3;  // so that the buttons below rarely move
  if (!section.isSpeech || !terminalFeatures.canMoveCursor) return linesIn(section, width);
  const std::string speaker = std::exchange(section.heading, "");
  const size_t boxWidth = std::min(width, maxBoxWidth);
  Lines speech;
  for (Lines& lines : linesIn(section, boxWidth - frame)) append(speech, std::move(lines));
  speech.resize(std::max(speech.size(), minRows));
  return {framed(speech, speaker, boxWidth)};
}

Lines allLines(const std::vector<Section>& sections, size_t width) {
  Lines all;
  for (const Section& section : sections)
    for (Lines& lines : linesOf(section, width)) append(all, std::move(lines));
  return all;
}

// ---- Sheets ----

bool containsNextStep(const Section& section) {
  return std::ranges::any_of(section.looseEntries, [](const Entry& entry) {
    return std::ranges::any_of(entry.choices, &Choice::isNextStep);
  });
}

auto endOfGroup(auto first, auto last) {
  return std::find_if(std::next(first), last, [&](const auto& next) { return next.depth <= first->depth; });
}

void moveToFront(std::vector<Section>& sections, const auto& isWanted) {
  const auto section = std::ranges::find_if(sections, isWanted);
  if (section != sections.end()) std::rotate(sections.begin(), section, endOfGroup(section, sections.end()));
}

struct Block {
  std::string heading;
  std::vector<Lines> lines;
  size_t size = 0, depth = 0;
};

std::vector<Block> blocksOf(const std::vector<Section>& sections, size_t width) {
  std::vector<Block> blocks;
  for (const Section& section : sections) {
    Block block{section.heading, linesOf(section, width), 0, section.depth};
    for (const Lines& lines : block.lines) block.size += lines.size();
    if (block.size > 0) blocks.push_back(std::move(block));
  }
  return blocks;
}

bool moveFittingToFront(std::vector<Block>& blocks, size_t room) {
  for (auto first = blocks.begin(), end = first; first != blocks.end(); first = end) {
    end = endOfGroup(first, blocks.end());
    size_t lineCount = 0;
    for (auto block = first; block != end; ++block) lineCount += block->size;
    if (lineCount > room) continue;
    std::rotate(blocks.begin(), first, end);
    return true;
  }
  return false;
}

// Splits the page into sheets. If the next section doesn't fit on the sheet, a shorter one may fill the gap.
std::vector<Lines> sheetsOf(std::vector<Section> sections, size_t room, size_t width) {
  const size_t minFreeRows = room / 4;
  moveToFront(sections, containsNextStep);
  std::ranges::stable_partition(sections, [](const Section& section) { return !section.isLongList; });
  std::vector<Lines> sheets(1);
  const auto freeRows = [&] { return room - sheets.back().size(); };
  const auto canStartHere = [&](const Block& block) {
    return block.size <= freeRows() ||
           (block.lines.front().size() <= freeRows() && (block.size > room || freeRows() > minFreeRows));
  };
  for (std::vector<Block> blocks = blocksOf(sections, width); !blocks.empty();) {
    if (!sheets.back().empty() && !canStartHere(blocks.front()) && !moveFittingToFront(blocks, freeRows())) {
      sheets.emplace_back();
      continue;
    }
    const Block next = std::move(blocks.front());
    blocks.erase(blocks.begin());
    for (const Lines& lines : next.lines) {
      if (lines.size() > freeRows() && !sheets.back().empty()) {
        sheets.emplace_back();
        const Lines heading = wrapped(styled(Style::Heading, ucfirst(next.heading) + " (more)"), width);
        if (&lines != &next.lines.front() && !next.heading.empty() && heading.size() < room)
          sheets.back() = heading;
      }
      for (const std::string& line : lines) {
        if (freeRows() == 0) sheets.emplace_back();
        sheets.back().push_back(line);
      }
    }
  }
  return sheets;
}

// ---- The page ----

bool isBalance(const Entry& entry) {
  return entry.choices.size() == 1 && entry.cells.empty() && !entry.choices.front().label.caption.empty();
}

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

Sheet sheetOf(Page page, Window window, size_t sheetNumber) {
  const size_t width = window.columns;
  Lines bars = barLines(page, width);
  if (bars.size() * minRowsPerBarLine > window.rows) {
    for (const Section& bar : page.bars) page.body.push_back({"", bar.looseEntries, bar.rows});
    page.bars.clear();
    bars = barLines(page, width);
  }
  moveToFront(page.body,
              [](const Section& section) { return std::ranges::any_of(section.looseEntries, isMainAction); });
  moveToFront(page.body, &Section::isMainActionSubject);
  moveToFront(page.body, &Section::isSpeech);
  const auto headFor = [&](size_t number, size_t count) {
    const std::string next = terminalFeatures.canMoveCursor ? "" : "n: next";
    const std::string sheetLabel = count > 1 ? format("%zu of %zu ", number, count) + next : "";
    Lines lines = headLines(page, sheetLabel, width);
    append(lines, allLines(page.tabs, width));
    return lines;
  };
  const size_t bodyWidth = widthBesideDrawings(page, width);
  Lines lines = headFor(1, 1), body = allLines(page.body, bodyWidth);
  size_t count = 1;
  if (lines.size() + body.size() + bars.size() > window.rows) {
    const size_t fixedRows = headFor(1, 2).size() + bars.size(),
                 room = std::max(window.rows, fixedRows + 1) - fixedRows;
    std::vector<Lines> sheets = sheetsOf(page.body, room, width);
    count = sheets.size();
    const size_t sheetIndex = (sheetNumber - 1) % count;
    lines = headFor(sheetIndex + 1, count);
    body = std::move(sheets[sheetIndex]);
  } else {
    body = spacedLines(page.body, bodyWidth, window.rows - lines.size() - bars.size());
  }
  append(lines, std::move(body));
  placeDrawings(page, {window.rows - std::min(window.rows, bars.size()), width}, lines);
  return {std::move(lines), std::move(bars), count};
}

// ---- Dialogs ----

constexpr size_t minRowsForBox = 12, minColumnsForBox = 50;
constexpr size_t boxWidths[] = {42, 66};

}  // namespace

void moveContinueButtonsToEnd(Page& page) {
  Section lastBar;
  for (Section& section : page.body)
    std::erase_if(section.looseEntries, [&](const Entry& entry) {
      const bool isContinueButton =
          entry.cells.empty() && entry.choices.size() == 1 && entry.choices[0].onlyContinues;
      if (isContinueButton) lastBar.looseEntries.push_back(entry);
      return isContinueButton;
    });
  page.bars.push_back(std::move(lastBar));
}

bool isShownAsBox(const Page& page, Window window) {
  return terminalFeatures.canMoveCursor && page.dialog && page.score.empty() &&
         window.rows >= minRowsForBox && window.columns >= minColumnsForBox;
}

Sheet layOut(Page page, Window window, size_t sheetNumber) {
  for (Section& section : page.body)
    if (page.dialog && toLowerCase(section.heading) == toLowerCase(page.title)) section.heading.clear();
  if (!isShownAsBox(page, window)) return sheetOf(std::move(page), window, sheetNumber);
  const std::string title = ucfirst(std::exchange(page.title, ""));
  // Below the list, so that the list stays in its place when the speech ends
  std::ranges::stable_partition(page.body, std::not_fn(&Section::isSpeech));
  for (Section& section : page.body) section.isSpeech = false;
  moveContinueButtonsToEnd(page);
  const auto layOutInside = [&](size_t width) {
    const size_t maxRows = window.rows - 2;
    const Sheet inside = sheetOf(page, {maxRows, width - frame}, sheetNumber);
    return Sheet{withBarsAtBottom(inside, std::min(page.minBoxRows, maxRows)), {}, inside.count};
  };
  constexpr size_t fewLines = 6;
  for (const size_t width : boxWidths) {
    if (width > window.columns) break;
    if (width < page.minBoxWidth) continue;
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

std::string pageText(Page page) {
  ChoiceNumbers().assign(page);
  std::string text;
  for (const std::string& line : withBarsAtBottom(layOut(std::move(page), {.rows = 1000, .columns = 110}), 0))
    text += rtrim(withoutStyles(line)) + '\n';
  return text;
}

}  // namespace club::terminal
