#include "features/escorts/TourPages.h"

#include "core/Format.h"
#include "core/Lang.h"
#include "game/AssetFinder.h"
#include "game/Screens.h"
#include "host/Labels.h"
#include "tessel/control/Timer.h"
#include "tessel/control/refill.h"

namespace club::escorts {
namespace {

struct PageDot : View {
  Ui<Node> lit{this, "lit"};
};

}  // namespace

// ---- A page ----

void TourPage::initView(const Tour& tour) {
  const Value row = sponsorRow(tour.sponsorLevel());
  nameTxt->set(row["sponsorName"]);
  logoImg->sprite = getSponsorIcon(tour.sponsorLevel());
  updateButtons(tour);
  showReward(tour);
}

void TourPage::updateButtons(const Tour& tour) {
  const Tour::State state = tour.state();
  const bool isGuarded = tour.guard().isRecord(), hasStarted = state == Tour::Underway || state == Tour::Over;
  signTxt->show(state == Tour::Offered);
  signBtn->show(state == Tour::Offered);
  startBtn->show(state == Tour::Signed);
  inviteBtn->show(state == Tour::Signed);
  inviteText->set(trans(isGuarded ? "transport_view_protection" : "transfort_invite_protect"));
  acceptProtection->show(state == Tour::Signed && isGuarded);
  guardName->show(isGuarded);
  guardName->setUserText(tour.guard()["name"]);

  receiveBtn->show(hasStarted);
  const std::string collect = trans("mail_collectRewards");
  receiveBtn->acceptTouches(state == Tour::Over && !tour.isRewardCollected());
  if (tour.isRewardCollected())
    receiveText->set(trans("have_received"));
  else
    receiveText->set(collect, state == Tour::Over ? collect : "");
  receiveTimeTxt->show(state == Tour::Over || (hasStarted && !tour.arrivesAt().isAbsent()));
  receiveTimeTxt->set(trans("finished_cumulative_login"));
  countdown_.stop();
  if (state != Tour::Underway || tour.arrivesAt().isAbsent()) return;
  countdown_ = run(countDown(tour.arrivesAt(), [this](double secondsLeft) {
    receiveTimeTxt->set(trans("transfort_finish_game", formatTimeWithDays(secondsLeft)));
  }));
}

void TourPage::showReward(const Tour& tour) {
  const Value baseReward = tour.pay().base(), specialReward = tour.pay().special();
  base->initView(baseReward, shortAmountText(baseReward, tour.lostRewardAmount()));
  special->show(specialReward.isRecord());
  if (specialReward.isRecord())
    special->initView(specialReward, exactAmountText(specialReward, tour.lostSpecialRewardAmount()));
}

// ---- All pages ----

TourPages::TourPages() {
  pages->fill = [this](TourPage& page, const Tour& tour) {
    page.signTxt->set(signedSponsorCountText_);
    page.signBtn->onClick([this] { sign(); });
    page.startBtn->onClick([this] { start(); });
    page.receiveBtn->onClick([this] { collect(); });
    page.inviteBtn->onClick([guard = tour.guard()] {
      if (guard.isRecord())
        go(ShowManager, guard["pid"], guard["sid"]);
      else
        go(Invitation);
    });
  };
  pages->onItemIndexChanged = [this](size_t page) { updatePageDots(page); };
}

void TourPages::initView(const Tours& allTours) {
  const std::vector<Tour> tours = allTours.ownToursAndOffer();
  signedSponsorCountText_ =
      trans("transfort_sign_time", allTours.ownData("sign_times").num(), prices()["sponsorNum"]);
  pages->refresh(tours);
  pages->canScroll = tours.size() > 1;
  pageDots->show(tours.size() > 1);
  updatePageDots(0);
}

void TourPages::updatePageDots(size_t selectedPage) {
  refill<PageDot>(*pageDots, pages->items(), [selectedPage](PageDot& dot, const Tour&, size_t index) {
    dot.lit->show(index == selectedPage);
  });
}

LABELS({"acceptProtection", hiddenLabel}, {"guarded by", "guarded by #"},
       {"mySponsorScroll/scrollerPointGroup", hiddenLabel});

}  // namespace club::escorts
