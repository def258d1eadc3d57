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

std::string notYet() { return trans("receive"); }  // the text on a button whose reward can't be collected yet

// Names come before the entry's other texts.
void addName(const std::string& name, Entry& entry) {
  const auto names = entry.columns.begin() + static_cast<std::ptrdiff_t>(entry.names);
  if (std::find(entry.columns.begin(), names, name) != names) return;
  std::erase(entry.columns, name);
  entry.columns.insert(entry.columns.begin() + static_cast<std::ptrdiff_t>(entry.names++), name);
}

void addTexts(const Node& node, Entry& entry) {
  const std::vector<std::string> texts = textsOf(node);
  const std::string words = join(texts, " ");
  if (words.empty() || appendContinuation(entry.columns, words)) return;
  if (const auto* score = dynamic_cast<const Score*>(&node)) entry.score = plain(score->text());
  if (isProperName(node))
    addName(words, entry), entry.crestColorsByClub[words] = crestColorsBeside(node);
  else
    entry.columns.push_back(words);
  if (texts.size() == 2) entry.labels[words] = texts.front().size();
}

void addAllTexts(const Node& node, Entry& entry) {
  if (!node.isVisible() || isOmittedFromPage(node)) return;
  addTexts(node, entry);
  for (const auto& child : childrenInScreenOrder(node)) addAllTexts(*child, entry);
}

bool hasInscription(const Node& node) {
  const auto* text = dynamic_cast<const Text*>(&node);
  const std::string written = text ? plain(text->text()) : "";
  return (!written.empty() && !looksNumeric(written)) || hasVisibleChild(node, [](const Node& child) {
           return !isOmittedFromPage(child) && hasInscription(child);
         });
}

void read(Node& node, const std::string& key, Entry& entry);

bool holdsPicture(const Node& node) {
  return dynamic_cast<const ItemBox*>(&node) || dynamic_cast<const PlayersCardItem*>(&node) ||
         dynamic_cast<const SmallCardItem*>(&node) || dynamic_cast<const CircleCardItem*>(&node) ||
         hasVisibleChild(node, holdsPicture);
}

void joinTexts(Entry& row, Entry& around) {
  const std::string words = join(row.columns, " ");
  around.labels.merge(row.labels);
  around.crestColorsByClub.merge(row.crestColorsByClub);
  row.columns = {words};
  if (words.empty() || !row.choices.empty()) row.columns.clear();
  for (Choice& choice : std::exchange(row.choices, {})) {
    choice.label = trim(words + ' ' + choice.label);
    around.choices.push_back(std::move(choice));
  }
}

void readInner(Node& row, const std::string& key, Entry& entry) {
  constexpr size_t much = 3;
  Entry inner = entryOf(row, key);
  const bool isButton =
      dynamic_cast<const VmButton*>(&row) || (!inner.choices.empty() && inner.choices.front().key == key);
  inner.needsOwnLine =
      (inner.needsOwnLine || inner.columns.size() >= much) && !isButton && !holdsPicture(row);
  if (!inner.needsOwnLine) joinTexts(inner, entry);
  if (!inner.columns.empty()) entry.rows.push_back(std::move(inner));
}

void readChildren(const Node& node, const std::string& key, Entry& entry) {
  Keys keys(key);
  const size_t figure = entry.columns.size(), row = entry.rows.size();
  for (const auto& child : childrenInScreenOrder(node))
    if (child->isVisible() && !isOmittedFromPage(*child))
      (isRow(*child) ? readInner : read)(*child, keys(*child), entry);
  // A number beside an item's picture is the quantity.
  if (entry.columns.size() != figure + 1 || entry.rows.size() != row + 1) return;
  Entry& thing = entry.rows.back();
  if (!looksNumeric(entry.columns.back())) return;
  std::string& said = thing.columns.back();
  if (looksNumeric(said.substr(said.rfind(' ') + 1))) return;
  said += ' ' + entry.columns.back();
  entry.columns.pop_back();
}

