#include "bots/PriceWatch.h"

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
#include "core/TableConstants.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Stock.h"
#include "game/items/GameItem.h"
#include "game/pay/Currency.h"
#include "host/Session.h"
#include "host/Stage.h"
#include "host/Time.h"
#include "libs/Text.h"
#include "match/coregame/MatchScene.h"
#include "terminal/MatchView.h"
#include "terminal/Pictures.h"
#include "tessel/StoreKeys.h"

namespace club::terminal {
namespace {

using namespace CommonConstants;

// Things by which some buttons are paid for
constexpr int tickets[] = {TrainItemId, SweepItemId, SkillItemId, OneTicket, TenTicket};

// ---- The account ----

using Balances = std::map<std::string, double>;  // by what it's called

Balances balances() {
  Balances all;
  for (const Currency& currency : currencies())
    if (!currency.isMedal || stored::ArenaInfo.get().isRecord())  // which has the medals
      all[currency.words] += balanceOf(currency.key);
  for (const int id : tickets) all[GameItem::owned("item", id).getName()] = ItemsMapModel.getNum(id);
  return all;
}

// Each change by itself: what costs diamonds may bring some, too.
struct Ledger {
  std::optional<Balances> last{};  // none while nobody watches, as in a game that somebody plays
  std::vector<std::pair<std::string, double>> changes{};

