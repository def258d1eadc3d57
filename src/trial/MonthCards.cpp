#include "trial/MonthCards.h"

#include <string>

namespace club {
namespace {

void addDays(const TrialClub& club, int card, int days) {
  club.modeState("cardDays").set(std::to_string(card), monthCardDaysLeft(club, card) + days);
}

}  // namespace

void startMonthCard(const TrialClub& club, int card) { addDays(club, card, daysPerMonthCard); }
void useMonthCardDay(const TrialClub& club, int card) { addDays(club, card, -1); }

int monthCardDaysLeft(const TrialClub& club, int card) {
  return club.modeState("cardDays")[std::to_string(card)].toint();
}

}  // namespace club
