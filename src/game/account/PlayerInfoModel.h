// The manager's profile: name and level, energy, money and every other currency, crest and kits.
//
//   PlayerInfoModel me;
//   me.setStrength(reply.val["sp"].num());
//
// What things cost is taken off by `deductCost` (game/pay/Cost.h).
// It is the store's own record: what one changes, all see, and "PlayerInfo" tells them.
#pragma once

#include <string>

#include "core/AccountConstants.h"
#include "core/EventSystem.h"
#include "tessel/StoreKeys.h"

namespace club {

inline constexpr Event<> PlayerInfo{"PlayerInfo"};  // nearly every change

// Of single currencies: what was spent (below 0 when it was gained), or how much there is now
inline constexpr Event<double> ConsumeDiamond{"ConsumeDiamond"};
inline constexpr Event<double> ConsumeBlackDiamond{"ConsumeBlackDiamond"};
inline constexpr Event<double> PlayerInfoModel_SetMoney{"PlayerInfoModel_SetMoney"};  // now
inline constexpr Event<> FriendsShipChanged{"FriendsShipChanged"};

inline constexpr Event<> UpdateSuitSkin{"UpdateSuitSkin"};  // another kit preset
inline constexpr Event<> LevelChange{"LevelChange"};
inline constexpr Event<int> VIPLevelUpInVIPPage{"VIPLevelUpInVIPPage"};  // a rise that was paid for
inline constexpr Event<int> VIPLevelUpEnd{"VIPLevelUpEnd"};
inline constexpr Event<Value> PayAddDiamond{"PayAddDiamond"};  // how much more was paid; absent at first

class PlayerInfoModel {
 public:
  const Value data = stored::PlayerInfo.get();
  bool isCached() const { return data.isRecord(); }  // the player has logged in

  // Who
  Value getID() const { return data["_id"]; }
  Value getSID() const { return data["sid"]; }
  std::string getName() const { return data["name"].text(); }
  void setName(const Value& name) const { change("name", name.text()); }
  int getLevel() const { return levelFrom(data); }
  void setLevel(double level) const { change("lvl", level); }
  double getExp() const { return data["exp"].num(); }
  void setExp(double exp) const { change("exp", exp); }
  double getLevelUpExp() const;    // that the next level takes; at the top, that the last one took
  int getCardNumberLimit() const;  // places for cards that the level gives
  int getVipLevel() const { return levelFrom(data["vip"]); }
  double getVipCost() const { return data["vip"]["d"].num(); }  // paid so far
  bool isVip14() const { return getVipLevel() >= honourVipLevel; }
  void setVipLevel(int level) const;  // after a purchase; the total that was paid comes next
  void setVipCost(double total) const;
  bool isSampleMatchEnd() const { return data["s_m"].isTrue(); }
  Value getGuild() const { return data["guild"]; }
  void setGuild(const Value& guild) const { data.set("guild", guild); }

  // What the level has opened
  bool isTransferOpen() const { return reaches("transfer"); }
  bool isTrainOpen() const { return reaches("littleGame"); }

  // What is asked for most. All other currencies go by `pay/Currency.h`.
  double getStrengthPower() const { return data["sp"].num(); }
  void setStrength(double sp) const { change("sp", sp); }
  void addStrength(double sp) const { change("sp", getStrengthPower() + sp); }
  double getMoney() const { return data["m"].num(); }
  void setMoney(double money) const;
  void addMoney(double money) const { change("m", getMoney() + money); }
  double getDiamond() const { return data["d"].num(); }
  void setDiamond(double diamonds) const;
  void setLucky(double lucky) const { change("lucky", lucky); }
  void updateFromReward(const Value& contents) const;  // gains, but new totals of what `exp` tells

  // Crest, kits and crowd
  Value getTeamLogo() const;  // a preset's id, or a record of parts
  void setTeamLogo(const Value& logo) const { change("logo", logo); }
  Value getTeamUniform(const std::string& kind) const { return data["shirt"][kind]; }
  void setTeamUniform(const std::string& kind, const Value& kit) const;
  void clearTeamUniform() const { data.set("shirt", {}); }
  Value getSmallTeamUniform() const { return data["shirt"]["small"]; }
  void setSmallTeamUniform(const Value& id) const;
  void setGkSmallTeamUniform(const Value& id) const;
  Value getSpectators() const;  // in the home kit's colours unless they have their own
  void setSpectators(const Value& colours) const { data.set("spectators", colours); }
  Value getSpecificTeam() const { return data["specificTeam"]; }  // the preset kit in use
  bool isUseSpecificTeam() const { return !getSpecificTeam().text().empty(); }
  void setSpecificTeam(const Value& id) const;

  // What others see on the profile
  int getFriendsCount() const { return data["friendsCount"].toint(); }
  void setFriendsCount(int friends) const { change("friendsCount", friends); }
  // Known once the friends were asked for
  int getFriendsLimit() const { return data["friendsLimit"].toint(); }
  void setFriendsLimit(int friends) const { change("friendsLimit", friends); }

 private:
  void change(const char* field, const Value& value) const;
  bool reaches(const char* feature) const;
  Value shirts() const;
  Value vip() const;
  void raiseLevel(const Value& exp) const;
  static int levelFrom(const Value& record);
};

// A crest as the server names its parts, under the names that the client uses.
Value transTeamLogoData(const Value& parts);

}  // namespace club
