// The round mark of one card, or of an empty place, wherever a line-up is drawn.
//
//   token->fill({.card = CardModel::own(pcid, team), .place = {Group::Starter, 12}});
//   token->clicked = [this](const PitchToken& one) { showProfile(one.content().card); };
//
// Held for a moment or pulled sideways it is lifted: a copy follows the finger until the player lets go. A
// token changes no line-up: it tells what the player does, and whoever owns the line-up decides.
#pragma once

#include <optional>

#include "game/team/PartnerLinks.h"
#include "game/team/PitchPlaces.h"
#include "tessel/View.h"

namespace club::team {

struct TokenContent {
  CardModel card;  // one that doesn't exist: an empty place
  Place place;
  bool showsLevel = false;                 // in the place of the portrait
  std::optional<PartnerLink> couple = {};  // with the marks of partners
  Value matchId = {};                      // of a special event: tells who suits it
  bool canBeLifted = true;
  bool isSubstituted = false;  // grey, and takes no touches
};

class PitchToken : public View {
 public:
  void initView(TokenContent content);
  // Where its position lies
  void placeOn(const PitchPerspective& board, const Value& formationID, double size = 1);
  void placeIn(Vec2 flatPitch, const Value& formationID);
  void markAsTarget(bool on);  // a card that is lifted could play here
  const TokenContent& content() const { return content_; }

  Callback<const PitchToken&> clicked, lifted, lowered;
  Callback<const PitchToken&, std::shared_ptr<Node>> dropped;  // onto this

  void onPointerDown(const PointerEvent& event) override;
  void onPointerUp(const PointerEvent& event) override;
  void onBeginDrag(const PointerEvent& event) override;
  void onDrag(const PointerEvent& event) override;
  void onEndDrag(const PointerEvent& event) override;
  bool takes(Handles what) const override;

 private:
  // The card
  Ui<Node> player{this, "player"}, noPlayer{this, "noPlayer"}, iconBox{this, "iconBox"},
      bottomBox{this, "bottomBox"};
  Ui<Image> nameBox{this, "nameBox"}, icon{iconBox, "icon"}, quality{iconBox, "quality"},
      decorate{iconBox, "decorate"}, qualitySignIcon{this, "qualitySignIcon"}, ascend{this, "ascend"};
  Ui<Text> cardName{nameBox, "name"}, level{bottomBox, "level"}, power{bottomBox, "power"},
      pos{bottomBox, "pos"};

  // What is special about it here
  Ui<Node> addFlag{this, "addFlag"}, mask{this, "mask"}, swapPlayerImage{this, "swapPlayerImage"};
  Ui<Node> downFlag{this, "downFlag"}, noFlag{this, "noFlag"}, suggestedBox{this, "suggestedBox"};
  Ui<Text> downFlagText{downFlag, "downFlagText"}, suggestedText{suggestedBox, "suggestedText"};

  // Partners: his own is there, his own is missing, and those who want him
  Ui<Text> chemicalSign1{this, "chemicalSign1"}, chemicalSign2{this, "chemicalSign2"},
      chemicalSign3{this, "chemicalSign3"};
  Ui<Animator> chemicalAnimator{
      this, "chemicalAnimator",
      Clips{{.state = "Couple2ReadyToActive", .length = 1, .loops = true}, {.state = "None", .length = 0}}};

  TokenContent content_;
  std::shared_ptr<PitchToken> draggedCopy_;  // under the finger
  TaskHandle liftDelay_;
  bool dragging_ = false;

  void showCard();
  void showFit();
  void showPartners();
  Task<> liftWhenHeld(Vec2 finger);
  void lift(Vec2 finger);
  void lower();
};

}  // namespace club::team
