#include "game/team/Recommend.h"

#include <algorithm>
#include <set>
#include <string>
#include <tuple>

#include "core/Tables.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/card/CardStrength.h"
#include "game/card/SkillItemModel.h"
#include "game/team/PlayerTeamsModel.h"
#include "libs/Text.h"
#include "rules/AccountConstants.h"
#include "rules/Assignment.h"

namespace club {
namespace {

using Cards = std::vector<CardModel>;

constexpr const char* goalPosition = "26";

// A stable sort that calculates each card's key only once.
template <class Key>
void sortBy(Cards& cards, Key key) {
  std::vector<std::pair<std::invoke_result_t<Key, const CardModel&>, size_t>> order;
  for (const CardModel& card : cards) order.emplace_back(key(card), order.size());
  std::ranges::sort(order);
  Cards sorted;
  for (const auto& [ignored, place] : order) sorted.push_back(std::move(cards[place]));
  cards = std::move(sorted);
}

auto strengthKey(const CardModel& card, double power) {
  return std::tuple(power, card.getLevel(), card.getCardQuality(), card.getPcid().num());
}

void sortByStrength(Cards& cards) {
  sortBy(cards, [](const CardModel& card) {
    const auto [power, level, quality, pcid] = strengthKey(card, getPower(card));
    return std::tuple(-power, -level, -quality, -pcid);
  });
}

void bringForward(Cards& cards, SortType sortType, const CardSelectionRules& pool) {
  switch (sortType) {
    case SortType::POWER: break;
    case SortType::QUALITY:
      sortBy(cards, [](const CardModel& card) { return -card.getCardQuality(); });
      break;
    case SortType::OBTAIN_TIME:
      sortBy(cards, [](const CardModel& card) { return -card.getObtainTime().num(); });
      break;
    case SortType::NAME:
      sortBy(cards, [](const CardModel& card) { return toLowerCase(card.getBaseID().text()); });
      break;
  }
  if (pool.priority) sortBy(cards, [&](const CardModel& card) { return -pool.priority(card); });
}

Value positionsOf(const Value& formationID) { return tables().row("Formation", formationID)["posArray"]; }

std::vector<Value> bestSeats(const std::vector<Value>& positions, const Cards& footballers) {
  team::Worth worth(positions.size());
  for (const CardModel& footballer : footballers) {
    const double power = getPower(footballer);
    for (size_t index = 0; index < positions.size(); ++index)
      worth[index].push_back(
          Value(discounted(power, getPowerDiscount(footballer, positions[index]))).toint());
  }
  std::vector<Value> seats;
  for (const size_t index : team::bestAssignment(worth))
    seats.push_back(index == team::nobody ? Value(0) : footballers[index].getPcid());
  return seats;
}

class Proposal {
 public:
  Proposal(const Value& formationID, const CardSelectionRules& pool) : availableCards_(pool.cards()) {
    sortByStrength(availableCards_);
    for (const Value& position : positionsOf(formationID).items()) init.set(position, 0);
    for (const int slot : benchSlots) rep.set(std::to_string(slot), 0);
  }

  const Value init = Value::record(), rep = Value::record();

  // If there is no goalkeeper, the outfield positions are filled before the goal.
  void seatStarters() {
    seat(init, goalPosition, std::ranges::find_if(availableCards_, &CardModel::isGKPlayer));
    seatOnField();
    if (init[goalPosition] != 0) return;
    const auto goalkeeperRank = [&](const CardModel& card) {
      return std::pair(isNew(card), strengthKey(card, getGoalkeepingPower(card)));
    };
    const auto best = std::ranges::max_element(availableCards_, {}, goalkeeperRank);
    if (best != availableCards_.end() && isNew(*best)) seat(init, goalPosition, best);
  }

  void reserveStartersFor(int teams) {
    constexpr int fieldPlayers = 10;
    int keepersLeft = teams, othersLeft = teams * fieldPlayers;
    std::erase_if(availableCards_, [&](const CardModel& card) {
      int& left = card.isGKPlayer() ? keepersLeft : othersLeft;
      if (left == 0 || usedCids_.contains(card.getCid().text())) return false;
      --left;
      return true;
    });
  }

  // A partner on the bench makes a starter stronger.
  void bringPartnersForward() {
    const std::set<std::string> partners = partnersOfStarters();
    const auto powerWith = [&](const Value& partner) {
      return getTotalPower({{"init", init}, {"rep", {{std::to_string(benchSlots[0]), partner}}}});
    };
    const double basePower = powerWith(0);
    sortBy(availableCards_, [&](const CardModel& card) {
      return partners.contains(card.getCid().text()) ? basePower - powerWith(card.getPcid()) : 0;
    });
  }

  void seatOnBench(int slot) {
    seat(rep, std::to_string(slot), std::ranges::find_if(availableCards_, [&](const CardModel& card) {
           return !usedCids_.contains(card.getCid().text());
         }));
  }

