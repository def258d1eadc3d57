#include "trial/MonthCards.h"

#include <string>

namespace club {
namespace {

void addDays(const TrialClub& club, int card, int days) {
  club.modeState("cardDays").set(std::to_string(card), daysLeft(club, card) + days);
}

}  // namespace

void startCard(const TrialClub& club, int card) { addDays(club, card, daysPerCard); }
void useDay(const TrialClub& club, int card) { addDays(club, card, -1); }

int daysLeft(const TrialClub& club, int card) {
  return club.modeState("cardDays")[std::to_string(card)].toint();
}

}  // namespace club
