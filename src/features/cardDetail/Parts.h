// Of what the screen about one card (`CardDetail`) consists: its pages, and the dialogs over them. All are
// told their card as the screen is, by its id and the `Squad` among which it stands, and read it anew
// whenever they show.
#pragma once

#include "core/EventSystem.h"
#include "game/card/CardModel.h"
#include "tessel/Screen.h"

namespace club::cardDetail {

// Pages
inline constexpr Scene<void(Value id, Value squad)> BasePage{"ui/controllers/cardDetail/BasePageCtrl"},
    ChemistryPage{"ui/controllers/cardDetail/ChemicalPageCtrl"},
    TrainPage{"ui/controllers/cardDetail/TrainPageCtrl"},
    AscendPage{"ui/controllers/cardDetail/AscendPageCtrl"},
    MedalPage{"ui/controllers/cardDetail/MedalPageCtrl"};

// Dialogs
inline constexpr Dialog<void(Value pcid)> LevelUp{"ui/controllers/cardDetail/PlayerLevelUpCtrl"};
inline constexpr Dialog<void(Value id, int slot, Value squad)> Equipment{
    "ui/controllers/equip/EquipDetailCtrl"};
inline constexpr Dialog<void(Value pcid)> SmartTraining{"ui/controllers/cardDetail/TrainIntellectCtrl"};
inline constexpr Dialog<void(Value pcid, Value chosen)> Material{
    "ui/controllers/cardDetail/RebornPlayerChooseCtrl"};
inline constexpr Way<void(Value id, Value squad)> MoreInfo{
    "ui/controllers/cardMoreInfo/CardMoreInfoEntrance"};
inline constexpr Dialog<void(Value id, Value squad)> CardProfile{
    "ui/controllers/cardDetail/PlayerInstructionCtrl"};

// Of the catalogue, another manager's, or one's own. It may be gone: ask `exists()`.
CardModel cardOf(const Value& id, const Squad& squad);

// A dialog takes the card's place: the card turns away first, and back once the dialog has closed.
inline constexpr Event<Target> ReplacesCard{"CardDetail_ClickDialog"};

// The player has decided which copy an ascend shall take. An event, as the dialog may come back with a screen
// that has been to another card meanwhile.
inline constexpr Event<Value> MaterialChosen{"RebornPlayerChooseModel_ConfirmChooseCard"};
int upgradesFromMaterial(const CardModel& card);  // that a copy needs for the next ascend; -1: there is none

// The screen goes on showing the card as it was while one of these lives: until what has changed it has been
// played.
class CardWithoutAnimation {
 public:
  CardWithoutAnimation();
  CardWithoutAnimation(const CardWithoutAnimation&) = delete;
  ~CardWithoutAnimation();
  static bool holds();
};
inline constexpr Event<> CardAnimationStarted{"CardDetail_Moves"};  // no more than a frame after the last one

}  // namespace club::cardDetail
