#include "terminal/Typed.h"

#include <algorithm>
#include <cctype>

#include "libs/Text.h"
#include "terminal/Touch.h"

namespace club::terminal {
namespace {

using Found = std::vector<const Choice*>;

// ---- What it's called ----

std::string rowOf(const Choice& choice) {
  const auto name =
      std::ranges::find_if(choice.row, [](const std::string& text) { return !text.starts_with('('); });
  return name == choice.row.end() ? "" : *name;
}

// "Milk buy"
std::string fullName(const Choice& choice) { return trim(rowOf(choice) + ' ' + choice.label); }

// A player goes by his last name, too.
std::vector<std::string> namesOf(const Choice& choice) {
  const std::string name = lowerCase(fullName(choice));
  std::vector<std::string> names{lowerCase(choice.label), name};
  if (const size_t first = rowOf(choice).find(' '); first != name.npos)
    names.push_back(name.substr(first + 1));
  return names;
}

// Without how it stands: "captain: Ann", "save (!)"
std::string withoutState(const std::string& name) {
  return name.substr(0, std::min(name.find(" ("), name.find(": ")));
}

// ---- What is meant ----

bool isWithin(const Choice& button, const Choice& row) { return button.key.starts_with(row.key + '/'); }

Typed oneOf(Found found, const std::string& words) {
  constexpr size_t mostNamed = 5;
  std::erase_if(found, [&](const Choice* each) {  // who names a row means no button in it
    return std::ranges::any_of(found, [&](const Choice* other) { return isWithin(*each, *other); });
  });
  if (found.size() == 1) return {.choice = found.front()};
  if (found.empty()) return {.whyNot = "There is no " + words + " here now."};
  const bool areOfOneRow =
      std::ranges::all_of(found, [&](const Choice* each) { return each->row == found[0]->row; });
  std::vector<std::string> named;
  for (const Choice* choice : found)
    if (named.size() < mostNamed)
      named.push_back(
          trim(choice->number + ' ' + withoutState(areOfOneRow ? choice->label : fullName(*choice))));
  return {.whyNot = "Which one: " + join(named, ", ") + (found.size() > mostNamed ? " ...?" : "?")};
}

Found all(const std::vector<Choice>& choices, const auto& fits) {
  Found found;
  for (const Choice& choice : choices)
    if (fits(choice)) found.push_back(&choice);
  return found;
}

// A row's buttons have letters behind its number.
Typed withNumber(const std::vector<Choice>& choices, const std::string& number) {
  Found found = all(choices, [&](const Choice& choice) { return choice.number == number; });
  if (found.empty())
    found = all(choices, [&](const Choice& choice) {
      return choice.number.starts_with(number) && isLetter(choice.number.substr(number.size())[0]);
    });
  return oneOf(std::move(found), number);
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

// "4", "4a", and the letters of a match
bool isNumber(const std::vector<Choice>& choices, const std::string& word) {
  const size_t digits = std::min(word.find_first_not_of("0123456789"), word.size());
  return (digits > 0 && std::ranges::all_of(word.substr(digits), isLetter)) ||
         std::ranges::count(choices, word, &Choice::number) > 0;
}

}  // namespace

Typed typed(const std::vector<Choice>& choices, const std::string& line) {
  const size_t first = std::min(line.find(' '), line.size());
  if (isNumber(choices, line.substr(0, first))) {
    Typed found = withNumber(choices, line.substr(0, first));
    found.rest = trim(line.substr(first));
    return found;
  }
  const Typed whole = oneOf(called(choices, line), '"' + line + '"');
  for (size_t end = line.rfind(' '); !whole.choice && end != line.npos && end > 0;
       end = line.rfind(' ', end - 1)) {
    const Typed found = oneOf(called(choices, rtrim(line.substr(0, end))), "");
    const std::string rest = trim(line.substr(end));
    if (found.choice && (takesValue(*found.choice->view) || rest == "hold")) return {found.choice, rest, ""};
  }
  return whole;
}

}  // namespace club::terminal
