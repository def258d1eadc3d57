#include "terminal/Entry.h"

#include <algorithm>
#include <cctype>
#include <functional>
#include <utility>

#include "core/Lang.h"
#include "game/card/CardFace.h"
#include "game/items/ItemBox.h"
#include "game/match/Score.h"
#include "host/Graphics.h"
#include "libs/Text.h"
#include "terminal/Drawings.h"
#include "terminal/Labels.h"
#include "terminal/Objects.h"
#include "terminal/Texts.h"
#include "tessel/VmButton.h"

namespace club::terminal {
namespace {

// The text on a button whose reward can't be collected yet
std::string uncollectableRewardText() { return trans("receive"); }

// Names come before the entry's other texts.
void addName(const std::string& name, Entry& entry) {
  const auto names = entry.columns.begin() + static_cast<std::ptrdiff_t>(entry.nameColumnCount);
  if (std::find(entry.columns.begin(), names, name) != names) return;
  std::erase(entry.columns, name);
  entry.columns.insert(entry.columns.begin() + static_cast<std::ptrdiff_t>(entry.nameColumnCount++), name);
}

void addTexts(const Node& node, Entry& entry) {
  const std::vector<std::string> texts = ownTextsOf(node);
  const std::string text = join(texts, " ");
  if (text.empty() || appendContinuation(entry.columns, text)) return;
  if (const auto* score = dynamic_cast<const Score*>(&node)) entry.score = plainText(score->text());
  if (isProperName(node))
    addName(text, entry), entry.crestColorSamplesByClub[text] = crestColorSampleBeside(node);
  else
    entry.columns.push_back(text);
  if (texts.size() == 2) entry.labelLengthsByText[text] = texts.front().size();
}

void addAllTexts(const Node& node, Entry& entry) {
  if (!node.isVisible() || isOmittedFromPage(node)) return;
  addTexts(node, entry);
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

bool containsPicture(const Node& node) {
  return dynamic_cast<const ItemBox*>(&node) || dynamic_cast<const PlayersCardItem*>(&node) ||
         dynamic_cast<const SmallCardItem*>(&node) || dynamic_cast<const CircleCardItem*>(&node) ||
         hasVisibleChild(node, containsPicture);
}

void joinTexts(Entry& row, Entry& outer) {
  const std::string rowText = join(row.columns, " ");
  outer.labelLengthsByText.merge(row.labelLengthsByText);
  outer.crestColorSamplesByClub.merge(row.crestColorSamplesByClub);
  row.columns = {rowText};
  if (rowText.empty() || !row.choices.empty()) row.columns.clear();
  for (Choice& choice : std::exchange(row.choices, {})) {
    choice.label = trim(rowText + ' ' + choice.label);
    outer.choices.push_back(std::move(choice));
  }
}

void readInnerRow(Node& row, const std::string& key, Entry& entry) {
  constexpr size_t manyColumns = 3;
  Entry inner = entryOf(row, key);
  const bool isButton =
      dynamic_cast<const VmButton*>(&row) || (!inner.choices.empty() && inner.choices.front().key == key);
  inner.needsOwnLine =
      (inner.needsOwnLine || inner.columns.size() >= manyColumns) && !isButton && !containsPicture(row);
  if (!inner.needsOwnLine) joinTexts(inner, entry);
  if (!inner.columns.empty()) entry.rows.push_back(std::move(inner));
}

void readChildren(const Node& node, const std::string& key, Entry& entry) {
  NodeKeyGenerator keyFor(key);
  const size_t columnCount = entry.columns.size(), rowCount = entry.rows.size();
  for (const auto& child : childrenInScreenOrder(node))
    if (child->isVisible() && !isOmittedFromPage(*child))
      (isRow(*child) ? readInnerRow : read)(*child, keyFor(*child), entry);
  // A number beside an item's picture is the quantity.
  if (entry.columns.size() != columnCount + 1 || entry.rows.size() != rowCount + 1) return;
  if (!looksNumeric(entry.columns.back())) return;
  entry.rows.back().columns.back() += ' ' + entry.columns.back();
  entry.columns.pop_back();
}

void read(Node& node, const std::string& key, Entry& entry) {
  View* view = asTouchableView(node);
  const bool isButton = view && key != entry.key && !containsButtons(node);
  const bool showsCard = isButton && containsCard(node);
  if (view)
    entry.choices.push_back({view->sharedThis<View>(),
                             showsCard  ? labelOf(node)
                             : isButton ? buttonLabel(*view)
                                        : "",
                             key});
  if (showsCard) return addAllTexts(node, entry);
  if (isButton) return;
  const auto* disabledButton =
      view || key == entry.key || containsButtons(node) ? nullptr : dynamic_cast<const VmButton*>(&node);
  if (disabledButton && (!disabledButton->hasAction() || joinedTexts(node) == uncollectableRewardText())) {
    std::ranges::move(textsOnDisabledButton(*disabledButton), std::back_inserter(entry.columns));
    return;
  }
  addTexts(node, entry);
  readChildren(node, key, entry);
}

void turnRowsIntoColumns(Entry& entry) {
  const bool hasNoText = entry.columns.empty();
  if (entry.rows.size() > 1 && !hasNoText && std::ranges::all_of(entry.rows, &Entry::needsOwnLine)) return;
  for (Entry& row : std::exchange(entry.rows, {})) {
    entry.needsOwnLine |= hasNoText && row.needsOwnLine;
    joinTexts(row, entry);
    std::ranges::move(row.columns, std::back_inserter(entry.columns));
  }
}

void moveScoreBetweenClubs(Entry& entry) {
  const auto score = std::ranges::find_if(
      entry.columns, [&](const std::string& text) { return text.ends_with(entry.score); });
  if (entry.nameColumnCount != 2 || entry.score.empty() || score == entry.columns.end()) return;
  *score = entry.score;
  std::rotate(entry.columns.begin() + 1, score, score + 1);
}

void joinFragments(std::vector<std::string>& columns) {
  for (size_t i = 1; i < columns.size(); ++i) {
    if (columns[i] != "(fragment)") continue;
    columns[i - 1] += ' ' + columns[i];
    columns.erase(columns.begin() + static_cast<std::ptrdiff_t>(i));
  }
}

}  // namespace

bool Choice::isChosen() const {
  return (label.empty() ? join(textsInRow, " ") : label).find("(chosen)") != std::string::npos;
}

std::string textOf(const Choice& choice) { return trim(join(choice.textsInRow, "  ") + "  " + choice.label); }

Entry entryOf(Node& node, const std::string& key) {
  Entry entry{.key = key, .columns = {}, .choices = {}};
  read(node, key, entry);
  moveScoreBetweenClubs(entry);
  turnRowsIntoColumns(entry);
  std::ranges::stable_partition(entry.columns, std::not_fn(isProgressBarText));
  // A row with an item and a button reads "Cap x1  select".
  if (entry.columns.empty() && entry.choices.size() == 2 && nearest<ItemBox>(&*entry.choices[0].view))
    entry.columns.push_back(std::exchange(entry.choices[0].label, ""));
  const bool isButton = !entry.choices.empty() && entry.choices.front().key == key;
  // A name such as "s1" has the useless label "s".
  if (const std::string label = labelOf(node); isButton && label.size() > 1)
    entry.columns.insert(entry.columns.begin(), label);
  const bool hasNoText = entry.columns.empty() && entry.choices.size() == 1 && entry.choices[0].label.empty();
  if (hasNoText)
    entry.columns = {isAllDigits(node.name)     ? format("#%.0f", Value(node.name).num() + 1)
                     : labelOf(node).size() > 1 ? labelOf(node)
                                                : "details"};
  if (isButton)
    if (const std::string state = trim(stateText(*entry.choices.front().view)); !state.empty())
      entry.columns.push_back(state);
  joinFragments(entry.columns);
  return entry;
}

std::string joinedTexts(const Node& node) {
  Entry texts;
  addAllTexts(node, texts);
  return join(texts.columns, " ");
}

std::string buttonLabel(const View& button) {
  std::string text = joinedTexts(button);
  const std::string label = labelOf(button);
  const bool beginsWithLabel = !label.empty() && !std::isupper(static_cast<unsigned char>(button.name[0])) &&
                               toLowerCase(text).starts_with(label);
  if (beginsWithLabel) text = normalizedCaption(text);
  const bool isLabelRedundant =
      toLowerCase(text).find(label) != text.npos || (!hasDefinedLabel(button) && hasInscription(button));
  return (isLabelRedundant ? text : trim(label + ' ' + text)) + stateText(button);
}

std::string amountOnButton(const View& button) {
  const std::string text = joinedTexts(button);
  return looksNumeric(text) ? text : "";
}

std::vector<std::string> textsOnDisabledButton(const View& button) {
  const std::string text = hasInscription(button) ? joinedTexts(button) : "";
  const bool isInformative = !text.empty() && text != uncollectableRewardText();
  return isInformative ? std::vector{text} : std::vector<std::string>();
}

bool appendContinuation(std::vector<std::string>& columns, const std::string& text) {
  if (columns.empty()) return false;
  std::string& last = columns.back();
  const bool isStar = text == "*" && last.ends_with('*'),
             isMaximum = text.starts_with('/') && looksNumeric(last.substr(last.rfind(' ') + 1));
  if (isStar || isMaximum) last += text;
  return isStar || isMaximum;
}

std::string NodeKeyGenerator::operator()(const Node& child) {
  const int earlierCount = nameCounts_[child.name]++;
  return parentKey_ + '/' + child.name + (earlierCount ? '#' + std::to_string(earlierCount) : "");
}

}  // namespace club::terminal
