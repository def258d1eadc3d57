#include "features/cardList/SearchParts.h"

#include <algorithm>
#include <map>

#include "core/Lang.h"
#include "core/Tables.h"
#include "core/tableText.h"
#include "game/AssetFinder.h"
#include "game/card/CardFace.h"
#include "game/card/SkillItemModel.h"
#include "game/team/positionName.h"
#include "host/Labels.h"
#include "tessel/StoreKeys.h"
#include "tessel/control/refill.h"

namespace club::cardList {
namespace {

constexpr const char* positions[] = {"FL", "FC",  "FR", "AMC", "ML", "MC",
                                     "MR", "DMC", "DL", "DC",  "DR", "GK"};
constexpr const char* qualities[] = {"1", "2", "3", "4", "5", "5_Plus", "6", "6_Plus", "7"};
constexpr std::string_view channelQuality = "5_Plus";  // only players from one app store can own these cards

struct NationBox : View {
  Ui<Text> letter{this, "letter"};
  Ui<Node> nations{this, "nations"};
};

Value nationName(const Value& row) { return tableText(row["nation"], row["fullName"]); }

}  // namespace

Value positionNamesByCode() {
  const Value texts = Value::record();
  for (const char* code : positions) texts.set(code, positionName(code));
  return texts;
}

Value qualityNamesByTag() {
  const Value texts = Value::record();
  for (const char* tag : qualities)
    if (tag != channelQuality || stored::IsHuaweiChannel.get().isTruthy())
      texts.set(tag, getQualitySign(tag));
  return texts;
}

Value nationNamesByKey() {
  const Value texts = Value::record();
  for (const auto& [key, row] : tables()["Nation"].entries())
    if (row["display"].num() == 1) texts.set(key, nationName(row));
  return texts;
}

// ---- Nations ----

void NationItem::initView(const Value& key) {
  const Value row = tables()["Nation"][key.text()];
  flag->show(row.isRecord());
  flag->sprite = getNationIcon(key);
  nation->set(row.isRecord() ? nationName(row).text() : trans("none"));
}

NationPicker::NationPicker() {
  btnNation->onClick([this] { nationList->show(!nationList->isShown()); });
  nationList->hide();
}

void NationPicker::initView(const Value& nation) {
  fillNationList();
  choose(nation);
}

void NationPicker::choose(const Value& nation) {
  selectedNation_ = nation.text();
  btnNation->initView(selectedNation_);
  nationList->hide();
}

void NationPicker::fillNationList() {
  std::map<std::string, std::vector<Value>> byLetter = {{"", {""}}};  // the first entry is "none"
  for (const auto& [key, row] : tables()["Nation"].entries())
    if (row["display"].num() == 1) byLetter[row["firstLetter"].text()].push_back(key);
  refill<NationBox>(*nationList, byLetter, [this](NationBox& box, const auto& entry) {
    auto nations = entry.second;
    std::ranges::stable_sort(nations, {},
                             [](const Value& key) { return tables()["Nation"][key.text()]["order"].num(); });
    box.letter->set(entry.first);
    refill<NationItem>(*box.nations, nations, [this](NationItem& item, const Value& key) {
      item.initView(key);
      item.onClick([this, key] { choose(key); });
    });
  });
}

// ---- Skills ----

void SkillItem::initView(const Value& sid) {
  const SkillItemModel skill = SkillItemModel::fromId(sid);
  icon->show(skill.row.isRecord());
  empty->show(!icon->isShown());
  icon->sprite = getSkillIcon(skill.getIconIndex());
  skillName->set(skill.getName());
  selected->hide();
}

void SkillSlots::initView(const std::vector<Value>& skills, const PointerHandler& clickHandler) {
  std::vector<Value> slots = skills;
  slots.resize(maxSelectedSkills);
  refill<SkillItem>(*this, slots, [&](SkillItem& slot, const Value& sid) {
    slot.initView(sid);
    if (sid.isAbsent()) slot.skillName->set(emptyText);
    slot.onClick(clickHandler);
  });
}

SkillPicker::SkillPicker() : ListView({.view = {600, 400}, .cell = {190, 60}}) {
  fill = [this](SkillItem& item, const Value& sid) {
    item.selected->show(isSelected(sid));
    item.onClick([this, sid] { toggle(sid); });
  };
}

void SkillPicker::initView(const std::vector<Value>& skills) {
  selectedSkills_ = {};
  std::ranges::copy_n(skills.begin(), static_cast<std::ptrdiff_t>(std::min(skills.size(), maxSelectedSkills)),
                      selectedSkills_.begin());
  std::vector<Value> all;
  for (const auto& [sid, row] : tables()["EventSkills"].entries()) all.push_back(sid);
  refresh(all);
  onSelectedCountChange(selectedSkills().size());
}

std::vector<Value> SkillPicker::selectedSkills() const {
  std::vector<Value> skills(selectedSkills_.begin(), selectedSkills_.end());
  std::erase(skills, Value());
  return skills;
}

bool SkillPicker::isSelected(const Value& sid) const { return std::ranges::count(selectedSkills_, sid) > 0; }

void SkillPicker::toggle(const Value& sid) {
  const bool wasSelected = isSelected(sid);
  const auto slot = std::ranges::find(selectedSkills_, wasSelected ? sid : Value());
  if (slot == selectedSkills_.end()) return;
  *slot = wasSelected ? Value() : sid;
  refillAll();
  onSelectedCountChange(selectedSkills().size());
}

// The other qualities are rows already, because their tags are numbers.
ROLES({"5_Plus", rowRole}, {"6_Plus", rowRole});
LABELS({"5_Plus", ""}, {"6_Plus", ""}, {"btnNation/nation", "nation name"});

}  // namespace club::cardList
