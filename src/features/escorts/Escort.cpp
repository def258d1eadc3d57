#include "features/escorts/Escort.h"

#include <algorithm>
#include <tuple>

#include "core/Prices.h"
#include "core/Tables.h"
#include "game/account/Records.h"
#include "tessel/control/Timer.h"

namespace club::escorts {
namespace {

void keepArrival(const Value& tour) { tour.set("arrives", endTimeAfter(tour["remainTime"])); }
void keepArrivals(const Value& tours) {
  for (const Value& tour : toList(tours).items()) keepArrival(tour);
}

std::vector<Tour> toursIn(const Value& index) {
  std::vector<Tour> all;
  for (const Value& record : toList(index["transport"]["express"]).items()) all.push_back({record});
  return all;
}

bool waitsToBePaid(const Tour& tour) { return tour.state() == Tour::Over && !tour.isRewardCollected(); }
bool isOnItsWay(const Tour& tour) { return tour.state() == Tour::Signed || tour.state() == Tour::Underway; }

bool isOver(const Value& end) { return !end.isAbsent() && secondsUntil(end) <= 0; }

}  // namespace

Value sponsorRow(const Value& level) { return tables()["SponsorUpgrade"][level.text()]; }
Value prices() { return tables()["TeamSponsor"]["1"]; }

Escort Escort::of(const Value& index) {
  for (const Value& tours : {index["transport"]["express"], index["express"]}) keepArrivals(tours);
  if (const Value offer = index["transport"]["preSponsor"]; offer.isRecord()) keepArrival(offer);
  if (const Value left = index["mapRefreshRemainTime"]; left.num() > 0)
    index.set("mapEnds", endTimeAfter(left));
  return {index};
}

void Escort::updateTours(const Value& reply) {
  const Value tours = reply["transport"]["express"];
  keepArrivals(tours);
  data["transport"].set("express", tours);
  isOfferCurrent = false;
}

void Escort::updateOffer(const Value& reply) {
  const Value contents = reply["contents"], mine = data["transport"];
  mine.set("preSponsor", contents["preSponsor"]);
  for (const Value& source : {contents, reply})
    if (source.has("cs_times")) mine.set("cs_times", source["cs_times"]);
  isOfferCurrent = true;
}

// Some servers send the tour's state separately from the offer.
Tour Escort::offer() const {
  const Value offer = absentIfEmpty(own("preSponsor")), state = own("status");
  if (!isOfferCurrent || !offer.isRecord()) return {};
  if (!state.isAbsent()) offer.set("status", state);
  return {offer};
}

// Omits the new offer until the player has collected every reward.
std::vector<Tour> Escort::tours() const {
  std::vector<Tour> all = toursIn(data);
  if (const Tour one = offer(); one.record.isRecord() && std::ranges::none_of(all, waitsToBePaid))
    all.push_back(one);
  std::ranges::stable_sort(all, {}, [](const Tour& tour) {
    return std::tuple(tour.state(), tour.state() == Tour::Over && tour.isRewardCollected());
  });
  return all;
}

// Starting a tour resets the sponsor's level to 1.
int Escort::level() const {
  return offer().state() >= Tour::Underway ? 1 : std::max(1, own("preSponsor")["sponsorId"].toint());
}

bool Escort::hasSponsorSigned() const { return isOnItsWay(offer()) || waitsToBePaid(offer()); }

bool Escort::hasActiveTour() const {
  return hasSponsorSigned() || std::ranges::any_of(toursIn(data), isOnItsWay);
}

bool Escort::hasTourArrived() const {
  return std::ranges::any_of(
      tours(), [](const Tour& tour) { return tour.state() == Tour::Underway && isOver(tour.arrives()); });
}

bool Escort::hasMapExpired() const { return isOver(data["mapEnds"]); }

// After two paid negotiations, `cs_times` is -2.
double Escort::bargainingCost() const {
  return priceAfterPurchases(-own("cs_times").num(), prices()["talkPrice"]);
}

}  // namespace club::escorts
