// A cost in a server's reply is a record or a list of records. These are the formats of a record:
//
//   {type, curr_num}              the new balance of the currency `type`
//   {type, num}, {type, cost}     the amount charged in the currency `type`
//   {curr_num}                    the new balance of diamonds
//   {num}, {cost}                 the amount charged in diamonds
//   {sd}, {bs}                    the amount charged in these currencies
//   {sp}                          the new balance of energy
//   {id, num}, {item: {id, num}}  how many of an item are left
//   {eid, num}                    how many of an equipment item are left
//   {pid, num}                    how many equipment pieces are left
//   {cardPiece: {cid, num}}       how many pieces of a card are left
//   {pasterPiece: {type, num}}    how many pieces of a sticker are left
//   {paster: {ptid}}, {pmid}      the sticker or badge that was used up
#include "game/pay/Cost.h"

#include <algorithm>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "game/account/Stock.h"
#include "game/pay/Currency.h"
#include "game/requests/Shared.h"
#include "host/Session.h"
#include "tessel/Api.h"
#include "tessel/ReplyListeners.h"

namespace club {
namespace {

std::vector<Value> toVector(const Value& oneOrList) {
  return oneOrList.isList() ? oneOrList.elements() : std::vector{oneOrList};
}

struct Payment {
  std::string currency;
  double spent, left;
  bool isSentByServer = true;
};

Payment paymentOf(const std::string& currency, double amount) {
  return {currency, amount, std::max(0.0, balanceOf(currency) - amount), false};
}

// A reply that arrives late must not overwrite a newer balance.
struct KnownBalances {
  std::map<std::string, int, std::less<>> firstRequestNotIncluded;
};

bool isItemCost(const Value& cost) {
  constexpr const char* itemKeys[] = {"id",        "eid",         "pid",    "item",
                                      "cardPiece", "pasterPiece", "paster", "pmid"};
  return !cost.has("type") && std::ranges::any_of(itemKeys, [&](const char* key) { return cost.has(key); });
}

std::vector<Payment> paymentsIn(const Value& cost) {
  std::vector<Payment> payments;
  const std::string currency = cost.has("type") ? cost["type"].text() : "d";
  const auto amount = (cost.has("num") ? cost["num"] : cost["cost"]).optionalNumber(),
             left = cost["curr_num"].optionalNumber();
  if (!isItemCost(cost)) {
    if (left)
      payments.push_back({currency, amount.value_or(balanceOf(currency) - *left), *left});
    else if (amount)
      payments.push_back(paymentOf(currency, *amount));
  }
  for (const char* key : {"sd", "bs"})
    if (const auto count = cost[key].optionalNumber()) payments.push_back(paymentOf(key, *count));
  if (const auto energy = cost["sp"].optionalNumber())
    payments.push_back({"sp", balanceOf("sp") - *energy, *energy});
  return payments;
}

void deductItems(const Value& cost) {
  if (isItemCost(cost))
    for (const CountStock* stock : {&ItemsMapModel, &EquipsMapModel, &EquipPieceMapModel})
      if (cost.has(stock->id)) stock->setNum(cost[stock->id], cost["num"]);
  for (const Value& item : toVector(cost["item"])) ItemsMapModel.setNum(item["id"], item["num"]);

  for (const RecordStock* stock : {&PlayerPiecesMapModel, &PasterPiecesMapModel})
    for (const Value& piece : toVector(cost[stock->reward]))
      if (const auto left = piece["num"].optionalNumber(); left && *left > 0)
        stock->resetData(piece);
      else if (left)
        stock->removeRecord(piece[stock->id]);
  for (const Value& sticker : toVector(cost["paster"]))
    for (const Value& ptid : toVector(sticker["ptid"]))
      if (!ptid.isAbsent()) CardPastersMapModel.removeRecord(ptid);
  for (const Value& pmid : toVector(cost["pmid"]))
    if (!pmid.isAbsent()) PlayerMedalsMapModel.removeRecord(pmid);
}

void deductCosts(const Reply& reply) {
  std::vector<Value> costs{reply.val["cost"]};
  for (const CostRule& row : registeredEntries<CostRule>()) {
    if (row.path != reply.path) continue;
    if (row.ignoresReplyCost) costs.clear();
    costs.push_back(row.costOf(reply));
  }
  for (const Value& cost : costs) deduct(cost, reply.seq);
}

LISTEN_TO_REPLIES([](ReplyListeners& on) { on.success.push_back(deductCosts); });

COSTS({req::matchOver.path,
       [](const Reply& played) -> Value { return {{"sp", played.val["settlement"]["info"]["sp"]}}; }});

}  // namespace

void deduct(const Value& cost, int requestNumber) {
  auto& firstRequestNotIncluded = service<KnownBalances>().firstRequestNotIncluded;
  const auto firstRequests = firstRequestNotIncluded;  // copied, because the loop changes the original
  for (const Value& part : toVector(cost)) {
    for (const auto& [currency, spent, left, isSentByServer] : paymentsIn(part)) {
      const auto found = firstRequests.find(currency);
      if (found != firstRequests.end() && requestNumber < found->second) continue;
      if (isSentByServer) firstRequestNotIncluded[currency] = requestNumber;
      setBalance(currency, left);
    }
    deductItems(part);
  }
}

void setBalanceFromServer(std::string_view currency, double newBalance) {
  service<KnownBalances>().firstRequestNotIncluded[std::string(currency)] = api().lastRequestNumber() + 1;
  setBalance(currency, newBalance);
}

double amountSpent(const Value& cost, std::string_view currency) {
  double sum = 0;
  for (const Value& part : toVector(cost))
    for (const Payment& payment : paymentsIn(part))
      if (payment.currency == currency) sum += payment.spent;
  return sum;
}

}  // namespace club
