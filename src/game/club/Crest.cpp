#include "game/club/Crest.h"

#include "core/Tables.h"
#include "game/club/randomItem.h"

namespace club {
namespace {

Value randomPictureOrNone(const char* kind) {
  const Value ids = crestPictureIds(kind);
  ids.push({});
  return randomItem(ids);
}

}  // namespace

Value crestBoardIds() {
  const Value ids = Value::list();
  for (const auto& [id, board] : tables()["TeamLogoBoard"].entries()) ids.push(id);
  return ids;
}

Value crestColorIdsFor(const Value& boardId) { return tables()["TeamLogoBoard"][boardId]["color"]; }

Value crestPictureIds(const char* kind) {
  const Value ids = Value::list();
  for (const auto& [id, picture] : tables()["TeamLogoPic"].entries())
    if (picture["type"] == kind) ids.push(id);
  return ids;
}

Value randomCrest() {
  const Value board = randomItem(crestBoardIds());
  return {{"boardId", board},
          {"borderId", randomItem(crestPictureIds("frame"))},
          {"iconId", randomPictureOrNone("figure")},
          {"ribbonId", randomPictureOrNone("ribbon")},
          {"colorId", randomItem(crestColorIdsFor(board))}};
}

}  // namespace club
