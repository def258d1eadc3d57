// Welcomes a player whose club has no sponsor. The season begins when the player signs a sponsor.
#include <algorithm>
#include <optional>

#include "core/Format.h"
#include "core/Lang.h"
#include "features/league/Look.h"
#include "features/league/Play.h"
#include "game/account/PlayerInfoModel.h"
#include "game/bars/InfoBar.h"
#include "host/Labels.h"
#include "host/Tween.h"
#include "rules/GameRules.h"
#include "rules/MatchConstants.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/control/LevelText.h"
#include "tessel/control/refill.h"
#include "tessel/dialog/AnimatedDialog.h"

namespace club::league {
namespace {

constexpr double fadeTime = 1, minAlpha = 0.3;
constexpr double confirmTime = 0.5;  // seconds

// A page that waits for a touch. During the fade-in, a touch only ends the animation.
struct Greeting : View {
  Ui<VmButton> clickArea{this, "clickArea"};
  Ui<Node> continueTip{clickArea, "continueTip"};
  std::function<void()> showNextPage;

  Greeting() {
    clickArea->onClick([this] {
      if (fading_ && fading_->isRunning())
        fading_->kill();
      else
        showNextPage();
    });
  }
  void start() override { run(askForTouch()); }

 private:
  std::optional<Tween> fading_;

  Task<> askForTouch() {
    fading_ = tween(*continueTip, fadeTime).from(0, continueTip->alpha);
    co_await *fading_;
    continueTip->alpha = 1;
    while (true)
      for (const double alpha : {minAlpha, 1.0})
        co_await tween(*continueTip, fadeTime).to(continueTip->alpha, alpha);
  }
};

struct LevelPage : Greeting {
  Ui<Text> title{this, "title"};
  Ui<Node> titleTip{this, "titleTip"};
  Ui<Pyramid> pyramid{this, "pyramid"};

  void initView(const League& season) {
    title->set(trans("league_welcomeIn", season.level()));
    titleTip->show(season.level() < topLevel);
    pyramid->initView(season.level());
  }
};

struct RivalBar : ClubLabel {
  Ui<LevelText> level{this, "level"};

  void initView(const Value& rival) {
    ClubLabel::initView(rival["id"]);
    // The computer's clubs have no level, so the player's level is shown.
    const bool isComputer = rival["type"] == match::TeamType::NPC;
    level->set("Lv.", isComputer ? Value(PlayerInfoModel().getLevel()) : rival["lvl"]);
  }
};

struct RivalsPage : Greeting {
  Ui<Node> rewardArea{this, "rewardArea"}, enemyArea{this, "enemyArea"};

  void initView(const League& season) {
    showPrizes(*rewardArea);
    refill<RivalBar>(*enemyArea, season.managers());
  }
};

struct SponsorOffer : View {
  Ui<Text> sponsor{this, "sponsor"}, reward{this, "reward"}, terms{this, "terms"},
      sponsorDesc{this, "sponsorDesc"};
  Ui<VmButton> confirmBtn{this, "confirmBtn"};
  Ui<Node> confirmMark{this, "confirmMark"};
  Ui<Animator> animator{this, "animator", Clips{{"Confirm", confirmTime}}};

  void initView(const Value& offer) {
    sponsor->set(offer["sponsor"]);
    sponsorDesc->set(offer["sponsorDesc"]);
    reward->set(formatNumWithUnit(offer["reward"]));
    terms->set(sponsorTerms(offer));
  }
};

struct SponsorPage : View {
  Ui<InfoBar> infoBar{this, "infoBar"};
  Ui<SponsorOffer> offers[2]{{this, "group1"}, {this, "group2"}};

  bool isSigned() const {
    return std::ranges::any_of(offers, [](const auto& offer) { return offer->confirmMark->isShown(); });
  }
  void showSigned(const SponsorOffer* signedOffer) {
    infoBar->btnBack->acceptTouches(!signedOffer);  // the league opens by itself
    for (const auto& offer : offers) {
      offer->confirmBtn->acceptTouches(!signedOffer);
      offer->confirmMark->show(&*offer == signedOffer);
    }
  }
};

struct WelcomeView : AnimatedDialog {
  Ui<LevelPage> level{animator, "level"};
  Ui<RivalsPage> rivals{animator, "rivals"};
  Ui<SponsorPage> sponsors{animator, "sponsors"};

  WelcomeView() : AnimatedDialog("MoveIn", "MoveOut") {
    playLeagueMusic(*this);
    showPage(*level);
  }
  void showPage(View& page) {
    for (View* each : std::initializer_list<View*>{&*level, &*rivals, &*sponsors}) each->show(each == &page);
  }
  void turnTo(View& page) {
    run([this, &page]() -> Task<> {
      const ClickLock lock{this};
      co_await animator->play("MoveOut");
      showPage(page);
      co_await animator->play("MoveIn");
    });
  }
};

struct WelcomeCtrl : CtrlOf<WelcomeView> {
  WelcomeCtrl() { dialogStatus.closesOnOutsideTouch = false; }

  void init() override {
    view->level->showNextPage = [this] { view->turnTo(*view->rivals); };
    view->rivals->showNextPage = [this] { view->turnTo(*view->sponsors); };
  }
  void refresh() override {
    const League season;
    view->level->initView(season);
    view->rivals->initView(season);
    view->sponsors->showSigned(nullptr);
    const std::vector<Value> sponsors = season.sponsors();
    for (size_t index = 0; index < sponsors.size(); ++index) {
      const Value& sponsor = sponsors[index];
      SponsorOffer& offer = *view->sponsors->offers[index];
      offer.initView(sponsor);
      offer.confirmBtn->onClick([this, &offer, sponsor] { run(sign(&offer, sponsor)); });
    }
  }
  bool onBack() override { return view->sponsors->isSigned(); }

  Task<> sign(SponsorOffer* offer, Value sponsor) {
    view->sponsors->showSigned(offer);
    co_await offer->animator->play("Confirm");
    if (!(co_await leagueSponsor(sponsor["ID"])).success) co_return view->sponsors->showSigned(nullptr);
    showToast(trans("league_sponsorSigned", sponsor["sponsor"]));
    view->close([] { launch(openLeague()); });
  }
};
SCREEN(Welcome, WelcomeCtrl, "Assets/MorvaneRes/Game/UI/Scene/League/LeagueWelcome.prefab");

LABELS({"LeagueWelcome/confirmBtn", "sign"}, {"LeagueWelcome/level", ""}, {"enemyArea/level", "level"},
       {"group1", "sponsor"}, {"group2", "sponsor"}, {"LeagueWelcome", "league"},
       {"LeagueWelcome/reward", "prize money"}, {"sponsors/reward", "fee"},
       {"LeagueWelcome/sponsors", "sponsors (sign one for this season)"}, {"enemyArea", "clubs this season"},
       {"LeagueWelcome/rivals", ""}, {"LeagueWelcome/pyramid", hiddenLabel});
ICON_LABELS({"confirmMark", "(signed)"});
ROLES({"LeagueWelcome/confirmBtn", irreversibleRole});

}  // namespace
}  // namespace club::league
