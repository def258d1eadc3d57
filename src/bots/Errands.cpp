#include "bots/Errands.h"

#include "game/Screens.h"
#include "libs/Text.h"

namespace club::bots {

namespace {

constexpr double optionalWait = 1, pauseAfterTouch = 0.5, longestWait = 60;  // in seconds

bool touch(std::string step, Pilot& pilot) {
  const bool isOptional = step.ends_with('?');
  if (isOptional) step.pop_back();
  const std::vector<std::string> words = split(step, "=");
  if (!pilot.playUntilTouchable(words[0], isOptional ? optionalWait : longestWait)) return isOptional;
  if (words.size() > 1)
    pilot.write(words[0], words[1]);
  else
    pilot.tap(words[0]);
  pilot.wait(pauseAfterTouch);
  return true;
}

}  // namespace

std::span<const Errand> errands() {
  constexpr int eventInterval = 12, unlimited = 10'000;  // in days
  static const Errand all[] = {
      {"activity/joinDraw", Activities("LuckyDraw"), "freeDrawBtn button2", eventInterval},
      {"activity/sign", Activities("Sign"), "btnSign", eventInterval},
      {"mail/", Mail, "btnCollectAll?"},
      {"quest/accept", StoryMap("Q1301"), "startBtn skip"},
      // Each season begins with a sponsor. Without one, the next errand fails.
      {"league/sponsor", EnterLeague, "group1/confirmBtn", unlimited},
      {"league/start", EnterLeague, "startBtn skip"},
      {"ladder/start", Ladder, "rivals/0/btnChallenge skip"},
      {"ladder/reward", Ladder, "btnReceive"},
      {"peak/challenge", PeakSeries, "fireBtn handBtn? button2? slots/2/btnChallenge? skip"},
      {"arena/arenaReceiveReward", Arena, "silver/btnState rewardArea/btnReward", eventInterval},
      // After the reward has been collected, the same button leaves the season.
      {"arena/arenaQuit", Arena, "silver/btnState rewardArea/btnReward", eventInterval},
      {"arena/sign", Arena, "silver/btnState button2", eventInterval},
      {"arena/buyArenaStore", Arena, "btnStore offers/0/btnBuy purchaseBtn"},
      {"transport/receive", Escorts, "receiveBtn"},
      {"transport/sign", Escorts, "signBtn"},
      {"transport/start", Escorts, "startBtn"},
      {"transport/battle", Escorts, "skyRect/1 robberyBtn skip"},
      {"littleGame/play", Training, "shoot scroll/0/btnClick train"},
      {"littleGame/beginAnswer", Training, "theory scroll/0/btnClick train btnStart"},
      {"specific/match", SpecialEvents, "events/0/itemButton tabs/0 challengeBtn button1? skip"},
      {"activity/activityTimeLimitChallengeFight", PowerTarget, "challengeBtn skip", eventInterval},
      {"guild/sign", EnterGuild, "btnSign btnMoneySign"},
      {"guild/challengeStart", EnterGuild, "btnChallenge btnEntry btnStart skip"},
      {"guildWar/sign", GuildWar, "btnSign button2", eventInterval},
      {"store/one", Draws, "buyOne"},
      {"transfer/sign", TransferMarket, "btnRefresh button2? btnBuy button2"},
      {"card/sell", OwnedCards,  // otherwise, the squad would be full after a few weeks
       "menuButtonGroup/sell obtained cards/0 button2? cards/1 button2? cards/2 button2? btnSell button2"},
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
      {"activity/worldBossMatch", Activities("WorldBoss"), "bosses/0 btnMatch skip", eventInterval},
      {"lottery/stake", Activities("QuizLottery"), "lobbyBoard/0/winButton plusBtn btnConfirm",
       eventInterval},
      {"activity/cumulativeConsume", Activities("CumulativeLogin"), "rewardBtn", eventInterval},
  };
  return all;
}

void run(const Errand& errand, Pilot& pilot) {
  go(errand.target);
  pilot.wait(optionalWait);
  for (const std::string& step : split(errand.touches, " "))
    if (!step.empty() && !touch(step, pilot)) break;
  pilot.finishMatchOrDrill();
}

}  // namespace club::bots