void read(Node& node, const std::string& key, Entry& entry) {
  View* view = touchableView(node);
  const bool isButton = view && key != entry.key && !containsButtons(node);
  const bool showsCard = isButton && containsCard(node);
  if (view)
    entry.choices.push_back({view->held<View>(),
                             showsCard  ? labelOf(node)
                             : isButton ? buttonLabel(*view)
                                        : "",
                             key});
  if (showsCard) return addAllTexts(node, entry);
  if (isButton) return;
  const auto* idle =
      view || key == entry.key || containsButtons(node) ? nullptr : dynamic_cast<const VmButton*>(&node);
  if (idle && (!idle->hasAction() || joinedTexts(node) == notYet())) {
    std::ranges::move(disabledButtonTexts(*idle), std::back_inserter(entry.columns));
    return;
  }
  addTexts(node, entry);
  readChildren(node, key, entry);
}

// A list with a heading keeps its rows.
void turnRowsIntoColumns(Entry& entry) {
  const bool saysNothing = entry.columns.empty();
  if (entry.rows.size() > 1 && !saysNothing && std::ranges::all_of(entry.rows, &Entry::needsOwnLine)) return;
  for (Entry& row : std::exchange(entry.rows, {})) {
    entry.needsOwnLine |= saysNothing && row.needsOwnLine;
    joinTexts(row, entry);
    std::ranges::move(row.columns, std::back_inserter(entry.columns));
  }
}

void placeBetweenClubs(Entry& entry) {
  const auto score = std::ranges::find_if(
      entry.columns, [&](const std::string& text) { return text.ends_with(entry.score); });
  if (entry.names != 2 || entry.score.empty() || score == entry.columns.end()) return;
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

std::string textOf(const Choice& choice) { return trim(join(choice.row, "  ") + "  " + choice.label); }

Entry entryOf(Node& node, const std::string& key) {
  Entry entry{.key = key, .columns = {}, .choices = {}};
  read(node, key, entry);
  placeBetweenClubs(entry);
  turnRowsIntoColumns(entry);
  std::ranges::stable_partition(entry.columns, std::not_fn(isProgressBarText));
  const bool isButton = !entry.choices.empty() && entry.choices.front().key == key;
  // A name such as "s1" has the useless label "s".
  if (const std::string words = labelOf(node); isButton && words.size() > 1)
    entry.columns.insert(entry.columns.begin(), words);
  const bool saysNothing =
      entry.columns.empty() && entry.choices.size() == 1 && entry.choices[0].label.empty();
  if (saysNothing)
    entry.columns = {isAllDigits(node.name)     ? format("#%.0f", Value(node.name).num() + 1)
                     : labelOf(node).size() > 1 ? labelOf(node)
                                                : "..."};
  if (isButton)
    if (const std::string state = trim(stateOf(*entry.choices.front().view)); !state.empty())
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
  std::string said = joinedTexts(button);
  const std::string words = labelOf(button);
  const bool isVerb = !words.empty() && !std::isupper(static_cast<unsigned char>(button.name[0])) &&
                      toLowerCase(said).starts_with(words);
  if (isVerb) said = asCaption(said);
  const bool areSaid =
      toLowerCase(said).find(words) != said.npos || (!hasLabel(button) && hasInscription(button));
  return (areSaid ? said : trim(words + ' ' + said)) + stateOf(button);
}

std::string numberOnButton(const View& button) {
  const std::string text = joinedTexts(button);
  return looksNumeric(text) ? text : "";
}

std::vector<std::string> disabledButtonTexts(const View& button) {
  const std::string said = hasInscription(button) ? joinedTexts(button) : "";
  const bool isNews = !said.empty() && said != notYet();
  return isNews ? std::vector{said} : std::vector<std::string>();
}

bool appendContinuation(std::vector<std::string>& columns, const std::string& text) {
  if (columns.empty()) return false;
  std::string& last = columns.back();
  const bool isStar = text == "*" && last.ends_with('*'),
             isMost = text.starts_with('/') && looksNumeric(last.substr(last.rfind(' ') + 1));
  if (isStar || isMost) last += text;
  return isStar || isMost;
}

std::string Keys::operator()(const Node& child) {
  const int before = nameCounts_[child.name]++;
  return parentKey_ + '/' + child.name + (before ? '#' + std::to_string(before) : "");
}

}  // namespace club::terminal
