// The round token for a card or an empty position in a line-up.
//
//   token->initView({.card = CardModel::owned(pcid, team), .place = {Group::Starter, 12}});
//   token->clicked = [this](const PitchToken& touched) { showProfile(touched.content().card); };
#pragma once

#include <optional>

#include "game/team/PartnerLinks.h"
#include "game/team/PitchPlaces.h"
#include "game/team/ShowsFootballer.h"
#include "host/TerminalOnlyText.h"
#include "tessel/View.h"
#include "tessel/control/LevelText.h"

namespace club::team {

struct TokenContent {
  CardModel card;
  CardPlace place;
  bool hidesPortrait = false;
  std::optional<PartnerStatus> partnerStatus = {};
  Value matchId = {};
  bool canBeLifted = true;
  bool isSubstituted = false;
};

class PitchToken : public View, public ShowsFootballer {
 public:
  void initView(TokenContent content);
  void placeInPerspective(const PitchPerspective& perspective, const Value& formationID);
  void placeOnFlatPitch(Vec2 pitchSize, const Value& formationID);
  void markAsDropTarget(bool on);
  const TokenContent& content() const { return content_; }
  Value footballerId() const override { return content_.card.getPcid(); }

  Callback<const PitchToken&> clicked, lifted, lowered;
  Callback<const PitchToken&, std::shared_ptr<Node>> dropped;

  void onPointerDown(const PointerEvent& event) override;
  void onPointerUp(const PointerEvent& event) override;
  void onBeginDrag(const PointerEvent& event) override;
  void onDrag(const PointerEvent& event) override;
  void onEndDrag(const PointerEvent& event) override;
  bool accepts(MessageKind kind) const override;

 private:
  Ui<TerminalOnlyText> slotPosition{this, "slotPosition"};
  Ui<Node> player{this, "player"}, noPlayer{this, "noPlayer"}, iconBox{this, "iconBox"},
      bottomBox{this, "bottomBox"};
  Ui<Image> nameBox{this, "nameBox"}, icon{iconBox, "icon"}, quality{iconBox, "quality"},
      decorate{iconBox, "decorate"}, qualitySignIcon{this, "qualitySignIcon"}, ascend{this, "ascend"};
  Ui<Text> cardName{nameBox, "name"};
  Ui<LevelText> level{bottomBox, "level"};
  Ui<Text> power{bottomBox, "power"}, pos{bottomBox, "pos"};
  Ui<TerminalOnlyText> usualPosition{bottomBox, "usualPosition"};

  Ui<Node> addFlag{this, "addFlag"}, mask{this, "mask"}, swapPlayerImage{this, "swapPlayerImage"};
  Ui<Node> downFlag{this, "downFlag"}, noFlag{this, "noFlag"}, suggestedBox{this, "suggestedBox"};
  Ui<Text> downFlagText{downFlag, "downFlagText"}, suggestedText{suggestedBox, "suggestedText"};

  Ui<Text> chemicalSign1{this, "chemicalSign1"}, chemicalSign2{this, "chemicalSign2"},
      chemicalSign3{this, "chemicalSign3"};
  Ui<TerminalOnlyText> partnerInWords{this, "partnerInWords"}, lossInEvent{this, "lossInEvent"};
  Ui<Animator> chemicalAnimator{
      this, "chemicalAnimator",
      Clips{{.name = "Couple2ReadyToActive", .length = 1, .loops = true}, {.name = "None", .length = 0}}};

  TokenContent content_;
  std::shared_ptr<PitchToken> draggedCopy_;
  TaskHandle liftDelay_;
  bool isDragging_ = false;

  void showCardOnToken();
  void showSuitability();
  void showPartners();
  Task<> liftWhenHeld(Vec2 finger);
  void lift(Vec2 finger);
  void lower();
};

}  // namespace club::team
