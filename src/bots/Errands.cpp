#include "bots/Errands.h"

#include <algorithm>

#include "game/Screens.h"
#include "libs/Text.h"

namespace club::terminal {
namespace {

constexpr double entering = 1, seeing = 0.5, untilThere = 60;  // s

// Whether he may go on
bool touch(std::string what, Pilot& pilot) {
  const bool isAsked = what.ends_with('?');
  if (isAsked) what.pop_back();
  const std::vector<std::string> words = split(what, "=");
  if (!pilot.reaches(words[0], isAsked ? entering : untilThere)) return isAsked;
  words.size() > 1 ? pilot.write(words[0], words[1]) : pilot.tap(words[0]);
  pilot.wait(seeing);
  return true;
}

}  // namespace

std::span<const Errand> errands() {
  constexpr int anEvent = 12, aSeason = 18;  // they come again within so many days
  static const Errand all[] = {
      {"activity/joinDraw", Activities("LuckyDraw"), "freeDrawBtn button2", anEvent},
      {"activity/sign", Activities("Sign"), "btnSign", anEvent},
      {"mail/", Mail, "btnCollectAll?"},
      {"quest/accept", StoryMap("Q1301"), "startBtn skip"},
      {"league/sponsor", EnterLeague, "group1/confirmBtn", aSeason},
      {"league/start", EnterLeague, "startBtn skip"},
      {"ladder/start", Ladder, "rivals/0/btnChallenge skip"},
      {"ladder/reward", Ladder, "btnReceive"},
      {"peak/challenge", PeakSeries, "fireBtn slots/2/btnChallenge skip"},
      {"arena/arenaReceiveReward", Arena, "silver/btnState rewardArea/btnReward", anEvent},
      {"arena/arenaQuit", Arena, "silver/btnState rewardArea/btnReward", anEvent},
      {"arena/sign", Arena, "silver/btnState button2", anEvent},
      {"transport/receive", Escorts, "receiveBtn"},
      {"transport/sign", Escorts, "signBtn"},
      {"transport/start", Escorts, "startBtn"},
      {"transport/battle", Escorts, "skyRect/1 robberyBtn skip"},
      {"littleGame/play", Training, "shoot scroll/0/btnClick train"},
      {"littleGame/beginAnswer", Training, "theory scroll/0/btnClick train btnStart"},
      {"specific/match", SpecialEvents, "events/0/itemButton tabs/0 challengeBtn button1? skip"},
      {"activity/activityTimeLimitChallengeFight", PowerTarget, "challengeBtn skip", anEvent},
      {"guild/sign", EnterGuild, "btnSign btnMoneySign"},
      {"guild/challengeStart", EnterGuild, "btnChallenge btnEntry btnStart skip"},
      {"guildWar/sign", GuildWar, "btnSign button2", anEvent},
      {"store/one", Draws, "buyOne"},
      {"transfer/sign", TransferMarket, "btnRefresh button2? btnBuy button2"},
      {"store/buyMystery", Shop("agent"), "scrollView/2/btnBuy button2"},
      {"store/itembuy", Shop("item"), "storeItemList/0/priceBtn purchaseBtn"},
      {"friends/donateSp", Friends, "manager btnGiftPower"},
      {"friends/match", Friends, "manager btnViewDetail btnMatch skip"},
      {"reward/receive", TaskRewards, "daily btnReceive"},
      {"honor/info", HonourPalace, ""},
      {"letter/info", Letters, ""},
      {"msg/sendWorld", Chat(1), "inputField=Hello sendBtn"},
      {"build/info", Grounds, ""},
      {"user/buySP", BuyEnergy, "buyButton"},
      {"luckWheel/dial", Activities("LuckWheel"), "btnStartWheel"},
      {"activity/worldBossMatch", Activities("WorldBoss"), "bosses/0 btnMatch skip", anEvent},
      {"lottery/stake", Activities("QuizLottery"), "lobbyBoard/0/winButton plusBtn btnConfirm", anEvent},
      {"activity/cumulativeConsume", Activities("CumulativeLogin"), "rewardBtn", anEvent},
  };
  return all;
}

void run(const Errand& errand, Pilot& pilot) {
  go(errand.where);
  pilot.wait(entering);
  const std::vector<std::string> touches = split(errand.touches, " ");
  std::ranges::all_of(touches, [&](const std::string& what) { return what.empty() || touch(what, pilot); });
  pilot.finishPlay();
}

}  // namespace club::terminal
