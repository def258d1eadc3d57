#include "features/wheel/LuckyWheel.h"

#include "game/items/GameItem.h"
#include "game/items/Looks.h"
#include "libs/Order.h"

namespace club::wheel {

LuckyWheel LuckyWheel::current() {
  for (const activities::Activity& activity : activities::all())
    if (activity.kind() == "LuckWheel") return {activity.record["luckWheel"]};
  return {};
}

std::vector<Value> LuckyWheel::prizes() const {
  std::vector<Value> all;
  for (const Value& slot : valuesInKeyOrder(data["wheel"])) all.push_back(slot["contents"]);
  return all;
}

void LuckyWheel::update(const Value& reply) const {
  if (!data.isRecord()) return;
  for (const char* field : {"restTimes", "restRefreshTimes", "treasure", "store"})
    if (reply.has(field)) data.set(field, reply[field]);
  sendSafely(activities::Changed);
}

std::string couponIcon(const Value& id) {
  return couponLook(GameItem::offered("coupon", {{"id", id}, {"num", 1}})).icon;
}

}  // namespace club::wheel
