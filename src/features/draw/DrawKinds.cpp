#include "features/draw/DrawKinds.h"

#include "core/Tables.h"
#include "features/draw/Draw.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Stock.h"
#include "rules/GameRules.h"
#include "rules/TableConstants.h"
#include "tessel/ReplyListeners.h"
#include "tessel/StoreKeys.h"
#include "tessel/control/Timer.h"

namespace club::stored {
inline constexpr StoreKey DrawInfo{"keyDrawInfo"};
}  // namespace club::stored

namespace club::draw {
namespace {

constexpr const char* luckyDrawTag = "A1";

Value info() { return stored::DrawInfo.get(); }

void saveInfo(const Reply& reply) {
  const Value info = reply.val.clone();
  if (!info.isRecord()) return;
  for (const auto& [tag, state] : info["ctl"].entries()) {
    if (!state.isRecord()) continue;
    state.set("freeAt", refreshTimeAfter(state["c_d"]));
    state.set("closesAt", endTimeAfter(state["ttl"]));
  }
  for (const auto& [cid, secondsLeft] : reply.val["limited"].entries())
    info["limited"].set(cid, refreshTimeAfter(secondsLeft));
  stored::DrawInfo.set(info);
  if (const Value lucky = info["ctl"][luckyDrawTag]["lucky"]; !lucky.isAbsent())
    PlayerInfoModel().setLucky(lucky.num());
  sendSafely(DrawKindsChanged);
}

LISTEN_TO_REPLIES([](ReplyListeners& on) { on.reply[storeInfo().path].push_back(saveInfo); });

}  // namespace

// The server may add draws, or replace those in the table `Gacha`.
Value CardDrawKind::row() const {
  for (const char* table : {"GachaStepUp", "FriendGacha"})
    if (const Value row = tables()[table][tag]; row.isRecord()) return row;
  const Value serverRow = info()["content"][tag];
  return serverRow.isRecord() ? serverRow : tables()["Gacha"][tag];
}

Value CardDrawKind::state() const { return info()["ctl"][tag]; }

bool CardDrawKind::canBeFree() const { return tag.size() == 2 && tag >= "A1" && tag <= "A6"; }

bool CardDrawKind::isFree() const {
  const Value freeAt = state()["freeAt"];
  const bool isDue = !freeAt.isAbsent() && secondsUntil(freeAt) <= 0;
  return canBeFree() && (isDue || state()["free"].num() > 0);
}

// Without a number from the server, the offer is at its last step.
int CardDrawKind::step() const {
  if (!hasSteps()) return 0;
  const auto completedSteps = state()["curStep"].optionalNumber();
  return completedSteps && *completedSteps < stepCount ? static_cast<int>(*completedSteps) + 1 : stepCount;
}

bool CardDrawKind::isFinished() const { return hasSteps() && state()["curStep"].num() == stepCount; }

bool CardDrawKind::acceptsTickets() const {
  const Value use = row()["itemUse"], ticketsPerDraw = use.isList() ? use[step() - 1] : use;
  return !ticketsPerDraw.isAbsent() && ticketsPerDraw != "0";
}

double CardDrawKind::price(bool isTen) const {
  const Value row = this->row();
  if (!hasSteps()) return row[isTen ? "tenPrice" : "price"].num();
  const bool isTenStep = row["cardNumber"][step() - 1].num() == 10;
  return isFinished() || isTenStep != isTen ? 0 : row["price"][step() - 1].num();
}

Payment CardDrawKind::payment(bool isTen) const {
  if (!isTen && isFree()) return Payment::Free;
  if (usesFriendPoints()) return Payment::Points;
  return acceptsTickets() && ownedTicketCount(isTen) > 0 ? Payment::Ticket : Payment::Diamonds;
}

std::vector<CardDrawKind> cardDrawKinds() {
  std::vector<CardDrawKind> all;
  for (const Value& tag : info()["tag"].items())
    if (const CardDrawKind kind{tag.text()}; kind.row().isRecord()) all.push_back(kind);
  return all;
}

int ownedTicketCount(bool forTenDraws) {
  return static_cast<int>(
      ItemsMapModel.getNum(forTenDraws ? CommonConstants::TenTicket : CommonConstants::OneTicket));
}

Value availableUntil(const Value& cid) { return info()["limited"][cid]; }

bool areDrawKindsOutdated() { return !info().isRecord() || info()["outdated"].isTruthy(); }
void markDrawKindsOutdated() {
  if (info().isRecord()) info().set("outdated", true);
}

}  // namespace club::draw
