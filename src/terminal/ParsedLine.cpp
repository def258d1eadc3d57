#include "terminal/ParsedLine.h"

#include <algorithm>
#include <set>

#include "libs/Text.h"
#include "terminal/Labels.h"
#include "terminal/Touch.h"

namespace club::terminal {
namespace {

// ---- Names ----

std::string rowOf(const Choice& choice, size_t texts = 1) {
  std::vector<std::string> row = choice.row;
  std::erase_if(row, isStatusLabel);
  row.resize(std::min(row.size(), texts));
  return join(row, " ");
}

// Returns "Milk buy" for the button "buy" in the row "Milk".
std::string fullName(const Choice& choice, size_t texts = 1) {
  return trim(rowOf(choice, texts) + ' ' + choice.label);
}

// Removes the state from "captain: Ann" and "save (!)", and the range from "tempo, from patient to fast".
std::string withoutState(const std::string& name) {
  return name.substr(0, std::min({name.find(" ("), name.find(": "), name.find(", from ")}));
}

std::vector<std::string> wordsOf(const std::string& text) { return split(toLowerCase(text), " "); }

// Leaves out numbers, because they can change: "pass Ann Lee" instead of "pass Ann Lee 45%"
std::string allWords(const Choice& choice) {
  std::vector<std::string> words = wordsOf(fullName(choice, choice.row.size()));
  std::erase_if(words, looksNumeric);
  return join(words, " ");
}

// ---- Matching ----

using Found = std::vector<const Choice*>;

Found all(const std::vector<Choice>& choices, const auto& fits) {
  Found found;
  for (const Choice& choice : choices)
    if (fits(choice)) found.push_back(&choice);
  return found;
}

// "pass lee" matches "pass Ann Lee".
bool matches(const Choice& choice, const std::vector<std::string>& wanted, bool asWholeWords) {
  const size_t texts = needsValue(*choice.view) ? 1 : choice.row.size();
  const std::string number = choice.number.substr(0, choice.number.find_first_not_of("0123456789"));
  auto next = wanted.begin();
  for (const std::string& word :
       wordsOf(join({number, rowOf(choice, texts), withoutState(choice.label), number}, " ")))
    if (next != wanted.end() &&
        (asWholeWords || isAllDigits(*next) ? word == *next : word.starts_with(*next)))
      ++next;
  return next == wanted.end();
}

// A complete name ranks highest: "league" selects "league", and not "Talmira League".
int rank(const Choice& choice, const std::string& words) {
  const std::string wanted = toLowerCase(words);
  const std::vector<std::string> names{toLowerCase(choice.label), toLowerCase(fullName(choice)),
                                       allWords(choice)},
      parts = wordsOf(words);
  const auto isWanted = [&](const std::string& name) { return withoutState(name) == wanted; };
  const auto beginsSo = [&](const std::string& name) { return name.starts_with(wanted); };
  if (std::ranges::any_of(names, isWanted)) return 4;
  if (std::ranges::any_of(names, beginsSo)) return 3;
  return matches(choice, parts, true) ? 2 : matches(choice, parts, false) ? 1 : 0;
}

Found named(const std::vector<Choice>& choices, const std::string& words) {
  std::vector<int> ranks;
  for (const Choice& choice : choices) ranks.push_back(rank(choice, words));
  const int best = ranks.empty() ? 0 : std::ranges::max(ranks);
  return all(choices, [&](const Choice& choice) {
    return best > 0 && ranks[static_cast<size_t>(&choice - choices.data())] == best;
  });
}

// ---- Results ----

bool isWithin(const Choice& button, const Choice& row) {
  return isAllDigits(row.number) && button.number.starts_with(row.number) &&
         isLetter(button.number.substr(row.number.size())[0]);
}

std::vector<std::string> toldApart(const Found& found) {
  constexpr size_t mostTexts = 3;
  const bool areOfOneRow =
      std::ranges::all_of(found, [&](const Choice* each) { return each->row == found[0]->row; });
  std::vector<std::string> names;
  for (size_t texts = areOfOneRow ? 0 : 1; texts <= mostTexts; ++texts) {
    names.clear();
    for (const Choice* choice : found) names.push_back(withoutState(fullName(*choice, texts)));
    if (std::set(names.begin(), names.end()).size() == names.size()) break;
  }
  return names;
}

ParsedLine oneOf(Found found, const std::string& words) {
  constexpr size_t mostNamed = 5;
  std::erase_if(found, [&](const Choice* each) {  // if a row and its buttons match, the player means the row
    return std::ranges::any_of(found, [&](const Choice* other) { return isWithin(*each, *other); });
  });
  const bool allLeadOn = std::ranges::all_of(found, [](const Choice* each) { return each->onlyContinues; });
  if (found.size() == 1 || (allLeadOn && !found.empty())) return {.choice = found.front()};
  if (found.empty()) return {.problem = "Nothing here is called " + words + '.'};
  std::vector<std::string> named = toldApart(found);
  for (size_t i = 0; i < named.size(); ++i) named[i] = trim(found[i]->number + ' ' + named[i]);
  named.resize(std::min(named.size(), mostNamed));
  return {.problem = "Which one: " + join(named, ", ") + (found.size() > mostNamed ? " ...?" : "?"),
          .isAmbiguous = true};
}

// ---- Names and numbers ----

bool isTaken(const std::string& behind, const ParsedLine& found) {
  if (!found.choice) return false;
  const View& view = *found.choice->view;
  return behind.empty() || behind == "hold" || needsValue(view) || acceptsValue(view, behind);
}

ParsedLine withName(const std::vector<Choice>& choices, const std::string& line) {
  const ParsedLine whole = oneOf(named(choices, line), '"' + line + '"');
  if (whole.choice) return whole;
  ParsedLine takesNothing;
  for (size_t end = line.rfind(' '); end != line.npos && end > 0; end = line.rfind(' ', end - 1)) {
    const std::string name = rtrim(line.substr(0, end)), rest = trim(line.substr(end));
    const ParsedLine found{oneOf(named(choices, name), "").choice, rest, ""};
    if (isTaken(rest, found)) return found;
    const bool isExact = found.choice && toLowerCase(withoutState(found.choice->label)) == toLowerCase(name);
    if (!takesNothing.choice && isExact && found.choice->row.empty()) takesNothing = found;
  }
  return takesNothing.choice && !whole.isAmbiguous ? takesNothing : whole;
}

ParsedLine withNumber(const std::vector<Choice>& choices, const std::string& number) {
  Found found = all(choices, [&](const Choice& choice) { return choice.number == number; });
  if (found.empty())
    found = all(choices, [&](const Choice& choice) {
      return choice.number.starts_with(number) && isLetter(choice.number.substr(number.size())[0]);
    });
  return oneOf(std::move(found), number);
}

bool isNumbered(const std::vector<Choice>& choices, const std::string& word) {
  const size_t digits = std::min(word.find_first_not_of("0123456789"), word.size());
  return (digits > 0 && std::ranges::all_of(word.substr(digits), isLetter)) ||
         std::ranges::count(choices, word, &Choice::number) > 0;
}

// In a match, a single letter stands for a choice, and not for the beginning of a name.
bool isMereLetter(const std::vector<Choice>& choices, const std::string& line) {
  const auto isIt = [](const std::string& word) { return word.size() == 1 && isLetter(word[0]); };
  return isIt(line) && std::ranges::any_of(choices, isIt, &Choice::number);
}

}  // namespace

std::string nameOf(const Choice& choice) {
  // The second text of a pass is the receiver's name.
  return withoutState(fullName(choice, isMatchDecision(choice) ? 2 : 1));
}

// A name can begin with a number, such as "60 Diamonds".
ParsedLine parseLine(const std::vector<Choice>& choices, const std::string& line) {
  const size_t first = std::min(line.find(' '), line.size());
  const std::string number = line.substr(0, first), rest = trim(line.substr(first));
  if (!isNumbered(choices, number))
    return isMereLetter(choices, line) ? oneOf({}, line) : withName(choices, line);
  ParsedLine found = withNumber(choices, number);
  found.rest = rest;
  if (isTaken(rest, found) || isAllDigits(line)) return found;
  const ParsedLine named = withName(choices, line);
  return named.choice || !found.choice ? named : found;
}

}  // namespace club::terminal
