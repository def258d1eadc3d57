#include "terminal/Entry.h"

#include <algorithm>

#include "libs/Text.h"
#include "terminal/Objects.h"
#include "terminal/Words.h"

namespace club::terminal {
namespace {

void addTexts(const Node& node, std::vector<std::string>& columns) {
  const std::string words = join(textsOf(node), " ");
  if (words.empty()) return;
  if (!joinStars(columns, words)) columns.insert(isItsName(node) ? columns.begin() : columns.end(), words);
}

void addAllTexts(const Node& node, std::vector<std::string>& columns) {
  if (!node.live()) return;
  addTexts(node, columns);
  for (const auto& child : node.children()) addAllTexts(*child, columns);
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
  for (const auto& child : node.children())
    if (child->live()) (isRow(*child) ? readInner : read)(*child, keys(*child), entry);
}

void read(Node& node, const std::string& key, Entry& entry) {
  View* view = touchable(node);
  const bool isButton = view && key != entry.key && !isSurface(node);
  if (view) entry.choices.push_back({view->held<View>(), isButton ? labelOf(*view) : "", key});
  if (isButton) return;
  addTexts(node, entry.columns);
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
  std::vector<std::string> texts;
  addAllTexts(node, texts);
  return join(texts, " ");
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
