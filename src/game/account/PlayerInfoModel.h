// The player's profile: name, level, energy, money and other currencies, crest and kits.
//
//   PlayerInfoModel me;
//   me.setEnergy(reply.val["sp"].num());
//
// All instances share one record in the store.
#pragma once

#include <string>

#include "core/EventSystem.h"
#include "tessel/StoreKeys.h"

namespace club {

inline constexpr Event<> PlayerInfo{"PlayerInfo"};  // the profile has changed

// The argument of the `Consume` events is the amount spent. It is negative for a gain.
inline constexpr Event<double> ConsumeDiamond{"ConsumeDiamond"};
inline constexpr Event<double> ConsumeBlackDiamond{"ConsumeBlackDiamond"};
inline constexpr Event<double> PlayerInfoModel_SetMoney{"PlayerInfoModel_SetMoney"};  // the new balance
inline constexpr Event<> FriendsShipChanged{"FriendsShipChanged"};

inline constexpr Event<> UpdateSuitSkin{"UpdateSuitSkin"};
inline constexpr Event<> LevelChange{"LevelChange"};
inline constexpr Event<int> VIPLevelUpInVIPPage{"VIPLevelUpInVIPPage"};
inline constexpr Event<int> VIPLevelUpEnd{"VIPLevelUpEnd"};
// The argument is the increase of `getVipSpending`, or absent if the old value is unknown.
inline constexpr Event<Value> PayAddDiamond{"PayAddDiamond"};

class PlayerInfoModel {
 public:
  const Value data = stored::PlayerInfo.get();

  // ---- Identity and level ----
  Value getID() const { return data["_id"]; }
  Value getSID() const { return data["sid"]; }
  std::string getName() const { return data["name"].text(); }
  void setName(const Value& name) const { setField("name", name.text()); }
  int getLevel() const { return levelFrom(data); }
  void setLevel(double level) const { setField("lvl", level); }
  double getExp() const { return data["exp"].num(); }
  void setExp(double exp) const { setField("exp", exp); }
  double getLevelUpExp() const;
  int getCardNumberLimit() const;
  int getVipLevel() const { return levelFrom(data["vip"]); }
  double getVipSpending() const { return data["vip"]["d"].num(); }  // real-money spending so far, in diamonds
  bool isVip14() const;
  void setVipLevel(int level) const;
  void setVipSpending(double total) const;  // set the new VIP level first
  bool hasPlayedSampleMatch() const { return data["s_m"].isTruthy(); }
  Value getGuild() const { return data["guild"]; }
  void setGuild(const Value& guild) const { data.set("guild", guild); }

  // ---- Unlocked features ----
  bool isTransferOpen() const { return hasLevelFor("transfer"); }
  bool isTrainOpen() const { return hasLevelFor("littleGame"); }

  // ---- Energy, money and other currencies ----
  double getEnergy() const { return data["sp"].num(); }
  void setEnergy(double sp) const { setField("sp", sp); }
  void addEnergy(double sp) const { setField("sp", getEnergy() + sp); }
  double getMoney() const { return data["m"].num(); }
  void setMoney(double money) const;
  void addMoney(double money) const { setField("m", getMoney() + money); }
  double getDiamond() const { return data["d"].num(); }
  void setDiamond(double diamonds) const;
  void setLucky(double lucky) const { setField("lucky", lucky); }
  void updateFromReward(const Value& contents) const;

  // ---- Crest, kits and crowd ----
  Value getTeamLogo() const;
  void setTeamLogo(const Value& logo) const { setField("logo", logo); }
  Value getTeamUniform(const std::string& kind) const { return data["shirt"][kind]; }
  void setTeamUniform(const std::string& kind, const Value& kit) const;
  void clearTeamUniform() const { data.set("shirt", {}); }
  Value getSmallTeamUniform() const { return data["shirt"]["small"]; }
  void setSmallTeamUniform(const Value& id) const;
  void setGkSmallTeamUniform(const Value& id) const;
  Value getSpectators() const;
  void setSpectators(const Value& colours) const { data.set("spectators", colours); }
  Value getSpecialKit() const { return data["specificTeam"]; }  // id of the special kit in use, if any
  bool wearsSpecialKit() const { return !getSpecialKit().text().empty(); }
  void setSpecialKit(const Value& id) const;

  // ---- Friends ----
  int getFriendsCount() const { return data["friendsCount"].toint(); }
  void setFriendsCount(int friends) const { setField("friendsCount", friends); }
  int getFriendsLimit() const { return data["friendsLimit"].toint(); }
  void setFriendsLimit(int friends) const { setField("friendsLimit", friends); }

 private:
  void setField(const char* field, const Value& value) const;
  bool hasLevelFor(const char* feature) const;
  Value shirts() const;
  Value vip() const;
  void updateLevel(const Value& expReward) const;
  static int levelFrom(const Value& record);
};

// Converts a crest from the server's format to the client's.
Value convertTeamLogo(const Value& parts);

}  // namespace club
