#include "game/requests/Peak.h"

namespace club::req {
namespace {

Value byTeam(const Value& first, const Value& second, const Value& third) {
  return {{"peak1", first.num()}, {"peak2", second.num()}, {"peak3", third.num()}};
}

}  // namespace

Request peakSwapTeam(const Value& placeOfTeam1, const Value& placeOfTeam2, const Value& placeOfTeam3) {
  return {"peak/swapTeam", {{"order", byTeam(placeOfTeam1, placeOfTeam2, placeOfTeam3)}}};
}

Request peakHideTeam(const Value& showsTeam1, const Value& showsTeam2, const Value& showsTeam3) {
  return {"peak/hideTeam", {{"status", byTeam(showsTeam1, showsTeam2, showsTeam3)}}};
}

}  // namespace club::req
