#include "features/escorts/Tours.h"

#include <algorithm>
#include <tuple>

#include "core/Tables.h"
#include "game/account/Records.h"
#include "rules/Prices.h"
#include "tessel/control/Timer.h"

namespace club::escorts {
namespace {

void setArrival(const Value& tour) { tour.set("arrivesAt", endTimeAfter(tour["remainTime"])); }
void setArrivals(const Value& tours) {
  for (const Value& tour : toList(tours).items()) setArrival(tour);
}

// Some servers send the offer's `status` beside the offer.
void copyStatusToOffer(const Value& transport) {
  const Value offer = absentIfEmpty(transport["preSponsor"]), status = transport["status"];
  if (offer.isRecord() && !status.isAbsent()) offer.set("status", status);
}

std::vector<Tour> toursIn(const Value& index) {
  std::vector<Tour> all;
  for (const Value& record : toList(index["transport"]["express"]).items()) all.push_back({record});
  return all;
}

bool hasRewardWaiting(const Tour& tour) { return tour.state() == Tour::Over && !tour.isRewardCollected(); }
bool isActive(const Tour& tour) { return tour.state() == Tour::Signed || tour.state() == Tour::Underway; }
bool hasSigned(const Tour& offer) { return isActive(offer) || hasRewardWaiting(offer); }

bool isOver(const Value& end) { return !end.isAbsent() && secondsUntil(end) <= 0; }

}  // namespace

Value sponsorRow(const Value& level) { return tables()["SponsorUpgrade"][level.text()]; }
Value prices() { return tables()["TeamSponsor"]["1"]; }

Tours Tours::of(const Value& index) {
  setArrivals(index["transport"]["express"]);
  setArrivals(index["express"]);
  if (const Value offer = index["transport"]["preSponsor"]; offer.isRecord()) setArrival(offer);
  copyStatusToOffer(index["transport"]);
  if (const Value secondsLeft = index["mapRefreshRemainTime"]; secondsLeft.num() > 0)
    index.set("mapEndsAt", endTimeAfter(secondsLeft));
  return {index};
}

void Tours::updateOwnTours(const Value& reply) {
  const Value tours = reply["transport"]["express"];
  setArrivals(tours);
  data["transport"].set("express", tours);
  isOfferCurrent = false;
}

void Tours::updateOffer(const Value& reply) {
  const Value contents = reply["contents"], transport = data["transport"];
  transport.set("preSponsor", contents["preSponsor"]);
  copyStatusToOffer(transport);
  for (const Value& source : {contents, reply})
    if (source.has("cs_times")) transport.set("cs_times", source["cs_times"]);
  isOfferCurrent = true;
}

Tour Tours::offer() const { return {isOfferCurrent ? absentIfEmpty(ownData("preSponsor")) : Value()}; }

std::vector<Tour> Tours::ownToursAndOffer() const {
  std::vector<Tour> all = toursIn(data);
  if (const Tour newOffer = offer(); newOffer.record.isRecord() && !hasRewardToCollect())
    all.push_back(newOffer);
  std::ranges::stable_sort(all, {}, [](const Tour& tour) {
    return std::tuple(tour.state(), tour.state() == Tour::Over && tour.isRewardCollected());
  });
  return all;
}

// The sponsor's level returns to 1 when a tour starts. Until the server makes a new offer, its data still contains the
// sponsor of the started tour.
int Tours::sponsorLevel() const {
  const auto hasStarted = [](const Tour& tour) {
    return tour.state() >= Tour::Underway && !tour.isRewardCollected();
  };
  const Tour current = offer();
  const bool isOutdated =
      current.record.isRecord() ? hasStarted(current) : std::ranges::any_of(toursIn(data), hasStarted);
  return isOutdated ? 1 : std::max(1, ownData("preSponsor")["sponsorId"].toint());
}

bool Tours::hasActiveTour() const {
  return hasSigned(offer()) || std::ranges::any_of(toursIn(data), isActive);
}

bool Tours::hasRewardToCollect() const { return std::ranges::any_of(toursIn(data), hasRewardWaiting); }

bool Tours::canBargain() const { return offer().record.isRecord() ? !hasSigned(offer()) : !hasActiveTour(); }

bool Tours::hasNewArrival() const {
  return std::ranges::any_of(ownToursAndOffer(), [](const Tour& tour) {
    return tour.state() == Tour::Underway && isOver(tour.arrivesAt());
  });
}

bool Tours::hasMapExpired() const { return isOver(data["mapEndsAt"]); }

// Paid negotiations make `cs_times` negative.
double Tours::bargainingCost() const {
  return priceAfterPurchases(-ownData("cs_times").num(), prices()["talkPrice"]);
}

}  // namespace club::escorts
