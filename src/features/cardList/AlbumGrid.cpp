#include "features/cardList/AlbumGrid.h"

#include "host/Labels.h"

namespace club::cardList {

void AlbumCell::initView(const Value& cid) {
  const CardModel shownCard = CardModel::fromCatalogue(cid);
  card->initView(shownCard);
  name->set(shownCard.getName());
  onClick([cid] { send(AlbumCardSelected, cid); });
}

AlbumGrid::AlbumGrid() : ListView({.view = {1018, 420}, .cell = {150, 240}, .space = {22, 25}}) {}

void AlbumGrid::initView(const std::vector<Value>& cids, std::set<std::string> collected,
                         const Value& position) {
  fill = [collected = std::move(collected)](AlbumCell& cell, const Value& cid) {
    cell.mask->show(!collected.contains(cid.text()));
  };
  refresh(cids, position);
}

REGISTER_VIEW(AlbumCell, "", "Assets/MorvaneRes/Game/UI/Scene/CardIndex/CardIndexPlayer.prefab");

ICON_LABELS({"CardIndexPlayer/mask", "(never owned)"});

}  // namespace club::cardList
