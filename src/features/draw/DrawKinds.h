// The kinds of draws that are available now
//
//   for (const CardDrawKind& kind : cardDrawKinds()) ...
//   const CardDrawKind scouting{"A1"};
//   if (scouting.payment(false) == Payment::Free) ...
//
// Ordinary kinds are free from time to time. Kinds with steps offer three draws, each at its own price. The
// kind "Friends' Tips" costs friendship points.
#pragma once

#include <string>
#include <vector>

#include "core/EventSystem.h"
#include "libs/Value.h"

namespace club::draw {

inline constexpr Event<> DrawKindsChanged{"GachaMainModel_InitData"};

enum class Payment { Free, Ticket, Points, Diamonds };

// A kind of draw, with data from the latest reply to `store/info`
struct CardDrawKind {
  std::string tag;

  Value row() const;
  Value state() const;  // the account's own data: {free, freeAt, closesAt, curStep, event}
  std::string title() const { return row()["name"].text(); }
  bool hasRedDot() const { return state()["event"].isTrue(); }

  bool isOrdinary() const;
  bool hasSteps() const { return row().has("cardNumber"); }
  bool usesFriendPoints() const { return row()["priceType"] == "fp"; }

  int step() const;  // 1 to 3; 0 for kinds without steps
  bool isFinished() const { return hasSteps() && state()["curStep"].num() == 3; }

  bool isFree() const;
  Value ticketsPerDraw() const;  // at the current step; "0" or absent if the draw accepts no tickets
  bool acceptsTickets() const;
  double price(bool ten) const;
  Payment payment(bool ten) const;
};

std::vector<CardDrawKind> cardDrawKinds();  // in display order
int ownedTicketCount(bool forTenDraws);
Value availableUntil(const Value& cid);

bool areDrawKindsOutdated();
void markDrawKindsOutdated();

}  // namespace club::draw
