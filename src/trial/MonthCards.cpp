#include "trial/MonthCards.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "libs/Durations.h"
#include "trial/Moments.h"

namespace club {
namespace {

// When each one was bought. They stay until all have ended, whatever date is right.
Value boughtOf(const SampleAccount& club, int card) {
  const Value cards = club.remembered("monthCards");
  const std::string id = std::to_string(card);
  return cards.listAt(id);
}

double dayOf(double moment) { return std::floor(moment / aDay); }

}  // namespace

void startCard(const SampleAccount& club, int card) { boughtOf(club, card).push({{"at", club.now()}}); }

int daysLeft(const SampleAccount& club, int card) {
  const ClubClock clock = club.clock();
  double ends = 0;
  for (const Value& one : boughtOf(club, card).items())
    ends = std::max(ends, dayOf(clock.now() - timeSince(club, one, "at"))) + daysOfCard;
  if (ends <= dayOf(clock.earliest())) boughtOf(club, card).clear();
  return std::max(0, static_cast<int>(ends - dayOf(clock.now())));
}

}  // namespace club
