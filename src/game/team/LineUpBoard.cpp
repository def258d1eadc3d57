#include "game/team/LineUpBoard.h"

#include "core/Tables.h"
#include "game/guide/GuideModel.h"
#include "host/Labels.h"
#include "tessel/Popups.h"

namespace club::team {
namespace {

struct FormationArea : View {
  Ui<Node> formationArea1{this, "formationArea1"}, formationArea2{this, "formationArea2"};
};

bool isGuided() { return isGuideInProgress("main"); }

}  // namespace

void LineUpBoard::showLineUp(std::shared_ptr<LineUpEditor> edit) {
  edit_ = std::move(edit);
  partnerLinks_ = PartnerLinks(*edit_);
  fillGroup(*initPlayerGroup, Group::Starter, edit_->team["init"]);
  fillGroup(*benchContent, Group::Bench, edit_->team["rep"]);
}

void LineUpBoard::fillGroup(Node& group, Group kind, const Value& seats) {
  while (group.children().size() < seats.size()) group.add(makeViewPart<PitchToken>());
  size_t nextIndex = 0;
  for (const auto& [place, pcid] : seats.entries()) {
    auto& token = static_cast<PitchToken&>(*group.children()[nextIndex]);
    ++nextIndex;
    token.objectName = place.text();
    fill(token, {kind, place.toint()}, CardModel::owned(pcid, edit_->team));
    if (kind == Group::Starter) token.placeInPerspective(lineUpPerspective, edit_->team["formationID"]);
    token.show();
  }
  for (; nextIndex < group.children().size(); ++nextIndex) group.children()[nextIndex]->hide();
}

void LineUpBoard::fill(PitchToken& token, const CardPlace& place, const CardModel& card) {
  token.initView({.card = card,
                  .place = place,
                  .hidesPortrait = edit_->viewSettings.hidesPortrait,
                  .partnerStatus = edit_->viewSettings.showsPartners ? std::optional(partnerLinks_.of(card))
                                                                     : std::nullopt,
                  .matchId = edit_->matchId,
                  .canBeLifted = !isGuided() || place.group != Group::Starter,
                  .isSubstituted = isSubstituted && isSubstituted(card)});
  if (clickCard)
    token.clicked = [this](const PitchToken& clickedToken) {
      clickCard(clickedToken.content().place, clickedToken.content().card);
    };
  token.lifted = [this](const PitchToken& liftedToken) { showPlayablePositions(liftedToken.content().card); };
  token.lowered = [this] { hidePlayablePositions(); };
  token.dropped = [this](const PitchToken& droppedToken, const std::shared_ptr<Node>& nodeBelow) {
    drop(droppedToken.content().place, nodeBelow);
  };
}

void LineUpBoard::drop(const CardPlace& from, const std::shared_ptr<Node>& nodeBelow) {
  const auto* target = nearest<PitchToken>(nodeBelow.get());
  if (target && !target->content().isSubstituted) {
    const CardPlace to = target->content().place;
    if (isGuided() && to.group == Group::Candidate) return;
    if (!edit_->move(from, to)) showToast("formation_validType_hasSamePlayer");
  } else if (canRemoveCards && !isGuided() && from.group != Group::Candidate &&
             !courtArea->contains(nodeBelow.get())) {
    edit_->remove(from);
  }
  showLineUp(edit_);
  changed();
}

void LineUpBoard::showPlayablePositions(const CardModel& card) {
  const Value formation = edit_->team["formationID"];
  for (const Value& code : card.getPosition().items())
    for (const Value& position : tables()["Letter2NumPos"][code]["pos"].items()) {
      const bool isUsed = isInFormation(position, formation);
      const auto area = makeViewPart<FormationArea>();
      area->objectName = position.text();
      area->formationArea1->show(isUsed);
      area->formationArea2->show(!isUsed);
      const BoardPoint at = getPosInPerspective(position, formation, lineUpPerspective);
      area->position = {at.x, at.y};
      area->scale = {at.scale, at.scale};
      areaGroup->add(area);
      if (isUsed) static_cast<PitchToken&>(*initPlayerGroup->find(position.text())).markAsDropTarget(true);
    }
}

void LineUpBoard::hidePlayablePositions() {
  areaGroup->clearChildren();
  for (const auto& token : initPlayerGroup->children())
    static_cast<PitchToken&>(*token).markAsDropTarget(false);
}

// The levels are hidden, so that the starters and the bench usually fit on one page. The power is shown instead.
LABELS({"courtArea", "starters"}, {"initPlayerGroup/usualPosition", "usually #"},
       {"initPlayerGroup/level", hiddenLabel}, {"benchContent/level", hiddenLabel});

}  // namespace club::team
