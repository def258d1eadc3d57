// A footballer's partners and profile, and the ways to get his card
#include <set>

#include "core/Lang.h"
#include "features/cardDetail/Partners.h"
#include "features/cardDetail/Parts.h"
#include "game/AssetFinder.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/card/CardFace.h"
#include "game/card/CardSources.h"
#include "game/requests/Shared.h"
#include "host/Controls.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Request.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/refill.h"
#include "tessel/dialog/DialogView.h"

namespace club::cardDetail {
namespace {

constexpr Endpoint cardAccess{"card/cardAccess", "cid"};

constexpr Dialog<void(Value id, Value squad, Value access, Value letters)> Board{
    "ui/controllers/cardMoreInfo/CardMoreInfoCtrl"};

constexpr const char *partnersTab = "moreInfo", *sourcesTab = "source", *profileTab = "brief";

constexpr double partnerScale = 0.6;

// ---- Partners and letters ----

struct JoinedGroup : View {
  Ui<PartnerCard> owner{this, "owner"};
  Ui<GroupRow> group{this, "group"};
  void initView(const ChemistryMembership& membership) {
    const Value pcid = PlayerCardsMapModel().getPcidByCid(membership.cid);
    const CardModel card =
        pcid.isAbsent() ? CardModel::fromCatalogue(membership.cid) : CardModel::owned(pcid);
    owner->initView(card, !pcid.isAbsent());
    owner->acceptTouches(false);
    group->initView(membership.group, evaluateChemistryGroup(card, membership.group));
  }
};

struct JoinedLetter {
  Value rewardCid, wantedCids;
  std::set<std::string> foundCids;
};

struct WantedCard : View {
  Ui<PartnerCard> card{this, "card"};
  Ui<Node> finished{this, "finished"};
};

struct LetterRow : View {
  Ui<Node> wanted{this, "wanted"};
  Ui<Slider> progress{this, "progress"};
  Ui<Text> progressText{this, "progressText"};
  Ui<PlayersCardItem> reward{this, "reward"};

  void initView(const JoinedLetter& letter) {
    size_t foundCount = 0;
    refill<WantedCard>(*wanted, letter.wantedCids, [&](WantedCard& row, const Value& cid) {
      const bool isFound = letter.foundCids.contains(cid.text());
      row.card->initView(CardModel::fromCatalogue(cid), true);
      row.finished->show(isFound);
      foundCount += isFound;
    });
    progress->enabled = false;  // can't be dragged
    progress->set(static_cast<double>(foundCount) / static_cast<double>(letter.wantedCids.size()));
    progressText->set(std::to_string(foundCount) + "/" + std::to_string(letter.wantedCids.size()));
    reward->initView(CardModel::fromCatalogue(letter.rewardCid));
  }
};

std::vector<JoinedLetter> joinedLetters(const CardModel& card, const Value& letters) {
  std::vector<JoinedLetter> joined;
  for (const auto& [id, letter] : getUsesInLetters(card).entries()) {
    if (letter["letterPlayer"].size() == 0) continue;
    joined.push_back({letter["rewardPlayer"], letter["letterPlayer"], {}});
    for (const Value& ownLetter : letters.items())
      if (ownLetter["ID"].text() == id.text())
        // `cond` contains only the conditions that are met.
        for (const auto& [cid, any] : ownLetter["cond"]["card"].entries())
          joined.back().foundCids.insert(cid.text());
  }
  return joined;
}

struct ListPanel : View {
  Ui<Text> groupsTitle{this, "chemicalTitle"};
  Ui<Node> groups{this, "chemical"};
  Ui<Text> partnersTitle{this, "bestPartnerTitle"};
  Ui<Node> partners{this, "bestPartner"};
  Ui<Text> lettersTitle{this, "letterTitle"};
  Ui<Node> letters{this, "letters"};
  Ui<Node> none{this, "none"};

