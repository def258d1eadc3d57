#include "trial/MonthCards.h"

#include <string>

namespace club {
namespace {

void addDays(const SampleAccount& club, int card, int days) {
  club.remembered("cardDays").set(std::to_string(card), daysLeft(club, card) + days);
}

}  // namespace

void startCard(const SampleAccount& club, int card) { addDays(club, card, daysOfCard); }
void useDay(const SampleAccount& club, int card) { addDays(club, card, -1); }

int daysLeft(const SampleAccount& club, int card) {
  return club.remembered("cardDays")[std::to_string(card)].toint();
}

}  // namespace club
