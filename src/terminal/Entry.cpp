#include "terminal/Entry.h"

#include <algorithm>

#include "game/goods/GoodBox.h"
#include "libs/Text.h"
#include "terminal/Objects.h"
#include "terminal/Words.h"

namespace club::terminal {
namespace {

// Names come first, in their order. What a good is called may stand beside it, too.
void addTexts(const Node& node, Entry& entry) {
  const std::string words = join(textsOf(node), " ");
  if (words.empty() || joinStars(entry.columns, words)) return;
  const auto said = std::ranges::find(entry.columns, words);
  if (!isItsName(node)) {
    if (said == entry.columns.end() || !dynamic_cast<const GoodBox*>(&node)) entry.columns.push_back(words);
    return;
  }
  if (said - entry.columns.begin() >= static_cast<std::ptrdiff_t>(entry.names) && said != entry.columns.end())
    entry.columns.erase(said);
  entry.columns.insert(entry.columns.begin() + static_cast<std::ptrdiff_t>(entry.names++), words);
}

void addAllTexts(const Node& node, Entry& entry) {
  if (!node.live() || isLeftOut(node)) return;
  addTexts(node, entry);
  for (const auto& child : asTheyLie(node)) addAllTexts(*child, entry);
}

void read(Node& node, const std::string& key, Entry& entry);

// A row within, such as one of several rewards
void readInner(Node& row, const std::string& key, Entry& entry) {
  Entry inner = entryOf(row, key);
  const std::string words = join(inner.columns, " ");
  if (inner.choices.empty() && !words.empty()) entry.columns.push_back(words);
  for (Choice& choice : inner.choices) {
    choice.label = trim(words + ' ' + choice.label);
    entry.choices.push_back(std::move(choice));
  }
}

void readChildren(const Node& node, const std::string& key, Entry& entry) {
  Keys keys(key);
  for (const auto& child : asTheyLie(node))
    if (child->live() && !isLeftOut(*child)) (isRow(*child) ? readInner : read)(*child, keys(*child), entry);
}

void read(Node& node, const std::string& key, Entry& entry) {
  View* view = touchable(node);
  const bool isButton = view && key != entry.key && !isSurface(node);
  if (view) entry.choices.push_back({view->held<View>(), isButton ? labelOf(*view) : "", key});
  if (isButton) return;
  addTexts(node, entry);
  readChildren(node, key, entry);
}

}  // namespace

Entry entryOf(Node& node, const std::string& key) {
  Entry entry{.key = key, .columns = {}, .choices = {}};
  read(node, key, entry);
  const bool isButton = !entry.choices.empty() && entry.choices.front().key == key;
  if (const std::string words = wordsOf(node); isButton && !words.empty())
    entry.columns.insert(entry.columns.begin(), words);
  const bool saysNothing =
      entry.columns.empty() && entry.choices.size() == 1 && entry.choices[0].label.empty();
  if (saysNothing)
    entry.columns = {isNumber(node.name) ? format("#%.0f", Value(node.name).num() + 1) : nameOf(node)};
  if (isButton)
    if (const std::string state = trim(stateOf(*entry.choices.front().view));
        !state.empty() && std::ranges::count(entry.columns, state) == 0)
      entry.columns.push_back(state);
  return entry;
}

std::string allTexts(const Node& node) {
  Entry texts;
  addAllTexts(node, texts);
  return join(texts.columns, " ");
}

// Its texts, and its words unless they are said there.
std::string labelOf(const View& button) {
  const std::string said = allTexts(button), words = wordsOf(button);
  const bool areSaid = lowerCase(said).find(words) != said.npos;
  return (areSaid ? said : trim(words + ' ' + said)) + stateOf(button);
}

bool joinStars(std::vector<std::string>& columns, const std::string& text) {
  const bool joins = text == "*" && !columns.empty() && columns.back().ends_with('*');
  if (joins) columns.back() += '*';
  return joins;
}

std::string Keys::operator()(const Node& child) {
  const int before = seen_[child.name]++;
  return parent_ + '/' + child.name + (before ? '#' + std::to_string(before) : "");
}

}  // namespace club::terminal
