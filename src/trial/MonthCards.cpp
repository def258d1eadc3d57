#include "trial/MonthCards.h"

#include <string>

namespace club {
namespace {

void addDays(const TrialClub& club, int card, int days) {
  club.modeState("cardDays").set(std::to_string(card), monthCardGiftsLeft(club, card) + days);
}

}  // namespace

void addMonthCardGifts(const TrialClub& club, int card) { addDays(club, card, daysPerMonthCard); }
void useMonthCardGift(const TrialClub& club, int card) { addDays(club, card, -1); }

int monthCardGiftsLeft(const TrialClub& club, int card) {
  return club.modeState("cardDays")[std::to_string(card)].toint();
}

}  // namespace club
