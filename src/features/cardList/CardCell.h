// A card in a list, with icons such as a lock
#pragma once

#include <string>

#include "game/card/CardFace.h"
#include "host/ClarifiedText.h"
#include "host/Labels.h"
#include "tessel/View.h"

namespace club::cardList {

struct CardCell : VmButton {
  Ui<PlayersCardItem> card{this, "card"};
  Ui<CardName> name{this, "name"};
  Ui<Node> redPoint{this, "redPoint"};
  Ui<Node> startSign{this, "startSign"}, benchSign{this, "benchSign"};
  Ui<Node> message{this, "message"};
  Ui<Node> own{this, "own"};
  Ui<Node> powerSign{this, "powerSign"};
  Ui<Text> powerText{powerSign, "powerText"};
  // `fixedLock` marks a card that is locked because it's in a line-up.
  Ui<Node> mask{this, "mask"}, fixedLock{this, "fixedLock"}, lock{this, "lock"}, sell{this, "sell"};
  Ui<TerminalLabel> inLineUp{this, "(in the line-up)"};
  Ui<ClarifiedText> value{this, "value"};
  Ui<ClarifiedText> desc{this, "desc"};

  void initView(const CardModel& shownCard);  // shows just the card and its name
  void showSortDetails(const CardModel& shownCard, const std::string& sortKey);
  void showLock(const CardModel& shownCard);
  void showSaleDetails(const CardModel& shownCard, bool isChosen);

 private:
  // Then the terminal doesn't need to name the card's place in the line-up again.
  bool showsPlace() const { return startSign->isShown() || benchSign->isShown(); }
};

}  // namespace club::cardList