  void initView(const CardModel& card, const Value& ownLetters) {
    const auto joinedGroups = getChemistryMemberships(card);
    const auto joinedPartners = getCardsWithBestPartner(card);
    const auto lettersForCard = joinedLetters(card, ownLetters);
    const auto showTitle = [&](Text& title, const char* key, bool isVisible) {
      title.show(isVisible);
      title.set(trans(key, card.getName()));
    };
    showTitle(*groupsTitle, "joined_chemical", !joinedGroups.empty());
    showTitle(*partnersTitle, "joined_best_partner", !joinedPartners.empty());
    showTitle(*lettersTitle, "joined_letter", !lettersForCard.empty());
    refill<JoinedGroup>(*groups, joinedGroups);
    refill<PartnerCard>(*partners, joinedPartners, [&](PartnerCard& row, const std::string& cid) {
      row.initView(CardModel::fromCatalogue(cid), ownerHasPartner(card, cid));
      row.acceptTouches(false);
      row.scale = {partnerScale, partnerScale};
    });
    refill<LetterRow>(*letters, lettersForCard);
    none->show(joinedGroups.empty() && joinedPartners.empty() && lettersForCard.empty());
  }
};

// ---- Sources ----

struct SourcePanel : View {
  Ui<Node> transfer{this, "transfer"};
  Ui<Node> byScout{transfer, "byScout"}, byElse{transfer, "byElse"};
  Ui<Text> scoutLevel{transfer, "scoutLevel"};
  Ui<Node> scoutOpen{byScout, "scoutUnlock"}, scoutShut{byScout, "scoutLock"},
      extraOpen{byElse, "extraUnlock"}, extraShut{byElse, "extraLock"};
  Ui<Node> routes{this, "routes"};

  void initView(const CardModel& card, const Value& access) {
    const Value condition = card.row["transferCondition"];
    transfer->show(card.getValid() && condition != "none");
    byScout->show(canGetFromScouts(card));
    byElse->show(canGetOtherwise(card));
    scoutLevel->set(trans("scout_player_level", condition));
    scoutLevel->show(canGetFromScouts(card));
    scoutOpen->show(access["scoutUnlock"].isTruthy());
    scoutShut->show(!access["scoutUnlock"].isTruthy());
    extraOpen->show(access["extraUnlock"].isTruthy());
    extraShut->show(!access["extraUnlock"].isTruthy());
    const Value sources = Value::list();
    if (canGetFromDraws(card)) sources.push(trans("card_get_style_gacha"));
    for (const Value& source : getCardSources(card).items()) sources.push(source);
    refill<Text>(*routes, sources, [](Text& row, const Value& source) { row.set(source); });
  }
};

// ---- Profile ----

struct BriefPanel : View {
  Ui<CardName> name{this, "name"};
  Ui<Text> englishName{this, "englishName"}, nationName{this, "nationName"}, height{this, "height"},
      birthday{this, "birthday"}, profile{this, "profile"};
  Ui<Image> nation{this, "nation"};

