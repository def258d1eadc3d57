// The kinds of activities. To add one, add a row here, and a page if no existing page fits:
//
//   struct WheelCtrl : CtrlOf<WheelView> {
//     void refresh() override { view->initView({pages::Wheel.read(args)}); }
//   };
//   SCREEN(pages::Wheel, WheelCtrl, "Assets/MorvaneRes/Game/UI/Scene/Activties/Wheel.prefab");
#pragma once

#include <algorithm>
#include <string_view>

#include "tessel/Screen.h"

namespace club::activities {

namespace pages {
using Page = Scene<void(Value activity)>;
inline constexpr Page Notice{"ui/controllers/activity/content/ActivityContentBaseCtrl"},
    Sign{"ui/controllers/activity/content/SignCtrl"},
    RewardList{"ui/controllers/activity/content/CumulativeConsumeCtrl"},
    SerialPay{"ui/controllers/activity/content/SerialPayCtrl"},
    MultiSerialPay{"ui/controllers/activity/content/MultiSerialPayCtrl"},
    ServerPay{"ui/controllers/activity/content/NationalWelfareCtrl"},
    GrowthPlan{"ui/controllers/activity/content/GrowthPlanCtrl"},
    RewardDouble{"ui/controllers/activity/content/RewardDoubleCtrl"},
    Levels{"ui/controllers/activity/content/PowerTargetCtrl"},
    GiftBoxes{"ui/controllers/activity/content/TimeLimitGiftBoxCtrl"},
    LettersFromFootballers{"ui/controllers/activity/content/TimeLimitLetterCtrl"},
    Rebates{"ui/controllers/activity/content/BelatedGiftCtrl"},
    LuckyWheel{"ui/controllers/activity/content/LuckyWheelCtrl"},
    TreasureHunt{"ui/controllers/activity/content/LuckyWheelCtrlEx"},
    Explore{"ui/controllers/activity/content/TimeLimitExploreCtrl"},
    LuckyDraw{"ui/controllers/activity/content/BrennorLuckyDrawCtrl"},
    Quiz{"ui/controllers/activity/content/LotteryCtrl"},
    WorldBoss{"ui/controllers/activity/content/worldBossActivity/WorldBossActivityCtrl"},
    Exchange{"ui/controllers/activity/content/worldBossActivity/NewYearExchangeCtrl"};
}  // namespace pages

enum class Spending { None, Diamonds, Any };

struct ActivityKind {
  std::string_view name;  // the server's name for this kind
  const char* label;      // message key of the tab's title, or "" to use the server's title
  const pages::Page& page;
  Spending refreshedBy = Spending::None;
};

inline constexpr ActivityKind activityKinds[] = {
    {"Sign", "sign_2", pages::Sign},
    {"CumulativeLogin", "", pages::RewardList},
    {"CumulativeLoginSelf", "server_welfare", pages::Notice},
    {"DailyLogin", "", pages::Notice},

    {"CumulativeConsumeSelf", "cumulative_consume", pages::RewardList, Spending::Any},
    {"CumulativeConsume", "", pages::RewardList, Spending::Any},
    {"SerialConsume", "", pages::RewardList, Spending::Any},
    {"BelatedGift", "", pages::Rebates, Spending::Any},
    {"TimeLimitGiftBag", "", pages::GiftBoxes, Spending::Any},
    {"RewardDouble", "", pages::RewardDouble, Spending::Any},
    {"GrowthPlan", "", pages::GrowthPlan, Spending::Diamonds},
    {"GrowthPlanLevel", "growth_plan", pages::GrowthPlan, Spending::Diamonds},

    {"FirstPay", "first_pay", pages::Notice},
    {"FirstPayReset", "", pages::Notice},
    {"NewFirstPayReset", "", pages::Notice},
    {"CumulativePay", "cumulative_pay", pages::RewardList, Spending::Diamonds},
    {"SerialPay", "serial_pay", pages::SerialPay, Spending::Any},
    {"MultiSerialPay", "", pages::MultiSerialPay, Spending::Any},
    {"ServerPay", "", pages::ServerPay},
    {"CBTDiamond", "", pages::Notice},

    {"PowerTarget", "power_target", pages::Levels},
    {"TimeLimitChallenge", "", pages::Levels},
    {"SkillReward", "", pages::RewardList},
    {"TimeLimitLetter", "", pages::LettersFromFootballers},
    {"LuckWheel", "", pages::LuckyWheel},
    {"TimeLimitSnatch", "", pages::TreasureHunt},
    {"TimeLimitVisit", "", pages::Explore, Spending::Diamonds},
    {"LuckyDraw", "", pages::LuckyDraw},
    {"QuizLottery", "", pages::Quiz},
    {"WorldBoss", "", pages::WorldBoss, Spending::Any},
    {"NewYearExchange", "", pages::Exchange, Spending::Any},
    {"TimeLimitMystery", "", pages::Notice},
    {"TimeLimitQuiz", "", pages::Notice},
    {"CareerDouble", "", pages::Notice},
};

inline constexpr ActivityKind unknownKind = {"", "", pages::Notice};

constexpr const ActivityKind& findKind(std::string_view name) {
  const auto* found = std::ranges::find(activityKinds, name, &ActivityKind::name);
  return found == std::end(activityKinds) ? unknownKind : *found;
}

}  // namespace club::activities
