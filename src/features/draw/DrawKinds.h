// The kinds of card draws that the game offers
//
//   for (const CardDrawKind& kind : cardDrawKinds()) ...
//   const CardDrawKind scouting{"A1"};
//   if (scouting.payment(false) == Payment::Free) ...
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
  Value state() const;  // the player's own data, such as `freeAt`
  std::string title() const { return row()["name"].text(); }
  bool hasRedDotUntilSeen() const { return state()["event"].isTruthy(); }

  bool canBeFree() const;
  bool hasSteps() const { return row().has("cardNumber"); }
  bool usesFriendPoints() const { return row()["priceType"] == "fp"; }

  int step() const;  // 1 to 3; 0 for kinds without steps
  bool isFinished() const;

  bool isFree() const;
  bool acceptsTickets() const;
  double price(bool isTen) const;
  Payment payment(bool isTen) const;
};

std::vector<CardDrawKind> cardDrawKinds();  // in display order
int ownedTicketCount(bool forTenDraws);
Value availableUntil(const Value& cid);

bool areDrawKindsOutdated();
void markDrawKindsOutdated();

}  // namespace club::draw
