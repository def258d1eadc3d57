#include "features/guildWar/WarSummary.h"

#include "core/Lang.h"
#include "features/guild/Guild.h"
#include "features/guildWar/GuildWar.h"
#include "libs/Order.h"

namespace club::guildWar {
namespace {

constexpr int roundKind = 0, detailKind = 1;
constexpr double roundHeight = 90, detailHeight = 180;

struct RoundRow : VmButton {
  Ui<Text> round{this, "round"};
  Ui<RivalView> attacked{this, "attacked"}, defended{this, "defended"};
  Ui<Node> arrow{this, "arrow"};
};

struct DetailRow : View {
  Ui<BattleView> attack{this, "attack"}, defence{this, "defence"};
};

}  // namespace

WarSummary::WarSummary() {
  MixedListView<RoundEntry>& list = *rounds;
  list.kind = [](const RoundEntry& entry) { return entry.isDetail ? detailKind : roundKind; };
  list.rows<RoundRow>(roundKind, roundHeight, [this](RoundRow& row, const RoundEntry& entry, size_t at) {
    const auto& all = rounds->items();
    row.round->set(trans("guildwar_round", numberWord(entry.number)));
    row.attacked->initView(Battle::of(entry.round, true), guilds_);
    row.defended->initView(Battle::of(entry.round, false), guilds_);
    row.arrow->scale.y = at + 1 < all.size() && all[at + 1].isDetail ? -1 : 1;
    row.onClick([this, at] { unfold(at); });
  });
  list.rows<DetailRow>(detailKind, detailHeight, [this](DetailRow& row, const RoundEntry& entry) {
    row.attack->initView(Battle::of(entry.round, true), guilds_);
    row.defence->initView(Battle::of(entry.round, false), guilds_);
  });
}

void WarSummary::initView(const Value& war) {
  guilds_ = war["list"];
  const Value won = war["reward"], level = war.has("level") ? war["level"] : won["level"];
  GuildBadge::initView(guilds_[guild::own().id().text()]);
  title->set(trans("guildwar_period3", war["period"], numberWord(level)));
  rank->set(trans("guildwar_rank", numberWord(won["rank"])));
  tip->set(trans("guildwar_rewardText", level));
  reward->set(trans("guildwar_rewardDate" + won["rank"].text()));
  place->initView(won["rank"]);
  std::vector<RoundEntry> all;
  for (const Value& round : inOrder(war["schedule"]))
    all.push_back({round, static_cast<int>(all.size()) + 1});
  rounds->refresh(all);
}

void WarSummary::unfold(size_t at) {
  const std::vector<RoundEntry> all = rounds->items();
  if (at + 1 < all.size() && all[at + 1].isDetail)
    rounds->removeItem(at + 1);
  else
    rounds->addItem({all[at].round, all[at].number, true}, at + 1);
}

}  // namespace club::guildWar
