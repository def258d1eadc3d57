#include "features/home/Banners.h"

#include "game/Screens.h"
#include "game/account/Records.h"
#include "host/Host.h"
#include "host/Labels.h"
#include "tessel/control/refill.h"

namespace club::home {
namespace {

constexpr double readingTime = 5;

constexpr const char* usualDraw = "A1";

struct BannerSign : View {
  Ui<Node> selected{this, "selected"};
};

void openBanner(const Value& banner) {
  const Value jump = banner["bannerJump"], draw = banner["jumpPosition"];
  if (jump == "Activity") go(Activities, banner["type"].text());
  if (jump == "PowerTarget") go(PowerTarget);
  if (jump == "Gacha") go(Draws, draw.isAbsent() ? usualDraw : draw.text());
}

}  // namespace

Banners::Banners() {
  scroll->fill = [](SingleBanner& row, const Value& banner) {
    const std::string tip = banner["bannerTip"].text();
    if (banner.has("type"))
      row.bannerIcon->sprite =
          "Assets/MorvaneRes/Game/UI/Scene/Home/Images/Banner/" + banner["type"].text() + ".png";
    row.bannerTips->set(tip);
    row.bannerTips->show(!tip.empty() && tip != "0");  // the server may send "0" for no tip
    row.onClick([banner] { openBanner(banner); });
  };
  scroll->onItemIndexChanged = [this](size_t index) { select(index); };
  hide();
}

void Banners::showBanners() {
  const Value banners = toList(PlayerHomeEventModel().getBannerData());
  show(banners.size() > 0);
  if (!isShown()) return;
  model_.initFrom(banners);
  const size_t selected = model_.findSelectedBanner();
  refill<BannerSign>(*dots, banners, [](BannerSign&) {});
  scroll->refresh(banners);
  scroll->scrollToCellImmediate(selected);
  select(selected);
}

void Banners::select(size_t index) {
  model_.selectBanner(index);
  for (const auto& dot : dots->children())
    static_cast<BannerSign&>(*dot).selected->show(dot->objectName == std::to_string(index));
  restartBannerRotation();
}

// The terminal shows all banners at once, so they don't rotate there.
void Banners::restartBannerRotation() {
  if (host().options().rendersGraphics) bannerRotation_ = run(rotate());
}

Task<> Banners::rotate() {
  while (true) {
    co_await seconds(readingTime);
    if (isVisible()) scroll->scrollToCell((model_.selectedIndex() + 1) % scroll->count());
  }
}

LABELS({"banners", "news"}, {"banners/scroll", ""});

ICON_LABELS({"banners/selected", ""});

}  // namespace club::home