  void note() {
    if (!last) return;
    for (const auto& [name, now] : balances()) {
      const double before = std::exchange(last->try_emplace(name, now).first->second, now);
      if (now != before) changes.emplace_back(name, now - before);
    }
  }
};

void note() { service<Ledger>().note(); }
LISTEN_TO_EVENT(PlayerInfo, note);
LISTEN_TO_EVENT(ConsumeBlackDiamond, note);
LISTEN_TO_EVENT(ItemsMapModel.changed, note);
LISTEN_TO_EVENT(ArenaChanged, note);

// ---- What the pages say ----

// What is touched in a match, or on the pages with rewards, belongs to the touch that led there.
bool goesOn() { return match::MatchScene::current() || stage().root().find("Congratulations"); }

// The tutorial talks over a page. What he has read there still counts.
bool isTalkedOver() {
  const auto guide = stage().root().find("Guide");
  return guide && guide->isVisible();
}

std::set<std::string> textsInSight() {
  Page page = pageOf(stage().root());
  if (const auto* match = match::MatchScene::current())
    addPriceOfSkipping(*match, page);
  else
    page.bars.clear();  // they have the balances
  std::set<std::string> texts{lowerCase(join(page.notices, " "))};
  for (const Part& part : page.body) texts.insert(lowerCase(part.heading));  // "units of 1,000K money"
  std::string last;  // "x5" and "Diamonds" may stand one below the other
  for (const Entry* entry : entriesOf(page)) {
    std::string text = join(entry->columns, " ");
    for (const Choice& choice : entry->choices) text += ' ' + choice.label;
    text = lowerCase(std::exchange(last, entry->choices.empty() ? text : "") + ' ' + text);
    while (!texts.insert(text).second) text += ' ';  // another one that says the same
  }
  return texts;
}

// "10X Recruit Ticket" is a ticket to recruit, and "diamonds" may be one.
bool names(const std::string& text, const std::string& what) {
  return std::ranges::all_of(split(lowerCase(what), " "), [&](std::string word) {
    if (word.ends_with('s')) word.pop_back();
    return std::isdigit(static_cast<unsigned char>(word.front())) || text.find(word) != text.npos;
  });
}

bool saysFigure(const std::string& text, const std::string& figure) {
  const auto isPart = [&](size_t at) {
    return at < text.size() && std::isalnum(static_cast<unsigned char>(text[at])) && text[at] != 'x';
  };
  for (size_t at = text.find(figure); at != text.npos; at = text.find(figure, at + 1)) {
    const size_t end = at + figure.size();
    const bool goesOn = isPart(end) || (text[end] == ',' && isPart(end + 1));
    const bool began = at > 0 && (isPart(at - 1) || text[at - 1] == ',' || text[at - 1] == '.');
    if (!goesOn && !began) return true;
  }
  return false;
}

bool tells(const std::set<std::string>& texts, const std::string& what, double amount) {
  return std::ranges::any_of(texts, [&](const std::string& text) {
    if (!names(text, what)) return false;
    const bool isOne =  // "a vitamin"
        amount == 1 && text.find(" a " + lowerCase(what).substr(0, what.size() - 1)) != text.npos;
    return isOne || std::ranges::any_of(
                        std::vector{Value(amount).text(), formatIntWithComma(amount),
                                    formatIntWithTenThousands(amount), formatNumWithUnit(amount)},
                        [&](const std::string& figure) { return saysFigure(text, lowerCase(figure)); });
  });
}

// Energy also comes by itself, and with new levels: what went may have been more. A building is finished for a
// diamond a minute, and the minute may end on the way.
bool tellsPrice(const std::set<std::string>& texts, const std::string& what, double amount) {
  const int more = what == "energy" ? 200 : what == "diamonds" ? 1 : 0;
  for (int extra = 0; extra <= more; ++extra)
    if (tells(texts, what, amount + extra)) return true;
  return false;
}

// How many he buys: two prices are told for one alone.
double piecesOn(const std::set<std::string>& texts) {
  constexpr std::string_view count = "now ";
  for (const std::string& text : texts)
    if (const size_t at = text.find(count); at != text.npos)
      if (const double pieces = std::atof(text.c_str() + at + count.size()); pieces > 1) return pieces;
  return 1;
}

// Several of a kind may come one by one.
bool tellsGain(const std::set<std::string>& texts, const std::string& what, double amount) {
  return tells(texts, what, amount) ||
         std::ranges::count_if(texts, [&](const std::string& text) { return names(text, what); }) > 1;
}

}  // namespace

void PriceWatch::turnTo(Texts page) {
  const double now = gameClock().unscaled;
  if (page != pages_.back().texts) pages_.push_back({.texts = std::move(page)});
  pages_.back().at = now;
  while (pages_.size() > minPages_ && pages_.front().at + replyTime_ <= now) pages_.pop_front();
}

void PriceWatch::beforeTouch() {
  Texts page = textsInSight();
  if (goesOn()) return pages_.back().texts.merge(page);
  if (isTalkedOver())
    pages_.back().texts.merge(page);
  else
    turnTo(std::move(page));
  textsAfterTouch_.clear();
  service<Ledger>() = {.last = balances()};
}

void PriceWatch::afterwards() {
  if (!service<Ledger>().changes.empty()) textsAfterTouch_.merge(textsInSight());
}

std::string PriceWatch::unannouncedPrices() {
  const auto isTold = [&](const std::string& what, double price) {
    return std::ranges::any_of(pages_, [&](const TouchedPage& page) {
      return tellsPrice(page.texts, what, price) ||
             tellsPrice(page.texts, what, price / piecesOn(page.texts));
    });
  };
  std::string all;
  std::erase_if(service<Ledger>().changes, [&](const auto& change) {
    const auto& [what, amount] = change;
    if (amount < 0 && !isTold(what, -amount)) all += Value(-amount).text() + ' ' + what + " went untold\n";
    return amount < 0;
  });
  return all;
}

std::string PriceWatch::unannouncedCosts() {
  if (goesOn()) return "";
  std::string all = unannouncedPrices();
  Texts news;
  std::ranges::set_difference(textsAfterTouch_, pages_.back().texts, std::inserter(news, news.end()));
  for (const auto& [what, amount] : std::exchange(service<Ledger>().changes, {})) {
    const bool comesByItself = what == "energy" && amount == 1;
    if (!comesByItself && !tells(pages_.back().texts, what, amount) && !tellsGain(news, what, amount))
      all += Value(amount).text() + ' ' + what + " came untold\n";
  }
  return all;
}

}  // namespace club::terminal
