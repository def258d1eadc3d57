#include "terminal/Entry.h"

#include <algorithm>
#include <cctype>
#include <utility>

#include "game/card/CardFace.h"
#include "game/items/ItemBox.h"
#include "host/Graphics.h"
#include "host/Labels.h"
#include "libs/Text.h"
#include "terminal/Labels.h"
#include "terminal/Objects.h"
#include "terminal/PlainText.h"
#include "terminal/Texts.h"
#include "tessel/VmButton.h"

namespace club::terminal {
namespace {

auto countVisibleChildren(const Node& node, auto isWanted) {
  return std::ranges::count_if(node.children(),
                               [&](const auto& child) { return child->isVisible() && isWanted(*child); });
}

bool hasText(const Node& node) { return !cellOf(node).isEmpty() || hasVisibleChild(node, hasText); }

bool isOneOfSeveral(const Node& node) {
  return std::isdigit(static_cast<unsigned char>(node.objectName.back())) && !node.children().empty() &&
         !labelOf(node).empty();
}

bool isName(const Cell& cell) { return cell.kind == Cell::Kind::Name; }

void addTextOf(const Node& node, Entry& entry) {
  Cell cell = cellOf(node);
  if (cell.isEmpty() || appendSuffix(node, cell, entry.cells)) return;
  if (!isName(cell)) return entry.cells.push_back(std::move(cell));
  // Names come before the entry's other texts.
  if (std::ranges::count(entry.cells, cell) > 0) return;
  entry.cells.insert(std::ranges::find_if_not(entry.cells, isName), std::move(cell));
}

void addAllTexts(const Node& node, Entry& entry) {
  if (!node.isVisible() || isOmittedFromPage(node)) return;
  addTextOf(node, entry);
  for (const auto& child : childrenInScreenOrder(node)) addAllTexts(*child, entry);
}

bool hasInscription(const Node& node) {
  const auto* text = dynamic_cast<const Text*>(&node);
  const std::string inscription = text ? plainText(text->text()) : "";
  return (!inscription.empty() && !looksNumeric(inscription)) || hasVisibleChild(node, [](const Node& child) {
           return !isOmittedFromPage(child) && hasInscription(child);
         });
}

void read(Node& node, const std::string& key, Entry& entry);

// The row's texts become the labels of its choices, which move to `outer`. Without choices, they become a single
// cell.
void moveChoicesOut(Entry& row, Entry& outer) {
  const Cell text = joined(row.cells);
  row.cells = text.isEmpty() || !row.choices.empty() ? Cells() : Cells{text};
  for (Choice& choice : std::exchange(row.choices, {})) {
    choice.label = choice.label.isEmpty() ? text : joined({text, choice.label});
    outer.choices.push_back(std::move(choice));
  }
}

void readInnerRow(Node& row, const std::string& key, Entry& entry) {
  constexpr size_t manyCells = 3;
  Entry inner = entryOf(row, key);
  const bool isButton =
      dynamic_cast<const VmButton*>(&row) || (!inner.choices.empty() && inner.choices.front().key == key);
  inner.needsOwnLine = (inner.needsOwnLine || inner.cells.size() >= manyCells) && !isButton;
  if (!inner.needsOwnLine) moveChoicesOut(inner, entry);
  if (!inner.cells.empty()) entry.rows.push_back(std::move(inner));
}

void readChildren(const Node& node, const std::string& key, Entry& entry) {
  NodeKeyGenerator keyFor(key);
  for (const auto& child : childrenInScreenOrder(node)) {
    if (!child->isVisible() || isOmittedFromPage(*child)) continue;
    if (isRow(*child))
      readInnerRow(*child, keyFor(*child), entry);
    else
      read(*child, keyFor(*child), entry);
  }
}

void read(Node& node, const std::string& key, Entry& entry) {
  View* const view = asTouchableView(node);
  const bool isInnerPart = key != entry.key && !containsButtons(node);
  if (isInnerPart && view) {
    if (!containsCard(node)) return entry.choices.push_back(choiceOf(*view, key));
    entry.choices.push_back({view->sharedThis<View>(), {.text = labelOf(node)}, key});
    return addAllTexts(node, entry);
  }
  const auto* disabledButton = isInnerPart ? dynamic_cast<const VmButton*>(&node) : nullptr;
  if (disabledButton && !disabledButton->hasAction()) {
    if (Cell text = textOnDisabledButton(*disabledButton); !text.isEmpty())
      entry.cells.push_back(std::move(text));
    return;
  }
  if (view) entry.choices.push_back({view->sharedThis<View>(), {}, key});
  addTextOf(node, entry);
  readChildren(node, key, entry);
}

void turnRowsIntoCells(Entry& entry) {
  const bool hasNoText = entry.cells.empty();
  if (entry.rows.size() > 1 && !hasNoText && std::ranges::all_of(entry.rows, &Entry::needsOwnLine)) return;
  for (Entry& row : std::exchange(entry.rows, {})) {
    entry.needsOwnLine |= hasNoText && row.needsOwnLine;
    moveChoicesOut(row, entry);
    std::ranges::move(row.cells, std::back_inserter(entry.cells));
  }
}

void moveScoreBetweenClubs(Cells& cells) {
  const auto score = std::ranges::find(cells, Cell::Kind::Score, &Cell::kind);
  if (score == cells.end() || std::ranges::count_if(cells, isName) != 2) return;
  score->caption.clear();
  std::rotate(cells.begin() + 1, score, score + 1);
}

}  // namespace

// Lists name their rows "0", "1" and so on.
bool isRow(const Node& node) {
  if (node.objectName.empty()) return false;
  if (hasRole(node, rowRole)) return true;
  if (!isAllDigits(node.objectName)) return isOneOfSeveral(node);
  const auto rows =
      countVisibleChildren(node, [](const Node& child) { return isAllDigits(child.objectName); });
  return rows < 2 || hasVisibleChild(node, [](const Node& child) { return !cellOf(child).isEmpty(); });
}

bool wrapsUnlabelledButton(const Node& node) {
  return countVisibleChildren(node, [](Node& child) {
           return asTouchableView(child) && labelOf(child).empty() && !hasText(child);
         }) == 1;
}

bool Choice::has(State state) const {
  return (label.isEmpty() ? joined(cellsInRow) : label).states.contains(state);
}

Cell labelWithValue(const Choice& choice) {
  Cell label = choice.label;
  if (!choice.value.empty()) label.text += ": " + choice.value;
  return label;
}

std::string textOf(const Choice& choice) {
  return trim(wordsOf(choice.cellsInRow, "  ") + "  " + wordsOf(labelWithValue(choice)));
}

Entry entryOf(Node& node, const std::string& key) {
  Entry entry{.key = key, .cells = {}, .choices = {}};
  read(node, key, entry);
  moveScoreBetweenClubs(entry.cells);
  turnRowsIntoCells(entry);
  std::ranges::stable_partition(entry.cells,
                                [](const Cell& cell) { return cell.kind != Cell::Kind::ProgressBar; });
  const bool isButton = !entry.choices.empty() && entry.choices.front().key == key;
  // A name such as "s1" has the useless label "s".
  if (const std::string label = labelOf(node); isButton && label.size() > 1)
    entry.cells.insert(entry.cells.begin(), {.text = label});
  if (entry.cells.empty() && entry.choices.size() == 1 && entry.choices[0].label.isEmpty())
    entry.cells = {{.text = labelOf(node).size() > 1 ? labelOf(node) : "details"}};
  if (isButton) {
    Choice& button = entry.choices.front();
    if (isChosenTab(*button.view)) entry.cells.push_back({.states = {State::Chosen}});
    if (const std::string value = valueText(*button.view); !value.empty())
      entry.cells.push_back({.text = ": " + value});
  }
  return entry;
}

Cell joinedTexts(const Node& node) {
  Entry texts;
  addAllTexts(node, texts);
  return joined(texts.cells);
}

Choice choiceOf(View& button, const std::string& key) {
  Entry texts;
  addAllTexts(button, texts);
  for (Cell& cell : texts.cells)
    if (!isName(cell)) cell.text = normalizedCaption(cell.text);
  Choice choice{button.sharedThis<View>(), joined(texts.cells), key, valueText(button)};
  Cell& label = choice.label;
  if (isChosenTab(button)) label.states.insert(State::Chosen);
  const std::string name = labelOf(button), text = nameIn(label);
  const bool needsName =
      !name.empty() && label.caption != name && (hasDefinedLabel(button) || !hasInscription(button));
  if (!needsName) return choice;
  const bool isAmount = looksNumeric(text);
  label.caption = isAmount ? name : "";
  label.text = isAmount ? text : trim(name + ' ' + text);
  return choice;
}

Cell textOnDisabledButton(const View& button) {
  const Cell text = joinedTexts(button);
  const bool isInformative = !text.caption.empty() || hasInscription(button);
  return isInformative ? text : Cell();
}

bool appendSuffix(const Node& node, const Cell& text, Cells& cells) {
  if (cells.empty() || !hasRole(node, suffixRole)) return false;
  cells.back().text += text.note.empty() ? text.text : ' ' + wordsOf(text);
  return true;
}

std::string NodeKeyGenerator::operator()(const Node& child) {
  const int earlierCount = nameCounts_[child.objectName]++;
  return parentKey_ + '/' + child.objectName + (earlierCount ? '#' + std::to_string(earlierCount) : "");
}

}  // namespace club::terminal
