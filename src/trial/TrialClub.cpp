#include "trial/TrialClub.h"

#include <algorithm>
#include <span>

#include "core/Tables.h"
#include "host/Time.h"
#include "libs/Durations.h"
#include "rules/AccountConstants.h"
#include "rules/GameRules.h"
#include "rules/KeyRoles.h"
#include "rules/TableConstants.h"
#include "sides/TypicalCards.h"
#include "trial/ClubClock.h"
#include "trial/Recruits.h"
#include "trial/Serve.h"
#include "trial/lineup/LineUps.h"
#include "trial/story/Story.h"

namespace club {
namespace {

constexpr int firstPcid = 1001;
constexpr const char* crest = "HollvardPlayer";
constexpr const char* bench[benchSlots.size()] = {"GK", "DC", "DL", "MC", "AMC", "FR", "FC"};
constexpr CardLevels beginnerLevels = {.lvl = 5};

struct Stock {
  int id, num;
};
constexpr Stock bag[] = {{CommonConstants::TrainItemId, 40},
                         {CommonConstants::SweepItemId, 15},
                         {CommonConstants::SkillItemId, 8},
                         {CommonConstants::OneTicket, 3},
                         {1001, 25},  // 1001 to 1003 give cards experience
                         {1002, 10},
                         {1003, 2},
                         {121, 1},  // the others are boxes to open
                         {4002, 2},
                         {3011, 1}};
constexpr Stock redPackets[] = {{5001, 1}, {5003, 2}};

// ---- The club ----

Value kitOf(const char* table, const Value& id) {
  const Value row = tables()[table][id], kit = Value::record();
  for (const char* part : {"mask", "maskRedChannel", "maskGreenChannel", "maskBlueChannel", "backNumColor",
                           "trouNumColor", "chestAd"})
    if (row.has(part)) kit.set(part, row[part]);
  return kit;
}

Value profile(int level) {
  const Value team = tables()["InitTeam"][crest], home = tables()["InitShirt"][team["homeKit"]];
  const Value shirt = {{"homeShirt", kitOf("InitShirt", team["homeKit"])},
                       {"awayShirt", kitOf("InitShirt", team["awayKit"])},
                       {"homeGkShirt", kitOf("GKShirt", "menjiang3")},
                       {"awayGkShirt", kitOf("GKShirt", "menjiang2")},
                       {"small", team["small"]},
                       {"gkSmall", team["gkSmall"]}};
  const double now = hostTime().unixTime;
  const Value spectators = {
      {"firstColor", home["FirstColor"]}, {"secondColor", home["SecondColor"]}, {"maskTex", home["MaskTex"]}};
  const Value info = {{"_id", "trial-7"},
                      {"sid", 1},
                      {"token", "trial"},
                      {"name", "Harbour Town"},
                      {"lvl", level},
                      {"exp", tables().row("PlayerLevel", level)["playerExp"].toint() / 2},
                      {"sp", 100},
                      {"m", 250'000 * level},
                      {"d", 1'200},
                      {"fp", 60},
                      {"lp", 300},
                      {"s_m", true},
                      {"vip", {{"lvl", 0}, {"d", 0}}},
                      {"c_t", now - level * secondsPerDay},
                      {"l_t", now},
                      {"honor", Value::list()},
                      {"specificTeam", ""},
                      {"logo", crest},
                      {"shirt", shirt},
                      {"spectators", spectators}};
  for (const char* field : {"bkd", "rd", "pp", "h", "gh", "sd", "bs", "csp", "cp", "lucky", "reputation",
                            "honorCupNum", "friendsCount", "rankPos", "scorePos", "changeName"})
    info.set(field, 0);
  return info;
}

// ---- The line-up ----

void addToLineUp(const Value& card, const Value& slots, int index, uint64_t lock) {
  slots.set(std::to_string(index), card["pcid"]);
  card.set("lock", lock);
}

// Seeds that produce clubs of average strength
constexpr struct {
  int chapter, seed;
} averageSeeds[] = {{3, 204}, {8, 200}, {9, 201}, {14, 286}, {17, 203}, {18, 205}, {19, 204}};

sides::Rng rngFor(int chapter, int seed) {
  for (const auto& averageSeed : averageSeeds)
    if (seed == 0 && averageSeed.chapter == chapter) seed = averageSeed.seed;
  return sides::Rng(static_cast<uint64_t>(chapter + 100 * seed));
}

Value lineUp(const TrialClub& club, int chapter, int seed) {
  sides::Rng rng = rngFor(chapter, seed), firstTeamRng(static_cast<uint64_t>(seed));
  const Value initialTeam = tables()["InitTeamMember"][0], init = Value::record(), rep = Value::record();
  const Value team = {{"tid", 0}, {"formationID", initialTeam["formationID"]}, {"init", init}, {"rep", rep}};
  const bool isRival = seed != 0;
  // Young rivals replace their first footballers step by step, so a new player finds opponents of his strength.
  int replacementsLeft = 2 * (club.info["lvl"].toint() - 2);
  for (const Value& slot : initialTeam["posArray"].items()) {
    const Value position = tables().row("Num2LetterPos", slot["position"]), cid = slot["memberID"];
    Value card = isRival ? addRandomFootballer(club, position, tables()["Card"][cid]["quality"].toint(),
                                               beginnerLevels, firstTeamRng)
                         : club.card(cid.text(), beginnerLevels);
    // Replaces the first footballer in the line-up. He stays in the squad.
    if (chapter > 1 && (!isRival || replacementsLeft-- > 0)) card = recruit(club, position, chapter, rng);
    addToLineUp(card, init, slot["position"].toint(), LockType::savedLineUpLocks[0].starter);
    for (const team::KeyRole& role : team::keyRoles)
      if (slot[role.field].num() == 1) team.set(role.field, card["pcid"]);
  }
  for (size_t i = 0; i < benchSlots.size(); ++i)
    addToLineUp(recruit(club, bench[i], chapter, rng), rep, benchSlots[i],
                LockType::savedLineUpLocks[0].bench);
  if (chapter > 1) chooseCaptainAndTakers(club, team);
  return {{"currTid", 0}, {"teams", Value::list({team})}};
}

// ---- Items ----

Value listOf(std::span<const Stock> stocks) {
  const Value list = Value::list();
  for (const Stock& stock : stocks) list.push({{"id", stock.id}, {"num", stock.num}});
  return list;
}

Value valuesOf(const Value& record) {
  const Value list = Value::list();
  for (const auto& [key, value] : record.entries()) list.push(value);
  return list;
}

// Most cards have two empty slots, with the indexes 2 and 3. The club gets the item for the first, and
// fragments of the item for the second.
void addEquipment(const Value& player) {
  const Value equips = Value::record(), pieces = Value::record();
  for (const Value& card : player["cards"].items()) {
    const Value wholeId = card["equips"][2]["eid"], brokenId = card["equips"][3]["eid"];
    equips.set(wholeId, {{"eid", wholeId}, {"num", 1}});
    pieces.set(brokenId, {{"pid", brokenId}, {"num", tables()["Equipment"][brokenId]["pieceNum"]}});
  }
  player.set("equips", valuesOf(equips));
  player.set("equipPieces", valuesOf(pieces));
}

int lastGuideStep() {
  int last = 0;
  for (const auto& [step, row] : tables()["Guide"].entries()) last = std::max(last, step.toint());
  return last;
}

Value stickersFor(const Value& cards) {
  const Value stickers = Value::list();
  for (const auto& [ptcid, row] : tables()["Paster"].entries()) {
    const auto fits = [&](const Value& card) {
      return row["all"].num() == 1 || std::ranges::count(row["cardID"].elements(), card["cid"]) > 0;
    };
    if (std::ranges::any_of(cards.elements(), fits)) stickers.push({{"id", ptcid}});
  }
  return {{"paster", stickers}};
}

// Adds two fully developed footballers who can wear medals. Half of the medals are for goalkeepers.
void addVeterans(const TrialClub& club, int chapter, int seed) {
  int quality = sides::typicalCardAt(chapter).quality - 1;
  while (maxMedalCount(quality) == 0) ++quality;
  const Value qualityRow = tables().row("CardQuality", quality);
  sides::Rng rng = rngFor(chapter, seed);
  for (const char* position : {"MC", "GK"})
    addRandomFootballer(club, position, quality,
                        {.lvl = qualityRow["maxLvl"].toint(), .upgrade = qualityRow["upgrade"].toint()}, rng);
}

Value medals() {
  const Value list = Value::list();
  for (const auto& [id, row] : tables()["Medal"].entries())
    if (row["quality"].num() <= 3 && row["blessSkillLevel"].num() == 0) list.push({{"id", id}});
  return {{"medal", list}, {"sd", 5'000}, {"bs", 300}};
}

}  // namespace

void addMissingFields(const Value& record, const Value& fields) {
  for (const auto& [field, value] : fields.entries())
    if (!record.has(field)) record.set(field, value.clone());
}

Value takeOldest(const Value& record) { return record.take((*record.entries().begin()).key); }

TrialClub::TrialClub(int managerLevel, int seed)
    : TrialClub({{"player", {{"info", profile(managerLevel)}, {"cards", Value::list()}}}}) {
  const int chapter = chapterForLevel(managerLevel);
  player.set("teams", lineUp(*this, chapter, seed));
  reach(*this, "Q" + std::to_string(chapter) + "01");
  player.set("letter", {{"list", Value::list()}});
  player.set("cardBagExtend", 0);
  player.set("leagueDiff", 0);
  player.set("item", listOf(bag));
  player.set("redPacket", listOf(redPackets));
  player.set("cardPiece", Value::list({{{"cid", "generalPiece"}, {"num", 60}}}));
  for (const char* earnedItems : {"equips", "equipPieces", "paster", "pasterPiece"})
    player.set(earnedItems, Value::list());
  player.set("medal", Value::record());
  if (managerLevel > 1) {
    addEquipment(player);
    give(stickersFor(player["cards"]));
    player.set("pasterPiece", Value::list({{{"type", 1}, {"num", 25}}, {{"type", 2}, {"num", 5}}}));
  }
  if (managerLevel >= tables()["LevelLimit"]["medal"]["playerLevel"].num()) {
    give(medals());
    addVeterans(*this, chapter, seed);
  }
  if (managerLevel > 1)
    player.set("guide", {{"main", lastGuideStep()}});
  else
    modeState("payments").set("isBudgetLimited", true);  // grown clubs are for trying things out
}

TrialClub::TrialClub(const Value& savedState)
    : state(savedState), player(state["player"]), info(player["info"]) {}

Value TrialClub::modeState(const char* mode, const Value& initial) const {
  const Value record = state.ensureRecordAt(mode);
  addMissingFields(record, initial);
  return record;
}

Value TrialClub::card(const std::string& cid, const CardLevels& levels) const {
  const Value ids = modeState("ids", {{"pcid", firstPcid}}), pcid = ids["pcid"];
  const Value card = makeCardRecord(pcid.toint(), cid, levels);
  ids.set("pcid", pcid.num() + 1);
  player["cards"].push(card);
  cidsEverOwned().set(cid, true);
  return card;
}

// Returns the best copy of each footballer, by `cid`.
Value TrialClub::players() const {
  const Value cards = player["cards"], players = Value::recordWithCapacity(cards.size());
  for (const Value& card : cards.items()) {
    const Value cid = card["cid"], best = players[cid];
    if (best.isAbsent() || best["lvl"].num() < card["lvl"].num()) players.set(cid, card);
  }
  return players;
}

double TrialClub::now() const {
  const Value clock = state[clockKey];
  // Without a server, the club has no clock of its own.
  return clock.isRecord() ? clock["now"].num() : hostTime().unixTime;
}

Value TrialClub::cidsEverOwned() const { return modeState("signed"); }

Value TrialClub::reply() const { return formatted(player); }

void TrialClub::serve(GameServer& server, std::function<void()> onChange) const {
  server.resetTo(state, std::move(onChange), [&] {
    for (const Serve& serve : registeredEntries<Serve>()) serve(*this, server);
  });
}

}  // namespace club
