#include "features/guildWar/WarSummary.h"

#include "core/Lang.h"
#include "features/guildWar/GuildWar.h"
#include "host/Labels.h"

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
  list.kind = [](const RoundEntry& entry) { return entry.isDetailsRow ? detailKind : roundKind; };
  list.defineRowKind<RoundRow>(roundKind, roundHeight,
                               [this](RoundRow& row, const RoundEntry& entry, size_t index) {
                                 row.round->set(trans("guildwar_round", numeralText(entry.round.number)));
                                 row.attacked->initView(entry.round.ownBattle(true), war_);
                                 row.defended->initView(entry.round.ownBattle(false), war_);
                                 row.arrow->scale.y = showsDetails(index) ? -1 : 1;
                                 row.onClick([this, index] { toggleDetails(index); });
                               });
  list.defineRowKind<DetailRow>(detailKind, detailHeight, [this](DetailRow& row, const RoundEntry& entry) {
    row.attack->initView(entry.round.ownBattle(true), war_);
    row.defence->initView(entry.round.ownBattle(false), war_);
  });
}

void WarSummary::initView(const WarRecord& war) {
  war_ = war;
  const Value result = war.record["reward"];
  GuildBadge::initView(war.guild(guild::ownGuild().id()));
  title->set(trans("guildwar_period3", war.period(), numeralText(war.level())));
  rank->set(trans("guildwar_rank", numeralText(result["rank"])));
  tip->set(trans("guildwar_rewardText", war.level()));
  reward->set(trans("guildwar_rewardDate" + result["rank"].text()));
  place->initView(result["rank"]);
  std::vector<RoundEntry> all;
  for (const Round& round : war.rounds()) all.push_back({round});
  rounds->refresh(all);
}

bool WarSummary::showsDetails(size_t index) const {
  const std::vector<RoundEntry>& all = rounds->items();
  return index + 1 < all.size() && all[index + 1].isDetailsRow;
}

void WarSummary::toggleDetails(size_t index) {
  if (showsDetails(index))
    rounds->removeItem(index + 1);
  else
    rounds->addItem({rounds->items()[index].round, true}, index + 1);
}

LABELS({"war/place", hiddenLabel}, {"attacked/name", "attack on #"}, {"defended/name", "attack by #"});

ROLES({"war/attack", rowRole}, {"war/defence", rowRole});

ICON_LABELS({"attacked/win", "your attack succeeded"}, {"attacked/lose", "your attack failed"},
            {"defended/win", "your defence held"}, {"defended/lose", "your defence failed"});

}  // namespace club::guildWar
