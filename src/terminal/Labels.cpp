#include "terminal/Labels.h"

#include <algorithm>
#include <cctype>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <vector>

#include "host/FixedKeys.h"
#include "host/Labels.h"
#include "libs/Text.h"

namespace club::terminal {
namespace {

// ---- Words that are right on any screen ----

LABELS({"btnCard", "details"}, {"btnFormation", "line-up"}, {"clickArea", "continue"},
       {"formationName", "formation"}, {"playerLevel", "level"}, {"positions", "positions"},
       {"unlockHint", "(#) (locked)"});

ICON_LABELS({"effect", ""}, {"lose", "lost"}, {"selected", "(chosen)"}, {"stripe", ""},
            {"videoExpiredSymbol", "(replay expired)"}, {"win", "won"}, {"you", "(you)"});

ROLES({"btnContinue", continueRole}, {"clickArea", continueRole}, {"btnConfirm", mainActionRole},
      {"btnBack", backRole}, {"btnClose", closeRole}, {"closeBtn", closeRole}, {"close", closeRole},
      {"btnCancel", cancelRole}, {"cancelBtn", cancelRole}, {"cancleBtn", cancelRole});

// These words are left out: "btnQuickMatch" becomes "quick match".
constexpr std::string_view omittedWords[] = {
    "btn",   "button", "view",    "box",      "obj",      "item",  "txt",  "text",   "num",
    "area",  "group",  "board",   "rect",     "panel",    "page",  "dyn",  "parent", "ctrl",
    "main",  "dialog", "content", "scroller", "animator", "info",  "list", "menu",   "tabs",
    "pages", "part",   "script",  "scroll",   "slots",    "cells", "rows", "input"};
constexpr ObjectLabel replacements[] = {
    {"arena", "talmira league"}, {"ascend", "rebirth"},     {"benediction", "blessing"},
    {"cancle", "cancel"},        {"chemical", "chemistry"}, {"claim", "collect"},
    {"comfirm", "confirm"},      {"desc", "description"},   {"detail", "details"},
    {"diamond", "diamonds"},     {"email", "mail"},         {"equip", "equipment"},
    {"exp", "experience"},       {"guild", "association"},  {"guilds", "associations"},
    {"ladder", "arena"},         {"medal", "badge"},        {"paster", "sticker"},
    {"piece", "fragments"},      {"pieces", "fragments"},   {"pos", "position"},
    {"potent", "potential"},     {"receive", "collect"},    {"rule", "rules"},
    {"sweep", "rush"},           {"tip", "help"},           {"tips", "help"}};

constexpr std::string_view vagueLabels[] = {"",     "amount", "click", "count",      "enter", "icon",
                                            "mask", "number", "touch", "touch mask", "value"};

struct Meaning {
  std::string_view ancestorName, words, object;
};
using Index = std::unordered_map<std::string_view, std::vector<Meaning>>;

template <class Word>
const Index& indexOf() {
  static const Index all = [] {
    Index index;
    for (const auto& [object, words] : registeredEntries<Word>()) {
      const size_t slash = object.find('/');
      const std::string_view ancestorName = slash == object.npos ? "" : object.substr(0, slash);
      index[object.substr(slash + 1)].push_back({ancestorName, words, object});
    }
    return index;
  }();
  return all;
}

// A label for "shop/value" takes priority over one for "value".
template <class Word>
const Meaning* find(const Node& node, std::string_view name) {
  const Index& index = indexOf<Word>();
  const auto meanings = index.find(name);
  if (meanings == index.end()) return nullptr;
  const auto meaningWithin = [&](std::string_view ancestorName) -> const Meaning* {
    const auto found = std::ranges::find(meanings->second, ancestorName, &Meaning::ancestorName);
    return found == meanings->second.end() ? nullptr : &*found;
  };
  for (const Node* ancestor = node.parent(); ancestor; ancestor = ancestor->parent())
    if (const Meaning* meaning = ancestor->objectName.empty() ? nullptr : meaningWithin(ancestor->objectName))
      return meaning;
  return meaningWithin("");
}

// A label for "level" also applies to "level3", unless "level3" has its own label there.
template <class Word>
const Meaning* find(const Node& node) {
  const std::string_view name = node.objectName;
  const Meaning* meaning = find<Word>(node, name);
  return meaning ? meaning : find<Word>(node, name.substr(0, name.find_last_not_of("0123456789") + 1));
}

template <class Word>
std::string_view wordsFor(const Node& node) {
  const Meaning* meaning = find<Word>(node);
  return meaning ? meaning->words : "";
}

std::string wordsInName(std::string_view name) {
  std::vector<std::string> words;
  bool wasCapital = true;
  for (const char c : name) {
    const bool isCapital = std::isupper(static_cast<unsigned char>(c));
    if (words.empty() || (isCapital && !wasCapital)) words.emplace_back();
    if (!std::isdigit(static_cast<unsigned char>(c)))
      words.back() += c == '_' ? ' ' : static_cast<char>(std::tolower(static_cast<unsigned char>(c)));
    wasCapital = isCapital;
  }
  std::erase_if(
      words, [](const std::string& word) { return word.empty() || std::ranges::count(omittedWords, word); });
  for (std::string& word : words)
    if (const auto* replacement = std::ranges::find(replacements, word, &ObjectLabel::object);
        replacement != std::end(replacements))
      word = replacement->text;
  return join(words, " ");
}

}  // namespace

bool hasDefinedLabel(const Node& node) { return find<ObjectLabel>(node) != nullptr; }
bool hasDefinedIconLabel(const Node& node) { return find<ObjectIconLabel>(node) != nullptr; }

std::string labelOf(const Node& node) {
  if (const Meaning* label = find<ObjectLabel>(node)) return std::string(label->words);
  const std::string defaultLabel = wordsInName(node.objectName);
  return std::ranges::count(vagueLabels, defaultLabel) ? "" : defaultLabel;
}

std::string iconLabelOf(const Node& node) { return std::string(wordsFor<ObjectIconLabel>(node)); }
std::string_view roleOf(const Node& node) { return wordsFor<ObjectRole>(node); }
std::string_view fixedKeyOf(const Node& button) { return wordsFor<ObjectKey>(button); }

bool isProperName(const Node& text) { return text.objectName == "name" || labelOf(text).ends_with(" name"); }

bool hasHiddenLabel(const Node& node) { return wordsFor<ObjectLabel>(node) == hiddenLabel; }

std::vector<std::string> labelEntriesOf(const Node& node) {
  std::vector<std::string> entries;
  for (const auto& [table, entry] : {std::pair{"LABELS ", find<ObjectLabel>(node)},
                                     {"ICON_LABELS ", find<ObjectIconLabel>(node)},
                                     {"ROLES ", find<ObjectRole>(node)}})
    if (entry) entries.push_back(table + std::string(entry->object));
  return entries;
}

}  // namespace club::terminal
