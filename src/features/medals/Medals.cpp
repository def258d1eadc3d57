#include "features/medals/Medals.h"

#include <algorithm>
#include <cmath>
#include <tuple>

#include "core/Lang.h"
#include "core/Tables.h"
#include "game/AssetFinder.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/account/Stock.h"
#include "game/card/CardChanges.h"
#include "game/card/CardFace.h"
#include "host/Labels.h"
#include "tessel/ReplyListeners.h"
#include "tessel/control/refill.h"

namespace club::medals {
namespace {

const std::string blessingImages = "Assets/MorvaneRes/Game/UI/Scene/CardDetail/Images/Medal/Benediction";

void putIntoBag(const Value& medal) {
  if (medal.size() > 0) PlayerMedalsMapModel.resetData(medal);
}
void takeUpgrade(const Reply& reply) {
  const Value contents = reply.val["contents"];
  if (contents["card"].size() > 0)
    PlayerCardsMapModel().resetCardData(contents["card"]);
  else
    putIntoBag(contents["medal"]);
}

LISTEN_TO_REPLIES([](ReplyListeners& on) {
  on.reply["medal/equip"].push_back([](const Reply& reply) {
    PlayerMedalsMapModel.removeRecord(reply.body["pmid"]);
    putIntoBag(reply.val["medal"]);
    applyCardReply(reply);
  });
  on.reply["medal/unloadMedal"].push_back([](const Reply& reply) {
    putIntoBag(reply.val["medal"]);
    applyCardReply(reply);
  });
  for (const char* path : {"medal/upgrade", "medal/upgradeBless", "medal/changeBless"})
    on.reply[path].push_back(takeUpgrade);
});

// In the table, `TopLimit` is the lower limit, and `DownLimit` the upper one. Both are in thousandths.
double minExtraAttribute(const Value& row) { return row["additionalAttributeTopLimit"].num() / 1000; }
double maxExtraAttribute(const Value& row) { return row["additionalAttributeDownLimit"].num() / 1000; }

std::string percent(double fraction) { return Value(std::round(fraction * 1e6) / 1e4).text() + "%"; }
std::string skillName(const Value& sid) { return tables()["Skills"][sid.text()]["skillName"].text(); }

Line baseLine(const Value& attribute, const Value& points) {
  return {trans("breakThrough_baseAttr"), trans(attribute.text()), "+" + points.text()};
}

Lines possibleLines(const Value& row) {
  Lines lines;
  for (const auto& [attribute, points] : row["medalBaseType"].entries())
    lines[0] = baseLine(attribute, points);
  const std::string extraAttribute = extraAttributeRange(row, "-");
  const Value skillLevels = row["additionalSkillLevelUp"], blessingLevel = row["blessSkillLevel"];
  if (!extraAttribute.empty()) lines[1] = {"", trans("ex_attr_levelup"), extraAttribute};
  if (skillLevels.num() > 0) lines[2] = {"", trans("ex_skill_levelup"), "+Lv" + skillLevels.text()};
  if (blessingLevel.num() > 0) lines[3] = {"", trans("ex_benediction_levelup"), "Lv" + blessingLevel.text()};
  return lines;
}

}  // namespace

Medal medalFromCatalogue(const Value& medalId) { return {{{"medalId", medalId}}}; }
bool isOwned(const Medal& medal) { return !medal.record["pmid"].isAbsent(); }

std::vector<Value> medalsInBag() {
  std::vector<Value> all;
  for (const auto& [pmid, record] : PlayerMedalsMapModel.getMap().entries()) all.push_back(record);
  std::ranges::stable_sort(all, std::greater(), [](const Value& record) {
    return std::tuple(Medal{record}.row()["quality"].num(), record["medalId"].num());
  });
  return all;
}

// Badge grade 1 has the same letter as card quality 2.
std::string gradeText(int grade) { return getQualitySign(qualityTag(grade + 1, false)); }

Value medalOnCard(const Value& pcid, const Value& slot) {
  return getMedalAt(CardModel::owned(pcid), slot.toint());
}

// ---- In words ----

std::string extraAttributeRange(const Value& row, const char* separator) {
  if (maxExtraAttribute(row) <= 0) return "";
  return percent(minExtraAttribute(row)) + separator + percent(maxExtraAttribute(row));
}

Lines effectLines(const Medal& medal) {
  if (!isOwned(medal)) return possibleLines(medal.row());
  Lines lines;
  if (const auto [attribute, points] = medal.first("baseAttribute"); !attribute.isAbsent())
    lines[0] = baseLine(attribute, points);
  if (const auto [attribute, fraction] = medal.first("extraAttribute"); !attribute.isAbsent()) {
    const bool isMost = maxExtraAttribute(medal.row()) <= fraction.num();
    lines[1] = {trans("extra_attr"), trans(attribute.text()),
                "+" + percent(fraction.num()) + (isMost ? "\n(MAX)" : "")};
  }
  if (const auto [sid, levels] = medal.first("skill"); !sid.isAbsent())
    lines[2] = {trans("skill_attr"), skillName(sid), "+Lv" + levels.text()};
  if (const auto [sid, level] = medal.first("bless"); !sid.isAbsent())
    lines[3] = {"", skillName(sid), "Lv" + level.text(), true};
  return lines;
}

Lines upgradedEffectLines(const Medal& medal, const Value& nextRow) {
  const Lines currentLines = effectLines(medal);
  Lines nextLines = possibleLines(nextRow);
  for (size_t index = 0; index < nextLines.size(); ++index) {
    if (nextLines[index].isEmpty()) continue;
    if (!currentLines[index].title.empty()) nextLines[index].title = currentLines[index].title;
    if (!currentLines[index].name.empty()) nextLines[index].name = currentLines[index].name;
    nextLines[index].isBlessingEffect = currentLines[index].isBlessingEffect;
  }
  return nextLines;
}

void LineView::initView(const Line& line) {
  const bool hasBoth = !line.title.empty() && !line.name.empty();
  name->set(line.title + (hasBoth ? ":" : "") + line.name, line.title + (hasBoth ? ": " : "") + line.name);
  level->set(line.level);
  blessing->show(line.isBlessingEffect);
}

void MedalView::initView(const Medal& medal, const Lines& effects) {
  box->initView(GameItem::received("medal", medal.record),
                {.isNamedBeside = true, .showsCount = false, .opensDetails = false});
  mark->show(medal.getBenedictionState() > 0);
  mark->sprite = blessingImages + std::to_string(medal.getBenedictionState()) + ".png";
  name->set(medal.getName());
  shape->set(medal.row()["medalQualityName"]);
  std::vector<Line> shownEffects(effects.begin(), effects.end());
  std::erase_if(shownEffects, &Line::isEmpty);
  refill<LineView>(*lines, shownEffects);
}

void MedalRow::initView(const Value& record) {
  box->initView(GameItem::received("medal", record),
                {.isNamedBeside = true, .showsCount = false, .opensDetails = false});
  name->set(Medal{record}.getName());
  grade->set(gradeText(Medal{record}.row()["quality"].toint()));
  broken->show(Medal{record}.isBroken());
}

LABELS({"shape", hiddenLabel});  // the name contains it

ICON_LABELS({"medals/border", "(chosen)"}, {"medals/broken", "(broken)"});

REGISTER_VIEW(MedalRow, "", "Assets/MorvaneRes/Game/UI/Scene/Medal/Prefab/MedalItem.prefab");

}  // namespace club::medals
