#include "game/account/PlayerGenericModel.h"

#include "tessel/ReplyListeners.h"

namespace club {
namespace {

LISTEN_TO_REPLIES([](ReplyListeners& on) {
  on.reply["player"].push_back([](const Reply& reply) {
    stored::MiscPlayerData.set(
        {{"cardBagExtend", reply.val["cardBagExtend"]}, {"leagueDiff", reply.val["leagueDiff"]}});
  });
});

}  // namespace

double PlayerGenericModel::getLeagueLevel() const {
  const Value league = stored::LeagueInfo.get()["base"];
  return league.isRecord() ? league["diff"].num() : getLeagueLevelAtLogin();
}

void PlayerGenericModel::addPlayerCapacity(double places) const {
  data.set("cardBagExtend", getPlayerCapacity() + places);
  sendSafely(PlayerCapacity_Change, getPlayerCapacity());
}

void PlayerGenericModel::updateFromReward(const Value& contents) const {
  if (const double places = contents["bagLimit"].num(); places > 0) addPlayerCapacity(places);
}

}  // namespace club
