#include "features/guild/Members.h"

#include <algorithm>
#include <tuple>

#include "core/Lang.h"
#include "features/guild/Guild.h"
#include "features/guild/Pages.h"
#include "host/Labels.h"
#include "libs/Text.h"
#include "tessel/Popups.h"

namespace club::guild {

using namespace GuildRole;

struct MemberAction {
  Ui<VmButton> MemberRow::* button;
  bool (*allows)(int ownRole, int memberRole);
  int roleChange;  // 0 expels the member
  const char *verbKey, *successKey;
};

constexpr MemberAction allActions[] = {
    {&MemberRow::promote, [](int me, int member) { return me == Leader && member != Leader; }, -1,
     "untranslated_2482", "guild_homeTip2"},
    {&MemberRow::demote,
     [](int me, int member) { return me == Leader && (member == ViceLeader || member == Officer); }, 1,
     "untranslated_2483", "guild_homeTip3"},
    {&MemberRow::expel, [](int me, int member) { return me >= Leader && me <= Officer && member == Member; },
     0, "untranslated_2484", "guild_homeTip4"},
};

void MemberRow::initView(const Value& member) {
  MemberLine::initView(member, " (" + roleName(member["authority"]) + ")");
  time->set(member["l_t"]);  // the server sends a text
  allContribute->set(member["cumulativeTotal"]);
  threeContribute->set(member["cumulativeTotalLastThreeDay"]);
}

MemberList::MemberList() : ListView(ListLayout{.view = {900, 480}, .cell = {900, 96}}) {
  hide();  // until the members are known
  fill = [this](MemberRow& row, const Value& member) {
    row.btnDetail->show(!showsActions_);
    row.actions->show(showsActions_);
    for (const MemberAction& action : allActions) {
      VmButton& button = *(row.*action.button);
      button.show(action.allows(ownGuild().role(), member["authority"].toint()));
      button.onClick([this, &action, member] { run(perform(action, member)); });
    }
  };
}

Task<> MemberList::load() {
  const Reply list = co_await getMemberList();
  if (list.success) showAll(list.val.elements());
}

void MemberList::showAll(std::vector<Value> members) {
  std::ranges::stable_sort(members, {}, [me = ownGuild().playerId()](const Value& member) {
    return std::tuple(member["_id"] != me, member["authority"].num());
  });
  show();
  replace(std::move(members));
}

void MemberList::showActions(bool on) {
  showsActions_ = on;
  refillAll();
}

Task<> MemberList::perform(MemberAction action, Value member) {
  const int role = member["authority"].toint() + action.roleChange;
  if (role == Leader) co_return co_await transferLeadership(member);
  const std::string name = sanitizedUserText(member["name"].text());
  const std::string question = trans("guild_homeTip5", trans(action.verbKey), name);
  if (!co_await askToConfirm("guild_homeTipTitle2", question)) co_return;
  const bool isExpulsion = action.roleChange == 0;
  const Value pid = member["_id"];
  const Reply reply = co_await (isExpulsion ? guildKick(pid) : guildChangePos(pid, role));
  if (!isDone(reply)) co_return;
  std::vector<Value> members = items();
  if (isExpulsion)
    std::erase_if(members, [&](const Value& each) { return each["_id"] == pid; });
  else
    member.set("authority", role);
  showAll(std::move(members));
  showToast(trans(action.successKey, name, roleName(role)));
}

Task<> MemberList::transferLeadership(Value newLeader) {
  if (!co_await askToConfirm("guild_homeTipTitle",
                             trans("guild_homeTip1", sanitizedUserText(newLeader["name"].text()))))
    co_return;
  const Reply reply = co_await guildChangeAdmin(newLeader["_id"]);
  // If the server has agreed, the player is already vice leader (see `becomeViceLeader`).
  if (!reply.success || ownGuild().role() == Leader) co_return;
  for (const Value& member : items())
    if (member["authority"].num() == Leader) member.set("authority", ViceLeader);
  newLeader.set("authority", Leader);
  showAll(items());
}

LABELS({"memberScrollerView", "members"}, {"memberScrollerView/level", "level"},
       {"memberScrollerView/time", "last seen"}, {"allContribute", "contributed"},
       {"buttonsArea/btnDown", "demote"}, {"buttonsArea/btnOut", "expel"}, {"buttonsArea/btnUp", "promote"},
       {"threeContribute", "last 3 days"});

}  // namespace club::guild
