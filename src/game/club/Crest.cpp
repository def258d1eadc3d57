#include "game/club/Crest.h"

#include "core/Tables.h"
#include "game/club/randomItem.h"

namespace club {
namespace {

Value pickOrNone(const Value& ids) {
  ids.push({});
  return randomItem(ids);
}

}  // namespace

Value crestBoards() {
  const Value ids = Value::list();
  for (const auto& [id, board] : tables()["TeamLogoBoard"].entries()) ids.push(id);
  return ids;
}

Value crestColorsFor(const Value& boardId) { return tables()["TeamLogoBoard"][boardId]["color"]; }

Value crestPictures(const char* kind) {
  const Value ids = Value::list();
  for (const auto& [id, picture] : tables()["TeamLogoPic"].entries())
    if (picture["type"] == kind) ids.push(id);
  return ids;
}

Value randomCrest() {
  const Value board = randomItem(crestBoards());
  return {{"boardId", board},
          {"borderId", randomItem(crestPictures("frame"))},
          {"iconId", pickOrNone(crestPictures("figure"))},
          {"ribbonId", pickOrNone(crestPictures("ribbon"))},
          {"colorId", randomItem(crestColorsFor(board))}};
}

}  // namespace club
