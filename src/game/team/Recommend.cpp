#include "game/team/Recommend.h"

#include <algorithm>
#include <set>
#include <string>
#include <tuple>

#include "core/AccountConstants.h"
#include "core/Tables.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/card/CardStrength.h"
#include "game/team/PlayerTeamsModel.h"
#include "libs/Text.h"

namespace club {
namespace {

using Cards = std::vector<CardModel>;

constexpr int goalkeeper = 26;

// The least comes first, and equals keep their order. The key is worked out once for each card.
template <class Key>
void sortBy(Cards& cards, Key key) {
  std::vector<std::pair<std::invoke_result_t<Key, const CardModel&>, size_t>> order;
  for (const CardModel& card : cards) order.emplace_back(key(card), order.size());
  std::ranges::sort(order);
  Cards sorted;
  for (const auto& [ignored, place] : order) sorted.push_back(std::move(cards[place]));
  cards = std::move(sorted);
}

auto strength(const CardModel& card, double power) {
  return std::tuple(power, card.getLevel(), card.getCardQuality(), card.getPcid().num());
}

void strongestFirst(Cards& cards) {
  sortBy(cards, [](const CardModel& card) {
    const auto [power, level, quality, pcid] = strength(card, getPower(card));
    return std::tuple(-power, -level, -quality, -pcid);
  });
}

// Of cards that are in the order of their strength already
void bringForward(Cards& cards, SortType by, const CardPool& pool) {
  switch (by) {
    case SortType::POWER: break;
    case SortType::QUALITY:
      sortBy(cards, [](const CardModel& card) { return -card.getCardQuality(); });
      break;
    case SortType::GET_TIME:
      sortBy(cards, [](const CardModel& card) { return -card.getObtainTime().num(); });
      break;
    case SortType::NAME:
      sortBy(cards, [](const CardModel& card) { return lowerCase(card.getBaseID().text()); });
      break;
  }
  if (pool.first) sortBy(cards, [&](const CardModel& card) { return -pool.first(card); });
}

Value positionsOf(const Value& formationID) { return tables().row("Formation", formationID)["posArray"]; }

// A line-up in the making. Nobody stands in it twice.
class Proposal {
 public:
  Proposal(const Value& formationID, const CardPool& pool)
      : positions_(positionsOf(formationID)), free_(pool.cards()) {
    strongestFirst(free_);
    for (const Value& position : positions_.items()) init.set(position, 0);
    for (const int slot : benchSlots) rep.set(std::to_string(slot), 0);
  }

  const Value init = Value::record(), rep = Value::record();

  // The goal comes first, then the others from the attack back. Where nobody plays, the best of the rest
  // stands.
  void seatStarters() {
    std::vector<Value> positions;
    for (const Value& position : positions_.items()) positions.push_back(position);
    std::ranges::sort(positions, {}, [](const Value& position) {
      return position.num() == goalkeeper ? 0 : position.num();
    });
    for (const Value& position : positions) seatWhoPlaysThere(position);
    for (const Value& position : positions)
      if (init[position] == 0) seatWhoIsBestThere(position);
  }

  void seatOnBench(int slot) {
    const auto best = std::ranges::find_if(
        free_, [&](const CardModel& card) { return !cids_.contains(card.getCid().text()); });
    if (best != free_.end()) seat(rep, std::to_string(slot), best);
  }

 private:
  const Value positions_;
  Cards free_;
  std::set<std::string> players_, cids_;

  // The stronger of the two best, or the one who is of less use elsewhere
  void seatWhoPlaysThere(const Value& position) {
    const auto suits = [&](const CardModel& card) {
      return isNew(card) && checkPosIsMatch(position, card.getPosition());
    };
    const auto best = std::ranges::find_if(free_, suits);
    if (best == free_.end()) return;
    const auto next = std::find_if(best + 1, free_.end(), suits);
    seat(init, position, next != free_.end() && usesOf(*next) < usesOf(*best) ? next : best);
  }

  void seatWhoIsBestThere(const Value& position) {
    auto best = free_.end();
    auto most = strength({}, 0);
    for (auto card = free_.begin(); card != free_.end(); ++card) {
      if (!isNew(*card)) continue;
      const auto here =
          strength(*card, position.num() == goalkeeper ? getPowerWithGk(*card) : getPowerWithNotGk(*card));
      if (best == free_.end() || here > most) best = card, most = here;
    }
    if (best != free_.end()) seat(init, position, best);
  }

