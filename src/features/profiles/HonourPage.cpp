#include "features/profiles/HonourPage.h"

#include <algorithm>
#include <cmath>

#include "core/Format.h"
#include "core/Lang.h"
#include "core/Tables.h"
#include "game/AssetFinder.h"
#include "game/Screens.h"

namespace club::profiles {
namespace {

// Honours come by the tag of their chain, by the chain and by their own id.
std::vector<Value> honoursIn(const Value& tags) {
  std::vector<Value> all;
  for (const auto& [tag, chains] : tags.entries())
    for (const auto& [chain, honours] : chains.entries())
      for (const auto& [id, honour] : honours.entries()) all.push_back(honour);
  return all;
}

}  // namespace

void HonourPage::initView(const Value& player, bool isMe) {
  const std::vector<Value> honours = honoursIn(player["list"]);
  const auto won = static_cast<double>(
      std::ranges::count_if(honours, [](const Value& honour) { return honour["state"].num() == 1; }));
  const double all = std::max(1.0, static_cast<double>(tables()["Honor"].size()));
  countLabel->set(trans("pd_honor_cup_num"));
  count->set(Value(won).text() + " / " + Value(all).text());
  bar->fill = won / all;
  collectedLabel->set(trans("honor_palace_collectionDegree"));
  collected->set(Value(std::round(won * 100 / all)).text() + "%");

  for (int place = 1; place <= 3; ++place) {
    Slot& slot = *slots[place - 1];
    const Value shows = player["honor"], byText = shows[std::to_string(place)],
                id = byText.absent() ? shows.isRecord() ? shows[place] : Value() : byText;
    const auto trophy = std::ranges::find_if(
        honours, [&](const Value& honour) { return id.truth() && honour["ID"].text() == id.text(); });
    slot.initView(trophy == honours.end() ? Value() : *trophy);
    slot.button->show(isMe);
    slot.button->onClick([place] { go(TrophyRoom, place); });
  }
}

void HonourPage::Slot::initView(const Value& trophy) {
  const bool isFilled = !trophy.absent();
  empty->show(!isFilled);
  filled->show(isFilled);
  emptyText->set(trans("pd_honor_empty_cup"));
  if (!isFilled) return;
  const Value row = tables()["Honor"][trophy["ID"].text()];
  icon->sprite = getHonorPalaceTrophyIcon(trophy["ID"]);
  title->set(row["name"]);
  desc->set(row["desc"]);
  time->set(formatTimestamp("calendar_time", trophy["r_t"]));
}

}  // namespace club::profiles
