#include "features/example/Offers.h"

namespace club::offers {
namespace {

constexpr StoreKey offers{"offers"};  // as the server sent them

}  // namespace

void take(const Value& reply) { offers.set(reply); }

void markSold(const Offer& offer) {
  offer.record.set("sold", true);
  announce(Changed);
}

std::vector<Offer> all() {
  std::vector<Offer> list;
  for (const Value& record : offers.get()["list"].items()) list.push_back({record});
  return list;
}

double secondsLeft() { return offers.get()["left"].num(); }

}  // namespace club::offers
