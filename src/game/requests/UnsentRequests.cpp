// Requests that the servers offer, but that no screen sends yet. This file completes the list of the servers'
// requests. If a feature starts to send one, move its declaration there. `inline` prevents warnings about unused
// declarations.
#include "core/Config.h"
#include "game/account/ClientFields.h"
#include "tessel/Request.h"

namespace club::req {

// The account
inline Request checkVersion() {
  return {
      config().accountServerUrl + "device/version",
      clientFields({"morvid", "plat", "ver", "flags", "udid", "mac", "imei", "bichannel", "app", "appver"})};
}
inline constexpr Endpoint homeBannerAds{"banner/banner"};
inline constexpr Endpoint setPlayerInfo{"player/info"};
inline constexpr Endpoint storePay{"pay/googlePay", "orderID",   "currency",
                                   "amount",        "plainText", "cipherText"};
inline constexpr Endpoint facebookList{"friends/facebookId", "socialIdList"};
inline constexpr Endpoint unUseHonor{"honor/unUseHonor", "pos"};
inline constexpr Endpoint swapHonor{"honor/swapHonor", "sourcePos", "targetPos"};

// Cards and line-ups
inline constexpr Endpoint teamUsed{"team/used", "ptid", "teamType"};
inline constexpr Endpoint pasterAdd{"paster/add", "ptcid"};

// Matches and drills
inline constexpr Endpoint littleGameQuestionInfo{"littleGame/questionInfo"};
inline constexpr Endpoint transportMatchFinish{"transport/matchFinish", "transportPlayerId", "sid",
                                               "robberyId"};

// Guilds
inline constexpr Endpoint guildDetail{"guild/detail", "pid"};
inline constexpr Endpoint targetGuardDetail{"guild/targetGuardDetail", "pos"};

// The crusade, a mode without screens
inline constexpr Endpoint crusadeInfo{"crusade/info"};
inline constexpr Endpoint crusadeStore{"crusade/store"};
inline constexpr RawEndpoint crusadeBuyCard{"crusade/buyCard"};
inline constexpr RawEndpoint crusadeBuyItem{"crusade/buyItem"};
inline constexpr RawEndpoint crusadeMatch{"crusade/match"};
inline constexpr Endpoint crusadeQuestList{"crusade/questList"};
inline constexpr RawEndpoint crusadeReceive{"crusade/crusadeReceive"};
inline constexpr Endpoint crusadeRefreshItem{"crusade/refreshItem"};

// For developers
inline constexpr Endpoint arenaTestMatch{"arena/testMatch", "groupID", "gameOrder"};
inline constexpr Endpoint testSign{"guildWar/testSign", "level"};
inline constexpr Endpoint testGroup{"guildWar/testGroup"};
inline constexpr Endpoint testRank{"guildWar/testRank"};
inline constexpr RawEndpoint remoteDebug_setResult{"remoteDebug/setResult"};
inline constexpr Endpoint remoteDebug_getString{"remoteDebug/getString"};

}  // namespace club::req
