#include "features/example/Offers.h"

#include "tessel/control/Timer.h"

namespace club::offers {
namespace {

constexpr StoreKey offers{"offers"};  // as the server sent them

}  // namespace

void take(const Value& reply) {
  reply.set("ends", endTimeAfter(reply["left"]));  // an end time, so that no view has to count down
  offers.set(reply);
}

void markSold(const Offer& offer) {
  offer.record.set("sold", true);
  sendSafely(Changed);
}

std::vector<Offer> all() {
  std::vector<Offer> list;
  for (const Value& record : offers.get()["list"].items()) list.push_back({record});
  return list;
}

Value nextOffersAt() { return offers.get()["ends"]; }

}  // namespace club::offers
