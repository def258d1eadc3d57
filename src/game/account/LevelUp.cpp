#include "game/account/LevelUp.h"

#include <vector>

#include "core/Tables.h"
#include "game/account/LevelNotices.h"
#include "game/account/PlayerGenericModel.h"
#include "game/account/RollingLevels.h"
#include "game/redDot/PlayerNewFunctionModel.h"
#include "host/Labels.h"
#include "host/UnseenAnimations.h"
#include "tessel/Dialogs.h"
#include "tessel/dialog/DialogView.h"

namespace club {
namespace {

constexpr double closingDelay = 1.5;
const std::string commonFolder = "Assets/MorvaneRes/Game/UI/Common/";

constexpr DialogOptions untilConfirmed{.closesOnOutsideTouch = false};

struct UserLevelUpView : DialogView {
  Ui<VmButton> shadow{this, "shadow"};
  Ui<RollingLevels> content{this, "content"};
  Ui<Text> befSp{this, "befSp"}, aftSp{this, "aftSp"}, befCount{this, "befCount"}, aftCount{this, "aftCount"},
      tip{this, "tip"};

  UserLevelUpView() { animation = Animation::None; }

  void initView(const LevelUpNotice& levelUp) {
    const Value oldRow = tables().row("PlayerLevel", levelUp.befLvl),
                newRow = tables().row("PlayerLevel", levelUp.aftLvl);
    befSp->set(levelUp.befSp);
    aftSp->set(levelUp.aftSp);
    const double boughtSlots = PlayerGenericModel().getPlayerCapacity();
    befCount->set(oldRow["cardNumber"].num() + boughtSlots);
    aftCount->set(newRow["cardNumber"].num() + boughtSlots);
    tip->set(newRow["tip"]);
    content->begin(levelUp.befLvl, levelUp.aftLvl);
    shadow->onClick([this] { content->finish(); });
  }

  void start() override {
    run([this]() -> Task<> {
      co_await content->finished;
      co_await pauseForAnimation(closingDelay);
      closeDialog();
    });
  }
};
REGISTER_VIEW(UserLevelUpView, "", "Assets/MorvaneRes/Game/UI/Common/UserLevelUp/UserLevelUp.prefab");

struct UnlockOptionView : DialogView {
  Ui<Text> optionTitleText{this, "optionTitleText"}, optionDescText{this, "optionDescText"};
  Ui<Image> optionIcon{this, "optionIcon"};
  Ui<BackButton> comfirm{this, "comfirm"};

  UnlockOptionView() { animation = Animation::None; }

  void initView(const Value& feature) {
    optionTitleText->set(feature["title"]);
    optionDescText->set(feature["desc"]);
    optionIcon->sprite = commonFolder + "FunctionNotice/Images/" + feature["picIndex"].text() + ".png";
  }
};
REGISTER_VIEW(UnlockOptionView, "",
              "Assets/MorvaneRes/Game/UI/Common/FunctionNotice/NewFunctionNotice.prefab");

std::vector<Value::Entry> featuresUnlockedBy(const LevelUpNotice& levelUp) {
  std::vector<Value::Entry> features;
  for (const auto& [feature, row] : tables()["LevelLimit"].entries()) {
    const int level = row["playerLevel"].toint();
    if (level > levelUp.befLvl && level <= levelUp.aftLvl && row["hasTip"] == 1)
      features.emplace_back(feature, row);
  }
  return features;
}

Task<> showLevelUp(LevelUpNotice levelUp) {
  const auto levels = dialogs().showDialog<UserLevelUpView>(untilConfirmed);
  levels->initView(levelUp);
  co_await waitForAnswer(levels->dialog());

  const auto features = featuresUnlockedBy(levelUp);
  for (const auto& [feature, row] : features) markFeatureAsNew(feature.text());
  for (const auto& [feature, row] : features) {
    const auto notice = dialogs().showDialog<UnlockOptionView>(untilConfirmed);
    notice->initView(row);
    co_await waitForAnswer(notice->dialog());
  }
  sendSafely(LevelUpAndFunctionNoticeEnd);
}

LISTEN_TO_EVENT(UserLevelUp, [](const LevelUpNotice& levelUp) { launch(showLevelUp(levelUp)); });

LABELS({"UserLevelUp", "level up"}, {"UserLevelUp/level", "new level"}, {"UserLevelUp/shadow", "continue"},
       {"aftCount", "current player slots"}, {"aftSp", "current energy"},
       {"befCount", "previous player slots"}, {"befSp", "previous energy"});

ROLES({"UserLevelUp/shadow", continueRole});

}  // namespace
}  // namespace club
