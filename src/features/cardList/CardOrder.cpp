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

// A search for a quality includes its plus cards.
bool hasQuality(const CardModel& card, const Value& qualities) {
  const int quality = card.getCardQuality();
  return qualities.hasElement(qualityTag(quality, false)) ||
         (card.isPlusCard() && qualities.hasElement(qualityTag(quality, true)));
}

bool playsOneOf(const CardModel& card, const Value& positions) {
  // The album lists only normal cards by position.
  if (card.isStaticCard() && card.isPlusCard()) return false;
  return std::ranges::any_of(positions.elements(),
                             [&](const Value& code) { return card.plays(code.text()); });
}

bool matchesName(const CardModel& card, const std::string& name) {
  return card.getName().find(name) != std::string::npos ||
         toUpperCase(card.getEnglishName()).find(toUpperCase(name)) != std::string::npos;
}

bool hasSkill(const CardModel& card, const Value& skill) {
  if (card.isStaticCard()) return card.row["skill"].isList() && card.row["skill"].hasElement(skill.text());
  return std::ranges::any_of(card.getSkills().elements(),
                             [&](const Value& each) { return each["sid"].text() == skill.text(); });
}

// ---- The order of the cards ----

struct RankedCard {
  Value id;
  std::string cid;
  std::string baseId;  // the surname, the same for all cards of a footballer
  double lineUpRank = 0;
  double quality, power, obtainedAt;
  size_t group = 0;
};
using Key = std::partial_ordering (*)(const RankedCard&, const RankedCard&);

template <auto field>
std::partial_ordering ascending(const RankedCard& a, const RankedCard& b) {
  return a.*field <=> b.*field;
}
template <auto field>
std::partial_ordering descending(const RankedCard& a, const RankedCard& b) {
  return ascending<field>(b, a);
}
constexpr Key lineUp = descending<&RankedCard::lineUpRank>, best = descending<&RankedCard::quality>,
              worst = ascending<&RankedCard::quality>, strongest = descending<&RankedCard::power>,
              weakest = ascending<&RankedCard::power>, nameDown = descending<&RankedCard::baseId>,
              nameUp = ascending<&RankedCard::baseId>, newest = descending<&RankedCard::obtainedAt>,
              oldest = ascending<&RankedCard::obtainedAt>;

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

// Moves the copies of a card beside the first of them. Cards in the line-up keep their places.
void gatherCopies(std::vector<RankedCard>& cards) {
  std::map<std::string, size_t> groups;
  size_t nextGroup = 0;
  for (RankedCard& card : cards) {
    const size_t newGroup = nextGroup++;
    card.group = card.lineUpRank > 0 ? newGroup : groups.try_emplace(card.cid, newGroup).first->second;
  }
  std::ranges::stable_sort(cards, {}, &RankedCard::group);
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
  if (qualities.size() > 0 && !hasQuality(card, qualities)) return false;
  if (positions.size() > 0 && !playsOneOf(card, positions)) return false;
  if (!name.empty() && !matchesName(card, name)) return false;
  for (const Value& skill : search["skills"].items())
    if (!hasSkill(card, skill)) return false;
  return true;
}

std::vector<Value> sortedCardIds(const std::vector<CardModel>& cards, const SortOrder& sorting) {
  const Order& order = orderOf(sorting);
  const Value team = PlayerTeamsModel().getCurrentTeam();
  std::vector<RankedCard> ranked;
  for (const CardModel& card : cards) {
    const Value id = card.getPcid();
    const double lineUpRank = order.sorting.field != "default"  ? 0
                              : isPlayerAmongStarters(team, id) ? 2
                              : isPlayerOnBench(team, id)       ? 1
                                                                : 0;
    ranked.push_back({.id = id,
                      .cid = card.getCid().text(),
                      .baseId = card.getBaseID().text(),
                      .lineUpRank = lineUpRank,
                      .quality = static_cast<double>(card.getCardQuality()),
                      .power = getPower(card),
                      .obtainedAt = card.getObtainTime().num()});
  }
  std::ranges::stable_sort(ranked, [&](const RankedCard& a, const RankedCard& b) {
    for (const Key key : order.keys)
      if (const auto comparison = key(a, b); comparison != 0) return comparison < 0;
    return false;
  });
  if (order.gathersCopies) gatherCopies(ranked);
  std::vector<Value> ids;
  for (const RankedCard& card : ranked) ids.push_back(card.id);
  return ids;
}

}  // namespace club::cardList
