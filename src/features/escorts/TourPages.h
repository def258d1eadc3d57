// The player's own sponsor tours, with buttons to sign and start them, find guards and collect rewards
#pragma once

#include <functional>

#include "features/escorts/TourReward.h"
#include "features/escorts/Tours.h"
#include "game/pay/AttemptButton.h"
#include "host/ClarifiedText.h"
#include "host/TerminalOnlyText.h"
#include "tessel/control/ListView.h"

namespace club::escorts {

struct TourPage : View {
  Ui<Image> logoImg{this, "logoImg"};
  Ui<Text> nameTxt{this, "nameTxt"}, signTxt{this, "signTxt"}, receiveTimeTxt{this, "receiveTimeTxt"};
  Ui<AttemptButton> signBtn{this, "signBtn"};
  Ui<VmButton> startBtn{this, "startBtn"}, inviteBtn{this, "inviteBtn"}, receiveBtn{this, "receiveBtn"};
  Ui<Text> inviteText{inviteBtn, "inviteText"};
  Ui<ClarifiedText> receiveText{receiveBtn, "receiveText"};
  Ui<Node> acceptProtection{this, "acceptProtection"};
  Ui<TerminalOnlyText> guardName{this, "guarded by"};
  Ui<TourReward> base{this, "normal"}, special{this, "special"};

  void initView(const Tour& tour);

 private:
  TaskHandle countdown_;
  void updateButtons(const Tour& tour);
  void showReward(const Tour& tour);
};

class TourPages : public View {
 public:
  std::function<void()> sign, start, collect;

  TourPages();
  void initView(const Tours& allTours);

 private:
  Ui<ListView<TourPage, Tour>> pages{
      this, "pages",
      ListLayout{.view = {420, 400}, .cell = {420, 400}, .isHorizontal = true, .snapsToCells = true}};
  Ui<Node> pageDots{this, "scrollerPointGroup"};
  std::string signedSponsorCountText_;

  void updatePageDots(size_t selectedPage);
};

}  // namespace club::escorts
