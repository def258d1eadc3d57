#include "bots/HiddenCostDetector.h"

#include <algorithm>
#include <cctype>
#include <cmath>
#include <cstdlib>
#include <iterator>
#include <map>
#include <optional>
#include <utility>
#include <vector>

#include "core/Format.h"
#include "core/Lang.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Stock.h"
#include "game/items/GameItem.h"
#include "game/pay/Currency.h"
#include "host/Session.h"
#include "host/Stage.h"
#include "host/Time.h"
#include "libs/Text.h"
#include "match/coregame/MatchScene.h"
#include "rules/TableConstants.h"
#include "terminal/Page.h"
#include "terminal/Pictures.h"
#include "tessel/StoreKeys.h"

namespace club::terminal {
namespace {

using namespace CommonConstants;

constexpr int tickets[] = {TrainItemId, SweepItemId, SkillItemId, OneTicket, TenTicket};

// ---- The account ----

using Balances = std::map<std::string, double>;

Balances balances() {
  Balances result;
  for (const Currency& currency : currencies())
    // The number of medals is unknown until the arena's record arrives
    if (!currency.isMedal || stored::ArenaInfo.get().isRecord())
      result[currency.terminalName] += balanceOf(currency.key);
  for (const int id : tickets) result[GameItem::owned("item", id).getName()] = ItemsMapModel.getNum(id);
  return result;
}

// Records each change separately, because a purchase with diamonds can also give diamonds.
struct Ledger {
  std::optional<Balances> lastBalances{};
  std::vector<std::pair<std::string, double>> changes{};

