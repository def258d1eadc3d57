#include "terminal/ParsedLine.h"

#include <algorithm>
#include <set>

#include "libs/Text.h"
#include "terminal/Labels.h"
#include "terminal/Touch.h"

namespace club::terminal {
namespace {

// ---- What it's called ----

// What stands before the others, without signs such as "(new)"
std::string rowOf(const Choice& choice, size_t texts = 1) {
  std::vector<std::string> row = choice.row;
  std::erase_if(row, isStatusLabel);
  row.resize(std::min(row.size(), texts));
  return join(row, " ");
}

// "Milk buy"
std::string fullName(const Choice& choice, size_t texts = 1) {
  return trim(rowOf(choice, texts) + ' ' + choice.label);
}

// Without how it stands: "captain: Ann", "save (!)"
std::string withoutState(const std::string& name) {
  return name.substr(0, std::min(name.find(" ("), name.find(": ")));
}

std::vector<std::string> wordsOf(const std::string& text) { return split(lowerCase(text), " "); }

// All that its row says, but what changes by itself: "pass Ann Lee", of which 45% succeed
std::string allWords(const Choice& choice) {
  std::vector<std::string> words = wordsOf(fullName(choice, choice.row.size()));
  std::erase_if(words, isNumeric);
  return join(words, " ");
}

// A player goes by his last name, too.
std::vector<std::string> namesOf(const Choice& choice) {
  const std::string name = lowerCase(fullName(choice));
  std::vector<std::string> names{lowerCase(choice.label), name, allWords(choice)};
  if (const size_t first = rowOf(choice).find(' '); first != name.npos)
    names.push_back(name.substr(first + 1));
  return names;
}

// ---- What is meant ----

using Found = std::vector<const Choice*>;

Found all(const std::vector<Choice>& choices, const auto& fits) {
  Found found;
  for (const Choice& choice : choices)
    if (fits(choice)) found.push_back(&choice);
  return found;
}

// What is called just so goes before a last name, or "league" would be the Talmira League's, too. Both go before
// what only begins so.
Found called(const std::vector<Choice>& choices, const std::string& words) {
  const std::string wanted = lowerCase(words);
  const auto isIt = [&](const std::string& name) { return withoutState(name) == wanted; };
  Found found = all(choices, [&](const Choice& choice) {
    return isIt(lowerCase(choice.label)) || isIt(lowerCase(fullName(choice)));
  });
  if (found.empty())
    found = all(choices, [&](const Choice& choice) { return std::ranges::any_of(namesOf(choice), isIt); });
  if (!found.empty()) return found;
  return all(choices, [&](const Choice& choice) {
    return std::ranges::any_of(namesOf(choice), [&](const auto& name) { return name.starts_with(wanted); });
  });
}

// Any words of its row in their order, each by how it begins: "pass lee". Its number may stand on either side, as
// in "5 buy" and "pass 11". What takes a value goes by its name, as the words behind that are the value.
bool says(const Choice& choice, const std::vector<std::string>& wanted, bool asWholeWords) {
  const size_t texts = needsValue(*choice.view) ? 1 : choice.row.size();
  const std::string number = choice.number.substr(0, choice.number.find_first_not_of("0123456789"));
  auto next = wanted.begin();
  for (const std::string& word :
       wordsOf(join({number, rowOf(choice, texts), withoutState(choice.label), number}, " ")))
    if (next != wanted.end() && (asWholeWords || isNumber(*next) ? word == *next : word.starts_with(*next)))
      ++next;
  return next == wanted.end();
}

Found mentioned(const std::vector<Choice>& choices, const std::string& words) {
  const std::vector<std::string> wanted = wordsOf(words);
  const Found found = all(choices, [&](const Choice& choice) { return says(choice, wanted, true); });
  return !found.empty() ? found
                        : all(choices, [&](const Choice& choice) { return says(choice, wanted, false); });
}

// ---- The answer ----

// "5a" is a button of row 5.
bool isWithin(const Choice& button, const Choice& row) {
  return isNumber(row.number) && button.number.starts_with(row.number) &&
         isLetter(button.number.substr(row.number.size())[0]);
}

// By as much of their rows as tells them apart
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
  std::erase_if(found, [&](const Choice* each) {  // who names a row means no button in it
    return std::ranges::any_of(found, [&](const Choice* other) { return isWithin(*each, *other); });
  });
  const bool allLeadOn = std::ranges::all_of(found, [](const Choice* each) { return each->isContinue; });
  if (found.size() == 1 || (allLeadOn && !found.empty())) return {.choice = found.front()};
  if (found.empty()) return {.whyNot = "There is no " + words + " here now."};
  std::vector<std::string> named = toldApart(found);
  for (size_t i = 0; i < named.size(); ++i) named[i] = trim(found[i]->number + ' ' + named[i]);
  named.resize(std::min(named.size(), mostNamed));
  return {.whyNot = "Which one: " + join(named, ", ") + (found.size() > mostNamed ? " ...?" : "?"),
          .isUnclear = true};
}

// ---- A name, or a number ----

bool isTaken(const std::string& behind, const ParsedLine& found) {
  if (!found.choice) return false;
  const View& view = *found.choice->view;
  return behind.empty() || behind == "hold" || needsValue(view) || acceptsValue(view, behind);
}

// The whole line is a name, or the beginning of it is one and a value follows.
ParsedLine withName(const std::vector<Choice>& choices, const std::string& line) {
  const Found whole = called(choices, line);
  if (const ParsedLine found = oneOf(whole, ""); found.choice) return found;
  ParsedLine takesNothing;
  for (size_t end = line.rfind(' '); end != line.npos && end > 0; end = line.rfind(' ', end - 1)) {
    const std::string name = rtrim(line.substr(0, end)), rest = trim(line.substr(end));
    const Found named = called(choices, name);
    const ParsedLine found{oneOf(named.empty() ? mentioned(choices, name) : named, "").choice, rest, ""};
    if (isTaken(rest, found)) return found;
    const bool isCalledSo = found.choice && lowerCase(withoutState(found.choice->label)) == lowerCase(name);
    if (!takesNothing.choice && isCalledSo && found.choice->row.empty())
      takesNothing = found;  // a row may have been meant otherwise, as may the mere beginning of a name
  }
  const Found meant = whole.empty() ? mentioned(choices, line) : whole;
  return meant.empty() && takesNothing.choice ? takesNothing : oneOf(meant, '"' + line + '"');
}

// A row's buttons have letters behind its number.
ParsedLine withNumber(const std::vector<Choice>& choices, const std::string& number) {
  Found found = all(choices, [&](const Choice& choice) { return choice.number == number; });
  if (found.empty())
    found = all(choices, [&](const Choice& choice) {
      return choice.number.starts_with(number) && isLetter(choice.number.substr(number.size())[0]);
    });
  return oneOf(std::move(found), number);
}

// "980" never buys the 980 Diamonds: a row with that number may have just gone. But he is told how to get there.
std::string waysTo(const std::vector<Choice>& choices, const std::string& number) {
  const ParsedLine meant = oneOf(
      all(choices, [&](const Choice& choice) { return fullName(choice).starts_with(number + ' '); }), "");
  return meant.choice ? " For " + nameOf(*meant.choice) + " type " + meant.choice->number + '.' : "";
}

// "4", "4a", and the letters of a match
bool isNumbered(const std::vector<Choice>& choices, const std::string& word) {
  const size_t digits = std::min(word.find_first_not_of("0123456789"), word.size());
  return (digits > 0 && std::ranges::all_of(word.substr(digits), isLetter)) ||
         std::ranges::count(choices, word, &Choice::number) > 0;
}

// A single one, where things go by letters as during a match
bool isMereLetter(const std::vector<Choice>& choices, const std::string& line) {
  const auto isIt = [](const std::string& word) { return word.size() == 1 && isLetter(word[0]); };
  return isIt(line) && std::ranges::any_of(choices, isIt, &Choice::number);
}

}  // namespace

std::string nameOf(const Choice& choice) { return withoutState(fullName(choice)); }

// A name may begin with a number, such as "60 Diamonds". A mere number never means a name, nor does a letter where
// things go by letters: what had it may have just gone.
ParsedLine parseLine(const std::vector<Choice>& choices, const std::string& line) {
  const size_t first = std::min(line.find(' '), line.size());
  const std::string number = line.substr(0, first), rest = trim(line.substr(first));
  if (!isNumbered(choices, number))
    return isMereLetter(choices, line) ? oneOf({}, line) : withName(choices, line);
  ParsedLine found = withNumber(choices, number);
  found.rest = rest;
  if (!found.choice && !found.isUnclear && isNumber(line)) found.whyNot += waysTo(choices, line);
  if (isTaken(rest, found) || isNumber(line)) return found;
  const ParsedLine named = withName(choices, line);
  return named.choice || !found.choice ? named : found;
}

}  // namespace club::terminal