  void initView(const CardModel& card) {
    name->set(card.getName());
    englishName->set(card.getEnglishName());
    nationName->set(card.getNationName());
    height->set(card.getHeight());
    birthday->set(card.getBirthday());
    profile->set(card.getProfile());
    nation->sprite = getNationIcon(card.getNation());
  }
};

struct ProfileView : DialogView {
  Ui<BriefPanel> brief{this, "brief"};
  Ui<BackButton> btnClose{this, "btnClose"};
};

struct ProfileCtrl : CtrlOf<ProfileView> {
  void refresh() override {
    const auto [id, squad] = CardProfile.read(args);
    if (const CardModel card = findCard(id, squad); card.exists()) view->brief->initView(card);
  }
};
SCREEN(CardProfile, ProfileCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/CardDetail/Prefabs/PlayerInstruction.prefab");

// ---- The dialog ----

struct BoardView : DialogView {
  Ui<ButtonGroup> tabs{this, "checkGroup", ButtonGroup::Names{partnersTab, sourcesTab, profileTab}};
  Ui<ListPanel> listPanel{this, "listPanel"};
  Ui<SourcePanel> sourcePanel{this, "sourcePanel"};
  Ui<BriefPanel> briefPanel{this, "briefPanel"};
  Ui<Node> cardRoot{this, "cardRoot"};
  Ui<PlayersCardItem> card{cardRoot, "card"};
  Ui<CardName> name{cardRoot, "name"};
  Ui<Text> owned{cardRoot, "owned"};
  Ui<Node> collected{cardRoot, "collected"};
  Ui<TerminalLabel> ownedBefore{cardRoot, "(owned before)"};
  Ui<BackButton> btnClose{this, "btnClose"};

  void openTab(const Value& tab) {
    tabs->selectMenuItem(tab);
    listPanel->show(tab == partnersTab);
    sourcePanel->show(tab == sourcesTab);
    briefPanel->show(tab == profileTab);
    cardRoot->show(tab != partnersTab);
  }
};

struct BoardCtrl : CtrlOf<BoardView> {
  BoardCtrl() { dialogStatus.closesOnOutsideTouch = false; }

  void init() override {
    view->card->showName(false);
    view->tabs->bindMenuItems([this](const Value& tab) { view->openTab(tab); });
    view->openTab(partnersTab);
  }
  void refresh() override {
    const auto [id, squad, access, letters] = Board.read(args);
    const CardModel card = findCard(id, squad);
    if (!card.exists()) return;
    view->listPanel->initView(card, letters);
    view->sourcePanel->initView(card, access);
    view->briefPanel->initView(card);
    view->card->initView(card);
    view->name->set(card.getName());
    view->owned->set(trans(access["own"].isTruthy() ? "have_own_player" : "do_not_have_player"));
    view->collected->show(access["collected"].isTruthy());
    view->ownedBefore->show(access["collected"].isTruthy() && !access["own"].isTruthy());
  }
};
SCREEN(Board, BoardCtrl, "Assets/MorvaneRes/Game/UI/Scene/CardMoreInfo/CardMoreInfo.prefab");

Task<> openBoard(Value id, Value squad) {
  const Reply access = co_await cardAccess(findCard(id, squad).getCid());
  if (!access.success) co_return;
  const Reply letters = co_await req::playerLetterInfo();
  if (letters.success) go(Board, id, squad, access.val, letters.val["list"]);
}
ROUTE(MoreInfo, openBoard);

LABELS({"listPanel", ""}, {"briefPanel", ""}, {"CardMoreInfo", "more info"}, {"checkGroup", ""},
       {"PlayerInstruction", "profile"}, {"checkGroup/moreInfo", "partners"}, {"checkGroup/brief", "profile"},
       {"checkGroup/source", "sources"}, {"CardMoreInfo/sourcePanel", "sources"},
       {"CardMoreInfo/cardRoot", "player"}, {"byScout", ""}, {"byElse", hiddenLabel},
       {"chemicalTitle", hiddenLabel}, {"bestPartnerTitle", hiddenLabel}, {"letterTitle", hiddenLabel},
       {"listPanel/chemical", "players who get stronger once you own all their partners"},
       {"listPanel/chemicalName", hiddenLabel},
       {"listPanel/bestPartner", "players whose skill needs him in the team"},
       {"listPanel/letters", "letters that ask for him"}, {"briefPanel/height", "height # cm"},
       {"PlayerInstruction/height", "height # cm"}, {"CardMoreInfo/scoutLevel", "needs #"},
       {"CardMoreInfo/progressText", ""});

ICON_LABELS({"listPanel/none", "This player has no partners or letters."}, {"byScout", "From your scouts"},
            {"scoutUnlock", "(unlocked)"}, {"scoutLock", "(still locked)"}, {"wanted/finished", "(found)"});

}  // namespace
}  // namespace club::cardDetail
