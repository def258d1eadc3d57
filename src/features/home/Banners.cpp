#include "features/home/Banners.h"

#include "game/Screens.h"
#include "game/account/Records.h"
#include "host/Host.h"
#include "host/Words.h"
#include "tessel/control/refill.h"

namespace club::home {
namespace {

constexpr double readingTime = 5;  // seconds that a banner stands

constexpr const char* usualDraw = "A1";

struct BannerSign : View {
  Ui<Node> selected{this, "selected"};
};

void follow(const Value& banner) {
  const Value jump = banner["bannerJump"], draw = banner["jumpPosition"];
  if (jump == "Activity") go(Activities, banner["type"].text());
  if (jump == "Gacha") go(Draws, draw.absent() ? usualDraw : draw.text());
}

}  // namespace

Banners::Banners() {
  scroll->fill = [](SingleBanner& row, const Value& banner) {
    const std::string tip = banner["bannerTip"].text();
    if (banner.has("type"))
      row.bannerIcon->sprite =
          "Assets/MorvaneRes/Game/UI/Scene/Home/Images/Banner/" + banner["type"].text() + ".png";
    row.bannerTips->set(tip);
    row.bannerTips->show(!tip.empty() && tip != "0");
    row.onClick([banner] { follow(banner); });
  };
  scroll->onItemIndexChanged = [this](size_t place) { select(place); };
  hide();
}

void Banners::showBanners() {
  const Value banners = listOf(PlayerHomeEventModel().getBannerData());
  show(banners.size() > 0);
  if (!shown()) return;
  model_.initWithProtocol(banners);
  const size_t selected = model_.getSelectBanner();
  refill<BannerSign>(*signs, banners, [](BannerSign&) {});
  scroll->refresh(banners);
  scroll->scrollToCellImmediate(selected);
  select(selected);
}

void Banners::select(size_t place) {
  model_.setSelectBanner(place);
  for (const auto& sign : signs->children())
    static_cast<BannerSign&>(*sign).selected->show(sign->name == std::to_string(place));
  turnLater();
}

// Whoever turned the last one, the player or the banners: the next one comes a while later. Who reads them has all at
// once, or turns them himself.
void Banners::turnLater() {
  if (host().options().showsPictures) turning_ = run(turn());
}

Task<> Banners::turn() {
  while (true) {
    co_await seconds(readingTime);
    if (live()) scroll->scrollToCell((model_.place() + 1) % scroll->count());
  }
}

WORDS({"banners", "news"}, {"banners/scroll", ""});

SIGNS({"banners/selected", ""});

}  // namespace club::home
