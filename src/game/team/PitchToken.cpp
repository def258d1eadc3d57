#include "game/team/PitchToken.h"

#include <algorithm>
#include <cmath>

#include "core/Lang.h"
#include "core/Tables.h"
#include "game/card/CardFace.h"
#include "game/card/CardStrength.h"
#include "game/card/SpecialEventFit.h"
#include "game/guide/GuideModel.h"
#include "game/team/PlayerTeamsModel.h"
#include "game/team/positionName.h"
#include "host/Labels.h"
#include "libs/Text.h"
#include "tessel/ClickGate.h"
#include "tessel/Sounds.h"
#include "tessel/control/ScrollList.h"

namespace club::team {
namespace {

constexpr double holdingTime = 0.3, liftedAlpha = 0.5;

struct SignLayout {
  double letterWidth;  // 0 for a sign with a fixed width
  Vec2 position;
  double fontSize;
};
constexpr SignLayout signLayouts[] = {{0, {26, -42}, 18}, {12, {26, -42}, 18}, {8.5, {0, -42}, 14}};
constexpr double signHeight = 26;

}  // namespace

// ---- Display ----

void PitchToken::initView(TokenContent content) {
  content_ = std::move(content);
  const bool hasCard = content_.card.exists(), showsPortrait = hasCard && !content_.hidesPortrait;
  player->show(!content_.hidesPortrait);
  noPlayer->show(content_.hidesPortrait);
  addFlag->show(!hasCard);
  nameBox->show(hasCard);
  iconBox->show(hasCard);
  bottomBox->show(hasCard);
  qualitySignIcon->show(showsPortrait);
  ascend->show(showsPortrait && content_.card.getAscensions() > 0);
  mask->show(hasCard && content_.isSubstituted);
  markAsDropTarget(false);
  const bool isStarter = content_.place.group == Group::Starter;
  slotPosition->set(
      isStarter ? positionNameInTerminal(tables()["Num2LetterPos"][std::to_string(content_.place.number)])
                : "");
  if (hasCard) showCardOnToken();
  showSuitability();
  showPartners();
}

void PitchToken::showCardOnToken() {
  const CardModel& card = content_.card;
  const CardFace face = circleFaceOf(card);
  icon->sprite = face.portrait;
  quality->sprite = face.frame;
  nameBox->sprite = face.ribbon;
  qualitySignIcon->sprite = face.sign;
  ascend->sprite = face.ascend;
  decorate->sprite = face.decoration;
  decorate->show(!face.decoration.empty());
  cardName->gradient = face.name;
  level->color = power->color = face.figures;

  for (const auto& figure : std::initializer_list<Text*>{&*level, &*power})
    figure->show(!card.isStaticCard());
  cardName->set(card.getName());
  level->set("Lv.", card.getLevel());
  pos->set(card.getPosition()[0]);
  const bool playsInSlot = std::ranges::any_of(card.getPosition().elements(), [&](const Value& position) {
    return positionNameInTerminal(position) == slotPosition->text();
  });
  usualPosition->set(playsInSlot ? "" : positionNameInTerminal(card.getPosition()[0]));
  power->set(content_.place.group == Group::Starter
                 ? getStarterPower(card, content_.place.number, content_.matchId)
                 : getPower(card));
}

void PitchToken::showSuitability() {
  const CardModel& card = content_.card;
  const Value& matchId = content_.matchId;
  const bool exists = card.exists(), isStarter = exists && content_.place.group == Group::Starter;
  const Value position = isStarter ? Value(content_.place.number) : Value();
  SpecialEventFit fit;
  if (exists && !matchId.isAbsent()) fit = specialEventFit(card, matchId, position);
  const double discount = isStarter ? getPowerDiscount(card, position, matchId) : 0;
  downFlag->show(discount > 0);
  downFlagText->set(format("%.0f%%", std::ceil(discount)));
  noFlag->show(isStarter && !matchId.isAbsent() && !fit.suits());
  suggestedBox->show(!isStarter && fit.suits());
  // The power of a starter already includes this loss. The power of other cards doesn't.
  lossInEvent->set(!isStarter && fit.discount > 0 ? trans("special_events_powerLoss", fit.discount) : "");
  suggestedText->set(
      trans(fit.nation ? "special_events_suggested_nation" : "special_events_suggested_skill"));
}

void PitchToken::showPartners() {
  const PartnerStatus link = content_.partnerStatus.value_or(PartnerStatus{});
  const bool hasPartnerSkill = link.number > 0;
  partnerInWords->set(link.inWords);
  chemicalSign1->show(hasPartnerSkill && link.isActive);
  chemicalSign2->show(hasPartnerSkill && !link.isActive);
  for (const auto& sign : {&*chemicalSign1, &*chemicalSign2}) sign->set(link.number);
  chemicalAnimator->play(link.canBeActivated ? "Couple2ReadyToActive" : "None");

  std::vector<std::string> numbers;
  for (const int number : link.wantedBy) numbers.push_back(std::to_string(number));
  chemicalSign3->show(!numbers.empty());
  if (numbers.empty()) return;
  const std::string text = join(numbers, "/");
  const SignLayout& layout = signLayouts[std::min(numbers.size(), std::size(signLayouts)) - 1];
  chemicalSign3->set(text);
  chemicalSign3->size = {
      layout.letterWidth > 0 ? layout.letterWidth * static_cast<double>(text.size()) : signHeight,
      signHeight};
  chemicalSign3->position = layout.position;
  chemicalSign3->fontSize = layout.fontSize;
}

void PitchToken::placeInPerspective(const PitchPerspective& perspective, const Value& formationID) {
  const BoardPoint at = getPosInPerspective(content_.place.number, formationID, perspective);
  position = {at.x, at.y};
  scale = {at.scale, at.scale};
}

void PitchToken::placeOnFlatPitch(Vec2 pitchSize, const Value& formationID) {
  const PitchPoint at = getPos(content_.place.number, formationID);
  position = {at.x * pitchSize.x, at.y * pitchSize.y};
}

void PitchToken::markAsDropTarget(bool on) {
  addFlag->alpha = on ? 0 : 1;
  swapPlayerImage->show(on && content_.card.exists());
}

// ---- Input ----

bool PitchToken::accepts(MessageKind kind) const {
  if (content_.isSubstituted) return false;
  return kind != View::Drag || (content_.canBeLifted && content_.card.exists());
}

void PitchToken::onPointerDown(const PointerEvent& event) {
  isDragging_ = false;
  if (accepts(View::Drag)) liftDelay_ = run(liftWhenHeld(event.position));
}

Task<> PitchToken::liftWhenHeld(Vec2 finger) {
  co_await seconds(holdingTime, Clock::Real);
  lift(finger);
}

void PitchToken::onPointerUp(const PointerEvent&) {
  liftDelay_.stop();
  const bool isTap = !draggedCopy_ && !isDragging_ && content_.card.exists();
  if (!isDragging_) lower();
  if (!isTap || isGuideInProgress("main") || !clickGate().isOpen()) return;
  clickGate().openAfterNextFrame();
  UISoundManager::play("Card/cardClick");
  clicked(*this);
}

// In a list, a vertical drag scrolls instead of lifting the token.
void PitchToken::onBeginDrag(const PointerEvent& event) {
  isDragging_ = true;
  if (draggedCopy_) return;
  const bool sideways = std::abs(event.movement.x) > std::abs(event.movement.y);
  if (sideways || nearest<ScrollList>(this)) liftDelay_.stop();
  if (sideways) lift(event.position);
}

void PitchToken::onDrag(const PointerEvent& event) {
  if (draggedCopy_)
    draggedCopy_->position = root().fromScreen(event.position);
  else if (auto* list = nearest<ScrollList>(this))
    list->onDrag(event);
}

void PitchToken::onEndDrag(const PointerEvent& event) {
  isDragging_ = false;
  if (auto* list = nearest<ScrollList>(this)) list->onEndDrag(event);
  if (!draggedCopy_) return;
  lower();
  if (isVisible()) dropped(*this, event.hoveredNode);  // the screen may have closed meanwhile
}

void PitchToken::lift(Vec2 finger) {
  draggedCopy_ = makeViewPart<PitchToken>();
  draggedCopy_->objectName = "lifted";
  draggedCopy_->initView(content_);
  draggedCopy_->letsTouchesThrough = true;
  draggedCopy_->position = root().fromScreen(finger);
  root().add(draggedCopy_);
  alpha = liftedAlpha;
  lifted(*this);
}

void PitchToken::lower() {
  if (!draggedCopy_) return;
  std::exchange(draggedCopy_, nullptr)->destroy();
  alpha = 1;
  lowered(*this);
}

LABELS({"bottomBox/pos", hiddenLabel}, {"downFlagText", "# weaker"}, {"chemicalSign1", hiddenLabel},
       {"chemicalSign2", hiddenLabel}, {"chemicalSign3", hiddenLabel});

ICON_LABELS({"addFlag", "nobody"}, {"noFlag", "(doesn't suit the event)"}, {"board/mask", "(substituted)"},
            {"swapPlayerImage", ""});

}  // namespace club::team
