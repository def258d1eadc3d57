#include "features/cardList/CardOrder.h"

#include <algorithm>
#include <compare>
#include <map>

#include "game/AssetFinder.h"
#include "game/card/CardStrength.h"
#include "game/team/PlayerTeamsModel.h"
#include "libs/Text.h"

namespace club::cardList {
namespace {

// ---- Search ----

bool has(const Value& list, const std::string& text) {
  return std::ranges::count(list.elements(), text, &Value::text) > 0;
}

// A search for a quality also finds the plus cards of that quality.
bool suits(const CardModel& card, const Value& qualities) {
  const int quality = card.getCardQuality();
  return has(qualities, qualityTag(quality, false)) ||
         (card.isPlusCard() && has(qualities, qualityTag(quality, true)));
}

bool playsOneOf(const CardModel& card, const Value& positions) {
  if (card.isStaticCard() && card.isPlusCard()) return false;
  return std::ranges::any_of(positions.elements(),
                             [&](const Value& code) { return card.plays(code.text()); });
}

bool isCalled(const CardModel& card, const std::string& name) {
  return card.getName().find(name) != std::string::npos ||
         toUpperCase(card.getNameByEnglish()).find(toUpperCase(name)) != std::string::npos;
}

bool knows(const CardModel& card, const Value& skill) {
  if (card.isStaticCard()) return card.row["skill"].isList() && has(card.row["skill"], skill.text());
  return std::ranges::any_of(card.getSkills().elements(),
                             [&](const Value& own) { return own["sid"].text() == skill.text(); });
}

// ---- The order of the cards ----

struct Ranked {
  Value id;
  std::string cid, base;
  double part = 0;  // 2 for starters, 1 for the bench; only used by the default order
  double quality, power, since;
  size_t group = 0;
};
using Key = std::partial_ordering (*)(const Ranked&, const Ranked&);

template <auto field>
std::partial_ordering rising(const Ranked& a, const Ranked& b) {
  return a.*field <=> b.*field;
}
template <auto field>
std::partial_ordering falling(const Ranked& a, const Ranked& b) {
  return rising<field>(b, a);
}
constexpr Key lineUp = falling<&Ranked::part>, best = falling<&Ranked::quality>,
              worst = rising<&Ranked::quality>, strongest = falling<&Ranked::power>,
              weakest = rising<&Ranked::power>, nameDown = falling<&Ranked::base>,
              nameUp = rising<&Ranked::base>, newest = falling<&Ranked::since>,
              oldest = rising<&Ranked::since>;

struct Order {
  SortOrder sorting;
  std::vector<Key> keys;
  bool gathersCopies = false;
};
const Order orders[] = {{{"default", true}, {lineUp, best, strongest, nameDown, newest}, true},
                        {{"power", true}, {strongest, best, nameDown, newest}},
                        {{"power", false}, {weakest, worst, nameDown, newest}},
                        {{"quality", true}, {best, strongest, nameDown, newest}, true},
                        {{"quality", false}, {worst, strongest, nameDown, newest}, true},
                        {{"name", true}, {nameDown, best, strongest, newest}, true},
                        {{"name", false}, {nameUp, best, strongest, newest}, true},
                        {{"obtained", true}, {newest}},
                        {{"obtained", false}, {oldest}}};

const Order& orderOf(const SortOrder& sorting) {
  const auto* found = std::ranges::find(orders, sorting, &Order::sorting);
  return found == std::end(orders) ? orders[0] : *found;
}

// Puts all copies of a card together. In the default order, cards in the line-up stay where they are.
void gatherCopies(std::vector<Ranked>& cards) {
  std::map<std::string, size_t> groups;
  size_t next = 0;
  for (Ranked& card : cards) {
    const size_t own = next++;
    card.group = card.part > 0 ? own : groups.try_emplace(card.cid, own).first->second;
  }
  std::ranges::stable_sort(cards, {}, &Ranked::group);
}

}  // namespace

bool hasSearchCriteria(const Value& search) {
  return search["positions"].size() > 0 || search["qualities"].size() > 0 || search["skills"].size() > 0 ||
         !search["nation"].text().empty() || !search["name"].text().empty();
}

bool matchesSearch(const CardModel& card, const Value& search) {
  const Value positions = search["positions"], qualities = search["qualities"];
  const std::string nation = search["nation"].text(), name = search["name"].text();
  if (!nation.empty() && card.getNation().text() != nation) return false;
  if (qualities.size() > 0 && !suits(card, qualities)) return false;
  if (positions.size() > 0 && !playsOneOf(card, positions)) return false;
  if (!name.empty() && !isCalled(card, name)) return false;
  for (const Value& skill : search["skills"].items())
    if (!knows(card, skill)) return false;
  return true;
}

std::vector<Value> sortedCardIds(const std::vector<CardModel>& cards, const SortOrder& sorting) {
  const Order& order = orderOf(sorting);
  const Value team = PlayerTeamsModel().getCurrentTeam();
  std::vector<Ranked> ranked;
  for (const CardModel& card : cards) {
    const Value id = card.getPcid();
    const double part = &order != &orders[0]              ? 0
                        : isPlayerInInitTeam(team, id)    ? 2
                        : isPlayerInReplaceTeam(team, id) ? 1
                                                          : 0;
    ranked.push_back({.id = id,
                      .cid = card.getCid().text(),
                      .base = card.getBaseID().text(),
                      .part = part,
                      .quality = static_cast<double>(card.getCardQuality()),
                      .power = getPower(card),
                      .since = card.getObtainTime().num()});
  }
  std::ranges::stable_sort(ranked, [&](const Ranked& a, const Ranked& b) {
    for (const Key key : order.keys)
      if (const auto way = key(a, b); way != 0) return way < 0;
    return false;
  });
  if (order.gathersCopies) gatherCopies(ranked);
  std::vector<Value> ids;
  for (const Ranked& card : ranked) ids.push_back(card.id);
  return ids;
}

}  // namespace club::cardList
