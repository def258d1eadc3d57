#include "game/goods/Good.h"

#include <algorithm>
#include <stdexcept>

#include "core/Config.h"
#include "core/Lang.h"
#include "core/TableConstants.h"
#include "core/Tables.h"
#include "game/Screens.h"
#include "game/account/Stock.h"

namespace club {
namespace {

void showItem(const Good& good, bool inBag) { go(GoodDetail, good, inBag); }
void showCard(const Good& good, bool) { go(CardDetail, Value::list({good.id})); }
void showPiece(const Good& good, bool) { go(PieceDetail, good); }
void showSticker(const Good& good, bool inBag) { go(StickerDetail, good, inBag); }

struct Kind {
  std::string_view key;
  const char* table;
  const char* id;                // the field of a record that names the row
  const Stock* stock = nullptr;  // where the manager's own are kept
  // The field of a received entry that tells how many were won, one for those without it, and what an entry
  // with neither counts
  const char *count = "add", *otherCount = "";
  double unsaid = 0;
  void (*detail)(const Good&, bool inBag) = showItem;
};
constexpr Kind kinds[] = {
    {.key = "item", .table = "Item", .id = "id", .stock = &ItemsMapModel},
    {.key = "redPacket", .table = "RedPacket", .id = "id", .stock = &RedPacketMapModel, .otherCount = "num"},
    {.key = "eqs", .table = "Equipment", .id = "eid", .stock = &EquipsMapModel},
    {.key = "equipPiece", .table = "Equipment", .id = "pid", .stock = &EquipPieceMapModel},
    {.key = "card", .table = "Card", .id = "cid", .count = "num", .detail = showCard},
    {.key = "cardPiece",
     .table = "Card",
     .id = "cid",
     .stock = &PlayerPiecesMapModel,
     .unsaid = 1,
     .detail = showPiece},
    {.key = "paster", .table = "Paster", .id = "ptcid", .stock = &CardPastersMapModel, .detail = showSticker},
    {.key = "pasterPiece",
     .table = "",
     .id = "type",
     .stock = &PasterPiecesMapModel,
     .unsaid = 1,
     .detail = showPiece},
    {.key = "medal",
     .table = "Medal",
     .id = "medalId",
     .stock = &PlayerMedalsMapModel,
     .detail = [](const Good& good, bool) { go(MedalDetail, good); }},
    {.key = "coupon",
     .table = "Coupon",
     .id = "id",
     .count = "num",
     .detail = [](const Good& good, bool) { go(CouponDetail, good); }},
    {.key = "exchangeItem",
     .table = "ExchangeItem",
     .id = "id",
     .detail = [](const Good& good, bool) { go(EventItemDetail, good); }},
    {.key = "envelope", .table = "Item", .id = "id", .detail = [](const Good& good, bool) {
       go(Envelope, good);
     }}};

const Kind& kindOf(std::string_view key) {
  const auto* found = std::ranges::find(kinds, key, &Kind::key);
  if (found == std::end(kinds)) throw std::invalid_argument("no kind of good is called " + std::string(key));
  return *found;
}

// The rows of `Item` that show the currencies
struct Currency {
  std::string_view key;
  int item;
};
constexpr Currency currencies[] = {{"d", CommonConstants::DiamondItemId},
                                   {"m", CommonConstants::MoneyItemId},
                                   {"sp", CommonConstants::StrengthItemId},
                                   {"exp", CommonConstants::ExpItemId},
                                   {"fp", CommonConstants::FriendshipId},
                                   {"lp", CommonConstants::LadderHonorId},
                                   {"csp", CommonConstants::CspId},
                                   {"sd", CommonConstants::StardustId},
                                   {"bs", CommonConstants::BenedictionId},
                                   {"pp", CommonConstants::PeakPointId},
                                   {"bagLimit", CommonConstants::BagLimitItemId}};

constexpr const char* stickerPieces[] = {"paster_piece_week", "paster_piece_month", "paster_piece_honor"};

Value inRedPacket(const Value& row) {
  const std::string type = row["contentType"].text();
  const double amount = row["contentAmount"].num();
  if (type == "d" || type == "m" || type == "sp") return {{type, amount}};
  for (const char* list : {"equipPiece", "cardPiece", "pasterPiece", "item", "eqs"})
    if (type == list) return {{type, Value::list({{{"id", row["content"]}, {"num", amount}}})}};
  return Value::record();
}

struct Handed : Shared {
  Good good;
  explicit Handed(Good it) : good(std::move(it)) {}
};

}  // namespace

Good Good::received(std::string_view key, const Value& entry) {
  const Kind& kind = kindOf(key);
  const Value id = entry[kind.id].isList() ? entry[kind.id][0] : entry[kind.id];
  const char* table = tables()["CardPiece"].has(id.text()) && key == "cardPiece" ? "CardPiece" : kind.table;
  const Value count = entry.has(kind.count) ? entry[kind.count] : entry[kind.otherCount];
  return {.kind = kind.key,
          .id = id,
          .record = entry,
          .row = *table ? tables()[table][id.text()] : Value(),
          .count = count.absent() ? kind.unsaid : count.num()};
}

Good Good::offered(std::string_view key, const Value& entry) {
  const Kind& kind = kindOf(key);
  return received(key, {{kind.id, entry["id"]}, {kind.count, entry["num"]}});
}

Good Good::owned(std::string_view key, const Value& id) {
  const Kind& kind = kindOf(key);
  const Value record = kind.stock ? kind.stock->getData(id) : Value();
  Good good = received(key, record.isRecord() ? record : Value({{kind.id, id}}));
  good.count = good.getOwnedNum();
  return good;
}

Good Good::amount(std::string_view currency, double count) {
  const auto* found = std::ranges::find(currencies, currency, &Currency::key);
  if (found == std::end(currencies)) throw std::invalid_argument("no currency " + std::string(currency));
  return received("item", {{"id", found->item}, {"add", count}});
}

Good Good::from(const Value& handedOver) {
  const auto handed = handedOver.as<Handed>();
  return handed ? handed->good : Good{};
}

Good::operator Value() const { return std::make_shared<Handed>(*this); }

// What it says of itself

bool Good::isUniversalPiece() const { return kind == "cardPiece" && tables()["CardPiece"].has(id.text()); }

std::string Good::getName() const {
  if (isUniversalPiece()) return trans("universal_piece");
  if (kind == "card" || kind == "cardPiece") return row["name2"].text();
  if (kind != "pasterPiece") return row["name"].text();
  const int type = id.toint();
  return type >= 1 && type <= 3 ? trans(stickerPieces[type - 1]) : "";
}

std::string Good::getDesc() const { return (row.has("note") ? row["note"] : row["desc"]).text(); }

int Good::getQuality() const {
  if (kind == "pasterPiece") return 1;
  return isUniversalPiece() ? 100 : row["quality"].toint();  // above every card
}

std::string Good::getPieceTypeName() const {
  const std::string plus = row["qualitySpecial"].num() == 1 ? "plus" : "";
  return trans("pieceTypeName_" + (isUniversalPiece() ? "-1" : std::to_string(getQuality()) + plus));
}

double Good::getOwnedNum() const {
  const Stock* stock = kindOf(kind).stock;
  return stock ? stock->getNum(record[stock->id]) : 0;
}

std::vector<Value> Good::getItemContent() const {
  if (kind == "redPacket") return {{{"contents", inRedPacket(row)}}};
  std::vector<Value> all;
  for (const Value& content : row["itemContent"].items()) {
    const Value listed = tables()["ItemContent"][content.text()];
    all.push_back({{"contents", listed["contents"]}, {"contentId", content}});
  }
  return all;
}

// Rewards

std::vector<Good> goodsIn(const Value& contents, std::string_view key, bool received) {
  std::vector<Good> goods;
  const Value held = contents[key];
  if (held.absent() || (key == "exchangeItem" && !edition("lang_orv"))) return goods;
  if (key == "envelope") {
    goods.push_back(Good::received(key, held));
  } else if (key == "m" && contents["mDetail"].size() > 0) {
    for (const Value& part : contents["mDetail"].items()) goods.push_back(Good::amount(key, part.num()));
  } else if (key == "exp" && held.isRecord()) {
    if (held["addExp"].num() > 0) goods.push_back(Good::amount(key, held["addExp"].num()));
  } else if (std::ranges::find(currencies, key, &Currency::key) != std::end(currencies)) {
    goods.push_back(Good::amount(key, held.num()));
  } else {
    for (const Value& entry : held.items())
      goods.push_back(received ? Good::received(key, entry) : Good::offered(key, entry));
  }
  return goods;
}

// Nobody needs to be told what money is.
void showDetail(const Good& good, bool inBag) {
  using namespace CommonConstants;
  if (good.kind == "item" && !good.exists()) return showDetail(Good::owned("redPacket", good.id), inBag);
  constexpr int plain[] = {MoneyItemId, DiamondItemId, StrengthItemId};
  if (!inBag && good.kind == "item" && std::ranges::count(plain, good.id.toint())) return;
  kindOf(good.kind).detail(good, inBag);
}

}  // namespace club
