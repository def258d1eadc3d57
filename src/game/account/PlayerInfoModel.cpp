#include "game/account/PlayerInfoModel.h"

#include <algorithm>
#include <cmath>

#include "core/Tables.h"
#include "game/account/LevelNotices.h"
#include "game/club/Kit.h"
#include "game/items/Kinds.h"
#include "game/pay/Currency.h"
#include "host/NativeEvents.h"
#include "rules/GameRules.h"
#include "tessel/ReplyListeners.h"

namespace club {
namespace {

void storeProfile(const Reply& reply) {
  const Value info = reply.val["info"];
  if (!info.isRecord()) return;
  info.set("guild", reply.val["guild"]);
  stored::PlayerInfo.set(info);
}

LISTEN_TO_REPLIES([](ReplyListeners& on) { on.reply["player"].push_back(storeProfile); });

// If `level` is one above the highest level, returns the row of the highest level.
Value levelRow(int level) {
  const Value row = tables().row("PlayerLevel", level);
  return row.isRecord() ? row : tables().row("PlayerLevel", level - 1);
}

}  // namespace

void PlayerInfoModel::setField(const char* field, const Value& value) const {
  data.set(field, value);
  sendSafely(PlayerInfo);
}

// Ignores huge levels in corrupt replies, because loops over all levels would take too long.
int PlayerInfoModel::levelFrom(const Value& record) {
  constexpr int last = 9999;
  const int level = record["lvl"].toint();
  return level <= last ? level : 0;
}

double PlayerInfoModel::getLevelUpExp() const { return levelRow(getLevel() + 1)["playerExp"].num(); }
int PlayerInfoModel::getCardNumberLimit() const {
  return tables().row("PlayerLevel", getLevel())["cardNumber"].toint();
}
bool PlayerInfoModel::hasLevelFor(const char* feature) const {
  return getLevel() >= tables()["LevelLimit"][feature]["playerLevel"].num();
}

void PlayerInfoModel::updateLevel(const Value& expReward) const {
  const int oldLevel = getLevel(), newLevel = levelFrom(expReward);
  if (newLevel < 1) return;
  data.set("lvl", newLevel);
  const double energy = getEnergy();
  if (oldLevel > 0 && oldLevel < newLevel)
    announceLevelUp({oldLevel, newLevel, energy - expReward["addSp"].num(), energy});
  sendSafely(LevelChange);
}

Value PlayerInfoModel::vip() const { return data.ensureRecordAt("vip"); }

void PlayerInfoModel::setVipLevel(int level) const {
  if (getVipLevel() < level) {
    natevt().trig(native::PelloryBISendMilestone, "vip", level);
    sendSafely(VIPLevelUpInVIPPage, level);
  }
  vip().set("lvl", level);
  sendSafely(VIPLevelUpEnd, level);
}

bool PlayerInfoModel::isVip14() const { return getVipLevel() >= honourStoreVipLevel; }

void PlayerInfoModel::setVipSpending(double total) const {
  const Value oldTotal = vip()["d"];
  const double increase = total - oldTotal.num();
  if (!oldTotal.isAbsent() && isVip14())
    data.add("h", std::floor(increase / purchasedDiamondsPerHonourDiamond));
  sendSafely(PayAddDiamond, oldTotal.isAbsent() ? Value() : Value(increase));
  vip().set("d", total);
}

void PlayerInfoModel::setMoney(double money) const { setBalance("m", money); }
void PlayerInfoModel::setDiamond(double diamonds) const { setBalance("d", diamonds); }

void PlayerInfoModel::updateFromReward(const Value& contents) const {
  constexpr std::string_view handledBelow[] = {"d", "exp", "sp"};
  const auto grow = [&](std::string_view currency) {
    if (const double gain = contents[currency].num(); gain > 0) data.add(currency, gain);
  };
  for (const ItemKind& kind : itemKinds())
    if (kind.item && !kind.grant && !std::ranges::count(handledBelow, kind.key)) grow(kind.key);
  if (const double diamonds = contents["d"].num(); diamonds > 0) setDiamond(getDiamond() + diamonds);
  const Value exp = contents["exp"];
  for (const char* total : {"exp", "sp"})
    if (const auto now = exp[total].optionalNumber()) data.set(total, *now);
  if (exp.has("lvl")) updateLevel(exp);
  grow("sp");  // added last, because `exp` may contain a new total
  grow("gh");  // guild honour, which isn't an item
  if (const int level = contents["vip"]["lvl"].toint(); level > getVipLevel()) {
    vip().set("lvl", level);
    announceVipLevelUp(level);
  }
  sendSafely(PlayerInfo);
}

Value PlayerInfoModel::getTeamLogo() const {
  const Value preset = tables()["SetSpecial"][getSpecialKit()], logo = data["logo"];
  if (preset.isRecord()) return preset["logo"];
  return logo.isRecord() ? convertTeamLogo(logo) : logo;
}

Value PlayerInfoModel::shirts() const { return data.ensureRecordAt("shirt"); }

void PlayerInfoModel::setTeamUniform(const std::string& kind, const Value& kit) const {
  shirts().set(kind, kit);
  sendSafely(PlayerInfo);
}

void PlayerInfoModel::setSmallTeamUniform(const Value& id) const { shirts().set("small", id); }
void PlayerInfoModel::setGkSmallTeamUniform(const Value& id) const { shirts().set("gkSmall", id); }

Value PlayerInfoModel::getSpectators() const {
  return data.has("spectators") ? data["spectators"]
                                : plainSpectatorColorsFor(getTeamUniform(UniformType::Home));
}

void PlayerInfoModel::setSpecialKit(const Value& id) const {
  data.set("specificTeam", id);
  sendSafely(UpdateSuitSkin);
}

Value convertTeamLogo(const Value& parts) {
  const auto fieldOf = [&](const char* serverKey, const char* ownKey) {
    return parts.has(serverKey) ? parts[serverKey] : parts[ownKey];
  };
  Value borderId = fieldOf("frameId", "borderId");
  for (const char* oldId : {"Frame1", "Frame2", "Frame3", "Frame4"})
    if (borderId == oldId) borderId = std::string(oldId) + "_1";
  return {{"boardId", parts["boardId"]},
          {"borderId", borderId},
          {"iconId", fieldOf("figureId", "iconId")},
          {"ribbonId", parts["ribbonId"]},
          {"colorId", parts["colorId"]}};
}

}  // namespace club
