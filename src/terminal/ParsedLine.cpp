#include "terminal/ParsedLine.h"

#include <algorithm>
#include <functional>
#include <ranges>

#include "libs/Text.h"
#include "terminal/PlainText.h"
#include "terminal/Styles.h"
#include "terminal/Touch.h"

namespace club::terminal {
namespace {

// ---- Names ----

std::string rowName(const Choice& choice, size_t textCount = 1) {
  Cells row = choice.cellsInRow;
  std::erase_if(row, std::not_fn(&Cell::hasName));
  // Only the sender's name and a red packet's title select a chat message, because the player may answer with any
  // other word of the message.
  if (std::ranges::count(row, Cell::Kind::Speech, &Cell::kind) > 0)
    std::erase_if(row,
                  [](const Cell& cell) { return cell.kind == Cell::Kind::Speech || !cell.caption.empty(); });
  row.resize(std::min(row.size(), textCount));
  return nameIn(joined(row));
}

// Returns "Milk buy" for the button "buy" in the row "Milk".
std::string fullName(const Choice& choice, size_t textCount = 1) {
  return trim(withoutStyles(rowName(choice, textCount) + ' ' + nameIn(choice.label)));
}

std::vector<std::string> wordsIn(const std::string& text) { return split(toLowerCase(text), " "); }

// Leaves out numbers, because they can change: "pass Ann Lee" instead of "pass Ann Lee 45%"
std::string allWords(const Choice& choice) {
  std::vector<std::string> words = wordsIn(fullName(choice, choice.cellsInRow.size()));
  std::erase_if(words, looksNumeric);
  return join(words, " ");
}

// ---- Matching ----

using MatchingChoices = std::vector<const Choice*>;

MatchingChoices all(const std::vector<Choice>& choices, const auto& isWanted) {
  MatchingChoices found;
  for (const Choice& choice : choices)
    if (isWanted(choice)) found.push_back(&choice);
  return found;
}

// "pass lee" matches "pass Ann Lee". A number can stand before or after the name: "5 give" and "pass 12".
bool matchesWords(const Choice& choice, const std::vector<std::string>& typedWords, bool areWholeWords) {
  // The other texts of a field's row aren't part of its name, because the player types a text there.
  const size_t textCount = needsValue(*choice.view) ? 1 : choice.cellsInRow.size();
  const std::string number = choice.number.substr(0, choice.number.find_first_not_of("0123456789")),
                    numberAfterName =
                        needsValue(*choice.view) ? "" : number;  // "tempo 3" moves slider 3 to 3
  const auto matches = [&](const std::string& word, const std::string& typedWord) {
    return areWholeWords || isAllDigits(typedWord) ? word == typedWord : word.starts_with(typedWord);
  };
  auto nextWord = typedWords.begin();
  for (const std::string& word :
       wordsIn(join({number, rowName(choice, textCount), nameIn(choice.label), numberAfterName}, " ")))
    if (nextWord != typedWords.end() && matches(word, *nextWord)) ++nextWord;
  return nextWord == typedWords.end();
}

// A complete name ranks highest: "league" selects "league", and not "Talmira League".
int rank(const Choice& choice, const std::string& typedText) {
  const std::string typedName = toLowerCase(typedText);
  const std::vector<std::string> names{toLowerCase(nameIn(choice.label)), toLowerCase(fullName(choice)),
                                       allWords(choice)},
      typedWords = wordsIn(typedText);
  const auto beginsWithTypedName = [&](const std::string& name) { return name.starts_with(typedName); };
  if (std::ranges::count(names, typedName) > 0) return 4;
  if (std::ranges::any_of(names, beginsWithTypedName)) return 3;
  return matchesWords(choice, typedWords, true) ? 2 : matchesWords(choice, typedWords, false) ? 1 : 0;
}

MatchingChoices bestMatches(const std::vector<Choice>& choices, const std::string& typedText) {
  std::vector<int> ranks;
  for (const Choice& choice : choices) ranks.push_back(rank(choice, typedText));
  const int bestRank = ranks.empty() ? 0 : std::ranges::max(ranks);
  return all(choices, [&](const Choice& choice) {
    return bestRank > 0 && ranks[static_cast<size_t>(&choice - choices.data())] == bestRank;
  });
}

// ---- Results ----

bool isWithin(const Choice& button, const Choice& row) {
  return isAllDigits(row.number) && button.number.starts_with(row.number) &&
         isLetter(button.number.substr(row.number.size())[0]);
}

ParsedLine resultFrom(MatchingChoices found, const std::string& typedText) {
  constexpr size_t maxNames = 5;
  std::erase_if(found, [&](const Choice* each) {  // if a row and its buttons match, the player means the row
    return std::ranges::any_of(found, [&](const Choice* other) { return isWithin(*each, *other); });
  });
  const bool canAllContinue =
      std::ranges::all_of(found, [](const Choice* each) { return each->onlyContinues; });
  if (found.size() == 1 || (canAllContinue && !found.empty())) return {.choice = found.front()};
  if (found.empty()) return {.problem = "Nothing here is called " + typedText + '.'};
  std::vector<std::string> names;
  for (const Choice* each : found | std::views::take(maxNames))
    names.push_back(trim(each->number + ' ' + nameOf(*each)));
  return {.problem = "Which one: " + join(names, ", ") + (found.size() > maxNames ? " ...?" : "?"),
          .isAmbiguous = true};
}

// ---- Names and numbers ----

bool acceptsArgument(const std::string& argument, const ParsedLine& parsedLine) {
  if (!parsedLine.choice) return false;
  const View& view = *parsedLine.choice->view;
  return argument.empty() || argument == "hold" || needsValue(view) || acceptsValue(view, argument);
}

// The last word can be a value, as in "tempo 5".
ParsedLine parseName(const std::vector<Choice>& choices, const std::string& line) {
  const ParsedLine whole = resultFrom(bestMatches(choices, line), '"' + line + '"');
  const size_t space = line.rfind(' ');
  if (whole.choice || space == line.npos) return whole;
  const std::string argument = line.substr(space + 1);
  const ParsedLine withoutArgument{resultFrom(bestMatches(choices, line.substr(0, space)), "").choice,
                                   argument, ""};
  return acceptsArgument(argument, withoutArgument) ? withoutArgument : whole;
}

ParsedLine parseNumber(const std::vector<Choice>& choices, const std::string& number) {
  MatchingChoices found = all(choices, [&](const Choice& choice) { return choice.number == number; });
  if (found.empty())
    found = all(choices, [&](const Choice& choice) {
      return choice.number.starts_with(number) && isLetter(choice.number.substr(number.size())[0]);
    });
  return resultFrom(std::move(found), number);
}

bool isChoiceNumber(const std::vector<Choice>& choices, const std::string& word) {
  const size_t digits = std::min(word.find_first_not_of("0123456789"), word.size());
  return (digits > 0 && std::ranges::all_of(word.substr(digits), isLetter)) ||
         std::ranges::count(choices, word, &Choice::number) > 0;
}

// In a match, a single letter stands for a choice, and not for the beginning of a name.
bool isUnusedLetter(const std::vector<Choice>& choices, const std::string& line) {
  const auto isSingleLetter = [](const std::string& word) { return word.size() == 1 && isLetter(word[0]); };
  return isSingleLetter(line) && std::ranges::any_of(choices, isSingleLetter, &Choice::number);
}

}  // namespace

std::string nameOf(const Choice& choice) {
  // The second text of a pass is the receiver's name.
  return fullName(choice, isMatchDecision(choice) ? 2 : 1);
}

ParsedLine parseLine(const std::vector<Choice>& choices, const std::string& line) {
  const size_t numberLength = std::min(line.find(' '), line.size());
  const std::string number = line.substr(0, numberLength), argument = trim(line.substr(numberLength));
  if (!isChoiceNumber(choices, number))
    return isUnusedLetter(choices, line) ? resultFrom({}, line) : parseName(choices, line);
  ParsedLine found = parseNumber(choices, number);
  found.argument = argument;
  if (acceptsArgument(argument, found) || isAllDigits(line)) return found;
  // The number can be part of a name, such as "60 Diamonds".
  const ParsedLine parsedByName = parseName(choices, line);
  return parsedByName.choice || !found.choice ? parsedByName : found;
}

}  // namespace club::terminal
