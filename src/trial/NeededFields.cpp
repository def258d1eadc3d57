#include "trial/NeededFields.h"

#include <algorithm>
#include <iterator>

namespace club {
namespace {

struct Needs {
  const char* path;
  std::vector<const char*> fields;
};

const Needs needed[] = {
    // Managers play on several servers.
    {"friends/accept", {"pid", "sid"}},
    {"friends/reject", {"pid", "sid"}},
    {"friends/remove", {"pid", "sid"}},
    {"friends/donateSp", {"pid", "sid"}},
    {"friends/match", {"pid", "sid"}},
    {"friends/detail", {"pid", "sid"}},
    {"friends/cardDetail", {"pid", "sid", "pcid"}},
    {"guildWar/viewPlayer", {"pid", "sid"}},
    {"peak/viewOpponent", {"pid", "sid"}},
    {"arena/viewMatchTech", {"pid", "sid"}},
    {"specific/viewTeam", {"pid", "sid", "ptid"}},
    {"transport/acceptGuard", {"playerId", "sid"}},
    {"transport/battle", {"transportPlayerId", "sid"}},
    {"transport/mark", {"markPlayerId", "sid"}},
    {"msg/sendPlayer", {"pid", "sid", "msg"}},
    {"msg/sendAllServer", {"msg"}},

    // An event may run several times at once.
    {"activity/buyGrowthPlan", {"type", "id"}},
    {"activity/joinDraw", {"type", "id"}},
    {"activity/draw", {"type", "id"}},
    {"activity/receiveBrennorReward", {"type", "id"}},
    {"activity/activityBeginnerCarnivalTotal", {"type", "id"}},
    {"activity/worldBossExchangeInfo", {"id"}},
    {"snatch/gacha", {"periodId", "gachaType"}},
    {"snatch/receiveReward", {"periodId", "rewardId"}},
    {"visit/gacha", {"periodId", "gachaType"}},
    {"visit/receiveChestReward", {"periodId", "rewardId"}},

    // Of several kinds or places, which one
    {"card/skillLvlUp", {"pcid", "slot", "costType"}},
    {"card/quickUpgrade", {"pcid", "equips", "equipPieces"}},
    {"card/upgradeEquipsDirect", {"eid", "pcid", "slots"}},
    {"friends/find", {"type", "name", "sid"}},
    {"friends/delRecord", {"type"}},
    {"guild/openRedEnvelope", {"id", "type"}},
    {"guild/viewRedEnvelope", {"id", "type"}},
    {"guild/cMulitInfo", {"name", "eid", "msg", "isOpen", "lvl", "invite"}},
    {"guildWar/buffInfo", {"round"}},
    {"honor/receiveReward", {"level"}},
    {"mail/collect", {"type", "mid"}},
    {"peak/challenge", {"pid", "challengeId", "challengeOrder"}},
    {"peak/sweepChallenge", {"pid", "challengeId", "challengeOrder"}},
    {"peak/challengeOver", {"pid", "challengeId"}},
    {"player/setEnterSenceList", {"scene", "enter"}},
    {"store/view", {"id"}},
    {"team/save",
     {"ptid", "formationID", "init", "rep", "tactics", "teamType", "captain", "corner", "freeKickPass",
      "freeKickShoot", "spotKick"}},
    {"team/clear", {"ptid", "teamType"}},
};

}  // namespace

const std::vector<const char*>& fieldsNeededBy(const std::string& path) {
  static const std::vector<const char*> none;
  const auto* const found = std::ranges::find(needed, path, &Needs::path);
  return found == std::end(needed) ? none : found->fields;
}

}  // namespace club
