#include "terminal/Sections.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "host/Controls.h"
#include "libs/Text.h"
#include "terminal/PlainText.h"
#include "terminal/Rows.h"
#include "terminal/Styles.h"

namespace club::terminal {
namespace {

bool hasChoice(const Entry& entry) { return !entry.choices.empty(); }

bool isLocked(const Entry& entry) {
  return !hasChoice(entry) && joined(entry.cells).states.contains(State::Locked);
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

// The loose entries of a section, in the order in which they appear
struct LooseParts {
  Lines texts{}, mainAction{}, buttons{}, locked{};
  std::vector<Entry> sliders{}, switches{};
  bool hasSentence = false;
};

LooseParts partsOf(const Section& section) {
  LooseParts parts;
  Lines& texts = parts.texts;
  bool isAfterQuality = false;
  if (!section.heading.empty()) texts.push_back(styled(Style::Heading, ucfirst(section.heading)));
  for (Entry entry : section.looseEntries) {
    capitalise(entry, texts.empty());
    parts.hasSentence |= !hasChoice(entry) && isSentence(wordsOf(entry.cells));
    const bool isSwitch = hasChoice(entry) && dynamic_cast<const Toggle*>(entry.choices.front().view.get());
    if (!isButton(entry) && isAfterQuality)
      texts.back() += columnGap + looseText(entry);  // the footballer's name stays beside his quality
    else if (!addIfControl(entry, isSwitch ? parts.switches : parts.sliders))
      (isMainAction(entry) || entry.belongsToMainAction ? parts.mainAction
       : isButton(entry)                                ? parts.buttons
       : isLocked(entry)                                ? parts.locked
                                                        : texts)
          .push_back(looseText(entry));
    isAfterQuality =
        !isButton(entry) && !entry.cells.empty() && entry.cells.front().kind == Cell::Kind::Quality;
  }
  return parts;
}

Lines looseLines(const LooseParts& parts, size_t width) {
  Lines lines = wrappedItems(parts.texts, width);
  append(lines, wrappedItems(parts.mainAction, width));
  if (lines.size() < 2 && parts.mainAction.empty() && !parts.hasSentence) {  // a short text and its buttons
    Lines items = parts.texts;
    append(items, parts.buttons);
    lines = wrappedItems(items, width);
  } else {
    append(lines, wrappedItems(parts.buttons, width));
  }
  append(lines, wrappedItems(parts.locked, width));
  return lines;
}

// The first row stays on the same sheet as the line above it. A single line above, such as a heading, shares the
// line of the captions.
void addRows(std::vector<Lines> rows, std::vector<Lines>& all) {
  if (!all.empty() && !rows.empty()) {
    Lines& first = rows.front();
    if (first.size() > 1 && all.size() == 1 && joinWithCaptions(all.back().back(), first.front()))
      all.back().clear();
    first.insert(first.begin(), all.back().begin(), all.back().end());
    all.pop_back();
  }
  std::ranges::move(rows, std::back_inserter(all));
}

std::vector<Lines> linesIn(const Section& section, size_t width) {
  LooseParts parts = partsOf(section);
  const Lines buttonsBelow = parts.switches.size() > 1 ? std::exchange(parts.buttons, {}) : Lines();
  std::vector<Lines> all;
  for (std::string& line : looseLines(parts, width)) all.push_back({std::move(line)});
  for (const std::vector<Entry>* rows :
       std::initializer_list<const std::vector<Entry>*>{&parts.sliders, &parts.switches, &section.rows})
    addRows(layOutRows(*rows, width), all);
  for (std::string& line : wrappedItems(buttonsBelow, width)) all.push_back({std::move(line)});
  return all;
}

}  // namespace

bool isButton(const Entry& entry) { return hasChoice(entry) || entry.isDisabledButton; }
bool isMainAction(const Entry& entry) {
  return hasChoice(entry) ? entry.choices.front().isMainAction
                          : entry.isDisabledButton && entry.belongsToMainAction;
}

std::string entryText(const Entry& entry) {
  const Cell text = joined(entry.cells);
  if (!text.caption.empty() && looksNumeric(text.text))
    return trim(styled(Style::Caption, text.caption) + ' ' + text.text + ' ' + text.note);
  return trim(wordsOf(text) + ' ' + stateWords(text.states));
}

std::string looseText(const Entry& entry) {
  if (isLocked(entry)) {
    const Cell text = joined(entry.cells);
    return std::string(displayWidth(keyLabel(entry.number, wordsOf(text))), ' ') +
           withSign(text, Style::Caption);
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

std::vector<Lines> linesOf(Section section, size_t width) {
  constexpr size_t maxBoxWidth = 66, minRows = 3;  // so that the buttons below rarely move
  if (!section.isSpeech || !terminalFeatures.canMoveCursor) return linesIn(section, width);
  const std::string speaker = std::exchange(section.heading, "");
  const size_t boxWidth = std::min(width, maxBoxWidth);
  Lines speech;
  for (Lines& lines : linesIn(section, boxWidth - frameWidth)) append(speech, std::move(lines));
  speech.resize(std::max(speech.size(), minRows));
  return {framed(speech, speaker, boxWidth)};
}

Lines allLines(const std::vector<Section>& sections, size_t width) {
  Lines all;
  for (const Section& section : sections)
    for (Lines& lines : linesOf(section, width)) append(all, std::move(lines));
  return all;
}

}  // namespace club::terminal