 private:
  Cards availableCards_;
  std::set<std::string> usedPlayers_, usedCids_;

  void seatOnField() {
    std::vector<Value> positions;
    for (const auto& [position, pcid] : init.entries())
      if (position != goalPosition) positions.push_back(position);
    Cards footballers;
    std::set<std::string> takenPlayers = usedPlayers_;
    for (const CardModel& card : availableCards_)
      if (takenPlayers.insert(card.getBaseID().text()).second) footballers.push_back(card);
    const std::vector<Value> seats = bestSeats(positions, footballers);
    for (size_t index = 0; index < positions.size(); ++index)
      seat(init, positions[index], std::ranges::find(availableCards_, seats[index], &CardModel::getPcid));
  }

  std::set<std::string> partnersOfStarters() const {
    std::set<std::string> partners;
    for (const auto& [position, pcid] : init.entries())
      for (const SkillItemModel& skill : skillsOf(CardModel::owned(pcid)))
        if (skill.isPartnerSkill() && skill.isOpen()) partners.insert(skill.row["cardID2"].text());
    return partners;
  }

  bool isNew(const CardModel& card) const { return !usedPlayers_.contains(card.getBaseID().text()); }
  void seat(const Value& seats, const Value& place, Cards::iterator card) {
    if (card == availableCards_.end()) return;
    seats.set(place, card->getPcid());
    usedPlayers_.insert(card->getBaseID().text());
    usedCids_.insert(card->getCid().text());
    availableCards_.erase(card);
  }
};

}  // namespace

Cards CardSelectionRules::cards(const Value& team) const {
  Cards playable;
  for (const Value& pcid : PlayerCardsMapModel().getCardList())
    if (const CardModel card = CardModel::owned(pcid, team); card.exists() && (!mayPlay || mayPlay(card)))
      playable.push_back(card);
  return playable;
}

Candidates getCandidates(const Value& team, SortType sortType, const CardSelectionRules& pool) {
  std::set<std::string> knownCids;
  std::set<double> inTeam;
  for (const Value& seats : {team["init"], team["rep"]})
    for (const auto& [place, pcid] : seats.entries()) {
      knownCids.insert(CardModel::owned(pcid).getCid().text());
      inTeam.insert(pcid.num());
    }
  Cards outside = pool.cards(team);
  std::erase_if(outside, [&](const CardModel& card) { return inTeam.contains(card.getPcid().num()); });
  sortByStrength(outside);
  Candidates candidates;
  for (CardModel& card : outside)
    (knownCids.insert(card.getCid().text()).second ? candidates.uniqueCards : candidates.duplicateCards)
        .push_back(std::move(card));
  for (Cards* list : {&candidates.uniqueCards, &candidates.duplicateCards})
    bringForward(*list, sortType, pool);
  return candidates;
}

Value getRecommendedTeam(const Value& formationID, const CardSelectionRules& pool) {
  Proposal team(formationID, pool);
  team.seatStarters();
  team.reserveStartersFor(pool.otherUnfilledTeamCount);
  team.bringPartnersForward();
  for (const int slot : benchSlots) team.seatOnBench(slot);
  return {{"formationID", formationID}, {"init", team.init}, {"rep", team.rep}};
}

Value getRecommendedMatchTeam(const Value& formationID, const Value& team, const Value& keptOnBench) {
  const auto isKeptOnBench = [&](const Value& pcid) {
    return std::ranges::count(keptOnBench.elements(), pcid) > 0;
  };
  Proposal proposal(formationID, {.mayPlay = [&](const CardModel& card) {
                      return isPlayerInTeam(team, card.getPcid()) && !isKeptOnBench(card.getPcid());
                    }});
  proposal.seatStarters();
  for (const int slot : benchSlots) {
    const std::string place = std::to_string(slot);
    if (isKeptOnBench(team["rep"][place]))
      proposal.rep.set(place, team["rep"][place]);
    else
      proposal.seatOnBench(slot);
  }
  return {{"formationID", formationID}, {"init", proposal.init}, {"rep", proposal.rep}};
}

Value changeFormation(const Value& formationID, const Value& init) {
  const Value seats = Value::record();
  std::vector<Value> positions;
  for (const Value& position : positionsOf(formationID).items()) {
    seats.set(position, init[position].num());
    if (!init.has(position)) positions.push_back(position);
  }
  Cards movingCards;
  for (const auto& [position, pcid] : init.entries())
    if (const CardModel card = CardModel::owned(pcid); !seats.has(position) && card.exists())
      movingCards.push_back(card);
  const std::vector<Value> chosen = bestSeats(positions, movingCards);
  for (size_t index = 0; index < positions.size(); ++index) seats.set(positions[index], chosen[index]);
  return seats;
}

}  // namespace club
