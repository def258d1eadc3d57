// The kinds of draws that are on offer now: what the server says of each, joined with its row of the tables.
//
//   for (const DrawKind& kind : drawKinds()) ...
//   const DrawKind scouting{"A1"};
//   if (scouting.payment(false) == Payment::Free) ...
//
// Ordinary kinds can have a free draw. Kinds in steps give three draws, each with its own price. Friends'
// tips cost friendship points.
#pragma once

#include <string>
#include <vector>

#include "core/EventSystem.h"
#include "libs/Value.h"

namespace club::draw {

inline constexpr Event<> KindsChanged{"GachaMainModel_InitData"};

enum class Payment { Free, Ticket, Points, Diamonds };

// A handle: it says what the last answer to `store/info` said.
struct DrawKind {
  std::string tag;

  Value row() const;
  Value state() const;  // the account's own: `free`, `freeAt`, `closesAt`, `curStep`
  std::string title() const { return row()["name"].text(); }
  bool hasNews() const { return state()["event"].isTrue(); }

  bool isOrdinary() const;
  bool hasSteps() const { return row().has("cardNumber"); }
  bool usesFriendPoints() const { return row()["priceType"] == "fp"; }

  int step() const;  // 1 to 3; 0 for kinds without steps
  bool isFinished() const { return hasSteps() && state()["curStep"].num() == 3; }

  bool isFree() const;
  Value ticketUsage() const;  // of this step
  bool acceptsTickets() const;
  double price(bool ten) const;  // 0 where there is no such draw
  Payment payment(bool ten) const;
};

std::vector<DrawKind> drawKinds();  // in the order in which they are shown
int ticketsFor(bool ten);
Value availableUntil(const Value& cid);  // when a card can't be drawn any more, if it leaves soon

// After a draw, until the server has told the kinds anew
bool needsReload();
void markOutdated();

}  // namespace club::draw
