#include "trial/charge/MonthCards.h"

#include <string>

namespace club {
namespace {

void addDays(const TrialClub& club, int taskId, int days) {
  club.modeState("cardDays").set(std::to_string(taskId), monthCardGiftsLeft(club, taskId) + days);
}

}  // namespace

void addMonthCardGifts(const TrialClub& club, int taskId) { addDays(club, taskId, daysPerMonthCard); }
void deductMonthCardGift(const TrialClub& club, int taskId) { addDays(club, taskId, -1); }

int monthCardGiftsLeft(const TrialClub& club, int taskId) {
  return club.modeState("cardDays")[std::to_string(taskId)].toint();
}

}  // namespace club
