#include "features/profiles/HonourPage.h"

#include <algorithm>

#include "core/Lang.h"
#include "features/honours/Honours.h"
#include "game/Screens.h"
#include "libs/Order.h"

namespace club::profiles {

using honours::Honour;
using honours::Honours;

void HonourPage::initView(const Value& player, bool isMe) {
  const Honours playerHonours{player};
  const std::vector<Honour> steps = playerHonours.steps();
  const size_t trophyCount = playerHonours.trophies().size();
  countLabel->set(trans("pd_honor_cup_num"));
  count->set(std::to_string(trophyCount) + " / " + std::to_string(Honours::totalCount()));
  bar->fill = static_cast<double>(trophyCount) / static_cast<double>(Honours::totalCount());
  collectedLabel->set(trans("honor_palace_collectionDegree"));
  collected->set(std::to_string(playerHonours.percentage()) + "%");

  for (int index = 1; index <= 3; ++index) {
    Slot& slot = *slots[index - 1];
    const Value id = nthElement(player["honor"], static_cast<size_t>(index));
    const auto trophy = std::ranges::find_if(
        steps, [&](const Honour& each) { return id.isTruthy() && each.id().text() == id.text(); });
    slot.initView(trophy == steps.end() ? nullptr : &*trophy);
    slot.button->show(isMe);
    slot.button->onClick([index] { go(TrophyRoom, index); });
  }
}

void HonourPage::Slot::initView(const Honour* trophy) {
  empty->show(!trophy);
  filled->show(trophy);
  emptyText->set(trans("pd_honor_empty_cup"));
  if (!trophy) return;
  const Value row = trophy->row();
  icon->sprite = trophy->icon();
  title->set(row["name"]);
  desc->set(row["desc"]);
  time->set(trophy->date());
}

}  // namespace club::profiles
