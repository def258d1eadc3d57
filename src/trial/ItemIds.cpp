#include "trial/ItemIds.h"

#include <algorithm>
#include <set>
#include <string>

#include "core/Tables.h"

namespace club {
namespace {

double highest(const Value& records, const char* id) {
  double found = 0;
  for (const Value& record : records.items()) found = std::max(found, record[id].num());
  for (const auto& [key, record] : records.entries()) found = std::max(found, record[id].num());
  return found;
}

// A sticker adds a skill to its card. The skill refers to the sticker by id, so it needs the new id, too.
void replaceId(const TrialClub& club, const ItemIdFields& fields, const Value& twin, const Value& skills) {
  const Value oldId = twin[fields.id], sid = tables()["Paster"][twin["ptcid"].text()]["skill"];
  twin.set(fields.id, createItemId(club, fields));
  for (const Value& skill : skills.items())
    if (skill.has("ptid") && skill["ptid"] == oldId && skill["sid"] == sid) skill.set("ptid", twin["ptid"]);
}

void tellApart(const TrialClub& club, const ItemIdFields& fields) {
  std::set<std::string> takenIds;
  const auto isTwin = [&](const Value& item) { return !takenIds.insert(item[fields.id].text()).second; };
  for (const Value& card : club.player["cards"].items())
    for (const Value& worn : card[fields.cardKey].items())
      if (isTwin(worn)) replaceId(club, fields, worn, card["skills"]);
  const Value bag = club.player[fields.bagKey];
  for (const Value& item : bag.items())
    if (isTwin(item)) replaceId(club, fields, item, {});
  for (const auto& [key, item] : bag.clone().entries()) {
    if (!isTwin(item)) continue;
    const Value twin = bag.take(key);
    replaceId(club, fields, twin, {});
    bag.set(twin[fields.id].text(), twin);
  }
}

}  // namespace

Value createItemId(const TrialClub& club, const ItemIdFields& fields) {
  const auto& [idKey, bagKey, cardKey] = fields;
  const Value ids = club.modeState("ids");
  if (!ids.has(idKey)) {  // the first new id must be higher than all existing ones
    double last = highest(club.player[bagKey], idKey);
    for (const Value& card : club.player["cards"].items())
      last = std::max(last, highest(card[cardKey], idKey));
    ids.set(idKey, last + 1);
  }
  const Value nextId = ids[idKey];
  ids.set(idKey, nextId.num() + 1);
  return nextId;
}

void replaceDuplicateIds(const TrialClub& club) {
  tellApart(club, stickerIdFields);
  tellApart(club, medalIdFields);
}

}  // namespace club