  void recordChanges() {
    if (!lastBalances) return;
    for (const auto& [name, balance] : balances()) {
      const double oldBalance =
          std::exchange(lastBalances->try_emplace(name, balance).first->second, balance);
      if (balance != oldBalance) changes.emplace_back(name, balance - oldBalance);
    }
  }
};

void recordBalanceChanges() { service<Ledger>().recordChanges(); }
LISTEN_TO_EVENT(PlayerInfo, recordBalanceChanges);
LISTEN_TO_EVENT(ConsumeBlackDiamond, recordBalanceChanges);
LISTEN_TO_EVENT(ItemsMapModel.changed, recordBalanceChanges);
LISTEN_TO_EVENT(ArenaChanged, recordBalanceChanges);

// ---- Texts on the pages ----

bool showsResultOfLastTouch() {
  return match::MatchScene::current() || stage().root().find("Congratulations");
}

bool isTutorialTalking() {
  const auto guide = stage().root().find("Guide");
  return guide && guide->isVisible();
}

std::set<std::string> visibleTexts() {
  Page page = pageOf(stage().root());
  if (!match::MatchScene::current()) page.bars.clear();  // the bars show balances, not prices
  std::set<std::string> texts;
  for (const Notice& notice : page.notices) texts.insert(toLowerCase(notice.text));
  // Headings can contain prices, as in "bets of 1,000K each"
  for (const Section& section : page.body) texts.insert(toLowerCase(section.heading));
  std::string previousText;
  for (const Entry* entry : entriesOf(page)) {
    std::string text = wordsOf(entry->cells);
    for (const Choice& choice : entry->choices) text += ' ' + wordsOf(labelWithValue(choice));
    text = toLowerCase(std::exchange(previousText, entry->choices.empty() ? text : "") + ' ' + text);
    while (!texts.insert(text).second) text += ' ';
  }
  return texts;
}

// A price without a currency, such as "value 5,720K", is an amount of money.
bool impliesMoney(const std::string& text) {
  constexpr std::string_view labels[] = {"bet", "bets", "fee", "for", "income", "price", "value"};
  const auto isNamed = [&](const Currency& currency) {
    return text.find(currency.terminalName) != text.npos;
  };
  const auto isLabel = [&](const std::string& word) { return std::ranges::count(labels, word) > 0; };
  return std::ranges::none_of(currencies(), isNamed) && std::ranges::any_of(split(text, " "), isLabel);
}

// Ignores numbers, plural endings and the order of the words.
bool mentions(const std::string& text, const std::string& name) {
  if (name == "money" && impliesMoney(text)) return true;
  return std::ranges::all_of(split(toLowerCase(name), " "), [&](std::string word) {
    if (word.ends_with('s')) word.pop_back();
    return std::isdigit(static_cast<unsigned char>(word.front())) || text.find(word) != text.npos;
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

bool showsAmount(const std::set<std::string>& texts, const std::string& name, double amount) {
  return std::ranges::any_of(texts, [&](const std::string& text) {
    if (!mentions(text, name)) return false;
    const bool isSingleItem =  // matches "a vitamin"
        amount == 1 && text.find(" a " + toLowerCase(name).substr(0, name.size() - 1)) != text.npos;
    return isSingleItem ||
           std::ranges::any_of(
               std::vector{Value(amount).text(), formatIntWithComma(amount),
                           formatIntWithTenThousands(amount), formatNumWithUnit(amount)},
               [&](const std::string& figure) { return containsNumber(text, toLowerCase(figure)); });
  });
}

// The balance may fall by slightly less than the price shown, for example because energy refills.
bool showsPrice(const std::set<std::string>& texts, const std::string& name, double amount) {
  const int tolerance = name == "energy" ? 200 : name == "diamonds" ? 1 : 0;
  for (int extra = 0; extra <= tolerance; ++extra)
    if (showsAmount(texts, name, amount + extra)) return true;
  return false;
}

// Returns the quantity that the player has selected, as in "now 5".
double selectedAmount(const std::set<std::string>& texts) {
  constexpr std::string_view label = "now ";
  for (const std::string& text : texts)
    if (const size_t position = text.find(label); position != text.npos)
      if (const double quantity = std::atof(text.c_str() + position + label.size()); quantity > 1)
        return quantity;
  return 1;
}

// A page may show a reward in several parts, so the full amount may be missing.
bool showsReward(const std::set<std::string>& texts, const std::string& name, double amount) {
  return showsAmount(texts, name, amount) ||
         std::ranges::count_if(texts, [&](const std::string& text) { return mentions(text, name); }) > 1;
}

}  // namespace

void HiddenCostDetector::rememberPage(Texts page) {
  const double now = hostTime().realTime;
  if (page != pages_.back().texts) pages_.push_back({.texts = std::move(page)});
  pages_.back().lastSeenAt = now;
  while (pages_.size() > minRememberedPages_ && pages_.front().lastSeenAt + minRememberedSeconds_ <= now)
    pages_.pop_front();
}

void HiddenCostDetector::recordBeforeTouch() {
  Texts page = visibleTexts();
  if (showsResultOfLastTouch()) return pages_.back().texts.merge(page);
  // The tutorial's text can hide prices that were visible before.
  if (isTutorialTalking())
    pages_.back().texts.merge(page);
  else
    rememberPage(std::move(page));
  textsAfterTouch_.clear();
  service<Ledger>() = {.lastBalances = balances()};
}

void HiddenCostDetector::recordAfterTouch() {
  if (!service<Ledger>().changes.empty()) textsAfterTouch_.merge(visibleTexts());
}

std::string HiddenCostDetector::takeHiddenCharges() {
  const auto isAnnounced = [&](const std::string& name, double price) {
    return std::ranges::any_of(pages_, [&](const RememberedPage& page) {
      return showsPrice(page.texts, name, price) ||
             showsPrice(page.texts, name, price / selectedAmount(page.texts));
    });
  };
  std::string problems;
  std::erase_if(service<Ledger>().changes, [&](const auto& change) {
    const auto& [name, amount] = change;
    if (amount < 0 && !isAnnounced(name, -amount))
      problems += Value(-amount).text() + ' ' + name + " not announced\n";
    return amount < 0;
  });
  return problems;
}

std::string HiddenCostDetector::takeHiddenBalanceChanges() {
  if (showsResultOfLastTouch()) return "";
  std::string problems = takeHiddenCharges();
  Texts newTexts;
  std::ranges::set_difference(textsAfterTouch_, pages_.back().texts, std::inserter(newTexts, newTexts.end()));
  for (const auto& [name, amount] : std::exchange(service<Ledger>().changes, {})) {
    const bool isAutomatic = name == "energy" && amount == 1;
    if (!isAutomatic && !showsAmount(pages_.back().texts, name, amount) &&
        !showsReward(newTexts, name, amount))
      problems += Value(amount).text() + ' ' + name + " came untold\n";
  }
  return problems;
}

}  // namespace club::terminal
