// Locks and sells the player's cards, and makes new ones from fragments. Also serves the album, which lists
// all footballers that the club has ever owned.

#include "core/Tables.h"
#include "rules/AccountConstants.h"
#include "trial/SampleCard.h"
#include "trial/Serve.h"

namespace club {
namespace {

constexpr int offerPeriod = 14;  // days

Value rowOf(const Value& cid) { return tables()["Card"][cid.text()]; }

Value lock(const TrialClub& club, const Value& body) {
  const Value card = club.requireCard(body["tpcid"]);
  const auto otherLocks = static_cast<uint64_t>(card["lock"].num()) & ~LockType::PlayerLock;
  card.set("lock", otherLocks | (body["lock"].isTruthy() ? LockType::PlayerLock : 0));
  return card;
}

Value sell(const TrialClub& club, const Value& pcids) {
  double sum = 0;
  for (const Value& pcid : pcids.items()) sum += salePriceOf(club.take("card", pcid));
  club.give({{"m", sum}});
  return {{"pcids", pcids}, {"m", sum}};
}

Value make(const TrialClub& club, const Value& cid, const Value& pieces, const char* countField) {
  const int count = rowOf(cid)[countField].toint();
  if (count <= 0) throw Refused{"This player isn't on offer."};
  const Value remainingPieces = club.take("cardPiece", pieces, count);
  return {{"cost", {{"cardPiece", remainingPieces}}}, {"contents", club.give({{"card", makeItemList(cid)}})}};
}

Value offers(const TrialClub& club) {
  const Value list = Value::record();
  for (const auto& [cid, row] : tables()["Card"].entries())
    if (row["valid"].num() == 1 && row["generalPiece"].num() > 0) list.set(cid, 1);
  return {{"list", list}, {"endTime", club.now() + secondsUntilNextPeriod(offerPeriod, club)}};
}

SERVE([](const TrialClub& club, GameServer& server) {
  server.on("card/lock", [=](const Value& body) { return lock(club, body); });
  server.on("card/sell", [=](const Value& body) { return sell(club, body["pcids"]); });
  server.on("card/incorporate",
            [=](const Value& body) { return make(club, body["cid"], body["cid"], "cardPiece"); });
  server.on("card/incorporateSpecial",
            [=](const Value& body) { return make(club, body["cid"], "generalPiece", "generalPiece"); });
  server.on("card/getPieceStoreList", [=](const Value&) { return offers(club); });
  server.on("album/get", [=](const Value&) {
    const Value list = Value::list();
    for (const auto& [cid, isOwned] : club.cidsEverOwned().entries()) list.push(cid);
    return list;
  });
});

}  // namespace
}  // namespace club
