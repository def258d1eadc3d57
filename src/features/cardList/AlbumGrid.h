// A grid that shows which cards the club has collected
//
//   Ui<AlbumGrid> cards{this, "cards"};
//
//   cards->initView(cids, collected, position);
//   whileShown.on(AlbumCardSelected, [](const Value& cid) { ... });
#pragma once

#include <set>
#include <string>
#include <vector>

#include "core/EventSystem.h"
#include "game/card/CardFace.h"
#include "tessel/VmButton.h"
#include "tessel/control/ListView.h"

namespace club::cardList {

inline constexpr Event<Value> AlbumCardSelected{"CardIndex.ShowCardDetail"};

struct AlbumCell : VmButton {
  Ui<PlayersCardItem> card{this, "card"};
  Ui<CardName> name{this, "name"};
  Ui<Node> mask{this, "mask"};

  void initView(const Value& cid);
};

struct AlbumGrid : ListView<AlbumCell> {
  AlbumGrid();
  void initView(const std::vector<Value>& cids, std::set<std::string> collected, const Value& position = {});
};

}  // namespace club::cardList
