#include "bots/HiddenCostDetector.h"

#include <algorithm>
#include <cctype>
#include <iterator>
#include <utility>
#include <vector>

#include "core/Format.h"
#include "game/pay/Currency.h"
#include "host/Stage.h"
#include "host/Time.h"
#include "libs/Text.h"
#include "match/coregame/MatchScene.h"
#include "terminal/PageReader.h"
#include "terminal/Selection.h"
#include "tessel/dialog/Boxes.h"

namespace club::bots {

using namespace terminal;

namespace {

constexpr const char* energy = "sp";

// ---- The pages ----

bool showsResultOfLastTouch() {
  return match::MatchScene::current() || stage().root().find("Congratulations");
}

bool isTutorialTalking() {
  const auto guide = stage().root().find("Guide");
  return guide && guide->isVisible();
}

std::vector<std::string> figuresFor(double amount) {
  return {Value(amount).text(), formatIntWithComma(amount), formatIntWithUnits(amount),
          formatNumWithUnit(amount)};
}

std::string displayedName(const std::string& name) {
  const Currency* const currency = findCurrency(name);
  return toLowerCase(currency ? currency->terminalName : name);
}

// Ignores numbers, plural endings and the order of the words.
bool mentions(const std::string& sentence, const std::string& name) {
  if (name == "m" && sentence.find("€") != sentence.npos) return true;  // the club's money
  return std::ranges::all_of(split(displayedName(name), " "), [&](std::string word) {
    if (word.ends_with('s')) word.pop_back();
    return std::isdigit(static_cast<unsigned char>(word.front())) || sentence.find(word) != sentence.npos;
  });
}

bool containsNumber(const std::string& text, const std::string& figure) {
  const auto isPartOfNumber = [&](size_t position) {
    return position < text.size() && std::isalnum(static_cast<unsigned char>(text[position])) &&
           text[position] != 'x';
  };
  for (size_t position = text.find(figure); position != text.npos;
       position = text.find(figure, position + 1)) {
    const size_t end = position + figure.size();
    const bool isContinued = isPartOfNumber(end) || (text[end] == ',' && isPartOfNumber(end + 1));
    const bool startsEarlier = position > 0 && (isPartOfNumber(position - 1) || text[position - 1] == ',' ||
                                                text[position - 1] == '.');
    if (!isContinued && !startsEarlier) return true;
  }
  return false;
}

// A question such as "Sign him for 400 diamonds?" has its price only in its text.
bool saysAmount(const std::string& sentence, const std::string& name, double amount) {
  if (!mentions(sentence, name)) return false;
  std::string singular = displayedName(name);
  if (singular.ends_with('s')) singular.pop_back();
  const bool isSingleItem = amount == 1 && sentence.find(" a " + singular) != sentence.npos;  // "a vitamin"
  return isSingleItem || std::ranges::any_of(figuresFor(amount), [&](const std::string& figure) {
           return containsNumber(sentence, toLowerCase(figure));
         });
}

}  // namespace

bool isTakenByEnter(const View& button) {
  PageView page;
  page.show(pageOf(stage().root()), {}, {.rows = 1000, .columns = 200}, "");
  const Choice* const next = Selection(page).highlighted();
  return next && &*next->view == &button;
}

HiddenCostDetector::ShownPage HiddenCostDetector::readPage() {
  Page page = pageOf(stage().root());
  if (!match::MatchScene::current()) page.bars.clear();  // the bars show balances, not prices
  ShownPage shown;
  for (const Notice& notice : page.notices) shown.texts.insert(toLowerCase(notice.text));
  std::string previousText;
  for (const Entry* entry : entriesOf(page)) {
    Cells cells = entry->cells;
    for (const Choice& choice : entry->choices) cells.push_back(labelWithValue(choice));
    const Cell all = joined(cells);
    shown.amounts.insert(all.amounts.begin(), all.amounts.end());
    // An item's number can follow its name: "Money", "x296K".
    const std::string text = toLowerCase(wordsOf(all));
    shown.texts.insert(std::exchange(previousText, entry->choices.empty() ? text : "") + ' ' + text);
  }
  return shown;
}

bool HiddenCostDetector::ShownPage::shows(const std::string& name, double amount) const {
  const auto isShownAs = [&](const std::string& figure) { return amounts.contains({name, figure}); };
  return std::ranges::any_of(figuresFor(amount), isShownAs) ||
         std::ranges::any_of(texts, [&](const std::string& text) { return saysAmount(text, name, amount); });
}

// A page may show a reward in several parts, so the full amount may be missing.
bool HiddenCostDetector::ShownPage::showsReward(const std::string& name, double amount) const {
  return shows(name, amount) ||
         std::ranges::count_if(texts, [&](const std::string& text) { return mentions(text, name); }) > 1;
}

void HiddenCostDetector::ShownPage::merge(const ShownPage& other) {
  texts.insert(other.texts.begin(), other.texts.end());
  amounts.insert(other.amounts.begin(), other.amounts.end());
}

void HiddenCostDetector::rememberPage(ShownPage page) {
  const double now = hostTime().realTime;
  if (page != pages_.back().shown) pages_.push_back({.shown = std::move(page)});
  pages_.back().lastSeenAt = now;
  while (pages_.size() > minRememberedPages_ && pages_.front().lastSeenAt + minRememberedSeconds_ <= now)
    pages_.pop_front();
}

void HiddenCostDetector::recordBeforeTouch(const View* button) {
  ShownPage page = readPage();
  if (showsResultOfLastTouch()) return pages_.back().shown.merge(page);
  // The tutorial's text can hide prices that were visible before.
  if (isTutorialTalking())
    pages_.back().shown.merge(page);
  else
    rememberPage(std::move(page));
  mayPay_ = mayPayEnergy_ = mayUseUpItems_ = !button;
  for (const Choice& choice : choicesOf(pageOf(stage().root()))) {
    if (&*choice.view != button) continue;
    const bool isAnswer = nearest<GeneralBox>(&*choice.view);
    mayPayEnergy_ = choice.hasConsequences && !choice.opensQuestion;
    mayPay_ = mayPayEnergy_ && (choice.mustBeSelected || isAnswer);
    mayUseUpItems_ = isAnswer || !isTakenByEnter(*button);
  }
  possessions_ = possessionsOf(club_);
  pageAfterTouch_ = {};
  ledger_.start();
  energySpent_ = club_["spent"][energy].num();
}

void HiddenCostDetector::recordAfterTouch() {
  if (!ledger_.changes.empty()) pageAfterTouch_.merge(readPage());
}

std::string HiddenCostDetector::takeHiddenCharges() {
  const auto isAnnounced = [&](const std::string& name, double price) {
    return std::ranges::any_of(pages_,
                               [&](const RememberedPage& page) { return page.shown.shows(name, price); });
  };
  std::string problems;
  const auto check = [&](const std::string& name, double price) {
    // Finishing a building costs a diamond less each minute.
    if (!isAnnounced(name, price) && !(name == "d" && isAnnounced(name, price + 1)))
      problems += Value(price).text() + ' ' + displayedName(name) + " not announced\n";
    else if (!(name == energy ? mayPayEnergy_ : mayPay_))
      problems += "the button doesn't know its price (game/pay/Price.h)\n";
  };
  std::erase_if(ledger_.changes, [&](const auto& change) {
    const auto& [name, amount] = change;
    if (amount < 0 && name != energy) check(name, -amount);
    return amount < 0;
  });
  // Energy refills, and a new level brings more, so only the server knows how much the player has paid.
  const double total = club_["spent"][energy].num();
  if (const double price = total - std::exchange(energySpent_, total); price > 0) check(energy, price);
  const Possessions before = std::exchange(possessions_, possessionsOf(club_));
  for (const std::string& name : usedUp(before, possessions_))
    if (!mayUseUpItems_)
      problems += "Enter uses up " + name + ", although the player hasn't selected the button\n";
  return problems;
}

std::string HiddenCostDetector::takeHiddenBalanceChanges() {
  if (showsResultOfLastTouch()) return "";
  std::string problems = takeHiddenCharges();
  const ShownPage& before = pages_.back().shown;
  ShownPage added;
  std::ranges::set_difference(pageAfterTouch_.texts, before.texts,
                              std::inserter(added.texts, added.texts.end()));
  std::ranges::set_difference(pageAfterTouch_.amounts, before.amounts,
                              std::inserter(added.amounts, added.amounts.end()));
  for (const auto& [name, amount] : std::exchange(ledger_.changes, {})) {
    const bool isAutomatic = name == energy && amount == 1;
    if (!isAutomatic && !before.shows(name, amount) && !added.showsReward(name, amount))
      problems +=
          Value(amount).text() + ' ' + displayedName(name) + " received, but the page doesn't say so\n";
  }
  return problems;
}

}  // namespace club::bots
