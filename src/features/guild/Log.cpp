// The guild's log of new members, roles, sign-ins and wars
#include <algorithm>

#include "core/Format.h"
#include "core/Lang.h"
#include "features/guild/Guild.h"
#include "features/guild/Pages.h"
#include "game/bars/InfoBar.h"
#include "game/requests/Guild.h"
#include "host/Labels.h"
#include "libs/Text.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/ListView.h"

namespace club::guild {
namespace {

constexpr const char *everything = "all", *war = "war";
constexpr const char* tabs[] = {everything, "daily", war, "sign"};
constexpr const char* roleColors[] = {"#FF594F", "#F0AD35", "#F0AD35", "#FFEB04"};

// ---- Text of an entry ----

std::string framed(const Value& name, const Value& role) {
  const std::string frame = "【" + sanitizedUserText(name.text()) + "】";
  const int index = role.toint();
  if (index < Leader || index > Member) return frame;
  return std::string("<color=") + roleColors[index - 1] + ">" + frame + "</color>";
}

// Texts exist only for the numbers 1 to 10.
int small(const Value& number) { return std::clamp(number.toint(), 1, 10); }
std::string inWords(const Value& number) { return trans("number_" + std::to_string(small(number))); }

std::string lineOf(const Value& entry) {
  const std::string by = framed(entry["operatePerformer"], entry["authority"]),
                    was = framed(entry["operateAccepter"], entry["oldAuthority"]),
                    is = framed(entry["operateAccepter"], entry["newAuthority"]),
                    role = roleName(entry["newAuthority"]), what = entry["operate"].text();
  const Value key1 = entry["key1"], key2 = entry["key2"], key3 = entry["key3"], key4 = entry["key4"];
  if (what == "add") return trans("guild_logadd", is);
  if (what == "quit") return trans("guild_logquit", was);
  if (what == "kick") return trans("guild_logkick", was, by);
  if (what == "cpos") {
    const bool isDemotion = entry["oldAuthority"].num() < entry["newAuthority"].num();
    return trans(isDemotion ? "guild_logcpos1" : "guild_logcpos2", was, by, role);
  }
  if (what == "epos") return trans("guild_logepos", by, was);
  if (what == "masterAuto")
    return entry["operatePerformer"].text().empty() ? trans("guild_logmasterAuto2", was, role)
                                                    : trans("guild_logmasterAuto1", by, was);
  if (what == "signm" || what == "signd") return trans("guild_logsign", by);
  if (what == "warSign") return trans("guild_logwarSign", by, key1, small(key2), key3, inWords(key4));
  if (what == "warResult") return trans("guild_logwarResult", key1, inWords(key2));
  if (what == "arkBuf") return trans("guild_logatkBuf", by, small(key2), key1, key3);
  if (what == "defBuf") return trans("guild_logdefBuf", by, small(key2), key1, key3, small(key4));
  return "";
}

std::string timeOf(const Value& entry) {
  const Date at = dateOf(entry["c_t"].num());
  return std::to_string(at.month) + trans("month") + std::to_string(at.day) + trans("day_1") +
         format("%02d:%02d", at.hour, at.minute);
}

std::string tabOf(const Value& entry) {
  const std::string type = entry["logType"].text();
  return type == "daily" || type == "sign" ? type : war;
}

// ---- The screen ----

struct LogRow : View {
  Ui<Text> content{this, "content"}, time{this, "time"};

  void initView(const Value& entry) {
    content->set(lineOf(entry["content"]));
    time->set(timeOf(entry));
  }
};

struct LogView : View {
  Ui<InfoBar> infoBar{this, "infoBar"};
  Ui<ButtonGroup> menu{this, "menuButtonGroup", ButtonGroup::Names(std::begin(tabs), std::end(tabs))};
  Ui<ListView<LogRow>> entries{this, "entries", Cells{.view = {900, 480}, .cell = {900, 60}}};
};

struct LogCtrl : CtrlOf<LogView> {
  std::string tab;
  Value log = Value::list();

  void init() override {
    for (const char* each : tabs) view->menu->bindMenuItem(each, [this, each] { show(each); });
  }
  void refresh() override {
    const Value last = savedStateOr(GuildLog.read(args));
    show(last.isTrue() ? last.text() : everything);
  }
  void onEnterScene() override { whileShown.run(load()); }
  Value saveState() override { return tab; }

  Task<> load() {
    const Reply reply = co_await req::GetGuildRecord();
    if (!reply.success) co_return;
    log = reply.val;
    show(tab);
  }

  void show(const std::string& chosen) {
    tab = chosen;
    view->menu->selectMenuItem(tab);
    std::vector<Value> entries = log.elements();
    std::erase_if(entries, [&](const Value& entry) { return tab != everything && tabOf(entry) != tab; });
    view->entries->refresh(std::move(entries));
  }
};
SCREEN(GuildLog, LogCtrl, "Assets/MorvaneRes/Game/UI/Scene/Guild/Prefab/GuildLog.prefab");

LABELS({"GuildLogCtrl", "association log"});

}  // namespace
}  // namespace club::guild
