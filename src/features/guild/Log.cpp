// The guild's log: members who join or leave, new roles, sign-ins and wars
#include <algorithm>

#include "core/Format.h"
#include "core/Lang.h"
#include "features/guild/Guild.h"
#include "features/guild/Pages.h"
#include "game/bars/InfoBar.h"
#include "host/Labels.h"
#include "libs/Text.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/ListView.h"

namespace club::guild {
namespace {

constexpr const char *allTab = "all", *warTab = "war";
constexpr const char* tabs[] = {allTab, "daily", warTab, "sign"};
constexpr const char* roleColors[] = {"#FF594F", "#F0AD35", "#F0AD35", "#FFEB04"};

// ---- Text of an entry ----

std::string nameInBrackets(const Value& name, const Value& role) {
  const std::string text = "【" + sanitizedUserText(name.text()) + "】";
  const int index = role.toint();
  if (index < GuildRole::Leader || index > GuildRole::Member) return text;
  return std::string("<color=") + roleColors[index - 1] + ">" + text + "</color>";
}

// The log only mentions numbers from 1 to 10.
int textNumber(const Value& number) { return std::clamp(number.toint(), 1, 10); }
std::string inWords(const Value& number) { return trans("number_" + std::to_string(textNumber(number))); }

std::string lineOf(const Value& entry) {
  const std::string performer = nameInBrackets(entry["operatePerformer"], entry["authority"]),
                    oldMember = nameInBrackets(entry["operateAccepter"], entry["oldAuthority"]),
                    newMember = nameInBrackets(entry["operateAccepter"], entry["newAuthority"]),
                    newRole = roleName(entry["newAuthority"]), operation = entry["operate"].text();
  const Value key1 = entry["key1"], key2 = entry["key2"], key3 = entry["key3"], key4 = entry["key4"];
  if (operation == "add") return trans("guild_logadd", newMember);
  if (operation == "quit") return trans("guild_logquit", oldMember);
  if (operation == "kick") return trans("guild_logkick", oldMember, performer);
  if (operation == "cpos") {
    const bool isDemotion = entry["oldAuthority"].num() < entry["newAuthority"].num();
    return trans(isDemotion ? "guild_logcpos1" : "guild_logcpos2", oldMember, performer, newRole);
  }
  if (operation == "epos") return trans("guild_logepos", performer, oldMember);
  if (operation == "masterAuto")
    return entry["operatePerformer"].text().empty() ? trans("guild_logmasterAuto2", oldMember, newRole)
                                                    : trans("guild_logmasterAuto1", performer, oldMember);
  if (operation == "signm" || operation == "signd") return trans("guild_logsign", performer);
  if (operation == "warSign")
    return trans("guild_logwarSign", performer, key1, textNumber(key2), key3, inWords(key4));
  if (operation == "warResult") return trans("guild_logwarResult", key1, inWords(key2));
  // The server calls the buff for an attack "arkBuf".
  if (operation == "arkBuf") return trans("guild_logatkBuf", performer, textNumber(key2), key1, key3);
  if (operation == "defBuf")
    return trans("guild_logdefBuf", performer, textNumber(key2), key1, key3, textNumber(key4));
  return "";
}

std::string timeOf(const Value& entry) {
  const DateTime date = dateTimeOf(entry["c_t"].num());
  return dateForEdition(entry["c_t"].num(), std::to_string(date.month) + trans("month") +
                                                std::to_string(date.day) + trans("day_1") +
                                                format("%02d:%02d", date.hour, date.minute));
}

std::string tabOf(const Value& entry) {
  const std::string type = entry["logType"].text();
  return type == "daily" || type == "sign" ? type : warTab;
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
  Ui<ListView<LogRow>> entries{this, "entries", ListLayout{.view = {900, 480}, .cell = {900, 60}}};
};

struct LogCtrl : CtrlOf<LogView> {
  std::string tab;
  Value log = Value::list();

  void init() override {
    for (const char* each : tabs) view->menu->bindMenuItem(each, [this, each] { show(each); });
  }
  void refresh() override {
    const Value savedTab = savedStateOr(GuildLog.read(args));
    show(savedTab.isTruthy() ? savedTab.text() : allTab);
  }
  void onEnterScene() override { whileShown.run(load()); }
  Value stateToSave() override { return tab; }

  Task<> load() {
    const Reply reply = co_await getGuildRecord();
    if (!reply.success) co_return;
    log = reply.val;
    show(tab);
  }

  void show(const std::string& newTab) {
    tab = newTab;
    view->menu->selectMenuItem(tab);
    std::vector<Value> entries = log.elements();
    std::erase_if(entries, [&](const Value& entry) { return tab != allTab && tabOf(entry) != tab; });
    view->entries->refresh(std::move(entries));
  }
};
SCREEN(GuildLog, LogCtrl, "Assets/MorvaneRes/Game/UI/Scene/Guild/Prefab/GuildLog.prefab");

LABELS({"GuildLogCtrl", "association log"}, {"GuildLog/daily", "members"}, {"GuildLog/sign", "sign-ins"});

}  // namespace
}  // namespace club::guild
