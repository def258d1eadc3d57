#include "game/requests/Peak.h"

namespace club::req {
namespace {

Value ofTeams(const Value& first, const Value& second, const Value& third) {
  return {{"peak1", first.num()}, {"peak2", second.num()}, {"peak3", third.num()}};
}

}  // namespace

Request peakSwapTeam(const Value& first, const Value& second, const Value& third) {
  return {"peak/swapTeam", {{"order", ofTeams(first, second, third)}}};
}

Request peakHideTeam(const Value& first, const Value& second, const Value& third) {
  return {"peak/hideTeam", {{"status", ofTeams(first, second, third)}}};
}

}  // namespace club::req