  // Of one player there may be several cards.
  bool isNew(const CardModel& card) const { return !players_.contains(card.getBaseID().text()); }
  long usesOf(const CardModel& card) const {
    return std::ranges::count_if(positions_.elements(), [&](const Value& position) {
      return checkPosIsMatch(position, card.getPosition());
    });
  }
  void seat(const Value& seats, const Value& place, Cards::iterator card) {
    seats.set(place, card->getPcid());
    players_.insert(card->getBaseID().text());
    cids_.insert(card->getCid().text());
    free_.erase(card);
  }
};

}  // namespace

Cards CardPool::cards(const Value& team) const {
  Cards all;
  for (const Value& pcid : PlayerCardsMapModel().getCardList())
    if (const CardModel card = CardModel::own(pcid, team); card.exists() && (!mayPlay || mayPlay(card)))
      all.push_back(card);
  return all;
}

void sortCards(Cards& cards, SortType by, const CardPool& pool) {
  strongestFirst(cards);
  bringForward(cards, by, pool);
}

WaitPlayers getWaitPlayersData(const Value& team, SortType by, const CardPool& pool) {
  std::set<std::string> known;
  for (const Value& seats : {team["init"], team["rep"]})
    for (const auto& [place, pcid] : seats.entries()) known.insert(CardModel::own(pcid).getCid().text());
  Cards outside = pool.cards(team);
  std::erase_if(outside, [&](const CardModel& card) { return isPlayerInTeam(team, card.getPcid()); });
  strongestFirst(outside);
  WaitPlayers waiting;
  for (CardModel& card : outside)
    (known.insert(card.getCid().text()).second ? waiting.noRepeat : waiting.repeat)
        .push_back(std::move(card));
  for (Cards* list : {&waiting.noRepeat, &waiting.repeat}) bringForward(*list, by, pool);
  return waiting;
}

Value getRecommendTeam(const Value& formationID, const CardPool& pool) {
  Proposal team(formationID, pool);
  team.seatStarters();
  for (const int slot : benchSlots) team.seatOnBench(slot);
  return {{"formationID", formationID}, {"init", team.init}, {"rep", team.rep}};
}

Value getMatchRecommendTeam(const Value& formationID, const Value& team, const Value& keptOnBench) {
  const auto stays = [&](const Value& pcid) { return std::ranges::count(keptOnBench.elements(), pcid) > 0; };
  Proposal match(formationID, {.mayPlay = [&](const CardModel& card) {
                   return isPlayerInTeam(team, card.getPcid()) && !stays(card.getPcid());
                 }});
  match.seatStarters();
  for (const int slot : benchSlots) {
    const std::string place = std::to_string(slot);
    if (stays(team["rep"][place]))
      match.rep.set(place, team["rep"][place]);
    else
      match.seatOnBench(slot);
  }
  return {{"formationID", formationID}, {"init", match.init}, {"rep", match.rep}};
}

// Who can stays where he is. The others go where they can play, if there is room, and else where there is.
Value changeFormation(const Value& formationID, const Value& init) {
  const Value seats = Value::record();
  std::vector<Value> places, moving;
  for (const Value& position : positionsOf(formationID).items()) {
    seats.set(position, init[position].num());
    if (!init.has(position)) places.push_back(position);
  }
  const auto sitsDown = [&](const Value& pcid) {
    for (const Value& code : CardModel::own(pcid).getPosition().items())
      for (auto place = places.begin(); place != places.end(); ++place)
        if (tables()["Num2LetterPos"][*place] == code) {
          seats.set(*place, pcid);
          places.erase(place);
          return true;
        }
    return false;
  };
  for (const auto& [position, pcid] : init.entries())
    if (!seats.has(position) && pcid != 0) moving.push_back(pcid);
  std::erase_if(moving, sitsDown);
  for (size_t i = 0; i < std::min(moving.size(), places.size()); ++i) seats.set(places[i], moving[i]);
  return seats;
}

}  // namespace club
