#include "features/escorts/Escort.h"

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

Escort Escort::of(const Value& index) {
  setArrivals(index["transport"]["express"]);
  setArrivals(index["express"]);
  if (const Value offer = index["transport"]["preSponsor"]; offer.isRecord()) setArrival(offer);
  if (const Value secondsLeft = index["mapRefreshRemainTime"]; secondsLeft.num() > 0)
    index.set("mapEndsAt", endTimeAfter(secondsLeft));
  return {index};
}

void Escort::updateOwnTours(const Value& reply) {
  const Value tours = reply["transport"]["express"];
  setArrivals(tours);
  data["transport"].set("express", tours);
  isOfferCurrent = false;
}

void Escort::updateOffer(const Value& reply) {
  const Value contents = reply["contents"], transport = data["transport"];
  transport.set("preSponsor", contents["preSponsor"]);
  for (const Value& source : {contents, reply})
    if (source.has("cs_times")) transport.set("cs_times", source["cs_times"]);
  isOfferCurrent = true;
}

Tour Escort::offer() const {
  const Value offer = absentIfEmpty(ownData("preSponsor")), state = ownData("status");
  if (!isOfferCurrent || !offer.isRecord()) return {};
  // Some servers send `status` outside the offer
  if (!state.isAbsent()) offer.set("status", state);
  return {offer};
}

std::vector<Tour> Escort::ownToursAndOffer() const {
  std::vector<Tour> all = toursIn(data);
  if (const Tour newOffer = offer(); newOffer.record.isRecord() && !hasRewardToCollect())
    all.push_back(newOffer);
  std::ranges::stable_sort(all, {}, [](const Tour& tour) {
    return std::tuple(tour.state(), tour.state() == Tour::Over && tour.isRewardCollected());
  });
  return all;
}

// The sponsor's level returns to 1 when a tour starts. The last offer is outdated from then on.
int Escort::sponsorLevel() const {
  const auto hasStarted = [](const Tour& tour) {
    return tour.state() >= Tour::Underway && !tour.isRewardCollected();
  };
  return hasStarted(offer()) || std::ranges::any_of(toursIn(data), hasStarted)
             ? 1
             : std::max(1, ownData("preSponsor")["sponsorId"].toint());
}

bool Escort::hasActiveTour() const {
  return hasSigned(offer()) || std::ranges::any_of(toursIn(data), isActive);
}

bool Escort::hasRewardToCollect() const { return std::ranges::any_of(toursIn(data), hasRewardWaiting); }

bool Escort::canBargain() const { return offer().record.isRecord() ? !hasSigned(offer()) : !hasActiveTour(); }

bool Escort::hasNewArrival() const {
  return std::ranges::any_of(ownToursAndOffer(), [](const Tour& tour) {
    return tour.state() == Tour::Underway && isOver(tour.arrivesAt());
  });
}

bool Escort::hasMapExpired() const { return isOver(data["mapEndsAt"]); }

// Paid negotiations make `cs_times` negative.
double Escort::bargainingCost() const {
  return priceAfterPurchases(-ownData("cs_times").num(), prices()["talkPrice"]);
}

}  // namespace club::escorts
